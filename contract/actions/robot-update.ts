/*
 * Describes the messages about updating a robot and builds the four by which a window asks for
 * something: a download, a premigration, or reading an update file given by the user or by target.
 * These carry `meta` and go on to the main process. Progress, results and errors need no `shell`
 * mark.
 */
import type { ActionOf, ShellActionOf } from '../action.ts';
import type { RobotUpdateFileInfo, RobotUpdateInfo, RobotUpdateTarget } from '../updates.ts';

/** The robot update's actions that cross between the processes; the windows add steps of their own. */
export type RobotUpdateAreaAction =
  | ShellActionOf<'robotUpdate:DOWNLOAD_UPDATE'>
  | ShellActionOf<'robotUpdate:START_PREMIGRATION', { name: string; ip: string; port: number }>
  | ShellActionOf<'robotUpdate:READ_USER_FILE', { systemFile: string }>
  | ShellActionOf<'robotUpdate:READ_SYSTEM_FILE', { target: RobotUpdateTarget }>
  | ActionOf<
      'robotUpdate:UPDATE_VERSION',
      { version: string | null; target: RobotUpdateTarget; force?: boolean }
    >
  | ActionOf<'robotUpdate:UPDATE_INFO', RobotUpdateInfo>
  | ActionOf<'robotUpdate:CHECKING_FOR_UPDATE', RobotUpdateTarget>
  | ActionOf<'robotUpdate:DOWNLOAD_PROGRESS', { progress: number; target: RobotUpdateTarget }>
  | ActionOf<'robotUpdate:DOWNLOAD_DONE', RobotUpdateTarget>
  | ActionOf<'robotUpdate:DOWNLOAD_ERROR', { error: string; target: RobotUpdateTarget }>
  | ActionOf<'robotUpdate:PREMIGRATION_DONE', string>
  | ActionOf<'robotUpdate:PREMIGRATION_ERROR', { message: string }>
  | ActionOf<'robotUpdate:FILE_INFO', RobotUpdateFileInfo>
  | ActionOf<'robotUpdate:UNEXPECTED_ERROR', { message: string }>
  /** A fraction from 0 to 1. */
  | ActionOf<'robotUpdate:FILE_UPLOAD_PROGRESS', number>
  | ActionOf<'robotUpdate:FILE_UPLOAD_DONE', string>;

/**
 * Needed on each request: without it the action would stay in the window and nothing would be
 * started.
 */
const meta = { shell: true } as const;

export function robotUpdateDownload(): RobotUpdateAreaAction {
  return { type: 'robotUpdate:DOWNLOAD_UPDATE', meta };
}

export function robotUpdateStartPremigration(robot: {
  name: string;
  ip: string;
  port: number;
}): RobotUpdateAreaAction {
  // The caller's object becomes the payload as it is, not a copy. Further members of a larger
  // robot record would travel along.
  return { type: 'robotUpdate:START_PREMIGRATION', payload: robot, meta };
}

export function robotUpdateReadUserFile(systemFile: string): RobotUpdateAreaAction {
  return { type: 'robotUpdate:READ_USER_FILE', payload: { systemFile }, meta };
}

/**
 * Wraps the target in a record, whereas some reports, such as `robotUpdate:DOWNLOAD_DONE`, have
 * the bare target as payload. Check `type` before reading it.
 */
export function robotUpdateReadSystemFile(target: RobotUpdateTarget): RobotUpdateAreaAction {
  return { type: 'robotUpdate:READ_SYSTEM_FILE', payload: { target }, meta };
}
