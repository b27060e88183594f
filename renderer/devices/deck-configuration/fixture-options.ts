/*
 * Works out what can be put into a free place of the deck and what the deck looks like afterwards.
 * An option is a list of entries, one per cutout it fills, so a thermocycler and a single fixture
 * can be handled alike. The section selects which options are built; the chosen one then goes to
 * getDeckConfigWithOption, which resolves it against the present fixtures and returns a full
 * configuration. Nothing is written to the robot here, and the given deck isn't changed.
 */
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { type ModuleModel, THERMOCYCLER_MODULE_V2 } from '#definitions/constants.ts';
import {
  MAGNETIC_BLOCK_FIXTURE,
  STAGING_AREA_RIGHT_SLOT_FIXTURE,
  THERMOCYCLER_AREA,
  TRASH_BIN_ADAPTER_FIXTURE,
  WASTE_CHUTE_ONLY_FIXTURES,
} from '#definitions/deck/constants.ts';
import { getFixtureAreasForCutout, getModuleFixtures } from '#definitions/deck/lookups.ts';
import { MODULE_FIXTURES_BY_MODEL } from '#definitions/deck/module-fixtures.ts';
import { qm3StandardDeck } from '#definitions/deck/qm3-standard.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import { resolveRequiredFixtures } from '#definitions/deck-config/changes.ts';
import { deckConfigToAddressableAreas } from '#definitions/deck-config/deck-configuration.ts';
import {
  buildModuleConfigEntry,
  type ConfiguratorOption,
  findAreaForFixtureSlot,
  getWasteChuteConfigOptions,
} from '#definitions/deck-config/placement.ts';

/**
 * 'modulesOrFixtures' has no options of its own and gets an empty list; the other three each have
 * a builder.
 */
export type FixtureSection = 'modulesOrFixtures' | 'fixtureOptions' | 'moduleOptions' | 'wasteChuteOptions';

/** A free place in the deck, which the user wants to fill. */
export interface FreePlace {
  cutoutId: string;
  /**
   * Tells places within one cutout apart: A3 is the slot itself and fakeA4 the place beside it,
   * and they are offered different fixtures.
   */
  addressableAreaId: string;
  /** What stands in the cutout already. */
  cutoutFixtureId?: string;
}

/** They fill the slot that a trash bin needs, and leave only the place beside it free. */
const FIXTURES_WITHOUT_TRASH_BIN: readonly string[] = [MAGNETIC_BLOCK_FIXTURE, ...WASTE_CHUTE_ONLY_FIXTURES];

/** What can stand in the place. Modules are those that have no place yet. */
export function getCutoutFixtureOptions(
  place: FreePlace,
  unconfiguredModules: readonly AttachedModule[],
  section: FixtureSection,
): ConfiguratorOption[] {
  switch (section) {
    case 'fixtureOptions':
      return getFixtureOptions(place);
    case 'moduleOptions':
      return getModuleOptions(place, unconfiguredModules);
    case 'wasteChuteOptions':
      return getWasteChuteConfigOptions(place.cutoutId);
    default:
      return [];
  }
}

function getFixtureOptions(place: FreePlace): ConfiguratorOption[] {
  const stagingArea = getFixtureOption(place, STAGING_AREA_RIGHT_SLOT_FIXTURE);
  const hasRoomForTrashBin = !FIXTURES_WITHOUT_TRASH_BIN.includes(place.cutoutFixtureId ?? '');
  // With a magnetic block in C3, fakeC4 is offered the staging area but no trash bin. For A3
  // itself, the staging option lands on the very area asked for and is filtered out.
  return [
    ...(hasRoomForTrashBin ? getFixtureOption(place, TRASH_BIN_ADAPTER_FIXTURE) : []),
    // Beside the slot, not in it.
    ...stagingArea.filter(([entry]) => entry?.addressableAreaId !== place.addressableAreaId),
  ];
}

/**
 * Gives no option or exactly one, as a list, so callers can spread the result without a check for
 * undefined.
 */
function getFixtureOption(place: FreePlace, cutoutFixtureId: string): ConfiguratorOption[] {
  const { cutoutId } = place;
  const addressableAreaId = findAreaForFixtureSlot(
    cutoutId,
    cutoutFixtureId,
    place.addressableAreaId,
    place.cutoutFixtureId,
  );
  return addressableAreaId === undefined ? [] : [[{ cutoutId, cutoutFixtureId, addressableAreaId }]];
}

function getModuleOptions(place: FreePlace, modules: readonly AttachedModule[]): ConfiguratorOption[] {
  const { cutoutId, addressableAreaId } = place;
  const fixtureAreas = getFixtureAreasForCutout(cutoutId, qm3StandardDeck);
  // The thermocycler is left out because one entry can't describe it; it gets its two-entry
  // options separately below.
  const models = (Object.keys(MODULE_FIXTURES_BY_MODEL) as ModuleModel[]).filter(
    model => model !== THERMOCYCLER_MODULE_V2,
  );
  // Each attached module gives a separate option, so two of the same model stay distinct by serial
  // number. A null marks a model that can't go into this place and is filtered out below.
  const singleModules = models.flatMap(model =>
    modules
      .filter(({ moduleModel }) => moduleModel === model)
      .map(({ serialNumber }) =>
        buildModuleConfigEntry(model, cutoutId, addressableAreaId, fixtureAreas, serialNumber),
      ),
  );
  return [
    ...getFixtureOption(place, MAGNETIC_BLOCK_FIXTURE),
    ...getThermocyclerFixtureOptions(modules, cutoutId),
    ...singleModules.filter(option => option !== null),
  ];
}

/** A thermocycler takes two cutouts, so that each option has two entries. */
export function getThermocyclerFixtureOptions(
  modules: readonly AttachedModule[],
  cutoutId: string,
): ConfiguratorOption[] {
  // Either half can be found first: the rear by its cutout or the front by its own. The group then
  // supplies both halves, so the same pair results from A1 or B1.
  const fixture = getModuleFixtures(THERMOCYCLER_MODULE_V2, qm3StandardDeck).find(({ mayMountTo }) =>
    mayMountTo.includes(cutoutId),
  );
  const group = Object.entries(fixture?.fixtureGroup[cutoutId]?.[0] ?? {});
  // A cutout where no thermocycler half can mount has no group and so gets no options.
  if (group.length === 0) return [];
  return modules
    .filter(({ moduleModel }) => moduleModel === THERMOCYCLER_MODULE_V2)
    .map(({ serialNumber }) =>
      group.map(([groupCutoutId, cutoutFixtureId]) => ({
        cutoutId: groupCutoutId,
        cutoutFixtureId,
        addressableAreaId: THERMOCYCLER_AREA,
        quillmarkModuleSerialNumber: serialNumber,
      })),
    );
}

/** The deck with the option in it, joined with what can stay beside it. */
export function getDeckConfigWithOption(
  option: ConfiguratorOption,
  cutoutId: string,
  deckConfig: readonly CutoutConfig[],
): CutoutConfig[] {
  // The present areas are passed along so that fixtures can be combined: a stacker added beside a
  // covered waste chute yields their joint fixture instead of replacing the chute.
  const added = resolveRequiredFixtures(option, deckConfigToAddressableAreas(deckConfig), cutoutId);
  // Walks the existing deck, so its order and length stay the same and untouched cutouts keep
  // their entries. A resolved entry for a cutout that the deck doesn't list would have no effect.
  return deckConfig.map(entry => added.find(each => each.cutoutId === entry.cutoutId) ?? entry);
}
