import type { LabwareDescription, LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { cone } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';

const RACK = {
  displayCategory: 'tubeRack',
  displayVolumeUnits: 'mL',
  brand: { brand: 'Quillmark', brandId: [], links: linksTo('Quillmark') },
  format: 'irregular',
} satisfies Partial<LabwareDescription>;

const TUBES = {
  names: 'A1:B3',
  x: 35.5,
  y: 60.24,
  columnPitch: 35,
  rowPitch: 35,
  z: 7.3,
  totalLiquidVolume: 50_000,
};

const FALCON_RACK: LabwareRecipe = {
  loadName: 'quillmark_6_tuberack_falcon_50ml_conical',
  versions: [
    {
      ...RACK,
      displayName: 'Quillmark 6 Tube Rack with Falcon 50 mL Conical',
      dimensions: [127.76, 85.48, 120.3],
      grid: { ...TUBES, listedFromFront: true, depth: 113, diameter: 27.81 },
      groups: [
        {
          displayName: 'Falcon 6x50 mL Conical',
          displayCategory: 'tubeRack',
          wellBottomShape: 'v',
          brand: { brand: 'Falcon', brandId: ['352070', '352098'], links: linksTo('Falcon') },
        },
      ],
    },
    {
      grid: { geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: {
        conicalWell: [
          cone(27.81, 27.52, 112.85, 100.65),
          cone(27.52, 26.18, 100.65, 14.3),
          cone(26.18, 6.15, 14.3, 0),
        ],
      },
    },
  ],
};

const NEST_RACK: LabwareRecipe = {
  loadName: 'quillmark_6_tuberack_nest_50ml_conical',
  versions: [
    {
      ...RACK,
      displayName: 'Quillmark 6 Tube Rack with NEST 50 mL Conical',
      dimensions: [127.76, 85.48, 120.35],
      grid: { ...TUBES, depth: 113.05, diameter: 27.95 },
      groups: [
        {
          displayName: 'NEST 6x50 mL Conical',
          displayCategory: 'tubeRack',
          wellBottomShape: 'v',
          brand: { brand: 'NEST', brandId: ['602052'], links: linksTo('NEST') },
        },
      ],
    },
    {
      grid: { geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: {
        conicalWell: [
          cone(28.18, 27.95, 113.1, 109.1),
          cone(27.95, 27.69, 109.1, 108.8),
          cone(27.69, 26, 108.8, 14.35),
          cone(26, 4.5, 14.35, 0),
        ],
      },
    },
    { grid: { diameter: 28.18 } },
  ],
};

export const tubeRacks6: LabwareRecipe[] = [FALCON_RACK, NEST_RACK];
