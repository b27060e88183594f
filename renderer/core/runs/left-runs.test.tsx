/*
 * Checks that a maintenance run is ended only if its id was stored by this computer, using a fake
 * robot whose current run changes between two renders.
 */
import { waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { createFakeRobot, renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import { useEndOfLeftRun } from './left-runs.ts';

// Hoisted above the imports, so that the id is already stored when the module under test loads.
vi.hoisted(() => localStorage.setItem('own-maintenance-runs', 'of-crashed-window'));

test("ends what a window that crashed has left behind, and nobody else's", async () => {
  let current = 'of-somebody-else';
  const robot = createFakeRobot({
    'GET /maintenance_runs/current_run': () => ({ data: { id: current, status: 'idle' } }),
    'DELETE /maintenance_runs/of-crashed-window': {},
    'DELETE /maintenance_runs/of-somebody-else': {},
  });
  const ended = () => robot.calls().filter(call => call.startsWith('DELETE'));
  renderHookWithRobot(useEndOfLeftRun, { robot });
  await waitFor(() => expect(robot.calls()).toHaveLength(1));
  current = 'of-crashed-window';
  renderHookWithRobot(useEndOfLeftRun, { robot });
  // The exact list also proves that the first render deleted nothing.
  await waitFor(() => expect(ended()).toEqual(['DELETE /maintenance_runs/of-crashed-window']));
});
