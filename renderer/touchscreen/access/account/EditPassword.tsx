/*
 * Asks for a new password, then for the same one again, and passes it on only when both agree. One
 * text page serves both steps, with a flag that tells which is shown. The first entry is checked
 * against the robot's rules and the second against the first.
 */
import { type ReactElement, useState } from 'react';
import { getPasswordErrorMessage } from '#core/access/account-errors.ts';
import { usePasswordComplexity, validatePassword } from '#core/access/password-rules.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { TextEntryPage } from '../TextEntryPage.tsx';

export interface EditPasswordProps {
  onCancel: () => void;
  onSave: (password: string) => void;
  isLoading: boolean;
}

/** Takes a new password twice. */
export function EditPassword({ onCancel, onSave, isLoading }: EditPasswordProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'access_control']);
  const { passwordComplexity } = usePasswordComplexity();
  // Both entries live here and not in the text page, so going back from the second step loses
  // neither of them.
  const [password, setPassword] = useState('');
  const [confirmation, setConfirmation] = useState('');
  const [isConfirming, setIsConfirming] = useState(false);

  // Without the robot's rules, any text but an empty one passes this check. The page still does
  // not move on then, because continuing requires the rules to be there.
  function getPasswordError(text: string): string | null {
    if (text === '') return t('access_control:on_device_login_password_required');
    const problem = passwordComplexity && validatePassword(text, passwordComplexity);
    return problem && getPasswordErrorMessage(problem, t, passwordComplexity.minLength);
  }

  // The first entry is kept as typed, so blanks at its ends are cut off before comparing:
  // "secret-1234 " is matched by "secret-1234".
  function getConfirmationError(text: string): string | null {
    if (text === '') return t('access_control:on_device_login_password_required');
    return text === password.trim() ? null : t('access_control:on_device_login_password_mismatch');
  }

  const shared = { isPassword: true, title: t('odd_new_password_title'), isLoading, onCancel } as const;
  // Both branches put the same component in the same place, so React keeps one instance across the
  // steps. Whatever state it has of its own carries over.
  return isConfirming ? (
    <TextEntryPage
      {...shared}
      label={t('odd_confirm_password_label')}
      text={confirmation}
      onChange={setConfirmation}
      getError={getConfirmationError}
      continueText={t('odd_password_save_button')}
      cancelText={t('odd_password_cancel_button')}
      onContinue={onSave}
      onClickBack={() => setIsConfirming(false)}
    />
  ) : (
    <TextEntryPage
      {...shared}
      label={t('odd_new_password_label')}
      text={password}
      onChange={setPassword}
      getError={getPasswordError}
      continueText={t('odd_password_continue_button')}
      cancelText={t('odd_password_cancel_button')}
      // The robot's rules come first.
      onContinue={() => setIsConfirming(passwordComplexity !== null)}
      onClickBack={onCancel}
    />
  );
}
