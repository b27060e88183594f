import { logError } from '#definitions/log.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import type { CommandCreatorWarning } from '../core/warnings.ts';
import { makeInitialRobotState } from '../robot-state/initial-state.ts';
import type { InvariantContext, RobotState, RobotStateAndWarnings } from '../robot-state/types.ts';
import { getNextRobotStateAndWarning } from '../simulation/simulate.ts';
import { applyLoad } from './loads.ts';

/** The deck after a command, with what that command had to be warned of. */
export interface PlaybackFrame {
  robotState: RobotState;
  warnings: CommandCreatorWarning[];
  /** None before the first command. */
  command: RunTimeCommand | undefined;
}

export interface Playback {
  /** The deck after the command at this position; -1 is the empty deck before the first one. */
  getFrame(index: number): PlaybackFrame;
}

/** How many commands at most are simulated again after a jump back. */
const COMMANDS_BETWEEN_SNAPSHOTS = 100;

/**
 * Plays the commands of an analysis. Frames go on from earlier ones: one step forward costs one simulated
 * command, wherever it is.
 */
export function createPlayback(
  commands: readonly RunTimeCommand[],
  invariantContext: InvariantContext,
): Playback {
  const start: PlaybackFrame = {
    robotState: makeInitialRobotState({ invariantContext, labwareLocations: {}, pipetteLocations: {} }),
    warnings: [],
    command: undefined,
  };
  /** The frames before every hundredth command, as far as it has been played. */
  const snapshots = [start];
  const reported = new Set<string>();
  let last = { index: -1, frame: start };

  function getNextFrame({ robotState }: PlaybackFrame, command: RunTimeCommand): PlaybackFrame {
    const working: RobotStateAndWarnings = { robotState, warnings: [] };
    try {
      applyLoad(command, invariantContext, working);
      getNextRobotStateAndWarning(command, invariantContext, working);
      return { ...working, command };
    } catch (error) {
      if (!reported.has(command.id)) logError(`Could not simulate ${command.commandType}`, error);
      reported.add(command.id);
      return { robotState, warnings: [], command };
    }
  }

  return {
    getFrame(wanted) {
      const index = Math.min(wanted, commands.length - 1);
      const snapshot = Math.min(Math.floor((index + 1) / COMMANDS_BETWEEN_SNAPSHOTS), snapshots.length - 1);
      const snapshotIndex = snapshot * COMMANDS_BETWEEN_SNAPSHOTS - 1;
      if (last.index > index || last.index < snapshotIndex) {
        last = { index: snapshotIndex, frame: snapshots[snapshot]! };
      }
      while (last.index < index) {
        const next = last.index + 1;
        last = { index: next, frame: getNextFrame(last.frame, commands[next]!) };
        if (next + 1 === snapshots.length * COMMANDS_BETWEEN_SNAPSHOTS) snapshots.push(last.frame);
      }
      return last.frame;
    },
  };
}
