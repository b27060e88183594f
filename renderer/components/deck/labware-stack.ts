/*
 * Follows a labware down through whatever it stands on, to a module, a slot or a place off the
 * deck. getLabwareStack walks from labware to labware and collects definitions;
 * getLabwareStackLocation takes the location of the lowest one and turns it into a slot, with the
 * module if there is one. Failures come back as the string 'error' and not as exceptions, so
 * callers must test for strings before they use the result.
 */
import { getAddressableAreaFromSlotId } from '#definitions/deck/lookups.ts';
import type { DeckDefinition } from '#definitions/deck/types.ts';
import type { LabwareStack } from '#definitions/geometry/labware-stacks.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getLabwareDefURI } from '#definitions/labware/uri.ts';
import {
  getModuleDefinition,
  isAddressableAreaLocation,
  isModuleLocation,
  isNonDeckLocation,
  isOnLabwareLocation,
  isSlotLocation,
} from '#definitions/modules/helpers.ts';
import { getModuleSlot } from '#definitions/protocol/starting-stacks.ts';
import type { LabwareLocation, LoadedLabware, LoadedModule } from '#definitions/protocol/types.ts';

export interface PlacedLabware {
  definition: LabwareDefinition;
  /**
   * What this labware stands on directly, which may be another labware.
   */
  location: LabwareLocation;
}

export interface LabwareStackRequest {
  /**
   * Given by the caller and not looked up, so the top labware needn't be among the loaded ones.
   */
  topLabwareDef: LabwareDefinition;
  topLabwareLocation: LabwareLocation;
  otherLoadedLabware: readonly LoadedLabware[];
  otherLabwareDefinitions: readonly LabwareDefinition[];
}

/** The labware and all that it stands on, top first. */
export function getLabwareStack({
  topLabwareDef,
  topLabwareLocation,
  otherLoadedLabware,
  otherLabwareDefinitions,
}: LabwareStackRequest): PlacedLabware[] | 'error' {
  const stack: PlacedLabware[] = [{ definition: topLabwareDef, location: topLabwareLocation }];
  let location = topLabwareLocation;
  // Each pass looks up the labware beneath and goes on from its location. With three others the
  // passes that start at 1, 2 and 3 entries may add one; at 4 entries a further step would have to
  // repeat a labware.
  while (isOnLabwareLocation(location)) {
    const { labwareId } = location;
    const labware = otherLoadedLabware.find(({ id }) => id === labwareId);
    const definition = otherLabwareDefinitions.find(
      candidate => getLabwareDefURI(candidate) === labware?.definitionUri,
    );
    // Labware that stands on itself is corrupt data, and would go on for ever.
    if (!labware || !definition || stack.length > otherLoadedLabware.length) {
      console.warn(`Expected to find details for labware ID ${labwareId} but could not.`);
      return 'error';
    }
    location = labware.location;
    stack.push({ definition, location });
  }
  return stack;
}

export interface LabwareStackLocationRequest
  extends Pick<LabwareStackRequest, 'otherLoadedLabware' | 'otherLabwareDefinitions'> {
  deckDef: DeckDefinition;
  targetLabwareDef: LabwareDefinition;
  targetLabwareLocation: LabwareLocation;
  loadedModules: readonly LoadedModule[];
}

/** Where on the deck the labware stands, whatever is beneath it. */
export function getLabwareStackLocation({
  deckDef,
  targetLabwareDef,
  targetLabwareLocation,
  loadedModules,
  ...others
}: LabwareStackLocationRequest): LabwareStack | 'offDeck' | 'error' {
  const stack = getLabwareStack({
    topLabwareDef: targetLabwareDef,
    topLabwareLocation: targetLabwareLocation,
    ...others,
  });
  // The last entry is the lowest, and its location is no longer a labware. The stack holds at
  // least the target, so the test for undefined is there for the type of at().
  const base = stack === 'error' ? undefined : stack.at(-1)?.location;
  if (stack === 'error' || base === undefined) return 'error';
  if (isNonDeckLocation(base)) return 'offDeck';

  const common = {
    deckDefinition: deckDef,
    labwareDefinitionsTopToBottom: stack.map(({ definition }) => definition),
  };
  if (isModuleLocation(base)) {
    const module = loadedModules.find(({ id }) => id === base.moduleId);
    // Stays undefined if the module isn't loaded or its slot isn't in this deck, and both end as
    // 'error' without a warning.
    const area = module && getAddressableAreaFromSlotId(getModuleSlot(module), deckDef);
    if (!area) return 'error';
    return { ...common, slotId: area.id, moduleDefinition: getModuleDefinition(module.model) };
  }
  // Slot and area names are passed on as they stand, without a look into the deck definition,
  // unlike the slot of a module.
  if (isSlotLocation(base)) return { ...common, slotId: base.slotName, moduleDefinition: null };
  if (isAddressableAreaLocation(base)) {
    return { ...common, slotId: base.addressableAreaName, moduleDefinition: null };
  }
  return 'error';
}
