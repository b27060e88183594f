import { randomBytes } from 'node:crypto';
import type { AuthSettings, OAuth2TokenResponse } from '#contract/robot-api/access.ts';
import { refuseLogin } from './accounts.ts';

interface Login {
  username: string;
  /** Serves once. */
  refreshToken: string | null;
  expiresAt: number;
}

/** Who is logged in, by token. Logins end after some time without a refresh. */
export interface Logins {
  start(username: string): OAuth2TokenResponse;
  refresh(refreshToken: string): OAuth2TokenResponse;
  getUsername(accessToken: string): string | null;
  /** Everyone has to log in anew, or only one user. */
  end(username?: string): void;
  rename(username: string, newUsername: string): void;
}

export function createLogins(settings: AuthSettings): Logins {
  const logins = new Map<string, Login>();

  function start(username: string): OAuth2TokenResponse {
    const accessToken = randomBytes(24).toString('base64url');
    const refreshToken = randomBytes(24).toString('base64url');
    logins.set(accessToken, { username, refreshToken, expiresAt: Date.now() + settings.idleLogout * 1000 });
    return {
      access_token: accessToken,
      token_type: 'Bearer',
      expires_in: settings.idleLogout,
      refresh_token: refreshToken,
    };
  }

  return {
    start,
    refresh(refreshToken) {
      const login = [...logins.values()].find(({ refreshToken: token }) => token === refreshToken);
      if (login == null || login.expiresAt < Date.now()) return refuseLogin({});
      // The old access token lives out its time: requests that carry it may be under way.
      login.refreshToken = null;
      return start(login.username);
    },
    getUsername(accessToken) {
      const login = logins.get(accessToken);
      return login != null && login.expiresAt > Date.now() ? login.username : null;
    },
    end(username) {
      for (const [token, login] of logins) {
        if (username == null || login.username === username) logins.delete(token);
      }
    },
    rename(username, newUsername) {
      for (const login of logins.values()) if (login.username === username) login.username = newUsername;
    },
  };
}
