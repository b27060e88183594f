/*
 * Reads the setup of a protocol out of its run-time commands: pipettes, labware, labware
 * definitions by URI and the deck areas in use. A load that never finished has no result, so what
 * comes from the result falls back to an empty string or is skipped, while what comes from the
 * parameters is still there. The two definition lookups differ in which duplicate they keep and in
 * whether they report gaps, so they can't stand in for each other.
 */
import { FIXED_TRASH_LOAD_NAME } from '#definitions/constants.ts';
import { getAddressableAreaFromSlotId, getModuleAddressableAreas } from '#definitions/deck/lookups.ts';
import type { DeckDefinition } from '#definitions/deck/types.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getLabwareDefURI } from '#definitions/labware/uri.ts';
import { warn } from '#definitions/log.ts';
import { isAddressableAreaLocation, isSlotLocation } from '#definitions/modules/helpers.ts';
import type {
  CommandOfType,
  LabwareLocation,
  LoadedLabware,
  LoadedPipette,
  ProtocolAnalysis,
  RunTimeCommand,
} from './types.ts';

export type LabwareDefinitionsByUri = Record<string, LabwareDefinition>;

/** The right pipette first, then the left. */
export function getPipettesFromLoadCommands(commands: readonly RunTimeCommand[]): LoadedPipette[] {
  const loads = commands.filter(command => command.commandType === 'loadPipette');
  return (['right', 'left'] as const).flatMap(mount => {
    // Only the first load on a mount counts; a mount without a load yields no entry.
    const load = loads.find(({ params }) => params.mount === mount);
    return load == null
      ? []
      : [{ id: load.result?.pipetteId ?? '', pipetteName: load.params.pipetteName, mount }];
  });
}

/** All labware but the trash. */
export function getLabwareFromLoadCommands(commands: readonly RunTimeCommand[]): LoadedLabware[] {
  // The trash test looks at the result, so an unfinished load of a trash passes it and is listed
  // with empty names.
  return commands
    .filter(command => command.commandType === 'loadLabware')
    .filter(({ result }) => result?.definition?.metadata.displayCategory !== 'trash')
    .map(({ params, result }) => ({
      id: result?.labwareId ?? '',
      loadName: result?.definition?.parameters.loadName ?? '',
      definitionUri: result?.definition == null ? '' : getLabwareDefURI(result.definition),
      location: params.location,
      displayName: params.displayName,
    }));
}

/** Where commands bring several definitions of one URI, the last one counts; a missing one is reported. */
export function getLoadedLabwareDefinitionsByUri(
  commands: readonly RunTimeCommand[],
): LabwareDefinitionsByUri {
  // Later entries overwrite earlier ones with the same key, which is how the last definition of a
  // URI comes to count.
  return Object.fromEntries(
    commands
      .flatMap(command => {
        if (isLabwareLoad(command)) {
          // A lid stack without a definition is passed over without a report, unlike the other two
          // loads.
          if (command.result?.definition == null && command.commandType !== 'loadLidStack') {
            reportMissingDefinition('load labware', command);
          }
          return [command.result?.definition];
        }
        if (command.commandType === 'zevoStacker/setStoredLabware') {
          // Only the primary labware is expected here; a missing lid or adapter is dropped quietly
          // by the filter below.
          if (command.result?.primaryLabwareDefinition == null) {
            reportMissingDefinition('set stored labware', command);
          }
          return getStoredDefinitions(command);
        }
        return [];
      })
      .filter(definition => definition != null)
      .map(definition => [getLabwareDefURI(definition), definition]),
  );
}

/** Stackers count before loads, and among loads the first definition of a URI. */
export function getAllLabwareDefinitionsByUri(commands: readonly RunTimeCommand[]): LabwareDefinitionsByUri {
  const stored = commands
    .filter(command => command.commandType === 'zevoStacker/setStoredLabware')
    .flatMap(getStoredDefinitions);
  const loaded = commands.filter(isLabwareLoad).map(({ result }) => result?.definition);

  const byUri = new Map<string, LabwareDefinition>();
  // Stored definitions overwrite each other, so the last one stays. The loop over loads then adds
  // only URIs that are still free, which keeps the first load and lets stored ones win.
  for (const definition of stored) {
    if (definition != null) byUri.set(getLabwareDefURI(definition), definition);
  }
  for (const definition of loaded) {
    if (definition == null) continue;
    const uri = getLabwareDefURI(definition);
    if (!byUri.has(uri)) byUri.set(uri, definition);
  }
  return Object.fromEntries(byUri);
}

/** The places of the deck that the protocol needs, in the order in which it first uses them. */
export function getAddressableAreasInProtocol(
  analysis: Pick<ProtocolAnalysis, 'commands' | 'labware'>,
  deck: DeckDefinition,
): string[] {
  // A set drops repeats and keeps the order of insertion, which gives the order of first use.
  const areas = new Set<string>();
  const addSlot = (slotName: string) => {
    const area = getAddressableAreaFromSlotId(slotName, deck);
    if (area != null) areas.add(area.id);
  };
  // Other locations, such as on top of another labware or off the deck, add no area.
  const addLocation = (location: LabwareLocation) => {
    if (isSlotLocation(location)) addSlot(location.slotName);
    else if (isAddressableAreaLocation(location)) areas.add(location.addressableAreaName);
  };

  for (const command of analysis.commands) {
    switch (command.commandType) {
      case 'moveLabware':
        addLocation(command.params.newLocation);
        break;
      case 'loadLabware':
      case 'loadLid':
      case 'loadLidStack': {
        const { location, loadName } = command.params;
        // A fixed trash that is loaded into a slot does not claim that slot; the check after the
        // loop deals with the one in A3.
        if (!isSlotLocation(location) || loadName !== FIXED_TRASH_LOAD_NAME) addLocation(location);
        break;
      }
      case 'loadModule': {
        const { model, location } = command.params;
        // Takes only the first area of the module, and none if its slot is already in the set, so
        // the order of the commands affects the result.
        const [area] = areas.has(location.slotName)
          ? []
          : getModuleAddressableAreas(model, location.slotName, deck);
        if (area != null) areas.add(area);
        break;
      }
      case 'moveToAddressableArea':
      case 'moveToAddressableAreaForDropTip':
        areas.add(command.params.addressableAreaName);
        break;
    }
  }

  // Looks at the labware of the analysis and not at the commands, so the two parts of the input
  // have to describe the same protocol.
  const hasFixedTrashInA3 = analysis.labware.some(
    ({ loadName, location }) =>
      loadName === FIXED_TRASH_LOAD_NAME && isSlotLocation(location) && location.slotName === 'A3',
  );
  return hasFixedTrashInA3 ? [...areas, 'movableTrashA3'] : [...areas];
}

type LabwareLoad = CommandOfType<'loadLabware' | 'loadLid' | 'loadLidStack'>;

/**
 * The list of names must match the LabwareLoad type by hand, because the compiler does not check a
 * type guard against its body.
 */
function isLabwareLoad(command: RunTimeCommand): command is LabwareLoad {
  return ['loadLabware', 'loadLid', 'loadLidStack'].includes(command.commandType);
}

/**
 * Entries may be undefined, also when the command has no result, so callers filter them out.
 */
function getStoredDefinitions({ result }: CommandOfType<'zevoStacker/setStoredLabware'>) {
  return [result?.primaryLabwareDefinition, result?.lidLabwareDefinition, result?.adapterLabwareDefinition];
}

function reportMissingDefinition(load: string, command: RunTimeCommand): void {
  warn(`could not find a labware definition in the results of ${load} command: ${JSON.stringify(command)}`);
}
