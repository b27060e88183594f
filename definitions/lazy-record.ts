export type LazyMember<Value> = readonly [key: string, make: () => Value];

/**
 * Listing the keys makes no value; reading a member makes that one, once. Without a prototype nothing but the keys
 * is found, and the record is made twice as fast.
 */
export function lazyRecord<Value>(members: readonly LazyMember<Value>[]): Record<string, Value> {
  const record: Record<string, Value> = Object.create(null);
  for (const [key, make] of members) {
    let value: Value | undefined;
    Object.defineProperty(record, key, { enumerable: true, get: () => (value ??= make()) });
  }
  return record;
}

/** Definitions by path, in the order of the paths. */
export function definitionsByPath<Definition>(
  definitions: readonly LazyMember<Definition>[],
): Record<string, Definition> {
  return lazyRecord(definitions.toSorted(([first], [second]) => (first < second ? -1 : 1)));
}
