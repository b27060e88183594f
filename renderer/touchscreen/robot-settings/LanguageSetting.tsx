/*
 * Shows the languages as radio buttons and saves the chosen one to the app's config. The selected
 * button is read back from the store rather than kept here, so a tap shows only once the config
 * value has changed. Each choice is also documented as a user action and reported to analytics.
 */
import { type ReactElement, useState } from 'react';
import { RadioButton } from '#components/choices/RadioButton.tsx';
import { updateConfigValue } from '#contract/actions/config.ts';
import type { Language } from '#contract/config.ts';
import { useDocumentedCallback } from '#core/access/useDocumentedCallback.ts';
import { ANALYTICS_LANGUAGE_UPDATED_ODD_SETTINGS } from '#core/analytics/event-names.ts';
import { useTrackEventWithRobotSerial } from '#core/analytics/robot-analytics.ts';
import { getAppLanguage } from '#core/selectors/config.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { LANGUAGES } from '#renderer/localization/languages.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../chrome/ChildNavigation.tsx';
import styles from './settings.module.css';
import type { SettingsPageProps } from './settings-option.ts';

export function LanguageSetting({ setCurrentOption }: SettingsPageProps): ReactElement {
  const { t } = useTranslation('app_settings');
  const dispatch = useAppDispatch();
  const { trackEventWithRobotSerial } = useTrackEventWithRobotSerial();
  const appLanguage = useAppSelector(getAppLanguage);
  /** Joins the events of one visit. */
  const [transactionId] = useState(() => crypto.randomUUID());
  // The last argument turns the same language value into the text that documents the action, so
  // the record names the language that was picked.
  const choose = useDocumentedCallback<Language>(
    language => {
      dispatch(updateConfigValue('language.appLanguage', language));
      trackEventWithRobotSerial({
        name: ANALYTICS_LANGUAGE_UPDATED_ODD_SETTINGS,
        properties: { language, transactionId },
      });
    },
    'change_language',
    language => ({ action: 'change language', message: `user changed language to ${language}` }),
  );
  return (
    <>
      <ChildNavigation header={t('language')} onClickBack={() => setCurrentOption(null)} />
      <div className={styles.page}>
        {LANGUAGES.map(({ name, value }) => (
          <RadioButton
            key={value}
            buttonLabel={name}
            buttonValue={value}
            isSelected={value === appLanguage}
            onChange={() => choose(value)}
          />
        ))}
      </div>
    </>
  );
}
