/*
 * Builds the React hooks that change a robot's access control: its settings, its user accounts,
 * the user's own account and its audit log. Apart from the password check, which documents
 * nothing, a hook names the action that it documents, the API call that sends it and, for most,
 * what becomes of the cached queries afterwards. Changed settings are written to the cache from
 * the robot's answer, while changes to accounts make the list of users refresh. Hooks that need
 * more than fixed values, such as the store or actions from the caller, are functions that take
 * the documentation state themselves.
 */
import type { RobotUser } from '#contract/robot-api/access.ts';
import type { DataBody } from '#contract/robot-api/bodies.ts';
import { useAccessControlRobotName } from '../access/logins.ts';
import { getLoggedInUsername } from '../access/robot-auth-slice.ts';
import {
  patchAuditSettings,
  patchAuthSettings,
  patchRobotServerAccessControlSettings,
} from '../api/access.ts';
import { type AuditLogMessage, deleteAuditLogPeriod, postAuditLogMessage } from '../api/audit-log.ts';
import {
  createUser,
  deleteUser,
  resetUserPassword,
  updateSelf,
  updateUser,
  validateSelfPassword,
} from '../api/users.ts';
import { useAppStore } from '../store/hooks.ts';
import {
  useAccessControlSettingsQuery,
  useAuditLogPeriodQuery,
  useAuditLogPeriodsQuery,
  useAuditSettingsQuery,
  useAuthSettingsQuery,
  useSelfQuery,
  useUsersQuery,
} from './access-queries.ts';
import type { DocumentationState, DocumentedAction } from './documentation-state.ts';
import type { WriteOptions } from './documented-mutation.ts';
import type { RobotCache } from './robot-cache.ts';
import { documentedWrite, useDocumentedWrite, usePlainWrite } from './robot-write.ts';
import { tellSilence } from './unanswered-press.ts';

// --- Logging in ---

/** Fails when the user may not take it for a new password. */
export function useValidateSelfPasswordMutation(
  options?: WriteOptions<DataBody<{ password: string }>, unknown>,
) {
  return usePlainWrite(
    {
      await: 'validateSelfPassword',
      key: ['auth/users/self/validatePassword'],
      send: validateSelfPassword,
    },
    options,
  );
}

// --- Settings ---

export const usePatchAuthSettingsMutation = documentedWrite({
  fire: 'patchAuthSettings',
  documents: 'update_auth_settings',
  key: ['auth', 'settings'],
  // The type of `body` comes from the API function's second parameter, so callers of the hook
  // follow any change made there.
  send: (host, body: Parameters<typeof patchAuthSettings>[1], notes) =>
    tellSilence(patchAuthSettings(host, body, notes)),
  // The answer goes in under the key that `useAuthSettingsQuery` reads, so it must have the form
  // which that query caches.
  update: (cache, settings) => cache.write(useAuthSettingsQuery.key(), settings),
});

/**
 * The documented action is a key of the translated texts, as `DocumentedActionKey` demands, so it
 * can't be renamed here alone to match the call.
 */
export const usePatchRobotServerAccessControlSettingsMutation = documentedWrite({
  fire: 'patchRobotServerAccessControlSettings',
  documents: 'patch_robot_server_tgs_settings',
  key: ['accessControl', 'settings', 'patch'],
  send: (host, body: Parameters<typeof patchRobotServerAccessControlSettings>[1], notes) =>
    tellSilence(patchRobotServerAccessControlSettings(host, body, notes)),
  update: (cache, settings) => cache.write(useAccessControlSettingsQuery.key(), settings),
});

export const usePatchAuditSettingsMutation = documentedWrite({
  fire: 'patchAuditSettings',
  documents: 'update_audit_settings',
  key: ['audit', 'external', 'settings'],
  send: (host, body: Parameters<typeof patchAuditSettings>[1], notes) =>
    tellSilence(patchAuditSettings(host, body, notes)),
  // These settings also bear on whether writes need a note: `useDocumentedMutation` invalidates
  // the same key when the robot refuses a write with status 400.
  update: (cache, settings) => cache.write(useAuditSettingsQuery.key(), settings),
});

// --- Users ---

const refreshUsers = (cache: RobotCache) => cache.refresh(useUsersQuery.key());

