/*
 * Works out what stacker commands do to the simulated deck: which sets lie in the hopper, which
 * one is on the shuttle and where their labware is. An updater reads the stacker from `working`,
 * writes the new module state back and then moves the labware with `placeLabware`, so that both
 * records change together. The front of the hopper array is the next set to be handed out. Filling
 * appends at the end, while retrieving and storing work at the front. Updaters that add sets
 * finish in `fillHopper`.
 */
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getLabwareDefURI, makeLabwareDefUri } from '#definitions/labware/uri.ts';
import { warn } from '#definitions/log.ts';
import { OFF_DECK } from '#definitions/protocol/stacks.ts';
import type { LabwareLocation, StoredLabwareItem } from '#definitions/protocol/types.ts';
import { getStackerShuttleArea } from '../robot-state/areas.ts';
import type { StackerLabwareSet, StackerModuleState } from '../robot-state/module-state.ts';
import { getLabwareOfSet, HOPPER } from '../robot-state/stacks.ts';
import type {
  InvariantContext,
  LabwareEntity,
  LabwareState,
  RobotStateAndWarnings,
} from '../robot-state/types.ts';
import { placeLabware } from './labware-placement.ts';
import { changeModuleState, getStateOfType } from './module-access.ts';
import type { StateUpdater } from './state-updater.ts';

/*
 * A stacker keeps sets of labware in its hopper and hands them out one by one on its shuttle. Commands say how
 * many sets there are; which labware they are, only their results tell.
 */

interface StackerParams {
  moduleId: string;
}

interface LabwareQuery {
  namespace: string;
  loadName: string;
  version: number;
}

interface SetStoredLabwareParams extends StackerParams {
  primaryLabware: LabwareQuery;
  adapterLabware?: LabwareQuery | null;
  lidLabware?: LabwareQuery | null;
  initialStoredLabware?: StoredLabwareItem[] | null;
}

interface StoredLabwareResult {
  primaryLabwareDefinition?: LabwareDefinition | null;
  adapterLabwareDefinition?: LabwareDefinition | null;
  lidLabwareDefinition?: LabwareDefinition | null;
  /** All sets that the hopper then holds. */
  storedLabware?: StoredLabwareItem[] | null;
  /** Only the new ones. */
  addedLabware?: StoredLabwareItem[] | null;
}

/**
 * The contents given here replace what the hopper held before. The result of the command wins over
 * its parameters; with neither `storedLabware` nor `initialStoredLabware` the hopper becomes
 * empty.
 */
export const forStackerSetStoredLabware: StateUpdater<SetStoredLabwareParams, StoredLabwareResult> = (
  { moduleId, primaryLabware, adapterLabware, lidLabware, initialStoredLabware },
  context,
  working,
  result,
) => {
  const toUri = (
    definition: LabwareDefinition | null | undefined,
    query: LabwareQuery | null | undefined,
  ) => {
    // The query counts just where the result has no definition. With neither, the answer is null,
    // which for an adapter or a lid means that the sets have none.
    if (definition) return getLabwareDefURI(definition);
    return query ? makeLabwareDefUri(query.namespace, query.loadName, query.version) : null;
  };
  const storedLabwareDetails = {
    primaryLabwareURI: toUri(result?.primaryLabwareDefinition, primaryLabware) ?? '',
    adapterLabwareURI: toUri(result?.adapterLabwareDefinition, adapterLabware),
    lidLabwareURI: toUri(result?.lidLabwareDefinition, lidLabware),
  };
  changeModuleState(working, moduleId, 'zevoStackerModuleType', { storedLabwareDetails });
  const sets = (result?.storedLabware ?? initialStoredLabware ?? []).map(toSet);
  fillHopper(moduleId, sets, () => sets, context, working);
};

export const forStackerFill: StateUpdater<
  StackerParams & { labwareToStore?: StoredLabwareItem[] | null },
  StoredLabwareResult
> = ({ moduleId, labwareToStore }, context, working, result) => {
  // `storedLabware` replaces the contents, and even an empty array does so. The other two sources
  // are appended instead: with 2 sets present and 3 added, the hopper holds 5.
  const all = result?.storedLabware?.map(toSet);
  const sets = all ?? (result?.addedLabware ?? labwareToStore ?? []).map(toSet);
  fillHopper(moduleId, sets, present => all ?? [...present, ...sets], context, working);
};

export const forStackerFillItems: StateUpdater<StackerParams & { labware: string[] }> = (
  { moduleId, labware },
  context,
  working,
) => {
  const details = getStacker(working, moduleId)?.storedLabwareDetails;
  // Without the details nothing tells a primary labware from an adapter or a lid, so the ids can't
  // be grouped and the state stays as it is.
  if (!details) return;
  const sets = groupIntoSets(labware, details, context);
  fillHopper(moduleId, sets, present => [...present, ...sets], context, working);
};

