/*
 * Lists the robot's accounts and runs what an administrator picks from a row's menu. Editing opens
 * a form, while the other actions first go through a confirmation whose texts and call come from
 * one table. Three pieces of state decide which dialog is open: adding, the edited user and the
 * chosen action. Success is announced with a toast, and a password that results from an action is
 * shown in a dialog of its own.
 */
import { type ReactElement, useState } from 'react';
import { EmptySelectorButton } from '#components/buttons/EmptySelectorButton.tsx';
import type { RobotUser } from '#contract/robot-api/access.ts';
import { type AccountActions, useUserAdminActions } from '#core/access/account-actions.ts';
import { useLoggedInUsername } from '#core/access/logins.ts';
import { useUsersQuery } from '#core/data/access-queries.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { Accordion } from '../Accordion.tsx';
import { SettingsConfirmModal } from '../SettingsConfirmModal.tsx';
import { AddUserModal } from './AddUserModal.tsx';
import { EditUserModal } from './EditUserModal.tsx';
import { showOneTimePassword } from './OneTimePasswordDialog.tsx';
import { type UserAction, UserManagementTable } from './UserManagementTable.tsx';

/**
 * The list is fetched again every 10 seconds, so changes made elsewhere show up without a reload.
 */
const USERS_POLL_MS = 10_000;

/**
 * Has no entry for edit, which opens a form instead of a question. A new action that needs
 * confirming takes an entry here, and its key must be a UserAction.
 */
const CONFIRMATIONS = {
  delete: {
    title: 'desktop_delete_user_modal_title',
    heading: 'desktop_delete_user_modal_heading',
    description: 'desktop_delete_user_modal_description',
    confirmLabel: 'shared:delete',
    doneText: 'desktop_delete_user_success_banner',
    run: (actions: AccountActions) => actions.onDeleteAccount(),
  },
  unlock: {
    title: 'desktop_activate_user_modal_title',
    heading: 'desktop_activate_user_modal_heading',
    description: 'desktop_activate_user_modal_description',
    confirmLabel: 'desktop_unlock_user',
    doneText: 'desktop_activate_user_success_banner',
    run: (actions: AccountActions) => actions.onUnlockAccount(),
  },
  lock: {
    title: 'desktop_lock_user_modal_title',
    heading: 'desktop_lock_user_modal_heading',
    description: 'desktop_lock_user_modal_description',
    confirmLabel: 'desktop_lock_user',
    doneText: 'desktop_lock_user_success_banner',
    run: (actions: AccountActions) => actions.onLockAccount(),
  },
  resetPassword: {
    title: 'desktop_reset_password',
    heading: 'desktop_reset_password_modal_heading',
    description: 'desktop_reset_password_modal_description',
    confirmLabel: 'desktop_reset_password',
    doneText: 'desktop_reset_password_success_banner',
    // If this yields a password, the confirmation shows it once the request is done.
    run: (actions: AccountActions) => actions.onResetPassword(),
  },
} as const satisfies Partial<Record<UserAction, unknown>>;

export interface UserManagementProps {
  robotName: string;
  onEditSelf: () => void;
}

/** All accounts of the page's robot, for its administrators. */
export function UserManagement({ robotName, onEditSelf }: UserManagementProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared']);
  const { makeToast } = useToaster();
  const username = useLoggedInUsername(robotName);
  // Without a login no request is sent, and the table below gets an empty list until the first
  // answer arrives.
  const { data } = useUsersQuery({ enabled: username !== null, refetchInterval: USERS_POLL_MS });
  const getActions = useUserAdminActions();
  const [isAdding, setIsAdding] = useState(false);
  // Holds the user as it was when chosen, so polling does not change the form's starting values
  // during editing.
  const [editedUser, setEditedUser] = useState<RobotUser | null>(null);
  // Keeps the username alone, which is what getActions needs.
  const [chosen, setChosen] = useState<{ action: keyof typeof CONFIRMATIONS; username: string } | null>(null);

  // Editing oneself is left to the parent through onEditSelf, since EditUserModal is meant here
  // for other accounts.
  function handleAction(action: UserAction, user: RobotUser): void {
    if (action !== 'edit') setChosen({ action, username: user.username });
    else if (user.username === username) onEditSelf();
    else setEditedUser(user);
  }

  function confirmDone(text: string): void {
    makeToast(text, 'success', { closeButton: true });
  }

  function renderConfirmation(): ReactElement | null {
    if (chosen === null) return null;
    const { title, heading, description, confirmLabel, doneText, run } = CONFIRMATIONS[chosen.action];
    const actions = getActions(chosen.username);

    // Success shows the toast, then a password if there is one. A failure skips both, and in
    // either case the confirmation closes at the end.
    async function confirm(): Promise<void> {
      try {
        const password = await run(actions);
        confirmDone(t(doneText));
        // Deliberately not awaited: waiting would keep the confirmation open until the password
        // dialog is closed.
        if (password)
          void showOneTimePassword(password, t('desktop_reset_password_one_time_password_message'));
      } catch {
        // The list shows what the robot has made of it.
      }
      setChosen(null);
    }
    return (
      <SettingsConfirmModal
        title={t(title)}
        heading={t(heading)}
        description={t(description)}
        confirmLabel={t(confirmLabel)}
        isConfirmDisabled={actions.isLoading}
        onConfirm={() => void confirm()}
        onCancel={() => setChosen(null)}
      />
    );
  }

  // For a new user the toast waits until the one-time password has been confirmed, whereas after a
  // password reset it comes before the password is shown.
  return (
    <Accordion id="user-management" title={t('desktop_user_management')}>
      <UserManagementTable users={data?.data ?? []} username={username} onAction={handleAction} />
      <EmptySelectorButton iconName="plus" text={t('desktop_add_user')} onClick={() => setIsAdding(true)} />
      {renderConfirmation()}
      {isAdding && (
        <AddUserModal
          onClose={() => setIsAdding(false)}
          onUserCreated={() => confirmDone(t('desktop_add_user_created_banner'))}
        />
      )}
      {editedUser && (
        <EditUserModal
          user={editedUser}
          onClose={() => setEditedUser(null)}
          onUserUpdated={() => confirmDone(t('desktop_edit_user_success_banner'))}
        />
      )}
    </Accordion>
  );
}
