import { filter, map, merge, type Observable } from 'rxjs';
import type { Action } from '#contract/action.ts';
import { removeDiscoveredRobot } from '#contract/actions/discovery.ts';
import { robotUpdateReadSystemFile } from '#contract/actions/robot-update.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { changeOf, ofType, type Step } from '../pipelines/pipeline.ts';
import { getRobotByName } from '../robots/discovered-robots.ts';
import type { State } from '../store/state.ts';
import { robotUpdateUnexpectedError } from './actions.ts';
import { getRobotUpdateRobot, getRobotUpdateSession, getRobotUpdateSessionRobotName } from './selectors.ts';

/** Takes the steps of a robot update that follow from what the main process reports. */
export function robotUpdateListeners(steps: Observable<Step>): Observable<Action> {
  return merge(
    // The release has been downloaded for the update: now the main process can say which file it is.
    steps.pipe(
      changeOf(getRobotNameWithDownloadedRelease),
      filter(({ value, state }) => value !== null && getRobotUpdateSession(state)?.error === null),
      map(({ state }) => {
        const model = getRobotUpdateRobot(state)?.serverHealth?.robotModel;
        return robotUpdateReadSystemFile(model === QM3_ROBOT_TYPE ? 'zevo' : 'qm2');
      }),
    ),
    steps.pipe(
      ofType('robotUpdate:DOWNLOAD_ERROR'),
      filter(({ state }) => {
        const session = getRobotUpdateSession(state);
        return session?.step === 'downloadFile' && session.error === null;
      }),
      map(({ action }) => robotUpdateUnexpectedError(action.payload.error)),
    ),
    // Once for each name: the robot stays in the list until the main process has sent a new one.
    steps.pipe(
      changeOf(getFormerNameOfUpdatedRobot),
      filter(({ value }) => value !== null),
      map(({ value }) => removeDiscoveredRobot(value!)),
    ),
  );
}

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
