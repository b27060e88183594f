/*
 * Sends chains of commands, homes pipettes and begins maintenance runs through their hooks,
 * against a fake robot that records each request. The answers decide the course: a command may
 * fail within a successful answer, be refused, or get no answer at all. The tests then compare
 * what was sent with how the promise or the callbacks ended, since a chain that stops must not
 * send the rest. The last test adds the provider that keeps the run ids and checks them after a
 * failed and a successful beginning.
 */
import { act, waitFor } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { Config } from '#contract/config.ts';
import { type CreateCommand, toCommand } from '#contract/robot-api/commands.ts';
import type { ErrorRecoveryPolicy } from '#contract/robot-api/runs.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import {
  createFakeRobot,
  type FakeRobot,
  refuse,
  renderHookWithRobot,
} from '#renderer/testing/fake-robot.tsx';
import { useDocumentationState } from '../access/useDocumentationState.ts';
import type { RequestDescription } from '../api/host.ts';
import { noAnswerError } from '../api/request-error.ts';
import { QUIET_DOCUMENTATION_STATE } from '../data/documentation-state.ts';
import { useChainMaintenanceCommands, useChainRunCommands } from './command-hooks.ts';
import {
  MaintenanceRunStatusProvider,
  useCreateTargetedMaintenanceRunMutation,
  useMaintenanceRunContext,
} from './maintenance-run-status.tsx';
import { useHomePipettes } from './useMaintenanceCommandExecutor.ts';

/**
 * The one in the middle is the one that fails, so whether the third was sent tells if the chain
 * went on.
 */
const COMMANDS = [
  toCommand('home', {}),
  toCommand('dropTipInPlace', { pipetteId: 'p' }),
  toCommand('moveRelative', { pipetteId: 'p', axis: 'x', distance: 1 }),
];

/** Fails at each "dropTipInPlace". */
function runCommand({ data }: RequestDescription) {
  const { data: command } = data as { data: CreateCommand };
  const error = { errorType: 'stall', errorCode: '3016', detail: 'The plunger is stuck.' };
  // The request itself succeeds and the failure stands only in the command's status, so the chain
  // has to look there.
  const outcome =
    command.commandType === 'dropTipInPlace' ? { status: 'failed', error } : { status: 'succeeded' };
  return { data: { ...command, ...outcome } };
}

/**
 * Matches by the end of the address, so answers, polls and health checks don't count.
 */
const sentCommands = (robot: FakeRobot) =>
  robot.requests
    .filter(({ url }) => url.endsWith('/commands'))
    .map(({ data }) => (data as { data: CreateCommand }).data.commandType);

/**
 * Excuses a failed "dropTipInPlace" with this error type only. `runCommand` answers "stall", so a
 * policy for "other" never applies.
 */
const policy = (errorType: string): ErrorRecoveryPolicy => ({
  policyRules: [
    {
      matchCriteria: { command: { commandType: 'dropTipInPlace', error: { errorType } } },
      ifMatch: 'ignoreAndContinue',
    },
  ],
});

// The last column counts the commands sent: 3 when the chain passes the failure, 2 when
// "dropTipInPlace" ends it and "moveRelative" stays unsent.
test.each([
  ['goes on past failures', true, policy('other'), 3],
  ['goes on where the policy excuses the failure', false, policy('stall'), 3],
  ['goes on without a policy', false, null, 3],
  ['stops at any other failure', false, policy('other'), 2],
])('a chain of recovery commands %s', async (_name, continuePastFailure, recoveryPolicy, count) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const robot = createFakeRobot({ 'POST /runs/a/commands': runCommand });
  // Two calls are expected in each case: for "home" and for "dropTipInPlace", even though the
  // latter failed. "moveRelative" either goes unreported or was never sent.
  const onCommand = vi.fn();
  const { result } = renderHookWithRobot(
    () => useChainRunCommands('a', QUIET_DOCUMENTATION_STATE, [], onCommand, 'failed one', recoveryPolicy),
    { robot },
  );
  const outcome = act(() => result.current.chainRunCommands(COMMANDS, continuePastFailure));
  // A chain that goes on returns a result for the failed command as well, hence three.
  if (count === 3) await expect(outcome).resolves.toHaveLength(3);
  else await expect(outcome).rejects.toThrow('The plunger is stuck.');
  expect(sentCommands(robot)).toHaveLength(count);
  expect(robot.requests.find(({ method }) => method === 'POST')).toMatchObject({
    data: { data: { intent: 'fixit' } },
    params: { waitUntilComplete: true, failedCommandId: 'failed one' },
  });
  // A jog is nothing to write home about.
  expect(onCommand).toHaveBeenCalledTimes(2);
  expect(result.current.isCommandMutationLoading).toBe(false);
});

