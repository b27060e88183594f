/*
 * Works out which offsets a run's labware needs, asks the robot for them and builds the labware
 * state that a position check begins with. The places come from the protocol analysis, the search
 * is made from the places, and the answer goes into buildInitialLPCLabwareInfo together with the
 * deck. Polling lasts while the run is idle. The memos matter, because the results are
 * dependencies of effects in usePositionCheckState.
 */
import { useMemo } from 'react';
import {
  ANY_LOCATION,
  type LabwareOffsetSearch,
  type StoredLabwareOffset,
} from '#contract/robot-api/runs.ts';
import { useSearchLabwareOffsetsQuery } from '#core/data/hardware-queries.ts';
import { useNotifyDeckConfigurationQuery, useNotifyRunQuery } from '#core/data/notified-queries.ts';
import { notifiedQuery } from '#core/data/notified-query.ts';
import type { Id } from '#core/data/robot-query.ts';
import { RUN_STATUS_POLL_MS } from '#core/data/run-status-hooks.ts';
import type { LPCLabwareState } from '#core/store/position-check/state.ts';
import { QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type { CompletedProtocolAnalysis } from '#definitions/protocol/types.ts';
import { buildInitialLPCLabwareInfo } from '../labware-info.ts';
import { getLPCLabwareLocationInfosForRobot } from '../labware-locations.ts';

const LPC_STORED_OFFSETS_REFETCH_MS = 5000;

const useNotifySearchLabwareOffsets = notifiedQuery(
  useSearchLabwareOffsetsQuery,
  () => 'robot-server/labwareOffsets',
);

/**
 * One shared array, so that storedOffsets keeps its identity between renders and the memo below
 * isn't rebuilt each time.
 */
const NO_OFFSETS: readonly StoredLabwareOffset[] = [];

export interface StoredOffsets {
  /** Null while they aren't known. */
  storedOffsets: readonly StoredLabwareOffset[] | null;
  /** Whether they have been read for this page; until then they may be those of an earlier run. */
  areOffsetsFresh: boolean;
  /** What a check begins with, as far as it is known. */
  labwareInfo: LPCLabwareState;
}

/** The offsets that the newer robot keeps for the labware of a run. They are followed until the run starts. */
export function useStoredOffsets({
  runId,
  robotType,
  protocolData,
  labwareDefs,
}: {
  runId: Id;
  robotType: RobotType;
  protocolData: CompletedProtocolAnalysis | null;
  labwareDefs: readonly LabwareDefinition[];
}): StoredOffsets {
  const status = useNotifyRunQuery(runId, { refetchInterval: RUN_STATUS_POLL_MS }).data?.data.status;
  const lwLocInfo = useMemo(
    () => getLPCLabwareLocationInfosForRobot({ labwareDefs, protocolData, robotType }),
    [labwareDefs, protocolData, robotType],
  );
  const search = useMemo((): LabwareOffsetSearch => {
    const mostRecentOnly = true;
    // A plate used in C2 and D2 gives three filters: one for its default offset and one for each
    // place. The set keeps the default filter from being repeated.
    const uris = [...new Set(lwLocInfo.map(({ definitionUri }) => definitionUri))];
    return {
      filters: [
        ...uris.map(
          definitionUri => ({ definitionUri, locationSequence: ANY_LOCATION, mostRecentOnly }) as const,
        ),
        ...lwLocInfo.map(({ definitionUri, lwOffsetLocSeq: locationSequence }) => ({
          definitionUri,
          locationSequence,
          mostRecentOnly,
        })),
      ],
    };
  }, [lwLocInfo]);

  // An empty list also occurs before the analysis is there, hence the check for null. With nothing
  // to look for, the search stays off, and the offsets count as known, empty and fresh.
  const hasNoLabware = protocolData !== null && lwLocInfo.length === 0;
  const { data: found, isFetchedAfterMount } = useNotifySearchLabwareOffsets(search, {
    refetchInterval: LPC_STORED_OFFSETS_REFETCH_MS,
    enabled: status === 'idle' && lwLocInfo.length > 0,
  });
  // Null means not known yet, while an empty list means that nothing is stored; callers wait on
  // null.
  const storedOffsets = found?.data ?? (hasNoLabware ? NO_OFFSETS : null);

  const { data: deckConfig } = useNotifyDeckConfigurationQuery({ enabled: robotType === QM3_ROBOT_TYPE });
  const labwareInfo = useMemo(
    () =>
      buildInitialLPCLabwareInfo({
        lwLocInfo,
        labwareDefs,
        protocolData,
        currentOffsets: storedOffsets,
        deckConfig,
      }),
    [lwLocInfo, labwareDefs, protocolData, storedOffsets, deckConfig],
  );
  return { storedOffsets, areOffsetsFresh: isFetchedAfterMount || hasNoLabware, labwareInfo };
}
