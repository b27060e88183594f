/*
 * Describes what a robot reports about its instruments, modules, deck, door, emergency stops,
 * firmware updates and camera. Two unions carry most of the weight: `Instrument` is told apart by
 * `ok` and then `instrumentType`, and `AttachedModule` by `moduleType`, which decides the shape of
 * `data`. Apart from two constants these are types only, so nothing here checks an answer at run
 * time.
 */
import type { ModuleModel, ModuleType } from '#definitions/constants.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import type { Point } from '#definitions/geometry/point.ts';
import type { ListMeta } from './bodies.ts';

// --- Instruments ---

/** The `kind` of a failed check that marks a pipette's offsets as inconsistent with each other. */
export const INCONSISTENT_PIPETTE_OFFSET = 'inconsistent-pipette-offset';

/**
 * `kind` is an open string, so code should compare it with `INCONSISTENT_PIPETTE_OFFSET` and allow
 * for other values.
 */
export interface ReasonabilityCheckFailure {
  kind: string;
  offsets?: Record<string, unknown>;
  limit?: number;
}

export interface CalibratedOffset {
  offset: Point;
  source: string;
  last_modified?: string | null;
  reasonability_check_failures?: ReasonabilityCheckFailure[];
}

export type Subsystem =
  | 'gantry_x'
  | 'gantry_y'
  | 'head'
  | 'pipette_left'
  | 'pipette_right'
  | 'gripper'
  | 'rear_panel'
  | 'hepa_uv'
  | 'motor_controller_board';

interface InstrumentCommon {
  serialNumber: string;
  subsystem?: Subsystem;
  instrumentModel: string;
  firmwareVersion?: string;
}

/**
 * `calibratedOffset` may be absent or null, so both must be handled before its `offset` is read.
 */
export interface PipetteData extends InstrumentCommon {
  ok: true;
  instrumentType: 'pipette';
  mount: 'left' | 'right';
  instrumentName: string;
  state?: { tipDetected?: boolean };
  data: {
    channels: number;
    min_volume: number;
    max_volume: number;
    calibratedOffset?: CalibratedOffset | null;
  };
}

export interface GripperData extends InstrumentCommon {
  ok: true;
  instrumentType: 'gripper';
  mount: 'extension';
  data: { jawState?: string; calibratedOffset?: CalibratedOffset | null };
}

/** An instrument that must get its firmware before it can be used; `subsystem` names what to update. */
export interface BadInstrument {
  /**
   * Test `ok` before relying on `instrumentType`: a bad instrument also says 'pipette' or
   * 'gripper', but has no `data`, serial number or model.
   */
  ok: false;
  instrumentType: 'pipette' | 'gripper';
  /**
   * Required here, though optional on working instruments, since an update can't be addressed
   * without it.
   */
  subsystem: Subsystem;
  status?: string;
  update?: string;
  /**
   * Declared so that `mount` can be read on any `Instrument` without narrowing first; comparing it
   * with 'left' then leaves only `PipetteData`.
   */
  mount?: undefined;
}

export type Instrument = PipetteData | GripperData | BadInstrument;

// --- Modules ---

export type TemperatureStatus = 'idle' | 'holding at target' | 'cooling' | 'heating' | 'error';

export interface MagneticModuleLiveData {
  status: 'engaged' | 'disengaged';
  engaged?: boolean;
  height: number;
}

export interface TemperatureModuleLiveData {
  status: TemperatureStatus;
  currentTemperature: number;
  targetTemperature?: number | null;
}

/**
 * `status`, `currentTemperature` and `targetTemperature` stand beside separate lid members, so the
 * lid's heating must be read from `lidTemperatureStatus`.
 */
export interface ThermocyclerLiveData {
  status: TemperatureStatus;
  currentTemperature: number | null;
  targetTemperature: number | null;
  lidStatus: 'open' | 'closed' | 'in_between' | 'unknown';
  lidTemperatureStatus: TemperatureStatus;
  lidTemperature: number | null;
  lidTargetTemperature: number | null;
  holdTime?: number | null;
  rampRate?: number | null;
  /**
   * The cycle and step members may be absent, null or a number; test against null rather than for
   * truth, which would also discard a 0.
   */
  currentCycleIndex?: number | null;
  totalCycleCount?: number | null;
  currentStepIndex?: number | null;
  totalStepCount?: number | null;
}

/**
 * Heating and shaking have statuses of their own, apart from the overall `status`.
 */
export interface HeaterShakerLiveData {
  status: 'idle' | 'running' | 'error';
  temperatureStatus: TemperatureStatus;
  currentTemperature: number;
  targetTemperature: number | null;
  speedStatus: 'idle' | 'holding at target' | 'slowing down' | 'speeding up' | 'error';
  currentSpeed: number;
  targetSpeed: number | null;
  /**
   * A latch at rest reads 'idle_open' or 'idle_closed'; plain 'open' and 'closed' never match.
   */
  labwareLatchStatus: 'opening' | 'idle_open' | 'closing' | 'idle_closed' | 'idle_unknown';
  errorDetails: string | null;
}

