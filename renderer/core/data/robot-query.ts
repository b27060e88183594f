import { type DataTag, skipToken, type UseQueryResult, useQuery } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';
import type { ApiHost, ApiResponse, HostConfig, HostOverride } from '../api/host.ts';
import { useApiHostWith } from '../api/host-context.ts';
import { getErrorStatus } from '../api/request-error.ts';
import { hostQueryKey } from './query-keys.ts';

/** What every robot query takes from its callers. */
export interface RobotQueryOptions<Data = unknown> {
  /** False keeps what was read and reads no more. Without a robot, or without an id, nothing is read anyway. */
  enabled?: boolean;
  /** Milliseconds between reads. Queries that follow the robot's notices poll only where those fail, then also without it. */
  refetchInterval?:
    | number
    | false
    | ((query: { state: { data: Data | undefined; error: Error | null } }) => number | false);
  /** Milliseconds. `Infinity`: read once, and again only when it is known to have changed; 'static': never again. */
  staleTime?: StaleTime | ((query: { state: { data: Data | undefined } }) => StaleTime);
  retry?: boolean | number;
  retryDelay?: number;
  /** Never to listen to the robot's notices. */
  forceHttpPolling?: boolean;
}

type StaleTime = number | 'static';

/** An id that may not be known yet. */
export type Id = string | null | undefined;

/** One thing that can be read from a robot. */
export interface RobotQuery<Args extends unknown[], Body, Data = Body> {
  /** Where it stands in the cache, below its robot. Its parameters (without default values) are the hook's first. */
  key: (...args: Args) => readonly unknown[];
  fetch: (host: HostConfig, ...args: Known<Args>) => Promise<ApiResponse<Body>>;
  /** Takes from the robot's answer what callers want of it. Without it they get the whole body. */
  read?: (body: Body, response: ApiResponse<Body>) => Data;
  /** How many of the first parameters are ids. Nothing is read until they are known. */
  ids?: 1 | 2;
  /** Reads nothing unless the caller says `enabled: true`. */
  onRequest?: boolean;
  /** Stand unless the caller gives others. */
  defaults?: RobotQueryOptions<Data>;
  /** Unchanged parts of a new answer stay the same objects. Costs time on very long lists. */
  structuralSharing?: boolean;
}

/** Whoever leaves out the number of ids would ask the robot for a thing named "null". */
type WithIds<Args extends unknown[]> = null extends Args[0] ? { ids: 1 | 2 } : unknown;

type Known<Args extends unknown[]> = { [Index in keyof Args]: NonNullable<Args[Index]> };

/** `useSomethingQuery(id, options, hostOverride)`: the parameters of its key come first. */
export interface RobotQueryHook<Args extends unknown[], Data> {
  (
    ...args: [...Args, options?: RobotQueryOptions<Data>, hostOverride?: HostOverride]
  ): UseQueryResult<Data, Error>;
  /** Where the data stands in the cache, below its robot. */
  key: (...args: Args) => DataKey<Data>;
  /** How many of the first parameters are ids. */
  ids: number;
}

/** A place in the cache, with the type of what stands there. */
export type DataKey<Data = unknown> = readonly unknown[] & { readonly holds?: Data };

export function robotQuery<Args extends unknown[], Body, Data = Body>(
  query: RobotQuery<Args, Body, Data> & WithIds<Args>,
): RobotQueryHook<Args, Data> {
  // biome-ignore lint/correctness/noComponentHookFactories: each is made once, when its module loads
  function useThisQuery(...given: unknown[]): UseQueryResult<Data, Error> {
    const { args, options, hostOverride } = splitArguments<Args, Data>(query.key, given);
    return useRobotQuery(query, args, options, useApiHostWith(hostOverride));
  }
  return Object.assign(useThisQuery, { key: query.key, ids: query.ids ?? 0 });
}

