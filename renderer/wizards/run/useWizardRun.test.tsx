/*
 * Runs the wizard hook against a fake robot and checks two ordered records: the writes that
 * reached the robot, and the callbacks that the hook made. `openWizard` builds the robot, store
 * and query client, and hands out a mutable `state` that the robot's handlers read at each
 * request. A test first waits for the run to be there, then changes `state` or swaps a handler in
 * `robot.answers`, and then closes, unmounts or goes on sending. Because the lists are compared
 * whole, a command or deletion too many fails a test just as a missing one does.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import type { DiscoveryClientRobot } from '#contract/discovery.ts';
import { toCommand } from '#contract/robot-api/commands.ts';
import { DocumentationRequiredModalContext, NO_DIALOGS } from '#core/access/documentation-dialogs.ts';
import { logIn } from '#core/access/robot-auth-slice.ts';
import type { RequestDescription } from '#core/api/host.ts';
import { noAnswerError } from '#core/api/request-error.ts';
import { createQueryClient } from '#core/data/query-client.ts';
import { ModalHost } from '#core/frame/modals.tsx';
import { useEndOfLeftRun } from '#core/runs/left-runs.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import {
  createFakeRobot,
  type FakeAnswers,
  refuse,
  renderHookWithRobot,
} from '#renderer/testing/fake-robot.tsx';
import { useWizardRun, type WizardRunOptions } from './useWizardRun.ts';

const JOG = toCommand('moveRelative', { pipetteId: 'p', axis: 'x', distance: 1 });
/**
 * The id in the body matters as much as the 409: it tells an open door from other conflicts.
 */
const DOOR_OPEN = refuse(409, { errors: [{ id: 'MaintenanceCommandDoorOpen' }] });

const PROTECTED: FakeAnswers = {
  'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: true } },
  'GET /audit/external/settings': { data: { requireReasonForInteraction: false } },
};

/** A robot with one place for a maintenance run, as a wizard and its page see it. */
function openWizard(
  options: Partial<WizardRunOptions> = {},
  answers: FakeAnswers = {},
  dialogs = NO_DIALOGS,
  current: string | null = null,
) {
  const calls: string[] = [];
  // The spread comes first, so the routes below win over a test's `answers`. To replace one of
  // them, a test assigns to `robot.answers` afterwards. The handlers may name `state` before its
  // declaration because they run only once a request comes in.
  const robot = createFakeRobot({
    ...answers,
    'GET /maintenance_runs/current_run': () => ({ data: { id: state.current, status: 'idle' } }),
    'POST /maintenance_runs': async () => {
      // Undefined lets the request straight through; a pending promise holds it, and `current`
      // changes only after that, as with a run still being made.
      await state.creating;
      state.current = 'own';
      return { data: { id: 'own', status: 'idle' } };
    },
    'POST /maintenance_runs/own/commands': ({ data }: RequestDescription) => {
      if (state.refusal) throw state.refusal;
      // The request wraps the command in `data`, and the answer gives it back with `succeeded`
      // added, so a chain can go on to its next command at once.
      return { data: { ...(data as { data: object }).data, status: 'succeeded' } };
    },
    'DELETE /maintenance_runs/own': () => {
      if (state.keepsRun) throw refuse(500);
      state.current = null;
      return {};
    },
  });
  const state = {
    current,
    creating: undefined as Promise<void> | undefined,
    refusal: null as Error | null,
    keepsRun: false,
  };
  const store = createWindowStore();
  const queryClient = createQueryClient();
  const view = renderHookWithRobot(
    () =>
      useWizardRun({
        startAction: 'drop_tips',
        endAction: 'end_drop_tips',
        createsAtOnce: true,
        closeFlow: wasTakenOver => calls.push(wasTakenOver ? 'taken over' : 'closed'),
        onComplete: () => calls.push('complete'),
        ...options,
      }),
    {
      robot,
      store,
      queryClient,
      around: content => (
        <DocumentationRequiredModalContext value={dialogs}>
          {content}
          <ModalHost />
        </DocumentationRequiredModalContext>
      ),
    },
  );
  // Reads are left out because queries fetch when they like; only without them can the exact order
  // be compared.
  const changes = () => robot.calls().filter(call => !call.startsWith('GET'));
  const isReady = () => waitFor(() => expect(view.result.current.runId).toBe('own'));
  const close = () => act(async () => view.result.current.close());
  return { ...view, robot, store, queryClient, state, calls, changes, isReady, close };
}

const MADE = 'POST /maintenance_runs';
const SENT = 'POST /maintenance_runs/own/commands';
const ENDED = 'DELETE /maintenance_runs/own';

