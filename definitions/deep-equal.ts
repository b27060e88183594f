/** Compares plain data by value. */
export function isDeepEqual(a: unknown, b: unknown): boolean {
  // Settles equal primitives too: NaN equals NaN here, while 0 and -0 differ.
  if (Object.is(a, b)) return true;
  if (typeof a !== 'object' || typeof b !== 'object' || a === null || b === null) return false;
  // Otherwise [] and {} would pass as equal, having no entries.
  if (Array.isArray(a) !== Array.isArray(b)) return false;
  const members = Object.entries(a);
  return (
    members.length === Object.keys(b).length &&
    members.every(([key, value]) => key in b && isDeepEqual(value, b[key as keyof typeof b]))
  );
}
