import { type ModuleModel, THERMOCYCLER_MODULE_V2, ZEVO_STACKER_MODULE_V1 } from '#definitions/constants.ts';
import {
  COLUMN_1_AND_2_CUTOUTS,
  COLUMN_1_CUTOUTS,
  COLUMN_3_CUTOUTS,
  SINGLE_CENTER_SLOT_FIXTURE,
  SINGLE_LEFT_SLOT_FIXTURE,
  SINGLE_RIGHT_SLOT_FIXTURE,
  STAGING_AREA_RIGHT_SLOT_FIXTURE,
  THERMOCYCLER_CUTOUTS,
  TRASH_BIN_ADAPTER_FIXTURE,
  WASTE_CHUTE_COVERED_FIXTURE,
  WASTE_CHUTE_CUTOUT,
  WASTE_CHUTE_NO_COVER_FIXTURE,
  WASTE_CHUTE_REPRESENTATIVE_AREA,
  ZEVO_STACKER_AREAS,
  ZEVO_STACKER_FIXTURES,
} from '#definitions/deck/constants.ts';
import {
  getAddressableAreaById,
  getAreasProvidedByFixture,
  getFixtureAreasForCutout,
  getModuleFixtureIds,
  getSlotDisplayNameForArea,
  getVirtualSlotForArea,
  normalizeFakeFixtureId,
  virtualSlotToSlotName,
} from '#definitions/deck/lookups.ts';
import { MODULE_MODEL_AREA_TYPES } from '#definitions/deck/module-fixtures.ts';
import { qm3StandardDeck } from '#definitions/deck/qm3-standard.ts';
import type { CutoutConfig, CutoutConfigWithArea, DeckDefinition } from '#definitions/deck/types.ts';
import { logError } from '#definitions/log.ts';
import { resolveRequiredFixtures } from './changes.ts';
import { deckConfigToAddressableAreas, resolveCutoutFixtureForArea } from './deck-configuration.ts';

/** Entries that the user chooses as one unit. */
export type ConfiguratorOption = CutoutConfigWithArea[];

/**
 * Their module stands in column 4 and may leave the slot beside it free.
 * A trash bin needs the whole cutout, so it is not offered there.
 */
export const MODULE_HOLDING_FIXTURES: readonly string[] = ZEVO_STACKER_FIXTURES;

// --- Where a module may stand ---

/** Places are slots, or the free places "fakeA4" to "fakeD4" of column 4. */
export function canModuleGoInSlot(cutoutId: string, place: string, model: ModuleModel): boolean {
  if (model === THERMOCYCLER_MODULE_V2) return THERMOCYCLER_CUTOUTS.includes(cutoutId);
  const [fixtureId = ''] = getModuleFixtureIds(model);
  const areas = getAreasProvidedByFixture(cutoutId, fixtureId, qm3StandardDeck) ?? [];
  return areas
    .filter(areaId => model !== ZEVO_STACKER_MODULE_V1 || ZEVO_STACKER_AREAS.includes(areaId))
    .some(areaId => getPlaceOfArea(areaId) === place);
}

export function getModuleAreaInCutout(cutoutId: string, fixtureId: string, model: ModuleModel): string {
  const area = getAreasProvidedByFixture(cutoutId, fixtureId, qm3StandardDeck)?.find(
    areaId => getAddressableAreaById(areaId, qm3StandardDeck)?.areaType === MODULE_MODEL_AREA_TYPES[model],
  );
  if (area == null) logError(`Was not able to find a aa match for module ${model} in cutout ${cutoutId}`);
  return area ?? 'A1';
}

