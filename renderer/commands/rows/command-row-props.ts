/*
 * Turns a step into what its row needs: a command with the data to describe it, or a placeholder.
 * The state tells the two shapes apart, and with 'loading' both command and data are null.
 */
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import type { CommandTextData } from '../text/command-text-data.ts';

export type CommandRowState = 'current' | 'failed' | 'future';

/** What a row shows: a command, or that it is still loading. */
export type CommandRowContent =
  | {
      state: CommandRowState;
      command: RunTimeCommand;
      commandTextData: CommandTextData;
      allRunDefs: readonly LabwareDefinition[];
    }
  | { state: 'loading'; command: null; commandTextData: null; allRunDefs: readonly LabwareDefinition[] };

const LOADING_COMMAND_ROW_PROPS: CommandRowContent = {
  command: null,
  state: 'loading',
  commandTextData: null,
  allRunDefs: [],
};

export interface CommandWithIndex {
  command: RunTimeCommand;
  /** As the user sees it. */
  index?: number;
}

export function getCommandRowProps(
  step: CommandWithIndex | null,
  state: CommandRowState,
  commandTextData: CommandTextData | null,
  allRunDefs: readonly LabwareDefinition[],
): CommandRowContent {
  // One missing part is enough for the placeholder: a known step without commandTextData still
  // counts as loading, and the given state is dropped.
  return step === null || commandTextData === null
    ? LOADING_COMMAND_ROW_PROPS
    : { state, command: step.command, commandTextData, allRunDefs };
}
