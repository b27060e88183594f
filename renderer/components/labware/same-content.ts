/**
 * Tells a memoised drawing to stay as it is. Pages build maps of wells anew whenever they render;
 * equal maps count as the same.
 */
export function haveSameContent<Props extends object>(previous: Props, next: Props): boolean {
  return isShallowlyEqual(previous, next, (a, b) => Object.is(a, b) || areEqualMaps(a, b));
}

function areEqualMaps(a: unknown, b: unknown): boolean {
  return isObject(a) && isObject(b) && isShallowlyEqual(a, b, Object.is);
}

function isObject(value: unknown): value is object {
  return typeof value === 'object' && value !== null;
}

function isShallowlyEqual(a: object, b: object, areEqual: (a: unknown, b: unknown) => boolean): boolean {
  const names = Object.keys(a) as (keyof typeof a)[];
  return (
    names.length === Object.keys(b).length && names.every(name => name in b && areEqual(a[name], b[name]))
  );
}
