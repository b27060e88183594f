import { PARTIAL_COLUMN_NOZZLE_COUNTS } from '#core/helpers/nozzles.ts';
import { getWellNamePerMultiTip } from '#definitions/labware/multi-tip-wells.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getLabwareDefURI } from '#definitions/labware/uri.ts';
import { logError, warn } from '#definitions/log.ts';
import {
  NOZZLE_LAYOUT_ALL,
  NOZZLE_LAYOUT_COLUMN,
  NOZZLE_LAYOUT_PARTIAL_COLUMN,
  NOZZLE_LAYOUT_ROW,
  NOZZLE_LAYOUT_SINGLE,
  NOZZLE_ROWS,
  type NozzleLayout,
} from '#definitions/pipettes/nozzle-layouts.ts';
import type { PipetteV2Specs } from '#definitions/pipettes/types.ts';
import type { PipetteState } from '../robot-state/types.ts';

type Nozzles = Pick<PipetteState, 'nozzles' | 'primaryNozzle' | 'backLeftNozzle'>;
type Channels = Pick<PipetteV2Specs, 'channels'>;

/** How many channels work. */
export function getActiveChannelCount({
  pipetteSpec,
  nozzles,
  primaryNozzle,
  backLeftNozzle,
}: Nozzles & { pipetteSpec: Channels }): number {
  switch (nozzles) {
    case NOZZLE_LAYOUT_SINGLE:
      return 1;
    case NOZZLE_LAYOUT_COLUMN:
      return 8;
    case NOZZLE_LAYOUT_ROW:
      return 12;
    case NOZZLE_LAYOUT_PARTIAL_COLUMN:
      return PARTIAL_COLUMN_NOZZLE_COUNTS[backLeftNozzle ?? primaryNozzle ?? ''] ?? pipetteSpec.channels;
    default:
      return pipetteSpec.channels;
  }
}

export function getEffectiveNozzleStyle(
  nozzles: NozzleLayout | undefined,
  { channels }: Channels,
): NozzleLayout {
  if (nozzles) return nozzles;
  if (channels === 1) return NOZZLE_LAYOUT_SINGLE;
  return channels === 96 ? NOZZLE_LAYOUT_ALL : NOZZLE_LAYOUT_COLUMN;
}

interface WellsForTips {
  wellsForTips: readonly string[];
  allWellsShared: boolean;
}

/** Protocols go to the same wells again and again, and finding them takes longer than all the rest. */
const knownWells = new WeakMap<LabwareDefinition, Map<string, WellsForTips>>();

/** The well under each tip, where the first tip is in the given one. Wells repeat where tips share them. */
export function getWellsForTips(
  activeChannels: number,
  definition: LabwareDefinition,
  firstWell: string,
): WellsForTips {
  const known = knownWells.get(definition) ?? new Map<string, WellsForTips>();
  knownWells.set(definition, known);
  const key = `${activeChannels} ${firstWell}`;
  const wells = known.get(key) ?? assignWells(activeChannels, definition, firstWell);
  known.set(key, wells);
  return wells;
}

function assignWells(activeChannels: number, definition: LabwareDefinition, firstWell: string): WellsForTips {
  const wells = findWells(activeChannels, definition, firstWell);
  if (!wells?.length) {
    const uri = getLabwareDefURI(definition);
    warn(
      `For labware def (URI ${uri}), with primary well ${firstWell}, no wells are accessible by 8-channel's 1st tip`,
    );
    return { wellsForTips: [], allWellsShared: false };
  }
  // Fewer wells than tips: a reservoir, whose wells take the tips of a whole column each.
  const wellsForTips = Array.from(
    { length: activeChannels },
    (_, tip) => wells[Math.floor((tip * wells.length) / activeChannels)]!,
  );
  return { wellsForTips, allWellsShared: wellsForTips.every(well => well === wells[0]) };
}

function findWells(
  activeChannels: number,
  definition: LabwareDefinition,
  firstWell: string,
): string[] | null {
  const isInLongWell = definition.ordering.some(([well, next]) => well === firstWell && next === undefined);
  return activeChannels === 1 || (activeChannels < NOZZLE_ROWS.length && isInLongWell)
    ? [firstWell]
    : getWellNamePerMultiTip(definition, firstWell, activeChannels);
}

/**
 * Commands name the well of the primary nozzle. For a part of a column that may be its front nozzle: then the
 * first tip stands further back.
 */
export function getFirstTipWell(
  definition: LabwareDefinition,
  wellName: string,
  activeChannels: number,
  { nozzles, backLeftNozzle, primaryNozzle }: Nozzles,
): string {
  if (nozzles !== NOZZLE_LAYOUT_PARTIAL_COLUMN || !backLeftNozzle || backLeftNozzle === primaryNozzle) {
    return wellName;
  }
  const column = definition.ordering.find(wells => wells.includes(wellName));
  if (column === undefined || column.length === 1) return wellName;
  const wellsBetweenTips = Math.max(1, Math.floor(column.length / NOZZLE_ROWS.length));
  return column[Math.max(0, column.indexOf(wellName) - (activeChannels - 1) * wellsBetweenTips)]!;
}

/** The wells of a rack from which tips are taken, or into which they are put back. */
export function getTipWells(
  definition: LabwareDefinition,
  wellName: string,
  pipetteSpec: Channels,
  pipette: Nozzles,
): string[] {
  const { ordering } = definition;
  const column = ordering.find(wells => wells.includes(wellName));
  if (column === undefined) {
    logError(`Invalid primary well for tip pickup: ${wellName}`);
    return [];
  }
  switch (getEffectiveNozzleStyle(pipette.nozzles, pipetteSpec)) {
    case NOZZLE_LAYOUT_SINGLE:
      return [wellName];
    case NOZZLE_LAYOUT_COLUMN:
      return column;
    case NOZZLE_LAYOUT_ROW:
      return ordering.flatMap(wells => wells[column.indexOf(wellName)] ?? []);
    case NOZZLE_LAYOUT_PARTIAL_COLUMN: {
      const count = getActiveChannelCount({ pipetteSpec, ...pipette });
      const first = column.indexOf(getFirstTipWell(definition, wellName, count, pipette));
      const start = Math.max(0, Math.min(first, column.length - count));
      return column.slice(start, start + count);
    }
    default:
      if (pipetteSpec.channels === 1) return [wellName];
      return pipetteSpec.channels === 96 ? ordering.flat() : column;
  }
}
