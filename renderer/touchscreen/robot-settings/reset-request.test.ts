/*
 * Checks how chosen reset options become a reset request, for a single choice and for all of them.
 */
import { expect, test } from 'vitest';
import { buildOddResetRequest, DEVICE_RESET_OPTIONS } from './reset-request.ts';

/**
 * These four flags are expected in both requests, false when not chosen; the other three are
 * expected only when everything is.
 */
const none = {
  gripperOffsetCalibrations: false,
  moduleCalibration: false,
  pipetteOffsetCalibrations: false,
  runsHistory: false,
};

test('only who clears everything also clears what has no choice of its own', () => {
  expect(buildOddResetRequest(new Set(['labwareOffsets']))).toEqual({
    resetLabwareOffsets: true,
    settingsResets: none,
  });
  expect(buildOddResetRequest(new Set(DEVICE_RESET_OPTIONS)).settingsResets).toEqual({
    gripperOffsetCalibrations: true,
    moduleCalibration: true,
    pipetteOffsetCalibrations: true,
    runsHistory: true,
    authorizedKeys: true,
    onDeviceDisplay: true,
    deckConfiguration: true,
  });
});
