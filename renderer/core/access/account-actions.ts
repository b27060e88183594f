/*
 * Wraps the account mutations into functions that forms and pages can call. One hook lets a user
 * replace their own password and reports through callbacks; the other returns a function that
 * binds an administrator's actions to a username and lets failures reject. The mutations get a
 * documentation state, through which the user is asked for a login or a note. Unlocking has a
 * state of its own, because its two requests share one note.
 */
import type { AccountType, RobotUser } from '#contract/robot-api/access.ts';
import type { DataBody } from '#contract/robot-api/bodies.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useApiHost } from '../api/host-context.ts';
import { getErrorMessage } from '../api/request-error.ts';
import {
  useDeleteUserMutation,
  useResetUserPasswordMutation,
  useUpdateSelfMutation,
  useUpdateUserMutation,
} from '../data/access-writes.ts';
import type { DocumentationState, DocumentedAction } from '../data/documentation-state.ts';
import { isDocumentedMutationError } from '../data/documented-mutation.ts';
import { createLogger } from '../helpers/logger.ts';
import { getPasswordErrorMessage } from './account-errors.ts';
import { useAccessControlRobotName, useLoggedInUsername } from './logins.ts';
import { useDocumentationState, useReusableDocumentationState } from './useDocumentationState.ts';

const log = createLogger('accounts');

/**
 * At most one of these is called for a submission, and neither when the user has cancelled. The
 * password given to onSuccess is the trimmed one that was sent.
 */
export interface NewPasswordCallbacks {
  onSuccess: (username: string, password: string) => void;
  onError: (message: string) => void;
}

/** Replaces the password of the user who has just logged in with the old one. */
export function useSetNewPasswordAndSignIn(
  documentationState: DocumentationState,
  { onSuccess, onError }: NewPasswordCallbacks,
) {
  const { t } = useTranslation('access_control');
  const host = useApiHost();
  const loggedInUsername = useLoggedInUsername(useAccessControlRobotName());
  const { updateSelf, isLoading } = useUpdateSelfMutation(documentationState);

  async function submitNewPassword(username: string, newPassword: string): Promise<void> {
    // Trimmed once for both uses, so that a later login with the password from onSuccess matches
    // what the robot stored: " abc " becomes "abc" in both.
    const password = newPassword.trim();
    if (!host?.token) {
      log.error('useSetNewPasswordAndSignIn: missing host token');
      onError(t('set_new_password_error_session_expired'));
      return;
    }
    try {
      // The name of the stored login goes before the argument, which serves only while no login is
      // known. The mutation compares it with whoever is logged in when it sends again, so that the
      // password never lands in another account.
      await updateSelf({ username: loggedInUsername ?? username, request: { data: { password } } });
    } catch (error) {
      // The write was given up on this side, for example because the user closed the login, so
      // there is no failure to show.
      if (isDocumentedMutationError(error)) return;
      log.error(`useSetNewPasswordAndSignIn: failed to update password: ${getErrorMessage(error)}`);
      onError(getPasswordErrorMessage(error, t));
      return;
    }
    // Stands outside of the try, so that an exception from onSuccess isn't reported as a failed
    // update.
    onSuccess(username, password);
  }
  return { submitNewPassword, isLoading };
}

export interface AccountActions {
  onSaveNewUsername: (username: string) => Promise<void>;
  onSaveNewLegalName: (fullName: string) => Promise<void>;
  onSaveNewRole: (accountType: AccountType) => Promise<void>;
  onLockAccount: () => Promise<void>;
  onDeleteAccount: () => Promise<void>;
  /** Resolves with the one-time password. */
  onResetPassword: () => Promise<string | undefined>;
  /** Also gives the account a new one-time password, and resolves with it. */
  onUnlockAccount: () => Promise<string | undefined>;
  /** One of these is under way, for whichever account. */
  isLoading: boolean;
}

/**
 * Both are named up front, so that the note dialog lists them together before the first request.
 */
const UNLOCKING: readonly DocumentedAction[] = ['unlock_user', 'reset_user_password'];

/** What an administrator can do with accounts. Failures reject, and are for the page to show. */
export function useUserAdminActions(
  onNewUsername?: (answer: DataBody<RobotUser>) => void,
): (username: string) => AccountActions {
  const documentationState = useDocumentationState();
  const update = useUpdateUserMutation(documentationState);
  const remove = useDeleteUserMutation(documentationState);
  const reset = useResetUserPasswordMutation(documentationState);

  // Separate from the state above: the note is kept from the first request to the second, but the
  // other actions can't pick it up.
  const unlocking = useReusableDocumentationState(UNLOCKING, 'unlock');
  const unlock = useUpdateUserMutation(unlocking.documentationState);
  const resetUnlocked = useResetUserPasswordMutation(unlocking.documentationState);

  const isLoading = [update, remove, reset, unlock, resetUnlocked].some(mutation => mutation.isLoading);

  // Calls no hooks itself, so a page may call it for each account in a list.
  return username => {
    async function save(change: Partial<RobotUser>): Promise<DataBody<RobotUser>> {
      return update.updateUser({ username, request: { data: change } });
    }
    return {
      // The request still goes to the old name, and so would later calls of these actions. The
      // answer lets the page go on with the new one; a refused change skips the callback.
      onSaveNewUsername: async newUsername => {
        const answer = await save({ username: newUsername });
        onNewUsername?.(answer);
      },
      onSaveNewLegalName: async fullName => void (await save({ fullName })),
      onSaveNewRole: async accountType => void (await save({ accountType })),
      onLockAccount: async () => void (await save({ locked: true })),
      onDeleteAccount: async () => void (await remove.deleteUser(username)),
      onResetPassword: async () => (await reset.resetUserPassword(username)).data.temporaryPassword,
      onUnlockAccount: async () => {
        try {
          // Must succeed first: when it rejects, the password isn't reset.
          await unlock.updateUser({ username, request: { data: { locked: false } } });
          return (await resetUnlocked.resetUserPassword(username)).data.temporaryPassword;
        } finally {
          // Also after a failure, so that the next unlocking asks for a note of its own.
          unlocking.clearDocreport();
        }
      },
      isLoading,
    };
  };
}
