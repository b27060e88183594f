import { type ReactElement, useState } from 'react';
import { useForm } from 'react-hook-form';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useCreateUserMutation } from '#core/data/access-writes.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { OneTimePasswordDialog } from './OneTimePasswordDialog.tsx';
import { UserDialog, UserForm, type UserValues } from './UserModal.tsx';
import { showUserFormError } from './user-account-fields.tsx';

export interface AddUserModalProps {
  onClose: () => void;
  /** The one-time password has been noted. */
  onUserCreated: () => void;
}

export function AddUserModal({ onClose, onUserCreated }: AddUserModalProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const { createUser, isLoading } = useCreateUserMutation(useDocumentationState());
  const [oneTimePassword, setOneTimePassword] = useState<string | null>(null);
  const form = useForm<UserValues>({ defaultValues: { username: '', fullName: '', accountType: 'admin' } });

  async function create({ username, fullName, accountType }: UserValues): Promise<void> {
    try {
      const user = { username: username.trim(), fullName: fullName.trim(), accountType };
      const { temporaryPassword } = (await createUser({ data: user })).data;
      if (temporaryPassword) setOneTimePassword(temporaryPassword);
      else onClose();
    } catch (error) {
      showUserFormError(form, error, t);
    }
  }

  if (oneTimePassword !== null) {
    return (
      <OneTimePasswordDialog
        password={oneTimePassword}
        message={t('desktop_add_user_success_message')}
        onConfirm={() => {
          onUserCreated();
          onClose();
        }}
        onClose={onClose}
      />
    );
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
