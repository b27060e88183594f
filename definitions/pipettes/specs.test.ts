/*
 * Checks the pipette definitions as a whole and the lookup that turns names and models into specs.
 * The first tests walk the path-keyed records and compare them with each other. The later ones go
 * through `specsOf` and pin single values, chosen so that a wrong version, variant, liquid class
 * or table segment would show as a different number.
 */
import { expect, test, vi } from 'vitest';
import { pipetteNameSpecs } from './names.ts';
import { pipetteDefinitionsByPath, pipetteLiquidDefinitionsByPath } from './registry.ts';
import { getSegmentTableValue } from './segment-table-value.ts';
import { getMaxPushOutVolume, getPipetteSpecsFromModel, zevoPipetteNameFromSpecs } from './specs.ts';
import type { PipetteV2Specs, TipKey } from './types.ts';

/**
 * Narrows the lookup's result to full specs. Unknown models give an object without `channels` and
 * null gives null; both throw here, so a misspelt model fails by name instead of at some later
 * property.
 */
function specsOf(model: string): PipetteV2Specs {
  const specs = getPipetteSpecsFromModel(model);
  if (specs?.channels === undefined) throw new Error(`no specs of ${model}`);
  return specs;
}

test('every version is described in full', () => {
  const general = Object.keys(pipetteDefinitionsByPath).filter(path => path.includes('/general/'));
  const liquids = Object.keys(pipetteLiquidDefinitionsByPath);
  // The default class accounts for 78 of the 88 liquid files, one per general file, which leaves
  // 10 for the second class.
  expect([general.length, liquids.length]).toEqual([78, 88]);
  // Order counts too: all general files come first, then the geometry files in the same sequence.
  expect(Object.keys(pipetteDefinitionsByPath)).toEqual([
    ...general,
    ...general.map(path => path.replace('/general/', '/geometry/')),
  ]);
  // The class folder goes in before the file name: "/general/eight_channel/p50/3_0.json" becomes
  // "/liquid/eight_channel/p50/default/3_0.json". The pattern takes one digit on each side of the
  // underscore, so a minor version of 10 would need a wider one.
  expect(liquids.filter(path => path.includes('/default/'))).toEqual(
    general.map(path => path.replace('/general/', '/liquid/').replace(/\/(\d_\d\.json)$/, '/default/$1')),
  );
});

test('every default tip rack has its tip', () => {
  for (const [path, { defaultTipracks, supportedTips }] of Object.entries(pipetteLiquidDefinitionsByPath)) {
    // A rack URI ending in "tiprack_10ul/1" gives "t10". A URI without a volume gives
    // "tundefined", which matches no tip and fails the test. Tips without a default rack are
    // allowed.
    const tips = defaultTipracks.map(uri => `t${/_(\d+)ul\//.exec(uri)?.[1]}`);
    expect(Object.keys(supportedTips), path).toEqual(expect.arrayContaining(tips));
  }
});

test.each(Object.keys(pipetteNameSpecs))('a full tip of %s moves nearly as much as its shaft', name => {
  const { liquids, shaftULperMM } = specsOf(name);
  for (const { maxVolume, supportedTips } of Object.values(liquids)) {
    for (const [key, { aspirate, dispense }] of Object.entries(supportedTips)) {
      // A tip larger than the liquid class allows is never full: "t200" with a `maxVolume` of 50
      // is tested at 50 µL.
      const volume = Math.min(maxVolume, Number(key.slice(1)));
      for (const { default: tables } of [aspirate, dispense]) {
        // Both figures are µL per millimetre, so the share is 1 when liquid and plunger move
        // alike. Up to 12 % either way is accepted.
        const share = getSegmentTableValue(tables['1'], volume) / shaftULperMM;
        expect(Math.abs(share - 1), key).toBeLessThan(0.12);
      }
    }
  }
});

// The blowout position tells versions apart. A bare name takes the newest version, "v1" means 1.0,
// and the unknown 1.27 falls back to the newest of major 1, hence -0.5 again. In the four-part
// names "em" selects a folder of its own.
test.each([
  ['p10_single', 'P10 Single-Channel GEN1', -0.5],
  ['p300_single_gen2', 'P300 Single-Channel GEN2', -19],
  ['p1000_96', 'Zevo 96-Channel 1000 µL', 73.5],
  ['p1000_multi_em_zevo', 'ZEVO 8-Channel EM 1000 µL', 76.5],
  ['p10_single_v1', 'P10 Single-Channel GEN1', -1],
  ['p10_single_v1.1', 'P10 Single-Channel GEN1', -2.5],
  ['p10_single_v1.27', 'P10 Single-Channel GEN1', -0.5],
  ['p1000_multi_em_v3.1', 'ZEVO 8-Channel EM 1000 µL', 76.5],
])('%s is the %s', (model, displayName, blowout) => {
  const specs = specsOf(model);
  expect([specs.displayName, specs.plungerPositionsConfigurations.default.blowout]).toEqual([
    displayName,
    blowout,
  ]);
});

