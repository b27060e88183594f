import type { InvariantContext, RobotState } from '../robot-state/types.ts';
import { getNextRobotStateAndWarnings } from '../simulation/simulate.ts';
import type { CommandCreatorError } from './errors.ts';
import type { CommandCreatorWarning } from './warnings.ts';

/** A command for the robot, as a step makes it. */
export interface StepCommand {
  commandType: string;
  key: string;
  params: Record<string, unknown>;
  meta?: { isAirGap: true };
}

export interface CommandCreatorSuccess {
  commands: StepCommand[];
  warnings?: CommandCreatorWarning[];
  /** The same in Python: lines from the left margin on, without a line break at the end. */
  python?: string;
}

export interface CommandCreatorFailure {
  errors: CommandCreatorError[];
  warnings?: CommandCreatorWarning[];
}

export type CommandCreatorResult = CommandCreatorSuccess | CommandCreatorFailure;

/** Turns what a step is told into commands and Python, for a deck as it stands. */
export type CommandCreator<Args> = (
  args: Args,
  invariantContext: InvariantContext,
  robotState: RobotState,
) => CommandCreatorResult;

export type CurriedCommandCreator = (
  invariantContext: InvariantContext,
  robotState: RobotState,
) => CommandCreatorResult;

export const NOTHING_TO_DO: Readonly<CommandCreatorSuccess> = Object.freeze({ commands: [] });

export function isFailure<Success extends object>(
  result: Success | CommandCreatorFailure,
): result is CommandCreatorFailure {
  return 'errors' in result;
}

export function curryCommandCreator<Args>(creator: CommandCreator<Args>, args: Args): CurriedCommandCreator {
  return (invariantContext, robotState) => creator(args, invariantContext, robotState);
}

/** For steps that say in one Python call what several commands do. */
export function curryWithoutPython<Args>(creator: CommandCreator<Args>, args: Args): CurriedCommandCreator {
  return (invariantContext, robotState) => {
    const result = creator(args, invariantContext, robotState);
    if (!('python' in result)) return result;
    const { python: _, ...rest } = result;
    return rest;
  };
}

/** What several commands do together, said once. */
export function onlyPython(python: string): CurriedCommandCreator {
  return () => ({ commands: [], python });
}

/** Runs the creators one after another, each on the deck as the ones before leave it. The first error ends it. */
export function reduceCommandCreators(
  creators: readonly CurriedCommandCreator[],
  invariantContext: InvariantContext,
  initialRobotState: RobotState,
): CommandCreatorResult {
  const commands: StepCommand[] = [];
  const warnings: CommandCreatorWarning[] = [];
  const python: string[] = [];
  let robotState = initialRobotState;
  for (const create of creators) {
    const result = create(invariantContext, robotState);
    if (isFailure(result)) {
      if (result.errors.length > 0) return { errors: result.errors };
      continue;
    }
    const next = getNextRobotStateAndWarnings(result.commands, invariantContext, robotState);
    robotState = next.robotState;
    commands.push(...result.commands);
    warnings.push(...(result.warnings ?? []), ...next.warnings);
    if (result.python) python.push(result.python);
  }
  return { commands, warnings, ...(python.length > 0 && { python: python.join('\n') }) };
}
