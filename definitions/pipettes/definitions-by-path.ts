export type DefinitionFiles<Definition> = [path: string, expand: () => Definition][];

/** Definitions by path, in the order of the paths. Listing them makes none; reading one makes it, once. */
export function definitionsByPath<Definition>(
  files: DefinitionFiles<Definition>,
): Record<string, Definition> {
  const record: Record<string, Definition> = {};
  for (const [path, expand] of files.toSorted(([first], [second]) => (first < second ? -1 : 1))) {
    let definition: Definition | undefined;
    Object.defineProperty(record, path, { enumerable: true, get: () => (definition ??= expand()) });
  }
  return record;
}
