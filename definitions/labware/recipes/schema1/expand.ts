import { orderWells, placeWells } from '#definitions/labware/recipes/well-grid.ts';
import type { LabwareDefinition1, LabwareWell1 } from '#definitions/labware/types.ts';
import type { LabwareRecipe1, LegacyGrid } from './recipe.ts';

/** Definitions of this format list their wells by name as text: A1, A10, A11, A2 and so on. */
export function expandLabware1({ metadata, grids }: LabwareRecipe1): LabwareDefinition1 {
  const placed = grids.map(grid => ({ record: expandWellRecord(grid), columns: placeWells(grid) }));
  const wells = placed.flatMap(({ record, columns }) =>
    columns.flat().map(({ name, x, y }): [string, LabwareWell1] => [name, { x, y, ...record }]),
  );
  wells.sort(([a], [b]) => (a < b ? -1 : 1));
  return {
    metadata,
    ordering: orderWells(placed.flatMap(({ columns }) => columns)),
    wells: Object.fromEntries(wells),
  };
}

function expandWellRecord(grid: LegacyGrid): Omit<LabwareWell1, 'x' | 'y'> {
  const { depth, height = depth ?? 0, diameter, totalLiquidVolume } = grid;
  return {
    ...(depth !== undefined && { depth }),
    ...(diameter !== undefined && { diameter }),
    height,
    length: grid.length ?? grid.diameter,
    ...(totalLiquidVolume !== undefined && { 'total-liquid-volume': totalLiquidVolume }),
    width: grid.width ?? grid.diameter,
    z: grid.z,
  };
}
