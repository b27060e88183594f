import type { CutoutConfig } from '#definitions/deck/types.ts';

export interface DeckChange {
  /** The deck that the user saw. */
  from: readonly CutoutConfig[];
  /** What they made of it. */
  to: readonly CutoutConfig[];
}

/** Somebody else has changed the very place that the user wants to change. Nothing was sent. */
export class DeckChangedMeanwhileError extends Error {
  override readonly name = 'DeckChangedMeanwhileError';
}

/** Puts the user's changes into the deck as the robot has it by now. */
export function mergeDeckChange({ from, to }: DeckChange, current: readonly CutoutConfig[]): CutoutConfig[] {
  const merged = current.map(entry => {
    const seen = findCutout(from, entry);
    const wanted = findCutout(to, entry);
    if (!wanted || isSame(wanted, seen) || isSame(wanted, entry)) return entry;
    if (!isSame(entry, seen)) throw new DeckChangedMeanwhileError();
    return wanted;
  });
  return [...merged, ...to.filter(entry => !findCutout(current, entry))];
}

function findCutout(deck: readonly CutoutConfig[], { cutoutId }: CutoutConfig): CutoutConfig | undefined {
  return deck.find(entry => entry.cutoutId === cutoutId);
}

function isSame(one: CutoutConfig, other: CutoutConfig | undefined): boolean {
  return (
    one.cutoutFixtureId === other?.cutoutFixtureId &&
    (one.quillmarkModuleSerialNumber ?? null) === (other.quillmarkModuleSerialNumber ?? null)
  );
}
