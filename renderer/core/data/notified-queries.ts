/*
 * Pairs plain robot queries with the topics on which the robot tells that their data changed.
 * `notifiedQuery` makes each pair once, when the module loads; the hook that comes out subscribes,
 * reads again after a notice and polls where notices fail. Topics that depend on a run or a key
 * are worked out from the query's first argument, and a null topic means that nothing is
 * subscribed to.
 */
import type { NotifyTopic } from '#contract/notify.ts';
import type { DataBody } from '#contract/robot-api/bodies.ts';
import type { ClientDataKey } from '#contract/robot-api/system.ts';
import { useDeckConfigurationQuery } from './hardware-queries.ts';
import { notifiedQuery } from './notified-query.ts';
import { useDataFileImagesQuery } from './protocol-queries.ts';
import type { Id, RobotQueryHook } from './robot-query.ts';
import {
  useAllCommandsQuery,
  useAllRunsQuery,
  useCommandsAsPreSerializedListQuery,
  useCurrentMaintenanceRunQuery,
  useRunQuery,
} from './run-queries.ts';
import { type ClientDataQueryHook, useClientDataQuery } from './system-queries.ts';

/*
 * Queries that stay up to date by the robot's own notices. Each takes what the query takes that it is made of.
 */

export const useNotifyAllRunsQuery = notifiedQuery(useAllRunsQuery, () => 'robot-server/runs');

export const useNotifyRunQuery = notifiedQuery(useRunQuery, runId =>
  ifRun(runId, `robot-server/runs/${runId}`),
);

/**
 * This topic names no run, so a notice on it makes the hook read again whichever run it shows. The
 * run id only decides whether there is a topic.
 */
export const useNotifyAllCommandsQuery = notifiedQuery(useAllCommandsQuery, runId =>
  ifRun(runId, 'robot-server/runs/commands_links'),
);

export const useNotifyAllCommandsAsPreSerializedList = notifiedQuery(
  useCommandsAsPreSerializedListQuery,
  runId => ifRun(runId, `robot-server/runs/pre_serialized_commands/${runId}`),
);

/** The pictures that the robot has taken during the run. */
export const useRunImages = notifiedQuery(useDataFileImagesQuery, runId =>
  ifRun(runId, `robot-server/dataFiles/${runId}/images`),
);

export const useNotifyCurrentMaintenanceRun = notifiedQuery(
  useCurrentMaintenanceRunQuery,
  () => 'robot-server/maintenance_runs/current_run',
);

export const useNotifyDeckConfigurationQuery = notifiedQuery(
  useDeckConfigurationQuery,
  () => 'robot-server/deck_configuration',
);

/** `useNotifyClientDataQuery<MyRecord>('qm-…', options)`. */
export const useNotifyClientDataQuery = notifiedQuery(
  useClientDataQuery as RobotQueryHook<[key: ClientDataKey], DataBody<unknown>>,
  key => `robot-server/clientData/${key}`,
) as ClientDataQueryHook;

/**
 * An id can also arrive as the text 'null', which as a string would give a topic like
 * `robot-server/runs/null`. Null instead keeps the hook from subscribing.
 */
function ifRun(runId: Id, topic: NotifyTopic): NotifyTopic | null {
  return runId === 'null' ? null : topic;
}
