/*
 * Binds the reads of runs, their commands and their errors to cache keys, and makes a hook of each
 * through `robotQuery`. What a caller passes first builds the key and then goes to `fetch` behind
 * the host. Nothing is read while one of the leading ids is unknown. For lists of commands and
 * errors the page length is filled in only on the way to the robot; the key keeps what the caller
 * gave.
 */
import type { RunCommandSummary } from '#contract/robot-api/runs.ts';
import { getCurrentMaintenanceRun } from '../api/maintenance-runs.ts';
import {
  type CommandsParams,
  getCommand,
  getCommands,
  getCommandsAsPreSerializedList,
  getErrorRecoveryPolicy,
  getRun,
  getRunCommandErrors,
  getRunCurrentState,
  getRunLoadedLabwareDefinitions,
  getRuns,
  openWayForRunActions,
  type RunsParams,
} from '../api/runs.ts';
import { type Id, noneWhenRefused, robotQuery } from './robot-query.ts';

export const DEFAULT_COMMANDS_PAGE_LENGTH = 30;

/**
 * Only a missing length is replaced: `{ cursor: 5 }` also gets a `pageLength` of 30, while a given
 * 0 stays 0.
 */
const withPageLength = <Params extends Pick<CommandsParams, 'pageLength'>>(params?: Params) => ({
  ...params,
  pageLength: params?.pageLength ?? DEFAULT_COMMANDS_PAGE_LENGTH,
});

/** All runs, oldest first. With a page length of 0 only the link to the current run. */
export const useAllRunsQuery = robotQuery({
  // The length is part of the key, so that a short answer can't replace the full list: 0 gives
  // `['runs', 'details', '0']`.
  key: (params?: RunsParams) =>
    params?.pageLength == null ? ['runs', 'details'] : ['runs', 'details', String(params.pageLength)],
  fetch: getRuns,
});

export const useRunQuery = robotQuery({
  key: (runId: Id) => ['runs', runId, 'details'],
  fetch: getRun,
  ids: 1,
});

/** Robots let their permission stand for ten minutes. */
const KEEP_WAY_OPEN_MS = 5 * 60_000;

/** While it is on show, a press on one of the run's buttons reaches the robot without a question before it. */
export const useOpenWayForRunActions = robotQuery({
  // A refusal with a status becomes null data; silence stays an error.
  key: (runId: Id) => ['way for run actions', runId],
  fetch: noneWhenRefused(openWayForRunActions),
  ids: 1,
  defaults: { refetchInterval: KEEP_WAY_OPEN_MS },
});

export const useRunCurrentStateQuery = robotQuery({
  key: (runId: Id) => ['runs', runId, 'currentState'],
  fetch: getRunCurrentState,
  ids: 1,
});

export const useAllCommandsQuery = robotQuery({
  // `params` must not get a default value here: `splitArguments` counts `key.length`, which would
  // fall to 1, and the caller's params would be taken for the options.
  key: (runId: Id, params?: CommandsParams) => ['runs', runId, 'commands', ...pageOf(params)],
  fetch: (host, runId, params?: CommandsParams) => getCommands(host, runId, withPageLength(params)),
  ids: 1,
});

/** The same commands as `useAllCommandsQuery`, which a robot hands out faster. */
export const useCommandsAsPreSerializedListQuery = robotQuery({
  key: (runId: Id, params?: CommandsParams) => [
    'runs',
    runId,
    'getCommandsAsPreSerializedList',
    ...pageOf(params),
  ],
  fetch: (host, runId, params?: CommandsParams) =>
    getCommandsAsPreSerializedList(host, runId, withPageLength(params)),
  // Each entry comes as JSON text of its own. Parsing makes new objects at every read, and without
  // structural sharing unchanged commands don't keep their identity.
  read: body => ({ ...body, data: body.data.map(text => JSON.parse(text) as RunCommandSummary) }),
  ids: 1,
  structuralSharing: false,
});

/**
 * Every value keeps its position, even when undefined: a cursor of 30 gives `[30, undefined,
 * undefined]`, a page length of 30 `[undefined, 30, undefined]`.
 */
function pageOf({ cursor, pageLength, includeFixitCommands }: CommandsParams = {}): unknown[] {
  return [cursor, pageLength, includeFixitCommands];
}

export const useCommandQuery = robotQuery({
  key: (runId: Id, commandId: Id) => ['runs', runId, 'commands', commandId],
  fetch: getCommand,
  ids: 2,
});

export const useRunCommandErrorsQuery = robotQuery({
  key: (runId: Id, params?: Pick<CommandsParams, 'cursor' | 'pageLength'>) => [
    'runs',
    runId,
    'commandErrors',
    params?.cursor,
    params?.pageLength,
  ],
  fetch: (host, runId, params?: CommandsParams) => getRunCommandErrors(host, runId, withPageLength(params)),
  ids: 1,
});

export const useErrorRecoveryPolicyQuery = robotQuery({
  key: (runId: Id) => ['runs', runId, 'errorRecoveryPolicy'],
  fetch: getErrorRecoveryPolicy,
  ids: 1,
});

export const useRunLoadedLabwareDefinitionsQuery = robotQuery({
  key: (runId: Id) => ['runs', runId, 'loaded_labware_definitions'],
  fetch: getRunLoadedLabwareDefinitions,
  ids: 1,
});

/** Null while the robot has none. */
export const useCurrentMaintenanceRunQuery = robotQuery({
  // Since a refusal already counts as the answer null, `retry: false` matters for silence, which
  // fails at the first try.
  key: () => ['maintenance_runs', 'current_run'],
  fetch: noneWhenRefused(getCurrentMaintenanceRun),
  defaults: { retry: false },
});
