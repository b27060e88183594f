import { expect, test } from 'vitest';
import { createPartJoiner } from './join-parts.ts';

test('a list that broke off, or that the page came to in the middle, is left out', () => {
  const joinParts = createPartJoiner();
  const send = (list: string, index: number) =>
    joinParts({
      type: 'list',
      payload: [`${list}${index}`],
      meta: { source: 'poll', part: { index, count: 3 } },
    });
  expect([send('a', 1), send('a', 2), send('b', 0), send('b', 1), send('c', 0), send('c', 1)]).toEqual(
    Array(6).fill(null),
  );
  expect(send('c', 2)).toEqual({ type: 'list', payload: ['c0', 'c1', 'c2'], meta: { source: 'poll' } });
});
