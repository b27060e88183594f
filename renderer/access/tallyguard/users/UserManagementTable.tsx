/*
 * Renders the accounts as a table with a menu of actions per row. getUserActions decides what each
 * menu offers, from the account's protection, its lock and whether it belongs to the logged-in
 * user. The rows carry out nothing themselves: a choice goes up through onAction together with its
 * user.
 */
import type { ReactElement } from 'react';
import { Chip } from '#components/choices/Chip.tsx';
import { OverflowBtn } from '#components/pointer/OverflowBtn.tsx';
import { PopupMenu } from '#components/pointer/PopupMenu.tsx';
import type { RobotUser } from '#contract/robot-api/access.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from '../tallyguard.module.css';
import { isProtectedAccount } from './protected-accounts.ts';

export type UserAction = 'edit' | 'delete' | 'unlock' | 'resetPassword' | 'lock';

/**
 * The satisfies clause makes the compiler demand a text for every UserAction, so a new action
 * cannot lack its menu entry.
 */
const ACTION_TEXTS = {
  edit: 'desktop_edit_user',
  delete: 'desktop_delete_user',
  unlock: 'desktop_unlock_user',
  resetPassword: 'desktop_reset_password',
  lock: 'desktop_lock_user',
} as const satisfies Record<UserAction, string>;

/** What an administrator can do with an account, in the order of the menu. */
export function getUserActions(user: RobotUser, loggedInUsername: string | null): UserAction[] {
  // With null as the logged-in username, no account counts as one's own.
  const isOneself = user.username === loggedInUsername;
  // The order of the pushes is the order of the menu. For ada, an unlocked ordinary account gives
  // edit, delete, resetPassword, lock; once locked, it gives edit, delete, unlock.
  const actions: UserAction[] = [];
  if (!isProtectedAccount(user)) {
    actions.push('edit');
    // Users cannot delete, unlock or lock themselves, nor reset their own password here, which
    // leaves edit for one's own ordinary account.
    if (!isOneself) actions.push('delete');
    if (!isOneself && user.locked) actions.push('unlock');
  }
  // A locked account has to be unlocked before its password can be reset. Protected accounts offer
  // the reset alone, and nothing while locked.
  if (!isOneself && !user.locked) {
    actions.push('resetPassword');
    if (!isProtectedAccount(user)) actions.push('lock');
  }
  return actions;
}

export interface UserManagementTableProps {
  users: readonly RobotUser[];
  /** The logged-in user. */
  username: string | null;
  /**
   * Gets the user along with the action, because a row passes up just the action.
   */
  onAction: (action: UserAction, user: RobotUser) => void;
}

/**
 * Rows are keyed by username, so usernames must be unique in the list. The extra header cell
 * without text belongs to the menu column.
 */
export function UserManagementTable({ users, username, onAction }: UserManagementTableProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const headers = ['desktop_username', 'desktop_legal_name', 'desktop_role', 'desktop_status'] as const;
  return (
    <table className={styles.users}>
      <thead>
        <tr>
          {headers.map(header => (
            <th key={header} scope="col">
              {t(header)}
            </th>
          ))}
          <th aria-hidden />
        </tr>
      </thead>
      <tbody>
        {users.map(user => (
          <UserManagementTableRow
            key={user.username}
            user={user}
            actions={getUserActions(user, username)}
            onAction={action => onAction(action, user)}
          />
        ))}
      </tbody>
    </table>
  );
}

interface UserManagementTableRowProps {
  user: RobotUser;
  /**
   * When empty, the row has no menu button at all.
   */
  actions: readonly UserAction[];
  onAction: (action: UserAction) => void;
}

/**
 * The role text is looked up by a key built from the account type, such as
 * desktop_user_role_admin, so each type needs its own translation.
 */
function UserManagementTableRow({ user, actions, onAction }: UserManagementTableRowProps): ReactElement {
  const { t } = useTranslation('device_settings');
  return (
    <tr>
      <td>{user.username}</td>
      <td>{user.fullName}</td>
      <td>{t(`desktop_user_role_${user.accountType}`)}</td>
      <td>
        <Chip
          type={user.locked ? 'warning' : 'neutral'}
          text={t(user.locked ? 'desktop_user_status_locked' : 'desktop_user_status_active')}
          hasIcon={false}
          chipSize="small"
          width="max-content"
        />
      </td>
      <td className={styles.menu}>
        {actions.length > 0 && (
          <PopupMenu
            entries={actions.map(action => ({
              text: t(ACTION_TEXTS[action]),
              onClick: () => onAction(action),
            }))}
          >
            {buttonProps => (
              <OverflowBtn
                {...buttonProps}
                aria-label={`UserManagement_overflowMenu_${user.username}`}
                menuOf={user.username}
              />
            )}
          </PopupMenu>
        )}
      </td>
    </tr>
  );
}
