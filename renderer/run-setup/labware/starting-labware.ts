/*
 * Derives from a protocol analysis what has to stand where at the start. The hook builds the
 * stacks by location and the liquid volumes by liquid, then feeds both into the grouping of
 * off-deck labware. The grouping is a plain function, so it can also be called without React.
 */
import { useMemo } from 'react';
import {
  getLabwareLiquidVolumesByLiquid,
  getLiquidsByIdForLabware,
  type LiquidVolumesByLiquid,
} from '#definitions/protocol/liquids.ts';
import {
  getAllLabwareDefinitionsByUri,
  type LabwareDefinitionsByUri,
} from '#definitions/protocol/load-commands.ts';
import {
  isLabwareItem,
  type LabwareStackItem,
  OFF_DECK,
  type StackItem,
  type StacksByLocation,
} from '#definitions/protocol/stacks.ts';
import { getLabwareStacksByLocation } from '#definitions/protocol/starting-stacks.ts';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';

/** A place with everything that stands there, topmost item first. */
export interface LocatedStack {
  slotName: string;
  stack: readonly StackItem[];
}

/** Identical labware beside the robot. */
export interface OffDeckLabwareGroup {
  /**
   * Equals the length of stackedItems, which includes the representative.
   */
  quantity: number;
  representativeItem: LabwareStackItem;
  stackedItems: LabwareStackItem[];
}

export interface StartingLabware {
  stacks: StacksByLocation;
  definitionsByURI: LabwareDefinitionsByUri;
  labwareByLiquidId: LiquidVolumesByLiquid;
  offDeckItems: OffDeckLabwareGroup[];
}

/** What a protocol needs where when it starts. */
export function useStartingLabware(analysis: ProtocolAnalysis): StartingLabware {
  // Recomputed when the analysis object changes identity, so callers should pass a stable
  // reference.
  return useMemo(() => {
    const { commands, labware, modules } = analysis;
    const stacks = getLabwareStacksByLocation(commands, labware, modules);
    const labwareByLiquidId = getLabwareLiquidVolumesByLiquid(commands);
    return {
      stacks,
      definitionsByURI: getAllLabwareDefinitionsByUri(commands),
      labwareByLiquidId,
      offDeckItems: groupIdenticalOffDeckLabware(stacks, labwareByLiquidId),
    };
  }, [analysis]);
}

/** Labware with liquids in it is never one of several: the user must know which is which. */
export function groupIdenticalOffDeckLabware(
  stacks: StacksByLocation,
  labwareByLiquidId: LiquidVolumesByLiquid,
): OffDeckLabwareGroup[] {
  const hasLiquid = ({ labwareId }: LabwareStackItem) =>
    Object.keys(getLiquidsByIdForLabware(labwareId, labwareByLiquidId)).length > 0;
  const groups: OffDeckLabwareGroup[] = [];
  // Off-deck stacks are flattened into one list and anything that isn't labware is dropped.
  // Without an off-deck entry the result is an empty array.
  for (const item of stacks[OFF_DECK]?.flat().filter(isLabwareItem) ?? []) {
    // Both sides are checked for liquid: a filled item neither joins a group nor lets later items
    // join its own. With a, b, c, d alike and liquid in b, the result is a group of 3 (a, c, d)
    // and one of 1 (b).
    const group = groups.find(
      ({ representativeItem: other }) =>
        other.definitionUri === item.definitionUri &&
        other.displayName === item.displayName &&
        other.lidDisplayName === item.lidDisplayName &&
        !hasLiquid(other) &&
        !hasLiquid(item),
    );
    if (group) {
      group.quantity += 1;
      group.stackedItems.push(item);
    } else {
      // The first item of a kind represents it, so groups keep the order in which their first
      // items appear.
      groups.push({ quantity: 1, representativeItem: item, stackedItems: [item] });
    }
  }
  return groups;
}