test('a maintenance chain gives the error code with its error', async () => {
  const robot = createFakeRobot({ 'POST /maintenance_runs/m/commands': runCommand });
  const { result } = renderHookWithRobot(
    () =>
      useChainMaintenanceCommands(
        QUIET_DOCUMENTATION_STATE,
        [],
        () => {},
        () => {},
      ),
    { robot },
  );
  const chain = (commands: CreateCommand[]) => result.current.chainRunCommands('m', commands, false);
  // The code that `runCommand` gives travels as the error's `cause`, apart from its message.
  await act(() => expect(chain(COMMANDS)).rejects.toMatchObject({ cause: '3016' }));
  // An empty chain is an error, not a success with no results.
  await act(() => expect(chain([])).rejects.toThrow('no commands to execute'));
  expect(robot.requests.at(-1)!.params).toMatchObject({ requiresClosedDoor: true });
});

test('a silent robot is sent no command, which it would follow when it is back', async () => {
  const robot = createFakeRobot({
    'GET /health': () => Promise.reject(noAnswerError()),
    'POST /runs/a/commands': runCommand,
  });
  robot.host.hostname = '10.0.0.8'; // Others may have answered just now.
  const { result } = renderHookWithRobot(
    () => useChainRunCommands('a', QUIET_DOCUMENTATION_STATE, [], () => {}),
    { robot },
  );
  // The error is that of the health check, which comes before the first command.
  await act(() => expect(result.current.chainRunCommands(COMMANDS)).rejects.toThrow('Network Error'));
  // The whole list is compared, so a single command posted after the failed check would show.
  expect(robot.calls()).toEqual(['GET /health']);
});

// Only `Date` is fake, and each command moves it on. The time between `createdAt` and
// `completedAt` is the robot's work, and what passes after that is the delay of the answer.
test('a chain ends at an answer that a lost network has held up, and begins anew when somebody asks for it', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  // Of the 85 seconds that the first command takes, 60 are work and 25 are delay. It is the 25
  // that end the chain.
  let silence = 25_000;
  const robot = createFakeRobot({
    'GET /health': {},
    'POST /runs/a/commands': () => {
      const createdAt = new Date().toISOString();
      vi.setSystemTime(Date.now() + 60_000);
      const completedAt = new Date().toISOString();
      vi.setSystemTime(Date.now() + silence);
      return { data: { status: 'succeeded', createdAt, completedAt } };
    },
  });
  robot.host.hostname = '10.0.0.9';
  const { result } = renderHookWithRobot(
    () => useChainRunCommands('a', QUIET_DOCUMENTATION_STATE, [], () => {}),
    { robot },
  );
  // The answer says "succeeded", yet the chain rejects and the other two commands stay unsent.
  await act(() => expect(result.current.chainRunCommands(COMMANDS)).rejects.toThrow('Network Error'));
  expect(sentCommands(robot)).toHaveLength(1);
  // Each command still takes 60 seconds of work, which alone must not end a chain.
  silence = 0;
  vi.setSystemTime(Date.now() + 5000);
  await act(() => expect(result.current.chainRunCommands(COMMANDS)).resolves.toHaveLength(3));
});

