/*
 * Checks how ticks and offers combine into a request, and when such a request counts as a full
 * one. The cases share one list of offers, which mixes ids that have a box, one without a box and
 * one that the code doesn't know.
 */
import { expect, test } from 'vitest';
import { buildResetRequest, EMPTY_RESET_CHOICES, FULL_RESET_CHOICES, isFullReset } from './reset-choices.ts';

const offered = ['runsHistory', 'deckCalibration', 'moduleCalibration', 'newOption'].map(id => ({ id }));

test('a reset names what was ticked, among what the robot offers', () => {
  // `bootScripts` is ticked but isn't among the offers, so it must not turn up in the request.
  // `newOption` is offered but unknown, and stays out as well.
  const onlyRuns = {
    ...EMPTY_RESET_CHOICES,
    common: { ...EMPTY_RESET_CHOICES.common, runsHistory: true, bootScripts: true },
  };
  expect(buildResetRequest(onlyRuns, offered)).toEqual({
    resetLabwareOffsets: false,
    settingsResets: { runsHistory: true, deckCalibration: false, moduleCalibration: false },
  });
  // Six of the seven boxes are ticked, yet `deckCalibration` must stay false, because it goes only
  // with a full choice.
  const allButRuns = {
    ...FULL_RESET_CHOICES,
    common: { ...FULL_RESET_CHOICES.common, runsHistory: false },
  };
  expect(buildResetRequest(allButRuns, offered).settingsResets).toEqual({
    runsHistory: false,
    deckCalibration: false,
    moduleCalibration: true,
  });
  expect(buildResetRequest(FULL_RESET_CHOICES, offered)).toEqual({
    resetLabwareOffsets: true,
    settingsResets: { runsHistory: true, deckCalibration: true, moduleCalibration: true, newOption: true },
  });
});

test('the last question speaks of all data only when nothing is spared', () => {
  const allButRuns = { ...FULL_RESET_CHOICES, common: { ...FULL_RESET_CHOICES.common, runsHistory: false } };
  expect(isFullReset(buildResetRequest(FULL_RESET_CHOICES, offered))).toBe(true);
  expect(isFullReset(buildResetRequest(allButRuns, offered))).toBe(false);
});
