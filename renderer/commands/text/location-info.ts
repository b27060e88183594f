/*
 * Reduces a labware's location to a slot name with an optional module and adapter, from which the
 * texts are made. getAnyLocationInfo takes a plain location, which is followed downwards through
 * loaded labware and modules, or a location sequence, whose items are folded into one result.
 * Plain locations give null when an id is unknown, while sequences keep whatever the other items
 * told. Both log an error for an unknown module. A stacker's model is reported only for labware in
 * its hopper.
 */
import type { ModuleModel } from '#definitions/constants.ts';
import { MOVABLE_TRASH_AREAS, WASTE_CHUTE_AREAS } from '#definitions/deck/constants.ts';
import { getModuleModelForFixtureId, getSlotNameForLocationName } from '#definitions/deck/lookups.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { logError } from '#definitions/log.ts';
import {
  isAddressableAreaLocation,
  isModuleLocation,
  isNonDeckLocation,
  isSlotLocation,
} from '#definitions/modules/helpers.ts';
import type {
  LabwareLocation,
  LoadedLabware,
  LoadedModule,
  ModuleLocation,
  OnLabwareLocation,
  RunLocationSequence,
  RunLocationSequenceItem,
} from '#definitions/protocol/types.ts';
import {
  getDefinitionName,
  getLoadedLabware,
  getLoadedModuleModel,
  getModuleDisplaySlot,
  isStacker,
} from './loaded-names.ts';

/** Where a labware stands, reduced to what a text tells of it. */
export interface LabwareLocationInfo {
  /** A slot, an area, or a place off the deck, such as "offDeck". */
  slotName: string;
  /**
   * Absent for labware that stands directly on the deck, and for what a stacker has handed over.
   * Its presence makes getLabwareDisplayLocation name the module.
   */
  moduleModel?: ModuleModel;
  /** Empty for an adapter without a known name. */
  adapterName?: string;
}

/** "slot-only" looks through adapters to the deck. */
export type LocationDetailLevel = 'full' | 'slot-only';

export interface LocationContext {
  loadedLabwares: readonly LoadedLabware[];
  loadedModules: readonly LoadedModule[];
  allRunDefs?: readonly LabwareDefinition[];
  detailLevel?: LocationDetailLevel;
}

export type AnyLocation = LabwareLocation | RunLocationSequence | null | undefined;

/**
 * An array can only be a sequence, since the plain locations are strings or objects.
 */
export function getAnyLocationInfo(
  location: AnyLocation,
  context: LocationContext,
): LabwareLocationInfo | null {
  return Array.isArray(location)
    ? getLocationInfoFromLocationSequence({ ...context, locationSequence: location })
    : getLabwareLocationInfo({ ...context, location });
}

const UNKNOWN_MODULE = 'labware is located on an unknown module model';

export function getLabwareLocationInfo({
  location,
  ...context
}: LocationContext & { location: LabwareLocation | null | undefined }): LabwareLocationInfo | null {
  if (location == null) return null;
  // Has to come first: non-deck locations are plain strings, while the checks after it are meant
  // for objects.
  if (isNonDeckLocation(location)) return { slotName: location };
  if (isSlotLocation(location)) return { slotName: location.slotName };
  if (isAddressableAreaLocation(location)) {
    // An area is named by its slot, so labware in it reads the same as labware placed by slot
    // name.
    return { slotName: getSlotNameForLocationName(location.addressableAreaName) };
  }
  return isModuleLocation(location)
    ? getInfoOnModule(location, context)
    : getInfoOnLabware(location, context);
}

function getInfoOnModule(
  { moduleId, kind }: ModuleLocation,
  { loadedModules }: LocationContext,
): LabwareLocationInfo | null {
  // The model is checked before the slot is asked for. Once it is found, the module is in the
  // list, and getModuleDisplaySlot cannot reach its warning.
  const moduleModel = getLoadedModuleModel(loadedModules, moduleId);
  if (moduleModel === null) {
    logError(UNKNOWN_MODULE);
    return null;
  }
  const slotName = getModuleDisplaySlot(loadedModules, moduleId);
  // What a stacker hands over stands in a slot like any other.
  return isStacker(moduleModel) && kind !== 'inStackerHopper' ? { slotName } : { slotName, moduleModel };
}

/**
 * Takes one step down: it finds the labware underneath, then describes that labware's own location
 * with its name added as the adapter.
 */
