/** A place or a distance in millimetres: x to the right, y to the back, z up. */
export interface Point {
  x: number;
  y: number;
  z: number;
}

export const ORIGIN_POINT: Point = { x: 0, y: 0, z: 0 };

export function addPoints(first: Point, ...others: Point[]): Point {
  return others.reduce((sum, { x, y, z }) => ({ x: sum.x + x, y: sum.y + y, z: sum.z + z }), first);
}

export function subtractPoints(first: Point, ...others: Point[]): Point {
  return others.reduce((rest, { x, y, z }) => ({ x: rest.x - x, y: rest.y - y, z: rest.z - z }), first);
}

/** Subtracting from zero keeps a zero component from becoming -0, which deep comparisons tell apart. */
export function negatePoint(point: Point): Point {
  return subtractPoints(ORIGIN_POINT, point);
}

export function pointFromCoordinates([x, y, z]: readonly [number, number, number]): Point {
  return { x, y, z };
}
