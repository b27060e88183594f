import { COLORS } from '../styles/tokens.ts';

/*
 * Small pictures as texts, so that they can be the address of an image. They hold no words: lengths along the
 * axes of the labware are marked x, y and z, in every language.
 */

const WIDTH = 250;
const HEIGHT = 170;

const LINE = `stroke="${COLORS.black90}" stroke-width="1.5" stroke-linejoin="round"`;
const MEASURE = `stroke="${COLORS.blue50}" stroke-width="1.5"`;

export const WHITE: string = COLORS.white;
export const LIGHT: string = COLORS.grey20;
export const MEDIUM: string = COLORS.grey35;
export const LIQUID: string = COLORS.blue30;

export function toImageAddress(shapes: string[]): string {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${WIDTH} ${HEIGHT}" width="${WIDTH}" height="${HEIGHT}" font-family="sans-serif" font-size="14" font-weight="600">${shapes.join('')}</svg>`;
  return `data:image/svg+xml,${encodeURIComponent(svg)}`;
}

export function rectangle(
  x: number,
  y: number,
  width: number,
  height: number,
  fill = WHITE,
  radius = 0,
): string {
  return `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${fill}" ${LINE}/>`;
}

export function circle(x: number, y: number, radius: number, fill = WHITE): string {
  return `<circle cx="${x}" cy="${y}" r="${radius}" fill="${fill}" ${LINE}/>`;
}

export function path(d: string, fill = WHITE): string {
  return `<path d="${d}" fill="${fill}" ${LINE}/>`;
}

type Place = [x: number, y: number];

/** An arrow with two heads, from edge to edge, and the name of its axis beside it. */
export function measure([x1, y1]: Place, [x2, y2]: Place, axis = ''): string {
  const isAcross = y1 === y2;
  const head = ([x, y]: Place, direction: number) =>
    isAcross
      ? `M${x + 5 * direction} ${y - 4}L${x} ${y}l${5 * direction} 4`
      : `M${x - 4} ${y + 5 * direction}L${x} ${y}l4 ${5 * direction}`;
  const ends = isAcross ? `M${x1} ${y1 - 6}v12M${x2} ${y1 - 6}v12` : `M${x1 - 6} ${y1}h12M${x1 - 6} ${y2}h12`;
  const [textX, textY] = isAcross ? [x2 + 12, y1 + 4] : [x1 + 12, (y1 + y2) / 2 + 5];
  return [
    `<path d="M${x1} ${y1}L${x2} ${y2}${ends}${head([x1, y1], 1)}${head([x2, y2], -1)}" fill="none" ${MEASURE}/>`,
    `<text x="${textX}" y="${textY}" text-anchor="middle" fill="${COLORS.blue50}">${axis}</text>`,
  ].join('');
}

/** Leads from a shape to the arrow that measures it. */
export function guide([x1, y1]: Place, [x2, y2]: Place): string {
  return `<path d="M${x1} ${y1}L${x2} ${y2}" stroke="${COLORS.blue50}" stroke-dasharray="3 3"/>`;
}

/** The letter of a row or the number of a column. */
export function mark(x: number, y: number, text: string | number): string {
  return `<text x="${x}" y="${y + 5}" text-anchor="middle" fill="${COLORS.blue50}">${text}</text>`;
}

export function repeat(count: number, draw: (index: number) => string): string {
  return Array.from({ length: count }, (_, index) => draw(index)).join('');
}
