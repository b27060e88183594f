/*
 * Drives the recovery hook against a fake robot and checks what reaches that robot and which
 * screen comes next. startRecovery builds the answers around three pieces of shared state, the log
 * of orders, the record of commands and the client data entry, and returns handles for reading or
 * changing what a test needs. A test calls the hook's functions inside act, so that state has
 * settled before it looks at the route, the log or the entry. To make the robot fail in
 * mid-course, a test swaps a handler in robot.answers.
 */
import { act, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { RunStatus } from '#contract/robot-api/runs.ts';
import type { RequestDescription } from '#core/api/host.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import type { State } from '#core/store/state.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import {
  createFakeRobot,
  type FakeAnswers,
  refuse,
  renderHookWithRobot,
} from '#renderer/testing/fake-robot.tsx';
import { useErrorRecovery } from './useErrorRecovery.ts';

/**
 * The rule that the run's policy holds from the start. It is about another command and error than
 * the failed pick-up, so it doesn't cover that one, and it has to survive when a rule is added.
 */
const RULE = {
  matchCriteria: { command: { commandType: 'home', error: { errorType: 'stallOrCollision' } } },
  ifMatch: 'ignoreAndContinue',
};

const ENTRY = 'GET /clientData/qm-error-recovery-v1';

/**
 * Gives the failed command of each test an id of its own (failed0, failed1 and so on), so that
 * nothing kept under a command id carries over to the next test.
 */
let ids = 0;

/** A run that waits since its pipette found no tip. `log` is what the robot was told to do. */
async function startRecovery(answers: FakeAnswers = {}, runStatus: RunStatus = 'awaiting-recovery') {
  const id = `failed${ids++}`;
  const failedCommand = {
    id,
    key: 'k',
    commandType: 'pickUpTip',
    params: { pipetteId: 'p', labwareId: 'rack', wellName: 'A1' },
    error: { errorType: 'tipPhysicallyMissing', isDefined: true, detail: 'No tip.' },
    status: 'failed',
  } as unknown as RunTimeCommand;
  // Policies, commands and actions in the order in which they arrived. Reads and writes of the
  // entry leave no trace here.
  const log: string[] = [];
  // What the robot lists as the run's commands. A posted command is appended as succeeded, so that
  // a later read shows it even if its own answer got lost.
  const record: unknown[] = [failedCommand];
  let entry: unknown = {};
  const robot = createFakeRobot({
    'GET /runs/r': { data: { id: 'r', pipettes: [], labware: [], modules: [] } },
    'GET /runs/r/errorRecoveryPolicy': { data: { policyRules: [RULE] } },
    'PUT /runs/r/errorRecoveryPolicy': ({ data }: RequestDescription) => {
      const { policyRules } = (data as { data: { policyRules: (typeof RULE)[] } }).data;
      log.push(`policy: ${policyRules.map(({ ifMatch }) => ifMatch).join()}`);
      return {};
    },
    'POST /runs/r/commands': ({ data }: RequestDescription) => {
      const command = (data as { data: { commandType: string; intent: string } }).data;
      log.push(`${command.intent} ${command.commandType}`);
      record.push({ ...command, status: 'succeeded' });
      return { data: record.at(-1) };
    },
    'GET /runs/r/commands': () => ({ data: record, meta: {} }),
    'POST /runs/r/actions': ({ data }: RequestDescription) => {
      log.push((data as { data: { actionType: string } }).data.actionType);
      return {};
    },
    // A function, so that a read gives what the last PUT or setEntry has left and not the value at
    // the start.
    [ENTRY]: () => ({ data: entry }),
    'PUT /clientData/qm-error-recovery-v1': ({ data }: RequestDescription) => {
      entry = (data as { data: unknown }).data;
      return { data: entry };
    },
    ...answers,
  });
  // The hook compares this id with the one in the entry: 'me' stands for this client, another name
  // for a foreign one.
  const store = createWindowStore({ config: { userInfo: { userId: 'me' } } } as unknown as Partial<State>);
  // Made outside of the render callback, since the hook memoizes on runLwDefsByUri and a new
  // object on each render would defeat that.
  const props = {
    runId: 'r',
    runStatus,
    protocolAnalysis: null,
    runLwDefsByUri: {},
  } as const;
  const view = renderHookWithRobot(() => useErrorRecovery({ ...props, failedCommand }), { robot, store });
  // Until the robot's access rules are known, nothing is sent.
  await act(() => new Promise(resolve => setTimeout(resolve, 50)));
  const setEntry = (newEntry: unknown) => {
    entry = newEntry;
  };
  // The entry is reassigned, so it is handed out through a function; a plain value would stay what
  // it was at this moment.
  return { robot, log, result: view.result, unmount: view.unmount, getEntry: () => entry, setEntry };
}

