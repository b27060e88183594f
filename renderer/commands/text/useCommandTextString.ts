import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { type CommandTextResult, getCommandText } from './command-text.ts';
import type { CommandTextInput } from './command-text-data.ts';

/** What a command does, in the user's language. Empty without a command. */
export function useCommandTextString({
  command,
  commandTextData,
  robotType,
  allRunDefs,
}: CommandTextInput): CommandTextResult {
  const { t } = useTranslation('protocol_command_text');
  return command === null
    ? { kind: 'generic', commandText: '' }
    : getCommandText({ command, commandTextData, robotType, allRunDefs, t });
}
