/*
 * Holds the hooks that change the robot itself: its settings, resets, networking, name and
 * software, and the entries that clients share. Most go through `documentedWrite`, which passes
 * the user's notes on to the request; the splash image and the client entries use `usePlainWrite`
 * and carry no notes. After a write, the cache gets the robot's answer directly where that answer
 * is the new value, and otherwise the keys concerned are refreshed. The reset and the change of a
 * client entry take several requests, whose order decides what is lost when one of them fails.
 */
import type { DataBody } from '#contract/robot-api/bodies.ts';
import type { ClientDataKey, LogLevelName, ResetConfigRequest } from '#contract/robot-api/system.ts';
import type { ApiHost, ApiResponse, HostOverride } from '../api/host.ts';
import { deleteAllLabwareOffsets } from '../api/labware-offsets.ts';
import { postWifiConfigure, postWifiDisconnect, postWifiKeys } from '../api/networking.ts';
import { NOW_OR_NEVER } from '../api/request.ts';
import { getErrorMessage, getErrorStatus } from '../api/request-error.ts';
import {
  cancelRobotUpdateSession,
  commitRobotUpdateSession,
  createRobotUpdateSession,
  restartRobot,
  updateRobotName,
} from '../api/server.ts';
import {
  type ErrorRecoverySettings,
  postLogLevel,
  resetConfig,
  updateErrorRecoverySettings,
  updateRobotSetting,
} from '../api/settings.ts';
import { createSplash, getClientData, updateClientData } from '../api/system.ts';
import { refuseWhileOccupied } from '../runs/occupied-robot.ts';
import type { WriteOptions } from './documented-mutation.ts';
import { documentedWrite, usePlainWrite } from './robot-write.ts';
import {
  useLocalLogLevelQuery,
  useNetworkingStatusQuery,
  useRobotSettingsQuery,
  useWifiKeysQuery,
  useWifiListQuery,
} from './system-queries.ts';
import { tellSilence } from './unanswered-press.ts';

// --- Settings ---

export const useUpdateRobotSettingMutation = documentedWrite({
  fire: 'updateRobotSetting',
  documents: 'update_settings',
  key: ['robot_settings'],
  send: (host, setting: { id: string; value: boolean | null }, notes) =>
    tellSilence(updateRobotSetting(host, setting, notes)),
  // The answer takes the place of the cached settings, so no further request is needed to show the
  // new value.
  update: (cache, settings) => cache.write(useRobotSettingsQuery.key(), settings),
});

/**
 * The two parts go to the robot as separate requests, the settings first.
 */
export interface ResetRequest {
  settingsResets: ResetConfigRequest;
  resetLabwareOffsets: boolean;
}

/** The robot has forgotten what it was asked to, but for its labware offsets, or without the restart that ends a reset. */
export class IncompleteResetError extends Error {
  override readonly name = 'IncompleteResetError';
  readonly missing: 'labware_offsets' | 'restart';
  readonly reason: unknown;

  /**
   * The message is that of the underlying error. What was left undone is told by `missing` alone,
   * so whoever shows the error has to look at both.
   */
  constructor(missing: IncompleteResetError['missing'], reason: unknown) {
    super(getErrorMessage(reason));
    this.missing = missing;
    this.reason = reason;
  }
}

export const usePostResetConfigMutation = documentedWrite({
  fire: 'postResetConfig',
  documents: 'reset_robot_config',
  send: resetConfigAndLabwareOffsets,
});

/**
 * Rejects with the plain error if the reset itself fails, and with `IncompleteResetError` if the
 * robot has answered the reset but refuses to delete the offsets.
 */
export async function resetConfigAndLabwareOffsets(
  host: ApiHost,
  { settingsResets, resetLabwareOffsets }: ResetRequest,
  userNotes?: string,
): Promise<ApiResponse> {
  const response = await resetConfig(host, settingsResets, userNotes, NOW_OR_NEVER);
  // Only now: where the robot refuses the reset, nothing is gone.
  if (resetLabwareOffsets)
    await deleteAllLabwareOffsets(host, userNotes, NOW_OR_NEVER).catch(tellKeptOffsets);
  // This is the answer to the reset; that of the deletion is dropped.
  return response;
}

function tellKeptOffsets(error: unknown): void {
  // Null stands for an error without a status from the robot. So 404 counts as done, 500 becomes
  // an `IncompleteResetError`, and an error with no status is passed on as it is.
  const status = getErrorStatus(error);
  // Older robots keep no offsets that could be deleted.
  if (status === 404) return;
  throw status === null ? error : new IncompleteResetError('labware_offsets', error);
}

/** The robot's answer is not shown by itself: whoever switches it keeps the new value. */
export const useUpdateErrorRecoverySettingsMutation = documentedWrite({
  await: 'updateErrorRecoverySettings',
  documents: 'update_error_recovery_settings',
  key: ['errorRecovery', 'settings'],
  send: (host, settings: DataBody<ErrorRecoverySettings>, notes) =>
    tellSilence(updateErrorRecoverySettings(host, settings, notes)),
});

export const usePostLogLevelMutation = documentedWrite({
  fire: 'postLogLevel',
  documents: 'set_log_level',
  send: (host, level: LogLevelName, notes) => tellSilence(postLogLevel(host, level, notes)),
  update: (cache, level) => cache.write(useLocalLogLevelQuery.key(), level),
});

