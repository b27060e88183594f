/*
 * Shows the instrument calibration and, below it, a button that leads to the next setup step. The
 * reason that blocks the button is worked out once and then serves both to disable it and to fill
 * its tooltip. The next step decides the button's key, which is looked up as its text and sent as
 * the event name on a click.
 */
import type { ReactElement } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Tooltip } from '#components/pointer/Tooltip.tsx';
import { useHoverTooltip } from '#components/pointer/useHoverTooltip.ts';
import {
  ANALYTICS_PROCEED,
  ANALYTICS_PROCEED_TO_CAMERA_SETUP_STEP,
  ANALYTICS_PROCEED_TO_LABWARE_OFFSETS_SETUP_STEP,
  ANALYTICS_PROCEED_TO_LABWARE_SETUP_STEP,
  ANALYTICS_PROCEED_TO_MODULE_SETUP_STEP,
} from '#core/analytics/event-names.ts';
import { useTrackEvent } from '#core/analytics/useTrackEvent.ts';
import { useNotifyRunQuery } from '#core/data/notified-queries.ts';
import { useRunHasStarted } from '#core/data/run-status-hooks.ts';
import {
  CAMERA_SETUP_STEP_KEY,
  LABWARE_SETUP_STEP_KEY,
  LPC_STEP_KEY,
  MODULE_SETUP_STEP_KEY,
  type SetupStepKey,
} from '#core/store/protocol-runs-slice.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { RunCalibrationStatus } from '../readiness/calibration-status.ts';
import styles from './hardware.module.css';
import { SetupInstrumentCalibration } from './SetupInstrumentCalibration.tsx';

/** The text of the button, and the name under which its use is reported. */
const PROCEED_KEYS = {
  [MODULE_SETUP_STEP_KEY]: ANALYTICS_PROCEED_TO_MODULE_SETUP_STEP,
  [LPC_STEP_KEY]: ANALYTICS_PROCEED_TO_LABWARE_OFFSETS_SETUP_STEP,
  [LABWARE_SETUP_STEP_KEY]: ANALYTICS_PROCEED_TO_LABWARE_SETUP_STEP,
  [CAMERA_SETUP_STEP_KEY]: ANALYTICS_PROCEED_TO_CAMERA_SETUP_STEP,
} as const;

export interface SetupRobotCalibrationProps {
  robotName: string;
  runId: string;
  /** Null after the last step. */
  nextStep: SetupStepKey | null;
  /**
   * Receives null when there is no next step, so the caller has to accept null as well as a step.
   */
  expandStep: (step: SetupStepKey | null) => void;
  calibrationStatus: RunCalibrationStatus;
}

/** Whether the robot has the instruments that the protocol needs, calibrated. */
export function SetupRobotCalibration({
  robotName,
  runId,
  nextStep,
  expandStep,
  calibrationStatus,
}: SetupRobotCalibrationProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  const trackEvent = useTrackEvent();
  const [targetProps, tooltipProps] = useHoverTooltip();
  const hasStarted = useRunHasStarted(runId);
  const isStopped = useNotifyRunQuery(runId).data?.data.status === 'stopped';
  // A null step, or a step that has no entry in PROCEED_KEYS, falls back to the general key. The
  // check with "in" is what makes the cast sound.
  const proceedKey =
    nextStep !== null && nextStep in PROCEED_KEYS
      ? PROCEED_KEYS[nextStep as keyof typeof PROCEED_KEYS]
      : ANALYTICS_PROCEED;

  // Returns the first reason that applies, or null when the user may go on. A stopped run may also
  // have started, so the stop is checked first to give the more exact message. Calibration comes
  // last, as it no longer matters for a run under way.
  function getHindrance(): string | null {
    if (isStopped) return t('protocol_run_stopped');
    if (hasStarted) return t('protocol_run_started');
    return calibrationStatus.complete ? null : t(calibrationStatus.reason);
  }
  const hindrance = getHindrance();

  // The hover target is the span and not the button, because a disabled button doesn't reliably
  // send pointer events, and the tooltip is needed exactly when the button is disabled.
  return (
    <div className={styles.step}>
      <SetupInstrumentCalibration runId={runId} robotName={robotName} />
      <span {...targetProps} className={styles.proceed}>
        <PrimaryButton
          disabled={hindrance !== null}
          onClick={() => {
            expandStep(nextStep);
            trackEvent({ name: proceedKey, properties: {} });
          }}
        >
          {t(proceedKey)}
        </PrimaryButton>
      </span>
      {hindrance && <Tooltip tooltipProps={tooltipProps}>{hindrance}</Tooltip>}
    </div>
  );
}
