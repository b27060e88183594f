import { expect, test, vi } from 'vitest';
import type { RunStatus } from '#contract/robot-api/runs.ts';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { ConfirmCancelModal } from './ConfirmCancelModal.tsx';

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
  expect(onClose).toHaveBeenCalledTimes(isAsked ? 0 : 1);
});
