import {
  ABSORBANCE_READER_FIXTURE,
  COLUMN_1_CUTOUTS,
  COLUMN_2_CUTOUTS,
  COLUMN_3_CUTOUTS,
  FAKE_MAGNETIC_BLOCK_FIXTURE,
  MODULE_ONLY_FIXTURES,
  SINGLE_CENTER_SLOT_FIXTURE,
  SINGLE_LEFT_SLOT_FIXTURE,
  SINGLE_RIGHT_SLOT_FIXTURE,
  STAGING_AREA_RIGHT_SLOT_FIXTURE,
  THERMOCYCLER_REAR_FIXTURE,
  VACUUM_MODULE_FIXTURE,
  WASTE_CHUTE_FIXTURES,
  WASTE_CHUTE_NO_COVER_FIXTURE,
  WASTE_CHUTE_REPRESENTATIVE_AREA,
  WASTE_CHUTE_STAGING_AREA_FIXTURES,
  ZEVO_STACKER_FIXTURE,
  ZEVO_STACKER_MAGNETIC_BLOCK_FIXTURE,
  ZEVO_STACKER_WASTE_CHUTE_FIXTURES,
} from '#definitions/deck/constants.ts';
import { FAKE_STAGING_FIXTURES, REAL_FIXTURE_BY_FAKE } from '#definitions/deck/fake-staging.ts';
import {
  getAddressableAreaById,
  getAreasProvidedByFixture,
  getCutoutIdForAddressableArea,
  getFixturesMountableToCutout,
  getFixturesProvidingAreas,
  getVirtualSlotForArea,
  virtualSlotToSlotName,
} from '#definitions/deck/lookups.ts';
import { POWERED_MODULE_AREA_TYPES } from '#definitions/deck/module-fixtures.ts';
import { qm3StandardDeck } from '#definitions/deck/qm3-standard.ts';
import type {
  AreaType,
  CutoutConfig,
  CutoutConfigWithArea,
  CutoutFixture,
  CutoutRequirement,
  DeckDefinition,
} from '#definitions/deck/types.ts';
import { getAddressableAreasInProtocol } from '#definitions/protocol/load-commands.ts';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';

/*
 * The newer robot doesn't know what stands in its cutouts: the user says it, and the robot keeps it as its
 * deck configuration. Everything here reads the newer deck, whatever robot is at hand.
 */

/** An empty deck: a plain slot in every cutout. */
export const ZEVO_SIMPLEST_DECK_CONFIG: readonly CutoutConfig[] = [
  ...COLUMN_1_CUTOUTS.map(cutoutId => ({ cutoutId, cutoutFixtureId: SINGLE_LEFT_SLOT_FIXTURE })),
  ...COLUMN_2_CUTOUTS.map(cutoutId => ({ cutoutId, cutoutFixtureId: SINGLE_CENTER_SLOT_FIXTURE })),
  ...COLUMN_3_CUTOUTS.map(cutoutId => ({ cutoutId, cutoutFixtureId: SINGLE_RIGHT_SLOT_FIXTURE })),
];

export const ZEVO_SIMPLEST_DECK_REQUIREMENTS: readonly CutoutRequirement[] = ZEVO_SIMPLEST_DECK_CONFIG.map(
  entry => ({ ...entry, requiredAddressableAreas: [] }),
);

/** The rear half of the thermocycler provides no area, so nothing that needs one can choose it. */
const MODULE_FIXTURES_WITH_AREA = MODULE_ONLY_FIXTURES.filter(id => id !== THERMOCYCLER_REAR_FIXTURE);

const FAKE_FIXTURE_BY_REAL: ReadonlyMap<string, string> = new Map(
  [...REAL_FIXTURE_BY_FAKE].map(([fake, real]) => [real, fake]),
);

// --- From a configuration to its areas ---

