/*
 * Shows the pipettes and the gripper that the protocol needs, how their calibration stands, and a
 * button to attach or calibrate them. The needs come from the analysis of the run, and the
 * instruments at hand from a polled query. A wizard opened here refetches that query on
 * completion, so that the new state shows without waiting for the next poll. Pipettes and gripper
 * share one item component, which gets its texts from here and decides by the calibration date and
 * the run's state what to draw.
 */
import type { ReactElement } from 'react';
import { TertiaryButton } from '#components/buttons/TertiaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import type { Instrument } from '#contract/robot-api/hardware.ts';
import { useInstrumentsQuery } from '#core/data/hardware-queries.ts';
import { useRunHasStarted } from '#core/data/run-status-hooks.ts';
import { formatTimestamp } from '#core/helpers/times.ts';
import { useIsZevo } from '#core/robots/hooks.ts';
import { getGripperDisplayName } from '#definitions/grippers/lookups.ts';
import { getPipetteNameSpecs, isNeededPipette } from '#definitions/pipettes/names.ts';
import { PipetteRecalibrationWarning } from '#renderer/devices/instruments/InstrumentsAndModules.tsx';
import { hasInconsistentPipetteOffset } from '#renderer/devices/instruments/pipette-offsets.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { showGripperWizard } from '#renderer/wizards/gripper/show-gripper-wizard.tsx';
import { getPipetteKind } from '#renderer/wizards/pipette/pipette-steps.ts';
import { showPipetteWizard } from '#renderer/wizards/pipette/show-pipette-wizard.tsx';
import { isUsableGripper, isUsablePipette, usesGripper } from '../readiness/calibration-status.ts';
import { HARDWARE_POLL_MS, useAnalysisForRun } from '../readiness/useProtocolModules.ts';
import styles from './hardware.module.css';

/**
 * Fixes the order of the rows, left before right, whatever order the analysis has.
 */
const PIPETTE_MOUNTS = ['left', 'right'] as const;

/**
 * One shared array keeps the same identity across renders while there is no data. It must not be
 * changed in place.
 */
const NO_INSTRUMENTS: Instrument[] = [];

/** The instruments that the protocol needs. */
export function SetupInstrumentCalibration({
  robotName,
  runId,
}: {
  robotName: string;
  runId: string;
}): ReactElement {
  const { t } = useTranslation(['protocol_setup', 'devices_landing']);
  // May be missing, in which case no pipette row is drawn.
  const analysis = useAnalysisForRun(runId);
  const isZevo = useIsZevo(robotName);
  const { data, refetch } = useInstrumentsQuery({ refetchInterval: HARDWARE_POLL_MS });
  const instruments = data?.data ?? NO_INSTRUMENTS;
  // Found without a look at the mount, unlike the pipettes, which are matched per mount below.
  const gripper = instruments.find(isUsableGripper);

  return (
    <div className={styles.rows}>
      {hasInconsistentPipetteOffset(data) && <PipetteRecalibrationWarning />}
      <StyledText as="h3" desktopStyle="bodyDefaultSemiBold">
        {formatText(t('required_instrument_calibrations'), 'capitalize')}
      </StyledText>
      {PIPETTE_MOUNTS.map(mount => {
        // A mount that the protocol leaves empty gets no row, even if a pipette is attached there.
        const needed = analysis?.pipettes.find(pipette => pipette.mount === mount);
        if (needed === undefined) return null;
        // A pipette counts as attached only if it is usable, on this mount and of a name that
        // meets the need. One of another kind counts as missing, so the row asks for an attachment
        // and the wizard starts with ATTACH instead of CALIBRATE.
        const attached = instruments
          .filter(isUsablePipette)
          .find(
            pipette => pipette.mount === mount && isNeededPipette(pipette.instrumentName, needed.pipetteName),
          );
        // Undefined for a name without specs; the title then falls back to the name from the
        // analysis.
        const specs = getPipetteNameSpecs(needed.pipetteName);
        // A pipette with 96 channels gets a label of its own in place of left or right. The const
        // assertion keeps the literal type, so that the translation key built from it can be
        // checked.
        const label = specs?.channels === 96 ? 'ninety_six_mount' : (`${mount}_mount` as const);
        // On a robot that isn't a Zevo no handler is passed, and the item then draws no button,
        // whatever buttonText says.
        return (
          <SetupCalibrationItem
            key={mount}
            runId={runId}
            label={t(`devices_landing:${label}`)}
            title={specs?.displayName ?? needed.pipetteName}
            subText={attached ? undefined : t('attach_pipette_calibration')}
            calibratedDate={attached?.data.calibratedOffset?.last_modified}
            buttonText={t(attached ? 'calibrate_now' : 'attach_pipette_cta')}
            onButtonClick={
              isZevo
                ? () =>
                    showPipetteWizard({
                      robotName,
                      mount,
                      flowType: attached ? 'CALIBRATE' : 'ATTACH',
                      selectedPipette: getPipetteKind(specs?.channels),
                      pipetteInfo: analysis?.pipettes,
                      closeFlow: () => {},
                      onComplete: () => void refetch(),
                    })
                : undefined
            }
          />
        );
      })}
      {usesGripper(analysis) && (
        <SetupCalibrationItem
          runId={runId}
          label={t('devices_landing:extension_mount')}
          title={gripper ? getGripperDisplayName(gripper.instrumentModel) : t('missing_gripper')}
          subText={gripper ? undefined : t('attach_gripper_failure_reason')}
          calibratedDate={gripper?.data.calibratedOffset?.last_modified}
          buttonText={t(gripper ? 'calibrate_now' : 'attach_gripper')}
          onButtonClick={() =>
            showGripperWizard({
              robotName,
              flowType: gripper ? 'RECALIBRATE' : 'ATTACH',
              onComplete: () => void refetch(),
            })
          }
        />
      )}
    </div>
  );
}

