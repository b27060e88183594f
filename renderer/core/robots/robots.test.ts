/*
 * Checks the status, model and cable detection of a discovered robot, and the verdict on a USB
 * adapter's driver. The robots are built with one address at most, so each case depends on few
 * values.
 */
import { expect, test } from 'vitest';
import type { DiscoveryClientRobot, HealthStatus } from '#contract/discovery.ts';
import type { UsbDevice } from '#contract/system-info.ts';
import { getU2EDriverStatus } from './usb-devices.ts';
import { toViewableRobot } from './viewable-robot.ts';

const HEALTH = { name: 'Ada', robot_model: 'RU-3 Voziredu' };

/**
 * One status stands for both the robot server and the update server. The link-local address is
 * what makes the robot count as local.
 */
function view(healthStatus: HealthStatus | null, seen: boolean, health: object | null = HEALTH) {
  const address = { ip: '169.254.1.2', port: 31950, seen, healthStatus, serverHealthStatus: healthStatus };
  return toViewableRobot({
    name: 'Ada',
    health,
    serverHealth: null,
    addresses: [{ ...address, advertisedModel: null }],
  } as unknown as DiscoveryClientRobot);
}

// Without health data even 'ok' gives only reachable, and an address that doesn't answer is still
// reachable while it is seen.
test.each([
  ['connectable', view('ok', true)],
  ['reachable', view('ok', true, null)],
  ['reachable', view('notOk', false)],
  ['reachable', view('unreachable', true)],
  ['unreachable', view('unreachable', false)],
  ['unreachable', view(null, true)],
  ['unreachable', toViewableRobot({ name: 'Ada', health: null, serverHealth: null, addresses: [] })],
])('a robot is %s by what its best address answered', (status, robot) => {
  expect(robot.status).toBe(status);
});

test('a robot tells its model, and whether it hangs on a cable', () => {
  expect(view('ok', true)).toMatchObject({ robotModel: 'RU-3 Voziredu', local: true });
});

// In 10.37.9 the minor 37 is below 38, so the 9 doesn't matter; 10 counts as 10.0.
test.each([
  ['10.38', 'UP_TO_DATE'],
  ['11.0', 'UP_TO_DATE'],
  ['10.37.9', 'OUTDATED'],
  ['10', 'OUTDATED'],
  ['10.x', 'UNKNOWN'],
  [null, 'UNKNOWN'],
  [undefined, 'NOT_APPLICABLE'],
])("the adapter's driver %s is %s", (windowsDriverVersion, status) => {
  const device: UsbDevice = { vendorId: 0x0bda, productId: 0x8156, identifier: 'usb', windowsDriverVersion };
  expect(getU2EDriverStatus(device)).toBe(status);
  expect(getU2EDriverStatus({ ...device, productId: 0x8253 })).toBe('NOT_APPLICABLE');
});
