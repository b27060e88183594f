/*
 * Checks that a command's parameters have the right shape. A table gives the name and kind of each
 * parameter for each command type, and a question mark marks one that may be left out.
 * findParameterFault first makes sure that there is an object at all, then passes it with the
 * command's kinds to findFault, whose answer it returns. It looks at shape alone: whether a
 * pipette, a labware or a place exists is decided in checkRequirements. The type of the table
 * demands an entry for each command in CommandParamsByType, so a new command there needs its kinds
 * here.
 */
import type { CommandParamsByType } from '#contract/robot-api/commands.ts';
import { findFault, type KindsOf } from '../http/kinds.ts';

/**
 * Without "as const" the kind would widen from 'text' to string, and the entries that spread this
 * object would no longer fit the type of the table.
 */
const onModule = { moduleId: 'text' } as const;
const onPipette = { pipetteId: 'text' } as const;
/**
 * Serves moves to a well as well as picking up and dropping tips there. wellLocation may be
 * missing because moveToWell then goes to the top of the well without an offset.
 */
const atWell = { ...onPipette, labwareId: 'text', wellName: 'text', wellLocation: 'record?' } as const;
/**
 * Shared by the two commands that start the vacuum; each adds its own target, a pressure or a
 * power.
 */
const vacuum = {
  ...onModule,
  timeout: 'number?',
  duration: 'number?',
  ventAfter: 'boolean?',
  equalizeTimeout: 'number?',
  taskId: 'text?',
} as const;

/** Agrees with the commands that the application gives, or it doesn't compile. */
const KINDS: { [Type in keyof CommandParamsByType]: KindsOf<CommandParamsByType[Type]> } = {
  loadPipette: { pipetteName: 'text', mount: 'text', pipetteId: 'text?' },
  loadModule: { model: 'text', location: 'record', moduleId: 'text?' },
  loadLabware: {
    loadName: 'text',
    location: 'anything',
    labwareId: 'text?',
    namespace: 'text?',
    version: 'number?',
  },
  moveLabware: { labwareId: 'text', newLocation: 'anything', strategy: 'text' },
  home: { axes: 'list?', skipIfMountPositionOk: 'text?' },
  retractAxis: { axis: 'text' },
  savePosition: onPipette,
  moveRelative: { ...onPipette, axis: 'text', distance: 'number' },
  moveToCoordinates: { ...onPipette, coordinates: 'record' },
  moveToWell: atWell,
  moveToAddressableArea: {
    ...onPipette,
    addressableAreaName: 'text',
    stayAtHighestPossibleZ: 'boolean?',
    offset: 'record?',
  },
  pickUpTip: atWell,
  dropTip: atWell,
  dropTipInPlace: onPipette,
  blowOutInPlace: { ...onPipette, flowRate: 'number' },
  verifyTipPresence: { ...onPipette, expectedState: 'text', followSingularSensor: 'text?' },
  'calibration/calibrateGripper': { jaw: 'text', slot: 'text', otherJawOffset: 'record?' },
  'calibration/calibrateModule': { ...onModule, labwareId: 'text', mount: 'text' },
  'calibration/calibratePipette': { mount: 'text', slot: 'text' },
  'calibration/moveToMaintenancePosition': { mount: 'text', motionModifier: 'text?' },
  'unsafe/blowOutInPlace': { ...onPipette, flowRate: 'number' },
  'unsafe/dropTipInPlace': onPipette,
  'unsafe/engageAxes': { axes: 'list' },
  'unsafe/updatePositionEstimators': { axes: 'list' },
  'unsafe/placeLabware': { labwareURI: 'text', location: 'anything' },
  'unsafe/ungripLabware': {},
  'unsafe/zevoStacker/openLatch': onModule,
  'unsafe/zevoStacker/closeLatch': onModule,
  'unsafe/zevoStacker/prepareShuttle': { ...onModule, ignoreLatch: 'boolean?' },
  'unsafe/zevoStacker/manualRetrieve': onModule,
  setStatusBar: { animation: 'text' },
  identifyModule: { ...onModule, model: 'text', start: 'boolean', color: 'text?' },
  waitForTasks: { task_ids: 'list' },
  'magneticModule/engage': { ...onModule, height: 'number' },
  'magneticModule/disengage': onModule,
  'temperatureModule/setTargetTemperature': { ...onModule, celsius: 'number' },
  'temperatureModule/deactivate': onModule,
  'thermocycler/setTargetBlockTemperature': { ...onModule, celsius: 'number' },
  'thermocycler/setTargetLidTemperature': { ...onModule, celsius: 'number' },
  'thermocycler/deactivateBlock': onModule,
  'thermocycler/deactivateLid': onModule,
  'thermocycler/openLid': onModule,
  'thermocycler/closeLid': onModule,
  'heaterShaker/setTargetTemperature': { ...onModule, celsius: 'number' },
  'heaterShaker/deactivateHeater': onModule,
  'heaterShaker/setAndWaitForShakeSpeed': { ...onModule, rpm: 'number' },
  'heaterShaker/deactivateShaker': onModule,
  'heaterShaker/openLabwareLatch': onModule,
  'heaterShaker/closeLabwareLatch': onModule,
  'absorbanceReader/openLid': onModule,
  'vacuumModule/startSetVacuumPressure': { ...vacuum, gaugePressure: 'number' },
  'vacuumModule/startSetVacuumPower': { ...vacuum, percentPower: 'number' },
  'vacuumModule/stopVacuum': onModule,
  'vacuumModule/openVent': { ...onModule, equalizeTimeout: 'number?' },
  'vacuumModule/closeVent': onModule,
  'zevoStacker/store': { ...onModule, strategy: 'text?' },
};

/** What is wrong with the parameters of a command, or null. */
export function findParameterFault(commandType: string, params: unknown): string | null {
  // The test for null is needed because typeof gives 'object' for it too. An empty object passes,
  // which is all that 'unsafe/ungripLabware' has to bring.
  if (typeof params !== 'object' || params == null) return `${commandType} has no parameters.`;
  // The cast doesn't prove that the type is in the table. For one that isn't, such as 'aspirate',
  // the lookup gives undefined, and the empty object stands in so that findFault gets no kinds to
  // look for.
  return findFault(params, KINDS[commandType as keyof CommandParamsByType] ?? {});
}
