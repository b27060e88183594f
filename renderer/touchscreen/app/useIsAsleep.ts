import { useIsMutating } from '@tanstack/react-query';
import { useEffect } from 'react';
import { updateConfigValue } from '#contract/actions/config.ts';
import { updateBrightness } from '#contract/actions/shell.ts';
import { useIsRecoveringHere } from '#core/data/shared-client-data.ts';
import { getRobotUpdateSession } from '#core/robot-update/selectors.ts';
import { useMaintenanceRunContext } from '#core/runs/maintenance-run-status.tsx';
import { getOnDeviceDisplaySettings } from '#core/selectors/config.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import type { State } from '#core/store/state.ts';
import { useIsIdle } from './useIsIdle.ts';

/** The screen doesn't sleep while a mutation with this key is under way. */
export const KEEPS_AWAKE_KEY = ['keeps-touchscreen-awake'] as const;

const ONE_WEEK_MS = 604_800_000;
const ASLEEP = '7';

/** Two levels that are on their way at once would otherwise answer each other forever. */
const PAUSE_BEFORE_BRIGHTNESS_MS = 100;

/** Whether the screen is dark because nobody uses it. Sees to its light, too. */
export function useIsAsleep(): boolean {
  const dispatch = useAppDispatch();
  const { sleepMs = ONE_WEEK_MS, brightness } = useAppSelector(getOnDeviceDisplaySettings);
  const isIdle = useIsIdle(sleepMs);
  const isAsleep = !useMustStayAwake() && isIdle;

  useEffect(() => {
    if (isAsleep) {
      dispatch(updateBrightness(ASLEEP));
      return;
    }
    const timer = setTimeout(
      () => dispatch(updateConfigValue('onDeviceDisplaySettings.brightness', brightness)),
      PAUSE_BEFORE_BRIGHTNESS_MS,
    );
    return () => clearTimeout(timer);
  }, [isAsleep, brightness, dispatch]);

  return isAsleep;
}

/** Whoever waits for the robot wants to see how far it is. */
function useMustStayAwake(): boolean {
  const isUpdating = useAppSelector(isRobotUpdating);
  const { currentRunId, oddRunId, oddRunPending } = useMaintenanceRunContext().getRunIds();
  const isMaintaining = oddRunPending || (currentRunId !== null && currentRunId === oddRunId);
  const isPageBusy = useIsMutating({ mutationKey: KEEPS_AWAKE_KEY }) > 0;
  const isRecovering = useIsRecoveringHere();
  return isUpdating || isMaintaining || isPageBusy || isRecovering;
}

function isRobotUpdating(state: State): boolean {
  const session = getRobotUpdateSession(state);
  return session !== null && session.error === null && session.step !== 'finished';
}
