/*
 * Checks when the question about cancelling a run withdraws by itself, and that confirming it
 * sends a single request. A fake robot records the calls, so the second test can count them.
 */
import { act, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { RunStatus } from '#contract/robot-api/runs.ts';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { ConfirmCancelModal } from './ConfirmCancelModal.tsx';

// The second value tells whether the question stays open for that status.
test.each<[RunStatus, boolean]>([
  ['running', true],
  ['paused', true],
  ['stop-requested', false],
  ['stopped', false],
  // The E-stop was pressed, or somebody at another window has resumed the run.
  ['failed', false],
  ['succeeded', false],
])('asks about a run that is %s: %s', (runStatus, isAsked) => {
  const onClose = vi.fn();
  renderWithRobot(<ConfirmCancelModal runId="run" robotName="otto" {...{ runStatus, onClose }} />, {
    robot: createFakeRobot(),
  });
  // The modal withdraws by calling `onClose` without any click, and it must do so exactly once.
  expect(onClose).toHaveBeenCalledTimes(isAsked ? 0 : 1);
});

test('a double click cancels once', async () => {
  const robot = createFakeRobot({ 'POST /runs/run/actions': { data: {} } });
  renderWithRobot(<ConfirmCancelModal runId="run" robotName="otto" runStatus="paused" onClose={() => {}} />, {
    robot,
  });
  const button = screen.getByRole('button', { name: 'Yes, cancel run' });
  // Each click has its own `act`, so the updates that the first one causes are applied before the
  // second arrives.
  for (const _half of ['first', 'second']) {
    await act(async () => button.click());
  }
  await waitFor(() => expect(robot.calls()).toContain('POST /runs/run/actions'));
  // The wait above only proves that a request was sent; this count shows that the second click
  // added none.
  expect(robot.calls().filter(call => call === 'POST /runs/run/actions')).toHaveLength(1);
});