/** One entry for each place that a fixture provides, free places of column 4 included. */
export function deckConfigToAddressableAreas(deckConfig: readonly CutoutConfig[]): CutoutConfigWithArea[] {
  return deckConfig.flatMap(entry => {
    const { cutoutId, cutoutFixtureId: realFixtureId } = entry;
    const cutoutFixtureId =
      (COLUMN_3_CUTOUTS.includes(cutoutId) && FAKE_FIXTURE_BY_REAL.get(realFixtureId)) || realFixtureId;
    const provided = getAreasProvidedByFixture(cutoutId, cutoutFixtureId, qm3StandardDeck) ?? [];
    return chooseShownAreas(realFixtureId, provided).map(addressableAreaId => ({
      ...entry,
      cutoutFixtureId,
      addressableAreaId,
    }));
  });
}

/** A waste chute shows as one area, and the docks of modules don't show. */
function chooseShownAreas(fixtureId: string, provided: readonly string[]): readonly string[] {
  if (WASTE_CHUTE_FIXTURES.includes(fixtureId)) {
    const neighbor = provided.find(areaId => getAreaType(areaId) !== 'wasteChute');
    return [WASTE_CHUTE_REPRESENTATIVE_AREA, ...(neighbor == null ? [] : [neighbor])];
  }
  if (fixtureId === ABSORBANCE_READER_FIXTURE) return takeFirstOfType(provided, 'absorbanceReader');
  if (fixtureId === VACUUM_MODULE_FIXTURE) return takeFirstOfType(provided, 'vacuumModule');
  return provided;
}

function takeFirstOfType(areaIds: readonly string[], areaType: AreaType): string[] {
  return areaIds.filter(areaId => getAreaType(areaId) === areaType).slice(0, 1);
}

export function filterConfigByAreaType(
  entries: readonly CutoutConfigWithArea[],
  deck: DeckDefinition,
  areaType: AreaType,
): CutoutConfigWithArea[] {
  return entries.filter(
    ({ addressableAreaId }) => getAddressableAreaById(addressableAreaId, deck)?.areaType === areaType,
  );
}

// --- What remains ---

/** The fixture that provides what remains when one area is taken out; it may be a fake one. */
export function resolveCutoutFixtureForArea(fixtureId: string, cutoutId: string, areaId: string): string {
  if (WASTE_CHUTE_FIXTURES.includes(fixtureId)) {
    if (areaId !== WASTE_CHUTE_REPRESENTATIVE_AREA) return WASTE_CHUTE_NO_COVER_FIXTURE;
    if (ZEVO_STACKER_WASTE_CHUTE_FIXTURES.includes(fixtureId)) return ZEVO_STACKER_FIXTURE;
    if (WASTE_CHUTE_STAGING_AREA_FIXTURES.includes(fixtureId)) return STAGING_AREA_RIGHT_SLOT_FIXTURE;
    return SINGLE_RIGHT_SLOT_FIXTURE;
  }
  switch (fixtureId) {
    case ABSORBANCE_READER_FIXTURE:
    case VACUUM_MODULE_FIXTURE:
    case ZEVO_STACKER_FIXTURE:
      return SINGLE_RIGHT_SLOT_FIXTURE;
    case ZEVO_STACKER_MAGNETIC_BLOCK_FIXTURE:
      return getAreaType(areaId) === 'zevoStacker' ? FAKE_MAGNETIC_BLOCK_FIXTURE : ZEVO_STACKER_FIXTURE;
    default:
      return findFixtureWithFreedSlot(fixtureId, cutoutId, areaId) ?? fixtureId;
  }
}

function findFixtureWithFreedSlot(fixtureId: string, cutoutId: string, areaId: string): string | undefined {
  const remaining = getAreasProvidedByFixture(cutoutId, fixtureId, qm3StandardDeck)?.map(provided =>
    provided === areaId ? virtualSlotToSlotName(getVirtualSlotForArea(areaId)) : provided,
  );
  if (remaining == null) return undefined;
  return getFixturesMountableToCutout(cutoutId, [
    ...qm3StandardDeck.cutoutFixtures,
    ...FAKE_STAGING_FIXTURES,
  ]).find(({ providesAddressableAreas }) => {
    const provided = providesAddressableAreas[cutoutId] ?? [];
    return provided.length === remaining.length && provided.every(id => remaining.includes(id));
  })?.id;
}

