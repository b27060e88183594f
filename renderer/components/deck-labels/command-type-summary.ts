import type { CommandType } from '#definitions/protocol/types.ts';
import { command_type_summary } from '#renderer/localization/en/command_type_summary.ts';
import type { Translate } from '#renderer/localization/keys.ts';
import { translate } from '#renderer/localization/translate.ts';

const SUMMARIES: Readonly<Record<CommandType | 'unknown', string>> = command_type_summary;

/** One or two words for what a command does, short enough for a label on the deck. */
export function getCommandTypeSummary(commandType: string, t: Translate<never> = translate): string {
  const key = Object.hasOwn(SUMMARIES, commandType) ? commandType : 'unknown';
  return t(`command_type_summary:${key as keyof typeof command_type_summary}`);
}
