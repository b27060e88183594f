/*
 * Works out from an analysis which labware and modules stand at each location when the protocol
 * starts, as stacks listed top first under a location name. Load commands are walked backwards to
 * place stacks, stacker commands then add stored labware, and modules that no stack shows get an
 * entry last. These passes share one map, and their order matters because the later ones check
 * which locations and modules it already holds.
 */
import {
  QM2_THERMOCYCLER_DISPLAY_SLOT,
  QM2_THERMOCYCLER_SLOT,
  THERMOCYCLER_MODULE_TYPE,
  THERMOCYCLER_ZEVO_SLOT,
  VACUUM_MODULE_TYPE,
  ZEVO_STACKER_MODULE_TYPE,
} from '#definitions/constants.ts';
import { VACUUM_DOCK_AREA } from '#definitions/deck/constants.ts';
import {
  getSlotDisplayNameForArea,
  getSlotNameFromCutoutId,
  getVirtualSlotForArea,
} from '#definitions/deck/lookups.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getLabwareDefURI } from '#definitions/labware/uri.ts';
import { getModuleType, getStackerLocationName } from '#definitions/modules/helpers.ts';
import { getAllLabwareDefinitionsByUri, type LabwareDefinitionsByUri } from './load-commands.ts';
import {
  isModuleItem,
  isSubStack,
  type LabwareStackItem,
  type ModuleStackItem,
  OFF_DECK,
  type Stack,
  type StacksByLocation,
} from './stacks.ts';
import type {
  CommandOfType,
  LoadedLabware,
  LoadedModule,
  RunLocationSequence,
  RunTimeCommand,
  StoredLabwareItem,
} from './types.ts';

/** How the deck stands when the protocol starts. */
export function getLabwareStacksByLocation(
  commands: readonly RunTimeCommand[],
  loadedLabware: readonly LoadedLabware[],
  loadedModules: readonly LoadedModule[],
): StacksByLocation {
  const loaded = collectLoaded(commands, loadedLabware, loadedModules);
  const stacks = new Map<string, Stack[]>();
  // Everything off the deck goes into one single stack under this key: with [A] present, adding
  // [B, C] gives [[A, B, C]].
  const addOffDeck = (items: Stack) =>
    stacks.set(OFF_DECK, [[...(stacks.get(OFF_DECK)?.[0] ?? []), ...items]]);

  // Backwards, since labware is loaded after what it stands on: a whole stack comes before its lower parts.
  for (const command of commands.toReversed()) {
    if (command.commandType !== 'loadLabware' && command.commandType !== 'loadLidStack') continue;
    const { params, result } = command;
    // Without a result the load did not finish, so there is no id or location sequence to place.
    if (result == null || params.location === 'systemLocation') continue;
    if (params.location === OFF_DECK) {
      addOffDeck(
        command.commandType === 'loadLabware' ? [toLabwareItem(command, loaded)] : toLidItems(command),
      );
      continue;
    }
    const placed =
      command.commandType === 'loadLabware'
        ? placeLabware(command, loaded)
        : placeLidStack(command, loaded, location => stacks.has(location));
    if (placed == null) continue;
    const present = stacks.get(placed.location) ?? [];
    // One location can hold several stacks, but a stack already covered by one found there is
    // dropped: after [plate, adapter], the adapter's own load command adds nothing.
    if (!present.some(stack => isSubStack(placed.stack, stack))) {
      stacks.set(placed.location, [...present, placed.stack]);
    }
  }

  for (const command of commands) {
    if (command.commandType === 'zevoStacker/setStoredLabware' && command.result != null) {
      // The command names its stacker only by id; the slot comes from the loaded modules, and an
      // unknown id is skipped.
      const stacker = loadedModules.find(({ id }) => id === command.params.moduleId);
      if (stacker == null) continue;
      const { primaryLabwareDefinition, lidLabwareDefinition, storedLabware = [] } = command.result;
      const items = storedLabware.map(item =>
        toStoredItem(item, primaryLabwareDefinition, lidLabwareDefinition),
      );
      const location = getStackerLocationName(stacker.location.slotName);
      // Stored labware comes bottom first, so it is reversed and the stacker goes last, as the
      // base. If the location is already taken, for instance by an earlier command for the same
      // stacker, the items are listed off deck instead.
      if (stacks.has(location)) addOffDeck(items);
      else stacks.set(location, [[...items.toReversed(), toModuleItem(stacker)]]);
    }
    if (command.commandType === 'zevoStacker/fill' && command.result != null) {
      const { primaryLabwareURI, lidLabwareURI, addedLabware = [] } = command.result;
      // A fill result carries only URIs, whereas setStoredLabware brings the definitions along, so
      // they are looked up here. The added labware is not in the stacker at the start and counts
      // as off deck.
      const primary = loaded.definitions[primaryLabwareURI];
      const lid = loaded.definitions[lidLabwareURI ?? ''];
      addOffDeck(addedLabware.map(item => toStoredItem(item, primary, lid)));
    }
  }

  // Must run after both passes, since each of them can put modules into stacks. Flattening by two
  // levels goes from locations through stacks to single items.
  const stackedModules = new Set(
    [...stacks.values()]
      .flat(2)
      .filter(isModuleItem)
      .map(({ moduleId }) => moduleId),
  );
  for (const module of loadedModules) {
    // Also reached by modules that placeLabware leaves out of a stack, such as a vacuum module
    // whose labware stands on the dock.
    if (!stackedModules.has(module.id)) stacks.set(getBareModuleLocation(module), [[toModuleItem(module)]]);
  }
  // In a plain object, keys like "7" are listed first in ascending order, whatever the order of
  // insertion, so callers cannot read load order from it.
  return Object.fromEntries(stacks);
}

