import { finishDiscovery } from '#contract/actions/discovery.ts';
import { robotUpdateSetSessionStep } from '#core/robot-update/actions.ts';
import { getRobotUpdateSession } from '#core/robot-update/selectors.ts';
import type { RobotUpdateRunContext } from './run-context.ts';
import { pollRobotUpdateSessionStatus } from './session-status.ts';
import { handleRobotUpdateError } from './update-errors.ts';
import { getRobotUpdateHostConfig } from './update-host.ts';
import {
  commitRobotUpdate,
  findUpdatedRobot,
  isRobotAtExpectedVersion,
  restartRobotAfterUpdate,
  sendRobotUpdateFile,
  startRobotUpdateSession,
  verifyRobotUpdateVersion,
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
  const { store, dispatch, getAccessToken, signal, t } = context;
  const { fileInfo } = await waitForRobotUpdateFile(context);
  await waitForUpdateHostReady(context);
  const { capabilities } = findUpdatedRobot(context).serverHealth ?? {};
  const sessionPath =
    capabilities?.buildrootUpdate ?? capabilities?.buildrootMigration ?? capabilities?.systemUpdate;
  if (!sessionPath) {
    const capabilitiesText = JSON.stringify(capabilities ?? null);
    throw new Error(t('robot_has_bad_capabilities', { capabilities: capabilitiesText }));
  }
  if (!fileInfo?.systemFile) throw new Error(t('unable_to_find_system_file'));
  const pathPrefix = sessionPath.replace('/begin', '');

  const restartsItself = await startRobotUpdateSession(context, sessionPath, pathPrefix);
  const robot = findUpdatedRobot(context);
  const token = getRobotUpdateSession(store.getState())?.token;
  if (!token) throw new Error(t('unable_to_start_update_session'));

  const waitForStage = (isDone: (stage: string) => boolean, completeOnRequestError = false) =>
    pollRobotUpdateSessionStatus({
      hostConfig: getRobotUpdateHostConfig(robot, getAccessToken()),
      pathPrefix,
      token,
      dispatch,
      isDone: ({ stage }) => isDone(stage),
      signal,
      completeOnRequestError,
    });

  await waitForStage(stage => stage === 'awaiting-file');
  let uploadFailure: unknown = null;
  try {
    await sendRobotUpdateFile(context, robot, pathPrefix, token, fileInfo.systemFile);
  } catch (error) {
    // A robot that restarts by itself may have done so before it could answer.
    if (!restartsItself) throw error;
    uploadFailure = error;
  }

  const { stage } = await waitForStage(
    stage =>
      stage === 'ready-for-restart' ||
      (stage === 'done' && !restartsItself) ||
      (stage === 'awaiting-file' && uploadFailure !== null),
    restartsItself,
  );
  if (stage === 'awaiting-file' && uploadFailure !== null) {
    if (!isRobotAtExpectedVersion(store, robot)) throw uploadFailure;
    dispatch(robotUpdateSetSessionStep('finished'));
    dispatch(finishDiscovery());
    return;
  }
  if (stage === 'done' && !restartsItself) {
    await commitRobotUpdate(context, pathPrefix, token);
    await waitForStage(stage => stage === 'ready-for-restart');
  }
  await restartRobotAfterUpdate(context, robot, restartsItself);
  await verifyRobotUpdateVersion(context, robot);
}
