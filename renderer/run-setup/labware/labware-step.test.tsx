/*
 * Renders the labware list and the latch control against a fake robot and checks what the user
 * sees. The first test builds an analysis with one plate on the deck and four beside it, then
 * reads the rows and a liquid dialog. The second lets the robot refuse a latch command and checks
 * that the switch recovers.
 */
import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import { getSampleLabware } from '#components/labware/sample-labware.ts';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import {
  buildAnalysis,
  finishedCommand,
  loadLabware,
  numberCommands,
  onSlot,
} from '#definitions/protocol/fixtures/build.ts';
import { createFakeRobot, refuse, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { LatchControl } from './LatchControl.tsx';
import { SetupLabwareList } from './SetupLabwareList.tsx';

const PLATE = getSampleLabware('biorad_96_wellplate_200ul_pcr');

test('labware beside the robot is counted together, unless it holds something', () => {
  // The four plates share definition and name, so liquid is what can tell them apart.
  const offDeck = (id: string) => loadLabware(id, PLATE, 'offDeck', [], 'Spare plate');
  const analysis = buildAnalysis({
    robotType: 'RU-3 Voziredu',
    liquids: [{ id: 'dye', displayName: 'Dye', description: '', displayColor: 'blue' }],
    commands: numberCommands([
      loadLabware('samples', PLATE, { slotName: 'C1' }, onSlot('C1'), 'Samples'),
      ...['a', 'b', 'c', 'd'].map(offDeck),
      finishedCommand('loadLiquid', { liquidId: 'dye', labwareId: 'samples', volumeByWell: { A1: 7 } }),
      finishedCommand('loadLiquid', { liquidId: 'dye', labwareId: 'b', volumeByWell: { A1: 5 } }),
    ]),
  });
  renderWithRobot(
    <SetupLabwareList attachedModuleInfo={{}} protocolAnalysis={analysis} isZevo hasStarted={false} />,
  );
  const whatItIs = PLATE.metadata.displayName;
  // Plate a opens a group, b holds dye and gets a row of its own, and c and d join a. That gives a
  // quantity of 3 at a's position, then b without a quantity.
  expect(screen.getAllByRole('button').map(row => row.textContent)).toEqual([
    `C1Samples${whatItIs}1 liquid`,
    `OFF DECKSpare plate${whatItIs}Quantity: 3`,
    `OFF DECKSpare plate${whatItIs}`,
  ]);
  fireEvent.click(screen.getByText('Samples'));
  expect(within(screen.getByRole('dialog')).getAllByText('7.0 µL')).toHaveLength(2);
});

test('a latch that the robot refuses to move can be tried again', async () => {
  const shaker = {
    id: 'hs',
    moduleType: 'heaterShakerModuleType',
    data: { labwareLatchStatus: 'idle_open' },
  } as AttachedModule;
  // Refusing the command with 409 drives the failure path; the access control setting is answered
  // as switched off.
  const robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: false } },
    'POST /commands': () => {
      throw refuse(409);
    },
  });
  renderWithRobot(<LatchControl slotName="D1" module={shaker} isLocked={false} />, { robot });
  const latch = screen.getByRole<HTMLButtonElement>('switch');
  // The switch starts out disabled, so a click before this wait would do nothing.
  await waitFor(() => expect(latch.disabled).toBe(false));
  fireEvent.click(latch);
  // Checked without waiting: the switch has to lock at once, while the command is under way.
  expect(latch.disabled).toBe(true);
  await waitFor(() => expect(latch.disabled).toBe(false));
  expect(robot.calls()).toContain('POST /commands');
});
