/*
 * Reads from the store whether the screen's own robot has an update on offer, and the details of
 * it. Both selectors look up the local robot afresh and cope with there being none.
 */
import type { RobotUpdateInfo } from '#contract/updates.ts';
import { getRobotUpdateType, isRobotUpdateAvailable } from '#core/robot-update/offers.ts';
import { getRobotUpdateInfoForRobot } from '#core/robot-update/selectors.ts';
import { getLocalRobot } from '#core/robots/discovered-robots.ts';
import { UNREACHABLE } from '#core/robots/viewable-robot.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import type { State } from '#core/store/state.ts';

/**
 * An unreachable robot counts as having no update, so this turns false while the robot restarts.
 */
function getIsUpdateAvailable(state: State): boolean {
  const robot = getLocalRobot(state);
  return (
    robot !== null && robot.status !== UNREACHABLE && isRobotUpdateAvailable(getRobotUpdateType(state, robot))
  );
}

/**
 * Doesn't ask whether the robot can be reached, so there may be details while isUpdateAvailable is
 * false.
 */
function getUpdateInfo(state: State): RobotUpdateInfo | null {
  const robot = getLocalRobot(state);
  return robot && getRobotUpdateInfoForRobot(state, robot);
}

/** Whether there is other software for the screen's own robot, and what it brings. */
export function useLocalRobotUpdate(): {
  isUpdateAvailable: boolean;
  robotUpdateInfo: RobotUpdateInfo | null;
} {
  return {
    isUpdateAvailable: useAppSelector(getIsUpdateAvailable),
    robotUpdateInfo: useAppSelector(getUpdateInfo),
  };
}
