/*
 * Finds the display name of a labware by its id, using the labware list of the run together with
 * the definitions gathered from the given commands.
 */
import type { RobotRun } from '#contract/robot-api/runs.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import { getLoadedLabwareDefinitions } from '#renderer/commands/text/command-history.ts';
import { getLabwareName } from '#renderer/commands/text/loaded-names.ts';

/** Empty for unknown labware. */
export function getInterventionLabwareName(
  run: Pick<RobotRun, 'labware'>,
  labwareId: string,
  commands: readonly RunTimeCommand[],
): string {
  return getLabwareName({
    allRunDefs: getLoadedLabwareDefinitions(commands),
    loadedLabwares: run.labware,
    labwareId,
  });
}
