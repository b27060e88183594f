/*
 * Reads the robot update state for the rest of the window. One half finds the release for a robot:
 * the name leads to the discovered robot, its model to a target, and the target to the entry in
 * the state. The other half describes the update under way and finds its robot in the discovery
 * list, even after a change of name. An unlisted robot or a missing session yields null instead of
 * an error.
 */
import { createSelector } from '@reduxjs/toolkit';
import type { RobotUpdateInfo, RobotUpdateTarget } from '#contract/updates.ts';
import { getDiscoveredRobots, getRobotByName } from '../robots/discovered-robots.ts';
import type { ViewableRobot } from '../robots/viewable-robot.ts';
import type { State } from '../store/state.ts';
import type { RobotUpdateSession, RobotUpdateTargetInfo } from './robot-update-slice.ts';

/** The two operating systems of the older robot. */
export const QM2_BALENA = 'qm2-balena';
export const QM2_BUILDROOT = 'qm2-buildroot';
export type RobotSystemType = typeof QM2_BALENA | typeof QM2_BUILDROOT;

// --- The release for a robot ---

export function getRobotUpdateTarget(state: State, robotName: string | null): RobotUpdateTarget | null {
  const robot = getRobotByName(state, robotName);
  return robot && targetOf(robot);
}

export function targetOf({ serverHealth }: ViewableRobot): RobotUpdateTarget {
  const model = serverHealth?.robotModel;
  // A robot that reports no model counts as 'qm2', just like one whose model contains 'VA-2'.
  return !model || model.includes('VA-2') ? 'qm2' : 'zevo';
}

function getTargetInfo(state: State, robotName: string | null): RobotUpdateTargetInfo | null {
  const target = getRobotUpdateTarget(state, robotName);
  return target && state.robotUpdate[target];
}

export function getRobotUpdateVersion(state: State, robotName: string | null): string | null {
  return getTargetInfo(state, robotName)?.version ?? null;
}

export function getRobotUpdateDownloadProgress(state: State, robotName: string | null): number | null {
  return getTargetInfo(state, robotName)?.downloadProgress ?? null;
}

export function getRobotUpdateDownloadError(state: State, robotName: string | null): string | null {
  return getTargetInfo(state, robotName)?.downloadError ?? null;
}

export function getRobotUpdateInfo(state: State, robotName: string | null): RobotUpdateInfo | null {
  const robot = getRobotByName(state, robotName);
  return robot && getRobotUpdateInfoForRobot(state, robot);
}

/**
 * The inputs are the target and its entry, so the same info object comes back until one of them is
 * replaced. Without a version there is no release to describe, hence null.
 */
export const getRobotUpdateInfoForRobot = createSelector(
  (_state: State, robot: ViewableRobot) => targetOf(robot),
  (state: State, robot: ViewableRobot) => state.robotUpdate[targetOf(robot)],
  (target, { version, releaseNotes }): RobotUpdateInfo | null =>
    version ? { target, version, releaseNotes } : null,
);

// --- The update under way ---

export function getRobotUpdateSession(state: State): RobotUpdateSession | null {
  return state.robotUpdate.session;
}

/** What has stopped the update under way. The release is also downloaded when nobody updates a robot: that doesn't count. */
export function getRobotUpdateError(state: State, robotName: string | null): string | null {
  const session = getRobotUpdateSession(state);
  if (session === null) return null;
  const isDownloading = session.step === 'downloadFile';
  // The session's own error goes first; past the download step, a failed download of the release
  // no longer counts.
  return session.error ?? (isDownloading ? getRobotUpdateDownloadError(state, robotName) : null);
}

export function getRobotUpdateSessionRobotName(state: State): string | null {
  // An empty name becomes null too, so callers need only one check.
  return state.robotUpdate.session?.robotName || null;
}

/** The version that the robot will have after the update. */
export function getRobotUpdateFileVersion(state: State, robotName: string | null): string | null {
  // The file at hand decides before the release: with a file of version 8.0.0 and a release 9.1.0,
  // the answer is 8.0.0.
  return state.robotUpdate.session?.fileInfo?.version || getRobotUpdateVersion(state, robotName) || null;
}

/**
 * Matches only at the start: 'quillmark-Ada' becomes 'Ada', while 'Ada' stays as it is.
 */
const FORMER_NAME_PREFIX = /^quillmark-/;

/** The robot that is being updated. Its new system may have shortened the name under which the update began. */
export function getRobotUpdateRobot(state: State): ViewableRobot | null {
  const sessionName = getRobotUpdateSessionRobotName(state);
  if (sessionName === null) return null;
  const shortName = sessionName.replace(FORMER_NAME_PREFIX, '');
  const robots = getDiscoveredRobots(state);
  // For a session named 'quillmark-Ada', a robot with the new system is matched as 'Ada', one
  // without it as 'quillmark-Ada'. The second search ignores the system and so still finds a robot
  // that has the new system but is listed under the full name.
  return (
    robots.find(robot => robot.name === (hasNewSystem(robot) ? shortName : sessionName)) ??
    robots.find(robot => robot.name === sessionName) ??
    null
  );
}

function hasNewSystem({ serverHealth }: ViewableRobot): boolean {
  const capabilities = serverHealth?.capabilities;
  // The loose comparison treats a capability that is null like one that is absent.
  return capabilities?.buildrootUpdate != null || capabilities?.systemUpdate != null;
}

export function getRobotSystemType({ serverHealth }: ViewableRobot): RobotSystemType | null {
  if (serverHealth === null) return null;
  const { capabilities } = serverHealth;
  // Server health without capabilities is taken for balena; only a robot that lists capabilities
  // but no balenaUpdate is buildroot. With no server health at all, the type stays unknown.
  return capabilities == null || capabilities.balenaUpdate ? QM2_BALENA : QM2_BUILDROOT;
}