export interface AbsorbanceReaderLiveData {
  status: 'idle' | 'measuring' | 'error';
  /**
   * The lid is 'on' or 'off' here, whereas a thermocycler's is 'open' or 'closed'.
   */
  lidStatus: 'on' | 'off' | 'unknown';
  platePresence: 'present' | 'absent' | 'unknown';
  measureMode: string;
  sampleWavelength: number | null;
}

export interface StackerLiveData {
  status: 'idle' | 'dispensing' | 'storing' | 'error';
  latchState: 'opened' | 'closed' | 'unknown';
  platformState: 'extended' | 'retracted' | 'missing' | 'unknown';
  hopperDoorState: 'opened' | 'closed';
  installDetected: boolean;
  errorDetails: string | null;
}

export interface VacuumModuleLiveData {
  status: 'idle' | 'engaged' | 'error';
  modeType: 'pressure' | 'power' | null;
  currentPressure: number | null;
  targetPressure: number | null;
  currentPower: number | null;
  targetPower: number | null;
  /**
   * Spelled 'opened', as in the stacker's states, but unlike the 'open' of `DoorStatus` and the
   * thermocycler's lid.
   */
  ventStatus: 'opened' | 'closed';
}

/**
 * The source of `AttachedModule`. A module type without an entry here is left out of that union
 * with no compile error in this table.
 */
export interface LiveDataByModuleType {
  magneticModuleType: MagneticModuleLiveData;
  temperatureModuleType: TemperatureModuleLiveData;
  thermocyclerModuleType: ThermocyclerLiveData;
  heaterShakerModuleType: HeaterShakerLiveData;
  absorbanceReaderType: AbsorbanceReaderLiveData;
  zevoStackerModuleType: StackerLiveData;
  vacuumModuleType: VacuumModuleLiveData;
}

/**
 * `Type` fixes `moduleType` alone; `moduleModel` may be any model as far as the compiler knows.
 */
interface AttachedModuleCommon<Type extends ModuleType> {
  id: string;
  serialNumber: string;
  hardwareRevision?: string;
  moduleModel: ModuleModel;
  moduleType: Type;
  firmwareVersion: string;
  hasAvailableUpdate: boolean;
  compatibleWithRobot?: boolean;
  usbPort: { port: number; hub?: boolean; hubPort?: number | null; portGroup?: string; path?: string };
  moduleOffset?: { offset: Point; slot?: string; source?: string; last_modified?: string } | null;
}

/** A module on a robot, with the live state of its kind. */
export type AttachedModule = {
  /**
   * Builds one member per module type and joins them into a union. Once `moduleType` is found to
   * be 'thermocyclerModuleType', for example, `data` is `ThermocyclerLiveData` and `lidStatus` can
   * be read. The intersection with `ModuleType` keeps the keys within what `AttachedModuleCommon`
   * accepts.
   */
  [Type in keyof LiveDataByModuleType & ModuleType]: AttachedModuleCommon<Type> & {
    data: LiveDataByModuleType[Type];
  };
}[keyof LiveDataByModuleType & ModuleType];

export interface ModulesBody {
  data: AttachedModule[];
  meta: ListMeta;
}

export interface DeckConfigurationData {
  cutoutFixtures: CutoutConfig[];
  lastModifiedAt?: string;
}

export type DoorStatus = 'open' | 'closed';
export type EstopState = 'disengaged' | 'notPresent' | 'physicallyEngaged' | 'logicallyEngaged';

export interface EstopStatus {
  status: EstopState;
  /**
   * Each side may also say plain 'engaged', a value that the overall `status` doesn't have, so the
   * two can't share one exhaustive check.
   */
  leftEstopPhysicalStatus?: EstopState | 'engaged';
  rightEstopPhysicalStatus?: EstopState | 'engaged';
}

export interface Lights {
  on: boolean;
}

// --- Firmware of instruments and boards ---

export interface SubsystemUpdate {
  id: string;
  subsystem: Subsystem;
  /**
   * No status stands for failure; an error is carried by `updateError`, so read both before
   * treating 'done' as success.
   */
  updateStatus: 'queued' | 'updating' | 'done';
  updateProgress?: number;
  updateError?: string | null;
  createdAt?: string;
}

// --- Camera ---

/** The id of the robot's built-in camera. */
export const SYSTEM_CAMERA_ID = 'qm_system_camera';

/**
 * `RunCameraSettings` has the same three members, so the compiler accepts either for the other; a
 * switch added to one must be added to the other for that to hold.
 */
export interface CameraSwitches {
  cameraEnabled: boolean;
  liveStreamEnabled: boolean;
  errorRecoveryCameraEnabled: boolean;
}

/**
 * Every member is optional, so a single setting can be given alone, and the type puts no range on
 * the numbers.
 */
export interface CameraImageSettings {
  zoom?: number;
  brightness?: number;
  contrast?: number;
  saturation?: number;
}