function getInfoOnLabware(
  { labwareId }: OnLabwareLocation,
  context: LocationContext,
): LabwareLocationInfo | null {
  const { loadedLabwares, loadedModules, allRunDefs = [], detailLevel = 'full' } = context;
  const adapter = getLoadedLabware(loadedLabwares, labwareId);
  if (adapter === undefined) {
    logError('labware is located on an unknown adapter');
    return null;
  }
  const { location } = adapter;
  // Starts again from the adapter's location without noting its name, and repeats this through a
  // whole stack until it meets something other than labware.
  if (detailLevel === 'slot-only') return getLabwareLocationInfo({ ...context, location });

  const adapterName = getDefinitionName(allRunDefs, adapter.definitionUri);
  // Any place off the deck becomes "offDeck" here, unlike for labware without an adapter, which
  // keeps the name of its place.
  if (isNonDeckLocation(location)) return { slotName: 'offDeck', adapterName };
  if (isSlotLocation(location)) return { slotName: location.slotName, adapterName };
  if (isAddressableAreaLocation(location)) return { slotName: location.addressableAreaName, adapterName };
  // The adapter itself stands on labware, so the search goes on below it and its name is dropped.
  // For a plate on adapter A, on adapter B, in slot C1, the result is slot C1 with the name of B.
  if (!isModuleLocation(location)) return getLabwareLocationInfo({ ...context, location });

  const moduleModel = getLoadedModuleModel(loadedModules, location.moduleId);
  if (moduleModel === null) {
    logError('labware is located on an adapter on an unknown module');
    return null;
  }
  return { slotName: getModuleDisplaySlot(loadedModules, location.moduleId), moduleModel, adapterName };
}

/** The deck's end of the sequence gives the slot, the labware's end the adapter. */
export function getLocationInfoFromLocationSequence({
  locationSequence,
  ...context
}: LocationContext & { locationSequence: RunLocationSequence }): LabwareLocationInfo {
  const info: LabwareLocationInfo = { slotName: '' };
  // Each change is merged into the info so far, and the next item sees the outcome. A later slot
  // or module therefore overwrites an earlier one. An adapter, then a module, then an area in D1
  // add up to all three fields.
  for (const item of locationSequence) Object.assign(info, getChange(item, info, context));
  return info;
}

function getChange(
  item: RunLocationSequenceItem,
  info: LabwareLocationInfo,
  { loadedLabwares, loadedModules, allRunDefs = [], detailLevel = 'full' }: LocationContext,
): Partial<LabwareLocationInfo> {
  switch (item.kind) {
    case 'notOnDeck':
      return { slotName: item.logicalLocationName };
    case 'onAddressableArea': {
      const area = item.addressableAreaName;
      // These areas keep their own names instead of a slot, because getSlotDisplayText recognizes
      // the waste chute and trash bins by them.
      if (WASTE_CHUTE_AREAS.includes(area) || MOVABLE_TRASH_AREAS.includes(area)) return { slotName: area };
      const slotName = getSlotNameForLocationName(area);
      const moduleModel = getModuleModelForFixtureId(area);
      // The area itself can belong to a module, in which case it supplies the model without an
      // onModule item.
      return moduleModel === null || isStacker(moduleModel) ? { slotName } : { slotName, moduleModel };
    }
    case 'onModule': {
      const moduleModel = getLoadedModuleModel(loadedModules, item.moduleId);
      // For a stacker the undefined is written on purpose: Object.assign copies it, so it also
      // clears a model set by an earlier item.
      if (moduleModel !== null) return { moduleModel: isStacker(moduleModel) ? undefined : moduleModel };
      logError(UNKNOWN_MODULE);
      return {};
    }
    case 'inStackerHopper': {
      const moduleModel = getLoadedModuleModel(loadedModules, item.moduleId);
      if (moduleModel !== null) {
        // Here the stacker's model is kept, which is how the display text can tell the hopper from
        // the slot beside it.
        return { slotName: getModuleDisplaySlot(loadedModules, item.moduleId), moduleModel };
      }
      logError(UNKNOWN_MODULE);
      return {};
    }
    case 'onLabware': {
      // The first onLabware item decides the adapter, and later ones change nothing. With
      // "slot-only" no adapter is noted.
      if (detailLevel !== 'full' || info.adapterName !== undefined) return {};
      const adapter = getLoadedLabware(loadedLabwares, item.labwareId);
      // An adapter without a known definition gives an empty name, not undefined, so it still
      // counts as found for the items that follow.
      return { adapterName: getDefinitionName(allRunDefs, adapter?.definitionUri ?? '') };
    }
    default:
      // Items of other kinds add nothing and leave the info as it was.
      return {};
  }
}
