/*
 * Tells that a protocol has nothing to show in one of its sections; the sections render it in
 * place of their table or deck.
 */
import type { ReactElement } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './sections.module.css';

interface EmptySectionProps {
  section: 'parameters' | 'hardware' | 'labware' | 'liquids' | 'deck';
}

export function EmptySection({ section }: EmptySectionProps): ReactElement {
  const { t } = useTranslation('protocol_details');

  function getText(): string {
    if (section === 'liquids') return t('liquids_not_in_protocol');
    if (section === 'parameters') return t('no_parameters');
    // The section's name doubles as a translation key here, so a new section needs a text under
    // that same key unless it gets a sentence of its own above.
    return t('not_in_protocol', { section: t(section) });
  }
  return (
    <div className={styles.empty}>
      <Icon name="qm-alert" size="3rem" aria-label="EmptySection_qm-alert" />
      <StyledText oddStyle="level4HeaderSemiBold">{formatText(getText(), 'capitalize')}</StyledText>
    </div>
  );
}
