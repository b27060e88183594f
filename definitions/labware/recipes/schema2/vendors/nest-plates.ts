/*
 * Describes three 96-well plates as plain data, each under a load name with a list of versions.
 * The first entry in a list is a full description and the later ones name just the fields that
 * change, so the order of entries carries meaning and a new version belongs at the end. A grid
 * places the wells. From the third entry on, a named list of sections, ordered from the rim down,
 * gives their inner shape.
 */
import type { LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { box, cone, GRID_OF_96, open, roundBottom } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';

/**
 * Well floor and depth add up to the plate's height, 1 + 14.7 = 15.7, so the last version lowers z
 * and height together by 0.1 and leaves the depth alone. In the inner shape a section starts at
 * the height where the one above it ends. The round bottom meets the cone in width too: radius
 * 3.015 and height 0.2 give a rim of 2 × √(2 × 3.015 × 0.2 − 0.2²) ≈ 2.16.
 */
const PCR_PLATE: LabwareRecipe = {
  loadName: 'nest_96_wellplate_100ul_pcr_full_skirt',
  versions: [
    {
      displayName: 'NEST 96 Well Plate 100 µL PCR Full Skirt',
      displayCategory: 'wellPlate',
      brand: { brand: 'NEST', brandId: ['402501'], links: linksTo('NEST') },
      format: '96Standard',
      isMagneticModuleCompatible: true,
      magneticModuleEngageHeight: 20,
      dimensions: [127.76, 85.48, 15.7],
      grid: open({
        ...GRID_OF_96,
        x: 14.38,
        y: 74.24,
        z: 1,
        depth: 14.7,
        diameter: 5.34,
        totalLiquidVolume: 100,
      }),
      groups: [{ wellBottomShape: 'v' }],
    },
    {
      gripForce: 15,
      gripHeightFromLabwareBottom: 10.65,
      stackingOffsetWithLabware: { quillmark_96_pcr_adapter: 10.2, quillmark_96_well_aluminum_block: 12.66 },
      stackingOffsetWithModule: { thermocyclerModuleV2: 10.8 },
    },
    {
      grid: { geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: {
        conicalWell: [cone(5.34, 5.26, 14.7, 9.89), cone(5.26, 2.16, 9.89, 0.2), roundBottom(3.015, 0.2)],
      },
    },
    { stackingOffsetWithLabware: { nest_96_wellplate_100ul_pcr_full_skirt: 3.7 } },
    { dimensions: [127.76, 85.48, 15.6], grid: open({ z: 0.9 }) },
  ],
};

/**
 * The last version changes footprint and first well together, which keeps the wells centred: at a
 * pitch of 9 the twelfth column lies at 14.3 + 99 = 113.3, as far from the right edge at 127.6 as
 * the first column is from the left. One cone that is still 6.32 wide at height 0 makes the flat
 * bottom.
 */
const FLAT_PLATE: LabwareRecipe = {
  loadName: 'nest_96_wellplate_200ul_flat',
  versions: [
    {
      displayName: 'NEST 96 Well Plate 200 µL Flat',
      displayCategory: 'wellPlate',
      brand: { brand: 'NEST', brandId: ['701011'], links: linksTo('NEST') },
      format: '96Standard',
      dimensions: [127.56, 85.36, 14.3],
      grid: open({
        ...GRID_OF_96,
        x: 14.28,
        y: 74.18,
        z: 3.5,
        depth: 10.8,
        diameter: 6.85,
        totalLiquidVolume: 200,
      }),
      groups: [{ wellBottomShape: 'flat' }],
    },
    {
      gripForce: 15,
      gripHeightFromLabwareBottom: 11.8,
      stackingOffsetWithLabware: {
        quillmark_96_flat_bottom_adapter: 6.7,
        quillmark_aluminum_flat_bottom_plate: 5.55,
      },
    },
    {
      grid: { geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: { conicalWell: [cone(6.85, 6.32, 10.8, 0)] },
    },
    { stackingOffsetWithLabware: { nest_96_wellplate_200ul_flat: 1.66 } },
    { dimensions: [127.6, 85.4, 14.3], grid: open({ x: 14.3, y: 74.2 }) },
  ],
};

/**
 * The third version sets an offset to undefined because leaving the key out would say nothing
 * about it. The two boxes must keep meeting at height 1.67 with the same 7.4 by 7.4 cross-section.
 */
const DEEP_PLATE: LabwareRecipe = {
  loadName: 'nest_96_wellplate_2ml_deep',
  versions: [
    {
      displayName: 'NEST 96 Deep Well Plate 2mL',
      displayCategory: 'wellPlate',
      brand: { brand: 'NEST', brandId: ['503001', '503501'], links: linksTo('NEST') },
      format: '96Standard',
      quirks: [],
      isMagneticModuleCompatible: true,
      magneticModuleEngageHeight: 6.8,
      dimensions: [127.6, 85.3, 41],
      grid: open({
        ...GRID_OF_96,
        x: 14.38,
        y: 74.24,
        z: 2.95,
        depth: 38.05,
        xDimension: 8.2,
        yDimension: 8.2,
        totalLiquidVolume: 2000,
      }),
      groups: [
        {
          displayName: 'NEST 96 Deep Well Plate 2mL',
          displayCategory: 'wellPlate',
          wellBottomShape: 'v',
          brand: { brand: 'NEST', brandId: [] },
        },
      ],
    },
    {
      gripForce: 15,
      gripHeightFromLabwareBottom: 21.9,
      stackingOffsetWithLabware: {
        quillmark_96_deep_well_adapter: 16.3,
        quillmark_96_deep_well_temp_mod_adapter: 16.1,
        evotips_zevo_96_tiprack_adapter: 102,
      },
      stackingOffsetWithModule: { magneticBlockV1: 2.66 },
    },
    {
      groups: [{ wellBottomShape: 'v' }],
      stackingOffsetWithLabware: { evotips_zevo_96_tiprack_adapter: undefined },
      grid: { geometryDefinitionId: 'cuboidalWell' },
      innerLabwareGeometry: {
        cuboidalWell: [box([8.2, 8.2], [7.4, 7.4], 38.05, 1.67), box([7.4, 7.4], [2.63, 2.63], 1.67, 0)],
      },
    },
    {
      displayName: 'NEST 96 Deep Well Plate 2 mL',
      stackingOffsetWithLabware: { nest_96_wellplate_2ml_deep: 2.75 },
    },
    { grid: open({ x: 14.3, y: 74.15 }) },
  ],
};

/**
 * The recipes above are private to this module, so a new plate has to be listed here to be
 * exported.
 */
export const nestPlates: LabwareRecipe[] = [PCR_PLATE, FLAT_PLATE, DEEP_PLATE];
