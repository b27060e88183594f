/*
 * Works out how an update reaches its robot and what it may send along. The hook builds the host
 * configuration from the robot in the store and this window's login, while the plain functions
 * make variants of a configuration or read the access control state. While that state is loading,
 * it counts as inactive and gives no note.
 */
import { useMemo } from 'react';
import { QUILLMARK_USB } from '#contract/robot-address.ts';
import { useRobotAccessToken } from '#core/access/logins.ts';
import type { HostConfig } from '#core/api/host.ts';
import { usbRequestor } from '#core/bridge/robot-requestors.ts';
import type { DocumentationState } from '#core/data/documentation-state.ts';
import { getRobotUpdateRobot } from '#core/robot-update/selectors.ts';
import { useAppSelector } from '#core/store/hooks.ts';

export function getRobotUpdateHostConfig(
  { ip, port, name }: { ip: string; port: number | null; name: string },
  token: string | null,
): HostConfig {
  // USB has no network route, so its requests need their own requestor; undefined leaves the
  // choice to the request code.
  const requestor = ip === QUILLMARK_USB ? usbRequestor : undefined;
  return { hostname: ip, port, robotName: name, token, requestor };
}

/** The robot that is being updated, with this window's login there; null while it has no address. */
export function useRobotUpdateSessionHost(): HostConfig | null {
  // Selecting single values instead of the robot object keeps the memoized configuration the same
  // until one of them changes.
  const name = useAppSelector(state => getRobotUpdateRobot(state)?.name ?? null);
  const ip = useAppSelector(state => getRobotUpdateRobot(state)?.ip ?? null);
  const port = useAppSelector(state => getRobotUpdateRobot(state)?.port ?? null);
  const token = useRobotAccessToken(name);
  return useMemo(
    () => (name === null || ip === null ? null : getRobotUpdateHostConfig({ name, ip, port }, token)),
    [name, ip, port, token],
  );
}

export function withoutRobotCredentials(host: HostConfig): HostConfig {
  // A copy, so the caller's configuration keeps its token.
  return { ...host, token: null, secure: false };
}

export function withSecureTransport(host: HostConfig): HostConfig {
  return { ...host, secure: true };
}

export function isAccessControlActive(state: DocumentationState): boolean {
  return !state.isLoading && state.accessControlEnabled;
}

/** The note that goes with the uploaded file; empty where the robot wants none. */
export function getRobotUpdateUserNotes(state: DocumentationState): string {
  const needsNote = !state.isLoading && state.accessControlEnabled && state.reasonForInteractionRequired;
  return (needsNote && state.docreport) || '';
}
