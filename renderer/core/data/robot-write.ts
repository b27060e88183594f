import { useMutation } from '@tanstack/react-query';
import type { ApiResponse, HostConfig, HostOverride } from '../api/host.ts';
import { useApiHostWith } from '../api/host-context.ts';
import { getErrorMessage } from '../api/request-error.ts';
import { createLogger } from '../helpers/logger.ts';
import { useAppStore } from '../store/hooks.ts';
import { useAccessControlEnabledQuery } from './access-queries.ts';
import type { DocumentationState, DocumentedAction } from './documentation-state.ts';
import {
  type DocumentedActions,
  isUnauthorizedError,
  useDocumentedMutation,
  type WriteOptions,
  type WriteResult,
} from './documented-mutation.ts';
import { withPresentLogin } from './present-login.ts';
import { type RobotCache, useRobotCache } from './robot-cache.ts';

const log = createLogger('robot data');

/** One thing that can be changed on a robot. */
export interface RobotWrite<
  Variables,
  Body,
  Result = Body,
  Fired extends string = never,
  Awaited extends string = never,
> {
  /** Names the field that starts it and reports only to callbacks; the compiler refuses to await it. */
  fire?: Fired;
  /** Names the field that starts it and returns a promise, which rejects when it fails. */
  await?: Awaited;
  /** Names the running change in the cache, below its robot. */
  key?: readonly unknown[];
  /** For what first reads and then writes: a second one with the same key waits for the first. */
  oneAtATime?: boolean;
  send: (host: HostConfig, variables: Variables, userNotes: string) => Promise<ApiResponse<Body>>;
  /** Takes from the robot's answer what callers want of it. Without it they get the whole body. */
  read?: (body: Body, response: ApiResponse<Body>) => Result;
  /** Keeps what is on show true, once the robot has done it. */
  update?: (cache: RobotCache, body: Body, variables: Variables) => void | Promise<void>;
  /** The caller hears of it only when the update is through, with all that was read anew. */
  waitsForUpdate?: boolean;
  /** For when the robot hasn't done it. Not called when the user cancels. */
  failed?: (cache: RobotCache) => unknown;
  /** Begins a line in the log for when the robot hasn't done it. */
  failureInLog?: string;
}

/** A change for which access control may demand a login and a note. */
export interface DocumentedWrite<
  Variables,
  Body,
  Result = Body,
  Fired extends string = never,
  Awaited extends string = never,
> extends RobotWrite<Variables, Body, Result, Fired, Awaited> {
  documents: DocumentedAction | DocumentedActions<Variables>;
}

/**
 * Starts a write and tells only callbacks how it went. It returns nothing: the type is there so that an `await`,
 * which would wait for nothing, doesn't compile. `mutateAsync` returns a promise.
 */
export type FireWrite<Variables, Result> = (
  ...args: Parameters<WriteResult<Variables, Result>['mutate']>
) => { then(awaitMutateAsyncInstead: never): never };

/** The query library's mutation, with a field of its own that starts it. */
export type RobotWriteResult<
  Variables,
  Result,
  Fired extends string = never,
  Awaited extends string = never,
> = WriteResult<Variables, Result> &
  Record<Fired, FireWrite<Variables, Result>> &
  Record<Awaited, WriteResult<Variables, Result>['mutateAsync']>;

export function documentedWrite<
  Body,
  Variables = void,
  Result = Body,
  Fired extends string = never,
  Awaited extends string = never,
>(write: DocumentedWrite<Variables, Body, Result, Fired, Awaited>) {
  return (
    documentationState: DocumentationState,
    options?: WriteOptions<Variables, Result>,
    hostOverride?: HostOverride,
  ): RobotWriteResult<Variables, Result, Fired, Awaited> =>
    useDocumentedWrite(write, documentationState, options, hostOverride);
}

export function useDocumentedWrite<
  Body,
  Variables = void,
  Result = Body,
  Fired extends string = never,
  Awaited extends string = never,
>(
  write: DocumentedWrite<Variables, Body, Result, Fired, Awaited>,
  documentationState: DocumentationState,
  options?: WriteOptions<Variables, Result>,
  hostOverride?: HostOverride,
): RobotWriteResult<Variables, Result, Fired, Awaited> {
  const store = useAppStore();
  const { key, send } = useSending(
    {
      ...write,
      send: (host, variables: Variables, notes) =>
        write.send(withPresentLogin(host, store.getState()), variables, notes),
    },
    hostOverride,
  );
  const { documents } = write;
  const mutation = useDocumentedMutation<Result, Variables>(
    documentationState,
    typeof documents === 'function' || isList(documents) ? documents : [documents],
    key,
    ({ variables, userNotes }) => send(variables, userNotes),
    { ...options, scope: getScope(write, key) },
  );
  return withStarters(write, mutation);
}

/** For the few changes that need neither a login nor a note. */
export function usePlainWrite<
  Body,
  Variables = void,
  Result = Body,
  Fired extends string = never,
  Awaited extends string = never,
>(
  write: RobotWrite<Variables, Body, Result, Fired, Awaited>,
  options?: WriteOptions<Variables, Result>,
  hostOverride?: HostOverride,
): RobotWriteResult<Variables, Result, Fired, Awaited> {
  const { key, send } = useSending(write, hostOverride);
  const mutation = useMutation<Result, Error, Variables>({
    ...options,
    mutationKey: key,
    scope: getScope(write, key),
    mutationFn: variables => send(variables, ''),
  });
  return withStarters(write, { ...mutation, isLoading: mutation.isPending });
}

function useSending<Variables, Body, Result>(
  write: RobotWrite<Variables, Body, Result, string, string>,
  hostOverride: HostOverride,
) {
  const host = useApiHostWith(hostOverride);
  const cache = useRobotCache(host);

  async function send(variables: Variables, userNotes: string): Promise<Result> {
    if (host === null) throw new Error('There is no robot to change');
    let response: ApiResponse<Body>;
    try {
      response = await write.send(host, variables, userNotes);
    } catch (error) {
      if (write.failureInLog) log.error(`${write.failureInLog}: ${getErrorMessage(error)}`);
      // Access control may have been switched on since the page asked: the next try shall ask for the login.
      if (isUnauthorizedError(error)) void cache.refresh(useAccessControlEnabledQuery.key());
      write.failed?.(cache);
      throw error;
    }
    const update = write.update?.(cache, response.data, variables);
    if (write.waitsForUpdate) await update;
    return write.read ? write.read(response.data, response) : (response.data as unknown as Result);
  }
  // By name: another address of the same robot must not cut off a change that is under way.
  return { key: write.key && [host && (host.robotName ?? host.hostname), ...write.key], send };
}

function getScope({ oneAtATime }: { oneAtATime?: boolean }, key: unknown): { id: string } | undefined {
  return oneAtATime ? { id: JSON.stringify(key) } : undefined;
}

function withStarters<Variables, Result, Fired extends string, Awaited extends string>(
  write: { fire?: Fired; await?: Awaited },
  mutation: WriteResult<Variables, Result>,
): RobotWriteResult<Variables, Result, Fired, Awaited> {
  return {
    ...mutation,
    ...(write.fire && { [write.fire]: mutation.mutate }),
    ...(write.await && { [write.await]: mutation.mutateAsync }),
  } as RobotWriteResult<Variables, Result, Fired, Awaited>;
}

function isList(value: unknown): value is readonly DocumentedAction[] {
  return Array.isArray(value);
}
