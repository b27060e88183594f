/*
 * Reads the position check out of the store, from the current step and the chosen labware to the
 * offsets that are to be saved or given to a run. Small functions reach down through the state and
 * replace what is absent by fixed defaults, and the larger selectors are built on them. Those that
 * create arrays or objects mostly go through `createSelector`, so that their result keeps its
 * identity while its inputs do. Saved offsets (`existingOffset`) and measured ones
 * (`workingOffset`) lie side by side in each entry, and which of the two a selector looks at is
 * its main point.
 */
import { createSelector } from '@reduxjs/toolkit';
import {
  ANY_LOCATION,
  type StoredLabwareOffset,
  type StoredLabwareOffsetCreateData,
} from '#contract/robot-api/runs.ts';
import { createLogger } from '#core/helpers/logger.ts';
import {
  type ConflictTimestampInfo,
  type DefaultOffsetDetails,
  getDefaultVector,
  getOwnVector,
  getStartingVector,
  type HandleLabwareSubstep,
  isLocationOffsetMissing,
  isMissingNecessaryDefaultOffset,
  isSame,
  type LocationSpecificOffsetDetails,
  LPC_STEP,
  type LPCLabwareByUri,
  type LPCLabwareInfo,
  type LPCLabwareState,
  type LPCState,
  type LPCStep,
  type LPCStepsState,
  OFFSET_KIND_DEFAULT,
  OFFSET_KIND_LOCATION_SPECIFIC,
  OFFSETS_SOURCE_INITIALIZING,
  type OffsetSnackbarStatus,
  type OffsetSource,
  RESET_TO_DEFAULT,
  type SelectedLabware,
  type WorkingOffset,
} from '#core/store/position-check/state.ts';
import type { State } from '#core/store/state.ts';
import type { Point } from '#definitions/geometry/point.ts';
import { isTiprackDefinition } from '#definitions/labware/properties.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getLabwareDefURI } from '#definitions/labware/uri.ts';
import { getPipetteSpecsFromModel } from '#definitions/pipettes/specs.ts';
import type { LoadedLabware, LoadedPipette } from '#definitions/protocol/types.ts';

/*
 * What pages read of a run's position check, by the run's id. A run without one gives what the check begins with.
 */

const log = createLogger('position check');

/**
 * These defaults are constants, not literals in the selectors, because a new object on each call
 * would look like a change to memoized selectors and to components.
 */
const NO_LABWARE: LPCLabwareByUri = {};
/**
 * With `all` empty, index 0 finds no step, so `selectCurrentStep` falls back to the beginning.
 */
const NO_STEPS: LPCStepsState = {
  currentStepIndex: 0,
  totalStepCount: 0,
  all: [],
  lastStepIndices: null,
  currentSubstep: null,
};
/**
 * Offsets count as still initializing here, so a run without a check isn't mistaken for one whose
 * source is settled.
 */
const NOTHING_APPLIED: LPCLabwareState = {
  areOffsetsApplied: false,
  selectedLabware: null,
  labware: NO_LABWARE,
  initialRunRecordOffsets: [],
  initialDatabaseOffsets: [],
  sourcedOffsets: OFFSETS_SOURCE_INITIALIZING,
  conflictTimestampInfo: { timestamp: null, isInitialized: false },
};

/**
 * Null both for a run that the store doesn't know and for a known run without a check.
 */
export function selectLPCState(state: State, runId: string): LPCState | null {
  return state.protocolRuns[runId]?.lpc ?? null;
}

function selectLabwareState(state: State, runId: string): LPCLabwareState {
  return selectLPCState(state, runId)?.labwareInfo ?? NOTHING_APPLIED;
}

function selectLabware(state: State, runId: string): LPCLabwareByUri {
  return selectLabwareState(state, runId).labware;
}

/**
 * Null also for a URI that isn't among the check's labware; the callers below decide for
 * themselves what that means.
 */
function selectInfo(state: State, runId: string, uri: string): LPCLabwareInfo | null {
  return selectLabware(state, runId)[uri] ?? null;
}

// --- Where the offsets come from ---

export const selectAreOffsetsApplied = (state: State, runId: string): boolean =>
  selectLabwareState(state, runId).areOffsetsApplied;

