import type { LabwareRecipe1 } from './recipe.ts';

export const makerTipRacks: LabwareRecipe1[] = [];
