/*
 * Turns a deck configuration into rows of location and name for the hardware that users would
 * recognise. The configuration is expanded into areas, plain places are dropped, and devices that
 * span cutouts are merged into one row. The removal list reuses the same listing on just those
 * cutouts that lose an area, so both speak of hardware in the same words.
 */
import {
  FAKE_STAGING_AREA_FIXTURE,
  SINGLE_SLOT_FIXTURES,
  VACUUM_MODULE_FIXTURE,
} from '#definitions/deck/constants.ts';
import {
  getAddressableAreaFromSlotId,
  getSlotDisplayNameForArea,
  getSlotNameFromCutoutId,
} from '#definitions/deck/lookups.ts';
import { qm3StandardDeck } from '#definitions/deck/qm3-standard.ts';
import type { CutoutConfig, CutoutConfigWithArea } from '#definitions/deck/types.ts';
import { deckConfigToAddressableAreas } from '#definitions/deck-config/deck-configuration.ts';
import {
  getComboFixtureAreaDisplayName,
  getFixtureDisplayName,
  type TranslateFixtureText,
} from '#definitions/deck-config/fixture-names.ts';
import { getFixtureAreaDisplayNames } from '#definitions/deck-config/placement.ts';

export interface DeckHardware {
  displayLocation: string;
  displayName: string;
}

/**
 * A fixture on this list is plain whatever its area, while the area types below catch plain places
 * within a richer fixture, such as slot C3 of a staging area fixture.
 */
const PLAIN_FIXTURES: readonly string[] = [...SINGLE_SLOT_FIXTURES, FAKE_STAGING_AREA_FIXTURE];
const PLAIN_AREA_TYPES: readonly string[] = ['slot', 'fakeStagingSlot'];

function isPlain({ cutoutFixtureId, addressableAreaId }: CutoutConfigWithArea): boolean {
  const area = getAddressableAreaFromSlotId(addressableAreaId, qm3StandardDeck);
  // Either test is enough. An area that the deck definition doesn't know is treated as a slot, so
  // it gets no row.
  return PLAIN_FIXTURES.includes(cutoutFixtureId) || PLAIN_AREA_TYPES.includes(area?.areaType ?? 'slot');
}

/** All that stands in the deck besides plain slots, each once. */
export function listDeckHardware(
  deckConfig: readonly CutoutConfig[],
  t: TranslateFixtureText,
): DeckHardware[] {
  // Filled as the walk goes on, and only by groups: the first half of a thermocycler marks both
  // cutouts, so the second half adds no row.
  const listedCutoutIds = new Set<string>();
  return deckConfigToAddressableAreas(deckConfig).flatMap(entry => {
    const { cutoutId, cutoutFixtureId, addressableAreaId } = entry;
    if (isPlain(entry) || listedCutoutIds.has(cutoutId)) return [];

    // The name for this area within a combined fixture comes first, so that its parts can be told
    // apart; the fixture's own name is the fallback.
    const displayName =
      getComboFixtureAreaDisplayName(cutoutFixtureId, addressableAreaId, qm3StandardDeck, t) ??
      getFixtureDisplayName(t, cutoutFixtureId);
    const group = findConfiguredGroup(cutoutId, cutoutFixtureId, deckConfig);
    // Slot names are joined in the group's order, which gives "A1 + B1" for a thermocycler.
    if (group !== null) {
      for (const id of group) listedCutoutIds.add(id);
      return { displayLocation: group.map(getSlotNameFromCutoutId).join(' + '), displayName };
    }
    // It stands in one cutout but covers two places, so the location is taken from the fixture's
    // areas, as in "A3 + A4", and not from the current area alone.
    if (cutoutFixtureId === VACUUM_MODULE_FIXTURE) {
      const displayLocation = getFixtureAreaDisplayNames(qm3StandardDeck, cutoutFixtureId, cutoutId);
      return { displayLocation, displayName };
    }
    return {
      displayLocation: getSlotDisplayNameForArea(addressableAreaId) || addressableAreaId,
      displayName,
    };
  });
}

/** What a change takes out of the deck. */
export function listRemovedHardware(
  from: readonly CutoutConfig[],
  to: readonly CutoutConfig[],
  t: TranslateFixtureText,
): DeckHardware[] {
  const remaining = deckConfigToAddressableAreas(to);
  // Compares areas, not fixture ids. When a waste chute becomes a chute with a stacker, the id
  // changes but the chute's area remains, so nothing counts as removed.
  const cutoutIds = deckConfigToAddressableAreas(from)
    .filter(entry => !isPlain(entry))
    .filter(
      ({ cutoutId, addressableAreaId }) =>
        !remaining.some(
          entry => entry.cutoutId === cutoutId && entry.addressableAreaId === addressableAreaId,
        ),
    )
    .map(({ cutoutId }) => cutoutId);
  return listDeckHardware(
    from.filter(({ cutoutId }) => cutoutIds.includes(cutoutId)),
    t,
  );
}

/** The cutouts of a device that spans several; null for all others. */
function findConfiguredGroup(
  cutoutId: string,
  fixtureId: string,
  deckConfig: readonly CutoutConfig[],
): string[] | null {
  const groups = qm3StandardDeck.cutoutFixtures.find(({ id }) => id === fixtureId)?.fixtureGroup[cutoutId];
  if (groups === undefined) return null;
  // A group counts only if each of its cutouts holds the fixture that the group assigns to it; one
  // matching half isn't enough.
  const isConfigured = ([id, fixture]: [string, string]) =>
    deckConfig.some(entry => entry.cutoutId === id && entry.cutoutFixtureId === fixture);
  return Object.keys(groups.find(group => Object.entries(group).every(isConfigured)) ?? {});
}
