/*
 * Builds the actions of the position check and applies them to one run's LPCState. A creator puts
 * the run id and a type on a payload, positionCheckReducer looks the type up in the handlers
 * table, and the handler spreads the old state into a new one instead of writing to it. Changes to
 * offsets are worked out by the functions from offsets.ts, while the routing between steps and
 * substeps is decided here. UPDATE_LPC has to come first, because the other actions leave a run
 * without state as it is.
 */
import type { ActionOf } from '#contract/action.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import type { Point } from '#definitions/geometry/point.ts';
import { createLogger } from '../../helpers/logger.ts';
import {
  applySaved,
  clearWorkingOffsets as clearOffsets,
  mergeRunOffsets,
  resetToDefault,
  type SaveResult,
  setFinalPosition as setFinal,
  setInitialPosition as setInitial,
} from './offsets.ts';
import {
  type ConflictTimestampInfo,
  getDefaultVector,
  HANDLE_LABWARE_SUBSTEPS,
  type HandleLabwareSubstep,
  INITIAL_LPC_STEPS,
  isSame,
  LPC_STEPS,
  type LPCLabwareByUri,
  type LPCLabwareInfo,
  type LPCLabwareState,
  type LPCState,
  type LPCStep,
  type LPCStepsState,
  OFFSET_KIND_DEFAULT,
  OFFSET_SOURCE_DATABASE,
  OFFSET_SOURCE_RUN_RECORD,
  OFFSETS_CONFLICT,
  type OffsetLocationDetails,
  type OffsetSnackbarStatus,
  type SelectedLabware,
} from './state.ts';

const log = createLogger('position check');

// --- Actions ---

interface OffsetPosition {
  labwareUri: string;
  location: OffsetLocationDetails;
  position: Point | null;
}

/**
 * The action types, creators and handlers are all typed from this table. A new entry doesn't
 * compile until handlers has a function for it. Entries typed as object carry nothing but the run
 * id, which ActionOfType adds.
 */
interface Payloads {
  UPDATE_LPC: { state: LPCState };
  UPDATE_LPC_DECK: { deck: readonly CutoutConfig[] };
  UPDATE_LPC_LABWARE: { labware: LPCLabwareByUri };
  FINISH_LPC: object;
  PROCEED_STEP: { toStep?: LPCStep };
  GO_BACK_LAST_STEP: object;
  SET_SELECTED_LABWARE_URI: { labwareUri: string };
  SET_SELECTED_LABWARE: { labwareUri: string; location: OffsetLocationDetails };
  SET_INITIAL_POSITION: OffsetPosition;
  SET_FINAL_POSITION: OffsetPosition & { isOnDevice: boolean };
  CLEAR_WORKING_OFFSETS: { labwareUri: string };
  RESET_OFFSET_TO_DEFAULT: { labwareUri: string; location: OffsetLocationDetails };
  APPLY_WORKING_OFFSETS: { saveResult: SaveResult };
  PROCEED_HANDLE_LW_SUBSTEP: { isDesktop: boolean };
  GO_BACK_HANDLE_LW_SUBSTEP: object;
  APPLIED_OFFSETS_TO_RUN: object;
  SOURCE_OFFSETS_FROM_RUN: object;
  SOURCE_OFFSETS_FROM_DATABASE: object;
  UPDATE_CONFLICT_TIMESTAMP: { info: ConflictTimestampInfo };
  TOGGLE_DEFAULT_OFFSET_INFO_BANNER: object;
  CLEAR_SNACKBAR_STATUS: object;
}
type ActionType = keyof Payloads;
type ActionOfType<Type extends ActionType> = ActionOf<Type, Payloads[Type] & { runId: string }>;
/**
 * A union with one member for each type, so that a check of action.type also narrows the payload.
 */
export type PositionCheckAction = { [Type in ActionType]: ActionOfType<Type> }[ActionType];

/**
 * Makes an action creator whose first argument is the run id; the remaining arguments go to
 * toPayload, and its result is spread next to the id. For example, proceedStep('run-1',
 * 'ATTACH_PROBE') gives the payload { runId: 'run-1', toStep: 'ATTACH_PROBE' }. The cast is needed
 * because TypeScript can't match the spread object with the payload of a generic Type.
 */
function creator<Type extends ActionType, Arguments extends unknown[]>(
  type: Type,
  toPayload: (...args: Arguments) => Payloads[Type],
) {
  return (runId: string, ...args: Arguments) =>
    ({ type, payload: { runId, ...toPayload(...args) } }) as ActionOfType<Type>;
}
const nothing = () => ({});

