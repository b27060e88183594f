/*
 * Keeps, for each run, the progress of its set-up and the state of its position check. Actions of
 * the position check go to positionCheckReducer and are stored by plain copying; the others go to
 * the slice, whose reducers write to Immer drafts. The set-up of a run is created by setupOf on
 * the first change to it, so no action has to register a run beforehand. A live position check is
 * held in lpc, and leavePositionCheck cuts it down to lpcAtRest or drops it.
 */
import { createSlice, type PayloadAction, type UnknownAction } from '@reduxjs/toolkit';
import type { CameraImageSettings } from '#contract/robot-api/hardware.ts';
import { SYSTEM_CAMERA_ID } from '#definitions/constants.ts';
import {
  isPositionCheckAction,
  type PositionCheckAction,
  positionCheckReducer,
} from './position-check/reducer.ts';
import type { LPCState, LPCStateAtRest } from './position-check/state.ts';

export const ROBOT_CALIBRATION_STEP_KEY = 'robot_calibration_step';
export const MODULE_SETUP_STEP_KEY = 'module_setup_step';
export const LPC_STEP_KEY = 'labware_position_check_step';
export const LABWARE_SETUP_STEP_KEY = 'labware_liquids_setup_step';
export const CAMERA_SETUP_STEP_KEY = 'camera_setup_step';

/** The steps of setting up a run, in the order in which they are listed. */
export const SETUP_STEP_KEYS = [
  ROBOT_CALIBRATION_STEP_KEY,
  MODULE_SETUP_STEP_KEY,
  LPC_STEP_KEY,
  LABWARE_SETUP_STEP_KEY,
  CAMERA_SETUP_STEP_KEY,
] as const;
export type SetupStepKey = (typeof SETUP_STEP_KEYS)[number];

export interface RunSetupStepState {
  /** Whether the step applies to the run. */
  required: boolean;
  /** Whether the user has confirmed it. */
  complete: boolean;
}

export interface RunCameraUse {
  cameraEnabled: boolean;
  liveStreamEnabled: boolean;
  /** Pictures are taken while the run recovers from an error. */
  recoveryEnabled: boolean;
}

export interface RunCameraStepState extends RunSetupStepState, RunCameraUse {
  /** By camera id. */
  cameraImageSettings: Partial<Record<string, CameraImageSettings>>;
}

export type RunSetupState = Record<SetupStepKey, RunSetupStepState> & {
  [CAMERA_SETUP_STEP_KEY]: RunCameraStepState;
};

interface ProtocolRunState {
  setup?: RunSetupState;
  /** While a page of the run shows. It holds the whole protocol. */
  lpc?: LPCState;
  /** What is left of it for whoever comes back to the page before the run has ended. */
  lpcAtRest?: LPCStateAtRest;
}

/** Run id → what the user has chosen for the run in this window. */
export type ProtocolRunsState = Partial<Record<string, ProtocolRunState>>;

/**
 * A null or absent value means no change, which differs from false.
 */
type StepFlags = Partial<Record<SetupStepKey, boolean | null>>;

/**
 * Every step begins as required and not complete. The steps are made by a function, so that each
 * has an object of its own and a flag set on one doesn't show on another.
 */
function createSetup(): RunSetupState {
  const createStep = (): RunSetupStepState => ({ required: true, complete: false });
  return {
    [ROBOT_CALIBRATION_STEP_KEY]: createStep(),
    [MODULE_SETUP_STEP_KEY]: createStep(),
    [LPC_STEP_KEY]: createStep(),
    [LABWARE_SETUP_STEP_KEY]: createStep(),
    [CAMERA_SETUP_STEP_KEY]: {
      ...createStep(),
      cameraEnabled: false,
      liveStreamEnabled: false,
      recoveryEnabled: false,
      cameraImageSettings: { [SYSTEM_CAMERA_ID]: {} },
    },
  };
}

