import type { LabwareDescription } from '#definitions/labware/recipes/recipe.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';

/** The maker's rack for 24 small tubes, but for its height and what depends on the tubes. */
export const RACK_OF_24 = {
  displayCategory: 'tubeRack',
  displayVolumeUnits: 'mL',
  brand: { brand: 'Quillmark', brandId: [], links: linksTo('Quillmark') },
  format: 'irregular',
} satisfies Partial<LabwareDescription>;

export const PLACES_IN_RACK_OF_24 = {
  names: 'A1:D6',
  x: 18.21,
  y: 75.43,
  columnPitch: 19.89,
  rowPitch: 19.28,
};
