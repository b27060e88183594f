/*
 * Describes Millipore plates as data, built up in layers: common plate fields, then a filter
 * variant that extends them, then the entries with their own sizes. Throughout, z plus depth
 * equals the plate height. The grip height follows the layer: 4.5 below the top for the filter
 * plates and 2.5 below it for the two plain ones. These sums are not computed anywhere here, so a
 * new height means updating the grid and the grip as well.
 */
import type { LabwareDescription, LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { GRID_OF_96, GRID_OF_384, open } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';

/**
 * Base for the two plain plates and, through FILTER_PLATE, for the filter plates too, so a change
 * to the grip force or the stacking offset reaches every entry in the list. Height, grid and grip
 * height are left out because they differ from plate to plate.
 */
const PLATE = {
  displayCategory: 'wellPlate',
  quirks: [],
  groups: [{ wellBottomShape: 'flat' }],
  gripForce: 15,
  stackingOffsetWithLabware: { default: 0 },
} satisfies Partial<LabwareDescription>;

/**
 * The quirks array replaces the empty one from PLATE and is not joined to it, so a quirk later
 * added to PLATE would not arrive here. The spread has to stay first, or its empty quirks would
 * overwrite these.
 */
const FILTER_PLATE = {
  ...PLATE,
  quirks: ['filterPlate', 'noLabwarePositionCheck'],
  isDeckSlotCompatible: false,
} satisfies Partial<LabwareDescription>;

/**
 * The 24-well plate spells out its grid: from A1 at x 16.13, five steps of 18.9 put column 6 at
 * 110.63, and three steps down from y 71.87 put row D at 15.17. Its grip is 18.29 - 2.5 = 15.79,
 * while the 384-well filter plate has 14.35 - 4.5 = 9.85. The MABVN1250 plate has a smaller
 * footprint, 124.03 by 81.91, so its first well lies closer to the corner, at 12.52 and 72.46; the
 * usual 96-well start would put its grid off centre. Entries spread their base first, then add
 * their own fields.
 */
export const millipore: LabwareRecipe[] = [
  {
    loadName: 'millipore_24_wellplate_800ul',
    versions: [
      {
        ...PLATE,
        displayName: 'Millipore 24 Well Plate 800µL',
        brand: { brand: 'Millipore', brandId: ['PSMW010R5'], links: linksTo('Millipore') },
        format: 'irregular',
        dimensions: [127.76, 85.48, 18.29],
        grid: {
          names: 'A1:D6',
          x: 16.13,
          y: 71.87,
          columnPitch: 18.9,
          rowPitch: 18.9,
          z: 5.31,
          depth: 12.98,
          diameter: 13.21,
          totalLiquidVolume: 800,
        },
        gripHeightFromLabwareBottom: 15.79,
      },
    ],
  },
  {
    loadName: 'millipore_384_wellplate_100ul_filter',
    versions: [
      {
        ...FILTER_PLATE,
        displayName: 'Millipore 384 Well Plate 100µL',
        brand: { brand: 'Millipore', brandId: ['MZHVN0W'], links: linksTo('Millipore') },
        format: '384Standard',
        dimensions: [127.76, 85.47, 14.35],
        grid: open({
          ...GRID_OF_384,
          x: 12.13,
          y: 76.49,
          z: 2.8,
          depth: 11.55,
          xDimension: 3.6,
          yDimension: 3.6,
          totalLiquidVolume: 100,
        }),
        gripHeightFromLabwareBottom: 9.85,
      },
    ],
  },
  {
    loadName: 'millipore_96_wellplate_300ul_filter',
    versions: [
      {
        ...FILTER_PLATE,
        displayName: 'Millipore 96 Well Plate 300µL',
        brand: { brand: 'Millipore', brandId: ['MABVN1250'], links: linksTo('Millipore') },
        format: '96Standard',
        dimensions: [124.03, 81.91, 12.22],
        grid: open({
          ...GRID_OF_96,
          x: 12.52,
          y: 72.46,
          z: 2.8,
          depth: 9.42,
          diameter: 6.6,
          totalLiquidVolume: 300,
        }),
        gripHeightFromLabwareBottom: 7.72,
      },
    ],
  },
  {
    loadName: 'millipore_96_wellplate_300ul_hts_filter',
    versions: [
      {
        ...FILTER_PLATE,
        displayName: 'Millipore 96 Well Plate 300µL HTS',
        brand: { brand: 'Millipore', brandId: ['MSBVS1210', 'MSHVN4550'], links: linksTo('Millipore', 2) },
        format: '96Standard',
        dimensions: [127.76, 85.48, 14.44],
        grid: {
          ...GRID_OF_96,
          x: 14.4,
          y: 74.23,
          z: 2.8,
          depth: 11.64,
          diameter: 6.6,
          totalLiquidVolume: 300,
        },
        gripHeightFromLabwareBottom: 9.94,
      },
    ],
  },
  {
    loadName: 'millipore_96_wellplate_300ul_hts_ip_filter',
    versions: [
      {
        ...FILTER_PLATE,
        displayName: 'Millipore 96 Well Plate 300µL HTS IP',
        brand: { brand: 'Millipore', brandId: ['MSIPS4510'], links: linksTo('Millipore') },
        format: '96Standard',
        dimensions: [127.8, 85.5, 14.4],
        grid: open({
          ...GRID_OF_96,
          x: 14.4,
          y: 74.25,
          z: 2.8,
          depth: 11.6,
          diameter: 6.6,
          totalLiquidVolume: 300,
        }),
        gripHeightFromLabwareBottom: 9.9,
      },
    ],
  },
  {
    loadName: 'millipore_96_wellplate_300ul_pcr_filter',
    versions: [
      {
        ...FILTER_PLATE,
        displayName: 'Millipore 96 Well Plate 300µL PCR',
        brand: { brand: 'Millipore', brandId: ['MSNU030'], links: linksTo('Millipore') },
        format: '96Standard',
        dimensions: [127.76, 85.48, 14.4],
        grid: {
          ...GRID_OF_96,
          x: 14.4,
          y: 74.23,
          z: 2.8,
          depth: 11.6,
          diameter: 6.6,
          totalLiquidVolume: 300,
        },
        gripHeightFromLabwareBottom: 9.9,
      },
    ],
  },
  {
    loadName: 'millipore_96_wellplate_400ul',
    versions: [
      {
        ...PLATE,
        displayName: 'Millipore 96 Well Plate 400µL',
        brand: { brand: 'Millipore', brandId: ['MACAC0RS5'], links: linksTo('Millipore') },
        format: '96Standard',
        dimensions: [127.76, 85.37, 17.02],
        grid: open({
          ...GRID_OF_96,
          x: 14.38,
          y: 74.19,
          z: 2.8,
          depth: 14.22,
          diameter: 6.6,
          totalLiquidVolume: 400,
        }),
        gripHeightFromLabwareBottom: 14.52,
      },
    ],
  },
  {
    loadName: 'millipore_96_wellplate_500ul_solvinet_filter',
    versions: [
      {
        ...FILTER_PLATE,
        displayName: 'Millipore 96 Well Plate 500µL Solvinert',
        brand: {
          brand: 'Millipore',
          brandId: ['MSRPN04', 'MSRPN0410', 'MSRLN04', 'MSRLN0410', 'P027-003'],
          links: linksTo('Millipore', 2),
        },
        format: '96Standard',
        dimensions: [127.8, 85.49, 14.41],
        grid: open({
          ...GRID_OF_96,
          x: 14.4,
          y: 74.25,
          z: 2.8,
          depth: 11.61,
          diameter: 7.5,
          totalLiquidVolume: 500,
        }),
        gripHeightFromLabwareBottom: 9.91,
      },
    ],
  },
  {
    loadName: 'millipore_96_wellplate_500ul_ultracel_filter',
    versions: [
      {
        ...FILTER_PLATE,
        displayName: 'Millipore 96 Well Plate 500µL HTS Ultracel',
        brand: { brand: 'Millipore', brandId: ['MAUF01005', '00117684DR'], links: linksTo('Millipore') },
        format: '96Standard',
        dimensions: [127.75, 85.49, 14.45],
        grid: open({
          ...GRID_OF_96,
          x: 14.38,
          y: 74.25,
          z: 2.8,
          depth: 11.65,
          diameter: 7.5,
          totalLiquidVolume: 500,
        }),
        gripHeightFromLabwareBottom: 9.95,
      },
    ],
  },
];
