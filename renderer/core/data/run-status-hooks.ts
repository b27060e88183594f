import { useMemo } from 'react';
import type { RobotRun, RunCommandSummary, RunStatus } from '#contract/robot-api/runs.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getLabwareDefURI } from '#definitions/labware/uri.ts';
import type { HostOverride } from '../api/host.ts';
import type { CommandsParams, RunBody } from '../api/runs.ts';
import { useNotifyAllCommandsQuery, useNotifyAllRunsQuery, useNotifyRunQuery } from './notified-queries.ts';
import type { Id, RobotQueryOptions } from './robot-query.ts';
import { useRunLoadedLabwareDefinitionsQuery, useRunQuery } from './run-queries.ts';
import {
  isRunFinishingOrTerminal,
  isRunNotTerminal,
  isRunStarted,
  isRunStopRequested,
  isRunTerminal,
} from './run-status.ts';

/*
 * What pages want to know of a robot's runs. The intervals count only while the robot's notices don't come
 * through.
 */

export const RUN_STATUS_POLL_MS = 10000;
export const CURRENT_RUN_POLL_MS = 5000;
const COMMANDS_POLL_MS = 3000;

/** Null while the robot has no current run. */
export function useCurrentRunId(options?: RobotQueryOptions, hostOverride?: HostOverride): string | null {
  const polling = { refetchInterval: CURRENT_RUN_POLL_MS, ...options };
  const current = useNotifyAllRunsQuery({ pageLength: 0 }, polling, hostOverride).data?.links?.current;
  return (typeof current === 'object' && current?.href?.replace('/runs/', '')) || null;
}

function useRunStatus(runId: Id): RunStatus | null {
  return useNotifyRunQuery(runId, { refetchInterval: RUN_STATUS_POLL_MS }).data?.data.status ?? null;
}

/**
 * For the page of a run that isn't over: reads it now and then also while the robot sends notices. They can stay away
 * without a sign, and whoever has their hands in the robot goes by what the page shows.
 */
export function useRunWatch({ id, status }: RobotRun): void {
  useRunQuery(id, { refetchInterval: RUN_STATUS_POLL_MS, enabled: !isRunTerminal(status) });
}

/** Of the robot's current run; null while it has none. */
export function useCurrentRunStatus(options?: RobotQueryOptions): RunStatus | null {
  const polling = { refetchInterval: RUN_STATUS_POLL_MS, ...options };
  return useNotifyRunQuery(useCurrentRunId(), polling).data?.data.status ?? null;
}

export function useCurrentRunRecord(): RunBody | null {
  return useNotifyRunQuery(useCurrentRunId(), { refetchInterval: CURRENT_RUN_POLL_MS }).data ?? null;
}

export function useRunHasStarted(runId: Id): boolean {
  const status = useRunStatus(runId);
  return status !== null && status !== 'idle';
}

export interface RunStatusFlags {
  /** Not begun or ended: the robot is free for something else. */
  isRunStill: boolean;
  isRunTerminal: boolean;
  isRunIdle: boolean;
  /** Also while it is paused, held or being stopped. */
  isRunRunning: boolean;
}

/** All false while the robot has no current run. */
export function useCurrentRunStatusFlags(): RunStatusFlags {
  const status = useRunStatus(useCurrentRunId());
  const isIdle = status === 'idle';
  return {
    isRunStill: isIdle || isRunTerminal(status),
    isRunTerminal: isRunTerminal(status),
    isRunIdle: isIdle,
    isRunRunning: isRunStarted(status),
  };
}

// --- Commands ---

export function useRunCommands(
  runId: Id,
  params?: CommandsParams,
  options?: RobotQueryOptions,
): RunCommandSummary[] | null {
  const polling = { refetchInterval: COMMANDS_POLL_MS, ...options };
  return useNotifyAllCommandsQuery(runId, params, polling).data?.data ?? null;
}

export function useCurrentRunCommands(
  params?: CommandsParams,
  options?: RobotQueryOptions,
): RunCommandSummary[] | null {
  return useRunCommands(useCurrentRunId(), params, options);
}

/** Null before the first one, and while the latest one belongs to the set-up. */
export function useLastRunCommand(runId: Id, options?: RobotQueryOptions): RunCommandSummary | null {
  const status = useRunStatus(runId);
  const isGoingOn = status !== null && isRunNotTerminal(status);
  const commands = useRunCommands(
    runId,
    { pageLength: 1 },
    { ...options, refetchInterval: isGoingOn && (options?.refetchInterval ?? COMMANDS_POLL_MS) },
  );
  const lastCommand = commands?.[0];
  return lastCommand === undefined || lastCommand.intent === 'setup' ? null : lastCommand;
}

// --- Times ---

/** ISO 8601 times; null for what hasn't happened. */
export interface RunTimes {
  startedAt: string | null;
  /** Only while it is paused. */
  pausedAt: string | null;
  stoppedAt: string | null;
  completedAt: string | null;
}

export function useRunTimes(runId: Id): RunTimes {
  const { data: body } = useNotifyRunQuery(runId, { refetchInterval: CURRENT_RUN_POLL_MS });
  const { status = null, actions = [], errors = [] } = body?.data ?? {};
  const isEnding = isRunFinishingOrTerminal(status) || isRunStopRequested(status);
  const commands = useRunCommands(runId, { pageLength: 1 }, { enabled: isEnding, refetchInterval: false });

  const lastAction = actions.at(-1);
  const endedAt: Partial<Record<RunStatus, string | null>> = {
    stopped: lastAction?.createdAt,
    failed: errors.at(-1)?.createdAt,
    succeeded: commands?.[0]?.completedAt,
  };
  return {
    startedAt: actions.find(action => action.actionType === 'play')?.createdAt ?? null,
    pausedAt: lastAction?.actionType === 'pause' ? lastAction.createdAt : null,
    stoppedAt: lastAction?.actionType === 'stop' ? lastAction.createdAt : null,
    completedAt: (status && endedAt[status]) ?? null,
  };
}

// --- Labware ---

/** Labware URI → the definition that the run has loaded. */
export function useLoadedLabwareDefinitionsByUri(
  runId: Id,
  options?: RobotQueryOptions,
): Record<string, LabwareDefinition> | null {
  const definitions = useRunLoadedLabwareDefinitionsQuery(runId, options).data?.data;
  return useMemo(
    () =>
      definitions === undefined
        ? null
        : Object.fromEntries(definitions.map(definition => [getLabwareDefURI(definition), definition])),
    [definitions],
  );
}
