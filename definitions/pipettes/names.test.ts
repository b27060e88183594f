/*
 * Checks how pipette names and models are looked up, matched and sorted, with inputs that must
 * find nothing beside those that must match.
 */
import { expect, test } from 'vitest';
import {
  comparePipettes,
  getPipetteNameSpecs,
  getPipetteSpecsByModel,
  isNeededPipette,
  isZevoPipette,
  pipetteNameSpecs,
} from './names.ts';
import type { PipetteName } from './types.ts';

// The last two rows must find nothing: v3.0 turns p300_single into p300_single_zevo, which isn't
// in the table, and a bare p300_single has no version.
test.each([
  ['p10_multi_v1.5', 'p10_multi'],
  ['p300_single_v2.1', 'p300_single_gen2'],
  ['p50_single_v3.4', 'p50_single_zevo'],
  ['p1000_multi_em_v3.0', 'p1000_multi_em_zevo'],
  ['p1000_96_v3.17', 'p1000_96'],
  ['p300_single_v3.0', undefined],
  ['p300_single', undefined],
])('an attached %s is a %s', (model, name) => {
  const specs = getPipetteSpecsByModel(model);
  expect([specs?.name, specs?.model]).toEqual([name, name && model]);
});

// The first two rows show that the EM exception holds in one direction only.
test.each([
  ['p1000_multi_em_zevo', 'p1000_multi_zevo', true],
  ['p1000_multi_zevo', 'p1000_multi_em_zevo', false],
  ['p50_multi_zevo', 'p1000_multi_zevo', false],
  [undefined, 'p1000_multi_zevo', false],
])('an attached %s serves a protocol for a %s: %s', (attached, needed, serves) => {
  expect(isNeededPipette(attached, needed)).toBe(serves);
});

test('only names in the table have specs', () => {
  expect(getPipetteNameSpecs('p300_multi')).toMatchObject({
    name: 'p300_multi',
    channels: 8,
    maxVolume: 300,
  });
  // Plain objects inherit 'constructor', so it would slip past a lookup that doesn't insist on own
  // keys.
  expect(['p300_single_zevo', 'constructor', null].map(name => getPipetteNameSpecs(name))).toEqual([
    null,
    null,
    null,
  ]);
  expect(['p1000_96', 'p20_single_zevo', 'p50_multi_zevo', 'p50_multi'].map(isZevoPipette)).toEqual([
    true,
    true,
    true,
    false,
  ]);
});

test('pipettes sort by channels, then volume, else as listed', () => {
  const names = Object.keys(pipetteNameSpecs) as PipetteName[];
  // Ties such as p300_multi_gen2 and p300_multi keep the order of the table because array sorting
  // is stable.
  expect(names.sort(comparePipettes(['channels', 'maxVolume'])).join(' ')).toBe(
    'p10_single p20_single_gen2 p50_single p50_single_zevo p300_single p300_single_gen2 p1000_single p1000_single_gen2 ' +
      'p1000_single_zevo p10_multi p20_multi_gen2 p50_multi p50_multi_zevo p300_multi_gen2 p300_multi p1000_multi_zevo ' +
      'p1000_multi_em_zevo p200_96 p1000_96',
  );
});
