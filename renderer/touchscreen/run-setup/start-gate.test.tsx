/*
 * Checks in two tables what holds a run back and what starting it sends to the robot. The first
 * calls the hindrance function directly with a ready state and a few overrides. The second renders
 * the start hook against a fake robot and a prepared store, answers each question it raises, and
 * compares the questions and the requests that write with the expected lists. Both lists are
 * compared in order.
 */
import { act, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { configInitialized } from '#contract/actions/config.ts';
import type { Config } from '#contract/config.ts';
import type { RobotRun, StoredLabwareOffset } from '#contract/robot-api/runs.ts';
import { updateCameraUsageSettings, updateRunSetupStepsComplete } from '#core/store/protocol-runs-slice.ts';
import { translate } from '#renderer/localization/translate.ts';
import {
  analysis,
  offset,
  point,
  RUN,
  startCheck,
} from '#renderer/run-setup/position-check/check-fixture.ts';
import { useStartRun } from '#renderer/runs/header/useStartRun.ts';
import { createFakeRobot, renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import { getStartHindrance, type StartConditions } from './start-gate.ts';

/**
 * The state in which nothing stands in the way; each row of the table below overrides only what it
 * is about.
 */
const READY: StartConditions = {
  isDoorOpen: false,
  moduleDoorLocation: null,
  isReady: true,
  isCameraOk: true,
};

// Some rows break two conditions at once to pin down which one wins. An open door comes before
// missing setup, and the camera text replaces the general one when the run isn't ready.
test.each<[string, Partial<StartConditions>, string | null]>([
  ['all is well', {}, null],
  [
    'the door is open, whatever else is missing',
    { isDoorOpen: true, isReady: false },
    'Close the robot door',
  ],
  ['a stacker is open', { isDoorOpen: true, moduleDoorLocation: 'B4' }, 'B4'],
  [
    'a stacker without a place is open',
    { isDoorOpen: true, moduleDoorLocation: 'moduleLocationNotConfigured' },
    'A stacker door is open',
  ],
  ['something is missing', { isReady: false }, 'Complete setup'],
  ['the camera is off', { isReady: false, isCameraOk: false }, 'Enable the camera'],
])('the start button answers when %s', (_name, conditions, text) => {
  // Expected texts are compared as parts, so a row can name just the slot, such as B4, and leave
  // the rest of the sentence open.
  const hindrance = getStartHindrance({ ...READY, ...conditions }, translate);
  if (text === null) expect(hindrance).toBeNull();
  else expect(hindrance).toContain(text);
});

/**
 * One scenario; what a row leaves out falls back to the defaults at the top of the test, such as
 * unconfirmed labware and no questions.
 */
interface Start {
  run?: Partial<RobotRun>;
  confirmed?: boolean;
  /**
   * Both values put a heater-shaker into the analysis. Only 'known' also marks it as attached in
   * the config, and the attachment question is then not expected.
   */
  shaker?: 'new' | 'known';
  offsets?: StoredLabwareOffset[];
  /**
   * In the order in which the hook should ask them.
   */
  questions?: string[];
  /**
   * The requests other than GET, in the order in which the robot should receive them.
   */
  writes?: string[];
}

const CAMERA = `POST /runs/${RUN}/camera/settings`;
const OFFSET = `POST /runs/${RUN}/labware_offsets`;
const PLAY = `POST /runs/${RUN}/actions`;
/**
 * The order matters: both offsets and the camera settings must have been sent before the run is
 * told to play.
 */
const ALL = [OFFSET, OFFSET, CAMERA, PLAY];

// The last rows cover what is skipped. A run with camera settings of its own gets no camera
// request, missing offsets stop the start before anything is written, and a paused run gets the
// play action alone, without questions.
test.each<[string, Start]>([
  ['all confirmed', { confirmed: true, writes: ALL }],
  ['labware not confirmed', { questions: ['missing-steps'], writes: ALL }],
  ['a heater-shaker besides', { shaker: 'new', questions: ['missing-steps', 'attachment'], writes: ALL }],
  ['a heater-shaker that always sits firmly', { confirmed: true, shaker: 'known', writes: ALL }],
  [
    'camera settings of its own',
    {
      run: { cameraSettings: {} as RobotRun['cameraSettings'] },
      confirmed: true,
      writes: [OFFSET, OFFSET, PLAY],
    },
  ],
  ['labware without an offset', { confirmed: true, offsets: [], writes: [] }],
  ['a run that has begun', { run: { status: 'paused' }, shaker: 'new', writes: [PLAY] }],
])('a run starts with its offsets and camera choices: %s', async (_name, start) => {
  const { confirmed = false, shaker, questions = [], writes } = start;
  // A default applies only to undefined, so the row with an empty list really runs without
  // offsets, while rows that don't mention them get one default offset.
  const { offsets = [offset('default', 'anyLocation', point(1))] } = start;
  // The overrides are spread last, so a row can replace the idle status or add camera settings.
  const run = { id: RUN, status: 'idle', current: true, protocolId: 'p', ...start.run } as RobotRun;
  const modules = shaker ? [{ id: 'hs', model: 'heaterShakerModuleV1', location: { slotName: 'D1' } }] : [];
  // Keys are method and path, the same form in which the recorded calls are compared below.
  const robot = createFakeRobot({
    [`GET /runs/${RUN}`]: { data: run },
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: false } },
    'GET /protocols/p': { data: { id: 'p', analysisSummaries: [{ id: 'a', status: 'completed' }] } },
    'GET /protocols/p/analyses/a/asDocument': { ...analysis, modules },
    'GET /camera': { cameraEnabled: true, liveStreamEnabled: false, errorRecoveryCameraEnabled: true },
    [CAMERA]: {},
    [OFFSET]: { data: {} },
    [PLAY]: { data: {} },
  });
  const { store } = startCheck(offsets);
  const config = {
    analytics: { optedIn: false },
    language: {},
    update: {},
    modules: { heaterShaker: { isAttached: shaker === 'known' } },
  };
  // The store is filled before the hook is rendered, so its first render already sees the config,
  // the confirmation and the camera choice.
  store.dispatch(configInitialized(config as unknown as Config));
  store.dispatch(updateRunSetupStepsComplete(RUN, { labware_liquids_setup_step: confirmed }));
  store.dispatch(
    updateCameraUsageSettings({
      runId: RUN,
      cameraEnabled: true,
      liveStreamEnabled: false,
      recoveryEnabled: true,
    }),
  );
  const { result } = renderHookWithRobot(() => useStartRun(run, 'otto', [], true), { robot, store });
  // These waits show only that the requests went out. The short pause after them lets the answers
  // reach the hook, within act so that React applies the updates.
  await waitFor(() => expect(robot.calls()).toContain('GET /protocols/p/analyses/a/asDocument'));
  await waitFor(() => expect(robot.calls()).toContain('GET /camera'));
  await act(() => new Promise(resolve => setTimeout(resolve, 20)));

  // Start is pressed twice in a row. As the writes are compared exactly, a second round of
  // requests would fail the test.
  act(() => result.current.start());
  act(() => result.current.start());
  const asked: string[] = [];
  // Confirming may bring up the next question, so the loop goes on until none is left. Each
  // confirmation runs in act, so that the result is up to date when it is read again.
  while (result.current.question !== null) {
    asked.push(result.current.question);
    act(() => result.current.confirm());
  }
  // The writes are compared only once the start has finished; sooner, the list could still be
  // growing.
  await waitFor(() => expect(result.current.isStarting).toBe(false));
  expect(asked).toEqual(questions);
  expect(robot.calls().filter(call => !call.startsWith('GET'))).toEqual(writes);
});
