/*
 * Compares the application's language, the computer's language and the computer's language as last
 * stored, and asks the user when they call for a decision. At the first choice a menu is offered
 * and each selection is previewed in the window. After a change of the computer's language there
 * are two answers: take it over or keep the present one. Both store the computer's language, which
 * is what ends the question; there is no open or closed state here.
 */
import { type ReactElement, useEffect, useMemo, useState } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { DropdownMenu } from '#components/forms/DropdownMenu.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { updateConfigValue } from '#contract/actions/config.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { LANGUAGES } from '#renderer/localization/languages.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ANALYTICS_LANGUAGE_UPDATED_DESKTOP_APP_MODAL } from '../analytics/event-names.ts';
import { useTrackEvent } from '../analytics/useTrackEvent.ts';
import { getAppLanguage, getStoredSystemLanguage } from '../selectors/config.ts';
import { getSystemLanguage } from '../selectors/shell.ts';
import { useAppDispatch, useAppSelector } from '../store/hooks.ts';
import { findLanguage, type LanguageOption } from './find-language.ts';
import { useLanguagePreview } from './LocalizationProvider.tsx';

/** Asks for the language at the first start, and again once the computer's own has changed. */
export function SystemLanguagePreferenceModal(): ReactElement | null {
  const { t } = useTranslation(['app_settings', 'branded', 'shared']);
  const dispatch = useAppDispatch();
  const trackEvent = useTrackEvent();
  const previewLanguage = useLanguagePreview();
  const appLanguage = useAppSelector(getAppLanguage);
  const systemLanguage = useAppSelector(getSystemLanguage);
  const storedSystemLanguage = useAppSelector(getStoredSystemLanguage);
  const match = useMemo(() => findLanguage(systemLanguage), [systemLanguage]);
  const [picked, setPicked] = useState<LanguageOption | null>(null);
  // The user's pick wins, then the computer's language, then the first in the list. As the pick
  // starts as null, a computer's language that becomes known later is still suggested.
  const selected = picked ?? match ?? LANGUAGES[0];

  // Waits for the computer's language, so that the dialog doesn't open with a suggestion that
  // changes a moment later.
  const isFirstChoice = appLanguage === null && systemLanguage !== null;
  // Needs a chosen language, so it can't be true together with the first choice. A new computer
  // language that has no match among the offered ones asks nothing.
  const hasSystemLanguageChanged =
    appLanguage !== null &&
    storedSystemLanguage !== null &&
    systemLanguage !== storedSystemLanguage &&
    match !== null;

  useEffect(() => {
    // The preview changes this dialog's own texts as well. It counts only while no language is
    // chosen: the provider prefers the stored one.
    if (isFirstChoice) previewLanguage(selected.value);
  }, [isFirstChoice, selected, previewLanguage]);

  function keepLanguage(): void {
    // The application's language stays as it is. Storing the computer's makes the two values
    // equal, so the same change isn't asked about again.
    dispatch(updateConfigValue('language.systemLanguage', systemLanguage));
  }

  function confirm(): void {
    dispatch(updateConfigValue('language.appLanguage', selected.value));
    // Without this a first choice would leave no stored value to compare with, and later changes
    // would go unnoticed.
    dispatch(updateConfigValue('language.systemLanguage', systemLanguage));
    // The modal type comes from the values of this drawing, so the updates dispatched just before
    // can't alter it.
    trackEvent({
      name: ANALYTICS_LANGUAGE_UPDATED_DESKTOP_APP_MODAL,
      properties: {
        language: selected.value,
        systemLanguage,
        modalType: hasSystemLanguageChanged ? 'systemLanguageUpdateModal' : 'appBootModal',
      },
    });
  }

  // The return stands below the hooks because React needs them to run in the same order at every
  // drawing.
  if (!isFirstChoice && !hasSystemLanguageChanged) return null;
  return (
    <Modal title={t(hasSystemLanguageChanged ? 'system_language_preferences_update' : 'language_preference')}>
      <LayoutBox flexDirection="column" gap="1.5rem">
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {t(
            hasSystemLanguageChanged
              ? 'branded:system_language_preferences_update_description'
              : 'branded:language_preference_description',
          )}
        </StyledText>
        {isFirstChoice && (
          <DropdownMenu
            title={t('select_language')}
            width="50%"
            filterOptions={[...LANGUAGES]}
            currentOption={selected}
            onClick={value => setPicked(LANGUAGES.find(language => language.value === value) ?? null)}
          />
        )}
        <LayoutBox justifyContent="flex-end" gap="0.5rem">
          {hasSystemLanguageChanged && (
            <SecondaryButton onClick={keepLanguage}>{t('dont_change')}</SecondaryButton>
          )}
          <PrimaryButton onClick={confirm}>
            {hasSystemLanguageChanged
              ? t('use_system_language')
              : formatText(t('shared:continue'), 'capitalize')}
          </PrimaryButton>
        </LayoutBox>
      </LayoutBox>
    </Modal>
  );
}
