import { createSelector, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { DiscoveryAreaAction } from '#contract/actions/discovery.ts';
import type { AccountType } from '#contract/robot-api/access.ts';
import { robotSerialNumberOf } from '../robots/robot-software.ts';

/** Who is logged in to a robot, as far as the window remembers it. */
export interface LoggedInUser {
  username: string;
  /** The legal name that stands on signatures. */
  fullName: string;
  accountType: AccountType;
}

/** One robot's login. It lives in this window's memory alone. */
export interface RobotAuthState {
  user: LoggedInUser;
  accessToken: string;
  refreshToken: string | null;
  /** Milliseconds since 1970; null for a login that doesn't time out. */
  expiresAt: number | null;
  /** Of the robot that has given the login, as soon as it is known: its name can go to another one. */
  serialNumber?: string | null;
}

export interface RobotAuthSliceState {
  /** A robot without an entry is one that nobody is logged in to. */
  perRobotAuthStates: Partial<Record<string, RobotAuthState>>;
  /** Of the latest login or refresh; outlives the login. */
  mostRecentRobotName: string | null;
}

type DiscoveryActionOf<Type> = Extract<DiscoveryAreaAction, { type: Type }>;
type NamedRobot = { robotName: string };

const initialState: RobotAuthSliceState = { perRobotAuthStates: {}, mostRecentRobotName: null };

function storeLogin(
  state: RobotAuthSliceState,
  { payload: { robotName, ...login } }: PayloadAction<NamedRobot & RobotAuthState>,
): void {
  state.perRobotAuthStates[robotName] = login;
  state.mostRecentRobotName = robotName;
}

function removeLogin(
  state: RobotAuthSliceState,
  { payload: { robotName } }: PayloadAction<NamedRobot>,
): void {
  delete state.perRobotAuthStates[robotName];
}

const robotAuthSlice = createSlice({
  name: 'robotAuth',
  initialState,
  reducers: {
    logIn: storeLogin,
    refreshLogin: storeLogin,
    logOut: removeLogin,
    timeOutLogin: removeLogin,
    updateLoggedInUserProfile(
      state,
      {
        payload: { robotName, username, fullName },
      }: PayloadAction<NamedRobot & Pick<LoggedInUser, 'username' | 'fullName'>>,
    ) {
      const login = state.perRobotAuthStates[robotName];
      if (login !== undefined) Object.assign(login.user, { username, fullName });
    },
  },
  extraReducers: builder => {
    // A robot with another name is still logged in to.
    builder.addCase('discovery:RENAME', (state, action: DiscoveryActionOf<'discovery:RENAME'>) => {
      const { prevName, newName } = action.payload;
      const login = state.perRobotAuthStates[prevName];
      if (login === undefined || prevName === newName) return;
      delete state.perRobotAuthStates[prevName];
      state.perRobotAuthStates[newName] = login;
      if (state.mostRecentRobotName === prevName) state.mostRecentRobotName = newName;
    });
    // In the same step in which the name leads to another robot, so that no request takes the login there.
    builder.addCase('discovery:UPDATE_LIST', (state, action: DiscoveryActionOf<'discovery:UPDATE_LIST'>) => {
      const logins = state.perRobotAuthStates;
      for (const robot of action.payload.robots) {
        const login = Object.hasOwn(logins, robot.name) ? logins[robot.name] : undefined;
        const serialNumber = robotSerialNumberOf(robot);
        if (login === undefined || serialNumber === null) continue;
        login.serialNumber ??= serialNumber;
        if (login.serialNumber !== serialNumber) delete logins[robot.name];
      }
    });
  },
});

// None of these carries the mark that sends an action on to the main process: it logs what it gets.
export const { logIn, refreshLogin, logOut, timeOutLogin, updateLoggedInUserProfile } =
  robotAuthSlice.actions;
export const robotAuthReducer = robotAuthSlice.reducer;

export interface StateWithLogins {
  robotAuth: RobotAuthSliceState;
}

export function getRobotAuthState(
  state: StateWithLogins,
  robotName: string | null | undefined,
): RobotAuthState | null {
  // Names come from any device on the network, "constructor" included.
  const logins = state.robotAuth.perRobotAuthStates;
  return robotName != null && Object.hasOwn(logins, robotName) ? (logins[robotName] ?? null) : null;
}

export function getLoggedInUsername(state: StateWithLogins, robotName: string | null): string | null {
  return getRobotAuthState(state, robotName)?.user.username ?? null;
}

export function getIsLoggedInToAnyRobot(state: StateWithLogins): boolean {
  return Object.keys(state.robotAuth.perRobotAuthStates).length > 0;
}

export function getMostRecentRobotName(state: StateWithLogins): string | null {
  return state.robotAuth.mostRecentRobotName;
}

export interface LoginExpiry {
  robotName: string;
  expiresAt: number;
}

/** Of the login that times out first; null when none does. An equal result is the same object. */
export const getEarliestLoginExpiry: (state: StateWithLogins) => LoginExpiry | null = createSelector(
  [(state: StateWithLogins) => state.robotAuth.perRobotAuthStates],
  logins => {
    let earliest: LoginExpiry | null = null;
    for (const [robotName, login] of Object.entries(logins)) {
      if (login?.expiresAt == null) continue;
      if (earliest === null || login.expiresAt < earliest.expiresAt) {
        earliest = { robotName, expiresAt: login.expiresAt };
      }
    }
    return earliest;
  },
  {
    memoizeOptions: {
      resultEqualityCheck: (a: LoginExpiry | null, b: LoginExpiry | null) =>
        a?.robotName === b?.robotName && a?.expiresAt === b?.expiresAt,
    },
  },
);
