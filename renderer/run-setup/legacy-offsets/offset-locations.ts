/*
 * Walks a protocol's commands and collects the deck places where labware is put, in the form used
 * for matching stored offsets. Load, move and stacker retrieve commands each yield a place, which
 * one shared helper filters and deduplicates. Places are resolved through the analysis's labware
 * and module lists, and an adapter's place through the same resolver once more. What can't be
 * resolved becomes null and is left out, not thrown.
 */
import { hashKey } from '@tanstack/react-query';
import type { LegacyLabwareOffsetLocation } from '#contract/robot-api/runs.ts';
import { createLogger } from '#core/helpers/logger.ts';
import {
  QM2_SINGLE_SLOT_ADDRESSABLE_AREAS,
  ZEVO_SINGLE_SLOT_ADDRESSABLE_AREAS,
} from '#definitions/deck/constants.ts';
import { getLabwareDefURI } from '#definitions/labware/uri.ts';
import {
  isAddressableAreaLocation,
  isModuleLocation,
  isNonDeckLocation,
  isOnLabwareLocation,
} from '#definitions/modules/helpers.ts';
import type {
  LabwareLocation,
  LoadedLabware,
  LoadedModule,
  RunTimeCommand,
} from '#definitions/protocol/types.ts';

const log = createLogger('labware offsets');

/** A place where a protocol puts a labware, as the older robot's offsets name it. */
export interface LabwareOffsetLocation {
  location: LegacyLabwareOffsetLocation;
  /**
   * The labware's own definition. The definitionUri inside location is the adapter's, and is
   * present when there is an adapter.
   */
  definitionUri: string;
  labwareId: string;
  /** The module beneath. */
  moduleId?: string;
  /** The adapter beneath. */
  adapterId?: string;
}

type Place = Omit<LabwareOffsetLocation, 'definitionUri' | 'labwareId'>;

/**
 * Covers both robots' slot names, so callers needn't say which robot the protocol is for.
 */
const DECK_SLOTS = new Set([...ZEVO_SINGLE_SLOT_ADDRESSABLE_AREAS, ...QM2_SINGLE_SLOT_ADDRESSABLE_AREAS]);

/** Every place on the deck's slots where the protocol puts each labware, in the order of the commands. */
export function listLabwareOffsetLocations(
  commands: readonly RunTimeCommand[],
  labware: readonly LoadedLabware[],
  modules: readonly LoadedModule[],
): LabwareOffsetLocation[] {
  // A Map keeps insertion order, which is what makes the result follow the commands.
  const locations = new Map<string, LabwareOffsetLocation>();

  function add(definitionUri: string, labwareId: string, place: Place | null): void {
    // findPlace passes on any slot or addressable area name it is given, so this is where names
    // other than single deck slots drop out.
    if (place === null || !DECK_SLOTS.has(place.location.slotName)) return;
    // A labware that returns to an earlier place is listed once, at its first visit. Two labware
    // of the same definition in one slot are listed separately, since the id is part of the key.
    const key = hashKey([labwareId, place.location, definitionUri]);
    if (!locations.has(key)) locations.set(key, { ...place, definitionUri, labwareId });
  }

  for (const command of commands) {
    switch (command.commandType) {
      case 'loadLabware': {
        const { params, result } = command;
        // The definition comes from the command's result, so a load without one is skipped, as is
        // trash.
        if (result?.definition == null || result.definition.parameters.format === 'trash') break;
        const place = findPlace(params.location, labware, modules);
        add(getLabwareDefURI(result.definition), result.labwareId, place);
        break;
      }
      case 'moveLabware': {
        const { labwareId, newLocation } = command.params;
        // A move command carries no definition, so the URI has to come from the labware list.
        const moved = labware.find(({ id }) => id === labwareId);
        if (moved === undefined) {
          log.warn(
            'moveLabware command specified a labwareId that could not be found in the labware entities',
          );
          break;
        }
        add(moved.definitionUri, labwareId, findPlace(newLocation, labware, modules));
        break;
      }
      case 'zevoStacker/retrieve': {
        // The result may be missing; the empty object then leaves the URI undefined and the
        // command is skipped below.
        const { primaryLabwareURI, labwareId, adapterId, adapterLabwareURI } = command.result ?? {};
        const place = findModulePlace(command.params.moduleId, modules);
        if (primaryLabwareURI === undefined || labwareId === undefined || place === null) break;
        const { location, moduleId } = place;
        // Both the adapter's id and its URI are needed. If either is missing, the labware counts
        // as standing directly on the module.
        const onAdapter = adapterId && adapterLabwareURI;
        add(
          primaryLabwareURI,
          labwareId,
          onAdapter
            ? { location: { ...location, definitionUri: adapterLabwareURI }, moduleId, adapterId }
            : place,
        );
        break;
      }
    }
  }
  return [...locations.values()];
}

/** Null for places that have no offsets: off the deck, or on what isn't there. */
export function findPlace(
  location: LabwareLocation,
  labware: readonly LoadedLabware[],
  modules: readonly LoadedModule[],
): Place | null {
  if (isNonDeckLocation(location)) return null;
  if (isModuleLocation(location)) return findModulePlace(location.moduleId, modules);
  if (isOnLabwareLocation(location)) {
    // The adapter lookup calls findPlace again, but gives up on an adapter that stands on labware,
    // so the nesting ends after one level.
    const { adapterOffsetLocation, moduleIdUnderAdapter } = resolveAdapterOffsetLocation(
      labware,
      modules,
      location.labwareId,
    );
    // A null location is returned as the result itself. For a plate on an adapter on a module in
    // slot 1, the location holds slotName "1", the module's model and the adapter's URI.
    return (
      adapterOffsetLocation && {
        location: adapterOffsetLocation,
        ...(moduleIdUnderAdapter && { moduleId: moduleIdUnderAdapter }),
        adapterId: location.labwareId,
      }
    );
  }
  const slotName = isAddressableAreaLocation(location) ? location.addressableAreaName : location.slotName;
  return { location: { slotName } };
}

/**
 * An undefined id is allowed: it matches no module, so it ends in the warning and null.
 */
function findModulePlace(moduleId: string | undefined, modules: readonly LoadedModule[]): Place | null {
  const module = modules.find(({ id }) => id === moduleId);
  if (module === undefined) {
    log.warn('command specified a moduleId that could not be found in the module entities');
    return null;
  }
  return { location: { slotName: module.location.slotName, moduleModel: module.model }, moduleId };
}

/** Where labware on an adapter stands. Null for an adapter that isn't on the deck, or stands on other labware. */
export function resolveAdapterOffsetLocation(
  labware: readonly LoadedLabware[],
  modules: readonly LoadedModule[],
  adapterId: string,
): { adapterOffsetLocation: LegacyLabwareOffsetLocation | null; moduleIdUnderAdapter?: string } {
  const adapter = labware.find(({ id }) => id === adapterId);
  if (adapter === undefined) {
    log.warn(`command specified an adapter ${adapterId} that could not be found in the labware entities`);
    return { adapterOffsetLocation: null };
  }
  // Standing on other labware is ruled out before findPlace is asked, which would otherwise follow
  // the stack further down.
  const place = isOnLabwareLocation(adapter.location) ? null : findPlace(adapter.location, labware, modules);
  if (place === null) return { adapterOffsetLocation: null };
  // Spreading the place keeps the module model, if any, and adds the adapter's URI. The module's
  // id is handed back separately because the location has no field for it.
  return {
    adapterOffsetLocation: { ...place.location, definitionUri: adapter.definitionUri },
    moduleIdUnderAdapter: place.moduleId,
  };
}
