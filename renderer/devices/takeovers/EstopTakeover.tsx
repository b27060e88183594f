/*
 * Asks the robot for the state of its emergency stop again and again and picks the dialog that
 * fits: one for a missing stop, one for a pressed or not yet acknowledged stop, or none. It holds
 * the flag of a resume under way, which quickens the polling and keeps the second dialog open.
 */
import { type ReactElement, useState } from 'react';
import { useEstopStatusQuery } from '#core/data/hardware-queries.ts';
import { useEstopModalDismissed } from '#core/frame/emergency-stop-context.ts';
import { useLocalRobotName } from '#core/robots/hooks.ts';
import { useIsUnboxingFlowOngoing } from '#renderer/touchscreen/useIsUnboxingFlowOngoing.ts';
import { EstopMissingModal } from './EstopMissingModal.tsx';
import { EstopPressedModal } from './EstopPressedModal.tsx';

const ESTOP_POLL_MS = 10_000;
const ESTOP_DIALOG_POLL_MS = 1000;

export interface EstopTakeoverProps {
  /** On a touchscreen it is the screen's own robot. */
  robotName?: string;
}

/** Covers the whole window while the emergency stop of the robot around it keeps the robot from moving. */
export function EstopTakeover({ robotName }: EstopTakeoverProps): ReactElement | null {
  // After the acknowledgement the status turns to 'disengaged', and from then on this flag alone
  // keeps the dialog up while the lid is placed.
  const [isResuming, setIsResuming] = useState(false);
  // A running robot is asked every 10 seconds, a stopped or resuming one every second, so the
  // dialog soon follows the release of the button.
  const { data } = useEstopStatusQuery({
    refetchInterval: ({ state }) =>
      isResuming || isStopped(state.data?.data.status) ? ESTOP_DIALOG_POLL_MS : ESTOP_POLL_MS,
  });
  const status = data?.data.status;
  const localRobotName = useLocalRobotName();
  const { isEmergencyStopModalDismissed, setIsEmergencyStopModalDismissed } = useEstopModalDismissed();
  const isUnboxingFlowOngoing = useIsUnboxingFlowOngoing();

  // Has to stay below the hooks, which React needs in the same order on each render.
  if (isUnboxingFlowOngoing) return null;
  // Must come before the check of isStopped, which counts 'notPresent' as stopped as well and
  // would lead to the wrong dialog.
  if (status === 'notPresent') {
    return (
      <EstopMissingModal
        robotName={robotName ?? localRobotName ?? 'no name'}
        closeModal={() => setIsResuming(false)}
        isDismissedModal={isEmergencyStopModalDismissed}
        setIsDismissedModal={setIsEmergencyStopModalDismissed}
      />
    );
  }
  if (!isStopped(status) && !isResuming) return null;
  return (
    <EstopPressedModal
      isEngaged={status === 'physicallyEngaged'}
      closeModal={() => setIsResuming(false)}
      isWaitingForResumeOperation={isResuming}
      setIsWaitingForResumeOperation={() => setIsResuming(true)}
    />
  );
}

/** Unknown counts as running. */
function isStopped(status: string | undefined): boolean {
  // So 'logicallyEngaged' is stopped although the button is released, while a status not yet
  // loaded shows no dialog.
  return status !== undefined && status !== 'disengaged';
}
