/*
 * Checks the helpers that turn a run's records into what a page can show: the error that matters
 * most, the labware offsets that still hold, commands folded into groups, and times as text. Small
 * builders make partial records and cast them to the contract types, so a helper that starts to
 * read another field finds it undefined here.
 */
import { expect, test } from 'vitest';
import type { LegacyLabwareOffsetLocation, RunError, RunLabwareOffset } from '#contract/robot-api/runs.ts';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';
import { getGroupedCommands } from './grouped-commands.ts';
import {
  dedupeLabwareOffsetsByLocation,
  getLatestLabwareOffsets,
  getLatestOffsetForLabwareAtLocation,
} from './labware-offsets.ts';
import { getHighestPriorityError, getHighestPriorityErrorOfList } from './run-errors.ts';
import { formatRunDuration, formatTimestampUtc } from './times.ts';

function error(errorCode: string, ...wrappedErrors: RunError[]): RunError {
  return { errorCode, wrappedErrors } as RunError;
}

// In the first case the codes are compared from the inside out: 4002 beats 4001, then 4000, as a
// specific code of the same group. "unknown" becomes NaN, no comparison with it holds, and so the
// outer error stays.
test.each([
  ['a specific error inside general ones', error('4000', error('4001', error('4002'))), '4002'],
  ['an error of a lower group around a general one', error('2001', error('4000')), '2001'],
  ['an error without a proper code', error('unknown', error('2001')), 'unknown'],
])('the error to show is %s', (_case, given, shown) => {
  expect(getHighestPriorityError(given).errorCode).toBe(shown);
});

// The group counts before the detail: the general 3000 wins over the specific 4001, and 5001 can't
// replace it.
test('of several errors the one of the lowest group is shown', () => {
  expect(getHighestPriorityErrorOfList([error('4001'), error('3000'), error('5001')])?.errorCode).toBe(
    '3000',
  );
  expect(getHighestPriorityErrorOfList([])).toBeNull();
});

function offset(id: string, day: number, x: number, place: object): RunLabwareOffset {
  // The day is put behind a fixed 0, so only 1 to 9 give a proper date.
  const createdAt = `2026-01-0${day}T00:00:00Z`;
  return { id, definitionUri: 'plate', createdAt, vector: { x, y: 0, z: 0 }, ...place } as RunLabwareOffset;
}

test('each place keeps its newest offset, on both kinds of robots', () => {
  const slot1 = { location: { slotName: '1' } };
  const slot2 = { location: { slotName: '2' } };
  const slotD1 = { locationSequence: [{ kind: 'onAddressableArea', addressableAreaName: 'D1' }] };
  const offsets = [
    offset('a', 1, 1, slot1),
    offset('b', 2, 1, slot2),
    offset('c', 3, 2, slot1),
    offset('older, but later in the list', 1, 3, slot2),
    offset('d', 1, 1, slotD1),
    offset('taken back', 4, 0, slotD1),
  ];
  // Slot 1 keeps c over a, and slot 2 keeps b by its date although an older one follows it. In D1
  // the newest offset is a zero vector, which removes the place altogether instead of bringing d
  // back.
  expect(getLatestLabwareOffsets(offsets).map(({ id }) => id)).toEqual(['b', 'c']);
  expect(dedupeLabwareOffsetsByLocation(offsets.slice(0, 3)).map(({ id }) => id)).toEqual(['b', 'c']);
});

test('an offset holds only for labware that stands on the same things', () => {
  const offsets = [
    offset('in the slot', 1, 1, { location: { slotName: '1' } }),
    offset('on a module', 2, 1, { location: { moduleModel: 'magneticModuleV1', slotName: '1' } }),
    offset('on an adapter', 3, 1, { location: { slotName: '1', definitionUri: 'adapter' } }),
    offset('once measured', 1, 1, { location: { slotName: '2' } }),
    offset('taken back', 2, 0, { location: { slotName: '2' } }),
  ];
  const find = (location: LegacyLabwareOffsetLocation) =>
    getLatestOffsetForLabwareAtLocation(offsets, 'plate', location)?.id;
  // Three offsets share slot 1, so the slot alone doesn't decide: what stands between slot and
  // labware must match too.
  expect(find({ slotName: '1' })).toBe('in the slot');
  expect(find({ slotName: '1', moduleModel: 'magneticModuleV1' })).toBe('on a module');
  // No falling back to the bare slot's offset when the module is a different one.
  expect(find({ slotName: '1', moduleModel: 'temperatureModuleV1' })).toBeUndefined();
  expect(find({ slotName: '2' })).toBeUndefined();
});

test('commands fold into the steps that they follow from', () => {
  // The command without an annotation parts the A's: 0 and 1 fold together, while 3 begins a group
  // of its own. B has no entry among the annotations and still gets a group.
  const commands = ['A', 'A', null, 'A', 'B'].map((annotation, index) => ({
    id: String(index),
    commandAnnotationIds: annotation === null ? undefined : [annotation],
  }));
  const group = (annotationType: string) =>
    getGroupedCommands({
      commands,
      commandAnnotations: [{ id: 'A', annotationType }],
    } as unknown as ProtocolAnalysis).map(entry =>
      'subCommands' in entry ? entry.subCommands.map(({ command }) => command.id) : entry.command.id,
    );
  expect(group('step')).toEqual([['0', '1'], '2', ['3'], ['4']]);
  expect(group('custom')).toEqual([]);
});

// A time without a zone is read as UTC. At -05:00, 23:06 is 04:06 of the next day, so the date
// moves as well.
test.each([
  [null, 'unknown'],
  ['2026-03-04T05:06:07', '3/4/26 05:06 UTC'],
  ['2026-03-04T23:06:07-05:00', '3/5/26 04:06 UTC'],
  ['soon', 'soon UTC'],
])('the time %s reads %s', (value, text) => {
  expect(formatTimestampUtc(value)).toBe(text);
});

// Two days and one hour make 49 hours, and the 2.9 seconds left over are cut to 2, not rounded.
test('a run of two days is counted in hours', () => {
  expect(formatRunDuration('2026-03-04T05:06:07Z', '2026-03-06T06:06:09.9Z')).toBe('49:00:02');
});
