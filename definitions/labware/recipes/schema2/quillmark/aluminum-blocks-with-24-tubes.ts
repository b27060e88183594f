/*
 * Describes aluminum blocks that hold 24 tubes, as six recipes that differ in tube and height. A
 * recipe's first version spreads the shared block fields and tube positions and takes its well
 * group from the tube constants. Later versions list only what changes, such as a new diameter or
 * a geometry built from the same tube's sections. In these recipes the highest point is the tube
 * rim, so z plus depth gives the block's height once the figures are settled.
 */
import type { LabwareDescription, LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';
import {
  FIRST_SECTIONS_OF_NEST_SCREWCAP_0_5_ML,
  GENERIC_SCREWCAP_2_ML,
  NEST_SCREWCAP_0_5_ML,
  NEST_SCREWCAP_1_5_ML,
  NEST_SCREWCAP_2_ML,
  NEST_SNAPCAP_1_5_ML,
  NEST_SNAPCAP_2_ML,
} from './small-tubes.ts';

/** The block, but for its height and what depends on the tubes. */
const BLOCK = {
  displayCategory: 'aluminumBlock',
  displayVolumeUnits: 'mL',
  brand: { brand: 'Quillmark', brandId: [], links: linksTo('Quillmark') },
  format: 'irregular',
  quirks: ['gripperIncompatible'],
} satisfies Partial<LabwareDescription>;

/**
 * Position of A1 and the steps from it. Rows run toward the front: D1 lies at 68.62 - 3 × 17.25 =
 * 16.87, and column 6 at 20.75 + 5 × 17.25 = 107. Overrides must follow the spread, or these
 * values win.
 */
const PLACES = { names: 'A1:D6', x: 20.75, y: 68.62, columnPitch: 17.25, rowPitch: 17.25 };

/**
 * The only recipe here that replaces the shared y, with 68.63, and blanks the shared quirks in its
 * first version; the second version adds the quirk back. That version also sets the height to
 * 48.7, which is z 6.7 plus depth 42.
 */
const GENERIC_BLOCK: LabwareRecipe = {
  loadName: 'quillmark_24_aluminumblock_generic_2ml_screwcap',
  versions: [
    {
      ...BLOCK,
      displayName: 'Quillmark 24 Well Aluminum Block with Generic 2 mL Screwcap',
      quirks: undefined,
      dimensions: [127.75, 85.5, 42],
      grid: {
        ...PLACES,
        y: 68.63,
        listedFromFront: true,
        z: 6.7,
        depth: 42,
        diameter: 8.5,
        totalLiquidVolume: 2000,
      },
      groups: [GENERIC_SCREWCAP_2_ML.group],
    },
    { quirks: ['gripperIncompatible'], dimensions: [127.75, 85.5, 48.7] },
    {
      grid: { geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: { conicalWell: GENERIC_SCREWCAP_2_ML.sections },
    },
  ],
};

/**
 * The short tube sits high: 24.15 + 25.2 = 49.35. Its geometry came in two steps, so version 2
 * uses the first set of sections and version 3 replaces it under the same conicalWell key.
 */
const NEST_BLOCK_0_5_ML: LabwareRecipe = {
  loadName: 'quillmark_24_aluminumblock_nest_0.5ml_screwcap',
  versions: [
    {
      ...BLOCK,
      displayName: 'Quillmark 24 Well Aluminum Block with NEST 0.5 mL Screwcap',
      dimensions: [127.75, 85.5, 49.35],
      grid: { ...PLACES, z: 24.15, depth: 25.2, diameter: 8.69, totalLiquidVolume: 500 },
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
 * The geometryDefinitionId must match a key of innerLabwareGeometry, here conicalWell. The last
 * version narrows only the diameter, from 8.69 to 8.55; height stays 5.45 + 43.9 = 49.35.
 */
const NEST_SCREWCAP_BLOCK_1_5_ML: LabwareRecipe = {
  loadName: 'quillmark_24_aluminumblock_nest_1.5ml_screwcap',
  versions: [
    {
      ...BLOCK,
      displayName: 'Quillmark 24 Well Aluminum Block with NEST 1.5 mL Screwcap',
      dimensions: [127.75, 85.5, 49.35],
      grid: { ...PLACES, z: 5.45, depth: 43.9, diameter: 8.69, totalLiquidVolume: 1500 },
      groups: [NEST_SCREWCAP_1_5_ML.group],
    },
    {
      grid: { geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: { conicalWell: NEST_SCREWCAP_1_5_ML.sections },
    },
    { grid: { diameter: 8.55 } },
  ],
};

/**
 * Lower than the screwcap block of equal volume, since 5.8 + 37.9 = 43.7.
 */
const NEST_SNAPCAP_BLOCK_1_5_ML: LabwareRecipe = {
  loadName: 'quillmark_24_aluminumblock_nest_1.5ml_snapcap',
  versions: [
    {
      ...BLOCK,
      displayName: 'Quillmark 24 Well Aluminum Block with NEST 1.5 mL Snapcap',
      dimensions: [127.75, 85.5, 43.7],
      grid: { ...PLACES, z: 5.8, depth: 37.9, diameter: 10.2, totalLiquidVolume: 1500 },
      groups: [NEST_SNAPCAP_1_5_ML.group],
    },
    {
      grid: { geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: { conicalWell: NEST_SNAPCAP_1_5_ML.sections },
    },
    { grid: { diameter: 9.9 } },
  ],
};

/**
 * Shares z and diameter with the 1.5 mL screwcap block; the extra 0.15 of depth gives the height
 * of 5.45 + 44.05 = 49.5.
 */
const NEST_SCREWCAP_BLOCK_2_ML: LabwareRecipe = {
  loadName: 'quillmark_24_aluminumblock_nest_2ml_screwcap',
  versions: [
    {
      ...BLOCK,
      displayName: 'Quillmark 24 Well Aluminum Block with NEST 2 mL Screwcap',
      dimensions: [127.75, 85.5, 49.5],
      grid: { ...PLACES, z: 5.45, depth: 44.05, diameter: 8.69, totalLiquidVolume: 2000 },
      groups: [NEST_SCREWCAP_2_ML.group],
    },
    {
      grid: { geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: { conicalWell: NEST_SCREWCAP_2_ML.sections },
    },
    { grid: { diameter: 8.55 } },
  ],
};

/**
 * Here 4.32 + 39.28 = 43.6, so a change to z or depth needs a matching change to the height.
 */
const NEST_SNAPCAP_BLOCK_2_ML: LabwareRecipe = {
  loadName: 'quillmark_24_aluminumblock_nest_2ml_snapcap',
  versions: [
    {
      ...BLOCK,
      displayName: 'Quillmark 24 Well Aluminum Block with NEST 2 mL Snapcap',
      dimensions: [127.75, 85.5, 43.6],
      grid: { ...PLACES, z: 4.32, depth: 39.28, diameter: 10.18, totalLiquidVolume: 2000 },
      groups: [NEST_SNAPCAP_2_ML.group],
    },
    {
      grid: { geometryDefinitionId: 'conicalWell' },
      innerLabwareGeometry: { conicalWell: NEST_SNAPCAP_2_ML.sections },
    },
    { grid: { diameter: 9.28 } },
  ],
};

/**
 * A recipe defined above reaches the full list of labware only through this array.
 */
export const aluminumBlocksWith24Tubes: LabwareRecipe[] = [
  GENERIC_BLOCK,
  NEST_BLOCK_0_5_ML,
  NEST_SCREWCAP_BLOCK_1_5_ML,
  NEST_SNAPCAP_BLOCK_1_5_ML,
  NEST_SCREWCAP_BLOCK_2_ML,
  NEST_SNAPCAP_BLOCK_2_ML,
];
