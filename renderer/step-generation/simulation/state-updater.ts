import type {
  InvariantContext,
  PipetteState,
  RobotState,
  RobotStateAndWarnings,
} from '../robot-state/types.ts';

/**
 * What one command does to the deck. It replaces `working.robotState` and never changes the old one, so that a
 * command that fails half-way can be taken back. The result is there only for commands of an analysis.
 */
export type StateUpdater<Params, Result = never> = (
  params: Params,
  invariantContext: InvariantContext,
  working: RobotStateAndWarnings,
  result?: Result | null,
) => void;

export function changeState(working: RobotStateAndWarnings, changes: Partial<RobotState>): void {
  working.robotState = { ...working.robotState, ...changes };
}

/** A pipette that was never loaded stays unknown. */
export function changePipette(
  working: RobotStateAndWarnings,
  pipetteId: string,
  changes: Partial<PipetteState>,
): void {
  const { pipettes } = working.robotState;
  const pipette = pipettes[pipetteId];
  if (pipette === undefined) return;
  changeState(working, { pipettes: { ...pipettes, [pipetteId]: { ...pipette, ...changes } } });
}