/** Resolves with the robot's whole response. */
export function useCreateSplashMutation(options?: WriteOptions<{ file: File }, ApiResponse>) {
  return usePlainWrite(
    {
      fire: 'createSplash',
      key: ['splash'],
      send: (host, { file }: { file: File }) => createSplash(host, file),
      // Without this, the hook would not resolve with the `ApiResponse` that its options promise.
      read: (_body, response) => response,
    },
    options,
  );
}

// --- Networking ---

export const usePostWifiConfigureMutation = documentedWrite({
  fire: 'postWifiConfigure',
  documents: 'wifi_config',
  key: ['networking', 'status'],
  send: postWifiConfigure,
  // Returns nothing, so the write doesn't wait for either refresh, and the two run side by side.
  update: cache => {
    void cache.refresh(useNetworkingStatusQuery.key(), 'networking status');
    void cache.refresh(useWifiListQuery.key(), 'wifi');
  },
});

export const usePostWifiDisconnectMutation = documentedWrite({
  fire: 'postWifiDisconnect',
  documents: 'disconnect_wifi',
  send: postWifiDisconnect,
});

export const usePostWifiKeysMutation = documentedWrite({
  fire: 'postWifiKeys',
  documents: 'connect_wifi',
  send: postWifiKeys,
  // Returns the refresh, unlike the Wi-Fi configuration above, so that there is something for
  // `waitsForUpdate` to wait for.
  update: cache => cache.refresh(useWifiKeysQuery.key()),
  waitsForUpdate: true,
});

// --- The robot's own software ---

export const useRestartRobotMutation = documentedWrite({
  fire: 'restart',
  documents: 'restart_robot',
  // The unused parameter keeps `notes` in third place.
  send: (host, _none, notes) => restartRobot(host, notes),
});

export const useUpdateRobotNameMutation = documentedWrite({
  fire: 'updateRobotName',
  documents: 'update_robot_name',
  send: (host, name: string, notes) => tellSilence(updateRobotName(host, name, notes, NOW_OR_NEVER)),
  update: async (cache, answer) => {
    // Waited for before the write, so that the refresh can't finish later and undo it. After a
    // change to 'lab-2', the answer stands under ['server/name', 'lab-2'].
    await cache.refresh(['server/name']);
    cache.write(['server/name', answer.name], answer);
  },
});

export const useCreateRobotUpdateSessionMutation = documentedWrite({
  fire: 'createRobotUpdateSession',
  documents: 'update_robot_software',
  async send(
    host,
    { sessionPath, autoCommitAndRestart }: { sessionPath: string; autoCommitAndRestart: boolean },
    notes,
  ) {
    // Comes before the session is created: if it rejects, the robot hears nothing of the update.
    await refuseWhileOccupied(host);
    // The robot's interface spells this field with underscores.
    const session = { auto_commit_and_restart: autoCommitAndRestart };
    return createRobotUpdateSession(host, sessionPath, session, notes);
  },
});

export const useCommitRobotUpdateSessionMutation = documentedWrite({
  fire: 'commitRobotUpdateSession',
  documents: 'update_robot_software',
  send: (host, { pathPrefix, token }: { pathPrefix: string; token: string }, notes) =>
    commitRobotUpdateSession(host, pathPrefix, token, notes),
});

export const useCancelRobotUpdateSessionMutation = documentedWrite({
  fire: 'cancelRobotUpdateSession',
  documents: 'update_robot_software',
  send: (host, { pathPrefix }: { pathPrefix: string }, notes) =>
    cancelRobotUpdateSession(host, pathPrefix, notes),
});

// --- What clients store for each other ---

export function useUpdateClientDataMutation<Data = unknown>(
  key: ClientDataKey,
  options?: WriteOptions<Data, DataBody<Data>>,
) {
  // The key is fixed when the hook is called, and the variable is the whole entry. Callers take
  // the function from the result by the name under `fire`, as `useUpdateErrorRecoveryClientData`
  // does with `updateClientData`.
  return usePlainWrite(
    {
      fire: 'updateClientData',
      key: ['client_data', key],
      send: (host, data: Data) => updateClientData(host, key, data),
    },
    options,
  );
}

/** Takes a function from what is stored, or null, to what shall be. */
export function useReadModifyWriteClientDataMutation<Data = unknown>(
  key: ClientDataKey,
  options?: WriteOptions<(stored: Data | null) => Data, DataBody<Data>>,
  hostOverride?: HostOverride,
) {
  return usePlainWrite(
    {
      fire: 'readModifyWriteClientData',
      key: ['client_data', key],
      oneAtATime: true,
      // Reads from the robot and not from the cache, so `modify` works on what other clients wrote
      // last. It has to return the complete entry, including the fields it leaves alone. For the
      // first write ever, the read ends in 404, `modify` gets null, and its result becomes the
      // entry.
      send: async (host, modify: (stored: Data | null) => Data) =>
        updateClientData(host, key, modify(await readClientData<Data>(host, key))),
    },
    options,
    hostOverride,
  );
}

/** Only a robot that knows of no entry has none. After any other failure, writing would wipe what others stored. */
async function readClientData<Data>(host: ApiHost, key: ClientDataKey): Promise<Data | null> {
  try {
    return (await getClientData<Data>(host, key)).data.data ?? null;
  } catch (error) {
    // An error without a status isn't 404 either, so it is thrown too, and neither `modify` nor
    // the write takes place.
    if (getErrorStatus(error) !== 404) throw error;
    return null;
  }
}
