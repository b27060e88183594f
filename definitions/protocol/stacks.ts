import type { ModuleModel } from '#definitions/constants.ts';
import { getLiquidsByIdForLabware, type LiquidVolumesByLiquid } from './liquids.ts';

export interface LabwareStackItem {
  labwareId: string;
  definitionUri: string;
  displayName: string;
  /** What the labware is, where the protocol has a name of its own for it. */
  definitionName?: string;
  lidId?: string;
  lidDisplayName?: string;
}

export interface ModuleStackItem {
  moduleId: string;
  moduleModel: ModuleModel;
  moduleSlotName: string;
}

export type StackItem = LabwareStackItem | ModuleStackItem;

/** Topmost item first. */
export type Stack = StackItem[];

/** By slot ("A1", "3"), "offDeck", "STACKER A", or "A1+B1" and "7,8,10,11" for a thermocycler. */
export type StacksByLocation = Record<string, Stack[]>;

export interface LabwareWithQuantity extends LabwareStackItem {
  quantity: number;
  /** How many liquids are in them. */
  liquids: number;
}

/** Where labware stands that is kept beside the robot. */
export const OFF_DECK = 'offDeck';

/** Locations on the deck that hold labware only. */
export function getLabwareStacks(stacks: StacksByLocation): Record<string, LabwareStackItem[]> {
  return Object.fromEntries(
    flatten(stacks).flatMap(([location, items]) =>
      location !== OFF_DECK && items.every(isLabwareItem) ? [[location, items]] : [],
    ),
  );
}

/** Locations with any labware, "offDeck" included. */
export function getStacksWithLabware(stacks: StacksByLocation): Record<string, StackItem[]> {
  return Object.fromEntries(flatten(stacks).filter(([, items]) => items.some(isLabwareItem)));
}

export function getModuleStacks(
  stacks: StacksByLocation,
): Record<string, { allItemsInStack: StackItem[]; moduleInStack: ModuleStackItem }> {
  return Object.fromEntries(
    flatten(stacks).flatMap(([location, allItemsInStack]) => {
      const moduleInStack = getFirstModuleInStack(allItemsInStack);
      return moduleInStack == null ? [] : [[location, { allItemsInStack, moduleInStack }]];
    }),
  );
}

export function getFirstLabwareInStack(items: readonly StackItem[]): LabwareStackItem | null {
  return items.find(isLabwareItem) ?? null;
}

export function getFirstModuleInStack(items: readonly StackItem[]): ModuleStackItem | null {
  return items.find(isModuleItem) ?? null;
}

/** Every stack on the deck that holds labware, sorted by location. */
export function getLabwareStackList(stacks: StacksByLocation): { location: string; stack: Stack }[] {
  return Object.entries(stacks)
    .filter(([location]) => location !== OFF_DECK)
    .flatMap(([location, stacksThere]) =>
      stacksThere.filter(stack => stack.some(isLabwareItem)).map(stack => ({ location, stack })),
    )
    .sort((a, b) => a.location.localeCompare(b.location));
}

/** True when the first stack is the lower part of the second. */
export function isSubStack(shorter: Stack, longer: Stack): boolean {
  const lowerPart = longer.slice(longer.length - shorter.length);
  return (
    shorter.length < longer.length &&
    shorter.every((item, index) => getItemId(item) === getItemId(lowerPart[index]!))
  );
}

/** Merges neighbours of the same kind. */
export function groupLabwareWithQuantities(
  items: readonly LabwareStackItem[],
  volumesByLiquid: LiquidVolumesByLiquid = {},
): LabwareWithQuantity[] {
  const groups: LabwareWithQuantity[] = [];
  for (const item of items) {
    const liquids = Object.keys(getLiquidsByIdForLabware(item.labwareId, volumesByLiquid)).length;
    const last = groups.at(-1);
    if (
      last?.definitionUri === item.definitionUri &&
      (last.lidDisplayName == null || last.lidDisplayName === item.lidDisplayName)
    ) {
      last.quantity += 1;
      last.liquids += liquids;
    } else {
      groups.push({ ...item, quantity: 1, liquids });
    }
  }
  return groups;
}

export function isLabwareItem(item: StackItem): item is LabwareStackItem {
  return 'labwareId' in item;
}

export function isModuleItem(item: StackItem): item is ModuleStackItem {
  return 'moduleId' in item;
}

function getItemId(item: StackItem): string {
  return isLabwareItem(item) ? item.labwareId : item.moduleId;
}

function flatten(stacks: StacksByLocation): [string, StackItem[]][] {
  return Object.entries(stacks).map(([location, stacksThere]) => [location, stacksThere.flat()]);
}
