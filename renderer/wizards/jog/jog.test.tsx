import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { Modal } from '#components/overlays/Modal.tsx';
import type { DocumentationState } from '#core/data/documentation-state.ts';
import { createFakeRobot, renderHookWithRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { JogControls } from './JogControls.tsx';
import { useJogAuditRecorder } from './useJogAuditRecorder.ts';
import { useJogQueue } from './useJogQueue.ts';

function press(key: string, shiftKey = false): void {
  fireEvent.keyDown(document.body, { key, shiftKey });
  fireEvent.keyUp(document.body, { key, shiftKey });
}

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
  expect(screen.getByRole<HTMLButtonElement>('button', { name: 'left' }).disabled).toBe(true);
  press('ArrowLeft', true);
  press('+');
  press('ArrowLeft');
  // A held key repeats itself, and many let go of shift first.
  for (let i = 0; i < 9; i++) fireEvent.keyDown(document.body, { key: 'ArrowDown', shiftKey: true });
  fireEvent.keyUp(document.body, { key: 'ArrowDown' });
  press('-');
  press('-');
  fireEvent.click(screen.getByRole('button', { name: 'right' }));
  expect(jogs).toEqual(['z 1 0.1', 'x -1 1', 'z -1 1']);
});

test('keys rest while a dialog lies above the controls', () => {
  const jogs: string[] = [];
  const { rerender } = renderWithRobot(<Pad jogs={jogs} hasNote />);
  press('ArrowUp');
  expect(fireEvent.keyDown(document.body, { key: '-' })).toBe(true); // It can be typed.
  rerender(<Pad jogs={jogs} />);
  press('ArrowUp');
  expect(jogs).toEqual(['y 1 0.1']);
});

test('of many fast jogs one is under way and three wait, and none is left when the user has gone', async () => {
  const done: number[] = [];
  let finish = () => {};
  const { result, unmount } = renderHookWithRobot(() =>
    useJogQueue((jog: number) => {
      done.push(jog);
      return new Promise<void>((_resolve, reject) => {
        finish = () => reject(new Error('stalled'));
      });
    }),
  );
  for (let jog = 1; jog <= 10; jog++) result.current.add(jog);
  expect(done).toEqual([1]);
  finish();
  await waitFor(() => expect(done).toEqual([1, 2]));
  unmount();
  finish();
  await act(async () => {});
  expect(done).toEqual([1, 2]);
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
    result.current.recordJog('x', 1, 0);
    result.current.recordJog('x', 1, 10);
    await act(async () => {
      result.current.flush();
      result.current.flush();
    });
    expect(robot.requests.map(({ data }) => (data as { data: { message: string } }).data.message)).toEqual(
      messages,
    );
    expect(documented).toEqual(actions);
  },
);
