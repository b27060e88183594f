/*
 * Shows the privacy statement and one switch for sharing usage analytics. The switch mirrors the
 * opt-in value in the store, and a tap on its row sends a documented toggle action back there.
 */
import type { ReactElement } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useDocumentedCallback } from '#core/access/useDocumentedCallback.ts';
import { getAnalyticsOptedIn, toggleAnalyticsOptedIn } from '#core/selectors/analytics.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../chrome/ChildNavigation.tsx';
import { OnOffToggle } from '../shared/OnOffToggle.tsx';
import { RobotSettingButton } from '../shared/RobotSettingButton.tsx';
import styles from './settings.module.css';
import type { SettingsPageProps } from './settings-option.ts';

export function Privacy({ setCurrentOption }: SettingsPageProps): ReactElement {
  const { t } = useTranslation(['app_settings', 'branded']);
  const dispatch = useAppDispatch();
  const isOptedIn = useAppSelector(getAnalyticsOptedIn);
  // The dispatched action carries no value: it flips whatever the store holds. The boolean passed
  // in serves the message alone, so callers must pass the state that will hold afterwards. With
  // `isOptedIn` false, the row calls `optIn(true)` and the message reads "opted in to".
  const optIn = useDocumentedCallback<boolean>(
    () => dispatch(toggleAnalyticsOptedIn()),
    'toggle_analytics',
    isIn => ({
      action: 'toggled analytics',
      message: `user ${isIn ? 'opted in to' : 'opted out of'} analytics`,
    }),
  );
  // The toggle on the right gets only the state to show; the click handler sits on the whole row.
  return (
    <>
      <ChildNavigation header={t('privacy')} onClickBack={() => setCurrentOption(null)} />
      <div className={`${styles.page} ${styles.spaced}`}>
        <StyledText as="p" oddStyle="level4HeaderRegular">
          {t('branded:quillmark_cares_about_privacy')}
        </StyledText>
        <RobotSettingButton
          settingName={t('share_display_usage')}
          settingInfo={t('branded:share_display_usage_description')}
          dataTestId="RobotSettingButton_share_app_analytics"
          rightElement={<OnOffToggle isOn={isOptedIn} />}
          onClick={() => optIn(!isOptedIn)}
        />
      </div>
    </>
  );
}