export const selectSourcedOffsets = (state: State, runId: string): OffsetSource =>
  selectLabwareState(state, runId).sourcedOffsets;

export const selectConflictTimestampInfo = (state: State, runId: string): ConflictTimestampInfo =>
  selectLabwareState(state, runId).conflictTimestampInfo;

// --- Where the user is ---

export const selectSteps = (state: State, runId: string): LPCStepsState =>
  selectLPCState(state, runId)?.steps ?? NO_STEPS;

export const selectCurrentStep = (state: State, runId: string): LPCStep => {
  const { all, currentStepIndex } = selectSteps(state, runId);
  // An index past the end gives the first step too, not undefined.
  return all[currentStepIndex] ?? LPC_STEP.BEFORE_BEGINNING;
};

export const selectCurrentSubstep = (state: State, runId: string): HandleLabwareSubstep | null =>
  selectSteps(state, runId).currentSubstep;

/**
 * Shown unless the check's own state says otherwise, so a run without a check gives true.
 */
export const selectShowDefaultOffsetInfoBanner = (state: State, runId: string): boolean =>
  selectLPCState(state, runId)?.ui.showDefaultOffsetInfoBanner ?? true;

export const selectSnackbarStatus = (state: State, runId: string): OffsetSnackbarStatus | null =>
  selectLPCState(state, runId)?.ui.showSnackbar ?? null;

// --- The pipette that measures ---

export function selectActivePipette(state: State, runId: string): LoadedPipette | null {
  const lpc = selectLPCState(state, runId);
  return lpc?.protocolData.pipettes.find(({ id }) => id === lpc.activePipetteId) ?? null;
}

export function selectActivePipetteChannels(state: State, runId: string): number {
  const pipette = selectActivePipette(state, runId);
  // Falls back to 1 in two cases: no pipette is active, or its model has no known specs.
  return (pipette && getPipetteSpecsFromModel(pipette.pipetteName)?.channels) ?? 1;
}

// --- The labware and place that the user has chosen ---

export const selectSelectedLabware = (state: State, runId: string): SelectedLabware | null =>
  selectLabwareState(state, runId).selectedLabware;

function selectSelectedInfo(state: State, runId: string): LPCLabwareInfo | null {
  const selected = selectSelectedLabware(state, runId);
  return selected && selectInfo(state, runId, selected.uri);
}

export const selectSelectedLabwareDisplayName = (state: State, runId: string): string =>
  selectSelectedInfo(state, runId)?.displayName ?? '';

/**
 * Searches the definitions and not the check's labware entries, so it can name labware that has no
 * entry. An empty string means that no definition matches.
 */
export function selectLabwareDefDisplayName(state: State, runId: string, uri: string): string {
  const definitions = selectLPCState(state, runId)?.labwareDefs ?? [];
  return findDefinition(definitions, uri)?.metadata.displayName ?? '';
}

/**
 * A definition is matched by the URI computed from it. If two share one, the first is taken.
 */
function findDefinition(definitions: readonly LabwareDefinition[], uri: string): LabwareDefinition | null {
  return definitions.find(definition => getLabwareDefURI(definition) === uri) ?? null;
}

/**
 * Goes from the id to the loaded labware, and from its URI to the definition. Only an unknown id
 * is logged; a URI without a definition gives null silently.
 */
export function getLabwareDefForLabwareId({
  labwareId,
  loadedLabware,
  labwareDefs,
}: {
  labwareId: string;
  loadedLabware: readonly LoadedLabware[];
  labwareDefs: readonly LabwareDefinition[];
}): LabwareDefinition | null {
  const labware = loadedLabware.find(({ id }) => id === labwareId);
  if (labware === undefined) {
    log.warn(`Null labware def found for labwareId: ${labwareId}`);
    return null;
  }
  return findDefinition(labwareDefs, labware.definitionUri);
}

/** By the URI: labware that only a stacker brings isn't among those that the protocol loads. */
export function selectSelectedLabwareDef(state: State, runId: string): LabwareDefinition | null {
  const selected = selectSelectedLabware(state, runId);
  return selected && findDefinition(selectLPCState(state, runId)?.labwareDefs ?? [], selected.uri);
}

