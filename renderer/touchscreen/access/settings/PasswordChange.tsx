/*
 * Turns the demand for regular password changes on and off, and lets the user set the number of
 * days between them. Unlike edits that wait for a confirmation, each press here is sent to the
 * robot directly. The page keeps no copy of the setting: both the toggle and the number are
 * derived from authSettings, and the only state is whether the number page is open.
 */
import { type ReactElement, useState } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import {
  PASSWORD_RESET_DAYS_BOUNDS,
  toAuthSettingsPatch,
  toDisplaySettingValue,
} from '#core/access/access-settings.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../../chrome/ChildNavigation.tsx';
import styles from '../access.module.css';
import { SettingsListButton, ToggleSetting } from '../SettingsListButton.tsx';
import { NumericSettingPage } from './NumericSettingPage.tsx';
import type { AccessSettingsPageProps } from './settings-page.ts';

/** Until the user enters another number. */
const DEFAULT_DAYS = 30;

export function PasswordChange({
  settings: { authSettings, patchAuthSettings },
  onClickBack,
}: AccessSettingsPageProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const [isEntryOpen, setIsEntryOpen] = useState(false);
  // Already converted for display, so it can be compared with what the number page returns. Values
  // going the other way pass through toAuthSettingsPatch.
  const days = toDisplaySettingValue('passwordResetTime', authSettings);
  // Null, zero and settings that have not arrived all count as off. Turning the rule off therefore
  // sends null, and turning it on sends DEFAULT_DAYS.
  const isOn = Boolean(authSettings?.passwordResetTime);

  if (isEntryOpen) {
    return (
      <NumericSettingPage
        title={t('odd_length_of_time_before_password_change')}
        description={t('odd_length_of_time_before_password_change_description')}
        label={t('odd_number_of_days')}
        value={days}
        bounds={PASSWORD_RESET_DAYS_BOUNDS}
        onBack={newDays => {
          // Opening the number page and leaving it unchanged sends nothing: with 30 days shown, 30
          // is ignored, while 45 is patched.
          if (newDays !== days) void patchAuthSettings(toAuthSettingsPatch('passwordResetTime', newDays));
          setIsEntryOpen(false);
        }}
      />
    );
  }
  return (
    <>
      <ChildNavigation header={t('odd_password_change_requirement')} onClickBack={onClickBack} />
      <div className={styles.page}>
        <ToggleSetting
          title={t('odd_require_password_changed')}
          value={isOn}
          onClick={() =>
            void patchAuthSettings(
              isOn ? { passwordResetTime: null } : toAuthSettingsPatch('passwordResetTime', DEFAULT_DAYS),
            )
          }
        />
        {isOn && (
          <>
            <StyledText as="h2" oddStyle="level4HeaderBold" className={styles.heading}>
              {t('odd_preferences')}
            </StyledText>
            <SettingsListButton
              title={t('odd_just_length_of_time')}
              value={`${days} ${t('odd_days')}`}
              onClick={() => setIsEntryOpen(true)}
            />
          </>
        )}
      </div>
    </>
  );
}
