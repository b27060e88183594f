import { getSegmentValue } from '../segment-table-value.ts';
import type { Segment, SegmentTable } from '../types.ts';

/** A segment table of which only some rows are known. The others are filled in when the table is needed. */
export interface OpenSegmentTable {
  rows: number;
  /** Rows by their number from 1; the first and the last are always known. */
  known: Record<number, Segment>;
  /** Chosen to guide the filling: a whole row, or only its bound (µL) and perhaps the µL/mm reached there. */
  open?: Record<number, Segment | [bound: number, value?: number]>;
}

/**
 * Fills the gaps the way a plunger with a fixed lost travel behaves: bounds grow by a steady factor, and the
 * travel grows evenly with the volume. Filled rows meet their neighbours at the bounds.
 */
export function fillSegmentTable({ rows, known, open = {} }: OpenSegmentTable): SegmentTable {
  const given = Array.from({ length: rows }, (_, index) => known[index + 1] ?? open[index + 1]);
  const bounds = fillGaps(
    given.map(row => row && Math.log(row[0])),
    given.map((_, index) => index),
  ).map((logarithm, index) => given[index]?.[0] ?? round(Math.exp(logarithm)));
  const travels = fillGaps(
    bounds.map((bound, index) => {
      const row = given[index];
      const next = given[index + 1];
      const value = row && (isSegment(row) ? getSegmentValue(row, bound) : row[1]);
      if (value !== undefined) return bound / value;
      return next && isSegment(next) ? bound / getSegmentValue(next, bound) : undefined;
    }),
    bounds,
  );
  return given.map((row, index) => {
    if (row && isSegment(row)) return row;
    const [start, end] = [index - 1, index].map(at => ({
      volume: bounds[at]!,
      value: bounds[at]! / travels[at]!,
    }));
    const slope = round((end!.value - start!.value) / (end!.volume - start!.volume));
    return [end!.volume, slope, round(end!.value - slope * end!.volume)];
  });
}

function isSegment(row: Segment | [number, number?]): row is Segment {
  return row.length === 3;
}

function round(value: number): number {
  return Number(value.toFixed(6));
}

/** Replaces what is missing by the straight line between the values around it. */
function fillGaps(values: (number | undefined)[], positions: number[]): number[] {
  return values.map((value, index) => {
    if (value !== undefined) return value;
    const before = values.findLastIndex((candidate, at) => at < index && candidate !== undefined);
    const after = values.findIndex((candidate, at) => at > index && candidate !== undefined);
    const share = (positions[index]! - positions[before]!) / (positions[after]! - positions[before]!);
    return values[before]! + share * (values[after]! - values[before]!);
  });
}
