/*
 * Answers which parts of the deck a step touches and which slots are free or blocked. The
 * functions are pure: they look at the command's parameters and, where those don't tell the place,
 * at the entity that a pipette stands over in the robot state. Both lookups share isUnderPipette,
 * so the state passed in must belong to the same step as the command.
 */
import { QM3_ROBOT_TYPE, type RobotType, THERMOCYCLER_MODULE_TYPE } from '#definitions/constants.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import type {
  FixtureEntity,
  InvariantContext,
  RobotState,
} from '#renderer/step-generation/robot-state/types.ts';

/**
 * Some types are also in the list for the trash below. What the pipette stands over decides
 * whether the labware or the trash is active.
 */
const IN_PLACE_PIPETTING_COMMAND_TYPES: readonly string[] = [
  'aspirateInPlace',
  'blowOutInPlace',
  'dispenseInPlace',
  'airGapInPlace',
];

const OVER_TRASH_COMMAND_TYPES: readonly string[] = [
  'moveToAddressableArea',
  'moveToAddressableAreaForDropTip',
  'dropTipInPlace',
  'airGapInPlace',
  'blowOutInPlace',
];

/** Whether a step works on a labware, or on the module that is given as well. */
export function getIsActiveLayerVisible(
  labwareId: string | undefined,
  pipettes: RobotState['pipettes'],
  command: RunTimeCommand | undefined,
  moduleId?: string,
): boolean {
  if (command === undefined) return false;
  const named = command.params as { labwareId?: string; moduleId?: string };
  // The module is checked first, so a step that names it counts even if no labware stands on it.
  if (moduleId !== undefined && named.moduleId === moduleId) return true;
  if (labwareId === undefined) return false;
  return (
    named.labwareId === labwareId ||
    (IN_PLACE_PIPETTING_COMMAND_TYPES.includes(command.commandType) && isUnderPipette(labwareId, pipettes))
  );
}

/** The trash bin or waste chute into which a step throws something. */
export function findTrashInUse(
  entities: Readonly<Record<string, FixtureEntity>>,
  pipettes: RobotState['pipettes'],
  command: RunTimeCommand | undefined,
): FixtureEntity | undefined {
  if (command === undefined || !OVER_TRASH_COMMAND_TYPES.includes(command.commandType)) return undefined;
  // If pipettes stand over two fixtures, the first in the order of the entities is returned.
  return Object.values(entities).find(({ id }) => isUnderPipette(id, pipettes));
}

/** Slots that can't be chosen, since a thermocycler reaches over them. */
export function getThermocyclerCoveredSlots(
  modules: RobotState['modules'],
  moduleEntities: InvariantContext['moduleEntities'],
  robotType: RobotType,
): readonly string[] {
  if (!Object.keys(modules).some(id => moduleEntities[id]?.type === THERMOCYCLER_MODULE_TYPE)) return [];
  // The names follow the robot's own slot scheme, so they compare directly with slot ids.
  return robotType === QM3_ROBOT_TYPE ? ['A1', 'B1'] : ['7', '8', '10', '11'];
}

/**
 * The last entry of a stack is its slot, so labware on a module or on other labware occupies the
 * slot too.
 */
export function isSlotEmptyInRobotState({ modules, labware }: RobotState, slotId: string): boolean {
  return (
    !Object.values(modules).some(({ slot }) => slot === slotId) &&
    !Object.values(labware).some(({ stack }) => stack.at(-1) === slotId)
  );
}

/**
 * Any pipette counts, whichever one the command names.
 */
function isUnderPipette(entityId: string, pipettes: RobotState['pipettes']): boolean {
  return Object.values(pipettes).some(pipette => pipette.entityId === entityId);
}
