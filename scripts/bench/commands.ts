/*
 * Repeats the commands of one analysed protocol until there are 100,000, then times their texts
 * for the first 30, the last 30 and all of them, in that order. The three timings share one
 * command list, one set of text data and one translator, so what an earlier one warms up can help
 * a later one.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { analyzeProtocol } from '#simulators/analysis/analyze.ts';
import { getLoadedLabwareDefinitions } from '../../renderer/commands/text/command-history.ts';
import { getCommandText } from '../../renderer/commands/text/command-text.ts';
import { getCommandTextData } from '../../renderer/commands/text/command-text-data.ts';
import { sharedI18n } from '../../renderer/localization/i18n.ts';
import { createTranslate } from '../../renderer/localization/translate.ts';

const COMMANDS = 100_000;
const ROWS = 30;

/** What it costs to show the first rows of a long log, and to go to its end. */
export async function measure(): Promise<string[]> {
  const name = 'bead-cleanup.py';
  const text = readFileSync(join(import.meta.dirname, '../../simulators/protocols', name), 'utf8');
  const analysis = await analyzeProtocol([{ name, text }]);
  const commands = Array.from({ length: COMMANDS }, (_, position) => {
    const command = analysis.commands[position % analysis.commands.length]!;
    // The contents repeat but the ids do not: with 200 commands analysed, position 250 is a copy
    // of command 50 under the id command-250.
    return { ...command, id: `command-${position}` };
  });
  const commandTextData = getCommandTextData({ ...analysis, commands });
  const t = createTranslate(sharedI18n, 'en', ['protocol_command_text']);
  const describe = (start: number, end: number) => {
    const before = performance.now();
    for (const command of commands.slice(start, end)) {
      // Asked for again with the whole list for each command, even in a short range, so this cost
      // is part of each row's time.
      const allRunDefs = getLoadedLabwareDefinitions(commands);
      getCommandText({ command, commandTextData, robotType: 'RU-3 Voziredu', allRunDefs, t });
    }
    return performance.now() - before;
  };
  const first = describe(0, ROWS);
  const last = describe(COMMANDS - ROWS, COMMANDS);
  const all = describe(0, COMMANDS);
  return [
    `The first ${ROWS} of ${COMMANDS} commands described in ${first.toFixed(0)} ms, the last in ${last.toFixed(1)} ms, all in ${(all / 1000).toFixed(1)} s`,
  ];
}
