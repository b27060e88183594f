type Kind = 'text' | 'number' | 'boolean' | 'list' | 'record' | 'anything';

type KindOf<Value> = [Value] extends [string]
  ? 'text'
  : [Value] extends [number]
    ? 'number'
    : [Value] extends [boolean]
      ? 'boolean'
      : [Value] extends [readonly unknown[]]
        ? 'list'
        : [Value] extends [object]
          ? 'record'
          : 'anything';

/** What the members of a record have to be. Those that may be missing end with a question mark. */
export type KindsOf<Members> = {
  [Name in keyof Members]-?: object extends Pick<Members, Name>
    ? `${KindOf<NonNullable<Members[Name]>>}?`
    : KindOf<Members[Name]>;
};

/** What is wrong with a record that came from outside, or null. */
export function findFault(record: object, kinds: object): string | null {
  const values = record as Record<string, unknown>;
  const wrong = Object.entries(kinds as Record<string, string>).find(([name, kind]) => {
    if (values[name] == null) return !kind.endsWith('?');
    return !isOfKind(values[name], kind.replace('?', '') as Kind);
  });
  return wrong == null
    ? null
    : `"${wrong[0]}" has to be: ${wrong[1]}, not ${JSON.stringify(values[wrong[0]])}.`;
}

function isOfKind(value: unknown, kind: Kind): boolean {
  switch (kind) {
    case 'anything':
      return true;
    case 'text':
      return typeof value === 'string';
    case 'list':
      return Array.isArray(value);
    case 'record':
      return typeof value === 'object' && !Array.isArray(value);
    case 'number':
      return typeof value === 'number';
    case 'boolean':
      return typeof value === 'boolean';
  }
}
