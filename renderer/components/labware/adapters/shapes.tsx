import type { ReactElement } from 'react';
import { COLORS } from '../../styles/tokens.ts';

/** The footprint of the labware that is drawn. */
export interface LidDimensions {
  xDimension: number;
  yDimension: number;
}

export interface AdapterPictureProps {
  lidDimensions?: LidDimensions;
}

const OUTLINE = { stroke: COLORS.black90, strokeWidth: 1 } as const;
/** Edges within an outline. */
const DETAIL = { stroke: COLORS.grey50, strokeWidth: 0.6 } as const;

export const METAL = COLORS.grey20;
export const SHADE = COLORS.grey30;

interface PlateProps extends LidDimensions {
  /** How far the plate's edge lies within the footprint. */
  inset?: number;
  insetY?: number;
  radius?: number;
  fill?: string;
  isOutline?: boolean;
}

export function Plate({
  xDimension,
  yDimension,
  inset = 0.5,
  insetY = inset,
  radius = 4,
  fill = COLORS.white,
  isOutline = false,
}: PlateProps): ReactElement {
  return (
    <rect
      x={inset}
      y={insetY}
      width={xDimension - 2 * inset}
      height={yDimension - 2 * insetY}
      rx={radius}
      fill={fill}
      {...(isOutline ? OUTLINE : DETAIL)}
    />
  );
}

/** Rows and columns of holes, pins or pads around the middle. */
export function Grid({
  xDimension,
  yDimension,
  columns = 12,
  rows = 8,
  pitch = 9,
  size,
  isRound = false,
  fill,
}: LidDimensions & {
  columns?: number;
  rows?: number;
  pitch?: number;
  size: number;
  isRound?: boolean;
  fill: string;
}): ReactElement {
  const left = xDimension / 2 - ((columns - 1) * pitch) / 2;
  const front = yDimension / 2 - ((rows - 1) * pitch) / 2;
  const path = Array.from({ length: columns * rows }, (_, index) => {
    const x = left + (index % columns) * pitch;
    const y = front + Math.floor(index / columns) * pitch;
    return isRound
      ? `M${x - size / 2} ${y}a${size / 2} ${size / 2} 0 1 0 ${size} 0a${size / 2} ${size / 2} 0 1 0 ${-size} 0`
      : `M${x - size / 2} ${y - size / 2}h${size}v${size}h${-size}z`;
  }).join('');
  return <path d={path} fill={fill} {...DETAIL} />;
}

/** One in each corner, this far from the edges. */
export function CornerScrews({
  xDimension,
  yDimension,
  distance,
  radius = 2,
}: LidDimensions & { distance: number; radius?: number }): ReactElement {
  return (
    <>
      {[distance, xDimension - distance].flatMap(x =>
        [distance, yDimension - distance].map(y => (
          <circle key={`${x} ${y}`} cx={x} cy={y} r={radius} fill={SHADE} {...DETAIL} />
        )),
      )}
    </>
  );
}

/** A plate with a window in it. */
export function Frame({
  xDimension,
  yDimension,
  borderX,
  borderY = borderX,
  fill = COLORS.white,
}: LidDimensions & { borderX: number; borderY?: number; fill?: string }): ReactElement {
  const outer = drawRoundedRectangle(0.5, 0.5, xDimension - 1, yDimension - 1, 5);
  const inner = drawRoundedRectangle(borderX, borderY, xDimension - 2 * borderX, yDimension - 2 * borderY, 3);
  return <path d={outer + inner} fill={fill} fillRule="evenodd" {...OUTLINE} />;
}

export function drawRoundedRectangle(
  x: number,
  y: number,
  width: number,
  height: number,
  radius: number,
): string {
  const corner = (toX: number, toY: number) => `a${radius} ${radius} 0 0 1 ${toX * radius} ${toY * radius}`;
  return [
    `M${x + radius} ${y}`,
    `h${width - 2 * radius}${corner(1, 1)}`,
    `v${height - 2 * radius}${corner(-1, 1)}`,
    `h${-(width - 2 * radius)}${corner(-1, -1)}`,
    `v${-(height - 2 * radius)}${corner(1, -1)}z`,
  ].join('');
}
