import { removeDiscoveredRobot } from '#contract/actions/discovery.ts';
import { robotUpdateReadSystemFile } from '#contract/actions/robot-update.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { hasChanged, isOfType, type Pipeline } from '../pipelines/pipeline.ts';
import { getRobotByName } from '../robots/discovered-robots.ts';
import type { State } from '../store/state.ts';
import { robotUpdateUnexpectedError } from './actions.ts';
import { getRobotUpdateRobot, getRobotUpdateSession, getRobotUpdateSessionRobotName } from './selectors.ts';

/** Takes the steps of a robot update that follow from what the main process reports. */
export const robotUpdateListeners: Pipeline = dispatch => step => {
  const { state } = step;
  const session = getRobotUpdateSession(state);

  // The release has been downloaded for the update: now the main process can say which file it is.
  const isDownloaded = getRobotNameWithDownloadedRelease(state) !== null && session?.error === null;
  if (isDownloaded && hasChanged(step, getRobotNameWithDownloadedRelease)) {
    const model = getRobotUpdateRobot(state)?.serverHealth?.robotModel;
    dispatch(robotUpdateReadSystemFile(model === QM3_ROBOT_TYPE ? 'zevo' : 'qm2'));
  }

  const isDownloading = session?.step === 'downloadFile' && session.error === null;
  if (isDownloading && isOfType(step, 'robotUpdate:DOWNLOAD_ERROR')) {
    dispatch(robotUpdateUnexpectedError(step.action.payload.error));
  }

  // Once for each name: the robot stays in the list until the main process has sent a new one.
  const formerName = getFormerNameOfUpdatedRobot(state);
  if (formerName !== null && hasChanged(step, getFormerNameOfUpdatedRobot)) {
    dispatch(removeDiscoveredRobot(formerName));
  }
};

function getRobotNameWithDownloadedRelease(state: State): string | null {
  const session = getRobotUpdateSession(state);
  return session?.step === 'downloadFile' && session.stage === 'done' ? session.robotName : null;
}

/** The name under which the update began, when the robot has come back under another one and both are listed. */
function getFormerNameOfUpdatedRobot(state: State): string | null {
  const sessionName = getRobotUpdateSessionRobotName(state);
  const robot = getRobotUpdateRobot(state);
  const hasTwoNames = robot !== null && robot.name !== sessionName;
  return hasTwoNames && getRobotByName(state, sessionName) !== null ? sessionName : null;
}
