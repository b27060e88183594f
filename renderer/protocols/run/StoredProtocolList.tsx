/*
 * Lists protocols as cards to choose from and puts messages under the selected one. Selection and
 * run creation errors belong to the parent; a click only reports the protocol's key. Each card's
 * look follows from the stored analysis status and from whether making a run has failed.
 * Thumbnails hold the one piece of state here, whether they have been in sight, so that decks are
 * drawn as the user scrolls to them.
 */
import { Fragment, type ReactElement, useEffect, useRef, useState } from 'react';
import { Link } from 'react-router';
import { ProtocolDeck } from '#components/deck/ProtocolDeck.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import type { StoredProtocolData } from '#contract/protocols.ts';
import { ErrorBoundary } from '#core/frame/ErrorBoundary.tsx';
import { getStoredProtocolDisplayName } from '#core/helpers/stored-protocol-name.ts';
import { MiniCard } from '#renderer/devices/MiniCard.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getStoredAnalysisStatus } from '../analysis-status.ts';
import { RunCreationError } from './RunCreationError.tsx';
import styles from './StoredProtocolList.module.css';
import type { RunCreation } from './useCreateRunFromProtocolSource.ts';

interface StoredProtocolListProps extends Pick<RunCreation, 'runCreationError' | 'runCreationErrorCode'> {
  protocols: readonly StoredProtocolData[];
  /**
   * Compared by protocolKey and not by identity, so a fresh copy of the same protocol from the
   * store stays selected. With null no card is selected.
   */
  selectedProtocol: StoredProtocolData | null;
  handleSelectProtocol: (protocolKey: string) => void;
  robotName: string;
}

/** The protocols that a robot can run, one of them selected, with what is wrong with it. */
export function StoredProtocolList({
  protocols,
  selectedProtocol,
  handleSelectProtocol,
  robotName,
  runCreationError,
  runCreationErrorCode,
}: StoredProtocolListProps): ReactElement {
  const { t } = useTranslation('device_details');
  // An empty list gets a hint with a link to the protocols page in place of the cards.
  if (protocols.length === 0) {
    return (
      <div className={styles.empty}>
        <Icon name="qm-alert" size="1.25rem" color={COLORS.grey30} />
        <StyledText as="h3" desktopStyle="bodyDefaultSemiBold">
          {t('no_protocols_found')}
        </StyledText>
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {t.rich('to_run_protocol_go_to_protocols_page', { navlink: <ProtocolsLink /> })}
        </StyledText>
      </div>
    );
  }
  return (
    <div className={styles.list}>
      {protocols.map(protocol => {
        const { protocolKey, srcFileNames, mostRecentAnalysis } = protocol;
        const isSelected = protocolKey === selectedProtocol?.protocolKey;
        const status = getStoredAnalysisStatus(mostRecentAnalysis);
        // True for 'missing' as well, so a selected protocol without an analysis gets the yellow
        // icon although AnalysisWarning has no text for it.
        const needsAttention = status !== 'complete';
        // The error belongs to the attempt and not to one protocol, so the flag is the same for
        // each card; the icon and the message are limited to the selected one. A failure outranks
        // a warning in colour: a stale analysis together with an error gives a red icon, and both
        // paragraphs are drawn below the card.
        const hasFailed = runCreationError !== null;
        return (
          <Fragment key={protocolKey}>
            <MiniCard
              isSelected={isSelected}
              isError={hasFailed}
              isWarning={needsAttention}
              onClick={() => handleSelectProtocol(protocolKey)}
            >
              <div className={styles.protocol}>
                <Thumbnail protocol={protocol} />
                <StyledText as="p" desktopStyle="bodyDefaultSemiBold" className={styles.name}>
                  {getStoredProtocolDisplayName(protocolKey, srcFileNames, mostRecentAnalysis)}
                </StyledText>
                {isSelected && (hasFailed || needsAttention) && (
                  <Icon
                    name="qm-alert"
                    size="1.25rem"
                    color={hasFailed ? COLORS.red50 : COLORS.yellow50}
                    flexShrink={0}
                  />
                )}
              </div>
            </MiniCard>
            {isSelected && (
              <>
                <RunCreationError {...{ runCreationError, runCreationErrorCode, robotName }} />
                <AnalysisWarning status={status} />
              </>
            )}
          </Fragment>
        );
      })}
    </div>
  );
}

/**
 * Picks the text by status. 'parameterRequired' asks for a CSV file, and 'stale' has its own
 * sentence. What is left counts as failed, so a status added later would be reported as a failed
 * analysis unless it gets a branch here.
 */
function AnalysisWarning({
  status,
}: {
  status: ReturnType<typeof getStoredAnalysisStatus>;
}): ReactElement | null {
  const { t } = useTranslation('device_details');
  if (status === 'complete' || status === 'missing') return null;
  return (
    <StyledText as="p" desktopStyle="bodyDefaultRegular" className={styles.warning}>
      {status === 'parameterRequired' ? (
        t('csv_required_for_analysis')
      ) : (
        <>
          {t(status === 'stale' ? 'protocol_analysis_stale' : 'protocol_analysis_failed')}{' '}
          {t.rich('protocol_details_page_reanalyze', { navlink: <ProtocolsLink /> })}
        </>
      )}
    </StyledText>
  );
}

/**
 * The children are the link text that the translation puts in. The props are spread first, so the
 * target and the class stay as set here.
 */
function ProtocolsLink(props: { children?: string }): ReactElement {
  return <Link {...props} to="/protocols" className={styles.link} />;
}

/** Drawn once it comes into sight: decks take time, and there may be hundreds. */
function Thumbnail({ protocol: { mostRecentAnalysis } }: { protocol: StoredProtocolData }): ReactElement {
  // The box is rendered in both cases, with a deck or without, so the ref is filled by the time
  // the effect reads it.
  const boxRef = useRef<HTMLDivElement>(null);
  // Goes from false to true once and never back, so a deck that has been drawn stays when it is
  // scrolled out of sight.
  const [wasSeen, setWasSeen] = useState(false);
  const hasDeck = getStoredAnalysisStatus(mostRecentAnalysis) === 'complete';

  useEffect(() => {
    // The observer reports once soon after it starts, so boxes already in view get their deck
    // without scrolling. One call may carry several entries for the same box, and one that
    // intersects is enough.
    const observer = new IntersectionObserver(entries => {
      if (entries.some(({ isIntersecting }) => isIntersecting)) setWasSeen(true);
    });
    observer.observe(boxRef.current!);
    // Ends the watch when the card goes away, for example because the protocol has left the list.
    return () => observer.disconnect();
  }, []);

  // The class depends on hasDeck alone, so the box does not change its style when the deck
  // arrives. A deck that throws while it is drawn is replaced by nothing, which leaves the card
  // and the rest of the list usable.
  return (
    <div ref={boxRef} className={hasDeck ? styles.deck : styles.no_deck}>
      {hasDeck && wasSeen && (
        <ErrorBoundary Fallback={() => null}>
          <ProtocolDeck protocolAnalysis={mostRecentAnalysis} />
        </ErrorBoundary>
      )}
    </div>
  );
}
