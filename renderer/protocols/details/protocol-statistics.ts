/*
 * Derives usage figures from an analysis by going through its command list, without changing it.
 */
import type { ProtocolAnalysisOutput } from '#contract/protocols.ts';
import { getPipetteNameSpecs } from '#definitions/pipettes/names.ts';

export interface PipetteCount {
  pipetteId: string;
  /** The pipette's name, else its id. */
  pipette: string;
  count: number;
}

export function countGripperMoves({ commands }: ProtocolAnalysisOutput): number {
  return commands.filter(
    command => command.commandType === 'moveLabware' && command.params.strategy === 'usingGripper',
  ).length;
}

/** How often each pipette does something; one that never does it isn't there. */
export function countByPipette(
  { commands, pipettes = [] }: ProtocolAnalysisOutput,
  commandType: 'pickUpTip' | 'aspirate' | 'dispense',
): PipetteCount[] {
  // A map keeps the order of insertion, so the result lists pipettes by their first matching
  // command.
  const counts = new Map<string, number>();
  for (const command of commands) {
    const { pipetteId } = command.params;
    // Commands of the wanted type that name no pipette are not counted.
    if (command.commandType !== commandType || pipetteId === undefined) continue;
    counts.set(pipetteId, (counts.get(pipetteId) ?? 0) + 1);
  }
  return [...counts].map(([pipetteId, count]) => {
    const name = pipettes.find(({ id }) => id === pipetteId)?.pipetteName;
    // A pipette without known specs shows its raw name, and one absent from the analysis's list
    // shows its id.
    return { pipetteId, pipette: getPipetteNameSpecs(name)?.displayName ?? name ?? pipetteId, count };
  });
}
