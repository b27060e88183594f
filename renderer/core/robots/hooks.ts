import { useEffect, useState } from 'react';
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

/** A robot that restarts its network is back sooner. */
export const PATIENCE_WITH_ROBOTS_MS = 30_000;

/** Whether the robot has been out of reach for so long that pages give way. */
export function useIsRobotLost(robotName: string | null): boolean {
  const isConnectable = useIsRobotConnectable(robotName);
  const [isLost, setIsLost] = useState(false);
  useEffect(() => {
    if (isConnectable) return;
    const timer = setTimeout(() => setIsLost(true), PATIENCE_WITH_ROBOTS_MS);
    return () => {
      clearTimeout(timer);
      setIsLost(false);
    };
  }, [isConnectable]);
  return isLost;
}

/**
 * Whether pages show what the robot has told. One that is lost for a moment keeps them, so that nobody loses the dialog
 * in which they work, nor what they have entered there; what they press meanwhile fails.
 */
export function useIsRobotPresent(robotName: string | null): boolean {
  const isConnectable = useIsRobotConnectable(robotName);
  const isLost = useIsRobotLost(robotName);
  const [wasPresent, setWasPresent] = useState(isConnectable);
  const isPresent = isConnectable || (wasPresent && !isLost);
  if (isPresent !== wasPresent) setWasPresent(isPresent);
  return isPresent;
}

/** The robot on whose touchscreen this window runs; null on a computer. */
export function useLocalRobotName(): string | null {
  return useAppSelector(state => getLocalRobot(state)?.name ?? null);
}
