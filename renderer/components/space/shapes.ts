import { COLORS } from '../styles/tokens.ts';

/*
 * What the pictures of labware, modules and the deck have in common: thin dark outlines, finer grey edges
 * within them, and paths for many equal shapes.
 */

export const OUTLINE = { stroke: COLORS.black90, strokeWidth: 1 } as const;
export const DETAIL = { stroke: COLORS.grey50, strokeWidth: 0.6 } as const;

export interface Rectangle {
  x: number;
  y: number;
  width: number;
  height: number;
}

export function drawRectangle({ x, y, width, height }: Rectangle, radius = 0): string {
  if (radius === 0) return `M${round(x)} ${round(y)}h${round(width)}v${round(height)}h${round(-width)}z`;
  const corner = (toX: number, toY: number) => `a${radius} ${radius} 0 0 1 ${toX * radius} ${toY * radius}`;
  const across = round(width - 2 * radius);
  const up = round(height - 2 * radius);
  return [
    `M${round(x + radius)} ${round(y)}`,
    `h${across}${corner(1, 1)}`,
    `v${up}${corner(-1, 1)}`,
    `h${-across}${corner(-1, -1)}`,
    `v${-up}${corner(1, -1)}z`,
  ].join('');
}

export function drawCircle(centerX: number, centerY: number, radius: number): string {
  const arc = `a${round(radius)} ${round(radius)} 0 1 0`;
  const diameter = round(2 * radius);
  return `M${round(centerX - radius)} ${round(centerY)}${arc} ${diameter} 0${arc} ${-diameter} 0`;
}

export interface ShapeGrid {
  centerX: number;
  centerY: number;
  columns?: number;
  rows?: number;
  pitch?: number;
  /** Width and height of each shape. */
  size: number;
  isRound?: boolean;
}

/** By default one shape for each well of a 96-well plate. */
export function drawGrid({
  centerX,
  centerY,
  columns = 12,
  rows = 8,
  pitch = 9,
  size,
  isRound = false,
}: ShapeGrid): string {
  const left = centerX - ((columns - 1) * pitch) / 2;
  const front = centerY - ((rows - 1) * pitch) / 2;
  return Array.from({ length: columns * rows }, (_, index) => {
    const x = left + (index % columns) * pitch;
    const y = front + Math.floor(index / columns) * pitch;
    return isRound
      ? drawCircle(x, y, size / 2)
      : drawRectangle({ x: x - size / 2, y: y - size / 2, width: size, height: size });
  }).join('');
}

function round(value: number): number {
  return Math.round(value * 1000) / 1000;
}
