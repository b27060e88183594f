/*
 * Works out from the robot's answers whether the current user may update it, and asks for another
 * login where not. The queries run in stages: access control first, then, if it is on, the
 * settings and the logged-in user. ensureCanUpdate judges by the results of the latest render and
 * never waits. After a refusal the prompt runs on by itself, and the user it brings is fetched for
 * the next attempt.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useContext, useRef } from 'react';
import { DocumentationRequiredModalContext } from '#core/access/documentation-dialogs.ts';
import { isAdminAccountType } from '#core/access/logins.ts';
import { useInsufficientPermissionsToast } from '#core/access/permissions.ts';
import { getRobotAuthState, logOut } from '#core/access/robot-auth-slice.ts';
import {
  fetchSelfQuery,
  getSelfQueryKey,
  useAccessControlEnabledQuery,
  useAuthSettingsQuery,
  useSelfQuery,
} from '#core/data/access-queries.ts';
import { getIsOnDevice } from '#core/selectors/config.ts';
import { useAppStore } from '#core/store/hooks.ts';
import { useLoginHostConfig } from '#core/upkeep/useLoginHostConfig.ts';

export interface UpdatePermission {
  isLoading: boolean;
  /** Tells at once whether the user may. Who may not gets to log in, and has to start the update anew. */
  ensureCanUpdate: () => boolean;
}

/** A robot may leave the update of its software and firmware to administrators. */
export function useEnsureCanUpdate(robotName: string | null): UpdatePermission {
  const store = useAppStore();
  const queryClient = useQueryClient();
  const dialogs = useContext(DocumentationRequiredModalContext);
  const { popToast, eatToast } = useInsufficientPermissionsToast();
  // A ref and not state, because a second call within the same render must already see that the
  // prompt is open.
  const isPromptOpen = useRef(false);

  const host = useLoginHostConfig(robotName);
  const accessControlQuery = useAccessControlEnabledQuery({ retry: false }, host);
  const isProtected = accessControlQuery.data?.data.accessControlEnabled === true;
  const settingsQuery = useAuthSettingsQuery({ retry: false, enabled: isProtected }, host);
  const hasLogin = host?.token != null;
  const selfQuery = useSelfQuery({ retry: false, enabled: isProtected && hasLogin }, host);
  // A disabled query can still hold an earlier answer. Without a token that user must not count.
  const self = hasLogin ? selfQuery.data?.data : undefined;

  // Without a robot name nothing is loading, yet ensureCanUpdate refuses all the same. With a
  // name, a host that is still null counts as loading.
  const isLoading =
    robotName !== null &&
    (host === null || accessControlQuery.isLoading || settingsQuery.isLoading || selfQuery.isLoading);
  const isAdminRequired =
    isProtected && settingsQuery.data?.data.requireAdminCredsWhenUpdatingRobotSoftware === true;
  // With the setting on, an unknown user is refused just like one who is no administrator. With it
  // off, the user does not matter.
  const isAllowed = !isAdminRequired || (self !== undefined && isAdminAccountType(self.accountType));

  async function askForLogin(robotName: string): Promise<void> {
    isPromptOpen.current = true;
    try {
      const key = crypto.randomUUID();
      const login = await dialogs.showLoginModal({ robotName, uncloseable: true, key });
      // Read anew from the store, since the host of this closure still carries the token from
      // before the prompt.
      const token = getRobotAuthState(store.getState(), robotName)?.accessToken;
      // The host cannot be null here: ensureCanUpdate gets past isLoading with a robot name only
      // when there is one.
      if (login && token) await fetchSelfQuery(queryClient, { ...host!, token });
    } catch {
      // Whoever starts the update again is checked again.
    } finally {
      // Runs after a failed prompt too. If the flag stayed set, ensureCanUpdate would refuse from
      // then on.
      eatToast();
      isPromptOpen.current = false;
    }
  }

  function ensureCanUpdate(): boolean {
    if (robotName === null || isLoading || isPromptOpen.current) return false;
    if (isAllowed) return true;
    // A known user without the rights is logged out first, and the cached answer about them is
    // dropped, so that it cannot stand in for the next user. The toast stays until askForLogin
    // ends.
    if (self?.username) {
      store.dispatch(logOut({ robotName }));
      queryClient.removeQueries({ queryKey: getSelfQueryKey(host) });
      popToast();
      void askForLogin(robotName);
    } else if (!getIsOnDevice(store.getState())) {
      // Nobody is known here, so there is no one to log out and no toast to show. On the robot's
      // own screen no prompt opens, and the call just answers false.
      void askForLogin(robotName);
    }
    return false;
  }

  return { isLoading, ensureCanUpdate };
}
