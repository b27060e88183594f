import type { LabwareRecipe1 } from './recipe.ts';

export const makerRacks: LabwareRecipe1[] = [];
