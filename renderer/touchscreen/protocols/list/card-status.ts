import type { ProtocolResource } from '#contract/robot-api/runs.ts';

export type ProtocolCardStatus = 'loading' | 'failed' | 'requires-csv' | 'ready';

/** One good analysis is enough: the others may have been made with values that don't fit the protocol. */
export function getProtocolCardStatus({
  analysisSummaries,
}: Pick<ProtocolResource, 'analysisSummaries'>): ProtocolCardStatus {
  const completed = analysisSummaries.filter(({ status }) => status === 'completed');
  if (completed.some(({ result }) => result === 'ok')) return 'ready';
  switch (completed[0]?.result) {
    case undefined:
      return completed.length === 0 ? 'loading' : 'ready';
    case 'parameter-value-required':
      return 'requires-csv';
    default:
      return 'failed';
  }
}
