/*
 * Pins down the plain decisions of error recovery: how an error is classified, which options
 * follow, which commands are sent, and which labware, wells and counts are named. Each test hands
 * over a small hand-built record and compares the returned value, so neither a robot nor a screen
 * takes part. Several tests start from `fail`. Where a whole run record is passed, the place of a
 * command before or after the failed one is part of what is tested.
 */
import { expect, test } from 'vitest';
import type { RunCurrentState } from '#contract/robot-api/runs.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import { ERROR_KINDS, getErrorKind, getRecoveryOptions } from './error-kinds.ts';
import {
  getFailedLabwareId,
  getHopperQuantity,
  getLastPickUpTipCommand,
  getStackerLabwareQuantity,
  getWellDisplayName,
} from './failed-labware.ts';
import { arePickedUp, isMadeGood } from './made-good.ts';
import { getManualCommands, getRetryCommands } from './recovery-commands.ts';

/**
 * Holds just enough of a failed command for these tests. The cast by way of `unknown` silences the
 * compiler, so it will not report a field that a rule starts to need.
 */
function fail(commandType: string, errorType: string, params: object = {}, errorInfo = {}): RunTimeCommand {
  const error = { errorType, errorInfo, isDefined: true, detail: 'failed' };
  return {
    id: 'failed',
    key: 'k',
    commandType,
    params,
    error,
    status: 'failed',
  } as unknown as RunTimeCommand;
}

// The error type alone does not decide: overpressure gives three different kinds, depending on the
// command. A command that does not fit the error, and an error type without a rule, both end as
// GENERAL_ERROR.
test.each([
  ['overpressure', 'prepareToAspirate', 'OVERPRESSURE_PREPARE_TO_ASPIRATE'],
  ['overpressure', 'aspirateWhileTracking', 'OVERPRESSURE_WHILE_ASPIRATING'],
  ['overpressure', 'blowout', 'OVERPRESSURE_WHILE_DISPENSING'],
  ['overpressure', 'moveToWell', 'GENERAL_ERROR'],
  ['zevoStackerLabwareRetrieveFailed', 'zevoStacker/retrieve', 'STACKER_HOPPER_OR_SHUTTLE_EMPTY'],
  ['somethingNew', 'aspirate', 'GENERAL_ERROR'],
])('takes %s in %s for %s', (errorType, commandType, kind) => {
  const byRunRecord = fail(commandType, errorType);
  expect(getErrorKind({ byRunRecord, byAnalysis: null })).toBe(kind);
});

test('offers other ways out of a stall when labware was to be stored', () => {
  expect(getRecoveryOptions('STACKER_STALLED', 'zevoStacker/store')[0]).toBe('stacker-stalled-store-retry');
  // `toBe` compares identity, so without a special case the list of the error kind itself must
  // come back, not a copy.
  expect(getRecoveryOptions('STACKER_STALLED', 'zevoStacker/retrieve')).toBe(
    ERROR_KINDS.STACKER_STALLED.options,
  );
});

test('brings the pipette back to where the failed step worked before it retries', () => {
  const params = { pipetteId: 'p', volume: 5 };
  // An in-place command names no well, so the retry needs a move first: [10, 20, 30] becomes x 10,
  // y 20, z 30.
  const inPlace = fail('aspirateInPlace', 'overpressure', params, { retryLocation: [10, 20, 30] });
  expect(getRetryCommands(inPlace)).toEqual([
    {
      commandType: 'moveToCoordinates',
      params: { pipetteId: 'p', coordinates: { x: 10, y: 20, z: 30 } },
    },
    { commandType: 'aspirateInPlace', params },
  ]);
  // A tracking command is preceded by a new probe for the liquid, which takes over the parameters
  // of the step and starts 2 above the top of the well.
  const tracking = fail('dispenseWhileTracking', 'overpressure', params);
  expect(getRetryCommands(tracking)).toEqual([
    {
      commandType: 'liquidProbe',
      params: { ...params, wellLocation: { origin: 'top', offset: { x: 0, y: 0, z: 2 } } },
    },
    { commandType: 'dispenseWhileTracking', params },
  ]);
  // A plain aspirate is sent again on its own, even when the error carries a retry location.
  expect(getRetryCommands(fail('aspirate', 'overpressure', params, { retryLocation: [1, 2, 3] }))).toEqual([
    { commandType: 'aspirate', params },
  ]);
});

