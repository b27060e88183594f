/*
 * Runs the reset and shutdown writes against a fake robot and checks which requests reach it, and
 * in what order. The cases cover a reset that succeeds only in part, the single note shared by
 * reset and restart, the refusal while a run is going on, and a shutdown given up because the
 * robot stopped answering.
 */
import { act, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { noAnswerError } from '#core/api/request-error.ts';
import { type DocumentationState, QUIET_DOCUMENTATION_STATE } from '#core/data/documentation-state.ts';
import { type Toaster, ToasterContext } from '#core/frame/toaster-context.ts';
import { createFakeRobot, refuse, renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import { useResetRobotConfigAndRestart, useRobotShutdown } from './robot-power.ts';

// Each row names the one request that is refused and the message the user must then see.
test.each([
  ['DELETE /labwareOffsets', /has been reset, but its labware offsets .* The disk is full/],
  ['POST /server/restart', /has been reset, but still has to be restarted\. The disk is full/],
])('a reset is done and restarts the robot, also when it refuses %s', async (refused, text) => {
  // The refused route comes last in the object, so it replaces the good answer given for the same
  // route above it.
  const robot = createFakeRobot({
    'POST /settings/reset': {},
    'DELETE /labwareOffsets': {},
    'POST /server/restart': {},
    [refused]: vi.fn().mockRejectedValue(refuse(500, { message: 'The disk is full.' })),
  });
  const makeToast = vi.fn();
  const { result } = renderHookWithRobot(
    () => useResetRobotConfigAndRestart(QUIET_DOCUMENTATION_STATE, 'otto'),
    {
      robot,
      around: content => (
        <ToasterContext value={{ makeToast } as unknown as Toaster}>{content}</ToasterContext>
      ),
    },
  );
  // Labware offsets have to be included, or the DELETE of the first row would never be sent.
  act(() => result.current.postResetConfig({ settingsResets: {}, resetLabwareOffsets: true }));
  await waitFor(() => expect(result.current.isSuccess).toBe(true));
  // This holds in both rows: failed offsets don't prevent the restart, and a refused restart was
  // still asked for.
  expect(robot.calls().at(-1)).toBe('POST /server/restart');
  // Exactly one toast is expected, so the part that went well mustn't add another.
  expect(makeToast.mock.calls).toEqual([[expect.stringMatching(text), 'error', expect.anything()]]);
});

test('one note is for both a reset and the restart that ends it', async () => {
  const robot = createFakeRobot({ 'POST /settings/reset': {}, 'POST /server/restart': {} });
  const askForDocumentation = vi.fn(async () => '');
  const documentationState: DocumentationState = {
    isLoading: false,
    accessControlEnabled: true,
    loginExpired: false,
    askForLogin: async () => ({ username: 'ada' }),
    reasonForInteractionRequired: true,
    docreport: null,
    askForDocumentation,
  };
  const { result } = renderHookWithRobot(() => useResetRobotConfigAndRestart(documentationState, 'otto'), {
    robot,
  });
  const reset = () =>
    act(() => result.current.postResetConfig({ settingsResets: {}, resetLabwareOffsets: false }));

  reset();
  await waitFor(() => expect(result.current.isError).toBe(true));
  const writes = () => robot.calls().filter(call => call.startsWith('POST'));
  // Without an accepted note nothing is sent at all, not even the question whether the robot is
  // occupied.
  expect(robot.calls()).toEqual([]);

  askForDocumentation.mockResolvedValue('because');
  reset();
  await waitFor(() => expect(result.current.isSuccess).toBe(true));
  expect(writes()).toEqual(['POST /settings/reset', 'POST /server/restart']);
  // Two resets led to two questions, although the second reset sent two writes. A separate note
  // for the restart would have made it three.
  expect(askForDocumentation).toHaveBeenCalledTimes(2);

  // Somebody at another computer has begun a run meanwhile.
  robot.answers['GET /runs'] = { data: [], links: { current: { href: '/runs/theirs' } } };
  // The href above leads the check to this run, whose status makes the robot occupied.
  robot.answers['GET /runs/theirs'] = { data: { status: 'running' } };
  reset();
  await waitFor(() => expect(result.current.error?.name).toBe('RobotIsOccupiedError'));
  // The two writes are those of the earlier reset: the refusal comes before anything is sent.
  expect(writes()).toHaveLength(2);
});

test('a robot that falls silent while its lights go off is not turned off whenever it is back', async () => {
  // Long enough to make the last answer an old one.
  async function silence(): Promise<never> {
    await new Promise(resolve => setTimeout(resolve, 150));
    throw noAnswerError();
  }
  const robot = createFakeRobot({
    'GET /runs': { data: [] },
    'POST /robot/lights': {},
    'POST /commands': silence,
    'GET /health': silence,
    'POST /server/shutdown': {},
  });
  const { result } = renderHookWithRobot(() => useRobotShutdown(QUIET_DOCUMENTATION_STATE), { robot });
  // The lights request succeeds, then the status bar command and the health request both go
  // unanswered.
  act(() => result.current.mutate());
  await waitFor(() => expect(result.current.isError).toBe(true));
  // The fake would have accepted the shutdown, so its absence shows that the write stopped by
  // itself.
  expect(robot.calls()).not.toContain('POST /server/shutdown');
});