interface Lid {
  lidId: string;
  lidDisplayName: string;
}

/**
 * Lookup tables built once per call. Definitions are keyed by URI, labware and modules by their
 * own id, and the same lid records both by lid id and by the labware they cover.
 */
interface Loaded {
  definitions: LabwareDefinitionsByUri;
  labware: Map<string, LoadedLabware>;
  modules: Map<string, LoadedModule>;
  lids: Map<string, Lid>;
  lidByLabwareId: Map<string, Lid>;
}

/**
 * One stack, top first, with the key under which it belongs in the result.
 */
interface PlacedStack {
  location: string;
  stack: Stack;
}

function collectLoaded(
  commands: readonly RunTimeCommand[],
  labware: readonly LoadedLabware[],
  modules: readonly LoadedModule[],
): Loaded {
  // Lids whose load has no result drop out through the empty array. If two lids name the same
  // labware, the later one wins in lidByLabwareId.
  const lids = commands
    .filter(command => command.commandType === 'loadLid')
    .flatMap(({ params, result }) =>
      result == null
        ? []
        : [
            {
              labwareId: params.location.labwareId,
              lid: { lidId: result.labwareId, lidDisplayName: result.definition?.metadata.displayName ?? '' },
            },
          ],
    );
  return {
    definitions: getAllLabwareDefinitionsByUri(commands),
    labware: new Map(labware.map(item => [item.id, item])),
    modules: new Map(modules.map(module => [module.id, module])),
    lids: new Map(lids.map(({ lid }) => [lid.lidId, lid])),
    lidByLabwareId: new Map(lids.map(({ labwareId, lid }) => [labwareId, lid])),
  };
}

/**
 * Builds the stack from the location sequence, which runs nearest first: a plate with the sequence
 * adapter, module, area, cutout becomes [plate, adapter, module]. Returns null when the sequence
 * is absent or names no slot.
 */
function placeLabware(command: CommandOfType<'loadLabware'>, loaded: Loaded): PlacedStack | null {
  const sequence = command.result?.locationSequence;
  const location = sequence == null ? null : getLocationName(sequence);
  if (sequence == null || location == null) return null;

  const isOnVacuumDock = sequence.some(
    item => item.kind === 'onAddressableArea' && item.addressableAreaName === VACUUM_DOCK_AREA,
  );
  const modules = sequence.flatMap(item =>
    item.kind === 'onModule' ? (loaded.modules.get(item.moduleId) ?? []) : [],
  );
  // A stacker does not appear beneath labware placed on it, nor does the vacuum module when the
  // labware is on its dock.
  const shownModules = modules.filter(({ model }) => {
    const type = getModuleType(model);
    return type !== ZEVO_STACKER_MODULE_TYPE && !(type === VACUUM_MODULE_TYPE && isOnVacuumDock);
  });
  const thermocycler = modules.find(({ model }) => getModuleType(model) === THERMOCYCLER_MODULE_TYPE);
  // A thermocycler overrides the slot found from the sequence, so its labware goes under a fixed
  // location name for that module.
  return {
    location: thermocycler == null ? location : getThermocyclerLocation(thermocycler),
    stack: [
      toLabwareItem(command, loaded),
      ...getLabwareBeneath(sequence, loaded),
      ...shownModules.map(toModuleItem),
    ],
  };
}

/** A lid stack is only shown where nothing else stands. */
function placeLidStack(
  command: CommandOfType<'loadLidStack'>,
  loaded: Loaded,
  isTaken: (location: string) => boolean,
): PlacedStack | null {
  const sequence = command.result?.stackLocationSequence;
  // Without a lid definition, or with no cutout fixture in the sequence, the stack is not shown.
  if (command.result?.definition == null || !sequence?.some(({ kind }) => kind === 'onCutoutFixture'))
    return null;
  const location = getLocationName(sequence);
  if (location == null || isTaken(location)) return null;
  // Lid ids a, b, c come bottom first and end up as c, b, a, followed by the labware beneath.
  // Reversing in place only touches the new array that toLidItems returns.
  return { location, stack: [...toLidItems(command).reverse(), ...getLabwareBeneath(sequence, loaded)] };
}

