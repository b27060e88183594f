/*
 * Decides when a firmware modal covers the touchscreen. Polled instruments, running updates and
 * maintenance state are boiled down to a situation, from which updateQueue derives the queue of
 * outdated subsystems. The subsystem whose turn it is gets the modal that updates it; otherwise an
 * update started elsewhere is shown as progress.
 */
import { type ReactElement, useState } from 'react';
import type { Subsystem } from '#contract/robot-api/hardware.ts';
import { useCurrentSubsystemUpdatesQuery, useInstrumentsQuery } from '#core/data/hardware-queries.ts';
import { useNotifyCurrentMaintenanceRun } from '#core/data/notified-queries.ts';
import { useIsUnboxingFlowOngoing } from '../useIsUnboxingFlowOngoing.ts';
import { FirmwareUpdateNeededModal } from './FirmwareUpdateNeededModal.tsx';
import { EMPTY_QUEUE, isLastInQueue, moveOn, updateQueue } from './firmware-queue.ts';
import { UpdateInProgressModal } from './UpdateInProgressModal.tsx';

const POLLING = { refetchInterval: 5000 };

/** Has each instrument brought up to date that the robot can't work with; shows updates that others have started. */
export function FirmwareUpdateTakeover(): ReactElement | null {
  const instruments = useInstrumentsQuery(POLLING).data?.data ?? [];
  const updates = useCurrentSubsystemUpdatesQuery(POLLING).data?.data ?? [];
  const isInMaintenance = useNotifyCurrentMaintenanceRun(POLLING).data?.data != null;
  const isUnboxingFlowOngoing = useIsUnboxingFlowOngoing();
  const [updatingSubsystem, setUpdatingSubsystem] = useState<Subsystem | null>(null);
  const [queue, setQueue] = useState(EMPTY_QUEUE);

  // The own update appears in the same list, so it is left out by its subsystem.
  const foreignUpdate = updates.find(
    ({ subsystem, updateStatus }) => updateStatus !== 'done' && subsystem !== updatingSubsystem,
  );
  const nextQueue = updateQueue(queue, {
    outdated: instruments.flatMap(({ ok, subsystem }) => (ok || !subsystem ? [] : [subsystem])),
    isUpdating: updatingSubsystem !== null,
    isRobotFree: !isInMaintenance && !isUnboxingFlowOngoing && foreignUpdate === undefined,
  });
  // Setting state while rendering makes React render again at once. This ends only because
  // updateQueue returns the same object when nothing changes.
  if (nextQueue !== queue) setQueue(nextQueue);

  const subsystem = queue.isShown ? queue.subsystems[queue.index] : undefined;
  if (subsystem !== undefined) {
    return (
      <FirmwareUpdateNeededModal
        key={subsystem}
        subsystem={subsystem}
        shouldExit={isLastInQueue(queue)}
        setInitiatedSubsystemUpdate={setUpdatingSubsystem}
        onClose={hasFailed => setQueue(moveOn(queue, hasFailed))}
      />
    );
  }
  return foreignUpdate && !isInMaintenance ? (
    <UpdateInProgressModal subsystem={foreignUpdate.subsystem} />
  ) : null;
}
