/*
 * Builds the Python text that follows a well: a call for the origin, then a move for whatever that
 * call cannot carry. Missing and zero offsets count as none, so they leave no trace in the text.
 */
import type { WellOrigin } from '#definitions/labware/well-origins.ts';

/** Run-time parameters may stand in place of numbers. */
type Offset = number | string | null | undefined;

export interface PythonWellLocation {
  origin?: WellOrigin | null;
  offset?: { x?: Offset; y?: Offset; z?: Offset } | null;
}

const ORIGINS_WITH_HEIGHT: readonly (WellOrigin | null)[] = ['top', 'bottom', 'meniscus'];

/** What follows a well such as `plate["A1"]`. */
export function pythonWellLocation({ origin, offset }: PythonWellLocation): string {
  const { x, y, z } = offset ?? {};
  // An offset without an origin is measured from the top; with neither, the well stands alone.
  const from = origin ?? ([x, y, z].some(isOffset) ? 'top' : null);
  if (from === null) return '';
  const takesHeight = ORIGINS_WITH_HEIGHT.includes(from);
  const point = `.${from}(${takesHeight ? argument('z', z) : ''})`;
  const moves = [argument('x', x), argument('y', y), takesHeight ? '' : argument('z', z)].filter(Boolean);
  // For example, `{ offset: { x: 1, z: -2 } }` gives `.top(z=-2).move(types.Point(x=1))`.
  return moves.length > 0 ? `${point}.move(types.Point(${moves.join(', ')}))` : point;
}

function argument(name: string, value: Offset): string {
  return isOffset(value) ? `${name}=${value}` : '';
}

function isOffset(value: Offset): value is number | string {
  return value != null && value !== 0;
}