export const updateLPC = creator('UPDATE_LPC', (state: LPCState) => {
  // The store's library walks through all that isn't frozen: here that is a whole protocol.
  Object.freeze(state.protocolData);
  // Freezing is shallow and happens in place: the caller's own array becomes read-only too, so it
  // can't be added to or sorted afterwards.
  Object.freeze(state.labwareDefs);
  return { state };
});
export const updateLPCDeck = creator('UPDATE_LPC_DECK', (deck: readonly CutoutConfig[]) => ({ deck }));
export const updateLPCLabware = creator('UPDATE_LPC_LABWARE', (labware: LPCLabwareByUri) => ({ labware }));
export const finishLPC = creator('FINISH_LPC', nothing);
/** To the next step unless one is named. */
export const proceedStep = creator('PROCEED_STEP', (toStep?: LPCStep) => ({ toStep }));
export const goBackLastStep = creator('GO_BACK_LAST_STEP', nothing);
export const setSelectedLabwareUri = creator('SET_SELECTED_LABWARE_URI', (labwareUri: string) => ({
  labwareUri,
}));
export const setSelectedLabware = creator(
  'SET_SELECTED_LABWARE',
  (labwareUri: string, location: OffsetLocationDetails) => ({ labwareUri, location }),
);
export const setInitialPosition = creator('SET_INITIAL_POSITION', (position: OffsetPosition) => position);
/**
 * The device flag is a separate argument and not part of the position, because it only decides
 * about the snackbar. It is written after the spread, so it wins over a field of the same name.
 */
export const setFinalPosition = creator(
  'SET_FINAL_POSITION',
  (isOnDevice: boolean, position: OffsetPosition) => ({ ...position, isOnDevice }),
);
export const clearWorkingOffsets = creator('CLEAR_WORKING_OFFSETS', (labwareUri: string) => ({ labwareUri }));
export const resetOffsetToDefault = creator(
  'RESET_OFFSET_TO_DEFAULT',
  (labwareUri: string, location: OffsetLocationDetails) => ({ labwareUri, location }),
);
export const applyWorkingOffsets = creator('APPLY_WORKING_OFFSETS', (saveResult: SaveResult) => ({
  saveResult,
}));
export const proceedHandleLwSubstep = creator('PROCEED_HANDLE_LW_SUBSTEP', (isDesktop: boolean) => ({
  isDesktop,
}));
export const goBackHandleLwSubstep = creator('GO_BACK_HANDLE_LW_SUBSTEP', nothing);
export const appliedOffsetsToRun = creator('APPLIED_OFFSETS_TO_RUN', nothing);
export const sourceOffsetsFromRun = creator('SOURCE_OFFSETS_FROM_RUN', nothing);
export const sourceOffsetsFromDatabase = creator('SOURCE_OFFSETS_FROM_DATABASE', nothing);
export const updateConflictTimestamp = creator(
  'UPDATE_CONFLICT_TIMESTAMP',
  (info: ConflictTimestampInfo) => ({
    info,
  }),
);
export const toggleDefaultOffsetInfoBanner = creator('TOGGLE_DEFAULT_OFFSET_INFO_BANNER', nothing);
export const clearSnackbarStatus = creator('CLEAR_SNACKBAR_STATUS', nothing);

// --- Reducer ---

type Handlers = {
  [Type in ActionType]: (state: LPCState, payload: ActionOfType<Type>['payload']) => LPCState;
};

/**
 * The keys of this table also define what isPositionCheckAction accepts, so an entry here takes
 * its action type away from the slice in protocolRunsReducer.
 */
