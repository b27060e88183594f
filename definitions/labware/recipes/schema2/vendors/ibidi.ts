/*
 * Describes a square-well plate and its lid as data. Both have two versions, where the second
 * holds just the differences from the first, and the lid refers to the plate by load name.
 */
import type { LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { GRID_OF_96, open, squareShaft } from '#definitions/labware/recipes/values.ts';

/**
 * Heights add up as 2.1 + 12.9 = 15. The second version adds the well geometry: a single shaft 7.4
 * wide from 12.9 down to 0. Its grid holds one field, to be laid over the first version's grid,
 * and that id and the geometry key must be added together, since the id points at the key.
 */
const SQUARE_WELL_PLATE: LabwareRecipe = {
  loadName: 'ibidi_96_square_well_plate_300ul',
  versions: [
    {
      displayName: 'ibidi 96 Square Well Flat Bottom Plate 300 µL',
      displayCategory: 'wellPlate',
      brand: { brand: 'ibidi', brandId: ['89626', '89621'] },
      format: '96Standard',
      quirks: [],
      dimensions: [127.76, 85.47, 15],
      grid: open({
        ...GRID_OF_96,
        x: 14.38,
        y: 74.24,
        z: 2.1,
        depth: 12.9,
        xDimension: 7.4,
        yDimension: 7.4,
        totalLiquidVolume: 300,
      }),
      groups: [{ wellBottomShape: 'flat' }],
      gripForce: 15,
      gripHeightFromLabwareBottom: 5.2,
      stackingOffsetWithLabware: { quillmark_universal_flat_adapter: 8.25 },
    },
    {
      grid: { geometryDefinitionId: 'rectangularWell' },
      innerLabwareGeometry: { rectangularWell: [squareShaft(7.4, 12.9, 0)] },
    },
  ],
};

/**
 * Its stacking offsets and compatible parents name the same four load names, among them the plate
 * above and the lid itself, so a rename touches both lists. The second version sets the default
 * and lid gripper offsets to undefined and leaves the disposal offsets as they were.
 */
const LID: LabwareRecipe = {
  loadName: 'ibidi_96_square_well_plate_300ul_lid',
  versions: [
    {
      displayName: 'ibidi 96 Square Well Flat Bottom Plate 300 µL Lid',
      displayCategory: 'lid',
      brand: { brand: 'ibidi', brandId: [] },
      format: 'irregular',
      quirks: ['stackingMaxFive'],
      dimensions: [127, 84.5, 6.95],
      allowedRoles: ['labware', 'lid'],
      stackingOffsetWithLabware: {
        ibidi_96_square_well_plate_300ul_lid: 1.2,
        ibidi_96_square_well_plate_300ul: 4.75,
        quillmark_zevo_deck_riser: 34,
        protocol_engine_lid_stack_object: 0,
      },
      stackLimit: 5,
      compatibleParentLabware: [
        'protocol_engine_lid_stack_object',
        'quillmark_zevo_deck_riser',
        'ibidi_96_square_well_plate_300ul',
        'ibidi_96_square_well_plate_300ul_lid',
      ],
      gripForce: 10,
      gripHeightFromLabwareBottom: 5,
      gripperOffsets: {
        default: { pickUpOffset: 0, dropOffset: -6 },
        lidOffsets: { pickUpOffset: [0.5, 0, -5], dropOffset: [0.5, 0, -1] },
        lidDisposalOffsets: { pickUpOffset: 0, dropOffset: [0, 5, 50] },
      },
    },
    { gripperOffsets: { default: undefined, lidOffsets: undefined } },
  ],
};

export const ibidi: LabwareRecipe[] = [SQUARE_WELL_PLATE, LID];
