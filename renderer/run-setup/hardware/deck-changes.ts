/*
 * Works out new deck configurations without altering the one it is given. One path puts a fixture
 * into a cutout, the other a module into all the cutouts of its group, and both try to join the
 * newcomer with what is configured before replacing it. Both end in freeOtherHalf, so that half a
 * thermocycler is never left behind in the cutout next to a changed one.
 */
import { type ModuleModel, ZEVO_STACKER_MODULE_V1 } from '#definitions/constants.ts';
import {
  MAGNETIC_BLOCK_FIXTURE,
  SINGLE_LEFT_SLOT_FIXTURE,
  SINGLE_RIGHT_SLOT_FIXTURE,
  STAGING_AREA_MAGNETIC_BLOCK_FIXTURE,
  STAGING_AREA_RIGHT_SLOT_FIXTURE,
  THERMOCYCLER_CUTOUTS,
  THERMOCYCLER_FRONT_FIXTURE,
  THERMOCYCLER_REAR_FIXTURE,
  WASTE_CHUTE_COVERED_FIXTURE,
  WASTE_CHUTE_ONLY_FIXTURES,
  ZEVO_STACKER_FIXTURE,
  ZEVO_STACKER_FIXTURES,
  ZEVO_STACKER_MAGNETIC_BLOCK_FIXTURE,
  ZEVO_STACKER_WASTE_CHUTE_COVERED_FIXTURE,
  ZEVO_STACKER_WASTE_CHUTE_FIXTURES,
  ZEVO_STACKER_WASTE_CHUTE_NO_COVER_FIXTURE,
} from '#definitions/deck/constants.ts';
import { getFixtureGroupForCutout, getModuleFixtures } from '#definitions/deck/lookups.ts';
import type { CutoutConfig, DeckDefinition } from '#definitions/deck/types.ts';

export const isThermocyclerHalf = (fixtureId: string | undefined): boolean =>
  fixtureId === THERMOCYCLER_REAR_FIXTURE || fixtureId === THERMOCYCLER_FRONT_FIXTURE;

/** Fixtures that a stacker joins in one cutout, in place of driving them out. */
export function isJoinedByStacker(fixtureId: string | undefined): boolean {
  return (
    fixtureId === MAGNETIC_BLOCK_FIXTURE ||
    (fixtureId !== undefined && WASTE_CHUTE_ONLY_FIXTURES.includes(fixtureId))
  );
}

/** The deck with a fixture in a cutout, joined with what may stay there. */
export function getDeckConfigWithRequiredFixture(
  deckConfig: readonly CutoutConfig[],
  cutoutId: string,
  requiredFixtureId: string,
): CutoutConfig[] {
  // Entries are replaced in place and none is added, so a cutout that is absent from the
  // configuration leaves the deck as it was.
  const changed = deckConfig.map(entry => {
    if (entry.cutoutId !== cutoutId) return entry;
    const joinedId = joinFixtures(requiredFixtureId, entry.cutoutFixtureId);
    // On a plain replacement the entry is built anew, which drops the old module's serial number.
    // A joint fixture spreads the old entry to keep it, as that module stays.
    return joinedId === null
      ? { cutoutId, cutoutFixtureId: requiredFixtureId }
      : { ...entry, cutoutFixtureId: joinedId };
  });
  return freeOtherHalf(changed, [cutoutId]);
}

/**
 * Gives the fixture that results when both can share the cutout, or null when the required one
 * must replace the other. The caller keeps the serial number for any result but null.
 */
function joinFixtures(requiredId: string, configuredId: string): string | null {
  const isOverStacker = ZEVO_STACKER_FIXTURES.includes(configuredId);
  if (requiredId === MAGNETIC_BLOCK_FIXTURE && configuredId === STAGING_AREA_RIGHT_SLOT_FIXTURE) {
    return STAGING_AREA_MAGNETIC_BLOCK_FIXTURE;
  }
  if (requiredId === MAGNETIC_BLOCK_FIXTURE && configuredId === ZEVO_STACKER_FIXTURE) {
    return ZEVO_STACKER_MAGNETIC_BLOCK_FIXTURE;
  }
  // A stacker already includes the slot, so requiring a bare right slot over
  // zevoStackerModuleV1WithMagneticBlockV1 takes away the block and leaves zevoStackerModuleV1.
  if (requiredId === SINGLE_RIGHT_SLOT_FIXTURE && isOverStacker) return ZEVO_STACKER_FIXTURE;
  if (requiredId === STAGING_AREA_RIGHT_SLOT_FIXTURE && configuredId === MAGNETIC_BLOCK_FIXTURE) {
    return STAGING_AREA_MAGNETIC_BLOCK_FIXTURE;
  }
  // Going from one stacker fixture to another returns the required id and not null, because the
  // stacker is still there and its serial number must be kept.
  return isOverStacker && ZEVO_STACKER_FIXTURES.includes(requiredId) ? requiredId : null;
}

