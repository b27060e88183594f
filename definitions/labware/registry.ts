import { expandLabware, expandLabware3 } from './recipes/expand.ts';
import { ALL_RECIPES_1 } from './recipes/schema1/all.ts';
import { expandLabware1 } from './recipes/schema1/expand.ts';
import { ALL_RECIPES } from './recipes/schema2/all.ts';
import { ALL_RECIPES_3 } from './recipes/schema3/all.ts';
import type { LabwareDefinition2 } from './types.ts';
import { makeLabwareDefUri, QUILLMARK_LABWARE_NAMESPACE } from './uri.ts';

/** A built-in definition, made when it is first read and then shared by all readers. */
interface Entry<Definition> {
  path: string;
  loadName: string;
  uri: string;
  read: () => Definition;
}

const schema1Entries = ALL_RECIPES_1.map(recipe => ({
  path: `../labware/definitions/1/${recipe.metadata.name}.json`,
  read: once(() => expandLabware1(recipe)),
}));

const schema2Entries = ALL_RECIPES.flatMap(recipe =>
  recipe.versions.map((_, index) =>
    toEntry(2, recipe.loadName, index + 1, () => expandLabware(recipe, index + 1)),
  ),
).sort(byPath);

const schema3Entries = ALL_RECIPES_3.map(recipe =>
  toEntry(3, recipe.loadName, recipe.version, () => expandLabware3(recipe)),
);

export const schema1DefinitionsByPath = toRecord(schema1Entries.sort(byPath), ({ path }) => path);
export const schema2DefinitionsByPath = toRecord(schema2Entries, ({ path }) => path);
export const schema2DefinitionsByURI = toRecord(schema2Entries, ({ uri }) => uri);
export const schema3DefinitionsByPath = toRecord(schema3Entries.sort(byPath), ({ path }) => path);

/** All load names of the built-in labware, those that pickers leave out included. */
export const loadNames: string[] = [...new Set(schema2Entries.map(({ loadName }) => loadName))];

/** The fixed trash of the VA-2. */
export const FIXED_TRASH_LABWARE_DEFINITION = readBuiltInLabware('quillmark_1_trash_3200ml_fixed', 1);

export function getFixedTrashLabwareDefinition(): LabwareDefinition2 {
  return FIXED_TRASH_LABWARE_DEFINITION;
}

/** The built-in definitions by URI, without those whose load name is in the given list. */
export function getAllDefinitions(blockList?: ReadonlySet<string>): Record<string, LabwareDefinition2> {
  if (!blockList) return schema2DefinitionsByURI;
  return toRecord(
    schema2Entries.filter(({ loadName }) => !blockList.has(loadName)),
    ({ uri }) => uri,
  );
}

function readBuiltInLabware(loadName: string, version: number): LabwareDefinition2 {
  return schema2DefinitionsByURI[makeLabwareDefUri(QUILLMARK_LABWARE_NAMESPACE, loadName, version)]!;
}

function toEntry<Definition>(
  schema: number,
  loadName: string,
  version: number,
  expand: () => Definition,
): Entry<Definition> {
  return {
    path: `../labware/definitions/${schema}/${loadName}/${version}.json`,
    loadName,
    uri: makeLabwareDefUri(QUILLMARK_LABWARE_NAMESPACE, loadName, version),
    read: once(expand),
  };
}

function byPath(a: { path: string }, b: { path: string }): number {
  return a.path < b.path ? -1 : 1;
}

function once<Value>(make: () => Value): () => Value {
  let made: Value | undefined;
  return () => (made ??= make());
}

/** Listing its keys makes no definition; reading a member makes that one. */
function toRecord<E extends { read: () => unknown }>(
  entries: readonly E[],
  keyOf: (entry: E) => string,
): Record<string, ReturnType<E['read']>> {
  return Object.defineProperties(
    {},
    Object.fromEntries(entries.map(entry => [keyOf(entry), { get: entry.read, enumerable: true }])),
  );
}
