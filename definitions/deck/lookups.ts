import {
  type ModuleModel,
  QM2_ROBOT_TYPE,
  QM3_ROBOT_TYPE,
  type RobotType,
  THERMOCYCLER_ZEVO_SLOT,
} from '#definitions/constants.ts';
import { logError } from '#definitions/log.ts';
import {
  MAGNETIC_BLOCK_FIXTURES,
  QM2_SINGLE_SLOT_ADDRESSABLE_AREAS,
  QM2_SLOT_TO_CUTOUT,
  STAGING_AREA_SLOTS,
  THERMOCYCLER_AREA,
  ZEVO_SINGLE_SLOT_ADDRESSABLE_AREAS,
  ZEVO_SLOT_TO_CUTOUT,
  ZEVO_STACKER_FIXTURES,
  ZEVO_STACKER_MAGNETIC_BLOCK_FIXTURE,
} from './constants.ts';
import { FAKE_STAGING_AREAS, FAKE_STAGING_FIXTURES, REAL_FIXTURE_BY_FAKE } from './fake-staging.ts';
import { MODULE_FIXTURES_BY_MODEL, MODULE_MODEL_BY_AREA } from './module-fixtures.ts';
import { qm2StandardDeck } from './qm2-standard.ts';
import { qm3StandardDeck } from './qm3-standard.ts';
import type { AddressableArea, Coordinates, CutoutFixture, DeckDefinition, FixtureGroup } from './types.ts';
import { VIRTUAL_SLOT_AREAS } from './virtual-slots.ts';

const DECK_LAYER_NAMES: ReadonlyMap<string, readonly string[]> = new Map([
  [
    QM2_ROBOT_TYPE,
    [
      'calibrationMarkings',
      'fixedBase',
      'doorStops',
      'metalFrame',
      'removalHandle',
      'removableDeckOutline',
      'screwHoles',
      'fixedTrash',
    ],
  ],
  [QM3_ROBOT_TYPE, ['DECK_BASE', 'BARCODE_COVERS']],
]);

const SLOT_NAMES: readonly string[] = [
  ...ZEVO_SINGLE_SLOT_ADDRESSABLE_AREAS,
  ...STAGING_AREA_SLOTS,
  ...QM2_SINGLE_SLOT_ADDRESSABLE_AREAS,
];

const VIRTUAL_SLOT_BY_AREA: ReadonlyMap<string, string> = new Map(
  Object.entries(VIRTUAL_SLOT_AREAS).flatMap(([virtualSlot, areas]) =>
    areas.map((area): [string, string] => [area, virtualSlot]),
  ),
);

// --- Decks ---

export function getDeckDefFromRobotType(robotType: RobotType | null | undefined): DeckDefinition {
  return robotType === QM3_ROBOT_TYPE ? qm3StandardDeck : qm2StandardDeck;
}

/** The layers of the robot's deck drawing. */
export function getDeckLayerNames(robotType: RobotType): readonly string[] {
  return DECK_LAYER_NAMES.get(robotType) ?? [];
}

/** Staging slots, and the older deck's slot with the fixed trash, are no slots in this sense. */
export function isValidSlotName(name: string, deck: DeckDefinition): boolean {
  return isZevoDeck(deck)
    ? ZEVO_SINGLE_SLOT_ADDRESSABLE_AREAS.includes(name)
    : QM2_SINGLE_SLOT_ADDRESSABLE_AREAS.includes(name);
}

// --- Slots and cutouts ---

export function getSlotNameFromCutoutId(cutoutId: string): string {
  return cutoutId.replace('cutout', '');
}

/** Finds the cutout of a slot, and of any other area that the deck's own fixtures provide. */
export function getCutoutIdForSlotId(slotOrAreaId: string, deck: DeckDefinition): string | null {
  const cutoutsBySlot = isZevoDeck(deck) ? ZEVO_SLOT_TO_CUTOUT : QM2_SLOT_TO_CUTOUT;
  if (Object.hasOwn(cutoutsBySlot, slotOrAreaId)) return cutoutsBySlot[slotOrAreaId]!;
  for (const fixture of deck.cutoutFixtures) {
    const cutoutId = findCutoutOfArea(slotOrAreaId, fixture);
    if (cutoutId != null) return cutoutId;
  }
  return null;
}

export function getCutoutIdForSlot(slotName: string, deck: DeckDefinition): string | null {
  const area = getAddressableAreaFromSlotId(slotName, deck);
  return area == null ? null : getCutoutIdForAddressableArea(area.id, deck.cutoutFixtures);
}

