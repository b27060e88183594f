/*
 * Checks the deck lookups, neighbour search and highlight rectangles against the real deck
 * definitions instead of small made-up ones. Two kinds of tests alternate: some walk whole
 * definitions and prove that ids agree across fixtures, cutouts, areas and module definitions,
 * others pin single results. The two decks are loaded once and shared, and a silenced
 * console.error records what the lookups report. Its calls are forgotten after each test, so a
 * test sees only its own errors.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { MODULE_MODELS } from '#definitions/constants.ts';
import { getModuleDefinition } from '#definitions/modules/helpers.ts';
import * as constants from './constants.ts';
import { getModuleOverlayGeometry, getSlotOverlayGeometry } from './highlights.ts';
import {
  addFakeStagingToDeck,
  getAddressableAreaById,
  getAreaOffsetFromFixture,
  getCutoutGroupForSlot,
  getCutoutIdForSlotId,
  getDeckDefFromRobotType,
  getFixtureAreasForCutout,
  getModuleAddressableAreas,
  getModuleFixtures,
  getPositionFromSlotId,
  getSlotDisplayNameForArea,
  getSlotNameForLocationName,
  isValidSlotName,
} from './lookups.ts';
import {
  areQM2SlotsAdjacent,
  areZevoSlotsAdjacent,
  getQM2SlotNeighbors,
  getZevoSlotNeighbors,
} from './neighbors.ts';

const older = getDeckDefFromRobotType('VA-2 Standard');
/**
 * Stays without the free places, because addFakeStagingToDeck builds a new deck around copied
 * lists. The null expected for "fakeA4" below depends on that.
 */
const zevo = getDeckDefFromRobotType('RU-3 Voziredu');

const error = vi.spyOn(console, 'error').mockImplementation(() => {});
// Clearing drops the recorded calls but keeps the silent implementation. The slot name test logs
// an error for "10", which would otherwise turn up in the exact list of calls expected for "E5".
afterEach(() => {
  error.mockClear();
});

it.each([older, addFakeStagingToDeck(zevo)])('$qmId: fixtures, cutouts and areas fit together', deck => {
  const areaIds = deck.locations.addressableAreas.map(({ id }) => id);
  const cutoutIds = deck.locations.cutouts.map(({ id }) => id);
  const provided = deck.cutoutFixtures.flatMap(fixture =>
    Object.values(fixture.providesAddressableAreas).flat(),
  );
  // Equality works both ways: an area that no fixture provides fails, and so does a provided id
  // that the deck doesn't define.
  expect(new Set(provided)).toEqual(new Set(areaIds));
  // The sets above hide duplicates, and a lookup by id would only ever find the first of two equal
  // ones.
  expect(areaIds).toHaveLength(new Set(areaIds).size);
  for (const { mayMountTo, providesAddressableAreas } of deck.cutoutFixtures) {
    // The reverse need not hold: the fake waste chute has a key for every cutout, mostly with an
    // empty list, but mounts only to cutoutD3.
    expect(Object.keys(providesAddressableAreas)).toEqual(expect.arrayContaining(mayMountTo));
    expect(cutoutIds).toEqual(expect.arrayContaining(Object.keys(providesAddressableAreas)));
  }
});

it('has every fixture and area that the constants name', () => {
  const { locations, cutoutFixtures } = addFakeStagingToDeck(zevo);
  const known = [...locations.cutouts, ...locations.addressableAreas, ...cutoutFixtures].map(({ id }) => id);
  // The slots taken out here belong to the older deck, while the ids are compared with the newer
  // one.
  const { QM2_SINGLE_SLOT_ADDRESSABLE_AREAS, FIXED_TRASH_AREAS, ...names } = constants;
  // Lists are flattened into their names; objects such as the slot-to-cutout tables are passed
  // over.
  const named = Object.values(names).flatMap(value =>
    typeof value === 'string' || Array.isArray(value) ? value : [],
  );
  expect(named.filter(name => !known.includes(name))).toEqual([]);
});

