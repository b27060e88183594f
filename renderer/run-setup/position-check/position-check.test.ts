/*
 * Drives the reducers, selectors and labware builders of the position check through a store and
 * compares what would be saved or handed to a run. Most tests start a check from stored offsets,
 * measure or dispatch, and then read the result with the save and apply helpers of the fixture.
 * The state carries over from one call to the next within a test, so the order of the calls is
 * part of what is tested. The last test skips the store and looks at the initial labware record
 * alone.
 */
import { expect, test } from 'vitest';
import { ANY_LOCATION, type StoredLabwareOffset } from '#contract/robot-api/runs.ts';
import {
  applyWorkingOffsets,
  proceedHandleLwSubstep,
  resetOffsetToDefault,
  setFinalPosition,
  setSelectedLabwareUri,
  sourceOffsetsFromRun,
  updateLPCLabware,
} from '#core/store/position-check/reducer.ts';
import type { Point } from '#definitions/geometry/point.ts';
import { analysis, at, offset, plate, point, RUN, startCheck, uri } from './check-fixture.ts';
import { buildInitialLPCLabwareInfo } from './labware-info.ts';
import { getLPCLabwareLocationInfosForRobot } from './labware-locations.ts';
import { selectCurrentSubstep, selectIsAnyDefaultOffsetMissing, selectSelectedLabware } from './selectors.ts';

/**
 * A bare number fills x and leaves y and z at 0, so the default offset is 1 in x and that of D2 is
 * 3 in x.
 */
const ANYWHERE = offset('any', ANY_LOCATION, point(1));
const IN_D2 = offset('d2', 'D2', point(3));

// The expected vector is the offset in force plus final minus initial position. In the first case
// x is 1 + 0.5 = 1.5 and z is 0 - 1 = -1. For D2, 3 - 2 = 1 equals the default, so its own entry
// goes. A new default of 1 + 2 = 3 equals what D2 has, with the same effect. Measured twice, C2
// adds up to 1 + 0.1 + 0.2 = 1.3.
test.each([
  {
    name: 'a measurement builds on the default offset',
    stored: [ANYWHERE],
    measured: [['C2', point(10, 10, 10), point(10.5, 10, 9)]],
    toUpdate: [['C2', point(1.5, 0, -1)]],
  },
  {
    name: 'a place that turns out to need the default offset has nothing to save',
    stored: [ANYWHERE],
    measured: [['C2', point(10), point(10)]],
  },
  {
    name: 'there, an offset of its own is deleted',
    stored: [ANYWHERE, IN_D2],
    measured: [['D2', point(10), point(8)]],
    toDelete: ['d2'],
  },
  {
    name: 'a new default offset takes over the places that have the same',
    stored: [ANYWHERE, IN_D2],
    measured: [[ANY_LOCATION, point(10), point(12)]],
    toUpdate: [[ANY_LOCATION, point(3)]],
    toDelete: ['d2'],
  },
  {
    name: 'a place that was to lose its own offset still does after a new default',
    stored: [ANYWHERE, IN_D2],
    measured: [
      ['D2', point(10), point(8)],
      [ANY_LOCATION, point(10), point(14)],
    ],
    toUpdate: [[ANY_LOCATION, point(5)]],
    toDelete: ['d2'],
  },
  {
    name: 'a second measurement builds on the first, also before it is saved',
    stored: [ANYWHERE],
    measured: [
      ['C2', point(10, 0, 0), point(10.1, 0, 0)],
      ['C2', point(10.1, 0, 0), point(10.3, 0, -0.1)],
    ],
    toUpdate: [['C2', point(1.3, 0, -0.1)]],
  },
  {
    name: 'a new default keeps what was measured otherwise',
    stored: [ANYWHERE, IN_D2],
    measured: [
      ['D2', point(10), point(11)],
      [ANY_LOCATION, point(10), point(12)],
    ],
    toUpdate: [
      ['D2', point(4)],
      [ANY_LOCATION, point(3)],
    ],
  },
] as Array<{
  name: string;
  stored: StoredLabwareOffset[];
  /**
   * The positions are where the probe stood before and after jogging, not offsets.
   */
  measured: Array<[place: string, initial: Point, final: Point]>;
  toUpdate?: Array<[place: string, vector: Point]>;
  toDelete?: string[];
}>)('$name', ({ stored, measured, toUpdate = [], toDelete = [] }) => {
  // The measurements run in the order of the table, as a later one builds on what the earlier ones
  // left behind.
  const check = startCheck(stored);
  for (const measurement of measured) check.measure(...measurement);
  // Cases without toUpdate or toDelete expect empty lists, so they also prove that nothing
  // superfluous is saved.
  expect(check.save()).toEqual({
    toUpdate: toUpdate.map(([place, vector]) => ({
      definitionUri: uri,
      locationSequence: place === ANY_LOCATION ? ANY_LOCATION : at(place),
      vector,
    })),
    toDelete,
  });
});

