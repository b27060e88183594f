import { useEffect, useEffectEvent, useRef } from 'react';
import { OAUTH2_CLIENT_ID } from '#contract/robot-api/access.ts';
import { getOAuth2Token } from '../api/access.ts';
import { isAuthExpiredError } from '../api/refusals.ts';
import { useAuthorizedRobotHostConfig } from '../robots/useAuthorizedRobotHostConfig.ts';
import { useAppSelector, useAppStore } from '../store/hooks.ts';
import { toStoredToken } from './password-login.ts';
import {
  getMostRecentRobotName,
  getRobotAuthState,
  type RobotAuthState,
  refreshLogin,
  timeOutLogin,
} from './robot-auth-slice.ts';

export const TOKEN_REFRESH_THROTTLE_SECONDS = 10;

/** What shows that somebody is at the window. A robot ends logins that lie idle; so must the window. */
const SIGNS_OF_USE = ['pointerdown', 'keydown'] as const;

/** Keeps the latest login alive while the window is in use. For a window's root. */
export function useAccessTokenRefresh(): void {
  const store = useAppStore();
  const robotName = useAppSelector(getMostRecentRobotName);
  const host = useAuthorizedRobotHostConfig(robotName);
  const isRefreshing = useRef(false);

  async function refresh(): Promise<void> {
    const login = getRobotAuthState(store.getState(), robotName);
    if (isRefreshing.current || host === null || robotName === null || !login?.refreshToken) return;
    const { refreshToken } = login;
    // The user may log out, in anew, or take another name while the robot thinks.
    function getPresentLogin(): RobotAuthState | null {
      const present = getRobotAuthState(store.getState(), robotName);
      return present?.refreshToken === refreshToken ? present : null;
    }

    isRefreshing.current = true;
    try {
      const fields = {
        grant_type: 'refresh_token',
        refresh_token: refreshToken,
        client_id: OAUTH2_CLIENT_ID,
      } as const;
      const { data: token } = await getOAuth2Token(host, fields);
      const present = getPresentLogin();
      if (present) store.dispatch(refreshLogin({ robotName, ...present, ...toStoredToken(token) }));
    } catch (error) {
      if (isAuthExpiredError(error) && getPresentLogin()) store.dispatch(timeOutLogin({ robotName }));
    } finally {
      isRefreshing.current = false;
    }
  }

  const onUse = useEffectEvent(useThrottledCall(() => void refresh(), TOKEN_REFRESH_THROTTLE_SECONDS));

  useEffect(() => {
    const listener = () => onUse();
    for (const sign of SIGNS_OF_USE) window.addEventListener(sign, listener, { capture: true });
    return () => {
      for (const sign of SIGNS_OF_USE) window.removeEventListener(sign, listener, { capture: true });
    };
  }, []);
}

/** Lets a call through when the last one that came through is longer ago than this, and drops the others. */
function useThrottledCall(call: () => void, seconds: number): () => void {
  const lastCall = useRef(Number.NEGATIVE_INFINITY);
  return () => {
    if (performance.now() - lastCall.current <= seconds * 1000) return;
    lastCall.current = performance.now();
    call();
  };
}
