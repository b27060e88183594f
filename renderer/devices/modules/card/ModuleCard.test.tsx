/*
 * Checks which menu entries and which banner a module card shows in different situations. Each
 * situation is a small set of differences from a placed, calibrated, idle temperature module on
 * the newer robot without a run. showCard turns it into a store, a fake robot and a rendered card,
 * and hands back the robot so that a test can still change its answers. Two tables run through the
 * menus and banners, and a last test follows a failing firmware update.
 */
import { act, screen, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import type { DiscoveryClientRobot } from '#contract/discovery.ts';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { createFakeRobot, refuse, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { ModuleCard, type ModuleCardProps } from './ModuleCard.tsx';

/**
 * An offset with a date makes it count as calibrated, and without `hasAvailableUpdate` no firmware
 * banner appears.
 */
const TEMPERATURE_MODULE = {
  id: 'm',
  serialNumber: 'TM',
  moduleType: 'temperatureModuleType',
  moduleModel: 'temperatureModuleV2',
  usbPort: { port: 1 },
  moduleOffset: { last_modified: '2026-01-01' },
  data: { status: 'idle', currentTemperature: 20 },
};
/**
 * The serial number has to match the module's, since that is how the card finds its place on the
 * deck.
 */
const PLACED = [
  { cutoutId: 'cutoutC1', cutoutFixtureId: 'temperatureModuleV2', quillmarkModuleSerialNumber: 'TM' },
];

interface Situation extends Partial<ModuleCardProps> {
  /**
   * Spread over the module one level deep: a `data` given here replaces the whole of the default
   * `data`.
   */
  change?: object;
  runStatus?: string;
  robotModel?: string;
  /** Null: the robot doesn't tell its deck. */
  isPlaced?: boolean | null;
}

/**
 * Props that aren't settings of the fake robot go straight to the card and override the defaults
 * given to it.
 */
async function showCard({
  change,
  runStatus,
  robotModel = 'RU-3 Voziredu',
  isPlaced = true,
  ...props
}: Situation) {
  const store = createWindowStore();
  const discovered = { name: 'otto', health: { robot_model: robotModel }, addresses: [] };
  act(() => void store.dispatch(updateDiscoveryList([discovered as unknown as DiscoveryClientRobot])));
  // With `isPlaced` null the deck route is left out altogether, which is different from an empty
  // list of fixtures: the latter is a known deck without the module.
  const robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: false } },
    'GET /robot/control/estopStatus': { data: { status: 'disengaged' } },
    ...(isPlaced !== null && {
      'GET /deck_configuration': { data: { cutoutFixtures: isPlaced ? PLACED : [] } },
    }),
    'GET /runs': { data: [], links: runStatus ? { current: { href: '/runs/r' } } : {} },
    'GET /runs/r': { data: { id: 'r', status: runStatus } },
    'GET /modules': { data: [] },
    'POST /commands': { data: { id: 'c' } },
  });
  renderWithRobot(
    <ModuleCard
      module={{ ...TEMPERATURE_MODULE, ...change } as unknown as AttachedModule}
      robotName="otto"
      isLoadedInRun={false}
      attachPipetteRequired={false}
      calibratePipetteRequired={false}
      updatePipetteFWRequired={false}
      {...props}
    />,
    { robot, store },
  );
  // With a run, the list of runs has to be answered before the run itself is requested, so the
  // later of the two requests is awaited.
  await vi.waitFor(() => expect(robot.calls()).toContain(runStatus ? 'GET /runs/r' : 'GET /runs'));
  // A request that was made isn't yet an answer on the screen. Without this pause the tests that
  // expect no banner could pass before the data has arrived.
  await act(() => new Promise(resolve => setTimeout(resolve, 20)));
  return robot;
}

/** Disabled entries stand in brackets. */
async function readMenu(): Promise<string[]> {
  await userEvent.click(screen.getByRole('button', { name: /^Menu/ }));
  // Searches the whole document, so it works wherever the menu is rendered, but a second open menu
  // would mix its entries in.
  const entries = [...document.querySelectorAll<HTMLButtonElement>('button.item')];
  return entries.map(({ textContent, disabled }) => (disabled ? `(${textContent})` : textContent));
}

/**
 * Entries that close the menu in nearly all the cases below; the thermocycler case spells them out
 * because one of them is disabled there.
 */
const REST = ['About module', 'Setup instructions'];
/**
 * The open lid is why the menu offers "Close lid".
 */
const THERMOCYCLER = {
  moduleType: 'thermocyclerModuleType',
  moduleModel: 'thermocyclerModuleV1',
  data: { status: 'idle', lidTemperatureStatus: 'idle', lidStatus: 'open' },
};

// Calibration and temperature are barred separately. A foreign run that waits blocks the
// temperature but not recalibrating, while heat blocks recalibrating and swaps the temperature
// entry for deactivation.
test.each<[string, Situation, string[]]>([
  ['no run', {}, ['Recalibrate', 'Set module temperature', ...REST]],
  ['a run that waits', { runStatus: 'idle' }, ['Recalibrate', '(Set module temperature)', ...REST]],
  ['a run that is over', { runStatus: 'succeeded' }, ['Recalibrate', 'Set module temperature', ...REST]],
  [
    'its own run that waits',
    { runStatus: 'idle', runId: 'r', isLoadedInRun: true },
    ['Recalibrate', 'Set module temperature', ...REST],
  ],
  [
    'heat',
    { change: { data: { status: 'heating', currentTemperature: 30 } } },
    ['(Recalibrate)', 'Deactivate module', ...REST],
  ],
  ['no pipette', { attachPipetteRequired: true }, ['(Recalibrate)', 'Set module temperature', ...REST]],
  ['the older robot', { robotModel: 'QM-2' }, ['Set module temperature', ...REST]],
  [
    'a module of the older robot',
    { change: THERMOCYCLER },
    [
      'Recalibrate',
      '(Set lid temperature)',
      '(Close lid)',
      '(Set block temperature)',
      '(About module)',
      'Setup instructions',
    ],
  ],
])('with %s a module offers what is safe', async (_, situation, expected) => {
  await showCard(situation);
  expect(await readMenu()).toEqual(expected);
});

// Null stands for no banner. The uncalibrated module appears twice to show that a running run
// silences a request which is otherwise made.
test.each<[string, Situation, RegExp | null]>([
  ['measured and placed', {}, null],
  ['not placed', { isPlaced: false }, /Set up this module/],
  ['on a deck that is not known yet', { isPlaced: null }, null],
  ['not measured', { change: { moduleOffset: null } }, /calibration required/],
  ['not measured during a run', { change: { moduleOffset: null }, runStatus: 'running' }, null],
  ['with old firmware', { change: { hasAvailableUpdate: true } }, /Firmware update available/],
])('a module that is %s asks for %s', async (_, situation, expected) => {
  await showCard(situation);
  const banner = screen.queryByTestId(/_update_banner_/);
  if (expected) expect(banner?.textContent).toMatch(expected);
  else expect(banner).toBeNull();
});

test('a failed firmware update is told in the words of the robot', async () => {
  const robot = await showCard({ change: { hasAvailableUpdate: true } });
  // Set after the card is shown, as the request goes out only on the click below. The text of the
  // refusal must reach the modal unchanged.
  robot.answers['POST /modules/TM/update'] = () => {
    throw refuse(500, { message: 'Bootloader not found' });
  };
  const banner = screen.getByTestId('ModuleCard_firmware_update_banner_TM');
  await userEvent.click(within(banner).getByText('Update now'));
  await screen.findByText('Bootloader not found');
});