// The second `SENT` is the homing from the default closing commands. The second `close` in the
// same tick returns early because the first is still ending the run. The later one finds no run to
// delete and the wizard already closed, so neither list grows.
test('makes one run, homes, ends it and closes once', async () => {
  const { result, isReady, close, calls, changes } = openWizard();
  expect(result.current.isRobotMoving).toBe(false);
  await isReady();
  await act(async () => void (await result.current.send([JOG])));
  await act(async () => {
    result.current.close();
    result.current.close();
  });
  await waitFor(() => expect(calls).toEqual(['complete', 'closed']));
  await close();
  expect(changes()).toEqual([MADE, SENT, SENT, ENDED]);
  expect(calls).toEqual(['complete', 'closed']);
});

test("closes without touching the run that someone else has begun in place of the wizard's", async () => {
  const { isReady, state, queryClient, calls, changes, unmount } = openWizard();
  await isReady();
  state.current = "someone else's";
  await act(() => queryClient.invalidateQueries());
  await waitFor(() => expect(calls).toEqual(['taken over']));
  unmount();
  // Removal is handled in a timer after unmounting, so a deletion sent by mistake would show up
  // only after this wait.
  await new Promise(resolve => setTimeout(resolve, 20));
  expect(changes()).toEqual([MADE]);
});

// A run is there before the wizard opens. Continuing must yield exactly one creation and no
// deletion sent by the wizard; going back closes it without the `wasTakenOver` flag.
test.each([
  ['Continue', [MADE], []],
  ['Go back', [], ['closed']],
])('asks before it ends what someone else does with the robot: %s', async (answer, made, closed) => {
  const { changes, calls } = openWizard({}, {}, NO_DIALOGS, `someone else's: ${answer}`);
  const button = await screen.findByRole('button', { name: answer });
  expect(changes()).toEqual([]);
  fireEvent.click(button);
  await waitFor(() => expect([changes(), calls]).toEqual([made, closed]));
});

test('ends its run when the page takes the wizard away, even while the run is still being made', async () => {
  const { state, changes, unmount, calls } = openWizard();
  let goOn = () => {};
  // Set before the first `await`, so that the creation request finds it. The promise runs its
  // callback synchronously, so `goOn` is the real resolver from here on.
  state.creating = new Promise(resolve => {
    goOn = resolve;
  });
  await waitFor(() => expect(changes()).toEqual([MADE]));
  unmount();
  goOn();
  // Leaving waits for the promise of the creation and deletes the run that it yields. No homing
  // comes in between: nothing may move once the wizard is gone.
  await waitFor(() => expect(changes()).toEqual([MADE, ENDED]));
  expect(calls).toEqual([]);
});

test('ends its run when the window closes', async () => {
  const { isReady, changes } = openWizard();
  await isReady();
  window.dispatchEvent(new Event('pagehide'));
  await waitFor(() => expect(changes()).toEqual([MADE, ENDED]));
});

test('ends its run once the robot can be reached again', async () => {
  const { isReady, robot, changes, unmount } = openWizard();
  await isReady();
  const end = robot.answers['DELETE /maintenance_runs/own'];
  // Fails once and puts the working handler back before it throws, so the second attempt succeeds.
  robot.answers['DELETE /maintenance_runs/own'] = () => {
    robot.answers['DELETE /maintenance_runs/own'] = end;
    throw noAnswerError();
  };
  // Installed before unmounting, since both the removal and the retry have to be set on the fake
  // clock. `shouldAdvanceTime` lets that clock run along with real time as well.
  vi.useFakeTimers({ shouldAdvanceTime: true });
  try {
    unmount();
    await vi.advanceTimersByTimeAsync(6000);
    expect(changes()).toEqual([MADE, ENDED, ENDED]);
  } finally {
    vi.useRealTimers();
  }
});

test('sends nothing more of a chain that was left while the robot was silent, but switches off', async () => {
  const OFF = toCommand('vacuumModule/stopVacuum', { moduleId: 'm' });
  const { isReady, robot, changes, unmount, result } = openWizard({ stopCommands: [OFF] });
  await isReady();
  const answer = robot.answers['POST /maintenance_runs/own/commands'] as (request: unknown) => unknown;
  let comeBack = () => {};
  const silence = new Promise<void>(resolve => {
    comeBack = resolve;
  });
  // Holds each command sent from now on, the switching off included, until `comeBack` is called.
  robot.answers['POST /maintenance_runs/own/commands'] = (request: RequestDescription) =>
    silence.then(() => answer(request));
  const proceed = vi.fn();
  act(() => void result.current.send([JOG, JOG, JOG]).then(proceed, proceed));
  await waitFor(() => expect(changes()).toEqual([MADE, SENT]));

  unmount();
  // Gives the removal timer time to forget the run before the robot answers. If the answer came
  // first, the chain would still count as open and send its second jog.
  await new Promise(resolve => setTimeout(resolve, 20));
  comeBack();
  await waitFor(() => expect(changes()).toEqual([MADE, SENT, SENT, ENDED]));
  expect(robot.requests.findLast(({ url }) => url.endsWith('/commands'))?.data).toEqual({ data: OFF });
  // `proceed` stands for both outcomes: a chain that was left neither resolves nor rejects, so no
  // code after it runs for a wizard that is gone.
  expect(proceed).not.toHaveBeenCalled();
});

