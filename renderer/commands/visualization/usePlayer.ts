import { useCallback, useEffect, useMemo, useState } from 'react';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import type { SetSelectedCommand } from '../timeline/timeline-context.ts';
import { isUserVisibleCommand } from '../timeline/timeline-rows.ts';

const DEFAULT_MILLISECONDS_PER_STEP = 1000;

export interface Player {
  steps: readonly RunTimeCommand[];
  /** Among the steps; -1 while there are none. */
  currentStepIndex: number;
  /** The current step, or the first command of a protocol without steps. */
  command: RunTimeCommand | undefined;
  setSelectedCommand: SetSelectedCommand;
  isPlaying: boolean;
  setIsPlaying: (isPlaying: boolean) => void;
  milliSecondsPerFrame: number;
  setMilliSecondsPerFrame: (milliSeconds: number) => void;
}

/**
 * Which step is shown, and playing from one to the next, over and over. The place is kept as a number: the same
 * protocol's analysis on a robot gives its commands other ids.
 */
export function usePlayer(commands: readonly RunTimeCommand[]): Player {
  const steps = useMemo(() => commands.filter(isUserVisibleCommand), [commands]);
  const positions = useMemo(() => new Map(steps.map(({ id }, position) => [id, position])), [steps]);
  const [position, setPosition] = useState(0);
  const [isPlaying, setIsPlaying] = useState(false);
  const [milliSecondsPerFrame, setMilliSecondsPerFrame] = useState(DEFAULT_MILLISECONDS_PER_STEP);
  const currentStepIndex = Math.min(position, steps.length - 1);

  const setSelectedCommand: SetSelectedCommand = useCallback(
    next =>
      setPosition(previous => {
        const id = typeof next === 'function' ? next(steps[previous]?.id ?? null) : next;
        return positions.get(id ?? '') ?? previous;
      }),
    [steps, positions],
  );

  const count = steps.length;
  useEffect(() => {
    if (!isPlaying || count === 0) return;
    const timer = setInterval(
      () => setPosition(previous => (previous + 1 < count ? previous + 1 : 0)),
      milliSecondsPerFrame,
    );
    return () => clearInterval(timer);
  }, [isPlaying, count, milliSecondsPerFrame]);

  return {
    steps,
    currentStepIndex,
    command: steps[currentStepIndex] ?? commands[0],
    setSelectedCommand,
    isPlaying,
    setIsPlaying,
    milliSecondsPerFrame,
    setMilliSecondsPerFrame,
  };
}
