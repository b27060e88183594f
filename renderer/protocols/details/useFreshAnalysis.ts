import { useLayoutEffect, useRef } from 'react';
import { analyzeStoredProtocol } from '#contract/actions/protocols.ts';
import type { StoredProtocolData } from '#contract/protocols.ts';
import { useAppDispatch } from '#core/store/hooks.ts';
import { type AnalysisStatus, getAnalysisStatus } from '../analysis-status.ts';
import { useIsAnalyzing } from '../useIsAnalyzing.ts';

/**
 * How the protocol's analysis stands. An outdated one is redone, but only once: the new one may be outdated as well,
 * and each takes a whole process.
 */
export function useFreshAnalysis({
  protocolKey,
  mostRecentAnalysis,
}: Pick<StoredProtocolData, 'protocolKey' | 'mostRecentAnalysis'>): AnalysisStatus {
  const dispatch = useAppDispatch();
  const status = getAnalysisStatus(useIsAnalyzing(protocolKey), mostRecentAnalysis);
  const redoneKey = useRef<string | null>(null);

  // Before the page is painted: it then never shows for a moment that the analysis is outdated.
  useLayoutEffect(() => {
    if (status !== 'stale' || redoneKey.current === protocolKey) return;
    redoneKey.current = protocolKey;
    dispatch(analyzeStoredProtocol(protocolKey));
  }, [dispatch, status, protocolKey]);
  return status;
}
