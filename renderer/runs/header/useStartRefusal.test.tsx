/*
 * Checks the start refusal against a fake robot with canned answers: a refusal that goes away, one
 * that shows without any answer, and one that carries the robot's own error.
 */
import { act, waitFor } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { ANY_LOCATION, type RobotRun, type StoredLabwareOffset } from '#contract/robot-api/runs.ts';
import { newerRobotAnalysis } from '#definitions/protocol/fixtures/newer-robot.ts';
import { offset, point, RUN, startCheck } from '#renderer/run-setup/position-check/check-fixture.ts';
import { createFakeRobot, renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import { useStartRefusal } from './useStartRefusal.ts';

afterEach(() => {
  vi.useRealTimers();
});

test('a run can be started once the missing pipette has been attached, without leaving the page', async () => {
  // The test moves the clock itself to reach the next poll. Letting the fake clock also run on
  // with real time keeps waitFor from hanging.
  vi.useFakeTimers({ shouldAdvanceTime: true });
  const run = { id: 'run', status: 'idle', protocolId: 'protocol' } as unknown as RobotRun;
  const robot = createFakeRobot({
    'GET /runs/run': { data: run },
    'GET /protocols/protocol': { data: { id: 'protocol', analysisSummaries: [{ id: 'analysis' }] } },
    'GET /protocols/protocol/analyses/analysis/asDocument': {
      ...newerRobotAnalysis,
      modules: [],
      commands: [],
      pipettes: [{ id: 'pipette', pipetteName: 'p50_single_zevo', mount: 'left' }],
    },
    'GET /instruments': { data: [] },
  });
  const { result } = renderHookWithRobot(() => useStartRefusal(run, 'otto', false), { robot });
  await waitFor(() => expect(result.current).toMatch(/calibrat/));
  // The answer changes while the hook stays mounted, so only a new request can find the pipette,
  // which now comes with a calibration.
  robot.answers['GET /instruments'] = {
    data: [
      {
        instrumentType: 'pipette',
        instrumentName: 'p50_single_zevo',
        mount: 'left',
        ok: true,
        data: { calibratedOffset: { last_modified: '2026-01-01T00:00:00Z' } },
      },
    ],
  };
  // Time enough for the instruments to be polled again; the test itself renders nothing anew.
  await act(() => vi.advanceTimersByTimeAsync(5000));
  await waitFor(() => expect(result.current).toBeNull());
});

test('who has no offsets yet hears so at once, not after questions about the start', async () => {
  const run = { id: RUN, status: 'idle' } as unknown as RobotRun;
  // Reads the result right after rendering, without waiting, so the refusal has to come from the
  // store. As the offsets are checked last, this also shows that answers still missing from the
  // robot don't raise an earlier refusal.
  const refusalWith = (offsets: StoredLabwareOffset[]) =>
    renderHookWithRobot(() => useStartRefusal(run, 'otto', false), {
      robot: createFakeRobot({}),
      store: startCheck(offsets).store,
    }).result.current;
  expect(refusalWith([])).toMatch(/missing default offsets/);
  expect(refusalWith([offset('any', ANY_LOCATION, point(1))])).toBeNull();
});

test('a run whose protocol the robot could not analyze is not started, and the error is told', async () => {
  const run = { id: 'run', status: 'idle', protocolId: 'protocol' } as unknown as RobotRun;
  const robot = createFakeRobot({
    'GET /runs/run': { data: run },
    'GET /protocols/protocol': { data: { id: 'protocol', analysisSummaries: [{ id: 'analysis' }] } },
    'GET /protocols/protocol/analyses/analysis/asDocument': {
      ...newerRobotAnalysis,
      errors: [{ id: 'error', detail: 'The file has no column "volume"' }],
    },
  });
  const { result } = renderHookWithRobot(() => useStartRefusal(run, 'otto', false), { robot });
  // The detail ends with a quotation mark, so a full stop is added before the next sentence.
  await waitFor(() => expect(result.current).toMatch(/no column "volume"\. Cancel the run/));
});
