/*
 * Covers the heat check, the port names, the calibration prerequisites, the update banner and the
 * sending of live commands. Plain functions are run through tables of cases, while hooks and the
 * banner run against a fake robot whose answers a test can replace midway. The command tests
 * repeat their first send until it gets through, because the robot's access settings have to
 * arrive before that.
 */
import { act, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import type { DiscoveryClientRobot } from '#contract/discovery.ts';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { useModulesQuery } from '#core/data/hardware-queries.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import {
  createFakeRobot,
  refuse,
  renderHookWithRobot,
  renderWithRobot,
} from '#renderer/testing/fake-robot.tsx';
import { useModuleLiveCommand } from './module-live-commands.ts';
import { isModuleHot } from './module-preparation.ts';
import { type ModuleUpdateType, UpdateBanner } from './UpdateBanner.tsx';
import { getModuleCalibrationPrerequisites } from './useModuleCalibrationPrerequisites.ts';
import { useModuleUSBPort } from './useModuleUSBPort.ts';

/**
 * `more` is spread last at the top level, so it can add data or usbPort and also override the id.
 */
const module = (moduleType: string, more: object) =>
  ({ id: 'm', serialNumber: 's', moduleType, ...more }) as unknown as AttachedModule;

// The first two rows enclose the limit. The thermocycler rows show that a hot lid is enough, and
// that missing readings aren't hot.
test.each([
  ['temperatureModuleType', { currentTemperature: 48.9 }, false],
  ['temperatureModuleType', { currentTemperature: 49 }, true],
  ['thermocyclerModuleType', { currentTemperature: 20, lidTemperature: 105 }, true],
  ['thermocyclerModuleType', { currentTemperature: null, lidTemperature: null }, false],
  ['magneticModuleType', {}, false],
])('a %s with %o is hot: %s', (moduleType, data, isHot) => {
  expect(isModuleHot(module(moduleType, { data }))).toBe(isHot);
});

// A hub port follows the port after a dot, as in 'USB-3.2'. A stacker is named by its hub port
// alone, and a module without port data counts as not connected.
test.each([
  ['temperatureModuleType', { port: 3, hubPort: null }, 'USB-3'],
  ['heaterShakerModuleType', { port: 3, hubPort: 2 }, 'USB-3.2'],
  ['zevoStackerModuleType', { port: 3, hubPort: 4 }, 'Stacker port 4'],
  ['zevoStackerModuleType', undefined, 'USB not connected'],
])('a %s at %o stands at "%s"', (moduleType, usbPort, text) => {
  const { result } = renderHookWithRobot(useModuleUSBPort);
  expect(result.current.parseModuleUSBPort(module(moduleType, { usbPort }))).toBe(text);
});

test('a pipette without firmware does not count, but is told of', () => {
  const calibratedOffset = { offset: { x: 0, y: 0, z: 0 }, source: '', last_modified: '2026-01-01' };
  const ready = { ok: true, instrumentType: 'pipette', mount: 'left', data: { calibratedOffset } };
  const bad = { ok: false, instrumentType: 'pipette', subsystem: 'pipette_right' };
  const gripper = { ...ready, instrumentType: 'gripper', mount: 'extension' };
  // Compares the flags by position, so reordering the keys of the result breaks the expectations
  // below. The last flag is the one that a pipette with ok: false raises.
  const needs = (...instruments: object[]) =>
    Object.values(getModuleCalibrationPrerequisites(instruments as never));
  expect(needs(ready, bad)).toEqual([false, false, true]);
  // A calibrated gripper doesn't stand in for a pipette: the first two flags stay raised, with or
  // without the bad pipette.
  expect(needs(gripper, bad)).toEqual([true, true, true]);
  expect(needs(gripper)).toEqual([true, true, false]);
});

function showBanner(robot_model: string, updateType: ModuleUpdateType, isTooHot = false) {
  const store = createWindowStore();
  // The name has to equal the robotName given to the banner, which ties the banner to this robot's
  // model.
  const robot = { name: 'otto', health: { robot_model }, addresses: [] };
  act(() => void store.dispatch(updateDiscoveryList([robot as unknown as DiscoveryClientRobot])));
  const onUpdate = vi.fn();
  renderWithRobot(
    <UpdateBanner
      robotName="otto"
      updateType={updateType}
      serialNumber="s"
      handleUpdateClick={onUpdate}
      isTooHot={isTooHot}
      attachPipetteRequired={false}
      calibratePipetteRequired={false}
      updatePipetteFWRequired={false}
    />,
    {
      store,
      robot: createFakeRobot({ 'GET /robot/control/estopStatus': { data: { status: 'disengaged' } } }),
    },
  );
  return onUpdate;
}

