import { hashKey } from '@tanstack/react-query';
import type { ANY_LOCATION, OffsetLocationSequence, StoredLabwareOffset } from '#contract/robot-api/runs.ts';
import type { ModuleModel } from '#definitions/constants.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import type { Point } from '#definitions/geometry/point.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type { CompletedProtocolAnalysis } from '#definitions/protocol/types.ts';

/*
 * What the newer robot's position check knows of one run. Offsets that were measured but not yet saved are "working"
 * offsets; those on the robot are "existing" ones.
 */

export const LPC_STEP = {
  BEFORE_BEGINNING: 'BEFORE_BEGINNING',
  ATTACH_PROBE: 'ATTACH_PROBE',
  HANDLE_LABWARE: 'HANDLE_LABWARE',
  DETACH_PROBE: 'DETACH_PROBE',
  LPC_COMPLETE: 'LPC_COMPLETE',
} as const;
export type LPCStep = keyof typeof LPC_STEP;
/** In their order. */
export const LPC_STEPS: readonly LPCStep[] = Object.values(LPC_STEP);

export const HANDLE_LABWARE_SUBSTEPS = {
  LIST: 'handle-lw/list',
  DETAILS: 'handle-lw/details',
  EDIT_OFFSET_PREP_LW: 'handle-lw/edit-offset/prepare-labware',
  EDIT_OFFSET_CHECK_LW: 'handle-lw/edit-offset/check-labware',
  EDIT_OFFSET_SUCCESS: 'handle-lw/edit-offset/success',
} as const;
export type HandleLabwareSubstep = (typeof HANDLE_LABWARE_SUBSTEPS)[keyof typeof HANDLE_LABWARE_SUBSTEPS];

export const OFFSETS_SOURCE_INITIALIZING = 'INITIALIZING';
export const OFFSETS_CONFLICT = 'CONFLICT';
export const OFFSET_SOURCE_DATABASE = 'fromDatabase';
export const OFFSET_SOURCE_RUN_RECORD = 'fromRunRecord';
export type OffsetSource =
  | typeof OFFSETS_SOURCE_INITIALIZING
  | typeof OFFSETS_CONFLICT
  | typeof OFFSET_SOURCE_DATABASE
  | typeof OFFSET_SOURCE_RUN_RECORD;

export const OFFSET_SNACKBAR_STATUSES = {
  defaultAdded: 'defaultAdded',
  defaultAdjusted: 'defaultAdjusted',
  locationSpecificAdjusted: 'locationSpecificAdjusted',
} as const;
export type OffsetSnackbarStatus = keyof typeof OFFSET_SNACKBAR_STATUSES;

export const OFFSET_KIND_DEFAULT = 'default';
export const OFFSET_KIND_LOCATION_SPECIFIC = 'location-specific';

/** In place of a location's measured vector: its own offset is to be deleted, so that the default one applies. */
export const RESET_TO_DEFAULT = 'RESET_TO_DEFAULT';

export interface WorkingOffset {
  initialPosition: Point | null;
  finalPosition: Point | null;
  confirmedVector: Point | typeof RESET_TO_DEFAULT | null;
}

export type StackupItem =
  | { kind: 'module'; moduleModel: ModuleModel | string; id: string }
  | { kind: 'labware'; labwareUri: string; id: string };

interface CommonLocationDetails {
  labwareId: string;
  definitionUri: string;
  addressableAreaName: string;
  /** The labware beneath that is nearest to the deck. */
  closestBeneathAdapterId?: string;
  /** What stands there, from the deck up to the labware itself. */
  lwModOnlyStackupDetails: StackupItem[];
}

export interface DefaultLocationDetails extends CommonLocationDetails {
  kind: typeof OFFSET_KIND_DEFAULT;
  lwOffsetLocSeq: typeof ANY_LOCATION;
}

/** A place where the protocol puts a labware. */
export interface LPCLabwareLocationInfo extends CommonLocationDetails {
  lwOffsetLocSeq: OffsetLocationSequence;
  /** The module beneath that is nearest to the deck. */
  closestBeneathModuleId?: string;
  closestBeneathModuleModel?: ModuleModel;
}

export interface SpecificLocationDetails extends LPCLabwareLocationInfo {
  kind: typeof OFFSET_KIND_LOCATION_SPECIFIC;
  /** Of the offset that the protocol itself sets there: nothing is to be measured then. */
  hardCodedOffsetId: string | null;
}

export type OffsetLocationDetails = DefaultLocationDetails | SpecificLocationDetails;

