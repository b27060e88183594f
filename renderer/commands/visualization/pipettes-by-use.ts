import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import type { RobotState } from '#renderer/step-generation/robot-state/types.ts';

/** Both pipettes can hold a tip, or stand at the same labware: the one that the step uses comes first. */
export function getPipettesByUse(
  { pipettes }: Pick<RobotState, 'pipettes'>,
  command: RunTimeCommand | undefined,
): Array<[id: string, RobotState['pipettes'][string]]> {
  const { pipetteId } = (command?.params ?? {}) as { pipetteId?: string };
  return Object.entries(pipettes).sort(
    ([id], [otherId]) => Number(otherId === pipetteId) - Number(id === pipetteId),
  );
}
