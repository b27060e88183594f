/*
 * Lets a user choose a new password, typed twice, and signs them in with it. Both texts are local
 * state; `submit` compares them and passes the new one to `useSetNewPasswordAndSignIn`, which
 * reports back through `onSaved` or the error state. An expired password and other reasons for a
 * reset differ only in the heading and subheading.
 */
import { type ReactElement, useState } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import type { RobotUser } from '#contract/robot-api/access.ts';
import { useSetNewPasswordAndSignIn } from '#core/access/account-actions.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { AccessForm } from './AccessForm.tsx';
import { PasswordField } from './PasswordField.tsx';

export interface SetNewPasswordViewProps {
  robotName: string;
  user: RobotUser;
  onSaved: () => void;
}

export function SetNewPasswordView({ robotName, user, onSaved }: SetNewPasswordViewProps): ReactElement {
  const { t } = useTranslation(['access_control', 'shared']);
  const [newPassword, setNewPassword] = useState('');
  const [confirmedPassword, setConfirmedPassword] = useState('');
  const [error, setError] = useState<string | null>(null);
  // Kept apart from `error` because it belongs under the second field, while a failed save is
  // shown under the first.
  const [mismatchError, setMismatchError] = useState<string | null>(null);
  const documentationState = useDocumentationState({ robotName });
  const { submitNewPassword, isLoading } = useSetNewPasswordAndSignIn(documentationState, {
    onSuccess: onSaved,
    onError: setError,
  });
  // Equality is left out on purpose of the button's state: with 'abc' and 'abd' the button stays
  // enabled, and pressing it shows the mismatch.
  const isReady = newPassword && confirmedPassword && !isLoading && !documentationState.isLoading;
  const isExpired = user.passwordResetReason === 'passwordExpired';

  function checkMatch(): void {
    // An empty field is no mismatch yet. Leaving the first field with 'abc' while the second is ''
    // shows nothing; 'abc' against 'abd' shows the error.
    const isMismatch = newPassword && confirmedPassword && newPassword !== confirmedPassword;
    if (isMismatch) setMismatchError(t('desktop_password_expired_mismatch'));
  }

  function submit(): void {
    checkMatch();
    // `checkMatch` only sets the message and returns nothing, so the comparison is made again here
    // to hold back the request.
    if (isReady && newPassword === confirmedPassword) void submitNewPassword(user.username, newPassword);
  }

  // Builds the change handler for either field. Typing in one clears both errors, since a mismatch
  // can be mended from either side.
  function changeWith(setPassword: (password: string) => void): (password: string) => void {
    return password => {
      setPassword(password);
      setError(null);
      setMismatchError(null);
    };
  }

  return (
    <AccessForm
      heading={t(isExpired ? 'desktop_password_expired_heading' : 'desktop_set_new_password_heading')}
      subheading={t(
        isExpired ? 'desktop_password_expired_subheading' : 'desktop_set_new_password_subheading',
      )}
      submitButton={
        <PrimaryButton type="submit" disabled={!isReady}>
          {formatText(t('shared:confirm'), 'capitalize')}
        </PrimaryButton>
      }
      onSubmit={submit}
    >
      <PasswordField
        autoFocus
        name="newPassword"
        title={t('desktop_password_expired_new_password_field')}
        value={newPassword}
        error={error}
        onChange={changeWith(setNewPassword)}
        onBlur={checkMatch}
      />
      <PasswordField
        name="confirmPassword"
        title={t('desktop_password_expired_confirm_password_field')}
        value={confirmedPassword}
        error={mismatchError}
        onChange={changeWith(setConfirmedPassword)}
        onBlur={checkMatch}
      />
    </AccessForm>
  );
}