it('puts the areas of modules where the modules hold labware', () => {
  const areas = [
    ['heaterShakerModuleV1', 'C1', 'heaterShakerV1C1'],
    ['temperatureModuleV2', 'D3', 'temperatureModuleV2D3'],
    ['thermocyclerModuleV2', 'B1', 'thermocyclerModuleV2'],
    ['magneticBlockV1', 'A2', 'magneticBlockV1A2'],
    ['absorbanceReaderV1', 'B3', 'absorbanceReaderV1B3'],
    ['zevoStackerModuleV1', 'A3', 'zevoStackerModuleV1A4'],
    ['vacuumModuleV1', 'A3', 'vacuumModuleV1A3'],
  ] as const;
  for (const [model, slot, areaId] of areas) {
    expect(getModuleAddressableAreas(model, slot, zevo)[0]).toBe(areaId);
    const { labwareOffset, slotTransforms } = getModuleDefinition(model);
    // The fourth number in each row of the slot's matrix is the shift along that axis. A module
    // without a transform for the slot counts as unshifted.
    const [moveX, moveY, moveZ] = slotTransforms.qm3_standard?.[slot]?.labwareOffset ?? [];
    const [x, y, z] = getAreaOffsetFromFixture(areaId, zevo);
    expect(x).toBeCloseTo(labwareOffset.x + (moveX?.[3] ?? 0));
    expect(y).toBeCloseTo(labwareOffset.y + (moveY?.[3] ?? 0));
    expect(z).toBeCloseTo(labwareOffset.z + (moveZ?.[3] ?? 0));
  }
});

// "constructor" guards the own-property check in getCutoutIdForSlotId: a plain lookup in the table
// would find the function that every object inherits.
it.each([
  [zevo, 'C4', 'cutoutC3', [492, 107, 14.5]],
  [zevo, 'movableTrashA3', 'cutoutA3', [311, 318.25, 0]],
  [zevo, 'fakeA4', null, null],
  [zevo, '7', null, null],
  [older, '5', 'cutout5', [132.5, 90.5, 0]],
  [older, 'fixedTrash', 'cutout12', [294.285, 268.665, 0]],
  [older, 'constructor', null, null],
] as const)('$0.qmId: finds $1', (deck, slot, cutoutId, position) => {
  expect(getCutoutIdForSlotId(slot, deck)).toBe(cutoutId);
  expect(getPositionFromSlotId(slot, deck)).toEqual(position);
});

it('names the slot in which a place lies', () => {
  const places = [
    'movableTrashB1',
    '1ChannelWasteChute',
    '10',
    'D4',
    'thermocyclerModuleV2',
    'zevoStackerModuleV1A4',
  ];
  expect(places.map(getSlotNameForLocationName)).toEqual([
    'B1',
    '1ChannelWasteChute',
    '10',
    'D4',
    'A1+B1',
    'A4',
  ]);
  // Here the virtual slots decide, not the ending of the name. So the waste chute gets "D3", the
  // thermocycler "B1" instead of "A1+B1", and "10", a slot of the older deck, an empty text.
  expect(places.map(getSlotDisplayNameForArea)).toEqual(['B1', 'D3', '', 'D4', 'B1', 'A4']);
  expect([isValidSlotName('A4', zevo), isValidSlotName('12', older), isValidSlotName('D3', zevo)]).toEqual([
    false,
    false,
    true,
  ]);
});

// "fakeB4" is found although the plain deck lacks it, and logs nothing. "E5" is reported twice,
// first by the lookup and then by the offset function, which falls back to zeros.
it('reports areas that no deck has', () => {
  expect(getAddressableAreaById('fakeB4', zevo)?.displayName).toBe('Slot B4');
  expect(getAreaOffsetFromFixture('E5', zevo)).toEqual([0, 0, 0]);
  expect(error.mock.calls).toEqual([
    ['Could not find AddressableArea for E5'],
    ['Addressable area E5 location was not found.'],
  ]);
});

