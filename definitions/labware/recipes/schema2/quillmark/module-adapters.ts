/*
 * Describes adapters for 96-well plates, first bare and then joined with a particular plate as a
 * single labware. Every version starts by spreading one of two shared objects and then adds its
 * own name, size and wells, so a field written after the spread replaces the shared one. The
 * joined recipes take the x and y of their wells from one grid constant and set height, depth,
 * opening and volume themselves. The spreads are shallow: recipes that spread the same object also
 * share its quirks array, so changing that array in place would show in the siblings.
 */
import type { LabwareDescription, LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { GRID_OF_96, open } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';

/**
 * What the bare adapters have in common. The `satisfies Partial` check tests these fields against
 * the description type without demanding the ones that the recipes add later. The adapter role is
 * given here but not in the object for the joined labware below, so a bare adapter that spread the
 * other constant would lose its role and gain the gripper quirk.
 */
const ADAPTER = {
  displayCategory: 'adapter',
  brand: { brand: 'Quillmark', brandId: [] },
  format: '96Standard',
  quirks: [],
  allowedRoles: ['adapter'],
} satisfies Partial<LabwareDescription>;

/** An adapter and the plate on it as one piece of labware. */
const ADAPTER_WITH_PLATE = {
  displayCategory: 'adapter',
  brand: { brand: 'Quillmark', brandId: [], links: [] },
  format: '96Standard',
  quirks: ['gripperIncompatible'],
} satisfies Partial<LabwareDescription>;

/** The wells stand as in the plate alone, higher by as much as the adapter lifts it. */
const PLACES_ON_ADAPTER = { ...GRID_OF_96, x: 14.38, y: 74.24 };

/**
 * The corner offsets centre the bare adapters on a footprint of 128 by 86: for the first, (128 −
 * 114.2) / 2 = 6.9 and (86 − 78.2) / 2 = 3.9, so a new width calls for a new offset. Where a grid
 * is given, z plus depth equals the overall height, which puts the well tops level with the top of
 * the labware: 1.85 + 12 = 13.85 for the PCR adapter, 4.2 + 38.05 = 42.25 for the joined deep well
 * plate. The Armadillo recipe sets displayCategory after the spread, so it ends up as an aluminum
 * block.
 */
export const moduleAdapters: LabwareRecipe[] = [
  {
    loadName: 'quillmark_96_deep_well_adapter',
    versions: [
      {
        ...ADAPTER,
        displayName: 'Quillmark 96 Deep Well Heater-Shaker Adapter',
        dimensions: [114.2, 78.2, 17.55],
        cornerOffsetFromSlot: [6.9, 3.9, 0],
      },
    ],
  },
  {
    loadName: 'quillmark_96_deep_well_temp_mod_adapter',
    versions: [
      {
        ...ADAPTER,
        displayName: 'Quillmark 96 Deep Well Temperature Module Adapter',
        dimensions: [127.75, 85.5, 21.4],
        cornerOffsetFromSlot: [0.125, 0.25, 0],
      },
    ],
  },
  {
    loadName: 'quillmark_96_flat_bottom_adapter',
    versions: [
      {
        ...ADAPTER,
        displayName: 'Quillmark 96 Flat Bottom Heater-Shaker Adapter',
        dimensions: [111, 75, 7.9],
        cornerOffsetFromSlot: [8.5, 5.5, 0],
      },
    ],
  },
  {
    loadName: 'quillmark_96_pcr_adapter',
    versions: [
      {
        ...ADAPTER,
        displayName: 'Quillmark 96 PCR Heater-Shaker Adapter',
        dimensions: [111, 75, 13.85],
        cornerOffsetFromSlot: [8.5, 5.5, 0],
        // Hollows for the wells of a plate.
        grid: { ...GRID_OF_96, x: 6, y: 69, z: 1.85, depth: 12, diameter: 5.64, totalLiquidVolume: 0 },
        groups: [{ wellBottomShape: 'v' }],
        gripperOffsets: { default: { pickUpOffset: 0, dropOffset: 1 } },
      },
    ],
  },
  {
    loadName: 'quillmark_96_deep_well_adapter_nest_wellplate_2ml_deep',
    versions: [
      {
        ...ADAPTER_WITH_PLATE,
        displayName: 'Quillmark 96 Deep Well Heater-Shaker Adapter with NEST Deep Well Plate 2 mL',
        dimensions: [127.6, 85.3, 42.25],
        grid: open({
          ...PLACES_ON_ADAPTER,
          z: 4.2,
          depth: 38.05,
          xDimension: 8.2,
          yDimension: 8.2,
          totalLiquidVolume: 2000,
        }),
        groups: [
          {
            displayName: 'NEST 96 Deepwell Plate 2mL',
            displayCategory: 'wellPlate',
            wellBottomShape: 'v',
            brand: { brand: 'NEST', brandId: ['503501', '503001'], links: linksTo('NEST') },
          },
        ],
      },
    ],
  },
  {
    loadName: 'quillmark_96_flat_bottom_adapter_nest_wellplate_200ul_flat',
    versions: [
      {
        ...ADAPTER_WITH_PLATE,
        displayName: 'Quillmark 96 Flat Bottom Heater-Shaker Adapter with NEST 96 Well Plate 200 µL Flat',
        dimensions: [127.76, 85.48, 15.5],
        grid: open({ ...PLACES_ON_ADAPTER, z: 4.7, depth: 10.8, diameter: 6.85, totalLiquidVolume: 200 }),
        groups: [
          {
            displayName: 'NEST 96 Well Plate 200 µL Flat',
            displayCategory: 'wellPlate',
            wellBottomShape: 'flat',
            brand: { brand: 'NEST', brandId: ['701011', '701001'], links: linksTo('NEST') },
          },
        ],
      },
    ],
  },
  {
    loadName: 'quillmark_96_pcr_adapter_armadillo_wellplate_200ul',
    versions: [
      {
        ...ADAPTER_WITH_PLATE,
        displayName: 'Quillmark 96 PCR Heater-Shaker Adapter with Armadillo Well Plate 200 µl',
        displayCategory: 'aluminumBlock',
        dimensions: [127.76, 85.48, 18.9],
        grid: open({ ...PLACES_ON_ADAPTER, z: 3.95, depth: 14.95, diameter: 5.5, totalLiquidVolume: 200 }),
        groups: [
          {
            displayName: 'Armadillo 96 Well Plate 200 µL PCR Full Skirt',
            displayCategory: 'wellPlate',
            wellBottomShape: 'v',
            brand: { brand: 'Thermo Scientific', brandId: ['AB2396'], links: linksTo('Armadillo') },
          },
        ],
      },
    ],
  },
  {
    loadName: 'quillmark_96_pcr_adapter_nest_wellplate_100ul_pcr_full_skirt',
    versions: [
      {
        ...ADAPTER_WITH_PLATE,
        displayName: 'Quillmark 96 PCR Heater-Shaker Adapter with NEST Well Plate 100 µl',
        dimensions: [127.76, 85.48, 19.35],
        grid: open({ ...PLACES_ON_ADAPTER, z: 4.65, depth: 14.7, diameter: 5.34, totalLiquidVolume: 100 }),
        groups: [
          {
            displayName: 'NEST 96 Well Plate 100 µL PCR Full Skirt',
            displayCategory: 'wellPlate',
            wellBottomShape: 'v',
            brand: { brand: 'NEST', brandId: ['402501'], links: linksTo('NEST') },
          },
        ],
      },
    ],
  },
];
