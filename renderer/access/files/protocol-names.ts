import type { ProtocolResource, RobotRun } from '#contract/robot-api/runs.ts';

/** Of the protocol that a run has followed; undefined where it has none, or is no longer on the robot. */
export function getProtocolName(
  run: RobotRun | undefined,
  protocols: readonly ProtocolResource[] = [],
): string | undefined {
  return protocols.find(({ id }) => id === run?.protocolId)?.metadata.protocolName;
}
