/*
 * Takes one robot through a whole software update, each step awaited before the next: file ready,
 * host ready, session opened, file sent, new software installed, restart, version check. An
 * `OpenSession` carries the robot's earlier state and the session's path and token from step to
 * step, while progress and step are kept in the store. A failing step throws, and all such errors
 * end in the one catch of `runRobotUpdate`. The exception is an upload failure that may be due to
 * a restart, which `install` receives as a value and judges later.
 */
import { finishDiscovery } from '#contract/actions/discovery.ts';
import type { UpdateSessionStatus } from '#contract/robot-api/system.ts';
import type { HostConfig } from '#core/api/host.ts';
import { mayPassByItself } from '#core/api/request-error.ts';
import { getRobotUpdateSessionStatus } from '#core/api/server.ts';
import { type RobotUpdateStage, robotUpdateSetSessionStep } from '#core/robot-update/actions.ts';
import { getRobotUpdateSession } from '#core/robot-update/selectors.ts';
import type { RobotUpdateRunContext } from './run-context.ts';
import { pollRobotUpdateSessionStatus } from './session-status.ts';
import { handleRobotUpdateError } from './update-errors.ts';
import { getRobotUpdateHostConfig } from './update-host.ts';
import {
  commitRobotUpdate,
  findUpdatedRobot,
  hasNewStart,
  hasNewVersion,
  restartRobotAfterUpdate,
  sendRobotUpdateFile,
  startRobotUpdateSession,
  type UpdatedRobot,
  verifyRobotUpdateVersion,
  waitForRobotReturn,
  waitForRobotUpdateFile,
  waitForUpdateHostReady,
} from './update-steps.ts';

/** Updates one robot, from the file to its new version. Never rejects: the session in the store tells how it went. */
export async function runRobotUpdate(context: RobotUpdateRunContext): Promise<void> {
  try {
    await updateRobot(context);
  } catch (error) {
    handleRobotUpdateError(context, error);
  }
}

async function updateRobot(context: RobotUpdateRunContext): Promise<void> {
  // `fileInfo` can't be null below, as this wait ends only when the session has it.
  const { fileInfo } = await waitForRobotUpdateFile(context);
  await waitForUpdateHostReady(context);
  const session = await openSession(context);
  await waitForStage(context, session, stage => stage === 'awaiting-file');
  const uploadFailure = await upload(context, session, fileInfo!.systemFile);
  await install(context, session, uploadFailure);
}

interface OpenSession {
  /** As it was before the update. */
  robot: UpdatedRobot;
  pathPrefix: string;
  token: string;
  /**
   * True only if the robot confirmed it when the session was created. Otherwise the update must be
   * committed and the restart requested from here.
   */
  restartsItself: boolean;
}

async function openSession(context: RobotUpdateRunContext): Promise<OpenSession> {
  const { store, t } = context;
  const { capabilities } = findUpdatedRobot(context).serverHealth ?? {};
  const sessionPath =
    capabilities?.buildrootUpdate ?? capabilities?.buildrootMigration ?? capabilities?.systemUpdate;
  if (!sessionPath) {
    const offered = JSON.stringify(capabilities ?? null);
    throw new Error(t('robot_has_bad_capabilities', { capabilities: offered }));
  }
  const pathPrefix = sessionPath.replace('/begin', '');
  const restartsItself = await startRobotUpdateSession(context, sessionPath, pathPrefix);
  const token = getRobotUpdateSession(store.getState())?.token;
  if (!token) throw new Error(t('unable_to_start_update_session'));
  // Looked up anew after the session has started. Later checks compare the robot's boot id and
  // version with this snapshot, so it must not be refreshed during the update.
  return { robot: findUpdatedRobot(context), pathPrefix, token, restartsItself };
}

function getSessionHost(context: RobotUpdateRunContext): HostConfig {
  // Built from the address and access token of the moment, since both may change during a long
  // update.
  return getRobotUpdateHostConfig(findUpdatedRobot(context), context.getAccessToken());
}

