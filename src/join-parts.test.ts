/*
 * Feeds numbered parts to a joiner and checks when it gives out a list. One sender keeps one
 * joiner, as each list builds on the last whole one.
 */
import { expect, test } from 'vitest';
import { createPartJoiner } from './join-parts.ts';

function createSender() {
  const joinParts = createPartJoiner();
  // Null contents make an empty payload, which stands for an unchanged part.
  return (contents: string | null, index: number, count = 3) =>
    joinParts({
      type: 'list',
      payload: contents === null ? [] : [contents],
      meta: { source: 'poll', part: { index, count, key: `${index}` } },
    });
}

test('a list that broke off, or that the page came to in the middle, is left out', () => {
  const send = createSender();
  // The first two are refused for want of a part 0; c0 then discards b0 and b1.
  const parts = [send('a1', 1), send('a2', 2), send('b0', 0), send('b1', 1), send('c0', 0), send('c1', 1)];
  expect(parts).toEqual(Array(6).fill(null));
  expect(send('c2', 2)).toEqual({ type: 'list', payload: ['c0', 'c1', 'c2'], meta: { source: 'poll' } });
  // What hasn't changed since is not sent again.
  send(null, 0);
  send('d1', 1);
  expect(send(null, 2)).toHaveProperty('payload', ['c0', 'd1', 'c2']);
});

test('the start of a long first list is there early', () => {
  const send = createSender();
  const early = Array.from({ length: 20 }, (_, index) => send('x', index, 20)).filter(action => action);
  const seen = early.map(action => [(action!.payload as string[]).length, action!.meta?.isIncomplete]);
  expect(seen).toEqual([
    [10, true],
    [20, undefined],
  ]);
});
