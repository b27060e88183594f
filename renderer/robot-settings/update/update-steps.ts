import { finishDiscovery, startDiscovery } from '#contract/actions/discovery.ts';
import {
  robotUpdateReadSystemFile,
  robotUpdateReadUserFile,
  robotUpdateStartPremigration,
} from '#contract/actions/robot-update.ts';
import { waitForStoreState } from '#core/access/wait-for-store-state.ts';
import { getErrorBody, getErrorMessage, getErrorStatus } from '#core/api/request-error.ts';
import { uploadRobotUpdateFile } from '#core/bridge/requests.ts';
import type { DocumentationState } from '#core/data/documentation-state.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { getFileFailureKey } from '#core/helpers/file-failures.ts';
import {
  robotUpdateCreateSession,
  robotUpdateCreateSessionSuccess,
  robotUpdateSetSessionStep,
  robotUpdateUnexpectedError,
} from '#core/robot-update/actions.ts';
import type { RobotUpdateSession } from '#core/robot-update/robot-update-slice.ts';
import {
  getRobotUpdateFileVersion,
  getRobotUpdateRobot,
  getRobotUpdateSession,
} from '#core/robot-update/selectors.ts';
import { getRobotApiVersion } from '#core/robots/robot-software.ts';
import { CONNECTABLE, type ViewableRobot } from '#core/robots/viewable-robot.ts';
import {
  RESTART_PENDING_STATUS,
  RESTART_SUCCEEDED_STATUS,
  restartStatusChanged,
} from '#core/store/robot-admin-slice.ts';
import type { State, WindowStore } from '#core/store/state.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import type { RobotUpdateRunContext } from './run-context.ts';
import { pause } from './session-status.ts';
import { getRobotUpdateUserNotes } from './update-host.ts';

/** Long enough for a robot to unpack and check all of its new software. */
export const ROBOT_UPDATE_RESTART_TIMEOUT_MS = 1_200_000;
const HOST_CHECK_MS = 50;
/** Whoever really restarts is gone well before. */
const LONGEST_GOODBYE_MS = 60_000;

export interface UpdatedRobot extends ViewableRobot {
  ip: string;
  port: number;
}

function getSessionError(state: State): string | null {
  return getRobotUpdateSession(state)?.error ?? null;
}

/** As discovery knows the robot at this moment. Throws while it has no address. */
export function findUpdatedRobot({
  store,
  robotName,
  t,
}: Pick<RobotUpdateRunContext, 'store' | 'robotName' | 't'>): UpdatedRobot {
  const robot = getRobotUpdateRobot(store.getState());
  if (!robot || robot.ip === null || robot.port === null) {
    throw new Error(t('unable_to_find_robot_with_name', { robotName }));
  }
  return robot as UpdatedRobot;
}

/** Resolves once the main process has the file at hand, and the robot can take it. */
export async function waitForRobotUpdateFile(context: RobotUpdateRunContext): Promise<RobotUpdateSession> {
  const { store, dispatch, robotName, systemFile, signal, t } = context;
  const waitOptions = { signal, getError: systemFile === null ? getSessionError : getPickedFileError };
  const { name, ip, port, serverHealth } = findUpdatedRobot(context);
  if (!serverHealth) throw new Error(t('unable_to_find_robot_with_name', { robotName }));

  /** Any other file may have been picked, and what is wrong with it as an archive helps nobody. */
  function getPickedFileError(state: State): string | null {
    const error = getSessionError(state);
    return error === null || getFileFailureKey(error) ? error : t('file_is_no_robot_software');
  }

  if (systemFile !== null) {
    if (!serverHealth.capabilities) throw new Error(t('robot_requires_premigration'));
    dispatch(robotUpdateReadUserFile(systemFile));
  } else {
    if (!serverHealth.capabilities) dispatch(robotUpdateStartPremigration({ name, ip, port }));
    const { robotModel } = await waitForStoreState(
      store,
      state => getRobotUpdateRobot(state)?.serverHealth ?? null,
      ({ capabilities }) => capabilities != null,
      waitOptions,
    );
    // The older robot has no release: its users pick a file.
    if (robotModel !== QM3_ROBOT_TYPE) throw new Error(t('unable_to_find_system_file'));
    dispatch(robotUpdateReadSystemFile('zevo'));
  }
  return waitForStoreState(store, getRobotUpdateSession, ({ fileInfo }) => fileInfo !== null, waitOptions);
}

/** Resolves once it is known how the robot is reached and what it demands for the update. */
export async function waitForUpdateHostReady({
  isHostConfigReady,
  getDocumentationState,
  signal,
}: RobotUpdateRunContext): Promise<DocumentationState> {
  while (!isHostConfigReady() || getDocumentationState().isLoading) await pause(HOST_CHECK_MS, signal);
  return getDocumentationState();
}

/** Resolves with whether the robot will restart by itself. */
export async function startRobotUpdateSession(
  context: RobotUpdateRunContext,
  sessionPath: string,
  pathPrefix: string,
): Promise<boolean> {
  const { dispatch, getMutations, signal, t } = context;
  const { name, ip, port } = findUpdatedRobot(context);
  const host = { name, ip, port };
  const create = () => getMutations().createSession(sessionPath);

  dispatch(robotUpdateCreateSession(host, sessionPath));
  const session = await create().catch(async error => {
    if (isDocumentedMutationError(error) && error.type === 'access_control_loading') {
      await waitForUpdateHostReady(context);
      return create();
    }
    if (getErrorStatus(error) !== 409) throw error;
    // An earlier update has left its session open.
    await getMutations()
      .cancelSession(pathPrefix)
      .catch(failWith(t('unable_to_cancel_update')));
    signal.throwIfAborted();
    return create().catch(failWith(t('unable_to_start_update_session')));
  });
  dispatch(robotUpdateCreateSessionSuccess(host, session.token, pathPrefix));
  return session.auto_commit_and_restart === true;
}

