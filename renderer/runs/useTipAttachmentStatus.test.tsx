/*
 * Checks the tip status hook against a fake robot whose three answers (instruments, current state,
 * latest command) are set per test. The table covers when a pipette counts as holding tips: by the
 * robot's own word, or by a last command that leaves it in doubt. The other tests follow the
 * hook's state through freeing pipettes in turn and through a failed request.
 */
import { act } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { createFakeRobot, renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import { useTipAttachmentStatus } from './useTipAttachmentStatus.ts';

/**
 * The ids tie the tip states to mounts: the robot reports tips under a and b, and the hook finds
 * left and right here.
 */
const runRecord = {
  pipettes: [
    { id: 'a', mount: 'left' },
    { id: 'b', mount: 'right' },
  ],
} as RobotRun;

/**
 * The instruments come right mount first, while the expected mounts come left first: the order
 * follows the tip states, not the instruments. The gripper has to be passed over.
 */
function openStatus(lastCommand: object, tips: [left: boolean, right: boolean]) {
  const pipette = { ok: true, instrumentType: 'pipette', instrumentModel: 'p1000_single_v3.4' };
  const robot = createFakeRobot({
    'GET /instruments': {
      data: [
        { ...pipette, mount: 'right' },
        { ...pipette, mount: 'left' },
        { ok: true, instrumentType: 'gripper', mount: 'extension' },
      ],
    },
    'GET /runs/1/currentState': { data: { tipStates: { a: { hasTip: tips[0] }, b: { hasTip: tips[1] } } } },
    'GET /runs/1/commands': { data: [lastCommand] },
  });
  const { result } = renderHookWithRobot(() => useTipAttachmentStatus({ runId: '1', runRecord }), { robot });
  return { robot, status: () => result.current };
}

// A last command without a pipetteId counts for both pipettes, hence left and right in the second
// and fourth rows. With pipetteId b only the right one is in doubt.
test.each([
  ['as the robot tells', { commandType: 'home' }, [false, true], ['right']],
  ['while tips are picked up', { commandType: 'pickUpTip' }, [false, false], ['left', 'right']],
  [
    'on the pipette that picked them up',
    { commandType: 'pickUpTip', params: { pipetteId: 'b' } },
    [false, false],
    ['right'],
  ],
  [
    'after the robot has missed tips',
    { commandType: 'aspirate', error: { errorType: 'tipPhysicallyMissing' } },
    [false, false],
    ['left', 'right'],
  ],
] as const)('tips are left %s', async (_name, lastCommand, [left, right], mounts) => {
  const { status } = openStatus(lastCommand, [left, right]);
  const found = await act(() => status().determineTipStatus());
  expect(found.map(({ mount }) => mount)).toEqual(mounts);
});

test('pipettes are freed one after another', async () => {
  const { status } = openStatus({ commandType: 'home' }, [true, true]);
  await act(() => status().determineTipStatus());
  const onEmpty = vi.fn();
  const onRemaining = vi.fn();

  // `status()` is read anew for each call, because the hook's functions close over the list of the
  // render they came from.
  const next = await act(() => status().setTipStatusResolved(onEmpty, onRemaining));
  expect([next?.mount, onEmpty.mock.calls.length, onRemaining.mock.calls.length]).toEqual(['right', 0, 1]);

  const last = await act(() => status().setTipStatusResolved(onEmpty, onRemaining));
  expect([last, onEmpty.mock.calls.length, onRemaining.mock.calls.length]).toEqual([null, 1, 1]);
  expect(status()).toMatchObject({ areTipsAttached: false, initialPipettesWithTipsCount: 2 });
});

test('a robot that does not answer has no tips', async () => {
  const { robot, status } = openStatus({ commandType: 'home' }, [true, true]);
  robot.answers = {};
  const logged = vi.spyOn(console, 'error').mockImplementation(() => undefined);
  // The failure is caught in the hook, so the promise resolves with an empty list, and the count
  // goes from null to 0.
  expect(await act(() => status().determineTipStatus())).toEqual([]);
  expect(status().initialPipettesWithTipsCount).toBe(0);
  expect(logged).toHaveBeenCalledOnce();
});