// One option can record different things: for a stall, a retrieve becomes a manual retrieve, while
// a store is recorded as a store. An empty list means that the step is passed over without any
// record.
test.each([
  ['stacker-stalled-skip', 'zevoStacker/retrieve', ['unsafe/zevoStacker/manualRetrieve']],
  ['stacker-stalled-skip', 'zevoStacker/store', ['zevoStacker/store']],
  ['stacker-stalled-skip', 'zevoStacker/setStoredLabware', []],
  ['stacker-shuttle-empty-store-skip', 'zevoStacker/store', ['zevoStacker/store']],
  ['manual-move-labware-and-skip', 'moveLabware', ['moveLabware']],
  ['ignore-and-skip-step', 'pickUpTip', []],
] as const)('records what was done by hand: %s of %s', (option, commandType, sent) => {
  const commands = getManualCommands(option, fail(commandType, 'any', { moduleId: 'm' }));
  expect(commands.map(command => command.commandType)).toEqual(sent);
});

test('finds the rack of the tips with which the step failed', () => {
  const pickUp = (id: string, pipetteId: string, labwareId: string) =>
    ({ id, commandType: 'pickUpTip', params: { pipetteId, labwareId, wellName: 'A3' } }) as RunTimeCommand;
  const failed = fail('aspirate', 'overpressure', { pipetteId: 'left', labwareId: 'plate', wellName: 'B5' });
  // Only pick-up 1 fits. Number 2 is closer to the failure but belongs to the right pipette, and
  // number 3 came after the failure.
  const commands = [
    pickUp('1', 'left', 'rack'),
    pickUp('2', 'right', 'other'),
    failed,
    pickUp('3', 'left', 'new'),
  ];
  const last = getLastPickUpTipCommand(failed, 'left', commands);
  expect(last?.id).toBe('1');
  // Overpressure points to the tips and thus to their rack, missing liquid to the labware that the
  // step worked in.
  expect(getFailedLabwareId('OVERPRESSURE_WHILE_ASPIRATING', failed, last)).toBe('rack');
  expect(getFailedLabwareId('NO_LIQUID_DETECTED', failed, last)).toBe('plate');
});

// The well belongs to the starting nozzle. With H1 at C2 and F1 to H1 active, the others reach
// back to A2; with A1 at A2, three nozzles reach forward to C2. In 16 rows, eight channels take
// every second one, so B1 ends at P1.
test.each([
  ['a whole column', 'A3', 8, null, [8, 12], 'A3 - H3'],
  ['the front nozzles', 'C2', 8, ['H1', 'F1', 'G1', 'H1'], [8, 12], 'A2 - C2'],
  ['the back nozzles', 'A2', 8, ['A1', 'A1', 'B1', 'C1'], [8, 12], 'A2 - C2'],
  ['one nozzle', 'D5', 96, ['H12', 'H12'], [8, 12], 'D5'],
  ['every other small well', 'B1', 8, null, [16, 24], 'B1 - P1'],
  ['a trough for all tips', 'A3', 8, null, [1, 12], 'A3'],
  ['a whole plate', 'A1', 96, null, [8, 12], 'A1 - H12'],
] as const)('names the wells that the pipette reaches: %s', (_name, well, channels, nozzles, size, wells) => {
  // The first name is the starting nozzle, the rest are the active ones. Null stands for the full
  // layout.
  const layout = nozzles && { startingNozzle: nozzles[0], activeNozzles: nozzles.slice(1) };
  // The outer array holds columns and the inner ones rows: [8, 12] gives 12 columns of 8 wells.
  const ordering = Array.from({ length: size[1] }, () => Array<string>(size[0]).fill(''));
  expect(getWellDisplayName(well, channels, layout, { ordering })).toBe(wells);
});

// All start from 3. A retry leaves the count alone, since the robot then stores or retrieves by
// itself. A skipped store adds the labware put in by hand (4), and a skipped retrieve takes one
// away (2).
test.each([
  ['stacker-stalled-store-retry', 'zevoStacker/store', 3],
  ['stacker-stalled-store-skip', 'zevoStacker/store', 4],
  ['stacker-hopper-empty-retry', 'zevoStacker/retrieve', 3],
  ['stacker-hopper-empty-skip', 'zevoStacker/retrieve', 2],
] as const)('fills the stacker as the robot will count it: %s', (route, commandType, quantity) => {
  expect(getHopperQuantity(3, route, { commandType })).toBe(quantity);
});