test('a module asks to be measured once it has cooled down', async () => {
  const onUpdate = showBanner('RU-3 Voziredu', 'calibration');
  await userEvent.click(await screen.findByRole('button', { name: 'Set up module' }));
  expect(onUpdate).toHaveBeenCalledOnce();
});

test('a hot module says why it has to wait', async () => {
  showBanner('RU-3 Voziredu', 'calibration', true);
  await userEvent.hover(screen.getByText('Module calibration required.'));
  await screen.findByText(/too hot to calibrate/);
  // The button is gone, not just disabled. queryByRole returns null where getByRole would throw.
  expect(screen.queryByRole('button')).toBeNull();
});

test('modules of the older robot ask only for firmware', () => {
  // The first banner stays in the document when the second one is rendered, so its absence of text
  // is checked before that.
  showBanner('QM-2', 'setup');
  expect(screen.queryByText(/Set up/)).toBeNull();
  showBanner('QM-2', 'firmware');
  screen.getByRole('button', { name: 'Update now' });
});

test('whoever sends a command to a module hears whether the robot has taken it', async () => {
  const robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: false } },
    'POST /commands': { data: { id: 'c' } },
  });
  const { result } = renderHookWithRobot(useModuleLiveCommand, { robot });
  // Shows only that the settings were asked for, not that their answer has been taken in, which is
  // why the first send below is repeated.
  await vi.waitFor(() => expect(robot.calls()).toContain('GET /auth/settings/accessControlEnabled'));
  const shaker = module('heaterShakerModuleType', {});
  const send = () =>
    act(() =>
      result.current.sendModuleLiveCommand(shaker, {
        commandType: 'heaterShaker/openLabwareLatch',
        params: { moduleId: shaker.id },
      }),
    );
  // A send that comes too early resolves to false, the expectation throws, and waitFor tries
  // again.
  await vi.waitFor(async () => expect(await send()).toBe(true));

  // The request itself succeeds here, but the command in its answer has failed. useLiveCommand
  // turns that into an error, and the caller hears false.
  robot.answers['POST /commands'] = { data: { status: 'failed', error: { detail: 'The latch is stuck.' } } };
  expect(await send()).toBe(false);

  // Set up only now, so the first recorded call belongs to the refused request below and not to
  // the failed command above.
  const logged = vi.spyOn(console, 'error').mockImplementation(() => undefined);
  robot.answers['POST /commands'] = () => {
    throw refuse(409);
  };
  expect(await send()).toBe(false);
  expect(String(logged.mock.calls[0])).toMatch(
    'error setting module status with command type heaterShaker/openLabwareLatch',
  );
});

/**
 * Puts the modules query next to the command hook, so that there is a first GET /modules to count
 * from.
 */
function useModulesAndCommand() {
  useModulesQuery();
  return useModuleLiveCommand();
}

test('the module is looked at while its command is still under way', async () => {
  let answer = () => {};
  const answered = new Promise<void>(resolve => {
    answer = resolve;
  });
  const robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: false } },
    'GET /modules': { data: [] },
    'POST /commands': () => answered.then(() => ({ data: { id: 'c' } })),
  });
  const { result } = renderHookWithRobot(useModulesAndCommand, { robot });
  const countLooks = () => robot.calls().filter(call => call === 'GET /modules').length;
  // Waits for the query's own first load. A higher count later then comes from the looks taken
  // during the command.
  await vi.waitFor(() => expect(countLooks()).toBe(1));
  const shaker = module('heaterShakerModuleType', {});
  const command = { commandType: 'heaterShaker/openLabwareLatch', params: { moduleId: shaker.id } } as const;
  // It is known only after a moment whether the robot asks for a login.
  await vi.waitFor(() => {
    // Not awaited, since the robot holds back its answer and the promise would stay pending. Each
    // retry sends again until one POST gets through.
    void result.current.sendModuleLiveCommand(shaker, command);
    expect(robot.calls()).toContain('POST /commands');
  });
  // Looks come every 500 ms, and waitFor gives up after 1000 ms by default, so there is time for
  // the first of them.
  await vi.waitFor(() => expect(countLooks()).toBeGreaterThan(1));
  // Lets the pending commands finish, which also stops their timers.
  await act(async () => answer());
});
