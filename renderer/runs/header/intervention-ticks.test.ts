/*
 * Checks the grouping of manual steps on made-up protocols that hold pauses among home commands.
 */
import { expect, test } from 'vitest';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import { groupInterventionTicks } from './intervention-ticks.ts';

// Expected are index, count and range. With 1000 commands the width is 6: 104 joins 100, 107 is 7
// away and opens a new mark, and 106 just fits.
test.each([
  [
    'every one has its own in a short protocol',
    100,
    [10, 11],
    [
      [10, 1, 1],
      [11, 1, 1],
    ],
  ],
  [
    'close ones share a mark',
    1000,
    [100, 104, 107],
    [
      [100, 2, 4],
      [107, 1, 1],
    ],
  ],
  ['the width counts from the first one', 1000, [100, 106], [[100, 2, 6]]],
])('%s', (_, total, pauses, expected) => {
  const commands = Array.from({ length: total }, (_, index) => ({
    commandType: pauses.includes(index) ? 'waitForResume' : 'home',
    params: {},
  }));
  const ticks = groupInterventionTicks(commands as RunTimeCommand[]);
  expect(ticks.map(({ index, count, range }) => [index, count, range])).toEqual(expected);
});
