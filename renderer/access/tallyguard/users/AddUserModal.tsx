/*
 * Collects the data of a new account, has the robot create it and passes the one-time password
 * from the answer on to a separate dialog. A refused request leaves the form open with a message.
 * A successful one closes the form first, then shows the password, and reports the new user once
 * that dialog is confirmed.
 */
import type { ReactElement } from 'react';
import { useForm } from 'react-hook-form';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useCreateUserMutation } from '#core/data/access-writes.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { showOneTimePassword } from './OneTimePasswordDialog.tsx';
import { UserDialog, UserForm, type UserValues } from './UserModal.tsx';
import { useUserFormFailure } from './user-account-fields.tsx';

export interface AddUserModalProps {
  /**
   * Called on exit and cancel, and also after a successful request, before the password is shown.
   */
  onClose: () => void;
  /** The one-time password has been noted. */
  onUserCreated: () => void;
}

export function AddUserModal({ onClose, onUserCreated }: AddUserModalProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const { createUser, isLoading } = useCreateUserMutation(useDocumentationState());
  const form = useForm<UserValues>({ defaultValues: { username: '', fullName: '', accountType: 'admin' } });
  const showFailure = useUserFormFailure(form);

  async function create({ username, fullName, accountType }: UserValues): Promise<void> {
    // Declared outside the try block, so that just the request itself is reported as a form
    // failure, not an error from closing the form or showing the password.
    let password: string | undefined;
    try {
      const user = { username: username.trim(), fullName: fullName.trim(), accountType };
      password = (await createUser({ data: user })).data.temporaryPassword;
    } catch (error) {
      showFailure(error);
      return;
    }
    // This function runs on after the form is gone, so the password still appears if the user has
    // left while the request was pending.
    onClose();
    if (password && (await showOneTimePassword(password, t('desktop_add_user_success_message')))) {
      onUserCreated();
    }
  }

  return (
    <UserDialog title={t('desktop_add_user')} currentStep={0} totalSteps={2} onExit={onClose}>
      <UserForm
        form={form}
        introduction={
          <div>
            <StyledText as="h2" desktopStyle="headingSmallBold">
              {t('desktop_create_account')}
            </StyledText>
            <StyledText as="p" desktopStyle="bodyDefaultRegular">
              {t('desktop_add_user_create_account_description')}
            </StyledText>
          </div>
        }
        submitText={t('desktop_create_account')}
        isSubmitDisabled={isLoading}
        onSubmit={create}
        onCancel={onClose}
      />
    </UserDialog>
  );
}
