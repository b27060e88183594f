/*
 * Takes the part of a user at the pages for protocols: the first test imports, inspects and
 * deletes one, the second runs one on a simulated robot to its end. Both launch the application
 * with an environment that puts a simulated analysis in the place of the real one. The second test
 * also reaches into the robot's state, to supply what a person would measure and to check what the
 * clicks brought about.
 */
import { execFileSync } from 'node:child_process';
import { join } from 'node:path';
import { afterEach, expect, test } from 'vitest';
import { measureLabware } from '#simulators/robot/history.ts';
import { type SimulatedRobot, startSimulatedRobot } from '#simulators/robot/start.ts';
import { dropFiles, pickFiles, type RunningApplication, runApplication } from './run-application.ts';

const root = join(import.meta.dirname, '..');
/**
 * Runs once when the tests are loaded and prints environment variables as JSON, which each test
 * parses and hands to the application. It needs the simulators to have been built.
 */
const simulatedAnalysis = execFileSync(process.execPath, [join(root, 'build/simulators/analysis.js')]);

let application: RunningApplication | undefined;
let simulated: SimulatedRobot | undefined;

afterEach(async () => {
  await application?.stop();
  await simulated?.stop();
});

test('the user imports a protocol, reads what it needs, and deletes it', async () => {
  application = await runApplication({ environment: JSON.parse(simulatedAnalysis.toString()) });
  const page = await application.window(/index\.html/);
  await page.getByRole('button', { name: 'Continue' }).click();
  await pickFiles(page.locator('input[type=file]'), [join(root, 'simulators/protocols/bead-cleanup.py')]);
  await page.getByRole('link', { name: 'Bead clean-up of PCR products' }).press('Enter');

  await page.getByRole('button', { name: 'Hardware' }).click();
  // The whole list is compared, so a missing, extra or reordered row fails.
  expect(await page.getByTestId(/^RobotConfigurationDetails_/).allInnerTexts()).toEqual([
    'Quillmark Zevo',
    'Empty',
    'Zevo 8-Channel 1000 µL',
    'Zevo Gripper',
    'Heater-Shaker Module GEN1',
    'Temperature Module GEN2',
    'Magnetic Block GEN1',
    'Trash bin',
  ]);
  await page.getByRole('button', { name: 'Liquids' }).click();
  // Split into lines, the text must contain this name as a full line, not as part of a longer one.
  expect((await page.getByTestId('LiquidsDetailsTab').innerText()).split('\n')).toContain('Magnetic beads');
  await page.getByRole('button', { name: 'Labware', exact: true }).click();
  await page.getByRole('button', { name: 'NEST 12 Well Reservoir' }).click();
  await page.getByText('Go to labware definition').click();
  await page.getByRole('dialog').getByText('nest_12_reservoir_15ml').waitFor();
  await page.keyboard.press('Escape');

  await page.getByTestId('ProtocolOverflowMenu_overflowBtn').press('Enter');
  // Works the menu by keyboard alone; the entry reached this way is the one that asks whether to
  // delete.
  await page.keyboard.press('ArrowUp');
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: 'Yes, delete protocol' }).click();
  // This heading shows that the application is back to asking for a first protocol.
  await page.getByRole('heading', { level: 1, name: 'Import a protocol' }).waitFor();
});

test('the user runs a protocol with a file and a value of their own, to its end', async () => {
  const name = `Merry Maple ${process.pid}`;
  // A separate loopback address for each process lets robots use the standard ports side by side,
  // as long as the remainders differ.
  const address = `127.79.${process.pid % 256}.1`;
  simulated = await startSimulatedRobot({
    name,
    address,
    ports: 'standard',
    speed: 100,
    instruments: [
      { mount: 'left', model: 'p50_single_v3.6', isCalibrated: true },
      { mount: 'right', model: 'p1000_single_v3.6', isCalibrated: true },
    ],
    fixtures: { cutoutD3: 'wasteChuteRightAdapterNoCover' },
  });
  application = await runApplication({ environment: JSON.parse(simulatedAnalysis.toString()) });
  const page = await application.window(/index\.html/);
  await page.getByRole('button', { name: 'Continue' }).click();
  await pickFiles(page.locator('input[type=file]'), [
    join(root, 'simulators/protocols/dna-normalization.py'),
  ]);
  await page.getByRole('link', { name: 'DNA normalization from a CSV file' }).click();
  await page.getByRole('button', { name: 'Start setup' }).click();
  await page.getByRole('button', { name }).click();
  await page.getByRole('button', { name: 'Continue to parameters' }).click();
  await dropFiles(page.getByTestId('file_drop_zone'), [
    join(root, 'simulators/protocols/dna-concentrations.csv'),
  ]);
  // The default value is cleared first, or the typed digits would be added to it. They are then
  // sent key by key, as a person types them.
  await page.getByLabel('Target concentration').fill('');
  await page.getByLabel('Target concentration').pressSequentially('13');
  // Double clicks here and below stand for an impatient user; the second click must not set off
  // anything twice.
  await page.getByRole('button', { name: 'Confirm values' }).dblclick();
  await page.waitForURL(/protocol-runs/);

  const run = simulated.robot.runs.current()!;
  // The page must show the very run that the robot holds as current. The expression takes the id
  // from the address up to the next slash.
  expect(run.describe()).toMatchObject({
    id: page.url().match(/protocol-runs\/([^/]+)/)?.[1],
    runTimeParameters: [{ file: { name: 'dna-concentrations.csv' } }, { value: 13 }],
  });

  await page.getByRole('button', { name: 'Start run' }).dblclick();
  await page.getByText('Add the missing default offsets first').waitFor();
  // The first attempt to start is held back for want of offsets. This gives the robot offsets for
  // the labware in the newest analysis, and the page has to notice by itself.
  measureLabware(simulated.robot, simulated.robot.protocols.list()[0]!.analyses.at(-1)!.document!);
  await page.getByText('Offsets not applied').waitFor();
  await page.getByRole('button', { name: 'Start run' }).dblclick();
  // Offsets and placements weren't confirmed.
  await page.getByRole('dialog').getByRole('button', { name: 'Start run' }).dblclick();
  await page.getByText('Completed', { exact: true }).waitFor();
  // Three double clicks on 'Start run' came before this, yet the robot may have been told to play
  // just once.
  expect(run.describe().actions.map(({ actionType }) => actionType)).toEqual(['play']);
});
