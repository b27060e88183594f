/*
 * Drives the useStartRun hook against a fake robot and checks which writing requests reach it, and
 * in which order, between the press on start and the play action. showRun mounts the hook with a
 * run that uses a heater-shaker, waits for the data the hook decides on, and hands back functions
 * that read the latest hook result and the robot's call list. The tests swap the robot's answers
 * midway, so that a maintenance run, a long wait or a cancel press turns up between two requests.
 * An attempt is over when isStarting has fallen back to false.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import type { RobotRun, RunStatus } from '#contract/robot-api/runs.ts';
import { ModalHost } from '#core/frame/modals.tsx';
import { useMostRecentRunAnalysis } from '#core/runs/run-protocol.ts';
import { newerRobotAnalysis } from '#definitions/protocol/fixtures/newer-robot.ts';
import { useRobotCameraSettings } from '#renderer/devices/camera/useRobotCameraSettings.ts';
import { createFakeRobot, renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import { useStartRun } from './useStartRun.ts';

const PLAY = 'POST /runs/run/actions';
const STOP_SHAKER = 'POST /commands';
const SET_CAMERA = 'POST /runs/run/camera/settings';

async function showRun({
  status,
  statusOnRobot = status,
  isShaking,
  ...details
}: {
  status: RunStatus;
  /**
   * What the robot says when the run is read again. It differs from status where the hook still
   * holds an outdated copy.
   */
  statusOnRobot?: RunStatus;
  isShaking: boolean;
  /**
   * With null the hook must save camera settings before it plays, which gives a test a request to
   * step in at. Left out, the run has an empty object and that request is skipped.
   */
  cameraSettings?: null;
}) {
  const shaker = {
    id: 'shaker',
    moduleModel: 'heaterShakerModuleV1',
    moduleType: 'heaterShakerModuleType',
    data: { speedStatus: isShaking ? 'holding at target' : 'idle' },
  } as unknown as AttachedModule;
  const run = {
    id: 'run',
    status,
    protocolId: 'protocol',
    cameraSettings: {},
    actions: [],
    errors: [],
    ...details,
  } as unknown as RobotRun;
  // Does nothing until the stop command has arrived, so a test must wait for that request before
  // it calls this.
  let stopShaker = () => {};
  const robot = createFakeRobot({
    'GET /runs/run': { data: { ...run, status: statusOnRobot } },
    'GET /protocols/protocol': { data: { id: 'protocol', analysisSummaries: [{ id: 'analysis' }] } },
    'GET /protocols/protocol/analyses/analysis/asDocument': {
      ...newerRobotAnalysis,
      modules: [{ id: 'shaker', model: 'heaterShakerModuleV1', location: { slotName: 'D1' } }],
    },
    'GET /camera': { cameraEnabled: true },
    [STOP_SHAKER]: () =>
      new Promise(resolve => {
        stopShaker = () => resolve({ data: {} });
      }),
    [PLAY]: { data: {} },
  });
  // The pages let nobody start a run whose protocol they don't know yet.
  let isCanceling = false;
  // The modal host stands beside the hook, so that the buttons of the takeover question can be
  // found on the screen.
  const { result, rerender } = renderHookWithRobot(
    () => ({
      startRun: useStartRun(run, 'otto', [shaker], false, isCanceling),
      analysis: useMostRecentRunAnalysis('run'),
      camera: useRobotCameraSettings().data,
    }),
    { robot, around: content => [<ModalHost key="modals" />, content] },
  );
  // Without the analysis the hook wouldn't know of the heater-shaker and would skip its questions;
  // without the camera data it would not save camera settings.
  await waitFor(() => expect(result.current).toMatchObject({ analysis: {}, camera: {} }));
  return {
    // Read anew at each call: the functions of an earlier render still see the question and
    // isStarting of that render.
    current: () => result.current.startRun,
    countOf: (call: string) => robot.calls().filter(each => each === call).length,
    // Keeps the order of the calls, so comparing the list also proves what came first.
    changes: () => robot.calls().filter(call => !call.startsWith('GET')),
    stopShaker: () => stopShaker(),
    // The hook reads the flag as an argument, so it notices the change only through the new
    // render.
    pressCancel: () => {
      isCanceling = true;
      rerender();
    },
    answers: robot.answers,
    requests: robot.requests,
  };
}

test('starts once when start is pressed again while the heater-shaker is being stopped', async () => {
  const { current, countOf, stopShaker } = await showRun({ status: 'paused', isShaking: true });
  act(() => current().start());
  expect(current().question).toBe('shaking');
  act(() => current().stopShaking());
  // The question is already null again here, so isStarting is what holds this press back.
  act(() => current().start());
  expect(current()).toMatchObject({ question: null, isStarting: true });
  await waitFor(() => expect(countOf(STOP_SHAKER)).toBe(1));
  expect(countOf(PLAY)).toBe(0);
  await act(async () => stopShaker());
  await waitFor(() => expect(current().isStarting).toBe(false));
  // The later questions are for idle runs only, so this paused run plays without another
  // confirmation.
  expect([countOf(STOP_SHAKER), countOf(PLAY)]).toEqual([1, 1]);
});

