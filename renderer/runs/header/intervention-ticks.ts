import type { RunTimeCommand } from '#definitions/protocol/types.ts';

/** Manual steps that lie so close together that they share one mark. */
export interface InterventionTick {
  /** Of the first one, among the protocol's commands. */
  index: number;
  count: number;
  /** From the first to the last one; 1 for a single one. */
  range: number;
  firstCommandType: 'waitForResume' | 'moveLabware';
}

/** Above this number of commands, marks closer than 0.6 % of the bar become one. */
const COMMANDS_WITHOUT_GROUPS = 100;
const GROUP_WIDTH = 0.006;

export function groupInterventionTicks(commands: readonly RunTimeCommand[]): InterventionTick[] {
  const width = commands.length <= COMMANDS_WITHOUT_GROUPS ? 0 : commands.length * GROUP_WIDTH;
  const ticks: InterventionTick[] = [];
  commands.forEach(({ commandType, params }, index) => {
    const isManualMove = commandType === 'moveLabware' && params.strategy === 'manualMoveWithPause';
    if (commandType !== 'waitForResume' && !isManualMove) return;
    const last = ticks.at(-1);
    if (last === undefined || index - last.index > width) {
      ticks.push({ index, count: 1, range: 1, firstCommandType: commandType });
    } else {
      last.count += 1;
      last.range = index - last.index;
    }
  });
  return ticks;
}
