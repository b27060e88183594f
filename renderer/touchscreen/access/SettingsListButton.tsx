/*
 * Provides two rows for lists of settings, both built on `RobotSettingButton`: one leads to a
 * further page, the other shows a switch. Neither keeps any state; the caller passes the value and
 * acts on the click.
 */
import type { ReactElement } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { OnOffToggle } from '../shared/OnOffToggle.tsx';
import { RobotSettingButton } from '../shared/RobotSettingButton.tsx';
import styles from './access.module.css';

export interface SettingsListButtonProps {
  title: string;
  /**
   * Without a value the row shows just its icon.
   */
  value?: string;
  onClick: () => void;
}

/** Leads to a setting's own page, and tells how it stands. */
export function SettingsListButton({ title, value, onClick }: SettingsListButtonProps): ReactElement {
  return (
    <RobotSettingButton
      settingName={title}
      rightElement={
        <span className={styles.value}>
          {value && (
            <StyledText as="span" oddStyle="level4HeaderRegular">
              {value}
            </StyledText>
          )}
          <Icon name="more" size="3rem" />
        </span>
      }
      onClick={onClick}
    />
  );
}

export interface ToggleSettingProps {
  title: string;
  detail?: string;
  value: boolean;
  onClick: () => void;
}

/**
 * The whole row is the button and the switch merely displays. It turns when the caller passes a
 * new `value`, so a change that fails leaves it where it was.
 */
export function ToggleSetting({ title, detail, value, onClick }: ToggleSettingProps): ReactElement {
  return (
    <RobotSettingButton
      settingName={title}
      settingInfo={detail}
      rightElement={<OnOffToggle isOn={value} />}
      onClick={onClick}
    />
  );
}
