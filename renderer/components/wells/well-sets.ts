import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { makeWellSetHelpers, type PipetteNozzleDetails } from '#definitions/labware/well-sets.ts';
import type { WellGroup } from '../labware/well-types.ts';

/** One instance for all: it remembers the well sets of every labware that it met. */
export const { getWellSetForMultichannel } = makeWellSetHelpers();

export interface Pipette {
  channels: number;
  pipetteNozzleDetails?: PipetteNozzleDetails;
}

export function wellsToSelection(names: readonly string[]): WellGroup {
  return Object.fromEntries(names.map(name => [name, null]));
}

/** Pipettes for which the user picks where the first nozzle goes; the others follow. */
export function picksWellSets({ channels }: Pipette): boolean {
  return channels === 8 || channels === 96;
}

/**
 * The well that stands for all that the pipette reaches together with the given one. Null when the nozzles
 * don't fit there.
 */
export function getPrimaryWell(
  labwareDef: LabwareDefinition,
  wellName: string,
  pipette: Pipette,
): string | null {
  const wellSet = getWellSetForMultichannel({ labwareDef, wellName, ...pipette });
  if (!wellSet?.length) return null;
  // A part of a column is counted from the front: its set ends at the well to which it belongs.
  return isPartialColumn(pipette) ? wellName : wellSet[0]!;
}

/** All wells that the pipette reaches from the primary ones. */
export function expandPrimaryWells(
  labwareDef: LabwareDefinition,
  primaryWells: WellGroup,
  pipette: Pipette,
): WellGroup {
  if (!picksWellSets(pipette)) return primaryWells;
  return wellsToSelection(
    Object.keys(primaryWells).flatMap(
      wellName => getWellSetForMultichannel({ labwareDef, wellName, ...pipette }) ?? [],
    ),
  );
}

/** Where the pipette would go for the wells under the user's finger. */
export function toPrimaryWells(
  labwareDef: LabwareDefinition,
  wells: WellGroup,
  pipette: Pipette,
  allowSeveral: boolean,
): WellGroup {
  const names = Object.keys(wells);
  if (!picksWellSets(pipette)) return wellsToSelection(allowSeveral ? names : names.slice(0, 1));
  const primaryWells = names.flatMap(name => getPrimaryWell(labwareDef, name, pipette) ?? []);
  return wellsToSelection(allowSeveral ? primaryWells : primaryWells.slice(-1));
}

function isPartialColumn({ channels, pipetteNozzleDetails }: Pipette): boolean {
  if (channels !== 8 || !pipetteNozzleDetails) return false;
  const { nozzleConfig, activeNozzleCount } = pipetteNozzleDetails;
  return nozzleConfig !== 'single' && activeNozzleCount < 8;
}
