/*
 * Plays whole recoveries through the rendered screens against a fake robot, and checks the
 * commands and actions that the robot receives. A table of errors and steps is expanded into one
 * walk for each way out, and the walking function presses its way from the splash to the end of
 * the recovery. The fake robot keeps track of which pipettes hold tips, so its answers change as
 * the walk goes on. Each walk returns a log in order of arrival, and most expectations rest on the
 * last entries or on the entries about tips. The single tests after the table cover detours, late
 * answers and moves by hand.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { RecoverableErrorType } from '#contract/robot-api/runs.ts';
import type { RequestDescription } from '#core/api/host.ts';
import { schema2DefinitionsByURI } from '#definitions/labware/registry.ts';
import type { CommandType, RunTimeCommand } from '#definitions/protocol/types.ts';
import { createFakeRobot, refuse, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { type ErrorKind, getErrorKind, getRecoveryOptions } from '../core/error-kinds.ts';
import { RECOVERY_MAP, type RecoveryOption } from '../core/route-map.ts';
import { getsNewTips } from '../core/useRecoveryTipStatus.ts';
import { ErrorRecoveryFlows } from './ErrorRecoveryFlows.tsx';

const RACK_URI = 'quillmark/quillmark_zevo_96_tiprack_200ul/1';
const PLATE_URI = 'quillmark/corning_96_wellplate_360ul_flat/2';
/**
 * The failing steps use pipette p on the left. The pipette called other takes no part in them, so
 * the tests can tell whether a recovery also looks after tips that the failed step did not touch.
 */
const RUN = {
  id: 'r',
  pipettes: [
    { id: 'other', pipetteName: 'p1000_single_zevo', mount: 'right' },
    { id: 'p', pipetteName: 'p1000_single_zevo', mount: 'left' },
  ],
  labware: [
    { id: 'rack', definitionUri: RACK_URI, location: { slotName: 'B2' } },
    { id: 'plate', definitionUri: PLATE_URI, location: { slotName: 'C1' } },
  ],
  modules: [
    { id: 'm', model: 'zevoStackerModuleV1', location: { slotName: 'D4' } },
    { id: 'reader', model: 'absorbanceReaderV1', location: { slotName: 'C3' } },
  ],
};
const PIPETTE = {
  ok: true,
  instrumentType: 'pipette',
  mount: 'left',
  instrumentModel: 'p1000_single_v3.6',
  data: { channels: 1 },
};
/**
 * An earlier pick-up in the run's history, which shows from which rack and well the pipette got
 * its tips.
 */
const pickUpBy = (pipetteId: string) => ({
  id: `tips of ${pipetteId}`,
  commandType: 'pickUpTip',
  params: { pipetteId, labwareId: 'rack', wellName: 'A1' },
});

/** Every error, with the steps in which it can happen. */
const STEPS_BY_ERROR: Record<RecoverableErrorType | 'somethingNew', CommandType[]> = {
  somethingNew: ['aspirate'],
  liquidNotFound: ['liquidProbe'],
  overpressure: ['prepareToAspirate', 'aspirate', 'dispense'],
  tipPhysicallyMissing: ['pickUpTip'],
  tipPhysicallyAttached: ['dropTip'],
  gripperMovement: ['moveLabware'],
  stallOrCollision: ['aspirate'],
  zevoStackerStallOrCollision: ['zevoStacker/retrieve', 'zevoStacker/store'],
  zevoStackerHopperLabwareFailed: ['zevoStacker/retrieve'],
  zevoStackerShuttleMissing: ['zevoStacker/retrieve'],
  zevoStackerLabwareRetrieveFailed: ['zevoStacker/retrieve'],
  zevoStackerLabwareStoreFailed: ['zevoStacker/store'],
  zevoStackerShuttleOccupied: ['zevoStacker/retrieve'],
  vacuumCarboyFull: ['vacuumModule/startSetVacuumPressure'],
  vacuumPressureNotReached: ['vacuumModule/startSetVacuumPressure'],
  vacuumModuleUnderVacuum: ['moveLabware'],
};
/**
 * One pair for each error and step: overpressure, with its three steps, becomes three pairs.
 */
const ERRORS = Object.entries(STEPS_BY_ERROR).flatMap(([errorType, commandTypes]) =>
  commandTypes.map(commandType => [errorType, commandType] as const),
);