test.each<[RunStatus, number]>([
  ['idle', 1],
  // It waits for a person there, and must not go on unseen.
  ['paused', 0],
])('a run that is %s by now on the robot is started %i times', async (statusOnRobot, times) => {
  const { current, countOf } = await showRun({ status: 'idle', statusOnRobot, isShaking: false });
  act(() => current().start());
  // The last question in the order, so confirming it leads straight to the start.
  expect(current().question).toBe('attachment');
  await act(async () => current().confirm());
  await waitFor(() => expect(current().isStarting).toBe(false));
  expect(countOf(PLAY)).toBe(times);
});

test.each([
  ['Continue', ['DELETE /maintenance_runs/ended', PLAY]],
  ['Go back', []],
])('asks before a run ends what somebody does with the robot: %s', async (answer, expected) => {
  const { current, changes, answers } = await showRun({ status: 'idle', isShaking: false });
  act(() => current().start());
  // They begin while another question waits.
  answers['GET /maintenance_runs/current_run'] = { data: { id: answer === 'Continue' ? 'ended' : 'kept' } };
  // Only 'ended' gets an answer for its deletion: after 'Go back' nothing may be deleted.
  answers['DELETE /maintenance_runs/ended'] = {};
  act(() => current().confirm());
  const button = await screen.findByRole('button', { name: answer });
  expect(changes()).toEqual([]);
  fireEvent.click(button);
  await waitFor(() => expect(current().isStarting).toBe(false));
  expect(changes()).toEqual(expected);
});

test('asks also about those who have begun while the run was being prepared', async () => {
  const { current, changes, answers } = await showRun({
    status: 'idle',
    isShaking: false,
    cameraSettings: null,
  });
  // The first look for a maintenance run comes before this request and finds none. The second,
  // just before play, finds 'late'.
  answers[SET_CAMERA] = () => {
    answers['GET /maintenance_runs/current_run'] = { data: { id: 'late' } };
    return {};
  };
  act(() => current().start());
  act(() => current().confirm());
  fireEvent.click(await screen.findByRole('button', { name: 'Go back' }));
  await waitFor(() => expect(current().isStarting).toBe(false));
  expect(changes()).toEqual([SET_CAMERA]);
});

test.each([
  ['is taken back', () => {}, [SET_CAMERA]],
  ['stands while the user is still at the computer', () => fireEvent.keyDown(window), [SET_CAMERA, PLAY]],
])('a start that a slow robot has held up for long %s', async (_name, use, expected) => {
  const { current, changes, answers } = await showRun({
    status: 'idle',
    isShaking: false,
    cameraSettings: null,
  });
  const now = Date.now();
  const clock = vi.spyOn(Date, 'now');
  onTestFinished(() => clock.mockRestore());
  answers[SET_CAMERA] = () => {
    // 60 seconds are more than the 20 the hook allows since the last press. The clock must jump
    // before use() runs, or the key press would be noted at the old time and count as too long ago
    // as well.
    clock.mockReturnValue(now + 60_000);
    use();
    return {};
  };
  act(() => current().start());
  act(() => current().confirm());
  await waitFor(() => expect(current().isStarting).toBe(false));
  expect(changes()).toEqual(expected);
});

test.each([
  ['before the robot moves', SET_CAMERA, [SET_CAMERA]],
  ['as it begins to move', PLAY, [SET_CAMERA, PLAY, PLAY]],
] as const)('nothing moves while a user who cancels %s thinks about it', async (_name, call, expected) => {
  const { current, changes, answers, pressCancel, requests } = await showRun({
    status: 'idle',
    isShaking: false,
    cameraSettings: null,
  });
  answers[call] = () => {
    // The hook pauses only if the run it reads after play is running, so the robot reports that
    // from here on.
    if (call === PLAY) answers['GET /runs/run'] = { data: { status: 'running' } };
    pressCancel();
    return {};
  };
  act(() => current().start());
  act(() => current().confirm());
  await waitFor(() => expect(current().isStarting).toBe(false));
  // The pause is sent without being awaited and may reach the robot after isStarting has turned
  // false.
  await waitFor(() => expect(changes()).toEqual(expected));
  // Play and pause go to the same address, so only the body shows that the second call is the
  // pause.
  const last = requests.findLast(({ method }) => method !== 'GET');
  if (call === PLAY) expect(last).toMatchObject({ data: { data: { actionType: 'pause' } } });
});
