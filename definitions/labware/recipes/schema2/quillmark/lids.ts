/*
 * Describes lids for tip racks, plates and a plate reader, along with the object of no size that a
 * stack of lids starts from. Lids refer to what they may rest on by load name, in tables of
 * stacking offsets and lists of compatible parents. Those names must match the recipes they point
 * to. The lids for tip racks and plates share one offset for disposal in a trash bin.
 */
import type { LabwareDescription, LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { open } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';

/**
 * Recipes for the plate reader and the stack replace the category and the roles, so they aren't
 * treated as ordinary lids.
 */
const LID = {
  displayCategory: 'lid',
  brand: { brand: 'Quillmark', brandId: [] },
  format: 'irregular',
  quirks: [],
  allowedRoles: ['labware', 'lid'],
} satisfies Partial<LabwareDescription>;

/** On its way into a trash bin, a lid is let go well above it. */
const INTO_TRASH_BIN = { pickUpOffset: 0, dropOffset: [0, 5, 50] } as const;

/**
 * Used twice by the tip rack lid, for offsets and for compatible parents, so a new rack added here
 * gets both.
 */
const TIP_RACKS = [
  'quillmark_zevo_96_tiprack_20ul',
  'quillmark_zevo_96_tiprack_50ul',
  'quillmark_zevo_96_tiprack_200ul',
  'quillmark_zevo_96_tiprack_1000ul',
];
/**
 * Kept in step with the unfiltered racks: the same four sizes.
 */
const FILTER_TIP_RACKS = [
  'quillmark_zevo_96_filtertiprack_20ul',
  'quillmark_zevo_96_filtertiprack_50ul',
  'quillmark_zevo_96_filtertiprack_200ul',
  'quillmark_zevo_96_filtertiprack_1000ul',
];

/**
 * The offsets are built from the two lists and the word default, which makes nine keys that all
 * map to 14.25. The stack limit of 1 goes with a parent list that names racks but not the lid
 * itself.
 */
const TIP_RACK_LID: LabwareRecipe = {
  loadName: 'quillmark_zevo_tiprack_lid',
  versions: [
    {
      ...LID,
      displayName: 'Quillmark Zevo Tip Rack Lid',
      isDeckSlotCompatible: false,
      dimensions: [121, 78.75, 17],
      stackingOffsetWithLabware: Object.fromEntries(
        ['default', ...FILTER_TIP_RACKS, ...TIP_RACKS].map(parent => [parent, 14.25]),
      ),
      stackLimit: 1,
      compatibleParentLabware: [...TIP_RACKS, ...FILTER_TIP_RACKS],
      gripForce: 10,
      gripHeightFromLabwareBottom: 10,
      gripperOffsets: {
        default: { pickUpOffset: 0, dropOffset: 0 },
        lidDisposalOffsets: INTO_TRASH_BIN,
      },
    },
  ],
};

/**
 * Picked up and set down with the same shift of 9 in x. It is gripped high, at 48 of its 57, and
 * has no offset for disposal.
 */
const PLATE_READER_LID: LabwareRecipe = {
  loadName: 'quillmark_zevo_lid_absorbance_plate_reader_module',
  versions: [
    {
      ...LID,
      displayName: 'Quillmark Absorbance Plate Reader Module Lid',
      displayCategory: 'other',
      quirks: ['disableGeometryBasedGripCheck'],
      allowedRoles: ['fixture', 'lid'],
      dimensions: [155, 95.5, 57],
      gripForce: 21,
      gripHeightFromLabwareBottom: 48,
      gripperOffsets: { default: { pickUpOffset: [9, 0, 0], dropOffset: [9, 0, 0] } },
    },
  ],
};

/**
 * Names itself as a parent, so these lids can stack, up to five. The offset depends on what is
 * below: 6.492 on another lid, 8.193 on two of the plates, 8.08 on the Bio-Rad plate. A new parent
 * should go into both the offsets and the parent list. The second version lists only the default
 * gripper offsets, which drop the 1.5 at pickup and the -6 in z at release.
 */
const AUTO_SEALING_LID: LabwareRecipe = {
  loadName: 'quillmark_zuved_pcr_auto_sealing_lid',
  versions: [
    {
      ...LID,
      displayName: 'Quillmark Zuved PCR Auto-Sealing Lid',
      dimensions: [127.7, 85.48, 12.8],
      stackingOffsetWithModule: { thermocyclerModuleV2: 0 },
      stackingOffsetWithLabware: {
        default: 8.193,
        quillmark_zuved_pcr_auto_sealing_lid: 6.492,
        armadillo_96_wellplate_200ul_pcr_full_skirt: 8.193,
        quillmark_96_wellplate_200ul_pcr_full_skirt: 8.193,
        biorad_96_wellplate_200ul_pcr: 8.08,
        quillmark_zevo_deck_riser: 34,
        protocol_engine_lid_stack_object: 0,
      },
      stackLimit: 5,
      compatibleParentLabware: [
        'armadillo_96_wellplate_200ul_pcr_full_skirt',
        'quillmark_96_wellplate_200ul_pcr_full_skirt',
        'quillmark_zuved_pcr_auto_sealing_lid',
        'biorad_96_wellplate_200ul_pcr',
        'quillmark_zevo_deck_riser',
        'protocol_engine_lid_stack_object',
      ],
      gripForce: 15,
      gripHeightFromLabwareBottom: 7.91,
      gripperOffsets: {
        default: { pickUpOffset: 1.5, dropOffset: [0, 0.52, -6] },
        lidOffsets: { pickUpOffset: [0.5, 0, -5], dropOffset: [0.5, 0, -1] },
        lidDisposalOffsets: INTO_TRASH_BIN,
      },
    },
    { gripperOffsets: { default: { pickUpOffset: 0, dropOffset: [0, 0.52, 0] } } },
  ],
};

/**
 * Has no list of compatible parents, unlike the sealing lid; the default of 7.1 stands for labware
 * without its own entry. On another universal lid the offset is just 1. The second version raises
 * the grip from 4.7 to 5.5, within the height of 9.2.
 */
const UNIVERSAL_LID: LabwareRecipe = {
  loadName: 'quillmark_zuved_universal_lid',
  versions: [
    {
      ...LID,
      displayName: 'Quillmark Zuved Universal Lid',
      brand: { brand: 'Quillmark', brandId: open(['QM-LD-U']), links: linksTo('Quillmark') },
      isDeckSlotCompatible: false,
      dimensions: [127.76, 85.48, 9.2],
      stackingOffsetWithLabware: {
        default: 7.1,
        quillmark_96_wellplate_200ul_pcr_full_skirt: 6.1,
        protocol_engine_lid_stack_object: 0,
        quillmark_zuved_universal_lid: 1,
        quillmark_zevo_deck_riser: 34,
      },
      stackLimit: 5,
      gripForce: 10,
      gripHeightFromLabwareBottom: 4.7,
      gripperOffsets: {
        default: { pickUpOffset: 0, dropOffset: 3 },
        lidDisposalOffsets: INTO_TRASH_BIN,
      },
    },
    { gripHeightFromLabwareBottom: 5.5 },
  ],
};

/** What a stack of lids stands on: it has no size of its own. */
const LID_STACK: LabwareRecipe = {
  loadName: 'protocol_engine_lid_stack_object',
  versions: [
    {
      ...LID,
      displayName: 'Lid Stack',
      displayCategory: 'system',
      allowedRoles: ['system'],
      dimensions: [0, 0, 0],
      stackingOffsetWithLabware: { quillmark_zevo_deck_riser: 34 },
    },
  ],
};

/**
 * The stack object belongs here because both the sealing and the universal lid refer to it by load
 * name, with an offset of 0.
 */
export const lids: LabwareRecipe[] = [
  TIP_RACK_LID,
  PLATE_READER_LID,
  AUTO_SEALING_LID,
  UNIVERSAL_LID,
  LID_STACK,
];
