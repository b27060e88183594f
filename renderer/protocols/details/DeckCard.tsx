/*
 * Shows the deck of a protocol in a card and, on request, the same deck in a modal. The status
 * decides whether the card holds the deck and whether its button works, while a single local state
 * decides whether the modal is mounted. The modal goes through a portal, so its DOM lies outside
 * the card although it stays a React child of it.
 */
import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { ProtocolDeck } from '#components/deck/ProtocolDeck.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { ProtocolAnalysisOutput } from '#contract/protocols.ts';
import { getModalPortalEl } from '#core/frame/portals.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { AnalysisStatus } from '../analysis-status.ts';
import styles from './DeckCard.module.css';

interface DeckCardProps {
  analysis: ProtocolAnalysisOutput | null;
  status: AnalysisStatus;
}

/** The deck with which the protocol starts; a click shows it large. */
export function DeckCard({ analysis, status }: DeckCardProps): ReactElement {
  const { t } = useTranslation('protocol_details');
  const [isLargeViewOpen, setIsLargeViewOpen] = useState(false);
  // Having an analysis is not enough. With any status other than 'complete' the card stays empty
  // and the button is disabled, even if analysis holds an earlier result.
  const hasDeck = status === 'complete';
  // One element is used in two places. React mounts it separately in the card and in the modal, so
  // the two share props but no component state.
  const deck = <ProtocolDeck protocolAnalysis={analysis} />;

  return (
    <div className={styles.card} data-testid="ProtocolDetails_deckMap">
      <div className={styles.title}>
        <StyledText as="h2" desktopStyle="bodyDefaultSemiBold">
          {t('deck_view')}
        </StyledText>
        <Btn
          type="button"
          className={styles.expand_button}
          aria-label={t('deck_view')}
          disabled={!hasDeck}
          onClick={() => setIsLargeViewOpen(true)}
        >
          <Icon name="union" size="1rem" />
        </Btn>
      </div>
      <div className={hasDeck ? styles.deck : styles.no_deck}>{hasDeck && deck}</div>
      {isLargeViewOpen &&
        createPortal(
          <Modal title={t('deck_view')} width="min(50rem, 100%)" onClose={() => setIsLargeViewOpen(false)}>
            {deck}
          </Modal>,
          getModalPortalEl(),
        )}
    </div>
  );
}
