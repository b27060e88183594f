/*
 * Works out which change a robot can be offered, an upgrade, a downgrade or a reinstall, by
 * comparing its API version with the version of the release held for its kind, and what stands in
 * the way of it. The lookup for a given robot and the memoized display info share one semver
 * comparison. The hook narrows the display info to a yes or no for components.
 */
import { createSelector } from '@reduxjs/toolkit';
import gt from 'semver/functions/gt.js';
import lt from 'semver/functions/lt.js';
import parse from 'semver/functions/parse.js';
import { getRobotByName } from '../robots/discovered-robots.ts';
import { getRobotApiVersion } from '../robots/robot-software.ts';
import type { ViewableRobot } from '../robots/viewable-robot.ts';
import { useAppSelector } from '../store/hooks.ts';
import type { State } from '../store/state.ts';
import { getRobotUpdateRobot, getRobotUpdateVersion, targetOf } from './selectors.ts';

export const UPGRADE = 'upgrade';
export const DOWNGRADE = 'downgrade';
export const REINSTALL = 'reinstall';
export type RobotUpdateType = typeof UPGRADE | typeof DOWNGRADE | typeof REINSTALL;

export type RobotUpdateDisabledReason =
  'update_server_unavailable' | 'other_robot_updating' | 'no_update_files';

export interface RobotUpdateDisplayInfo {
  autoUpdateAction: RobotUpdateType | 'update_unavailable';
  autoUpdateDisabledReason: RobotUpdateDisabledReason | null;
  updateFromFileDisabledReason: RobotUpdateDisabledReason | null;
}

export function getRobotUpdateType(state: State, robot: ViewableRobot): RobotUpdateType | null {
  // With force set the versions aren't compared at all, so a release equal to the robot's software
  // still counts as an upgrade.
  const { force, version } = state.robotUpdate[targetOf(robot)];
  return force ? UPGRADE : compareVersions(getRobotApiVersion(robot), version);
}

export function isRobotUpdateAvailable(updateType: string | null): boolean {
  return updateType === UPGRADE || updateType === DOWNGRADE;
}

export const getRobotUpdateDisplayInfo = createSelector(
  getRobotByName,
  getRobotUpdateRobot,
  getRobotUpdateVersion,
  (robot, updatingRobot, version): RobotUpdateDisplayInfo => {
    const updateType = compareVersions(robot && getRobotApiVersion(robot), version);
    const blockedBy = reasonAgainstAnyUpdate(robot, updatingRobot);
    // A version such as 'unknown' can't be compared: the release then gets 'no_update_files',
    // while updating from a file stays open unless blockedBy holds.
    return {
      autoUpdateAction: updateType ?? 'update_unavailable',
      autoUpdateDisabledReason: blockedBy ?? (updateType === null ? 'no_update_files' : null),
      updateFromFileDisabledReason: blockedBy,
    };
  },
);

function reasonAgainstAnyUpdate(
  robot: ViewableRobot | null,
  updatingRobot: ViewableRobot | null,
): RobotUpdateDisabledReason | null {
  // An unlisted robot has no status and stops here too, which is why the next line may read
  // robot.name.
  if (robot?.serverHealthStatus !== 'ok') return 'update_server_unavailable';
  return updatingRobot !== null && updatingRobot.name !== robot.name ? 'other_robot_updating' : null;
}

function compareVersions(current: string | null, update: string | null): RobotUpdateType | null {
  const currentVersion = parse(current);
  const updateVersion = parse(update);
  if (currentVersion === null || updateVersion === null) return null;
  // With 9.1.0-alpha.3 on the robot, 9.1.0 is an upgrade, because semver ranks a prerelease below
  // its release.
  if (gt(updateVersion, currentVersion)) return UPGRADE;
  return lt(updateVersion, currentVersion) ? DOWNGRADE : REINSTALL;
}

export function useIsRobotUpdateAvailable(robotName: string | null): boolean {
  return useAppSelector(state =>
    isRobotUpdateAvailable(getRobotUpdateDisplayInfo(state, robotName).autoUpdateAction),
  );
}
