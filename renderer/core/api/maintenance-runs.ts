/*
 * Starts and ends maintenance runs on a robot, and sends commands and labware definitions into
 * them. Each call goes through `request`, which rejects on a refusal or silence, so a resolved
 * promise means that the robot has accepted. Commands, definitions and the deletion need the id of
 * a run in their path, so a run has to be there first.
 */
import type { DataBody } from '#contract/robot-api/bodies.ts';
import type { CreateCommand } from '#contract/robot-api/commands.ts';
import type { LegacyLabwareOffsetCreateData, MaintenanceRun } from '#contract/robot-api/runs.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { type ApiHost, DELETE, GET, POST } from './host.ts';
import { withoutIdAndTime } from './labware-offsets.ts';
import { request, type TimeLimit } from './request.ts';
import type { CommandBody } from './runs.ts';

export type MaintenanceRunBody = DataBody<MaintenanceRun>;

export interface CreateMaintenanceRunData {
  labwareOffsets?: LegacyLabwareOffsetCreateData[];
}

export type MaintenanceCommandParams = {
  waitUntilComplete?: boolean;
  /** Milliseconds. */
  timeout?: number;
  requiresClosedDoor?: boolean;
};

export function createMaintenanceRun(
  host: ApiHost,
  { labwareOffsets }: CreateMaintenanceRunData = {},
  userNotes?: string,
) {
  // Only missing offsets leave the field out, and the body is then `{"data":{}}`. An empty list
  // counts as given and is sent as an empty list.
  const data = labwareOffsets ? { labwareOffsets: labwareOffsets.map(withoutIdAndTime) } : {};
  return request<MaintenanceRunBody>(POST, '/maintenance_runs', host, { body: { data }, userNotes });
}

export const deleteMaintenanceRun = (host: ApiHost, runId: string, userNotes?: string) =>
  request<unknown>(DELETE, `/maintenance_runs/${runId}`, host, { userNotes });

/** Fails while the robot has none. */
export const getCurrentMaintenanceRun = (host: ApiHost, limit?: TimeLimit) =>
  request<MaintenanceRunBody>(GET, '/maintenance_runs/current_run', host, limit);

/**
 * The params travel in the query, beside the command. Their `timeout` is therefore a word to the
 * robot and does not limit how long `request` itself waits.
 */
export const createMaintenanceCommand = (
  host: ApiHost,
  runId: string,
  command: CreateCommand,
  params?: MaintenanceCommandParams,
  userNotes?: string,
) =>
  request<CommandBody>(POST, `/maintenance_runs/${runId}/commands`, host, {
    body: { data: command },
    queryParams: params,
    userNotes,
  });

export const createLabwareDefinition = (
  host: ApiHost,
  runId: string,
  definition: LabwareDefinition,
  userNotes?: string,
) =>
  request<unknown>(POST, `/maintenance_runs/${runId}/labware_definitions`, host, {
    body: { data: definition },
    userNotes,
  });
