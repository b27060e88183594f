/*
 * Renders the intervention dialog through the hook that decides whether it is shown, with a fake
 * robot that supplies deck, stacker and door data. Host joins the two: it feeds a command and a
 * run status to useInterventionModal and passes the resulting props on to InterventionModal. The
 * tests check the texts for the different commands, the cases in which no dialog may appear, and
 * how often a press on the button reaches onResume.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { getSampleLabware } from '#components/labware/sample-labware.ts';
import type { RobotRun, RunStatus } from '#contract/robot-api/runs.ts';
import type { CompletedProtocolAnalysis, RunTimeCommand } from '#definitions/protocol/types.ts';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { InterventionModal } from './InterventionModal.tsx';
import { useInterventionModal } from './useInterventionModal.tsx';
import type { ResumeRun } from './useResumeOnce.ts';

/**
 * The same URI stands in the run's labware and in the stacker's state, which ties both to the
 * definition loaded in ANALYSIS.
 */
const PLATE = getSampleLabware('biorad_96_wellplate_200ul_pcr');
const PLATE_URI = 'quillmark/biorad_96_wellplate_200ul_pcr/1';

const RUN = {
  id: 'run',
  status: 'paused',
  labware: [{ id: 'plate', definitionUri: PLATE_URI, displayName: 'Samples', location: { slotName: '1' } }],
  modules: [{ id: 'stacker', model: 'zevoStackerModuleV1', location: { slotName: 'A3' } }],
} as unknown as RobotRun;

const ANALYSIS = {
  commands: [{ commandType: 'loadLabware', params: {}, result: { definition: PLATE } }],
} as unknown as CompletedProtocolAnalysis;

/**
 * The id defaults to the command type, so two commands of one type count as the same unless a test
 * gives them ids. There is no startedAt, as for a command whose start time isn't known.
 */
function command(commandType: string, params = {}, id = commandType): RunTimeCommand {
  return { id, commandType, params, status: 'running' } as unknown as RunTimeCommand;
}

function Host({
  last,
  status = 'paused',
  onResume = async () => {},
}: {
  last: RunTimeCommand;
  status?: RunStatus;
  onResume?: ResumeRun;
}) {
  const { modalProps } = useInterventionModal({
    runData: { ...RUN, status },
    lastRunCommand: last,
    runStatus: status,
    robotName: 'otto',
    analysis: ANALYSIS,
    doorIsOpen: status === 'blocked-by-open-door',
  });
  // Nothing is rendered without modalProps. onResume comes after the spread, so the modal gets the
  // test's callback.
  return modalProps && <InterventionModal {...modalProps} onResume={onResume} />;
}

const robot = createFakeRobot({
  'GET /deck_configuration': { data: { cutoutFixtures: [] } },
  'GET /runs/run/currentState': {
    data: { zevoStackerStates: { stacker: { primaryLabwareURI: PLATE_URI, maxCount: 6 } } },
  },
});

/**
 * The current slot comes from RUN and the new one from here, hence 'SLOT 1' and 'SLOT 2' in the
 * expected texts. The strategy is what makes it a person's task.
 */
const MANUAL_MOVE = { labwareId: 'plate', newLocation: { slotName: '2' }, strategy: 'manualMoveWithPause' };

// The long message has 221 characters and is cut to 217 plus three dots, 220 in all. A fill
// without a count shows the stacker's maxCount, 6; with an empty labwareToStore it shows 0,
// although count says 3.
test.each<[string, RunTimeCommand, string[]]>([
  [
    'a pause',
    command('waitForResume', { message: 'x'.repeat(221) }),
    ['Paused on otto', `${'x'.repeat(217)}...`],
  ],
  ['a pause without a word', command('pause'), ['--:--:--', 'Pausing protocol']],
  [
    'a manual move',
    command('moveLabware', MANUAL_MOVE),
    ['Move labware on otto', 'Samples', 'SLOT 1', 'SLOT 2'],
  ],
  ['a hopper to empty', command('zevoStacker/empty', { moduleId: 'stacker' }), ['STACKER A']],
  ['a hopper to fill', command('zevoStacker/fill', { moduleId: 'stacker' }), ['STACKER A', 'Quantity: 6']],
  [
    'a hopper to fill with nothing',
    command('zevoStacker/fill', { moduleId: 'stacker', count: 3, labwareToStore: [] }),
    ['Quantity: 0'],
  ],
])('tells what the run waits for: %s', async (_, last, texts) => {
  renderWithRobot(<Host last={last} />, { robot });
  for (const text of texts) expect(await screen.findByText(text)).toBeTruthy();
});

