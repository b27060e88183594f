import type { Segment, SegmentTable } from './types.ts';

/** µL that the plunger moves per millimetre of travel when it handles the given volume (µL). */
export function getSegmentTableValue(table: SegmentTable, volume: number): number {
  return getSegmentValue(table.find(([bound]) => bound >= volume) ?? table.at(-1)!, volume);
}

export function getSegmentValue([, slope, intercept]: Segment, volume: number): number {
  return slope * volume + intercept;
}
