/*
 * Tests recovery screens by walking through the routes of the real `useRecoveryNavigation` with a
 * fake robot. `openWizard` renders `Wizard`, jumps to a starting step and returns handles to read
 * the current step, change the surroundings and see which commands were sent. `Wizard` hands its
 * latest navigation out through `tell` on each render, which is how code outside React can drive
 * it. Time is faked, so countdowns and delays pass only when a test calls `pass`.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { RunStatus } from '#contract/robot-api/runs.ts';
import { DocumentedMutationError } from '#core/data/documented-mutation.ts';
import { UnansweredPressError } from '#core/data/unanswered-press.ts';
import { renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import type { RecoveryCommands, RecoveryRouteProps, TipStatusUtils } from '../core/recovery-props.ts';
import { isMotionRoute, type RecoveryMap, type RecoveryOption } from '../core/route-map.ts';
import { type Navigation, useRecoveryNavigation } from '../core/useRecoveryNavigation.ts';
import { CancelRunConfirmation } from './CancelRunConfirmation.tsx';
import { RecoveryDoorOpenSpecial } from './DoorViews.tsx';
import { RecoveryError } from './RecoveryError.tsx';
import { RecoveryInProgress } from './RecoveryInProgress.tsx';
import { ReleaseLabware } from './ReleaseLabware.tsx';

beforeEach(() => void vi.useFakeTimers());
// Real timers come back after each test, so that a frozen clock doesn't leak into whatever runs
// next.
afterEach(() => void vi.useRealTimers());

type Screen = (props: RecoveryRouteProps) => ReactElement;
/**
 * What a test can set around the screens. Fields left out fall back to a run that awaits recovery,
 * no selected option and commands that succeed.
 */
interface Surroundings {
  runStatus?: RunStatus;
  option?: RecoveryOption;
  tipStatusUtils?: Partial<TipStatusUtils>;
  commands?: Partial<RecoveryCommands>;
}

/**
 * Only the steps whose screens are under test. `Wizard` draws any other step as its bare name, so
 * a test can walk onto it without needing that screen's props.
 */
const STEPS: Record<string, Screen> = {
  'gripper-release-labware': ReleaseLabware,
  'release-labware-from-latch': ReleaseLabware,
  'close-robot-door': RecoveryDoorOpenSpecial,
  'confirm-cancel': CancelRunConfirmation,
};

interface WizardProps extends Surroundings {
  robot: RecoveryCommands;
  tell: (navigation: Navigation) => void;
}

function Wizard({ runStatus = 'awaiting-recovery', option, tipStatusUtils, robot, tell }: WizardProps) {
  const navigation = useRecoveryNavigation({ runStatus, onReturn: () => {} });
  tell(navigation);
  const { route, step } = navigation.recoveryMap;
  // The motion check comes first: while the route is a motion route, the progress screen is shown
  // whatever the step is called.
  const Step = isMotionRoute(route) ? RecoveryInProgress : STEPS[step];
  // Holds just the props that these tests need. The cast through `unknown` silences the type
  // check, so a screen that starts to read a further prop fails when the test runs, not when it
  // compiles.
  const props = {
    ...navigation,
    runStatus,
    tipStatusUtils,
    recoveryCommands: robot,
    currentRecoveryOptionUtils: { selectedRecoveryOption: option ?? null },
    recoveryActionMutationUtils: { resumeRecovery: async () => true },
  } as unknown as RecoveryRouteProps;
  return Step ? <Step {...props} /> : <p>{step}</p>;
}

/** Walks through real routes with a robot that does all it is told. */
function openWizard(start: RecoveryMap, surroundings: Surroundings) {
  // Names of the commands in the order they were called. Commands that a test supplies itself
  // don't appear here, as the proxy returns them as they are.
  const log: string[] = [];
  const robot = new Proxy((surroundings.commands ?? {}) as RecoveryCommands, {
    // Any name without an own command yields an async function that notes the name and succeeds.
    // Each read creates a new function, so its identity differs from one read to the next.
    get: (own, name: keyof RecoveryCommands) => own[name] ?? (async () => void log.push(name)),
  });
  // Assigned by `tell` during the first render, hence the `!`. It has to be read anew at each use,
  // because a later render replaces it.
  let navigation!: Navigation;
  // Changes are laid over the first surroundings, not over earlier changes, so a second `update`
  // has to repeat what should last.
  const draw = (changes?: Surroundings) => (
    <Wizard
      {...surroundings}
      {...changes}
      robot={robot}
      tell={latest => {
        navigation = latest;
      }}
    />
  );
  const view = renderWithRobot(draw());
  // The jump needs the navigation that the render above has handed out, so it can't come earlier.
  // `act` lets React apply the new route before the test goes on.
  act(() => void navigation.routeUpdateActions.proceedToRouteAndStep(start.route, start.step));
  return {
    log,
    update: (changes: Surroundings) => view.rerender(draw(changes)),
    // Ends a motion by hand, for a test whose command replaces the one that would otherwise run.
    endMotion: () => navigation.routeUpdateActions.handleMotionRouting(false),
    getStep: () => navigation.recoveryMap.step,
  };
}

