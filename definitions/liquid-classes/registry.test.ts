/*
 * Checks the liquid classes from recipe to looked-up number. The lookups pass through
 * `getLiquidClassPropertyByVolume`, which finds the settings for class, pipette and tip rack and
 * has `linearInterpolate` read them at the target volume. The last two tests feed that function
 * bare points, to reach the edge cases that the recipes don't produce.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { isZevoPipette, pipetteNameSpecs } from '#definitions/pipettes/names.ts';
import { getMaxPushOutVolume, getPipetteSpecsFromModel } from '#definitions/pipettes/specs.ts';
import type { PipetteName } from '#definitions/pipettes/types.ts';
import { linearInterpolate } from './linear-interpolate.ts';
import { getAllLiquidClassDefinitions, getLiquidClassPropertyByVolume } from './registry.ts';

afterEach(() => {
  vi.restoreAllMocks();
});

// The record keeps the order of the recipe list and doesn't sort, so a recipe added out of
// alphabetical order shows up here.
test('offers the newest version of each class, by name', () => {
  const classes = Object.values(getAllLiquidClassDefinitions());
  expect(classes.map(({ liquidClassName, version }) => [liquidClassName, version])).toEqual([
    ['ethanol_80', 3],
    ['glycerol_50', 3],
    ['water', 3],
  ]);
});

const zevoPipettes = (Object.keys(pipetteNameSpecs) as PipetteName[]).filter(isZevoPipette);

test.each(zevoPipettes)('%s has usable settings for each of its tip racks', name => {
  const pipetteSpecs = getPipetteSpecsFromModel(name);
  const { minVolume, maxVolume, defaultTipracks } = pipetteSpecs.liquids.default;
  for (const liquidClass of Object.keys(getAllLiquidClassDefinitions())) {
    for (const tiprackDefUri of defaultTipracks) {
      // These volumes may lie outside a curve: 1 can be below the first push-out point, and
      // `maxVolume` can exceed what a small tip holds. The nearest point's value then applies.
      for (const targetVolume of [1, minVolume, maxVolume]) {
        const query = { liquidClass, pipetteSpecs, tiprackDefUri, targetVolume };
        const flowRate = getLiquidClassPropertyByVolume({
          ...query,
          liquidHandlingAction: 'aspirate',
          byVolumeProperty: 'flowRateByVolume',
        });
        const pushOut = getLiquidClassPropertyByVolume({
          ...query,
          liquidHandlingAction: 'singleDispense',
          byVolumeProperty: 'pushOutByVolume',
        });
        // Rates are raised to at least 1 when a class is expanded, and interpolating between two
        // such rates can't go lower.
        expect(flowRate).toBeGreaterThanOrEqual(1);
        expect(pushOut).toBeGreaterThan(0);
        expect(pushOut).toBeLessThanOrEqual(getMaxPushOutVolume(targetVolume, pipetteSpecs));
      }
    }
  }
});

test('what a class does not say is the default value, "none" reads water', () => {
  // 50 µL is the last point of a 50 µL tip's curve, so the full share of the default rate is read.
  // The default value 7 marks the lookups that found nothing.
  const query = {
    liquidClass: 'water',
    pipetteSpecs: getPipetteSpecsFromModel('p50_single_zevo'),
    tiprackDefUri: 'quillmark/quillmark_zevo_96_tiprack_50ul/1',
    targetVolume: 50,
    liquidHandlingAction: 'aspirate',
    byVolumeProperty: 'flowRateByVolume',
    defaultValue: 7,
  } as const;
  const read = (changes: Partial<Parameters<typeof getLiquidClassPropertyByVolume>[0]>) =>
    getLiquidClassPropertyByVolume({ ...query, ...changes });
  // No class is called "none", so the lookup falls back to water; null instead returns the default
  // value before any lookup.
  expect(read({ liquidClass: 'none' })).toBe(read({}));
  expect(read({ liquidClass: 'glycerol_50' })).toBeLessThan(read({})!);
  expect(read({ liquidClass: null })).toBe(7);
  // This rack is not among the pipette's own, and the pipette in the next line matches no model in
  // the class; both leave no settings to read.
  expect(read({ tiprackDefUri: 'quillmark/quillmark_96_tiprack_300ul/1' })).toBe(7);
  expect(read({ pipetteSpecs: getPipetteSpecsFromModel('p300_single') })).toBe(7);
});

// The first case lists its points in descending order to prove the sorting: 10 + (5.5 - 1) * 10 /
// 9 = 15.
test.each([
  [
    5.5,
    [
      [10, 20],
      [1, 10],
    ],
    15,
  ],
  [
    0.5,
    [
      [1, 10],
      [10, 20],
    ],
    10,
  ],
  [
    50,
    [
      [1, 10],
      [10, 20],
    ],
    20,
  ],
  [50, [[0, 7]], 7],
  [1, [], null],
  [
    Number.NaN,
    [
      [1, 10],
      [10, 20],
    ],
    null,
  ],
] as [number, [number, number][], number | null][])('at %d, %j gives %d', (x, points, value) => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  expect(linearInterpolate(x, points)).toBe(value);
  // An empty list also gives null but stays silent; only NaN warns.
  expect(warn).toHaveBeenCalledTimes(Number.isNaN(x) ? 1 : 0);
});

// The 0 given for the upper side must count as a value; a check for truthiness would return 20
// instead.
test('values beyond the range can be given', () => {
  expect(
    [0, 11].map(x =>
      linearInterpolate(
        x,
        [
          [1, 10],
          [10, 20],
        ],
        3,
        0,
      ),
    ),
  ).toEqual([3, 0]);
});
