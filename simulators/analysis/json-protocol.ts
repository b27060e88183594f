/*
 * Runs the commands of a JSON protocol one after another against a fresh robot state and gathers
 * the outcome. The type guard merely tells such a protocol from other values. The run itself
 * checks the schema version, fills the state with labware definitions and liquids, and then feeds
 * the runner. A failing command ends the run and becomes the error of the outcome, while other
 * exceptions reach the caller.
 */
import { QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type {
  AnalysisError,
  CommandAnnotation,
  Liquid,
  ProtocolMetadata,
} from '#definitions/protocol/types.ts';
import { CommandFailure } from './command-failure.ts';
import { type CommandRequest, createCommandRunner, toAnalysisError } from './command-runner.ts';
import { createLabwareLibrary } from './labware-library.ts';
import type { ProtocolOutcome } from './protocol-outcome.ts';
import { createRobotState } from './robot-state.ts';

const KNOWN_SCHEMAS = [6, 7, 8];

/** A protocol as the authoring application writes it: commands without results. */
export interface JsonProtocol {
  schemaVersion: number;
  metadata: ProtocolMetadata;
  robot: { model: RobotType };
  /** By URI: definitions that the robot software may not ship. */
  labwareDefinitions?: Record<string, LabwareDefinition>;
  /** By id. */
  liquids?: Record<string, Omit<Liquid, 'id'>>;
  commands: CommandRequest[];
  commandAnnotations?: CommandAnnotation[];
}

/**
 * Looks only for an array under commands. The robot, the schema version and the commands
 * themselves are not examined.
 */
export function isJsonProtocol(value: unknown): value is JsonProtocol {
  return typeof value === 'object' && value !== null && 'commands' in value && Array.isArray(value.commands);
}

export function runJsonProtocol(
  protocol: JsonProtocol,
  labwareDefinitions: readonly LabwareDefinition[],
  time: string,
): ProtocolOutcome {
  const { schemaVersion } = protocol;
  if (!KNOWN_SCHEMAS.includes(schemaVersion)) {
    throw new Error(`Protocols of schema version ${schemaVersion} are unknown to this analysis program`);
  }
  // The guard accepts a value without a robot, although the type requires one. QM3 is assumed
  // then.
  const robotType = protocol.robot?.model ?? QM3_ROBOT_TYPE;
  const ownDefinitions = Object.values(protocol.labwareDefinitions ?? {});
  // The protocol's own definitions come last because the library keeps the last of several custom
  // ones with the same URI.
  const state = createRobotState(robotType, createLabwareLibrary([...labwareDefinitions, ...ownDefinitions]));
  // The key of each entry becomes the id by which loadLiquid finds the liquid, so the list has to
  // be ready before the first command runs.
  state.liquids = Object.entries(protocol.liquids ?? {}).map(([id, liquid]) => ({ id, ...liquid }));
  const runner = createCommandRunner(state, time);
  runner.annotations.push(...(protocol.commandAnnotations ?? []));

  let error: AnalysisError | null = null;
  for (const [index, command] of protocol.commands.entries()) {
    try {
      runner.run(command);
    } catch (failure) {
      if (!(failure instanceof CommandFailure)) throw failure;
      // Counts from one, so the command at index 0 is reported as "Command 1".
      const detail = `Command ${index + 1} (${command.commandType}): ${failure.message}`;
      error = toAnalysisError(failure.errorType, detail, time);
      // Later commands would build on the effects of the one that failed, so the first failure is
      // also the only one reported.
      break;
    }
  }
  return {
    config: { protocolType: 'json', schemaVersion },
    metadata: protocol.metadata ?? {},
    robotType,
    state,
    runner,
    runTimeParameters: [],
    error,
    result: error == null ? 'ok' : 'not-ok',
  };
}