test('a pipette without definitions has empty liquids only, no name gives nothing', () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(
    ['p300_single_zevo', 'p300_double', 'p300_single_v7.0', 'p300_single_new'].map(getPipetteSpecsFromModel),
  ).toEqual(Array(4).fill({ liquids: {} }));
  // Just the unknown channel word is logged. The other three have a valid one and end at version
  // "0_0", which has no file.
  expect(error.mock.calls).toEqual([['invalid number of channels from double']]);
  expect(getPipetteSpecsFromModel(null)).toBeNull();
});

test('the EM pipette has liquid data of its own, 50 µL pipettes have two classes', () => {
  // Two values for the same tip show that "em" reaches the path; without it both names would read
  // the same file.
  expect(specsOf('p1000_multi_em_zevo').liquids.default.supportedTips.t50?.uiMaxFlowRate).toBe(1431);
  expect(specsOf('p1000_multi_zevo').liquids.default.supportedTips.t50?.uiMaxFlowRate).toBe(802.9);
  expect(Object.keys(specsOf('p50_multi_zevo').liquids)).toEqual(['default', 'lowVolumeDefault']);
  expect(Object.keys(specsOf('p50_multi').liquids)).toEqual(['default']);
});

// Below the default class's `minVolume`, the low-volume plunger positions apply if the pipette has
// that class. The 1000 µL pipette has none, so even 1 µL uses its default positions. Results are
// rounded to one decimal, which lets the test compare exactly.
test.each([
  ['p50_single_zevo', 5, 3.9, 'zevo_1channel_50'],
  ['p50_multi_zevo', 4.9, 11.8, 'zevo_8channel_50'],
  ['p1000_multi_zevo', 1, 79.5, 'zevo_8channel_1000'],
  ['p200_96', 100, 15.7, 'zevo_96channel_200'],
  ['p1000_96_v3.0', 100, 318.1, 'zevo_96channel_1000'],
])('%s pushes out at most, for %d µL, %d µL', (model, volume, maximum, liquidClassName) => {
  expect(getMaxPushOutVolume(volume, specsOf(model))).toBe(maximum);
  expect(zevoPipetteNameFromSpecs(specsOf(model))).toBe(liquidClassName);
});

// The first segment whose bound reaches the volume applies, or the last one if none does. At 15 µL
// the line gives -0.0018 × 15 + 0.8170558891 = 0.7900558891; at 5 µL it would give 0.8080558891,
// so the expected 0.8123667891 proves that another segment was chosen.
test.each<[string, TipKey, volume: number, value: number]>([
  ['p10_multi_v1.0', 't10', 5, 0.8123667891],
  ['p10_multi_v1.0', 't10', 15, -0.0018 * 15 + 0.8170558891],
  ['p300_multi_v2.0', 't300', 100, 9.1166],
  ['p300_multi_v2.0', 't300', 305, 9.2728],
  ['p1000_multi_v3.0', 't200', 0.97, -4.3627 * 0.97 + 25.9941],
  ['p50_multi_v3.0', 't20', 1, 0.468],
])('%s, %s tip, moves at %d µL by %d µL/mm', (model, tip, volume, value) => {
  const { aspirate } = specsOf(model).liquids.default.supportedTips[tip]!;
  expect(getSegmentTableValue(aspirate.default['1'], volume)).toBeCloseTo(value, 6);
});

test('nozzles and tip overlaps', () => {
  // H12 is 11 columns and 7 rows from A1. At a pitch of 9 mm that is 99 to the right and 63 to the
  // front, which puts A1 at x -36, y -25.5.
  expect(specsOf('p1000_96').nozzleMap.H12).toEqual([63, -88.5, -259.15]);
  const { configurationsByNozzleMap } = specsOf('p1000_multi_zevo').pickUpTipConfigurations.pressFit;
  // Other racks may be listed here, whereas the comparison below is exact and admits no version
  // besides "v0".
  expect(configurationsByNozzleMap.Full?.default.tipOverlaps.v3).toMatchObject({
    default: 9.28,
    'quillmark/quillmark_zevo_96_tiprack_200ul/1': 9.37,
    'quillmark/quillmark_zevo_96_filtertiprack_200ul/1': 9.37,
  });
  expect(
    specsOf('p200_96_v3.3').pickUpTipConfigurations.camAction?.configurationsByNozzleMap.Full?.t20
      ?.tipOverlaps,
  ).toEqual({
    v0: {
      default: 9.76,
      'quillmark/quillmark_zevo_96_tiprack_20ul/1': 9.76,
      'quillmark/quillmark_zevo_96_filtertiprack_20ul/1': 9.76,
    },
  });
});
