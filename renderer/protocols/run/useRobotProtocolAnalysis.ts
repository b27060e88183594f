import { useEffect, useRef } from 'react';
import type { ProtocolBody, ProtocolResource } from '#contract/robot-api/runs.ts';
import {
  PROTOCOL_POLL_MS,
  useProtocolAnalysisAsDocumentQuery,
  useProtocolQuery,
} from '#core/data/protocol-queries.ts';
import { useCreateProtocolAnalysisMutation } from '#core/data/protocol-writes.ts';
import type { CompletedProtocolAnalysis } from '#definitions/protocol/types.ts';

export const ROBOT_ANALYSIS_POLL_MS = 5000;

export interface RobotProtocolAnalysis {
  analysis: CompletedProtocolAnalysis | null;
  analysisId: string | null;
  /** Also while nothing is known of it. */
  isAnalyzing: boolean;
  protocolRecord: ProtocolBody | null;
}

/** Follows the robot's own analysis of a protocol that lies on it, and asks for one where there is none. */
export function useRobotProtocolAnalysis(protocolId: string | null): RobotProtocolAnalysis {
  const { data: protocolRecord = null } = useProtocolQuery(
    protocolId,
    {
      staleTime: Number.POSITIVE_INFINITY,
      refetchInterval: ({ state }) =>
        getNewestAnalysis(state.data?.data)?.status !== 'completed' && PROTOCOL_POLL_MS,
    },
    true,
  );
  const analysisId = getNewestAnalysis(protocolRecord?.data)?.id ?? null;
  const { data: analysis = null } = useProtocolAnalysisAsDocumentQuery(protocolId, analysisId, {
    refetchInterval: ({ state }) => state.data?.status !== 'completed' && ROBOT_ANALYSIS_POLL_MS,
  });

  const { createProtocolAnalysis } = useCreateProtocolAnalysisMutation(protocolId);
  const askedFor = useRef<string | null>(null);
  useEffect(() => {
    if (protocolId === null || protocolRecord === null || analysisId !== null) return;
    // A refusal isn't asked again: as a rule the robot is at it already.
    if (askedFor.current === protocolId) return;
    askedFor.current = protocolId;
    createProtocolAnalysis({ protocolKey: protocolId, forceReAnalyze: false });
  }, [protocolId, protocolRecord, analysisId, createProtocolAnalysis]);

  return { analysis, analysisId, isAnalyzing: analysis?.status !== 'completed', protocolRecord };
}

function getNewestAnalysis(protocol: ProtocolResource | undefined) {
  return protocol?.analysisSummaries.at(-1);
}