interface OffsetDetails<Location> {
  existingOffset: Pick<StoredLabwareOffset, 'id' | 'createdAt' | 'vector'> | null;
  workingOffset: WorkingOffset | null;
  locationDetails: Location;
}
export type DefaultOffsetDetails = OffsetDetails<DefaultLocationDetails>;
export type LocationSpecificOffsetDetails = OffsetDetails<SpecificLocationDetails>;

export interface LPCLabwareInfo {
  id: string;
  displayName: string;
  version: number;
  defaultOffsetDetails: DefaultOffsetDetails;
  locationSpecificOffsetDetails: LocationSpecificOffsetDetails[];
}

/** By the URI of the definition, in the order of first use. */
export type LPCLabwareByUri = Record<string, LPCLabwareInfo>;

export interface SelectedLabware {
  uri: string;
  id: string;
  offsetLocationDetails: OffsetLocationDetails | null;
}

export interface ConflictTimestampInfo {
  /** When the run was made whose offsets differ from the robot's; empty where that isn't known, null without a conflict. */
  timestamp: string | null;
  isInitialized: boolean;
}

export interface LPCLabwareState {
  /** The run has the offsets already. */
  areOffsetsApplied: boolean;
  selectedLabware: SelectedLabware | null;
  labware: LPCLabwareByUri;
  /** Newest first, one for each labware and place. */
  initialRunRecordOffsets: StoredLabwareOffset[];
  initialDatabaseOffsets: StoredLabwareOffset[];
  sourcedOffsets: OffsetSource;
  conflictTimestampInfo: ConflictTimestampInfo;
}

export interface LPCStepsState {
  currentStepIndex: number;
  totalStepCount: number;
  all: readonly LPCStep[];
  /** Those visited before, newest last. */
  lastStepIndices: number[] | null;
  currentSubstep: HandleLabwareSubstep | null;
}

export interface LPCState {
  protocolName: string;
  protocolData: CompletedProtocolAnalysis;
  labwareDefs: readonly LabwareDefinition[];
  deckConfig: readonly CutoutConfig[];
  activePipetteId: string;
  maintenanceRunId: string | null;
  steps: LPCStepsState;
  labwareInfo: LPCLabwareState;
  ui: { showDefaultOffsetInfoBanner: boolean; showSnackbar: OffsetSnackbarStatus | null };
}

/** Without what the robot can tell again. */
export type LPCStateAtRest = Omit<LPCState, 'protocolData' | 'labwareDefs'>;

export const INITIAL_LPC_STEPS: LPCStepsState = {
  currentStepIndex: 0,
  totalStepCount: LPC_STEPS.length,
  all: LPC_STEPS,
  lastStepIndices: null,
  currentSubstep: null,
};

// --- What follows from the offsets ---

export function isSame(first: unknown, second: unknown): boolean {
  return first === second || hashKey([first]) === hashKey([second]);
}

function toVector(confirmed: WorkingOffset['confirmedVector'] | undefined): Point | null {
  return confirmed === RESET_TO_DEFAULT ? null : (confirmed ?? null);
}

export function getDefaultVector({ defaultOffsetDetails: details }: LPCLabwareInfo): Point | null {
  return toVector(details.workingOffset?.confirmedVector) ?? details.existingOffset?.vector ?? null;
}

/** Without regard to the default offset. */
export function getOwnVector({
  workingOffset,
  existingOffset,
}: DefaultOffsetDetails | LocationSpecificOffsetDetails): Point | null {
  if (workingOffset?.confirmedVector === RESET_TO_DEFAULT) return null;
  return workingOffset?.confirmedVector ?? existingOffset?.vector ?? null;
}

/** The one from which a location is measured anew. */
export function getStartingVector(
  details: LocationSpecificOffsetDetails,
  defaultVector: Point | null,
): Point | null {
  return getOwnVector(details) ?? defaultVector;
}

/** Whether neither the protocol nor the robot has an offset of this very location. */
export function isLocationOffsetMissing({
  existingOffset,
  locationDetails,
}: LocationSpecificOffsetDetails): boolean {
  return existingOffset === null && locationDetails.hardCodedOffsetId === null;
}

/** The protocol can't run without it: some location has no offset of its own. */
export function isMissingNecessaryDefaultOffset({
  defaultOffsetDetails,
  locationSpecificOffsetDetails,
}: Pick<LPCLabwareInfo, 'defaultOffsetDetails' | 'locationSpecificOffsetDetails'>): boolean {
  return (
    defaultOffsetDetails.existingOffset === null &&
    locationSpecificOffsetDetails.some(isLocationOffsetMissing)
  );
}
