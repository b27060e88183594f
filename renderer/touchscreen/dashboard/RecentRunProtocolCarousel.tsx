/*
 * Lays out one card for each given run, in the order given, and passes the callback through by
 * which cards report whether they show anything.
 */
import type { ReactElement } from 'react';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import styles from './dashboard.module.css';
import { RecentRunProtocolCard } from './RecentRunProtocolCard.tsx';

interface RecentRunProtocolCarouselProps {
  recentRunsOfUniqueProtocols: readonly RobotRun[];
  /**
   * Needs a stable identity, because each card's effect depends on it.
   */
  onCardResolved: (runId: string, showsCard: boolean) => void;
}

export function RecentRunProtocolCarousel({
  recentRunsOfUniqueProtocols,
  onCardResolved,
}: RecentRunProtocolCarouselProps): ReactElement {
  return (
    <div className={styles.carousel}>
      {recentRunsOfUniqueProtocols.map(run => (
        <RecentRunProtocolCard key={run.id} runData={run} onCardResolved={onCardResolved} />
      ))}
    </div>
  );
}
