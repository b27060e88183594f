/*
 * Describes two racks of six 50 mL tubes that share labels, tube places and the z of 7.3. The
 * recipes add depth and diameter, and a second version links the grid to the tube's inner shape.
 */
import type { LabwareDescription, LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';
import { FALCON_50_ML, NEST_50_ML } from './conical-tubes.ts';

const RACK = {
  displayCategory: 'tubeRack',
  displayVolumeUnits: 'mL',
  brand: { brand: 'Quillmark', brandId: [], links: linksTo('Quillmark') },
  format: 'irregular',
} satisfies Partial<LabwareDescription>;

/**
 * The columns stand at x 35.5, 70.5 and 105.5, the rows at y 60.24 and 25.24. As z is shared, a
 * new value would alter the tube tops in both racks.
 */
const TUBES = {
  names: 'A1:B3',
  x: 35.5,
  y: 60.24,
  columnPitch: 35,
  rowPitch: 35,
  z: 7.3,
  totalLiquidVolume: 50_000,
};

/**
 * Overall height is z plus depth, 7.3 + 113 = 120.3.
 */
const FALCON_RACK: LabwareRecipe = {
  loadName: 'quillmark_6_tuberack_falcon_50ml_conical',
  versions: [
    {
      ...RACK,
      displayName: 'Quillmark 6 Tube Rack with Falcon 50 mL Conical',
      dimensions: [127.76, 85.48, 120.3],
      grid: { ...TUBES, listedFromFront: true, depth: 113, diameter: 27.81 },
      groups: [{ displayName: 'Falcon 6x50 mL Conical', ...FALCON_50_ML.group }],
    },
    {
      grid: { geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: { conicalWell: FALCON_50_ML.sections },
    },
  ],
};

/**
 * The diameter of 28.18 comes in a third version here, whereas the rack for ten tubes sets it
 * along with the shape.
 */
const NEST_RACK: LabwareRecipe = {
  loadName: 'quillmark_6_tuberack_nest_50ml_conical',
  versions: [
    {
      ...RACK,
      displayName: 'Quillmark 6 Tube Rack with NEST 50 mL Conical',
      dimensions: [127.76, 85.48, 120.35],
      grid: { ...TUBES, depth: 113.05, diameter: 27.95 },
      groups: [{ displayName: 'NEST 6x50 mL Conical', ...NEST_50_ML.group }],
    },
    {
      grid: { geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: { conicalWell: NEST_50_ML.sections },
    },
    { grid: { diameter: 28.18 } },
  ],
};

export const tubeRacks6: LabwareRecipe[] = [FALCON_RACK, NEST_RACK];
