/*
 * Sends values through `encodeMessage` and `decodeMessage` and checks what survives exactly, what
 * arrives in another form, what is refused, and that encoding leaves its input alone.
 */
import { expect, test } from 'vitest';
import { decodeMessage, encodeMessage } from './clone.ts';

/**
 * The getter belongs to the prototype, so `x` is the one member that crosses.
 */
class Point {
  x = 1;
  get double() {
    return this.x * 2;
  }
}

test.each([
  ['plain values', { a: [1, 'é', null, { b: false }] }],
  ['what JSON has no form for', [undefined, { gone: undefined }, Number.NaN, -0, 12n, new Date(5), /a/gi]],
  ['collections', new Map([['key', new Set([new Map([[1, undefined]])])]])],
  [
    'bytes',
    {
      list: new Uint8Array([0, 127, 255]),
      view: new Float64Array([0.1]).subarray(0),
      raw: new ArrayBuffer(3),
    },
  ],
  ['a hostile key', JSON.parse('{"__proto__": {"x": 1}, "list": []}')],
])('%s arrive as they were sent', (_name, value) => {
  // Unlike `toEqual`, this tells a member that is `undefined` from one that is absent.
  expect(decodeMessage(encodeMessage(value))).toStrictEqual(value);
});

test('instances lose their class, errors keep their text, functions are refused', () => {
  expect(decodeMessage(encodeMessage([new Point()]))).toStrictEqual([{ x: 1 }]);
  expect(decodeMessage(encodeMessage(new TypeError('no')))).toMatchObject({
    name: 'TypeError',
    message: 'no',
  });
  // The function and the nested symbol are refused by their type, the promise by
  // `structuredClone`.
  for (const value of [() => {}, { inner: [Symbol('s')] }, Promise.resolve()]) {
    expect(() => encodeMessage(value)).toThrow('could not be cloned');
  }
});

test('a message that is plain already is not changed by being sent', () => {
  const message = { when: new Date(5), list: [undefined] };
  encodeMessage(message);
  expect(message).toStrictEqual({ when: new Date(5), list: [undefined] });
});