interface SetupCalibrationItemProps {
  runId: string;
  label: string;
  title: string;
  /** In place of the date. */
  subText?: string;
  /**
   * Missing and null both count as not calibrated. An instrument that isn't attached has no date
   * either.
   */
  calibratedDate?: string | null;
  /** For an instrument that isn't ready. */
  buttonText?: string;
  onButtonClick?: () => void;
}

/**
 * The button needs three things: a handler, no calibration date and a run that hasn't started. An
 * instrument with a date therefore shows a check mark and offers no new calibration here.
 */
function SetupCalibrationItem({
  runId,
  label,
  title,
  subText,
  calibratedDate,
  buttonText,
  onButtonClick,
}: SetupCalibrationItemProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  const hasStarted = useRunHasStarted(runId);

  // A started run goes before everything else, even a known date. After that subText wins, which
  // callers pass only for a missing instrument. So an attached pipette without an offset reads as
  // not calibrated, next to a button to calibrate it.
  function getStatus(): string {
    if (hasStarted) return t('calibration_data_not_available');
    if (subText) return subText;
    return calibratedDate
      ? t('last_calibrated', { date: formatTimestamp(calibratedDate) })
      : t('not_calibrated');
  }

  // The icon goes away with the start of the run, in step with the status text, which then makes
  // no statement about calibration.
  return (
    <div className={styles.row}>
      {!hasStarted &&
        (calibratedDate ? (
          <Icon name="qm-check" size="1.25rem" color={COLORS.green50} flexShrink={0} />
        ) : (
          <Icon name="qm-alert" size="1.25rem" color={COLORS.yellow50} flexShrink={0} />
        ))}
      <div className={styles.texts}>
        <StyledText desktopStyle="captionRegular" className={styles.minor}>
          {label}
        </StyledText>
        <StyledText desktopStyle="bodyDefaultSemiBold">{title}</StyledText>
        <StyledText desktopStyle="bodyDefaultRegular">{getStatus()}</StyledText>
      </div>
      {onButtonClick && !calibratedDate && !hasStarted && (
        <TertiaryButton onClick={onButtonClick}>{buttonText}</TertiaryButton>
      )}
    </div>
  );
}