/** Where several fixtures provide the area, the last one decides. */
export function getCutoutIdForAddressableArea(
  areaId: string,
  fixtures: readonly CutoutFixture[],
): string | null {
  return fixtures.reduce<string | null>((found, fixture) => findCutoutOfArea(areaId, fixture) ?? found, null);
}

/** "heaterShakerV1D1" lies in "D1"; names that end in no slot name stay as they are. */
export function getSlotNameForLocationName(name: string): string {
  if (SLOT_NAMES.includes(name)) return name;
  if (name === THERMOCYCLER_AREA) return THERMOCYCLER_ZEVO_SLOT;
  const ending = name.slice(-2);
  return SLOT_NAMES.includes(ending) ? ending : name;
}

/** Where a slot or another area of the deck begins; the free places of the deck configurator have no position. */
export function getPositionFromSlotId(slotOrAreaId: string, deck: DeckDefinition): Coordinates | null {
  const cutoutId = getCutoutIdForSlotId(slotOrAreaId, deck);
  const cutout = deck.locations.cutouts.find(({ id }) => id === cutoutId);
  if (cutout == null) return null;
  const [x, y, z] = cutout.position;
  const [offsetX, offsetY, offsetZ] = getAddressableAreaFromSlotId(slotOrAreaId, deck)
    ?.offsetFromCutoutFixture ?? [0, 0, 0];
  return [x + offsetX, y + offsetY, z + offsetZ];
}

// --- Addressable areas ---

export function getAddressableAreaFromSlotId(id: string, deck: DeckDefinition): AddressableArea | null {
  return deck.locations.addressableAreas.find(area => area.id === id) ?? null;
}

/** Knows the free places of the deck configurator as well, and reports an area that it can't find. */
export function getAddressableAreaById(id: string, deck: DeckDefinition): AddressableArea | undefined {
  const area =
    getAddressableAreaFromSlotId(id, deck) ?? FAKE_STAGING_AREAS.find(fakeArea => fakeArea.id === id);
  if (area == null) logError(`Could not find AddressableArea for ${id}`);
  return area;
}

export function getAreaOffsetFromFixture(id: string, deck: DeckDefinition): Coordinates {
  const area = getAddressableAreaById(id, deck);
  if (area == null) {
    logError(`Addressable area ${id} location was not found.`);
    return [0, 0, 0];
  }
  return area.offsetFromCutoutFixture;
}

// --- Virtual slots ---

export function getVirtualSlotForArea(areaId: string): string | undefined {
  return VIRTUAL_SLOT_BY_AREA.get(areaId);
}

/** "VSB2" is slot "B2"; column 4 gives the free places "fakeA4" to "fakeD4". */
export function virtualSlotToSlotName(virtualSlot: string | undefined): string | null {
  if (virtualSlot === undefined || !Object.hasOwn(VIRTUAL_SLOT_AREAS, virtualSlot)) {
    logError(`could not find a match for VS:${virtualSlot}`);
    return null;
  }
  const slot = virtualSlot.slice(2);
  return slot.endsWith('4') ? `fake${slot}` : slot;
}

/** The slot in which any area of the newer deck lies; an empty text, and a logged error, if in none. */
export function getSlotDisplayNameForArea(areaId: string): string {
  return stripFakePrefix(virtualSlotToSlotName(getVirtualSlotForArea(areaId)) ?? '');
}

// --- Fixtures and their areas ---

/** Null, and a logged error, for an unknown fixture; undefined where the fixture can't stand. */
export function getAreasProvidedByFixture(
  cutoutId: string,
  fixtureId: string,
  deck: DeckDefinition,
): string[] | null | undefined {
  const fixture = [...deck.cutoutFixtures, ...FAKE_STAGING_FIXTURES].find(({ id }) => id === fixtureId);
  if (fixture == null) {
    logError(`Cannot find get addressable areas for ${fixtureId}`);
    return null;
  }
  return fixture.providesAddressableAreas[cutoutId];
}

/** Area ids by the id of every fixture, fake ones included, that may stand in the cutout. */
export function getFixtureAreasForCutout(cutoutId: string, deck: DeckDefinition): Record<string, string[]> {
  return Object.fromEntries(
    getFixturesMountableToCutout(cutoutId, [...deck.cutoutFixtures, ...FAKE_STAGING_FIXTURES]).map(
      fixture => [fixture.id, fixture.providesAddressableAreas[cutoutId] ?? []],
    ),
  );
}

