/*
 * Lets the user pick the language of the screen at the first start. The choice lives in the config
 * and not in this component: a tap dispatches the new value, the selector reads it back, and the
 * radio buttons and texts follow. The button below therefore has nothing left to save; it reports
 * the language and moves on.
 */
import { type ReactElement, useEffect } from 'react';
import { useNavigate } from 'react-router';
import { RadioButton } from '#components/choices/RadioButton.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { MediumButton } from '#components/touchscreen/MediumButton.tsx';
import { updateConfigValue } from '#contract/actions/config.ts';
import { ANALYTICS_LANGUAGE_UPDATED_ODD_UNBOXING_FLOW } from '#core/analytics/event-names.ts';
import { useTrackEventWithRobotSerial } from '#core/analytics/robot-analytics.ts';
import { getAppLanguage } from '#core/selectors/config.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { LANGUAGES, US_ENGLISH } from '#renderer/localization/languages.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { OnboardingPage } from '../shared/OnboardingPage.tsx';
import styles from './onboarding.module.css';

/** Begins in English, whatever the screen showed before. */
export function ChooseLanguage(): ReactElement {
  const { t } = useTranslation(['app_settings', 'shared']);
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const { trackEventWithRobotSerial } = useTrackEventWithRobotSerial();
  // Read from the store, so the selected button shows what the config holds and not merely what
  // was tapped last.
  const appLanguage = useAppSelector(getAppLanguage);

  // Runs once per mount, since dispatch stays the same, so coming back to this page also resets
  // the choice. The void keeps the dispatched action from being returned to React, which would
  // take it for a cleanup function.
  useEffect(() => void dispatch(updateConfigValue('language.appLanguage', US_ENGLISH)), [dispatch]);

  // Reports the language in force at the time of the tap, which is the default if the user has
  // picked no other.
  function goOn(): void {
    trackEventWithRobotSerial({
      name: ANALYTICS_LANGUAGE_UPDATED_ODD_UNBOXING_FLOW,
      properties: { language: appLanguage },
    });
    void navigate('/welcome');
  }

  return (
    <OnboardingPage header={t('choose_your_language')}>
      <StyledText as="p" oddStyle="level4HeaderRegular" textAlign="center">
        {t('select_a_language')}
      </StyledText>
      <div className={styles.choices}>
        {LANGUAGES.map(({ name, value }) => (
          <RadioButton
            key={value}
            buttonLabel={name}
            buttonValue={value}
            isSelected={value === appLanguage}
            onChange={() => dispatch(updateConfigValue('language.appLanguage', value))}
          />
        ))}
      </div>
      <MediumButton buttonText={formatText(t('shared:continue'), 'capitalize')} onClick={goOn} />
    </OnboardingPage>
  );
}