/** The fixture that remains in the cutout when the user removes one, or one area of it. */
export function getSlotFixtureIdForCutout(fixtureId: string, cutoutId: string, areaId?: string): string {
  if (fixtureId === STAGING_AREA_RIGHT_SLOT_FIXTURE) return SINGLE_RIGHT_SLOT_FIXTURE;
  if (COLUMN_3_CUTOUTS.includes(cutoutId)) {
    return areaId == null
      ? SINGLE_RIGHT_SLOT_FIXTURE
      : normalizeFakeFixtureId(resolveCutoutFixtureForArea(fixtureId, cutoutId, areaId));
  }
  return COLUMN_1_CUTOUTS.includes(cutoutId) ? SINGLE_LEFT_SLOT_FIXTURE : SINGLE_CENTER_SLOT_FIXTURE;
}

/** The fixture to configure when the module moves into the cutout, beside what already stands there. */
export function resolveModuleFixtureForCutout(
  cutoutId: string,
  fixtureId: string,
  model: ModuleModel,
  deckConfig: readonly CutoutConfig[],
): string {
  const requested: CutoutConfigWithArea = {
    cutoutId,
    cutoutFixtureId: fixtureId,
    addressableAreaId: getModuleAreaInCutout(cutoutId, fixtureId, model),
  };
  const [resolved = requested] = resolveRequiredFixtures(
    [requested],
    deckConfigToAddressableAreas(deckConfig),
    cutoutId,
  );
  return normalizeFakeFixtureId(resolved.cutoutFixtureId);
}

// --- What the deck configurator offers ---

/** The area of the fixture that stands for the place which the user clicked. */
export function findAreaForFixtureSlot(
  cutoutId: string,
  fixtureId: string,
  place: string,
  currentFixtureId?: string | null,
): string | undefined {
  const areas = getFixtureAreasForCutout(cutoutId, qm3StandardDeck)[fixtureId] ?? [];
  if (COLUMN_1_AND_2_CUTOUTS.includes(cutoutId)) return areas[0];
  if (fixtureId === WASTE_CHUTE_NO_COVER_FIXTURE) return WASTE_CHUTE_REPRESENTATIVE_AREA;
  if (fixtureId === TRASH_BIN_ADAPTER_FIXTURE) {
    const isOffered = currentFixtureId == null || !MODULE_HOLDING_FIXTURES.includes(currentFixtureId);
    return isOffered ? areas[0] : undefined;
  }
  return areas.find(areaId => getPlaceOfArea(areaId) === place);
}

/** Offers one attached module; null where it can't stand. */
export function buildModuleConfigEntry(
  model: ModuleModel,
  cutoutId: string,
  place: string,
  fixtureAreas: Readonly<Record<string, readonly string[]>>,
  serialNumber: string,
): ConfiguratorOption | null {
  if (!Object.hasOwn(fixtureAreas, model)) return null;
  const addressableAreaId = findAreaForFixtureSlot(cutoutId, model, place);
  if (addressableAreaId == null || addressableAreaId === place) return null;
  return [{ cutoutId, addressableAreaId, cutoutFixtureId: model, quillmarkModuleSerialNumber: serialNumber }];
}

export function getWasteChuteConfigOptions(cutoutId: string): ConfiguratorOption[] {
  if (cutoutId !== WASTE_CHUTE_CUTOUT) return [];
  return [WASTE_CHUTE_NO_COVER_FIXTURE, WASTE_CHUTE_COVERED_FIXTURE].map(cutoutFixtureId => [
    { cutoutId, cutoutFixtureId, addressableAreaId: WASTE_CHUTE_REPRESENTATIVE_AREA },
  ]);
}

/** "A3 + A4": the places that the fixture takes or provides. */
export function getFixtureAreaDisplayNames(
  deck: DeckDefinition,
  fixtureId: string,
  cutoutId: string,
): string {
  const fixture = deck.cutoutFixtures.find(({ id }) => id === fixtureId);
  return (fixture?.providesAddressableAreas[cutoutId] ?? []).map(getSlotDisplayNameForArea).join(' + ');
}

function getPlaceOfArea(areaId: string): string | null {
  return virtualSlotToSlotName(getVirtualSlotForArea(areaId));
}
