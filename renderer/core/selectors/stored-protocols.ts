/*
 * Reads stored protocols from the state, as a list or one by one, and tells whether an analysis is
 * under way. The list follows protocolKeys and leaves out keys that have no file data.
 */
import { createSelector } from '@reduxjs/toolkit';
import type { StoredProtocolData } from '#contract/protocols.ts';
import type { State } from '../store/state.ts';

/** In the main process's order. */
export const getStoredProtocols = createSelector(
  (state: State) => state.protocolStorage.protocolKeys,
  (state: State) => state.protocolStorage.filesByProtocolKey,
  (protocolKeys, filesByProtocolKey): StoredProtocolData[] =>
    protocolKeys.flatMap(protocolKey => filesByProtocolKey[protocolKey] ?? []),
);

export function getStoredProtocol(state: State, protocolKey: string | null): StoredProtocolData | null {
  const protocols = state.protocolStorage.filesByProtocolKey;
  // The own-property check keeps a key such as "constructor" from finding something inherited from
  // Object.prototype.
  return protocolKey !== null && Object.hasOwn(protocols, protocolKey) ? protocols[protocolKey]! : null;
}

export function getIsProtocolAnalysisInProgress(state: State, protocolKey: string): boolean {
  return state.protocolStorage.inProgressAnalysisProtocolKeys.includes(protocolKey);
}
