/*
 * Reads the setup steps of one run from the state and answers which are required, which are still
 * incomplete and how the camera is set. The selectors take the state and a run id and start from
 * getRunSetup. For a run without a setup the per-step maps are null, the list of missing steps is
 * empty and the camera switches are all false.
 */
import { createSelector } from '@reduxjs/toolkit';
import type { CameraImageSettings } from '#contract/robot-api/hardware.ts';
import {
  CAMERA_SETUP_STEP_KEY,
  type RunSetupState,
  type RunSetupStepState,
  SETUP_STEP_KEYS,
  type SetupStepKey,
} from '../store/protocol-runs-slice.ts';
import type { State } from '../store/state.ts';

/** What the steps are called, as keys of "protocol_setup". */
export const SETUP_STEP_NAME_KEYS = {
  robot_calibration_step: 'robot_calibration',
  module_setup_step: 'module_setup',
  labware_position_check_step: 'applied_labware_offsets',
  labware_liquids_setup_step: 'labware_placement',
  camera_setup_step: 'camera_settings',
} as const satisfies Record<SetupStepKey, string>;

type ByStep = Record<SetupStepKey, boolean>;

/** Null for a run that nothing has been chosen for in this window. */
function getRunSetup(state: State, runId: string): RunSetupState | null {
  return state.protocolRuns[runId]?.setup ?? null;
}

export const selectRunSetupStepsRequired = createSelector(getRunSetup, setup =>
  byStep(setup, step => step.required),
);

/**
 * A step that isn't required never counts as incomplete: required and not complete gives true,
 * while not required and not complete gives false.
 */
export const selectRunSetupStepsIncomplete = createSelector(getRunSetup, setup =>
  byStep(setup, step => step.required && !step.complete),
);

/**
 * Null is passed through, so callers can tell an unknown run from one whose steps are all false.
 * The cast is needed because Object.fromEntries forgets the key type; it holds as long as
 * SETUP_STEP_KEYS lists each SetupStepKey.
 */
function byStep(setup: RunSetupState | null, read: (step: RunSetupStepState) => boolean): ByStep | null {
  if (setup === null) return null;
  return Object.fromEntries(SETUP_STEP_KEYS.map(stepKey => [stepKey, read(setup[stepKey])])) as ByStep;
}

/** The steps that the user has still to confirm, in their order. */
export const selectMissingSetupSteps = createSelector(
  selectRunSetupStepsIncomplete,
  (incomplete): SetupStepKey[] => SETUP_STEP_KEYS.filter(stepKey => incomplete?.[stepKey]),
);

export const selectRunCameraEnablement = createSelector(getRunSetup, setup => {
  const camera = setup?.[CAMERA_SETUP_STEP_KEY];
  return {
    enabled: camera?.cameraEnabled ?? false,
    liveStreamEnabled: camera?.liveStreamEnabled ?? false,
    recoveryEnabled: camera?.recoveryEnabled ?? false,
  };
});

/**
 * Needs no memoizing, since it returns the stored object itself. Null stands both for a run
 * without a setup and for a camera without settings of its own.
 */
export function selectRunCameraImageSettings(
  state: State,
  runId: string,
  cameraId: string,
): CameraImageSettings | null {
  return getRunSetup(state, runId)?.[CAMERA_SETUP_STEP_KEY].cameraImageSettings[cameraId] ?? null;
}
