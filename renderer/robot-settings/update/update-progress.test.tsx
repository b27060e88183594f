/*
 * Checks the sums behind the progress bar, and that the update dialog can be left only after the
 * update has ended. The first test feeds reports to `advanceProgress` directly, the second goes
 * through the store and the rendered dialog.
 */
import { act, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { ModalHost } from '#core/frame/modals.tsx';
import {
  type RobotUpdateStage,
  type RobotUpdateStep,
  robotUpdateSetSessionStep,
  robotUpdateStart,
  robotUpdateUnexpectedError,
} from '#core/robot-update/actions.ts';
import type { RobotUpdateSession } from '#core/robot-update/robot-update-slice.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { showRobotUpdateModal } from './robot-update-dialog.tsx';
import { advanceProgress, NO_PROGRESS, type Progress } from './update-progress.ts';

type Report = [step: RobotUpdateStep, stage: RobotUpdateStage | null, progress: number | null];

test.each<[name: string, reports: Report[], percents: number[]]>([
  [
    'two phases without a download',
    [
      ['uploadFile', 'awaiting-file', 50],
      ['processFile', 'writing', 50],
      ['processFile', 'writing', 100],
      ['processFile', 'done', 10],
      ['restart', null, null],
    ],
    [0, 25, 50, 55, 100],
  ],
  [
    'three phases with one',
    [
      ['downloadFile', 'writing', 60],
      ['getToken', null, null],
      ['processFile', 'writing', 30],
      ['processFile', 'error', 90],
    ],
    [20, 20, 43, 43],
  ],
])('one bar is made of %s', (_name, reports, percents) => {
  // Carried from report to report, since each percentage builds on the phases before it.
  let progress = NO_PROGRESS;
  const shown = reports.map(([step, stage, percent]) => {
    const session = { step, stage, progress: percent } as RobotUpdateSession;
    let next: Progress | null = progress;
    // Repeats until nothing changes, as rendering does in the hook: one pass opens a phase, the
    // next adds its percent. For writing at 30 after a download, the bar goes to 33.3 and then to
    // 43.3, shown as 43.
    while (next !== null) {
      progress = next;
      next = advanceProgress(progress, session, percent);
    }
    return Math.round(progress.percent);
  });
  expect(shown).toEqual(percents);
});

test('an update can be left only when it has ended, and leaves nothing behind', async () => {
  const store = createWindowStore();
  store.dispatch(robotUpdateStart('otto'));
  store.dispatch(robotUpdateSetSessionStep('uploadFile'));
  renderWithRobot(<ModalHost />, { store });
  act(() => showRobotUpdateModal({ name: 'otto' }));
  await screen.findByText('Installing update...');
  // No button at all while the file is being uploaded, so there is no way out yet.
  expect(screen.queryByRole('button')).toBeNull();

  act(() => void store.dispatch(robotUpdateUnexpectedError('The cable was pulled.')));
  screen.getByText('The cable was pulled.');
  act(() => screen.getByRole('button', { name: 'Exit' }).click());
  expect(screen.queryByRole('dialog')).toBeNull();
  // Exit has to clear the session too, or the ended update would remain in the store.
  expect(store.getState().robotUpdate.session).toBeNull();
});
