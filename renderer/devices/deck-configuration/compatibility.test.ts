/*
 * Runs the compatibility functions in the order a caller would: compare the deck with the needed
 * areas, reduce the result to entries worth telling, then give each a status. A table covers
 * single cutouts, and a separate test covers the thermocycler, which needs two.
 */
import { expect, test } from 'vitest';
import {
  getCutoutCompatibility,
  getRequiredFixtureEntries,
  hasDeckConfigConflict,
  hasFixtureLocationConflict,
  isRequiredFixtureConfigured,
} from './compatibility.ts';

/** "magneticBlockV1 configured", "location conflict" or "not configured" for each fixture that users are told of. */
function describe(cutoutId: string, cutoutFixtureId: string, areas: string[]) {
  // A deck of one cutout is enough here, since entries are computed cutout by cutout.
  const entries = getCutoutCompatibility([{ cutoutId, cutoutFixtureId }], areas);
  const required = getRequiredFixtureEntries(entries).map(
    ({
      cutoutFixtureId,
      compatibleCutoutFixtureIds: compatible,
      partialRequiredCutoutFixtureId: partial,
    }) => {
      // A partial id names the part meant; otherwise the first compatible fixture stands for the
      // entry, such as singleCenterSlot for labware in B2.
      const name = partial ?? compatible[0];
      // Must come before the conflict check, which would report a fitting trash bin as a conflict
      // too.
      if (isRequiredFixtureConfigured(cutoutFixtureId, compatible, partial)) return `${name} configured`;
      return `${name} ${hasFixtureLocationConflict(cutoutFixtureId, partial) ? 'in conflict' : 'missing'}`;
    },
  );
  // The conflict flag is taken from the unreduced entries, so it also covers cutouts that are left
  // out of the told list.
  return { required, hasConflict: hasDeckConfigConflict(entries) };
}

test.each([
  ['nothing needed', 'cutoutA3', 'trashBinAdapter', [], [], false],
  ['a module is told as a module', 'cutoutD1', 'heaterShakerModuleV1', ['heaterShakerV1D1'], [], false],
  [
    'a bin where nothing stands',
    'cutoutA3',
    'singleRightSlot',
    ['movableTrashA3'],
    ['trashBinAdapter missing'],
    true,
  ],
  [
    'a bin in the way of a module',
    'cutoutA3',
    'heaterShakerModuleV1',
    ['movableTrashA3'],
    ['trashBinAdapter in conflict'],
    true,
  ],
  [
    'labware in the way of a block',
    'cutoutB2',
    'magneticBlockV1',
    ['B2'],
    ['singleCenterSlot in conflict'],
    true,
  ],
  [
    'a block beside a staging area',
    'cutoutD3',
    'stagingAreaRightSlot',
    ['magneticBlockV1D3', 'D4'],
    ['magneticBlockV1 missing', 'stagingAreaRightSlot configured'],
    true,
  ],
  ['a stacker alone', 'cutoutD3', 'zevoStackerModuleV1', ['zevoStackerModuleV1D4'], [], false],
  [
    'labware before a stacker, where a bin stands',
    'cutoutD3',
    'trashBinAdapter',
    ['zevoStackerModuleV1D4', 'D3'],
    ['singleRightSlot in conflict'],
    true,
  ],
])('%s', (_, cutoutId, fixtureId, areas, required, hasConflict) => {
  expect(describe(cutoutId, fixtureId, areas)).toEqual({ required, hasConflict });
});

test('a thermocycler in the way is told once', () => {
  const entries = getCutoutCompatibility(
    [
      { cutoutId: 'cutoutA1', cutoutFixtureId: 'thermocyclerModuleV2Rear' },
      { cutoutId: 'cutoutB1', cutoutFixtureId: 'thermocyclerModuleV2Front' },
    ],
    ['A1', 'B1'],
  );
  // Both halves block plain slots, so the rear entry in A1 is dropped and the front one in B1
  // speaks for the device.
  expect(getRequiredFixtureEntries(entries).map(({ cutoutId }) => cutoutId)).toEqual(['cutoutB1']);
});
