/*
 * Manages the accounts on a robot, both other people's by username and the caller's own under
 * "self". Passwords pass through trimPassword before they are sent, and requests that carry a
 * password or may return one require secure transport. The username is part of the address, so
 * after a renaming later calls need the new one.
 */
import type { CreateUserRequest, RobotUser } from '#contract/robot-api/access.ts';
import type { DataBody } from '#contract/robot-api/bodies.ts';
import { type ApiHost, DELETE, GET, PATCH, POST } from './host.ts';
import { NOW_OR_NEVER, request } from './request.ts';

/** The robot makes a one-time password where none was given. */
export type CreatedUser = RobotUser & { temporaryPassword?: string };

/** Logging in leaves out blanks around a password, so none may be set with them. */
function trimPassword<User extends { password?: string }>({ data }: DataBody<User>): DataBody<User> {
  // " abc " is sent as "abc", while blanks inside stay. Without a password the same object goes
  // on, so no password field appears by accident. The caller's object is never changed.
  return { data: data.password === undefined ? data : { ...data, password: data.password.trim() } };
}

/**
 * Encoding keeps a name within its one part of the path: "ann/lee" becomes "ann%2Flee" and can't
 * reach another address.
 */
const pathOf = (username: string) => `/auth/users/byUsername/${encodeURIComponent(username)}`;

export const getUsers = (host: ApiHost) => request<DataBody<RobotUser[]>>(GET, '/auth/users', host);

export const createUser = (host: ApiHost, user: DataBody<CreateUserRequest>, userNotes?: string) =>
  request<DataBody<CreatedUser>>(POST, '/auth/users', host, {
    body: trimPassword(user),
    userNotes,
    requiresSecureTransport: true,
    ...NOW_OR_NEVER,
  });

/**
 * The username argument finds the account under its present name; one in the body is the new name.
 * The body's type has no password, so nothing is trimmed.
 */
export const updateUser = (
  host: ApiHost,
  username: string,
  body: DataBody<Partial<Pick<RobotUser, 'username' | 'fullName' | 'accountType' | 'locked'>>>,
  userNotes?: string,
) =>
  request<DataBody<RobotUser>>(PATCH, pathOf(username), host, {
    body,
    userNotes,
    requiresSecureTransport: true,
    ...NOW_OR_NEVER,
  });

export const deleteUser = (host: ApiHost, username: string, userNotes?: string) =>
  request<unknown>(DELETE, pathOf(username), host, { userNotes, ...NOW_OR_NEVER });

/**
 * Sends no body. The one-time password comes in the answer, which is why secure transport is
 * required here too.
 */
export const resetUserPassword = (host: ApiHost, username: string, userNotes?: string) =>
  request<DataBody<{ temporaryPassword?: string }>>(POST, `${pathOf(username)}/resetPassword`, host, {
    userNotes,
    requiresSecureTransport: true,
    ...NOW_OR_NEVER,
  });

/**
 * The odd string type accepts any other reason while editors still suggest the known one.
 */
export interface UserLoginStatus {
  /** "temporaryPassword": the user must replace a one-time password. */
  reason?: 'temporaryPassword' | (string & {}) | null;
}

export const getUserLoginStatus = (host: ApiHost, username: string) =>
  request<DataBody<UserLoginStatus>>(GET, `${pathOf(username)}/loginStatus`, host);

export const getSelf = (host: ApiHost) => request<DataBody<RobotUser>>(GET, '/auth/users/self', host);

/**
 * Trims just as validateSelfPassword does, so the password that was checked is the one that gets
 * set.
 */
export const updateSelf = (
  host: ApiHost,
  body: DataBody<{ username?: string; fullName?: string; password?: string }>,
  userNotes?: string,
) =>
  request<DataBody<RobotUser>>(PATCH, '/auth/users/self', host, {
    body: trimPassword(body),
    userNotes,
    requiresSecureTransport: true,
    ...NOW_OR_NEVER,
  });

/** Fails when the user may not take it for a new password. */
export const validateSelfPassword = (host: ApiHost, body: DataBody<{ password: string }>) =>
  request<unknown>(POST, '/auth/users/self/validatePassword', host, {
    body: trimPassword(body),
    requiresSecureTransport: true,
  });
