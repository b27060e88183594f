/*
 * Defines the commands the application may send to a robot and builds the objects that carry them.
 * One table, `CommandParamsByType`, ties each command type to its parameters, and the other
 * command types are derived from it, so a new command is added there and nowhere else. `toCommand`
 * checks its arguments against that table, while `repeatCommand` accepts a recorded command
 * without such a check. Both only build the object; sending it is left to the caller.
 */
import type { ModuleModel } from '#definitions/constants.ts';
import type { Point } from '#definitions/geometry/point.ts';
import type {
  CommandIntent,
  LabwareLocation,
  LabwareMoveStrategy,
  PipetteMount,
  RunTimeCommand,
  SlotLocation,
  WellLocation,
} from '#definitions/protocol/types.ts';

type GantryAxis = 'x' | 'y' | 'leftZ' | 'rightZ' | 'extensionZ';
export type MotorAxis = GantryAxis | 'leftPlunger' | 'rightPlunger' | 'extensionJaw';

interface OnModule {
  moduleId: string;
}

interface OnPipette {
  pipetteId: string;
}

interface AtWell extends OnPipette {
  labwareId: string;
  wellName: string;
  /**
   * `origin` is taken out and put back because intersecting it directly with a wider type would
   * keep only the values common to both and so lose 'default'.
   */
  wellLocation?: Omit<WellLocation, 'origin'> & { origin?: WellLocation['origin'] | 'default' };
}

/**
 * Shared by the two commands that start a vacuum; each adds its own required target,
 * `gaugePressure` or `percentPower`.
 */
interface VacuumParams extends OnModule {
  /** Seconds. */
  timeout?: number;
  duration?: number;
  ventAfter?: boolean;
  equalizeTimeout?: number;
  taskId?: string;
}

/**
 * The commands that the application gives by itself, and all that they may say. A robot ignores what it doesn't
 * know, so that a misspelt name would go unnoticed there.
 */
export interface CommandParamsByType {
  loadPipette: { pipetteName: string; mount: PipetteMount; pipetteId?: string };
  loadModule: { model: ModuleModel; location: SlotLocation; moduleId?: string };
  loadLabware: {
    loadName: string;
    location: LabwareLocation;
    labwareId?: string;
    namespace?: string;
    version?: number;
  };
  moveLabware: { labwareId: string; newLocation: LabwareLocation; strategy: LabwareMoveStrategy };

  /**
   * Both members are optional, so `{}` is a valid set of parameters.
   */
  home: { axes?: MotorAxis[]; skipIfMountPositionOk?: PipetteMount | 'extension' };
  retractAxis: { axis: MotorAxis };
  savePosition: OnPipette;
  /**
   * These axes are 'x', 'y' and 'z', not `MotorAxis` names: 'leftZ' is refused here, just as 'z'
   * is refused by `retractAxis`.
   */
  moveRelative: OnPipette & { axis: 'x' | 'y' | 'z'; distance: number };
  moveToCoordinates: OnPipette & { coordinates: Point };
  moveToWell: AtWell;
  moveToAddressableArea: OnPipette & {
    addressableAreaName: string;
    stayAtHighestPossibleZ?: boolean;
    offset?: Point;
  };

  pickUpTip: AtWell;
  dropTip: AtWell;
  dropTipInPlace: OnPipette;
  blowOutInPlace: OnPipette & { flowRate: number };
  verifyTipPresence: OnPipette & {
    expectedState: 'present' | 'absent';
    followSingularSensor?: 'primary' | 'secondary';
  };

  'calibration/calibrateGripper': { jaw: 'front' | 'rear'; slot: string; otherJawOffset?: Point };
  'calibration/calibrateModule': OnModule & { labwareId: string; mount: PipetteMount };
  'calibration/calibratePipette': { mount: PipetteMount; slot: string };
  'calibration/moveToMaintenancePosition': {
    mount: PipetteMount | 'extension';
    motionModifier?: 'lowerMountZAxis' | 'lowerZAxesSequentially';
  };