// C2 starts from the default 1 and moves from 10 to 12, which makes 3. Adding the distance again
// on the second dispatch would give 5. At 12.5 the result is 1 + 2.5 = 3.5, so the distance counts
// from the initial position and not from the last final one.
test('a position that is taken over twice counts once', () => {
  const { store, findLocation, measure, save } = startCheck([ANYWHERE]);
  measure('C2', point(10), point(12));
  const target = { labwareUri: uri, location: findLocation('C2').locationDetails };
  store.dispatch(setFinalPosition(RUN, false, { ...target, position: point(12) }));
  expect(save().toUpdate[0]?.vector).toEqual(point(3));
  store.dispatch(setFinalPosition(RUN, false, { ...target, position: point(12.5) }));
  expect(save().toUpdate[0]?.vector).toEqual(point(3.5));
});

// The second number belongs to D2, which has its own 3; the first is the default 1 for the other
// place. With D2 alone stored, that other place has nothing to fall back on, so the whole result
// is undefined rather than a partial list.
test('a run gets the offset of each place, else the default one, and nothing while one is missing', () => {
  expect(startCheck([ANYWHERE, IN_D2]).apply()).toEqual([1, 3]);
  const check = startCheck([IN_D2]);
  expect(check.apply()).toBeUndefined();
  expect(selectIsAnyDefaultOffsetMissing(check.store.getState(), RUN)).toBe(true);

  // A default that arrives later closes the gap without any new measurement.
  check.store.dispatch(applyWorkingOffsets(RUN, [[ANYWHERE], []]));
  expect(check.apply()).toEqual([1, 3]);
});

// The run gives D2 the value 7, and reading the robot's 3 again must not replace it.
test('offsets of an earlier run stay chosen when the robot is read anew, until one is measured again', () => {
  const { store, labwareInfo, findLocation, save, apply } = startCheck(
    [ANYWHERE, IN_D2],
    [offset('run-d2', 'D2', point(7))],
  );
  store.dispatch(sourceOffsetsFromRun(RUN));
  store.dispatch(updateLPCLabware(RUN, labwareInfo.labware));
  expect(apply()).toEqual([1, 7]);
  // The id to delete is that of the robot's stored offset, "d2", not "run-d2" from the earlier
  // run.
  store.dispatch(resetOffsetToDefault(RUN, uri, findLocation('D2').locationDetails));
  expect(save().toDelete).toEqual(['d2']);

  store.dispatch(applyWorkingOffsets(RUN, [[offset('new', 'D2', point(8))], []]));
  expect(apply()).toEqual([1, 8]);
  // The labware record is still the one from the start, with 3 for D2. That it now wins over 8
  // shows that the choice of the run's offsets has ended.
  store.dispatch(updateLPCLabware(RUN, labwareInfo.labware));
  expect(apply()).toEqual([1, 3]);
});

test('the way through a labware starts with its details and needs a labware', () => {
  const { store } = startCheck([]);
  // Each call takes one step and then reads the substep, so the calls in the array below depend on
  // being evaluated from left to right.
  const substeps = () => {
    store.dispatch(proceedHandleLwSubstep(RUN, true));
    return selectCurrentSubstep(store.getState(), RUN);
  };
  expect(substeps()).toBeNull();
  store.dispatch(setSelectedLabwareUri(RUN, uri));
  // The fifth call closes the circle and stands at the details again, with the same labware still
  // selected.
  expect([substeps(), substeps(), substeps(), substeps(), substeps()]).toEqual([
    'handle-lw/details',
    'handle-lw/edit-offset/prepare-labware',
    'handle-lw/edit-offset/check-labware',
    'handle-lw/edit-offset/success',
    'handle-lw/details',
  ]);
  expect(selectSelectedLabware(store.getState(), RUN)?.id).toBe('plate');
});

// The middle is C2. As a plain slot it serves for the default offset although the labware is not
// placed there; with the magnetic block in it, the measurement goes to D2.
test.each([
  ['singleCenterSlot', 'C2'],
  ['magneticBlockV1', 'D2'],
])('with %s in the middle of the deck the default offset is measured in %s', (cutoutFixtureId, area) => {
  const labwareDefs = [plate];
  const places = getLPCLabwareLocationInfosForRobot({
    labwareDefs,
    protocolData: analysis,
    robotType: 'RU-3 Voziredu',
  });
  // Both cases hand over the D2 places alone, so the result C2 cannot stem from where the labware
  // stands in the protocol.
  const { labware } = buildInitialLPCLabwareInfo({
    lwLocInfo: places.filter(({ addressableAreaName }) => addressableAreaName === 'D2'),
    labwareDefs,
    protocolData: analysis,
    currentOffsets: [],
    deckConfig: [{ cutoutId: 'cutoutC2', cutoutFixtureId }],
  });
  expect(labware[uri]?.defaultOffsetDetails.locationDetails.addressableAreaName).toBe(area);
});
