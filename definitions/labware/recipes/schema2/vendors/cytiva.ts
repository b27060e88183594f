/*
 * Describes three filter plates that share a footprint and a first well position but differ in
 * height and tip length. In these recipes z plus depth equals the plate height, and the grip
 * height lies 4.5 below the top. A change to one height therefore has to be carried through to the
 * others by hand, since nothing here computes them.
 */
import type { LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { GRID_OF_96 } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';

/**
 * The well floor sits at 7.4, so 7.4 + 30 gives the height 37.4, and 37.4 - 4.5 gives the grip
 * height 32.9. The default stacking offset repeats z, while both manifold collars use 2 more, 9.4.
 */
const LONG_TIP_PLATE: LabwareRecipe = {
  loadName: 'cytiva_96_wellplate_1000ul_longtip_filter',
  versions: [
    {
      displayName: 'Pall AcroPrep Advance 96 Well Plate 1000µL Long Tip',
      displayCategory: 'wellPlate',
      brand: { brand: 'PALL', brandId: ['8133'], links: linksTo('Pall') },
      format: '96Standard',
      quirks: ['filterPlate', 'noLabwarePositionCheck'],
      isDeckSlotCompatible: false,
      dimensions: [127.8, 85.5, 37.4],
      grid: { ...GRID_OF_96, x: 14.38, y: 74.26, z: 7.4, depth: 30, diameter: 7.5, totalLiquidVolume: 1000 },
      groups: [{ wellBottomShape: 'flat' }],
      gripForce: 15,
      gripHeightFromLabwareBottom: 32.9,
      stackingOffsetWithLabware: {
        quillmark_vacuum_manifold_collar_short: 9.4,
        quillmark_vacuum_manifold_collar_tall: 9.4,
        default: 7.4,
      },
    },
  ],
};

/**
 * Same wells as the long tip plate, but 4.5 lower throughout: z drops from 7.4 to 2.9, the height
 * from 37.4 to 32.9, the grip from 32.9 to 28.4 and the collar offsets from 9.4 to 4.9. The depth
 * stays at 30.
 */
const SHORT_TIP_PLATE: LabwareRecipe = {
  loadName: 'cytiva_96_wellplate_1000ul_shorttip_filter',
  versions: [
    {
      displayName: 'Pall AcroPrep Advance 96 Well Plate 1000µL Short Tip',
      displayCategory: 'wellPlate',
      brand: { brand: 'PALL', brandId: ['8175'], links: linksTo('Pall') },
      format: '96Standard',
      quirks: ['filterPlate', 'noLabwarePositionCheck'],
      isDeckSlotCompatible: false,
      dimensions: [127.8, 85.5, 32.9],
      grid: { ...GRID_OF_96, x: 14.38, y: 74.26, z: 2.9, depth: 30, diameter: 7.5, totalLiquidVolume: 1000 },
      groups: [{ wellBottomShape: 'flat' }],
      gripForce: 15,
      gripHeightFromLabwareBottom: 28.4,
      stackingOffsetWithLabware: {
        quillmark_vacuum_manifold_collar_short: 4.9,
        quillmark_vacuum_manifold_collar_tall: 4.9,
        default: 2.9,
      },
    },
  ],
};

/**
 * Shallow wells make this plate 2.9 + 11.5 = 14.4 high, which leaves the grip at 9.9. Unlike the
 * two tall plates it names no collars, and its default stacking offset is 0 instead of z.
 */
const PLATE_350_UL: LabwareRecipe = {
  loadName: 'cytiva_96_wellplate_350ul_filter',
  versions: [
    {
      displayName: 'Pall AcroPrep Advance 96 Well Plate 350µL',
      displayCategory: 'wellPlate',
      brand: { brand: 'PALL', brandId: ['8029'], links: linksTo('Pall') },
      format: '96Standard',
      quirks: ['filterPlate', 'noLabwarePositionCheck'],
      isDeckSlotCompatible: false,
      dimensions: [127.8, 85.5, 14.4],
      grid: { ...GRID_OF_96, x: 14.38, y: 74.26, z: 2.9, depth: 11.5, diameter: 6.6, totalLiquidVolume: 350 },
      groups: [{ wellBottomShape: 'flat' }],
      gripForce: 15,
      gripHeightFromLabwareBottom: 9.9,
      stackingOffsetWithLabware: { default: 0 },
    },
  ],
};

export const cytiva: LabwareRecipe[] = [LONG_TIP_PLATE, SHORT_TIP_PLATE, PLATE_350_UL];
