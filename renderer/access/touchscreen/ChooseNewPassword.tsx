/*
 * Has a user replace the password in two steps, a first entry and its repetition, both drawn with
 * OnDeviceLoginForm. The first entry must pass the local rules and then the robot's own check
 * before the second step opens. A matching repetition saves the password and signs in with it,
 * after which onSaved gets the new password. Both entries and the error live here and not in the
 * pages, so the first entry survives going on and coming back.
 */
import { type ReactElement, useState } from 'react';
import { Z_INDEX_LAYERS } from '#components/styles/tokens.ts';
import { useSetNewPasswordAndSignIn } from '#core/access/account-actions.ts';
import { getPasswordErrorMessage } from '#core/access/account-errors.ts';
import { usePasswordComplexity, validatePassword } from '#core/access/password-rules.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { getErrorStatus } from '#core/api/request-error.ts';
import { useValidateSelfPasswordMutation } from '#core/data/access-writes.ts';
import { useLocalRobotName } from '#core/robots/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { OnDeviceLoginForm } from './OnDeviceLoginForm.tsx';

export interface ChooseNewPasswordProps {
  /** Of the user who has just logged in with the old password. */
  username: string;
  /**
   * Gets the password without the blanks around it, exactly as it was sent to the robot.
   */
  onSaved: (password: string) => void;
  onCancel: () => void;
}

/** The new password, twice. The robot judges it before the user has to repeat it. */
export function ChooseNewPassword({ username, onSaved, onCancel }: ChooseNewPasswordProps): ReactElement {
  const { t } = useTranslation('access_control');
  const [isConfirming, setIsConfirming] = useState(false);
  const [password, setPassword] = useState('');
  const [confirmation, setConfirmation] = useState('');
  const [error, setError] = useState<string | null>(null);
  const { passwordComplexity } = usePasswordComplexity();
  const { validateSelfPassword, isLoading: isValidating } = useValidateSelfPasswordMutation();
  const documentationState = useDocumentationState({ robotName: useLocalRobotName() });
  // A failed save leads back to the first step, since the message shows there and the user may
  // need another password. The first entry is still filled in then.
  const { submitNewPassword, isLoading: isSaving } = useSetNewPasswordAndSignIn(documentationState, {
    onSuccess: (_, newPassword) => onSaved(newPassword),
    onError(message) {
      setIsConfirming(false);
      setError(message);
    },
  });
  // Blanks around a password don't count: a login can't tell them from mistakes.
  const newPassword = password.trim();

  // Resolves to the text to show, or to null if the password may be used. The cheap checks come
  // first, so an empty password or one that breaks a known rule is never sent to the robot.
  async function getPasswordError(): Promise<string | null> {
    if (newPassword === '') return t('on_device_login_password_required');
    // Until the robot's rules are known this is skipped, and the robot's answer below decides
    // alone.
    const problem = passwordComplexity && validatePassword(newPassword, passwordComplexity);
    if (problem) return getPasswordErrorMessage(problem, t, passwordComplexity?.minLength);
    try {
      await validateSelfPassword({ data: { password: newPassword } });
      return null;
    } catch (failure) {
      // Here 401 speaks of the login and not of the password, so the user is told that the session
      // has expired instead of being asked for a better password.
      return getErrorStatus(failure) === 401
        ? t('set_new_password_error_session_expired')
        : getPasswordErrorMessage(failure, t);
    }
  }

  async function submitPassword(): Promise<void> {
    const problem = await getPasswordError();
    // Also removes the message of an earlier attempt when the result is null.
    setError(problem);
    if (problem !== null) return;
    // Whoever comes back from the second step and goes on again has to repeat the password afresh,
    // even if it is unchanged.
    setConfirmation('');
    setIsConfirming(true);
  }

  // Both sides are compared without outer blanks: "Abc1 " followed by "Abc1" matches. A mismatch
  // stays on this step and keeps what was typed.
  function submitConfirmation(): void {
    if (confirmation.trim() === '') setError(t('on_device_login_password_required'));
    else if (confirmation.trim() !== newPassword) setError(t('on_device_login_password_mismatch'));
    else void submitNewPassword(username, newPassword);
  }

  const form = {
    title: t('on_device_login_new_password'),
    isPassword: true,
    error,
    isAuthLoading: isValidating || isSaving || documentationState.isLoading,
    onCancel,
    // The note that the change may need shows above it.
    zIndex: Z_INDEX_LAYERS.COMPLIANCE_MODALS - 1,
  };
  return isConfirming ? (
    <OnDeviceLoginForm
      {...form}
      key="confirmation"
      isLastStep
      label={t('on_device_login_confirm_password')}
      value={confirmation}
      onChange={value => {
        setConfirmation(value);
        setError(null);
      }}
      onSubmit={submitConfirmation}
      onBack={() => {
        // The message belongs to the repetition and would otherwise show at the first field.
        setError(null);
        setIsConfirming(false);
      }}
    />
  ) : (
    <OnDeviceLoginForm
      {...form}
      key="password"
      label={t('on_device_login_new_password')}
      value={password}
      onChange={value => {
        setPassword(value);
        setError(null);
      }}
      onSubmit={submitPassword}
    />
  );
}