test('leads a recovery alone, from homing to the run that goes on', async () => {
  const { result, log, unmount, getEntry } = await startRecovery();
  expect(result.current.isWizardOpen).toBe(false);
  await act(() => result.current.launch());
  expect(result.current.routeProps.recoveryMap.route).toBe('option-selection');
  expect(getEntry()).toEqual({ userId: 'me', intent: 'recovering' });
  await act(() => result.current.routeProps.recoveryCommands.retryStepAndResume());
  expect(log).toEqual(['fixit home', 'fixit pickUpTip', 'resume-from-recovery']);
  unmount();
  // The cleanup at unmounting finds that this client still leads and clears the entry. That is a
  // request, hence the wait.
  await waitFor(() => expect(getEntry()).toEqual({ userId: null, intent: null }));
});

test('never repeats a retry that has succeeded, also when the run could not go on', async () => {
  const { result, log, robot } = await startRecovery();
  const resume = robot.answers['POST /runs/r/actions'];
  robot.answers['POST /runs/r/actions'] = () => {
    throw refuse(500);
  };
  await act(() => result.current.launch());
  const retry = () => act(() => result.current.routeProps.recoveryCommands.retryStepAndResume());
  await retry();
  expect(result.current.routeProps.recoveryMap).toEqual({ route: 'error', step: 'recovery-action-failed' });
  robot.answers['POST /runs/r/actions'] = resume;
  await retry();
  // Two calls of retry, but one pickUpTip: the second went straight on to the resume. The refused
  // resume is missing because the handler that threw doesn't write to the log.
  expect(log).toEqual(['fixit home', 'fixit pickUpTip', 'resume-from-recovery']);
});

test('never repeats a retry of which only the answer was lost', async () => {
  const { result, log, robot } = await startRecovery();
  await act(() => result.current.launch());
  const send = robot.answers['POST /runs/r/commands'] as (request: RequestDescription) => unknown;
  // The usual handler runs first, so the command is logged and recorded as succeeded, and then the
  // request fails as it does when a connection breaks.
  robot.answers['POST /runs/r/commands'] = (request: RequestDescription) => {
    send(request);
    throw new TypeError('Failed to fetch');
  };
  const retry = () => act(() => result.current.routeProps.recoveryCommands.retryStepAndResume());
  await retry();
  expect(result.current.routeProps.recoveryMap.route).toBe('error');
  await retry();
  expect(log).toEqual(['fixit home', 'fixit pickUpTip', 'resume-from-recovery']);
});

test('does not take a failed retry for a success while the policy is unknown', async () => {
  // Given for any posted command, so that the homing in launch gets this answer as well as the
  // retry.
  const failing = {
    data: { status: 'failed', commandType: 'x', error: { errorType: 'x', detail: 'again' } },
  };
  // The request for the policy stays open forever, so the retry has to be judged without knowing
  // the rules.
  const { result, log } = await startRecovery({
    'GET /runs/r/errorRecoveryPolicy': () => new Promise(() => {}),
    'POST /runs/r/commands': () => failing,
  });
  await act(() => result.current.launch());
  await act(() => result.current.routeProps.recoveryCommands.retryStepAndResume());
  expect(result.current.routeProps.recoveryMap.route).toBe('error');
  // The override doesn't log commands, so what the empty log proves is that no resume was sent.
  expect(log).toEqual([]);
});

test('ignores an error for good only with the option for which the user chose that', async () => {
  const { result, log } = await startRecovery();
  await act(() => result.current.launch());
  const { currentRecoveryOptionUtils } = result.current.routeProps;
  act(() => result.current.routeProps.recoveryCommands.ignoreErrorKindThisRun(true));
  await act(() => result.current.routeProps.recoveryCommands.skipStepAndResume());
  // With another option selected, the choice made above no longer counts.
  act(() => currentRecoveryOptionUtils.setSelectedRecoveryOption('retry-step'));
  await act(() => result.current.routeProps.recoveryCommands.skipStepAndResume());
  // The first line, dropped here, is the homing by launch. Two skips lead to one policy: the first
  // adds its rule behind the one that was there, the second resumes without touching the policy.
  expect(log.slice(1)).toEqual([
    'policy: ignoreAndContinue,assumeFalsePositiveAndContinue',
    'resume-from-recovery-assuming-false-positive',
    'resume-from-recovery-assuming-false-positive',
  ]);
});

