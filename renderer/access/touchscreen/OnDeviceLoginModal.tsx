/*
 * Leads a user through the login on the touchscreen: username, password and, if the robot demands
 * it, a new password. The current step decides which page shows, while the username, password and
 * error are kept here across the pages. A login is stored first and then either ends the dialog
 * through onDone or opens ChooseNewPassword. A saved new password comes back to logInAnew, which
 * logs in once more with it. Cancelling in any step logs out and reports null.
 */
import { type ReactElement, useState } from 'react';
import { Z_INDEX_LAYERS } from '#components/styles/tokens.ts';
import { useLogOut } from '#core/access/logins.ts';
import { usePasswordLogin, useStoreLogin } from '#core/access/password-login.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { useLocalRobotName } from '#core/robots/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { fetchUserByUsername } from '../login-status.ts';
import { ChooseNewPassword } from './ChooseNewPassword.tsx';
import { OnDeviceLoginForm } from './OnDeviceLoginForm.tsx';

export interface OnDeviceLoginModalProps {
  /** Gets null when the user gives up. */
  onDone: (login: { username: string } | null) => void;
}

/** Logs in to the touchscreen's robot, and has the user choose a new password first where the robot wants one. */
export function OnDeviceLoginModal({ onDone }: OnDeviceLoginModalProps): ReactElement {
  const { t } = useTranslation('access_control');
  const robotName = useLocalRobotName();
  const host = useApiHost();
  const storeLogin = useStoreLogin();
  const logOut = useLogOut();
  const { makeToast } = useToaster();
  const [step, setStep] = useState<'username' | 'password' | 'newPassword'>('username');
  const [username, setUsername] = useState('');
  const [password, setPassword] = useState('');
  const [error, setError] = useState<string | null>(null);
  // Changes only the label of the password field; the login itself runs the same way.
  const [isOneTimePassword, setIsOneTimePassword] = useState(false);
  const [isStatusLoading, setIsStatusLoading] = useState(false);
  const { submitPassword, isAuthLoading } = usePasswordLogin({
    onSuccess(_, self, token) {
      // The login has to be stored before either way on, since both the next step and the caller
      // count on it. If that fails, the user stays on the password page with an error. Otherwise
      // the caller gets the username as the robot returned it, not as it was typed.
      if (!storeLogin(robotName, self, token)) setError(t('login_error_unknown'));
      else if (self.resetPassword) goTo('newPassword');
      else onDone({ username: self.username });
    },
    onError: setError,
  });

  // Each change of step drops the password and the error, so going back to the username never
  // leaves a password for another user in the field.
  function goTo(nextStep: typeof step): void {
    setStep(nextStep);
    setPassword('');
    setError(null);
  }

  async function submitUsername(): Promise<void> {
    if (!username.trim()) {
      setError(t('on_device_login_username_required'));
      return;
    }
    setIsStatusLoading(true);
    const status = await fetchUserByUsername(host, username);
    setIsStatusLoading(false);
    // Without a status the field is labelled as for an ordinary password, and the user can still
    // go on.
    setIsOneTimePassword(status?.reason === 'temporaryPassword');
    goTo('password');
  }

  function logInAnew(newPassword: string): void {
    makeToast(t('on_device_login_password_updated'), 'success', {
      displayType: 'odd',
      zIndex: Z_INDEX_LAYERS.LOGIN_TOASTS,
    });
    setIsOneTimePassword(false);
    // Has to come before setPassword, because it empties the password; the other way round the
    // field would be blank during the login and after a failure.
    goTo('password');
    setPassword(newPassword);
    // Uses the argument, since the state set just above is only readable after the next render. If
    // this login fails, the user is on the password page with the new password filled in and can
    // try again.
    void submitPassword(username.trim(), newPassword);
  }

  function cancel(): void {
    // When the user gives up while choosing a new password, the login with the old one is already
    // stored and has to be undone.
    logOut();
    onDone(null);
  }

  if (step === 'newPassword') {
    return <ChooseNewPassword username={username.trim()} onSaved={logInAnew} onCancel={cancel} />;
  }
  const field = {
    title: t('on_device_login'),
    error,
    onCancel: cancel,
    zIndex: Z_INDEX_LAYERS.LOGIN_MODAL,
  };
  return step === 'username' ? (
    <OnDeviceLoginForm
      {...field}
      key="username"
      label={t('username')}
      value={username}
      onChange={value => {
        setUsername(value);
        setError(null);
      }}
      isAuthLoading={isStatusLoading}
      onSubmit={submitUsername}
    />
  ) : (
    <OnDeviceLoginForm
      {...field}
      key="password"
      isPassword
      isLastStep
      label={t(isOneTimePassword ? 'on_device_login_one_time_password' : 'login_form_password_field')}
      value={password}
      onChange={value => {
        // Typing removes the message, as it speaks of the password that was sent before.
        setPassword(value);
        setError(null);
      }}
      isAuthLoading={isAuthLoading}
      onSubmit={() => {
        // New passwords are taken without the blanks around them.
        if (password.trim()) void submitPassword(username.trim(), password.trim());
        else setError(t('on_device_login_password_required'));
      }}
      onBack={() => goTo('username')}
    />
  );
}
