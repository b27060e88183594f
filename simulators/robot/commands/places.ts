/*
 * Decides whether a place exists on the deck as it is set up and whether it is free, and throws if
 * not. checkPlace asks checkArea first and then compares the place with the labware and modules of
 * the session.
 */
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { getAreasProvidedByFixture, getDeckDefFromRobotType } from '#definitions/deck/lookups.ts';
import type { LabwareLocation } from '#definitions/protocol/types.ts';
import { getSlots } from '#simulators/analysis/deck-places.ts';
import type { CommandContext } from './command-actions.ts';
import { CommandError } from './command-error.ts';

type Surroundings = Omit<CommandContext, 'wait'>;

/** Bins and chutes take any number of things. */
const TRASH = /trash|chute/i;

/** Throws when what stands on the deck doesn't have the place. The older deck never changes. */
export function checkArea(name: string, { robotType, deck }: Surroundings): void {
  if (robotType !== QM3_ROBOT_TYPE) return;
  // The places on offer are those of all fixtures together, each in its own cutout.
  const areas = deck.cutoutFixtures.flatMap(
    ({ cutoutId, cutoutFixtureId }) =>
      getAreasProvidedByFixture(cutoutId, cutoutFixtureId, getDeckDefFromRobotType(robotType)) ?? [],
  );
  if (!areas.includes(name)) {
    throw new CommandError('PlaceNotOnDeckError', `The deck is set up without the place ${name}.`);
  }
}

/** Throws when the labware can't be put there. */
export function checkPlace(
  place: LabwareLocation,
  labwareId: string | undefined,
  surroundings: Surroundings,
): void {
  const area = getArea(place);
  if (area != null) checkArea(area, surroundings);
  // These need no room. checkArea has already run for a place with a name, so even a chute must be
  // part of the setup.
  if (typeof place === 'string' || TRASH.test(area ?? '') || ('kind' in place && place.kind != null)) return;
  const { session, robotType } = surroundings;
  // The labware itself is left out, so it may be put down again where it stands.
  const isTaken =
    session.labware.some(({ id, location }) => id !== labwareId && isSame(location, place)) ||
    session.modules.some(module => getSlots(module, robotType).some(slot => slot === area));
  if (isTaken) {
    throw new CommandError('PlaceTakenError', `Something else stands there: ${JSON.stringify(place)}.`);
  }
}

/** Slots go by either name. */
function getArea(place: LabwareLocation): string | null {
  if (typeof place === 'string') return null;
  if ('slotName' in place) return place.slotName;
  return 'addressableAreaName' in place ? place.addressableAreaName : null;
}

function isSame(place: LabwareLocation, other: LabwareLocation): boolean {
  const area = getArea(place);
  // A slot C2 and an addressable area C2 are the same. Places without a name, such as on a module
  // or other labware, are compared as JSON text.
  return area == null ? JSON.stringify(place) === JSON.stringify(other) : area === getArea(other);
}
