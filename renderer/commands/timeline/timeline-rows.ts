/*
 * Turns the commands of an analysis into the rows of a timeline: groups, single steps and what is
 * to be said about errors. Commands that users don't see are dropped first, then the groups are
 * taken over or, without them, each step becomes a row of its own. A map from step id to row index
 * is made along the way, and it also finds the row at which the errors belong.
 */
import type { CommandGroup, GroupedCommand } from '#core/helpers/grouped-commands.ts';
import type { AnalysisError, RunTimeCommand } from '#definitions/protocol/types.ts';

export type AnnotatedStepsRow =
  | {
      type: 'group';
      annotationType: string;
      annotationDescription: string;
      commands: readonly RunTimeCommand[];
      /** Only where the analysis has stopped. */
      trailingErrors: readonly AnalysisError[];
    }
  | { type: 'command'; command: RunTimeCommand }
  | { type: 'errors'; errors: readonly AnalysisError[] }
  | { type: 'errors_past_steps_message' };

export interface TimelineRows {
  /** What users see as steps, in order. */
  steps: readonly RunTimeCommand[];
  rows: readonly AnnotatedStepsRow[];
  /** The row that holds a step. */
  rowIndexByCommandId: ReadonlyMap<string, number>;
}

/** Loading labware and homing are no steps to those who follow a protocol. */
export function isUserVisibleCommand({ commandType }: RunTimeCommand): boolean {
  // The match is on any part of the type, so reloadLabware is hidden as well as loadLabware.
  return !commandType.includes('load') && commandType !== 'home';
}

/** Nothing in the rows depends on the current step, so that playing doesn't make them anew. */
export function getTimelineRows(
  commands: readonly RunTimeCommand[],
  errors: readonly AnalysisError[],
  groupedCommands: readonly GroupedCommand[] | null,
): TimelineRows {
  const steps = commands.filter(isUserVisibleCommand);
  // toRow gives null for an item without a visible step, and flatMap drops it by way of the empty
  // array.
  const groupedRows = (groupedCommands ?? []).flatMap(item => toRow(item) ?? []);
  const rows: AnnotatedStepsRow[] =
    groupedRows.length > 0 ? groupedRows : steps.map(command => ({ type: 'command', command }));

  // All steps of a group point to the same row. The map is filled before the rows for errors are
  // added, and since those go to the end, the indexes stay right.
  const rowIndexByCommandId = new Map<string, number>();
  rows.forEach((row, index) => {
    if (row.type === 'command') rowIndexByCommandId.set(row.command.id, index);
    if (row.type === 'group') for (const { id } of row.commands) rowIndexByCommandId.set(id, index);
  });

  if (errors.length > 0) {
    // The analysis stopped after the last visible step, so its row decides where the errors go.
    // Without a step the index becomes -1, which finds no row, and the errors get a row of their
    // own.
    const lastRow = rows[rowIndexByCommandId.get(steps.at(-1)?.id ?? '') ?? -1];
    if (lastRow?.type === 'group') {
      // This changes the row in place. The row was made by toRow in this same call, so the grouped
      // commands passed in stay as they were.
      lastRow.trailingErrors = errors;
      rows.push({ type: 'errors_past_steps_message' });
    } else {
      rows.push({ type: 'errors', errors });
    }
  }
  return { steps, rows, rowIndexByCommandId };
}

function toRow(item: GroupedCommand): AnnotatedStepsRow | null {
  if (!isGroup(item)) {
    return isUserVisibleCommand(item.command) ? { type: 'command', command: item.command } : null;
  }
  // A group can lose some of its commands here and still stay; it goes only when none is left.
  const commands = item.subCommands.map(({ command }) => command).filter(isUserVisibleCommand);
  if (commands.length === 0) return null;
  return {
    type: 'group',
    annotationType: item.annotation?.name ?? '',
    annotationDescription: item.annotation?.description ?? '',
    commands,
    trailingErrors: [],
  };
}

function isGroup(item: GroupedCommand): item is CommandGroup {
  // The two kinds of item have no common tag, so the presence of the key tells them apart,
  // whatever its value.
  return 'annotationId' in item;
}
