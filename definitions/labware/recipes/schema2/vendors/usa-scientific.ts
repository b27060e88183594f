/*
 * Describes a tip rack, a 12-well reservoir and a deep well plate as version lists, where later
 * entries hold just the changes. The reservoir's versions build their well bottoms through a
 * helper, which runs while the module loads.
 */
import type { LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { box, GRID_OF_96, open } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';
import type { WellSection } from '#definitions/labware/types.ts';

/**
 * The tip length appears twice, as tipLength and as the grid's depth, and the two have to stay
 * equal. The tips' lower ends sit at 12.97, so their tops reach 12.97 + 50.93 = 63.9, the height
 * of the rack.
 */
const TIP_RACK: LabwareRecipe = {
  loadName: 'tipone_96_tiprack_200ul',
  versions: [
    {
      displayName: 'TipOne 96 Tip Rack 200 µL',
      displayCategory: 'tipRack',
      brand: { brand: 'TipOne', brandId: ['1111-0200'], links: linksTo('TipOne') },
      format: '96Standard',
      isTiprack: true,
      tipLength: 50.93,
      tipOverlap: 6.1,
      dimensions: [127.76, 85.48, 63.9],
      grid: open({
        ...GRID_OF_96,
        x: 14.38,
        y: 74.24,
        z: 12.97,
        depth: 50.93,
        diameter: 3.5,
        totalLiquidVolume: 200,
      }),
    },
  ],
};

/**
 * The helper is called above its own text, which works because function declarations are hoisted;
 * a const arrow function there would fail on load. The box has to end at height 4, where the
 * hollows begin. The third version makes the heights agree, 2.45 + 41.75 = 44.2, and the fourth
 * evens out the row: at a pitch of 9 it runs from 14.38 to 113.38, with 14.38 left on the right.
 */
const RESERVOIR: LabwareRecipe = {
  loadName: 'usascientific_12_reservoir_22ml',
  versions: [
    {
      displayName: 'USA Scientific 12 Well Reservoir 22 mL',
      displayCategory: 'reservoir',
      displayVolumeUnits: 'mL',
      brand: { brand: 'USA Scientific', brandId: ['1061-8150'], links: linksTo('USA Scientific') },
      format: 'trough',
      quirks: ['centerMultichannelOnWells', 'touchTipDisabled'],
      dimensions: [127.76, 85.8, 44.45],
      grid: {
        names: 'A1:A12',
        x: 13.94,
        y: 42.9,
        columnPitch: 9.09,
        z: 2.29,
        depth: 42.16,
        xDimension: 8.33,
        yDimension: 71.88,
        totalLiquidVolume: 22_000,
      },
      groups: [{ wellBottomShape: 'v' }],
    },
    {
      grid: { depth: 41.75, geometryDefinitionId: 'cuboidalWell' },
      innerLabwareGeometry: {
        cuboidalWell: [
          box([8.34, 71.85], [7.9, 71.75], 41.75, 4),
          ...rowOfHollows({ length: 7.9, width: 7.9, diameter: 1.68, radiusOfCurvature: 1.5362 }),
        ],
      },
    },
    {
      dimensions: [127.76, 85.8, 44.2],
      grid: { z: 2.45 },
      innerLabwareGeometry: {
        cuboidalWell: [
          box([8.317, 71.88], [8.139, 71.75], 41.75, 4),
          ...rowOfHollows({ length: 8.1, width: 8.75, diameter: 1.06, radiusOfCurvature: 0.687 }),
        ],
      },
    },
    { dimensions: [127.76, 85.47, 44.2], grid: { x: 14.38, y: 42.71, columnPitch: 9, xDimension: 8.317 } },
    { quirks: ['centerMultichannelOnWells', 'touchTipDisabled', 'offsetPipetteFor96GridSubwells'] },
  ],
};

/** The bottom of a well: eight hollows side by side, square above, round below. */
function rowOfHollows(hollow: {
  /**
   * Runs along x, across the narrow side of the well.
   */
  length: number;
  /**
   * Size of one hollow along y, where the eight lie in a row: 8 × 8.75 = 70 fits into a floor
   * 71.75 long.
   */
  width: number;
  /**
   * Width of the circle at height 0.25, where the tapering part meets the round one.
   */
  diameter: number;
  /**
   * Has to fit the diameter, or the parts won't meet: with a cap 0.25 high, 1.5362 gives 2 × √(2 ×
   * 1.5362 × 0.25 − 0.25²) = 1.68.
   */
  radiusOfCurvature: number;
}): WellSection[] {
  // The heights 4 and 0.25 are fixed, so they hold for both reservoir versions that call this.
  return [
    {
      shape: 'squaredcone',
      bottomCrossSection: 'circular',
      circleDiameter: hollow.diameter,
      rectangleXDimension: hollow.length,
      rectangleYDimension: hollow.width,
      topHeight: 4,
      bottomHeight: 0.25,
      xCount: 1,
      yCount: 8,
    },
    {
      shape: 'spherical',
      radiusOfCurvature: hollow.radiusOfCurvature,
      topHeight: 0.25,
      bottomHeight: 0,
      yCount: 8,
    },
  ];
}

/**
 * The second version replaces the bottom shape u with v, in line with the tapering lower box it
 * adds. The empty last entry changes nothing but still counts as a version, so removing it would
 * shorten the list.
 */
const DEEP_PLATE: LabwareRecipe = {
  loadName: 'usascientific_96_wellplate_2.4ml_deep',
  versions: [
    {
      displayName: 'USA Scientific 96 Deep Well Plate 2.4 mL',
      displayCategory: 'wellPlate',
      displayVolumeUnits: 'mL',
      brand: { brand: 'USA Scientific', brandId: ['1896-2000'], links: linksTo('USA Scientific') },
      format: '96Standard',
      isMagneticModuleCompatible: true,
      magneticModuleEngageHeight: 14.94,
      dimensions: [127.8, 85.5, 44.1],
      grid: open({
        ...GRID_OF_96,
        x: 14.4,
        y: 74.25,
        z: 2.8,
        depth: 41.3,
        xDimension: 8.2,
        yDimension: 8.2,
        totalLiquidVolume: 2400,
      }),
      groups: [{ wellBottomShape: 'u' }],
    },
    {
      grid: { geometryDefinitionId: open('cuboidalWell') },
      groups: [{ wellBottomShape: 'v' }],
      innerLabwareGeometry: {
        cuboidalWell: [box([8.2, 8.2], [7.52, 7.52], 41.3, 2.63), box([7.52, 7.52], [0.25, 0.25], 2.63, 0)],
      },
    },
    { stackingOffsetWithLabware: { 'usascientific_96_wellplate_2.4ml_deep': 1.5 } },
    {},
  ],
};

/**
 * RESERVOIR and DEEP_PLATE are names local to this module, so the load names are what tells these
 * recipes apart elsewhere.
 */
export const usaScientific: LabwareRecipe[] = [TIP_RACK, RESERVOIR, DEEP_PLATE];
