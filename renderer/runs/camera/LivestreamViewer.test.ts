/*
 * Checks the placeholder choice of getLiveStreamState as a table of status, camera settings, video
 * error and expected state.
 */
import { expect, test } from 'vitest';
import type { RunStatus } from '#contract/robot-api/runs.ts';
import { getLiveStreamState } from './LivestreamViewer.tsx';

const on = { cameraEnabled: true, liveStreamEnabled: true, errorRecoveryCameraEnabled: true };
const off = { ...on, liveStreamEnabled: false };

// The last row has both an ended run and a video error, and so pins that the end is tested first.
test.each<[RunStatus | null, typeof on | null, string | null, ReturnType<typeof getLiveStreamState>]>([
  [null, null, null, 'loading'],
  ['idle', null, null, 'run-setup'],
  ['running', on, null, null],
  ['running', on, 'Service unavailable', 'error'],
  ['running', off, null, 'disabled'],
  ['succeeded', on, 'Service unavailable', 'run-terminal'],
])('a run that is %s, with %j and the error %s', (status, settings, error, state) => {
  expect(getLiveStreamState(status, settings, error)).toBe(state);
});
