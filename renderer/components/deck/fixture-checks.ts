import type { DeckDefinition } from '#definitions/deck/types.ts';

/** A drawing that can't be made is left out and reported; the rest of the deck still shows. */
export function hasCutout(deck: DeckDefinition, cutoutId: string, fixtureName: string): boolean {
  const isThere = deck.locations.cutouts.some(({ id }) => id === cutoutId);
  if (!isThere) {
    console.warn(`cannot render ${fixtureName}, no cutout named: ${cutoutId} in deck def ${deck.qmId}`);
  }
  return isThere;
}

export function isWasteChuteCutout(cutoutId: string, fixtureName: string): boolean {
  const isRight = cutoutId === 'cutoutD3';
  if (!isRight) console.warn(`cannot render ${fixtureName} in given cutout location ${cutoutId}`);
  return isRight;
}
