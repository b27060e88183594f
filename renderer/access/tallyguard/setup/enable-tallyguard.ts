import type { QueryClient } from '@tanstack/react-query';
import { type AccountType, type CreateUserRequest, OAUTH2_CLIENT_ID } from '#contract/robot-api/access.ts';
import { waitForStoreState } from '#core/access/wait-for-store-state.ts';
import { getAccessControlEnabled, getOAuth2Token, setAccessControlEnabled } from '#core/api/access.ts';
import type { HostConfig } from '#core/api/host.ts';
import { restartRobot } from '#core/api/server.ts';
import { resetConfig } from '#core/api/settings.ts';
import { createUser, deleteUser } from '#core/api/users.ts';
import { getAccessControlEnabledQueryKey } from '#core/data/access-queries.ts';
import { getRobotByName } from '#core/robots/discovered-robots.ts';
import { refuseWhileOccupied } from '#core/runs/occupied-robot.ts';
import { RESTART_SUCCEEDED_STATUS } from '#core/store/robot-admin-slice.ts';
import type { WindowStore } from '#core/store/state.ts';
import { getRestartStartActions } from '../../../devices/robot-power.ts';
import {
  RECOVERY_ACCOUNT_FULL_NAME,
  RECOVERY_ACCOUNT_USERNAME,
  SERVICE_ACCOUNT_FULL_NAME,
  SERVICE_ACCOUNT_USERNAME,
} from '../users/protected-accounts.ts';

const TALLYGUARD_SETUP_RESETS = {
  runsHistory: true,
  pipetteOffsetCalibrations: true,
  gripperOffsetCalibrations: true,
  moduleCalibration: true,
  authorizedKeys: true,
};

/** Stands in the robot's audit log. */
const TALLYGUARD_SETUP_NOTE =
  'Automatically done by the system as part of first-time setup of Tallyguard Software.';

export interface SetupAccounts {
  username: string;
  fullName: string;
  password: string;
  servicePassword: string;
  recoveryPassword: string;
}

export interface TallyguardSetup {
  /**
   * Makes the accounts, switches access control on for good, and has the robot begin anew. Resolves when it is back. A
   * failed one can be repeated: it goes on where the robot stands.
   */
  run: (host: HostConfig | null, accounts: SetupAccounts) => Promise<void>;
  /** The robot may be in the hands of these accounts already: no others can be chosen. */
  areAccountsFinal: () => boolean;
}

export function createTallyguardSetup(store: WindowStore, queryClient: QueryClient): TallyguardSetup {
  /** Of the administrator that the robot had when it was told to control access. */
  let admin: CreateUserRequest | null = null;
  /** Of the administrator that the last try may have made. */
  let triedUsername: string | null = null;

  async function run(host: HostConfig | null, accounts: SetupAccounts): Promise<void> {
    if (!host?.robotName) {
      throw new Error("hostConfig or robotName is null, couldn't enable TGS. Robot disconnected?");
    }
    try {
      await setUp(host, host.robotName, accounts);
    } finally {
      // A setup that failed may have got that far, too.
      void queryClient.invalidateQueries({ queryKey: getAccessControlEnabledQueryKey(host) });
    }
  }

  async function setUp(host: HostConfig, robotName: string, accounts: SetupAccounts): Promise<void> {
    // The pages before take their time, and what follows ends every run.
    await refuseWhileOccupied(host);
    const bootId = getRobotByName(store.getState(), robotName)?.serverHealth?.bootId ?? null;

    // The answer to the last try may have been lost, and from then on nobody makes accounts without a login.
    const isOn = admin !== null && (await getAccessControlEnabled(host)).data.data.accessControlEnabled;
    if (!isOn) {
      const users = listAccounts(accounts);
      const { username } = users[0]!;
      // Whoever has gone back and chosen another name doesn't expect a second administrator.
      if (triedUsername !== null && triedUsername !== username) {
        await deleteUser(host, triedUsername).catch(() => {});
      }
      triedUsername = username;
      for (const user of users) {
        // One from a try that failed, with another password.
        await deleteUser(host, user.username).catch(() => {});
        await createUser(host, { data: user });
      }
      admin = users[0]!;
      await setAccessControlEnabled(host, { data: { accessControlEnabled: true } });
    }

    const { username, password = '' } = admin!;
    const fields = { client_id: OAUTH2_CLIENT_ID, grant_type: 'password', username, password } as const;
    const token = (await getOAuth2Token(host, fields)).data.access_token;
    const adminHost = { ...host, token };
    await resetConfig(adminHost, TALLYGUARD_SETUP_RESETS, TALLYGUARD_SETUP_NOTE);
    await restartRobot(adminHost, TALLYGUARD_SETUP_NOTE);
    for (const action of getRestartStartActions(robotName, bootId)) store.dispatch(action);
    await waitForStoreState(
      store,
      ({ robotAdmin }) => robotAdmin[robotName]?.restart?.status ?? null,
      status => status === RESTART_SUCCEEDED_STATUS,
    );
  }
  return { run, areAccountsFinal: () => admin !== null };
}

/** The administrator first. */
function listAccounts({
  username,
  fullName,
  password,
  servicePassword,
  recoveryPassword,
}: SetupAccounts): CreateUserRequest[] {
  const account = (accountType: AccountType, username: string, fullName: string, password: string) => ({
    accountType,
    username,
    fullName,
    password: password.trim(),
  });
  return [
    account('admin', username.trim(), fullName.trim(), password),
    account('admin', RECOVERY_ACCOUNT_USERNAME, RECOVERY_ACCOUNT_FULL_NAME, recoveryPassword),
    account('service', SERVICE_ACCOUNT_USERNAME, SERVICE_ACCOUNT_FULL_NAME, servicePassword),
  ];
}
