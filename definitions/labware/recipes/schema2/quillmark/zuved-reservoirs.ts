/*
 * Describes three troughs of one outer size, with 1, 4 and 12 wells. RESERVOIR gives the fields
 * common to the labware and WELL those common to the grids; each recipe adds its columns, widths,
 * volume and inner shape. The last version of each recipe sets how the trough sits in its aluminum
 * block, keyed by the block's load name.
 */
import type { LabwareDescription, LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { box, open } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';

const RESERVOIR = {
  displayCategory: 'reservoir',
  displayVolumeUnits: 'mL',
  format: 'trough',
  quirks: ['centerMultichannelOnWells', 'touchTipDisabled'],
  dimensions: [127.76, 85.48, 45.3],
  groups: [{ wellBottomShape: 'v' }],
} satisfies Partial<LabwareDescription>;

/**
 * The depth plus z equals the height in RESERVOIR, 42.3 + 3 = 45.3. The geometry name must match
 * the key under innerLabwareGeometry in the three recipes.
 */
const WELL = { y: 42.74, z: 3, depth: 42.3, yDimension: 70.7, geometryDefinitionId: 'MainWellGeometry' };

/**
 * Below 2.29 the single well splits into 12 × 8 small pyramids on a pitch of 9, so that 12 × 9 =
 * 108 spans the floor of the upper section. The second version repeats the whole quirks list in
 * order to add one entry.
 */
const RESERVOIR_1_X_300_ML: LabwareRecipe = {
  loadName: 'quillmark_zuved_1_reservoir_300ml',
  versions: [
    {
      ...RESERVOIR,
      displayName: 'Quillmark Zuved 300 mL 1 Well Reservoir',
      brand: { brand: 'Quillmark', brandId: open(['QM-RS-1']), links: linksTo('Quillmark') },
      grid: { ...WELL, names: 'A1', x: 63.88, xDimension: 108.7, totalLiquidVolume: 300_000 },
      innerLabwareGeometry: {
        MainWellGeometry: [
          box([108.7, 70.7], [108, 70.01], 42.3, 2.29),
          box([9, 9], [1.8, 1.8], 2.29, 0, { xCount: 12, yCount: 8 }),
        ],
      },
    },
    { quirks: ['centerMultichannelOnWells', 'touchTipDisabled', 'offsetPipetteFor96GridSubwells'] },
    { stackingOffsetWithLabware: { quillmark_1_well_aluminumblock_zuved_300ml: [0.3, 0, 23.75] } },
  ],
};

/**
 * The columns are centred: the last lies at 22.74 + 3 × 27.43 = 105.03, which leaves 22.73 to the
 * right edge of 127.76. The pitch exceeds the well width by 1, the wall between wells. The lower
 * section starts with the size the upper one ends with, 25.74 by 70.01.
 */
const RESERVOIR_4_X_72_ML: LabwareRecipe = {
  loadName: 'quillmark_zuved_4_reservoir_72ml',
  versions: [
    {
      ...RESERVOIR,
      displayName: 'Quillmark Zuved 72 mL 4 Well Reservoir',
      brand: { brand: 'Quillmark', brandId: open(['QM-RS-4']), links: linksTo('Quillmark') },
      grid: {
        ...WELL,
        names: 'A1:A4',
        x: 22.74,
        columnPitch: 27.43,
        xDimension: 26.43,
        totalLiquidVolume: 72_000,
      },
      innerLabwareGeometry: {
        MainWellGeometry: [
          box([26.43, 70.7], [25.74, 70.01], 42.3, 2.42),
          box([25.74, 70.01], [2.96, 67.11], 2.42, 0),
        ],
      },
    },
    { stackingOffsetWithLabware: { quillmark_4_well_aluminumblock_zuved_72ml: 23.75 } },
  ],
};

/**
 * Twelve columns on a pitch of 9 run from 14.38 to 113.38, equally far from both edges, with walls
 * of 9 - 8.2 = 0.8. The block offset is a vector here, with 0.3 along x, where the 4 well
 * reservoir needs only a height.
 */
const RESERVOIR_12_X_22_ML: LabwareRecipe = {
  loadName: 'quillmark_zuved_12_reservoir_22ml',
  versions: [
    {
      ...RESERVOIR,
      displayName: 'Quillmark Zuved 22mL 12 Well Reservoir',
      brand: { brand: 'Quillmark', brandId: open(['QM-RS-12']), links: linksTo('Quillmark') },
      grid: {
        ...WELL,
        names: 'A1:A12',
        x: 14.38,
        columnPitch: 9,
        xDimension: 8.2,
        totalLiquidVolume: 22_000,
      },
      innerLabwareGeometry: {
        MainWellGeometry: [box([8.2, 70.7], [7.5, 70], 42.3, 2), box([7.5, 70], [2.15, 67.46], 2, 0)],
      },
    },
    { quirks: ['centerMultichannelOnWells', 'touchTipDisabled', 'offsetPipetteFor96GridSubwells'] },
    { stackingOffsetWithLabware: { quillmark_12_well_aluminumblock_zuved_22ml: [0.3, 0, 23.75] } },
  ],
};

export const zuvedReservoirs: LabwareRecipe[] = [
  RESERVOIR_1_X_300_ML,
  RESERVOIR_4_X_72_ML,
  RESERVOIR_12_X_22_ML,
];
