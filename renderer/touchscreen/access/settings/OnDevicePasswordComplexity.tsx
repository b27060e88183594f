/*
 * Keeps edits to the password rules apart from what the robot has saved until the user confirms
 * them. The toggles and the number page write to the changes state, which is laid over the saved
 * rules to give the pending ones that the page draws. Confirm and cancel are offered while pending
 * and saved rules differ. Confirming sends the pending rules at once, or asks in a dialog first
 * where isPasswordComplexityTightened says so. Once the patch has succeeded the changes are
 * dropped, and the page shows the query's data again.
 */
import { type ReactElement, useState } from 'react';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import {
  isPasswordComplexityOn,
  isPasswordComplexityTightened,
  isSamePasswordComplexity,
  PASSWORD_COMPLEXITY_DISABLED_VALUES,
  PASSWORD_COMPLEXITY_ENABLED_DEFAULTS,
  PASSWORD_MIN_LENGTH_BOUNDS,
  type PasswordComplexitySettings,
} from '#core/access/access-settings.ts';
import { DEFAULT_PASSWORD_MIN_LENGTH } from '#core/access/password-complexity.ts';
import { useAuthSettingsQuery } from '#core/data/access-queries.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../../chrome/ChildNavigation.tsx';
import styles from '../access.module.css';
import { SettingsListButton, ToggleSetting } from '../SettingsListButton.tsx';
import { NumericSettingPage } from './NumericSettingPage.tsx';
import type { AccessSettingsPageProps } from './settings-page.ts';

/** The rules for passwords. They reach the robot together, since they may send everybody for a new password. */
export function OnDevicePasswordComplexity({
  settings: { patchAuthSettings },
  onClickBack,
}: AccessSettingsPageProps): ReactElement {
  const { t } = useTranslation('device_settings');
  // Read here, so that whoever opens the page sees what others have changed meanwhile, and sends it back unchanged.
  const saved: PasswordComplexitySettings =
    useAuthSettingsQuery().data?.data ?? PASSWORD_COMPLEXITY_DISABLED_VALUES;
  // Holds just the fields the user has touched. An untouched field keeps following the query, so a
  // refetch still shows through while edits are open.
  const [changes, setChanges] = useState<Partial<PasswordComplexitySettings>>({});
  // The spread must come last, so that an edit wins over the saved value. With a saved minimum of
  // 8 and changes of { passwordComplexityMinimumLength: 12 }, the pending minimum is 12 and the
  // special-characters rule stays as saved, with a missing value turned into false.
  const pending: PasswordComplexitySettings = {
    passwordComplexityMinimumLength: saved.passwordComplexityMinimumLength,
    passwordComplexitySpecialCharacters: saved.passwordComplexitySpecialCharacters === true,
    ...changes,
  };
  const [isEntryOpen, setIsEntryOpen] = useState(false);
  const [isWarningOpen, setIsWarningOpen] = useState(false);
  const isOn = isPasswordComplexityOn(pending);
  const minLength = pending.passwordComplexityMinimumLength;

  // Merges into the earlier edits, so setting a length and then toggling special characters keeps
  // both. It builds on the changes of the current render, so fields that belong together should be
  // passed in one call, as the main toggle does.
  function change(rules: Partial<PasswordComplexitySettings>): void {
    setChanges({ ...changes, ...rules });
  }

  function send(): void {
    // Sends the full pending rules, untouched fields included. The edits are cleared only if the
    // promise yields a truthy result; otherwise they stay on the page and can be confirmed again.
    void patchAuthSettings(pending).then(isSaved => isSaved && setChanges({}));
    // Runs without waiting for the robot's answer, so the dialog closes as soon as the request is
    // under way.
    setIsWarningOpen(false);
  }

  // This return must stay below all the hooks, which React needs in the same order on each render.
  // The component stays mounted while the number page is up, so earlier edits survive.
  if (isEntryOpen) {
    return (
      <NumericSettingPage
        title={t('odd_minimum_password_length')}
        label={t('odd_number_of_characters')}
        caption={t('odd_input_range')}
        value={minLength ?? 1}
        bounds={PASSWORD_MIN_LENGTH_BOUNDS}
        onBack={passwordComplexityMinimumLength => {
          // Leaving the number page only records the length as an edit. Nothing reaches the robot
          // until the user confirms.
          change({ passwordComplexityMinimumLength });
          setIsEntryOpen(false);
        }}
      />
    );
  }
  return (
    <>
      <ChildNavigation
        header={t('odd_password_complexity_requirements')}
        onClickBack={onClickBack}
        {...(!isSamePasswordComplexity(pending, saved) && {
          buttonText: t('confirm'),
          onClickButton: () =>
            isPasswordComplexityTightened(saved, pending) ? setIsWarningOpen(true) : send(),
          secondaryButtonProps: {
            buttonText: t('odd_password_cancel_button'),
            buttonType: 'secondary',
            buttonCategory: 'rounded',
            // Dropping the edits is enough to cancel, since the pending rules then fall back to
            // the saved ones.
            onClick: () => setChanges({}),
          },
        })}
      />
      <div className={styles.page}>
        <ToggleSetting
          title={t('odd_password_complexity_requirements')}
          value={isOn}
          onClick={() =>
            change(isOn ? PASSWORD_COMPLEXITY_DISABLED_VALUES : PASSWORD_COMPLEXITY_ENABLED_DEFAULTS)
          }
        />
        {isOn && (
          <>
            <StyledText as="h2" oddStyle="level4HeaderBold" className={styles.heading}>
              {t('odd_preferences')}
            </StyledText>
            <ToggleSetting
              title={t('odd_require_special_characters')}
              value={pending.passwordComplexitySpecialCharacters === true}
              onClick={() =>
                change({ passwordComplexitySpecialCharacters: !pending.passwordComplexitySpecialCharacters })
              }
            />
            <SettingsListButton
              title={t('odd_minimum_password_length')}
              value={`${minLength ?? DEFAULT_PASSWORD_MIN_LENGTH} ${t('odd_characters')}`}
              onClick={() => setIsEntryOpen(true)}
            />
          </>
        )}
      </div>
      {isWarningOpen && (
        <OddModal
          header={{
            title: t('odd_require_password_complexity_modal_title'),
            iconName: 'information',
            iconColor: COLORS.black90,
          }}
        >
          <StyledText oddStyle="bodyTextRegular">
            {t('odd_require_password_complexity_modal_description')}
          </StyledText>
          <LayoutBox gap="0.5rem" marginTop="2rem">
            <SmallButton
              flex="1"
              buttonType="secondary"
              buttonText={t('cancel')}
              onClick={() => setIsWarningOpen(false)}
            />
            <SmallButton flex="1" buttonText={t('confirm')} onClick={send} />
          </LayoutBox>
        </OddModal>
      )}
    </>
  );
}
