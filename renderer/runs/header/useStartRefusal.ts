/*
 * Gathers what can stand in the way of starting or resuming a run and returns the text for the
 * first obstacle found. The hooks must run on every render, so they all come before the first
 * return; the checks after them are plain, and their order decides which message wins. When a
 * query or the store changes, a new render gives the next obstacle or null. Some checks count only
 * for an idle run and don't keep a paused one from resuming.
 */
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { useInstrumentsQuery } from '#core/data/hardware-queries.ts';
import {
  isRunActive,
  isRunIdlePausedOrDoorOpen,
  isRunTerminalFinishingPausedOrIdle,
} from '#core/data/run-status.ts';
import { useCurrentRunId } from '#core/data/run-status-hooks.ts';
import { useIsRobotUpdateAvailable } from '#core/robot-update/offers.ts';
import { useRobotType } from '#core/robots/hooks.ts';
import { useMostRecentRunAnalysis } from '#core/runs/run-protocol.ts';
import { selectRunCameraEnablement } from '#core/selectors/run-setup.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { hasDeckConfigConflict } from '#renderer/devices/deck-configuration/compatibility.ts';
import { useDeckConfigurationCompatibility } from '#renderer/devices/deck-configuration/useDeckConfigurationCompatibility.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import {
  selectAreOffsetsApplied,
  selectIsAnyDefaultOffsetMissing,
} from '#renderer/run-setup/position-check/selectors.ts';
import {
  useModuleCalibrationStatus,
  useRunCalibrationStatus,
} from '#renderer/run-setup/readiness/calibration-status.ts';
import {
  HARDWARE_POLL_MS,
  useUnmatchedModulesForProtocol,
} from '#renderer/run-setup/readiness/useProtocolModules.ts';
import { useWizardDoorStatus } from '#renderer/wizards/frame/useWizardDoorStatus.ts';

/** Why the robot can't start or resume the run now, the most important reason first; null when it can. */
export function useStartRefusal(
  run: RobotRun | undefined,
  robotName: string,
  isClosingCurrentRun: boolean,
): string | null {
  const { t } = useTranslation(['run_details', 'protocol_setup', 'shared']);
  const runId = run?.id ?? null;
  const status = run?.status ?? null;
  const currentRunId = useCurrentRunId();
  const analysis = useMostRecentRunAnalysis(runId);
  const isUpdateAvailable = useIsRobotUpdateAvailable(robotName);
  const isCameraOn = useAppSelector(state => selectRunCameraEnablement(state, runId ?? '').enabled);
  // Until the run has a set-up in the store, the camera setting isn't known, and it must not lead
  // to a refusal.
  const isCameraKnown = useAppSelector(state => state.protocolRuns[runId ?? '']?.setup != null);
  // Offsets already applied to the run settle the matter, whatever defaults are missing.
  const isOffsetMissing = useAppSelector(
    state =>
      !selectAreOffsetsApplied(state, runId ?? '') && selectIsAnyDefaultOffsetMissing(state, runId ?? ''),
  );
  const deck = useDeckConfigurationCompatibility(useRobotType(robotName), analysis);
  // Robots tell nobody when a pipette comes or goes. The set-up steps follow what is read here.
  useInstrumentsQuery({ refetchInterval: HARDWARE_POLL_MS, enabled: isRunIdlePausedOrDoorOpen(status) });
  const instruments = useRunCalibrationStatus(robotName, runId);
  const modules = useModuleCalibrationStatus(robotName, runId);
  const { missingModuleIds } = useUnmatchedModulesForProtocol(robotName, runId);
  const { isDoorOpen, moduleDoorLocation } = useWizardDoorStatus(robotName);
  // Without an analysis or its preconditions this is false, so no camera is asked for.
  const needsCamera = analysis?.commandPreconditions?.isCameraUsed === true;

  const [analysisError] = analysis?.errors ?? [];
  // Comes before the checks of hardware, which can't mend a failed analysis. Only the first error
  // is told, and only while the run is idle.
  if (status === 'idle' && analysisError !== undefined) {
    return t('analysis_failure_prevents_start', { error: endSentence(analysisError.detail) });
  }
  if (isUpdateAvailable) return t('shared:a_software_update_is_available');
  if (isClosingCurrentRun) return t('shared:robot_is_busy');
  if (needsCamera && isCameraKnown && !isCameraOn) return t('enable_camera');
  if (hasDeckConfigConflict(deck)) return t('fixture_mismatch');
  if (!isRunTerminalFinishingPausedOrIdle(status, isClosingCurrentRun) && !isRunActive(status)) {
    return t('run_again_disabled');
  }
  // Another run holds the robot. Having no current run at all is no obstacle here.
  if (currentRunId !== null && currentRunId !== runId) return t('shared:robot_is_busy');
  if (!instruments.complete) return t('instrument_calibration_incomplete');
  if (missingModuleIds.length > 0) return t('modules_missing');
  if (!modules.complete) return t('module_calibration_incomplete');
  // Left out while the run is in any other state. A module door location switches the message to
  // the stacker's door.
  if (isDoorOpen && isRunIdlePausedOrDoorOpen(status)) {
    return t(moduleDoorLocation === null ? 'close_door' : 'close_stacker_door');
  }
  // Asked only before the start; a paused run can be resumed without them.
  if (status === 'idle' && isOffsetMissing) return t('protocol_setup:add_missing_labware_offsets');
  return null;
}

/** What analyses say often ends without a full stop. */
function endSentence(text: string): string {
  // "Failed!" stays as it is, while a text that ends in a letter or a quotation mark gets a full
  // stop.
  return /[.!?]$/.test(text) ? text : `${text}.`;
}
