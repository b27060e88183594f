/*
 * Tests the jog controls by keys and clicks, the queue that holds back fast jogs, and the recorder
 * that writes jogs into the audit log. The controls are rendered inside a modal and write their
 * requests into an array. The two hooks run against a fake robot, whose list of requests shows
 * what was sent and under whose name.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { Modal } from '#components/overlays/Modal.tsx';
import { logIn } from '#core/access/robot-auth-slice.ts';
import type { RequestDescription } from '#core/api/host.ts';
import type { DocumentationState } from '#core/data/documentation-state.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import {
  createFakeRobot,
  refuse,
  renderHookWithRobot,
  renderWithRobot,
} from '#renderer/testing/fake-robot.tsx';
import { JogControls } from './JogControls.tsx';
import { useJogAuditRecorder } from './useJogAuditRecorder.ts';
import { useJogQueue } from './useJogQueue.ts';

/**
 * Sent to the body, not to a button, since the keys must work without any focus in the controls.
 */
function press(key: string, shiftKey = false): void {
  fireEvent.keyDown(document.body, { key, shiftKey });
  fireEvent.keyUp(document.body, { key, shiftKey });
}

/**
 * A request becomes one string, such as "z 1 0.1" for axis, direction and step. The second modal
 * stands for a dialog that opens above the wizard.
 */
function Pad({ jogs, hasNote = false }: { jogs: string[]; hasNote?: boolean }) {
  return (
    <>
      <Modal title="Wizard">
        <JogControls jog={(...request) => jogs.push(request.join(' '))} />
      </Modal>
      {hasNote && <Modal title="Write a note" />}
    </>
  );
}

test('every arrow key asks for one step, whichever plane is on show', () => {
  const jogs: string[] = [];
  renderWithRobot(<Pad jogs={jogs} />);
  press('ArrowUp', true);
  // The key before has brought the vertical plane on show, where left is disabled.
  expect(screen.getByRole<HTMLButtonElement>('button', { name: 'left' }).disabled).toBe(true);
  // Asks for nothing: no control has shift together with left. The plain arrow below does count,
  // though the vertical plane is on show, and goes 1 mm after the "+".
  press('ArrowLeft', true);
  press('+');
  press('ArrowLeft');
  // A held key repeats itself, and many let go of shift first.
  for (let i = 0; i < 9; i++) fireEvent.keyDown(document.body, { key: 'ArrowDown', shiftKey: true });
  // Let go without shift, though it was pressed with it; the nine presses still count as one jog.
  fireEvent.keyUp(document.body, { key: 'ArrowDown' });
  press('-');
  press('-');
  // The held key has brought back the vertical plane, where right is disabled, so this click adds
  // no fourth jog.
  fireEvent.click(screen.getByRole('button', { name: 'right' }));
  expect(jogs).toEqual(['z 1 0.1', 'x -1 1', 'z -1 1']);
});

test('keys rest while a dialog lies above the controls', () => {
  const jogs: string[] = [];
  const { rerender } = renderWithRobot(<Pad jogs={jogs} hasNote />);
  press('ArrowUp');
  // fireEvent returns false when a handler has prevented the default, so true means that the key
  // was left alone.
  expect(fireEvent.keyDown(document.body, { key: '-' })).toBe(true); // It can be typed.
  rerender(<Pad jogs={jogs} />);
  press('ArrowUp');
  expect(jogs).toEqual(['y 1 0.1']);
});

test('of many fast jogs one is under way and three wait, and none is left when the user has gone', async () => {
  const done: number[] = [];
  // Replaced at each run, so that it rejects the jog under way at the time.
  let finish = () => {};
  const { result, unmount } = renderHookWithRobot(() =>
    useJogQueue((jog: number) => {
      done.push(jog);
      return new Promise<void>((_resolve, reject) => {
        finish = () => reject(new Error('stalled'));
      });
    }),
  );
  // The first starts within add itself, 2 to 4 wait, and 5 to 10 are dropped.
  for (let jog = 1; jog <= 10; jog++) result.current.add(jog);
  expect(done).toEqual([1]);
  // Fails the first jog, which must not keep the second from its turn.
  finish();
  await waitFor(() => expect(done).toEqual([1, 2]));
  unmount();
  finish();
  // Gives the queue time to go on, so that a third jog would show if unmounting had left one
  // waiting.
  await act(async () => {});
  expect(done).toEqual([1, 2]);
});

