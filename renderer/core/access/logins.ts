/*
 * Gives components and selectors the login that belongs to a robot: its token, its user, whether
 * that is an admin, and a way to end it. All of it is read from the login state in the store by
 * robot name, so nothing is kept here. Callers that don't know the name get it from the
 * touchscreen's own robot, the host in use or the open page.
 */
import { useMatch } from 'react-router';
import type { AccountType } from '#contract/robot-api/access.ts';
import type { HostOverride } from '../api/host.ts';
import { useApiHostWith } from '../api/host-context.ts';
import { createLogger } from '../helpers/logger.ts';
import { getLocalRobot } from '../robots/discovered-robots.ts';
import { useLocalRobotName } from '../robots/hooks.ts';
import { getIsOnDevice } from '../selectors/config.ts';
import { useAppDispatch, useAppSelector } from '../store/hooks.ts';
import type { State } from '../store/state.ts';
import {
  getLoggedInUsername,
  getRobotAuthState,
  type LoggedInUser,
  logOut,
  type RobotAuthState,
} from './robot-auth-slice.ts';

const log = createLogger('login');

// --- On a touchscreen: the login to the robot that it belongs to ---

export function getCurrentRobotAuthState(state: State): RobotAuthState | null {
  return getRobotAuthState(state, getLocalRobot(state)?.name);
}

export function getCurrentRobotAccessToken(state: State): string | null {
  return getCurrentRobotAuthState(state)?.accessToken ?? null;
}

// --- By robot name ---

export function useRobotAccessToken(robotName: string | null): string | null {
  return useAppSelector(state => getRobotAuthState(state, robotName)?.accessToken ?? null);
}

export function useLoggedInUsername(robotName: string | null): string | null {
  return useAppSelector(state => getLoggedInUsername(state, robotName));
}

export function useRobotAuthUser(robotName: string | null): LoggedInUser | null {
  return useAppSelector(state => getRobotAuthState(state, robotName)?.user ?? null);
}

/**
 * False too when nobody is logged in or the robot's name is null.
 */
export function useIsAdminUser(robotName: string | null): boolean {
  const user = useRobotAuthUser(robotName);
  return user !== null && isAdminAccountType(user.accountType);
}

export function isAdminAccountType(accountType: AccountType): boolean {
  return accountType === 'admin';
}

// --- For the robot that is worked with ---

/**
 * The robot whose access control counts: that of the nearest `ApiHostProvider`, and outside of any the one whose
 * page is open.
 */
export function useAccessControlRobotName(hostOverride?: HostOverride): string | null {
  const localRobotName = useLocalRobotName();
  const isOnDevice = useAppSelector(getIsOnDevice);
  const route = useMatch('/devices/:robotName/*');
  const host = useApiHostWith(hostOverride);
  // On a touchscreen the local robot wins over any override or route. The hooks above run in
  // either case, since React needs the same hooks on every render.
  return isOnDevice ? localRobotName : (host?.robotName ?? route?.params.robotName ?? null);
}

export function useLogOut(): () => void {
  const dispatch = useAppDispatch();
  const robotName = useAccessControlRobotName();
  // Acts on the robot of the latest render. Without one, it leaves a warning in the log and all
  // logins as they are.
  return () => {
    if (robotName === null) log.warn("Couldn't identify the robot to log out of.");
    else dispatch(logOut({ robotName }));
  };
}
