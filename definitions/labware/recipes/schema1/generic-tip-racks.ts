import type { LabwareRecipe1 } from './recipe.ts';

export const genericTipRacks: LabwareRecipe1[] = [];
