// @vitest-environment node
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { schema3DefinitionsByPath } from '#definitions/labware/registry.ts';
import {
  buildAnalysis,
  builtInLabware,
  finishedCommand,
  loadLabware,
  numberCommands,
  onSlot,
} from '#definitions/protocol/fixtures/build.ts';
import type { CommandType, ProtocolAnalysis, RunTimeCommand } from '#definitions/protocol/types.ts';
import { analyzeProtocol } from '#simulators/analysis/analyze.ts';
import type { LiquidContents, RobotState } from '../robot-state/types.ts';
import { getInvariantContextFromAnalysis } from './analysis-context.ts';
import { createPlayback } from './playback.ts';

/**
 * The path is resolved against this test file, so the examples are found whatever the working
 * directory is.
 */
async function analyzeExample(name: string) {
  const text = readFileSync(new URL(`../../../simulators/protocols/${name}`, import.meta.url), 'utf8');
  return analyzeProtocol([{ name, text }]);
}

function play(analysis: ProtocolAnalysis) {
  return createPlayback(analysis.commands, getInvariantContextFromAnalysis(analysis, {}, new Date()));
}

/**
 * Rounds to two decimals so that floating-point remainders don't break the comparisons. A liquid
 * with volume 0 keeps its entry, which makes { a: 0 }, a well that was emptied, differ from {},
 * one without any liquid.
 */
const round = (contents: LiquidContents = {}) =>
  Object.fromEntries(
    Object.entries(contents).map(([id, { volume }]) => [id, Math.round(volume * 100) / 100]),
  );

/**
 * Labware or a well that the state doesn't know gives {}, the same as a well without liquid.
 */
const getWell = ({ liquidState }: RobotState, labwareId: string, well: string) =>
  round(liquidState.labware[labwareId]?.[well]);

/**
 * Lists the wells in the order of the tip state, and toEqual compares arrays in order, so expected
 * tips must be listed that way too. The rack must exist in the state.
 */
const getMissingTips = ({ tipState }: RobotState, rackId: string) =>
  Object.entries(tipState.tipracks[rackId]!).flatMap(([well, tip]) => (tip === 'EMPTY' ? [well] : []));

interface Step {
  /** The state after the given one of all commands of the type, counted from 1. */
  after: [type: CommandType, nth: number];
  /**
   * Keys are a labware id and a well joined by one space, such as 'labware-12 A1', and are split
   * there when the state is read. The inner records give the volume of each liquid.
   */
  wells?: Record<string, Record<string, number>>;
  missingTips?: Record<string, string[]>;
  /**
   * From the labware itself down to the slot, or to another place at the end of the stack.
   */
  stacks?: Record<string, string[]>;
}

const COLUMN_1 = [...'ABCDEFGH'].map(row => `${row}1`);

