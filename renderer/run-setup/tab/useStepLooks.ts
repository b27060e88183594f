/*
 * Works out the description, status text and kind that each set-up step shows in its header. The
 * hook first collects the state of calibration, hardware, offsets and camera, and the inner
 * functions then turn it into one look per step. The kinds also steer the flow: ProtocolRunSetup
 * reads the hardware look to choose the step after calibration.
 */
import { useMemo } from 'react';
import { useRunHasStarted } from '#core/data/run-status-hooks.ts';
import { useRobotType } from '#core/robots/hooks.ts';
import { selectMissingSetupSteps, selectRunCameraEnablement } from '#core/selectors/run-setup.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import {
  CAMERA_SETUP_STEP_KEY,
  LABWARE_SETUP_STEP_KEY,
  LPC_STEP_KEY,
  MODULE_SETUP_STEP_KEY,
  ROBOT_CALIBRATION_STEP_KEY,
  type SetupStepKey,
} from '#core/store/protocol-runs-slice.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { getUnknownModuleModels } from '#definitions/modules/helpers.ts';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';
import { useRobotStorageStatus } from '#renderer/devices/camera/useRobotStorageStatus.ts';
import {
  getUnconfiguredRequiredFixtures,
  hasDeckConfigConflict,
} from '#renderer/devices/deck-configuration/compatibility.ts';
import { useDeckConfigurationCompatibility } from '#renderer/devices/deck-configuration/useDeckConfigurationCompatibility.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import {
  selectAreOffsetsApplied,
  selectIsAnyDefaultOffsetMissing,
  selectLPCState,
  selectTotalLocationOffsetCount,
} from '../position-check/selectors.ts';
import {
  INSTRUMENT_INCOMPATIBLE,
  useModuleCalibrationStatus,
  useRunCalibrationStatus,
  useRunPipetteMatchByMount,
} from '../readiness/calibration-status.ts';
import { useUnmatchedModulesForProtocol } from '../readiness/useProtocolModules.ts';
import type { SetupStepStatusProps } from './SetupStep.tsx';

/** What a step tells of itself while it is closed. */
export interface StepLook extends Omit<SetupStepStatusProps, 'text'> {
  description: string;
  /** Null where there is nothing to tell. */
  text: string | null;
  /** There is nothing to do. */
  isEmpty?: boolean;
}

