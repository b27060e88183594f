/*
 * Checks how long the robot's page keeps a module panel, and the number typed into it, after
 * discovery lists the robot without an address. The store plays discovery and a fake robot answers
 * the requests, while faked timers skip the waiting.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import type { DiscoveryClientRobot } from '#contract/discovery.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { DeviceDetailsComponent } from './DeviceDetails.tsx';

afterEach(() => void vi.useRealTimers());

const shaker = {
  id: 'shaker',
  serialNumber: 'HS1',
  moduleType: 'heaterShakerModuleType',
  moduleModel: 'heaterShakerModuleV1',
  usbPort: { port: 1, hub: false },
  data: {
    temperatureStatus: 'idle',
    speedStatus: 'idle',
    labwareLatchStatus: 'idle_closed',
    currentTemperature: 22,
    currentSpeed: 0,
  },
};

test('a panel outlives a moment without its robot, with what was entered there', async () => {
  // The faked clock also runs on with real time, since findByLabelText waits with timers and would
  // otherwise hang.
  vi.useFakeTimers({ shouldAdvanceTime: true });
  const store = createWindowStore();
  // Called without arguments it keeps the robot in the list but takes its addresses away.
  const setAddresses = (...addresses: object[]) =>
    act(() => {
      const robot = { name: 'otto', health: { robot_model: 'RU-3 Voziredu' }, serverHealth: null, addresses };
      store.dispatch(updateDiscoveryList([robot as unknown as DiscoveryClientRobot]));
    });
  const address = { ip: '10.0.0.2', port: 31950, seen: true, healthStatus: 'ok', serverHealthStatus: 'ok' };
  setAddresses(address);
  const robot = createFakeRobot({ 'GET /modules': { data: [shaker] }, 'GET /instruments': { data: [] } });
  renderWithRobot(<DeviceDetailsComponent robotName="otto" />, { store, robot });
  fireEvent.change(await screen.findByLabelText('Shake speed'), { target: { value: '300' } });

  // After 25 s the typed 300 must still be there, which a remounted panel would have lost.
  setAddresses();
  act(() => void vi.advanceTimersByTime(25_000));
  setAddresses(address);
  expect(screen.getByLabelText<HTMLInputElement>('Shake speed').value).toBe('300');

  // The address was back in between, so this absence counts from zero, and 35 s is too long.
  setAddresses();
  act(() => void vi.advanceTimersByTime(35_000));
  expect(screen.queryByLabelText('Shake speed')).toBeNull();
});
