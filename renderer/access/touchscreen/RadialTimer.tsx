/*
 * Shows the seconds left as a number inside a ring. The two move separately: an interval renders
 * the number anew, while the ring measures the remaining time once and hands it to a CSS animation
 * as its duration. Another period gives the ring another key, so it is mounted afresh and measures
 * again.
 */
import { type CSSProperties, type ReactElement, useEffect, useState } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import styles from './RobotEncryptionKeyModal.module.css';

const RADIUS = 18;
const CIRCUMFERENCE = 2 * Math.PI * RADIUS;

export interface RadialTimerProps {
  /** Both in milliseconds since 1970. */
  from: number;
  until: number;
}

/** Counts down to a moment, in a ring that empties meanwhile. */
export function RadialTimer({ from, until }: RadialTimerProps): ReactElement {
  const [now, setNow] = useState(Date.now);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another moment counts down from now
  useEffect(() => {
    // The interval first fires after a second, so a changed moment would meanwhile be compared
    // with an old clock reading.
    setNow(Date.now());
    const timer = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(timer);
  }, [until]);

  return (
    <span className={styles.timer}>
      <Ring key={`${from}-${until}`} from={from} until={until} />
      <StyledText as="span" oddStyle="smallBodyTextSemiBold">
        {Math.max(0, Math.ceil((until - now) / 1000))}
      </StyledText>
    </span>
  );
}

function Ring({ from, until }: RadialTimerProps): ReactElement {
  const [remaining] = useState(() => Math.max(0, until - Date.now()));
  // With a period of 60000 ms and 45000 left this is 0.75, so a quarter of the circumference
  // starts hidden. A clock behind `from` is capped at a full ring, and an empty or reversed period
  // gives 0 without a division.
  const fraction = until > from ? Math.min(1, remaining / (until - from)) : 0;
  const look = {
    '--circumference': CIRCUMFERENCE,
    '--hidden-at-first': CIRCUMFERENCE * (1 - fraction),
    animationDuration: `${remaining}ms`,
  };
  return (
    <svg viewBox="0 0 40 40" className={styles.ring} aria-hidden="true">
      <circle cx="20" cy="20" r={RADIUS} className={styles.track} />
      <circle cx="20" cy="20" r={RADIUS} className={styles.progress} style={look as CSSProperties} />
    </svg>
  );
}
