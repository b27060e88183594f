/*
 * Presses a run's play button against a fake robot and checks two things: how the promise settles,
 * and whether the action request went out. `playRun` reads the run and its latest command before
 * it sends anything, so the answers given for those two reads decide each case. A refusal counts
 * only if the play request is also missing from the recorded calls.
 */
import { expect, test } from 'vitest';
import { createFakeRobot } from '#renderer/testing/fake-robot.tsx';
import { noAnswerError } from '../api/request-error.ts';
import { playRun, sendRunAction } from './run-presses.ts';

const PLAY = 'POST /runs/run/actions';
const MANUAL_STEP = { id: 'manual', commandType: 'waitForResume', params: {} };
const PIPETTING = { id: 'pipetting', commandType: 'aspirate', params: {} };

// Columns: name, `seenAt`, commands, whether the run moves, and a status that is 'idle' when left
// out. With 'before' as the place seen and 'manual' as the latest command of a paused run, the ids
// differ and nothing is sent.
test.each([
  ['idle', null, [], true],
  ['a run that somebody else has started', null, [MANUAL_STEP], false, 'paused'],
  ['a pause that the user made', undefined, [PIPETTING], true, 'paused'],
  ['a manual step that the user has not seen', undefined, [MANUAL_STEP], false, 'paused'],
  ['the manual step that the user has confirmed', 'manual', [MANUAL_STEP], true, 'paused'],
  ['the step after the confirmed one', 'before', [MANUAL_STEP], false, 'paused'],
  ['a run that goes on already', undefined, [PIPETTING], false, 'running'],
  ['an error that is being recovered', undefined, [MANUAL_STEP], true, 'awaiting-recovery-paused'],
])(
  'a press moves a run only from where the user saw it: %s',
  async (_name, seenAt, commands, moves, status = 'idle') => {
    const robot = createFakeRobot({
      'GET /runs/run': { data: { status } },
      'GET /runs/run/commands': { data: commands },
      [PLAY]: {},
    });
    const outcome = playRun(robot.host, { runId: 'run', seenAt }, '').then(
      () => 'moved',
      (error: Error) => error.name,
    );
    expect(await outcome).toBe(moves ? 'moved' : 'RunHasMovedOnError');
    expect(robot.calls().includes(PLAY)).toBe(moves);
  },
);

test("a run whose place another one has taken doesn't move the robot", async () => {
  const robot = createFakeRobot({
    'GET /runs/run': { data: { status: 'idle', current: false } },
    'GET /runs/run/commands': { data: [] },
    [PLAY]: {},
  });
  // An idle run without commands would pass the check of its place, so `current: false` alone
  // stops this one.
  await expect(playRun(robot.host, 'run', '')).rejects.toThrow('Robot is busy');
  expect(robot.calls()).not.toContain(PLAY);
});

test('a silent robot is sent no start, which it would follow when it is back', async () => {
  const silence = () => Promise.reject(noAnswerError());
  const robot = createFakeRobot({
    'GET /runs/run': silence,
    'GET /runs/run/commands': silence,
    [PLAY]: silence,
  });
  await expect(playRun(robot.host, 'run', '')).rejects.toMatchObject({ wasSent: false });
  expect(robot.calls()).not.toContain(PLAY);
  // The default of 0 makes a request without a time limit fail here.
  expect(robot.requests.every(({ timeout = 0 }) => timeout > 0)).toBe(true);
  // A pause goes out without a read before it, so silence leaves open whether it arrived.
  await expect(sendRunAction(robot.host, 'run', 'pause', '')).rejects.toMatchObject({ wasSent: true });
});
