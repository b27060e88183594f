import { useEffect, useEffectEvent, useState } from 'react';
import type { TipStatusUtils } from '../core/recovery-props.ts';

/**
 * For a button that sets off what may press liquid out of tips: it waits until the robot has told which pipettes hold
 * some. `onUnknown` is for when the robot doesn't tell.
 */
export function useOnceTipsAreKnown(
  { isTipStatusKnown, isLoadingTipStatus, tipStatusFailure, determineTipStatus }: TipStatusUtils,
  goOn: () => void,
  onUnknown: (failure: unknown) => void,
): { isWaiting: boolean; request: () => void } {
  const [isRequested, setIsRequested] = useState(false);
  const hasFailed = tipStatusFailure != null;
  const isSettled = isRequested && !isLoadingTipStatus && (isTipStatusKnown || hasFailed);

  const settle = useEffectEvent(() => (hasFailed ? onUnknown(tipStatusFailure) : goOn()));
  useEffect(() => {
    if (isSettled) settle();
  }, [isSettled]);

  return {
    isWaiting: isRequested && !isSettled,
    request: () => {
      setIsRequested(true);
      if (!isTipStatusKnown && !isLoadingTipStatus) void determineTipStatus();
    },
  };
}
