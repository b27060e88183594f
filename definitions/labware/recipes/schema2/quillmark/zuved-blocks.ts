/*
 * Lists three aluminum blocks of the same outer size, which differ only in load name, display name
 * and order number. The reservoirs in zuved-reservoirs.ts use these load names as keys of their
 * stacking offsets, so renaming a block means renaming the key there.
 */
import type { LabwareDescription, LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { open } from '#definitions/labware/recipes/values.ts';

/** The blocks that hold a whole reservoir have no wells of their own. */
const BLOCK = {
  displayCategory: 'adapter',
  format: '96Standard',
  quirks: [],
  dimensions: [127.76, 85.48, 27.75],
  allowedRoles: ['adapter'],
} satisfies Partial<LabwareDescription>;

/**
 * The volume in a load name is that of one well of the matching reservoir: 300, 72 and 22 mL go
 * with 1, 4 and 12 wells.
 */
export const zuvedBlocks: LabwareRecipe[] = [
  {
    loadName: 'quillmark_1_well_aluminumblock_zuved_300ml',
    versions: [
      {
        ...BLOCK,
        displayName: 'Quillmark 1 Well Aluminum Block',
        brand: { brand: 'Quillmark', brandId: open(['QM-AB-1']) },
      },
    ],
  },
  {
    loadName: 'quillmark_4_well_aluminumblock_zuved_72ml',
    versions: [
      {
        ...BLOCK,
        displayName: 'Quillmark 4 Well Aluminum Block',
        brand: { brand: 'Quillmark', brandId: open(['QM-AB-4']) },
      },
    ],
  },
  {
    loadName: 'quillmark_12_well_aluminumblock_zuved_22ml',
    versions: [
      {
        ...BLOCK,
        displayName: 'Quillmark 12 Well Aluminum Block',
        brand: { brand: 'Quillmark', brandId: open(['QM-AB-12']) },
      },
    ],
  },
];