function failWith(message: string): () => never {
  return () => {
    throw new Error(message);
  };
}

export async function sendRobotUpdateFile(
  { dispatch, getAccessToken, getDocumentationState }: RobotUpdateRunContext,
  { name, ip, port, serverHealth }: UpdatedRobot,
  pathPrefix: string,
  token: string,
  systemFile: string,
): Promise<void> {
  dispatch(robotUpdateSetSessionStep('uploadFile'));
  await uploadRobotUpdateFile({
    ip,
    port,
    name,
    robotModel: serverHealth?.robotModel ?? null,
    path: `${pathPrefix}/${token}/file`,
    systemFile,
    userNotes: getRobotUpdateUserNotes(getDocumentationState()),
    token: getAccessToken(),
  });
}

export async function commitRobotUpdate(
  { dispatch, getMutations, t }: RobotUpdateRunContext,
  pathPrefix: string,
  token: string,
): Promise<void> {
  dispatch(robotUpdateSetSessionStep('commitUpdate'));
  try {
    await getMutations().commitSession({ pathPrefix, token });
  } catch (error) {
    throw new Error(t('unable_to_commit_update', { message: getRobotWords(error) }));
  }
}

/** Resolves when the restart is under way; whoever follows the robots tells when it is over. */
export async function restartRobotAfterUpdate(
  { dispatch, getMutations, t }: RobotUpdateRunContext,
  { name, serverHealth }: UpdatedRobot,
  restartsItself: boolean,
): Promise<void> {
  dispatch(robotUpdateSetSessionStep('restart'));
  if (!restartsItself) {
    try {
      await getMutations().restartRobot();
    } catch (error) {
      throw new Error(t('unable_to_restart', { message: getRobotWords(error) }));
    }
  }
  dispatch(restartStatusChanged(name, RESTART_PENDING_STATUS, serverHealth?.bootId, new Date()));
  dispatch(startDiscovery(ROBOT_UPDATE_RESTART_TIMEOUT_MS));
}

function getRobotWords(error: unknown): string {
  return getErrorBody(error).message ?? getErrorMessage(error);
}

/** Resolves once the robot can be reached again, or has never left although it should have by itself. */
export async function waitForRobotReturn(
  { store, signal }: RobotUpdateRunContext,
  robot: UpdatedRobot,
  restartsItself: boolean,
): Promise<void> {
  const isBack = (state: State) => hasReturned(state, robot.name);
  const isStillThere = (state: State) =>
    state.robotAdmin[robot.name]?.restart?.status === RESTART_PENDING_STATUS;
  const returned = waitForStoreState(store, state => state, isBack, { signal, getError: getSessionError });
  const stayed = pause(LONGEST_GOODBYE_MS, signal).then(() =>
    restartsItself && isStillThere(store.getState()) ? null : returned,
  );
  await Promise.race([returned, stayed]);
}

function hasReturned(state: State, formerName: string): boolean {
  const robot = getRobotUpdateRobot(state);
  // Its new system may have given the robot a shorter name, which nobody has followed.
  if (robot && robot.name !== formerName) return robot.status === CONNECTABLE;
  return state.robotAdmin[formerName]?.restart?.status === RESTART_SUCCEEDED_STATUS;
}

/** Whether the robot has started anew since then. One that doesn't tell must have, as it was away. */
export function hasNewStart(store: WindowStore, { serverHealth }: UpdatedRobot): boolean {
  const bootId = getRobotUpdateRobot(store.getState())?.serverHealth?.bootId;
  return bootId === undefined || bootId !== serverHealth?.bootId;
}

/** Tells whether the robot has come back with the new version. */
export function verifyRobotUpdateVersion(
  { store, dispatch, t }: RobotUpdateRunContext,
  robot: UpdatedRobot,
): void {
  if (isRobotAtExpectedVersion(store, robot)) {
    dispatch(robotUpdateSetSessionStep('finished'));
  } else {
    const { actual, expected } = getVersions(store, robot);
    const unknown = t('shared:unknown');
    const versions = { actual: actual ?? unknown, expected: expected ?? unknown };
    dispatch(robotUpdateUnexpectedError(t('robot_update_version_mismatch', versions)));
  }
  dispatch(finishDiscovery());
}

/** Whether the update has brought the robot its version. One that had the same before doesn't prove anything. */
export function hasNewVersion(store: WindowStore, robotBefore: UpdatedRobot): boolean {
  const { actual } = getVersions(store, robotBefore);
  return isRobotAtExpectedVersion(store, robotBefore) && actual !== getRobotApiVersion(robotBefore);
}

function isRobotAtExpectedVersion(store: WindowStore, robot: ViewableRobot): boolean {
  const { actual, expected } = getVersions(store, robot);
  return actual !== null && actual === expected;
}

function getVersions(store: WindowStore, robot: ViewableRobot) {
  const state = store.getState();
  const currentRobot = getRobotUpdateRobot(state) ?? robot;
  return {
    actual: getRobotApiVersion(currentRobot),
    expected: getRobotUpdateFileVersion(state, currentRobot.name),
  };
}
