/*
 * Draws the top of the protocol page: notices about the analysis, the title with its buttons, the
 * description, a row of tags and the overflow menu. What it shows comes from the analysis and its
 * status, and it keeps no state of its own. Actions leave it in two ways: visualizing navigates to
 * another route, while running and sending call setters that open slideouts owned by the parent.
 */
import type { ReactElement } from 'react';
import { useNavigate } from 'react-router';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { Tag } from '#components/choices/Tag.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { ProtocolAnalysisOutput, StoredProtocolData } from '#contract/protocols.ts';
import {
  ANALYTICS_LAUNCH_PROTOCOL_VISUALIZATION,
  ANALYTICS_PROCEED_TO_RUN,
} from '#core/analytics/event-names.ts';
import { useTrackEvent } from '#core/analytics/useTrackEvent.ts';
import { QM2_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import { shortenName } from '#definitions/shorten-name.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { AnalysisStatus } from '../analysis-status.ts';
import { ProtocolAnalysisStale } from '../list/ProtocolAnalysisStale.tsx';
import { ProtocolOverflowMenu } from '../list/ProtocolOverflowMenu.tsx';
import { ProtocolStatusBanner } from '../list/ProtocolStatusBanner.tsx';
import { ProtocolAnalysisFailure } from '../run/ProtocolAnalysisFailure.tsx';
import { formatShortTime } from '../short-time.ts';
import { describeCreationMethod, getMetadata } from './creation-method.ts';
import { ProtocolDescription } from './ProtocolDescription.tsx';
import styles from './ProtocolDetailsHeader.module.css';

interface ProtocolDetailsHeaderProps {
  analysisStatus: AnalysisStatus;
  mostRecentAnalysis: ProtocolAnalysisOutput | null;
  protocolKey: string;
  protocolDisplayName: string;
  robotType: RobotType | null;
  modified: number;
  /** The whole protocol, for its menu. */
  props: StoredProtocolData;
  /**
   * The type admits only true, so the header can open the slideout but has no say in closing it.
   * The same holds for the setter below.
   */
  setShowChooseRobotToRunProtocolSlideout: (isShown: true) => void;
  setShowSendProtocolToZevoSlideout: (isShown: true) => void;
}

/**
 * The prop called props is renamed to protocol here; it is passed on to the overflow menu and used
 * for nothing else.
 */
export function ProtocolDetailsHeader({
  analysisStatus,
  mostRecentAnalysis,
  protocolKey,
  protocolDisplayName,
  robotType,
  modified,
  props: protocol,
  setShowChooseRobotToRunProtocolSlideout,
  setShowSendProtocolToZevoSlideout,
}: ProtocolDetailsHeaderProps): ReactElement {
  const { t } = useTranslation(['protocol_details', 'shared']);
  const navigate = useNavigate();
  const trackEvent = useTrackEvent();
  // A missing description becomes an empty text, which is falsy, so no description is drawn. Any
  // truthy value goes through String() before it is passed on, because ProtocolDescription relies
  // on length and slice.
  const { description = '', author } = getMetadata(mostRecentAnalysis);
  const analysedAt = mostRecentAnalysis?.createdAt;
  // Each text also serves as the React key of its tag, so no two may be equal. The author falls
  // back with || and not ??, so that an empty result of shortenName also gives the no_data text.
  const tags = [
    `${formatText(t('date_added'), 'capitalize')}:  ${formatShortTime(modified)}`,
    `${formatText(t('last_analyzed'), 'capitalize')}:  ${analysedAt ? formatShortTime(analysedAt) : t('shared:no_data')}`,
    describeCreationMethod(mostRecentAnalysis, t),
    `${formatText(t('author'), 'capitalize')}: ${shortenName(author ?? '') || t('shared:no_data')}`,
  ];

  // Sends the event before leaving the page. Without an analysis the number of commands is
  // reported as 0.
  function visualize(): void {
    trackEvent({
      name: ANALYTICS_LAUNCH_PROTOCOL_VISUALIZATION,
      properties: {
        sourceLocation: 'protocol details header',
        numberOfAtomicCommands: mostRecentAnalysis?.commands.length ?? 0,
      },
    });
    navigate(`/protocols/${protocolKey}/visualization`);
  }

  // Belongs to the main button alone. The overflow menu opens the same slideout by calling the
  // setter directly, so this event is not sent from here for a run started in the menu.
  function startSetup(): void {
    trackEvent({ name: ANALYTICS_PROCEED_TO_RUN, properties: { sourceLocation: 'ProtocolsDetail' } });
    setShowChooseRobotToRunProtocolSlideout(true);
  }

  // The status has one value at a time, so the stale and the error notice exclude each other. The
  // banner for required parameter values depends on the analysis result as well and can stand
  // above either of them; during loading none of the three appears. The visualize button is left
  // out for QM2_ROBOT_TYPE only, so a null robotType still gets it.
  return (
    <header className={styles.header}>
      {analysisStatus !== 'loading' && mostRecentAnalysis?.result === 'parameter-value-required' && (
        <ProtocolStatusBanner />
      )}
      {analysisStatus === 'stale' && <ProtocolAnalysisStale protocolKey={protocolKey} />}
      {analysisStatus === 'error' && mostRecentAnalysis && (
        <ProtocolAnalysisFailure
          protocolKey={protocolKey}
          errors={mostRecentAnalysis.errors.map(({ detail }) => detail)}
        />
      )}
      <div className={styles.title_row}>
        <StyledText as="h1" desktopStyle="headingSmallBold" className={styles.title}>
          {protocolDisplayName}
        </StyledText>
        <div className={styles.buttons}>
          {robotType !== QM2_ROBOT_TYPE && (
            <SecondaryButton type="button" onClick={visualize}>
              {t('visualize')}
            </SecondaryButton>
          )}
          <PrimaryButton
            type="button"
            whiteSpace="nowrap"
            data-testid="ProtocolDetails_runProtocol"
            disabled={analysisStatus === 'loading'}
            onClick={startSetup}
          >
            {t('start_setup')}
          </PrimaryButton>
        </div>
      </div>
      {description && <ProtocolDescription description={String(description)} />}
      <div className={styles.tags}>
        {tags.map(text => (
          <Tag key={text} type="default" text={text} />
        ))}
      </div>
      <div className={styles.menu}>
        <ProtocolOverflowMenu
          storedProtocolData={protocol}
          handleRunProtocol={() => setShowChooseRobotToRunProtocolSlideout(true)}
          handleSendProtocolToZevo={() => setShowSendProtocolToZevoSlideout(true)}
        />
      </div>
    </header>
  );
}
