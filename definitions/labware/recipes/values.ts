import type { ConicalSection, CuboidalSection, SphericalSection } from '#definitions/labware/types.ts';

/**
 * Marks values of our own choosing: no drawing gives them, so they follow from the labware's outline and
 * its inner shape. Everything else is the supplier's figure.
 */
export function open<T>(value: T): T {
  return value;
}

/** The grid of a standard plate with 96 wells, but for its place and its wells. */
export const GRID_OF_96 = { names: 'A1:H12', columnPitch: 9, rowPitch: 9 } as const;

/** The grid of a standard plate with 384 wells. */
export const GRID_OF_384 = { names: 'A1:P24', columnPitch: 4.5, rowPitch: 4.5 } as const;

/** A section between two circles; equal diameters make a cylinder. */
export function cone(
  topDiameter: number,
  bottomDiameter: number,
  topHeight: number,
  bottomHeight: number,
): ConicalSection {
  return { shape: 'conical', topDiameter, bottomDiameter, topHeight, bottomHeight };
}

/** A section between two rectangles, given as x and y; counts tell how many of it stand side by side. */
export function box(
  [topXDimension, topYDimension]: readonly [number, number],
  [bottomXDimension, bottomYDimension]: readonly [number, number],
  topHeight: number,
  bottomHeight: number,
  counts: Pick<CuboidalSection, 'xCount' | 'yCount'> = {},
): CuboidalSection {
  return {
    shape: 'cuboidal',
    topXDimension,
    topYDimension,
    bottomXDimension,
    bottomYDimension,
    topHeight,
    bottomHeight,
    ...counts,
  };
}

/** A square section with upright walls. */
export function squareShaft(side: number, topHeight: number, bottomHeight: number): CuboidalSection {
  return box([side, side], [side, side], topHeight, bottomHeight);
}

/** The round bottom of a well, a part of a sphere. */
export function roundBottom(radiusOfCurvature: number, topHeight: number): SphericalSection {
  return { shape: 'spherical', radiusOfCurvature, topHeight, bottomHeight: 0 };
}
