import type { LabwareRecipe1 } from './recipe.ts';

export const troughsAndTrashes: LabwareRecipe1[] = [];