/**
 * Gives each failed command an id of its own. ErrorRecoveryFlows uses that id as its key, so equal
 * ids would mean the same recovery.
 */
let ids = 0;

/**
 * The parameters are a union of what the various steps need, so one shape serves them all; the
 * cast is there because no single command type has all of these. Tests that need others change
 * them afterwards.
 */
function fail(errorType: string, commandType: string): RunTimeCommand {
  const params = {
    pipetteId: 'p',
    labwareId: 'plate',
    moduleId: 'm',
    wellName: 'B5',
    newLocation: { slotName: 'D1' },
  };
  const errorInfo = { labwareId: 'plate', moduleId: 'm' };
  const error = { errorType, errorInfo, isDefined: true, detail: 'failed' };
  return { id: `f${ids++}`, commandType, params, error, status: 'failed' } as unknown as RunTimeCommand;
}

/** All ways out of all errors; cancelling, which is always the same, once. */
const WALKS = ERRORS.flatMap(([errorType, commandType]) => {
  const failed = fail(errorType, commandType);
  // The options are taken from the same functions that the app uses, so an option added there gets
  // a walk without a change here.
  const kind = getErrorKind({ byRunRecord: failed, byAnalysis: null });
  // There the user says which of two errors it is.
  const kinds: ErrorKind[] =
    kind === 'STACKER_HOPPER_OR_SHUTTLE_EMPTY' ? ['STACKER_HOPPER_EMPTY', 'STACKER_SHUTTLE_EMPTY'] : [kind];
  // The choices are positions of radio buttons, in the order in which the screens ask. For the
  // third option of the second cause they are [1, 2]; where the cause is already clear, the third
  // option is just [2]. The order of the kinds above therefore has to match the order on the
  // screen.
  return kinds.flatMap((cause, causeIndex) =>
    getRecoveryOptions(cause, failed.commandType).map((option, index) => ({
      errorType,
      commandType,
      option,
      choices: kinds.length > 1 ? [causeIndex, index] : [index],
    })),
  );
}).filter(({ option, errorType }) => option !== 'cancel-run' || errorType === 'stallOrCollision');

interface Surroundings {
  /** The pipettes that hold some. */
  tips?: string[];
  /** Buttons that are pressed once, where they stand, in place of those that lead on. */
  detours?: string[];
  onScreen?: (text: string) => void;
  /** About the tips. */
  answersLate?: boolean;
}

/**
 * Goes through all screens, with the button that leads on in each. Returns what the robot was told. It says no when it
 * shall put tips on top of others.
 */
