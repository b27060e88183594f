/*
 * Defines the vocabulary of a robot update: the steps it passes, the actions that report or drive
 * it, and the functions that build them. The builders are pure and only return plain objects;
 * something happens once these are dispatched and the reducers or listeners react. A start names
 * the robot and a file, creating a session adds the host and a path, and its success brings the
 * token and path prefix. Status and step actions then carry the progress until the session is
 * cleared.
 */
import type { ActionOf } from '#contract/action.ts';
import type { RobotUpdateAreaAction } from '#contract/actions/robot-update.ts';
import type { UpdateSessionStatus } from '#contract/robot-api/system.ts';

/** Where an update stands, in the order in which it passes the steps. */
export const ROBOT_UPDATE_STEP_PREMIGRATION = 'premigration';
/**
 * Distinct from the restart after the commit, so that the state tells which of the two the robot
 * is in.
 */
export const ROBOT_UPDATE_STEP_PREMIGRATION_RESTART = 'premigrationRestart';
export const ROBOT_UPDATE_STEP_DOWNLOAD_FILE = 'downloadFile';
export const ROBOT_UPDATE_STEP_GET_TOKEN = 'getToken';
export const ROBOT_UPDATE_STEP_UPLOAD_FILE = 'uploadFile';
export const ROBOT_UPDATE_STEP_PROCESS_FILE = 'processFile';
export const ROBOT_UPDATE_STEP_COMMIT_UPDATE = 'commitUpdate';
export const ROBOT_UPDATE_STEP_RESTART = 'restart';
export const ROBOT_UPDATE_STEP_FINISHED = 'finished';
/**
 * `as const` keeps the exact strings and their order. The type below is derived from this list, so
 * a new step must be entered here before it can be set.
 */
export const ROBOT_UPDATE_STEPS = [
  ROBOT_UPDATE_STEP_PREMIGRATION,
  ROBOT_UPDATE_STEP_PREMIGRATION_RESTART,
  ROBOT_UPDATE_STEP_DOWNLOAD_FILE,
  ROBOT_UPDATE_STEP_GET_TOKEN,
  ROBOT_UPDATE_STEP_UPLOAD_FILE,
  ROBOT_UPDATE_STEP_PROCESS_FILE,
  ROBOT_UPDATE_STEP_COMMIT_UPDATE,
  ROBOT_UPDATE_STEP_RESTART,
  ROBOT_UPDATE_STEP_FINISHED,
] as const;
export type RobotUpdateStep = (typeof ROBOT_UPDATE_STEPS)[number];

/** What the robot's update server says it is doing. Some name further stages, which pass by themselves. */
export type RobotUpdateStage = UpdateSessionStatus['stage'];

/** The robot that is updated, as the update run reaches it. */
export interface RobotUpdateHost {
  name: string;
}

/** A step that is reported to the analytics and changes nothing. */
type SeenAction<Type extends string> = { type: Type; payload?: undefined; meta: { robotName: string } };

/**
 * `type` tells the members apart, and checking it narrows the payload. A new action of the window
 * needs its entry here, or its builder won't compile.
 */
export type RobotUpdateWindowAction =
  | SeenAction<'robotUpdate:SET_UPDATE_SEEN'>
  | SeenAction<'robotUpdate:CHANGELOG_SEEN'>
  | SeenAction<'robotUpdate:UPDATE_IGNORED'>
  | ActionOf<'robotUpdate:START_UPDATE', { robotName: string; systemFile: string | null }>
  | ActionOf<'robotUpdate:CREATE_SESSION', { host: RobotUpdateHost; sessionPath: string }>
  | ActionOf<
      'robotUpdate:CREATE_SESSION_SUCCESS',
      { host: RobotUpdateHost; token: string; pathPrefix: string }
    >
  | ActionOf<
      'robotUpdate:STATUS',
      { stage: RobotUpdateStage; message: string | null; progress: number | null }
    >
  | ActionOf<'robotUpdate:SET_SESSION_STEP', RobotUpdateStep>
  | ActionOf<'robotUpdate:CLEAR_SESSION'>;

/**
 * Adds the actions of the shared contract, among them the unexpected error that is built at the
 * end.
 */
export type RobotUpdateAction = RobotUpdateAreaAction | RobotUpdateWindowAction;

/**
 * The robot's name goes into `meta`, not into a payload. No `shell` mark is set here or by the
 * other builders, so shellEpic doesn't pass these actions to the main process.
 */
export function robotUpdateSetUpdateSeen(robotName: string): RobotUpdateAction {
  return { type: 'robotUpdate:SET_UPDATE_SEEN', meta: { robotName } };
}

export function robotUpdateChangelogSeen(robotName: string): RobotUpdateAction {
  return { type: 'robotUpdate:CHANGELOG_SEEN', meta: { robotName } };
}

export function robotUpdateIgnored(robotName: string): RobotUpdateAction {
  return { type: 'robotUpdate:UPDATE_IGNORED', meta: { robotName } };
}

/** `systemFile` is the update file that the user picked; without one the newest release is taken. */
export function robotUpdateStart(robotName: string, systemFile: string | null = null): RobotUpdateAction {
  return { type: 'robotUpdate:START_UPDATE', payload: { robotName, systemFile } };
}

export function robotUpdateCreateSession(host: RobotUpdateHost, sessionPath: string): RobotUpdateAction {
  return { type: 'robotUpdate:CREATE_SESSION', payload: { host, sessionPath } };
}

/**
 * Repeats the host, so that a listener finds the robot, the token and the prefix together in one
 * payload.
 */
export function robotUpdateCreateSessionSuccess(
  host: RobotUpdateHost,
  token: string,
  pathPrefix: string,
): RobotUpdateAction {
  return { type: 'robotUpdate:CREATE_SESSION_SUCCESS', payload: { host, token, pathPrefix } };
}

/** `progress` in percent. */
export function robotUpdateStatus(
  stage: RobotUpdateStage,
  message: string | null,
  progress: number | null,
): RobotUpdateAction {
  return { type: 'robotUpdate:STATUS', payload: { stage, message, progress } };
}

/**
 * The payload is the bare step and not an object around it, unlike in the other builders.
 */
export function robotUpdateSetSessionStep(step: RobotUpdateStep): RobotUpdateAction {
  return { type: 'robotUpdate:SET_SESSION_STEP', payload: step };
}

export function robotUpdateClearSession(): RobotUpdateAction {
  return { type: 'robotUpdate:CLEAR_SESSION' };
}

/**
 * Takes the text alone: an error object of a robot request may hold a login, which would then
 * travel through the store with the action.
 */
export function robotUpdateUnexpectedError(message: string): RobotUpdateAction {
  return { type: 'robotUpdate:UNEXPECTED_ERROR', payload: { message } };
}
