/*
 * Lists the robot's login rules with their present values and opens a page for the one that is
 * tapped. A single state says which page is open, and null stands for the list. Numbers entered on
 * a page are sent as a patch, and the list comes back without waiting for the answer, so it shows
 * the values from the settings passed in until these change.
 */
import { type ReactElement, useState } from 'react';
import {
  IDLE_LOGOUT_MINUTES_BOUNDS,
  isPasswordComplexityOn,
  MAX_LOGIN_ATTEMPTS_BOUNDS,
  toAuthSettingsPatch,
  toDisplaySettingValue,
} from '#core/access/access-settings.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../../chrome/ChildNavigation.tsx';
import styles from '../access.module.css';
import { SettingsListButton } from '../SettingsListButton.tsx';
import { NumericSettingPage } from './NumericSettingPage.tsx';
import { OnDevicePasswordComplexity } from './OnDevicePasswordComplexity.tsx';
import { PasswordChange } from './PasswordChange.tsx';
import type { AccessSettingsPageProps } from './settings-page.ts';

/**
 * Each name needs its case in the switch below, which has no default.
 */
type LoginPage = 'max_logins' | 'password_reset_time' | 'password_complexity' | 'idle_logout';

export function LoginSettings({ settings, onClickBack }: AccessSettingsPageProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const [openPage, setOpenPage] = useState<LoginPage | null>(null);
  const { authSettings, patchAuthSettings } = settings;
  // This is the value in the unit shown to the user. On the way back it goes through
  // toAuthSettingsPatch, so it must not be put into a patch directly.
  const minutes = toDisplaySettingValue('idleLogout', authSettings);
  const closePage = () => setOpenPage(null);

  // Null, undefined and 0 all read as off. With 5 and "logins" the result is "5 logins"; the units
  // arrive already translated.
  function describe(value: number | null | undefined, units: string): string {
    return value ? `${value} ${units}` : t('off');
  }

  switch (openPage) {
    // A robot without a limit gives null here, which opens the page with an empty field.
    case 'max_logins':
      return (
        <NumericSettingPage
          title={t('odd_maximum_login_attempts')}
          description={t('odd_maximum_login_attempts_before_account_deactivation')}
          label={t('odd_number_of_logins')}
          value={authSettings?.maxNumberOfLoginAttempts ?? null}
          bounds={MAX_LOGIN_ATTEMPTS_BOUNDS}
          onBack={maxNumberOfLoginAttempts => {
            // Sent even when the number is the same as before, unlike the idle time below. The
            // parameter's name is the key of the patch.
            void patchAuthSettings({ maxNumberOfLoginAttempts });
            closePage();
          }}
        />
      );
    case 'password_reset_time':
      return <PasswordChange settings={settings} onClickBack={closePage} />;
    case 'password_complexity':
      return <OnDevicePasswordComplexity settings={settings} onClickBack={closePage} />;
    case 'idle_logout':
      return (
        <NumericSettingPage
          title={t('odd_auto_logout')}
          description={t('odd_auto_logout_inactivity_length')}
          label={t('odd_number_of_minutes')}
          value={minutes ?? 0}
          bounds={IDLE_LOGOUT_MINUTES_BOUNDS}
          onBack={newMinutes => {
            // Leaving the page always hands over a number, so without this check merely looking at
            // it would send a request. When no time is known, the field starts with 0, but any
            // number confirmed then counts as a change, 0 included.
            if (newMinutes !== minutes) void patchAuthSettings(toAuthSettingsPatch('idleLogout', newMinutes));
            closePage();
          }}
        />
      );
    // The list itself. Settings that have not arrived make each row say off.
    case null:
      return (
        <>
          <ChildNavigation header={t('odd_login_title')} onClickBack={onClickBack} />
          <div className={styles.page}>
            <SettingsListButton
              title={t('odd_maximum_login_attempts_before_account_deactivation')}
              value={describe(authSettings?.maxNumberOfLoginAttempts, t('odd_logins'))}
              onClick={() => setOpenPage('max_logins')}
            />
            <SettingsListButton
              title={t('odd_require_password_change_after_time')}
              value={describe(toDisplaySettingValue('passwordResetTime', authSettings), t('odd_days'))}
              onClick={() => setOpenPage('password_reset_time')}
            />
            <SettingsListButton
              title={t('odd_password_complexity_requirements')}
              value={t(authSettings && isPasswordComplexityOn(authSettings) ? 'on' : 'off')}
              onClick={() => setOpenPage('password_complexity')}
            />
            <SettingsListButton
              title={t('odd_auto_logout_inactivity_length')}
              value={describe(minutes, t('odd_minutes'))}
              onClick={() => setOpenPage('idle_logout')}
            />
          </div>
        </>
      );
  }
}