/** Finds out from the labware itself what the stacker holds. */
export const forStackerSetStoredLabwareItems: StateUpdater<StackerParams & { labware: string[] }> = (
  { moduleId, labware },
  context,
  working,
) => {
  const entities = labware.flatMap(id => findEntity(id, context) ?? []);
  const findUri = (matches: (roles: readonly string[]) => boolean) =>
    entities.find(({ def }) => matches(def.allowedRoles ?? []))?.labwareDefURI ?? null;
  // A definition without roles counts as primary. Of several matches, the first in the order of
  // `labware` decides.
  const primaryLabwareURI = findUri(roles => !roles.includes('lid') && !roles.includes('adapter'));
  // No set can begin without a primary labware, so this leaves before anything has changed.
  if (primaryLabwareURI === null) return;

  const storedLabwareDetails = {
    primaryLabwareURI,
    adapterLabwareURI: findUri(roles => roles.includes('adapter')),
    lidLabwareURI: findUri(roles => roles.includes('lid')),
  };
  changeModuleState(working, moduleId, 'zevoStackerModuleType', { storedLabwareDetails });
  const sets = groupIntoSets(labware, storedLabwareDetails, context);
  // Sets are compared by their primary labware, so that one given again is moved and not doubled.
  // With a and b in the hopper and b and c given, the result is b, c, a.
  const isNew = ({ primaryLabwareId }: StackerLabwareSet) =>
    sets.some(set => set.primaryLabwareId === primaryLabwareId);
  const addBelow = (present: StackerLabwareSet[]) => [...sets, ...present.filter(set => !isNew(set))];
  fillHopper(moduleId, sets, addBelow, context, working);
};

/** Takes out all sets, or those above the count that is to stay. */
export const forStackerEmpty: StateUpdater<StackerParams & { count?: number | null }> = (
  { moduleId, count },
  context,
  working,
) => {
  const hopper = getStacker(working, moduleId)?.labwareInHopper;
  if (!hopper) return;
  // Without a count nothing stays. The front is kept: of 5 sets with a count of 2, indexes 0 and 1
  // stay, and 2 to 4 go off deck.
  const kept = count ?? 0;
  changeModuleState(working, moduleId, 'zevoStackerModuleType', { labwareInHopper: hopper.slice(0, kept) });
  const removed = hopper.slice(kept).flatMap(getLabwareOfSet);
  const place = (id: string): LabwareState => ({ stack: [id, OFF_DECK], stackedOnNode: OFF_DECK });
  placeLabware(Object.fromEntries(removed.map(id => [id, place(id)])), context, working);
};

/**
 * Moves the front set of the hopper to the shuttle. With an empty hopper or an occupied shuttle it
 * does nothing, so a set on the shuttle is not overwritten.
 */
export const forStackerRetrieve: StateUpdater<StackerParams> = ({ moduleId }, context, working) => {
  const { labwareInHopper, labwareOnShuttle } = getStacker(working, moduleId) ?? {};
  const [set, ...others] = labwareInHopper ?? [];
  if (set === undefined || labwareOnShuttle != null) return;
  changeModuleState(working, moduleId, 'zevoStackerModuleType', {
    labwareInHopper: others,
    labwareOnShuttle: set,
  });
  const slot = getSlot(working, moduleId);
  const area = getStackerShuttleArea(slot);
  // A missing area does not stop the command, as the set has already left the hopper. Its labware
  // still gets the slot in its stack, but `stackedOnNode` of the first member is undefined.
  if (area === null) {
    warn(
      `Could not find an addressable area for retrieved labware in stacker module ${moduleId} at slot ${slot}`,
    );
  }
  const members = getLabwareOfSet(set);
  const shuttle: LabwareLocation | undefined = area === null ? undefined : { addressableAreaName: area };
  // Each member stands on the one before it, and stacks are listed from the top down. With members
  // p and q in slot s, p gets [p, s] and q gets [q, p, s].
  const placements = members.map((id, index) => [
    id,
    {
      stack: [...members.slice(0, index + 1).reverse(), slot],
      stackedOnNode: index === 0 ? shuttle : { labwareId: members[index - 1]! },
    },
  ]);
  placeLabware(Object.fromEntries(placements), context, working);
};

/**
 * Puts the set back at the front, so that the next retrieve hands out the same one. An empty
 * shuttle changes nothing. A stacker without stored details takes them from the labware of this
 * set; details already there are kept.
 */