// Each row follows one example through chosen commands. In the first, labware-2 lies on labware-1
// after the retrieve, travels along to B3 with the third move and leaves for D3 with the fourth.
// The reservoir ends at 9000 - 16 * 140 = 6760 after sixteen portions.
test.each<[name: string, steps: Step[]]>([
  [
    'protein-assay.py',
    [
      {
        after: ['zevoStacker/setStoredLabware', 1],
        stacks: { 'labware-1': ['labware-1', 'labware-2', 'hopper', 'module-3', 'D4'] },
      },
      {
        after: ['dispense', 2],
        wells: {
          'labware-12 A1': { 'liquid-1': 340 },
          'labware-12 C2': { 'liquid-1': 340 },
          'labware-11 A2': { 'liquid-1': 60 },
          'labware-11 D2': {},
        },
        missingTips: { 'labware-14': COLUMN_1, 'labware-15': ['A1', 'B1', 'C1'] },
      },
      {
        after: ['vacuumModule/startSetVacuumPressure', 1],
        wells: { 'labware-11 A1': {}, 'labware-9 A1': { 'liquid-1': 60 } },
      },
      {
        after: ['zevoStacker/retrieve', 1],
        stacks: { 'labware-1': ['labware-1', 'D4'], 'labware-2': ['labware-2', 'labware-1', 'D4'] },
      },
      { after: ['moveLabware', 3], stacks: { 'labware-2': ['labware-2', 'labware-1', 'B3'] } },
      {
        after: ['moveLabware', 4],
        stacks: { 'labware-1': ['labware-1', 'B3'], 'labware-2': ['labware-2', 'D3'] },
      },
      { after: ['moveLabware', 5], stacks: { 'labware-1': ['labware-1', 'module-2', 'C3'] } },
      {
        after: ['waitForResume', 1],
        wells: { 'labware-1 H2': { 'liquid-2': 140 }, 'labware-13 A1': { 'liquid-2': 9000 - 16 * 140 } },
      },
    ],
  ],
  [
    'pcr-setup-va2.py',
    [
      {
        after: ['blowOutInPlace', 1],
        wells: { 'labware-2 D6': { 'liquid-2': 310 }, 'labware-1 A2': { 'liquid-2': 20 } },
      },
      {
        after: ['dropTipInPlace', 2],
        wells: { 'labware-1 A1': { 'liquid-2': 20, 'liquid-1': 5 } },
        missingTips: { 'labware-3': ['A1'], 'labware-4': ['A1'] },
      },
    ],
  ],
  [
    'library-replication.json',
    [
      {
        after: ['dropTipInPlace', 1],
        wells: { 'library H12': { compounds: 340 }, 'assay-plate-3 H12': { compounds: 20 } },
      },
      {
        after: ['waitForResume', 1],
        stacks: { tips: ['tips', 'gripperWasteChute'], 'spare-tips': ['spare-tips', 'tip-adapter', 'B2'] },
        missingTips: { 'spare-tips': [] },
      },
    ],
  ],
])('%s', async (name, steps) => {
  const analysis = await analyzeExample(name);
  // One playback serves all steps of a row, so each later step continues from the frame reached
  // before it.
  const playback = play(analysis);
  for (const { after, wells = {}, missingTips = {}, stacks = {} } of steps) {
    const [type, nth] = after;
    // The count starts at 1, so ['dispense', 2] takes entry 1 of the filtered list. Filtering
    // keeps the same objects, which lets indexOf find the position in the whole list that getFrame
    // needs.
    const command = analysis.commands.filter(({ commandType }) => commandType === type)[nth - 1]!;
    const { robotState } = playback.getFrame(analysis.commands.indexOf(command));
    // Collects just the wells, racks and labware that the step names. Whatever else changed on the
    // deck goes unchecked.
    const found = {
      wells: Object.fromEntries(
        Object.keys(wells).map(key => [key, getWell(robotState, ...(key.split(' ') as [string, string]))]),
      ),
      missingTips: Object.fromEntries(
        Object.keys(missingTips).map(id => [id, getMissingTips(robotState, id)]),
      ),
      stacks: Object.fromEntries(Object.keys(stacks).map(id => [id, robotState.labware[id]?.stack])),
    };
    // A row holds several steps, so the message says which one failed.
    expect(found, `after ${type} ${nth}`).toEqual({ wells, missingTips, stacks });
  }
});

// One playback goes through the commands in order and supplies the expected frames; a second one
// jumps about. They share the context but no snapshots, so a state altered after it was stored
// would show up as a difference.
test('any order of steps shows the same deck', async () => {
  const analysis = await analyzeExample('bead-cleanup.py');
  const last = analysis.commands.length - 1;
  // The jumps below need position 250 and snapshots after positions 99 and 199, so a shorter
  // example would no longer test them.
  expect(last).toBeGreaterThan(250);
  const context = getInvariantContextFromAnalysis(analysis, {}, new Date());
  const forward = createPlayback(analysis.commands, context);
  const frames = analysis.commands.map((_, index) => forward.getFrame(index));
  const jumping = createPlayback(analysis.commands, context);
  // The first jump plays everything and thereby stores the snapshots. Going from 250 to 249 then
  // replays from 199, 100 needs one command after the snapshot at 99, and 99 and 199 are snapshots
  // themselves. Position -1 leads back to the start.
  for (const index of [last, 3, 250, 249, 100, 99, 0, 199, last, -1]) {
    const expected = index < 0 ? {} : frames[index]!.robotState.labware;
    expect(jumping.getFrame(index).robotState.labware).toEqual(expected);
    // Asking again for the position just reached returns the stored frame; this time warnings and
    // command are compared as well.
    if (index >= 0) expect(jumping.getFrame(index)).toEqual(frames[index]);
  }
});

const general = (commandType: CommandType, params: object, result?: object) =>
  finishedCommand(commandType, params as never, result as never) as RunTimeCommand;

const PLATE = builtInLabware('biorad_96_wellplate_200ul_pcr');
const RESERVOIR = builtInLabware('nest_12_reservoir_15ml');
const NEWEST_FORMAT_PLATE = Object.values(schema3DefinitionsByPath).find(
  ({ parameters }) => parameters.loadName === 'schema3test_96_wellplate_360ul_flat',
)!;
const TIPS = builtInLabware('quillmark_zevo_96_tiprack_200ul');
/**
 * The usual target of a row. Rows spread it and override what differs, and dispenses use it as
 * their destination too.
 */
const ORIGIN = { pipetteId: 'pipette', labwareId: 'plate', wellName: 'A1' };

/**
 * Puts the pipette and three pieces of labware in front of the row's commands, so rows can refer
 * to 'pipette', 'plate', 'reservoir' and 'tips'. Warnings are those of the row's last command.
 */
