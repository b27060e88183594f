/*
 * Checks placing and removing modules as pure changes to a deck configuration. `withFixture`
 * builds a starting deck and `tell` reduces a result to the entries that differ from the empty
 * deck, so an expected `[]` means that the deck is exactly as empty as before. That comparison
 * goes by index and therefore also relies on the functions keeping the order of the entries.
 */
import { expect, test } from 'vitest';
import type { ModuleModel } from '#definitions/constants.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import { ZEVO_SIMPLEST_DECK_CONFIG } from '#definitions/deck-config/deck-configuration.ts';
import { getEditableCutouts, getModuleSlot, placeModule, removeModule } from './module-placement.ts';

const EMPTY = ZEVO_SIMPLEST_DECK_CONFIG;
const withFixture = (cutoutId: string, cutoutFixtureId: string): CutoutConfig[] =>
  EMPTY.map(entry => (entry.cutoutId === cutoutId ? { cutoutId, cutoutFixtureId } : entry));

/** Only what differs from an empty deck. */
const tell = (deckConfig: readonly CutoutConfig[]) =>
  deckConfig
    .filter((entry, index) => JSON.stringify(entry) !== JSON.stringify(EMPTY[index]))
    .map(({ cutoutId, cutoutFixtureId, quillmarkModuleSerialNumber }) =>
      [cutoutId, cutoutFixtureId, quillmarkModuleSerialNumber].filter(Boolean).join(' '),
    );

// The columns are model, chosen cutout, deck before, changes once placed, slot, and changes once
// removed. The thermocycler chosen for B1 also fills A1, yet its slot is B1. The stacker joins the
// magnetic block in B3 in one combined fixture, and removing it leaves the block.
test.each<[ModuleModel, string, readonly CutoutConfig[], string[], string, string[]]>([
  ['temperatureModuleV2', 'cutoutC1', EMPTY, ['cutoutC1 temperatureModuleV2 A'], 'C1', []],
  ['heaterShakerModuleV1', 'cutoutA3', EMPTY, ['cutoutA3 heaterShakerModuleV1 A'], 'A3', []],
  [
    'thermocyclerModuleV2',
    'cutoutB1',
    EMPTY,
    ['cutoutA1 thermocyclerModuleV2Rear A', 'cutoutB1 thermocyclerModuleV2Front A'],
    'B1',
    [],
  ],
  [
    'zevoStackerModuleV1',
    'cutoutB3',
    withFixture('cutoutB3', 'magneticBlockV1'),
    ['cutoutB3 zevoStackerModuleV1WithMagneticBlockV1 A'],
    'B3',
    ['cutoutB3 magneticBlockV1'],
  ],
])('a %s is put into %s and taken out again', (moduleModel, cutoutId, before, placed, slot, after) => {
  const module = { serialNumber: 'A', moduleModel };
  expect(getEditableCutouts(module, before)).toContain(cutoutId);
  const deckConfig = placeModule(module, cutoutId, before);
  expect(tell(deckConfig)).toEqual(placed);
  expect(getModuleSlot(module, deckConfig)).toBe(slot);
  expect(tell(removeModule(module, deckConfig))).toEqual(after);
});

test('a module that moves frees its old place', () => {
  const module = { serialNumber: 'A', moduleModel: 'temperatureModuleV2' } as const;
  // The inner call puts the module into C1, the outer one into D3. A serial number left behind in
  // C1 would show up as a second line.
  const moved = placeModule(module, 'cutoutD3', placeModule(module, 'cutoutC1', EMPTY));
  expect(tell(moved)).toEqual(['cutoutD3 temperatureModuleV2 A']);
});
