/*
 * Guards the order of checks in `ActionButton`: pausing must be offered before the protocol's data
 * is looked at.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { ActionButton } from './ActionButton.tsx';

test("a run can be paused before the window knows the run's protocol", async () => {
  const run = { id: 'r', status: 'running', current: true, protocolId: 'p' } as RobotRun;
  // The request for the protocol never settles, so the button stays in the state in which a run
  // that isn't moving would show that it is being analyzed.
  const robot = createFakeRobot({
    'GET /runs/r': { data: run },
    'GET /protocols/p': () => new Promise(() => {}),
    'POST /runs/r/actions': { data: {} },
  });
  renderWithRobot(
    <ActionButton
      run={run}
      robotName="Marigold"
      attachedModules={[]}
      isClosingCurrentRun={false}
      isCanceling={false}
    />,
    { robot },
  );
  fireEvent.click(screen.getByRole('button', { name: 'Pause run' }));
  // The click must reach the robot, not just find a button with the right name.
  await waitFor(() => expect(robot.calls()).toContain('POST /runs/r/actions'));
});
