// @vitest-environment node
import { expect, test } from 'vitest';
import {
  buildAnalysis,
  builtInLabware,
  finishedCommand,
  loadLabware,
  numberCommands,
  onSlot,
} from '#definitions/protocol/fixtures/build.ts';
import type { CommandType, RunTimeCommand } from '#definitions/protocol/types.ts';
import { getInvariantContextFromAnalysis } from './analysis-context.ts';
import { createPlayback } from './playback.ts';

/**
 * The casts to never let a row pass parameters of any shape, so the compiler doesn't notice a
 * misspelt field; the expected state has to reveal it.
 */
const general = (commandType: CommandType, params: object, result?: object) =>
  finishedCommand(commandType, params as never, result as never) as RunTimeCommand;

const PLATE = builtInLabware('biorad_96_wellplate_200ul_pcr');

/**
 * The id goes into the result of the command, and the tests later find the module's state under
 * that same id in robotState.modules.
 */
const loadModule = (moduleId: string, model: string, slotName: string) =>
  general('loadModule', { model, location: { slotName } }, { moduleId });
const loadPlate = (id: string, location: Parameters<typeof loadLabware>[2]) =>
  loadLabware(id, PLATE, location, onSlot('D1'));

/**
 * Returns the frame after the last command. Each frame starts with an empty list of warnings, so
 * those returned belong to the last command alone and not to earlier ones.
 */
function play(commands: RunTimeCommand[]) {
  const analysis = buildAnalysis({ robotType: 'RU-3 Voziredu', commands: numberCommands(commands) });
  const context = getInvariantContextFromAnalysis(analysis, {}, new Date());
  return createPlayback(analysis.commands, context).getFrame(commands.length - 1);
}

const cycler = { moduleId: 'cycler' };
/**
 * Thirty rounds of 95 and 60 degrees, then a single step at 4. That last step is why a finished
 * profile is expected to leave the block at a target of 4.
 */
const profileElements = [
  { repetitions: 30, steps: [95, 60].map(celsius => ({ celsius, holdSeconds: 10 })) },
  { celsius: 4, holdSeconds: 5 },
];

// The third and fourth rows differ only in the task they wait for. Waiting for 'other' warns and
// leaves the profile running, while waiting for 'task' ends it at its last temperature.
test.each<[description: string, commands: RunTimeCommand[], activity: object, warnings: string[]]>([
  [
    'a profile that the protocol waits for is over at once',
    [general('thermocycler/runExtendedProfile', { ...cycler, profileElements })],
    { type: 'blockTargetTemp', blockTargetTemp: 4 },
    [],
  ],
  [
    'an empty profile leaves the block off',
    [general('thermocycler/runProfile', { ...cycler, profile: [] })],
    { type: 'blockDeactivated' },
    [],
  ],
  [
    'a profile in the background runs on',
    [
      general('thermocycler/startRunExtendedProfile', { ...cycler, profileElements, taskId: 'task' }),
      general('waitForTasks', { task_ids: ['other'] }),
    ],
    { type: 'profile', profileElements, taskId: 'task' },
    ['WAITING_FOR_NONEXISTENT_TASK'],
  ],
  [
    'until the protocol waits for it',
    [
      general('thermocycler/startRunExtendedProfile', { ...cycler, profileElements, taskId: 'task' }),
      general('waitForTasks', { task_ids: ['task'] }),
    ],
    { type: 'blockTargetTemp', blockTargetTemp: 4 },
    [],
  ],
])('%s', (_, commands, currentBlockActivity, expectedWarnings) => {
  const { robotState, warnings } = play([loadModule('cycler', 'thermocyclerModuleV2', 'B1'), ...commands]);
  // Compares only the fields named here. The count of started profiles is 1 in every row, even for
  // the profile without steps.
  expect(robotState.modules.cycler?.moduleState).toMatchObject({
    currentBlockActivity,
    numProfilesStarted: 1,
  });
  expect(warnings.map(({ type }) => type)).toEqual(expectedWarnings);
});

