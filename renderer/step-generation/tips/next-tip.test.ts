/*
 * Checks which tip is chosen next for various pipettes, nozzle layouts and primary nozzles. Each
 * row simulates pick-ups in turn on one rack and compares the wells found.
 */
import { expect, test } from 'vitest';
import type { NozzleLayout } from '#definitions/pipettes/nozzle-layouts.ts';
import type { PipetteName } from '#definitions/pipettes/types.ts';
import { makeDeck } from '../testing/deck.ts';
import { getNextTiprack } from './next-tiprack.ts';

/**
 * Splitting an empty string gives one empty entry, which the filter removes, so '' stands for no
 * wells.
 */
const toWells = (text: string) => text.split(' ').filter(Boolean);

/** The first tips from a full rack, each pick-up leaving its wells empty. */
function findTips(
  name: PipetteName,
  nozzles: NozzleLayout,
  primaryNozzle: string,
  taken: string[],
): string[] {
  const { invariantContext, robotState } = makeDeck(name, '50ul/1');
  // Only a whole rack is picked up from an adapter.
  if (nozzles !== 'ALL') robotState.labware.tips = { stack: ['tips', 'B2'] };
  // The search comes before the wells are emptied, so the last entry of `taken` can be '': nothing
  // is searched for after it.
  return taken.map(wells => {
    const { nextTiprack } = getNextTiprack(
      'pipette',
      invariantContext.labwareEntities.tips!.labwareDefURI,
      invariantContext,
      robotState,
      primaryNozzle,
      nozzles,
    );
    for (const well of toWells(wells)) robotState.tipState.tipracks.tips![well] = 'EMPTY';
    return nextTiprack?.well ?? 'none';
  });
}

const COLUMN_1 = 'A1 B1 C1 D1 E1 F1 G1 H1';
/**
 * Turns 'A1 B1' into 'A12 B12' and so on, as 1 occurs just as the column number.
 */
const COLUMN_12 = COLUMN_1.replaceAll('1', '12');

// With three nozzles in a partial column, A1 to C1 and D1 to F1 go first. G1 and H1 are too few
// for a third pick-up, so it starts at A2.
test.each<[PipetteName, NozzleLayout, string, taken: string[], tips: string[]]>([
  ['p50_single_zevo', 'ALL', 'A1', ['A1', ''], ['A1', 'B1']],
  ['p50_multi_zevo', 'ALL', 'A1', ['B1', ''], ['A1', 'A2']],
  ['p50_multi_zevo', 'SINGLE', 'H1', ['A1', ''], ['A1', 'B1']],
  ['p50_multi_zevo', 'SINGLE', 'A1', ['H1', ''], ['H1', 'G1']],
  ['p50_multi_zevo', 'PARTIAL_COLUMN', 'F1', ['A1 B1 C1', 'D1 E1 F1', ''], ['A1', 'D1', 'A2']],
  ['p1000_96', 'ALL', 'A1', ['H12', ''], ['A1', 'none']],
  ['p1000_96', 'COLUMN', 'A12', [COLUMN_1, ''], ['A1', 'A2']],
  ['p1000_96', 'COLUMN', 'A1', [COLUMN_12, ''], ['A12', 'A11']],
  ['p1000_96', 'SINGLE', 'A1', ['H12', ''], ['H12', 'G12']],
  ['p1000_96', 'SINGLE', 'H1', ['A12', ''], ['A12', 'B12']],
])('%s with %s nozzles from %s takes the free tips first', (name, nozzles, primaryNozzle, taken, tips) => {
  expect(findTips(name, nozzles, primaryNozzle, taken)).toEqual(tips);
});
