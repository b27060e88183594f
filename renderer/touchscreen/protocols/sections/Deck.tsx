/*
 * Draws the deck from a protocol's newest analysis. Nothing shows as long as there is no analysis,
 * and one with errors gives the empty notice instead of a deck.
 */
import type { ReactElement } from 'react';
import { ProtocolDeck } from '#components/deck/ProtocolDeck.tsx';
import { useNewestProtocolAnalysis } from '#core/runs/run-protocol.ts';
import { EmptySection } from './EmptySection.tsx';
import styles from './sections.module.css';

export function Deck({ protocolId }: { protocolId: string }): ReactElement | null {
  const analysis = useNewestProtocolAnalysis(protocolId);
  if (analysis === null) return null;
  if (analysis.errors.length > 0) return <EmptySection section="deck" />;
  return (
    <div className={styles.deck}>
      <ProtocolDeck protocolAnalysis={analysis} />
    </div>
  );
}
