/*
 * Shows the stored offsets for the run's labware and lets the user measure them again or apply
 * them to the run. The table reads the position check state from the store by run id, and so do
 * the selectors here, so a finished check updates both. Applying is asynchronous: the offsets are
 * sent first, and the step is confirmed only once that has succeeded. After confirmation both
 * buttons are disabled.
 */
import type { ReactElement } from 'react';
import { useReusableDocumentationState } from '#core/access/useDocumentationState.ts';
import { getConfig } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useLPCDisabledReason } from '../../readiness/useLPCDisabledReason.ts';
import { useApplyLPCOffsetsToRun } from '../engine/useApplyLPCOffsetsToRun.ts';
import { selectIsAnyDefaultOffsetMissing, selectLPCState, selectOffsetsToApplyToRun } from '../selectors.ts';
import { LabwareOffsetsTable } from './LabwareOffsetsTable.tsx';
import { LPCOffsetsSnippets } from './LPCOffsetsSnippets.tsx';
import type { PositionCheckStepProps } from './position-check-step.ts';
import { StepButton } from './StepButton.tsx';
import styles from './step.module.css';

/** The newer robot keeps the offsets: they are copied into the run. */
export function ZevoSetupLPC({
  runId,
  robotName,
  offsetsConfirmed,
  confirmOffsets,
  lpcUtils,
}: PositionCheckStepProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  const hasSnippets = useAppSelector(
    state => getConfig(state)?.labware.showLabwareOffsetCodeSnippets === true,
  );
  // Null until the run has a position check state; the snippets need both this and the offsets,
  // and stay hidden while either is null.
  const protocolData = useAppSelector(state => selectLPCState(state, runId)?.protocolData ?? null);
  const offsets = useAppSelector(state => selectOffsetsToApplyToRun(state, runId));
  const isDefaultMissing = useAppSelector(state => selectIsAnyDefaultOffsetMissing(state, runId));
  const reason = useLPCDisabledReason({ robotName, runId });
  const { documentationState, clearDocreport } = useReusableDocumentationState(['apply_offsets'], runId);
  const { applyOffsets, isApplyingOffsets } = useApplyLPCOffsetsToRun(runId, documentationState);
  // Shared by both buttons. The apply button puts a missing default between the two parts, so its
  // order is general reason, missing default, already applied.
  const hindrance = reason ?? (offsetsConfirmed ? t('offsets_already_applied') : null);

  // Confirms only after a successful send. If applyOffsets rejects, the return in the catch skips
  // confirmOffsets, yet the finally block still runs, and the promise itself resolves, so the
  // caller can discard it.
  async function apply(): Promise<void> {
    try {
      await applyOffsets();
    } catch {
      return; // The user has been told.
    } finally {
      // Runs on success and on failure alike, so the next attempt doesn't start with the
      // documentation state of this one.
      clearDocreport();
    }
    // Has to stay behind the try block: placed earlier, it would mark the step as done with
    // offsets that the run never received.
    confirmOffsets();
  }

  return (
    <div className={styles.step}>
      <LabwareOffsetsTable runId={runId} />
      {hasSnippets && protocolData !== null && offsets !== null && (
        <LPCOffsetsSnippets protocolData={protocolData} lwOffsetsForRun={offsets} />
      )}
      <div className={styles.buttons}>
        <StepButton
          isSecondary
          text={t('run_labware_position_check')}
          hindrance={hindrance}
          isWaiting={lpcUtils.isLaunchingLPC}
          onClick={() => void lpcUtils.launchLPC().catch(() => {})}
        />
        <StepButton
          text={t('apply_offsets')}
          hindrance={reason ?? (isDefaultMissing ? t('add_missing_labware_offsets') : hindrance)}
          isWaiting={isApplyingOffsets}
          onClick={() => void apply()}
        />
      </div>
    </div>
  );
}
