import { FIXED_TRASH_LOAD_NAME } from '#definitions/constants.ts';
import { definitionsByPath, lazyRecord } from '#definitions/lazy-record.ts';
import { expandLabware, expandLabware3, VERSION_OF_SCHEMA_3 } from './recipes/expand.ts';
import { ALL_RECIPES_1 } from './recipes/schema1/all.ts';
import { expandLabware1 } from './recipes/schema1/expand.ts';
import { ALL_RECIPES } from './recipes/schema2/all.ts';
import { ALL_RECIPES_3 } from './recipes/schema3/all.ts';
import type { LabwareDefinition2 } from './types.ts';
import { makeLabwareDefUri, QUILLMARK_LABWARE_NAMESPACE, splitLabwareDefUri } from './uri.ts';

// Every definition is made from its recipe when it is first read, and then shared by all readers.

const FOLDER = '../labware/definitions';

export const schema1DefinitionsByPath = definitionsByPath(
  ALL_RECIPES_1.map(recipe => [`${FOLDER}/1/${recipe.metadata.name}.json`, () => expandLabware1(recipe)]),
);

export const schema2DefinitionsByPath = definitionsByPath(
  ALL_RECIPES.flatMap(recipe =>
    recipe.versions.map((_, index) => [
      `${FOLDER}/2/${recipe.loadName}/${index + 1}.json`,
      () => expandLabware(recipe, index + 1),
    ]),
  ),
);

export const schema3DefinitionsByPath = definitionsByPath(
  Object.entries(ALL_RECIPES_3).map(([loadName, getRecipe]) => [
    `${FOLDER}/3/${loadName}/${VERSION_OF_SCHEMA_3}.json`,
    () => expandLabware3(loadName, getRecipe()),
  ]),
);

export const schema2DefinitionsByURI = lazyRecord(
  Object.keys(schema2DefinitionsByPath).map(path => {
    const [, loadName, version] = /([^/]+)\/(\d+)\.json$/.exec(path)!;
    return [
      makeLabwareDefUri(QUILLMARK_LABWARE_NAMESPACE, loadName!, Number(version)),
      () => schema2DefinitionsByPath[path]!,
    ];
  }),
);

/** All load names of the built-in labware, those that pickers leave out included. */
export const loadNames: string[] = [...new Set(Object.keys(schema2DefinitionsByURI).map(getLoadName))];

/** The fixed trash of the VA-2. */
export const FIXED_TRASH_LABWARE_DEFINITION =
  schema2DefinitionsByURI[makeLabwareDefUri(QUILLMARK_LABWARE_NAMESPACE, FIXED_TRASH_LOAD_NAME, 1)]!;

/** The built-in definitions by URI, without those whose load name is in the given list. */
export function getAllDefinitions(blockList?: ReadonlySet<string>): Record<string, LabwareDefinition2> {
  if (!blockList) return schema2DefinitionsByURI;
  return lazyRecord(
    Object.keys(schema2DefinitionsByURI)
      .filter(uri => !blockList.has(getLoadName(uri)))
      .map(uri => [uri, () => schema2DefinitionsByURI[uri]!]),
  );
}

function getLoadName(uri: string): string {
  return splitLabwareDefUri(uri).loadName;
}
