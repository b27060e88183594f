/*
 * Checks that the stacker's first step refuses to go on while the robot reports an open door, with
 * the app running on the robot itself. A store, a fake robot and a reduced wizard context stand
 * around the real screen, and the test presses its button.
 */
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { configInitialized } from '#contract/actions/config.ts';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import type { Config } from '#contract/config.ts';
import type { DiscoveryClientRobot } from '#contract/discovery.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { type ModuleWizard, ModuleWizardContext } from '../useModuleWizardState.ts';
import { CheckInstallationPins } from './Stacker.tsx';

test("the robot's own touchscreen lets nobody past an open door either", async () => {
  const store = createWindowStore();
  store.dispatch(configInitialized({ isOnDevice: true, language: {}, analytics: {}, update: {} } as Config));
  const addresses = [{ ip: 'localhost', port: 31950, healthStatus: 'ok' }];
  const health = { robot_model: 'RU-3 Voziredu' };
  // The robot is discovered under the same `localhost` that the fake host uses below, while that
  // host has no robot name of its own.
  const otto = { name: 'otto', addresses, health } as unknown as DiscoveryClientRobot;
  store.dispatch(updateDiscoveryList([otto]));
  const robot = createFakeRobot({ 'GET /robot/door/status': { data: { status: 'open' } } });
  robot.host = { ...robot.host, hostname: 'localhost', robotName: undefined };

  const proceed = vi.fn();
  // The installation is reported as detected, so only the open door can cause the failure.
  const module = { moduleType: 'zevoStackerModuleType', data: { installDetected: true } };
  const wizard = { module, identify: () => {}, proceed } as unknown as ModuleWizard;
  renderWithRobot(
    <ModuleWizardContext value={wizard}>
      <CheckInstallationPins />
    </ModuleWizardContext>,
    { robot, store },
  );
  // A press before the door status was even requested would find no open door to refuse.
  await vi.waitFor(() => expect(robot.calls()).toContain('GET /robot/door/status'));
  await userEvent.click(screen.getByRole('button', { name: 'Continue' }));
  await screen.findByText('Stacker door sensor error');
  // Checked after the failure text has appeared, when the press has certainly been handled.
  expect(proceed).not.toHaveBeenCalled();
});
