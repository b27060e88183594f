/*
 * Shows the offsets of the run, or a line saying why there are none, above the buttons to accept
 * them and to start a position check. The offsets come from the run record, while the analysis
 * supplies the commands, labware and modules that the table needs to name them. Accepting calls
 * confirmOffsets and sends nothing from here. A reason that disables the check disables both
 * buttons.
 */
import type { ReactElement } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useLPCDisabledReason } from '../../readiness/useLPCDisabledReason.ts';
import { useAnalysisForRun } from '../../readiness/useProtocolModules.ts';
import { LegacyCurrentOffsetsTable } from './LegacyCurrentOffsetsTable.tsx';
import type { PositionCheckStepProps } from './position-check-step.ts';
import { StepButton } from './StepButton.tsx';
import styles from './step.module.css';
import { useLegacyRunOffsets } from './useLegacyRunOffsets.ts';

/** The older robot's run has its offsets already: the user only accepts them. */
export function QM2SetupLPC({
  runId,
  robotName,
  offsetsConfirmed,
  confirmOffsets,
  lpcUtils,
}: PositionCheckStepProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  // May still be absent, which is why the table gets empty arrays in place of its parts.
  const analysis = useAnalysisForRun(runId);
  const reason = useLPCDisabledReason({ robotName, runId });
  const { currentOffsets, isCheckedWithoutOffsets } = useLegacyRunOffsets(runId);
  const hasOffsets = currentOffsets.length > 0;

  return (
    <div className={styles.step}>
      {hasOffsets ? (
        <LegacyCurrentOffsetsTable
          currentOffsets={currentOffsets}
          commands={analysis?.commands ?? []}
          labware={analysis?.labware ?? []}
          modules={analysis?.modules ?? []}
        />
      ) : (
        <StyledText as="div" desktopStyle="bodyDefaultRegular" className={styles.empty}>
          {isCheckedWithoutOffsets
            ? t('checked_without_offsets')
            : formatText(t('no_labware_offset_data'), 'capitalize')}
        </StyledText>
      )}
      <div className={styles.buttons}>
        <StepButton
          isSecondary
          text={t('apply_offsets')}
          hindrance={
            reason ??
            (!hasOffsets && !isCheckedWithoutOffsets
              ? t('run_labware_position_check_to_get_offsets')
              : offsetsConfirmed
                ? t('offsets_already_applied')
                : null)
          }
          onClick={() => confirmOffsets()}
        />
        <StepButton
          text={t('run_labware_position_check')}
          hindrance={reason}
          isWaiting={lpcUtils.isLaunchingLPC}
          onClick={() => void lpcUtils.launchLPC().catch(() => {})}
        />
      </div>
    </div>
  );
}
