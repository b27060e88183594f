import type { RobotType } from '#definitions/constants.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type {
  AnalysisError,
  AnalysisResult,
  ProtocolConfig,
  ProtocolMetadata,
  RunTimeParameter,
} from '#definitions/protocol/types.ts';
import type { CommandRunner } from './command-runner.ts';
import type { RobotState } from './robot-state.ts';

export interface ProtocolFile {
  name: string;
  text: string;
}

export interface AnalysisOptions {
  /** Labware that the robot software does not ship. */
  labwareDefinitions?: LabwareDefinition[];
  /** By variable name. */
  parameterValues?: Record<string, number | boolean | string>;
  /** Chosen CSV files, by variable name. */
  parameterFiles?: Record<string, { id?: string; name: string; text: string }>;
  /** When the analysis is made: ISO 8601 time. */
  time?: string;
}

/** What became of a protocol, whatever language it is written in. */
export interface ProtocolOutcome {
  config: ProtocolConfig;
  metadata: ProtocolMetadata;
  /** Unknown while the protocol has not said it. */
  robotType?: RobotType;
  state: RobotState;
  runner: CommandRunner;
  runTimeParameters: RunTimeParameter[];
  error: AnalysisError | null;
  result: AnalysisResult;
}
