/*
 * Turns a name and a password into a login, in two steps that the caller joins. `usePasswordLogin`
 * asks the robot for a token, reads the user with it and reports both through callbacks;
 * `useStoreLogin` then puts them into the store, which makes the login count. Between the steps
 * the caller can still hold the login back. `toStoredToken` translates the robot's answer into the
 * stored form.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import {
  OAUTH2_CLIENT_ID,
  type OAuth2ErrorResponse,
  type OAuth2TokenResponse,
  type RobotUser,
} from '#contract/robot-api/access.ts';
import type { Translate } from '#renderer/localization/keys.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getOAuth2Token } from '../api/access.ts';
import { useApiHost } from '../api/host-context.ts';
import { isInvalidGrantError } from '../api/refusals.ts';
import { getErrorBody, isRequestError } from '../api/request-error.ts';
import { fetchSelf, getSelfQueryKey } from '../data/access-queries.ts';
import { useIsOnShow } from '../data/useIsOnShow.ts';
import { createLogger } from '../helpers/logger.ts';
import { getRobotByName } from '../robots/discovered-robots.ts';
import { robotSerialNumberOf } from '../robots/robot-software.ts';
import { useAppStore } from '../store/hooks.ts';
import { logIn } from './robot-auth-slice.ts';

const log = createLogger('login');

export interface PasswordLoginCallbacks {
  /** The login isn't stored yet: that is for `useStoreLogin`. */
  onSuccess: (username: string, self: RobotUser, token: OAuth2TokenResponse) => void;
  /** With the error when the robot refused the name or the password. */
  onError: (message: string, error?: unknown) => void;
}

/**
 * Logs in to the robot of the page with a name and a password. Nothing more is heard of it once the form is gone: whoever
 * has closed it may leave, and the next one would work under their name.
 */
export function usePasswordLogin({ onSuccess, onError }: PasswordLoginCallbacks) {
  const { t } = useTranslation('access_control');
  const host = useApiHost();
  const isOnShow = useIsOnShow();
  const [isAuthLoading, setIsAuthLoading] = useState(false);

  async function logInWith(username: string, password: string): Promise<void> {
    let token: OAuth2TokenResponse;
    try {
      const fields = { grant_type: 'password', username, password, client_id: OAUTH2_CLIENT_ID } as const;
      token = (await getOAuth2Token(host, fields)).data;
    } catch (error) {
      // A failure is dropped silently once the form is gone, and no user is read without a token.
      if (isOnShow()) onError(getLoginErrorMessage(error, t), error);
      return;
    }
    // The token isn't in the store yet, so it has to be put into the host by hand for this
    // request. Any failure becomes null and is reported below without an error object.
    const self = await fetchSelf(host && { ...host, token: token.access_token }).catch(() => null);
    // Asked again because the form may have been closed while the user was being read.
    if (!isOnShow()) return;
    if (self === null) onError(t('login_error_incorrect'));
    else onSuccess(username, self.data, token);
  }

  async function submitPassword(username: string, password: string): Promise<void> {
    setIsAuthLoading(true);
    // `finally` ends the loading state even if a callback throws.
    await logInWith(username, password).finally(() => setIsAuthLoading(false));
  }
  return { submitPassword, isAuthLoading };
}

export function getLoginErrorMessage(error: unknown, t: Translate<never>): string {
  if (!isRequestError(error)) return t('access_control:login_error_unknown');
  // Refusals of another kind carry their own message, which is passed on to the user.
  if (!isInvalidGrantError(error)) {
    return t('access_control:login_error_unknown_with_message', { message: error.message });
  }
  const { quillmark_account_locked: isLocked, quillmark_login_attempts_remaining: attemptsRemaining } =
    getErrorBody(error) as Partial<OAuth2ErrorResponse>;
  // Comes before the count: with 0 attempts left the account is reported as locked, not as having
  // 0 attempts remaining.
  if (isLocked === true || attemptsRemaining === 0) return t('access_control:login_error_locked');
  // The robot may leave the count out. With 2 the message names the number; without one it just
  // says that the login is incorrect.
  return typeof attemptsRemaining === 'number'
    ? t('access_control:login_error_incorrect_with_attempts_remaining', { attemptsRemaining })
    : t('access_control:login_error_incorrect');
}

/** The function that makes the window remember a login. It returns whether it could. */
export function useStoreLogin(): (
  robotName: string | null,
  self: RobotUser,
  token: OAuth2TokenResponse,
) => boolean {
  const store = useAppStore();
  const queryClient = useQueryClient();
  const host = useApiHost();

  return (robotName, self, token) => {
    // Catches an empty name as well as null.
    if (!robotName) {
      log.warn("Couldn't identify the robot to log in to.");
      return false;
    }
    if (token.token_type !== 'Bearer') {
      log.warn(`The server gave us an unrecognized token type: ${token.token_type}`);
      return false;
    }
    const { username, fullName, accountType } = self;
    // Copies just these three fields, so others in the robot's answer, such as `locked`, stay out
    // of the store.
    const user = { username, fullName, accountType };
    const robot = getRobotByName(store.getState(), robotName);
    // Stays without a value if the robot isn't among the discovered ones; the login is stored all
    // the same.
    const serialNumber = robot && robotSerialNumberOf(robot);
    store.dispatch(logIn({ robotName, user, serialNumber, ...toStoredToken(token) }));
    // The user has just been read, so the answer goes into the query cache in the same `data`
    // wrapping that a fetch returns.
    if (host !== null) queryClient.setQueryData(getSelfQueryKey(host), { data: self });
    return true;
  };
}

/** What the window remembers of a robot's answer. */
export function toStoredToken({ access_token, refresh_token, expires_in }: OAuth2TokenResponse) {
  // `expires_in` counts seconds from now, while `expiresAt` is a point in time in milliseconds: 60
  // at a clock of 11,000 gives 71,000. A missing value becomes null, a login without a known end,
  // whereas 0 means that it ends at once.
  return {
    accessToken: access_token,
    refreshToken: refresh_token ?? null,
    expiresAt: expires_in == null ? null : Date.now() + expires_in * 1000,
  };
}
