/*
 * Builds the hooks that create a maintenance run, send it commands and labware definitions, and
 * delete it. Creating a run caches it, and the later writes name it by its id. Those writes then
 * refresh what is cached under `maintenance_runs`, except after a jog. When a run can't be created
 * or a command fails, the emergency stop's status is read again.
 */
import type { CreateCommand } from '#contract/robot-api/commands.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type { HostOverride } from '../api/host.ts';
import {
  type CreateMaintenanceRunData,
  createLabwareDefinition,
  createMaintenanceCommand,
  createMaintenanceRun,
  deleteMaintenanceRun,
  type MaintenanceCommandParams,
  type MaintenanceRunBody,
} from '../api/maintenance-runs.ts';
import { awaitPresentAnswer, sendToPresentRobot } from '../api/present-answer.ts';
import type { DocumentationState, DocumentedAction } from './documentation-state.ts';
import type { WriteOptions } from './documented-mutation.ts';
import { useEstopStatusQuery } from './hardware-queries.ts';
import type { RobotCache } from './robot-cache.ts';
import { documentedWrite, useDocumentedWrite } from './robot-write.ts';
import { useCurrentMaintenanceRunQuery } from './run-queries.ts';
import { JOG_COMMAND_TYPE, type OnCommand } from './run-writes.ts';

/** A pressed emergency stop is the likeliest reason for which a robot won't move. */
const refreshEstopStatus = (cache: RobotCache) => cache.refresh(useEstopStatusQuery.key());

export function useCreateMaintenanceRunMutation(
  documentationState: DocumentationState,
  actions: readonly DocumentedAction[],
  options?: WriteOptions<CreateMaintenanceRunData, MaintenanceRunBody>,
  hostOverride?: HostOverride,
) {
  return useDocumentedWrite(
    {
      await: 'createMaintenanceRun',
      documents: actions,
      // The run is created only after `awaitPresentAnswer` has resolved; if that rejects, no
      // request to create it goes out.
      async send(host, run: CreateMaintenanceRunData, notes) {
        await awaitPresentAnswer(host);
        return createMaintenanceRun(host, run, notes);
      },
      // One answer fills two entries: the current run, and the details under the run's own id,
      // such as `['maintenance_runs', 'r1', 'details']`.
      update: (cache, run) => {
        cache.write(useCurrentMaintenanceRunQuery.key(), run);
        cache.write(['maintenance_runs', run.data.id, 'details'], run);
      },
      failed: refreshEstopStatus,
    },
    documentationState,
    options,
    hostOverride,
  );
}

export interface MaintenanceCommandVariables extends MaintenanceCommandParams {
  maintenanceRunId: string;
  command: CreateCommand;
}

/** `onCommand` gets each command as the robot has it, except for jogs. */
export function useCreateMaintenanceCommandMutation(
  documentationState: DocumentationState,
  actions: readonly DocumentedAction[],
  onCommand: OnCommand,
) {
  return useDocumentedWrite(
    {
      await: 'createMaintenanceCommand',
      documents: actions,
      send(
        host,
        { maintenanceRunId, command, requiresClosedDoor = true, ...rest }: MaintenanceCommandVariables,
        notes,
      ) {
        // The destructuring took `requiresClosedDoor` out of `rest`, so it is put back here. It is
        // true unless the caller gives another value.
        const params = { ...rest, requiresClosedDoor };
        // Hands over a function, not a request already under way, so the command goes out only
        // when `sendToPresentRobot` calls it.
        return sendToPresentRobot(host, () =>
          createMaintenanceCommand(host, maintenanceRunId, command, params, notes),
        );
      },
      update: (cache, { data }, { command }) => {
        // A jog leaves before both steps below: it causes no refresh, and `onCommand` doesn't hear
        // of it.
        if (command.commandType === JOG_COMMAND_TYPE) return;
        // Not waited for, so `onCommand` may run while the cached runs are still old.
        void cache.refresh(['maintenance_runs'], 'maintenance runs');
        onCommand(data);
      },
      failed: refreshEstopStatus,
    },
    documentationState,
  );
}

export const useCreateLabwareDefinitionMutation = documentedWrite({
  await: 'createLabwareDefinition',
  documents: 'lpc_flow',
  send: (
    host,
    { maintenanceRunId, labwareDef }: { maintenanceRunId: string; labwareDef: LabwareDefinition },
    notes,
  ) => createLabwareDefinition(host, maintenanceRunId, labwareDef, notes),
  update: cache => cache.refresh(['maintenance_runs'], 'maintenance runs'),
});

export function useDeleteMaintenanceRunMutation(
  documentationState: DocumentationState,
  actions: readonly DocumentedAction[],
  options?: WriteOptions<string, unknown>,
) {
  return useDocumentedWrite(
    {
      fire: 'deleteMaintenanceRun',
      documents: actions,
      send: deleteMaintenanceRun,
      update: (cache, _body, runId) => {
        // Comes before the refresh, whose key is the beginning of this one: the deleted run's
        // entries should be gone before the others are read again.
        cache.remove(['maintenance_runs', runId]);
        return cache.refresh(['maintenance_runs'], 'maintenance_runs');
      },
    },
    documentationState,
    options,
  );
}
