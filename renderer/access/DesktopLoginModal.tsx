import { type ReactElement, useState } from 'react';
import { Modal } from '#components/overlays/Modal.tsx';
import { Z_INDEX_LAYERS } from '#components/styles/tokens.ts';
import type { RobotUser } from '#contract/robot-api/access.ts';
import { logOut } from '#core/access/robot-auth-slice.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { useIsRobotConnectable } from '#core/robots/hooks.ts';
import { useAppDispatch } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ForgotPasswordView } from './ForgotPasswordView.tsx';
import { LoginFormView } from './LoginFormView.tsx';
import { RobotCertImportModal } from './RobotCertImportModal.tsx';
import { SetNewPasswordView } from './SetNewPasswordView.tsx';

export interface DesktopLoginModalProps {
  robotName: string;
  /** The user can't go on without a login, as long as the robot is there. */
  uncloseable?: boolean;
  /** Gets null when the user closes the dialog. */
  onDone: (login: { username: string } | null) => void;
}

/** Logs in to a robot, and has the user choose a new password first where the robot wants one. */
export function DesktopLoginModal({
  robotName,
  uncloseable = false,
  onDone,
}: DesktopLoginModalProps): ReactElement {
  const { t } = useTranslation('access_control');
  const dispatch = useAppDispatch();
  const { makeToast } = useToaster();
  const isConnectable = useIsRobotConnectable(robotName);
  const [username, setUsername] = useState('');
  const [password, setPassword] = useState('');
  const [isPasswordForgotten, setIsPasswordForgotten] = useState(false);
  const [isKeyNeeded, setIsKeyNeeded] = useState(false);
  const [userWithOldPassword, setUserWithOldPassword] = useState<RobotUser | null>(null);

  function finishLogin(self: RobotUser): void {
    if (self.resetPassword) setUserWithOldPassword(self);
    else onDone({ username: self.username });
  }

  function logInAnew(): void {
    makeToast(t('set_new_password_success', { username }), 'success', {
      closeButton: true,
      zIndex: Z_INDEX_LAYERS.LOGIN_TOASTS,
    });
    leaveOldLogin();
  }

  function leaveOldLogin(): void {
    dispatch(logOut({ robotName }));
    setUserWithOldPassword(null);
    setPassword('');
  }

  function close(): void {
    // A login that still needs a new password isn't kept.
    if (userWithOldPassword) leaveOldLogin();
    onDone(null);
  }

  function renderView(): ReactElement {
    if (userWithOldPassword) {
      return <SetNewPasswordView robotName={robotName} user={userWithOldPassword} onSaved={logInAnew} />;
    }
    if (isPasswordForgotten) return <ForgotPasswordView onBack={() => setIsPasswordForgotten(false)} />;
    return (
      <LoginFormView
        robotName={robotName}
        username={username}
        password={password}
        onUsernameChange={setUsername}
        onPasswordChange={setPassword}
        onLoggedIn={finishLogin}
        onUnknownCertificate={() => setIsKeyNeeded(true)}
        onForgottenPassword={() => setIsPasswordForgotten(true)}
      />
    );
  }

  if (isKeyNeeded) return <RobotCertImportModal onClose={() => setIsKeyNeeded(false)} />;
  return (
    <Modal
      title={t('desktop_login_modal_header')}
      onClose={uncloseable && isConnectable ? undefined : close}
      // The note that the new password may need shows above this dialog, all other dialogs below.
      zIndexOverlay={userWithOldPassword ? Z_INDEX_LAYERS.COMPLIANCE_MODALS - 1 : Z_INDEX_LAYERS.LOGIN_MODAL}
    >
      {renderView()}
    </Modal>
  );
}
