/*
 * Puts a run's position check state into the store and keeps it in step with what the robot
 * reports. One effect brings back a state held under lpcAtRest, and another builds a first state
 * once the run, the protocol, the deck and freshly read offsets are known; both stand back while a
 * state exists. Further effects pass on deck and labware changes, and a decision made once
 * compares the run's own offsets with the stored ones. A second hook follows a client data entry
 * that says which run has already been given its offsets.
 */
import { useEffect, useEffectEvent } from 'react';
import type { RobotRun, StoredLabwareOffset } from '#contract/robot-api/runs.ts';
import { ANY_LOCATION } from '#contract/robot-api/runs.ts';
import { CLIENT_DATA_KEYS } from '#contract/robot-api/system.ts';
import {
  useNotifyAllRunsQuery,
  useNotifyClientDataQuery,
  useNotifyDeckConfigurationQuery,
} from '#core/data/notified-queries.ts';
import type { Id } from '#core/data/robot-query.ts';
import { isRunTerminal } from '#core/data/run-status.ts';
import { useUpdateClientDataMutation } from '#core/data/system-writes.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import {
  appliedOffsetsToRun,
  updateConflictTimestamp,
  updateLPC,
  updateLPCDeck,
  updateLPCLabware,
} from '#core/store/position-check/reducer.ts';
import { INITIAL_LPC_STEPS, isSame } from '#core/store/position-check/state.ts';
import { leavePositionCheck } from '#core/store/protocol-runs-slice.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type { CompletedProtocolAnalysis } from '#definitions/protocol/types.ts';
import { getPrimaryPipetteId } from '../labware-locations.ts';
import { selectLPCState } from '../selectors.ts';
import type { StoredOffsets } from './useStoredOffsets.ts';

export const LPC_CLIENT_DATA_REFETCH_MS = 5000;

/** Who has given which run its offsets, for all clients of the robot. */
export interface LPCClientData {
  /**
   * Clearing an entry sets both fields to null. A run named without a user isn't taken as having
   * its offsets.
   */
  userId: string | null;
  runId: string | null;
}

export interface PositionCheckStateInput extends StoredOffsets {
  runId: Id;
  isZevo: boolean;
  run: RobotRun | null;
  protocolName: string | null;
  protocolData: CompletedProtocolAnalysis | null;
  labwareDefs: readonly LabwareDefinition[];
  /**
   * Not null while a measurement is going on; the labware in the store is then left alone.
   */
  maintenanceRunId: string | null;
}

/** Keeps the run's position check in the store: made once, then true to the robot for as long as nobody measures. */
export function usePositionCheckState(input: PositionCheckStateInput): void {
  const { runId, isZevo, run, protocolName, protocolData, labwareDefs, labwareInfo } = input;
  const { storedOffsets, areOffsetsFresh } = input;
  const dispatch = useAppDispatch();
  const state = useAppSelector(store => (isZevo && runId ? selectLPCState(store, runId) : null));
  const deckConfig = useNotifyDeckConfigurationQuery({ enabled: isZevo }).data ?? null;
  const { data: runs, isFetchedAfterMount: areRunsFresh } = useNotifyAllRunsQuery({}, { enabled: isZevo });
  const isMeasuring = input.maintenanceRunId !== null;

  const atRest = useAppSelector(store => store.protocolRuns[runId ?? '']?.lpcAtRest ?? null);
  useEffect(() => {
    if (!runId || state !== null || atRest === null || protocolData === null) return;
    // The analysis and definitions come after the spread, so the current ones win over whatever
    // atRest holds.
    dispatch(updateLPC(runId, { ...atRest, protocolData, labwareDefs }));
  }, [dispatch, runId, state, atRest, protocolData, labwareDefs]);

  // An effect event sees the run of the latest render, so the status judged on leaving is up to
  // date. With run as a dependency of the effect below, its cleanup would fire at each new answer
  // about the run and leave the check midway.
  const leave = useEffectEvent(() => {
    if (runId) dispatch(leavePositionCheck(runId, run !== null && isRunTerminal(run.status)));
  });
  useEffect(() => () => leave(), []);

  useEffect(() => {
    if (!isZevo || !runId || state !== null || atRest !== null) return;
    // Offsets from the cache may belong to an earlier run. They would be frozen into
    // initialDatabaseOffsets here, and the later comparison would rest on them.
    if (storedOffsets === null || !areOffsetsFresh) return;
    if (run === null || protocolName === null || protocolData === null || deckConfig === null) return;
    // The two initial offset lists replace the empty ones in labwareInfo and are what decideSource
    // compares. A protocol without pipettes gets 'NO_PIPETTE', as getPrimaryPipetteId then returns
    // null.
    const initial = {
      protocolName,
      protocolData,
      labwareDefs,
      deckConfig,
      activePipetteId: getPrimaryPipetteId(protocolData.pipettes) ?? 'NO_PIPETTE',
      maintenanceRunId: null,
      steps: INITIAL_LPC_STEPS,
      labwareInfo: {
        ...labwareInfo,
        initialRunRecordOffsets: getNewestOffsets(run),
        initialDatabaseOffsets: [...storedOffsets],
      },
      ui: { showDefaultOffsetInfoBanner: true, showSnackbar: null },
    };
    dispatch(updateLPC(runId, initial));
  }, [
    dispatch,
    isZevo,
    runId,
    state,
    atRest,
    run,
    protocolName,
    protocolData,
    labwareDefs,
    deckConfig,
    storedOffsets,
    areOffsetsFresh,
    labwareInfo,
  ]);

  useEffect(() => {
    if (isZevo && runId && deckConfig !== null) dispatch(updateLPCDeck(runId, deckConfig));
  }, [dispatch, isZevo, runId, deckConfig]);

  useEffect(() => {
    // While someone measures, polled offsets must not replace the labware being worked on. Since
    // isMeasuring is a dependency, the latest labwareInfo is sent as soon as the measurement ends.
    if (!isZevo || !runId || isMeasuring || storedOffsets === null) return;
    dispatch(updateLPCLabware(runId, labwareInfo.labware));
  }, [dispatch, isZevo, runId, isMeasuring, storedOffsets, labwareInfo]);

  const { areOffsetsApplied = false, conflictTimestampInfo } = state?.labwareInfo ?? {};
  // Stays false until a state exists, because conflictTimestampInfo is undefined before that. The
  // list of runs must have been read since mounting, or the protocol's last run could be missing
  // from it.
  const mayDecide =
    conflictTimestampInfo?.isInitialized === false &&
    !areOffsetsApplied &&
    run !== null &&
    runs !== undefined &&
    areRunsFresh;
  const decideSource = useEffectEvent(() => {
    if (!runId || !state) return;
    const { initialRunRecordOffsets, initialDatabaseOffsets } = state.labwareInfo;
    // The offsets of a new run are those of the protocol's last one.
    const earlierRuns = (runs?.data ?? [])
      .filter(({ current, protocolId }) => !current && protocolId === run?.protocolId)
      .sort((a, b) => Date.parse(b.createdAt) - Date.parse(a.createdAt));
    // Example: the run has z 1.2 for a plate in D1 and the robot now stores z 1.5. The offsets
    // differ, so the timestamp is the creation time of the newest run of this protocol that isn't
    // current. Null stands for no conflict.
    const timestamp = areRunOffsetsOutdated(initialRunRecordOffsets, initialDatabaseOffsets)
      ? (earlierRuns[0]?.createdAt ?? '')
      : null;
    dispatch(updateConflictTimestamp(runId, { timestamp, isInitialized: true }));
  });
  // Depends on the boolean alone, so later polls of the runs don't repeat the decision.
  useEffect(() => {
    if (mayDecide) decideSource();
  }, [mayDecide]);

  useAppliedByOthers(isZevo ? run : null);
}

