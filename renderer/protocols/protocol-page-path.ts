import type { ProtocolAnalysisOutput } from '#contract/protocols.ts';
import { QM2_ROBOT_TYPE } from '#definitions/constants.ts';

/** The address of a protocol's own page; null where it has none: it isn't analysed, or is one for the older robot. */
export function getProtocolPagePath(
  protocolKey: string,
  analysis: ProtocolAnalysisOutput | null,
): string | null {
  const robotType = analysis?.robotType;
  return robotType == null || robotType === QM2_ROBOT_TYPE ? null : `/protocols/${protocolKey}`;
}
