import { useEffect } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { ApiHost } from '../api/host.ts';
import { getSystemTime, setSystemTime } from '../api/system.ts';
import { useAuthorizedRobotHostConfig } from '../robots/useAuthorizedRobotHostConfig.ts';

/** How many seconds a robot's clock may differ from the computer's. */
export const MAX_ROBOT_CLOCK_DRIFT_S = 60;

/** Sets the robot's clock by the computer's when it is off. Never fails: the clock is only a convenience. */
export async function syncRobotClock(host: ApiHost, userNotes: string): Promise<void> {
  try {
    const robotTime = Date.parse((await getSystemTime(host)).data.data.systemTime);
    const drift = Math.trunc((robotTime - Date.now()) / 1000);
    if (Number.isNaN(drift) || Math.abs(drift) <= MAX_ROBOT_CLOCK_DRIFT_S) return;
    // No user asked for it, so a refusal must not cost anybody the login.
    const automatic = host && { ...host, isAutomatic: true };
    await setSystemTime(automatic, new Date().toISOString(), userNotes);
  } catch {}
}

/** Keeps the clock of a robot right while the user looks at that robot. */
export function useSyncRobotClock(robotName: string | null): void {
  const host = useAuthorizedRobotHostConfig(robotName);
  const userNotes = useTranslation('audit_log').t('sync_system_time');

  useEffect(() => {
    if (host !== null) void syncRobotClock(host, userNotes);
  }, [host, userNotes]);
}
