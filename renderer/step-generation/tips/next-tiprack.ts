/*
 * Searches the racks on the deck for the one that gives a pipette its next tips, and counts the
 * racks that were passed over. Racks go through filters in turn: a reachable slot, no lid, the
 * wanted definition and, for 96 channels, an adapter that suits the nozzle layout. Those left are
 * asked for a well in slot order, and the first whose well passes both the movement and the pickup
 * check is taken. The counts let a caller tell the user why nothing was found.
 */
import { isLidDefinition } from '#definitions/labware/properties.ts';
import { getLabwareDefIsStandard } from '#definitions/labware/uri.ts';
import { NOZZLE_LAYOUT_ALL, type NozzleLayout } from '#definitions/pipettes/nozzle-layouts.ts';
import { OFF_DECK } from '#definitions/protocol/stacks.ts';
import { COLUMN_4_SLOTS, getLabwareSlot } from '../robot-state/stacks.ts';
import type { InvariantContext, RobotState } from '../robot-state/types.ts';
import { getPipetteMovementSafety } from '../safety/movement.ts';
import { getTipPickupSafety } from '../safety/tip-pickup.ts';
import { getNextTip } from './next-tip.ts';

const UNREACHABLE_SLOTS: readonly string[] = [OFF_DECK, 'gripperWasteChute', ...COLUMN_4_SLOTS];
const TIPRACK_ADAPTER_LOAD_NAME = 'quillmark_zevo_96_tiprack_adapter';

export interface NextTip {
  tiprackId: string;
  well: string;
}

export interface NextTiprack {
  nextTiprack: NextTip | null;
  tipracks: {
    /**
     * Counted after racks with lids are taken out, so `excludedByLid` is no part of it, while
     * `excludedBy96Channel` is.
     */
    totalTipracks: number;
    /** Racks that need an adapter, or must not have one. */
    excludedBy96Channel: number;
    excludedByLid: number;
    /** Those that the pipette may use, in the order in which it does. */
    filteredSortedTiprackIds: string[];
  };
}

/** Where the pipette finds its next tips among all racks of a kind. */
export function getNextTiprack(
  pipetteId: string,
  tiprackDefURI: string,
  invariantContext: InvariantContext,
  robotState: RobotState,
  primaryNozzle: string | undefined,
  nozzles: NozzleLayout = NOZZLE_LAYOUT_ALL,
): NextTiprack {
  const pipette = invariantContext.pipetteEntities[pipetteId];
  if (!pipette) throw new Error(`cannot getNextTiprack, no pipette entity for pipette "${pipetteId}"`);
  const { channels } = pipette.spec;
  const { labwareEntities } = invariantContext;

  // Labware without an entity is dropped here, which is what permits the `!` on the entity lookups
  // below.
  const reachable = Object.keys(robotState.labware)
    .filter(id => labwareEntities[id] && !UNREACHABLE_SLOTS.includes(getLabwareSlot(id, robotState.labware)))
    .toSorted((a, b) => getSlotNumber(a, robotState) - getSlotNumber(b, robotState));
  const racksWithLid = reachable.filter(
    id => labwareEntities[id]!.def.parameters.isTiprack && hasLid(id, invariantContext, robotState),
  );
  const candidates = reachable.filter(
    id => labwareEntities[id]!.labwareDefURI === tiprackDefURI && !racksWithLid.includes(id),
  );
  // The full layout of 96 channels needs the adapter and other layouts must be without it. With
  // three candidates, one of them on an adapter, the full layout keeps 1 and excludes 2.
  const usable = candidates.filter(
    id =>
      channels !== 96 ||
      isOnTiprackAdapter(id, invariantContext, robotState) === (nozzles === NOZZLE_LAYOUT_ALL),
  );

  // Tries one well per rack: if the one from `getNextTip` fails a check, the whole rack is passed
  // over.
  const findTip = (tiprackId: string): NextTip | null => {
    const query = { pipetteId, invariantContext, robotState, primaryNozzle };
    const well = getNextTip({ ...query, tiprackId, nozzles });
    if (well === null) return null;
    const movement = getPipetteMovementSafety({
      ...query,
      labwareId: tiprackId,
      wellTargetName: well,
      primaryNozzle: primaryNozzle ?? 'A1',
      nozzleConfiguration: nozzles,
    });
    const pickup = getTipPickupSafety({
      tipState: robotState.tipState.tipracks[tiprackId]!,
      primaryNozzle,
      channels,
      nozzleConfiguration: nozzles,
      wellName: well,
      tiprackDef: labwareEntities[tiprackId]!.def,
    });
    return movement.isSafe && pickup.isSafe && pickup.isComplete ? { tiprackId, well } : null;
  };

  let nextTiprack: NextTip | null = null;
  for (const tiprackId of usable) {
    nextTiprack = findTip(tiprackId);
    if (nextTiprack) break;
  }
  return {
    nextTiprack,
    tipracks: {
      totalTipracks: candidates.length,
      excludedBy96Channel: candidates.length - usable.length,
      excludedByLid: racksWithLid.length,
      filteredSortedTiprackIds: usable,
    },
  };
}

/** The newer robot's slots have no numbers: there the order is that of loading. */
function getSlotNumber(labwareId: string, { labware }: RobotState): number {
  // Numbers are compared as such, so slot 2 comes before slot 10. A name like "D3" parses to NaN,
  // which a sort can't order; as 0 all such slots are equal, and the stable sort keeps them as
  // they were.
  return Number.parseInt(getLabwareSlot(labwareId, labware), 10) || 0;
}

function hasLid(labwareId: string, { labwareEntities }: InvariantContext, { labware }: RobotState): boolean {
  // The second entry of a stack is what the labware stands on directly, so a lid counts for the
  // rack right beneath it and not for racks further down.
  return Object.entries(labware).some(
    ([id, { stack }]) =>
      stack[1] === labwareId && labwareEntities[id] !== undefined && isLidDefinition(labwareEntities[id].def),
  );
}

function isOnTiprackAdapter(
  tiprackId: string,
  { labwareEntities }: InvariantContext,
  { labware }: RobotState,
): boolean {
  const below = labwareEntities[labware[tiprackId]!.stack[1]!]?.def;
  // The definition must be a standard one too: a custom adapter with the same load name doesn't
  // count.
  return getLabwareDefIsStandard(below) && below?.parameters.loadName === TIPRACK_ADAPTER_LOAD_NAME;
}
