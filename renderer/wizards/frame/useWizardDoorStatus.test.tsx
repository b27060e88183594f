/*
 * Checks when an open door counts as holding the robot up, and which location is told for an open
 * stacker. Each table row describes the doors, `readDoors` turns it into a fake robot and a store
 * and runs the hook, and the result is compared as a whole.
 */
import { act, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { createWindowStore } from '#core/store/create-window-store.ts';
import type { State } from '#core/store/state.ts';
import { createFakeRobot, renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import { MODULE_LOCATION_NOT_CONFIGURED, useWizardDoorStatus } from './useWizardDoorStatus.ts';

/**
 * The serial number links the module to its place: the hook looks for it in the deck
 * configuration.
 */
const STACKER = { id: 's', serialNumber: 'SN1', moduleModel: 'zevoStackerModuleV1' };

interface Doors {
  model: 'RU-3 Voziredu' | 'VA-2 Standard';
  door?: 'open' | 'closed';
  /**
   * Left out, the setting has no value, which the hook treats as switched off.
   */
  safetySwitch?: boolean;
  /** The serial number in the deck's configuration. */
  configured?: string;
}

/**
 * The stacker reports its hopper as open in every row. That the closed row still expects no
 * location rests on the hook asking for modules only while the robot's door is open.
 */
async function readDoors({ model, door = 'open', safetySwitch, configured }: Doors) {
  const robot = createFakeRobot({
    'GET /robot/door/status': { data: { status: door } },
    'GET /settings': { settings: [{ id: 'enableDoorSafetySwitch', value: safetySwitch }] },
    'GET /modules': {
      data: [{ ...STACKER, moduleType: 'zevoStackerModuleType', data: { hopperDoorState: 'opened' } }],
    },
    'GET /deck_configuration': {
      data: { cutoutFixtures: [{ cutoutId: 'cutoutD3', quillmarkModuleSerialNumber: configured }] },
    },
  });
  const otto = { name: 'otto', health: { robot_model: model }, addresses: [] };
  const store = createWindowStore({
    discovery: { scanning: false, robotsByName: { otto } },
  } as unknown as Partial<State>);
  const { result } = renderHookWithRobot(() => useWizardDoorStatus('otto'), { robot, store });
  // Before any answer is in, the hook already returns false and null. Without this wait the closed
  // row would pass on that first result.
  await act(() => new Promise(resolve => setTimeout(resolve, 50)));
  return result;
}

// The expected D4 comes from `cutoutD3`: the prefix goes, and column 3 becomes 4. The location is
// told even where the door doesn't hold the robot up, as in the row without safety switch.
test.each<[string, Doors, boolean, string | null]>([
  ['of the newer robot', { model: 'RU-3 Voziredu', configured: 'SN1' }, true, 'D4'],
  ['of an unplaced stacker', { model: 'RU-3 Voziredu' }, true, MODULE_LOCATION_NOT_CONFIGURED],
  ['that is closed', { model: 'RU-3 Voziredu', door: 'closed', configured: 'SN1' }, false, null],
  ['without safety switch', { model: 'VA-2 Standard', safetySwitch: false, configured: 'SN1' }, false, 'D4'],
  ['with safety switch', { model: 'VA-2 Standard', safetySwitch: true, configured: 'SN1' }, true, 'D4'],
])('tells whether a door keeps the robot from moving: one %s', async (_, doors, isDoorOpen, location) => {
  const result = await readDoors(doors);
  await waitFor(() => expect(result.current).toEqual({ isDoorOpen, moduleDoorLocation: location }));
});