/** Areas of the older deck belong to no virtual slot: there the cutout names the slot. */
function getLocationName(sequence: RunLocationSequence): string | null {
  const area = sequence.find(item => item.kind === 'onAddressableArea')?.addressableAreaName;
  if (area != null && getVirtualSlotForArea(area) != null) return getSlotDisplayNameForArea(area);
  const cutout = sequence.find(item => item.kind === 'onCutoutFixture')?.cutoutId;
  return cutout == null ? null : getSlotNameFromCutoutId(cutout);
}

/**
 * Keeps the order of the sequence, so the result is already top first. Labware missing from the
 * loaded list is skipped, and the lid is found through the id that the sequence item gives.
 */
function getLabwareBeneath(sequence: RunLocationSequence, loaded: Loaded): LabwareStackItem[] {
  return sequence.flatMap(item => {
    const labware = item.kind === 'onLabware' ? loaded.labware.get(item.labwareId) : undefined;
    if (item.kind !== 'onLabware' || labware == null) return [];
    const { id: labwareId, definitionUri, displayName } = labware;
    return {
      labwareId,
      definitionUri,
      ...nameLabware(displayName, loaded.definitions[definitionUri]),
      ...loaded.lids.get(item.lidId ?? ''),
    };
  });
}

/**
 * The command does not mention a lid, so it is found by the labware it covers, even if its loadLid
 * comes later.
 */
function toLabwareItem({ params, result }: CommandOfType<'loadLabware'>, loaded: Loaded): LabwareStackItem {
  const labwareId = result?.labwareId ?? '';
  return {
    labwareId,
    definitionUri: getUri(result?.definition),
    ...nameLabware(params.displayName, result?.definition),
    ...loaded.lidByLabwareId.get(labwareId),
  };
}

function nameLabware(
  ownName: string | null | undefined,
  definition: LabwareDefinition | null | undefined,
): Pick<LabwareStackItem, 'displayName' | 'definitionName'> {
  const definitionName = definition?.metadata.displayName ?? '';
  // The definition's name is added only when it differs: "Samples" on a "Plate" keeps both names,
  // while a labware without its own name just shows "Plate".
  const isRenamed = ownName != null && definitionName !== '' && ownName !== definitionName;
  return { displayName: ownName ?? definitionName, ...(isRenamed && { definitionName }) };
}

/** Bottom first. */
function toLidItems({ result }: CommandOfType<'loadLidStack'>): LabwareStackItem[] {
  return (result?.labwareIds ?? []).map(labwareId => ({
    labwareId,
    definitionUri: getUri(result?.definition),
    displayName: result?.definition?.metadata.displayName ?? '',
  }));
}

/**
 * The adapter id of a stored item is not carried over, and the lid fields are present only when
 * there is a lid id.
 */
function toStoredItem(
  { primaryLabwareId, lidLabwareId }: StoredLabwareItem,
  definition: LabwareDefinition | undefined,
  lidDefinition: LabwareDefinition | null | undefined,
): LabwareStackItem {
  return {
    labwareId: primaryLabwareId,
    definitionUri: getUri(definition),
    displayName: definition?.metadata.displayName ?? '',
    ...(lidLabwareId != null && {
      lidId: lidLabwareId,
      lidDisplayName: lidDefinition?.metadata.displayName ?? '',
    }),
  };
}

function toModuleItem(module: LoadedModule): ModuleStackItem {
  return { moduleId: module.id, moduleModel: module.model, moduleSlotName: getModuleSlot(module) };
}

/** The slot by the name that the deck gives it. */
export function getModuleSlot({ location: { slotName } }: LoadedModule): string {
  return slotName === QM2_THERMOCYCLER_SLOT ? '7' : slotName;
}

function getThermocyclerLocation(thermocycler: LoadedModule): string {
  // Compares with "7" because getModuleSlot has already translated the special slot name.
  return getModuleSlot(thermocycler) === '7' ? QM2_THERMOCYCLER_DISPLAY_SLOT : THERMOCYCLER_ZEVO_SLOT;
}

/**
 * Stackers must get the same key here as in the setStoredLabware pass, so both use
 * getStackerLocationName.
 */
function getBareModuleLocation(module: LoadedModule): string {
  return getModuleType(module.model) === ZEVO_STACKER_MODULE_TYPE
    ? getStackerLocationName(module.location.slotName)
    : getModuleSlot(module);
}

function getUri(definition: LabwareDefinition | null | undefined): string {
  return definition == null ? '' : getLabwareDefURI(definition);
}