test('stays open while the run cannot be ended, but holds nobody who tries again', async () => {
  const { isReady, state, close, calls, result } = openWizard();
  await isReady();
  state.refusal = DOOR_OPEN;
  state.keepsRun = true;
  await close();
  // The refused homing is only logged; it is the failed deletion that keeps the wizard open. That
  // failure is remembered, so the next `close` lets the user out and leaves the ending to the
  // background.
  await waitFor(() => expect(result.current.isExiting).toBe(false));
  expect(calls).toEqual([]);
  await close();
  await waitFor(() => expect(calls).toEqual(['complete', 'closed']));
});

test('asks for a login that has expired, but holds nobody who has none, and ends the run with the next login', async () => {
  // Without dialogs it is as if the user closed them.
  const { isReady, state, close, calls, changes, result, robot } = openWizard({}, PROTECTED);
  await isReady();
  state.refusal = refuse(401);
  await close();
  await waitFor(() => expect(result.current.isExiting).toBe(false));
  expect(calls).toEqual([]);
  await close();
  await waitFor(() => expect(calls).toEqual(['complete', 'closed']));
  // A cancelled login stops each attempt at the closing command, before any deletion is tried. The
  // second attempt puts the run's id among the left runs instead.
  expect(changes()).not.toContain(ENDED);
  // A separate render with the same robot: the id reaches it through the module's shared set, not
  // through the wizard's state.
  renderHookWithRobot(useEndOfLeftRun, { robot });
  await waitFor(() => expect(changes()).toContain(ENDED));
});

test.each([
  ['goes on with whoever logs in after the robot has refused the run to a user', 'ada', [MADE, MADE], []],
  ['closes when nobody does', null, [MADE], ['closed']],
])('%s', async (_, username, expectedChanges, expectedCalls) => {
  const showLoginModal = vi.fn(async () => {
    if (username === null) return null;
    const user = { username, fullName: 'Ada L.', accountType: 'admin' } as const;
    // The login in the store is what starts the second creation, through the effect on the
    // username. The returned value only keeps the wizard from closing.
    store.dispatch(logIn({ robotName: 'otto', user, accessToken: 'a', refreshToken: null, expiresAt: null }));
    return { username };
  });
  const { robot, store, changes, calls, result } = openWizard({}, PROTECTED, {
    ...NO_DIALOGS,
    showLoginModal,
  });
  const make = robot.answers['POST /maintenance_runs'];
  robot.answers['POST /maintenance_runs'] = () => {
    // Only the first creation is refused; the one after the login gets the normal answer.
    robot.answers['POST /maintenance_runs'] = make;
    throw refuse(403, { requiredScopes: ['robot:control'] });
  };
  await waitFor(() => expect([changes(), calls]).toEqual([expectedChanges, expectedCalls]));
  // Gives `'own'` for `'ada'` and null for null, so one line serves both rows.
  await waitFor(() => expect(result.current.runId).toBe(username && 'own'));
  expect(showLoginModal).toHaveBeenCalledOnce();
});

test('keeps the run for wizards that want the door closed first', async () => {
  const onDoorOpen = vi.fn();
  const { isReady, state, close, changes, result } = openWizard({ onDoorOpen });
  await isReady();
  state.refusal = DOOR_OPEN;
  await close();
  await waitFor(() => expect(onDoorOpen).toHaveBeenCalledOnce());
  expect(result.current.isExiting).toBe(false);
  // `onDoorOpen` ends the attempt before the deletion. It doesn't count as a failed ending either,
  // so closing again tries the homing anew rather than giving up.
  expect(changes()).toEqual([MADE, SENT]);
});

test('lets the user out when the robot is gone in the middle of a motion', async () => {
  const { isReady, robot, store, result, calls } = openWizard();
  await isReady();
  // Never answers, so the hook stays in motion and closing the usual way would wait forever.
  robot.answers['POST /maintenance_runs/own/commands'] = () => new Promise(() => {});
  act(() => void result.current.send([JOG]));
  expect(result.current.getExit(() => {})).toBeNull();

  const address = {
    ip: '10.0.0.7',
    port: 31950,
    healthStatus: 'unreachable',
    serverHealthStatus: 'unreachable',
  };
  const otto = { name: 'otto', health: null, serverHealth: null, addresses: [address] };
  act(() => void store.dispatch(updateDiscoveryList([otto as unknown as DiscoveryClientRobot])));
  // Though the command is still pending, there is an exit now. It closes directly instead of
  // calling the `leave` passed in, and doesn't wait for the run to end.
  await act(async () => result.current.getExit(() => {})!());
  expect(calls).toEqual(['complete', 'closed']);
});
