import { type ReactElement, useEffect } from 'react';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { useProtocolQuery } from '#core/data/protocol-queries.ts';
import { ProtocolWithLastRun } from './ProtocolWithLastRun.tsx';

interface RecentRunProtocolCardProps {
  runData: RobotRun;
  /** Tells whether the run shows a card. */
  onCardResolved: (runId: string, showsCard: boolean) => void;
}

/** A run's protocol, unless the robot doesn't have it any more or it was a quick transfer. */
export function RecentRunProtocolCard({
  runData,
  onCardResolved,
}: RecentRunProtocolCardProps): ReactElement | null {
  const { data: protocol, failureReason, isLoading } = useProtocolQuery(runData.protocolId);
  const isKnown = !isLoading || failureReason !== null;
  const showsCard = protocol !== undefined && protocol.data.protocolKind !== 'quick-transfer';
  useEffect(() => {
    if (isKnown) onCardResolved(runData.id, showsCard);
  }, [isKnown, showsCard, runData.id, onCardResolved]);

  return showsCard ? <ProtocolWithLastRun runData={runData} protocolData={protocol.data} /> : null;
}