export const useCreateUserMutation = documentedWrite({
  await: 'createUser',
  documents: 'create_user',
  send: (host, body: Parameters<typeof createUser>[1], notes) => tellSilence(createUser(host, body, notes)),
  update: refreshUsers,
});

export const useUpdateUserMutation = documentedWrite({
  await: 'updateUser',
  documents: 'update_user',
  // A mutation takes a single value, so the name and the change travel in one object and are taken
  // apart here for `updateUser`.
  send: (
    host,
    { username, request }: { username: string; request: Parameters<typeof updateUser>[2] },
    notes,
  ) => updateUser(host, username, request, notes),
  update: refreshUsers,
});

export const useDeleteUserMutation = documentedWrite({
  await: 'deleteUser',
  documents: 'delete_user',
  send: deleteUser,
  update: refreshUsers,
});

/** The answer holds the one-time password. */
export const useResetUserPasswordMutation = documentedWrite({
  await: 'resetUserPassword',
  documents: 'reset_user_password',
  send: resetUserPassword,
  update: refreshUsers,
});

/**
 * Only `request` is sent. `username` serves the check in `mayStillSend`.
 */
interface SelfUpdate {
  /** Whose account it is: that of nobody else may get the change, whoever logs in before it is sent. */
  username: string;
  request: Parameters<typeof updateSelf>[1];
}

/**
 * Changes the account of whoever is logged in. `updateSelf` is given no name, so the hook compares
 * the expected user with the present login right before sending.
 */
export function useUpdateSelfMutation(
  documentationState: DocumentationState,
  options?: WriteOptions<SelfUpdate, DataBody<RobotUser>>,
) {
  const store = useAppStore();
  const robotName = useAccessControlRobotName();
  return useDocumentedWrite(
    {
      await: 'updateSelf',
      documents: 'update_self',
      key: ['auth', 'users', 'self'],
      send: (host, { request }: SelfUpdate, notes) => updateSelf(host, request, notes),
      // The user's own entry is also part of the list of users, which therefore has to be
      // refreshed along with it.
      update(cache, user) {
        cache.write(useSelfQuery.key(), user);
        return cache.refreshOnly(useUsersQuery.key());
      },
    },
    documentationState,
    {
      ...options,
      // Stands after `...options`, so it replaces a check of the caller's. It reads the store when
      // called, not when drawn, and so sees a login made in the meantime. If the change was meant
      // for "anna" and "ben" has logged in since, it returns false and the write ends with
      // `no_longer_wanted`. With nobody logged in it lets the write pass.
      mayStillSend({ username }) {
        const presentUsername = getLoggedInUsername(store.getState(), robotName);
        return presentUsername === null || presentUsername === username;
      },
    },
  );
}

// --- Audit log ---

export function usePostLogMessageMutation(
  documentationState: DocumentationState,
  action: DocumentedAction,
  options?: WriteOptions<AuditLogMessage, unknown>,
) {
  return useDocumentedWrite(
    {
      fire: 'postLogMessage',
      documents: action,
      key: ['audit', 'logMessage'],
      send: postAuditLogMessage,
    },
    documentationState,
    options,
  );
}

export interface DeleteLogPeriodVariables {
  logPeriodId: string;
  /** Comes with the downloaded log. */
  deletionKey: string;
}

/**
 * `extraActions` come before the deletion in the documented list; without them that list is just
 * `delete_log_period`.
 */
export function useDeleteLogPeriodMutation(
  documentationState: DocumentationState,
  extraActions: readonly DocumentedAction[] = [],
  options?: WriteOptions<DeleteLogPeriodVariables, unknown>,
) {
  return useDocumentedWrite(
    {
      await: 'deleteLogPeriod',
      documents: [...extraActions, 'delete_log_period'],
      send: (host, { logPeriodId, deletionKey }: DeleteLogPeriodVariables, notes) =>
        deleteAuditLogPeriod(host, logPeriodId, { deletionKey }, notes),
      // The list's refresh is started but not returned, so only that of the single period can be
      // waited for.
      update(cache, _, { logPeriodId }) {
        void cache.refreshOnly(useAuditLogPeriodsQuery.key(), 'logPeriods');
        // Ends with the answer that there is no such log period, for which some dialogs wait.
        return cache.refreshOnly(useAuditLogPeriodQuery.key(logPeriodId));
      },
      waitsForUpdate: true,
    },
    documentationState,
    options,
  );
}
