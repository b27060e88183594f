/*
 * Draws nozzles as SVG: a fixed dot with a ring that grows and fades without end, either one alone
 * or a column of eight.
 */
import type { ReactElement } from 'react';
import { COLORS } from '../styles/tokens.ts';

export const NOZZLE_PITCH = 9;
const NOZZLES_IN_COLUMN = 8;

/**
 * Shared by both animations of a ring, so that it is fully faded just as it reaches its widest
 * radius.
 */
const LOOP = { begin: '0s', dur: '1.1s', repeatCount: 'indefinite' } as const;

/** A point from which rings spread. */
export function EmanatingNozzle({ cx, cy }: { cx: number; cy: number }): ReactElement {
  return (
    <>
      <circle
        cx={cx}
        cy={cy}
        r={0.5}
        stroke={COLORS.blue50}
        fill={COLORS.blue50}
        data-testid="origin_circle"
      />
      <circle
        cx={cx}
        cy={cy}
        r={0.5}
        stroke={COLORS.blue50}
        strokeWidth="2px"
        fill="none"
        data-testid="emanating_circle"
      >
        <animate attributeName="r" from="5" to="15.25" {...LOOP} data-testid="radius_animation" />
        <animate attributeName="opacity" from="0.7" to="0" {...LOOP} data-testid="opacity_animation" />
      </circle>
    </>
  );
}

/**
 * Counts down the drawing from the first nozzle: an initialCy of 10 gives centres at 10, 19 and so
 * on to 73. These differ within a column, so they can serve as keys.
 */
export function EmanatingNozzleColumn({ cx, initialCy }: { cx: number; initialCy: number }): ReactElement[] {
  return Array.from({ length: NOZZLES_IN_COLUMN }, (_, nozzle) => {
    const cy = initialCy + nozzle * NOZZLE_PITCH;
    return <EmanatingNozzle key={cy} cx={cx} cy={cy} />;
  });
}
