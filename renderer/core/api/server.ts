/*
 * Restarts, shuts down and renames a robot, and steers the sessions in which it takes new
 * software. An update session is created first; its token then goes into the addresses for status
 * and commit. Nothing is remembered here, so the caller keeps the path and the token.
 */
import type { UpdateSession, UpdateSessionStatus } from '#contract/robot-api/system.ts';
import { type ApiHost, GET, POST } from './host.ts';
import { request, type TimeLimit } from './request.ts';

export const restartRobot = (host: ApiHost, userNotes?: string, limit?: TimeLimit) =>
  request<unknown>(POST, '/server/restart', host, { userNotes, ...limit });

/**
 * No limit is set unless the caller gives one, so by default the request may still arrive late.
 */
export const shutdownRobot = (host: ApiHost, userNotes?: string, limit?: TimeLimit) =>
  request<unknown>(POST, '/server/shutdown', host, { userNotes, ...limit });

/** The answer holds the name that the robot took. */
export const updateRobotName = (host: ApiHost, name: string, userNotes?: string, limit?: TimeLimit) =>
  request<{ name: string }>(POST, '/server/name', host, { body: { name }, userNotes, ...limit });

/*
 * Sessions in which a robot takes a new software release. Their paths come from the robot's update
 * capabilities.
 */

export const createRobotUpdateSession = (
  host: ApiHost,
  sessionPath: string,
  session: { auto_commit_and_restart: boolean },
  userNotes?: string,
) => request<UpdateSession>(POST, sessionPath, host, { body: session, userNotes });

/**
 * A prefix "/update" and a token "abc" give "/update/abc/status". The prefix must come without a
 * slash at its end.
 */
export const getRobotUpdateSessionStatus = (host: ApiHost, pathPrefix: string, token: string) =>
  request<UpdateSessionStatus>(GET, `${pathPrefix}/${token}/status`, host);

/**
 * The token says which session is meant, and it must be the one that the status was read for.
 */
export const commitRobotUpdateSession = (
  host: ApiHost,
  pathPrefix: string,
  token: string,
  userNotes?: string,
) => request<unknown>(POST, `${pathPrefix}/${token}/commit`, host, { userNotes });

/**
 * Needs no token: the address holds just the prefix, so this also works for a caller that has lost
 * it.
 */
export const cancelRobotUpdateSession = (host: ApiHost, pathPrefix: string, userNotes?: string) =>
  request<unknown>(POST, `${pathPrefix}/cancel`, host, { userNotes });
