/*
 * Runs protocol texts on simulated robots and checks what the runs have become afterwards. Each
 * test builds a robot, gives liveThrough a list of protocols with dates, and then reads the
 * outcome from the robot's own run list, so that analysis, commands and module state are judged by
 * their end result. The robot's clock is stopped as the last step of each test, once nothing more
 * is read from the robot.
 */
import { expect, test } from 'vitest';
import { TRASH_BIN_ADAPTER_FIXTURE } from '#definitions/deck/constants.ts';
import beadCleanup from '../protocols/bead-cleanup.py?raw';
import pcrSetup from '../protocols/pcr-setup-va2.py?raw';
import proteinAssay from '../protocols/protein-assay.py?raw';
import serialDilution from '../protocols/serial-dilution.py?raw';
import { liveThrough } from './history.ts';
import { describeLab } from './lab.ts';
import { createRobot } from './robot.ts';

// The names must match those in describeLab, and the files are the ones that the robot's deck and
// instruments are fit for.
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
  // Errors are compared before statuses, so a failing protocol shows its error and not just an
  // unexpected status.
  const ends = robot.runs.list().map(run => run.describe());
  expect(ends.flatMap(({ errors }) => errors)).toEqual([]);
  // The expected list is as long as the list of protocols, so a run that is missing fails the test
  // too: Marigold needs 'succeeded' twice.
  expect(ends.map(({ status }) => status)).toEqual(past.map(() => 'succeeded'));
  robot.clock.stop();
});

const USED_TIPS = `
requirements = {"robotType": "Zevo", "apiLevel": "2.23"}
def run(protocol):
    tips = protocol.load_labware("quillmark_zevo_96_tiprack_200ul", "A1")
    protocol.load_trash_bin("A3")
    stacker = protocol.load_module("zevoStackerModuleV1", "C4")
    stacker.set_stored_labware("corning_96_wellplate_360ul_flat", count=9)
    pipette = protocol.load_instrument("zevo_8channel_1000", "left", tip_racks=[tips])
    pipette.pick_up_tip(tips["A1"])
    pipette.drop_tip()
    protocol.pause("New tips, please")
    pipette.pick_up_tip(tips["A1"])
    pipette.drop_tip()
`;

// The protocol picks up from A1 twice, which can succeed only if the pause between has filled the
// rack again.
test('what people refill is full again: tip racks in a pause, a hopper up to its height', async () => {
  const robot = createRobot({
    address: '127.0.0.1',
    instruments: [{ mount: 'left', model: 'p1000_multi_v3.5' }],
    modules: [{ model: 'zevoStackerModuleV1', slot: 'C4' }],
    fixtures: { cutoutA3: TRASH_BIN_ADAPTER_FIXTURE },
  });
  await liveThrough(robot, [{ protocol: { name: 'tips.py', text: USED_TIPS }, date: new Date() }]);
  const [run] = robot.runs.list();
  expect(run?.describe()).toMatchObject({ status: 'succeeded', errors: [] });
  // The nine plates are those that the protocol sets with count=9.
  expect([...run!.session.stackers.values()]).toMatchObject([{ count: 9 }]);
  robot.clock.stop();
});

const TOO_MUCH = `
requirements = {"robotType": "Zevo", "apiLevel": "2.23"}
def run(protocol):
    tips = protocol.load_labware("quillmark_zevo_96_tiprack_200ul", "A1")
    plate = protocol.load_labware("corning_96_wellplate_360ul_flat", "C2")
    pipette = protocol.load_instrument("zevo_8channel_1000", "left", tip_racks=[tips])
    pipette.pick_up_tip()
    pipette.aspirate(250, plate["A1"])
`;

test('what the analysis finds impossible fails on the robot, with the same error', async () => {
  const robot = createRobot({
    address: '127.0.0.1',
    instruments: [{ mount: 'left', model: 'p1000_multi_v3.5' }],
  });
  await liveThrough(robot, [{ protocol: { name: 'much.py', text: TOO_MUCH }, date: new Date() }]);
  const [run] = robot.runs.list();
  // The failing aspirate has to be the last command: nothing may run after it.
  expect(run?.commands.at(-1)).toMatchObject({ commandType: 'aspirate', status: 'failed' });
  expect(run?.describe()).toMatchObject({
    status: 'failed',
    errors: [{ errorType: 'VolumeTooLarge', detail: expect.stringContaining('Line 8 of much.py') }],
  });
  robot.clock.stop();
});
