import { type QueryClient, useQueryClient } from '@tanstack/react-query';
import { useMemo } from 'react';
import type { ApiHost } from '../api/host.ts';
import { getErrorMessage } from '../api/request-error.ts';
import { createLogger } from '../helpers/logger.ts';
import { robotKey } from './query-keys.ts';
import type { DataKey } from './robot-query.ts';

const log = createLogger('robot data');

/** What the window has read of one robot. Keys are those of the queries, and name everything below them too. */
export interface RobotCache {
  /** Shows data at once, without asking the robot again: `cache.write(useLightsQuery.key(), lights)`. */
  write: <Data>(key: DataKey<Data>, data: NoInfer<Data>) => void;
  /**
   * Has it read anew where it is on show. Resolves when that is done, and never fails; with a name for the log,
   * a failure is noted there.
   */
  refresh: (key: DataKey, nameInLog?: string) => Promise<void>;
  /** The same for this very key, and nothing below it. */
  refreshOnly: (key: DataKey, nameInLog?: string) => Promise<void>;
  remove: (key: DataKey) => void;
}

function createRobotCache(client: QueryClient, robot: string | null): RobotCache {
  async function refresh(key: DataKey, exact: boolean, nameInLog?: string): Promise<void> {
    try {
      const filters = { queryKey: [robot, ...key], exact };
      await client.invalidateQueries(filters, { throwOnError: nameInLog !== undefined });
    } catch (error) {
      log.error(`error invalidating ${nameInLog} query: ${getErrorMessage(error)}`);
    }
  }
  function write(key: DataKey, data: unknown): void {
    const filters = { queryKey: [robot, ...key], exact: true };
    const isBeingRead = client.isFetching(filters) > 0;
    client.setQueryData(filters.queryKey, data);
    // That read may have begun before the change, and would bring back what was.
    if (isBeingRead) void client.invalidateQueries(filters);
  }

  return {
    write,
    refresh: (key, nameInLog) => refresh(key, false, nameInLog),
    refreshOnly: (key, nameInLog) => refresh(key, true, nameInLog),
    remove: key => client.removeQueries({ queryKey: [robot, ...key] }),
  };
}

/** The same one as long as it is the same robot, whatever its address and the user's login. */
export function useRobotCache(host: ApiHost): RobotCache {
  const client = useQueryClient();
  const robot = robotKey(host);
  return useMemo(() => createRobotCache(client, robot), [client, robot]);
}
