/*
 * Adds up the heights of what stands in one area of the deck: a waste chute, a module and stacked
 * labware. The stack found in the slot already names the module beneath it, so the list of modules
 * is searched only when there is no labware. Anything without a known height counts as 0.
 */
import { type ModuleModel, QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { WASTE_CHUTE_FIXTURES } from '#definitions/deck/constants.ts';
import type { AddressableArea, DeckDefinition } from '#definitions/deck/types.ts';
import { getLabwareDimensions } from '#definitions/geometry/labware-size.ts';
import { getModuleDefinition } from '#definitions/modules/helpers.ts';
import { getStackInSlot } from '../robot-state/stacks.ts';
import type { InvariantContext, RobotState } from '../robot-state/types.ts';

/** How high the things in an area reach, in millimetres. */
export function getAreaStackHeight(
  { id: areaId, areaType }: AddressableArea,
  deck: DeckDefinition,
  { wasteChuteEntities, moduleEntities, labwareEntities }: InvariantContext,
  { labware, modules }: RobotState,
): number {
  // Also receives the last item of a stack, which is a slot and not a module, and gives 0 for it.
  const getHeightOfModule = (id: string) =>
    moduleEntities[id] ? getModuleHeight(moduleEntities[id].model, deck) : 0;
  // A chute in "cutoutD3" belongs to the slot "D3".
  const hasWasteChute =
    areaType === 'slot' &&
    Object.values(wasteChuteEntities).some(({ location }) => location === `cutout${areaId}`);
  const chuteHeight = hasWasteChute
    ? (deck.cutoutFixtures.find(({ id }) => WASTE_CHUTE_FIXTURES.includes(id))?.height ?? 0)
    : 0;

  const stack = getStackInSlot(labware, areaId);
  if (stack.length === 0) {
    const moduleId = Object.keys(modules).find(id => modules[id]!.slot === areaId);
    return chuteHeight + (moduleId === undefined ? 0 : getHeightOfModule(moduleId));
  }
  // Full heights are added: labware of 15 mm on a module of 80 mm, without a chute, gives 95.
  return stack.reduce((height, item) => {
    const definition = labwareEntities[item]?.def;
    return height + (definition ? getLabwareDimensions(definition).zDimension : getHeightOfModule(item));
  }, chuteHeight);
}

function getModuleHeight(model: ModuleModel, deck: DeckDefinition): number {
  if (deck.robot.model !== QM3_ROBOT_TYPE) return getModuleDefinition(model).dimensions.bareOverallHeight;
  // On this robot the height comes from the deck: the vertical offset of the first area whose id
  // contains the model.
  const area = deck.locations.addressableAreas.find(({ id }) => id.includes(model));
  return area?.offsetFromCutoutFixture[2] ?? 0;
}
