/*
 * Describes two racks of 24 tubes of no particular make. Both take their group from the generic 2
 * mL screwcap, but the 2 mL rack alone also uses its sections.
 */
import type { LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { PLACES_IN_RACK_OF_24, RACK_OF_24 } from './rack-of-24.ts';
import { GENERIC_SCREWCAP_2_ML } from './small-tubes.ts';

/**
 * The new displayName must follow the spread, or the group would keep the name of the 2 mL
 * screwcap. The tubes end at the top of the rack: 35 + 20 = 55.
 */
const ACRYLIC_RACK_WITH_SNAPCAPS: LabwareRecipe = {
  loadName: 'quillmark_24_tuberack_generic_0.75ml_snapcap_acrylic',
  versions: [
    {
      ...RACK_OF_24,
      displayName: 'Quillmark 24 Tube Rack (Acrylic) with Generic 0.75 mL Snapcap',
      brand: { brand: 'Quillmark', brandId: [], links: [] },
      dimensions: [127.76, 85.48, 55],
      grid: {
        names: 'A1:D6',
        x: 16.76,
        y: 70.62,
        columnPitch: 19.56,
        rowPitch: 19.56,
        listedFromFront: true,
        z: 35,
        depth: 20,
        diameter: 6,
        totalLiquidVolume: 750,
      },
      groups: [{ ...GENERIC_SCREWCAP_2_ML.group, displayName: 'Generic 0.75 mL Snapcap' }],
    },
  ],
};

/**
 * Depth 42 and diameter 8.5 already equal the rim height and width of the tube's sections, so the
 * second version adds the shape without correcting the grid.
 */
const RACK_WITH_SCREWCAPS: LabwareRecipe = {
  loadName: 'quillmark_24_tuberack_generic_2ml_screwcap',
  versions: [
    {
      ...RACK_OF_24,
      displayName: 'Quillmark 24 Tube Rack with Generic 2 mL Screwcap',
      dimensions: [127.75, 85.5, 84],
      grid: {
        ...PLACES_IN_RACK_OF_24,
        listedFromFront: true,
        z: 42,
        depth: 42,
        diameter: 8.5,
        totalLiquidVolume: 2000,
      },
      groups: [GENERIC_SCREWCAP_2_ML.group],
    },
    {
      grid: { geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: { conicalWell: GENERIC_SCREWCAP_2_ML.sections },
    },
  ],
};

export const tubeRacks24Generic: LabwareRecipe[] = [ACRYLIC_RACK_WITH_SNAPCAPS, RACK_WITH_SCREWCAPS];
