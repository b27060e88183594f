import type { ReactElement } from 'react';
import {
  DETAIL,
  drawCircle,
  drawGrid,
  drawRectangle,
  OUTLINE,
  type Rectangle,
  type ShapeGrid,
} from '../../space/shapes.ts';
import { COLORS } from '../../styles/tokens.ts';

/** The footprint of the labware that is drawn. */
export interface LidDimensions {
  xDimension: number;
  yDimension: number;
}

export interface AdapterPictureProps {
  lidDimensions?: LidDimensions;
}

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
  inset = 0.5,
  insetY = inset,
  radius = 4,
  fill = COLORS.white,
  isOutline = false,
  ...footprint
}: PlateProps): ReactElement {
  const edge = isOutline ? OUTLINE : DETAIL;
  return <rect {...shrink(footprint, inset, insetY)} rx={radius} fill={fill} {...edge} />;
}

/** Rows and columns of holes, pins or pads around the middle. */
export function Grid({
  xDimension,
  yDimension,
  fill,
  ...grid
}: LidDimensions & Omit<ShapeGrid, 'centerX' | 'centerY'> & { fill: string }): ReactElement {
  const path = drawGrid({ centerX: xDimension / 2, centerY: yDimension / 2, ...grid });
  return <path d={path} fill={fill} {...DETAIL} />;
}

/** One in each corner, this far from the edges. */
export function CornerScrews({
  xDimension,
  yDimension,
  distance,
  radius = 2,
}: LidDimensions & { distance: number; radius?: number }): ReactElement {
  const path = [distance, xDimension - distance].flatMap(x =>
    [distance, yDimension - distance].map(y => drawCircle(x, y, radius)),
  );
  return <path d={path.join('')} fill={SHADE} {...DETAIL} />;
}

/** A plate with a window in it. */
export function Frame({ border, ...footprint }: LidDimensions & { border: number }): ReactElement {
  const path = drawRectangle(shrink(footprint, 0.5), 5) + drawRectangle(shrink(footprint, border), 3);
  return <path d={path} fill={METAL} fillRule="evenodd" {...OUTLINE} />;
}

function shrink({ xDimension, yDimension }: LidDimensions, inset: number, insetY = inset): Rectangle {
  return { x: inset, y: insetY, width: xDimension - 2 * inset, height: yDimension - 2 * insetY };
}
