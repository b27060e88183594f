/*
 * Stretches one analysed protocol to 100,000 commands and times what showing its deck needs: the
 * list of rows, the labware details and the deck at three positions. The positions are asked of
 * the same playback in a fixed order, first nearly the end, then one command on, then back to the
 * middle, so each timing can depend on what the calls before it left behind.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { analyzeProtocol } from '#simulators/analysis/analyze.ts';
import { getTimelineRows } from '../../renderer/commands/timeline/timeline-rows.ts';
import { getLabwareDetails } from '../../renderer/commands/visualization/deck/labware-details.ts';
import { getInvariantContextFromAnalysis } from '../../renderer/step-generation/playback/analysis-context.ts';
import { createPlayback } from '../../renderer/step-generation/playback/playback.ts';

const COMMANDS = 100_000;

/** What it costs to see the deck at any step of a long protocol. */
export async function measure(): Promise<string[]> {
  const name = 'bead-cleanup.py';
  const text = readFileSync(join(import.meta.dirname, '../../simulators/protocols', name), 'utf8');
  const analysis = await analyzeProtocol([{ name, text }]);
  // The loads come once, the steps again and again.
  const loads = analysis.commands.filter(({ commandType }) => commandType.startsWith('load'));
  const steps = analysis.commands.filter(({ commandType }) => !commandType.startsWith('load'));
  const commands = Array.from({ length: COMMANDS }, (_, position) => {
    // With 10 loads, positions 0 to 9 take them and position 10 takes the first other step; after
    // the last step they start over.
    const command = loads[position] ?? steps[(position - loads.length) % steps.length]!;
    return { ...command, id: `command-${position}` };
  });
  const time = (act: () => unknown) => {
    const before = performance.now();
    act();
    return performance.now() - before;
  };
  const rows = time(() => getTimelineRows(commands, [], null));
  const context = getInvariantContextFromAnalysis({ ...analysis, commands }, analysis.config, new Date());
  // Made outside the timed calls, so its own cost shows in none of the figures.
  const playback = createPlayback(commands, context);
  const details = time(() => getLabwareDetails({ ...analysis, commands }, context));
  const all = time(() => playback.getFrame(COMMANDS - 2));
  const step = time(() => playback.getFrame(COMMANDS - 1));
  const back = time(() => playback.getFrame(COMMANDS / 2 - 2));
  return [
    `Deck after ${COMMANDS} commands: ${(all / 1000).toFixed(1)} s from the start, a step on ${step.toFixed(2)} ms, a jump back ${back.toFixed(1)} ms`,
    `Their list of steps made in ${rows.toFixed(0)} ms, the names of their labware in ${details.toFixed(0)} ms`,
  ];
}
