/*
 * Draws the pinned protocols as cards whose size depends on how many there are, and looks up each
 * one's last run by its id.
 */
import type { ReactElement } from 'react';
import type { ProtocolResource } from '#contract/robot-api/runs.ts';
import styles from './list.module.css';
import { type CardSize, PinnedProtocol } from './PinnedProtocol.tsx';
import type { LastRunTimes } from './sort-protocols.ts';

/**
 * Indexed by the number of pins: one card is 'full', two are 'half', and from three on the lookup
 * gives undefined and falls back to 'regular'. The entry at 0 just holds the place, as an empty
 * list draws no cards.
 */
const CARD_SIZES: readonly CardSize[] = ['full', 'full', 'half'];

interface PinnedProtocolCarouselProps {
  /** In the order in which they were pinned. */
  pinnedProtocols: readonly ProtocolResource[];
  lastRunTimes: LastRunTimes;
  setTargetProtocolId: (protocolId: string) => void;
}

export function PinnedProtocolCarousel({
  pinnedProtocols,
  lastRunTimes,
  setTargetProtocolId,
}: PinnedProtocolCarouselProps): ReactElement {
  return (
    <div className={styles.carousel}>
      {pinnedProtocols.map(protocol => (
        <PinnedProtocol
          key={protocol.id}
          protocol={protocol}
          lastRun={lastRunTimes.get(protocol.id)}
          cardSize={CARD_SIZES[pinnedProtocols.length] ?? 'regular'}
          setTargetProtocolId={setTargetProtocolId}
        />
      ))}
    </div>
  );
}