function waitForStage(
  context: RobotUpdateRunContext,
  { pathPrefix, token }: OpenSession,
  isDone: (stage: RobotUpdateStage) => boolean,
  completeOnRequestError = false,
): Promise<UpdateSessionStatus> {
  const { dispatch, signal } = context;
  return pollRobotUpdateSessionStatus({
    hostConfig: getSessionHost(context),
    pathPrefix,
    token,
    dispatch,
    isDone: ({ stage }) => isDone(stage),
    signal,
    completeOnRequestError,
  });
}

/** Resolves with what went wrong, where that may only mean that the robot has restarted before it could answer. */
async function upload(
  context: RobotUpdateRunContext,
  { robot, pathPrefix, token, restartsItself }: OpenSession,
  systemFile: string,
): Promise<unknown> {
  try {
    await sendRobotUpdateFile(context, robot, pathPrefix, token, systemFile);
    return null;
  } catch (error) {
    // Until the whole file has been sent, the robot has no reason to leave.
    const isSent = getRobotUpdateSession(context.store.getState())?.progress === 100;
    // With a robot that restarts itself, a failure at progress 100 is returned, and one at 60 is
    // thrown.
    if (!restartsItself || !isSent) throw error;
    return error;
  }
}

/** Follows the robot until it has started with its new software. */
async function install(
  context: RobotUpdateRunContext,
  session: OpenSession,
  uploadFailure: unknown,
): Promise<void> {
  const { store, dispatch } = context;
  const { robot, pathPrefix, token, restartsItself } = session;
  // `done` is passed over for a robot that restarts itself, as it needs no commit from here.
  // `awaiting-file` counts only after a failed upload.
  const { stage } = await waitForStage(
    context,
    session,
    stage =>
      stage === 'ready-for-restart' ||
      (stage === 'done' && !restartsItself) ||
      (stage === 'awaiting-file' && uploadFailure !== null),
    restartsItself,
  );
  if (stage === 'awaiting-file' && uploadFailure !== null) {
    // If the file demands 2.0 and the robot went from 1.0 to 2.0, the update has succeeded despite
    // the failure. If it had 2.0 before, that proves nothing and the failure stands.
    if (!hasNewVersion(store, robot)) throw uploadFailure;
    dispatch(robotUpdateSetSessionStep('finished'));
    dispatch(finishDiscovery());
    return;
  }
  if (stage === 'done' && !restartsItself) {
    await commitRobotUpdate(context, pathPrefix, token);
    await waitForStage(context, session, stage => stage === 'ready-for-restart');
  }
  // Marks the restart as pending, which the next wait relies on, so the two can't change places.
  await restartRobotAfterUpdate(context, robot, restartsItself);
  await waitForRobotReturn(context, robot, restartsItself);
  // The wait also ends when a robot that should have left is still there after a minute. The same
  // boot id and an open session then mean that the installation is still going on, so it is
  // followed again with the same snapshot.
  if (restartsItself && !hasNewStart(store, robot) && (await isSessionOpen(context, session))) {
    // The robot was only out of reach, and has gone on meanwhile.
    dispatch(robotUpdateSetSessionStep('processFile'));
    await install(context, session, uploadFailure);
    return;
  }
  verifyRobotUpdateVersion(context, robot);
}

/** A robot that says nothing of its session may be shutting down, which can take minutes. */
async function isSessionOpen(
  context: RobotUpdateRunContext,
  { pathPrefix, token }: OpenSession,
): Promise<boolean> {
  try {
    await getRobotUpdateSessionStatus(getSessionHost(context), pathPrefix, token);
    return true;
  } catch (error) {
    // An error that may pass counts as an open session, so `install` keeps following. Any other
    // error leaves the verdict to the version check.
    return mayPassByItself(error);
  }
}
