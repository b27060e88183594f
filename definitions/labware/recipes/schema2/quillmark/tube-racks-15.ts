/*
 * Describes racks of fifteen 15 mL tubes in three rows of five, one recipe per make of tube. The
 * recipes spread the same labels and the same tube places, then add their own height, depth and
 * diameter. The Falcon and NEST racks get their inner shape in a second version from the shared
 * tube data, while the Eppendorf rack has its shape written out in its one version.
 */
import type { LabwareDescription, LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { cone, open } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';
import { FALCON_15_ML, NEST_15_ML } from './conical-tubes.ts';

/**
 * Leaves out the brand, because the Eppendorf rack gives a brand id where the other two give
 * links.
 */
const RACK = {
  displayCategory: 'tubeRack',
  displayVolumeUnits: 'mL',
  format: 'irregular',
} satisfies Partial<LabwareDescription>;

/**
 * The columns run from x 13.88 to 13.88 + 4 × 25 = 113.88, the rows from y 67.74 down to 17.74.
 * The z is left to the recipes: 7.5 for Eppendorf, 6.85 for the others.
 */
const TUBES = {
  names: 'A1:C5',
  x: 13.88,
  y: 67.74,
  columnPitch: 25,
  rowPitch: 25,
  totalLiquidVolume: 15_000,
};

/**
 * The shape is a stack of fourteen cylinders: both widths of a cone are equal, so the width jumps
 * at the borders and even grows, from 14.74 to 14.82 at height 88.37. The heights still join
 * without a gap from 117.5, the depth of the grid, down to 0.
 */
const EPPENDORF_RACK: LabwareRecipe = {
  loadName: 'quillmark_15_tuberack_eppendorf_15ml_conical',
  versions: [
    {
      ...RACK,
      displayName: 'Quillmark 15 Tube Rack with Eppendorf 15 mL',
      brand: { brand: 'Quillmark', brandId: open(['QM-TR-15']) },
      quirks: [],
      dimensions: [127.76, 85.48, 125],
      grid: { ...TUBES, z: 7.5, depth: 117.5, diameter: 15.2, geometryDefinitionId: 'conicalWell' },
      groups: [{ displayCategory: 'tubeRack', wellBottomShape: 'flat' }],
      allowedRoles: [],
      stackingOffsetWithLabware: {},
      stackingOffsetWithModule: {},
      gripperOffsets: {},
      innerLabwareGeometry: {
        conicalWell: [
          cone(15.2, 15.2, 117.5, 96.56),
          cone(14.74, 14.74, 96.56, 88.37),
          cone(14.82, 14.82, 88.37, 80.64),
          cone(14.7, 14.7, 80.64, 72.64),
          cone(14.78, 14.78, 72.64, 64.74),
          cone(14.1, 14.1, 64.74, 56.85),
          cone(14.32, 14.32, 56.85, 49.18),
          cone(13.64, 13.64, 49.18, 41.21),
          cone(13.92, 13.92, 41.21, 33.57),
          cone(13.34, 13.34, 33.57, 25.79),
          cone(13.26, 13.26, 25.79, 17.92),
          cone(10.54, 10.54, 17.92, 10.25),
          cone(6.62, 6.62, 10.25, 2.53),
          cone(4.48, 4.48, 2.53, 0),
        ],
      },
    },
  ],
};

/**
 * The third version narrows the tubes from 14.9 to 14.7, as in the Falcon rack for ten tubes.
 */
const FALCON_RACK: LabwareRecipe = {
  loadName: 'quillmark_15_tuberack_falcon_15ml_conical',
  versions: [
    {
      ...RACK,
      displayName: 'Quillmark 15 Tube Rack with Falcon 15 mL Conical',
      brand: { brand: 'Quillmark', brandId: [], links: linksTo('Quillmark') },
      dimensions: [127.76, 85.48, 124.35],
      grid: { ...TUBES, listedFromFront: true, z: 6.85, depth: 117.5, diameter: 14.9 },
      groups: [{ displayName: 'Falcon 6x15 mL Conical', ...FALCON_15_ML.group }],
    },
    {
      grid: { geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: { conicalWell: FALCON_15_ML.sections },
    },
    { grid: { diameter: 14.7 } },
  ],
};

/**
 * Height follows depth: 6.85 + 117.8 = 124.65.
 */
const NEST_RACK: LabwareRecipe = {
  loadName: 'quillmark_15_tuberack_nest_15ml_conical',
  versions: [
    {
      ...RACK,
      displayName: 'Quillmark 15 Tube Rack with NEST 15 mL Conical',
      brand: { brand: 'Quillmark', brandId: [], links: linksTo('Quillmark') },
      dimensions: [127.76, 85.48, 124.65],
      grid: { ...TUBES, z: 6.85, depth: 117.8, diameter: 15.5 },
      groups: [{ displayName: 'NEST 15x15 mL Conical', ...NEST_15_ML.group }],
    },
    {
      grid: { geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: { conicalWell: NEST_15_ML.sections },
    },
  ],
};

export const tubeRacks15: LabwareRecipe[] = [EPPENDORF_RACK, FALCON_RACK, NEST_RACK];
