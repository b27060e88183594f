/*
 * Works out where the top labware of a stack stands on the deck by stepping from it down to the
 * slot. getStackedItemOffsets turns a stack into steps: one for each pair of neighbouring labware,
 * one from the bottom labware to the module or slot, and a last one for the slot's own position.
 * computeLabwarePosition adds them up, so a missing or doubled step would shift the result.
 */
import { getAddressableAreaFromSlotId, getPositionFromSlotId } from '#definitions/deck/lookups.ts';
import type { DeckDefinition } from '#definitions/deck/types.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { warn } from '#definitions/log.ts';
import type { ModuleDefinition } from '#definitions/modules/types.ts';
import {
  getLabwareOffsetOnLabware,
  getLabwareOffsetOnModule,
  getLabwareOffsetOnSlot,
} from './labware-offsets.ts';
import { addPoints, ORIGIN_POINT, type Point, pointFromCoordinates } from './point.ts';

/** Labware on a slot of the deck, or on the module that stands there. */
export interface LabwareStack {
  deckDefinition: DeckDefinition;
  slotId: string;
  moduleDefinition?: ModuleDefinition | null;
  labwareDefinitionsTopToBottom: LabwareDefinition[];
}

export interface StackedItemOffset {
  /** What the offset leads from and to. */
  debugInfo:
    | {
        type: 'labwareOnLabware';
        parentLabwareDefinition: LabwareDefinition;
        childLabwareDefinition: LabwareDefinition;
      }
    | { type: 'labwareOnDeckSlot'; parentSlotId: string; childLabwareDefinition: LabwareDefinition }
    | { type: 'rootDeckSlot'; slotId: string }
    | {
        type: 'labwareOnModule';
        parentModuleDefinition: ModuleDefinition;
        childLabwareDefinition: LabwareDefinition;
      }
    | { type: 'rootModule'; parentSlotId: string; moduleDefinition: ModuleDefinition };
  offset: Point;
}

/** The steps from the top labware down to the deck; null when the deck lacks the slot. */
export function getStackedItemOffsets(stack: LabwareStack): StackedItemOffset[] | null {
  const { deckDefinition, slotId, moduleDefinition, labwareDefinitionsTopToBottom: labware } = stack;
  const top = labware[0];
  const bottom = labware.at(-1);
  // An empty stack is answered before the slot is looked up, so computeLabwarePosition returns the
  // origin for it without a warning, even when the slot is unknown.
  if (!top || !bottom) return [];

  // Labware of schema 2 stands at the corner of the slot however it is stacked.
  const align = (offset: Point): Point => (top.schemaVersion === 2 ? { x: 0, y: 0, z: offset.z } : offset);

  // Pairs run from top to bottom, so the first of each is the child, while the offset lookup takes
  // the parent first. align goes by the schema of the stack's top labware, not by that of the
  // pair.
  const labwareOnLabware = getConsecutivePairs(labware).map(
    ([upper, lower]): StackedItemOffset => ({
      debugInfo: {
        type: 'labwareOnLabware',
        parentLabwareDefinition: lower,
        childLabwareDefinition: upper,
      },
      offset: align(getLabwareOffsetOnLabware(lower, upper)),
    }),
  );

  const coordinates = getPositionFromSlotId(slotId, deckDefinition);
  if (!coordinates) return null;
  const slotPosition = pointFromCoordinates(coordinates);

  // The step onto a module keeps its x and y, as align isn't applied to it, and needs no
  // addressable area.
  if (moduleDefinition) {
    return [
      ...labwareOnLabware,
      {
        debugInfo: {
          type: 'labwareOnModule',
          parentModuleDefinition: moduleDefinition,
          childLabwareDefinition: bottom,
        },
        offset: getLabwareOffsetOnModule(deckDefinition.qmId, slotId, moduleDefinition, bottom),
      },
      { debugInfo: { type: 'rootModule', parentSlotId: slotId, moduleDefinition }, offset: slotPosition },
    ];
  }

  const area = getAddressableAreaFromSlotId(slotId, deckDefinition);
  if (!area) return null;
  // A labware alone on the slot keeps its full offset; in a stack whose top is schema 2, just the
  // z of this step counts.
  const offsetOnSlot = getLabwareOffsetOnSlot(area, bottom);
  return [
    ...labwareOnLabware,
    {
      debugInfo: { type: 'labwareOnDeckSlot', parentSlotId: slotId, childLabwareDefinition: bottom },
      offset: labware.length > 1 ? align(offsetOnSlot) : offsetOnSlot,
    },
    { debugInfo: { type: 'rootDeckSlot', slotId }, offset: slotPosition },
  ];
}

/** Where the top labware of a stack stands on the deck. */
export function computeLabwarePosition(stack: LabwareStack): Point | null {
  const steps = getStackedItemOffsets(stack);
  if (!steps) {
    warn(
      "Can't compute labware position. This is probably a bug in the call site, like passing in a nonexistent slot ID.",
      stack,
    );
    return null;
  }
  return addPoints(ORIGIN_POINT, ...steps.map(({ offset }) => offset));
}

/**
 * The index counts from the second item, so items[index] is the one before it: [a, b, c] gives [a,
 * b] and [b, c]. Fewer than two items give no pairs.
 */
export function getConsecutivePairs<Item>(items: readonly Item[]): [Item, Item][] {
  return items.slice(1).map((item, index) => [items[index]!, item]);
}
