/*
 * Describes one 96 well PCR plate in four versions. The first entry is a full description and the
 * later ones give only what they add or change: adapters and modules first, then stacking on
 * itself and the inner well shape, then adjusted stacking and grip figures.
 */
import type { LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { cone, GRID_OF_96, open, roundBottom } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';

/**
 * The well sections run from the top down and must meet without a gap: 14.95 to 11.35, 11.35 to
 * 0.8, then the rounded tip. The tip has radius 1.25 and height 0.8, so its rim is 2 × √(2 × 1.25
 * × 0.8 - 0.8²) ≈ 2.33 wide, just where the cone ends.
 */
const PCR_PLATE: LabwareRecipe = {
  loadName: 'quillmark_96_wellplate_200ul_pcr_full_skirt',
  versions: [
    {
      displayName: 'Quillmark Zuved 96 Well Plate 200 µL PCR Full Skirt',
      displayCategory: 'wellPlate',
      brand: { brand: 'Quillmark', brandId: open(['QM-WP-96']), links: linksTo('Quillmark') },
      format: '96Standard',
      isMagneticModuleCompatible: true,
      dimensions: [127.76, 85.48, 16],
      grid: open({
        ...GRID_OF_96,
        x: 14.38,
        y: 74.24,
        z: 1.05,
        depth: 14.95,
        diameter: 5.5,
        totalLiquidVolume: 200,
      }),
      groups: [{ wellBottomShape: 'v' }],
    },
    {
      stackingOffsetWithLabware: { quillmark_96_pcr_adapter: 10.95, quillmark_96_well_aluminum_block: 11.91 },
      stackingOffsetWithModule: { magneticBlockV1: 3.54, thermocyclerModuleV2: 10.7 },
      gripForce: 15,
      gripHeightFromLabwareBottom: 10,
    },
    {
      stackLimit: 4,
      compatibleParentLabware: ['quillmark_96_wellplate_200ul_pcr_full_skirt'],
      stackingOffsetWithLabware: { quillmark_96_wellplate_200ul_pcr_full_skirt: 3 },
      grid: { geometryDefinitionId: open('conicalWell') },
      innerLabwareGeometry: {
        conicalWell: [cone(5.5, 5.5, 14.95, 11.35), cone(5.5, 2.33, 11.35, 0.8), roundBottom(1.25, 0.8)],
      },
    },
    {
      stackingOffsetWithLabware: { quillmark_96_wellplate_200ul_pcr_full_skirt: 3.68 },
      gripHeightFromLabwareBottom: 11.5,
    },
  ],
};

export const zuvedPlate: LabwareRecipe[] = [PCR_PLATE];
