/*
 * Holds the tube data that the racks of 24 draw on: the labels for a group of wells and the inner
 * shape as a stack of sections. Racks put the group in their first version and, where they give an
 * inner shape, the sections in a later one. A section starts at the height and width where the one
 * above it ended, so a change to a boundary must be made on both sides. Racks that use the same
 * tube refer to the same objects, built once when the module loads.
 */
import type { WellGroup } from '#definitions/labware/recipes/recipe.ts';
import { cone, roundBottom } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';
import type { WellSection } from '#definitions/labware/types.ts';

/** A kind of tube that the maker's racks and aluminum blocks hold 24 of. */
export interface SmallTube {
  /**
   * Names no wells, so a rack can use it as it stands for its whole grid.
   */
  group: WellGroup;
  /**
   * Ordered from the rim down to the tip. The arguments of a cone are upper width, lower width,
   * upper height and lower height, with heights counted up from the inside bottom.
   */
  sections: WellSection[];
}

/**
 * The closing round bottom takes the radius of a sphere and the height at which it is cut, and the
 * two must fit the cone above. Here 2 × √(2 × 2.6 × 0.2 − 0.2²) = 2, the lower width of the last
 * cone.
 */
export const EPPENDORF_SNAPCAP_1_5_ML: SmallTube = {
  group: {
    displayName: 'Eppendorf 24x1.5 mL Safelock Snapcap',
    displayCategory: 'tubeRack',
    wellBottomShape: 'v',
    brand: {
      brand: 'Eppendorf',
      brandId: [
        '022363204',
        '022363212',
        '022363221',
        '022363247',
        '022363263',
        '022363280',
        '022363280',
        '022363301',
        '022363328',
      ],
      links: linksTo('Eppendorf'),
    },
  },
  sections: [
    cone(10, 9.6, 37.8, 32.49),
    cone(9.6, 9.2, 32.49, 31.97),
    cone(9.2, 9.02, 31.97, 31.16),
    cone(9.02, 8.9, 31.16, 28.16),
    cone(8.9, 8.5, 28.16, 17.56),
    cone(8.5, 8, 17.56, 15.89),
    cone(8, 6, 15.89, 9.24),
    cone(6, 4, 9.24, 2.9),
    cone(4, 3.26, 2.9, 1),
    cone(3.26, 2, 1, 0.2),
    roundBottom(2.6, 0.2),
  ],
};

/**
 * The tube is still 8.5 wide at height 5.15 and 5 wide at 1.45, where the round bottom takes over,
 * so many short cones are needed to follow the curve between.
 */
export const EPPENDORF_SNAPCAP_2_ML: SmallTube = {
  group: {
    displayName: 'Eppendorf 24x2 mL Safelock Snapcap',
    displayCategory: 'tubeRack',
    wellBottomShape: 'u',
    brand: {
      brand: 'Eppendorf',
      brandId: [
        '022363344',
        '022363352',
        '022363379',
        '022363395',
        '022363417',
        '022363433',
        '022363450',
        '022363476',
      ],
      links: linksTo('Eppendorf'),
    },
  },
  sections: [
    cone(10, 9.6, 39.02, 33.96),
    cone(9.6, 9.2, 33.96, 32.5),
    cone(9.2, 9.1, 32.5, 25.26),
    cone(9.1, 9, 25.26, 13.32),
    cone(9, 8.9, 13.32, 10.17),
    cone(8.9, 8.78, 10.17, 6.97),
    cone(8.78, 8.6, 6.97, 5.43),
    cone(8.6, 8.5, 5.43, 5.15),
    cone(8.5, 8.4, 5.15, 5.03),
    cone(8.4, 8.2, 5.03, 4.53),
    cone(8.2, 8, 4.53, 4.29),
    cone(8, 7.7, 4.29, 3.93),
    cone(7.7, 7.6, 3.93, 3.67),
    cone(7.6, 7.2, 3.67, 3.14),
    cone(7.2, 6.8, 3.14, 2.75),
    cone(6.8, 6.4, 2.75, 2.45),
    cone(6.4, 6, 2.45, 2.2),
    cone(6, 5, 2.2, 1.45),
    roundBottom(2.88, 1.45),
  ],
};

/**
 * There is no round bottom: the last cone runs down to height 0 and ends 1.21 wide.
 */
export const GENERIC_SCREWCAP_2_ML: SmallTube = {
  group: {
    displayName: 'Generic 2 mL Screwcap',
    displayCategory: 'tubeRack',
    wellBottomShape: 'v',
    brand: { brand: 'generic', brandId: [], links: [] },
  },
  sections: [cone(8.5, 8.14, 42, 3.04), cone(8.14, 6.5, 3.04, 2.08), cone(6.5, 1.21, 2.08, 0)],
};

/**
 * This call runs before the module reaches the function below, which works because function
 * declarations are hoisted. A const arrow function in its place would throw on load.
 */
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

/**
 * Returns a new array for each call; the results differ in the width at height 0.95.
 */
function shapeOfHalfMilliliterTube(diameterAboveTip: number): WellSection[] {
  // The parameter serves as the lower width of the fourth cone and the upper width of the fifth,
  // so the wall stays unbroken whichever width is passed.
  return [
    cone(8.56, 8.56, 25.2, 13.95),
    cone(8.56, 7.9, 13.95, 11.9),
    cone(7.9, 5.8, 11.9, 10.2),
    cone(5.8, diameterAboveTip, 10.2, 0.95),
    cone(diameterAboveTip, 2, 0.95, 0.14),
    roundBottom(3.64, 0.14),
  ];
}

/**
 * The rim height 42.6 and rim width 8.55 appear again as depth and diameter in the second version
 * of this tube's rack.
 */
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

/**
 * The round bottom is cut much higher than in the screwcap tube: radius 1.87 at height 1.56 gives
 * a width of about 3.69, which meets the last cone.
 */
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

/**
 * Below height 3.04 the shape is that of the generic 2 mL screwcap; the top cone is longer, with
 * its rim at 43.4 instead of 42.
 */
export const NEST_SCREWCAP_2_ML: SmallTube = {
  group: {
    displayName: 'NEST 24x2 mL Screwcap',
    displayCategory: 'tubeRack',
    wellBottomShape: 'v',
    brand: { brand: 'NEST', brandId: ['635001'], links: linksTo('NEST') },
  },
  sections: [cone(8.55, 8.14, 43.4, 3.04), cone(8.14, 6.5, 3.04, 2.08), cone(6.5, 1.21, 2.08, 0)],
};

/**
 * The width drops by just 0.38 over the first cone, then from 8 to 5 between heights 3.98 and
 * 1.21, where a cap of radius 3.19 closes the tube.
 */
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
