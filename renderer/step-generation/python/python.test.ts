/*
 * Checks the Python source written for plain values, for places in a well and for metadata,
 * comparing exact text including line breaks.
 */
import { expect, test } from 'vitest';
import { pythonMetadata } from './header.ts';
import { pythonValue } from './values.ts';
import { type PythonWellLocation, pythonWellLocation } from './well-location.ts';

// A list made up of number pairs becomes a list of tuples, while [1, [2, 3]] keeps its inner list.
// Long or nested dictionaries are broken into lines.
test.each([
  [[null, true, -0, 2.5, 1e-7, Number.NaN], '[None, True, 0, 2.5, 1e-7, float("NaN")]'],
  ['say "µL"\n\\', String.raw`"say \"µL\"\n\\"`],
  [
    [
      [0, 1.5],
      [100, 2],
    ],
    '[(0, 1.5), (100, 2)]',
  ],
  [[1, [2, 3]], '[1, [2, 3]]'],
  [{ a: 1, b: 'x' }, '{"a": 1, "b": "x"}'],
  [{ only: { a: [], b: {} } }, '{"only": {\n    "a": [],\n    "b": {},\n}}'],
  [
    { name: 'x'.repeat(40), other: 'long line' },
    `{\n    "name": "${'x'.repeat(40)}",\n    "other": "long line",\n}`,
  ],
])('%j in Python', (value, python) => {
  expect(pythonValue(value)).toBe(python);
});

// Top and bottom take z in their own call, but center needs a move. Offsets of 0 disappear, and
// 'height' is written as a bare expression.
test.each<[PythonWellLocation, string]>([
  [{}, ''],
  [{ offset: { x: 0, z: 'height' } }, '.top(z=height)'],
  [{ origin: 'bottom', offset: { x: 1, y: 0, z: 2 } }, '.bottom(z=2).move(types.Point(x=1))'],
  [{ origin: 'center', offset: { z: 3 } }, '.center().move(types.Point(z=3))'],
])('the place %j in a well', (location, python) => {
  expect(pythonWellLocation(location)).toBe(python);
});

test('metadata leaves out what is empty', () => {
  const metadata = { protocolName: 'P', author: '', created: 1742342400000, tags: [] };
  expect(pythonMetadata(metadata)).toBe(
    'metadata = {"protocolName": "P", "created": "2025-03-19T00:00:00.000Z"}',
  );
});
