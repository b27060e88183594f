/*
 * Works out whether a configured deck can serve a protocol, and how the differences are put to
 * users. Needed areas are first assigned to cutouts, giving one entry per configured cutout with
 * the fixtures that would satisfy it. Those entries feed the overall conflict check, the filter
 * for special needs, and the reduction to fixture entries, which may split a combined fixture into
 * its parts. The last two functions give an entry's status: ask first whether it is configured,
 * and only if not, whether something stands in its way.
 */
import {
  ABSORBANCE_READER_AREAS,
  ABSORBANCE_READER_LID_DOCK_AREAS,
  HEATER_SHAKER_AREAS,
  MAGNETIC_BLOCK_AREAS,
  MAGNETIC_BLOCK_FIXTURE,
  SINGLE_RIGHT_SLOT_FIXTURE,
  SINGLE_SLOT_FIXTURES,
  STAGING_AREA_MAGNETIC_BLOCK_FIXTURE,
  STAGING_AREA_RIGHT_SLOT_FIXTURE,
  STAGING_AREA_SLOTS,
  TEMPERATURE_MODULE_AREAS,
  THERMOCYCLER_AREA,
  THERMOCYCLER_FRONT_FIXTURE,
  THERMOCYCLER_REAR_FIXTURE,
  VACUUM_DOCK_AREA,
  VACUUM_MODULE_AREA,
  ZEVO_SINGLE_SLOT_ADDRESSABLE_AREAS,
  ZEVO_STACKER_AREAS,
  ZEVO_STACKER_FIXTURE,
} from '#definitions/deck/constants.ts';
import { getCutoutIdForAddressableArea, getFixturesMountableToCutout } from '#definitions/deck/lookups.ts';
import { qm3StandardDeck } from '#definitions/deck/qm3-standard.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import type { CutoutCompatibility } from '#definitions/deck-config/changes.ts';

/** What a protocol needs, as users are told of it. */
export interface RequiredFixtureEntry extends CutoutCompatibility {
  /** Where only a part of a combined fixture is meant. */
  partialRequiredCutoutFixtureId?: string;
}

/** Areas of modules that the required hardware lists as modules, each under its own name. */
const MODULE_AREAS: readonly string[] = [
  ...HEATER_SHAKER_AREAS,
  ...TEMPERATURE_MODULE_AREAS,
  THERMOCYCLER_AREA,
  ...ABSORBANCE_READER_AREAS,
  ...ABSORBANCE_READER_LID_DOCK_AREAS,
  VACUUM_MODULE_AREA,
  VACUUM_DOCK_AREA,
];
/** A conflict of these is told by the module's own entry, or means no fixture at all. */
export const AREAS_TOLD_BY_MODULES: readonly string[] = [...MODULE_AREAS, ...ZEVO_STACKER_AREAS];

const isModuleArea = (areaId: string) => MODULE_AREAS.includes(areaId);
const isStackerArea = (areaId: string) => ZEVO_STACKER_AREAS.includes(areaId);
const isMagneticBlockArea = (areaId: string) => MAGNETIC_BLOCK_AREAS.includes(areaId);
const isPlainSlot = (areaId: string) => ZEVO_SINGLE_SLOT_ADDRESSABLE_AREAS.includes(areaId);
const isSingleSlotFixture = (fixtureId: string) => SINGLE_SLOT_FIXTURES.includes(fixtureId);

/**
 * These two lists are built at load time by a function declared further down. That works because
 * function declarations are hoisted; a const arrow function there would throw.
 */
const STAGING_AREA_FIXTURES = getFixturesWith(STAGING_AREA_SLOTS);
const MAGNETIC_BLOCK_FIXTURES = getFixturesWith(MAGNETIC_BLOCK_AREAS);

/**
 * Gives the ids of fixtures that provide at least one of the areas in any cutout, so combined
 * fixtures are included.
 */
function getFixturesWith(areaIds: readonly string[]): readonly string[] {
  return qm3StandardDeck.cutoutFixtures
    .filter(({ providesAddressableAreas }) =>
      Object.values(providesAddressableAreas).some(areas => areas.some(id => areaIds.includes(id))),
    )
    .map(({ id }) => id);
}

/** Compares the areas that a protocol uses with the deck as it is configured, cutout by cutout. */
export function getCutoutCompatibility(
  deckConfiguration: readonly CutoutConfig[],
  protocolAreas: readonly string[],
): CutoutCompatibility[] {
  return deckConfiguration.map(({ cutoutId, cutoutFixtureId }) => {
    // Limited to what can mount in this cutout; the same candidates serve to place the areas and
    // to judge fixtures.
    const candidates = getFixturesMountableToCutout(cutoutId, qm3StandardDeck.cutoutFixtures);
    const required = protocolAreas.filter(
      areaId => getCutoutIdForAddressableArea(areaId, candidates) === cutoutId,
    );
    // A fixture must provide all the needed areas at once. With none needed, every() is true for
    // each candidate, so whatever can mount here is compatible.
    const compatible = candidates.filter(({ providesAddressableAreas }) =>
      required.every(areaId => providesAddressableAreas[cutoutId]?.includes(areaId)),
    );
    return {
      cutoutId,
      cutoutFixtureId,
      requiredAddressableAreas: required,
      compatibleCutoutFixtureIds: compatible.map(({ id }) => id),
    };
  });
}

/**
 * A null fixture raises no conflict here, although isRequiredFixtureConfigured treats null as not
 * configured.
 */
export function isFixtureCompatible(fixtureId: string | null, compatibleIds: readonly string[]): boolean {
  return fixtureId === null || compatibleIds.includes(fixtureId);
}

function isEntryCompatible(entry: CutoutCompatibility): boolean {
  return isFixtureCompatible(entry.cutoutFixtureId, entry.compatibleCutoutFixtureIds);
}

