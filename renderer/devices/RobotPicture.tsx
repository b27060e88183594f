/*
 * Draws a small front view of a robot as inline SVG, choosing one of two drawings by robot type.
 * Each drawing paints its own body and window, then places the shared gantry and deck at the
 * height that suits its window. The caller sizes the picture through `className`, as the SVG sets
 * only a `viewBox`.
 */
import type { ReactElement } from 'react';
import { DETAIL } from '#components/space/shapes.ts';
import { COLORS } from '#components/styles/tokens.ts';
import { QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

/**
 * `as const` keeps `'round'` a literal type, which the SVG prop demands; a plain string wouldn't
 * type-check.
 */
const OUTLINE = { stroke: COLORS.black90, strokeWidth: 2, strokeLinejoin: 'round' } as const;

export interface RobotPictureProps {
  robotType: RobotType;
  className?: string;
}

/** A robot from the front. */
export function RobotPicture({ robotType, className }: RobotPictureProps): ReactElement {
  const { t } = useTranslation('shared');
  // Any type but this one gets the VA-2 drawing and label.
  const isZevo = robotType === QM3_ROBOT_TYPE;
  return (
    <svg
      viewBox="0 0 128 114"
      className={className}
      role="img"
      aria-label={t('robot_picture', { model: isZevo ? 'Zevo' : 'VA-2' })}
    >
      {isZevo ? <Zevo /> : <VA2 />}
    </svg>
  );
}

/** Closed all around, with a display beside the door. */
function Zevo(): ReactElement {
  // SVG paints in source order: the window must come before the gantry and deck, or its fill would
  // cover them.
  return (
    <>
      <path d="M18 108v4h14v-4M96 108v4h14v-4" fill={COLORS.grey50} {...OUTLINE} />
      <rect x={6} y={3} width={116} height={105} rx={7} fill={COLORS.grey10} {...OUTLINE} />
      <rect x={14} y={20} width={100} height={64} rx={3} fill={COLORS.blue10} {...OUTLINE} />
      <Gantry y={26} />
      <Deck y={70} />
      <path d="M14 12h28" {...DETAIL} strokeWidth={3} strokeLinecap="round" />
      <rect x={82} y={89} width={32} height={14} rx={2} fill={COLORS.black80} {...OUTLINE} />
      <path d="M87 96h14" stroke={COLORS.blue40} strokeWidth={3} strokeLinecap="round" />
    </>
  );
}

/** A low frame with a window, and one button with a light. */
function VA2(): ReactElement {
  return (
    <>
      <path d="M12 104v6h12v-6M104 104v6h12v-6" fill={COLORS.grey50} {...OUTLINE} />
      <path d="M16 8h96l10 14v82H6V22Z" fill={COLORS.grey30} {...OUTLINE} />
      <rect x={16} y={26} width={96} height={64} fill={COLORS.white} {...OUTLINE} />
      <Gantry y={32} />
      <Deck y={76} />
      <circle cx={64} cy={97} r={3.5} fill={COLORS.blue50} {...OUTLINE} />
    </>
  );
}

/**
 * Drawn from its own zero and moved down by `y`. Its lowest point is 34, so 26 in the Zevo puts it
 * at 60, ten above the deck at 70.
 */
function Gantry({ y }: { y: number }): ReactElement {
  return (
    <g transform={`translate(0 ${y})`}>
      <rect x={20} y={0} width={88} height={6} rx={1} fill={COLORS.grey35} {...DETAIL} />
      <path
        d="M50 3h12v18l-4 5v8h-4v-8l-4-5zM66 3h12v18l-4 5v8h-4v-8l-4-5z"
        fill={COLORS.grey20}
        {...OUTLINE}
      />
    </g>
  );
}

/**
 * Fill and stroke sit on the group, and the path inherits them.
 */
function Deck({ y }: { y: number }): ReactElement {
  return (
    <g transform={`translate(0 ${y})`} fill={COLORS.blue30} {...DETAIL}>
      <path d="M22 0h24v10H22zM52 0h24v10H52zM82 0h24v10H82z" />
    </g>
  );
}
