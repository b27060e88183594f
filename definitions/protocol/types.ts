import type { ModuleModel, RobotType } from '#definitions/constants.ts';
import type { Point } from '#definitions/geometry/point.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type { NozzleLayout } from '#definitions/pipettes/nozzle-layouts.ts';

/*
 * What an analysis says of a protocol: its commands, what it loads and its parameters.
 * The records are parsed from JSON as they are and never changed.
 */

// --- Analyses ---

interface AnalysisContent {
  /** Every command, in execution order. */
  commands: RunTimeCommand[];
  labware: LoadedLabware[];
  pipettes: LoadedPipette[];
  modules: LoadedModule[];
  liquids: Liquid[];
  runTimeParameters: RunTimeParameter[];
  /** Empty when the analysis succeeded. */
  errors: AnalysisError[];
  commandAnnotations?: CommandAnnotation[];
  commandPreconditions?: { isCameraUsed: boolean };
  /** Those that the protocol itself sets. */
  labwareOffsets?: Array<{ id: string; definitionUri: string; locationSequence?: object[] | string | null }>;
}

/** "parameter-value-required": a parameter, as a rule a CSV file, needs a value before the rest can be analysed. */
export type AnalysisResult = 'ok' | 'not-ok' | 'error' | 'parameter-value-required';

/** The analysis that a robot returns for a protocol stored on it. Read nothing of it until it is "completed". */
export interface CompletedProtocolAnalysis extends AnalysisContent {
  id: string;
  status: 'completed' | 'pending';
  result: AnalysisResult;
  robotType: RobotType;
}

/** The analysis file that the local analysis program writes, or the record that stands for its failure. */
export interface ProtocolAnalysisOutput extends AnalysisContent {
  /** ISO 8601 time. */
  createdAt: string;
  files: AnalysisFile[];
  config: ProtocolConfig;
  /** A list in the record of a failed analysis. */
  metadata: ProtocolMetadata | [];
  /** Absent in the record of a failed analysis. */
  robotType?: RobotType;
  result: AnalysisResult;
}

/** What both forms of an analysis have in common: enough for every reader of analyses. */
export type ProtocolAnalysis = CompletedProtocolAnalysis | ProtocolAnalysisOutput;

export interface AnalysisFile {
  name: string;
  role?: string;
}

/** Empty in the record of a failed analysis. */
export interface ProtocolConfig {
  protocolType?: 'json' | 'python';
  /** JSON protocols only. */
  schemaVersion?: number;
  /** Python protocols only: major version first. */
  apiVersion?: number[];
}

/** As the protocol declares it. */
export interface ProtocolMetadata {
  protocolName?: string;
  author?: string;
  description?: string;
  apiLevel?: string;
  source?: string;
  stepwright?: string;
  [name: string]: unknown;
}

/** Why an analysis or a command failed. */
export interface AnalysisError {
  id: string;
  errorType: string;
  /** The text shown to the user. */
  detail: string;
  createdAt: string;
  errorCode?: string;
  errorInfo?: Record<string, unknown>;
  wrappedErrors?: AnalysisError[];
  /** The robot knows how to recover from this kind of error. */
  isDefined?: boolean;
}

/** Groups commands, which name it in their `commandAnnotationIds`. */
export interface CommandAnnotation {
  id: string;
  annotationType: 'secondOrderCommand' | 'custom' | (string & {});
  name?: string;
  description?: string;
  [name: string]: unknown;
}

// --- What a protocol loads ---

export type PipetteMount = 'left' | 'right';

export interface LoadedPipette {
  /** Empty when the load command has no result. */
  id: string;
  pipetteName: string;
  mount: PipetteMount;
}

export interface LoadedLabware {
  id: string;
  loadName: string;
  definitionUri: string;
  location: LabwareLocation;
  /** The name that the protocol gave it. */
  displayName?: string;
}

export interface LoadedModule {
  /** Empty when the load command has no result. */
  id: string;
  model: ModuleModel;
  location: SlotLocation;
  /** Empty when the analysis does not give it. */
  serialNumber: string;
}

export interface Liquid {
  id: string;
  displayName: string;
  description: string;
  /** Hex notation. */
  displayColor?: string;
}

// --- Places ---

/** Off the deck, held by the robot itself, or dropped into the waste chute. */
export type NonDeckLocation = 'offDeck' | 'systemLocation' | 'wasteChuteLocation';