test('names the door that keeps the run from going on: filling a stacker opens the one of its hopper', async () => {
  const stacker = {
    id: 's',
    serialNumber: 'SN1',
    moduleModel: 'zevoStackerModuleV1',
    moduleType: 'zevoStackerModuleType',
  };
  // The robot's own door is open too, so the expected text shows that the hopper door is named
  // first during a fill.
  const openRobot = createFakeRobot({
    'GET /deck_configuration': { data: { cutoutFixtures: [] } },
    'GET /runs/run/currentState': { data: {} },
    'GET /robot/door/status': { data: { status: 'open' } },
    'GET /settings': { settings: [] },
    'GET /modules': { data: [{ ...stacker, data: { hopperDoorState: 'opened' } }] },
  });
  renderWithRobot(<Host last={command('zevoStacker/fill')} status="blocked-by-open-door" />, {
    robot: openRobot,
  });
  expect(await screen.findByText('Close the stacker door to resume the run.')).toBeTruthy();
});

// The same kind of command can go either way: a pause is still shown at 'stop-requested' but no
// longer at 'finishing', and a move by the gripper needs nobody.
test('shows only what a person must do, until that fails or the run is ending', () => {
  const { rerender } = renderWithRobot(
    <Host last={command('moveLabware', { ...MANUAL_MOVE, strategy: 'usingGripper' })} />,
    { robot },
  );
  expect(screen.queryByRole('dialog')).toBeNull();
  rerender(<Host last={command('pause')} status="stop-requested" />);
  expect(screen.getByRole('dialog')).toBeTruthy();
  rerender(<Host last={command('zevoStacker/fill', { moduleId: 'stacker' })} status="awaiting-recovery" />);
  expect(screen.queryByRole('dialog')).toBeNull();
  rerender(<Host last={command('pause')} status="finishing" />);
  expect(screen.queryByRole('dialog')).toBeNull();
});

test('one press resumes once: the next needs a refusal, another command or a new pause', async () => {
  let calls = 0;
  let refuse = () => {};
  // The promise stays open until refuse is called, so a resume remains under way for as long as
  // the test wants.
  const onResume: ResumeRun = () => {
    calls += 1;
    return new Promise((_resolve, reject) => {
      refuse = () => reject(new Error('The robot is busy'));
    });
  };
  const show = (id: string, status?: RunStatus) => (
    <Host last={command('pause', {}, id)} status={status} onResume={onResume} />
  );
  // Returns the total so far, also when there is no button to press. These clicks have a detail of
  // 0 and pass the modal's own check for double clicks, so what holds them back is the guard in
  // useResumeOnce.
  const press = async () => {
    const button = screen.queryByRole('button', { name: 'Confirm and resume run' });
    if (button) await act(async () => fireEvent.click(button));
    return calls;
  };
  // Must come before the render, so that the timer started for a new command is a fake one.
  vi.useFakeTimers();
  const { rerender } = renderWithRobot(show('first'), { robot });
  expect([await press(), await press()]).toEqual([1, 1]);

  // Rejects the request of the first press, which frees the button for exactly one more.
  await act(async () => refuse());
  expect([await press(), await press()]).toEqual([2, 2]);

  rerender(show('first', 'running'));
  expect(await press()).toBe(2);
  rerender(show('first', 'blocked-by-open-door'));
  expect(await press()).toBe(2); // The text about the door stands in place of the button.
  // Paused again after running: a new pause, so a press counts although the second request was
  // never answered.
  rerender(show('first'));
  expect([await press(), await press()]).toEqual([3, 3]);

  // The second half of a double press.
  rerender(show('second'));
  expect(await press()).toBe(3);
  // Lets the short delay after a command change run out. Until then a press on the new step is
  // ignored, and the total stays at 3.
  act(() => void vi.runOnlyPendingTimers());
  expect(await press()).toBe(4);
  vi.useRealTimers();
});
