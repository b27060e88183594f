/*
 * Describes two 96 well plates, a 384 well plate and lids for two of the three. The plates carry
 * their own grids and inner shapes. The lids have no wells; they share their grip values through
 * LID_GRIP and their entire second version through SECOND_VERSION_OF_LID, so an edit to either
 * constant changes both lids. Plates and lids are tied together by load name, as keys of stacking
 * offsets and as entries in the lists of allowed parents.
 */
import type { Changes, LabwareDescription, LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { cone, GRID_OF_96, GRID_OF_384, open, squareShaft } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';

/**
 * A single version holds everything, the inner shape included. That shape is a pile of eight
 * straight cylinders, with the same diameter at top and bottom, and the width jumps between them,
 * for example from 6.08 to 6.88 at 8.97. Their heights must still join without gaps from 11.3 down
 * to 0.
 */
const PLATE_330_UL: LabwareRecipe = {
  loadName: 'corning_96_wellplate_330ul',
  versions: [
    {
      displayName: 'Corning 96 Well Plate 330 µL',
      displayCategory: 'wellPlate',
      brand: { brand: 'Corning', brandId: ['3879'] },
      format: '96Standard',
      quirks: [],
      dimensions: [127.76, 85.47, 14.22],
      grid: open({
        ...GRID_OF_96,
        x: 14.38,
        y: 74.24,
        z: 2.92,
        depth: 11.3,
        diameter: 6.86,
        totalLiquidVolume: 330,
        geometryDefinitionId: 'conicalWell',
      }),
      groups: [{ wellBottomShape: 'u' }],
      allowedRoles: [],
      stackingOffsetWithLabware: {},
      stackingOffsetWithModule: {},
      gripperOffsets: {},
      innerLabwareGeometry: {
        conicalWell: [
          cone(6.86, 6.86, 11.3, 10.66),
          cone(6.08, 6.08, 10.66, 8.97),
          cone(6.88, 6.88, 8.97, 7.65),
          cone(6.74, 6.74, 7.65, 6.27),
          cone(6.6, 6.6, 6.27, 4.84),
          cone(6.14, 6.14, 4.84, 3.52),
          cone(5.98, 5.98, 3.52, 2.13),
          cone(5.48, 5.48, 2.13, 0),
        ],
      },
    },
  ],
};

/**
 * The third version gives the well as one slightly tapered cone, 6.858 wide at the top and 6.35 at
 * the floor. The fifth carries the finer figures into the grid and shifts z to suit, 3.552 +
 * 10.668 = 14.22, so the well still ends at the top of the plate. The fourth lets the plate stand
 * on itself with an offset of 1.11.
 */
const FLAT_PLATE_360_UL: LabwareRecipe = {
  loadName: 'corning_96_wellplate_360ul_flat',
  versions: [
    {
      displayName: 'Corning 96 Well Plate 360 µL Flat',
      displayCategory: 'wellPlate',
      brand: {
        brand: 'Corning',
        brandId: [
          '3650',
          '3916',
          '3915',
          '3361',
          '3590',
          '9018',
          '3591',
          '9017',
          '3641',
          '3628',
          '3370',
          '2507',
          '2509',
          '2503',
          '3665',
          '3600',
          '3362',
          '3917',
          '3912',
          '3925',
          '3922',
          '3596',
          '3977',
          '3598',
          '3599',
          '3585',
          '3595',
          '3300',
          '3474',
        ],
        links: linksTo('Corning'),
      },
      format: '96Standard',
      dimensions: [127.76, 85.47, 14.22],
      grid: open({
        ...GRID_OF_96,
        x: 14.38,
        y: 74.24,
        z: 3.55,
        depth: 10.67,
        diameter: 6.86,
        totalLiquidVolume: 360,
      }),
      groups: [{ wellBottomShape: 'flat' }],
    },
    {
      gripForce: 15,
      gripHeightFromLabwareBottom: 12.2,
      stackingOffsetWithLabware: {
        quillmark_universal_flat_adapter: 10.22,
        quillmark_aluminum_flat_bottom_plate: 5.45,
      },
    },
    {
      grid: { geometryDefinitionId: open('conicalWell') },
      innerLabwareGeometry: { conicalWell: [cone(6.858, 6.35, 10.668, 0)] },
    },
    { stackingOffsetWithLabware: { corning_96_wellplate_360ul_flat: 1.11 } },
    { grid: open({ z: 3.552, depth: 10.668, diameter: 6.858 }) },
  ],
};

/**
 * The square wells are given as six straight shafts, each with one side length and the heights
 * where it starts and stops. They join from 11.5 down to 0, and the first has the side of the
 * grid's wells, 3.7. The grid names cuboidalWell, so the key of the inner shape has to keep that
 * name.
 */
const FALCON_PLATE_OF_384: LabwareRecipe = {
  loadName: 'corning_falcon_384_wellplate_130ul_flat',
  versions: [
    {
      displayName: 'Corning Falcon 384 Well Microtest Plate 130 µL',
      displayCategory: 'wellPlate',
      brand: { brand: 'Corning', brandId: ['353988'] },
      format: '384Standard',
      quirks: [],
      dimensions: [127.76, 85.48, 14.4],
      grid: open({
        ...GRID_OF_384,
        x: 12.13,
        y: 76.49,
        z: 2.9,
        depth: 11.5,
        xDimension: 3.7,
        yDimension: 3.7,
        totalLiquidVolume: 130,
        geometryDefinitionId: 'cuboidalWell',
      }),
      groups: [{ wellBottomShape: 'flat' }],
      allowedRoles: [],
      stackingOffsetWithLabware: { quillmark_universal_flat_adapter: 10 },
      stackingOffsetWithModule: {},
      gripHeightFromLabwareBottom: 9,
      gripperOffsets: {},
      innerLabwareGeometry: {
        cuboidalWell: [
          squareShaft(3.7, 11.5, 8.72),
          squareShaft(3.68, 8.72, 7.05),
          squareShaft(3.45, 7.05, 5.47),
          squareShaft(3.56, 5.47, 3.99),
          squareShaft(3.35, 3.99, 2.31),
          squareShaft(3.6, 2.31, 0),
        ],
      },
    },
  ],
};

/**
 * Spread last into the first version of both lids, so a field named here would override the same
 * one written above it in a lid. The gripperOffsets object is shared by the two lids, not copied.
 */
const LID_GRIP: Pick<
  LabwareDescription,
  'stackLimit' | 'gripForce' | 'gripHeightFromLabwareBottom' | 'gripperOffsets'
> = {
  stackLimit: 5,
  gripForce: 10,
  gripHeightFromLabwareBottom: 7,
  gripperOffsets: {
    default: { pickUpOffset: 0, dropOffset: -6 },
    lidOffsets: { pickUpOffset: [0.5, 0, -5], dropOffset: [0.5, 0, -1] },
    lidDisposalOffsets: { pickUpOffset: 0, dropOffset: [0, 5, 50] },
  },
};

/**
 * The lid's corner moves from -0.71 to 0 in z. The default and lidOffsets entries are set to
 * undefined explicitly, because leaving them out would not say that they change;
 * lidDisposalOffsets is not mentioned and so is no part of this change.
 */
const SECOND_VERSION_OF_LID: Changes<LabwareDescription> = {
  cornerOffsetFromSlot: [0, 0, 0],
  gripperOffsets: { default: undefined, lidOffsets: undefined },
};

/**
 * The lid may rest on the plate, on another lid, on the riser or on the stack object, and the same
 * four names have an offset. With an overlap of 6.5, a lid of height 10 adds 3.5 to the plate:
 * 14.22 + 3.5 = 17.72.
 */
const LID_OF_96: LabwareRecipe = {
  loadName: 'corning_96_wellplate_360ul_lid',
  versions: [
    {
      displayName: 'Corning 96 Wellplate 360ul Lid',
      displayCategory: 'lid',
      brand: { brand: 'Corning', brandId: [] },
      format: 'irregular',
      quirks: ['stackingMaxFive'],
      dimensions: [127, 85, 10],
      cornerOffsetFromSlot: [0, 0, -0.71],
      allowedRoles: ['labware', 'lid'],
      stackingOffsetWithModule: { thermocyclerModuleV2: 0 },
      stackingOffsetWithLabware: {
        corning_96_wellplate_360ul_flat: 6.5,
        corning_96_wellplate_360ul_lid: 1,
        quillmark_zevo_deck_riser: 34,
        protocol_engine_lid_stack_object: 0,
      },
      compatibleParentLabware: [
        'protocol_engine_lid_stack_object',
        'quillmark_zevo_deck_riser',
        'corning_96_wellplate_360ul_flat',
        'corning_96_wellplate_360ul_lid',
      ],
      ...LID_GRIP,
    },
    SECOND_VERSION_OF_LID,
  ],
};

/**
 * The flat adapter is an allowed parent here without an offset of its own, unlike the other four.
 * An overlap of 2.1 makes the lid add 6.85 - 2.1 = 4.75 to its plate, while 5.9 on another lid
 * leaves just 0.95 for each further lid.
 */
const FALCON_LID_OF_384: LabwareRecipe = {
  loadName: 'corning_falcon_384_wellplate_130ul_flat_lid',
  versions: [
    {
      displayName: 'Corning Falcon 384 Well Microtest Plate 130 µL Lid',
      displayCategory: 'lid',
      brand: { brand: 'Corning', brandId: [] },
      format: 'irregular',
      quirks: [],
      dimensions: [127, 84.8, 6.85],
      cornerOffsetFromSlot: [0, 0, -0.71],
      allowedRoles: ['labware', 'lid'],
      stackingOffsetWithModule: { thermocyclerModuleV2: 0 },
      stackingOffsetWithLabware: {
        corning_falcon_384_wellplate_130ul_flat: 2.1,
        corning_falcon_384_wellplate_130ul_flat_lid: 5.9,
        quillmark_zevo_deck_riser: 28,
        protocol_engine_lid_stack_object: 0,
      },
      compatibleParentLabware: [
        'protocol_engine_lid_stack_object',
        'quillmark_zevo_deck_riser',
        'corning_falcon_384_wellplate_130ul_flat',
        'corning_falcon_384_wellplate_130ul_flat_lid',
        'quillmark_universal_flat_adapter',
      ],
      ...LID_GRIP,
    },
    SECOND_VERSION_OF_LID,
  ],
};

export const corning96AndFalconPlates: LabwareRecipe[] = [
  PLATE_330_UL,
  FLAT_PLATE_360_UL,
  LID_OF_96,
  FALCON_PLATE_OF_384,
  FALCON_LID_OF_384,
];