export function selectIsSelectedLabwareTiprack(state: State, runId: string): boolean {
  const definition = selectSelectedLabwareDef(state, runId);
  return definition !== null && isTiprackDefinition(definition);
}

export function selectSelectedAdapterDef(state: State, runId: string): LabwareDefinition | null {
  const lpc = selectLPCState(state, runId);
  // The adapter is known by its labware id, not by a URI, hence the detour through the protocol's
  // loaded labware. No selection, no chosen place and no adapter beneath all end in null.
  const labwareId = lpc?.labwareInfo.selectedLabware?.offsetLocationDetails?.closestBeneathAdapterId;
  if (lpc === null || !labwareId) return null;
  const { protocolData, labwareDefs } = lpc;
  return getLabwareDefForLabwareId({ labwareId, loadedLabware: protocolData.labware, labwareDefs });
}

export const selectSelectedDefaultOffsetDetails = (
  state: State,
  runId: string,
): DefaultOffsetDetails | null => selectSelectedInfo(state, runId)?.defaultOffsetDetails ?? null;

/**
 * Finds the entry that belongs to the chosen place: the labware's default, or one of its
 * locations. The selection holds only the details of the place, while the offsets live in the
 * entry.
 */
const selectSelectedEntry = createSelector(
  selectSelectedInfo,
  selectSelectedLabware,
  (info, selected): DefaultOffsetDetails | LocationSpecificOffsetDetails | null => {
    const location = selected?.offsetLocationDetails;
    // Labware can be chosen before a place of it is, and then there is no entry yet.
    if (!location || info === null) return null;
    if (location.kind === OFFSET_KIND_DEFAULT) return info.defaultOffsetDetails;
    const entries = info.locationSpecificOffsetDetails;
    // Compared with `isSame`, so the selection needn't hold the very object that is in the list.
    return entries.find(({ locationDetails }) => isSame(locationDetails, location)) ?? null;
  },
);

export const selectSelectedWorkingOffset = (state: State, runId: string): WorkingOffset | null =>
  selectSelectedEntry(state, runId)?.workingOffset ?? null;

/** The vector from which the chosen place is measured. */
export const selectMostRecentVectorForSelection = createSelector(
  selectSelectedInfo,
  selectSelectedEntry,
  (info, entry): Point | null => {
    // Null here means that nothing is chosen; further down it can also mean that the chosen place
    // has no vector yet.
    if (info === null || entry === null) return null;
    const defaultVector = getDefaultVector(info);
    // A location's start is worked out from its entry with the labware's default at hand. The
    // default entry has nothing behind it and uses its own vector.
    return isLocationEntry(entry) ? getStartingVector(entry, defaultVector) : defaultVector;
  },
);

/**
 * Lets the compiler narrow the entry, which `getStartingVector` needs.
 */
function isLocationEntry(
  entry: DefaultOffsetDetails | LocationSpecificOffsetDetails,
): entry is LocationSpecificOffsetDetails {
  return entry.locationDetails.kind === OFFSET_KIND_LOCATION_SPECIFIC;
}

// --- Offsets ---

export interface EffectiveOffset {
  kind: typeof OFFSET_KIND_DEFAULT | typeof OFFSET_KIND_LOCATION_SPECIFIC;
  offset: Point;
}

/** The offset that holds at a place, also one that isn't saved yet. */
export const selectEffectiveOffset = createSelector(
  selectInfo,
  (
    _state: State,
    _runId: string,
    _uri: string,
    details: DefaultOffsetDetails | LocationSpecificOffsetDetails,
  ) => details,
  (info, details): EffectiveOffset | null => {
    if (info === null) return null;
    // The place's own offset wins. Otherwise a location takes its labware's default, and the kind
    // says so: with no vector of its own and a default of x 1, it gives kind default and x 1.
    // Asked about the default itself, there is nothing further to try and the result is null.
    const own = getOwnVector(details);
    if (own !== null) return { kind: details.locationDetails.kind, offset: own };
    const offset = isLocationEntry(details) ? getOwnVector(info.defaultOffsetDetails) : null;
    return offset && { kind: OFFSET_KIND_DEFAULT, offset };
  },
);

