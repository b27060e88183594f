/*
 * Works out how a deck configuration, a list of cutouts with the fixture in each, changes when a
 * fixture is replaced or joined by another. Replacement edits the whole list and follows devices
 * that span several cutouts. Joining starts from entries split by addressable area and looks for
 * one fixture that offers both the new area and an area already there; a stacker with a waste
 * chute is settled first by fixed rules. The last part compares a protocol's needs in the waste
 * chute's cutout with what is configured. Results are new lists and records; the given ones stay
 * unchanged.
 */
import {
  FAKE_WASTE_CHUTE_FIXTURE,
  THERMOCYCLER_CUTOUTS,
  VACUUM_MODULE_CUTOUT,
  WASTE_CHUTE_AREAS,
  WASTE_CHUTE_COVERED_FIXTURE,
  WASTE_CHUTE_CUTOUT,
  WASTE_CHUTE_NO_COVER_FIXTURE,
  WASTE_CHUTE_ONLY_FIXTURES,
  ZEVO_STACKER_FIXTURE,
  ZEVO_STACKER_FIXTURES,
  ZEVO_STACKER_WASTE_CHUTE_COVERED_FIXTURE,
  ZEVO_STACKER_WASTE_CHUTE_FIXTURES,
  ZEVO_STACKER_WASTE_CHUTE_NO_COVER_FIXTURE,
} from '#definitions/deck/constants.ts';
import {
  getAreasProvidedByFixture,
  getFixtureAreasForCutout,
  getModuleFixtureIds,
  normalizeFakeFixtureId,
} from '#definitions/deck/lookups.ts';
import { qm3StandardDeck } from '#definitions/deck/qm3-standard.ts';
import type {
  CutoutConfig,
  CutoutConfigWithArea,
  CutoutRequirement,
  DeckDefinition,
  FixtureGroup,
} from '#definitions/deck/types.ts';
import { logError } from '#definitions/log.ts';
import { chooseFixtureForAreas } from './deck-configuration.ts';

// --- Replacing a fixture ---

/** Replaces the fixture in its cutout; of a device that spans several cutouts every part is replaced. */
export function updateDeckConfigForFixtureGroup(
  cutoutId: string,
  currentFixtureId: string,
  newFixtureId: string,
  deckConfig: readonly CutoutConfig[],
  deck: DeckDefinition,
): CutoutConfig[] {
  const findFixture = (fixtureId: string) => deck.cutoutFixtures.find(({ id }) => id === fixtureId);
  // A fixture that the deck doesn't know, or one without a group for this cutout, gives undefined
  // here and is treated as standing in a single cutout.
  const groups = findFixture(currentFixtureId)?.fixtureGroup[cutoutId];
  if (groups != null) {
    // A fixture may belong to several groups for one cutout, so the first with a part in the
    // configuration is taken. With none, the empty group leads to an unchanged copy of the list.
    const group = groups.find(candidate => isGroupInConfig(candidate, deckConfig)) ?? {};
    return replaceGroup(Object.keys(group), newFixtureId, deckConfig);
  }
  // A serial number passes on only to a fixture that expects one: a heater-shaker with S1 replaced
  // by a temperature module leaves S1 there, while a plain slot drops it.
  const keepsSerialNumber = findFixture(newFixtureId)?.expectQuillmarkModuleSerialNumber === true;
  // Unlike replaceGroup, this adds nothing: if the cutout has no entry, the list comes back with
  // the same entries.
  return deckConfig.map(entry =>
    entry.cutoutId === cutoutId
      ? makeEntry(cutoutId, newFixtureId, keepsSerialNumber ? entry.quillmarkModuleSerialNumber : undefined)
      : entry,
  );
}

/**
 * One matching part is enough, so a thermocycler of which only the front half is configured is
 * still recognised and replaced as a whole.
 */
function isGroupInConfig(group: FixtureGroup, deckConfig: readonly CutoutConfig[]): boolean {
  return deckConfig.some(({ cutoutId, cutoutFixtureId }) => group[cutoutId] === cutoutFixtureId);
}

