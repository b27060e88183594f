import type { ProtocolAnalysisOutput } from '#contract/protocols.ts';

/** The name that its author gave the protocol, else that of its file. */
export function getStoredProtocolDisplayName(
  protocolKey: string,
  srcFileNames: readonly string[],
  analysis: ProtocolAnalysisOutput | null,
): string {
  const metadata = analysis?.metadata;
  const givenName = metadata && !Array.isArray(metadata) ? metadata.protocolName : null;
  return givenName || srcFileNames[0] || protocolKey;
}
