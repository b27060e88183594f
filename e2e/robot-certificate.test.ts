/*
 * Takes a protocol through the desktop application to a simulated robot that demands a login and a
 * note, and checks what both sides keep of it. The test switches those demands on in the robot
 * directly, then works the application's window as a user would: send, log in, enter the
 * encryption key, add a note. Afterwards it looks at the robot's audit log, its client data and
 * the certificates in the application's folder. The simulated robot has to run before the
 * application can list it.
 */
import { execFileSync } from 'node:child_process';
import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { afterEach, expect, test } from 'vitest';
import { CLIENT_DATA_KEYS } from '#contract/robot-api/system.ts';
import { CONTROLS, FIRST_ADMIN } from '#simulators/robot/control/controls.ts';
import { type SimulatedRobot, startSimulatedRobot } from '#simulators/robot/start.ts';
import { pickFiles, type RunningApplication, runApplication } from './run-application.ts';

/**
 * The process number keeps the name apart from robots that other test processes start at the same
 * time.
 */
const NAME = `Wary Walnut ${process.pid}`;
const root = join(import.meta.dirname, '..');
/**
 * Runs once, when the module loads, and prints JSON that the test parses into environment
 * variables for the application.
 */
const simulatedAnalysis = execFileSync(process.execPath, [join(root, 'build/simulators/analysis.js')]);

let application: RunningApplication | undefined;
let simulated: SimulatedRobot | undefined;

afterEach(async () => {
  await application?.stop();
  await simulated?.stop();
});

test('the key on its screen opens the way to a robot that wants a login and a note', async () => {
  simulated = await startSimulatedRobot({
    name: NAME,
    address: `127.78.${process.pid % 256}.1`,
    ports: 'standard',
  });
  const { robot, url } = simulated;
  CONTROLS['switch-access-control']?.act(robot, { isOn: true });
  CONTROLS['demand-notes']?.act(robot, { requireReasonForInteraction: true });
  // An open request for the key shows as a nonce in the robot's client data. Exactly one has to be
  // there; missing data counts as none.
  const isKeyAskedFor = async () => {
    const { data } = await (await fetch(`${url}/clientData/${CLIENT_DATA_KEYS.ENCRYPTION_KEYS}`)).json();
    return Object.keys(data?.keyDisplayRequestedNonces ?? {}).length === 1;
  };

  application = await runApplication({ environment: JSON.parse(simulatedAnalysis.toString()) });
  const page = await application.window(/index\.html/);
  await page.getByRole('button', { name: 'Continue' }).click();
  await pickFiles(page.locator('input[type=file]'), [join(root, 'simulators/protocols/serial-dilution.py')]);
  await page.getByTestId('ProtocolOverflowMenu_overflowBtn').click();
  await page.getByText('Send to').click();
  await page.getByText(NAME).click();
  await page.getByRole('button', { name: 'Send', exact: true }).click();

  await page.getByLabel('Username').fill(FIRST_ADMIN.username);
  await page.getByLabel('Password', { exact: true }).fill(FIRST_ADMIN.password);
  await page.keyboard.press('Enter');
  const key = page.getByRole('textbox', { name: 'Robot encryption key' });
  // A wrong key has to leave the request open, so that the right one can still be entered.
  await key.fill('wrong');
  await page.getByRole('button', { name: 'Submit' }).click();
  await page.getByText('This key does not match').waitFor();
  await expect.poll(isKeyAskedFor).toBe(true);
  // Read straight from the simulated robot, in place of a person who reads it off the screen.
  await key.fill(robot.access.keys.password().password);
  await page.getByRole('button', { name: 'Submit' }).click();

  await page.getByRole('button', { name: 'Log in' }).click();
  await page.getByLabel('Note for robot audit log').fill('for tomorrow');
  // The wait begins before the click, or a quick request could be over before anything listens for
  // it.
  const sent = page.waitForRequest(
    request => request.method() === 'POST' && request.url().endsWith('/protocols'),
  );
  await page.getByRole('button', { name: 'Confirm' }).click();
  await page.getByText('Successfully sent').waitFor();
  expect((await sent).url()).toMatch(/^https:/);

  const [period] = robot.access.auditLog.periods();
  expect(robot.access.auditLog.read(period!.id).entries).toContainEqual(
    expect.objectContaining({ username: 'admin', action: 'POST /protocols', note: 'for tomorrow' }),
  );
  await expect.poll(isKeyAskedFor).toBe(false);
  // The robot's present authority, and the one that it will change to.
  expect(readdirSync(join(application.userData, 'robot-certificates'))).toHaveLength(2);
});