test('a jog whose turn comes long after the press is late', async () => {
  const clock = vi.spyOn(Date, 'now').mockReturnValue(0);
  onTestFinished(() => clock.mockRestore());
  const late: boolean[] = [];
  const { result } = renderHookWithRobot(() =>
    useJogQueue(async (time: number, isLate) => {
      late.push(isLate);
      clock.mockReturnValue(time);
    }),
  );
  // The first jog runs within its add and sets the clock to 2000, so the other two count as
  // pressed at 2000. The second runs with no delay and sets 20000; the third is then 18 seconds
  // old, and late.
  for (const time of [2000, 20_000, 20_000]) result.current.add(time);
  await result.current.whenDone();
  expect(late).toEqual([false, false, true]);
});

test.each([
  [true, ['Jogged Z: -1.0mm', 'Jogged X: 10.0mm'], ['jog_pipette']],
  [false, [], []],
])(
  'jogs are written into the audit log once, where there is one: %s',
  async (isLogged, messages, actions) => {
    const robot = createFakeRobot({ 'POST /audit/external/logMessage': {} });
    const documented: unknown[] = [];
    const state = {
      isLoading: false,
      accessControlEnabled: isLogged,
      loginExpired: false,
    } as DocumentationState;
    const { result } = renderHookWithRobot(
      () => useJogAuditRecorder(state, action => documented.push(action)),
      { robot },
    );
    result.current.recordJog('z', -1, 1);
    // A step of 0 is no move and isn't recorded, so two lines are expected from three calls.
    result.current.recordJog('x', 1, 0);
    result.current.recordJog('x', 1, 10);
    await act(async () => {
      result.current.flush();
      // The first flush has emptied the list, so this one sends nothing and documents no second
      // action.
      result.current.flush();
    });
    expect(robot.requests.map(({ data }) => (data as { data: { message: string } }).data.message)).toEqual(
      messages,
    );
    expect(documented).toEqual(actions);
  },
);

test('jogs are never written under the name of the user who has taken over', async () => {
  const robot = createFakeRobot({
    'POST /audit/external/logMessage': ({ headers }: RequestDescription) => {
      // The access token is the username, so the header tells who sent the request, and only one
      // of the two users is accepted.
      if (headers.Authorization !== 'Bearer ada') throw refuse(401);
      return {};
    },
  });
  const store = createWindowStore();
  const logInAs = (username: string) => {
    const user = { username, fullName: username, accountType: 'user' } as const;
    const login = { robotName: 'otto', user, accessToken: username, refreshToken: null, expiresAt: null };
    act(() => void store.dispatch(logIn(login)));
    return { username };
  };
  const state: DocumentationState = {
    isLoading: false,
    accessControlEnabled: true,
    loginExpired: false,
    reasonForInteractionRequired: false,
    // Logs in somebody else than the user who made the jog, so the recorder turns the login down
    // and the message isn't sent again.
    askForLogin: async () => logInAs('ada'),
  };
  logInAs('eve');
  const { result } = renderHookWithRobot(() => useJogAuditRecorder(state, () => {}), { robot, store });
  // Reads result.current anew at each call, because flush compares the jogs with the username of
  // its own render.
  const flush = () => act(async () => result.current.flush());
  result.current.recordJog('z', -1, 1);
  await flush();
  result.current.recordJog('x', 1, 10);
  await flush();
  result.current.recordJog('y', 1, 10);
  // The last jog was recorded under the other user, so the flush after this login drops it, and
  // two requests remain.
  logInAs('eve');
  await flush();
  // The first was refused, and given up when ada logged in.
  expect(robot.requests.map(({ headers }) => headers.Authorization)).toEqual(['Bearer eve', 'Bearer ada']);
});
