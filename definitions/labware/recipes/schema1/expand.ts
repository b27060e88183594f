/*
 * Expands a schema 1 recipe by placing each grid on its own, then merging the wells of all grids
 * into one object sorted by name, while the ordering is made from the columns as placed.
 */
import { orderWells, placeWells } from '#definitions/labware/recipes/well-grid.ts';
import type { LabwareDefinition1, LabwareWell1 } from '#definitions/labware/types.ts';
import type { LabwareRecipe1, LegacyGrid } from './recipe.ts';

/** Definitions of this format list wells by name as text (A1, A10, A11, A2 …), and a well's members too. */
export function expandLabware1({ metadata, grids }: LabwareRecipe1): LabwareDefinition1 {
  const placed = grids.map(grid => ({
    z: grid.z,
    record: expandWellRecord(grid),
    columns: placeWells(grid),
  }));
  const wells = placed.flatMap(({ z, record, columns }) =>
    columns.flat().map(({ name, x, y }): [string, LabwareWell1] => [name, { ...record, x, y, z }]),
  );
  // The sort has to come before Object.fromEntries, which keeps the order of its entries.
  wells.sort(([a], [b]) => (a < b ? -1 : 1));
  return {
    metadata,
    ordering: orderWells(placed.flatMap(({ columns }) => columns)),
    wells: Object.fromEntries(wells),
  };
}

function expandWellRecord(grid: LegacyGrid): Omit<LabwareWell1, 'x' | 'y' | 'z'> {
  // Without a depth, the height falls back to 0 and depth itself is left out. A round well of
  // diameter 9 gets length 9 and width 9.
  const { depth, height = depth ?? 0, diameter, totalLiquidVolume } = grid;
  return {
    ...(depth !== undefined && { depth }),
    ...(diameter !== undefined && { diameter }),
    height,
    length: grid.length ?? grid.diameter,
    ...(totalLiquidVolume !== undefined && { 'total-liquid-volume': totalLiquidVolume }),
    width: grid.width ?? grid.diameter,
  };
}
