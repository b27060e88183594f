/*
 * Drives the application through its windows against a simulated robot, from login through a
 * failed command to a signed run, and then asks the robot rather than the page what came of it.
 * prepareRobot brings the robot into its starting state before the application is launched. The
 * test then walks through the dialogs in the order the application shows them, and calls
 * renewLogin in the middle of the recovery. Robot and application sit in module variables, so that
 * afterEach can stop them when a step fails halfway.
 */
import type { Page } from 'playwright-core';
import { afterEach, expect, test } from 'vitest';
import type { ProtocolBody } from '#contract/robot-api/runs.ts';
import type { RunBody } from '#core/api/runs.ts';
import { TRASH_BIN_ADAPTER_FIXTURE } from '#definitions/deck/constants.ts';
import { CONTROLS, FIRST_ADMIN } from '#simulators/robot/control/controls.ts';
import { type SimulatedRobot, startSimulatedRobot } from '#simulators/robot/start.ts';
import { createClient } from '#simulators/robot/testing/client.ts';
import { type RunningApplication, runApplication } from './run-application.ts';

/**
 * The process id keeps robots of test processes that run side by side apart, here by name and in
 * prepareRobot by address.
 */
const NAME = `Careful Clover ${process.pid}`;
const PROTOCOL = `
requirements = {"robotType": "Zevo", "apiLevel": "2.23"}

def run(protocol):
    tips = protocol.load_labware("quillmark_zevo_96_tiprack_200ul", "B2")
    protocol.load_trash_bin("A3")
    pipette = protocol.load_instrument("zevo_1channel_1000", "left", tip_racks=[tips])
    pipette.pick_up_tip()
    pipette.drop_tip()
`;

let application: RunningApplication | undefined;
let simulated: SimulatedRobot | undefined;

// The application stops first, so it doesn't see its robot vanish. Either variable can still be
// undefined when a test fails early.
afterEach(async () => {
  await application?.stop();
  await simulated?.stop();
});

/** A robot with a run that waits for its position check, and with all that access control can ask for. */
async function prepareRobot(): Promise<{ simulated: SimulatedRobot; runId: string }> {
  // The remainder keeps the third number of the loopback address between 0 and 255: process 1000
  // gets 1000 − 3 × 256 = 232.
  const simulated = await startSimulatedRobot({
    name: NAME,
    address: `127.79.${process.pid % 256}.1`,
    ports: 'standard',
    speed: 50,
    instruments: [{ mount: 'left', model: 'p1000_single_v3.6', isCalibrated: true }],
    fixtures: { cutoutA3: TRASH_BIN_ADAPTER_FIXTURE },
  });
  // Protocol and run are created before access control is switched on below, so these two requests
  // need no logged-in user.
  const ask = createClient(simulated);
  const form = new FormData();
  form.append('files', new File([PROTOCOL], 'tips.py'));
  const { data: protocol } = await ask<ProtocolBody>('POST /protocols', form);
  const { data: run } = await ask<RunBody>('POST /runs', { data: { protocolId: protocol.id } });

  const { robot } = simulated;
  CONTROLS['attach-probe']?.act(robot, { mount: 'left' });
  // This lies in wait until the run picks up its tip. The failure then opens the recovery that the
  // test goes through.
  CONTROLS['fail-next-command']?.act(robot, { commandType: 'pickUpTip', errorType: 'tipPhysicallyMissing' });
  CONTROLS['switch-access-control']?.act(robot, { isOn: true });
  CONTROLS['demand-notes']?.act(robot, { requireReasonForInteraction: true });
  CONTROLS['set-sign-off']?.act(robot, { requireSignoffForProtocolLog: true });
  return { simulated, runId: run.id };
}

