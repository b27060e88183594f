/*
 * Builds the robot commands for the stages of a legacy position check and sends none of them. A
 * placed labware goes in, with the analysis where modules or mounts matter, and a command or a
 * list of commands comes out. The order within a list is the order the robot needs, so a caller
 * has to keep it. The functions hold no state: which latch is open or whether a tip is on is for
 * the caller to follow.
 */
import { type CreateCommand, toCommand as command } from '#contract/robot-api/commands.ts';
import {
  FIXED_TRASH_ID,
  HEATERSHAKER_MODULE_TYPE,
  type ModuleModel,
  type ModuleType,
  THERMOCYCLER_MODULE_TYPE,
} from '#definitions/constants.ts';
import type { Point } from '#definitions/geometry/point.ts';
import { getModuleType } from '#definitions/modules/helpers.ts';
import type { CompletedProtocolAnalysis, LabwareLocation } from '#definitions/protocol/types.ts';
import {
  closeAllLatches,
  HOME,
  loadProtocolContents,
  prepareProtocolModules,
  RETRACT_ALL_AND_HOME,
} from '../position-check/engine/command-blocks.ts';
import type { LegacyPlacedLabware } from './legacy-lpc-steps.ts';

/**
 * Loads what the protocol loads, then readies its modules, and homes last. Commands whose params
 * carry no `labwareId` pass the filter untouched.
 */
export function getPrepCommands(analysis: CompletedProtocolAnalysis): CreateCommand[] {
  // The robot brings its trash itself, and has to find it where it is.
  const contents = loadProtocolContents(analysis).filter(
    ({ params }) => !('labwareId' in params && params.labwareId === FIXED_TRASH_ID),
  );
  return [...contents, ...prepareProtocolModules(analysis), HOME];
}

// --- Modules ---

function getModuleTypeBeneath({ moduleId, location }: LegacyPlacedLabware): ModuleType | null {
  // Null stands for a bare slot as well as for a location without a module model; callers then
  // send no module command.
  return moduleId && location.moduleModel ? getModuleType(location.moduleModel as ModuleModel) : null;
}

/** Lets labware be put onto the module there. */
export function openModuleBeneath(place: LegacyPlacedLabware): CreateCommand[] {
  const params = { moduleId: place.moduleId ?? '' };
  switch (getModuleTypeBeneath(place)) {
    case THERMOCYCLER_MODULE_TYPE:
      return [command('thermocycler/openLid', params)];
    case HEATERSHAKER_MODULE_TYPE:
      // The shaker has to stand still before its latch can open, so the opening comes last.
      return (['closeLabwareLatch', 'deactivateShaker', 'openLabwareLatch'] as const).map(name =>
        command(`heaterShaker/${name}`, params),
      );
    default:
      return [];
  }
}

/**
 * Unlike `openModuleBeneath`, this sends no shaker stop and leaves a thermocycler's lid alone.
 */
export function releaseLatchBeneath(place: LegacyPlacedLabware): CreateCommand[] {
  return getModuleTypeBeneath(place) === HEATERSHAKER_MODULE_TYPE
    ? [command('heaterShaker/openLabwareLatch', { moduleId: place.moduleId ?? '' })]
    : [];
}

// --- What the user moves: the robot has to know ---

function moveByHand(labwareId: string, newLocation: LabwareLocation): CreateCommand {
  // With this strategy the robot only records the new place: it moves nothing and does not pause
  // for the user.
  return command('moveLabware', { labwareId, newLocation, strategy: 'manualMoveWithoutPause' });
}

export function placeLabware(
  { labwareId, adapterId, moduleId, location }: LegacyPlacedLabware,
  analysis: CompletedProtocolAnalysis,
): CreateCommand[] {
  // A module takes precedence over the slot it stands in, since labware on it sits on the module
  // and not on the deck.
  const target = moduleId ? { moduleId } : { slotName: location.slotName };
  // The adapter goes first because the labware is then placed on it by id: with adapter "a" on
  // module "m", "a" moves to `{ moduleId: 'm' }` and then the plate to `{ labwareId: 'a' }`.
  const moves = adapterId
    ? [moveByHand(adapterId, target), moveByHand(labwareId, { labwareId: adapterId })]
    : [moveByHand(labwareId, target)];
  // Latches close only after the moves, and those of the whole protocol, not just the one beneath
  // this labware.
  return [...moves, ...closeAllLatches(analysis)];
}

export function removeLabware({ labwareId, adapterId }: LegacyPlacedLabware): CreateCommand[] {
  // The reverse of `placeLabware`: the labware comes off before the adapter that carries it.
  return [labwareId, ...(adapterId ? [adapterId] : [])].map(id => moveByHand(id, 'offDeck'));
}

// --- The pipette ---

/** Commands at the first well; `offset` is where the rack was found to be, beyond what the robot knows of it. */
export function atFirstWell(
  commandType: 'moveToWell' | 'pickUpTip' | 'dropTip',
  { pipetteId, labwareId }: LegacyPlacedLabware,
  offset: Point | null = null,
): CreateCommand {
  const origin = commandType === 'dropTip' ? ('default' as const) : ('top' as const);
  // A null offset spreads to nothing, so the command then has no `offset` key at all.
  const wellLocation = { origin, ...(offset && { offset }) };
  return command(commandType, { pipetteId, labwareId, wellName: 'A1', wellLocation });
}

export function savePosition({ pipetteId }: LegacyPlacedLabware): CreateCommand {
  return command('savePosition', { pipetteId });
}

export function retractPipette(
  { pipetteId }: LegacyPlacedLabware,
  { pipettes }: CompletedProtocolAnalysis,
): CreateCommand[] {
  const mount = pipettes.find(({ id }) => id === pipetteId)?.mount;
  // The pipette's own Z axis comes first, so that it is lifted clear before X and Y travel.
  return ([mount === 'left' ? 'leftZ' : 'rightZ', 'x', 'y'] as const).map(axis =>
    command('retractAxis', { axis }),
  );
}

/** Whatever the pipettes that the robot has loaded may hold ends in the trash. */
export function getCleanUpCommands(loadedPipettes: CompletedProtocolAnalysis['pipettes']): CreateCommand[] {
  // The last entry of the shared sequence is cut off and `HOME` put at the end instead, so that
  // the tips are dropped before the robot homes. With no pipettes loaded only the retracting and
  // the homing remain.
  return [
    ...RETRACT_ALL_AND_HOME.slice(0, -1),
    ...loadedPipettes.map(({ id }) =>
      command('dropTip', {
        pipetteId: id,
        labwareId: FIXED_TRASH_ID,
        wellName: 'A1',
        wellLocation: { origin: 'default' },
      }),
    ),
    HOME,
  ];
}