export function hasDeckConfigConflict(entries: readonly CutoutCompatibility[]): boolean {
  return !entries.every(isEntryCompatible);
}

/** The cutouts that need something special, and plain slots that are blocked. */
export function getUnconfiguredRequiredFixtures(
  entries: readonly CutoutCompatibility[],
): CutoutCompatibility[] {
  return entries.filter(entry => {
    const areas = entry.requiredAddressableAreas;
    // Labware in D3 alone is left out while singleRightSlot stands there, but kept when a trash
    // bin blocks it. One area that isn't a plain slot keeps the entry even if the deck already
    // fits.
    return areas.length > 0 && (!areas.every(isPlainSlot) || !isEntryCompatible(entry));
  });
}

/** The entries that are told as fixtures: modules are told as modules, a thermocycler in the way once. */
export function getRequiredFixtureEntries(entries: readonly CutoutCompatibility[]): RequiredFixtureEntry[] {
  // A fixture is in the way if a single slot fixture would satisfy its cutout, that is, if nothing
  // beyond a plain slot is needed there.
  const isInTheWay = (fixtureId: string) =>
    entries.some(
      entry =>
        entry.cutoutFixtureId === fixtureId && entry.compatibleCutoutFixtureIds.some(isSingleSlotFixture),
    );
  // Both halves must be in the way. If the protocol needs the thermocycler itself, no single slot
  // fixture is compatible and both entries stay for the next step.
  const isThermocyclerInTheWay =
    isInTheWay(THERMOCYCLER_FRONT_FIXTURE) && isInTheWay(THERMOCYCLER_REAR_FIXTURE);
  return entries
    .filter(entry => !isThermocyclerInTheWay || entry.cutoutFixtureId !== THERMOCYCLER_REAR_FIXTURE)
    .flatMap(splitCombination);
}

/**
 * Turns one cutout's entry into none, one or two told entries. The order of the checks matters:
 * cases told as modules leave first, then magnetic blocks are split, and only then is a stacker
 * with labware considered.
 */
function splitCombination(entry: CutoutCompatibility): RequiredFixtureEntry[] {
  const { cutoutFixtureId, compatibleCutoutFixtureIds: compatible, requiredAddressableAreas: areas } = entry;
  // Also true for an empty list, which removes cutouts where nothing is needed.
  if (areas.every(isModuleArea)) return [];
  const needsPlainSlot = areas.some(isPlainSlot);
  if (areas.some(isStackerArea) && !areas.some(isMagneticBlockArea) && !needsPlainSlot) return [];

  const onlyPart = (partialRequiredCutoutFixtureId: string) => ({ ...entry, partialRequiredCutoutFixtureId });
  // The length check matters because every() is true for an empty list: needs that no fixture can
  // meet would otherwise be told as a magnetic block.
  if (compatible.length > 0 && compatible.every(id => MAGNETIC_BLOCK_FIXTURES.includes(id))) {
    const isWithStagingArea =
      compatible.length === 1 && compatible[0] === STAGING_AREA_MAGNETIC_BLOCK_FIXTURE;
    const block = onlyPart(MAGNETIC_BLOCK_FIXTURE);
    // Areas magneticBlockV1D3 and D4 are met only by the combined fixture, so two entries result:
    // the block and the staging area. With stagingAreaRightSlot in D3, the first is missing and
    // the second is configured.
    return isWithStagingArea ? [block, onlyPart(STAGING_AREA_RIGHT_SLOT_FIXTURE)] : [block];
  }
  if (areas.some(isStackerArea) && needsPlainSlot) {
    // A stacker with labware before it asks just for a free slot. A stacker or a plain right slot
    // leaves it free and nothing is told; a trash bin yields an entry for singleRightSlot.
    const isFree = cutoutFixtureId === ZEVO_STACKER_FIXTURE || cutoutFixtureId === SINGLE_RIGHT_SLOT_FIXTURE;
    return isFree ? [] : [onlyPart(SINGLE_RIGHT_SLOT_FIXTURE)];
  }
  return [entry];
}

export function isRequiredFixtureConfigured(
  configuredId: string | null,
  compatibleIds: readonly string[],
  partialRequiredId: string | null = null,
): boolean {
  if (configuredId === null) return false;
  // A part counts as present within any combination that contains it, so a block joined with a
  // staging area satisfies the block entry. A partial singleRightSlot has no such rule and is
  // judged by the full compatible list.
  if (partialRequiredId === MAGNETIC_BLOCK_FIXTURE) return MAGNETIC_BLOCK_FIXTURES.includes(configuredId);
  if (partialRequiredId === STAGING_AREA_RIGHT_SLOT_FIXTURE)
    return STAGING_AREA_FIXTURES.includes(configuredId);
  return compatibleIds.includes(configuredId);
}

/** For a fixture that isn't configured: whether something else must go first. */
export function hasFixtureLocationConflict(
  configuredId: string | null,
  partialRequiredId: string | null = null,
): boolean {
  // Plain slots give way to a fixture, so they make it missing rather than in conflict.
  if (configuredId === null || isSingleSlotFixture(configuredId)) return false;
  if (partialRequiredId === MAGNETIC_BLOCK_FIXTURE) {
    // A staging area or a stacker leaves the slot itself free, so a block can join it without
    // anything being removed.
    return configuredId !== STAGING_AREA_RIGHT_SLOT_FIXTURE && configuredId !== ZEVO_STACKER_FIXTURE;
  }
  // The reverse case: a staging area can be added beside a magnetic block, while other fixtures
  // have to go.
  if (partialRequiredId === STAGING_AREA_RIGHT_SLOT_FIXTURE) return configuredId !== MAGNETIC_BLOCK_FIXTURE;
  return true;
}
