import { warn } from '#definitions/log.ts';
import { hasLabwareQuirk } from './properties.ts';
import type { LabwareDefinition, LabwareWell } from './types.ts';
import { parseWellName } from './well-names.ts';

/** Distance between neighbouring nozzles of every multi-channel pipette. */
const TIP_PITCH = 9;
const TIPS_IN_COLUMN = 8;
const TIPS_IN_ROW = 12;

/**
 * The wells that a pipette's tips enter when its first tip, the back left one, is at the given well.
 * Wells repeat where several tips share one. Null when the well doesn't exist or a tip misses all wells.
 */
export function getWellNamePerMultiTip(
  definition: LabwareDefinition,
  wellName: string,
  channels: number,
): string[] | null {
  const { namespace, parameters, ordering, wells } = definition;
  if (wells[wellName] === undefined) {
    warn(
      `well "${wellName}" does not exist in labware ${namespace}/${parameters.loadName}, cannot getWellNamePerMultiTip`,
    );
    return null;
  }
  const isReached = toNozzleGridTest(definition, wellName);
  const inOrder = ordering.flat();
  switch (channels) {
    case 8:
      return getWellsUnderColumn(definition, wellName);
    case 12: {
      const row = ordering.find(column => column.includes(wellName))?.indexOf(wellName) ?? -1;
      return ordering.flatMap(column => column[row] ?? []).filter(isReached);
    }
    case 1:
    case 96:
      return inOrder.filter(isReached);
    default: {
      const start = inOrder.indexOf(wellName);
      const reach = is384WellLabware(definition) ? 2 * channels : channels;
      return inOrder.slice(start, start + reach).filter(isReached);
    }
  }
}

/** For every well in the order of the definition, what a column of nozzles reaches with its first tip there. */
export function getAllColumnWellSets(definition: LabwareDefinition): string[][] {
  return Object.keys(definition.wells)
    .map(name => getWellsUnderColumn(definition, name))
    .filter(wells => wells !== null);
}

/** The same for a row of nozzles. */
export function getAllRowWellSets(definition: LabwareDefinition): string[][] {
  return Object.keys(definition.wells)
    .map(name => getWellsUnderRow(definition, name))
    .filter(wells => wells !== null);
}

function getWellsUnderColumn(definition: LabwareDefinition, wellName: string): string[] | null {
  const { x, y } = definition.wells[wellName]!;
  const back = hasLabwareQuirk(definition, 'centerMultichannelOnWells') ? y + toHalfSpan(TIPS_IN_COLUMN) : y;
  return findWells(
    definition,
    toTips(TIPS_IN_COLUMN, distance => ({ x, y: back - distance })),
  );
}

function getWellsUnderRow(definition: LabwareDefinition, wellName: string): string[] | null {
  const { x, y } = definition.wells[wellName]!;
  // The quirk centres the tips on a well that is as long as the whole row, not on one well of many.
  const isCentered =
    hasLabwareQuirk(definition, 'centerMultichannelOnWells') && definition.ordering.length === 1;
  const left = isCentered ? x - toHalfSpan(TIPS_IN_ROW) : x;
  return findWells(
    definition,
    toTips(TIPS_IN_ROW, distance => ({ x: left + distance, y })),
  );
}

function toHalfSpan(tips: number): number {
  return ((tips - 1) * TIP_PITCH) / 2;
}

interface Tip {
  x: number;
  y: number;
}

function toTips(count: number, place: (distance: number) => Tip): Tip[] {
  return Array.from({ length: count }, (_, index) => place(index * TIP_PITCH));
}

function findWells({ wells }: LabwareDefinition, tips: Tip[]): string[] | null {
  const names = Object.keys(wells);
  const found: string[] = [];
  for (const tip of tips) {
    const name = names.find(candidate => isOverWell(wells[candidate]!, tip));
    if (name === undefined) return null;
    found.push(name);
  }
  return found;
}

function isOverWell(well: LabwareWell, tip: Tip): boolean {
  const x = Math.abs(tip.x - well.x);
  const y = Math.abs(tip.y - well.y);
  return well.shape === 'circular'
    ? Math.hypot(x, y) <= well.diameter / 2
    : x <= well.xDimension / 2 && y <= well.yDimension / 2;
}

function is384WellLabware({ wells }: LabwareDefinition): boolean {
  return Object.keys(wells).length === 384;
}

/** Nozzles stand twice as far apart as the wells of a 384-well plate and reach every other row and column. */
function toNozzleGridTest(definition: LabwareDefinition, wellName: string): (name: string) => boolean {
  const first = parseWellName(wellName);
  if (!is384WellLabware(definition) || !first) return () => true;
  return name => {
    const well = parseWellName(name);
    return well !== null && (well.row - first.row) % 2 === 0 && (well.column - first.column) % 2 === 0;
  };
}
