import { expect, test } from 'vitest';
import { ANY_LOCATION, type StoredLabwareOffset } from '#contract/robot-api/runs.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import {
  applyWorkingOffsets,
  proceedHandleLwSubstep,
  resetOffsetToDefault,
  setFinalPosition,
  setInitialPosition,
  setSelectedLabwareUri,
  sourceOffsetsFromRun,
  updateLPC,
  updateLPCLabware,
} from '#core/store/position-check/reducer.ts';
import { INITIAL_LPC_STEPS, type LPCState } from '#core/store/position-check/state.ts';
import type { Point } from '#definitions/geometry/point.ts';
import {
  buildAnalysis,
  builtInLabware,
  finishedCommand,
  loadLabware,
} from '#definitions/protocol/fixtures/build.ts';
import type { CompletedProtocolAnalysis, LoadedPipette } from '#definitions/protocol/types.ts';
import { buildInitialLPCLabwareInfo } from './labware-info.ts';
import { getLPCLabwareLocationInfosForRobot } from './labware-locations.ts';
import {
  selectCurrentSubstep,
  selectIsAnyDefaultOffsetMissing,
  selectOffsetsToApplyToRun,
  selectOffsetsToSave,
  selectSelectedLabware,
} from './selectors.ts';

const RUN = 'run-1';
const plate = builtInLabware('biorad_96_wellplate_200ul_pcr');
const uri = `quillmark/${plate.parameters.loadName}/${plate.version}`;
const at = (slot: string) => [{ kind: 'onAddressableArea' as const, addressableAreaName: slot }];
const point = (x: number, y = 0, z = 0): Point => ({ x, y, z });

function offset(id: string, place: string, vector: Point): StoredLabwareOffset {
  const locationSequence = place === ANY_LOCATION ? ANY_LOCATION : at(place);
  return { id, createdAt: '2026-01-01T00:00:00Z', definitionUri: uri, locationSequence, vector };
}

/** A plate in C2 that is moved to D2 and back, and one that stays in the hopper of a stacker. */
const analysis = {
  ...buildAnalysis({
    robotType: 'RU-3 Voziredu',
    commands: [
      loadLabware('plate', plate, { slotName: 'C2' }, at('C2')),
      ...['D2', 'C2'].map(slotName =>
        finishedCommand(
          'moveLabware',
          { labwareId: 'plate', newLocation: { slotName }, strategy: 'usingGripper' },
          { eventualDestinationLocationSequence: at(slotName) },
        ),
      ),
      loadLabware('stored', plate, { moduleId: 'stacker' }, [
        { kind: 'inStackerHopper', moduleId: 'stacker' },
      ]),
    ],
  }),
  pipettes: [{ id: 'left', pipetteName: 'p1000_single_zevo', mount: 'left' } as LoadedPipette],
} as CompletedProtocolAnalysis;

function startCheck(storedOffsets: StoredLabwareOffset[], runOffsets: StoredLabwareOffset[] = []) {
  const labwareDefs = [plate];
  const lwLocInfo = getLPCLabwareLocationInfosForRobot({
    labwareDefs,
    protocolData: analysis,
    robotType: 'RU-3 Voziredu',
  });
  const labwareInfo = buildInitialLPCLabwareInfo({
    lwLocInfo,
    labwareDefs,
    protocolData: analysis,
    currentOffsets: storedOffsets,
  });
  const state: LPCState = {
    protocolName: 'Plates',
    protocolData: analysis,
    labwareDefs,
    deckConfig: [],
    activePipetteId: 'left',
    maintenanceRunId: null,
    steps: INITIAL_LPC_STEPS,
    labwareInfo: { ...labwareInfo, initialRunRecordOffsets: runOffsets },
    ui: { showDefaultOffsetInfoBanner: true, showSnackbar: null },
  };
  const store = createWindowStore();
  store.dispatch(updateLPC(RUN, state));

  const getInfo = () => store.getState().protocolRuns[RUN]!.lpc!.labwareInfo.labware[uri]!;
  const findLocation = (slot: string) =>
    getInfo().locationSpecificOffsetDetails.find(
      ({ locationDetails }) => locationDetails.addressableAreaName === slot,
    )!;
  function measure(place: string, initialPosition: Point, finalPosition: Point): void {
    const location = (place === ANY_LOCATION ? getInfo().defaultOffsetDetails : findLocation(place))
      .locationDetails;
    const target = { labwareUri: uri, location };
    store.dispatch(setInitialPosition(RUN, { ...target, position: initialPosition }));
    store.dispatch(setFinalPosition(RUN, false, { ...target, position: finalPosition }));
  }
  const save = () => selectOffsetsToSave(store.getState(), RUN);
  const apply = () => selectOffsetsToApplyToRun(store.getState(), RUN)?.map(({ vector }) => vector.x);
  return { store, labwareInfo, findLocation, measure, save, apply };
}

