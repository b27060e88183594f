/*
 * Draws the stacker as a track over the slot with a tower to its right, from shapes shared with
 * the other modules.
 */
import type { ReactElement } from 'react';
import { DETAIL, drawCircle, OUTLINE } from '../space/shapes.ts';
import { COLORS } from '../styles/tokens.ts';
import { Seat, StatusLight } from './pictures.tsx';

/**
 * Shifts the finished drawing by -6 in y, so the numbers inside stay as they are: a seat at 7.8
 * lands at 1.8.
 */
export function ZevoStacker(): ReactElement {
  return (
    <g transform="translate(0, -6)">
      <UnadjustedSVG />
    </g>
  );
}

/** A track with a shuttle over the slot of column 4, and the tower with the stored labware beside the robot. */
function UnadjustedSVG(): ReactElement {
  // The tower follows the track because it overlaps the track's end, from 181 to 187. Its light is
  // transparent and so shows the white below.
  return (
    <>
      <rect x={1} y={1.5} width={186} height={98} rx={6} fill={COLORS.grey20} {...OUTLINE} />
      <path d="M8 12h172M8 89h172" {...DETAIL} strokeWidth={3} strokeLinecap="round" />
      <Seat x={18} y={7.8} fill={COLORS.grey10} />
      <rect x={181} y={0.5} width={159} height={100} rx={8} {...OUTLINE} />
      <Seat x={196.5} y={7.8} fill={COLORS.grey30} />
      <path
        d={[188.5, 332.5].flatMap(x => [14, 87].map(y => drawCircle(x, y, 3))).join('')}
        fill={COLORS.grey50}
        {...DETAIL}
      />
      <StatusLight x={330} y={36} width={4.5} height={29} color={COLORS.transparent} />
    </>
  );
}