/**
 * Puts the new fixture in each cutout of the group and drops the serial numbers of the old parts.
 * Entries keep their place in the list.
 */
function replaceGroup(
  cutoutIds: readonly string[],
  newFixtureId: string,
  deckConfig: readonly CutoutConfig[],
): CutoutConfig[] {
  const missing = new Set(cutoutIds);
  const replaced = deckConfig.flatMap(entry => {
    if (!cutoutIds.includes(entry.cutoutId)) return entry;
    // Set.delete returns true only the first time, so a second entry for the same cutout becomes
    // an empty array, which flatMap removes. What is left in the set afterwards had no entry at
    // all.
    return missing.delete(entry.cutoutId) ? makeEntry(entry.cutoutId, newFixtureId) : [];
  });
  // Cutouts of the group without an entry go to the end: with only B1 configured, a thermocycler's
  // A1 is appended.
  return [...replaced, ...[...missing].map(cutoutId => makeEntry(cutoutId, newFixtureId))];
}

// --- Adding to what stands in a cutout ---

/** For each requested entry the fixture that holds it together with what the cutout already has. */
export function resolveRequiredFixtures(
  requestedEntries: readonly CutoutConfigWithArea[],
  currentEntries: readonly CutoutConfigWithArea[],
  cutoutId: string,
): CutoutConfig[] {
  // There is one entry per area, so a single fixture can appear here several times, each time with
  // another area.
  const configured = currentEntries.filter(entry => entry.cutoutId === cutoutId);
  return requestedEntries.map(requested => {
    // The order matters: the stacker and waste chute rules come before the general merge, and a
    // module that needs its whole cutout skips the merge, which would look for a fixture to share
    // it with.
    const entry =
      combineStackerAndWasteChute(requested, currentEntries) ??
      (isPartOfWholeCutoutModule(requested.cutoutFixtureId, cutoutId)
        ? requested
        : mergeWithConfigured(requested, configured, cutoutId));
    // Placeholder ids are resolved at the end, so the steps before must cope with them. Building
    // the entry anew also drops the addressable area.
    return makeEntry(
      entry.cutoutId,
      normalizeFakeFixtureId(entry.cutoutFixtureId),
      entry.quillmarkModuleSerialNumber,
    );
  });
}

/**
 * Returns null when the pair doesn't apply, which hands the request on to the next rule in
 * resolveRequiredFixtures.
 */
function combineStackerAndWasteChute(
  requested: CutoutConfig,
  currentEntries: readonly CutoutConfig[],
): CutoutConfig | null {
  const { cutoutId, cutoutFixtureId, quillmarkModuleSerialNumber } = requested;
  if (cutoutId !== WASTE_CHUTE_CUTOUT) return null;
  if (cutoutFixtureId !== ZEVO_STACKER_FIXTURE && !isPlainWasteChute(cutoutFixtureId)) return null;
  const configuredIds = currentEntries
    .filter(entry => entry.cutoutId === cutoutId)
    .map(entry => entry.cutoutFixtureId);
  const combo = getStackerWasteChuteCombo(
    cutoutFixtureId,
    configuredIds.find(isPlainWasteChute) ?? null,
    configuredIds.some(id => ZEVO_STACKER_FIXTURES.includes(id)),
    cutoutId,
    currentEntries,
  );
  // A requested stacker brings its own serial number; a requested waste chute has none, so that of
  // the stacker already there is used.
  return (
    combo && {
      cutoutId,
      cutoutFixtureId: combo.comboFixtureId,
      quillmarkModuleSerialNumber: quillmarkModuleSerialNumber ?? combo.comboQuillmarkModuleSerialNumber,
    }
  );
}

