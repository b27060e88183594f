import {
  FAKE_MAGNETIC_BLOCK_FIXTURE,
  FAKE_STAGING_AREA_FIXTURE,
  FAKE_STAGING_AREA_SLOTS,
  FAKE_WASTE_CHUTE_FIXTURE,
  MAGNETIC_BLOCK_FIXTURE,
  SINGLE_RIGHT_SLOT_FIXTURE,
  WASTE_CHUTE_NO_COVER_FIXTURE,
} from './constants.ts';
import { COLUMN_4_OFFSET } from './qm3-areas.ts';
import { qm3StandardDeck } from './qm3-standard.ts';
import type { AddressableArea, CutoutFixture } from './types.ts';

/*
 * The deck configurator shows what stands in a column-3 cutout together with the free place beside it.
 * For that it adds places and fixtures to the newer deck which no robot ever sees.
 */

export const FAKE_STAGING_AREAS: AddressableArea[] = FAKE_STAGING_AREA_SLOTS.map(id => ({
  id,
  areaType: 'fakeStagingSlot',
  offsetFromCutoutFixture: COLUMN_4_OFFSET,
  matingSurfaceUnitVector: [-1, 1, -1],
  boundingBox: { xDimension: 128, yDimension: 86, zDimension: 0 },
  displayName: `Slot ${id.slice('fake'.length)}`,
  features: {},
  orientation: 'right',
  compatibleModuleTypes: [],
}));

export const FAKE_STAGING_FIXTURES: CutoutFixture[] = [
  makeFakeFixture(FAKE_STAGING_AREA_FIXTURE, {
    cutoutD3: ['D3', 'fakeD4'],
    cutoutC3: ['C3', 'fakeC4'],
    cutoutB3: ['B3', 'fakeB4'],
    cutoutA3: ['A3', 'fakeA4'],
  }),
  makeFakeFixture(FAKE_WASTE_CHUTE_FIXTURE, { cutoutD3: ['1ChannelWasteChute', 'fakeD4'] }),
  makeFakeFixture(FAKE_MAGNETIC_BLOCK_FIXTURE, {
    cutoutD3: ['magneticBlockV1D3', 'fakeD4'],
    cutoutC3: ['magneticBlockV1C3', 'fakeC4'],
    cutoutB3: ['magneticBlockV1B3', 'fakeB4'],
    cutoutA3: ['magneticBlockV1A3', 'fakeA4'],
  }),
];

/** Every fake fixture with the real one for which it stands. */
export const REAL_FIXTURE_BY_FAKE: ReadonlyMap<string, string> = new Map([
  [FAKE_STAGING_AREA_FIXTURE, SINGLE_RIGHT_SLOT_FIXTURE],
  [FAKE_WASTE_CHUTE_FIXTURE, WASTE_CHUTE_NO_COVER_FIXTURE],
  [FAKE_MAGNETIC_BLOCK_FIXTURE, MAGNETIC_BLOCK_FIXTURE],
]);

function makeFakeFixture(id: string, provides: Record<string, string[]>): CutoutFixture {
  return {
    id,
    expectQuillmarkModuleSerialNumber: false,
    mayMountTo: Object.keys(provides),
    displayName: 'Standard Slot Right',
    providesAddressableAreas: {
      ...Object.fromEntries(qm3StandardDeck.locations.cutouts.map(cutout => [cutout.id, []])),
      ...provides,
    },
    fixtureGroup: {},
    height: 0,
  };
}
