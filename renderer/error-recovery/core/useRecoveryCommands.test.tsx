/*
 * Presses retry and skip against a fake robot and checks which writes reach it, with the clock
 * under the test's control. A robot that answers at once gets them; one that is silent for 24
 * seconds gets none, and the failure is shown once.
 */
import { act } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { RecoveryAnalytics } from '#core/analytics/useRecoveryAnalytics.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import { createFakeRobot, renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import type { RouteUpdateActions } from './recovery-props.ts';
import { useRecoveryCommands } from './useRecoveryCommands.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test.each([
  ['retryStepAndResume', 0, ['POST /runs/r/commands', 'POST /runs/r/actions']],
  ['retryStepAndResume', 24_000, []],
  ['skipStepAndResume', 0, ['POST /runs/r/actions']],
  ['skipStepAndResume', 24_000, []],
] as const)('%s at a robot that answers after %i ms sends %j', async (press, silence, expected) => {
  // The command record and the question about the lead both wait for this one timer. Retry
  // therefore stalls at the record, and skip, which has no commands to send here, at the lead.
  const back = new Promise<void>(resolve => setTimeout(resolve, silence));
  const robot = createFakeRobot({
    'GET /runs/r/commands': () => back.then(() => ({ data: [] })),
    'GET /runs/r': { data: { status: 'awaiting-recovery' } },
    'POST /runs/r/commands': { data: { status: 'succeeded' } },
    'POST /runs/r/actions': {},
  });
  const showFailure = vi.fn(async () => {});
  const { result } = renderHookWithRobot(
    () =>
      useRecoveryCommands({
        runId: 'r',
        failed: { id: 'f', commandType: 'aspirate', params: {} } as unknown as RunTimeCommand,
        errorKind: 'GENERAL_ERROR',
        selectedRecoveryOption: 'retry-step',
        routeUpdateActions: {
          // A failed press rejects after it has shown the failure. Swallowing that here keeps it
          // from surfacing as an unhandled rejection.
          moveRobot: (work: () => Promise<unknown>) => work().catch(() => {}),
          showFailure,
        } as unknown as RouteUpdateActions,
        analytics: { reportActionSelectedResult: () => {} } as unknown as RecoveryAnalytics,
        leadership: { isLeading: () => true, isStillLeading: () => back.then(() => true) },
        pickUpTipParams: null,
        reportsTips: async () => false,
        onResumed: () => {},
      }),
    { robot },
  );
  await act(async () => {
    // Not awaited, because the press cannot settle before the clock moves. Forty seconds reach
    // past the answer at 24, so a write sent late would be caught too.
    void result.current[press]();
    await vi.advanceTimersByTimeAsync(40_000);
  });
  // Reads are left out, since they set nothing moving.
  expect(robot.calls().filter(call => !call.startsWith('GET'))).toEqual(expected);
  expect(showFailure).toHaveBeenCalledTimes(silence === 0 ? 0 : 1);
});
