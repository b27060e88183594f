import { useMemo } from 'react';
import type { DocumentedAction } from '#core/data/documentation-state.ts';
import { useNotifyCurrentMaintenanceRun, useNotifyRunQuery } from '#core/data/notified-queries.ts';
import { useCurrentRunId, useLoadedLabwareDefinitionsByUri } from '#core/data/run-status-hooks.ts';
import { useMostRecentRunAnalysis } from '#core/runs/run-protocol.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import { getLoadedLabwareDefinitions } from '#renderer/commands/text/command-history.ts';
import type { CommandTextData } from '#renderer/commands/text/command-text-data.ts';

/** What a run has loaded; robots leave out what is empty. */
type LoadedByRun = Partial<Omit<CommandTextData, 'commands'>>;

interface DocumentedCommands {
  /** At the positions of their actions; null for an action that is no command. */
  commands: Array<RunTimeCommand | null>;
  commandTextData: CommandTextData;
  allRunDefs: readonly LabwareDefinition[];
}

/** The commands among the actions, with what the robot's present run has loaded, so that they can name it. */
export function useDocumentedCommands(actions: readonly DocumentedAction[]): DocumentedCommands {
  const maintenanceRun = useNotifyCurrentMaintenanceRun().data?.data;
  const runId = useCurrentRunId();
  const run = useNotifyRunQuery(runId).data?.data;
  const analysisCommands = useMostRecentRunAnalysis(runId)?.commands;
  const runDefinitions = useLoadedLabwareDefinitionsByUri(runId);

  return useMemo(() => {
    const commands = actions.map(toCommand);
    const documented = commands.filter(command => command !== null);
    const commandTextData = buildDocumentedCommandTextData(maintenanceRun, run, analysisCommands, documented);
    const definitions = maintenanceRun ? [] : Object.values(runDefinitions ?? {});
    const allRunDefs =
      definitions.length > 0 ? definitions : getLoadedLabwareDefinitions(analysisCommands ?? documented);
    return { commands, commandTextData, allRunDefs };
  }, [actions, maintenanceRun, run, analysisCommands, runDefinitions]);
}

/** Commands that are still to be sent have no id yet. */
function toCommand(action: DocumentedAction, position: number): RunTimeCommand | null {
  return typeof action === 'object' && 'commandType' in action
    ? ({ id: `documented-${position}`, ...action } as RunTimeCommand)
    : null;
}

function buildDocumentedCommandTextData(
  maintenanceRun: LoadedByRun | undefined,
  run: LoadedByRun | undefined,
  analysisCommands: readonly RunTimeCommand[] = [],
  documented: readonly RunTimeCommand[],
): CommandTextData {
  const { pipettes = [], labware = [], modules = [], liquids = [] } = maintenanceRun ?? run ?? {};
  const commands = run && !maintenanceRun ? [...analysisCommands, ...documented] : documented;
  return { commands, pipettes, labware, modules, liquids };
}
