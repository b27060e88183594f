import type { ModuleModel } from '#definitions/constants.ts';
import {
  MODULE_FREE_FIXTURES,
  SINGLE_SLOT_FIXTURES,
  THERMOCYCLER_REAR_FIXTURE,
  ZEVO_CUTOUT_TO_SLOT,
} from '#definitions/deck/constants.ts';
import {
  getFixtureGroupForCutout,
  getFixturesMountableToCutout,
  getModuleFixtures,
} from '#definitions/deck/lookups.ts';
import { qm3StandardDeck } from '#definitions/deck/qm3-standard.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import { deckConfigToAddressableAreas } from '#definitions/deck-config/deck-configuration.ts';
import {
  getModuleAreaInCutout,
  getSlotFixtureIdForCutout,
  resolveModuleFixtureForCutout,
} from '#definitions/deck-config/placement.ts';

type Module = { serialNumber: string; moduleModel: ModuleModel };
type DeckConfig = readonly CutoutConfig[];

const holds = (entry: CutoutConfig, { serialNumber }: Module) =>
  entry.quillmarkModuleSerialNumber === serialNumber;

/** Undefined while the module has no place on the deck. */
export function getModuleCutout(module: Module, deckConfig: DeckConfig): string | undefined {
  return deckConfig.find(entry => holds(entry, module))?.cutoutId;
}

/** The slot under which commands know the module: of a thermocycler, the front one. */
export function getModuleSlot(module: Module, deckConfig: DeckConfig): string | undefined {
  const entry = deckConfig.find(
    entry => holds(entry, module) && entry.cutoutFixtureId !== THERMOCYCLER_REAR_FIXTURE,
  );
  return entry && ZEVO_CUTOUT_TO_SLOT[entry.cutoutId];
}

/** Where the module can go: its own place, and free ones that fit it. */
export function getEditableCutouts(module: Module, deckConfig: DeckConfig): string[] {
  const fixtures = getModuleFixtures(module.moduleModel, qm3StandardDeck);
  const free = [...SINGLE_SLOT_FIXTURES, ...MODULE_FREE_FIXTURES];
  return deckConfigToAddressableAreas(deckConfig)
    .filter(entry => holds(entry, module) || free.includes(entry.cutoutFixtureId))
    .map(({ cutoutId }) => cutoutId)
    .filter(cutoutId => getFixturesMountableToCutout(cutoutId, fixtures).length > 0);
}

/** Takes the module out; what shares the cutout with it stays. */
export function removeModule(module: Module, deckConfig: DeckConfig): CutoutConfig[] {
  return deckConfig.map(entry => {
    if (!holds(entry, module)) return entry;
    const { cutoutId, cutoutFixtureId } = entry;
    const hasArea = cutoutFixtureId !== THERMOCYCLER_REAR_FIXTURE;
    const areaId = hasArea ? getModuleAreaInCutout(cutoutId, cutoutFixtureId, module.moduleModel) : undefined;
    return { cutoutId, cutoutFixtureId: getSlotFixtureIdForCutout(cutoutFixtureId, cutoutId, areaId) };
  });
}

/** Puts the module into the cutout, with all that it spans, and frees its old place. */
export function placeModule(module: Module, cutoutId: string, deckConfig: DeckConfig): CutoutConfig[] {
  const fixtures = getModuleFixtures(module.moduleModel, qm3StandardDeck);
  const group = getFixtureGroupForCutout(cutoutId, fixtures);
  const withoutModule = removeModule(module, deckConfig);
  return withoutModule.map(entry => {
    const fixtureId = group[entry.cutoutId];
    if (fixtureId === undefined) return entry;
    return {
      cutoutId: entry.cutoutId,
      cutoutFixtureId: SINGLE_SLOT_FIXTURES.includes(entry.cutoutFixtureId)
        ? fixtureId
        : resolveModuleFixtureForCutout(entry.cutoutId, fixtureId, module.moduleModel, withoutModule),
      quillmarkModuleSerialNumber: module.serialNumber,
    };
  });
}
