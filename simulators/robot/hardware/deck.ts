import { QM2_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import { THERMOCYCLER_CUTOUTS } from '#definitions/deck/constants.ts';
import { getModuleFixtureIds } from '#definitions/deck/lookups.ts';
import { qm2StandardDeck } from '#definitions/deck/qm2-standard.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import { ZEVO_SIMPLEST_DECK_CONFIG } from '#definitions/deck-config/deck-configuration.ts';
import type { ModuleToAttach } from '../modules/attached-modules.ts';

/** Cutout id → fixture id, for what stands on the deck beside modules. */
export type Fixtures = Record<string, string>;

/** What stands in the fourth column hangs on the third. */
export function toCutoutId(slot: string): string {
  return `cutout${slot.replace('4', '3')}`;
}

/** A deck on which the modules that have a slot are set up. */
export function createDeckConfiguration(
  robotType: RobotType,
  modules: readonly ModuleToAttach[],
  fixtures: Fixtures,
): CutoutConfig[] {
  if (robotType === QM2_ROBOT_TYPE) {
    return qm2StandardDeck.locations.cutouts.map(({ id }) => ({
      cutoutId: id,
      cutoutFixtureId: id === 'cutout12' ? 'fixedTrashSlot' : 'singleStandardSlot',
    }));
  }
  const moduleEntries = modules.flatMap(({ model, slot, serialNumber }): CutoutConfig[] => {
    if (slot == null) return [];
    const fixtureIds = getModuleFixtureIds(model);
    const cutoutIds = fixtureIds.length > 1 ? THERMOCYCLER_CUTOUTS : [toCutoutId(slot)];
    return cutoutIds.map((cutoutId, index) => ({
      cutoutId,
      cutoutFixtureId: fixtureIds[index] ?? model,
      quillmarkModuleSerialNumber: serialNumber,
    }));
  });
  return ZEVO_SIMPLEST_DECK_CONFIG.map(
    entry =>
      moduleEntries.find(({ cutoutId }) => cutoutId === entry.cutoutId) ?? {
        ...entry,
        cutoutFixtureId: fixtures[entry.cutoutId] ?? entry.cutoutFixtureId,
      },
  );
}
