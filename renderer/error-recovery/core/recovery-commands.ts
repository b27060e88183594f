import { type CreateCommand, repeatCommand } from '#contract/robot-api/commands.ts';
import type { MoveLabwareParams, RunTimeCommand } from '#definitions/protocol/types.ts';
import type { RecoveryOption } from './route-map.ts';

export const RECOVERY_HOME_ALL_COMMAND: CreateCommand = { commandType: 'home', params: {} };
export const HOME_PIPETTE_Z_AXES_COMMAND: CreateCommand = {
  commandType: 'home',
  params: { axes: ['leftZ', 'rightZ'] },
};
/** The plungers stay: homing them would push liquid out. */
export const HOME_EXCEPT_PLUNGERS_COMMAND: CreateCommand = {
  commandType: 'home',
  params: { axes: ['extensionJaw', 'extensionZ', 'leftZ', 'rightZ', 'x', 'y'] },
};
export const UNGRIP_LABWARE_COMMAND: CreateCommand = { commandType: 'unsafe/ungripLabware', params: {} };

const VACUUM_VENT_EQUALIZE_TIMEOUT = 120;
/** Where liquid is looked for before a step that follows its surface, in millimetres above the well. */
const LIQUID_PROBE_RETRY_OFFSET = { x: 0, y: 0, z: 2 };

/** These work wherever the pipette stands, and recovery has moved it. */
const IN_PLACE_COMMANDS = [
  'aspirateInPlace',
  'dispenseInPlace',
  'blowOutInPlace',
  'dropTipInPlace',
  'prepareToAspirate',
];
const ERRORS_WITH_RETRY_LOCATION = ['overpressure', 'tipPhysicallyAttached'];

/** The failed command again, and before it what it relies on. */
export function getRetryCommands({ commandType, params, error }: RunTimeCommand): CreateCommand[] {
  const again = repeatCommand({ commandType, params });
  const [x, y, z] = (error?.errorInfo?.retryLocation ?? []) as [x?: number, y?: number, z?: number];
  const hasRetryLocation =
    error?.isDefined === true &&
    ERRORS_WITH_RETRY_LOCATION.includes(error.errorType) &&
    typeof x === 'number';
  if (hasRetryLocation && IN_PLACE_COMMANDS.includes(commandType)) {
    const { pipetteId = '' } = params;
    return [
      { commandType: 'moveToCoordinates', params: { pipetteId, coordinates: { x, y: y ?? 0, z: z ?? 0 } } },
      again,
    ];
  }
  if (commandType === 'aspirateWhileTracking' || commandType === 'dispenseWhileTracking') {
    const wellLocation = { origin: 'top' as const, offset: LIQUID_PROBE_RETRY_OFFSET };
    return [repeatCommand({ commandType: 'liquidProbe', params: { ...params, wellLocation } }), again];
  }
  return [again];
}

/** Tells the robot what the user has done by hand in place of the failed command. */
export function getManualCommands(
  option: RecoveryOption | null,
  { commandType, params }: RunTimeCommand,
): CreateCommand[] {
  const { moduleId = '', labwareId, newLocation } = params as MoveLabwareParams;
  const retrieve: CreateCommand = { commandType: 'unsafe/zevoStacker/manualRetrieve', params: { moduleId } };
  const store: CreateCommand = { commandType: 'zevoStacker/store', params: { moduleId, strategy: 'manual' } };
  switch (option) {
    case 'manual-move-labware-and-skip': {
      // The lid of a plate reader is none of the run's labware. The reader itself tells where it is.
      if (commandType !== 'moveLabware') return [];
      const strategy = 'manualMoveWithoutPause';
      return [{ commandType: 'moveLabware', params: { labwareId, newLocation, strategy } }];
    }
    case 'stacker-hopper-empty-skip':
    case 'stacker-shuttle-empty-skip':
    case 'stacker-stalled-skip':
    case 'shuttle-full-skip':
      if (commandType === 'zevoStacker/retrieve') return [retrieve];
      return commandType === 'zevoStacker/store' ? [store] : [];
    case 'stacker-stalled-store-skip':
    case 'stacker-shuttle-empty-store-skip':
      return [store];
    default:
      return [];
  }
}

export function getStackerCommand(
  name: 'openLatch' | 'closeLatch' | 'prepareShuttle',
  { params }: RunTimeCommand,
): CreateCommand {
  const { moduleId = '' } = params;
  return { commandType: `unsafe/zevoStacker/${name}`, params: { moduleId } };
}

export function getVentCommand({ error }: RunTimeCommand): CreateCommand {
  const moduleId = error?.errorType === 'vacuumModuleUnderVacuum' && error.errorInfo?.moduleId;
  if (typeof moduleId !== 'string' || moduleId === '') {
    throw new Error('Invalid use of vacuum module open vent command');
  }
  return {
    commandType: 'vacuumModule/openVent',
    params: { moduleId, equalizeTimeout: VACUUM_VENT_EQUALIZE_TIMEOUT },
  };
}