/** Another client may have given the run its offsets already. */
function useAppliedByOthers(run: RobotRun | null): void {
  const { id: runId = null, current: isCurrent = false } = run ?? {};
  const dispatch = useAppDispatch();
  // Part of the effect's dependencies below, so an entry that arrives before the state exists is
  // applied once it does.
  const isKnown = useAppSelector(store => runId !== null && selectLPCState(store, runId) !== null);
  const polling = { refetchInterval: LPC_CLIENT_DATA_REFETCH_MS, enabled: runId !== null };
  const entry = useNotifyClientDataQuery<LPCClientData>(CLIENT_DATA_KEYS.LPC, polling).data?.data;
  const { updateClientData } = useUpdateClientDataMutation<LPCClientData>(CLIENT_DATA_KEYS.LPC);
  const clear = useEffectEvent(() => void updateClientData({ userId: null, runId: null }));

  const { userId = null, runId: appliedRunId = null } = entry ?? {};
  useEffect(() => {
    if (runId === null || appliedRunId === null) return;
    const isThisRun = appliedRunId === runId;
    // With run A shown: A current and the entry naming B, or A no longer current and the entry
    // naming A, means the entry is out of date and is cleared. If A isn't current and the entry
    // names B, it is left for B. After clearing, appliedRunId is null and the effect stops at its
    // first check.
    if (isCurrent !== isThisRun) clear();
    else if (isCurrent && userId !== null && isKnown) dispatch(appliedOffsetsToRun(runId));
  }, [dispatch, runId, appliedRunId, userId, isCurrent, isKnown]);
}

/** One for each labware and place. */
function getNewestOffsets({ labwareOffsets = [] }: RobotRun): StoredLabwareOffset[] {
  const newestFirst = labwareOffsets
    .filter((offset): offset is StoredLabwareOffset => 'locationSequence' in offset)
    .sort((a, b) => Date.parse(b.createdAt) - Date.parse(a.createdAt));
  // findTwin returns the first match, which is the newest here. Of two offsets for the same plate
  // and place, made at 10:00 and 11:00, both find the one of 11:00, so the one of 10:00 drops out.
  return newestFirst.filter((offset, index) => findTwin(newestFirst, offset) === newestFirst[index]);
}

function findTwin(
  offsets: readonly StoredLabwareOffset[],
  { definitionUri, locationSequence }: Pick<StoredLabwareOffset, 'definitionUri' | 'locationSequence'>,
): StoredLabwareOffset | undefined {
  return offsets.find(
    offset => offset.definitionUri === definitionUri && isSame(offset.locationSequence, locationSequence),
  );
}

/** Whether the robot has been told better since the run got its offsets. */
export function areRunOffsetsOutdated(
  runOffsets: readonly StoredLabwareOffset[],
  storedOffsets: readonly StoredLabwareOffset[],
): boolean {
  return runOffsets.some(offset => {
    // The offset for the exact place counts before the labware's default one. If neither is
    // stored, there is nothing to compare with and the run's offset isn't outdated.
    const stored =
      findTwin(storedOffsets, offset) ??
      findTwin(storedOffsets, { definitionUri: offset.definitionUri, locationSequence: ANY_LOCATION });
    return stored !== undefined && !isSame(stored.vector, offset.vector);
  });
}
