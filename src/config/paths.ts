export type JsonRecord = { [key: string]: unknown };

export function isRecord(value: unknown): value is JsonRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** Keys that would reach an object's prototype instead of an entry of the record. */
const FORBIDDEN_KEYS = ['__proto__', 'constructor', 'prototype'];

/** The keys of a dotted path from the top; none when the path can't name an entry. */
export function keysOf(path: string): string[] | null {
  const keys = path.split('.');
  return keys.some(key => key === '' || FORBIDDEN_KEYS.includes(key)) ? null : keys;
}

function entryAt(record: unknown, path: string): { value: unknown } | null {
  let value = record;
  for (const key of keysOf(path) ?? [null]) {
    if (key === null || !isRecord(value) || !Object.hasOwn(value, key)) return null;
    value = value[key];
  }
  return { value };
}

export function hasAt(record: unknown, path: string): boolean {
  return entryAt(record, path) !== null;
}

export function valueAt(record: unknown, path: string): unknown {
  return entryAt(record, path)?.value;
}

/** A copy of the record with the entry set, or dropped for `undefined`. Missing records on the way are made. */
export function withValueAt(record: JsonRecord, path: string, value: unknown): JsonRecord {
  const keys = keysOf(path);
  if (!keys) throw new Error(`No configuration entry can be named "${path}"`);
  return withEntry(record, keys, value);
}

function withEntry(record: JsonRecord, [key, ...rest]: string[], value: unknown): JsonRecord {
  const { [key!]: current, ...others } = record;
  if (rest.length > 0) return { ...record, [key!]: withEntry(isRecord(current) ? current : {}, rest, value) };
  return value === undefined ? others : { ...record, [key!]: value };
}
