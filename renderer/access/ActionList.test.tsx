/*
 * Shows a plain action and a robot command in one list, with a fake robot whose maintenance run
 * has loaded one pipette.
 */
import { screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { RunCommandSummary } from '#contract/robot-api/runs.ts';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { ActionList } from './ActionList.tsx';

test('commands are named with what the maintenance run has loaded', async () => {
  const pipettes = [{ id: 'pipette-1', pipetteName: 'p1000_96', mount: 'left' }];
  const robot = createFakeRobot({
    'GET /maintenance_runs/current_run': { data: { id: 'maintenance', status: 'idle', pipettes } },
  });
  const prepare = {
    commandType: 'prepareToAspirate',
    params: { pipetteId: 'pipette-1' },
  } as RunCommandSummary;
  renderWithRobot(<ActionList actionsToDocument={['play_run', prepare]} />, { robot });
  // The command only carries pipette-1; the name comes from the run's p1000_96, which has to be
  // fetched first, so the test waits for the text.
  expect(await screen.findByText('Preparing Zevo 96-Channel 1000 µL to aspirate')).toBeDefined();
  expect(screen.getAllByRole('listitem')).toHaveLength(2);
});
