/*
 * Renders the banners against a fake robot that answers by route, and checks which text appears
 * for which status and errors. showBanners builds the run and the robot, and each test passes only
 * the fields and routes it is about. What should appear is awaited with findBy queries. What
 * should stay away is checked only after the command errors were requested and a short wait has
 * passed, as otherwise the check could succeed before there was anything to show.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { RunBanners } from './RunBanners.tsx';

/**
 * The first two serve as errors of single commands, the third as an error of the run itself.
 */
const missed = { id: 'e1', errorType: 'tipPhysicallyMissing', errorCode: '3009', detail: 'No tip.' };
const slipped = { id: 'e2', errorType: 'gripperMovement', errorCode: '2018', detail: 'It slipped.' };
const broken = { id: 'e3', errorType: 'unexpected', errorCode: '4000', detail: 'It broke.' };

/**
 * The run is current and the only entry in the list of runs, so no later one competes with it.
 * Routes in answers are spread last and can add to the standard ones or replace them.
 */
function showBanners(changes: Partial<RobotRun>, commandErrors: object[], answers = {}) {
  const run = { id: '1', pipettes: [], errors: [], current: true, ...changes } as unknown as RobotRun;
  const robot = createFakeRobot({
    'GET /runs': { data: [run], links: {} },
    'GET /runs/1': { data: run },
    'GET /runs/1/commandErrors': { data: commandErrors, meta: { totalLength: commandErrors.length } },
    ...answers,
  });
  const closeCurrentRun = vi.fn();
  renderWithRobot(<RunBanners {...{ run, closeCurrentRun }} robotName="otto" isClosingCurrentRun={false} />, {
    robot,
  });
  return { robot, closeCurrentRun };
}

test.each([
  ['a clean run', { status: 'succeeded' }, [], 'Run completed.'],
  ['a run with errors on its way', { status: 'succeeded' }, [missed], 'Run completed with warnings.'],
  [
    'a run stopped during recovery',
    { status: 'stopped', hasEverEnteredErrorRecovery: true },
    [missed],
    'Run canceled with errors.',
  ],
  ['a failed run', { status: 'failed', errors: [broken] }, [], 'Error 4000: unexpected'],
] as const)('the end of %s is told', async (_name, changes, commandErrors, text) => {
  showBanners(changes as Partial<RobotRun>, [...commandErrors]);
  // The plain success notice comes after 2000 ms, while findBy gives up after 1000 ms by default,
  // hence the longer timeout.
  expect(await screen.findByText(text, { exact: false }, { timeout: 4000 })).toBeTruthy();
});

test('a run that is closed right after its end brings no notice for a moment', async () => {
  const { robot } = showBanners({ status: 'succeeded' }, []);
  await waitFor(() => expect(robot.calls()).toContain('GET /runs/1/commandErrors'));
  // 200 ms leaves time for the answer to be rendered, yet is far below the delay of 2000 ms.
  await act(() => new Promise(resolve => setTimeout(resolve, 200)));
  expect(screen.queryByText('Run completed.')).toBeNull();
});

// The command error is needed here: with an empty list no banner would appear anyway, and the rule
// for a user's own stop wouldn't be tested.
test('who stops a run without trouble needs no notice', async () => {
  const { robot } = showBanners({ status: 'stopped', hasEverEnteredErrorRecovery: false }, [missed]);
  await waitFor(() => expect(robot.calls()).toContain('GET /runs/1/commandErrors'));
  await act(() => new Promise(resolve => setTimeout(resolve, 50)));
  expect(screen.queryByText(/errors/)).toBeNull();
});

test('a module of a newer robot is named, as drawings and set-up leave it out', async () => {
  const load = (model: string) => ({ commandType: 'loadModule', params: { model } });
  const commands = [load('temperatureModuleV2'), load('colonyPickerModuleV1')];
  showBanners({ status: 'idle', protocolId: 'p' }, [], {
    'GET /protocols/p': {
      data: { id: 'p', metadata: {}, files: [], analysisSummaries: [{ id: 'a', status: 'completed' }] },
    },
    'GET /protocols/p/analyses/a/asDocument': { status: 'completed', commands, errors: [] },
  });
  // The pattern wants the unknown model right after the colon and a full stop after it, so it also
  // proves that the known temperature module isn't listed.
  expect(await screen.findByText(/can neither show nor check: colonyPickerModuleV1\./)).toBeTruthy();
});

test('all errors of a run can be read, also once it has been closed', async () => {
  const { closeCurrentRun } = showBanners({ status: 'succeeded' }, [missed, slipped]);
  fireEvent.click(await screen.findByRole('button', { name: 'View warning details' }));
  expect(closeCurrentRun).toHaveBeenCalled();
  const dialog = within(await screen.findByRole('dialog', { name: 'Warning details' }));
  expect(dialog.getByText('2 warnings')).toBeTruthy();
  // Without an error of the run itself each command error is listed, with its code before the
  // detail.
  expect(dialog.getByText('2018: It slipped.')).toBeTruthy();
});
