/*
 * Describes Greiner plates and a lid as data. The 96-well plates start from a common set of fields
 * and add their own sizes, while the 384-well plate and the lid are written out in full. For the
 * plates, z plus depth equals the height and the geometry fills exactly that depth. The lid has no
 * wells, and its second version lists nothing but its differences from the first.
 */
import type { LabwareDescription, LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { cone, GRID_OF_96, GRID_OF_384, open, squareShaft } from '#definitions/labware/recipes/values.ts';

/**
 * Floor 2.7 plus depth 19.3 gives the height 22, and twelve square sections cover the depth
 * without a gap. It stays apart from the shared 96-well fields because its format, roles and
 * adapter offset differ from them.
 */
const PLATE_OF_384: LabwareRecipe = {
  loadName: 'greiner_384_wellplate_240ul',
  versions: [
    {
      displayName: 'Greiner 384 Well Plate 240 µL',
      displayCategory: 'wellPlate',
      brand: { brand: 'greiner', brandId: ['781270', '781271'] },
      format: '384Standard',
      quirks: [],
      dimensions: [127.76, 85.48, 22],
      grid: open({
        ...GRID_OF_384,
        x: 12.13,
        y: 76.49,
        z: 2.7,
        depth: 19.3,
        xDimension: 3.8,
        yDimension: 3.8,
        totalLiquidVolume: 240,
        geometryDefinitionId: 'cuboidalWell',
      }),
      groups: [{ wellBottomShape: 'v' }],
      allowedRoles: ['labware'],
      stackingOffsetWithLabware: { quillmark_universal_flat_adapter: 10.22 },
      stackingOffsetWithModule: {},
      gripperOffsets: {},
      innerLabwareGeometry: {
        cuboidalWell: [
          squareShaft(3.8, 19.3, 17.94),
          squareShaft(3.51, 17.94, 16.03),
          squareShaft(4.11, 16.03, 14.49),
          squareShaft(3.93, 14.49, 12.84),
          squareShaft(3.78, 12.84, 11.29),
          squareShaft(3.77, 11.29, 9.73),
          squareShaft(3.93, 9.73, 8.3),
          squareShaft(3.5, 8.3, 6.79),
          squareShaft(3.14, 6.79, 5.24),
          squareShaft(3.64, 5.24, 3.72),
          squareShaft(3.44, 3.72, 2.04),
          squareShaft(3.5, 2.04, 0),
        ],
      },
    },
  ],
};

/**
 * Fields common to the three 96-well plates below. Each plate spreads this first, so a field it
 * sets itself would win. The check with satisfies catches a wrong field or value here while
 * keeping the narrow types of what is present, so the compiler still knows which required fields
 * the plates must add.
 */
const PLATE_OF_96 = {
  displayCategory: 'wellPlate',
  format: '96Standard',
  quirks: [],
  allowedRoles: [],
  stackingOffsetWithLabware: {},
  stackingOffsetWithModule: {},
  gripperOffsets: {},
} satisfies Partial<LabwareDescription>;

/**
 * One definition serves seven catalogue numbers, so a change of size applies to all of them.
 * Heights add up as 3.9 + 10.3 = 14.2, and the ten sections run from 10.3 down to 0.
 */
const PLATE_323_UL: LabwareRecipe = {
  loadName: 'greiner_96_wellplate_323ul',
  versions: [
    {
      ...PLATE_OF_96,
      displayName: 'Greiner 96 Well Plate 323 µL',
      brand: {
        brand: 'greiner',
        brandId: ['650101', '650160', '650161', '650162', '650173', '650180', '650185'],
      },
      dimensions: [127.76, 85.48, 14.2],
      grid: open({
        ...GRID_OF_96,
        x: 14.38,
        y: 74.24,
        z: 3.9,
        depth: 10.3,
        diameter: 6.99,
        totalLiquidVolume: 323,
        geometryDefinitionId: 'conicalWell',
      }),
      groups: [{ wellBottomShape: 'u' }],
      innerLabwareGeometry: {
        conicalWell: [
          cone(6.99, 6.99, 10.3, 9.51),
          cone(6.24, 6.24, 9.51, 8.59),
          cone(7.14, 7.14, 8.59, 7.54),
          cone(6.2, 6.2, 7.54, 6.4),
          cone(6.56, 6.56, 6.4, 5.56),
          cone(6.46, 6.46, 5.56, 4.68),
          cone(6.32, 6.32, 4.68, 3.78),
          cone(6.5, 6.5, 3.78, 2.92),
          cone(6.22, 6.22, 2.92, 2.09),
          cone(5.52, 5.52, 2.09, 0),
        ],
      },
    },
  ],
};

/**
 * The well is widest low down: 7.52 between 5 and 3.63, against an opening of 6.96. The floor at
 * 3.5 plus the depth 10.9 gives the height 14.4.
 */
const CHIMNEY_PLATE_340_UL: LabwareRecipe = {
  loadName: 'greiner_96_wellplate_340ul_chimney',
  versions: [
    {
      ...PLATE_OF_96,
      displayName: 'Greiner 96 Well Plate 340 µL',
      brand: { brand: 'greiner', brandId: ['655090', '655094', '655096', '655097', '655098'] },
      dimensions: [127.76, 85.48, 14.4],
      grid: open({
        ...GRID_OF_96,
        x: 14.38,
        y: 74.24,
        z: 3.5,
        depth: 10.9,
        diameter: 6.96,
        totalLiquidVolume: 340,
        geometryDefinitionId: 'conicalWell',
      }),
      groups: [{ wellBottomShape: 'flat' }],
      innerLabwareGeometry: {
        conicalWell: [
          cone(6.96, 6.96, 10.9, 9.11),
          cone(6.46, 6.46, 9.11, 7.63),
          cone(6.84, 6.84, 7.63, 6.31),
          cone(6.24, 6.24, 6.31, 5),
          cone(7.52, 7.52, 5, 3.63),
          cone(7.26, 7.26, 3.63, 2.17),
          cone(6.4, 6.4, 2.17, 0),
        ],
      },
    },
  ],
};

/**
 * Has the depth and opening of the chimney plate, 10.9 and 6.96, but its floor is 0.2 higher, so
 * the height is 3.7 + 10.9 = 14.6. Its volume and sections are its own and cannot be shared with
 * that plate.
 */
const PLATE_382_UL: LabwareRecipe = {
  loadName: 'greiner_96_wellplate_382ul',
  versions: [
    {
      ...PLATE_OF_96,
      displayName: 'Greiner 96 Well Plate 382 µL',
      brand: { brand: 'greiner', brandId: ['655101', '655161', '655191'] },
      dimensions: [127.76, 85.48, 14.6],
      grid: open({
        ...GRID_OF_96,
        x: 14.38,
        y: 74.24,
        z: 3.7,
        depth: 10.9,
        diameter: 6.96,
        totalLiquidVolume: 382,
        geometryDefinitionId: 'conicalWell',
      }),
      groups: [{ wellBottomShape: 'flat' }],
      innerLabwareGeometry: {
        conicalWell: [
          cone(6.96, 6.96, 10.9, 8.62),
          cone(7.64, 7.64, 8.62, 7.02),
          cone(6.44, 6.44, 7.02, 5.4),
          cone(6.68, 6.68, 5.4, 3.9),
          cone(6.8, 6.8, 3.9, 2.45),
          cone(7.22, 7.22, 2.45, 0),
        ],
      },
    },
  ],
};

/**
 * The four load names in compatibleParentLabware are the same four that have a stacking offset, so
 * a new parent belongs in both lists. One of them is the MILLIPLEX plate, which ties this lid to
 * that recipe's load name. The limit of five also stands twice, as a quirk and as stackLimit. The
 * second version moves the corner offset from -0.71 to 0 and sets two gripper offsets to
 * undefined; lidDisposalOffsets is not named there, as it does not change. Leaving a key out and
 * setting it to undefined thus mean different things.
 */
const BLACK_LID: LabwareRecipe = {
  loadName: 'black_96_well_microtiter_plate_lid',
  versions: [
    {
      displayName: 'Black 96-well Microtiter Plate Lid',
      displayCategory: 'lid',
      brand: { brand: 'greiner', brandId: [] },
      format: 'irregular',
      quirks: ['stackingMaxFive'],
      dimensions: [127.5, 85, 10],
      cornerOffsetFromSlot: [0, 0, -0.71],
      allowedRoles: ['labware', 'lid'],
      stackingOffsetWithLabware: {
        milliplex_r_96_well_microtiter_plate: 7.4,
        black_96_well_microtiter_plate_lid: 1,
        quillmark_zevo_deck_riser: 34,
        protocol_engine_lid_stack_object: 0,
      },
      stackLimit: 5,
      compatibleParentLabware: [
        'protocol_engine_lid_stack_object',
        'quillmark_zevo_deck_riser',
        'milliplex_r_96_well_microtiter_plate',
        'black_96_well_microtiter_plate_lid',
      ],
      gripForce: 10,
      gripHeightFromLabwareBottom: 7,
      gripperOffsets: {
        default: { pickUpOffset: 0, dropOffset: -5 },
        lidOffsets: { pickUpOffset: -5, dropOffset: -5 },
        lidDisposalOffsets: { pickUpOffset: 0, dropOffset: [0, 5, 50] },
      },
    },
    { cornerOffsetFromSlot: [0, 0, 0], gripperOffsets: { default: undefined, lidOffsets: undefined } },
  ],
};

/**
 * The lid is exported beside the plates under a load name that does not start with the vendor's
 * name, so a search by prefix will not find it.
 */
export const greiner: LabwareRecipe[] = [
  PLATE_OF_384,
  PLATE_323_UL,
  CHIMNEY_PLATE_340_UL,
  PLATE_382_UL,
  BLACK_LID,
];
