/*
 * Reads a value off a line drawn from point to point, after settling empty, single-point and
 * out-of-range input.
 */
import { warn } from '#definitions/log.ts';

/** Outside the points' range the nearest point goes on unless a value for that side is given. */
export function linearInterpolate(
  x: number,
  points: readonly (readonly [x: number, y: number])[],
  valueBelow: number | null = null,
  valueAbove: number | null = null,
): number | null {
  const sorted = points.toSorted(([first], [second]) => first - second);
  const [first, last] = [sorted[0], sorted.at(-1)];
  if (!first || !last) return null;
  // A single point holds for every x, even when values for the sides are given.
  if (sorted.length === 1) return first[1];
  if (x < first[0]) return valueBelow ?? first[1];
  if (x > last[0]) return valueAbove ?? last[1];
  const next = sorted.findIndex(([start], index) => index > 0 && sorted[index - 1]![0] <= x && x <= start);
  // NaN ends up here, since it fails every comparison above.
  if (next === -1) {
    warn('Unable to interpolate');
    return null;
  }
  const [[x1, y1], [x2, y2]] = [sorted[next - 1]!, sorted[next]!];
  // Two points at the same x would make the slope divide by zero.
  if (x1 === x2) return y1;
  const slope = (y2 - y1) / (x2 - x1);
  return slope * x + (y1 - slope * x1);
}