const protocolRunsSlice = createSlice({
  name: 'protocolRuns',
  initialState: {} as ProtocolRunsState,
  reducers: create => ({
    /** Steps that aren't named keep what they have. */
    updateRunSetupStepsComplete: create.preparedReducer(
      (runId: string, complete: StepFlags) => ({ payload: { runId, complete } }),
      (runs, { payload }) => setFlags(setupOf(runs, payload.runId), 'complete', payload.complete),
    ),
    updateRunSetupStepsRequired: create.preparedReducer(
      (runId: string, required: StepFlags) => ({ payload: { runId, required } }),
      (runs, { payload }) => setFlags(setupOf(runs, payload.runId), 'required', payload.required),
    ),
    updateCameraEnablement: create.preparedReducer(
      (runId: string, cameraEnabled: boolean) => ({ payload: { runId, cameraEnabled } }),
      setCameraUse,
    ),
    updateCameraRecoveryEnablement: create.preparedReducer(
      (runId: string, recoveryEnabled: boolean) => ({ payload: { runId, recoveryEnabled } }),
      setCameraUse,
    ),
    updateCameraStreamEnablement: create.preparedReducer(
      (runId: string, liveStreamEnabled: boolean) => ({ payload: { runId, liveStreamEnabled } }),
      setCameraUse,
    ),
    updateCameraUsageSettings: create.reducer<{ runId: string } & RunCameraUse>(setCameraUse),
    /** Windows stay open for weeks, and robots run one protocol after another. */
    leavePositionCheck: create.preparedReducer(
      (runId: string, hasEnded: boolean) => ({ payload: { runId, hasEnded } }),
      (runs, { payload: { runId, hasEnded } }) => {
        // Does nothing when no live state is left, so a second call can't overwrite what the first
        // one put aside.
        const run = runs[runId];
        if (run?.lpc === undefined) return;
        // Takes out the two large parts, the analysis and the labware definitions, and collects
        // the rest. The underscored names exist only to keep those parts out of atRest.
        const { protocolData: _protocol, labwareDefs: _definitions, ...atRest } = run.lpc;
        delete run.lpc;
        // For a run that has ended nothing is put aside. No older copy can linger either, as
        // protocolRunsReducer drops lpcAtRest when it stores a live state.
        if (!hasEnded) run.lpcAtRest = atRest;
      },
    ),
    updateCameraSpecificSettings: create.preparedReducer(
      (runId: string, cameraId: string, cameraImageSettings: CameraImageSettings) => ({
        payload: { runId, cameraId, cameraImageSettings },
      }),
      (runs, { payload: { runId, cameraId, cameraImageSettings } }) => {
        // Replaces the settings of this camera whole, without merging them with earlier ones;
        // other cameras keep theirs.
        setupOf(runs, runId)[CAMERA_SETUP_STEP_KEY].cameraImageSettings[cameraId] = cameraImageSettings;
      },
    ),
  }),
});

/** The run's set-up, begun where there was none. */
function setupOf(runs: ProtocolRunsState, runId: string): RunSetupState {
  // Writes to its argument, so it may only be called with a draft inside a slice reducer. The
  // entry may exist without a set-up, for instance when the position check came first, hence the
  // two separate steps.
  runs[runId] ??= {};
  runs[runId].setup ??= createSetup();
  return runs[runId].setup;
}

function setFlags(setup: RunSetupState, flag: keyof RunSetupStepState, values: StepFlags): void {
  for (const stepKey of SETUP_STEP_KEYS) {
    const value = values[stepKey];
    // The loose comparison skips null and undefined but lets false through, so a flag can be taken
    // back. With { module_setup_step: false, camera_setup_step: null } the module step is set to
    // false and the camera step keeps its value.
    if (value != null) setup[stepKey][flag] = value;
  }
}

/**
 * Serves all the camera switches: whatever the payload holds besides the run id is written to the
 * camera step. A payload of { runId, recoveryEnabled: true } leaves cameraEnabled and
 * liveStreamEnabled alone. The run id is split off first, or it would end up in the step.
 */
function setCameraUse(
  runs: ProtocolRunsState,
  { payload: { runId, ...use } }: PayloadAction<{ runId: string } & Partial<RunCameraUse>>,
): void {
  Object.assign(setupOf(runs, runId)[CAMERA_SETUP_STEP_KEY], use);
}

export function protocolRunsReducer(
  runs: ProtocolRunsState = {},
  action: UnknownAction | PositionCheckAction,
): ProtocolRunsState {
  if (!isPositionCheckAction(action)) return protocolRunsSlice.reducer(runs, action);
  const { runId } = action.payload;
  const run = runs[runId];
  const lpc = positionCheckReducer(run?.lpc, action);
  // An unchanged check returns the same runs object, so an action for an unknown run leaves no
  // empty entry behind. Otherwise the entry is rebuilt from setup and lpc alone, which drops
  // lpcAtRest: the live state takes its place.
  return lpc === run?.lpc ? runs : { ...runs, [runId]: { setup: run?.setup, lpc } };
}

export const {
  updateRunSetupStepsComplete,
  updateRunSetupStepsRequired,
  updateCameraEnablement,
  updateCameraRecoveryEnablement,
  updateCameraStreamEnablement,
  updateCameraUsageSettings,
  updateCameraSpecificSettings,
  leavePositionCheck,
} = protocolRunsSlice.actions;
