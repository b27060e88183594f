/*
 * Describes five flat-bottomed Corning plates, with 6, 12, 24, 48 and 384 wells. The first four
 * spell out well names, pitches and a round well; the last starts from GRID_OF_384 and has square
 * ones. Each starts from a full entry, and later ones add stacking offsets, an inner shape and
 * finer grid figures. Whenever z or depth is edited, check that the two still add up to the plate
 * height, since they change in separate versions in some plates.
 */
import type { LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { box, cone, GRID_OF_384, open } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';

/**
 * The inner cone holds about 16,850 cubic millimetres, in line with the 16_800 µL of the grid. The
 * last version takes over the cone's depth and top diameter, and lowers nothing at the rim: 2.871
 * + 17.399 = 20.27. With y at 62.31, row B lies at 62.31 - 39.12 = 23.19, almost as far from the
 * front as row A is from the back.
 */
const PLATE_OF_6: LabwareRecipe = {
  loadName: 'corning_6_wellplate_16.8ml_flat',
  versions: [
    {
      displayName: 'Corning 6 Well Plate 16.8 mL Flat',
      displayCategory: 'wellPlate',
      displayVolumeUnits: 'mL',
      brand: { brand: 'Corning', brandId: ['3335', '3506', '3516', '3471'], links: linksTo('Corning') },
      format: 'irregular',
      dimensions: [127.76, 85.47, 20.27],
      grid: {
        names: 'A1:B3',
        x: 24.76,
        y: 62.28,
        columnPitch: 39.12,
        rowPitch: 39.12,
        listedFromFront: true,
        z: 2.87,
        depth: 17.4,
        diameter: 35.43,
        totalLiquidVolume: 16_800,
      },
      groups: [{ wellBottomShape: 'flat' }],
    },
    { stackingOffsetWithLabware: { quillmark_aluminum_flat_bottom_plate: 4.5 } },
    {
      grid: { geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: { conicalWell: [cone(35.433, 34.798, 17.399, 0)] },
    },
    { stackingOffsetWithLabware: { 'corning_6_wellplate_16.8ml_flat': 1.74 } },
    { grid: { y: 62.31, z: 2.871, depth: 17.399, diameter: 35.433 } },
  ],
};

/**
 * Depth changes in the third version and z only in the fifth, after which 2.621 + 17.399 = 20.02
 * matches the height. Rows are centred: row C lies at 68.81 - 2 × 26.01 = 16.79, and row A is 85.6
 * - 68.81 = 16.79 from the back. The load name contains a dot, so it needs quotes when used as a
 * key.
 */
const PLATE_OF_12: LabwareRecipe = {
  loadName: 'corning_12_wellplate_6.9ml_flat',
  versions: [
    {
      displayName: 'Corning 12 Well Plate 6.9 mL Flat',
      displayCategory: 'wellPlate',
      displayVolumeUnits: 'mL',
      brand: { brand: 'Corning', brandId: ['3336', '3512', '3513'], links: linksTo('Corning') },
      format: 'irregular',
      dimensions: [127.89, 85.6, 20.02],
      grid: {
        names: 'A1:C4',
        x: 24.94,
        y: 68.81,
        columnPitch: 26.01,
        rowPitch: 26.01,
        listedFromFront: true,
        z: 2.49,
        depth: 17.53,
        diameter: 22.73,
        totalLiquidVolume: 6900,
      },
      groups: [{ wellBottomShape: 'flat' }],
    },
    {
      gripForce: 16,
      gripHeightFromLabwareBottom: 18.3,
      stackingOffsetWithLabware: { quillmark_aluminum_flat_bottom_plate: 4.5 },
    },
    {
      grid: { depth: 17.399, geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: { conicalWell: [cone(22.733, 22.098, 17.399, 0)] },
    },
    { stackingOffsetWithLabware: { 'corning_12_wellplate_6.9ml_flat': 0.93 } },
    { grid: { z: 2.621, diameter: 22.733 } },
  ],
};

/**
 * The last version rounds nothing off: depth and diameter become the cone's own 17.399 and 16.256,
 * and z goes to 2.871 to keep the height of 20.27. It also shifts the first well by 0.02 along
 * both axes, and since the pitches stay as they are, the whole grid moves with it.
 */
const PLATE_OF_24: LabwareRecipe = {
  loadName: 'corning_24_wellplate_3.4ml_flat',
  versions: [
    {
      displayName: 'Corning 24 Well Plate 3.4 mL Flat',
      displayCategory: 'wellPlate',
      displayVolumeUnits: 'mL',
      brand: {
        brand: 'Corning',
        brandId: ['3337', '3524', '3526', '3527', '3473', '3738', '3987'],
        links: linksTo('Corning'),
      },
      format: 'irregular',
      dimensions: [127.76, 85.47, 20.27],
      grid: {
        names: 'A1:D6',
        x: 17.48,
        y: 71.67,
        columnPitch: 19.3,
        rowPitch: 19.3,
        listedFromFront: true,
        z: 2.87,
        depth: 17.4,
        diameter: 16.26,
        totalLiquidVolume: 3400,
      },
      groups: [{ wellBottomShape: 'flat' }],
    },
    { stackingOffsetWithLabware: { quillmark_aluminum_flat_bottom_plate: 4.15 } },
    {
      grid: { geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: { conicalWell: [cone(16.256, 15.621, 17.399, 0)] },
    },
    { stackingOffsetWithLabware: { 'corning_24_wellplate_3.4ml_flat': 1.32 } },
    { grid: { x: 17.46, y: 71.69, z: 2.871, depth: 17.399, diameter: 16.256 } },
  ],
};

/**
 * The third version narrows the grid's wells from 11.56 to 11.1, to agree with a cone 11.0998 wide
 * at the top. The fourth restates that cone in three decimals and moves z and depth by 0.001 in
 * opposite directions, so their sum stays 20.02. An offset of 0 on itself means that stacked
 * plates do not overlap: two stand 40.04 high.
 */
const PLATE_OF_48: LabwareRecipe = {
  loadName: 'corning_48_wellplate_1.6ml_flat',
  versions: [
    {
      displayName: 'Corning 48 Well Plate 1.6 mL Flat',
      displayCategory: 'wellPlate',
      displayVolumeUnits: 'mL',
      brand: { brand: 'Corning', brandId: ['3548'], links: linksTo('Corning') },
      format: 'irregular',
      dimensions: [127.89, 85.6, 20.02],
      grid: {
        names: 'A1:F8',
        x: 18.16,
        y: 75.48,
        columnPitch: 13.08,
        rowPitch: 13.08,
        listedFromFront: true,
        z: 2.62,
        depth: 17.4,
        diameter: 11.56,
        totalLiquidVolume: 1600,
      },
      groups: [{ wellBottomShape: 'flat' }],
    },
    {
      gripForce: 16,
      gripHeightFromLabwareBottom: 18.3,
      stackingOffsetWithLabware: { quillmark_aluminum_flat_bottom_plate: 4.4 },
    },
    {
      grid: { diameter: 11.1, geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: { conicalWell: [cone(11.0998, 10.6426, 17.4, 0)] },
    },
    {
      grid: { z: 2.621, depth: 17.399 },
      innerLabwareGeometry: { conicalWell: [cone(11.1, 10.643, 17.399, 0)] },
    },
    { stackingOffsetWithLabware: { 'corning_48_wellplate_1.6ml_flat': 0 } },
    { grid: { y: 75.52 } },
  ],
};

/**
 * The square well tapers from 3.6322 at the top to 2.667 at the floor, so the grid's side length
 * is true only of the opening. The fourth version rounds the top to 3.632 and the fifth gives the
 * grid the same value. Depth and z keep their first values, 2.79 + 11.43 = 14.22.
 */
const PLATE_OF_384: LabwareRecipe = {
  loadName: 'corning_384_wellplate_112ul_flat',
  versions: [
    {
      displayName: 'Corning 384 Well Plate 112 µL Flat',
      displayCategory: 'wellPlate',
      brand: {
        brand: 'Corning',
        brandId: ['3640', '3662', '3680', '3700', '3701', '3702'],
        links: linksTo('Corning'),
      },
      format: '384Standard',
      dimensions: [127.76, 85.47, 14.22],
      grid: open({
        ...GRID_OF_384,
        x: 12.13,
        y: 76.49,
        z: 2.79,
        depth: 11.43,
        xDimension: 3.63,
        yDimension: 3.63,
        totalLiquidVolume: 112,
      }),
      groups: [{ wellBottomShape: 'flat' }],
    },
    {
      gripForce: 15,
      gripHeightFromLabwareBottom: 12.4,
      stackingOffsetWithLabware: {
        quillmark_universal_flat_adapter: 8.32,
        quillmark_aluminum_flat_bottom_plate: 4.4,
      },
    },
    {
      grid: { geometryDefinitionId: open('flatWell') },
      innerLabwareGeometry: { flatWell: [box([3.6322, 3.6322], [2.667, 2.667], 11.43, 0)] },
    },
    { innerLabwareGeometry: { flatWell: [box([3.632, 3.632], [2.667, 2.667], 11.43, 0)] } },
    { grid: open({ xDimension: 3.632, yDimension: 3.632 }) },
  ],
};

export const corningMultiwellPlates: LabwareRecipe[] = [
  PLATE_OF_6,
  PLATE_OF_12,
  PLATE_OF_24,
  PLATE_OF_48,
  PLATE_OF_384,
];
