/*
 * Renders its children and, while a maintenance run is open that this touchscreen didn't start,
 * lays a blocking dialog over them. The run ids come from the maintenance run context, and the
 * dialog can delete the foreign run after a confirmation.
 */
import { type ReactElement, type ReactNode, useState } from 'react';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useDeleteMaintenanceRunMutation } from '#core/data/maintenance-run-writes.ts';
import { useEndOfLeftRun } from '#core/runs/left-runs.ts';
import { useMaintenanceRunContext } from '#core/runs/maintenance-run-status.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { TakeoverModal } from './TakeoverModal.tsx';

/** Keeps users off the touchscreen while a computer calibrates the robot or works on its hardware. */
export function RemoteControlTakeover({ children }: { children?: ReactNode }): ReactElement {
  useEndOfLeftRun();
  const { currentRunId, oddRunId, oddRunPending } = useMaintenanceRunContext().getRunIds();
  // While the touchscreen's own run is pending, its id may not be known yet, so no run counts as
  // foreign. Otherwise, current 'a' with own 'a' gives null, current 'a' with own null gives 'a',
  // and no current run gives null.
  const foreignRunId = currentRunId === oddRunId || oddRunPending ? null : currentRunId;
  return (
    <>
      {children}
      {foreignRunId !== null && <Takeover key={foreignRunId} runId={foreignRunId} />}
    </>
  );
}

/**
 * Keyed by run id in the parent, so another run starts with a fresh dialog and not with a
 * half-confirmed one. Success counts as still in progress, which keeps the button disabled until
 * the run id changes and the dialog unmounts.
 */
function Takeover({ runId }: { runId: string }): ReactElement {
  const { t } = useTranslation('shared');
  const [isConfirming, setIsConfirming] = useState(false);
  // Once the run has gone, so has this dialog.
  const { deleteMaintenanceRun, isLoading, isSuccess } = useDeleteMaintenanceRunMutation(
    useDocumentationState(),
    ['end_calibration'],
  );

  return (
    <TakeoverModal
      title={formatText(t('robot_is_busy'), 'capitalize')}
      showConfirmTerminateModal={isConfirming}
      setShowConfirmTerminateModal={setIsConfirming}
      confirmTerminate={() => deleteMaintenanceRun(runId)}
      terminateInProgress={isLoading || isSuccess}
    />
  );
}
