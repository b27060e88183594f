import { createSelector, weakMapMemoize } from '@reduxjs/toolkit';
import type { DiscoveryClientRobot, DiscoveryClientRobotAddress } from '#contract/discovery.ts';
import { isLocalTransportHostname, QUILLMARK_USB } from '#contract/robot-address.ts';
import type { RobotType } from '#definitions/constants.ts';
import { getIsOnDevice } from '../selectors/config.ts';
import type { State } from '../store/state.ts';
import {
  CONNECTABLE,
  REACHABLE,
  type RobotStatus,
  toViewableRobot,
  UNREACHABLE,
  type ViewableRobot,
} from './viewable-robot.ts';

/** Whether a search for robots at the fast pace goes on. */
export function getScanning(state: State): boolean {
  return state.discovery.scanning;
}

/** The same view as long as the robot stays the same. */
const viewRobot = weakMapMemoize((robot: DiscoveryClientRobot) => toViewableRobot(robot));

export const getDiscoveredRobots = createSelector(
  (state: State) => state.discovery.robotsByName,
  (robotsByName): ViewableRobot[] => Object.values(robotsByName).map(robot => viewRobot(robot)),
);

export const getConnectableRobots = robotsWithStatus(CONNECTABLE);
export const getReachableRobots = robotsWithStatus(REACHABLE);
export const getUnreachableRobots = robotsWithStatus(UNREACHABLE);

function robotsWithStatus(status: RobotStatus): (state: State) => ViewableRobot[] {
  return createSelector(getDiscoveredRobots, robots => robots.filter(robot => robot.status === status));
}

export function getRobotByName(state: State, robotName: string | null): ViewableRobot | null {
  return getDiscoveredRobots(state).find(robot => robot.name === robotName) ?? null;
}

export function getRobotModelByName(state: State, robotName: string | null): RobotType | null {
  return getRobotByName(state, robotName)?.robotModel ?? null;
}

const NO_ADDRESSES: DiscoveryClientRobotAddress[] = [];

/** All addresses at which the robot may be reached, the best one first. */
export function listRobotAddresses(state: State, robotName: string): DiscoveryClientRobotAddress[] {
  const { robotsByName } = state.discovery;
  return Object.hasOwn(robotsByName, robotName) ? robotsByName[robotName]!.addresses : NO_ADDRESSES;
}

/** The robot on whose touchscreen this window runs; null on a computer. */
export function getLocalRobot(state: State): ViewableRobot | null {
  if (!getIsOnDevice(state)) return null;
  const isLocal = ({ ip }: ViewableRobot) =>
    ip !== null && ip !== QUILLMARK_USB && isLocalTransportHostname(ip);
  return getDiscoveredRobots(state).find(isLocal) ?? null;
}
