import type { Subsystem } from '#contract/robot-api/hardware.ts';

/** One instrument after the other is brought up to date. */
export interface FirmwareQueue {
  /** Each instrument once, also those whose turn is over. */
  subsystems: readonly Subsystem[];
  /** Whose turn it is. */
  index: number;
  isShown: boolean;
  /** Their update failed. They are left alone until they have been fine, or away. */
  failed: readonly Subsystem[];
}

export const EMPTY_QUEUE: FirmwareQueue = { subsystems: [], index: 0, isShown: false, failed: [] };

export interface FirmwareSituation {
  /** Instruments with firmware that the robot can't work with. */
  outdated: readonly Subsystem[];
  /** An update that this screen has started is under way. */
  isUpdating: boolean;
  /** Nothing else has to be done first. */
  isRobotFree: boolean;
}

/** The queue as the situation wants it; the same object when nothing changes. */
export function updateQueue(queue: FirmwareQueue, situation: FirmwareSituation): FirmwareQueue {
  const { outdated, isUpdating, isRobotFree } = situation;
  const stillFailed = queue.failed.filter(subsystem => outdated.includes(subsystem));
  const failed = stillFailed.length === queue.failed.length ? queue.failed : stillFailed;
  const added = outdated.filter(
    subsystem => !queue.subsystems.includes(subsystem) && !failed.includes(subsystem),
  );
  const subsystems = added.length === 0 ? queue.subsystems : [...queue.subsystems, ...added];

  if (outdated.length === 0 && !isUpdating && subsystems.length > 0) return EMPTY_QUEUE;
  const isShown = queue.isShown || (isRobotFree && subsystems[queue.index] !== undefined);
  const isSame = failed === queue.failed && subsystems === queue.subsystems && isShown === queue.isShown;
  return isSame ? queue : { ...queue, failed, subsystems, isShown };
}

export function isLastInQueue({ subsystems, index }: FirmwareQueue): boolean {
  return index + 1 >= subsystems.length;
}

/** The next one's turn. */
export function moveOn(queue: FirmwareQueue, hasFailed: boolean): FirmwareQueue {
  const subsystem = queue.subsystems[queue.index];
  const failed = hasFailed && subsystem ? [...queue.failed, subsystem] : queue.failed;
  return isLastInQueue(queue) ? { ...EMPTY_QUEUE, failed } : { ...queue, index: queue.index + 1, failed };
}
