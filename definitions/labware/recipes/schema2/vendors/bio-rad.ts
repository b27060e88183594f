/*
 * Describes a 384 well plate and a 96 well PCR plate, both with conical wells that end in a
 * rounded tip. The first entry of each is complete, and later ones add grip, inner shape and
 * stacking on its own kind. Well z and depth add up to the plate height, which has to hold again
 * after a later version changes either.
 */
import type { LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { cone, GRID_OF_96, GRID_OF_384, open, roundBottom } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';

/**
 * The inner shape starts at the grid's own depth and diameter, 9.35 and 3.1, so no later version
 * has to correct the grid. The last version adds only the offset for the plate on itself, keyed by
 * its own load name.
 */
const PLATE_OF_384: LabwareRecipe = {
  loadName: 'biorad_384_wellplate_50ul',
  versions: [
    {
      displayName: 'Bio-Rad 384 Well Plate 50 µL',
      displayCategory: 'wellPlate',
      brand: {
        brand: 'Bio-Rad',
        brandId: ['HSP3xxx', 'HSP3801', 'HSP3805', 'HSP3901', 'HSP3905', 'HSR4xxx', 'HSR4801', 'HSR4805'],
        links: linksTo('Bio-Rad'),
      },
      format: '384Standard',
      quirks: [],
      dimensions: [127.76, 85.48, 10.4],
      grid: open({
        ...GRID_OF_384,
        x: 12.13,
        y: 76.49,
        z: 1.05,
        depth: 9.35,
        diameter: 3.1,
        totalLiquidVolume: 50,
      }),
      groups: [{ wellBottomShape: 'v' }],
    },
    { gripForce: 15, gripHeightFromLabwareBottom: 9.3 },
    {
      grid: { geometryDefinitionId: open('conicalWell') },
      innerLabwareGeometry: {
        conicalWell: [cone(3.1, 3, 9.35, 5.35), cone(3, 1.46, 5.35, 0.35), roundBottom(0.94, 0.35)],
      },
    },
    { stackingOffsetWithLabware: { biorad_384_wellplate_50ul: 1.95 } },
  ],
};

/**
 * The inner shape of the third version is 14.57 deep and 5.44 wide at the top, and the fifth
 * version brings the grid to the same figures. Raising z from 1.25 to 1.49 makes up for the
 * smaller depth: 1.49 + 14.57 = 16.06, the plate height. Four cone sections share their diameters
 * where they meet, and the tip of radius 1.42 and height 1.21 has a rim of about 2.81 to fit the
 * last.
 */
const PCR_PLATE_OF_96: LabwareRecipe = {
  loadName: 'biorad_96_wellplate_200ul_pcr',
  versions: [
    {
      displayName: 'Bio-Rad 96 Well Plate 200 µL PCR',
      displayCategory: 'wellPlate',
      brand: { brand: 'Bio-Rad', brandId: ['hsp9601'], links: linksTo('Bio-Rad') },
      format: '96Standard',
      isMagneticModuleCompatible: true,
      magneticModuleEngageHeight: 18,
      dimensions: [127.76, 85.48, 16.06],
      grid: {
        ...GRID_OF_96,
        x: 14.38,
        y: 74.24,
        z: 1.25,
        depth: 14.81,
        diameter: 5.46,
        totalLiquidVolume: 200,
      },
      groups: [{ wellBottomShape: 'v' }],
    },
    {
      gripForce: 15,
      gripHeightFromLabwareBottom: 10.14,
      stackingOffsetWithLabware: { quillmark_96_well_aluminum_block: 15.41, quillmark_96_pcr_adapter: 10.16 },
      stackingOffsetWithModule: { thermocyclerModuleV2: 10.75, magneticBlockV1: 3.87 },
    },
    {
      grid: { geometryDefinitionId: open('conicalWell') },
      innerLabwareGeometry: {
        conicalWell: [
          cone(5.44, 5.44, 14.57, 10.14),
          cone(5.44, 4.98, 10.14, 8.58),
          cone(4.98, 3, 8.58, 1.87),
          cone(3, 2.81, 1.87, 1.21),
          roundBottom(1.42, 1.21),
        ],
      },
    },
    { stackingOffsetWithLabware: { biorad_96_wellplate_200ul_pcr: 3.32 } },
    { grid: open({ z: 1.49, depth: 14.57, diameter: 5.44 }) },
  ],
};

export const bioRad: LabwareRecipe[] = [PLATE_OF_384, PCR_PLATE_OF_96];
