/*
 * Plays sequences of situations through the firmware queue without any UI, feeding each result
 * into the next step.
 */
import { expect, test } from 'vitest';
import {
  EMPTY_QUEUE,
  type FirmwareQueue,
  type FirmwareSituation,
  isLastInQueue,
  moveOn,
  updateQueue,
} from './firmware-queue.ts';

const free: FirmwareSituation = { outdated: [], isUpdating: false, isRobotFree: true };

/**
 * Applies each situation twice: the second time has to return the same object, since the takeover
 * sets state during render whenever it gets a different one.
 */
function see(queue: FirmwareQueue, situation: Partial<FirmwareSituation>): FirmwareQueue {
  const next = updateQueue(queue, { ...free, ...situation });
  expect(updateQueue(next, { ...free, ...situation })).toBe(next);
  return next;
}

test('two instruments take turns once the robot is free, and a failed one is left alone until it was away', () => {
  const waiting = see(EMPTY_QUEUE, { outdated: ['pipette_left', 'gripper'], isRobotFree: false });
  expect(waiting.isShown).toBe(false);
  const first = see(waiting, { outdated: ['pipette_left', 'gripper'] });
  expect(first).toMatchObject({ isShown: true, index: 0 });
  expect(isLastInQueue(first)).toBe(false);

  const second = see(moveOn(first, true), { outdated: ['pipette_left', 'gripper'] });
  expect(second.subsystems[second.index]).toBe('gripper');
  expect(isLastInQueue(second)).toBe(true);
  // The left pipette is still outdated, but its failure is remembered, so the queue stays hidden.
  const after = see(moveOn(second, false), { outdated: ['pipette_left'] });
  expect(after.isShown).toBe(false);
  // One look without outdated instruments clears the failure, and the pipette is queued again.
  expect(see(see(after, {}), { outdated: ['pipette_left'] }).isShown).toBe(true);
});

test('it goes away when somebody else has brought the instrument up to date, but not during an own update', () => {
  const shown = see(EMPTY_QUEUE, { outdated: ['gripper'] });
  expect(see(shown, { isUpdating: true }).isShown).toBe(true);
  expect(see(shown, {}).isShown).toBe(false);
});