test('counts on a full stacker where its filling has failed', () => {
  const state = { zevoStackerStates: { stacker: { count: 1, maxCount: 6 } } } as unknown as RunCurrentState;
  const getQuantity = (commandType: string, params = {}) =>
    getStackerLabwareQuantity(
      { commandType, params: { moduleId: 'stacker', ...params } } as RunTimeCommand,
      state,
    );
  // A retrieve reads the present count, 1. A fill goes by its own target, 4, or without one by the
  // maximum, 6.
  expect([
    getQuantity('zevoStacker/retrieve'),
    getQuantity('zevoStacker/fill'),
    getQuantity('zevoStacker/fill', { count: 4 }),
  ]).toEqual([1, 6, 4]);
});

const LEFT = { pipetteId: 'left' };
const MOVE = { labwareId: 'plate', newLocation: { slotName: 'C1' } };
// The fourth column lists what happened after the failure as type, parameters and status, where a
// missing status means success.
test.each([
  ['a retry that failed', 'aspirate', LEFT, [['aspirate', LEFT, 'failed']], false],
  ['a retry that succeeded', 'dispense', LEFT, [['dispense', LEFT]], true],
  [
    'other tips, without the liquid',
    'aspirate',
    LEFT,
    [
      ['aspirate', LEFT],
      ['unsafe/dropTipInPlace', LEFT],
    ],
    false,
  ],
  [
    'other tips after the liquid was given',
    'dispense',
    LEFT,
    [
      ['dispense', LEFT],
      ['unsafe/dropTipInPlace', LEFT],
    ],
    true,
  ],
  [
    'tips of the other pipette',
    'aspirate',
    LEFT,
    [
      ['aspirate', LEFT],
      ['unsafe/dropTipInPlace', { pipetteId: 'right' }],
    ],
    true,
  ],
  [
    'tips from another well',
    'pickUpTip',
    { ...LEFT, wellName: 'A1' },
    [['pickUpTip', { ...LEFT, wellName: 'B1' }]],
    true,
  ],
  [
    'labware moved by hand',
    'moveLabware',
    { ...MOVE, strategy: 'usingGripper' },
    [['moveLabware', { ...MOVE, strategy: 'manualMoveWithoutPause' }]],
    true,
  ],
  [
    'labware taken out by hand',
    'zevoStacker/retrieve',
    { moduleId: 'm' },
    [['unsafe/zevoStacker/manualRetrieve', { moduleId: 'm' }]],
    true,
  ],
  ['the way home', 'home', {}, [['home', {}]], false],
] as const)(
  'knows from the record whether a step is made good: %s',
  (_name, commandType, params, later, isGood) => {
    const failed = fail(commandType, 'any', params);
    const record = later.map(
      ([type, given, status = 'succeeded'], index) =>
        ({
          id: `${index}`,
          commandType: type,
          params: given,
          status,
          intent: 'fixit',
        }) as unknown as RunTimeCommand,
    );
    // The same commands, successful but from the protocol and before the failure, must not count.
    // Otherwise the retry that failed would pass as made good.
    const earlier = record.map(command => ({
      ...command,
      intent: 'protocol' as const,
      status: 'succeeded' as const,
    }));
    expect(isMadeGood(failed, [...earlier, failed, ...record])).toBe(isGood);
  },
);

// The last case has no pick-up after the failure, so the answer is no, although the failed step
// names the very same well.
test.each([
  ['the chosen ones', ['pickUpTip A1'], true],
  ['others', ['pickUpTip A1', 'unsafe/dropTipInPlace', 'pickUpTip B1'], false],
  ['those that the step failed with', [], false],
])('knows which tips the pipette holds: %s', (_name, later, isPickedUp) => {
  const wanted = { pipetteId: 'left', labwareId: 'rack', wellName: 'A1' };
  const record = later.map(entry => {
    // An entry without a well leaves `wellName` undefined, which also overrides the A1 of
    // `wanted`.
    const [commandType, wellName] = entry.split(' ');
    const params = { ...wanted, wellName };
    return { id: entry, commandType, params, status: 'succeeded', intent: 'fixit' } as RunTimeCommand;
  });
  const failed = fail('aspirate', 'overpressure', wanted);
  expect(arePickedUp(wanted, failed, [failed, ...record])).toBe(isPickedUp);
});
