import type { LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';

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

export const greiner: LabwareRecipe[] = [BLACK_LID];
