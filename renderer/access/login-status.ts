import type { ApiHost } from '#core/api/host.ts';
import { getUserLoginStatus, type UserLoginStatus } from '#core/api/users.ts';

/** What the robot tells of a user before the login; null when it tells nothing. */
export async function fetchUserByUsername(host: ApiHost, username: string): Promise<UserLoginStatus | null> {
  const name = username.trim();
  if (host === null || name === '') return null;
  try {
    return (await getUserLoginStatus(host, name)).data.data;
  } catch {
    return null;
  }
}
