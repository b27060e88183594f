/*
 * Builds the path from which a run's record is downloaded and the names of the saved record and
 * log. Both names put the protocol first, or an id in its place, and then the time at which the
 * run was created.
 */
import type { ProtocolResource, RobotRun, RunRecordDownloadContents } from '#contract/robot-api/runs.ts';
import { sanitizeFileName } from '#core/helpers/file-save.ts';

/** Where the robot gives out the record of a run. */
export function getRunRecordDownloadPath(runId: string, contents: RunRecordDownloadContents): string {
  // Unwanted parts are sent as well: { a: true, b: false } becomes 'a=true&b=false'.
  const parts = Object.entries(contents).map(([part, isWanted]) => `${part}=${isWanted}`);
  return `/runs/${runId}/download?${parts.join('&')}`;
}

/**
 * Where no protocol matches or it has no name, the run's id stands in and is sanitized too:
 * 'run:1' becomes 'run_1'.
 */
export function getRunRecordFileName(run: RobotRun, protocols: readonly ProtocolResource[] = []): string {
  const protocol = protocols.find(({ id }) => id === run.protocolId);
  return `${sanitizeFileName(protocol?.metadata.protocolName ?? run.id)}_${withoutColons(run.createdAt)}.zip`;
}

/** `protocol` is null for a run without one. */
export function getRunLogFileName(
  robotName: string,
  run: RobotRun,
  protocol: ProtocolResource | null,
): string {
  const name = protocol?.metadata.protocolName;
  // Unlike the record's name, this falls back to the protocol's id, which is used as it is.
  const protocolPart = name ? sanitizeFileName(name) : (run.protocolId ?? '');
  return `${robotName}_${protocolPart}_${withoutColons(new Date(run.createdAt).toISOString())}.json`;
}

function withoutColons(time: string): string {
  return time.replaceAll(':', '_');
}
