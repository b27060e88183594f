import type { LabwareRecipe, WellGroup } from '#definitions/labware/recipes/recipe.ts';
import { cone, roundBottom } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';
import { PLACES_IN_RACK_OF_24, RACK_OF_24 } from './rack-of-24.ts';

const TUBES_OF_2_ML: WellGroup = {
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
};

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
      groups: [
        {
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
      ],
    },
    {
      grid: { geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: {
        conicalWell: [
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
      },
    },
    { grid: { diameter: 10 } },
  ],
};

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
      groups: [TUBES_OF_2_ML],
    },
    {
      grid: { geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: {
        conicalWell: [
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
      },
    },
    { grid: { diameter: 10 } },
  ],
};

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
      groups: [TUBES_OF_2_ML],
    },
  ],
};

export const tubeRacks24Eppendorf: LabwareRecipe[] = [RACK_1_5_ML, RACK_2_ML, ACRYLIC_RACK_2_ML];
