/*
 * Works out the deck that a list of commands leads to, and gathers the warnings met on the way.
 * One working record goes through the commands in order; a table finds the updater for each
 * command type, and the updater writes its changes into that record. Commands marked as air gaps
 * are skipped before the lookup. Types listed as having no effect pass silently, while a type in
 * neither list is logged and otherwise ignored. The set of logged types belongs to the module and
 * so outlasts a single run.
 */
import { logError } from '#definitions/log.ts';
import type { InvariantContext, RobotState, RobotStateAndWarnings } from '../robot-state/types.ts';
import { forMoveLabware } from './labware-moves.ts';
import {
  forThermocyclerCloseLid,
  forThermocyclerDeactivateBlock,
  forThermocyclerDeactivateLid,
  forThermocyclerOpenLid,
  forThermocyclerRunExtendedProfile,
  forThermocyclerRunProfile,
  forThermocyclerSetBlockTemperature,
  forThermocyclerSetLidTemperature,
  forThermocyclerStartProfile,
  forVacuumCloseVent,
  forVacuumOpenVent,
  forVacuumStartPower,
  forVacuumStartPressure,
  forVacuumStartProfile,
  forVacuumStop,
  forWaitForTasks,
} from './module-tasks.ts';
import {
  forAbsorbanceReaderCloseLid,
  forAbsorbanceReaderInitialize,
  forAbsorbanceReaderOpenLid,
  forHeaterShakerCloseLatch,
  forHeaterShakerDeactivateHeater,
  forHeaterShakerOpenLatch,
  forHeaterShakerSetTargetShakeSpeed,
  forHeaterShakerSetTargetTemperature,
  forHeaterShakerStopShake,
  forMagneticModuleDisengage,
  forMagneticModuleEngage,
  forTemperatureModuleDeactivate,
  forTemperatureModuleSetTarget,
  forTemperatureModuleWait,
} from './module-updates.ts';
import { forAirGapInPlace, forAspirate, forBlowout, forDispense } from './pipetting.ts';
import {
  forStackerEmpty,
  forStackerFill,
  forStackerFillItems,
  forStackerRetrieve,
  forStackerSetStoredLabware,
  forStackerSetStoredLabwareItems,
  forStackerStore,
} from './stackers.ts';
import type { StateUpdater } from './state-updater.ts';
import {
  forConfigureNozzleLayout,
  forDropTip,
  forDropTipInPlace,
  forLoadLiquid,
  forMoveToAddressableArea,
  forMoveToWell,
  forPickUpTip,
  forSetTipState,
} from './tips.ts';

/** A command of an analysis, or one that a step has just made. */
export interface SimulatedCommand {
  commandType: string;
  /**
   * Its shape depends on commandType. Nothing checks it before the updater reads it.
   */
  params: unknown;
  /**
   * The simulation looks here for one thing, the isAirGap flag.
   */
  meta?: unknown;
  /**
   * Handed to the updater as its fourth argument, for those that need more than the parameters
   * tell.
   */
  result?: unknown;
}

/**
 * Several types can share an updater: the in-place variants bring no labware id, so the same
 * function works where the pipette already stands. Each updater expects its own parameters, and
 * typing them as never is what lets them all sit in one table; the price is that the compiler
 * can't check that a type is paired with the right updater. A Map finds only the listed keys,
 * whereas a plain object would also answer to inherited names such as "constructor". A type added
 * here should not be in WITHOUT_EFFECT as well, since the updater wins.
 */
const UPDATERS = new Map<string, StateUpdater<never>>(
  Object.entries<StateUpdater<never>>({
    aspirate: forAspirate,
    aspirateInPlace: forAspirate,
    aspirateWhileTracking: forAspirate,
    airGapInPlace: forAirGapInPlace,
    dispense: forDispense,
    dispenseInPlace: forDispense,
    dispenseWhileTracking: forDispense,
    blowout: forBlowout,
    blowOutInPlace: forBlowout,
    dropTip: forDropTip,
    dropTipInPlace: forDropTipInPlace,
    pickUpTip: forPickUpTip,
    setTipState: forSetTipState,
    configureNozzleLayout: forConfigureNozzleLayout,
    moveToWell: forMoveToWell,
    moveToAddressableArea: forMoveToAddressableArea,
    moveToAddressableAreaForDropTip: forMoveToAddressableArea,
    loadLiquid: forLoadLiquid,
    moveLabware: forMoveLabware,
    waitForTasks: forWaitForTasks,
    'zevoStacker/setStoredLabware': forStackerSetStoredLabware,
    'zevoStacker/setStoredLabwareItems': forStackerSetStoredLabwareItems,
    'zevoStacker/empty': forStackerEmpty,
    'zevoStacker/fill': forStackerFill,
    'zevoStacker/fillItems': forStackerFillItems,
    'zevoStacker/retrieve': forStackerRetrieve,
    'zevoStacker/store': forStackerStore,
    'magneticModule/engage': forMagneticModuleEngage,
    'magneticModule/disengage': forMagneticModuleDisengage,
    'temperatureModule/setTargetTemperature': forTemperatureModuleSetTarget,
    'temperatureModule/deactivate': forTemperatureModuleDeactivate,
    'temperatureModule/waitForTemperature': forTemperatureModuleWait,
    'thermocycler/setTargetBlockTemperature': forThermocyclerSetBlockTemperature,
    'thermocycler/setTargetLidTemperature': forThermocyclerSetLidTemperature,
    'thermocycler/deactivateBlock': forThermocyclerDeactivateBlock,
    'thermocycler/deactivateLid': forThermocyclerDeactivateLid,
    'thermocycler/closeLid': forThermocyclerCloseLid,
    'thermocycler/openLid': forThermocyclerOpenLid,
    'thermocycler/runProfile': forThermocyclerRunProfile,
    'thermocycler/runExtendedProfile': forThermocyclerRunExtendedProfile,
    'thermocycler/startRunExtendedProfile': forThermocyclerStartProfile,
    'heaterShaker/setTargetTemperature': forHeaterShakerSetTargetTemperature,
    'heaterShaker/deactivateHeater': forHeaterShakerDeactivateHeater,
    'heaterShaker/setShakeSpeed': forHeaterShakerSetTargetShakeSpeed,
    'heaterShaker/setAndWaitForShakeSpeed': forHeaterShakerSetTargetShakeSpeed,
    'heaterShaker/deactivateShaker': forHeaterShakerStopShake,
    'heaterShaker/openLabwareLatch': forHeaterShakerOpenLatch,
    'heaterShaker/closeLabwareLatch': forHeaterShakerCloseLatch,
    'absorbanceReader/openLid': forAbsorbanceReaderOpenLid,
    'absorbanceReader/closeLid': forAbsorbanceReaderCloseLid,
    'absorbanceReader/initialize': forAbsorbanceReaderInitialize,
    'vacuumModule/startSetVacuumPressure': forVacuumStartPressure,
    'vacuumModule/startSetVacuumPower': forVacuumStartPower,
    'vacuumModule/openVent': forVacuumOpenVent,
    'vacuumModule/closeVent': forVacuumCloseVent,
    'vacuumModule/stopVacuum': forVacuumStop,
    'vacuumModule/startRunProfile': forVacuumStartProfile,
  }),
);