test('a run on a robot with access control goes from the position check through a recovery to its signature', async () => {
  const prepared = await prepareRobot();
  simulated = prepared.simulated;
  const { access } = simulated.robot;
  application = await runApplication();
  const page = await application.window(/index\.html/);
  // Locators look for their element anew at each use, so this one constant serves the whole series
  // of dialogs. Where several are open, last() takes the one that comes latest in the page.
  const dialog = page.getByRole('dialog').last();
  const press = (name: string) => dialog.getByRole('button', { name, exact: true }).last().click();
  // The notes given here come back at the end as the expected audit log, in the same order, so a
  // new call needs an entry there too.
  const writeNote = async (note: string) => {
    await page.getByLabel('Note for robot audit log').fill(note);
    await press('Confirm');
  };

  await press('Continue');
  await page.getByRole('link', { name: 'Devices' }).click();
  await page.getByText('Go to run').click();
  await page.getByRole('button', { name: 'Log in' }).click();
  await page.getByLabel('Username').fill(FIRST_ADMIN.username);
  await page.getByLabel('Password', { exact: true }).fill(FIRST_ADMIN.password);
  await press('Log in');
  // The key is read straight from the simulated robot at this moment, because the page asks for it
  // but doesn't show it.
  await page.getByRole('textbox', { name: 'Robot encryption key' }).fill(access.keys.password().password);
  await press('Submit');
  await press('Log in');

  await page.getByText('Labware Position Check').click();
  await page.getByRole('button', { name: 'Run Labware Position Check' }).click();
  await writeNote('new rack');
  await press('Move gantry to front');
  await press('Continue');
  await dialog.getByText('96 Tip Rack').click();
  await press('Continue');
  await press('Add');
  await press('Confirm placement');
  await press('Confirm offset');
  await press('Continue');
  await press('Save');
  await press('Save and exit');
  await press('Confirm removal');
  await dialog.getByText('Labware Position Check complete').waitFor();
  await press('Exit');
  await dialog.getByText('Load Zevo 1-Channel 1000 µL on the left mount').waitFor();
  await writeNote('rack is in place');

  // The first button is on the page, the second of the same name in the dialog that asks for
  // confirmation.
  await page.getByRole('button', { name: 'Start run' }).click();
  await press('Start run');
  await writeNote('first batch');

  await press('Launch recovery mode');
  await writeNote('rack was crooked');
  await dialog.getByText('Retry picking up tip').click();
  await renewLogin(page);
  await press('Continue');
  await press('Retry now');
  await writeNote('rack is straight');

  await press('Legal name');
  await press('Submit');
  await writeNote('done');
  await page.getByText('Run completed').waitFor();

  // The page says so as soon as the run has ended, signed or not.
  const ask = createClient(simulated);
  const readRun = async () => (await ask<RunBody>(`GET /runs/${prepared.runId}`)).data;
  await expect.poll(readRun).toMatchObject({ status: 'succeeded', signedBy: 'Ada Lindqvist' });
  // Entries without a note are dropped. One note can stand at several entries, so the Set keeps
  // the first of each; it preserves insertion order, and the comparison therefore checks the
  // sequence too.
  const notes = access.auditLog
    .periods()
    .flatMap(({ id }) => access.auditLog.read(id).entries)
    .flatMap(({ username, note }) => (note === '' ? [] : `${username}: ${note}`));
  expect([...new Set(notes)]).toEqual([
    'admin: new rack',
    'admin: rack is in place',
    'admin: first batch',
    'admin: rack was crooked',
    'admin: rack is straight',
    'admin: done',
  ]);
});

/** The window does this with the first sign of use that comes some seconds after the last time. */
async function renewLogin(page: Page): Promise<void> {
  let isRenewed = false;
  // Listening begins before the first key press, so the renewing request can't be missed. Requests
  // without a body give null and count as false, and once the flag is true it stays true.
  page.on('requestfinished', request => {
    isRenewed ||= request.postData()?.includes('refresh_token') === true;
  });
  await expect
    .poll(async () => {
      // Shift counts as use but types nothing into the open dialog. It is pressed again at each
      // poll, since a press that comes too early renews nothing.
      await page.keyboard.press('Shift');
      return isRenewed;
    })
    .toBe(true);
}
