import type { RobotRun } from '#contract/robot-api/runs.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import { getLoadedLabwareDefinitions } from '#renderer/commands/text/command-history.ts';
import { getLabwareName } from '#renderer/commands/text/loaded-names.ts';

/** Whether the run waits at this command until a person has done something. */
export function isInterventionCommand({ commandType, params }: RunTimeCommand): boolean {
  switch (commandType) {
    case 'pause':
    case 'waitForResume':
    case 'zevoStacker/empty':
    case 'zevoStacker/fill':
      return true;
    case 'moveLabware':
      return params.strategy === 'manualMoveWithPause';
    default:
      return false;
  }
}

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