const handlers: Handlers = {
  UPDATE_LPC: (_state, { state }) => state,
  UPDATE_LPC_DECK: (state, { deck }) => ({ ...state, deckConfig: deck }),
  UPDATE_LPC_LABWARE: (state, { labware }) =>
    // The user has chosen the run's offsets, and keeps them when the robot's are read anew.
    state.labwareInfo.sourcedOffsets === OFFSET_SOURCE_RUN_RECORD
      ? withRunOffsets(withLabwareState(state, { labware }))
      : withLabwareState(state, { labware }),
  // Drops what was measured but not saved, for each labware, and starts the steps over. The source
  // of the offsets, the conflict info and the offsets of run and database stay, so the check can
  // be begun again from the same state.
  FINISH_LPC: state => {
    const labware = Object.entries(state.labwareInfo.labware).map(([uri, info]) => [uri, clearOffsets(info)]);
    return {
      ...withLabwareState(state, { selectedLabware: null, labware: Object.fromEntries(labware) }),
      maintenanceRunId: null,
      steps: INITIAL_LPC_STEPS,
      ui: { ...state.ui, showDefaultOffsetInfoBanner: true },
    };
  },
  // The step being left is pushed onto the history, also when a step is named. From index 1 with
  // history [0], a jump to DETACH_PROBE gives index 3 and history [0, 1], so going back leads to 1
  // and not to 2.
  PROCEED_STEP: (state, { toStep }) => {
    const { currentStepIndex, lastStepIndices } = state.steps;
    return withSteps(state, {
      currentStepIndex: toStep === undefined ? getNextStepIndex(state.steps) : getStepIndex(toStep),
      lastStepIndices: [...(lastStepIndices ?? []), currentStepIndex],
    });
  },
  // Takes the newest entry off the history: [0, 1] leads to index 1 and leaves [0]. With an empty
  // or null history it lands on the first step, index 0.
  GO_BACK_LAST_STEP: state => {
    const { lastStepIndices } = state.steps;
    return withSteps(state, {
      currentStepIndex: lastStepIndices?.at(-1) ?? 0,
      lastStepIndices: lastStepIndices?.slice(0, -1) ?? null,
    });
  },
  SET_SELECTED_LABWARE_URI: (state, { labwareUri }) => select(state, labwareUri, null),
  SET_SELECTED_LABWARE: (state, { labwareUri, location }) => select(state, labwareUri, location),
  SET_INITIAL_POSITION: (state, { labwareUri, location, position }) =>
    changeLabware(state, labwareUri, info => setInitial(info, location, position)),
  SET_FINAL_POSITION: (state, { labwareUri, location, position, isOnDevice }) => {
    // Must be worked out from the state before the change: getSnackbarStatus tells an added
    // default from an adjusted one by whether there was a default vector until now. Away from the
    // device the present status is kept.
    const showSnackbar = isOnDevice ? getSnackbarStatus(state) : state.ui.showSnackbar;
    const changed = changeLabware(state, labwareUri, info => setFinal(info, location, position));
    return { ...changed, ui: { ...state.ui, showSnackbar } };
  },
  CLEAR_WORKING_OFFSETS: (state, { labwareUri }) => changeLabware(state, labwareUri, clearOffsets),
  RESET_OFFSET_TO_DEFAULT: (state, { labwareUri, location }) =>
    changeLabware(state, labwareUri, info => resetToDefault(info, location)),
  APPLY_WORKING_OFFSETS: (state, { saveResult }) => {
    // The save result is nested by one level; flattened, its offsets can be compared one by one
    // with those of the run.
    const saved = saveResult.flat();
    // Both changes belong together. If the run's older offsets for the saved places stayed in
    // initialRunRecordOffsets, the next withRunOffsets would merge them into the labware again. A
    // place counts as the same when the definition URI is equal and the location sequence has
    // equal content, as the sequences are separate objects.
    return withLabwareState(state, {
      labware: applySaved(state.labwareInfo.labware, saveResult),
      // What was measured anew holds over what the run had.
      initialRunRecordOffsets: state.labwareInfo.initialRunRecordOffsets.filter(
        offset =>
          !saved.some(
            ({ definitionUri, locationSequence }) =>
              definitionUri === offset.definitionUri && isSame(locationSequence, offset.locationSequence),
          ),
      ),
    });
  },
  // No substep yet counts as the list. Only the desktop stops at the success substep after the
  // labware check; elsewhere the check leads straight back to the details, as SUBSTEP_ROUTES has
  // it.
  PROCEED_HANDLE_LW_SUBSTEP: (state, { isDesktop }) => {
    const { LIST, EDIT_OFFSET_CHECK_LW, EDIT_OFFSET_SUCCESS } = HANDLE_LABWARE_SUBSTEPS;
    const current = state.steps.currentSubstep ?? LIST;
    return enterSubstep(
      state,
      current === EDIT_OFFSET_CHECK_LW && isDesktop ? EDIT_OFFSET_SUCCESS : SUBSTEP_ROUTES[current].next,
    );
  },
  GO_BACK_HANDLE_LW_SUBSTEP: state =>
    enterSubstep(state, SUBSTEP_ROUTES[state.steps.currentSubstep ?? HANDLE_LABWARE_SUBSTEPS.LIST].previous),
  APPLIED_OFFSETS_TO_RUN: state => withLabwareState(state, { areOffsetsApplied: true }),
  SOURCE_OFFSETS_FROM_RUN: state =>
    withRunOffsets(withLabwareState(state, { sourcedOffsets: OFFSET_SOURCE_RUN_RECORD })),
  // Changes the source alone and leaves the labware entries as they are. From then on
  // UPDATE_LPC_LABWARE stores its labware without merging the run's offsets into it.
  SOURCE_OFFSETS_FROM_DATABASE: state => withLabwareState(state, { sourcedOffsets: OFFSET_SOURCE_DATABASE }),
  UPDATE_CONFLICT_TIMESTAMP: (state, { info: conflictTimestampInfo }) => {
    // Compared with null on purpose: a conflict whose time isn't known still has to count as one.
    // The source then stays at conflict until another action sets it.
    if (conflictTimestampInfo.timestamp !== null) {
      return withLabwareState(state, { conflictTimestampInfo, sourcedOffsets: OFFSETS_CONFLICT });
    }
    // Without a conflict the robot's stored offsets come first. Only if there are none does the
    // run record become the source, and then its offsets must be merged into the labware in the
    // same action, or the source and the labware would disagree.
    return state.labwareInfo.initialDatabaseOffsets.length > 0
      ? withLabwareState(state, { conflictTimestampInfo, sourcedOffsets: OFFSET_SOURCE_DATABASE })
      : withRunOffsets(
          withLabwareState(state, { conflictTimestampInfo, sourcedOffsets: OFFSET_SOURCE_RUN_RECORD }),
        );
  },
  TOGGLE_DEFAULT_OFFSET_INFO_BANNER: state => ({
    ...state,
    ui: { ...state.ui, showDefaultOffsetInfoBanner: !state.ui.showDefaultOffsetInfoBanner },
  }),
  CLEAR_SNACKBAR_STATUS: state => ({ ...state, ui: { ...state.ui, showSnackbar: null } }),
};

