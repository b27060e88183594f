/*
 * Shows the labware offsets of a run, with a button to measure them and one to apply them. The
 * position check takes over the whole page as soon as the launcher supplies its props, and the
 * page returns when they are gone. Applying is a separate path in the header: the offsets are sent
 * to the run, then the store and the shared client data are told, and the user returns to the
 * start page of the set-up.
 */
import type { ReactElement } from 'react';
import { Chip } from '#components/choices/Chip.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { TouchFloatingActionButton } from '#components/touchscreen/TouchFloatingActionButton.tsx';
import { useReusableDocumentationState } from '#core/access/useDocumentationState.ts';
import { useUpdateLPCClientData } from '#core/data/shared-client-data.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { appliedOffsetsToRun } from '#core/store/position-check/reducer.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useApplyLPCOffsetsToRun } from '#renderer/run-setup/position-check/engine/useApplyLPCOffsetsToRun.ts';
import type { LPCLauncher } from '#renderer/run-setup/position-check/engine/useLPCLauncher.ts';
import { LPCFlows } from '#renderer/run-setup/position-check/LPCFlows.tsx';
import { selectIsAnyDefaultOffsetMissing } from '#renderer/run-setup/position-check/selectors.ts';
import { LabwareOffsetsTable } from '#renderer/run-setup/position-check/step/LabwareOffsetsTable.tsx';
import { ODDBackButton } from '../shared/ODDBackButton.tsx';
import styles from './run-setup.module.css';
import type { SetupScreenProps } from './setup-screen.ts';

export interface ProtocolSetupOffsetsProps extends SetupScreenProps {
  lpcLaunchProps: LPCLauncher;
  /** Why the labware can't be measured now. */
  lpcDisabledReason: string | null;
  /** Whether the run has its offsets. */
  isConfirmed: boolean;
}

/** The offsets that the run will use, and the way to measure them. */
export function ProtocolSetupOffsets({
  lpcLaunchProps: { lpcProps, launchLPC, isLaunchingLPC },
  lpcDisabledReason,
  ...page
}: ProtocolSetupOffsetsProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  const { makeSnackbar } = useToaster();
  // Comes after this component's hooks, so their order stays the same when the flow opens or
  // closes.
  if (lpcProps) return <LPCFlows {...lpcProps} />;

  // A reason against measuring is told first and ends the matter. Without one the check is
  // launched, unless a launch is already under way, in which case the tap does nothing.
  function launch(): void {
    if (lpcDisabledReason !== null) makeSnackbar(lpcDisabledReason);
    // A failure has been told.
    else if (!isLaunchingLPC) launchLPC().catch(() => {});
  }
  return (
    <div className={styles.screen}>
      <SetupOffsetsHeader {...page} />
      <LabwareOffsetsTable runId={page.runId} />
      <TouchFloatingActionButton
        buttonText={t('labware_position_check')}
        iconName={isLaunchingLPC ? 'qm-spinner' : 'reticle'}
        aria-label={t('proceed_labware_position_check')}
        onClick={launch}
      />
    </div>
  );
}

/**
 * Separate from the page, so its hooks for applying offsets are mounted only while the page itself
 * is shown and not during the position check.
 */
function SetupOffsetsHeader({
  runId,
  setSetupScreen,
  isConfirmed,
}: SetupScreenProps & { isConfirmed: boolean }): ReactElement {
  const { t } = useTranslation('protocol_setup');
  const dispatch = useAppDispatch();
  const isDefaultMissing = useAppSelector(state => selectIsAnyDefaultOffsetMissing(state, runId));
  const { documentationState, clearDocreport } = useReusableDocumentationState(['apply_offsets'], runId);
  const { applyOffsets, isApplyingOffsets } = useApplyLPCOffsetsToRun(runId, documentationState);
  const { updateWithRunId } = useUpdateLPCClientData();

  // Never rejects because of a failed `applyOffsets`, so the button may drop the promise. A
  // failure leaves the user on this page, with the store unchanged, to try again.
  async function apply(): Promise<void> {
    try {
      await applyOffsets();
    } catch {
      return; // The user has been told.
    } finally {
      // Runs after success and failure alike, even though the catch block returns, so the report
      // is cleared before another attempt.
      clearDocreport();
    }
    // Reached only after success. Doing this earlier would mark offsets as applied that the run
    // doesn't have.
    dispatch(appliedOffsetsToRun(runId));
    updateWithRunId(runId);
    setSetupScreen('prepare to run');
  }
  return (
    <header className={styles.header}>
      <ODDBackButton label={t('labware_offsets')} onClick={() => setSetupScreen('prepare to run')} />
      {isConfirmed ? (
        <Chip type="success" iconName="qm-check" text={t('offsets_applied')} />
      ) : (
        <SmallButton
          buttonCategory="rounded"
          buttonText={t('apply_offsets')}
          ariaDisabled={isDefaultMissing}
          {...(isApplyingOffsets && { iconName: 'qm-spinner', iconPlacement: 'startIcon' })}
          onClick={() => void apply()}
        />
      )}
    </header>
  );
}
