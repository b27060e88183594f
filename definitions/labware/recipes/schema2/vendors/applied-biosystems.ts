/*
 * Describes one 384 well plate in three versions: the full plate, then its inner well shape, then
 * the grip height and the offset for stacking it on itself.
 */
import type { LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { cone, GRID_OF_384, open, roundBottom } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';

/**
 * The well fills the plate above its base, 0.61 + 9.09 = 9.7. Inside, a straight shaft ends at
 * 5.77, a cone narrows from 3.17 to 1.4 at 0.34, and a rounded tip closes it; radius 0.89 and
 * height 0.34 give that tip a rim of about 1.4, so the cone and the tip must be changed together.
 */
const MICROAMP_PLATE_OF_384: LabwareRecipe = {
  loadName: 'appliedbiosystemsmicroamp_384_wellplate_40ul',
  versions: [
    {
      displayName: 'Applied Biosystems MicroAmp 384 Well Plate 40 µL',
      displayCategory: 'wellPlate',
      brand: {
        brand: 'Applied Biosystems MicroAmp',
        brandId: ['4309849', '4326270', '4343814'],
        links: linksTo('Applied Biosystems'),
      },
      format: '384Standard',
      quirks: [],
      dimensions: [127.8, 85.5, 9.7],
      grid: open({
        ...GRID_OF_384,
        x: 12.15,
        y: 76.5,
        z: 0.61,
        depth: 9.09,
        diameter: 3.17,
        totalLiquidVolume: 40,
      }),
      groups: [{ wellBottomShape: 'v' }],
    },
    {
      grid: { geometryDefinitionId: open('conicalWell') },
      innerLabwareGeometry: {
        conicalWell: [cone(3.17, 3.17, 9.09, 5.77), cone(3.17, 1.4, 5.77, 0.34), roundBottom(0.89, 0.34)],
      },
    },
    {
      gripHeightFromLabwareBottom: 7.45,
      stackingOffsetWithLabware: { appliedbiosystemsmicroamp_384_wellplate_40ul: 0.78 },
    },
  ],
};

export const appliedBiosystems: LabwareRecipe[] = [MICROAMP_PLATE_OF_384];