export function isPositionCheckAction(action: { type: string }): action is PositionCheckAction {
  // Looks at own keys only, so a type such as 'toString' isn't taken for a handler through the
  // prototype.
  return Object.hasOwn(handlers, action.type);
}

/** A run has no state until its first `updateLPC`. */
export function positionCheckReducer(
  state: LPCState | undefined,
  action: PositionCheckAction,
): LPCState | undefined {
  // Answered before the check for a missing state, as this is the action that creates it. A later
  // one replaces the whole state, with nothing carried over.
  if (action.type === 'UPDATE_LPC') return action.payload.state;
  if (state === undefined) return undefined;
  // TypeScript can't tell that the handler and the payload belong to the same type once the key is
  // a union, hence the cast. The Handlers type guarantees the match.
  const handle = handlers[action.type] as (state: LPCState, payload: unknown) => LPCState;
  return handle(state, action.payload);
}

/**
 * Merges one level deep: fields not named in the change keep their references, but a nested object
 * such as labware is replaced whole, so callers have to pass it complete.
 */
function withLabwareState(state: LPCState, change: Partial<LPCLabwareState>): LPCState {
  return { ...state, labwareInfo: { ...state.labwareInfo, ...change } };
}

function withSteps(state: LPCState, change: Partial<LPCStepsState>): LPCState {
  return { ...state, steps: { ...state.steps, ...change } };
}

// --- Steps ---

function getNextStepIndex({ currentStepIndex, totalStepCount }: LPCStepsState): number {
  // Stops at the last step: with 5 steps, index 3 leads to 4, and 4 stays at min(5, 4) = 4.
  return Math.min(currentStepIndex + 1, totalStepCount - 1);
}

function getStepIndex(step: LPCStep): number {
  // An unknown step gives -1, which is logged and turned into 0, so the index stays usable and the
  // user is back at the first step.
  const index = LPC_STEPS.indexOf(step);
  if (index === -1) log.error(`Unexpected routing to step: ${step}`);
  return Math.max(index, 0);
}

/**
 * The list leads back to itself, so going back can't leave the substeps. Nothing here leads
 * forward to the success substep; PROCEED_HANDLE_LW_SUBSTEP makes that exception for the desktop.
 */
const SUBSTEP_ROUTES: Record<
  HandleLabwareSubstep,
  { next: HandleLabwareSubstep; previous: HandleLabwareSubstep }
