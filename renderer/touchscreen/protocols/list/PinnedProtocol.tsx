/*
 * Shows a pinned protocol as a card with its name, the time of its last run and the date it was
 * added, plus a chip if its analysis failed or it needs a CSV file. Taps and long presses are left
 * to CardButton, which gets the protocol and the delete callback unchanged. The card size picks
 * both a class and the text style of the name.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Chip } from '#components/choices/Chip.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { ProtocolResource } from '#contract/robot-api/runs.ts';
import { getRobotProtocolDisplayName } from '#core/helpers/stored-protocol-name.ts';
import { formatTimestampUtc } from '#core/helpers/times.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useLastRunTime } from '../../shared/time-ago.ts';
import { CardButton } from './CardButton.tsx';
import { getProtocolCardStatus } from './card-status.ts';
import styles from './list.module.css';

/**
 * The values double as class names looked up in list.module.css, so a new size needs a class of
 * the same name there.
 */
export type CardSize = 'full' | 'half' | 'regular';

interface PinnedProtocolProps {
  protocol: ProtocolResource;
  /**
   * Null and undefined are treated alike, as no known run.
   */
  lastRun?: string | null;
  cardSize?: CardSize;
  setTargetProtocolId: (protocolId: string) => void;
}

export function PinnedProtocol({
  protocol,
  lastRun,
  cardSize = 'full',
  setTargetProtocolId,
}: PinnedProtocolProps): ReactElement {
  const { t } = useTranslation('protocol_info');
  // Called without a last run too, since a hook can't be skipped. What it returns then is shown as
  // it stands, while a real time is set into the 'last_run_time' sentence.
  const lastRunTime = useLastRunTime(lastRun);
  const status = getProtocolCardStatus(protocol);
  return (
    <CardButton
      protocol={protocol}
      setTargetProtocolId={setTargetProtocolId}
      className={clsx(styles.pinned, styles[cardSize])}
    >
      {status === 'requires-csv' && (
        <Chip type="warning" chipSize="small" iconName="qm-alert" text={t('requires_csv')} />
      )}
      {status === 'failed' && (
        <Chip type="error" chipSize="small" text={formatText(t('failed_analysis'), 'capitalize')} />
      )}
      <StyledText
        as="span"
        oddStyle={cardSize === 'full' ? 'level2HeaderBold' : 'level4HeaderBold'}
        className={styles.pinned_name}
      >
        {getRobotProtocolDisplayName(protocol)}
      </StyledText>
      <span className={styles.pinned_times}>
        <StyledText as="span" oddStyle="smallBodyTextRegular">
          {lastRun == null ? lastRunTime : t('last_run_time', { time: lastRunTime })}
        </StyledText>
        <StyledText as="span" oddStyle="smallBodyTextRegular">
          {t('date_added_date', { date: formatTimestampUtc(protocol.createdAt) })}
        </StyledText>
      </span>
    </CardButton>
  );
}
