import { TRASH_BIN_ADAPTER_FIXTURE, WASTE_CHUTE_FIXTURES } from '#definitions/deck/constants.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';

/** Taken where the robot names neither a trash bin nor a waste chute. */
export const DEFAULT_TRASH_BIN: CutoutConfig = {
  cutoutId: 'cutoutA3',
  cutoutFixtureId: TRASH_BIN_ADAPTER_FIXTURE,
};

export function isTrashBin({ cutoutFixtureId }: CutoutConfig): boolean {
  return cutoutFixtureId === TRASH_BIN_ADAPTER_FIXTURE;
}

export function isWasteChute({ cutoutFixtureId }: CutoutConfig): boolean {
  return WASTE_CHUTE_FIXTURES.includes(cutoutFixtureId);
}

/** The trash bins and waste chutes, in the order of the deck configuration; a trash bin in A3 if there are none. */
export function getDisposals(deckConfig: readonly CutoutConfig[]): CutoutConfig[] {
  const disposals = deckConfig.filter(fixture => isTrashBin(fixture) || isWasteChute(fixture));
  return disposals.length > 0 ? disposals : [DEFAULT_TRASH_BIN];
}