export function useRobotQuery<Args extends unknown[], Body, Data = Body>(
  query: RobotQuery<Args, Body, Data>,
  args: Args,
  options: RobotQueryOptions<Data> | undefined,
  host: ApiHost,
): UseQueryResult<Data, Error> {
  const {
    enabled = !query.onRequest,
    forceHttpPolling: _,
    ...otherOptions
  } = { ...query.defaults, ...options };
  const refetchInterval = useOwnPace(otherOptions.refetchInterval);
  const canRead = host !== null && areIdsKnown(args, query.ids);

  async function read(): Promise<Data> {
    const response = await query.fetch(host!, ...(args as Known<Args>));
    return query.read === undefined
      ? (response.data as unknown as Data)
      : query.read(response.data, response);
  }

  const result = useQuery<Data, Error>({
    ...otherOptions,
    refetchInterval,
    queryKey: hostQueryKey(host, ...query.key(...args)),
    queryFn: canRead ? read : skipToken,
    enabled: canRead && enabled,
    structuralSharing: query.structuralSharing,
  });
  useRefetchAfterLogin(host?.token ?? null, canRead && enabled, result);
  return result;
}

export function areIdsKnown(args: readonly unknown[], ids = 0): boolean {
  return args.slice(0, ids).every(id => id != null && id !== '');
}

/** Up to a tenth sooner: the polls of a page with many robots begin together, and would all be answered at once. */
function useOwnPace<Interval>(interval: Interval): Interval | number {
  const [pace] = useState(() => 1 - Math.random() / 10);
  return typeof interval === 'number' ? interval * pace : interval;
}

/** A robot may tell more to who is logged in, and less to who no longer is. */
function useRefetchAfterLogin(
  token: string | null,
  isEnabled: boolean,
  { error, isStale, refetch }: UseQueryResult<unknown, Error>,
): void {
  const formerToken = useRef(token);
  useEffect(() => {
    if (formerToken.current === token) return;
    const isSameUse = (formerToken.current === null) === (token === null);
    formerToken.current = token;
    // What never changes stays. A renewed login is worth another read only where the former one was refused.
    if (!isEnabled || !isStale || (isSameUse && getErrorStatus(error) !== 401)) return;
    void refetch({ cancelRefetch: false });
  }, [token, isEnabled, error, isStale, refetch]);
}

/** Parts what a caller gave: what the key needs, then the options, then another host. */
export function splitArguments<Args extends unknown[], Data>(
  key: (...args: Args) => unknown,
  given: unknown[],
): { args: Args; options?: RobotQueryOptions<Data>; hostOverride?: HostOverride } {
  const [options, hostOverride] = given.slice(key.length);
  return {
    args: given.slice(0, key.length) as Args,
    options: options as RobotQueryOptions<Data>,
    hostOverride: hostOverride as HostOverride,
  };
}

/**
 * For what a robot answers with an error when it has none; with a status, only that one means so. No answer at all
 * says nothing about that: what was read before then stays.
 */
export function noneWhenRefused<Args extends unknown[], Body>(
  fetch: (...args: Args) => Promise<ApiResponse<Body>>,
  statusOfNone?: number,
): (...args: Args) => Promise<ApiResponse<Body | null>> {
  return async (...args) => {
    try {
      return await fetch(...args);
    } catch (error) {
      const status = getErrorStatus(error);
      const meansNone = statusOfNone === undefined || status === statusOfNone;
      if (status === null || !meansNone) throw error;
      return { data: null, status, statusText: '' };
    }
  };
}

/** Names a query's data in the window's cache, for whoever reads or writes it there. */
export type QueryKeyFunction<Args extends unknown[], Data> = (
  host: ApiHost,
  ...args: Args
) => DataTag<readonly unknown[], Data>;

export function queryKeyOf<Args extends unknown[], Data>(query: {
  key: (...args: Args) => DataKey<Data>;
}): QueryKeyFunction<Args, Data> {
  return (host, ...args) => hostQueryKey(host, ...query.key(...args)) as DataTag<readonly unknown[], Data>;
}
