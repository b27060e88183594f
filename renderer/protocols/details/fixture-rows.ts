/*
 * Turns the cutout requirements of a protocol into rows of a fixture and the slot it is shown at.
 * Requirements pass a filter first, then each one left becomes one or two rows, in the order
 * given. The slot's name comes from an addressable area where the deck definition confirms it,
 * else from the cutout.
 */
import {
  MAGNETIC_BLOCK_AREAS,
  MAGNETIC_BLOCK_FIXTURE,
  MODULE_ONLY_FIXTURES,
  SINGLE_SLOT_FIXTURES,
  STAGING_AREA_MAGNETIC_BLOCK_FIXTURE,
  STAGING_AREA_RIGHT_SLOT_FIXTURE,
  STAGING_AREA_SLOTS,
  ZEVO_STACKER_MAGNETIC_BLOCK_FIXTURE,
  ZEVO_STACKER_WASTE_CHUTE_FIXTURES,
} from '#definitions/deck/constants.ts';
import {
  getFixtureAreasForCutout,
  getSlotDisplayNameForArea,
  getSlotNameFromCutoutId,
} from '#definitions/deck/lookups.ts';
import { qm3StandardDeck } from '#definitions/deck/qm3-standard.ts';
import type { CutoutRequirement } from '#definitions/deck/types.ts';

export interface FixtureRow {
  fixtureId: string;
  slotName: string;
}

/** Modules have rows of their own, which also name a waste chute beside a stacker. */
const NOT_LISTED: readonly string[] = [
  ...SINGLE_SLOT_FIXTURES,
  ...MODULE_ONLY_FIXTURES,
  ...ZEVO_STACKER_WASTE_CHUTE_FIXTURES,
];

/** The fixtures to list for a protocol; a combination with a magnetic block is listed as its parts. */
export function getFixtureRows(requirements: readonly CutoutRequirement[]): FixtureRow[] {
  return requirements
    .filter(({ cutoutFixtureId }) => !NOT_LISTED.includes(cutoutFixtureId))
    .flatMap(({ cutoutId, cutoutFixtureId, requiredAddressableAreas }) => {
      const makeRow = (fixtureId: string, areas: readonly string[] = []): FixtureRow => {
        // With no areas given, or none that match, the first required area counts. For C4 and
        // magneticBlockV1C3, the block's row finds the second and the staging area's row the
        // first.
        const area = requiredAddressableAreas.find(id => areas.includes(id)) ?? requiredAddressableAreas[0];
        return { fixtureId, slotName: getSlotName(cutoutId, fixtureId, area) };
      };
      switch (cutoutFixtureId) {
        case ZEVO_STACKER_MAGNETIC_BLOCK_FIXTURE:
          // The stacker gets no row here, as modules are listed elsewhere.
          return [makeRow(MAGNETIC_BLOCK_FIXTURE, MAGNETIC_BLOCK_AREAS)];
        case STAGING_AREA_MAGNETIC_BLOCK_FIXTURE:
          return [
            makeRow(MAGNETIC_BLOCK_FIXTURE, MAGNETIC_BLOCK_AREAS),
            makeRow(STAGING_AREA_RIGHT_SLOT_FIXTURE, STAGING_AREA_SLOTS),
          ];
        default:
          return [makeRow(cutoutFixtureId)];
      }
    });
}

function getSlotName(cutoutId: string, fixtureId: string, areaId: string | undefined): string {
  // The area names the slot only if this fixture provides it at this cutout. So a staging area in
  // cutoutB3 shows as B4, and a requirement without areas falls back to its cutout.
  const isProvided =
    areaId !== undefined &&
    getFixtureAreasForCutout(cutoutId, qm3StandardDeck)[fixtureId]?.includes(areaId) === true;
  return isProvided ? getSlotDisplayNameForArea(areaId) : getSlotNameFromCutoutId(cutoutId);
}
