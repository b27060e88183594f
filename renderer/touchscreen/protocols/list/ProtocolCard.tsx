/*
 * Draws one protocol as a row with its name, its last run and the date it was added. The status
 * shapes the name's column, with a spinner while it is loading and a chip when the analysis has
 * failed or a CSV file is needed. CardButton around it handles taps and long presses, so what is
 * built here is just the content.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Chip } from '#components/choices/Chip.tsx';
import { Icon } from '#components/icons/Icon.tsx';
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

interface ProtocolCardProps {
  protocol: ProtocolResource;
  /**
   * Undefined when the protocol has no entry among the last run times; null is accepted too.
   */
  lastRun?: string | null;
  setTargetProtocolId: (protocolId: string) => void;
}

/** A row of the list of protocols. */
export function ProtocolCard({ protocol, lastRun, setTargetProtocolId }: ProtocolCardProps): ReactElement {
  const { t } = useTranslation('protocol_info');
  // The wrapping class below is chosen by comparing this text with t('less_than_a_minute_ago'), so
  // the hook has to return exactly that translation for the two to match.
  const lastRunTime = useLastRunTime(lastRun);
  // At most one of the three marks shows, since they test the same status for different values. A
  // loading protocol keeps its name, with a class of its own, and can still be opened.
  const status = getProtocolCardStatus(protocol);
  return (
    <CardButton protocol={protocol} setTargetProtocolId={setTargetProtocolId} className={styles.columns}>
      <span className={styles.name_column}>
        {status === 'loading' && (
          <Icon name="qm-spinner" size="2.5rem" spin flexShrink={0} aria-label="Protocol is loading" />
        )}
        <span className={styles.name_lines}>
          {status === 'failed' && (
            <Chip type="error" background={false} text={formatText(t('failed_analysis'), 'capitalize')} />
          )}
          {status === 'requires-csv' && <Chip type="warning" background={false} text={t('requires_csv')} />}
          <StyledText
            as="span"
            oddStyle="level4HeaderSemiBold"
            className={clsx(styles.name, status === 'loading' && styles.loading)}
          >
            {getRobotProtocolDisplayName(protocol)}
          </StyledText>
        </span>
      </span>
      <StyledText
        as="span"
        oddStyle="bodyTextRegular"
        // The only one that is too long for its column.
        className={clsx(styles.detail, lastRunTime === t('less_than_a_minute_ago') && styles.wrapping)}
      >
        {lastRunTime}
      </StyledText>
      <StyledText as="span" oddStyle="bodyTextRegular" className={styles.detail}>
        {formatTimestampUtc(protocol.createdAt)}
      </StyledText>
    </CardButton>
  );
}
