import { useState } from 'react';
import { useAccessControlEnabledQuery } from '#core/data/access-queries.ts';
import { useRobotSettingsQuery } from '#core/data/system-queries.ts';
import { useAppSelector } from '#core/store/hooks.ts';

const UNTIL_IT_ANSWERS = { retry: true, retryDelay: 1000 };

export interface StartUp {
  /** Once true, it stays so. */
  hasStarted: boolean;
  /** Whether access control is on. */
  isTGSEnabled: boolean;
}

/** Waits until the host program is ready and the robot has told what every page must know. */
export function useStartUp(): StartUp {
  const isHostReady = useAppSelector(state => state.shell.isReady);
  const settings = useRobotSettingsQuery(UNTIL_IT_ANSWERS);
  const accessControl = useAccessControlEnabledQuery(UNTIL_IT_ANSWERS);
  const [hasStarted, setHasStarted] = useState(false);
  if (!hasStarted && isHostReady && settings.isSuccess && accessControl.isSuccess) setHasStarted(true);
  return { hasStarted, isTGSEnabled: accessControl.data?.data.accessControlEnabled === true };
}
