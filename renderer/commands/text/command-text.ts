import {
  getGenericCommandText,
  getMessageCommandText,
  getShakeCommandText,
  getSignalCommandText,
  getTemperatureCommandText,
} from './basic-texts.ts';
import type { CommandTextBuilderInput } from './command-text-data.ts';
import { getGantryCommandText } from './gantry-texts.ts';
import { getLoadCommandText, getMoveLabwareCommandText } from './load-texts.ts';
import {
  getAbsorbanceReaderCommandText,
  getIdentifyModuleCommandText,
  getVacuumModuleCommandText,
} from './module-texts.ts';
import { getLiquidProbeCommandText, getPipettingCommandText } from './pipetting-texts.ts';
import { getProfileText, type ProfileText } from './profile-texts.ts';
import {
  getCalibrationCommandText,
  getCaptureImageCommandText,
  getRobotCommandText,
  getUnsafeCommandText,
} from './robot-texts.ts';
import { getStackerCommandText } from './stacker-texts.ts';

/** A text, or for a profile its heading and the texts of its steps. */
export type CommandTextResult = { kind: 'generic'; commandText: string } | ProfileText;

/** Each gives a text for the commands of its family, and nothing for any other. */
const BUILDERS: Array<(input: CommandTextBuilderInput) => string | undefined> = [
  getPipettingCommandText,
  getGantryCommandText,
  getMoveLabwareCommandText,
  getLoadCommandText,
  getMessageCommandText,
  getGenericCommandText,
  getTemperatureCommandText,
  getShakeCommandText,
  getLiquidProbeCommandText,
  getStackerCommandText,
  getAbsorbanceReaderCommandText,
  getVacuumModuleCommandText,
  getSignalCommandText,
  getCaptureImageCommandText,
  getIdentifyModuleCommandText,
  getRobotCommandText,
  getCalibrationCommandText,
  getUnsafeCommandText,
];

/** Robots may know commands that are newer than this application: these are named by their type. */
export function getCommandText(input: CommandTextBuilderInput): CommandTextResult {
  const profile = getProfileText(input);
  if (profile !== undefined) return profile;
  for (const build of BUILDERS) {
    const commandText = build(input);
    if (commandText !== undefined) return { kind: 'generic', commandText };
  }
  return { kind: 'generic', commandText: input.command.commandType };
}
