import { CLIENT_DATA_KEYS } from '#contract/robot-api/system.ts';
import { useSelfQuery } from '../data/access-queries.ts';
import { useNotifyClientDataQuery } from '../data/notified-queries.ts';
import type { RobotQueryOptions } from '../data/robot-query.ts';
import { useLoggedInUsername } from './logins.ts';

/** The initial of whoever is logged in to the robot; empty until it is known. */
export function useAccountIconContents(
  robotName: string | null,
): { showIcon: false } | { showIcon: true; iconContents: string } {
  const isLoggedIn = useLoggedInUsername(robotName) !== null;
  const { data, isError } = useSelfQuery({ enabled: isLoggedIn });
  if (!isLoggedIn) return { showIcon: false };
  const [initial = ''] = isError ? '' : (data?.data.fullName ?? '');
  return { showIcon: true, iconContents: initial.toUpperCase() };
}

export interface KeyDisplayRequests {
  /** One entry for each client that waits for a look at the robot's key. */
  keyDisplayRequestedNonces: Record<string, boolean>;
}

const NO_REQUESTS: KeyDisplayRequests = { keyDisplayRequestedNonces: {} };

/** Who wants the robot to show the key to its certificate. */
export function useKeyDisplayRequestedNonces(options?: RobotQueryOptions): KeyDisplayRequests {
  const { data } = useNotifyClientDataQuery<KeyDisplayRequests>(CLIENT_DATA_KEYS.ENCRYPTION_KEYS, options);
  return data?.data?.keyDisplayRequestedNonces ? data.data : NO_REQUESTS;
}
