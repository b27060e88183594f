/*
 * Describes one microtiter plate as data and exports it in a list.
 */
import type { LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { GRID_OF_96, open } from '#definitions/labware/recipes/values.ts';

/**
 * The black lid among the Greiner recipes names this load name as a parent and as a stacking
 * offset, so renaming it here breaks that link. Heights add up as 3.5 + 10.9 = 14.4.
 */
const MICROTITER_PLATE: LabwareRecipe = {
  loadName: 'milliplex_r_96_well_microtiter_plate',
  versions: [
    {
      displayName: 'MILLIPLEX (R) 96-well Microtiter Plate',
      displayCategory: 'wellPlate',
      brand: { brand: 'MILLIPLEX', brandId: [] },
      format: 'irregular',
      quirks: [],
      dimensions: [127.76, 85.48, 14.4],
      grid: open({
        ...GRID_OF_96,
        x: 14.38,
        y: 74.24,
        z: 3.5,
        depth: 10.9,
        diameter: 6.96,
        totalLiquidVolume: 382,
      }),
      groups: [{ wellBottomShape: 'flat' }],
      stackingOffsetWithLabware: { quillmark_universal_flat_adapter_type_b: 3.3 },
    },
  ],
};

export const milliplex: LabwareRecipe[] = [MICROTITER_PLATE];
