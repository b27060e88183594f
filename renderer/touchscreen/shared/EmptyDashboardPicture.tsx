/*
 * Draws three overlapping sheets of paper over a flat shadow as an inline SVG, with the label as
 * its accessible name.
 */
import type { ReactElement } from 'react';
import { COLORS } from '#components/styles/tokens.ts';

/**
 * Spans 90 by 114 units from its own origin, so rotate(… 45 57) turns a sheet about its centre.
 * The front sheet's fold starts at 163, which is 97 + 66, where the cut corner begins.
 */
const SHEET = 'M0 8a8 8 0 0 1 8-8h58l24 24v82a8 8 0 0 1-8 8H8a8 8 0 0 1-8-8z';
const LINE = { stroke: COLORS.grey40, strokeWidth: 5, strokeLinecap: 'round' } as const;

/** Sheets without a word on them, for a page that has nothing to list yet. */
export function EmptyDashboardPicture({ label }: { label: string }): ReactElement {
  return (
    <svg viewBox="0 0 284 166" width={284} height={166} role="img" aria-label={label}>
      <ellipse cx={142} cy={152} rx={118} ry={9} fill={COLORS.grey35} />
      <g stroke={COLORS.grey50} strokeWidth={3} strokeLinejoin="round">
        <path d={SHEET} transform="translate(34 40) rotate(-9 45 57)" fill={COLORS.grey20} />
        <path d={SHEET} transform="translate(160 40) rotate(9 45 57)" fill={COLORS.grey20} />
        <path d={SHEET} transform="translate(97 22)" fill={COLORS.white} />
        <path d="M163 22v24h24" fill={COLORS.grey20} />
      </g>
      <path d="M113 62h36M113 78h58M113 94h58M113 110h40" {...LINE} />
    </svg>
  );
}
