import type { LabwareRecipe1 } from './recipe.ts';

export const genericRacks: LabwareRecipe1[] = [];