export const forStackerStore: StateUpdater<StackerParams> = ({ moduleId }, context, working) => {
  const stacker = getStacker(working, moduleId);
  const set = stacker?.labwareOnShuttle;
  if (!set) return;
  const getUri = (id: string | null) => (id && context.labwareEntities[id]?.labwareDefURI) || null;
  changeModuleState(working, moduleId, 'zevoStackerModuleType', {
    labwareInHopper: [set, ...(stacker.labwareInHopper ?? [])],
    labwareOnShuttle: null,
    storedLabwareDetails: stacker.storedLabwareDetails ?? {
      primaryLabwareURI: getUri(set.primaryLabwareId) ?? '',
      adapterLabwareURI: getUri(set.adapterLabwareId),
      lidLabwareURI: getUri(set.lidLabwareId),
    },
  });
  const slot = getSlot(working, moduleId);
  const [first = '', ...others] = getLabwareOfSet(set);
  const place = (id: string, stackedOnNode: LabwareLocation): [string, LabwareState] => [
    id,
    { stack: [id, HOPPER, moduleId, slot], stackedOnNode },
  ];
  const placements = [
    place(first, { kind: 'inStackerHopper', moduleId }),
    ...others.map(id => place(id, { labwareId: first })),
  ];
  placeLabware(Object.fromEntries(placements), context, working);
};

function getStacker(working: RobotStateAndWarnings, moduleId: string): StackerModuleState | undefined {
  return getStateOfType(working.robotState, moduleId, 'zevoStackerModuleType');
}

function getSlot({ robotState }: RobotStateAndWarnings, moduleId: string): string {
  return robotState.modules[moduleId]?.slot ?? '';
}

/**
 * An adapter or lid may be left out or null in the input. Both become null, the one form used in
 * the stored sets.
 */
function toSet({ primaryLabwareId, adapterLabwareId, lidLabwareId }: StoredLabwareItem): StackerLabwareSet {
  return {
    primaryLabwareId,
    adapterLabwareId: adapterLabwareId ?? null,
    lidLabwareId: lidLabwareId ?? null,
  };
}

/**
 * `change` decides what the hopper holds afterwards, `added` whose labware is placed. Sets that
 * were present and are not in `added` keep their recorded locations.
 */
function fillHopper(
  moduleId: string,
  added: readonly StackerLabwareSet[],
  change: (present: StackerLabwareSet[]) => StackerLabwareSet[],
  context: InvariantContext,
  working: RobotStateAndWarnings,
): void {
  const stacker = getStacker(working, moduleId);
  if (stacker === undefined) return;
  changeModuleState(working, moduleId, 'zevoStackerModuleType', {
    labwareInHopper: change(stacker.labwareInHopper ?? []),
  });
  const base = [HOPPER, moduleId, getSlot(working, moduleId)];
  const placements = added.flatMap(set => {
    const members = getLabwareOfSet(set);
    return members.map((id, index): [string, LabwareState] => [
      id,
      {
        stack: [...members.slice(index), ...base],
        stackedOnNode:
          index === 0 ? { kind: 'inStackerHopper', moduleId } : { labwareId: members[index - 1]! },
      },
    ]);
  });
  placeLabware(Object.fromEntries(placements), context, working);
}

/** Each primary labware begins a set; an adapter and a lid belong to the one before them. */
function groupIntoSets(
  labware: readonly string[],
  details: NonNullable<StackerModuleState['storedLabwareDetails']>,
  context: InvariantContext,
): StackerLabwareSet[] {
  const sets: StackerLabwareSet[] = [];
  // The order of the ids matters. For primary 1, adapter, primary 2, lid, the first set gets the
  // adapter and the second the lid. An adapter or lid ahead of the first primary labware is passed
  // over, as is an id without an entity.
  for (const id of labware) {
    const uri = findEntity(id, context)?.labwareDefURI;
    const last = sets.at(-1);
    if (uri === undefined) continue;
    if (uri === details.primaryLabwareURI) {
      sets.push({ primaryLabwareId: id, adapterLabwareId: null, lidLabwareId: null });
    } else if (last && uri === details.adapterLabwareURI) last.adapterLabwareId = id;
    else if (last && uri === details.lidLabwareURI) last.lidLabwareId = id;
  }
  return sets;
}

/** Ids may also be made of a prefix, a colon and the URI of the labware. */
function findEntity(id: string, { labwareEntities }: InvariantContext): LabwareEntity | undefined {
  // Without a colon `indexOf` gives -1, so the slice starts at 0 and keeps the whole id. An exact
  // id is tried first; after that the first entity with the URI answers, even where several share
  // it.
  const uri = id.slice(id.indexOf(':') + 1);
  return (
    labwareEntities[id] ?? Object.values(labwareEntities).find(({ labwareDefURI }) => labwareDefURI === uri)
  );
}
