import type { ReactElement } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './ChooseRobotSlideout.module.css';

/** What a button says while a robot is at work on what it asked for. */
export function SendingButtonLabel(): ReactElement {
  const { t } = useTranslation('protocol_details');
  return (
    <span className={styles.sending_label}>
      {t('sending')}
      <Icon name="qm-spinner" size="1rem" spin data-testid="sending-spinner" />
    </span>
  );
}
