/*
 * Builds eight tip racks, a plain and a filter one for each of four volumes, through a single
 * tipRack() function. The racks share outer size, grip and stacking offsets; only names, tip
 * length, well volume and the wells argument vary. TIP_LENGTHS and WELLS must be initialised
 * before the exported list, which calls tipRack() as the module loads.
 */
import type { LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { GRID_OF_96, open } from '#definitions/labware/recipes/values.ts';

/** Plain and filter tips of one volume are equally long. */
const TIP_LENGTHS = { 20: 52, 50: 57.9, 200: 58.35, 1000: 95.6 };

/** Measured on the two smaller filter racks; the others are taken to be alike. */
const WELLS = { ...GRID_OF_96, x: 14.38, y: 74.38, z: 1.5, depth: 97.5, diameter: 5.58 };

export const zevoTipRacks: LabwareRecipe[] = [
  tipRack('filter', 20, WELLS),
  tipRack('filter', 50, WELLS),
  tipRack('filter', 200, open(WELLS)),
  tipRack('filter', 1000, open(WELLS)),
  tipRack('plain', 20, open(WELLS)),
  tipRack('plain', 50, open(WELLS)),
  tipRack('plain', 200, open(WELLS)),
  tipRack('plain', 1000, open(WELLS)),
];

/**
 * The volume type is drawn from the keys of TIP_LENGTHS, so a new size needs a length there before
 * it compiles.
 */
function tipRack(
  kind: 'plain' | 'filter',
  volume: keyof typeof TIP_LENGTHS,
  wells: typeof WELLS,
): LabwareRecipe {
  // For 'filter' and 50 the load name is quillmark_zevo_96_filtertiprack_50ul and the tip length
  // 57.9. Well z and depth fill the rack height, 1.5 + 97.5 = 99, so the three numbers must change
  // together.
  return {
    loadName: `quillmark_zevo_96_${kind === 'filter' ? 'filtertiprack' : 'tiprack'}_${volume}ul`,
    versions: [
      {
        displayName: `Quillmark Zevo 96 ${kind === 'filter' ? 'Filter Tip Rack' : 'Tip Rack'} ${volume} µL`,
        displayCategory: 'tipRack',
        brand: { brand: 'Quillmark', brandId: [] },
        format: '96Standard',
        quirks: [],
        isTiprack: true,
        tipLength: TIP_LENGTHS[volume],
        tipOverlap: 10.5,
        dimensions: [127.75, 85.75, 99],
        grid: { ...wells, totalLiquidVolume: volume },
        stackingOffsetWithLabware: {
          quillmark_zevo_96_tiprack_adapter: 121,
          quillmark_zevo_tiprack_lid: 0.25,
        },
        gripForce: 16,
        gripHeightFromLabwareBottom: 23.9,
      },
    ],
  };
}
