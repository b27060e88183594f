import type { RobotType } from '#definitions/constants.ts';
import type { Point } from '#definitions/geometry/point.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type {
  AnalysisError,
  AnalysisResult,
  LabwareLocation,
  Liquid,
  LoadedLabware,
  LoadedModule,
  LoadedPipette,
  RunTimeCommand,
  RunTimeParameter,
} from '#definitions/protocol/types.ts';
import type { ListMeta } from './bodies.ts';

/*
 * The bodies that a robot's HTTP API carries, as far as the windows read or write them. A robot may send
 * more; what isn't read is passed on untouched.
 */

export const RUN_STATUS_IDLE = 'idle';
export const RUN_STATUS_RUNNING = 'running';
export const RUN_STATUS_PAUSED = 'paused';
export const RUN_STATUS_STOP_REQUESTED = 'stop-requested';
export const RUN_STATUS_STOPPED = 'stopped';
export const RUN_STATUS_FAILED = 'failed';
export const RUN_STATUS_FINISHING = 'finishing';
export const RUN_STATUS_SUCCEEDED = 'succeeded';
export const RUN_STATUS_BLOCKED_BY_OPEN_DOOR = 'blocked-by-open-door';
export const RUN_STATUS_AWAITING_RECOVERY = 'awaiting-recovery';
export const RUN_STATUS_AWAITING_RECOVERY_BLOCKED_BY_OPEN_DOOR = 'awaiting-recovery-blocked-by-open-door';
export const RUN_STATUS_AWAITING_RECOVERY_PAUSED = 'awaiting-recovery-paused';

export type RunStatus =
  | typeof RUN_STATUS_IDLE
  | typeof RUN_STATUS_RUNNING
  | typeof RUN_STATUS_PAUSED
  | typeof RUN_STATUS_STOP_REQUESTED
  | typeof RUN_STATUS_STOPPED
  | typeof RUN_STATUS_FAILED
  | typeof RUN_STATUS_FINISHING
  | typeof RUN_STATUS_SUCCEEDED
  | typeof RUN_STATUS_BLOCKED_BY_OPEN_DOOR
  | typeof RUN_STATUS_AWAITING_RECOVERY
  | typeof RUN_STATUS_AWAITING_RECOVERY_BLOCKED_BY_OPEN_DOOR
  | typeof RUN_STATUS_AWAITING_RECOVERY_PAUSED;

/** The statuses of a run that has ended. */
export const RUN_STATUSES_TERMINAL: readonly RunStatus[] = [
  RUN_STATUS_SUCCEEDED,
  RUN_STATUS_FAILED,
  RUN_STATUS_STOPPED,
];

export const RUN_ACTION_TYPE_PLAY = 'play';
export const RUN_ACTION_TYPE_PAUSE = 'pause';
export const RUN_ACTION_TYPE_STOP = 'stop';
export const RUN_ACTION_TYPE_RESUME_FROM_RECOVERY = 'resume-from-recovery';
export const RUN_ACTION_TYPE_RESUME_FROM_RECOVERY_ASSUMING_FALSE_POSITIVE =
  'resume-from-recovery-assuming-false-positive';

export type RunActionType =
  | typeof RUN_ACTION_TYPE_PLAY
  | typeof RUN_ACTION_TYPE_PAUSE
  | typeof RUN_ACTION_TYPE_STOP
  | typeof RUN_ACTION_TYPE_RESUME_FROM_RECOVERY
  | typeof RUN_ACTION_TYPE_RESUME_FROM_RECOVERY_ASSUMING_FALSE_POSITIVE;

export interface RunAction {
  id?: string;
  actionType: RunActionType;
  createdAt: string;
}

export type RunError = AnalysisError;

/** An offset of the older robot, bound to a slot of one run. */
export interface LegacyLabwareOffsetCreateData {
  definitionUri: string;
  location: LegacyLabwareOffsetLocation;
  vector: Point;
}

export interface LegacyLabwareOffsetLocation {
  slotName: string;
  moduleModel?: string;
  /** Of the adapter beneath the labware. */
  definitionUri?: string;
}

