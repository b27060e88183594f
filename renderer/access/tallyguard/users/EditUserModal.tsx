/*
 * Edits an account of another user or the like in a dialog and sends the robot just the properties
 * that differ from the stored ones. The same comparison serves twice: on each render it decides
 * whether the form can be submitted, and on submit it builds the request.
 */
import type { ReactElement } from 'react';
import { useForm } from 'react-hook-form';
import type { RobotUser } from '#contract/robot-api/access.ts';
import { USERNAME_MAX_LENGTH, validateUsername } from '#core/access/password-rules.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useUpdateUserMutation } from '#core/data/access-writes.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { UserDialog, UserForm, type UserValues } from './UserModal.tsx';
import { useUserFormFailure } from './user-account-fields.tsx';

export interface EditUserModalProps {
  user: RobotUser;
  onClose: () => void;
  onUserUpdated: () => void;
}

export function EditUserModal({ user, onClose, onUserUpdated }: EditUserModalProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared']);
  const { updateUser, isLoading } = useUpdateUserMutation(useDocumentationState());
  const { username, fullName, accountType } = user;
  const form = useForm<UserValues>({
    mode: 'onTouched',
    defaultValues: { username, fullName, accountType },
  });
  const showFailure = useUserFormFailure(form);
  // Watching the whole form renders this component again on every input, which keeps the submit
  // button current. It is disabled without a change, for a name that has been blanked and for an
  // invalid username. A fullName that was empty before is no change, so it does not disable the
  // button here.
  const change = getChange(user, form.watch());

  async function save(values: UserValues): Promise<void> {
    try {
      // The account is addressed by its stored username, since the robot does not know a new one
      // yet. If the request fails, neither callback runs and the form stays open with the message.
      await updateUser({ username, request: { data: getChange(user, values) } });
      onUserUpdated();
      onClose();
    } catch (error) {
      showFailure(error);
    }
  }

  return (
    <UserDialog title={t('desktop_edit_user')} onExit={onClose}>
      <UserForm
        form={form}
        submitText={t('shared:save')}
        isSubmitDisabled={
          isLoading ||
          Object.keys(change).length === 0 ||
          change.username === '' ||
          change.fullName === '' ||
          validateUsername(change.username ?? username, USERNAME_MAX_LENGTH) !== null
        }
        onSubmit={save}
        onCancel={onClose}
      />
    </UserDialog>
  );
}

/** Only what is new. */
function getChange(user: RobotUser, values: UserValues): Partial<UserValues> {
  // Trimming comes before comparing: 'grace ' for the stored 'grace' yields {}, while a new
  // fullName yields an object with fullName alone. Spaces alone become an empty string.
  const entries = Object.entries(values).map(([key, value]) => [key, value.trim()] as const);
  return Object.fromEntries(entries.filter(([key, value]) => value !== user[key as keyof UserValues]));
}
