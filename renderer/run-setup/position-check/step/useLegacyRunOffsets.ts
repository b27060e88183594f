/*
 * Reads the offsets of a legacy run and tells apart two reasons for having none in force: nothing
 * was measured, or everything was and needs no correction. The hook gathers the run and its latest
 * analysis, and the pure function beneath does the work, which lets it be tested without React.
 */
import { useMemo } from 'react';
import type { LegacyLabwareOffset, RunLabwareOffset } from '#contract/robot-api/runs.ts';
import { useNotifyRunQuery } from '#core/data/notified-queries.ts';
import { getLatestLabwareOffsets } from '#core/helpers/labware-offsets.ts';
import { useMostRecentRunAnalysis } from '#core/runs/run-protocol.ts';
import { isSame } from '#core/store/position-check/state.ts';
import type { CompletedProtocolAnalysis } from '#definitions/protocol/types.ts';
import { getLegacyLPCSteps } from '../../legacy-position-check/legacy-lpc-steps.ts';

export interface LegacyRunOffsets {
  /** What an older robot's run goes by, without those that move nothing. */
  currentOffsets: LegacyLabwareOffset[];
  /** Everything has been measured, and stands where the robot expects it. */
  isCheckedWithoutOffsets: boolean;
}

export function useLegacyRunOffsets(runId: string): LegacyRunOffsets {
  const run = useNotifyRunQuery(runId).data?.data;
  const analysis = useMostRecentRunAnalysis(runId);
  // While the run is loading it is read as having no offsets, which gives an empty list and false.
  return useMemo(() => readLegacyOffsets(run?.labwareOffsets ?? [], analysis), [run, analysis]);
}

export function readLegacyOffsets(
  offsets: readonly RunLabwareOffset[],
  analysis: CompletedProtocolAnalysis | null,
): LegacyRunOffsets {
  // Keeps the entries with a location field, the legacy shape; others are ignored for both
  // results.
  const measured = offsets.filter((offset): offset is LegacyLabwareOffset => 'location' in offset);
  const currentOffsets = getLatestLabwareOffsets(measured);
  // Zero vectors drop out of currentOffsets, so completeness is judged on measured, which still
  // has them. The length check matters for a protocol without places to measure, where every()
  // would be true with no measurement at all.
  return {
    currentOffsets,
    isCheckedWithoutOffsets:
      measured.length > 0 && currentOffsets.length === 0 && isEveryPlaceMeasured(analysis, measured),
  };
}

/**
 * Goes through the steps of the legacy check and demands a measurement for each one that has a
 * location; steps without one pass. With no analysis the places are unknown, so the answer is
 * false.
 */
function isEveryPlaceMeasured(
  analysis: CompletedProtocolAnalysis | null,
  measured: readonly LegacyLabwareOffset[],
): boolean {
  return (
    analysis !== null &&
    getLegacyLPCSteps(analysis).every(
      step =>
        !('location' in step) ||
        measured.some(
          ({ definitionUri, location }) =>
            definitionUri === step.definitionUri && isSame(location, step.location),
        ),
    )
  );
}
