/*
 * Sorts the robot's protocols by name, creation or last run. The runs are first reduced to one
 * time per protocol, and the sorting then looks these times up by protocol id. Both steps build
 * new collections and leave the arrays they are given as they were.
 */
import type { ProtocolsOnDeviceSortKey } from '#contract/config.ts';
import type { ProtocolResource, RobotRun } from '#contract/robot-api/runs.ts';
import { getRobotProtocolDisplayName } from '#core/helpers/stored-protocol-name.ts';

/** By protocol id, when its newest run ended. One that is still going on, or was never started, has no time. */
export type LastRunTimes = ReadonlyMap<string, string | null>;

export function getLastRunTimes(runs: readonly RobotRun[]): LastRunTimes {
  // The order matters, since a Map keeps the last value given for a key. Of two runs created at
  // 9:00 and 10:00, the later one decides, even if its time is null.
  const oldestFirst = runs.toSorted((a, b) => Date.parse(a.createdAt) - Date.parse(b.createdAt));
  return new Map(
    oldestFirst.flatMap(({ protocolId, completedAt }) =>
      protocolId ? [[protocolId, completedAt ?? null]] : [],
    ),
  );
}

export function sortProtocolsOnDevice(
  protocols: readonly ProtocolResource[],
  lastRunTimes: LastRunTimes,
  sortKey: ProtocolsOnDeviceSortKey | null,
): ProtocolResource[] {
  const nameOf = (protocol: ProtocolResource) => getRobotProtocolDisplayName(protocol).toLowerCase();
  const byName = (a: ProtocolResource, b: ProtocolResource) => nameOf(a).localeCompare(nameOf(b));
  const byCreation = (a: ProtocolResource, b: ProtocolResource) =>
    Date.parse(a.createdAt) - Date.parse(b.createdAt);
  // A missing time parses to NaN, which would spoil the comparison, so it becomes 0. Such
  // protocols come last under 'recentRun' and first under 'oldRun'.
  const lastRunOf = ({ id }: ProtocolResource) => Date.parse(lastRunTimes.get(id) ?? '') || 0;
  const byLastRun = (a: ProtocolResource, b: ProtocolResource) => lastRunOf(a) - lastRunOf(b);

  switch (sortKey) {
    case 'reverse':
      return protocols.toSorted((a, b) => byName(b, a));
    case 'recentRun':
      return protocols.toSorted((a, b) => byLastRun(b, a));
    case 'oldRun':
      return protocols.toSorted(byLastRun);
    case 'recentCreated':
      return protocols.toSorted((a, b) => byCreation(b, a));
    case 'oldCreated':
      return protocols.toSorted(byCreation);
    default:
      // Also serves a null key. Protocols of the same name are put with the latest run first.
      return protocols.toSorted((a, b) => byName(a, b) || byLastRun(b, a));
  }
}