// Liquid moves from the upper plate to the one on which it stands. By the end of the wait for the
// same task id, the pump is off and the vent is open.
test('a vacuum draws liquid into the plate below', () => {
  const start = { moduleId: 'vacuum', gaugePressure: -300, duration: 30, taskId: 'task' };
  const { robotState } = play([
    loadModule('vacuum', 'vacuumModuleV1', 'A3'),
    loadPlate('lower', { moduleId: 'vacuum' }),
    loadPlate('upper', { labwareId: 'lower' }),
    general('loadLiquid', { labwareId: 'upper', liquidId: 'a', volumeByWell: { A1: 50 } }),
    general('vacuumModule/startSetVacuumPressure', start),
    general('waitForTasks', { task_ids: ['task'] }),
  ]);
  const { upper, lower } = robotState.liquidState.labware;
  // The upper well has to be {}, without any entry for the liquid; an entry with volume 0 would
  // fail.
  expect([upper?.A1, lower?.A1]).toEqual([{}, { a: { volume: 50 } }]);
  expect(robotState.modules.vacuum?.moduleState).toMatchObject({
    currentPumpActivity: { type: 'pumpDeactivated' },
    ventStatus: 'opened',
  });
});

const stacker = { moduleId: 'stacker' };
const sets = (...ids: string[]) => ids.map(primaryLabwareId => ({ primaryLabwareId }));
const primaryLabware = { namespace: 'quillmark', loadName: PLATE.parameters.loadName, version: 1 };
/**
 * Two sets lie in the hopper at the start, and 'first' is the one that comes out first. The
 * initial count matches the number of ids.
 */
const FILLED = [
  loadModule('stacker', 'zevoStackerModuleV1', 'C3'),
  general(
    'zevoStacker/setStoredLabware',
    { ...stacker, primaryLabware, initialCount: 2 },
    { primaryLabwareDefinition: PLATE, storedLabware: sets('first', 'second') },
  ),
];
const retrieve = general('zevoStacker/retrieve', stacker);
const store = general('zevoStacker/store', stacker);
const move = (labwareId: string, newLocation: object) => general('moveLabware', { labwareId, newLocation });

interface StackerExpectation {
  /**
   * Ordered from the set that comes out next.
   */
  hopper: string[];
  /**
   * A row that leaves this out expects an empty shuttle, because toEqual treats a missing field
   * like an undefined one.
   */
  shuttle?: string;
  stacks: Record<string, string[]>;
}

/**
 * Stacks run from the labware itself down to its slot. The stacker is loaded at C3, yet its
 * labware is found at C4.
 */
const inHopper = (id: string) => [id, 'hopper', 'stacker', 'C4'];

// Counts are totals to reach, not amounts to add or remove. With 'second' in the hopper, filling
// to 2 adds just 'third'; emptying to 1 keeps 'first' and sends 'second' off the deck. A second
// retrieve while the shuttle is occupied leaves hopper and shuttle as they were.
test.each<[description: string, commands: RunTimeCommand[], expected: StackerExpectation]>([
  [
    'one plate at a time comes out',
    [retrieve, retrieve],
    { hopper: ['second'], shuttle: 'first', stacks: { first: ['first', 'C4'], second: inHopper('second') } },
  ],
  [
    'a plate that is put back comes out first again',
    [retrieve, store],
    { hopper: ['first', 'second'], stacks: { first: inHopper('first') } },
  ],
  [
    'a plate that was elsewhere goes in',
    [retrieve, move('first', { slotName: 'B2' }), move('first', { moduleId: 'stacker' }), store],
    { hopper: ['first', 'second'], stacks: { first: inHopper('first') } },
  ],
  [
    'filling up keeps what is there',
    [
      retrieve,
      move('first', { slotName: 'B2' }),
      general('zevoStacker/fill', { ...stacker, count: 2 }, { addedLabware: sets('third') }),
    ],
    { hopper: ['second', 'third'], stacks: { first: ['first', 'B2'], third: inHopper('third') } },
  ],
  [
    'what may stay stays when it is emptied',
    [general('zevoStacker/empty', { ...stacker, count: 1 })],
    { hopper: ['first'], stacks: { first: inHopper('first'), second: ['second', 'offDeck'] } },
  ],
])('%s', (_, commands, { hopper, shuttle, stacks }) => {
  const { robotState } = play([...FILLED, ...commands]);
  const state = robotState.modules.stacker?.moduleState;
  // Narrows the module state to that of a stacker, without which the hopper and shuttle fields
  // below wouldn't compile. It also fails clearly if the module wasn't loaded.
  if (state?.type !== 'zevoStackerModuleType') throw new Error('There is no stacker');
  expect({
    hopper: state.labwareInHopper?.map(({ primaryLabwareId }) => primaryLabwareId),
    shuttle: state.labwareOnShuttle?.primaryLabwareId,
    stacks: Object.fromEntries(Object.keys(stacks).map(id => [id, robotState.labware[id]?.stack])),
  }).toEqual({ hopper, shuttle, stacks });
});