export interface SlotLocation {
  slotName: string;
}

export interface AddressableAreaLocation {
  addressableAreaName: string;
}

export interface ModuleLocation {
  moduleId: string;
  /** "inStackerHopper" for labware stored inside a stacker. */
  kind?: string;
}

/** On top of an adapter or of other labware. */
export interface OnLabwareLocation {
  labwareId: string;
}

export type LabwareLocation =
  NonDeckLocation | SlotLocation | AddressableAreaLocation | ModuleLocation | OnLabwareLocation;

export type RunLocationSequenceItem =
  | { kind: 'onLabware'; labwareId: string; lidId?: string | null }
  | { kind: 'onModule'; moduleId: string }
  | { kind: 'onAddressableArea'; addressableAreaName: string }
  | { kind: 'onCutoutFixture'; cutoutId: string; possibleCutoutFixtureIds?: string[] }
  | { kind: 'notOnDeck'; logicalLocationName: string }
  | { kind: 'inStackerHopper'; moduleId: string };

/** What a labware stands on, nearest first. */
export type RunLocationSequence = RunLocationSequenceItem[];

// --- Run-time parameters ---

interface RunTimeParameterCommon {
  /** Unique within a protocol. */
  variableName: string;
  displayName: string;
  description?: string | null;
  /** Unit shown after a number or a choice. */
  suffix?: string | null;
}

export interface ParameterChoice<Value = number | string> {
  displayName: string;
  value: Value;
}

/** Has `min` and `max`, or else `choices`. */
export interface NumberParameter extends RunTimeParameterCommon {
  type: 'int' | 'float';
  default: number;
  value: number;
  min?: number;
  max?: number;
  choices?: ParameterChoice[];
}

export interface BooleanParameter extends RunTimeParameterCommon {
  type: 'bool';
  default: boolean;
  value: boolean;
}

export interface TextParameter extends RunTimeParameterCommon {
  type: 'str';
  default: string;
  value: string;
  choices?: ParameterChoice[];
}

export interface CsvFileParameter extends RunTimeParameterCommon {
  type: 'csv_file';
  file?: CsvParameterFile | null;
}

/** Known to the robot by `id` once uploaded; before that `file` is what the user picked (a browser's file). */
export interface CsvParameterFile {
  id?: string;
  name?: string;
  fileName?: string;
  file?: unknown;
  /** Of a file on a USB drive at the robot, which only the robot can read. */
  filePath?: string;
}

export type ValueParameter = NumberParameter | BooleanParameter | TextParameter;
export type RunTimeParameter = ValueParameter | CsvFileParameter;

// --- Commands ---

/**
 * One command of an analysis or a run. `commandType` tells which parameters and results it has:
 * load, move and stacker commands have records of their own, all others share one with optional members.
 * `pipetteId`, `labwareId`, `moduleId` and `wellName` can be read from any command.
 */
export type RunTimeCommand =
  | LoadPipetteCommand
  | LoadLabwareCommand
  | LoadLidCommand
  | LoadLidStackCommand
  | LoadModuleCommand
  | LoadLiquidCommand
  | MoveLabwareCommand
  | MoveToAddressableAreaCommand
  | SetStoredLabwareCommand
  | FillStackerCommand
  | GeneralCommand;

export type CommandType = RunTimeCommand['commandType'];

/** The command with the given type or types. */
export type CommandOfType<Type extends CommandType, Command = RunTimeCommand> = Command extends RunTimeCommand
  ? [Extract<Type, Command['commandType']>] extends [never]
    ? never
    : Command & { commandType: Type }
  : never;

export type CommandStatus = 'queued' | 'running' | 'succeeded' | 'failed';

/** A step of the protocol, set-up before the run, or error recovery. */
export type CommandIntent = 'protocol' | 'setup' | 'fixit';

interface CommandRecord<Type extends string, Params, Result> {
  id: string;
  key?: string;
  commandType: Type;
  params: Params;
  /** Absent when the command did not finish. */
  result?: Result | null;
  status: CommandStatus;
  error?: AnalysisError | null;
  createdAt: string;
  startedAt?: string | null;
  completedAt?: string | null;
  notes?: CommandNote[];
  intent?: CommandIntent;
  /** Of a command that mends a run: the one that it mends. */
  failedCommandId?: string | null;
  commandAnnotationIds?: string[];
}

export interface CommandNote {
  noteKind: string;
  shortMessage: string;
  longMessage: string;
  source: string;
}

