/*
 * Checks how `mergeDeckChange` combines a user's change of one cutout with a deck that may have
 * changed since.
 */
import { expect, test } from 'vitest';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import { DeckChangedMeanwhileError, mergeDeckChange } from './deck-change.ts';

const deck = (a1: string, d3: string) =>
  [
    { cutoutId: 'cutoutA1', cutoutFixtureId: a1 },
    { cutoutId: 'cutoutD3', cutoutFixtureId: d3 },
  ] as CutoutConfig[];

test('a change of the deck keeps what others have changed since, and never replaces it', () => {
  const seen = deck('trashBinAdapter', 'stagingAreaRightSlot');
  const change = { from: seen, to: deck('singleLeftSlot', 'stagingAreaRightSlot') };

  // The user changed A1 and somebody else D3, so both changes stay.
  expect(mergeDeckChange(change, deck('trashBinAdapter', 'singleRightSlot'))).toEqual(
    deck('singleLeftSlot', 'singleRightSlot'),
  );
  // A1 already holds what the user wanted, which is no conflict.
  expect(mergeDeckChange(change, change.to)).toEqual(change.to);
  // A1 now holds neither what was seen nor what was wanted.
  expect(() => mergeDeckChange(change, deck('heaterShakerModuleV1', 'stagingAreaRightSlot'))).toThrow(
    DeckChangedMeanwhileError,
  );
});