/**
 * The async variant lets promises settle between timers, which the robot's async commands need,
 * and `act` applies the state updates that follow from them.
 */
const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));

test.each([
  [
    'the gripper',
    { route: 'manual-replace-and-retry', step: 'gripper-release-labware' },
    'awaiting-recovery',
    ['releaseGripperJaws', 'homeExceptPlungers'],
    'manual-replace',
  ],
  [
    'the gripper behind an open door',
    { route: 'manual-replace-and-retry', step: 'gripper-release-labware' },
    'awaiting-recovery-blocked-by-open-door',
    ['releaseGripperJaws'],
    'close-robot-door',
  ],
  [
    'the latch of a stacker',
    { route: 'stacker-shuttle-empty-skip', step: 'release-labware-from-latch' },
    'awaiting-recovery-blocked-by-open-door',
    ['releaseLabwareLatch'],
    're-engage-latch',
  ],
] as const)(
  '%s lets go of labware three seconds after the warning',
  async (_name, start, runStatus, ...end) => {
    // The route doubles as the selected option. `end` gathers the last two columns of the table,
    // the expected commands and the final step.
    const { log, getStep } = openWizard(start, { runStatus, option: start.route });
    fireEvent.click(screen.getByRole('button', { name: 'Release' }));
    await pass(2900);
    // After 2.9 of the 3 seconds the text still counts 1 s and no command has gone out. The next 5
    // seconds cover the rest of the countdown and the commands after it.
    expect(screen.getByText(/will release labware in 1 s/)).toBeTruthy();
    expect(log).toEqual([]);
    await pass(5000);
    // Homing follows the release only in the first row. With the door open, the gripper's route
    // leads to the door step instead, and the latch's route goes on to `re-engage-latch`.
    expect([log, getStep()]).toEqual(end);
  },
);

const AT_DOOR = { route: 'manual-move-labware-and-skip', step: 'close-robot-door' } as const;

test('the robot homes by itself once its door is closed', async () => {
  const blocked = { runStatus: 'awaiting-recovery-blocked-by-open-door', option: AT_DOOR.route } as const;
  const { log, update, getStep } = openWizard(AT_DOOR, blocked);
  // A second with the door still open must send nothing. Without this check, homing too early
  // would go unnoticed.
  await pass(1000);
  expect(log).toEqual([]);
  update({ runStatus: 'awaiting-recovery' });
  await pass(1000);
  expect([log, getStep()]).toEqual([['homeExceptPlungers'], 'manual-move']);
});

test('who gives no reason for homing is not asked again and again', async () => {
  // Leaves the motion first and then fails, so the door screen is back, with the door closed, when
  // the error arrives. It reads `wizard` only when called, which must be after `openWizard` has
  // returned.
  const homeExceptPlungers = vi.fn(async () => {
    await wizard.endMotion();
    throw new DocumentedMutationError('no_documentation_report');
  });
  const wizard = openWizard(AT_DOOR, { option: AT_DOOR.route, commands: { homeExceptPlungers } });
  await pass(1000);
  // One call is the point here: the run status stays `awaiting-recovery`, so the condition for
  // homing still holds after the failure.
  expect(homeExceptPlungers).toHaveBeenCalledTimes(1);
  expect(wizard.getStep()).toBe('gripper-release-labware');
});

test('a run is cancelled only when it is known that no pipette holds tips', async () => {
  const determineTipStatus = vi.fn(async () => {});
  // Neither known nor being loaded, so the press on the button has to start the query itself. The
  // mock resolves without changing this; the answer comes through `update` below.
  const unknown = { isTipStatusKnown: false, isLoadingTipStatus: false, determineTipStatus };
  const start = { route: 'cancel-run', step: 'confirm-cancel' } as const;
  const { log, update, getStep } = openWizard(start, { tipStatusUtils: unknown });
  fireEvent.click(screen.getByRole('button', { name: 'Confirm' }));
  await pass(1000);
  expect(determineTipStatus).toHaveBeenCalledTimes(1);
  expect(log).toEqual([]);
  update({ tipStatusUtils: { ...unknown, isTipStatusKnown: true, areTipsAttached: true } });
  await pass(0);
  // Attached tips turn the confirmed cancellation into the removal of tips, and the log stays
  // empty as no command was sent.
  expect([log, getStep()]).toEqual([[], 'begin-removal']);
});

// Renders the error screen alone, with props made by hand. The step is called
// `recovery-action-failed`, yet an `UnansweredPressError` must lead to the heading about the
// connection.
test('calls no step failed that the robot may have taken without answering', () => {
  const props = {
    recoveryMap: { route: 'error', step: 'recovery-action-failed' },
    failure: new UnansweredPressError(true),
    getRecoveryOptionCopy: () => 'Cancel run',
    currentRecoveryOptionUtils: { selectedRecoveryOption: 'cancel-run' },
  } as unknown as RecoveryRouteProps;
  renderWithRobot(<RecoveryError {...props} />);
  expect(screen.getByText('Connection lost')).toBeTruthy();
});
