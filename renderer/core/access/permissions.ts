import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Z_INDEX_LAYERS } from '#components/styles/tokens.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { GET } from '../api/host.ts';
import { isInsufficientScopeError } from '../api/refusals.ts';
import { addRequestErrorListener, type RequestErrorListener } from '../api/request.ts';
import { getErrorBody } from '../api/request-error.ts';
import { getSelfQueryKey } from '../data/access-queries.ts';
import { useIsModalOpen } from '../frame/modals.tsx';
import { useToaster } from '../frame/toaster-context.ts';
import { useLocalRobotName } from '../robots/hooks.ts';
import { useAppDispatch, useAppSelector } from '../store/hooks.ts';
import { LOGIN_SCREEN } from './documentation-dialogs.ts';
import { useLoggedInUsername } from './logins.ts';
import { getIsLoggedInToAnyRobot, logOut } from './robot-auth-slice.ts';

/** Tells the user that the account may not do this. There is one such toast at a time. */
export function useInsufficientPermissionsToast(): {
  /** With the robot's names for the rights that are missing, where it has told them. */
  popToast: (missingRights?: readonly string[]) => void;
  eatToast: () => void;
} {
  const { t } = useTranslation(['access_control', 'shared']);
  const toaster = useToaster();
  const toastId = useRef<string | null>(null);

  function eatToast(): void {
    if (toastId.current !== null) toaster.eatToast(toastId.current);
    toastId.current = null;
  }

  function popToast(missingRights: readonly string[] = []): void {
    eatToast();
    const texts = [t('additional_permissions_required_description')];
    if (missingRights.length > 0) {
      texts.push(t('missing_permissions', { permissions: missingRights.join(', ') }));
    }
    toastId.current = toaster.makeToast(texts.join(' '), 'warning', {
      heading: t('additional_permissions_required'),
      buttonText: formatText(t('close'), 'capitalize'),
      disableTimeout: true,
      zIndex: Z_INDEX_LAYERS.LOGIN_TOASTS,
    });
  }
  return { popToast, eatToast };
}

/**
 * Logs out whoever tries what the account may not do, so that somebody with the right to do it can log in. For a
 * window's root, beneath the toaster.
 */
export function useAuthErrorLogout(): void {
  const dispatch = useAppDispatch();
  const queryClient = useQueryClient();
  const isLoggedIn = useAppSelector(getIsLoggedInToAnyRobot);
  const localRobotName = useLocalRobotName();
  const { popToast, eatToast } = useInsufficientPermissionsToast();
  const [refusedRobotName, setRefusedRobotName] = useState<string | null>(null);
  const hasNewLogin = useLoggedInUsername(refusedRobotName) !== null;

  const isLoginScreenOpen = useIsModalOpen(LOGIN_SCREEN);

  // What it asks for has been done, or is being done below it: it would lie on the buttons of the login screen.
  const isHeeded = hasNewLogin || isLoginScreenOpen;
  const closeToast = useEffectEvent(eatToast);
  useEffect(() => {
    if (isHeeded) closeToast();
  }, [isHeeded]);

  const onRequestError = useEffectEvent<RequestErrorListener>((error, method, host) => {
    if (method === GET || host.isAutomatic || !isInsufficientScopeError(error)) return;
    const robotName = host.robotName ?? localRobotName;
    if (robotName !== null) dispatch(logOut({ robotName }));
    queryClient.removeQueries({ queryKey: getSelfQueryKey(host) });
    setRefusedRobotName(robotName);
    popToast(getErrorBody(error).requiredScopes);
  });

  useEffect(() => {
    if (isLoggedIn) return addRequestErrorListener((...failure) => onRequestError(...failure));
  }, [isLoggedIn]);
}

/** Draws nothing: `useAuthErrorLogout` for a root that stands outside of its own toaster. */
export function InsufficientPermissionsToasts(): null {
  useAuthErrorLogout();
  return null;
}