/** Known, and without an effect on the simulated deck. What commands load is there from the beginning. */
const WITHOUT_EFFECT: ReadonlySet<string> = new Set([
  ...['zevoStacker/prepareShuttle', 'zevoStacker/closeLatch', 'zevoStacker/openLatch'],
  ...['thermocycler/waitForBlockTemperature', 'thermocycler/waitForLidTemperature'],
  ...['thermocycler/awaitProfileComplete', 'heaterShaker/waitForTemperature', 'absorbanceReader/read'],
  ...['loadPipette', 'loadLabware', 'loadModule', 'loadLid', 'loadLidStack', 'loadLiquidClass'],
  ...['home', 'moveRelative', 'moveToSlot', 'moveToCoordinates', 'savePosition', 'retractAxis'],
  ...['waitForResume', 'waitForDuration', 'pause', 'delay', 'createTimer', 'custom', 'comment'],
  ...['setRailLights', 'captureImage', 'touchTip', 'configureForVolume', 'prepareToAspirate'],
  ...['liquidProbe', 'tryLiquidProbe', 'pressureDispense', 'getTipPresence', 'verifyTipPresence'],
  ...['getNextTip', 'sealPipetteToTip', 'unsealPipetteFromTip', 'identifyModule'],
]);

/**
 * For these types the isAirGap flag in meta makes the simulation pass the command over. It then
 * changes no liquid, adds no warning and does not move the recorded pipette position. The
 * airGapInPlace command is not among them: it has its own updater, which adds air to the tips.
 */
const AIR_GAP_COMMANDS: ReadonlySet<string> = new Set([
  ...['aspirate', 'aspirateInPlace', 'aspirateWhileTracking'],
  ...['dispense', 'dispenseInPlace', 'dispenseWhileTracking'],
]);

/** Protocols are played again and again: each type is reported once. */
const reportedTypes = new Set<string>();

/** The deck after the commands. An error that a command raises reaches the caller. */
export function getNextRobotStateAndWarnings(
  commands: readonly SimulatedCommand[],
  invariantContext: InvariantContext,
  prevRobotState: RobotState,
): RobotStateAndWarnings {
  // The record begins with the caller's own state object, not a copy. Updaters must therefore
  // replace what they change with new objects, or the earlier state would change along with the
  // new one.
  const working: RobotStateAndWarnings = { robotState: prevRobotState, warnings: [] };
  // Order matters, since each command sees what the ones before it left. If a well holds 80 and a
  // single tip draws 50 twice, the second draw finds 30 and adds a warning. All warnings end up in
  // one list, without the command they came from.
  for (const command of commands) getNextRobotStateAndWarning(command, invariantContext, working);
  return working;
}

/** Applies one command to the working record. */
export function getNextRobotStateAndWarning(
  command: SimulatedCommand | undefined,
  invariantContext: InvariantContext,
  working: RobotStateAndWarnings,
): void {
  // The type admits undefined, as when a caller reads past the end of a list, and that stops the
  // run with a clear message.
  if (command === undefined) throw new Error('undefined command passed to getNextRobotStateAndWarning');
  const { commandType, params, meta, result } = command;
  // Has to come before the lookup, because these types do have updaters, which would draw or
  // release liquid. A missing or null meta counts as no air gap.
  if (AIR_GAP_COMMANDS.has(commandType) && (meta as { isAirGap?: boolean } | undefined)?.isAirGap) return;
  const updater = UPDATERS.get(commandType);
  if (updater !== undefined) {
    // The casts match the never in the table: the link between a type and its parameters is known
    // only from the pairing there.
    updater(params as never, invariantContext, working, result as never);
  } else if (!WITHOUT_EFFECT.has(commandType) && !reportedTypes.has(commandType)) {
    // Noted for as long as the module stays loaded, so a later simulation with the same unknown
    // type logs nothing more.
    reportedTypes.add(commandType);
    // Goes to the log and not into working.warnings, so the caller gets an unchanged state and no
    // sign of the skipped command.
    logError(`unknown command: ${commandType} passed to getNextRobotStateAndWarning`);
  }
}