  'unsafe/blowOutInPlace': OnPipette & { flowRate: number };
  'unsafe/dropTipInPlace': OnPipette;
  'unsafe/engageAxes': { axes: MotorAxis[] };
  'unsafe/updatePositionEstimators': { axes: MotorAxis[] };
  'unsafe/placeLabware': { labwareURI: string; location: LabwareLocation };
  'unsafe/ungripLabware': Record<string, never>;
  'unsafe/zevoStacker/openLatch': OnModule;
  'unsafe/zevoStacker/closeLatch': OnModule;
  'unsafe/zevoStacker/prepareShuttle': OnModule & { ignoreLatch?: boolean };
  'unsafe/zevoStacker/manualRetrieve': OnModule;

  setStatusBar: { animation: 'idle' | 'confirm' | 'updating' | 'disco' | 'off' };
  /**
   * `model` and `start` are required besides the module, so `ModuleCommandType` leaves this
   * command out.
   */
  identifyModule: OnModule & { model: ModuleModel; start: boolean; color?: 'blue' | 'red' };
  /**
   * Keep the snake case, though the other parameters don't use it: a robot would silently ignore a
   * renamed one.
   */
  waitForTasks: { task_ids: string[] };
  'magneticModule/engage': OnModule & { height: number };
  'magneticModule/disengage': OnModule;
  'temperatureModule/setTargetTemperature': OnModule & { celsius: number };
  'temperatureModule/deactivate': OnModule;
  'thermocycler/setTargetBlockTemperature': OnModule & { celsius: number };
  'thermocycler/setTargetLidTemperature': OnModule & { celsius: number };
  'thermocycler/deactivateBlock': OnModule;
  'thermocycler/deactivateLid': OnModule;
  'thermocycler/openLid': OnModule;
  'thermocycler/closeLid': OnModule;
  'heaterShaker/setTargetTemperature': OnModule & { celsius: number };
  'heaterShaker/deactivateHeater': OnModule;
  'heaterShaker/setAndWaitForShakeSpeed': OnModule & { rpm: number };
  'heaterShaker/deactivateShaker': OnModule;
  'heaterShaker/openLabwareLatch': OnModule;
  'heaterShaker/closeLabwareLatch': OnModule;
  'absorbanceReader/openLid': OnModule;
  'vacuumModule/startSetVacuumPressure': VacuumParams & { gaugePressure: number };
  'vacuumModule/startSetVacuumPower': VacuumParams & { percentPower: number };
  'vacuumModule/stopVacuum': OnModule;
  'vacuumModule/openVent': OnModule & { equalizeTimeout?: number };
  'vacuumModule/closeVent': OnModule;
  'zevoStacker/store': OnModule & { strategy?: 'manual' };
}

export type CreateCommandType = keyof CommandParamsByType;

/** The types of commands that need nothing but their module. */
export type ModuleCommandType = {
  /**
   * The first test drops commands that require more than `moduleId`, the second those that have no
   * `moduleId`. Optional extras pass: 'vacuumModule/openVent' stays,
   * 'heaterShaker/setTargetTemperature' fails the first test because of `celsius`, and 'home'
   * fails the second.
   */
  [Type in CreateCommandType]: OnModule extends CommandParamsByType[Type]
    ? CommandParamsByType[Type] extends OnModule
      ? Type
      : never
    : never;
}[CreateCommandType];

/**
 * A union with one member per command type, so that checking `commandType` narrows `params`. A
 * single object type with two independent unions would let the parameters of one command stand
 * beside the type of another.
 */
export type CreateCommand = {
  [Type in CreateCommandType]: {
    commandType: Type;
    params: CommandParamsByType[Type];
    intent?: CommandIntent;
  };
}[CreateCommandType];

/** For callers that choose the type as they go. */
export function toCommand<Type extends CreateCommandType>(
  commandType: Type,
  params: CommandParamsByType[Type],
): CreateCommand {
  // The cast is needed because the compiler can't match a generic `Type` to one member of the
  // union. If `Type` is itself a union, `params` need only fit one of its commands. The object
  // passed in is used as it is, not copied.
  return { commandType, params } as CreateCommand;
}

/** A command that a protocol has given before, whatever it is. */
export function repeatCommand({ commandType, params }: Pick<RunTimeCommand, 'commandType' | 'params'>) {
  // Only the type and parameters are carried over, so nothing else recorded with the command is
  // sent again. The copy is shallow: replacing a top-level parameter leaves the recorded command
  // alone, but nested objects are shared. The cast also lets through types that the table doesn't
  // list.
  return { commandType, params: { ...params } } as CreateCommand;
}
