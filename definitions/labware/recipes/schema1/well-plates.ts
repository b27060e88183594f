import type { LabwareRecipe1 } from './recipe.ts';

export const wellPlates: LabwareRecipe1[] = [];
