/**
 * Messages between a page and the main process are copies, made by the rules of the structured clone: dates,
 * maps, byte arrays and `undefined` arrive as such, functions are refused. The browser's control link carries
 * text only, so a message travels as JSON beside a list of the values that JSON has no form for.
 */

type Path = Array<string | number>;
type Special = [path: Path, kind: string, content?: unknown];

const BYTE_VIEWS = {
  Int8Array,
  Uint8Array,
  Uint8ClampedArray,
  Int16Array,
  Uint16Array,
  Int32Array,
  Uint32Array,
  Float32Array,
  Float64Array,
  BigInt64Array,
  BigUint64Array,
};

export function encodeMessage(value: unknown): string {
  const specials: Special[] = [];
  const plain = toPlain(value, [], specials);
  return JSON.stringify(specials.length === 0 ? [plain] : [plain, specials]);
}

export function decodeMessage(text: string): unknown {
  const [plain, specials = []] = JSON.parse(text) as [unknown, Special[]?];
  const root = { value: plain };
  for (const [path, kind, content] of specials) {
    let holder = root as Record<string | number, unknown>;
    let key: string | number = 'value';
    for (const next of path) {
      holder = holder[key] as Record<string | number, unknown>;
      key = next;
    }
    define(holder, key, revive(kind, content));
  }
  return root.value;
}

/** Gives the value itself where it is plain JSON all the way down, so that most messages aren't copied here. */
function toPlain(value: unknown, path: Path, specials: Special[]): unknown {
  function special(kind: string, content?: unknown): null {
    specials.push(content === undefined ? [[...path], kind] : [[...path], kind, content]);
    return null;
  }
  function inner(part: unknown): string {
    return encodeMessage(part);
  }

  switch (typeof value) {
    case 'string':
    case 'boolean':
      return value;
    case 'number':
      return Number.isFinite(value) && !Object.is(value, -0)
        ? value
        : special('number', Object.is(value, -0) ? '-0' : `${value}`);
    case 'undefined':
      return special('undefined');
    case 'bigint':
      return special('bigint', `${value}`);
    case 'object':
      break;
    default:
      throw notCloneable();
  }
  if (value === null) return null;

  const prototype = Object.getPrototypeOf(value);
  if (Array.isArray(value) || prototype === Object.prototype || prototype === null) {
    return copyOnChange(value as Record<string, unknown>, path, specials);
  }
  if (value instanceof ArrayBuffer) return special('ArrayBuffer', toBase64(new Uint8Array(value)));
  if (ArrayBuffer.isView(value)) {
    const bytes = new Uint8Array(value.buffer, value.byteOffset, value.byteLength);
    const kind = Object.entries(BYTE_VIEWS).find(([, View]) => value instanceof View)?.[0] ?? 'DataView';
    return special(kind, toBase64(bytes));
  }
  if (value instanceof Date) return special('Date', value.getTime());
  if (value instanceof RegExp) return special('RegExp', [value.source, value.flags]);
  if (value instanceof Map) return special('Map', inner([...value]));
  if (value instanceof Set) return special('Set', inner([...value]));
  if (value instanceof Error) {
    const { name, message, stack, cause } = value;
    return special('Error', inner({ name, message, stack, ...(cause === undefined ? {} : { cause }) }));
  }

  // An instance of some class: its own members cross, its class doesn't. Files, elements, promises and the
  // like are refused, some by the clone itself, the others because they don't come out as plain records.
  const copy = structuredClone(value);
  if (Object.getPrototypeOf(copy) !== Object.prototype) throw notCloneable();
  return copyOnChange(copy as Record<string, unknown>, path, specials);
}

function copyOnChange(value: Record<string, unknown>, path: Path, specials: Special[]): unknown {
  let result = value;
  for (const key of Object.keys(value)) {
    path.push(key);
    const part = toPlain(value[key], path, specials);
    path.pop();
    if (part === value[key]) continue;
    if (result === value) result = (Array.isArray(value) ? [...value] : { ...value }) as typeof value;
    define(result, key, part);
  }
  return result;
}

function revive(kind: string, content: unknown): unknown {
  switch (kind) {
    case 'undefined':
      return undefined;
    case 'number':
      return Number(content);
    case 'bigint':
      return BigInt(content as string);
    case 'Date':
      return new Date(content === null ? Number.NaN : (content as number));
    case 'RegExp':
      return new RegExp(...(content as [string, string]));
    case 'Map':
      return new Map(decodeMessage(content as string) as Array<[unknown, unknown]>);
    case 'Set':
      return new Set(decodeMessage(content as string) as unknown[]);
    case 'Error': {
      const { name, message, stack, ...more } = decodeMessage(content as string) as Error;
      return Object.assign(new Error(message, more), { name, stack });
    }
  }
  const { buffer } = fromBase64(content as string);
  if (kind === 'ArrayBuffer') return buffer;
  if (kind === 'DataView') return new DataView(buffer);
  return new BYTE_VIEWS[kind as keyof typeof BYTE_VIEWS](buffer);
}

/** A plain assignment of the key "__proto__" would change the record's prototype instead. */
function define(holder: object, key: string | number, value: unknown): void {
  Object.defineProperty(holder, key, { value, writable: true, enumerable: true, configurable: true });
}

function notCloneable(): Error {
  return new Error('An object could not be cloned.');
}

// Node.js and pages each have a way of their own.
function toBase64(bytes: Uint8Array): string {
  if (typeof Buffer === 'undefined') return bytes.toBase64();
  return Buffer.from(bytes.buffer, bytes.byteOffset, bytes.byteLength).toString('base64');
}

function fromBase64(text: string): Uint8Array<ArrayBuffer> {
  return typeof Buffer === 'undefined'
    ? Uint8Array.fromBase64(text)
    : new Uint8Array(Buffer.from(text, 'base64'));
}
