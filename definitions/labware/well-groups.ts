import { isDeepEqual } from '#definitions/deep-equal.ts';
import { getLabwareBoundingBox } from '#definitions/geometry/labware-size.ts';
import type {
  CircularWell,
  LabwareBrand,
  LabwareDefinition,
  LabwareWell,
  LabwareWellGroupMetadata,
  RectangularWell,
} from './types.ts';

export type WellOutline =
  Pick<CircularWell, 'shape' | 'diameter'> | Pick<RectangularWell, 'shape' | 'xDimension' | 'yDimension'>;

/** A group of wells in measurements; null stands for values that differ from well to well. */
export interface WellGroupSummary {
  metadata: LabwareWellGroupMetadata;
  brand: LabwareBrand | null;
  /** 0 when all wells stand in one column. */
  xSpacing: number | null;
  ySpacing: number | null;
  /** From the edges of the labware to the centre of the group's first well. */
  xOffsetFromLeft: number;
  yOffsetFromBack: number;
  wellCount: number;
  depth: number | null;
  totalLiquidVolume: number | null;
  shape: WellOutline | null;
}

export function getWellGroupSummaries(definition: LabwareDefinition): WellGroupSummary[] {
  const { minX, maxY } = getLabwareBoundingBox(definition);
  return definition.groups.map(({ wells: names, metadata, brand = null }) => {
    const wells = names.map(name => definition.wells[name]).filter(well => well !== undefined);
    const [first = { x: 0, y: 0 }] = wells;
    return {
      metadata,
      brand,
      xSpacing: getUniformSpacing(wells, 'x'),
      ySpacing: getUniformSpacing(wells, 'y'),
      xOffsetFromLeft: roundToHundredths(first.x - minX),
      yOffsetFromBack: roundToHundredths(maxY - first.y),
      wellCount: names.length,
      depth: getUniformValue(wells.map(({ depth }) => depth)),
      totalLiquidVolume: getUniformValue(wells.map(({ totalLiquidVolume }) => totalLiquidVolume)),
      shape: getUniformValue(wells.map(getOutline)),
    };
  });
}

/** The value that all share, or null. */
export function getUniformValue<Value>(values: readonly Value[]): Value | null {
  const [first] = values;
  return first !== undefined && values.every(value => isDeepEqual(value, first)) ? first : null;
}

/** The distance between neighbouring columns ("x") or rows ("y"); 0 for a single one, null when uneven. */
export function getUniformSpacing(
  wells: readonly { x: number; y: number }[],
  axis: 'x' | 'y',
): number | null {
  const places = [...new Set(wells.map(well => well[axis]))];
  const distances = places.slice(1).map((place, index) => roundToHundredths(place - places[index]!));
  const [first = 0] = distances;
  return distances.every(distance => distance === first) ? Math.abs(first) : null;
}

export function roundToHundredths(value: number): number {
  return Number(value.toFixed(2));
}

function getOutline(well: LabwareWell): WellOutline {
  if (well.shape === 'circular') return { shape: well.shape, diameter: well.diameter };
  return { shape: well.shape, xDimension: well.xDimension, yDimension: well.yDimension };
}
