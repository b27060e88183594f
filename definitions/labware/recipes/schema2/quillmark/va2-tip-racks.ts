/*
 * Builds the recipes for plain and filter tip racks from a small table of calls, with the measures
 * of three tip sizes kept apart so that several volumes can share them. The constants must stay
 * above the table, which reads them as the module loads; the function may follow it because it is
 * hoisted.
 */
import type { LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { GRID_OF_96, open } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';

/** The tips reach to the top of their rack. */
const SHORT_TIPS = { length: 39.2, rackHeight: 64.69, z: 25.49, diameter: 3.5 };
/**
 * Used for 200 µL filter tips and 300 µL plain ones; 5.19 + 59.3 = 64.49.
 */
const MEDIUM_TIPS = { length: 59.3, rackHeight: 64.49, z: 5.19, diameter: 3.5 };
const LONG_TIPS = { length: 88, rackHeight: 97.47, z: 9.47, diameter: 6.4 };

export const va2TipRacks: LabwareRecipe[] = [
  tipRack('filter', 10, SHORT_TIPS, 3.29),
  tipRack('filter', 20, SHORT_TIPS, 3.29),
  tipRack('filter', 200, MEDIUM_TIPS, 7.47),
  tipRack('filter', 1000, LONG_TIPS, 7.95),
  tipRack('plain', 10, SHORT_TIPS, 3.29),
  tipRack('plain', 20, SHORT_TIPS, 8.25),
  tipRack('plain', 300, MEDIUM_TIPS, 7.47),
  tipRack('plain', 1000, LONG_TIPS, 7.95),
];

/**
 * The kind sets the names and the links, which are empty for filter tips; filter with 200 gives
 * quillmark_96_filtertiprack_200ul.
 */
function tipRack(
  kind: 'plain' | 'filter',
  volume: number,
  { length, rackHeight, z, diameter }: typeof SHORT_TIPS,
  tipOverlap: number,
): LabwareRecipe {
  return {
    loadName: `quillmark_96_${kind === 'filter' ? 'filtertiprack' : 'tiprack'}_${volume}ul`,
    versions: [
      {
        displayName: `Quillmark VA-2 96 ${kind === 'filter' ? 'Filter Tip Rack' : 'Tip Rack'} ${volume} µL`,
        displayCategory: 'tipRack',
        brand: { brand: 'Quillmark', brandId: [], links: kind === 'filter' ? [] : linksTo('Quillmark') },
        format: '96Standard',
        isTiprack: true,
        tipLength: length,
        tipOverlap,
        dimensions: [127.76, 85.48, rackHeight],
        grid: open({
          ...GRID_OF_96,
          x: 14.38,
          y: 74.24,
          z,
          depth: length,
          diameter,
          totalLiquidVolume: volume,
        }),
      },
    ],
  };
}
