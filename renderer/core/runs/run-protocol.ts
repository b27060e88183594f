import { useMemo } from 'react';
import type { ProtocolAnalysisOutput } from '#contract/protocols.ts';
import type { ProtocolResource } from '#contract/robot-api/runs.ts';
import { QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import { dropUnknownModules } from '#definitions/modules/helpers.ts';
import type { CompletedProtocolAnalysis } from '#definitions/protocol/types.ts';
import { useNotifyAllRunsQuery, useNotifyRunQuery } from '../data/notified-queries.ts';
import { useProtocolAnalysisAsDocumentQuery, useProtocolQuery } from '../data/protocol-queries.ts';
import type { Id } from '../data/robot-query.ts';
import { useRunQuery } from '../data/run-queries.ts';
import { fillAnalysisLoadedEntities } from '../helpers/analysis.ts';
import { getRobotProtocolDisplayName } from '../helpers/stored-protocol-name.ts';
import { getStoredProtocol } from '../selectors/stored-protocols.ts';
import { useAppSelector } from '../store/hooks.ts';

const ANALYSIS_POLL_MS = 5000;

/** A run's protocol never changes, so the run and its protocol are read once. */
const READ_ONCE = { staleTime: Number.POSITIVE_INFINITY };

const POLL_UNTIL_ANALYZED = ({ state }: { state: { data?: { data: ProtocolResource } } }) =>
  state.data !== undefined && isAnalyzing(state.data.data) && ANALYSIS_POLL_MS;
const POLL_UNTIL_COMPLETED = ({ state }: { state: { data?: CompletedProtocolAnalysis } }) =>
  state.data?.status !== 'completed' && ANALYSIS_POLL_MS;

export function useMostRecentRunId(): string | null {
  return useNotifyAllRunsQuery({ pageLength: 1 }).data?.data.at(-1)?.id ?? null;
}

// --- Analyses ---

/** The robot's newest analysis of the run's protocol; null until that is finished. Never polls. */
export function useMostRecentRunAnalysis(runId: Id = null): CompletedProtocolAnalysis | null {
  const protocolId = useNotifyRunQuery(runId).data?.data.protocolId;
  const protocol = useProtocolQuery(protocolId).data?.data;
  const document = useProtocolAnalysisAsDocumentQuery(protocolId, getNewestAnalysisId(protocol)).data;
  return onlyCompleted(document);
}

/** The newest analysis of a protocol on the robot. Follows it until it is finished, and is null until then. */
export function useNewestProtocolAnalysis(protocolId: Id): CompletedProtocolAnalysis | null {
  const protocol = useProtocolQuery(protocolId, { refetchInterval: POLL_UNTIL_ANALYZED }, true).data?.data;
  const { data: document } = useProtocolAnalysisAsDocumentQuery(protocolId, getNewestAnalysisId(protocol), {
    refetchInterval: POLL_UNTIL_COMPLETED,
  });
  return onlyCompleted(document);
}

/** The newest analysis of the run's protocol that this computer made itself. */
export function useStoredAnalysisForRun(runId: Id): ProtocolAnalysisOutput | null {
  const protocolKey = useProtocolOfRunRecord(runId)?.key ?? null;
  const analysis = useAppSelector(state => getStoredProtocol(state, protocolKey)?.mostRecentAnalysis ?? null);
  return useMemo(() => {
    const filled = fillAnalysisLoadedEntities(analysis);
    return filled && dropUnknownModules(filled);
  }, [analysis]);
}

function getNewestAnalysisId(protocol: ProtocolResource | undefined): string | undefined {
  return protocol?.analysisSummaries.at(-1)?.id;
}

/** An unfinished analysis is a record without any content. */
function onlyCompleted(document: CompletedProtocolAnalysis | undefined): CompletedProtocolAnalysis | null {
  return document?.status === 'completed' ? document : null;
}

// --- The protocol itself ---

export interface RunProtocolSummary {
  displayName: string | null;
  /** The protocol's key among those stored on the computer that sent it. */
  protocolKey: string | null;
  robotType: RobotType;
  isQuickTransfer: boolean;
  isProtocolAnalyzing: boolean;
}

export interface ProtocolOfRun extends RunProtocolSummary {
  /** The robot's newest analysis; null until it is finished. */
  protocolData: CompletedProtocolAnalysis | null;
}

export function useRunProtocolSummary(runId: Id): RunProtocolSummary {
  const protocol = useProtocolOfRunRecord(runId);
  const isProtocolAnalyzing = protocol !== undefined && isAnalyzing(protocol);
  return { ...summarize(protocol), isProtocolAnalyzing };
}

/** Follows the analysis of the run's protocol until it is finished. */
export function useProtocolOfRun(runId: Id): ProtocolOfRun {
  const protocol = useProtocolOfRunRecord(runId);
  const { data: document } = useProtocolAnalysisAsDocumentQuery(protocol?.id, getNewestAnalysisId(protocol), {
    refetchInterval: POLL_UNTIL_COMPLETED,
  });
  const protocolData = onlyCompleted(document);
  const isProtocolAnalyzing = protocol !== undefined && protocolData === null;
  return { ...summarize(protocol), protocolData, isProtocolAnalyzing };
}

function useProtocolOfRunRecord(runId: Id): ProtocolResource | undefined {
  const protocolId = useRunQuery(runId, READ_ONCE).data?.data.protocolId;
  const untilAnalyzed = { ...READ_ONCE, refetchInterval: POLL_UNTIL_ANALYZED };
  return useProtocolQuery(protocolId, untilAnalyzed, true).data?.data;
}

function isAnalyzing(protocol: ProtocolResource): boolean {
  return protocol.analysisSummaries.at(-1)?.status !== 'completed';
}

function summarize(protocol: ProtocolResource | undefined): Omit<RunProtocolSummary, 'isProtocolAnalyzing'> {
  return {
    displayName: (protocol && getRobotProtocolDisplayName(protocol)) || null,
    protocolKey: protocol?.key ?? null,
    robotType: protocol?.robotType ?? QM3_ROBOT_TYPE,
    isQuickTransfer: protocol?.protocolKind === 'quick-transfer',
  };
}
