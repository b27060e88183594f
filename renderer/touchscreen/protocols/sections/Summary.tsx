/*
 * Shows who wrote a protocol, what it is about and when it was added. A missing author drops the
 * whole line, while a missing description or date is replaced by a text that says so.
 */
import type { ReactElement } from 'react';
import { Tag } from '#components/choices/Tag.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { formatTimestampUtc } from '#core/helpers/times.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './sections.module.css';

export interface SummaryProps {
  author: string | null;
  description: string | null;
  date: string | null;
}

/**
 * The checks go by truthiness, so an empty string counts as missing just like null. An empty
 * description therefore shows the "no summary" text in its own style, not a blank paragraph.
 */
export function Summary({ author, description, date }: SummaryProps): ReactElement {
  const { t } = useTranslation(['protocol_details', 'protocol_info', 'shared']);
  return (
    <div className={styles.summary}>
      {author && (
        <StyledText oddStyle="bodyTextSemiBold">
          {formatText(t('author'), 'capitalize')}: {author}
        </StyledText>
      )}
      <StyledText
        oddStyle="bodyTextRegular"
        className={description ? styles.description : styles.no_description}
      >
        {description || formatText(t('no_summary'), 'capitalize')}
      </StyledText>
      <Tag
        type="default"
        shrinkToContent
        text={`${t('protocol_info:date_added')}: ${date ? formatTimestampUtc(date) : t('shared:no_data')}`}
      />
    </div>
  );
}
