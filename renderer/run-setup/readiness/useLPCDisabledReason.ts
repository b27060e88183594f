/*
 * Collects calibration, modules, deck, run state and analysis through hooks and turns the first
 * obstacle among them into a translated text. The order of the checks decides what the user reads,
 * since an earlier obstacle hides the later ones. A null robotName selects the short text at each
 * step and makes the caller's flag the source for calibration. The hooks are called before the
 * first return, because React needs the same hook calls on every render.
 */
import type { Id } from '#core/data/robot-query.ts';
import { useRunHasStarted } from '#core/data/run-status-hooks.ts';
import { useRobotType } from '#core/robots/hooks.ts';
import { useMostRecentRunAnalysis } from '#core/runs/run-protocol.ts';
import { QM2_ROBOT_TYPE, QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { hasDeckConfigConflict } from '#renderer/devices/deck-configuration/compatibility.ts';
import { useDeckConfigurationCompatibility } from '#renderer/devices/deck-configuration/useDeckConfigurationCompatibility.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useRunCalibrationStatus } from './calibration-status.ts';
import { useAnalysisForRun, useUnmatchedModulesForProtocol } from './useProtocolModules.ts';

export interface LPCDisabledReasonOptions {
  runId: Id;
  /** Null on the robot's own screen, which has shorter texts. */
  robotName: string | null;
  /**
   * When given, even as false, it takes the place of the count of missing modules found here.
   */
  hasMissingModulesForZevo?: boolean;
  /**
   * Read only when robotName is null; left out, it counts as calibrated.
   */
  hasMissingCalForZevo?: boolean;
}

/** Why the labware position check can't begin; null when it can. */
export function useLPCDisabledReason({
  runId,
  robotName,
  hasMissingModulesForZevo,
  hasMissingCalForZevo,
}: LPCDisabledReasonOptions): string | null {
  const { t } = useTranslation(['protocol_setup', 'shared']);
  const calibration = useRunCalibrationStatus(robotName, runId);
  const { missingModuleIds } = useUnmatchedModulesForProtocol(robotName, runId);
  // The robot's own analysis serves the deck check and shows whether the robot is done analyzing.
  // The contents are read from the one below, which may come from this computer.
  const robotAnalysis = useMostRecentRunAnalysis(runId);
  const analysis = useAnalysisForRun(runId);
  const knownRobotType = useRobotType(robotName);
  // Without a name there is no robot to look up, so the type is fixed for the robot's own screen.
  const robotType = robotName === null ? QM3_ROBOT_TYPE : knownRobotType;
  const hasDeckConflict = hasDeckConfigConflict(useDeckConfigurationCompatibility(robotType, robotAnalysis));
  const hasStarted = useRunHasStarted(runId);

  const isCalibrated = robotName === null ? hasMissingCalForZevo !== true : calibration.complete;
  const isMissingModules = hasMissingModulesForZevo ?? missingModuleIds.length > 0;
  const tellShort = robotName === null;

  // Has to precede the single checks, or only one of the two obstacles would be told. A deck
  // conflict doesn't count here: together with missing calibration it gives the calibration text.
  if (!isCalibrated && isMissingModules) {
    return t(tellShort ? 'connect_all_hardware' : 'lpc_disabled_modules_and_calibration_not_complete');
  }
  if (!isCalibrated) return t(tellShort ? 'cal_all_pip' : 'lpc_disabled_calibration_not_complete');
  if (isMissingModules || hasDeckConflict) {
    return t(tellShort ? 'connect_all_mod' : 'lpc_disabled_modules_not_connected');
  }
  if (hasStarted) return t(tellShort ? 'shared:robot_is_busy' : 'labware_position_check_not_available');
  // Comes before the look at the contents, since a stored analysis can be there while the robot
  // still has none of its own.
  if (robotAnalysis === null) {
    return t(
      tellShort ? 'shared:robot_is_analyzing' : 'labware_position_check_not_available_analyzing_on_robot',
    );
  }
  // Covers a missing analysis as well as one without pipettes or without labware.
  if (!analysis?.pipettes.length || !analysis.labware.length) {
    return t(tellShort ? 'must_have_labware_and_pip' : 'labware_position_check_not_available_empty_protocol');
  }
  // Tip racks are checked for QM2_ROBOT_TYPE only; for other types nothing stands in the way from
  // here on.
  if (robotType !== QM2_ROBOT_TYPE) return null;
  const { commands } = analysis;
  const hasTipRack = commands.some(
    ({ commandType, result }) =>
      commandType === 'loadLabware' && result?.definition?.parameters.isTiprack === true,
  );
  if (!hasTipRack) return t(tellShort ? 'no_tiprack_loaded' : 'lpc_disabled_no_tipracks_loaded');
  // A tip rack that is loaded but never picked from isn't enough.
  const usesTips = commands.some(({ commandType }) => commandType === 'pickUpTip');
  return usesTips ? null : t(tellShort ? 'no_tiprack_used' : 'lpc_disabled_no_tipracks_used');
}