test('lets nothing go on that another computer has taken over', async () => {
  const { result, log, robot, getEntry, setEntry } = await startRecovery();
  await act(() => result.current.launch());
  expect(getEntry()).toMatchObject({ userId: 'me' });
  const send = robot.answers['POST /runs/r/commands'] as (request: RequestDescription) => unknown;
  const theirs = { userId: 'other', intent: 'recovering' };
  // Puts the other name in just before the pick-up is carried out, so that the takeover falls
  // between the retry and the resume.
  robot.answers['POST /runs/r/commands'] = (request: RequestDescription) => {
    setEntry(theirs);
    return send(request);
  };
  act(() => void result.current.routeProps.recoveryCommands.retryStepAndResume());
  await waitFor(() => expect(result.current.foreignIntent).toBe('recovering'));
  // Leaves time for a resume that shouldn't come; checked at once, the log would look right either
  // way.
  await act(() => new Promise(resolve => setTimeout(resolve, 50)));
  expect(result.current.isWizardOpen).toBe(false);
  expect(log).toEqual(['fixit home', 'fixit pickUpTip']);
  // Compares identity: it is still the object set above, so this client stepped back without
  // writing over the new leader's entry.
  expect(getEntry()).toBe(theirs);
});

test.each([
  ['goes on with a recovery that an open door has paused', null, ['play']],
  ['leaves that to whoever leads it, also before it has heard of them', 'other', []],
])('%s', async (_, userId, expected) => {
  // The promise's executor runs at once, so tell is the real resolve before the robot is created.
  // Until it is called, reads of the entry stay unanswered.
  let tell = () => {};
  const isTold = new Promise<void>(resolve => {
    tell = resolve;
  });
  // With null the intent becomes null too; with 'other' it is 'recovering'.
  const entry = { data: { userId, intent: userId && 'recovering' } };
  const { result, log } = await startRecovery(
    { [ENTRY]: () => isTold.then(() => entry) },
    'awaiting-recovery-paused',
  );
  expect(log).toEqual([]);
  tell();
  // In the second case the log is right from the start, so it is foreignIntent that makes this
  // wait until the entry has been read.
  await waitFor(() =>
    expect([log, result.current.foreignIntent]).toEqual([expected, userId && 'recovering']),
  );
});

test('gives way to another computer, and takes over from it', async () => {
  const { result, getEntry } = await startRecovery({
    [ENTRY]: { data: { userId: 'other', intent: 'canceling' } },
  });
  await waitFor(() => expect(result.current.foreignIntent).toBe('canceling'));
  act(() => result.current.endForeignRecovery());
  // The overridden read goes on answering 'other'. getEntry shows what was written, which is what
  // counts here.
  await waitFor(() => expect(getEntry()).toEqual({ userId: null, intent: null }));
});

test('lets users go back who have only come to cancel', async () => {
  const { result } = await startRecovery();
  await act(() => result.current.cancel());
  expect(result.current.routeProps.recoveryMap.route).toBe('cancel-run');
  await act(() => result.current.routeProps.routeUpdateActions.goBackPrevStep());
  // Going back closes the wizard because the intent is 'canceling'; leaveIfCanceling does nothing
  // for 'recovering'.
  expect(result.current.isWizardOpen).toBe(false);
});

test('brings users back to where they were who give no reason for the log', async () => {
  // With both settings on, an order to the robot needs a reason. None is given in this test, so
  // the homing in launch is called off and the wizard closes again.
  const { result, log, getEntry } = await startRecovery({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: true } },
    'GET /audit/external/settings': { data: { requireReasonForInteraction: true } },
  });
  await act(() => result.current.launch());
  expect(result.current.isWizardOpen).toBe(false);
  await waitFor(() => expect(getEntry()).toEqual({ userId: null, intent: null }));

  await act(() => result.current.cancel());
  await act(() => result.current.routeProps.recoveryCommands.cancelRun());
  // Calling off the cancellation itself is different: the user was on this screen already, so the
  // wizard stays open there.
  expect(result.current.routeProps.recoveryMap.route).toBe('cancel-run');
  expect(result.current.isWizardOpen).toBe(true);
  expect(log).toEqual([]);
});
