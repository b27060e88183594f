/*
 * Answers what was true just before a given command: where labware stood, which nozzles a pipette
 * used, which area was last moved to. The first question about a list builds an index that holds,
 * per labware or pipette, the changes in command order; later questions search it by halving.
 * Callers first get an EarlierCommands from getCommandsBefore and hand it to the lookups. Indexes
 * and definitions are remembered by the identity of the list, so a list must not be changed once
 * it has been asked about.
 */
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getLabwareDefURI } from '#definitions/labware/uri.ts';
import { isOnLabwareLocation } from '#definitions/modules/helpers.ts';
import type {
  LabwareLocation,
  MoveToAddressableAreaCommand,
  NozzleConfiguration,
  RunLocationSequence,
  RunTimeCommand,
} from '#definitions/protocol/types.ts';

/*
 * What the commands before a command have done. A list of commands is read once, whatever number of them is
 * described: a log may have a hundred thousand.
 */

export interface LabwarePlacement {
  location?: LabwareLocation;
  locationSequence?: RunLocationSequence;
}

interface CommandIndex {
  positions: Map<string, number>;
  placements: Map<string, Changes<LabwarePlacement>>;
  /** By the id of the pipette. */
  nozzles: Map<string, Changes<NozzleConfiguration | undefined>>;
  areaMoves: Changes<MoveToAddressableAreaCommand>;
}

/** Values with the positions of the commands that set them, in order. */
type Changes<Value> = Array<{ position: number; value: Value }>;

/**
 * Weak keys let an index go together with its list. A command pushed onto a list that is already
 * indexed would not be found, while a new array is read afresh.
 */
const indexes = new WeakMap<readonly RunTimeCommand[], CommandIndex>();

function getIndex(commands: readonly RunTimeCommand[]): CommandIndex {
  let index = indexes.get(commands);
  if (index === undefined) {
    index = indexCommands(commands);
    indexes.set(commands, index);
  }
  return index;
}

function indexCommands(commands: readonly RunTimeCommand[]): CommandIndex {
  const index: CommandIndex = {
    positions: new Map(),
    placements: new Map(),
    nozzles: new Map(),
    areaMoves: [],
  };
  commands.forEach((command, position) => {
    // If an id occurs twice, the first position counts.
    if (!index.positions.has(command.id)) index.positions.set(command.id, position);
    switch (command.commandType) {
      case 'loadLabware': {
        const { params, result } = command;
        // The labware's id is in the result, so a failed load has nothing to be filed under.
        if (result == null) break;
        const placement = { location: params.location, locationSequence: result.locationSequence };
        addChange(index.placements, result.labwareId, { position, value: placement });
        break;
      }
      case 'moveLabware': {
        const { params, result } = command;
        // A move counts even without a result: the new location is then known, but its sequence is
        // undefined.
        const placement = {
          location: params.newLocation,
          locationSequence: result?.immediateDestinationLocationSequence,
        };
        addChange(index.placements, params.labwareId, { position, value: placement });
        break;
      }
      case 'configureNozzleLayout': {
        const { pipetteId = '', configurationParams } = command.params;
        // The parameters may be undefined. That is recorded as well, and hides an earlier layout
        // of the same pipette.
        addChange(index.nozzles, pipetteId, { position, value: configurationParams });
        break;
      }
      case 'moveToAddressableArea':
      case 'moveToAddressableAreaForDropTip':
        index.areaMoves.push({ position, value: command });
        break;
    }
  });
  return index;
}

function addChange<Value>(changes: Map<string, Changes<Value>>, id: string, change: Changes<Value>[0]): void {
  const known = changes.get(id);
  if (known) known.push(change);
  else changes.set(id, [change]);
}

/**
 * Finds the last change at a position below end by binary search, which relies on the changes
 * being in ascending order. With changes at 2, 5 and 9 and end 5, low stops at 1 and the change at
 * 2 is returned: a command's own change doesn't count as earlier. If nothing lies before end, low
 * is 0 and the result is undefined.
 */
