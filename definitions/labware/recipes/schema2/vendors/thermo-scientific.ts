import type { LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';

export const thermoScientific: LabwareRecipe[] = [];
