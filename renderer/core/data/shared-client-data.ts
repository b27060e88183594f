import { CLIENT_DATA_KEYS } from '#contract/robot-api/system.ts';
import { getConfig } from '../selectors/config.ts';
import { useAppSelector } from '../store/hooks.ts';
import { useNotifyClientDataQuery } from './notified-queries.ts';
import type { RobotQueryOptions } from './robot-query.ts';
import { isRunAwaitingRecovery } from './run-status.ts';
import { useCurrentRunStatus } from './run-status-hooks.ts';
import { useUpdateClientDataMutation } from './system-writes.ts';

/*
 * Who works with the robot right now. All of its clients read these entries and stay out of each other's way. They
 * are written without waiting for the answer.
 */

// --- Who recovers a run from an error ---

export type RecoveryIntent = 'recovering' | 'canceling';

export interface ErrorRecoveryClientData {
  /** Of the installation that leads the recovery; null: nobody does. */
  userId: string | null;
  intent: RecoveryIntent | null;
}

export function useErrorRecoveryClientData(
  options?: RobotQueryOptions,
): ErrorRecoveryClientData & { readAgain: () => Promise<ErrorRecoveryClientData> } {
  const { data, refetch } = useNotifyClientDataQuery<Partial<ErrorRecoveryClientData>>(
    CLIENT_DATA_KEYS.ERROR_RECOVERY,
    options,
  );
  const toEntry = (body: typeof data) => ({
    userId: body?.data?.userId || null,
    intent: body?.data?.intent ?? null,
  });
  return { ...toEntry(data), readAgain: async () => toEntry((await refetch()).data) };
}

/** Whether this client leads the recovery of the current run. */
export function useIsRecoveringHere(): boolean {
  const ownUserId = useOwnUserId();
  const { userId } = useErrorRecoveryClientData();
  // The entry outlives a client that has crashed.
  const isRecovering = isRunAwaitingRecovery(useCurrentRunStatus());
  return isRecovering && userId !== null && userId === ownUserId;
}

export function useUpdateErrorRecoveryClientData() {
  const userId = useOwnUserId();
  const { updateClientData } = useUpdateClientDataMutation<ErrorRecoveryClientData>(
    CLIENT_DATA_KEYS.ERROR_RECOVERY,
  );
  return {
    updateWithIntent: (intent: RecoveryIntent) => updateClientData({ userId, intent }),
    clearClientData: () => updateClientData({ userId: null, intent: null }),
  };
}

// --- Who measures where labware stands ---

export interface LPCClientData {
  /** Of the installation that has measured for the run; null: nobody has. */
  userId: string | null;
  runId: string | null;
}

export function useUpdateLPCClientData() {
  const userId = useOwnUserId();
  const { updateClientData } = useUpdateClientDataMutation<LPCClientData>(CLIENT_DATA_KEYS.LPC);
  return {
    updateWithRunId: (runId: string) => updateClientData({ userId, runId }),
    clearClientData: () => updateClientData({ userId: null, runId: null }),
  };
}

/** Each installation has one, also a robot's own touchscreen. */
function useOwnUserId(): string | null {
  return useAppSelector(state => getConfig(state)?.userInfo.userId ?? null);
}
