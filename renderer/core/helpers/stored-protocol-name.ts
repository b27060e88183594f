import type { ProtocolAnalysisOutput } from '#contract/protocols.ts';
import type { ProtocolResource } from '#contract/robot-api/runs.ts';
import { shortenName } from '#definitions/shorten-name.ts';

/** The name that its author gave the protocol, else that of its file. */
export function getStoredProtocolDisplayName(
  protocolKey: string,
  srcFileNames: readonly string[],
  analysis: ProtocolAnalysisOutput | null,
): string {
  return getGivenProtocolName(analysis?.metadata) || srcFileNames[0] || protocolKey;
}

/** The same for a protocol that lies on a robot. */
export function getRobotProtocolDisplayName({ metadata, files }: ProtocolResource): string {
  return getGivenProtocolName(metadata) || (files[0]?.name ?? '');
}

/** Authors may write anything in place of a name. A record can't be shown, and would take the whole page with it. */
export function getGivenProtocolName(metadata: object | undefined): string | null {
  const { protocolName } = (metadata ?? {}) as { protocolName?: unknown };
  const isName = typeof protocolName === 'string' || typeof protocolName === 'number';
  return isName ? shortenName(String(protocolName).trim()) : null;
}
