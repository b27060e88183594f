import { warn } from '#definitions/log.ts';
import { NOZZLE_PITCH, NOZZLE_ROWS } from '#definitions/pipettes/nozzle-layouts.ts';
import { hasLabwareQuirk } from './properties.ts';
import type { LabwareDefinition, LabwareWell } from './types.ts';
import { parseWellName } from './well-names.ts';

const TIPS_IN_COLUMN = NOZZLE_ROWS.length;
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
  const well = wells[wellName];
  if (!well) {
    warn(
      `well "${wellName}" does not exist in labware ${namespace}/${parameters.loadName}, cannot getWellNamePerMultiTip`,
    );
    return null;
  }
  const isReached = toNozzleGridTest(definition, wellName);
  const inOrder = ordering.flat();
  switch (channels) {
    case 8:
      return findWells(Object.entries(wells), getTipsOfColumn(definition, well));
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
  return getAllWellSets(definition, getTipsOfColumn);
}

/** The same for a row of nozzles. */
export function getAllRowWellSets(definition: LabwareDefinition): string[][] {
  return getAllWellSets(definition, getTipsOfRow);
}

interface Tip {
  x: number;
  y: number;
}

type PlaceTips = (definition: LabwareDefinition, firstWell: LabwareWell) => Tip[];

function getAllWellSets(definition: LabwareDefinition, placeTips: PlaceTips): string[][] {
  const wells = Object.entries(definition.wells);
  return wells
    .map(([, well]) => findWells(wells, placeTips(definition, well)))
    .filter(wellSet => wellSet !== null);
}

function getTipsOfColumn(definition: LabwareDefinition, { x, y }: LabwareWell): Tip[] {
  const isCentered = hasLabwareQuirk(definition, 'centerMultichannelOnWells');
  const back = isCentered ? y + toHalfSpan(TIPS_IN_COLUMN) : y;
  return Array.from({ length: TIPS_IN_COLUMN }, (_, tip) => ({ x, y: back - tip * NOZZLE_PITCH }));
}

function getTipsOfRow(definition: LabwareDefinition, { x, y }: LabwareWell): Tip[] {
  // The quirk centres the tips on a well that is as long as the whole row, not on one well of many.
  const isCentered =
    hasLabwareQuirk(definition, 'centerMultichannelOnWells') && definition.ordering.length === 1;
  const left = isCentered ? x - toHalfSpan(TIPS_IN_ROW) : x;
  return Array.from({ length: TIPS_IN_ROW }, (_, tip) => ({ x: left + tip * NOZZLE_PITCH, y }));
}

function toHalfSpan(tips: number): number {
  return ((tips - 1) * NOZZLE_PITCH) / 2;
}

function findWells(wells: [string, LabwareWell][], tips: Tip[]): string[] | null {
  const found: string[] = [];
  for (const tip of tips) {
    const entry = wells.find(([, well]) => isOverWell(well, tip));
    if (!entry) return null;
    found.push(entry[0]);
  }
  return found;
}

/** From a tip's centre, in millimetres: a tip that is nearer hits the wall. */
const WALL_DISTANCE = 1;

/** Whether the tip enters the well without touching its wall. */
function isOverWell(well: LabwareWell, tip: Tip): boolean {
  const x = Math.abs(tip.x - well.x);
  const y = Math.abs(tip.y - well.y);
  return well.shape === 'circular'
    ? Math.hypot(x, y) <= reach(well.diameter)
    : x <= reach(well.xDimension) && y <= reach(well.yDimension);
}

function reach(dimension: number): number {
  return dimension / 2 - WALL_DISTANCE;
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
