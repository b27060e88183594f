import { QM2_ROBOT_TYPE, QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import { useAppSelector } from '../store/hooks.ts';
import { getLocalRobot, getRobotByName, getRobotModelByName } from './discovered-robots.ts';
import { CONNECTABLE, type ViewableRobot } from './viewable-robot.ts';

export function useDiscoveredRobot(robotName: string | null): ViewableRobot | null {
  return useAppSelector(state => getRobotByName(state, robotName));
}

export function useIsZevo(robotName: string | null): boolean {
  return useAppSelector(state => getRobotModelByName(state, robotName) === QM3_ROBOT_TYPE);
}

/** An unknown robot counts as the older type. */
export function useRobotType(robotName: string | null): RobotType {
  return useIsZevo(robotName) ? QM3_ROBOT_TYPE : QM2_ROBOT_TYPE;
}

export function useIsRobotConnectable(robotName: string | null): boolean {
  return useAppSelector(state => getRobotByName(state, robotName)?.status === CONNECTABLE);
}

/** The robot on whose touchscreen this window runs; null on a computer. */
export function useLocalRobotName(): string | null {
  return useAppSelector(state => getLocalRobot(state)?.name ?? null);
}