export function selectIsDefaultOffsetMissing(state: State, runId: string, uri: string): boolean {
  const info = selectInfo(state, runId, uri);
  // Labware without an entry counts as missing its default here, while
  // `selectIsMissingNecessaryDefaultOffset` answers false for the same case.
  if (info === null) return true;
  // A default is missed only if some place could use it. Labware whose places are all hard-coded,
  // or that has no places, gives false even without a default.
  return (
    getDefaultVector(info) === null &&
    info.locationSpecificOffsetDetails.some(
      ({ locationDetails }) => locationDetails.hardCodedOffsetId === null,
    )
  );
}

export function selectIsMissingNecessaryDefaultOffset(state: State, runId: string, uri: string): boolean {
  const info = selectInfo(state, runId, uri);
  return info !== null && isMissingNecessaryDefaultOffset(info);
}

/**
 * False while the check has no labware at all.
 */
export const selectIsAnyDefaultOffsetMissing = createSelector(selectLabware, labware =>
  Object.values(labware).some(isMissingNecessaryDefaultOffset),
);

/**
 * Memoized by itself, so the selectors built on it see the same array until the labware changes.
 */
const selectAllLocations = createSelector(selectLabware, labware =>
  Object.values(labware).flatMap(info => info.locationSpecificOffsetDetails),
);

/**
 * Includes hard-coded places; the next selector leaves them out.
 */
export const selectTotalLocationOffsetCount = (state: State, runId: string): number =>
  selectAllLocations(state, runId).length;

/**
 * Also the yardstick for `selectOffsetsToApplyToRun`, so both must leave out the same places.
 */
export const selectUnhardcodedLocationOffsetCount = createSelector(
  selectAllLocations,
  locations => locations.filter(({ locationDetails }) => locationDetails.hardCodedOffsetId === null).length,
);

/** How many places have no offset of any kind. */
export const selectMissingOffsetCount = createSelector(
  selectLabware,
  labware =>
    Object.values(labware)
      .filter(info => info.defaultOffsetDetails.existingOffset === null)
      .flatMap(info => info.locationSpecificOffsetDetails.filter(isLocationOffsetMissing)).length,
);

export function selectHasHardCodedOffsets(state: State, runId: string, uri: string): boolean {
  const locations = selectInfo(state, runId, uri)?.locationSpecificOffsetDetails ?? [];
  return locations.some(({ locationDetails }) => locationDetails.hardCodedOffsetId !== null);
}

export interface PendingOffset {
  /**
   * Tells a labware's default from an offset of one place, since both end up in the same list.
   */
  kind: EffectiveOffset['kind'];
  offset: WorkingOffset['confirmedVector'];
}

/** What was measured and is not saved; labware without any is absent. */
export const selectWorkingOffsetsByUri = createSelector(selectLabware, labware => {
  const pending: Record<string, PendingOffset[]> = {};
  for (const [uri, info] of Object.entries(labware)) {
    const confirmedDefault = info.defaultOffsetDetails.workingOffset?.confirmedVector;
    const offsets: PendingOffset[] = confirmedDefault
      ? [{ kind: OFFSET_KIND_DEFAULT, offset: confirmedDefault }]
      : [];
    for (const { workingOffset } of info.locationSpecificOffsetDetails) {
      if (workingOffset === null) continue;
      offsets.push({ kind: OFFSET_KIND_LOCATION_SPECIFIC, offset: workingOffset.confirmedVector });
    }
    // A key is written only when there is something to list, so the presence of a URI already says
    // that its labware has pending offsets.
    if (offsets.length > 0) pending[uri] = offsets;
  }
  return pending;
});

export interface OffsetsToSave {
  toUpdate: StoredLabwareOffsetCreateData[];
  /** Ids. */
  toDelete: string[];
}

/**
 * Sorts the confirmed changes into what to write and what to delete, places first and defaults
 * after them. A measured default and a reset D2 with the stored id `d2` give one entry in
 * `toUpdate` and `d2` in `toDelete`. Saved offsets without a confirmed change appear in neither.
 */
