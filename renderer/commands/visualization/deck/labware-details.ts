/*
 * Collects the definition and nickname of each labware by its id, for drawing and naming it.
 * Nicknames come from the load commands; definitions come first from the analysis and then from
 * the simulated deck's entities, which overwrite entries with the same id.
 */
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getAllLabwareDefinitionsByUri } from '#definitions/protocol/load-commands.ts';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';
import { shortenName } from '#definitions/shorten-name.ts';
import type { InvariantContext } from '#renderer/step-generation/robot-state/types.ts';

export interface LabwareDetails {
  definition: LabwareDefinition;
  /** What the protocol calls it. */
  nickName: string | null;
}

export type LabwareDetailsById = Readonly<Record<string, LabwareDetails>>;

/** Also of labware in the newest format, of which the simulated deck knows only the place. */
export function getLabwareDetails(
  { commands, labware }: Pick<ProtocolAnalysis, 'commands' | 'labware'>,
  { labwareEntities }: InvariantContext,
): LabwareDetailsById {
  const definitions = getAllLabwareDefinitionsByUri(commands);
  const nickNames = new Map<string, string>();
  for (const command of commands) {
    if (command.commandType !== 'loadLabware' || !command.params.displayName) continue;
    // A load command without a result has no labware id under which to file the name. If an id is
    // loaded twice, the later name stays.
    if (command.result) nickNames.set(command.result.labwareId, shortenName(command.params.displayName));
  }
  const details: Record<string, LabwareDetails> = {};
  for (const { id, definitionUri } of labware) {
    const definition = definitions[definitionUri];
    // Labware whose definition isn't found is left out, so callers must expect missing entries.
    if (definition) details[id] = { definition, nickName: nickNames.get(id) ?? null };
  }
  // This has to run after the loop above for the entities to win.
  for (const { id, def } of Object.values(labwareEntities)) {
    details[id] = { definition: def, nickName: nickNames.get(id) ?? null };
  }
  return details;
}

/**
 * The nickname was shortened when it was collected, so only the definition's name is shortened
 * here.
 */
export function getLabwareName({ definition, nickName }: LabwareDetails): string {
  return nickName ?? shortenName(definition.metadata.displayName);
}
