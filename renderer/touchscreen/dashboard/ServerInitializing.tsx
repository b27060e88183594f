/*
 * Shows a large spinner with a text while the robot's server answers 503. The status role lets
 * assistive technology announce it without moving the focus.
 */
import type { ReactElement } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './dashboard.module.css';

export function ServerInitializing(): ReactElement {
  const { t } = useTranslation('device_details');
  return (
    <div className={styles.initializing} role="status">
      <Icon name="qm-spinner" size="6.25rem" spin />
      <StyledText oddStyle="level3HeaderBold">{t('robot_initializing')}</StyledText>
    </div>
  );
}