export const selectOffsetsToSave = createSelector(
  selectLabware,
  selectAllLocations,
  (labware, locations): OffsetsToSave => {
    const toUpdate: StoredLabwareOffsetCreateData[] = [];
    const toDelete: string[] = [];
    for (const { workingOffset, existingOffset, locationDetails } of locations) {
      const { definitionUri, lwOffsetLocSeq: locationSequence } = locationDetails;
      // Makes one case of two: nothing was measured, or something was measured but not confirmed.
      // Neither is sent.
      const vector = workingOffset?.confirmedVector ?? null;
      if (vector === null) continue;
      // A vector is written under the place's own sequence. A reset removes the stored offset, so
      // that the labware's default holds there again; with nothing stored there is no id to
      // delete, and it is only logged.
      if (vector !== RESET_TO_DEFAULT) toUpdate.push({ definitionUri, locationSequence, vector });
      else if (existingOffset !== null) toDelete.push(existingOffset.id);
      else log.error(`Cannot delete offset. Expected id, got none for ${JSON.stringify(locationDetails)}`);
    }
    for (const { defaultOffsetDetails } of Object.values(labware)) {
      const { workingOffset, locationDetails } = defaultOffsetDetails;
      const vector = workingOffset?.confirmedVector ?? null;
      // A reset sends a place back to its labware's default. The default has nothing to go back
      // to, so a reset yields no request for it.
      if (vector === null || vector === RESET_TO_DEFAULT) continue;
      // `ANY_LOCATION` in place of a sequence marks the offset as the labware's default.
      toUpdate.push({
        definitionUri: locationDetails.definitionUri,
        locationSequence: ANY_LOCATION,
        vector,
      });
    }
    return { toUpdate, toDelete };
  },
);

/**
 * Collects one offset for each place that has one to use. Places without any simply drop out, and
 * the selector below notices this by counting.
 */
const selectKnownOffsetsToApplyToRun = createSelector(selectLabware, labware =>
  Object.values(labware).flatMap(({ defaultOffsetDetails, locationSpecificOffsetDetails }) =>
    locationSpecificOffsetDetails.flatMap(
      ({ existingOffset, locationDetails }): StoredLabwareOffsetCreateData[] => {
        const { definitionUri, lwOffsetLocSeq: locationSequence, hardCodedOffsetId } = locationDetails;
        // Reads saved offsets only. A measured one that the robot hasn't stored doesn't reach the
        // run.
        const vector = existingOffset?.vector ?? defaultOffsetDetails.existingOffset?.vector;
        // Hard-coded places are left out even if a vector was found, to keep the number comparable
        // with `selectUnhardcodedLocationOffsetCount`.
        return vector && hardCodedOffsetId === null ? [{ definitionUri, vector, locationSequence }] : [];
      },
    ),
  ),
);

/** What a run gets before it starts: the saved offset of each place, else that of its labware. Null while one has none. */
export const selectOffsetsToApplyToRun = (
  state: State,
  runId: string,
): StoredLabwareOffsetCreateData[] | null => {
  const offsets = selectKnownOffsetsToApplyToRun(state, runId);
  // Each place gives at most one offset, so equal counts mean that none lacks one. Take three
  // places, one hard-coded, one with its own offset and one with neither its own nor a default: 1
  // known against 2 needed gives null. With no places, 0 equals 0 and the result is an empty list,
  // not null.
  return offsets.length === selectUnhardcodedLocationOffsetCount(state, runId) ? offsets : null;
};

/** The robot's own offset of one place, by its id. */
export function selectStoredLocationOffset(
  state: State,
  runId: string,
  offsetId: string,
): StoredLabwareOffset | null {
  // Looks through the places only, so the id of a labware's default offset gives null.
  const entry = selectAllLocations(state, runId).find(
    ({ existingOffset }) => existingOffset?.id === offsetId,
  );
  if (!entry?.existingOffset) return null;
  const { definitionUri, lwOffsetLocSeq: locationSequence } = entry.locationDetails;
  // The URI and sequence come from the check's own details and override those of the stored
  // offset. The object is new on each call, so compare its content and not its identity.
  return { ...entry.existingOffset, definitionUri, locationSequence };
}
