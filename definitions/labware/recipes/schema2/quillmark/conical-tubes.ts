/*
 * Holds the makers' details and inner shapes of four conical tubes, 15 mL and 50 mL from two
 * brands, for racks to share. It defines no labware itself.
 */
import type { WellGroup } from '#definitions/labware/recipes/recipe.ts';
import { cone, roundBottom } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';
import type { WellSection } from '#definitions/labware/types.ts';

/** A kind of tube that the maker's large racks hold. Its name in a rack tells how many there are. */
export interface ConicalTube {
  /**
   * Leaves out displayName, which the rack has to add.
   */
  group: WellGroup;
  /**
   * Runs from the rim down to the bottom, and each section starts at the diameter and height where
   * the one above ends.
   */
  sections: WellSection[];
}

/**
 * The round bottom fits the last cone: a sphere of radius 2.9 cut at height 0.8 is 4 wide.
 */
export const FALCON_15_ML: ConicalTube = {
  group: {
    displayCategory: 'tubeRack',
    wellBottomShape: 'v',
    brand: {
      brand: 'Falcon',
      brandId: ['352095', '352096', '352097', '352099', '352196'],
      links: linksTo('Falcon'),
    },
  },
  sections: [
    cone(14.7, 14.5, 118.2, 108.6),
    cone(14.5, 13.5, 108.6, 20.7),
    cone(13.5, 4, 20.7, 0.8),
    roundBottom(2.9, 0.8),
  ],
};

/**
 * Has no round bottom; the last cone goes down to height 0, where it is still 6.15 wide.
 */
export const FALCON_50_ML: ConicalTube = {
  group: {
    displayCategory: 'tubeRack',
    wellBottomShape: 'v',
    brand: { brand: 'Falcon', brandId: ['352070', '352098'], links: linksTo('Falcon') },
  },
  sections: [
    cone(27.81, 27.52, 112.85, 100.65),
    cone(27.52, 26.18, 100.65, 14.3),
    cone(26.18, 6.15, 14.3, 0),
  ],
};

/**
 * The narrow tip starts at 0.92, far lower than the cone's upper end at 22.55.
 */
export const NEST_15_ML: ConicalTube = {
  group: {
    displayCategory: 'tubeRack',
    wellBottomShape: 'v',
    brand: { brand: 'NEST', brandId: ['601052'], links: linksTo('NEST') },
  },
  sections: [
    cone(15.5, 14.56, 117.8, 113.8),
    cone(14.56, 13.8, 113.8, 22.55),
    cone(13.8, 2.38, 22.55, 0.92),
    roundBottom(1.235, 0.92),
  ],
};

/**
 * The second cone is only 0.3 high, a small step below the rim section.
 */
export const NEST_50_ML: ConicalTube = {
  group: {
    displayCategory: 'tubeRack',
    wellBottomShape: 'v',
    brand: { brand: 'NEST', brandId: ['602052'], links: linksTo('NEST') },
  },
  sections: [
    cone(28.18, 27.95, 113.1, 109.1),
    cone(27.95, 27.69, 109.1, 108.8),
    cone(27.69, 26, 108.8, 14.35),
    cone(26, 4.5, 14.35, 0),
  ],
};