function getLastBefore<Value>(changes: Changes<Value> | undefined, end: number): Value | undefined {
  if (changes === undefined) return undefined;
  let low = 0;
  let high = changes.length;
  while (low < high) {
    const middle = (low + high) >> 1;
    if (changes[middle]!.position < end) low = middle + 1;
    else high = middle;
  }
  return changes[low - 1]?.value;
}

/** The first `end` of the commands. */
export interface EarlierCommands {
  commands: readonly RunTimeCommand[];
  end: number;
}

/** A command that isn't in the list counts as its last one. */
export function getCommandsBefore(
  command: Pick<RunTimeCommand, 'id'>,
  commands: readonly RunTimeCommand[],
): EarlierCommands {
  // The end is exclusive, so for a command outside the list the last listed command is left out
  // too: with 10 commands, end is 9 and positions 0 to 8 count.
  return { commands, end: getIndex(commands).positions.get(command.id) ?? commands.length - 1 };
}

export function findCommand(commands: readonly RunTimeCommand[], commandId: string): RunTimeCommand | null {
  const position = getIndex(commands).positions.get(commandId);
  return position === undefined ? null : commands[position]!;
}

/** Empty for labware that was neither loaded by itself nor moved. */
export function getLabwareLocationBeforeCommand(
  labwareId: string,
  earlier: EarlierCommands,
): LabwarePlacement {
  const { commands, end } = earlier;
  const placement = getLastBefore(getIndex(commands).placements.get(labwareId), end) ?? {};
  const { location, locationSequence } = placement;
  if (!isOnLabwareLocation(location) || !locationSequence) return placement;
  // What it stands on may have been moved since, and took it along.
  const beneath = getLabwareLocationBeforeCommand(location.labwareId, earlier).locationSequence;
  // Keeps the first entry, the labware's own step onto what is beneath, and takes the rest from
  // where that stands now. A plate loaded on an adapter in C1 has [adapter, C1]; once the adapter
  // is moved to D2, beneath is [D2] and the result [adapter, D2]. The recursion uses the same end,
  // so the whole stack is seen at one moment.
  return beneath ? { location, locationSequence: [...locationSequence.slice(0, 1), ...beneath] } : placement;
}

export function getNozzleConfigurationBeforeCommand(
  pipetteId: string,
  { commands, end }: EarlierCommands,
): NozzleConfiguration | undefined {
  return getLastBefore(getIndex(commands).nozzles.get(pipetteId), end);
}

export function getLastMoveToAreaCommand({
  commands,
  end,
}: EarlierCommands): MoveToAddressableAreaCommand | null {
  return getLastBefore(getIndex(commands).areaMoves, end) ?? null;
}

const definitions = new WeakMap<readonly RunTimeCommand[], LabwareDefinition[]>();

/** One definition for each labware URI, those of later commands first. The same list for the same commands. */
export function getLoadedLabwareDefinitions(commands: readonly RunTimeCommand[]): LabwareDefinition[] {
  let known = definitions.get(commands);
  if (known === undefined) {
    known = collectDefinitions(commands);
    definitions.set(commands, known);
  }
  return known;
}

function collectDefinitions(commands: readonly RunTimeCommand[]): LabwareDefinition[] {
  const uris = new Set<string>();
  // The URIs are gathered from the first command on, and the order is turned round only
  // afterwards. Loading A, B and A again gives [B, A]: the second A adds nothing.
  return commands
    .map(command => {
      const added = getDefinitionsOf(command)
        .filter(definition => definition != null)
        .filter(definition => !uris.has(getLabwareDefURI(definition)));
      for (const definition of added) uris.add(getLabwareDefURI(definition));
      return added;
    })
    .reverse()
    .flat();
}

function getDefinitionsOf(command: RunTimeCommand): Array<LabwareDefinition | null | undefined> {
  switch (command.commandType) {
    case 'loadLabware':
    case 'loadLid':
    case 'loadLidStack':
      return [command.result?.definition];
    case 'zevoStacker/setStoredLabware': {
      // Without a result all three are undefined, and collectDefinitions drops them.
      const { primaryLabwareDefinition, adapterLabwareDefinition, lidLabwareDefinition } =
        command.result ?? {};
      return [primaryLabwareDefinition, adapterLabwareDefinition, lidLabwareDefinition];
    }
    default:
      return [];
  }
}
