/*
 * Shows a run's duration, counting up by this computer's clock until there is an end time, then
 * standing still. Each tick only stores the present time; the text is worked out anew on each
 * render.
 */
import { type ReactElement, useEffect, useState } from 'react';
import { StyledText, type StyledTextProps } from '#components/primitives/StyledText.tsx';
import type { RunStatus } from '#contract/robot-api/runs.ts';
import type { RunTimes } from '#core/data/run-status-hooks.ts';
import { formatRunDuration } from '#core/helpers/times.ts';

const TICK_MS = 500;
export const EMPTY_TIMESTAMP = '--:--:--';

export interface RunTimerProps extends Pick<RunTimes, 'startedAt' | 'stoppedAt' | 'completedAt'> {
  runStatus: RunStatus | null;
  desktopStyle?: StyledTextProps['desktopStyle'];
  oddStyle?: StyledTextProps['oddStyle'];
}

/** How long a run has taken so far, or in all. */
export function RunTimer({
  runStatus,
  startedAt,
  stoppedAt,
  completedAt,
  desktopStyle = 'bodyDefaultRegular',
  oddStyle,
}: RunTimerProps): ReactElement {
  // Once a stop has been requested, the display freezes at stoppedAt, even if the run has no
  // completion time yet.
  const end = (runStatus === 'stop-requested' && stoppedAt) || completedAt;
  const [now, setNow] = useState(() => Date.now());
  const isRunning = startedAt !== null && !end;
  useEffect(() => {
    if (!isRunning) return;
    // The stored time may date from long before the start, and the first tick is still half a
    // second away.
    setNow(Date.now());
    const timer = setInterval(() => setNow(Date.now()), TICK_MS);
    return () => clearInterval(timer);
  }, [isRunning]);

  // The robot's clock may run ahead of this computer's.
  const latest = startedAt === null ? now : Math.max(now, Date.parse(startedAt));
  return (
    <StyledText desktopStyle={desktopStyle} oddStyle={oddStyle}>
      {startedAt === null
        ? EMPTY_TIMESTAMP
        : formatRunDuration(startedAt, end || new Date(latest).toISOString())}
    </StyledText>
  );
}
