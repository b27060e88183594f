import { useEffect, useRef } from 'react';
import { isWithin, NOW_OR_NEVER } from '#core/api/request.ts';
import { useLatest } from '#core/data/useLatest.ts';

/** Behind the one that the robot is doing. */
const MAX_QUEUED_JOGS = 3;

/**
 * Fingers are faster than the robot. One jog is under way at a time and few wait for it, so that the pipette soon
 * stands still when the user stops; what comes beyond them is dropped. A jog that fails holds up no other.
 *
 * `isLate`: its turn comes so long after the press, as the robot was silent, that it must not move the pipette any more.
 */
export function useJogQueue<Jog>(run: (jog: Jog, isLate: boolean) => Promise<unknown>): {
  add: (jog: Jog) => void;
  clear: () => void;
  /** Resolves when none is under way or waiting. */
  whenDone: () => Promise<void>;
} {
  const latestRun = useLatest(run);
  const waiting = useRef<{ jog: Jog; pressedAt: number }[]>([]);
  const isBusy = useRef(false);
  const lastWork = useRef(Promise.resolve());

  // Nothing moves any more that the user no longer sees.
  useEffect(
    () => () => {
      waiting.current = [];
    },
    [],
  );

  function clear(): void {
    waiting.current = [];
  }

  async function work(): Promise<void> {
    isBusy.current = true;
    while (waiting.current.length > 0) {
      const { jog, pressedAt } = waiting.current.shift()!;
      await latestRun.current(jog, !isWithin(NOW_OR_NEVER.timeout, pressedAt)).catch(() => {});
    }
    isBusy.current = false;
  }

  function add(jog: Jog): void {
    if (waiting.current.length === MAX_QUEUED_JOGS) return;
    waiting.current.push({ jog, pressedAt: Date.now() });
    if (!isBusy.current) lastWork.current = work();
  }
  return { add, clear, whenDone: () => lastWork.current };
}