interface CommandParams {
  pipetteId?: string;
  labwareId?: string;
  moduleId?: string;
  wellName?: string;
  [name: string]: unknown;
}

interface CommandResult {
  [name: string]: unknown;
}

export interface LoadPipetteParams extends CommandParams {
  pipetteName: string;
  mount: PipetteMount;
}

export type LoadPipetteCommand = CommandRecord<
  'loadPipette',
  LoadPipetteParams,
  CommandResult & { pipetteId: string }
>;

export interface LoadLabwareParams extends CommandParams {
  location: LabwareLocation;
  loadName: string;
  namespace?: string;
  version?: number;
  displayName?: string;
}

export interface LoadLabwareResult extends CommandResult {
  labwareId: string;
  definition?: LabwareDefinition;
  /** Older analyses lack it. */
  locationSequence?: RunLocationSequence;
}

export type LoadLabwareCommand = CommandRecord<'loadLabware', LoadLabwareParams, LoadLabwareResult>;

export interface LoadLidParams extends CommandParams {
  location: OnLabwareLocation;
  loadName: string;
  namespace?: string;
  version?: number;
  displayName?: string;
}

export type LoadLidCommand = CommandRecord<'loadLid', LoadLidParams, LoadLabwareResult>;

export interface LoadLidStackParams extends CommandParams {
  location: LabwareLocation;
  loadName: string;
  namespace?: string;
  version?: number;
  quantity: number;
}

export interface LoadLidStackResult extends CommandResult {
  /** Of the lids; absent for an empty stack. */
  definition?: LabwareDefinition | null;
  /** The lids, bottom first. */
  labwareIds: string[];
  /** The labware that stands for the whole stack. */
  stackLabwareId?: string;
  lidStackDefinition?: LabwareDefinition | null;
  stackLocationSequence?: RunLocationSequence;
  /** One for each lid. */
  locationSequences?: RunLocationSequence[];
}

export type LoadLidStackCommand = CommandRecord<'loadLidStack', LoadLidStackParams, LoadLidStackResult>;

export interface LoadModuleParams extends CommandParams {
  model: ModuleModel;
  location: SlotLocation;
}

export interface LoadModuleResult extends CommandResult {
  moduleId: string;
  model?: ModuleModel;
  serialNumber?: string | null;
}

export type LoadModuleCommand = CommandRecord<'loadModule', LoadModuleParams, LoadModuleResult>;

/** Instead of a liquid's id: marks wells as empty. */
export const EMPTY_LIQUID_ID = 'EMPTY';

export interface LoadLiquidParams extends CommandParams {
  liquidId: string;
  labwareId: string;
  /** Microlitres by well name. */
  volumeByWell: VolumeByWell;
}

export type VolumeByWell = Record<string, number>;

export type LoadLiquidCommand = CommandRecord<'loadLiquid', LoadLiquidParams, CommandResult>;

export interface MoveLabwareParams extends CommandParams {
  labwareId: string;
  newLocation: LabwareLocation;
  strategy: LabwareMoveStrategy;
  pickUpOffset?: Point;
  dropOffset?: Point;
}

export type LabwareMoveStrategy = 'usingGripper' | 'manualMoveWithPause' | 'manualMoveWithoutPause';

export interface MoveLabwareResult extends CommandResult {
  originLocationSequence?: RunLocationSequence;
  immediateDestinationLocationSequence?: RunLocationSequence;
  eventualDestinationLocationSequence?: RunLocationSequence;
}

export type MoveLabwareCommand = CommandRecord<'moveLabware', MoveLabwareParams, MoveLabwareResult>;

export interface MoveToAddressableAreaParams extends CommandParams {
  pipetteId: string;
  addressableAreaName: string;
  offset?: Point;
  alternateDropLocation?: boolean;
}

export type MoveToAddressableAreaCommand = CommandRecord<
  'moveToAddressableArea' | 'moveToAddressableAreaForDropTip',
  MoveToAddressableAreaParams,
  CommandResult
>;

/** One labware of a stacker, with its lid and the adapter beneath it. */
export interface StoredLabwareItem {
  primaryLabwareId: string;
  lidLabwareId?: string | null;
  adapterLabwareId?: string | null;
}

export interface SetStoredLabwareParams extends CommandParams {
  moduleId: string;
  initialCount?: number;
}