export interface LegacyLabwareOffset extends LegacyLabwareOffsetCreateData {
  id: string;
  createdAt: string;
}

/** The location of an offset that applies wherever its labware stands. */
export const ANY_LOCATION = 'anyLocation';

export type OffsetLocationSequenceItem =
  | { kind: 'onLabware'; labwareUri: string }
  | { kind: 'onModule'; moduleModel: string }
  | { kind: 'onAddressableArea'; addressableAreaName: string };

/** What the labware stands on, nearest first, named by definitions so that it holds for every run. */
export type OffsetLocationSequence = OffsetLocationSequenceItem[];

/** An offset of the newer robot, kept in the robot's own store. */
export interface StoredLabwareOffsetCreateData {
  definitionUri: string;
  locationSequence: OffsetLocationSequence | typeof ANY_LOCATION;
  vector: Point;
}

export interface StoredLabwareOffset extends StoredLabwareOffsetCreateData {
  id: string;
  createdAt: string;
}

export interface LabwareOffsetSearchFilter {
  id?: string;
  definitionUri?: string;
  locationSequence?: OffsetLocationSequence | typeof ANY_LOCATION;
  mostRecentOnly?: boolean;
}

export interface LabwareOffsetSearch {
  filters: LabwareOffsetSearchFilter[];
}

export type RunLabwareOffset = LegacyLabwareOffset | StoredLabwareOffset;
export type RunLabwareOffsetCreateData = LegacyLabwareOffsetCreateData | StoredLabwareOffsetCreateData;

export interface RunCameraSettings {
  cameraEnabled: boolean;
  liveStreamEnabled: boolean;
  errorRecoveryCameraEnabled: boolean;
}

export interface RobotRun {
  id: string;
  createdAt: string;
  startedAt?: string | null;
  completedAt?: string | null;
  status: RunStatus;
  /** False for a run whose record the robot can no longer read whole. */
  ok?: boolean;
  /** At most one run of a robot is. */
  current: boolean;
  actions: RunAction[];
  errors: RunError[];
  protocolId?: string | null;
  labwareOffsets?: RunLabwareOffset[];
  /** Absent on older robots. */
  runTimeParameters?: RunTimeParameter[];
  pipettes: LoadedPipette[];
  labware: LoadedLabware[];
  modules: LoadedModule[];
  liquids?: Liquid[];
  signedBy?: string | null;
  logPeriodId?: string | null;
  hasEverEnteredErrorRecovery?: boolean;
  cameraSettings?: RunCameraSettings | null;
}

export type RunTimeParameterValues = Record<string, number | boolean | string>;
/** Variable name → id of an uploaded data file. */
export type RunTimeParameterFiles = Record<string, string>;

export interface CreateRunData {
  protocolId?: string;
  labwareOffsets?: RunLabwareOffsetCreateData[];
  runTimeParameterValues?: RunTimeParameterValues;
  runTimeParameterFiles?: RunTimeParameterFiles;
}

export interface RunsLinks {
  current?: { href: string } | null;
}

export interface RunsBody {
  data: RobotRun[];
  links: RunsLinks;
}

export interface MaintenanceRun
  extends Partial<Pick<RobotRun, 'pipettes' | 'labware' | 'modules' | 'liquids'>> {
  id: string;
  status: RunStatus;
  createdAt?: string;
  current?: boolean;
  labwareOffsets?: LegacyLabwareOffset[];
}

/** One command as the robot returns it. */
export type RunCommandSummary = RunTimeCommand;

export interface CommandsLinks {
  /** The failed command while a run awaits recovery. */
  currentlyRecoveringFrom?: { href?: string; meta: { runId: string; commandId: string } } | null;
  current?: { href?: string; meta: { runId: string; commandId: string; index: number } } | null;
}

export interface CommandsBody {
  data: RunCommandSummary[];
  meta: ListMeta;
  links?: CommandsLinks;
}

/** Like the commands list, but every element is the JSON text of a command. */
export interface PreSerializedCommandsBody {
  data: string[];
  meta: ListMeta;
  links?: CommandsLinks;
}

