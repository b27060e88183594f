/*
 * Checks how a changed cutout affects its old contents and its neighbours: which fixtures join,
 * which are replaced, and when a module's serial number survives. The thermocycler cases show that
 * its two halves come and go together.
 */
import { expect, test } from 'vitest';
import { getDeckDefFromRobotType } from '#definitions/deck/lookups.ts';
import { getDeckConfigWithModule, getDeckConfigWithRequiredFixture } from './deck-changes.ts';

const deck = getDeckDefFromRobotType('RU-3 Voziredu');
/**
 * Leaves the serial number's key out when none is given, in the form that the functions build
 * their entries.
 */
const at = (cutoutId: string, cutoutFixtureId: string, quillmarkModuleSerialNumber?: string) => ({
  cutoutId,
  cutoutFixtureId,
  ...(quillmarkModuleSerialNumber && { quillmarkModuleSerialNumber }),
});

// The columns are the required fixture, the configured one and the result. The third row is the
// plain replacement, where nothing joins.
test.each([
  ['magneticBlockV1', 'stagingAreaRightSlot', 'stagingAreaSlotWithMagneticBlockV1'],
  ['stagingAreaRightSlot', 'magneticBlockV1', 'stagingAreaSlotWithMagneticBlockV1'],
  ['stagingAreaRightSlot', 'trashBinAdapter', 'stagingAreaRightSlot'],
  ['singleRightSlot', 'zevoStackerModuleV1WithMagneticBlockV1', 'zevoStackerModuleV1'],
])('%s over %s gives %s', (required, configured, expected) => {
  // The entry for C3 is a bystander that must come through unchanged.
  const config = [at('cutoutB3', configured, 'S1'), at('cutoutC3', 'singleRightSlot')];
  // A result that differs from the required fixture is a joint one, which keeps S1. In the third
  // row both are stagingAreaRightSlot, so the serial number must go.
  const keepsModule = expected !== required;
  expect(getDeckConfigWithRequiredFixture(config, 'cutoutB3', required)).toEqual([
    at('cutoutB3', expected, keepsModule ? 'S1' : undefined),
    config[1],
  ]);
});

const THERMOCYCLER = [
  at('cutoutA1', 'thermocyclerModuleV2Rear', 'T1'),
  at('cutoutB1', 'thermocyclerModuleV2Front', 'T1'),
];

test('a thermocycler takes both of its cutouts, and leaves both', () => {
  const empty = [at('cutoutA1', 'singleLeftSlot'), at('cutoutB1', 'trashBinAdapter')];
  const module = { model: 'thermocyclerModuleV2', serialNumber: 'T1' } as const;
  // Asked for at B1, the module fills A1 too, and drives out the trash bin.
  expect(getDeckConfigWithModule(empty, 'cutoutB1', module, deck)).toEqual(THERMOCYCLER);
  expect(getDeckConfigWithRequiredFixture(THERMOCYCLER, 'cutoutA1', 'trashBinAdapter')).toEqual([
    at('cutoutA1', 'trashBinAdapter'),
    at('cutoutB1', 'singleLeftSlot'),
  ]);
  // Any other module in one half has the same effect as a fixture: the half left over becomes a
  // bare slot without T1.
  const shaker = { model: 'heaterShakerModuleV1', serialNumber: 'H1' } as const;
  expect(getDeckConfigWithModule(THERMOCYCLER, 'cutoutB1', shaker, deck)).toEqual([
    at('cutoutA1', 'singleLeftSlot'),
    at('cutoutB1', 'heaterShakerModuleV1', 'H1'),
  ]);
});

test('a stacker joins a waste chute', () => {
  const module = { model: 'zevoStackerModuleV1', serialNumber: 'F1' } as const;
  expect(
    getDeckConfigWithModule([at('cutoutD3', 'wasteChuteRightAdapterCovered')], 'cutoutD3', module, deck),
  ).toEqual([at('cutoutD3', 'zevoStackerModuleV1WithWasteChuteRightAdapterCovered', 'F1')]);
});
