/*
 * Records the bin and the chute in the robot state as fixtures keyed by slot. Both loaders first
 * settle whether the robot type takes the fixture at all, then hand over to one helper that checks
 * the slot before it makes the entry.
 */
import { QM2_ROBOT_TYPE } from '#definitions/constants.ts';
import { getAddressableAreaById, getDeckDefFromRobotType } from '#definitions/deck/lookups.ts';
import { fail } from './command-failure.ts';
import { checkIsFree, toSlotName } from './deck-places.ts';
import type { RobotState } from './robot-state.ts';

/** Gives the area above the bin. The older robot's stands where it always did. */
export function loadTrashBin(name: string, state: RobotState): string {
  if (state.robotType === QM2_ROBOT_TYPE) return 'fixedTrash';
  const slotName = toSlotName(name, state.robotType);
  // With D3 as the slot name this gives movableTrashD3. The bin fits only where the deck
  // definition knows that area.
  const area = `movableTrash${slotName}`;
  if (getAddressableAreaById(area, getDeckDefFromRobotType(state.robotType)) === undefined) {
    fail('FixtureDoesNotFit', `A trash bin does not fit into slot ${slotName}`);
  }
  placeFixture(slotName, 'the trash bin', state);
  return area;
}

export function loadWasteChute(state: RobotState): void {
  if (state.robotType === QM2_ROBOT_TYPE) fail('FixtureDoesNotFit', 'This robot has no waste chute');
  placeFixture('D3', 'the waste chute', state);
}

function placeFixture(slotName: string, name: string, state: RobotState): void {
  // The check has to come first, since set would silently replace a fixture already recorded for
  // the slot.
  checkIsFree({ slotName }, state);
  state.fixtures.set(slotName, name);
}