it('knows what fits into a cutout, alone and in groups', () => {
  expect(getFixtureAreasForCutout('cutoutD3', zevo)).toMatchObject({
    wasteChuteRightAdapterCovered: ['1ChannelWasteChute', '8ChannelWasteChute'],
    fakeWasteChuteWithEmptySlot: ['1ChannelWasteChute', 'fakeD4'],
  });
  expect(getFixtureAreasForCutout('cutoutA1', zevo)).toMatchObject({ thermocyclerModuleV2Rear: [] });
  expect(getCutoutGroupForSlot('B1', getModuleFixtures('thermocyclerModuleV2', zevo), zevo)).toEqual([
    'cutoutA1',
    'cutoutB1',
  ]);
  // Six models with one fixture and the thermocycler with two make 8. getModuleFixtures silently
  // skips an id that the deck lacks, so only the count would show the loss.
  expect(MODULE_MODELS.flatMap(model => getModuleFixtures(model, zevo))).toHaveLength(8);
});

it('finds the slots around a slot', () => {
  expect(getZevoSlotNeighbors('B2')).toEqual(['A1', 'A2', 'A3', 'B1', 'B3', 'C1', 'C2', 'C3']);
  expect(getZevoSlotNeighbors('A3', ['A4', null, null, null])).toEqual(['A2', 'A4', 'B2', 'B3']);
  // Without an extra slot in row A the fourth column is dropped, so "B4" is missing although it
  // touches "A3" at a corner.
  expect(getZevoSlotNeighbors('A3', [null, 'B4'])).toEqual(['A2', 'B2', 'B3']);
  expect(getQM2SlotNeighbors('5')).toEqual(['1', '2', '3', '4', '6', '7', '8', '9']);
  expect(getQM2SlotNeighbors('fixedTrash')).toEqual([]);
});

// Corners count on the newer deck only: "A1" and "B2" are adjacent, "1" and "5" are not. "3" and
// "4" follow each other in number but lie in different rows, two columns apart.
it.each([
  [areZevoSlotsAdjacent, 'A1', 'B2', true],
  [areZevoSlotsAdjacent, 'A1', 'A3', false],
  [areZevoSlotsAdjacent, 'A3', 'A4', false],
  [areQM2SlotsAdjacent, '1', '2', true],
  [areQM2SlotsAdjacent, '1', '4', true],
  [areQM2SlotsAdjacent, '1', '5', false],
  [areQM2SlotsAdjacent, '3', '4', false],
  [areQM2SlotsAdjacent, 'fixedTrash', '9', false],
])('$0.name: $1 and $2', (areAdjacent, a, b, expected) => {
  expect(areAdjacent(a, b)).toBe(expected);
});

// For "A1" with a thermocycler, x is 200 - 101.5 + 20 = 118.5 and y is 100 - 10 - 70 = 20. The two
// "C3" cases differ only in the staging area, which narrows the width from 246.5 to 160.
it('covers slots and thermocyclers with highlights', () => {
  const position = [200, 100, 0] as const;
  expect([
    getSlotOverlayGeometry([], 'cutoutB2', 'B2', false, position),
    getSlotOverlayGeometry([], 'cutoutA1', 'A1', true, position),
    getSlotOverlayGeometry(['cutoutC3'], 'cutoutC3', 'C3', false, position),
    getSlotOverlayGeometry([], 'cutoutC3', 'C3', false, position),
    getModuleOverlayGeometry(true, position),
  ]).toEqual([
    { width: 160.3, height: 106, x: 183, y: 90 },
    { width: 246.5, height: 294, x: 118.5, y: 20 },
    { width: 160, height: 106, x: 183, y: 90 },
    { width: 246.5, height: 106, x: 183, y: 90 },
    { width: 260, height: 178, x: 200, y: 100 },
  ]);
});
