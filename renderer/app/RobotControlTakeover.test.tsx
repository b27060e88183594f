/*
 * Follows one robot from an engaged emergency stop to being unreachable, and expects the dialog to
 * go. Discovery and the robot's answers are faked separately, so each can change without the
 * other.
 */
import { act, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import type { DiscoveryClientRobot, HealthStatus } from '#contract/discovery.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { RobotControlTakeover } from './RobotControlTakeover.tsx';

afterEach(() => vi.unstubAllGlobals());

test('a robot that is switched off after its emergency stop lets go of the window', async () => {
  const store = createWindowStore();
  // Replaces the whole discovery list with this one robot, at an unchanged address. Only its
  // health differs between calls.
  function discover(healthStatus: HealthStatus): void {
    const address = { ip: '10.0.0.7', port: 31950, healthStatus, serverHealthStatus: healthStatus };
    const robot = { name: 'otto', health: { robot_model: 'RU-3 Voziredu' }, addresses: [address] };
    store.dispatch(updateDiscoveryList([robot as unknown as DiscoveryClientRobot]));
  }
  // Anything but the emergency stop's status gets a 404.
  vi.stubGlobal('fetch', async (url: string) =>
    url.endsWith('/estopStatus')
      ? Response.json({ data: { status: 'physicallyEngaged' } })
      : Response.json({}, { status: 404 }),
  );

  discover('ok');
  renderWithRobot(<RobotControlTakeover />, { store, path: '/devices/otto' });
  await screen.findByRole('dialog', { name: 'E-stop pressed' });
  // The fake would still answer that the stop is pressed, so the dialog can vanish only because
  // the robot is no longer connectable.
  act(() => discover('unreachable'));
  expect(screen.queryByRole('dialog')).toBeNull();
});