export interface RunErrorsBody {
  data: RunError[];
  meta: ListMeta;
}

export interface NozzleLayout {
  startingNozzle: string;
  activeNozzles: string[];
  config: 'column' | 'row' | 'single' | 'full';
}

export interface PlaceLabwareState {
  labwareURI: string;
  location: LabwareLocation;
  shouldPlaceDown: boolean;
}

export interface StackerState {
  count?: number;
  maxCount?: number;
  primaryLabwareURI?: string | null;
  lidLabwareURI?: string | null;
  adapterLabwareURI?: string | null;
}

export interface RunCurrentState {
  activeNozzleLayouts: Record<string, NozzleLayout>;
  tipStates: Record<string, { hasTip: boolean }>;
  placeLabwareState?: PlaceLabwareState | null;
  zevoStackerStates?: Record<string, StackerState>;
}

export type RecoveryIfMatch =
  'ignoreAndContinue' | 'assumeFalsePositiveAndContinue' | 'failRun' | 'waitForRecovery';

/** What robots call the errors after which a run waits to be recovered. */
export type RecoverableErrorType =
  | 'overpressure'
  | 'liquidNotFound'
  | 'tipPhysicallyMissing'
  | 'tipPhysicallyAttached'
  | 'gripperMovement'
  | 'stallOrCollision'
  | 'zevoStackerStallOrCollision'
  | 'zevoStackerHopperLabwareFailed'
  | 'zevoStackerShuttleMissing'
  | 'zevoStackerLabwareRetrieveFailed'
  | 'zevoStackerLabwareStoreFailed'
  | 'zevoStackerShuttleOccupied'
  | 'vacuumCarboyFull'
  | 'vacuumPressureNotReached'
  | 'vacuumModuleUnderVacuum';

export interface ErrorRecoveryPolicyRule {
  matchCriteria: { command: { commandType: string; error: { errorType: string } } };
  ifMatch: RecoveryIfMatch;
}

export interface ErrorRecoveryPolicy {
  policyRules: ErrorRecoveryPolicyRule[];
}

/** What the download of a run's record holds. Each member is a query parameter, "true" or "false". */
export interface RunRecordDownloadContents {
  protocol: boolean;
  images: boolean;
  runLog: boolean;
  labwareOffsets: boolean;
  csvInput: boolean;
  csvOutput: boolean;
}

/** The configuration says whether the protocol belongs to it. */
export const DEFAULT_RUN_RECORD_DOWNLOAD_CONTENTS: RunRecordDownloadContents = {
  protocol: false,
  images: true,
  runLog: true,
  labwareOffsets: true,
  csvInput: true,
  csvOutput: true,
};

// --- Protocols and data files ---

export type ProtocolKind = 'standard' | 'quick-transfer';

export interface AnalysisSummary {
  id: string;
  status: 'pending' | 'completed';
  /** Missing until it is completed. */
  result?: AnalysisResult;
  runTimeParameters?: RunTimeParameter[];
}

export interface ProtocolResource {
  id: string;
  createdAt: string;
  /** The key that the sender gave it. */
  key?: string | null;
  files: Array<{ name: string; role: string }>;
  metadata: { protocolName?: string; author?: string; description?: string; [key: string]: unknown };
  robotType: RobotType;
  protocolType: 'json' | 'python';
  protocolKind?: ProtocolKind | null;
  /** Newest last. */
  analysisSummaries: AnalysisSummary[];
}

export interface ProtocolBody {
  data: ProtocolResource;
  links?: { referencingRuns: Array<{ id: string; href?: string }> };
}

export interface DataFile {
  id: string;
  name: string;
  createdAt?: string;
  source?: 'uploaded' | 'generated';
  mimeType?: 'text/csv' | 'image/jpeg' | (string & {});
}

export interface DataFileImage extends DataFile {
  filename?: string;
  commandId?: string | null;
  prevCommandId?: string | null;
}

export type LoadedLabwareDefinitions = LabwareDefinition[];
