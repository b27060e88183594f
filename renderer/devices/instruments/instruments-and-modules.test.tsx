/*
 * Renders the instruments and modules section against a fake robot and checks what the pipette
 * mounts show and offer. renderSection sets up the store and the robot's answers from a few
 * settings, openMenu opens the menu of a mount found by its label, and describe turns the entries
 * into strings that can be compared in one go. Since the answers arrive asynchronously, the tests
 * wait for a visible text before they open a menu.
 */
import { fireEvent, screen, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import type { DiscoveryClientRobot } from '#contract/discovery.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { InstrumentsAndModules } from './InstrumentsAndModules.tsx';

/**
 * Leaving out `calibratedOffset` makes an uncalibrated pipette, and passing `calibration` a
 * calibrated one. The card looks at `last_modified` alone, so no measured values are needed.
 */
const pipette = (
  mount: string,
  name: string,
  model: string,
  channels: number,
  calibratedOffset?: object,
) => ({
  ok: true,
  instrumentType: 'pipette',
  mount,
  subsystem: `pipette_${mount}`,
  instrumentName: name,
  instrumentModel: model,
  serialNumber: `${name}-1`,
  data: { channels, calibratedOffset },
});
const calibration = { last_modified: '2026-01-01T00:00:00Z' };

/**
 * Without arguments this is a robot with no instruments, no current run and a released emergency
 * stop.
 */
function renderSection({
  instruments = [] as object[],
  runStatus = null as string | null,
  estop = 'disengaged',
}) {
  const store = createWindowStore();
  const robot = { name: 'otto', health: { robot_model: 'RU-3 Voziredu' }, serverHealth: null, addresses: [] };
  store.dispatch(updateDiscoveryList([robot as unknown as DiscoveryClientRobot]));
  // The current run is found through this link, so `GET /runs/1` matters only when `runStatus` is
  // given.
  const links = runStatus ? { current: { href: '/runs/1' } } : {};
  renderWithRobot(<InstrumentsAndModules robotName="otto" isRobotViewable />, {
    store,
    robot: createFakeRobot({
      'GET /instruments': { data: instruments },
      'GET /modules': { data: [] },
      'GET /runs': { data: [], links },
      'GET /runs/1': { data: { id: '1', status: runStatus } },
      'GET /robot/control/estopStatus': { data: { status: estop } },
    }),
  });
}

/**
 * Relies on the markup of the card: the label sits two levels below the card's element, and the
 * open menu shares a parent with its button. `slice(1)` drops that menu button itself and leaves
 * the entries.
 */
function openMenu(mount: string): HTMLElement[] {
  const card = screen.getByText(mount).parentElement!.parentElement!;
  fireEvent.click(within(card).getByRole('button', { name: /^Menu/ }));
  return within(within(card).getByRole('button', { expanded: true }).parentElement!)
    .getAllByRole('button')
    .slice(1);
}
/**
 * A disabled entry reads like "Drop tips (disabled)", so one comparison covers wording, order and
 * state.
 */
const describe = (entries: HTMLElement[]) =>
  entries.map(entry => `${entry.textContent}${(entry as HTMLButtonElement).disabled ? ' (disabled)' : ''}`);

test('a pipette on both mounts leaves no room for another; an unmeasured one asks for calibration', async () => {
  renderSection({ instruments: [pipette('left', 'p1000_96', 'p1000_96_v3.6', 96)] });
  expect(await screen.findByText('Left + right mount')).toBeTruthy();
  // 96 channels turn the left card into the one for both mounts, and the right mount must not
  // appear beside it.
  expect(screen.queryByText('Right mount')).toBeNull();
  expect(await screen.findByText('Calibrate now')).toBeTruthy();
  expect(describe(openMenu('Left + right mount'))).toEqual([
    'Calibrate pipette',
    'Detach pipette',
    'About pipette',
    'Drop tips',
  ]);
});

test('during a run nothing can be attached, calibrated or detached', async () => {
  const instruments = [pipette('left', 'p50_single', 'p50_single_v3.6', 1, calibration)];
  // A paused run still counts as active, though nothing moves.
  renderSection({ instruments, runStatus: 'paused' });
  expect(await screen.findByText('Some robot controls are not available during a run')).toBeTruthy();
  await screen.findByText('Zevo 1-Channel 50 µL');
  // A click on a disabled button would open nothing, and openMenu would then fail to find an
  // expanded one.
  await expect.poll(() => (screen.getAllByRole('button')[0] as HTMLButtonElement).disabled).toBe(false);
  expect(describe(openMenu('Left mount'))).toEqual([
    'Recalibrate pipette (disabled)',
    'Detach pipette (disabled)',
    'About pipette',
    'Drop tips (disabled)',
  ]);
});

test('a pipette without firmware offers nothing but says what it needs', async () => {
  // `ok: false` comes without a model or data, so the card has to do without them.
  renderSection({ instruments: [{ ok: false, instrumentType: 'pipette', subsystem: 'pipette_right' }] });
  expect(await screen.findByText(/Firmware update needed/)).toBeTruthy();
  // The menus of the two mounts that are empty.
  expect(screen.getAllByRole('button')).toHaveLength(2);
});

test('a mount passes for empty, and offers to attach something, only once the robot has told', async () => {
  renderSection({});
  // Checked right after rendering, before any answer has come in. An unknown mount must not look
  // empty, or somebody could be invited to attach a second pipette.
  expect(screen.getAllByText('Loading...')).toHaveLength(3);
  expect(screen.queryByRole('button')).toBeNull();
  expect(await screen.findAllByText('Empty')).toHaveLength(3);
  expect(screen.getAllByRole('button')).toHaveLength(3);
});