/** Thermocyclers and vacuum modules share their cutouts with nothing. */
function isPartOfWholeCutoutModule(fixtureId: string, cutoutId: string): boolean {
  return (
    (THERMOCYCLER_CUTOUTS.includes(cutoutId) &&
      getModuleFixtureIds('thermocyclerModuleV2').includes(fixtureId)) ||
    (cutoutId === VACUUM_MODULE_CUTOUT && getModuleFixtureIds('vacuumModuleV1').includes(fixtureId))
  );
}

/**
 * Looks among the fixtures that offer the requested area for one that also offers a configured
 * area. The first configured area with such a fixture decides, so the order of both lists matters.
 */
function mergeWithConfigured(
  requested: CutoutConfigWithArea,
  configured: readonly CutoutConfigWithArea[],
  cutoutId: string,
): CutoutConfig {
  // The requested fixture is looked at first, so its own cover wins over that of a configured
  // chute. Undefined means that no chute is involved, and the filter below then ignores covers.
  const chuteOpenings = [requested, ...configured]
    .map(({ cutoutFixtureId }) => countChuteOpenings(cutoutFixtureId))
    .find(count => count > 0);
  const candidates = Object.entries(getFixtureAreasForCutout(cutoutId, qm3StandardDeck)).filter(
    ([fixtureId, areas]) =>
      areas.includes(requested.addressableAreaId) &&
      // A waste chute keeps its cover, or its lack of one, in every combination.
      (chuteOpenings == null || [0, chuteOpenings].includes(countChuteOpenings(fixtureId))),
  );

  for (const { addressableAreaId } of configured) {
    const match = candidates.find(([, areas]) => areas.includes(addressableAreaId));
    if (match == null) {
      // Not fatal: an area that the requested fixture displaces has no match, and the next
      // configured area may still decide.
      logError(`Invalid deck config match for: ${requested.cutoutFixtureId}`);
      continue;
    }
    const [cutoutFixtureId, areas] = match;
    if (cutoutFixtureId === requested.cutoutFixtureId) return requested;
    // The neighbor is what stays beside the new part. Its serial number goes first, so a magnetic
    // block added to stacker S1 gives a combination that still carries S1.
    const neighbor = configured.find(
      entry =>
        entry.addressableAreaId !== requested.addressableAreaId && areas.includes(entry.addressableAreaId),
    );
    return {
      cutoutId: requested.cutoutId,
      cutoutFixtureId,
      quillmarkModuleSerialNumber:
        neighbor?.quillmarkModuleSerialNumber ?? requested.quillmarkModuleSerialNumber,
    };
  }
  // Reached when the cutout has no configured entries or none of their areas can be combined: the
  // requested fixture then replaces what stands there.
  return requested;
}

/** Covered waste chutes have fewer openings than uncovered ones, other fixtures none. */
function countChuteOpenings(fixtureId: string): number {
  // The lookup uses the waste chute's cutout whatever cutout is being merged; a fixture that
  // provides nothing there counts as zero.
  const areas = getAreasProvidedByFixture(
    WASTE_CHUTE_CUTOUT,
    normalizeFakeFixtureId(fixtureId),
    qm3StandardDeck,
  );
  return (areas ?? []).filter(area => WASTE_CHUTE_AREAS.includes(area)).length;
}

/**
 * Combinations with a staging area or a stacker must not pass here, as the callers look for a
 * chute that can still be joined.
 */
function isPlainWasteChute(fixtureId: string): boolean {
  return fixtureId === FAKE_WASTE_CHUTE_FIXTURE || WASTE_CHUTE_ONLY_FIXTURES.includes(fixtureId);
}

// --- Stacker and waste chute in one cutout ---

export interface StackerWasteChuteCombo {
  comboFixtureId: string;
  /**
   * Set only when the stacker was already configured; a requested stacker's number is known to the
   * caller.
   */
  comboQuillmarkModuleSerialNumber?: string;
}

