import { useQueryClient } from '@tanstack/react-query';
import { useContext, useEffect, useEffectEvent, useRef, useState } from 'react';
import { DocumentationRequiredModalContext } from '#core/access/documentation-dialogs.ts';
import { isAdminAccountType, useLogOut } from '#core/access/logins.ts';
import { useInsufficientPermissionsToast } from '#core/access/permissions.ts';
import { getLoggedInUsername } from '#core/access/robot-auth-slice.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { getSelfQueryKey, useAuthSettingsQuery, useSelfQuery } from '#core/data/access-queries.ts';
import type { DocumentationState } from '#core/data/documentation-state.ts';
import { isUnauthorizedError } from '#core/data/documented-mutation.ts';
import { useNotifyRunQuery } from '#core/data/notified-queries.ts';
import { useSignRunMutation } from '#core/data/run-writes.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { useIsRobotConnectable } from '#core/robots/hooks.ts';
import { useAppStore } from '#core/store/hooks.ts';

/** Nobody is logged in; the login dialog is open; the user may not sign; the user may. */
export type LoginGate = 'idle' | 'prompting' | 'needsadmin' | 'done';

export interface SignRunLoginGateOptions {
  runId: string;
  robotName: string;
  documentationState: DocumentationState;
  /** For a display that asks for a login by itself. */
  skipAutoLogin?: boolean;
  /** Called as soon as the run bears a signature, whoever has signed it. */
  onSigned: () => void;
}

export interface SignRunLoginGate {
  loginGate: LoginGate;
  /** Signs with the legal name of whoever is logged in. */
  signRun: () => void;
  isLoading: boolean;
  isSigned: boolean;
  /** The legal name; empty while nobody is logged in. */
  name: string;
  /** Also asks for the next login. */
  logout: () => void;
}

/** Sees to it that a run of the page's robot is signed by a user who is logged in and may do so. */
export function useSignRunLoginGate({
  runId,
  robotName,
  documentationState,
  skipAutoLogin = false,
  onSigned,
}: SignRunLoginGateOptions): SignRunLoginGate {
  const host = useApiHost();
  const queryClient = useQueryClient();
  const store = useAppStore();
  const dialogs = useContext(DocumentationRequiredModalContext);
  const { popToast, eatToast } = useInsufficientPermissionsToast();
  const logOut = useLogOut();
  const isConnectable = useIsRobotConnectable(robotName);
  const isPromptOpen = useRef(false);
  const [isPrompting, setIsPrompting] = useState(false);

  const isSigned = Boolean(useNotifyRunQuery(runId).data?.data.signedBy);
  const settingsQuery = useAuthSettingsQuery();
  const hasLogin = host?.token != null;
  const selfQuery = useSelfQuery({ enabled: hasLogin });
  const self = hasLogin && !isUnauthorizedError(selfQuery.error) ? selfQuery.data?.data : undefined;
  const isAdminRequired = settingsQuery.data?.data.requireAdminCredsForSignoffProtocol === true;

  function getLoginGate(): LoginGate {
    if (isPrompting) return 'prompting';
    if (!self?.username) return 'idle';
    return isAdminRequired && !isAdminAccountType(self.accountType) ? 'needsadmin' : 'done';
  }

  async function openLogin(): Promise<void> {
    if (isPromptOpen.current) return;
    isPromptOpen.current = true;
    setIsPrompting(true);
    const key = crypto.randomUUID();
    await dialogs.showLoginModal({ robotName, uncloseable: true, key }).catch(() => null);
    eatToast();
    isPromptOpen.current = false;
    setIsPrompting(false);
  }

  function logout(): void {
    void openLogin();
    logOut();
    queryClient.removeQueries({ queryKey: getSelfQueryKey(host) });
  }

  const loginGate = getLoginGate();
  const isSettled = !settingsQuery.isFetching && !selfQuery.isFetching;
  const passGate = useEffectEvent(() => {
    // Also when the login has ended by itself, or the robot's refusal has ended it.
    if (loginGate !== 'done') forgetNote(documentationState);
    if (loginGate === 'needsadmin') {
      logout();
      popToast();
    }
    // While the robot is away nobody can log in, and the user may want to leave.
    if (loginGate === 'idle' && !skipAutoLogin && isConnectable) void openLogin();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change calls for another look
  useEffect(() => {
    if (isSettled) passGate();
  }, [isSettled, loginGate, isConnectable]);

  const { signRun, isLoading: isSigning } = useSignRunMutation(
    forOneUser(documentationState, {
      isStillLoggedIn: () => getLoggedInUsername(store.getState(), robotName) === self?.username,
      onLoginLost: logout,
    }),
    { onError: useFailureToast() },
  );
  const isLoading = settingsQuery.isLoading || selfQuery.isLoading || isSigning;
  const name = self?.fullName ?? '';

  const reportSigned = useEffectEvent(() => onSigned());
  useEffect(() => {
    if (isSigned && !isLoading) reportSigned();
  }, [isSigned, isLoading]);

  return {
    loginGate,
    signRun: () => void (name && signRun({ runId, name })),
    isLoading,
    isSigned,
    name,
    logout,
  };
}

/**
 * Other writes go on after a new login. A signature can't: it would reach the robot under the name of one user and
 * with the login of another.
 */
function forOneUser(
  state: DocumentationState,
  { isStillLoggedIn, onLoginLost }: { isStillLoggedIn: () => boolean; onLoginLost: () => void },
): DocumentationState {
  if (state.isLoading || !state.accessControlEnabled) return state;
  const askForLogin = async () => {
    onLoginLost();
    return null;
  };
  if (!state.reasonForInteractionRequired) return { ...state, askForLogin };
  return {
    ...state,
    askForLogin,
    async askForDocumentation(...question) {
      const note = await state.askForDocumentation(...question);
      if (isStillLoggedIn()) return note;
      forgetNote(state);
      return '';
    },
  };
}

/** The next user has reasons of another kind, or at least should give them. */
function forgetNote(state: DocumentationState): void {
  if ('docreport' in state) state.docreport = null;
}
