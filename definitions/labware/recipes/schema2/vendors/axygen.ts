/*
 * Describes a single-well reservoir and a 96 well plate. Both start from a full entry and gain
 * their inner well shape in the second version; the reservoir has a third that adjusts its outer
 * size and grid.
 */
import type { LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { box, cone, GRID_OF_96, open, roundBottom } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';

/**
 * The third version makes the reservoir 0.1 taller and raises z by as much, so the depth of 12.42
 * still reaches the top: 6.73 + 12.42 = 19.15. Its well size becomes that of the inner shape's
 * top, 106.8 by 70.5, and y stays half the outer width, 85.48 / 2 = 42.74.
 */
const RESERVOIR_90_ML: LabwareRecipe = {
  loadName: 'axygen_1_reservoir_90ml',
  versions: [
    {
      displayName: 'Axygen 1 Well Reservoir 90 mL',
      displayCategory: 'reservoir',
      displayVolumeUnits: 'mL',
      brand: { brand: 'Axygen', brandId: ['RES-SW1-LP'], links: linksTo('Axygen') },
      format: 'trough',
      quirks: ['centerMultichannelOnWells', 'touchTipDisabled'],
      dimensions: [127.76, 85.47, 19.05],
      grid: {
        names: 'A1',
        x: 63.88,
        y: 42.735,
        z: 6.63,
        depth: 12.42,
        xDimension: 106.76,
        yDimension: 70.52,
        totalLiquidVolume: 90_000,
      },
      groups: [{ wellBottomShape: 'flat' }],
    },
    {
      grid: { geometryDefinitionId: 'cuboidalWell' },
      innerLabwareGeometry: { cuboidalWell: [box([106.8, 70.5], [106.4, 70], 12.42, 0)] },
    },
    {
      dimensions: [127.76, 85.48, 19.15],
      grid: { xDimension: 106.8, yDimension: 70.5, y: 42.74, z: 6.73 },
    },
  ],
};

/**
 * The second version replaces the magnetic block offset, 47.85 before and 1.94 after, and lets
 * plates stack two high. In the inner shape the cone narrows from 8.18 to 0.723 between 3.89 and
 * 0.15, where it meets a tip of radius 0.511 whose rim is equally wide.
 */
const PLATE_OF_96: LabwareRecipe = {
  loadName: 'axygen_96_wellplate_500ul',
  versions: [
    {
      displayName: 'Axygen 96 Well Plate 500 µL',
      displayCategory: 'wellPlate',
      brand: { brand: 'Axygen', brandId: ['P-96-450V-C-S'] },
      format: '96Standard',
      quirks: [],
      dimensions: [127.64, 85.34, 14.35],
      grid: open({
        ...GRID_OF_96,
        x: 14.32,
        y: 74.17,
        z: 1.92,
        depth: 12.43,
        diameter: 8.5,
        totalLiquidVolume: 500,
      }),
      groups: [{ wellBottomShape: 'v' }],
      stackingOffsetWithLabware: { quillmark_universal_flat_adapter: 8.25, millipore_24_ball_magnet: 4.85 },
      stackingOffsetWithModule: { magneticBlockV1: 47.85 },
    },
    {
      stackingOffsetWithModule: { magneticBlockV1: 1.94 },
      stackLimit: 2,
      grid: { geometryDefinitionId: open('conicalWell') },
      innerLabwareGeometry: {
        conicalWell: [cone(8.5, 8.18, 12.43, 3.89), cone(8.18, 0.723, 3.89, 0.15), roundBottom(0.511, 0.15)],
      },
    },
  ],
};

export const axygen: LabwareRecipe[] = [RESERVOIR_90_ML, PLATE_OF_96];
