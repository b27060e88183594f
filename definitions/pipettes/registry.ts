/*
 * Joins the recipe lists of all pipettes into two records keyed by file path, one for general
 * properties and geometry, one for liquids. Each list goes through `filesOf`, which pairs a path
 * with a function that merges a version's recipes and expands the result. Building the pairs
 * expands nothing, so paths can be listed and compared without making a definition.
 */
import { definitionsByPath, type LazyMember } from '#definitions/lazy-record.ts';
import { eightChannelPipettes } from './general/eight-channel.ts';
import { ninetySixChannelPipettes } from './general/ninety-six-channel.ts';
import { expandNinetySixChannelRecipe } from './general/ninety-six-channel-recipe.ts';
import { expandPressFitRecipe } from './general/recipe.ts';
import { singleChannelPipettes } from './general/single-channel.ts';
import { expandGeometryRecipe, pipetteGeometries } from './geometry.ts';
import { eightChannelLiquids } from './liquids/eight-channel.ts';
import { ninetySixChannelLiquids } from './liquids/ninety-six-channel.ts';
import { expandLiquidRecipe } from './liquids/recipe.ts';
import { singleChannelLiquids } from './liquids/single-channel.ts';
import type { PipetteGeneralProperties, PipetteGeometry, PipetteLiquidProperties } from './types.ts';
import { type PipetteVersions, recipeOfVersion, versionName } from './versions.ts';

/**
 * Lookups in specs.ts build their keys from this same prefix, so both sides must agree to the
 * letter.
 */
export const PIPETTE_DEFINITIONS_PATH = '../pipette/definitions/2/';

/** General properties and geometry of every pipette version, in path order. Records are made when read. */
export const pipetteDefinitionsByPath: Record<string, PipetteGeneralProperties | PipetteGeometry> =
  definitionsByPath<PipetteGeneralProperties | PipetteGeometry>([
    ...[...singleChannelPipettes, ...eightChannelPipettes].flatMap(pipette =>
      filesOf(pipette, `general/${pipette.folder}`, recipe =>
        expandPressFitRecipe(recipe, pipette.folder, pipette.generation),
      ),
    ),
    ...ninetySixChannelPipettes.flatMap(pipette =>
      filesOf(pipette, `general/${pipette.folder}`, recipe =>
        expandNinetySixChannelRecipe(recipe, pipette.folder),
      ),
    ),
    ...pipetteGeometries.flatMap(pipette =>
      filesOf(pipette, `geometry/${pipette.folder}`, recipe => expandGeometryRecipe(recipe, pipette.folder)),
    ),
  ]);

/** What every pipette version does with the tips of each of its liquid classes, in path order. */
export const pipetteLiquidDefinitionsByPath: Record<string, PipetteLiquidProperties> = definitionsByPath(
  [...singleChannelLiquids, ...eightChannelLiquids, ...ninetySixChannelLiquids].flatMap(pipette =>
    filesOf(pipette, `liquid/${pipette.folder}/${pipette.liquidClass}`, recipe =>
      expandLiquidRecipe(recipe, pipette.generation),
    ),
  ),
);

/**
 * For generation 3 and folder "general/eight_channel/p1000", the third entry gets a path ending in
 * "general/eight_channel/p1000/3_2.json".
 */
function filesOf<Recipe, Definition>(
  pipette: PipetteVersions<Recipe>,
  folder: string,
  expand: (recipe: Recipe) => Definition,
): LazyMember<Definition>[] {
  // The list position is the minor version, so an entry inserted in the middle would rename all
  // later ones. The entry itself is ignored because later entries hold changes alone;
  // `recipeOfVersion` merges everything up to the index.
  return pipette.versions.map((_, index) => [
    `${PIPETTE_DEFINITIONS_PATH}${folder}/${versionName(pipette.generation, index)}.json`,
    () => expand(recipeOfVersion(pipette, index)),
  ]);
}