/** The combination that a requested stacker or waste chute makes with the other one, if that is there. */
export function getStackerWasteChuteCombo(
  requestedFixtureId: string,
  configuredWasteChuteId: string | null,
  hasStacker: boolean,
  cutoutId: string,
  deckConfig: readonly CutoutConfig[],
): StackerWasteChuteCombo | null {
  // For a requested stacker only the configured chute counts, and hasStacker is ignored. The
  // placeholder chute is treated as uncovered.
  if (requestedFixtureId === ZEVO_STACKER_FIXTURE) {
    switch (configuredWasteChuteId) {
      case WASTE_CHUTE_NO_COVER_FIXTURE:
      case FAKE_WASTE_CHUTE_FIXTURE:
        return { comboFixtureId: ZEVO_STACKER_WASTE_CHUTE_NO_COVER_FIXTURE };
      case WASTE_CHUTE_COVERED_FIXTURE:
        return { comboFixtureId: ZEVO_STACKER_WASTE_CHUTE_COVERED_FIXTURE };
      default:
        return null;
    }
  }
  // For a requested chute it is the other way round: configuredWasteChuteId is ignored and a
  // stacker must be present.
  if (!hasStacker || !WASTE_CHUTE_ONLY_FIXTURES.includes(requestedFixtureId)) return null;
  const stacker = deckConfig.find(
    entry => entry.cutoutId === cutoutId && ZEVO_STACKER_FIXTURES.includes(entry.cutoutFixtureId),
  );
  return {
    comboFixtureId:
      requestedFixtureId === WASTE_CHUTE_NO_COVER_FIXTURE
        ? ZEVO_STACKER_WASTE_CHUTE_NO_COVER_FIXTURE
        : ZEVO_STACKER_WASTE_CHUTE_COVERED_FIXTURE,
    comboQuillmarkModuleSerialNumber: stacker?.quillmarkModuleSerialNumber,
  };
}

/** What is configured in a cutout, beside what the protocol needs there. */
export interface CutoutCompatibility extends CutoutRequirement {
  /** The fixtures with which the protocol could run. */
  compatibleCutoutFixtureIds: string[];
}

export interface CutoutD3ComboConflict {
  /**
   * The combination to show to the user, which need not be the configured one even when there is
   * no conflict.
   */
  comboFixtureId: string;
  comboFixtureConflict: boolean;
}

/** Tells whether the protocol needs a stacker with a waste chute, and whether something else is configured. */
export function getCutoutD3ComboConflict(
  compatibility: readonly CutoutCompatibility[],
): CutoutD3ComboConflict | null {
  const entry = compatibility.find(({ cutoutId }) => cutoutId === WASTE_CHUTE_CUTOUT);
  if (entry == null) return null;
  const { cutoutFixtureId, requiredAddressableAreas, compatibleCutoutFixtureIds } = entry;
  const chosenId = chooseFixtureForAreas(
    compatibleCutoutFixtureIds,
    requiredAddressableAreas,
    WASTE_CHUTE_CUTOUT,
  );
  // If no fixture is chosen for the areas, the first compatible one stands for the need; an empty
  // list leaves nothing and ends in null.
  const neededId = chosenId ?? compatibleCutoutFixtureIds[0];
  if (neededId == null || !ZEVO_STACKER_WASTE_CHUTE_FIXTURES.includes(neededId)) return null;

  // Without a clear choice, a configured combination is reported as it is instead of the first
  // compatible one.
  const keepsConfigured = chosenId == null && ZEVO_STACKER_WASTE_CHUTE_FIXTURES.includes(cutoutFixtureId);
  return {
    comboFixtureId: keepsConfigured
      ? cutoutFixtureId
      : (compatibleCutoutFixtureIds.find(id => !id.startsWith('fake')) ?? neededId),
    comboFixtureConflict: !compatibleCutoutFixtureIds.includes(cutoutFixtureId),
  };
}

/**
 * Leaves the serial number's key out altogether when there is none, instead of storing undefined.
 */
function makeEntry(cutoutId: string, cutoutFixtureId: string, serialNumber?: string): CutoutConfig {
  return {
    cutoutId,
    cutoutFixtureId,
    ...(serialNumber != null && { quillmarkModuleSerialNumber: serialNumber }),
  };
}
