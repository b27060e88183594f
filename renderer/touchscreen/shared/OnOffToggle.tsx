import clsx from 'clsx';
import type { ReactElement } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './RobotSettingButton.module.css';

/** Shows how the setting of a row stands. The row itself takes the tap. */
export function OnOffToggle({ isOn }: { isOn: boolean }): ReactElement {
  const { t } = useTranslation('shared');
  return (
    <StyledText as="span" oddStyle="level4HeaderSemiBold" className={clsx(styles.toggle, isOn && styles.on)}>
      {t(isOn ? 'on' : 'off')}
    </StyledText>
  );
}
