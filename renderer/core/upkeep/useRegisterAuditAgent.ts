import { useEffect } from 'react';
import { QUILLMARK_USB } from '#contract/robot-address.ts';
import type { ApiHost } from '../api/host.ts';
import { useApiHost } from '../api/host-context.ts';
import { postSystemAuthorize, postSystemRegister } from '../api/system.ts';
import { listRobotAddresses } from '../robots/discovered-robots.ts';
import type { ViewableRobot } from '../robots/viewable-robot.ts';
import { getConfig } from '../selectors/config.ts';
import { useAppSelector } from '../store/hooks.ts';

const SUBJECT = 'Quillmark';
const NETWORK_AGENT = 'com.quillmark.app';
/** What the application calls itself on a robot that it reaches by USB. */
export const USB_AGENT = 'com.quillmark.app.usb';
const UNKNOWN_USER_ID = 'Quillmark-user';

/** Announces this application to the page's robot, whose audit log names it from then on. */
export function useRegisterAuditAgent(robot: ViewableRobot | null): void {
  const host = useApiHost();
  const agentId = useAppSelector(state => getConfig(state)?.userInfo.userId || UNKNOWN_USER_ID);
  const isOnUsb = useAppSelector(
    state => robot !== null && listRobotAddresses(state, robot.name).some(({ ip }) => ip === QUILLMARK_USB),
  );

  useEffect(() => {
    if (host === null) return;
    // No user asked for it, so a refusal must not cost anybody the login.
    void register({ ...host, isAutomatic: true }, isOnUsb ? USB_AGENT : NETWORK_AGENT, agentId);
  }, [host, isOnUsb, agentId]);
}

/** A robot without such a log refuses, which changes nothing. */
async function register(host: ApiHost, agent: string, agentId: string): Promise<void> {
  try {
    const { data } = await postSystemRegister(host, { subject: SUBJECT, agent, agentId });
    await postSystemAuthorize(host, data);
  } catch {}
}
