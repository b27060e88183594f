import { hashKey } from '@tanstack/react-query';
import { useMemo } from 'react';
import type { LegacyLabwareOffset, RobotRun } from '#contract/robot-api/runs.ts';
import { useNotifyAllRunsQuery } from '#core/data/notified-queries.ts';
import { useAllRunsQuery } from '#core/data/run-queries.ts';
import { getLabwareDisplayName } from '#definitions/labware/properties.ts';
import { getLoadedLabwareDefinitionsByUri } from '#definitions/protocol/load-commands.ts';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';
import { listLabwareOffsetLocations } from './offset-locations.ts';

/** An offset that an earlier run of the robot had. */
export interface HistoricOffset extends LegacyLabwareOffset {
  runCreatedAt: string;
}

/** One that fits a labware of the protocol, at the place where the protocol puts it. */
export interface OffsetCandidate extends HistoricOffset {
  labwareDisplayName: string;
}

const NO_RUNS: RobotRun[] = [];
const NO_CANDIDATES: OffsetCandidate[] = [];

/** All offsets that the page's robot knows from its runs, the newest first. */
export function useAllHistoricOffsets(isEnabled: boolean): HistoricOffset[] {
  const runs = useNotifyAllRunsQuery(undefined, { enabled: isEnabled }).data?.data ?? NO_RUNS;
  return useMemo(() => listHistoricOffsets(runs), [runs]);
}

export function listHistoricOffsets(runs: readonly RobotRun[]): HistoricOffset[] {
  return runs.toSorted(newestFirst).flatMap(({ labwareOffsets = [], createdAt }) =>
    labwareOffsets
      .filter(offset => 'location' in offset)
      .toSorted(newestFirst)
      .map(offset => ({ ...offset, runCreatedAt: createdAt })),
  );
}

function newestFirst(a: { createdAt: string }, b: { createdAt: string }): number {
  return Date.parse(b.createdAt) - Date.parse(a.createdAt);
}

/** For the older robot, which keeps offsets only in its runs: those that a new run of the protocol can begin with. */
export function useLegacyOffsetCandidatesForAnalysis(
  analysis: ProtocolAnalysis | null,
  isDisabled: boolean,
): OffsetCandidate[] {
  const offsets = useAllHistoricOffsets(!isDisabled);
  return useMemo(
    () => (isDisabled || analysis === null ? NO_CANDIDATES : findOffsetCandidates(analysis, offsets)),
    [isDisabled, analysis, offsets],
  );
}

/** Whether the robot has yet to tell of its runs. One made before that would begin without their offsets. */
export function useAreHistoricOffsetsLoading(isDisabled: boolean): boolean {
  return useAllRunsQuery(undefined, { enabled: !isDisabled }).isLoading;
}

/** For each place of a labware the newest offset that moves anything. */
export function findOffsetCandidates(
  { commands, labware = [], modules = [] }: ProtocolAnalysis,
  offsets: readonly HistoricOffset[],
): OffsetCandidate[] {
  if (offsets.length === 0) return NO_CANDIDATES;
  const offsetsByPlace = new Map<string, HistoricOffset>();
  for (const offset of offsets) {
    const { x, y, z } = offset.vector;
    const place = placeOf(offset);
    if ((x !== 0 || y !== 0 || z !== 0) && !offsetsByPlace.has(place)) offsetsByPlace.set(place, offset);
  }
  const definitions = getLoadedLabwareDefinitionsByUri(commands);
  return listLabwareOffsetLocations(commands, labware, modules).flatMap(location => {
    const offset = offsetsByPlace.get(placeOf(location));
    const definition = definitions[location.definitionUri];
    const labwareDisplayName = definition ? getLabwareDisplayName(definition) : location.definitionUri;
    return offset ? [{ ...offset, labwareDisplayName }] : [];
  });
}

function placeOf({
  definitionUri,
  location,
}: Pick<LegacyLabwareOffset, 'definitionUri' | 'location'>): string {
  return hashKey([definitionUri, location]);
}
