import type { LabwareRecipe1 } from './recipe.ts';

export const aluminumBlocks: LabwareRecipe1[] = [];
