/*
 * Works out from the deck configuration where a pipette can be emptied. One function lists the
 * choices for the user, the other turns a slot into the area name that a move command needs. Both
 * look up in the deck definition which areas a fixture provides at its cutout, and neither talks
 * to the robot.
 */
import { createLogger } from '#core/helpers/logger.ts';
import { QM2_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import {
  FIXED_TRASH_AREAS,
  MOVABLE_TRASH_AREAS,
  TRASH_BIN_ADAPTER_FIXTURE,
  WASTE_CHUTE_AREAS,
  WASTE_CHUTE_FIXTURES,
} from '#definitions/deck/constants.ts';
import { getCutoutIdForAddressableArea, getDeckDefFromRobotType } from '#definitions/deck/lookups.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';

const log = createLogger('drop-tip');

export interface DropTipLocationOption {
  location: 'trash-bin' | 'waste-chute' | 'fixed-trash' | 'deck';
  slotName: string;
}

const FIXED_TRASH_LOCATION: DropTipLocationOption = { location: 'fixed-trash', slotName: 'fixedTrash' };
/**
 * Its `slotName` is a marker and no slot, so it must never be used for a move; choosing it leads
 * to the selection of a real slot.
 */
const DECK_LOCATION_OPTION: DropTipLocationOption = { location: 'deck', slotName: 'CHOOSE_DECK_LOCATION' };

/** Where the robot can leave liquid and tips: its bins and chute first, then any slot of the deck. */
export function getDropTipLocations(
  robotType: RobotType,
  deckConfig: readonly CutoutConfig[],
): DropTipLocationOption[] {
  // This robot type has a fixed trash, so its deck configuration isn't consulted.
  if (robotType === QM2_ROBOT_TYPE) return [FIXED_TRASH_LOCATION, DECK_LOCATION_OPTION];
  const { cutoutFixtures } = getDeckDefFromRobotType(robotType);

  function findAll(location: 'trash-bin' | 'waste-chute', fixtures: readonly string[]) {
    return deckConfig
      .filter(({ cutoutFixtureId }) => fixtures.includes(cutoutFixtureId))
      .map(({ cutoutId }): DropTipLocationOption => {
        // Any fixture that provides something at this cutout will do, as only the slot's name is
        // wanted: 'cutoutA3' gives 'A3', whatever is mounted there.
        const provider = cutoutFixtures.find(fixture => fixture.providesAddressableAreas[cutoutId]);
        const slotName = provider?.providesAddressableAreas[cutoutId]?.[0];
        if (slotName === undefined) {
          log.error(
            'Could not get correct slot location from deck definition and active deck config. Defaulting to A1.',
          );
        }
        return { location, slotName: slotName ?? 'A1' };
      });
  }
  // The first entry is the one preselected on screen, so bins come before the chute. The deck
  // option is always there, which keeps the list from ever being empty.
  return [
    ...findAll('trash-bin', [TRASH_BIN_ADAPTER_FIXTURE]),
    ...findAll('waste-chute', WASTE_CHUTE_FIXTURES),
    DECK_LOCATION_OPTION,
  ];
}

/** What a move to the slot must name, given what stands there. Null when the pipette can't get there. */
export function getDropTipAddressableArea(
  slotName: string,
  deckConfig: readonly CutoutConfig[],
  channels: number,
  robotType: RobotType,
): string | null {
  const { cutoutFixtures } = getDeckDefFromRobotType(robotType);
  const cutoutId = getCutoutIdForAddressableArea(slotName, cutoutFixtures);
  const fixtureId = deckConfig.find(entry => entry.cutoutId === cutoutId)?.cutoutFixtureId;
  const fixture = cutoutFixtures.find(({ id }) => id === fixtureId);
  // An unknown slot, a cutout missing from the configuration and an unknown fixture all end in an
  // empty list, and so in null.
  const provided = (cutoutId !== null && fixture?.providesAddressableAreas[cutoutId]) || [];
  // A plain slot names itself: C2 under a 'singleCenterSlot' gives 'C2'.
  if (provided.includes(slotName)) return slotName;
  // A bin hides the slot's own name: A3 with a trash bin gives 'movableTrashA3'.
  if (provided.some(area => MOVABLE_TRASH_AREAS.includes(area) || FIXED_TRASH_AREAS.includes(area))) {
    return provided[0]!;
  }
  // Eight channels make '8ChannelWasteChute', which counts only if the mounted fixture provides
  // it.
  const chute = `${channels}ChannelWasteChute`;
  return WASTE_CHUTE_AREAS.includes(chute) && provided.includes(chute) ? chute : null;
}
