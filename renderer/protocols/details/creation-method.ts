import type { ProtocolAnalysisOutput } from '#contract/protocols.ts';
import type { Translate } from '#renderer/localization/keys.ts';

/** With what the protocol was made, and for which version of it. */
export function describeCreationMethod(
  analysis: ProtocolAnalysisOutput | null,
  t: Translate<'protocol_details'>,
): string {
  if (analysis === null) return t('shared:no_data');
  const { protocolType, schemaVersion, apiVersion = [] } = analysis.config ?? {};
  if (protocolType === 'json') return t('stepwright_version', { version: Number(schemaVersion).toFixed(1) });
  const { stepwright } = getMetadata(analysis);
  if (stepwright !== undefined) {
    return t('stepwright_version', { version: Number.parseInt(String(stepwright), 10).toFixed(1) });
  }
  return t('python_api_version', { version: apiVersion.join('.') });
}

/** What the author says of the protocol: nothing in the record of a failed analysis. */
export function getMetadata(analysis: ProtocolAnalysisOutput | null) {
  const metadata = analysis?.metadata;
  return metadata == null || Array.isArray(metadata) ? {} : metadata;
}