async function walk(
  failed: RunTimeCommand,
  choices: number[],
  { detours = [], onScreen, ...surroundings }: Surroundings = {},
): Promise<string[]> {
  const log: string[] = [];
  // Unless a test says otherwise, both pipettes start with tips, except when the failed step is a
  // pick-up: then neither does.
  const tips = new Set(surroundings.tips ?? (failed.commandType === 'pickUpTip' ? [] : ['other', 'p']));
  // The list of commands is fixed when the robot is made, whereas the current state reads the set
  // of tips at each request. Drops and pick-ups during the walk thus show up in the tip states but
  // not in the history.
  const robot = createFakeRobot({
    'GET /runs/r': { data: RUN },
    'GET /runs/r/commands': { data: [...[...tips].map(pickUpBy), failed] },
    'GET /runs/r/currentState': async () => {
      // At 20 ms a round, the answer stays out for about ten rounds of the loop below, long enough
      // for clicks to come before it.
      if (surroundings.answersLate) await new Promise(resolve => setTimeout(resolve, 200));
      return {
        data: {
          activeNozzleLayouts: {},
          tipStates: { other: { hasTip: tips.has('other') }, p: { hasTip: tips.has('p') } },
        },
      };
    },
    'GET /runs/r/errorRecoveryPolicy': { data: { policyRules: [] } },
    'GET /instruments': { data: [{ ...PIPETTE, mount: 'right' }, PIPETTE] },
    'GET /deck_configuration': {
      data: { cutoutFixtures: [{ cutoutId: 'cutoutA3', cutoutFixtureId: 'trashBinAdapter' }] },
    },
    'POST /runs/r/commands': ({ data }: RequestDescription) => {
      const command = (data as { data: { commandType: string; params: { pipetteId?: string } } }).data;
      const { pipetteId = '' } = command.params;
      const isTipDrop = command.commandType === 'unsafe/dropTipInPlace';
      // Drops are logged with their pipette, other commands by their type alone. Expectations that
      // look for "drop tips" depend on this wording.
      log.push(isTipDrop ? `drop tips of ${pipetteId}` : command.commandType);
      if (isTipDrop) tips.delete(pipetteId);
      if (command.commandType === 'pickUpTip') {
        // A pick-up onto a pipette that still holds tips is refused with 409 after it was logged.
        // A flow that forgets to drop them first therefore meets a failure here instead of passing
        // unnoticed.
        if (tips.has(pipetteId)) throw refuse(409);
        tips.add(pipetteId);
      }
      return { data: { ...command, status: 'succeeded' } };
    },
    'POST /runs/r/actions': ({ data }: RequestDescription) => {
      log.push((data as { data: { actionType: string } }).data.actionType);
      return {};
    },
  });
  const definitions = {
    [RACK_URI]: schema2DefinitionsByURI[RACK_URI]!,
    [PLATE_URI]: schema2DefinitionsByURI[PLATE_URI]!,
  };
  const view = renderWithRobot(
    <ErrorRecoveryFlows
      runId="r"
      runStatus="awaiting-recovery"
      protocolAnalysis={null}
      failedCommand={failed}
      runLwDefsByUri={definitions}
    />,
    { robot },
  );
  // The walk is over once the newest entry is a resume or a stop. On the empty log the pattern is
  // tried on an empty text and does not match.
  const hasEnded = () => /^(resume|stop)/.test(log.at(-1) ?? '');
  // The limit of 100 rounds ends a walk that goes in circles. Its log then lacks the final action,
  // and the test fails on its expectations instead of hanging.
  for (let step = 0; step < 100 && !hasEnded(); step++) {
    // Gives requests and effects time to settle before the screen is read. Some rounds may find a
    // screen that is still waiting and has nothing to press.
    await act(() => new Promise(resolve => setTimeout(resolve, 20)));
    onScreen?.(document.body.textContent);
    const answer = screen.queryByLabelText('No') ?? screen.queryByLabelText('No, go on to dropping the tips');
    if (answer) fireEvent.click(answer);
    else if (screen.queryByText(/^Choose a recovery|What is wrong/)) {
      // Takes the choice off the caller's array, so an array serves for one walk. A screen of
      // options that comes up again uses the next choice.
      fireEvent.click(screen.getAllByRole('radio')[choices.shift()!]!);
    }
    // Read after the radio button was clicked, because that click may enable the button that leads
    // on. The button for error details is left out, since it opens details and leads nowhere.
    const buttons = screen
      .getAllByRole('button')
      .filter(
        button => !(button as HTMLButtonElement).disabled && button.textContent !== 'View error details',
      );
    // Only the first remaining detour is looked for, so detours are taken in the order given, each
    // at the first screen that offers it.
    const detour = buttons.find(({ textContent }) => textContent === detours[0]);
    if (detour) detours.shift();
    // The button that leads on is taken to be the last enabled one. On the desktop splash,
    // cancelling comes first and launching recovery last, so launching is pressed.
    const next = detour ?? buttons.at(-1);
    if (next) fireEvent.click(next);
  }
  view.unmount();
  return log;
}

/** What the user does by hand is told to the robot by a command of its own. */
const BY_HAND: Partial<Record<RecoveryOption, string>> = {
  'manual-move-labware-and-skip': 'moveLabware',
  'shuttle-full-skip': 'unsafe/zevoStacker/manualRetrieve',
  'stacker-hopper-empty-skip': 'unsafe/zevoStacker/manualRetrieve',
  'stacker-shuttle-empty-skip': 'unsafe/zevoStacker/manualRetrieve',
  'stacker-stalled-skip': 'unsafe/zevoStacker/manualRetrieve',
  'stacker-stalled-store-skip': 'zevoStacker/store',
  'stacker-shuttle-empty-store-skip': 'zevoStacker/store',
};

