import { useState } from 'react';
import { getIsProtocolAnalysisInProgress, getStoredProtocols } from '#core/selectors/stored-protocols.ts';
import { useAppSelector } from '#core/store/hooks.ts';

/** Whether a protocol is being analysed. It is until the list has come that holds the new analysis. */
export function useIsAnalyzing(protocolKey: string): boolean {
  const isInProgress = useAppSelector(state => getIsProtocolAnalysisInProgress(state, protocolKey));
  const list = useAppSelector(getStoredProtocols);
  const hasListFailed = useAppSelector(state => state.protocolStorage.listFailureMessage !== null);
  const [listBefore, setListBefore] = useState<typeof list | null>(null);
  if (isInProgress && listBefore !== list) setListBefore(list);
  return isInProgress || (listBefore === list && !hasListFailed);
}