> = {
  'handle-lw/list': { next: 'handle-lw/details', previous: 'handle-lw/list' },
  'handle-lw/details': { next: 'handle-lw/edit-offset/prepare-labware', previous: 'handle-lw/list' },
  'handle-lw/edit-offset/prepare-labware': {
    next: 'handle-lw/edit-offset/check-labware',
    previous: 'handle-lw/details',
  },
  'handle-lw/edit-offset/check-labware': {
    next: 'handle-lw/details',
    previous: 'handle-lw/edit-offset/prepare-labware',
  },
  'handle-lw/edit-offset/success': {
    next: 'handle-lw/details',
    previous: 'handle-lw/edit-offset/check-labware',
  },
};

/**
 * Keeps the selection in line with the substep. The list has no selected labware, and the details
 * have a labware but no location. The edit substeps keep both, since the location is what is being
 * measured.
 */
function enterSubstep(state: LPCState, currentSubstep: HandleLabwareSubstep): LPCState {
  let { selectedLabware } = state.labwareInfo;
  if (currentSubstep === HANDLE_LABWARE_SUBSTEPS.LIST) selectedLabware = null;
  if (currentSubstep === HANDLE_LABWARE_SUBSTEPS.DETAILS) {
    if (selectedLabware === null) {
      log.error('Cannot proceed/go back to details substep.');
      // The details can't show without a labware, so the substep stays where it was, too.
      return state;
    }
    selectedLabware = { ...selectedLabware, offsetLocationDetails: null };
  }
  return withSteps(withLabwareState(state, { selectedLabware }), { currentSubstep });
}

// --- Labware ---

function select(
  state: LPCState,
  uri: string,
  offsetLocationDetails: SelectedLabware['offsetLocationDetails'],
): LPCState {
  // A URI that has no entry is selected all the same, with an empty id.
  const id = state.labwareInfo.labware[uri]?.id ?? '';
  return withLabwareState(state, { selectedLabware: { uri, id, offsetLocationDetails } });
}

/**
 * Replaces the entry of one labware with what change returns and leaves the other entries'
 * references alone. An unknown URI gives back the very same state object, so no new entry is made
 * for it.
 */
function changeLabware(
  state: LPCState,
  uri: string,
  change: (info: LPCLabwareInfo) => LPCLabwareInfo,
): LPCState {
  const { labware } = state.labwareInfo;
  const info = labware[uri];
  if (info === undefined) return state;
  return withLabwareState(state, { labware: { ...labware, [uri]: change(info) } });
}

/**
 * Doesn't look at sourcedOffsets: the callers make sure that the run record is the source.
 */
function withRunOffsets(state: LPCState): LPCState {
  const { labware, initialRunRecordOffsets } = state.labwareInfo;
  return withLabwareState(state, { labware: mergeRunOffsets(labware, initialRunRecordOffsets) });
}

/** What the touchscreen tells of the position that is about to be taken over. */
function getSnackbarStatus({ labwareInfo, ui }: LPCState): OffsetSnackbarStatus | null {
  const { selectedLabware, labware } = labwareInfo;
  const location = selectedLabware?.offsetLocationDetails;
  const info = selectedLabware && labware[selectedLabware.uri];
  // Without a selected location or a known labware there is nothing to compare, so the present
  // status stays.
  if (!location || !info) return ui.showSnackbar;

  if (location.kind === OFFSET_KIND_DEFAULT) {
    return getDefaultVector(info) === null ? 'defaultAdded' : 'defaultAdjusted';
  }
  const { workingOffset: defaultWorking, existingOffset: defaultExisting } = info.defaultOffsetDetails;
  // Found by content, so a copy of the location matches as well.
  const details = info.locationSpecificOffsetDetails.find(entry => isSame(entry.locationDetails, location));
  const working = details?.workingOffset ?? null;
  // A location that was confirmed at the default's own vector isn't an adjustment. If both are {
  // x: 0.1, y: 0, z: 0.2 } the status stays; with z at 0.3 it becomes 'locationSpecificAdjusted'.
  // The test for null has to come first: isSame compares JSON, in which null and undefined inside
  // an array look alike, so an unconfirmed vector would match a default that doesn't exist.
  const isUnchanged =
    working === null
      ? defaultWorking === null || defaultExisting === null
      : working.confirmedVector !== null &&
        (isSame(working.confirmedVector, defaultWorking?.confirmedVector) ||
          isSame(working.confirmedVector, defaultExisting?.vector));
  return isUnchanged ? ui.showSnackbar : 'locationSpecificAdjusted';
}