function playCommands(pipetteName: string, commands: RunTimeCommand[]) {
  const loads = [
    general('loadPipette', { pipetteName, mount: 'left' }, { pipetteId: 'pipette' }),
    loadLabware('plate', PLATE, { slotName: 'B2' }, onSlot('B2')),
    loadLabware('reservoir', RESERVOIR, { slotName: 'C3' }, onSlot('C3')),
    loadLabware('tips', TIPS, { slotName: 'C2' }, onSlot('C2')),
  ];
  const analysis = buildAnalysis({
    robotType: 'RU-3 Voziredu',
    commands: numberCommands([...loads, ...commands]),
  });
  return play(analysis).getFrame(analysis.commands.length - 1);
}

const fill = (volumeByWell: object, liquidId = 'a', labwareId = 'plate') =>
  general('loadLiquid', { labwareId, liquidId, volumeByWell });

// Most rows aspirate without picking up a tip first. The mixture holds 20 and 10, so taking 15 of
// 30 removes half of each. In the blowout row 50 is aspirated and 30 dispensed, and the remaining
// 20 bring the well back to 50. Eight tips share a reservoir column, which leaves 1000 - 8 * 50 =
// 600.
test.each<[description: string, pipette: string, commands: RunTimeCommand[], expected: object]>([
  [
    'a well that holds too little is emptied, and air fills the tip',
    'p1000_single_zevo',
    [fill({ A1: 30 }), general('aspirate', { ...ORIGIN, volume: 50 })],
    { well: { a: 0 }, tip: { a: 30, __air__: 20 }, warnings: ['ASPIRATE_MORE_THAN_WELL_CONTENTS'] },
  ],
  [
    'an empty well gives air',
    'p1000_single_zevo',
    [general('aspirate', { ...ORIGIN, volume: 50 })],
    { well: {}, tip: { __air__: 50 }, warnings: ['ASPIRATE_FROM_PRISTINE_WELL'] },
  ],
  [
    'a mixture leaves in proportion',
    'p1000_single_zevo',
    [fill({ A1: 20 }), fill({ A1: 10 }, 'b'), general('aspirate', { ...ORIGIN, volume: 15 })],
    { well: { a: 10, b: 5 }, tip: { a: 10, b: 5 }, warnings: [] },
  ],
  [
    'a blowout in place goes where the last dispense went',
    'p1000_single_zevo',
    [
      fill({ B1: 100 }),
      general('aspirate', { ...ORIGIN, wellName: 'B1', volume: 50 }),
      general('dispense', { ...ORIGIN, volume: 30 }),
      general('blowOutInPlace', { pipetteId: 'pipette' }),
    ],
    { well: { a: 50 }, tip: {}, warnings: [] },
  ],
  [
    'the columns of a reservoir serve eight tips each',
    'p1000_96',
    [
      fill(Object.fromEntries(RESERVOIR.ordering.flat().map(well => [well, 1000])), 'a', 'reservoir'),
      general('aspirate', { ...ORIGIN, labwareId: 'reservoir', volume: 50 }),
      general('dispense', { ...ORIGIN, volume: 50 }),
    ],
    { well: { a: 50 }, tip: { a: 0 }, source: { a: 600 }, warnings: [] },
  ],
  [
    'labware of the newest format gives and takes liquid like any other',
    'p1000_single_zevo',
    [
      loadLabware('newest', NEWEST_FORMAT_PLATE, { slotName: 'D2' }, onSlot('D2')),
      fill({ A1: 60 }, 'a', 'newest'),
      general('aspirate', { ...ORIGIN, labwareId: 'newest', volume: 50 }),
      general('dispense', { ...ORIGIN, volume: 20 }),
    ],
    { well: { a: 20 }, tip: { a: 30 }, source: { a: 10 }, warnings: [] },
  ],
  [
    'a tip that goes back to its rack takes its liquid along',
    'p1000_single_zevo',
    [
      fill({ A1: 30 }),
      general('pickUpTip', { ...ORIGIN, labwareId: 'tips' }),
      general('aspirate', { ...ORIGIN, volume: 10 }),
      general('dropTip', { ...ORIGIN, labwareId: 'tips' }),
    ],
    { well: { a: 20 }, tip: {}, warnings: [] },
  ],
  [
    'a command that fails changes nothing',
    'p1000_single_zevo',
    [fill({ A1: 30 }), general('pickUpTip', ORIGIN)],
    { well: { a: 30 }, tip: {}, warnings: [] },
  ],
])('%s', (_, pipette, commands, expected) => {
  const { robotState, warnings } = playCommands(pipette, commands);
  // A row fills at most one of these two wells; the other contributes {}, so merging them gives
  // the source that the row used.
  const source = { ...getWell(robotState, 'reservoir', 'A12'), ...getWell(robotState, 'newest', 'A1') };
  // The source is left out when neither well has contents, so rows without one needn't mention it.
  // Only the first tip is compared, also for the pipette with 96.
  expect({
    well: getWell(robotState, 'plate', 'A1'),
    tip: round(robotState.liquidState.pipettes.pipette![0]),
    warnings: warnings.map(({ type }) => type),
    ...(Object.keys(source).length > 0 && { source }),
  }).toEqual(expected);
});