export interface SetStoredLabwareResult extends CommandResult {
  primaryLabwareDefinition?: LabwareDefinition;
  lidLabwareDefinition?: LabwareDefinition | null;
  adapterLabwareDefinition?: LabwareDefinition | null;
  /** Bottom first. */
  storedLabware?: StoredLabwareItem[];
  count?: number;
}

export type SetStoredLabwareCommand = CommandRecord<
  'zevoStacker/setStoredLabware',
  SetStoredLabwareParams,
  SetStoredLabwareResult
>;

export interface FillStackerParams extends CommandParams {
  moduleId: string;
  count?: number;
  /** Each labware that the protocol names. */
  labwareToStore?: unknown[] | null;
  message?: string;
}

export interface FillStackerResult extends CommandResult {
  primaryLabwareURI: string;
  lidLabwareURI?: string | null;
  addedLabware?: StoredLabwareItem[];
  count?: number;
}

export type FillStackerCommand = CommandRecord<'zevoStacker/fill', FillStackerParams, FillStackerResult>;

export type GeneralCommand = CommandRecord<GeneralCommandType, GeneralCommandParams, GeneralCommandResult>;

export interface WellLocation {
  origin?: 'top' | 'bottom' | 'center' | 'meniscus';
  offset?: Partial<Point>;
  volumeOffset?: number | 'operationVolume';
}

export interface NozzleConfiguration {
  style: NozzleLayout;
  primaryNozzle?: string;
  frontRightNozzle?: string;
  backLeftNozzle?: string;
}

export interface ThermocyclerProfileStep {
  celsius: number;
  holdSeconds: number;
}

export interface VacuumProfileStep {
  /** A step sets a pressure or a power. */
  gaugePressureMbar?: number;
  percentPower?: number;
  holdSeconds: number;
}

export interface ProfileCycle<Step> {
  repetitions: number;
  steps: Step[];
}

/** The parameters of all commands without a record of their own; which are present depends on the command. */
export interface GeneralCommandParams extends CommandParams {
  // Pipetting
  volume?: number;
  flowRate?: number;
  pushOut?: number;
  correctionVolume?: number;
  wellLocation?: WellLocation;
  trackFromLocation?: WellLocation;
  trackToLocation?: WellLocation;
  configurationParams?: NozzleConfiguration;
  expectedState?: 'present' | 'absent';
  tipWellState?: string;
  // Moves
  speed?: number;
  forceDirect?: boolean;
  minimumZHeight?: number;
  slotName?: string;
  axis?: string;
  axes?: string[];
  distance?: number;
  coordinates?: Point;
  mount?: string;
  // Waits, messages and files
  seconds?: number;
  time?: number;
  message?: string;
  fileName?: string;
  task_ids?: string[];
  // Modules
  model?: ModuleModel;
  celsius?: number;
  rpm?: number;
  height?: number;
  holdTimeSeconds?: number;
  blockMaxVolumeUl?: number;
  profile?: ThermocyclerProfileStep[];
  profileElements?: (ThermocyclerProfileStep | ProfileCycle<ThermocyclerProfileStep>)[];
  steps?: (VacuumProfileStep | ProfileCycle<VacuumProfileStep>)[];
  measureMode?: 'single' | 'multi';
  sampleWavelengths?: number[];
  referenceWavelength?: number | null;
  gaugePressure?: number;
  percentPower?: number;
  duration?: number;
  count?: number;
  /** Ids of the labware that is put into a stacker. */
  labware?: string[];
  labwareURI?: string;
  location?: LabwareLocation;
}

export interface GeneralCommandResult extends CommandResult {
  volume?: number;
  position?: Point;
  definition?: LabwareDefinition;
  // Stacker
  primaryLabwareURI?: string;
  lidLabwareURI?: string | null;
  adapterLabwareURI?: string | null;
  labwareId?: string;
  lidId?: string | null;
  adapterId?: string | null;
  primaryLocationSequence?: RunLocationSequence;
  primaryOriginLocationSequence?: RunLocationSequence;
  primaryLabwareDefinition?: LabwareDefinition;
  lidLabwareDefinition?: LabwareDefinition | null;
  adapterLabwareDefinition?: LabwareDefinition | null;
  storedLabware?: StoredLabwareItem[];
  addedLabware?: StoredLabwareItem[];
  count?: number;
}