test('a maintenance chain whose login or note is cancelled tells so, and neither goes on nor fails', async () => {
  const told: string[] = [];
  const { result } = renderHookWithRobot(() =>
    useChainMaintenanceCommands(
      { isLoading: true },
      [],
      () => {},
      () => void told.push('cancelled'),
    ),
  );
  // Given for both outcomes below, so "settled" would turn up whether the chain resolved or
  // rejected.
  const tell = () => void told.push('settled');
  // The chain isn't awaited, because its promise stays pending and the test would hang.
  await act(async () => void result.current.chainRunCommands('m', COMMANDS).then(tell, tell));
  await waitFor(() => expect(told).toEqual(['cancelled']));
  expect(result.current.isCommandMutationLoading).toBe(false);
});

// The last column counts the attempts to delete the run. The run has to go even after a failure,
// and a deletion that gets no answer is tried again.
test.each([
  ['succeeds', runCommand, ['onSuccess'], 1],
  ['is refused', () => Promise.reject(refuse(409)), ['onError'], 1],
  ['loses the robot', () => Promise.reject(noAnswerError()), ['onError'], 2],
])('homing that %s leaves no maintenance run behind', async (_name, answer, expected, deletions) => {
  // With 2 expected deletions, the first goes unanswered and the second succeeds. With 1, the
  // first succeeds.
  let silentDeletions = deletions - 1;
  const robot = createFakeRobot({
    'POST /maintenance_runs': { data: { id: 'm', status: 'idle' } },
    'POST /maintenance_runs/m/commands': answer,
    'DELETE /maintenance_runs/m': () => {
      // Compared before it is lowered: 1 throws and leaves 0, and 0 lets the deletion through.
      if (silentDeletions-- > 0) throw noAnswerError();
      return {};
    },
  });
  const calls: string[] = [];
  const { result } = renderHookWithRobot(
    () => ({
      access: useDocumentationState(),
      ...useHomePipettes({
        pipetteInfo: null,
        onSuccess: () => void calls.push('onSuccess'),
        onError: () => void calls.push('onError'),
      }),
    }),
    { robot },
  );
  // Nothing is sent before it is known whether access control wants a note.
  await waitFor(() => expect(result.current.access.isLoading).toBe(false));
  // Once this resolves, the deletions are over, too, the repeated one included, so the calls can
  // be compared without waiting.
  await act(() => result.current.homePipettes());
  expect(calls).toEqual(expected);
  expect(robot.calls().filter(call => !call.startsWith('GET'))).toEqual([
    'POST /maintenance_runs',
    'POST /maintenance_runs/m/commands',
    ...Array(deletions).fill('DELETE /maintenance_runs/m'),
  ]);
});

test('a touchscreen knows the maintenance run that it began', async () => {
  // Has no answers yet, so beginning a run fails with 404.
  const robot = createFakeRobot();
  const { result } = renderHookWithRobot(
    () => ({
      ids: useMaintenanceRunContext().getRunIds(),
      ...useCreateTargetedMaintenanceRunMutation(QUIET_DOCUMENTATION_STATE, []),
    }),
    {
      robot,
      store: createWindowStore({ config: { isOnDevice: true } as Config }),
      // Without the provider, the context's default would ignore each update and the ids would
      // stay null.
      around: content => <MaintenanceRunStatusProvider>{content}</MaintenanceRunStatusProvider>,
    },
  );
  const create = () => result.current.createTargetedMaintenanceRun({});
  // `oddRunPending` was set before the request. The failure must clear it again, or this window
  // would seem to be beginning a run for good.
  await act(() => expect(create()).rejects.toThrow('404'));
  expect(result.current.ids).toEqual({ currentRunId: null, oddRunId: null, oddRunPending: false });

  const run = { data: { id: 'm' } };
  // The robot's current run is the created one, so the provider's polling agrees with what the
  // creation has set.
  robot.answers = { 'POST /maintenance_runs': run, 'GET /maintenance_runs/current_run': run };
  await act(create);
  // A touchscreen takes both ids straight from the answer to its own request and doesn't wait for
  // the next poll.
  expect(result.current.ids).toEqual({ currentRunId: 'm', oddRunId: 'm', oddRunPending: false });
  await waitFor(() => expect(result.current.ids.currentRunId).toBe('m'));
});