test.each(WALKS)(
  '$errorType in $commandType: $option leads to its end',
  async ({ errorType, commandType, option, choices }) => {
    const log = await walk(fail(errorType, commandType), choices);
    const { outcome } = RECOVERY_MAP[option].option;
    expect(log.at(-1)).toMatch(outcome === 'cancel' ? /^stop$/ : /^resume-from-recovery/);
    // The failed command has to be sent again as the very last thing before the run resumes.
    if (outcome === 'retry') expect(log.at(-2)).toBe(commandType);
    if (outcome === 'skip' && BY_HAND[option]) expect(log.at(-2)).toBe(BY_HAND[option]);
    const drops = log.filter(entry => entry.startsWith('drop tips'));
    if (outcome === 'cancel' || option === 'home-and-retry') {
      // Cancelling and homing concern both pipettes, so the tips of other are dropped too,
      // although p was the one that failed.
      expect(drops).toEqual(['drop tips of other', 'drop tips of p']);
      // Later steps of the run rely on the tips of both.
      expect(log.filter(entry => entry === 'pickUpTip')).toHaveLength(outcome === 'retry' ? 2 : 0);
    } else expect(drops).toEqual(getsNewTips(option) ? ['drop tips of p'] : []);
  },
);

test('a pick-up that stalled is tried again with new tips in its own place', async () => {
  const screens: string[] = [];
  const failed = fail('stallOrCollision', 'pickUpTip');
  // Merged into the existing parameters, so the pipette stays p while plate and B5 give way to the
  // rack and C4.
  Object.assign(failed.params, { labwareId: 'rack', wellName: 'C4' });
  const log = await walk(failed, [0], { onScreen: text => screens.push(text) });
  // A failed pick-up starts with no tips known to the robot, and p is still told to drop before it
  // picks up.
  expect(log.filter(entry => /tip/i.test(entry))).toEqual(['drop tips of p', 'pickUpTip']);
  expect(screens.some(text => text.includes('used tips at C4 of the rack in Slot B2'))).toBe(true);
});

test.each([
  ['homes the gantry', 0, 'home'],
  ['cancels the run', 1, 'stop'],
] as const)('who leaves tips on one pipette and %s is asked about the other', async (_name, choice, end) => {
  // One detour is used up by the first question, which is about the pipette called other. The
  // question about p then gets the usual answer, and its tips are dropped.
  const detours = ['Skip and home pipette'];
  const log = await walk(fail('stallOrCollision', 'aspirate'), [choice], { detours });
  const dropIndex = log.indexOf('drop tips of p');
  expect(log).not.toContain('drop tips of other');
  // Also fails when the entry is missing, since indexOf then gives -1.
  expect(dropIndex).toBeGreaterThan(0);
  // The last occurrence counts, because homing may also stand earlier in the log.
  expect(log.lastIndexOf(end)).toBeGreaterThan(dropIndex);
});

test('nothing is homed after a stall before the robot has told which pipettes hold tips', async () => {
  const log = await walk(fail('stallOrCollision', 'aspirate'), [0], { answersLate: true });
  // Both pipettes hold tips from the start, so fewer than two drops would mean that the walk went
  // on without waiting for the answer.
  expect(log.filter(entry => entry.startsWith('drop tips'))).toHaveLength(2);
});

test('tips that stay on keep the pipette from getting new ones', async () => {
  const detours = ['Go back', 'Skip and home pipette'];
  // Going back brings up the options again, which is why there are two choices: the first option
  // before the detour, the second after it.
  const log = await walk(fail('overpressure', 'aspirate'), [0, 1], { detours });
  // The walk removes detours from this same array, so an empty array proves that both buttons were
  // found and pressed.
  expect(detours).toEqual([]);
  // Once as the recovery begins, once for the skip.
  expect(log.slice(0, 2)).toEqual(['home', 'home']);
  expect(log).not.toContain('pickUpTip');
});

test.each([
  ['closeLid', 'SLOT C4SLOT C3'],
  ['openLid', 'SLOT C3SLOT C4'],
])('says where the lid of a plate reader goes by hand after a failed %s', async (command, places) => {
  const screens: string[] = [];
  const failed = fail('gripperMovement', `absorbanceReader/${command}`);
  // Replaces the parameters as a whole, so that no labware or new location is left over from the
  // general ones.
  Object.assign(failed, { params: { moduleId: 'reader' } });
  const log = await walk(failed, [0], { onScreen: text => screens.push(text) });
  // A move of no labware is refused.
  expect(log).not.toContain('moveLabware');
  // The text content of neighbouring elements runs together without spaces, hence the joined
  // slots. For closeLid the lid goes from C4 to C3, for openLid the other way.
  expect(screens.join()).toContain(`Quillmark Absorbance Plate Reader Module Lid${places}`);
});