// --- What is needed ---

/** For every cutout the fixture that the protocol needs there; without an analysis an empty deck. */
export function getRequiredDeckConfig(
  analysis: Pick<ProtocolAnalysis, 'commands' | 'labware'> | null | undefined,
): CutoutRequirement[] {
  const requirements = [...ZEVO_SIMPLEST_DECK_REQUIREMENTS];
  if (analysis == null) return requirements;

  for (const areaId of getAddressableAreasInProtocol(analysis, qm3StandardDeck)) {
    const cutoutId = getCutoutIdForAddressableArea(areaId, qm3StandardDeck.cutoutFixtures);
    const index = requirements.findIndex(requirement => requirement.cutoutId === cutoutId);
    const requirement = requirements[index];
    if (cutoutId == null || requirement == null) continue;
    const requiredAddressableAreas = [...new Set([...requirement.requiredAddressableAreas, areaId])];
    const fixture = getFixtureForRequiredAreas(
      cutoutId,
      requiredAddressableAreas,
      qm3StandardDeck.cutoutFixtures,
    );
    if (fixture != null) {
      requirements[index] = { cutoutId, cutoutFixtureId: fixture.id, requiredAddressableAreas };
    }
  }
  return requirements;
}

export function getFixtureForRequiredAreas(
  cutoutId: string,
  areaIds: readonly string[],
  fixtures: readonly CutoutFixture[],
): CutoutFixture | null {
  const candidates = getFixturesProvidingAreas(areaIds, getFixturesMountableToCutout(cutoutId, fixtures));
  const [first] = candidates;
  if (first == null || candidates.length === 1) return first ?? null;
  const chosenId = chooseFixtureForAreas(
    candidates.map(({ id }) => id),
    areaIds,
    cutoutId,
  );
  return candidates.find(({ id }) => id === chosenId) ?? null;
}

/** For one area the fixture with the fewest others, for several the first one that provides them all. */
export function chooseFixtureForAreas(
  candidateIds: readonly string[],
  areaIds: readonly string[],
  cutoutId: string,
): string | null {
  if (areaIds.length === 1) return getFixtureIdFromAreas(candidateIds, areaIds, cutoutId);
  return getFixturesProvidingAreas(areaIds, getDeckFixtures(candidateIds))[0]?.id ?? null;
}

/** A module gets its own fixture; anything else the one that provides the fewest areas in the cutout. */
export function getFixtureIdFromAreas(
  candidateIds: readonly string[],
  areaIds: readonly string[],
  cutoutId: string,
): string | null {
  const [firstArea] = areaIds;
  const areaType = firstArea == null ? undefined : getAreaType(firstArea);
  if (areaType != null && POWERED_MODULE_AREA_TYPES.includes(areaType)) {
    return candidateIds.find(id => MODULE_FIXTURES_WITH_AREA.includes(id)) ?? null;
  }
  const countAreas = (fixture: CutoutFixture) => fixture.providesAddressableAreas[cutoutId]?.length;
  const [fewest] = getFixturesProvidingAreas(areaIds, getDeckFixtures(candidateIds))
    .filter(fixture => countAreas(fixture) != null)
    .sort((a, b) => countAreas(a)! - countAreas(b)!);
  return fewest?.id ?? null;
}

function getDeckFixtures(ids: readonly string[]): CutoutFixture[] {
  return qm3StandardDeck.cutoutFixtures.filter(({ id }) => ids.includes(id));
}

function getAreaType(areaId: string): AreaType | undefined {
  return getAddressableAreaById(areaId, qm3StandardDeck)?.areaType;
}
