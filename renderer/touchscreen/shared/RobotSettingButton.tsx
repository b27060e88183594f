/*
 * Lays out one setting as a button across the row: an optional icon, the name with an optional
 * line of information, and something at the right end. The whole row is the target of the tap, so
 * what stands at the right is there to show a state rather than to take taps of its own.
 */
import type { ReactElement, ReactNode } from 'react';
import { Icon, type IconName } from '#components/icons/Icon.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import styles from './RobotSettingButton.module.css';

export interface RobotSettingButtonProps {
  settingName: string;
  settingInfo?: string;
  iconName?: IconName;
  /** An arrow to the setting's own page without it. */
  rightElement?: ReactNode;
  /**
   * Left out, the row is still a button, but a tap on it does nothing.
   */
  onClick?: () => void;
  dataTestId?: string;
}

/** A row of a list of settings. */
export function RobotSettingButton({
  settingName,
  settingInfo,
  iconName,
  rightElement,
  onClick,
  dataTestId,
}: RobotSettingButtonProps): ReactElement {
  return (
    <Btn type="button" className={styles.row} data-testid={dataTestId} onClick={() => onClick?.()}>
      {iconName && <Icon name={iconName} size="3rem" className={styles.icon} />}
      <span className={styles.texts}>
        <StyledText as="span" oddStyle="level4HeaderSemiBold">
          {settingName}
        </StyledText>
        {settingInfo && (
          <StyledText as="span" oddStyle="bodyTextRegular" className={styles.info}>
            {settingInfo}
          </StyledText>
        )}
      </span>
      {rightElement ?? <Icon name="more" size="3rem" className={styles.icon} />}
    </Btn>
  );
}
