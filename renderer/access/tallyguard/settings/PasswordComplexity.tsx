/*
 * Edits the password rules as a draft and sends them to the robot in one patch. Switching the
 * rules on fills the draft with defaults, and the nested fields change it; nothing is sent until
 * Save, which first asks for confirmation if the rules get stricter. Switching stored rules off
 * skips the draft and saves at once. While a draft exists it hides the stored rules; after a save
 * it is dropped and the stored ones show again.
 */
import { type ReactElement, useState } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { AuthSettings } from '#contract/robot-api/access.ts';
import {
  isPasswordComplexityOn,
  isPasswordComplexityTightened,
  isSamePasswordComplexity,
  PASSWORD_COMPLEXITY_ENABLED_DEFAULTS,
  PASSWORD_MIN_LENGTH_BOUNDS,
  type PasswordComplexitySettings,
} from '#core/access/access-settings.ts';
import type { SettingsPatcher } from '#core/access/useAccessSettings.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { SettingsConfirmModal } from '../SettingsConfirmModal.tsx';
import styles from '../tallyguard.module.css';
import { InputSetting } from './InputSetting.tsx';
import { TallyguardToggleField } from './TallyguardToggleField.tsx';

/**
 * Compared by identity: the main switch shows off while this very object is pending. A copy with
 * the same two nulls would show as on.
 */
const OFF: PasswordComplexitySettings = {
  passwordComplexitySpecialCharacters: null,
  passwordComplexityMinimumLength: null,
};

export interface PasswordComplexityProps {
  authSettings: AuthSettings | undefined;
  patchAuthSettings: SettingsPatcher<AuthSettings>;
}

/** The rules for passwords. They reach the robot together, since they may send everybody for a new password. */
export function PasswordComplexity({
  authSettings,
  patchAuthSettings,
}: PasswordComplexityProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared']);
  // Missing settings count as switched off.
  const stored: PasswordComplexitySettings = authSettings ?? OFF;
  /** What the user has changed and not saved yet. */
  const [pending, setPending] = useState<PasswordComplexitySettings | null>(null);
  // A bad length never gets into the draft, so the draft alone can't tell that the field is wrong.
  // This flag keeps Save disabled meanwhile.
  const [hasLengthError, setHasLengthError] = useState(false);
  const [isSaving, setIsSaving] = useState(false);
  const [isAsking, setIsAsking] = useState(false);
  const shown = pending ?? stored;
  // A draft brought back to the stored rules is no change: switching special characters off and on
  // again makes the buttons disappear.
  const isChanged = pending !== null && !isSamePasswordComplexity(pending, stored);

  async function save(rules: PasswordComplexitySettings): Promise<void> {
    setIsAsking(false);
    // Shows the new rules during the write; for OFF this turns the switch off at once.
    setPending(rules);
    setIsSaving(true);
    // The stored rules may be the whole settings object, so just these two fields are picked for
    // the patch.
    const { passwordComplexityMinimumLength, passwordComplexitySpecialCharacters } = rules;
    await patchAuthSettings({ passwordComplexityMinimumLength, passwordComplexitySpecialCharacters });
    setIsSaving(false);
    // Cleared after the write has ended, not before, or the old rules would show in between.
    setPending(null);
  }

  // With nothing stored, the first click drafts the defaults and a second one discards them. With
  // stored rules, a click saves OFF without a question, whatever the draft holds.
  function toggle(): void {
    if (pending === null && !isPasswordComplexityOn(stored)) setPending(PASSWORD_COMPLEXITY_ENABLED_DEFAULTS);
    else if (isPasswordComplexityOn(stored)) void save(OFF);
    else setPending(null);
  }

  return (
    <>
      <TallyguardToggleField
        label="passwordComplexityEnabled"
        title={t('desktop_require_password_complexity_requirements')}
        isOn={pending === OFF ? false : pending !== null || isPasswordComplexityOn(stored)}
        disabled={isSaving}
        onToggle={toggle}
      >
        <TallyguardToggleField
          label="passwordComplexitySpecialCharacters"
          title={t('desktop_require_special_characters')}
          isOn={shown.passwordComplexitySpecialCharacters === true}
          disabled={isSaving}
          onToggle={() =>
            setPending({
              passwordComplexityMinimumLength: shown.passwordComplexityMinimumLength,
              passwordComplexitySpecialCharacters: !shown.passwordComplexitySpecialCharacters,
            })
          }
        />
        <InputSetting
          label={t('desktop_minimum_password_length')}
          units={t('desktop_characters')}
          bounds={PASSWORD_MIN_LENGTH_BOUNDS}
          value={shown.passwordComplexityMinimumLength}
          onSave={async passwordComplexityMinimumLength => {
            // The draft is replaced as a whole, so the other rule has to be carried over.
            const { passwordComplexitySpecialCharacters } = shown;
            setPending({ passwordComplexityMinimumLength, passwordComplexitySpecialCharacters });
            // The number has only reached the draft, which can't refuse it. False would make the
            // field restore the old number.
            return true;
          }}
          onErrorChange={setHasLengthError}
        />
        {isChanged && !isSaving && (
          <div className={styles.buttons}>
            <Btn type="button" onClick={() => setPending(null)}>
              <StyledText as="span" desktopStyle="bodyDefaultSemiBold">
                {formatText(t('shared:cancel'), 'capitalize')}
              </StyledText>
            </Btn>
            <PrimaryButton
              disabled={hasLengthError}
              onClick={() => {
                // Stricter rules wait for the dialog, with the draft kept for its confirm button;
                // other changes are saved directly.
                if (isPasswordComplexityTightened(stored, pending)) setIsAsking(true);
                else void save(pending);
              }}
            >
              {formatText(t('shared:save'), 'capitalize')}
            </PrimaryButton>
          </div>
        )}
      </TallyguardToggleField>
      {isAsking && pending && (
        <SettingsConfirmModal
          title={t('desktop_require_password_complexity_modal_title')}
          heading={t('desktop_require_password_complexity_modal_heading')}
          description={t('desktop_require_password_complexity_modal_description')}
          confirmLabel={t('shared:confirm')}
          onConfirm={() => void save(pending)}
          onCancel={() => {
            // Cancelling drops the draft too, not just the question, so the fields return to the
            // stored rules.
            setIsAsking(false);
            setPending(null);
          }}
        />
      )}
    </>
  );
}
