import type { WellGroup } from '#definitions/labware/recipes/recipe.ts';
import { cone, roundBottom } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';
import type { WellSection } from '#definitions/labware/types.ts';

/** A kind of tube that the maker's racks and aluminum blocks hold 24 of. */
export interface SmallTube {
  group: WellGroup;
  sections: WellSection[];
}

export const GENERIC_SCREWCAP_2_ML: SmallTube = {
  group: {
    displayName: 'Generic 2 mL Screwcap',
    displayCategory: 'tubeRack',
    wellBottomShape: 'v',
    brand: { brand: 'generic', brandId: [], links: [] },
  },
  sections: [cone(8.5, 8.14, 42, 3.04), cone(8.14, 6.5, 3.04, 2.08), cone(6.5, 1.21, 2.08, 0)],
};

export const NEST_SCREWCAP_0_5_ML: SmallTube = {
  group: {
    displayName: 'NEST 24x0.5 mL Screwcap',
    displayCategory: 'tubeRack',
    wellBottomShape: 'v',
    brand: { brand: 'NEST', brandId: ['633001'], links: linksTo('NEST') },
  },
  sections: shapeOfHalfMilliliterTube(2.8),
};

/** How the first definitions with an inner shape describe the tube. */
export const FIRST_SECTIONS_OF_NEST_SCREWCAP_0_5_ML = shapeOfHalfMilliliterTube(3);

function shapeOfHalfMilliliterTube(diameterAboveTip: number): WellSection[] {
  return [
    cone(8.56, 8.56, 25.2, 13.95),
    cone(8.56, 7.9, 13.95, 11.9),
    cone(7.9, 5.8, 11.9, 10.2),
    cone(5.8, diameterAboveTip, 10.2, 0.95),
    cone(diameterAboveTip, 2, 0.95, 0.14),
    roundBottom(3.64, 0.14),
  ];
}

export const NEST_SCREWCAP_1_5_ML: SmallTube = {
  group: {
    displayName: 'NEST 24x1.5 mL Screwcap',
    displayCategory: 'tubeRack',
    wellBottomShape: 'v',
    brand: { brand: 'NEST', brandId: ['634001'], links: linksTo('NEST') },
  },
  sections: [
    cone(8.55, 8.2, 42.6, 13.7),
    cone(8.2, 3.2, 13.7, 1.88),
    cone(3.2, 1.9, 1.88, 0.2),
    roundBottom(2.36, 0.2),
  ],
};

export const NEST_SNAPCAP_1_5_ML: SmallTube = {
  group: {
    displayName: 'NEST 24x1.5 mL Snapcap',
    displayCategory: 'tubeRack',
    wellBottomShape: 'v',
    brand: { brand: 'NEST', brandId: ['615601', '615001'], links: linksTo('NEST') },
  },
  sections: [
    cone(9.9, 9.28, 37.9, 35.4),
    cone(9.28, 8.98, 35.4, 17.4),
    cone(8.98, 3.69, 17.4, 1.56),
    roundBottom(1.87, 1.56),
  ],
};

export const NEST_SCREWCAP_2_ML: SmallTube = {
  group: {
    displayName: 'NEST 24x2 mL Screwcap',
    displayCategory: 'tubeRack',
    wellBottomShape: 'v',
    brand: { brand: 'NEST', brandId: ['635001'], links: linksTo('NEST') },
  },
  sections: [cone(8.55, 8.14, 43.4, 3.04), cone(8.14, 6.5, 3.04, 2.08), cone(6.5, 1.21, 2.08, 0)],
};

export const NEST_SNAPCAP_2_ML: SmallTube = {
  group: {
    displayName: 'NEST 24x2 mL Snapcap',
    displayCategory: 'tubeRack',
    wellBottomShape: 'u',
    brand: { brand: 'NEST', brandId: ['620611', '620011'], links: linksTo('NEST') },
  },
  sections: [
    cone(9.28, 8.9, 39.28, 15.04),
    cone(8.9, 8.74, 15.04, 6.26),
    cone(8.74, 8, 6.26, 3.98),
    cone(8, 7.2, 3.98, 2.74),
    cone(7.2, 7, 2.74, 2.59),
    cone(7, 6, 2.59, 1.83),
    cone(6, 5, 1.83, 1.21),
    roundBottom(3.19, 1.21),
  ],
};
