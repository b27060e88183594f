import type { LegacyLabwareOffset } from '#contract/robot-api/runs.ts';
import { getLatestOffsetForLabwareAtLocation } from '#core/helpers/labware-offsets.ts';
import { addPoints, ORIGIN_POINT, type Point, subtractPoints } from '#definitions/geometry/point.ts';
import type { LegacyPlacedLabware } from './legacy-lpc-steps.ts';

type Place = Pick<LegacyPlacedLabware, 'definitionUri' | 'location'>;

export function getOffsetVector(
  offsets: readonly LegacyLabwareOffset[],
  { definitionUri, location }: Place,
): Point {
  return getLatestOffsetForLabwareAtLocation(offsets, definitionUri, location)?.vector ?? ORIGIN_POINT;
}

/** `atLaunch` has moved the initial position already, so what was jogged from there comes on top of it. */
export function getMeasuredVector(atLaunch: Point, initial: Point, final: Point): Point {
  const { x, y, z } = addPoints(atLaunch, subtractPoints(final, initial));
  return { x: dropNoise(x), y: dropNoise(y), z: dropNoise(z) };
}

/** 0.30000000000000004 is 0.3. A millionth of a millimetre is far below what any robot can do. */
function dropNoise(distance: number): number {
  return Math.round(distance * 1e6) / 1e6 + 0;
}
