import type { ProtocolAnalysisOutput } from '#definitions/protocol/types.ts';

export type { ProtocolAnalysisOutput };

/** Why a list was sent. */
export const INITIAL = 'initial';
export const POLL = 'poll';
export const PROTOCOL_ADDITION = 'protocolAddition';
export type ProtocolListActionSource = typeof INITIAL | typeof POLL | typeof PROTOCOL_ADDITION;

/** A change to the store that failed, as far as the user can do something about it. */
export interface ProtocolStoreFailure {
  change: 'add' | 'analyze' | 'remove';
  fileName: string;
  /** The system's code, such as "ENOSPC". */
  code: string | null;
}

/** One protocol directory of the store, as paths. */
export interface StoredProtocolDir {
  dirPath: string;
  modified: number;
  srcFilePaths: string[];
  analysisFilePaths: string[];
}

/** One stored protocol as the windows receive it. */
export interface StoredProtocolData {
  protocolKey: string;
  modified: number;
  srcFileNames: string[];
  srcFiles: Uint8Array[];
  /** Null while no analysis has been written. */
  mostRecentAnalysis: ProtocolAnalysisOutput | null;
}