type GeneralCommandType =
  // Pipetting
  | 'aspirate'
  | 'aspirateInPlace'
  | 'aspirateWhileTracking'
  | 'dispense'
  | 'dispenseInPlace'
  | 'dispenseWhileTracking'
  | 'airGapInPlace'
  | 'blowout'
  | 'blowOutInPlace'
  | 'touchTip'
  | 'pickUpTip'
  | 'dropTip'
  | 'dropTipInPlace'
  | 'getNextTip'
  | 'setTipState'
  | 'getTipPresence'
  | 'verifyTipPresence'
  | 'liquidProbe'
  | 'tryLiquidProbe'
  | 'sealPipetteToTip'
  | 'unsealPipetteFromTip'
  | 'pressureDispense'
  | 'configureForVolume'
  | 'configureNozzleLayout'
  | 'prepareToAspirate'
  // Moves
  | 'home'
  | 'moveToWell'
  | 'moveToSlot'
  | 'moveRelative'
  | 'moveToCoordinates'
  | 'retractAxis'
  | 'savePosition'
  // Loads without a record of their own
  | 'reloadLabware'
  | 'loadLiquidClass'
  // Waits, messages, signals and files
  | 'pause'
  | 'delay'
  | 'waitForResume'
  | 'waitForDuration'
  | 'waitForTasks'
  | 'createTimer'
  | 'comment'
  | 'custom'
  | 'setRailLights'
  | 'setStatusBar'
  | 'captureImage'
  | 'createCSV'
  | 'csvWriteRow'
  // Modules
  | 'identifyModule'
  | 'magneticModule/engage'
  | 'magneticModule/disengage'
  | 'temperatureModule/setTargetTemperature'
  | 'temperatureModule/waitForTemperature'
  | 'temperatureModule/deactivate'
  | 'thermocycler/setTargetBlockTemperature'
  | 'thermocycler/waitForBlockTemperature'
  | 'thermocycler/setTargetLidTemperature'
  | 'thermocycler/waitForLidTemperature'
  | 'thermocycler/deactivateBlock'
  | 'thermocycler/deactivateLid'
  | 'thermocycler/openLid'
  | 'thermocycler/closeLid'
  | 'thermocycler/runProfile'
  | 'thermocycler/runExtendedProfile'
  | 'thermocycler/startRunExtendedProfile'
  | 'thermocycler/awaitProfileComplete'
  | 'heaterShaker/setTargetTemperature'
  | 'heaterShaker/waitForTemperature'
  | 'heaterShaker/deactivateHeater'
  | 'heaterShaker/setShakeSpeed'
  | 'heaterShaker/setAndWaitForShakeSpeed'
  | 'heaterShaker/deactivateShaker'
  | 'heaterShaker/openLabwareLatch'
  | 'heaterShaker/closeLabwareLatch'
  | 'absorbanceReader/openLid'
  | 'absorbanceReader/closeLid'
  | 'absorbanceReader/initialize'
  | 'absorbanceReader/read'
  | 'vacuumModule/startSetVacuumPressure'
  | 'vacuumModule/startSetVacuumPower'
  | 'vacuumModule/startRunProfile'
  | 'vacuumModule/stopVacuum'
  | 'vacuumModule/openVent'
  | 'vacuumModule/closeVent'
  | 'zevoStacker/setStoredLabwareItems'
  | 'zevoStacker/fillItems'
  | 'zevoStacker/empty'
  | 'zevoStacker/retrieve'
  | 'zevoStacker/store'
  | 'zevoStacker/prepareShuttle'
  | 'zevoStacker/openLatch'
  | 'zevoStacker/closeLatch'
  // Direct control, calibration and maintenance
  | 'robot/moveTo'
  | 'robot/moveAxesTo'
  | 'robot/moveAxesRelative'
  | 'robot/openGripperJaw'
  | 'robot/closeGripperJaw'
  | 'calibration/calibrateGripper'
  | 'calibration/calibrateModule'
  | 'calibration/calibratePipette'
  | 'calibration/moveToMaintenancePosition'
  | 'unsafe/blowOutInPlace'
  | 'unsafe/dropTipInPlace'
  | 'unsafe/engageAxes'
  | 'unsafe/placeLabware'
  | 'unsafe/ungripLabware'
  | 'unsafe/updatePositionEstimators'
  | 'unsafe/zevoStacker/closeLatch'
  | 'unsafe/zevoStacker/manualRetrieve'
  | 'unsafe/zevoStacker/openLatch'
  | 'unsafe/zevoStacker/prepareShuttle';
