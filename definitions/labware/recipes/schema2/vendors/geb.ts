/*
 * Describes two tip racks as data. The descriptions hold the measurements, and the exported list
 * joins them to their load names.
 */
import type { LabwareDescription, LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { GRID_OF_96 } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';

/**
 * Floor 22.25 plus depth 34 reaches 56.25, which is 4 above the rack height of 52.25, so the
 * height cannot be computed from the grid here.
 */
const TIP_RACK_10_UL: LabwareDescription = {
  displayName: 'GEB 96 Tip Rack 10 µL',
  displayCategory: 'tipRack',
  brand: { brand: 'GEB', brandId: ['PT0010-9-N'], links: linksTo('GEB') },
  format: '96Standard',
  isTiprack: true,
  tipLength: 39.2,
  tipOverlap: 6.2,
  dimensions: [127.75, 85.5, 52.25],
  // The tips rise above the rack.
  grid: {
    ...GRID_OF_96,
    x: 14.38,
    y: 74.25,
    listedFromFront: true,
    z: 22.25,
    depth: 34,
    diameter: 3.46,
    totalLiquidVolume: 10,
  },
};

/**
 * Unlike the 10 µL rack, the positions end level with the rack: 18.25 + 82 = 100.25. The first
 * position also differs slightly, so the two grids cannot share their x and y.
 */
const TIP_RACK_1000_UL: LabwareDescription = {
  displayName: 'GEB 96 Tip Rack 1000 µL',
  displayCategory: 'tipRack',
  brand: { brand: 'GEB', brandId: ['PT1000-1-B'], links: linksTo('GEB') },
  format: '96Standard',
  isTiprack: true,
  tipLength: 87.9,
  tipOverlap: 11.2,
  dimensions: [127.75, 85.5, 100.25],
  grid: {
    ...GRID_OF_96,
    x: 14.2,
    y: 74.2,
    listedFromFront: true,
    z: 18.25,
    depth: 82,
    diameter: 7.46,
    totalLiquidVolume: 1000,
  },
};

export const geb: LabwareRecipe[] = [
  { loadName: 'geb_96_tiprack_10ul', versions: [TIP_RACK_10_UL] },
  { loadName: 'geb_96_tiprack_1000ul', versions: [TIP_RACK_1000_UL] },
];
