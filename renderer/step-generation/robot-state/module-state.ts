/*
 * Describes the state of each type of module as plain data, together with the state each one
 * starts from. The `type` field repeats the key in the map, so a check of it narrows the union to
 * the fields of one module. What a thermocycler block or a vacuum pump is doing is a union of its
 * own, whose members carry just the values that belong to that activity.
 */
import type { ModuleType } from '#definitions/constants.ts';
import type {
  ProfileCycle,
  ThermocyclerProfileStep,
  VacuumProfileStep,
} from '#definitions/protocol/types.ts';

/** What a module does at a moment of the simulation. Null in a flag means that nothing has told it yet. */
export type ModuleState = ModuleStateByType[ModuleType];

/**
 * The default states below are typed by this map, so a module type added here does not compile
 * until it has a default there.
 */
export interface ModuleStateByType {
  magneticModuleType: { type: 'magneticModuleType'; engaged: boolean };
  temperatureModuleType: TemperatureModuleState;
  thermocyclerModuleType: ThermocyclerModuleState;
  heaterShakerModuleType: HeaterShakerModuleState;
  absorbanceReaderType: AbsorbanceReaderState;
  magneticBlockType: { type: 'magneticBlockType' };
  zevoStackerModuleType: StackerModuleState;
  vacuumModuleType: VacuumModuleState;
}

export interface TemperatureModuleState {
  type: 'temperatureModuleType';
  /**
   * Kept apart from the target, since a number alone cannot tell whether the temperature has been
   * reached.
   */
  status: 'TEMPERATURE_DEACTIVATED' | 'TEMPERATURE_APPROACHING_TARGET' | 'TEMPERATURE_AT_TARGET';
  targetTemperature: number | null;
}

export interface ThermocyclerModuleState {
  type: 'thermocyclerModuleType';
  currentBlockActivity: ThermocyclerBlockActivity;
  lidTargetTemp: number | null;
  /**
   * The pipetting rules treat null like false: only a lid known to be open lets a pipette in.
   */
  lidOpen: boolean | null;
  /**
   * Stands beside the activity and not in it, so the count outlasts a change of activity.
   */
  numProfilesStarted: number;
}

export type ThermocyclerProfileElement = ThermocyclerProfileStep | ProfileCycle<ThermocyclerProfileStep>;

/**
 * The block has one activity at a time, so a fixed target and a profile exclude each other. A
 * profile may have no task id here, whereas one of the vacuum pump must have one.
 */
export type ThermocyclerBlockActivity =
  | { type: 'blockDeactivated' }
  | { type: 'blockTargetTemp'; blockTargetTemp: number }
  | { type: 'profile'; profileElements: ThermocyclerProfileElement[]; taskId: string | null };

export interface HeaterShakerModuleState {
  type: 'heaterShakerModuleType';
  targetTemp: number | null;
  /**
   * Null means that no speed is set. The rule for labware on the module tests for null, the one
   * for neighbouring slots for a speed above 0.
   */
  targetSpeed: number | null;
  /**
   * The pipetting rules treat null like true: only a latch known to be closed counts as closed.
   */
  latchOpen: boolean | null;
}

export interface AbsorbanceReaderState {
  type: 'absorbanceReaderType';
  lidOpen: boolean | null;
  /**
   * Null until the reader has been initialized; mode and wavelengths are then present together.
   */
  initialization: {
    mode: 'single' | 'multi';
    wavelengths: number[];
    referenceWavelength?: number;
  } | null;
}

/** Labware that a stacker keeps and hands out together. Bottom to top: adapter, primary labware, lid. */
export interface StackerLabwareSet {
  primaryLabwareId: string;
  adapterLabwareId: string | null;
  lidLabwareId: string | null;
}

export interface StackerModuleState {
  type: 'zevoStackerModuleType';
  storedLabwareDetails: {
    primaryLabwareURI: string;
    adapterLabwareURI: string | null;
    lidLabwareURI: string | null;
  } | null;
  /** The first is retrieved first. */
  labwareInHopper: StackerLabwareSet[] | null;
  /**
   * Null means an empty shuttle, for which a lookup of the stack in the stacker's slot gives an
   * empty list.
   */
  labwareOnShuttle: StackerLabwareSet | null;
}

export interface VacuumModuleState {
  type: 'vacuumModuleType';
  ventStatus: 'opened' | 'closed' | null;
  numPumpActivitiesStarted: number;
  currentPumpActivity: VacuumPumpActivity;
}

export type VacuumProfileElement = VacuumProfileStep | ProfileCycle<VacuumProfileStep>;

/**
 * The mode decides which target exists, so a pressure and a power cannot both be set.
 */
export type VacuumPumpTarget =
  { mode: 'pressure'; targetPressure: number } | { mode: 'power'; targetPower: number };

/**
 * Holds carry their target directly, while a profile has its steps instead. Only activities that
 * come to an end by themselves have a task id and say whether to vent afterwards.
 */
export type VacuumPumpActivity =
  | { type: 'pumpDeactivated' }
  | ({ type: 'indefiniteHold' } & VacuumPumpTarget)
  | ({ type: 'timedHold'; durationSeconds: number; taskId: string; ventAfter: boolean } & VacuumPumpTarget)
  | { type: 'profile'; profileElements: VacuumProfileElement[]; taskId: string; ventAfter: boolean };

/** How each module is found when a protocol begins. */
export const MODULE_DEFAULT_STATES: Readonly<ModuleStateByType> = {
  magneticModuleType: { type: 'magneticModuleType', engaged: false },
  temperatureModuleType: {
    type: 'temperatureModuleType',
    status: 'TEMPERATURE_DEACTIVATED',
    targetTemperature: null,
  },
  thermocyclerModuleType: {
    type: 'thermocyclerModuleType',
    currentBlockActivity: { type: 'blockDeactivated' },
    lidTargetTemp: null,
    lidOpen: null,
    numProfilesStarted: 0,
  },
  heaterShakerModuleType: {
    type: 'heaterShakerModuleType',
    targetTemp: null,
    targetSpeed: null,
    latchOpen: null,
  },
  absorbanceReaderType: { type: 'absorbanceReaderType', lidOpen: null, initialization: null },
  magneticBlockType: { type: 'magneticBlockType' },
  zevoStackerModuleType: {
    type: 'zevoStackerModuleType',
    storedLabwareDetails: null,
    labwareInHopper: null,
    labwareOnShuttle: null,
  },
  vacuumModuleType: {
    type: 'vacuumModuleType',
    ventStatus: null,
    numPumpActivitiesStarted: 0,
    currentPumpActivity: { type: 'pumpDeactivated' },
  },
};