export interface RequiredModule {
  model: ModuleModel;
  /** None for a magnetic block. */
  serialNumber?: string;
  /** A combination with the waste chute that the protocol needs. */
  requiredFixtureId?: string;
}

/** The deck with a module in a cutout and in whichever others it spans. */
export function getDeckConfigWithModule(
  deckConfig: readonly CutoutConfig[],
  cutoutId: string,
  { model, serialNumber, requiredFixtureId }: RequiredModule,
  deck: DeckDefinition,
): CutoutConfig[] {
  // Maps each cutout that the module takes to the fixture it puts there. For a thermocycler asked
  // for at B1 this holds A1 as well.
  const group = getFixtureGroupForCutout(cutoutId, getModuleFixtures(model, deck));
  const changed = deckConfig.map(entry => {
    const ownId = group[entry.cutoutId];
    if (ownId === undefined) return entry;
    // A required waste chute combination wins over whatever is configured; otherwise the fixture
    // is worked out from the current one. The old entry isn't spread, so its serial number can't
    // pass to the new module, even when that has none.
    return {
      cutoutId: entry.cutoutId,
      cutoutFixtureId:
        requiredFixtureId !== undefined && ZEVO_STACKER_WASTE_CHUTE_FIXTURES.includes(requiredFixtureId)
          ? requiredFixtureId
          : joinStacker(ownId, entry.cutoutFixtureId),
      ...(serialNumber !== undefined && { quillmarkModuleSerialNumber: serialNumber }),
    };
  });
  // The whole group counts as taken, or a newly placed thermocycler would have its own second half
  // cleared.
  return freeOtherHalf(changed, Object.keys(group));
}

function joinStacker(moduleFixtureId: string, configuredId: string): string {
  // The plain stacker's fixture has the same id as its model, which is why a fixture id can be
  // compared with a model here. Other modules keep their own fixture and replace what was there.
  if (moduleFixtureId !== ZEVO_STACKER_MODULE_V1 || !isJoinedByStacker(configuredId)) return moduleFixtureId;
  if (configuredId === MAGNETIC_BLOCK_FIXTURE) return ZEVO_STACKER_MAGNETIC_BLOCK_FIXTURE;
  // With the magnetic block dealt with above, just the waste chute fixtures remain, and all but
  // the covered one lead to the variant without a cover.
  return configuredId === WASTE_CHUTE_COVERED_FIXTURE
    ? ZEVO_STACKER_WASTE_CHUTE_COVERED_FIXTURE
    : ZEVO_STACKER_WASTE_CHUTE_NO_COVER_FIXTURE;
}

/** A thermocycler that has lost one of its cutouts leaves the other as well. */
function freeOtherHalf(deckConfig: CutoutConfig[], takenCutoutIds: readonly string[]): CutoutConfig[] {
  // Changes elsewhere on the deck can't split a thermocycler. With B1 taken by a heater-shaker, a
  // rear half still in A1 becomes a single left slot without a serial number.
  if (!takenCutoutIds.some(id => THERMOCYCLER_CUTOUTS.includes(id))) return deckConfig;
  return deckConfig.map(entry =>
    THERMOCYCLER_CUTOUTS.includes(entry.cutoutId) &&
    !takenCutoutIds.includes(entry.cutoutId) &&
    isThermocyclerHalf(entry.cutoutFixtureId)
      ? { cutoutId: entry.cutoutId, cutoutFixtureId: SINGLE_LEFT_SLOT_FIXTURE }
      : entry,
  );
}