export function useStepLooks(
  robotName: string,
  runId: string,
  analysis: ProtocolAnalysis,
): Record<SetupStepKey, StepLook> {
  const { t } = useTranslation('protocol_setup');
  const robotType = useRobotType(robotName);
  const isZevo = robotType === QM3_ROBOT_TYPE;
  const hasStarted = useRunHasStarted(runId);
  const missingSteps = useAppSelector(state => selectMissingSetupSteps(state, runId));
  const camera = useAppSelector(state => selectRunCameraEnablement(state, runId));
  const { isImageStorageLow } = useRobotStorageStatus();
  // The order of the tests matters, as the first that holds wins: a count of 0 gives "none" before
  // anything asks whether offsets are applied. The selector returns a plain string, so an
  // unrelated store change doesn't cause a new render through it.
  const offsets = useAppSelector(state => {
    if (selectLPCState(state, runId) === null) return 'unknown';
    if (selectTotalLocationOffsetCount(state, runId) === 0) return 'none';
    if (selectAreOffsetsApplied(state, runId)) return 'applied';
    return selectIsAnyDefaultOffsetMissing(state, runId) ? 'missing' : 'stored';
  });

  const isCalibrated = useRunCalibrationStatus(robotName, runId).complete;
  const pipettes = Object.values(useRunPipetteMatchByMount(runId));
  // An entry may be empty for a mount, hence the optional access; one incompatible pipette is
  // enough.
  const isPipetteMissing = pipettes.some(match => match?.requestedPipetteMatch === INSTRUMENT_INCOMPATIBLE);

  const areModulesCalibrated = useModuleCalibrationStatus(robotName, runId).complete;
  const { missingModuleIds } = useUnmatchedModulesForProtocol(robotName, runId);
  const compatibility = useDeckConfigurationCompatibility(robotType, analysis);
  const isHardwareMissing = missingModuleIds.length > 0 || hasDeckConfigConflict(compatibility);
  // Scans the commands again only when the analysis brings another array, not on each render.
  const hasUnknownModules = useMemo(
    () => getUnknownModuleModels(analysis.commands).length > 0,
    [analysis.commands],
  );
  const moduleCount = analysis.modules.length;
  // Fixtures count too, so a protocol without modules can still have hardware to set up.
  const hasHardware = moduleCount > 0 || getUnconfiguredRequiredFixtures(compatibility).length > 0;

  function lookAtCalibration(): StepLook {
    const description = t(
      isZevo ? 'robot_calibration_step_description_pipettes_only' : 'robot_calibration_step_description',
    );
    if (isCalibrated) {
      return {
        description,
        kind: 'complete',
        text: t(isZevo ? 'instruments_attached' : 'calibration_ready'),
      };
    }
    // An incompatible pipette outranks missing calibration, since the user has to act on the
    // instrument first.
    return isPipetteMissing
      ? { description, kind: 'missing', text: t('action_needed') }
      : { description, kind: 'incomplete', text: t('calibration_needed') };
  }

  function lookAtHardware(): StepLook {
    // Unknown modules keep the step from being empty even when no known hardware is needed.
    if (!hasHardware && !hasUnknownModules) {
      const description = t('no_deck_hardware_specified');
      return { description, kind: 'complete', text: t('deck_hardware_ready'), isEmpty: true };
    }
    const description = isZevo
      ? t('install_modules_and_fixtures')
      : t('install_modules', { count: moduleCount });
    // Calibrated modules aren't enough: a missing module or a deck conflict also keeps the step
    // from being complete.
    if (areModulesCalibrated && !isHardwareMissing) {
      // Unknown modules can't be matched here, so the step stays "incomplete" and calibration
      // still leads to it.
      if (hasUnknownModules) return { description, kind: 'incomplete', text: t('check_modules_at_robot') };
      return {
        description,
        kind: 'complete',
        text: t(isZevo ? 'modules_and_fixtures_ready' : 'modules_ready'),
      };
    }
    // The text is the same in both cases; only the kind tells missing hardware from modules that
    // still need calibration.
    return { description, kind: isHardwareMissing ? 'missing' : 'incomplete', text: t('action_needed') };
  }

  function lookAtOffsets(): StepLook {
    // Just this robot type can have an empty offsets step; for others a count of 0 still gives a
    // step that opens.
    if (isZevo && offsets === 'none') {
      const description = t('no_offsets_in_run');
      return { description, kind: 'complete', text: t('offsets_not_required'), isEmpty: true };
    }
    const description = t(
      // The newer robot starts no run while one of them is missing.
      offsets === 'missing'
        ? 'labware_position_check_step_description_required'
        : 'labware_position_check_step_description',
    );
    const isConfirmed = !missingSteps.includes(LPC_STEP_KEY);
    // While the step is unconfirmed the text is null and no status is drawn, so the kind
    // "complete" doesn't show.
    if (!isZevo) return { description, kind: 'complete', text: isConfirmed ? t('offsets_ready') : null };
    // A run that has started shows its offsets as applied whatever the store holds; before that
    // they must be both applied and confirmed.
    if (hasStarted || (offsets === 'applied' && isConfirmed)) {
      return { description, kind: 'complete', text: t('offsets_applied') };
    }
    // The states "unknown" and "stored", and offsets applied but not confirmed, share the text
    // "offsets_not_applied".
    const text = t(offsets === 'missing' ? 'offsets_missing' : 'offsets_not_applied');
    return { description, kind: 'incomplete', text };
  }

  function lookAtCamera(): StepLook {
    const description = t('camera_setup_step_description');
    // Once confirmed, the look tells whether the camera is on and no longer warns about storage.
    if (!missingSteps.includes(CAMERA_SETUP_STEP_KEY)) {
      return {
        description,
        kind: 'complete',
        text: t(camera.enabled ? 'camera_enabled' : 'camera_disabled'),
      };
    }
    const isNeededButOff = !camera.enabled && analysis.commandPreconditions?.isCameraUsed === true;
    // The first case that holds wins: a camera that the protocol uses but is off gives "disabled"
    // even when storage is low. Low storage alone gives "missing", and otherwise the step is just
    // "incomplete".
    const kind = isNeededButOff ? 'disabled' : isImageStorageLow ? 'missing' : 'incomplete';
    return { description, kind, text: t('check_preferences') };
  }

  // The return type asks for a look for every SetupStepKey, so a new key doesn't compile until it
  // has an entry here.
  return {
    [ROBOT_CALIBRATION_STEP_KEY]: lookAtCalibration(),
    [MODULE_SETUP_STEP_KEY]: lookAtHardware(),
    [LPC_STEP_KEY]: lookAtOffsets(),
    [LABWARE_SETUP_STEP_KEY]: {
      description: t('labware_liquids_setup_step_description'),
      ...(missingSteps.includes(LABWARE_SETUP_STEP_KEY)
        ? { kind: 'plain', text: t('check_locations_and_volumes') }
        : { kind: 'complete', text: t('placements_ready') }),
    },
    [CAMERA_SETUP_STEP_KEY]: lookAtCamera(),
  };
}
