import type { RobotRun } from '#contract/robot-api/runs.ts';
import type { RobotType } from '#definitions/constants.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type {
  Liquid,
  LoadedLabware,
  LoadedModule,
  LoadedPipette,
  ProtocolAnalysis,
  RunTimeCommand,
} from '#definitions/protocol/types.ts';
import type { Translate } from '#renderer/localization/keys.ts';

/** What a protocol or a run says beside a command, so that its text can name things. */
export interface CommandTextData {
  /** In order. Keep the list the same object while it has the same content: what is found in it is remembered. */
  commands: readonly RunTimeCommand[];
  pipettes: readonly LoadedPipette[];
  labware: readonly LoadedLabware[];
  modules: readonly LoadedModule[];
  liquids: readonly Liquid[];
}

/** A run's own record holds no commands, so they are handed in. */
export function getCommandTextData(
  source: ProtocolAnalysis | RobotRun,
  commands: readonly RunTimeCommand[] = [],
): CommandTextData {
  const { pipettes, labware, modules, liquids = [] } = source;
  return { commands: 'commands' in source ? source.commands : commands, pipettes, labware, modules, liquids };
}

export interface CommandTextInput {
  command: RunTimeCommand | null;
  /** Without it the text says less. */
  commandTextData: CommandTextData | null;
  robotType: RobotType;
  /** The definitions of all labware that may be named: `getLoadedLabwareDefinitions` finds them. */
  allRunDefs: readonly LabwareDefinition[];
}

export type TranslateCommand = Translate<'protocol_command_text'>;

export interface CommandTextBuilderInput extends CommandTextInput {
  command: RunTimeCommand;
  t: TranslateCommand;
}
