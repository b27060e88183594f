/*
 * Describes Eppendorf plates and tip racks as data. Entries used once are full recipes, while a
 * plate that also serves as the base of a LoBind twin is a bare description and receives its load
 * name in the exported list. Within an entry z plus depth equals the outer height, and the well
 * geometry spans that same depth. The empty lists are spread by reference, so the plates share the
 * same objects, and changing one in place would reach all of them.
 */
import type { LabwareDescription, LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import {
  cone,
  GRID_OF_96,
  GRID_OF_384,
  open,
  roundBottom,
  squareShaft,
} from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';

/** Most plates hold these lists, but nothing in them. */
const EMPTY_LISTS = {
  allowedRoles: [],
  stackingOffsetWithLabware: {},
  stackingOffsetWithModule: {},
  gripperOffsets: {},
} satisfies Partial<LabwareDescription>;

/**
 * The well floor at 1.25 plus the depth 9.4 gives the height 10.65. The geometry key must match
 * geometryDefinitionId, as that is how the grid finds its well shape. Giving cone the same
 * diameter twice makes a straight cylinder, so the well is a stack of cylinders from 9.4 down to
 * 0, with no gap between one section's lower edge and the next one's upper edge.
 */
const PLATE_OF_384: LabwareRecipe = {
  loadName: 'eppendorf_384_wellplate_45ul',
  versions: [
    {
      displayName: 'Eppendorf 384 Well Plate 45 µL',
      displayCategory: 'wellPlate',
      brand: { brand: 'Eppendorf', brandId: ['951020711'] },
      format: '384Standard',
      quirks: [],
      dimensions: [127.76, 85.48, 10.65],
      grid: open({
        ...GRID_OF_384,
        x: 12.13,
        y: 76.49,
        z: 1.25,
        depth: 9.4,
        diameter: 3.1,
        totalLiquidVolume: 45,
        geometryDefinitionId: 'conicalWell',
      }),
      groups: [{ wellBottomShape: 'u' }],
      ...EMPTY_LISTS,
      innerLabwareGeometry: {
        conicalWell: [
          cone(3.1, 3.1, 9.4, 7.79),
          cone(3.76, 3.76, 7.79, 6.89),
          cone(3.02, 3.02, 6.89, 5.97),
          cone(2.74, 2.74, 5.97, 4.84),
          cone(3.18, 3.18, 4.84, 4.01),
          cone(2.82, 2.82, 4.01, 3.12),
          cone(2.16, 2.16, 3.12, 2.19),
          cone(1.7, 1.7, 2.19, 0),
        ],
      },
    },
  ],
};

/**
 * Section widths do not shrink steadily: the opening is 5.5, yet the section below it is 5.98.
 * Code that reads this geometry cannot take the opening as the widest point. Heights add up as 1.3
 * + 14.6 = 15.9.
 */
const PLATE_150_UL: LabwareRecipe = {
  loadName: 'eppendorf_96_wellplate_150ul',
  versions: [
    {
      displayName: 'Eppendorf 96 Well Plate 150 µL',
      displayCategory: 'wellPlate',
      brand: { brand: 'Eppendorf', brandId: ['951020427'] },
      format: '96Standard',
      quirks: [],
      dimensions: [127.76, 85.48, 15.9],
      grid: open({
        ...GRID_OF_96,
        x: 14.38,
        y: 74.24,
        z: 1.3,
        depth: 14.6,
        diameter: 5.5,
        totalLiquidVolume: 150,
        geometryDefinitionId: 'conicalWell',
      }),
      groups: [{ wellBottomShape: 'u' }],
      ...EMPTY_LISTS,
      innerLabwareGeometry: {
        conicalWell: [
          cone(5.5, 5.5, 14.6, 9.89),
          cone(5.98, 5.98, 9.89, 8.91),
          cone(5.1, 5.1, 8.91, 7.83),
          cone(4.52, 4.52, 7.83, 7.02),
          cone(4.5, 4.5, 7.02, 6.22),
          cone(4.52, 4.52, 6.22, 5.42),
          cone(4.34, 4.34, 5.42, 4.55),
          cone(3.62, 3.62, 4.55, 3.61),
          cone(3.66, 3.66, 3.61, 2.68),
          cone(2.66, 2.66, 2.68, 0),
        ],
      },
    },
  ],
};

/**
 * The v shape is stated in groups alone; the geometry ends in a cylinder 5 wide from 2.04 down to
 * 0. The widest section, 7.38, lies between 3.84 and 2.99, below an opening of 7. The floor at 3
 * plus 11.35 gives the height 14.35.
 */
const DNA_LOBIND_PLATE_350_UL: LabwareRecipe = {
  loadName: 'eppendorf_96_wellplate_350ul_lobind',
  versions: [
    {
      displayName: 'Eppendorf 96 Well DNA LoBind Microplate 350 µL',
      displayCategory: 'wellPlate',
      brand: { brand: 'Eppendorf', brandId: ['30603303'] },
      format: '96Standard',
      quirks: [],
      dimensions: [127.76, 85.48, 14.35],
      grid: open({
        ...GRID_OF_96,
        x: 14.38,
        y: 74.24,
        z: 3,
        depth: 11.35,
        diameter: 7,
        totalLiquidVolume: 350,
        geometryDefinitionId: 'conicalWell',
      }),
      groups: [{ wellBottomShape: 'v' }],
      ...EMPTY_LISTS,
      innerLabwareGeometry: {
        conicalWell: [
          cone(7, 7, 11.35, 9.49),
          cone(7.26, 7.26, 9.49, 8.62),
          cone(6.74, 6.74, 8.62, 7.61),
          cone(6.94, 6.94, 7.61, 6.65),
          cone(6.66, 6.66, 6.65, 5.62),
          cone(7.06, 7.06, 5.62, 4.7),
          cone(7.34, 7.34, 4.7, 3.84),
          cone(7.38, 7.38, 3.84, 2.99),
          cone(5.92, 5.92, 2.99, 2.04),
          cone(5, 5, 2.04, 0),
        ],
      },
    },
  ],
};

/**
 * Kept as a description without a load name, because the Protein LoBind plate is built from it and
 * a load name belongs to one recipe. Any change to the grid or geometry here reaches that plate
 * too. Heights add up as 3.1 + 24 = 27.1, and the top section alone covers 24 down to 14.72.
 */
const PLATE_500_UL: LabwareDescription = {
  displayName: 'Eppendorf 96 Well Plate 500 µL',
  displayCategory: 'wellPlate',
  brand: { brand: 'eppendorf', brandId: ['951031801'] },
  format: '96Standard',
  quirks: [],
  dimensions: [127.76, 85.48, 27.1],
  grid: open({
    ...GRID_OF_96,
    x: 14.38,
    y: 74.24,
    z: 3.1,
    depth: 24,
    diameter: 7,
    totalLiquidVolume: 500,
    geometryDefinitionId: 'conicalWell',
  }),
  groups: [{ wellBottomShape: 'v' }],
  ...EMPTY_LISTS,
  innerLabwareGeometry: {
    conicalWell: [
      cone(7, 7, 24, 14.72),
      cone(6.9, 6.9, 14.72, 12.78),
      cone(6.68, 6.68, 12.78, 10.71),
      cone(6.56, 6.56, 10.71, 8.56),
      cone(6.82, 6.82, 8.56, 6.58),
      cone(6.5, 6.5, 6.58, 4.76),
      cone(6.76, 6.76, 4.76, 2.58),
      cone(4.98, 4.98, 2.58, 0),
    ],
  },
};

/**
 * The spread has to come first so that the name and brand below it win. Brand is replaced as a
 * whole, not merged, so it must repeat the brand name along with the new id. Grid, geometry and
 * the empty lists are the very objects of the base plate.
 */
const PROTEIN_LOBIND_PLATE_500_UL: LabwareDescription = {
  ...PLATE_500_UL,
  displayName: 'Eppendorf 96 Protein LoBind Deepwell Plate 500 µL',
  brand: { brand: 'eppendorf', brandId: ['951032107'] },
};

/**
 * This well has a modelled shape in place of stacked cylinders. It tapers from 7 to 6 between 41.1
 * and 1.82, narrows sharply from 6 to 1.18 at 0.58, and closes with a round bottom. Adjoining
 * sections share both height and diameter, so edit them in pairs. The offset of 1.4 is keyed by
 * the plate's own load name and covers a plate stacked on its own kind; renaming the plate means
 * changing both places.
 */
const PLATE_1000_UL: LabwareRecipe = {
  loadName: 'eppendorf_96_wellplate_1000ul',
  versions: [
    {
      displayName: 'Eppendorf 96 Well Plate 1000 µL',
      displayCategory: 'wellPlate',
      brand: { brand: 'Eppendorf', brandId: ['951032603'], links: linksTo('Eppendorf') },
      format: 'irregular',
      quirks: [],
      dimensions: [127.8, 85.5, 44.1],
      grid: open({
        ...GRID_OF_96,
        x: 14.4,
        y: 74.25,
        z: 3,
        depth: 41.1,
        diameter: 7,
        totalLiquidVolume: 1000,
        geometryDefinitionId: 'conicalWell',
      }),
      groups: [{ wellBottomShape: 'v' }],
      stackingOffsetWithLabware: { eppendorf_96_wellplate_1000ul: 1.4 },
      innerLabwareGeometry: {
        conicalWell: [cone(7, 6, 41.1, 1.82), cone(6, 1.18, 1.82, 0.58), roundBottom(2.02, 0.58)],
      },
    },
  ],
};

/**
 * Square wells, so the grid gives xDimension and yDimension where the round plates give a
 * diameter. The 21 sections run from 41.2 down to 0, and 2.9 + 41.2 gives the height 44.1. This is
 * also the base of the Protein LoBind plate, which takes over any change made here.
 */
const PLATE_2_ML: LabwareDescription = {
  displayName: 'Eppendorf 96 Well Plate 2 mL',
  displayCategory: 'wellPlate',
  brand: { brand: 'Eppendorf', brandId: ['951033502'] },
  format: '96Standard',
  quirks: [],
  dimensions: [127.8, 85.5, 44.1],
  grid: open({
    ...GRID_OF_96,
    x: 14.4,
    y: 74.25,
    z: 2.9,
    depth: 41.2,
    xDimension: 8.2,
    yDimension: 8.2,
    totalLiquidVolume: 2000,
    geometryDefinitionId: 'cuboidalWell',
  }),
  groups: [{ wellBottomShape: 'u' }],
  ...EMPTY_LISTS,
  innerLabwareGeometry: {
    cuboidalWell: [
      squareShaft(8.2, 41.2, 28.96),
      squareShaft(8.28, 28.96, 27.61),
      squareShaft(8.11, 27.61, 26.2),
      squareShaft(7.86, 26.2, 24.71),
      squareShaft(8.07, 24.71, 23.29),
      squareShaft(8.1, 23.29, 21.89),
      squareShaft(8.09, 21.89, 20.47),
      squareShaft(7.7, 20.47, 19.07),
      squareShaft(7.88, 19.07, 17.73),
      squareShaft(7.84, 17.73, 16.38),
      squareShaft(7.99, 16.38, 14.88),
      squareShaft(8.19, 14.88, 13.45),
      squareShaft(7.77, 13.45, 12.08),
      squareShaft(7.71, 12.08, 10.68),
      squareShaft(7.98, 10.68, 9.38),
      squareShaft(7.12, 9.38, 7.75),
      squareShaft(8.12, 7.75, 6.35),
      squareShaft(7.53, 6.35, 4.9),
      squareShaft(8.35, 4.9, 3.53),
      squareShaft(7.33, 3.53, 2.21),
      squareShaft(4.75, 2.21, 0),
    ],
  },
};

/**
 * Adds a display unit that the base plate does not set. That affects how the volume is shown, not
 * how it is stored: the inherited totalLiquidVolume stays 2000, in microlitres, and must not be
 * turned into 2.
 */
const PROTEIN_LOBIND_PLATE_2_ML: LabwareDescription = {
  ...PLATE_2_ML,
  displayName: 'Eppendorf 96 Protein LoBind Deepwell Plate 2 mL',
  displayVolumeUnits: 'mL',
  brand: { brand: 'Eppendorf', brandId: ['30504305'] },
};

/**
 * The length of the tip, 34, is separate from the depth of its grid position, 30, so neither can
 * be derived from the other. The position's floor at 35.4 plus that depth reaches the rack height,
 * 65.4. Tip racks here carry no groups or well geometry.
 */
const TIP_RACK_10_UL: LabwareRecipe = {
  loadName: 'eppendorf_96_tiprack_10ul_eptips',
  versions: [
    {
      displayName: 'Eppendorf epT.I.P.S. 96 Tip Rack 10 µL',
      displayCategory: 'tipRack',
      brand: { brand: 'Eppendorf', brandId: ['022491300'], links: linksTo('Eppendorf') },
      format: '96Standard',
      isTiprack: true,
      tipLength: 34,
      tipOverlap: 1,
      dimensions: [127.76, 85.48, 65.4],
      grid: {
        ...GRID_OF_96,
        x: 14.38,
        y: 74.24,
        listedFromFront: true,
        z: 35.4,
        depth: 30,
        diameter: 6,
        totalLiquidVolume: 10,
      },
    },
  ],
};

/**
 * Here too the tip is longer than its position is deep, 70.7 against 65, and 56.9 + 65 gives the
 * rack height 121.9. The overlap is 0, where the 10 µL rack has 1.
 */
const TIP_RACK_1000_UL: LabwareRecipe = {
  loadName: 'eppendorf_96_tiprack_1000ul_eptips',
  versions: [
    {
      displayName: 'Eppendorf epT.I.P.S. 96 Tip Rack 1000 µL',
      displayCategory: 'tipRack',
      brand: { brand: 'Eppendorf', brandId: ['022491105'], links: linksTo('Eppendorf') },
      format: '96Standard',
      isTiprack: true,
      tipLength: 70.7,
      tipOverlap: 0,
      dimensions: [127.76, 85.48, 121.9],
      grid: {
        ...GRID_OF_96,
        x: 14.38,
        y: 74.24,
        listedFromFront: true,
        z: 56.9,
        depth: 65,
        diameter: 8.8,
        totalLiquidVolume: 1000,
      },
    },
  ],
};

/**
 * The four bare descriptions get their load names here, which is why two plates with the same
 * shape can exist under different names. A new entry has to be added to this list to be exported,
 * and its load name must stay unique, since stacking offsets refer to labware by that name.
 */
export const eppendorf: LabwareRecipe[] = [
  PLATE_OF_384,
  PLATE_150_UL,
  DNA_LOBIND_PLATE_350_UL,
  { loadName: 'eppendorf_96_wellplate_500ul', versions: [PLATE_500_UL] },
  { loadName: 'eppendorf_96_wellplate_500ul_lobind', versions: [PROTEIN_LOBIND_PLATE_500_UL] },
  PLATE_1000_UL,
  { loadName: 'eppendorf_96_wellplate_2000ul', versions: [PLATE_2_ML] },
  { loadName: 'eppendorf_96_wellplate_2000ul_lobind', versions: [PROTEIN_LOBIND_PLATE_2_ML] },
  TIP_RACK_10_UL,
  TIP_RACK_1000_UL,
];
