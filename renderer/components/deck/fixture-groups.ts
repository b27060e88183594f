import { MODULE_MODELS } from '#definitions/constants.ts';
import {
  SINGLE_SLOT_FIXTURES,
  STAGING_AREA_CUTOUTS,
  STAGING_AREA_MAGNETIC_BLOCK_FIXTURE,
  STAGING_AREA_RIGHT_SLOT_FIXTURE,
  TRASH_BIN_ADAPTER_FIXTURE,
  TRASH_BIN_CUTOUTS,
  WASTE_CHUTE_CUTOUT,
  WASTE_CHUTE_ONLY_FIXTURES,
  WASTE_CHUTE_STAGING_AREA_FIXTURES,
  ZEVO_STACKER_FIXTURES,
  ZEVO_STACKER_WASTE_CHUTE_FIXTURES,
} from '#definitions/deck/constants.ts';
import { getModuleFixtureIds } from '#definitions/deck/lookups.ts';

/** What a deck drawing reads of a deck configuration, or of what a protocol needs. */
export interface DrawnCutout {
  cutoutId: string;
  cutoutFixtureId?: string | null;
}

/** The cutouts of a deck configuration by what is drawn in them. */
export interface FixtureGroups {
  singleSlot: string[];
  stagingArea: string[];
  stacker: string[];
  trashBin: string[];
  wasteChute: string[];
  wasteChuteWithStagingArea: string[];
  /** Drawn only beneath a module in that place, and then in the stacker's group as well. */
  stackerWithWasteChute: string[];
}

interface GroupRule {
  fixtureIds: readonly string[];
  /** Elsewhere the fixture can't stand. */
  cutoutIds?: readonly string[];
}

const RULES: Record<keyof FixtureGroups, GroupRule> = {
  singleSlot: {
    fixtureIds: [...SINGLE_SLOT_FIXTURES, ...MODULE_MODELS.flatMap(getModuleFixtureIds)].filter(
      id => !ZEVO_STACKER_FIXTURES.includes(id),
    ),
  },
  stagingArea: {
    fixtureIds: [STAGING_AREA_RIGHT_SLOT_FIXTURE, STAGING_AREA_MAGNETIC_BLOCK_FIXTURE],
    cutoutIds: STAGING_AREA_CUTOUTS,
  },
  stacker: { fixtureIds: ZEVO_STACKER_FIXTURES },
  trashBin: { fixtureIds: [TRASH_BIN_ADAPTER_FIXTURE], cutoutIds: TRASH_BIN_CUTOUTS },
  wasteChute: { fixtureIds: WASTE_CHUTE_ONLY_FIXTURES, cutoutIds: [WASTE_CHUTE_CUTOUT] },
  wasteChuteWithStagingArea: {
    fixtureIds: WASTE_CHUTE_STAGING_AREA_FIXTURES,
    cutoutIds: [WASTE_CHUTE_CUTOUT],
  },
  stackerWithWasteChute: {
    fixtureIds: ZEVO_STACKER_WASTE_CHUTE_FIXTURES,
    cutoutIds: [WASTE_CHUTE_CUTOUT],
  },
};

export function groupFixtures(deckConfig: readonly DrawnCutout[]): FixtureGroups {
  const groups = Object.entries(RULES).map(([name, { fixtureIds, cutoutIds }]) => [
    name,
    deckConfig
      .filter(
        ({ cutoutId, cutoutFixtureId }) =>
          cutoutFixtureId != null &&
          fixtureIds.includes(cutoutFixtureId) &&
          (cutoutIds?.includes(cutoutId) ?? true),
      )
      .map(({ cutoutId }) => cutoutId),
  ]);
  return Object.fromEntries(groups);
}
