/*
 * Holds the list of stored protocols, the analyses in progress and the latest failures of adding
 * or listing. It reacts to actions of the protocol storage area and does no reading or writing
 * itself. Each list that arrives replaces the one before, and failures stay until a later action
 * clears them.
 */
import type { ProtocolStorageAreaAction } from '#contract/actions/protocols.ts';
import type { ProtocolStoreFailure, StoredProtocolData, StoredProtocolDir } from '#contract/protocols.ts';

export interface ProtocolStorageState {
  /** In the main process's order. */
  protocolKeys: string[];
  filesByProtocolKey: Partial<Record<string, StoredProtocolData>>;
  /** False until the first list has come, which takes a while for a large store. */
  isListLoaded: boolean;
  /** Protocols being analyzed; a key stands once for each analysis that was asked for. */
  inProgressAnalysisProtocolKeys: string[];
  addFailureFile: StoredProtocolDir | null;
  addFailureMessage: string | null;
  /** What failed for which file, and why. */
  storeFailure: ProtocolStoreFailure | null;
  listFailureMessage: string | null;
}

const initialState: ProtocolStorageState = {
  protocolKeys: [],
  filesByProtocolKey: {},
  isListLoaded: false,
  inProgressAnalysisProtocolKeys: [],
  addFailureFile: null,
  addFailureMessage: null,
  storeFailure: null,
  listFailureMessage: null,
};

export function protocolStorageReducer(
  state: ProtocolStorageState = initialState,
  action: ProtocolStorageAreaAction,
): ProtocolStorageState {
  switch (action.type) {
    // The keys and the lookup table are built from the same payload, so a protocol missing from
    // the new list vanishes from both. An incomplete list is shown already but doesn't count as
    // loaded; once a complete one has come, a later incomplete one can't turn the flag back.
    case 'protocolStorage:UPDATE_PROTOCOL_LIST':
      return {
        ...state,
        protocolKeys: action.payload.map(protocol => protocol.protocolKey),
        filesByProtocolKey: Object.fromEntries(
          action.payload.map(protocol => [protocol.protocolKey, protocol]),
        ),
        isListLoaded: state.isListLoaded || action.meta?.isIncomplete !== true,
        listFailureMessage: null,
      };
    // The protocols listed so far stay in place beside the message.
    case 'protocolStorage:UPDATE_PROTOCOL_LIST_FAILURE':
      return { ...state, listFailureMessage: action.payload.message };
    // A new attempt clears the failure of the last one just as dismissing it does.
    case 'protocolStorage:ADD_PROTOCOL':
    case 'protocolStorage:CLEAR_ADD_PROTOCOL_FAILURE':
      return { ...state, addFailureFile: null, addFailureMessage: null, storeFailure: null };
    case 'protocolStorage:ADD_PROTOCOL_FAILURE':
      return {
        ...state,
        addFailureFile: action.payload.protocol,
        addFailureMessage: action.payload.message,
        storeFailure: action.payload.failure ?? null,
      };
    case 'protocolStorage:ANALYZE_PROTOCOL':
      return {
        ...state,
        inProgressAnalysisProtocolKeys: [...state.inProgressAnalysisProtocolKeys, action.payload.protocolKey],
      };
    case 'protocolStorage:ANALYZE_PROTOCOL_SUCCESS':
    case 'protocolStorage:ANALYZE_PROTOCOL_FAILURE':
      return {
        ...state,
        inProgressAnalysisProtocolKeys: state.inProgressAnalysisProtocolKeys.filter(
          key => key !== action.payload.protocolKey,
        ),
      };
    // Returns the same object, so subscribers see no change.
    default:
      return state;
  }
}
