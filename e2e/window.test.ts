/*
 * Leads the desktop window to the settings of a simulated robot, reloads it there and goes back to
 * the list of devices. The robot wants a login, and its "Log in" button serves as the sign that
 * the application has really found it. The robot is started first and stopped last.
 */
import { afterEach, expect, test } from 'vitest';
import { type SimulatedRobot, startSimulatedRobot } from '#simulators/robot/start.ts';
import { type RunningApplication, runApplication } from './run-application.ts';

const NAME = `Quiet Quince ${process.pid}`;

let application: RunningApplication | undefined;
let simulated: SimulatedRobot | undefined;

afterEach(async () => {
  await application?.stop();
  await simulated?.stop();
});

test('the window leads to a robot by keyboard and mouse, and stands there again after a reload', async () => {
  simulated = await startSimulatedRobot({
    name: NAME,
    address: `127.77.${process.pid % 256}.1`,
    ports: 'standard',
    secure: false,
  });
  // Turns access control on before the application starts; without it the robot would not ask for
  // a login.
  simulated.robot.access.isOn = true;
  application = await runApplication();
  const page = await application.window(/index\.html/);

  await page.getByRole('button', { name: 'Continue' }).press('Enter');
  await page.getByRole('link', { name: 'Devices' }).press('Enter');
  await page.waitForURL(/#\/devices$/);

  // Changes only the part after "#", so the page moves on without being loaded again.
  await page.evaluate(
    path => window.location.assign(path),
    `#/devices/${encodeURIComponent(NAME)}/robot-settings`,
  );
  const trail = page.getByRole('navigation').filter({ hasText: NAME });
  // Only a robot that has been found can tell that it wants a login.
  const loginButton = page.getByRole('button', { name: 'Log in' });
  await loginButton.waitFor();

  await page.reload();
  await loginButton.waitFor();
  // The reload must not bring up a dialog over the page.
  expect(await page.getByRole('dialog').count()).toBe(0);
  await trail.getByRole('link', { name: 'Devices' }).click();
  await page.waitForURL(/#\/devices$/);
});
