/*
 * Describes the racks of 24 NEST tubes, one recipe per size and cap. They share the labels and
 * places of the common rack and differ in z, depth, diameter and volume, with the group and shape
 * taken from the tube data. The first version stands without an inner shape; a later one links the
 * grid to the key conicalWell. Whichever version corrects the diameter, it ends at the rim width
 * of the tube's sections.
 */
import type { LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { PLACES_IN_RACK_OF_24, RACK_OF_24 } from './rack-of-24.ts';
import {
  FIRST_SECTIONS_OF_NEST_SCREWCAP_0_5_ML,
  NEST_SCREWCAP_0_5_ML,
  NEST_SCREWCAP_1_5_ML,
  NEST_SCREWCAP_2_ML,
  NEST_SNAPCAP_1_5_ML,
  NEST_SNAPCAP_2_ML,
} from './small-tubes.ts';

/**
 * The inner shape comes in two steps: the second version uses the sections that are 3 wide above
 * the tip, and the third swaps in those with 2.8 under the same key, so the grid's link needs no
 * change. The fourth brings the diameter from 8.69 to the rim width of 8.56.
 */
const SCREWCAP_0_5_ML: LabwareRecipe = {
  loadName: 'quillmark_24_tuberack_nest_0.5ml_screwcap',
  versions: [
    {
      ...RACK_OF_24,
      displayName: 'Quillmark 24 Tube Rack with NEST 0.5 mL Screwcap',
      dimensions: [127.75, 85.5, 85.2],
      grid: { ...PLACES_IN_RACK_OF_24, z: 60, depth: 25.2, diameter: 8.69, totalLiquidVolume: 500 },
      groups: [NEST_SCREWCAP_0_5_ML.group],
    },
    {
      grid: { geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: { conicalWell: FIRST_SECTIONS_OF_NEST_SCREWCAP_0_5_ML },
    },
    { innerLabwareGeometry: { conicalWell: NEST_SCREWCAP_0_5_ML.sections } },
    { grid: { diameter: 8.56 } },
  ],
};

/**
 * The first depth fills the rack to its height, 41.3 + 43.9 = 85.2. The second version cuts it to
 * 42.6 so that it agrees with the top of the sections it adds.
 */
const SCREWCAP_1_5_ML: LabwareRecipe = {
  loadName: 'quillmark_24_tuberack_nest_1.5ml_screwcap',
  versions: [
    {
      ...RACK_OF_24,
      displayName: 'Quillmark 24 Tube Rack with NEST 1.5 mL Screwcap',
      dimensions: [127.75, 85.5, 85.2],
      grid: { ...PLACES_IN_RACK_OF_24, z: 41.3, depth: 43.9, diameter: 8.69, totalLiquidVolume: 1500 },
      groups: [NEST_SCREWCAP_1_5_ML.group],
    },
    {
      grid: { depth: 42.6, diameter: 8.55, geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: { conicalWell: NEST_SCREWCAP_1_5_ML.sections },
    },
  ],
};

/**
 * Depth 37.9 already matches the top of the sections, so the second version corrects the diameter
 * alone, from 10.2 to 9.9.
 */
const SNAPCAP_1_5_ML: LabwareRecipe = {
  loadName: 'quillmark_24_tuberack_nest_1.5ml_snapcap',
  versions: [
    {
      ...RACK_OF_24,
      displayName: 'Quillmark 24 Tube Rack with NEST 1.5 mL Snapcap',
      dimensions: [127.75, 85.5, 79.55],
      grid: { ...PLACES_IN_RACK_OF_24, z: 41.65, depth: 37.9, diameter: 10.2, totalLiquidVolume: 1500 },
      groups: [NEST_SNAPCAP_1_5_ML.group],
    },
    {
      grid: { diameter: 9.9, geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: { conicalWell: NEST_SNAPCAP_1_5_ML.sections },
    },
  ],
};

/**
 * Depth goes from 44.05 to 43.4 along with the new shape, whose first cone starts at that height.
 */
const SCREWCAP_2_ML: LabwareRecipe = {
  loadName: 'quillmark_24_tuberack_nest_2ml_screwcap',
  versions: [
    {
      ...RACK_OF_24,
      displayName: 'Quillmark 24 Tube Rack with NEST 2 mL Screwcap',
      dimensions: [127.75, 85.5, 85.35],
      grid: { ...PLACES_IN_RACK_OF_24, z: 41.3, depth: 44.05, diameter: 8.69, totalLiquidVolume: 2000 },
      groups: [NEST_SCREWCAP_2_ML.group],
    },
    {
      grid: { depth: 43.4, diameter: 8.55, geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: { conicalWell: NEST_SCREWCAP_2_ML.sections },
    },
  ],
};

/**
 * The diameter shrinks from 10.18 to 9.28, while the depth of 39.28 agrees with the sections from
 * the start.
 */
const SNAPCAP_2_ML: LabwareRecipe = {
  loadName: 'quillmark_24_tuberack_nest_2ml_snapcap',
  versions: [
    {
      ...RACK_OF_24,
      displayName: 'Quillmark 24 Tube Rack with NEST 2 mL Snapcap',
      dimensions: [127.75, 85.5, 79.45],
      grid: { ...PLACES_IN_RACK_OF_24, z: 40.17, depth: 39.28, diameter: 10.18, totalLiquidVolume: 2000 },
      groups: [NEST_SNAPCAP_2_ML.group],
    },
    {
      grid: { diameter: 9.28, geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: { conicalWell: NEST_SNAPCAP_2_ML.sections },
    },
  ],
};

export const tubeRacks24Nest: LabwareRecipe[] = [
  SCREWCAP_0_5_ML,
  SCREWCAP_1_5_ML,
  SNAPCAP_1_5_ML,
  SCREWCAP_2_ML,
  SNAPCAP_2_ML,
];
