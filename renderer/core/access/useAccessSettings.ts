import { getErrorMessage } from '../api/request-error.ts';
import {
  useAccessControlSettingsQuery,
  useAuditSettingsQuery,
  useAuthSettingsQuery,
} from '../data/access-queries.ts';
import {
  usePatchAuditSettingsMutation,
  usePatchAuthSettingsMutation,
  usePatchRobotServerAccessControlSettingsMutation,
} from '../data/access-writes.ts';
import { createLogger } from '../helpers/logger.ts';
import { useDocumentationState } from './useDocumentationState.ts';

const log = createLogger('access settings');

/** Resolves with whether the robot has the values now. It never fails. */
export type SettingsPatcher<Settings> = (patch: Partial<Settings>) => Promise<boolean>;

export interface AccessSettingsOptions {
  /** Gets why the robot keeps what it had. */
  onError?: (error: unknown) => void;
  /** The change has ended the user's login. */
  onLogoutRequired?: () => void;
}

/** What administrators demand of everyone who uses the page's robot, and the way to change it. */
export function useAccessSettings({ onError, onLogoutRequired }: AccessSettingsOptions = {}) {
  const authSettings = useAuthSettingsQuery().data?.data;
  const auditSettings = useAuditSettingsQuery().data?.data;
  const accessControlSettings = useAccessControlSettingsQuery().data?.data;

  const documentationState = useDocumentationState();
  const auth = usePatchAuthSettingsMutation(documentationState, {
    onError,
    onSuccess: ({ meta }) => {
      if (meta?.requiresLogout) onLogoutRequired?.();
    },
  });
  const audit = usePatchAuditSettingsMutation(documentationState, { onError });
  const accessControl = usePatchRobotServerAccessControlSettingsMutation(documentationState, { onError });

  return {
    authSettings,
    auditSettings,
    accessControlSettings,
    patchAuthSettings: createChangedSettingsUpdater(authSettings, auth.mutateAsync),
    patchAuditSettings: createChangedSettingsUpdater(auditSettings, audit.mutateAsync),
    patchAccessControlSettings: createChangedSettingsUpdater(
      accessControlSettings,
      accessControl.mutateAsync,
    ),
  };
}

/** Sends nothing where the robot already has all the values: the user would write a note for no change. */
function createChangedSettingsUpdater<Settings extends object>(
  current: Settings | undefined,
  send: (body: { data: Partial<Settings> }) => Promise<unknown>,
): SettingsPatcher<Settings> {
  return async patch => {
    const keys = Object.keys(patch) as Array<keyof Settings>;
    if (current && keys.every(key => patch[key] === current[key])) return true;
    try {
      await send({ data: patch });
      return true;
    } catch (error) {
      log.error(`Error changing ${keys.join(', ')}: ${getErrorMessage(error)}`);
      return false;
    }
  };
}
