/*
 * Describes racks that hold six 15 mL and four 50 mL tubes side by side. The two sizes differ in
 * spacing, depth and width, so the wells are split into two named grids, and the groups tie labels
 * to the same wells by name. The first version of a recipe is a full description, while later ones
 * list a few fields under the same grid names. A geometryDefinitionId has to match a key of
 * innerLabwareGeometry, or the wells would point to no shape.
 */
import type { LabwareRecipe, WellGroup } from '#definitions/labware/recipes/recipe.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';
import { FALCON_15_ML, FALCON_50_ML, NEST_15_ML, NEST_50_ML } from './conical-tubes.ts';

/**
 * The range must cover the same wells as the 15 mL grids. The tube's own group is spread last, so
 * a field it had in common with the lines above would win over them.
 */
const FALCON_TUBES_OF_15_ML: WellGroup = {
  wells: ['A1:C2'],
  displayName: 'Falcon 6x15 mL Conical',
  ...FALCON_15_ML.group,
};

/**
 * Columns 3 and 4 have just the rows A and B, so these racks have no C3 or C4.
 */
const FALCON_TUBES_OF_50_ML: WellGroup = {
  wells: ['A3:B4'],
  displayName: 'Falcon 4x50 mL Conical',
  ...FALCON_50_ML.group,
};

/**
 * At a pitch of 25 the small tubes stand at x 13.88 and 38.88 and, counting down from row A, at y
 * 67.75, 42.75 and 17.75. They set the height of the rack, 6.85 + 117.5 = 124.35, while the large
 * ones end lower, at 7.3 + 113 = 120.3. The second version also shortens the large tubes to
 * 112.85, and the third touches the small tubes' diameter alone.
 */
const FALCON_RACK: LabwareRecipe = {
  loadName: 'quillmark_10_tuberack_falcon_4x50ml_6x15ml_conical',
  versions: [
    {
      displayName: 'Quillmark 10 Tube Rack with Falcon 4x50 mL, 6x15 mL Conical',
      displayCategory: 'tubeRack',
      displayVolumeUnits: 'mL',
      brand: { brand: 'Quillmark', brandId: [], links: linksTo('Quillmark') },
      format: 'irregular',
      dimensions: [127.75, 85.5, 124.35],
      grids: {
        tubes15ml: {
          names: 'A1:C2',
          x: 13.88,
          y: 67.75,
          columnPitch: 25,
          rowPitch: 25,
          z: 6.85,
          depth: 117.5,
          diameter: 14.9,
          totalLiquidVolume: 15_000,
        },
        tubes50ml: {
          names: 'A3:B4',
          x: 71.38,
          y: 60.25,
          columnPitch: 35,
          rowPitch: 35,
          z: 7.3,
          depth: 113,
          diameter: 27.81,
          totalLiquidVolume: 50_000,
        },
      },
      groups: [FALCON_TUBES_OF_15_ML, FALCON_TUBES_OF_50_ML],
    },
    {
      grids: {
        tubes15ml: { geometryDefinitionId: '15mlconicalWell' },
        tubes50ml: { geometryDefinitionId: '50mlconicalWell', depth: 112.85 },
      },
      innerLabwareGeometry: {
        '15mlconicalWell': FALCON_15_ML.sections,
        '50mlconicalWell': FALCON_50_ML.sections,
      },
    },
    { grids: { tubes15ml: { diameter: 14.7 } } },
  ],
};

/**
 * Here x has one value per column and y one per row, falling from row A, so the lists must be as
 * long as the names imply: two and three for A1:C2. The groups come in the opposite order to the
 * Falcon rack above.
 */
const ACRYLIC_FALCON_RACK: LabwareRecipe = {
  loadName: 'quillmark_10_tuberack_falcon_4x50ml_6x15ml_conical_acrylic',
  versions: [
    {
      displayName: 'Quillmark 10 Tube Rack (Acrylic) with Falcon 4x50 mL, 6x15 mL Conical',
      displayCategory: 'tubeRack',
      displayVolumeUnits: 'mL',
      brand: { brand: 'Quillmark', brandId: [], links: [] },
      format: 'irregular',
      dimensions: [127.75, 85.5, 123.76],
      grids: {
        tubes15ml: {
          names: 'A1:C2',
          x: [19, 42],
          y: [74, 42.5, 11],
          z: 5.78,
          depth: 117.98,
          diameter: 14.9,
          totalLiquidVolume: 15_000,
        },
        tubes50ml: {
          names: 'A3:B4',
          x: [70.2, 106.1],
          y: [62.2, 16.8],
          z: 5.95,
          depth: 113.85,
          diameter: 27.81,
          totalLiquidVolume: 50_000,
        },
      },
      groups: [FALCON_TUBES_OF_50_ML, FALCON_TUBES_OF_15_ML],
    },
  ],
};

/**
 * The tubes stand where they do in the Falcon rack, but the 15 mL ones are 0.3 longer, which
 * raises the rack to 6.85 + 117.8 = 124.65. The shape keys are spelled differently from the Falcon
 * ones, so ids can't be copied from one recipe to the other.
 */
const NEST_RACK: LabwareRecipe = {
  loadName: 'quillmark_10_tuberack_nest_4x50ml_6x15ml_conical',
  versions: [
    {
      displayName: 'Quillmark 10 Tube Rack with NEST 4x50 mL, 6x15 mL Conical',
      displayCategory: 'tubeRack',
      displayVolumeUnits: 'mL',
      brand: { brand: 'Quillmark', brandId: [], links: linksTo('Quillmark') },
      format: 'irregular',
      dimensions: [127.76, 85.48, 124.65],
      grids: {
        tubes15ml: {
          names: 'A1:C2',
          x: 13.88,
          y: 67.75,
          columnPitch: 25,
          rowPitch: 25,
          z: 6.85,
          depth: 117.8,
          diameter: 15.5,
          totalLiquidVolume: 15_000,
        },
        tubes50ml: {
          names: 'A3:B4',
          x: 71.38,
          y: 60.25,
          columnPitch: 35,
          rowPitch: 35,
          z: 7.3,
          depth: 113.05,
          diameter: 27.95,
          totalLiquidVolume: 50_000,
        },
      },
      groups: [
        { wells: ['A1:C2'], displayName: 'NEST 6x15 mL Conical', ...NEST_15_ML.group },
        { wells: ['A3:B4'], displayName: 'NEST 4x50 mL Conical', ...NEST_50_ML.group },
      ],
    },
    {
      grids: {
        tubes15ml: { geometryDefinitionId: 'conicalWell15mL' },
        tubes50ml: { geometryDefinitionId: 'conicalWell50mL', diameter: 28.18, depth: 113.1 },
      },
      innerLabwareGeometry: {
        conicalWell15mL: NEST_15_ML.sections,
        conicalWell50mL: NEST_50_ML.sections,
      },
    },
  ],
};

export const tubeRacks10: LabwareRecipe[] = [FALCON_RACK, ACRYLIC_FALCON_RACK, NEST_RACK];
