import type { LabwareRecipe3 } from '#definitions/labware/recipes/recipe.ts';

/** Labware of the newest format, there to try that format out. */
export const ALL_RECIPES_3: readonly LabwareRecipe3[] = [];
