/*
 * Checks the rows listed for a deck of seven requirements, covering filtered fixtures, split
 * combinations and slot naming together.
 */
import { expect, test } from 'vitest';
import { getFixtureRows } from './fixture-rows.ts';

test('lists what the user has to put on the deck, by its slot and part by part', () => {
  // The first, second and last entries yield no row: a plain slot, a module alone, and a stacker
  // with a waste chute.
  const rows = getFixtureRows(
    [
      ['cutoutA1', 'singleLeftSlot', ['A1']],
      ['cutoutC1', 'temperatureModuleV2', ['temperatureModuleV2C1']],
      ['cutoutA3', 'trashBinAdapter', ['movableTrashA3']],
      ['cutoutB3', 'stagingAreaRightSlot', ['B4']],
      ['cutoutC3', 'stagingAreaSlotWithMagneticBlockV1', ['C4', 'magneticBlockV1C3']],
      ['cutoutD3', 'zevoStackerModuleV1WithMagneticBlockV1', ['zevoStackerModuleV1D4', 'magneticBlockV1D3']],
      ['cutoutD3', 'zevoStackerModuleV1WithWasteChuteRightAdapterCovered', ['1ChannelWasteChute']],
    ].map(([cutoutId, cutoutFixtureId, requiredAddressableAreas]) => ({
      cutoutId: cutoutId as string,
      cutoutFixtureId: cutoutFixtureId as string,
      requiredAddressableAreas: requiredAddressableAreas as string[],
    })),
  );
  // Rows keep the order of the requirements. The C3 combination becomes two rows, while the D3 one
  // gives only its magnetic block.
  expect(rows.map(({ slotName, fixtureId }) => `${slotName} ${fixtureId}`)).toEqual([
    'A3 trashBinAdapter',
    'B4 stagingAreaRightSlot',
    'C3 magneticBlockV1',
    'C4 stagingAreaRightSlot',
    'D3 magneticBlockV1',
  ]);
});
