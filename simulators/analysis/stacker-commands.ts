/*
 * Simulates stackers, each with a hopper for one kind of labware and a shuttle on which single
 * pieces stand. `setStoredLabware` has to come first for a module, as it creates the hopper that
 * the other commands look up. What a hopper holds is recorded twice, in its `items` and in the
 * labware's locations in the robot state, so a command that moves a piece changes both. Pieces
 * leave and return at the bottom, while filling adds them on top.
 */
import { getLabwareDefURI } from '#definitions/labware/uri.ts';
import type { SetStoredLabwareParams, StoredLabwareItem } from '#definitions/protocol/types.ts';
import { fail } from './command-failure.ts';
import { checkIsFree, getLocationSequence } from './deck-places.ts';
import { getHopperCapacity, type HopperContent } from './hopper.ts';
import type { LabwareQuery } from './labware-library.ts';
import { findDefinition } from './load-commands.ts';
import { addLabware, type CommandHandlers, getLabware, getModule, type RobotState } from './robot-state.ts';

interface Hopper extends HopperContent {
  /** Bottom first. */
  items: StoredLabwareItem[];
}

/** Commands of the module that keeps labware in a stack and hands it out piece by piece. */
export function createStackerCommands(state: RobotState): CommandHandlers {
  // `count` is how many pieces the hopper should hold afterwards, not how many to add or remove.
  type Params = { moduleId: string; count?: number };
  const hoppers = new Map<string, Hopper>();

  function getHopper({ moduleId }: Params): Hopper {
    // Comes first so that an unknown module is reported as such and not as a stacker without
    // configuration.
    getModule(state, moduleId);
    return hoppers.get(moduleId) ?? fail('StackerNotConfigured', 'Say first which labware the stacker holds');
  }

  function add(hopper: Hopper, moduleId: string, count: number): StoredLabwareItem[] {
    const capacity = getHopperCapacity(hopper);
    // Checked before any labware is created, so a refusal adds nothing. With room for 6 and 4
    // inside, adding 3 fails because 7 is too many.
    if (hopper.items.length + count > capacity) {
      fail(
        'HopperTooSmall',
        `The stacker holds ${capacity} of ${hopper.primary.metadata.displayName}, not ${hopper.items.length + count}`,
      );
    }
    // The `kind` tells the hopper from the shuttle, whose location has the module's id alone. All
    // new pieces share this object, so moving one must assign a new location and never alter this
    // one.
    const location = { moduleId, kind: 'inStackerHopper' };
    const added = Array.from({ length: count }, () => {
      const primaryLabwareId = addLabware(state, hopper.primary, location);
      if (hopper.lid == null) return { primaryLabwareId };
      // The lid stands on its labware and so moves with it, without a change to its own location.
      const lidLabwareId = addLabware(state, hopper.lid, { labwareId: primaryLabwareId });
      return { primaryLabwareId, lidLabwareId };
    });
    hopper.items.push(...added);
    return added;
  }

  const describe = ({ primary, lid }: Hopper) => ({
    primaryLabwareURI: getLabwareDefURI(primary),
    lidLabwareURI: lid && getLabwareDefURI(lid),
  });

  return {
    'zevoStacker/setStoredLabware'(
      params: SetStoredLabwareParams & { primaryLabware: LabwareQuery; lidLabware?: LabwareQuery },
    ) {
      const { moduleId, primaryLabware, lidLabware } = params;
      getModule(state, moduleId);
      const primary = findDefinition(state, primaryLabware);
      const lid = lidLabware == null ? null : findDefinition(state, lidLabware);
      // Made before the count is read, because the capacity depends on the labware and its lid.
      // Without `initialCount` the hopper starts full.
      const hopper = { primary, lid, items: [] };
      const { initialCount = getHopperCapacity(hopper) } = params;
      hoppers.set(moduleId, hopper);
      const storedLabware = add(hopper, moduleId, initialCount);
      return {
        primaryLabwareDefinition: primary,
        lidLabwareDefinition: lid,
        storedLabware,
        count: storedLabware.length,
      };
    },

    'zevoStacker/fill'(params: Params) {
      const hopper = getHopper(params);
      const { moduleId, count = getHopperCapacity(hopper) } = params;
      // With a capacity of 6 and 4 pieces inside, no `count` adds 2. A `count` of 3 adds none,
      // since filling never removes anything.
      const addedLabware = add(hopper, moduleId, Math.max(0, count - hopper.items.length));
      return { ...describe(hopper), addedLabware, count: hopper.items.length };
    },

    'zevoStacker/empty'(params: Params) {
      const hopper = getHopper(params);
      // Keeps the lowest `count` pieces and takes off those above: with 5 inside and a `count` of
      // 2, the upper 3 go off the deck. Without a `count` all go.
      for (const { primaryLabwareId } of hopper.items.splice(params.count ?? 0)) {
        getLabware(state, primaryLabwareId).location = 'offDeck';
      }
      return { ...describe(hopper), count: hopper.items.length };
    },

    'zevoStacker/retrieve'(params: Params) {
      const hopper = getHopper(params);
      // The shuttle is checked before a piece is taken, so that a refusal leaves the hopper as it
      // was.
      checkIsFree({ moduleId: params.moduleId }, state);
      const item = hopper.items.shift() ?? fail('StackerEmpty', 'The stacker is empty');
      const labware = getLabware(state, item.primaryLabwareId);
      labware.location = { moduleId: params.moduleId };
      return {
        ...describe(hopper),
        labwareId: labware.id,
        lidId: item.lidLabwareId ?? null,
        primaryLocationSequence: getLocationSequence(labware.location, state),
      };
    },

    'zevoStacker/store'(params: Params) {
      const hopper = getHopper(params);
      const labware =
        [...state.labware.values()].find(
          ({ location }) =>
            typeof location === 'object' &&
            'moduleId' in location &&
            location.moduleId === params.moduleId &&
            location.kind == null,
        ) ?? fail('StackerShuttleEmpty', "Nothing stands on the stacker's shuttle");
      // Compares URIs, as two definitions of the same kind need not be the same object.
      if (getLabwareDefURI(labware.definition) !== getLabwareDefURI(hopper.primary)) {
        fail(
          'StackerHoldsOther',
          `The stacker holds ${hopper.primary.metadata.displayName}, not ${labware.name}`,
        );
      }
      // Has to be read before the next statement overwrites the location.
      const primaryOriginLocationSequence = getLocationSequence(labware.location, state);
      labware.location = { moduleId: params.moduleId, kind: 'inStackerHopper' };
      // Goes in at the bottom, so the next `retrieve` hands out this same piece.
      hopper.items.unshift({ primaryLabwareId: labware.id, lidLabwareId: labware.lidId });
      return { ...describe(hopper), primaryOriginLocationSequence };
    },
  };
}
