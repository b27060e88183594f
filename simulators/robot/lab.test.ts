import { expect, test } from 'vitest';
import beadCleanup from '../protocols/bead-cleanup.py?raw';
import pcrSetup from '../protocols/pcr-setup-va2.py?raw';
import proteinAssay from '../protocols/protein-assay.py?raw';
import serialDilution from '../protocols/serial-dilution.py?raw';
import { liveThrough } from './history.ts';
import { describeLab } from './lab.ts';
import { createRobot } from './robot.ts';

test.each([
  ['Marigold', { 'serial-dilution.py': serialDilution, 'bead-cleanup.py': beadCleanup }],
  ['Juniper', { 'pcr-setup-va2.py': pcrSetup }],
  ['Larkspur', { 'protein-assay.py': proteinAssay }],
])('%s can run the example protocols for its model', async (name, protocols) => {
  const options = describeLab().find(robot => robot.name === name)!;
  const robot = createRobot({ ...options, address: '127.0.0.1' });
  const past = Object.entries(protocols).map(([file, text]) => ({
    protocol: { name: file, text },
    date: new Date(),
  }));
  await liveThrough(robot, past);
  const ends = robot.runs.list().map(run => run.describe());
  expect(ends.flatMap(({ errors }) => errors)).toEqual([]);
  expect(ends.map(({ status }) => status)).toEqual(past.map(() => 'succeeded'));
  robot.clock.stop();
});
