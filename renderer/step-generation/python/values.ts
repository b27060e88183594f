const MAX_LINE_LENGTH = 64;
const INDENT = '    ';

/** Has no effect on empty lines. Nesting is indenting again. */
export function indentPython(text: string): string {
  return text.replace(/^(?=.)/gm, INDENT);
}

/** The Python expression of a value. */
export function pythonValue(value: unknown): string {
  if (value == null) return 'None';
  switch (typeof value) {
    case 'boolean':
      return value ? 'True' : 'False';
    case 'number':
      return pythonNumber(value);
    case 'string':
      return pythonString(value);
    case 'object':
      return Array.isArray(value) ? pythonList(value) : pythonDict(value as Record<string, unknown>);
    default:
      throw new Error('Cannot render value as Python', { cause: value });
  }
}

function pythonNumber(value: number): string {
  if (Number.isFinite(value)) return `${value}`;
  return Number.isNaN(value) ? 'float("NaN")' : `float("${value}")`;
}

/** The escapes of JSON mean the same in Python. */
export function pythonString(text: string): string {
  return JSON.stringify(text);
}

export function pythonTuple(values: readonly unknown[]): string {
  return `(${values.map(pythonValue).join(', ')})`;
}

/** Pairs of numbers become tuples, as tables by volume are written. */
export function pythonList(values: readonly unknown[]): string {
  const items = values.every(isPairOfNumbers) ? values.map(pythonTuple) : values.map(pythonValue);
  return `[${items.join(', ')}]`;
}

/** In one line if it is short and flat, else with a line for each entry. */
export function pythonDict(record: Readonly<Record<string, unknown>>): string {
  const entries = Object.entries(record).map(([key, value]) => `${pythonString(key)}: ${pythonValue(value)}`);
  const oneLine = `{${entries.join(', ')}}`;
  if (entries.length <= 1) return oneLine;
  const isFlat = Object.values(record).every(isPythonScalar);
  return isFlat && oneLine.length < MAX_LINE_LENGTH ? oneLine : `{\n${toArgumentLines(entries)}\n}`;
}

/** A call with a line for each argument. */
export function pythonBlockCall(callee: string, args: readonly string[]): string {
  return `${callee}(\n${toArgumentLines(args)}\n)`;
}

function toArgumentLines(args: readonly string[]): string {
  return `${indentPython(args.join(',\n'))},`;
}

function isPythonScalar(value: unknown): boolean {
  return value == null || ['boolean', 'number', 'string'].includes(typeof value);
}

function isPairOfNumbers(value: unknown): value is [number, number] {
  return Array.isArray(value) && value.length === 2 && value.every(item => typeof item === 'number');
}
