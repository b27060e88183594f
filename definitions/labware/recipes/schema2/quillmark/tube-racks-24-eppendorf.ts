/*
 * Describes the racks of 24 Eppendorf tubes, two in the maker's common rack and one in acrylic.
 * The common rack's labels and places are spread in, and the tube data supplies the group and the
 * sections. The acrylic rack has places of its own and a single version without an inner shape.
 */
import type { LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { PLACES_IN_RACK_OF_24, RACK_OF_24 } from './rack-of-24.ts';
import { EPPENDORF_SNAPCAP_1_5_ML, EPPENDORF_SNAPCAP_2_ML } from './small-tubes.ts';

/**
 * The tubes end level with the rack's stated height, 42.05 + 37.8 = 79.85. The third version
 * widens the diameter from 8.7 to 10, the rim width in the tube's sections.
 */
const RACK_1_5_ML: LabwareRecipe = {
  loadName: 'quillmark_24_tuberack_eppendorf_1.5ml_safelock_snapcap',
  versions: [
    {
      ...RACK_OF_24,
      displayName: 'Quillmark 24 Tube Rack with Eppendorf 1.5 mL Safe-Lock Snapcap',
      dimensions: [127.75, 85.5, 79.85],
      grid: {
        ...PLACES_IN_RACK_OF_24,
        listedFromFront: true,
        z: 42.05,
        depth: 37.8,
        diameter: 8.7,
        totalLiquidVolume: 1500,
      },
      groups: [EPPENDORF_SNAPCAP_1_5_ML.group],
    },
    {
      grid: { geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: { conicalWell: EPPENDORF_SNAPCAP_1_5_ML.sections },
    },
    { grid: { diameter: 10 } },
  ],
};

/**
 * As with the 1.5 mL rack, the last version brings the diameter, here 8.8, to the rim width of 10.
 */
const RACK_2_ML: LabwareRecipe = {
  loadName: 'quillmark_24_tuberack_eppendorf_2ml_safelock_snapcap',
  versions: [
    {
      ...RACK_OF_24,
      displayName: 'Quillmark 24 Tube Rack with Eppendorf 2 mL Safe-Lock Snapcap',
      dimensions: [127.75, 85.5, 79.85],
      grid: {
        ...PLACES_IN_RACK_OF_24,
        listedFromFront: true,
        z: 41.27,
        depth: 39.1,
        diameter: 8.8,
        totalLiquidVolume: 2000,
      },
      groups: [EPPENDORF_SNAPCAP_2_ML.group],
    },
    {
      grid: { geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: { conicalWell: EPPENDORF_SNAPCAP_2_ML.sections },
    },
    { grid: { diameter: 10 } },
  ],
};

/**
 * The brand after the spread replaces the shared brand object whole, so brandId is repeated and
 * the links become empty. Columns run from x 15.28 to 112.78, rows from y 72.4 down to 13.9.
 */
const ACRYLIC_RACK_2_ML: LabwareRecipe = {
  loadName: 'quillmark_24_tuberack_eppendorf_2ml_safelock_snapcap_acrylic',
  versions: [
    {
      ...RACK_OF_24,
      displayName: 'Quillmark 24 Tube Rack (Acrylic) with Eppendorf 2 mL Safe-Lock Snapcap',
      brand: { brand: 'Quillmark', brandId: [], links: [] },
      dimensions: [127.76, 85.48, 52],
      grid: {
        names: 'A1:D6',
        x: 15.28,
        y: 72.4,
        columnPitch: 19.5,
        rowPitch: 19.5,
        listedFromFront: true,
        z: 13.42,
        depth: 38.58,
        diameter: 9.9,
        totalLiquidVolume: 2000,
      },
      groups: [EPPENDORF_SNAPCAP_2_ML.group],
    },
  ],
};

export const tubeRacks24Eppendorf: LabwareRecipe[] = [RACK_1_5_ML, RACK_2_ML, ACRYLIC_RACK_2_ML];