export function getFixturesMountableToCutout(
  cutoutId: string,
  fixtures: readonly CutoutFixture[],
): CutoutFixture[] {
  return fixtures.filter(({ mayMountTo }) => mayMountTo.includes(cutoutId));
}

/** The fixtures that provide all the areas at once, in one cutout. */
export function getFixturesProvidingAreas(
  areaIds: readonly string[],
  fixtures: readonly CutoutFixture[],
): CutoutFixture[] {
  return fixtures.filter(({ providesAddressableAreas }) =>
    Object.values(providesAddressableAreas).some(provided => areaIds.every(id => provided.includes(id))),
  );
}

// --- Modules ---

export function getModuleFixtureIds(model: ModuleModel): readonly string[] {
  return MODULE_FIXTURES_BY_MODEL[model] ?? [];
}

/** Also those that hold something else beside the module. */
export function getFixtureIdsWithModule(model: ModuleModel): readonly string[] {
  switch (model) {
    case 'zevoStackerModuleV1':
      return ZEVO_STACKER_FIXTURES;
    case 'magneticBlockV1':
      return [...MAGNETIC_BLOCK_FIXTURES, ZEVO_STACKER_MAGNETIC_BLOCK_FIXTURE];
    default:
      return getModuleFixtureIds(model);
  }
}

export function getModuleFixtures(model: ModuleModel, deck: DeckDefinition): CutoutFixture[] {
  return getModuleFixtureIds(model).flatMap(
    fixtureId => deck.cutoutFixtures.find(({ id }) => id === fixtureId) ?? [],
  );
}

/** The module that provides the area; thermocyclers and vacuum modules are not told by it. */
export function getModuleModelForFixtureId(areaId: string): ModuleModel | null {
  return MODULE_MODEL_BY_AREA.get(areaId) ?? null;
}

/** Every area of a module that stands in the slot, in all the cutouts that it spans. */
export function getModuleAddressableAreas(
  model: ModuleModel,
  slotName: string,
  deck: DeckDefinition,
): string[] {
  const fixtures = getModuleFixtures(model, deck);
  const cutoutIds = getCutoutGroupForSlot(slotName, fixtures, deck);
  return fixtures.flatMap(({ providesAddressableAreas }) =>
    cutoutIds.flatMap(cutoutId => providesAddressableAreas[cutoutId] ?? []),
  );
}

// --- Fixtures that span several cutouts ---

/** What must be configured together when one of the fixtures goes into the cutout. */
export function getFixtureGroupForCutout(
  cutoutId: string | null | undefined,
  fixtures: readonly CutoutFixture[],
): FixtureGroup {
  if (cutoutId == null) return {};
  const [fixture] = getFixturesMountableToCutout(cutoutId, fixtures);
  if (fixture == null) return {};
  return fixture.fixtureGroup[cutoutId]?.[0] ?? { [cutoutId]: fixture.id };
}

export function getFixtureGroupForSlot(
  slotName: string,
  fixtures: readonly CutoutFixture[],
  deck: DeckDefinition,
): FixtureGroup {
  return getFixtureGroupForCutout(getCutoutIdForSlot(slotName, deck), fixtures);
}

export function getCutoutGroupForSlot(
  slotName: string,
  fixtures: readonly CutoutFixture[],
  deck: DeckDefinition,
): string[] {
  return Object.keys(getFixtureGroupForSlot(slotName, fixtures, deck));
}

// --- The deck configurator's free places ---

/** Whatever is sent to a robot goes through here. */
export function normalizeFakeFixtureId(fixtureId: string): string {
  return REAL_FIXTURE_BY_FAKE.get(fixtureId) ?? fixtureId;
}

export function stripFakePrefix(name: string): string {
  return name.replace('fake', '');
}

export function addFakeStagingToDeck(deck: DeckDefinition): DeckDefinition {
  return {
    ...deck,
    locations: {
      ...deck.locations,
      addressableAreas: [...deck.locations.addressableAreas, ...FAKE_STAGING_AREAS],
    },
    cutoutFixtures: [...deck.cutoutFixtures, ...FAKE_STAGING_FIXTURES],
  };
}

function isZevoDeck(deck: DeckDefinition): boolean {
  return deck.robot.model === QM3_ROBOT_TYPE;
}

function findCutoutOfArea(areaId: string, fixture: CutoutFixture): string | undefined {
  return Object.keys(fixture.providesAddressableAreas).find(cutoutId =>
    fixture.providesAddressableAreas[cutoutId]?.includes(areaId),
  );
}