const ANYWHERE = offset('any', ANY_LOCATION, point(1));
const IN_D2 = offset('d2', 'D2', point(3));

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
  measured: Array<[place: string, initial: Point, final: Point]>;
  toUpdate?: Array<[place: string, vector: Point]>;
  toDelete?: string[];
}>)('$name', ({ stored, measured, toUpdate = [], toDelete = [] }) => {
  const check = startCheck(stored);
  for (const measurement of measured) check.measure(...measurement);
  expect(check.save()).toEqual({
    toUpdate: toUpdate.map(([place, vector]) => ({
      definitionUri: uri,
      locationSequence: place === ANY_LOCATION ? ANY_LOCATION : at(place),
      vector,
    })),
    toDelete,
  });
});

test('a position that is taken over twice counts once', () => {
  const { store, findLocation, measure, save } = startCheck([ANYWHERE]);
  measure('C2', point(10), point(12));
  const target = { labwareUri: uri, location: findLocation('C2').locationDetails };
  store.dispatch(setFinalPosition(RUN, false, { ...target, position: point(12) }));
  expect(save().toUpdate[0]?.vector).toEqual(point(3));
  store.dispatch(setFinalPosition(RUN, false, { ...target, position: point(12.5) }));
  expect(save().toUpdate[0]?.vector).toEqual(point(3.5));
});

test('a run gets the offset of each place, else the default one, and nothing while one is missing', () => {
  expect(startCheck([ANYWHERE, IN_D2]).apply()).toEqual([1, 3]);
  const check = startCheck([IN_D2]);
  expect(check.apply()).toBeUndefined();
  expect(selectIsAnyDefaultOffsetMissing(check.store.getState(), RUN)).toBe(true);

  check.store.dispatch(applyWorkingOffsets(RUN, [[ANYWHERE], []]));
  expect(check.apply()).toEqual([1, 3]);
});

test('offsets of an earlier run stay chosen when the robot is read anew, until one is measured again', () => {
  const { store, labwareInfo, findLocation, save, apply } = startCheck(
    [ANYWHERE, IN_D2],
    [offset('run-d2', 'D2', point(7))],
  );
  store.dispatch(sourceOffsetsFromRun(RUN));
  store.dispatch(updateLPCLabware(RUN, labwareInfo.labware));
  expect(apply()).toEqual([1, 7]);
  store.dispatch(resetOffsetToDefault(RUN, uri, findLocation('D2').locationDetails));
  expect(save().toDelete).toEqual(['d2']);

  store.dispatch(applyWorkingOffsets(RUN, [[offset('new', 'D2', point(8))], []]));
  expect(apply()).toEqual([1, 8]);
  store.dispatch(updateLPCLabware(RUN, labwareInfo.labware));
  expect(apply()).toEqual([1, 3]);
});

test('the way through a labware starts with its details and needs a labware', () => {
  const { store } = startCheck([]);
  const substeps = () => {
    store.dispatch(proceedHandleLwSubstep(RUN, true));
    return selectCurrentSubstep(store.getState(), RUN);
  };
  expect(substeps()).toBeNull();
  store.dispatch(setSelectedLabwareUri(RUN, uri));
  expect([substeps(), substeps(), substeps(), substeps(), substeps()]).toEqual([
    'handle-lw/details',
    'handle-lw/edit-offset/prepare-labware',
    'handle-lw/edit-offset/check-labware',
    'handle-lw/edit-offset/success',
    'handle-lw/details',
  ]);
  expect(selectSelectedLabware(store.getState(), RUN)?.id).toBe('plate');
});
