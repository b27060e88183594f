/*
 * Runs the login with a name and a password. The typed values live in the parent, which gets
 * changes through callbacks, while the error texts live here. Submitting trims both values and
 * hands them to `usePasswordLogin`; success goes through `storeLogin` to `onLoggedIn`, and a
 * failure ends up under the password field or, for a certificate error, with the parent. Leaving
 * the name field looks up that name, which affects only the title of the password field.
 */
import { type ReactElement, useState } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { InputField } from '#components/forms/InputField.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { RobotUser } from '#contract/robot-api/access.ts';
import { usePasswordLogin, useStoreLogin } from '#core/access/password-login.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { AccessForm } from './AccessForm.tsx';
import { isRobotCertificateError } from './certificate-errors.ts';
import { fetchUserByUsername } from './login-status.ts';
import { PasswordField } from './PasswordField.tsx';

export interface LoginFormViewProps {
  robotName: string;
  username: string;
  password: string;
  onUsernameChange: (username: string) => void;
  onPasswordChange: (password: string) => void;
  onLoggedIn: (self: RobotUser) => void;
  /** The robot has to prove itself before anybody can send it a password. */
  onUnknownCertificate: () => void;
  onForgottenPassword: () => void;
}

export function LoginFormView({
  robotName,
  username,
  password,
  onUsernameChange,
  onPasswordChange,
  onLoggedIn,
  onUnknownCertificate,
  onForgottenPassword,
}: LoginFormViewProps): ReactElement {
  const { t } = useTranslation('access_control');
  const host = useApiHost();
  const storeLogin = useStoreLogin();
  const [usernameError, setUsernameError] = useState<string | null>(null);
  const [passwordError, setPasswordError] = useState<string | null>(null);
  // Holds the name that was found to have a one-time password, not a flag. With 'lab1' stored,
  // typing on to 'lab12' brings back the normal title, and returning to 'lab1' shows the one-time
  // title again without a new answer.
  const [userWithOneTimePassword, setUserWithOneTimePassword] = useState<string | null>(null);
  const { submitPassword, isAuthLoading } = usePasswordLogin({
    onSuccess(_, self, token) {
      // A login that couldn't be stored is shown as an error, and the parent doesn't hear of it.
      if (storeLogin(robotName, self, token)) onLoggedIn(self);
      else setPasswordError(t('login_error_unknown'));
    },
    onError(message, error) {
      // Another password wouldn't help against a certificate error, so the parent takes over and
      // the field shows nothing.
      if (isRobotCertificateError(error, host?.hostname)) onUnknownCertificate();
      else setPasswordError(message);
    },
  });

  async function checkForOneTimePassword(): Promise<void> {
    const status = await fetchUserByUsername(host, username);
    // This is the name from the time of the request, so a late answer isn't tied to a name typed
    // since.
    if (status?.reason === 'temporaryPassword') setUserWithOneTimePassword(username);
  }

  function submit(): void {
    const givenName = username.trim();
    const givenPassword = password.trim();
    // Both fields are checked before anything is sent, so two empty ones show two errors at once.
    // Spaces alone count as empty, as '  ' trims to ''.
    setUsernameError(givenName ? null : t('on_device_login_username_required'));
    setPasswordError(givenPassword ? null : t('on_device_login_password_required'));
    // The result arrives through the callbacks above, so nothing is awaited. A submit during a
    // running login is dropped.
    if (givenName && givenPassword && !isAuthLoading) void submitPassword(givenName, givenPassword);
  }

  return (
    <AccessForm
      heading={t('desktop_login_form_heading')}
      subheading={t('desktop_login_form_subheading')}
      submitButton={
        <PrimaryButton type="submit" disabled={isAuthLoading}>
          {t('log_in_link')}
        </PrimaryButton>
      }
      onSubmit={submit}
    >
      <InputField
        autoFocus
        name="username"
        autoComplete="off"
        title={t('login_form_username_field')}
        value={username}
        error={usernameError}
        onChange={event => {
          onUsernameChange(event.target.value);
          setUsernameError(null);
        }}
        onBlur={checkForOneTimePassword}
      />
      <PasswordField
        name="password"
        title={
          username === userWithOneTimePassword
            ? t('on_device_login_one_time_password')
            : t('login_form_password_field')
        }
        value={password}
        error={passwordError}
        onChange={value => {
          onPasswordChange(value);
          setPasswordError(null);
        }}
      />
      <Btn type="button" alignSelf="flex-start" textDecoration="underline" onClick={onForgottenPassword}>
        <StyledText as="span" desktopStyle="bodyDefaultRegular">
          {t('forgot_password_link')}
        </StyledText>
      </Btn>
    </AccessForm>
  );
}
