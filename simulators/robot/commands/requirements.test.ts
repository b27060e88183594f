/*
 * Runs short series of commands on a simulated robot and compares how the last one ends with the
 * expected error type, or 'done'. Each case gets its own robot and session with the same pipette
 * and labware loaded, so no tips or moves carry over from one case to the next.
 */
import { expect, test } from 'vitest';
import { STAGING_AREA_RIGHT_SLOT_FIXTURE } from '#definitions/deck/constants.ts';
import { createRobot } from '../robot.ts';
import { createSession } from './session.ts';

/**
 * Its slot C2 is the one that the case of a taken place tries to use again.
 */
const rack = { loadName: 'quillmark_zevo_96_tiprack_200ul', location: { slotName: 'C2' }, labwareId: 'rack' };
const plate = { loadName: 'corning_96_wellplate_360ul_flat', location: 'offDeck', labwareId: 'plate' };
const pipette = { pipetteId: 'p', pipetteName: 'p1000_multi_zevo', mount: 'left' };

/** A Zevo with one pipette and two labware; gives the type of the error with which the last command fails. */
async function tryCommands(...commands: [commandType: string, params: object][]) {
  // What is absent matters as much: there is no gripper, the right mount is empty, and only B3 has
  // a staging area, so B4 is a place and C4 isn't. The module is addressed by its serial number
  // 'T' without being loaded.
  const robot = createRobot({
    address: '127.0.0.1',
    speed: 1e6,
    instruments: [{ mount: 'left', model: 'p1000_multi_v3.5' }],
    modules: [{ model: 'temperatureModuleV2', serialNumber: 'T' }],
    fixtures: { cutoutB3: STAGING_AREA_RIGHT_SLOT_FIXTURE },
  });
  const session = createSession();
  const perform = (commandType: string, params: object) =>
    robot.hardware.perform(commandType, params, session);
  // The rest parameter is a fresh array, so taking the last command off it leaves the table of
  // cases as it is.
  const last = commands.pop()!;
  await perform('loadPipette', pipette);
  await perform('loadLabware', rack);
  await perform('loadLabware', plate);
  // Each command waits for the one before it. An error here isn't caught, so a mistake in the
  // preparation fails the test instead of passing for the outcome.
  for (const command of commands) await perform(...command);
  return perform(...last).then(
    () => 'done',
    (error: { errorType: string }) => error.errorType,
  );
}

const at = (wellName: string, labwareId = 'rack') => ({ pipetteId: 'p', labwareId, wellName });
/**
 * By default the plate is moved by hand, so that the cases about places don't stop at the missing
 * gripper.
 */
const move = (newLocation: unknown, strategy = 'manualMoveWithoutPause') =>
  ['moveLabware', { labwareId: 'plate', newLocation, strategy }] as [string, object];

// The pipette has eight channels, so picking up at A1 empties the whole column. With nozzle H1
// alone, the same command takes just the tip in A1 and leaves B1 for the next.
test.each([
  [
    'a pipette that has tips gets no more',
    'TipPresentError',
    [
      ['pickUpTip', at('A1')],
      ['pickUpTip', at('A2')],
    ],
  ],
  [
    'a column serves once',
    'tipPhysicallyMissing',
    [
      ['pickUpTip', at('A1')],
      ['dropTipInPlace', { pipetteId: 'p' }],
      ['pickUpTip', at('A1')],
    ],
  ],
  [
    'returned tips serve again',
    'done',
    [
      ['pickUpTip', at('A1')],
      ['dropTip', at('A1')],
      ['pickUpTip', at('A1')],
    ],
  ],
  [
    'the working nozzles decide which tips are gone',
    'done',
    [
      [
        'configureNozzleLayout',
        { pipetteId: 'p', configurationParams: { style: 'SINGLE', primaryNozzle: 'H1' } },
      ],
      ['pickUpTip', at('A1')],
      ['dropTipInPlace', { pipetteId: 'p' }],
      ['pickUpTip', at('B1')],
    ],
  ],
  ['a plate holds no tips', 'NotATipRackError', [['pickUpTip', at('A1', 'plate')]]],
  ['a rack has its wells', 'WellUnknownError', [['pickUpTip', at('J1')]]],
  ['liquid takes a tip', 'TipMissingError', [['aspirate', { ...at('A1', 'plate'), volume: 5 }]]],
  ["what isn't there can't be dropped", 'TipMissingError', [['dropTipInPlace', { pipetteId: 'p' }]]],
  ['a slot holds one thing', 'PlaceTakenError', [move({ addressableAreaName: 'C2' })]],
  ['a staging area is a place', 'done', [move({ addressableAreaName: 'B4' })]],
  ['there may be no staging area', 'PlaceNotOnDeckError', [move({ addressableAreaName: 'C4' })]],
  [
    'there may be no waste chute',
    'PlaceNotOnDeckError',
    [['moveToAddressableArea', { pipetteId: 'p', addressableAreaName: '8ChannelWasteChute' }]],
  ],
  ['only a gripper moves labware', 'GripperNotAttachedError', [move({ slotName: 'D1' }, 'usingGripper')]],
  [
    'an empty mount has nothing to calibrate',
    'PipetteNotAttachedError',
    [['calibration/calibratePipette', { mount: 'right' }]],
  ],
  [
    'a module has its limits',
    'CannotPerformModuleAction',
    [['temperatureModule/setTargetTemperature', { moduleId: 'T', celsius: 400 }]],
  ],
  [
    'a module knows only its own commands',
    'WrongModuleTypeError',
    [['thermocycler/openLid', { moduleId: 'T' }]],
  ],
] as [string, string, [string, object][]][])('%s: %s', async (_, outcome, commands) => {
  expect(await tryCommands(...commands)).toBe(outcome);
});
