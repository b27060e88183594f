/*
 * Sets up a position check in a store for tests to drive, from an analysis with two plates.
 * `startCheck` derives the labware locations, combines them with the stored offsets into labware
 * info and puts that into the store as the state of `RUN`. The helpers it returns dispatch
 * measurements and read the selectors' results from that store, so a test measures first and calls
 * `save` or `apply` after.
 */
import { ANY_LOCATION, type StoredLabwareOffset } from '#contract/robot-api/runs.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { setFinalPosition, setInitialPosition, updateLPC } from '#core/store/position-check/reducer.ts';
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
import { selectOffsetsToApplyToRun, selectOffsetsToSave } from './selectors.ts';

/* A check to test with. */

export const RUN = 'run-1';
export const plate = builtInLabware('biorad_96_wellplate_200ul_pcr');
export const uri = `quillmark/${plate.parameters.loadName}/${plate.version}`;
export const at = (slot: string) => [{ kind: 'onAddressableArea' as const, addressableAreaName: slot }];
/**
 * y and z are 0 unless given, so a test can tell vectors apart by x alone, which is what `apply`
 * returns.
 */
export const point = (x: number, y = 0, z = 0): Point => ({ x, y, z });

/**
 * `place` is a slot such as `C2`, or `ANY_LOCATION` for an offset that is bound to no slot. Time
 * and definition are the same for all, so only id, place and vector tell them apart.
 */
export function offset(id: string, place: string, vector: Point): StoredLabwareOffset {
  const locationSequence = place === ANY_LOCATION ? ANY_LOCATION : at(place);
  return { id, createdAt: '2026-01-01T00:00:00Z', definitionUri: uri, locationSequence, vector };
}

/** A plate in C2 that is moved to D2 and back, and one that stays in the hopper of a stacker. */
export const analysis = {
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

/**
 * `storedOffsets` go into the labware info as the current ones, `runOffsets` as those that the run
 * has from before. Each call makes a new store, so tests don't share a check.
 */
export function startCheck(storedOffsets: StoredLabwareOffset[], runOffsets: StoredLabwareOffset[] = []) {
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
  // Records both positions for the default offset or for a slot, initial before final. The
  // location is looked up in the store, so a slot that the check doesn't have throws here.
  function measure(place: string, initialPosition: Point, finalPosition: Point): void {
    const location = (place === ANY_LOCATION ? getInfo().defaultOffsetDetails : findLocation(place))
      .locationDetails;
    const target = { labwareUri: uri, location };
    store.dispatch(setInitialPosition(RUN, { ...target, position: initialPosition }));
    store.dispatch(setFinalPosition(RUN, false, { ...target, position: finalPosition }));
  }
  const save = () => selectOffsetsToSave(store.getState(), RUN);
  // Just the x of each vector, or undefined when the selector has no list to give.
  const apply = () => selectOffsetsToApplyToRun(store.getState(), RUN)?.map(({ vector }) => vector.x);
  // `labwareInfo` is what was built at the start, without `runOffsets` and later measurements;
  // `findLocation` reads the present state.
  return { store, labwareInfo, findLocation, measure, save, apply };
}
