/*
 * Checks which set-up steps apply to a protocol and which step follows calibration, using the pure
 * functions without a store.
 */
import { expect, test } from 'vitest';
import { SETUP_STEP_KEYS } from '#core/store/protocol-runs-slice.ts';
import { buildAnalysis } from '#definitions/protocol/fixtures/build.ts';
import { getApplicableSetupSteps, getStepAfterCalibration } from './setup-steps.ts';

/**
 * The names are bound by position, so a new order of SETUP_STEP_KEYS would shift them.
 */
const [CALIBRATION, MODULES, OFFSETS, LABWARE, CAMERA] = SETUP_STEP_KEYS;

test('only steps that mean something for the protocol have to be confirmed', () => {
  const empty = buildAnalysis({ robotType: 'RU-3 Voziredu', commands: [] });
  // Without an analysis the modules step is left out, though both flags are false.
  expect(getApplicableSetupSteps(null, false, false)).toEqual([CALIBRATION, OFFSETS, LABWARE, CAMERA]);
  expect(getApplicableSetupSteps(empty, true, true)).toEqual([CALIBRATION, CAMERA]);
});

test('deck hardware that is not ready comes after the instruments', () => {
  expect(getStepAfterCalibration([CALIBRATION, LABWARE, CAMERA], false)).toBe(MODULES);
  expect(getStepAfterCalibration([CALIBRATION, LABWARE, CAMERA], true)).toBe(LABWARE);
  expect(getStepAfterCalibration([CALIBRATION], true)).toBeNull();
});
