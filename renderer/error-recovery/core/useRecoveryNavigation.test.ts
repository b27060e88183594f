/*
 * Drives the recovery wizard's navigation through a rendered hook and checks the route and step it
 * shows. The cases cover a movement that succeeds, an open door that forbids or allows one, and
 * work that fails unexpectedly.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { RunStatus } from '#contract/robot-api/runs.ts';
import type { RecoveryMap } from './route-map.ts';
import { useRecoveryNavigation } from './useRecoveryNavigation.ts';

function start(position: RecoveryMap) {
  const { result, rerender } = renderHook(
    (runStatus: RunStatus) => useRecoveryNavigation({ runStatus, onReturn: () => {} }),
    { initialProps: 'awaiting-recovery' },
  );
  // Reads the result anew at each call, since a rerender replaces the object that an earlier read
  // returned.
  const actions = () => result.current.routeUpdateActions;
  const getPlace = () => `${result.current.recoveryMap.route}: ${result.current.recoveryMap.step}`;
  // Goes through the public action, which also clears any remembered step. The page changes before
  // the returned promise settles, so a synchronous act is enough.
  act(() => void actions().proceedToRouteAndStep(position.route, position.step));
  return { result, rerender, actions, getPlace };
}

test('goes on from the step that set the robot to work', async () => {
  const { actions, getPlace } = start({ route: 'retry-new-tips', step: 'select-tips' });
  await act(async () => {
    const isDone = actions().moveRobot(async () => {}, 'robot-picking-up-tips');
    expect(await isDone).toBe(true);
  });
  expect(getPlace()).toBe('robot-picking-up-tips: picking-up-tips');
  // The next step is counted from 'select-tips', remembered when the motion began, and not from
  // the motion page. That gives 'retry'; the step after it leads out of the route to the options.
  await act(() => actions().proceedNextStep());
  expect(getPlace()).toBe('retry-new-tips: retry');
  await act(() => actions().proceedNextStep());
  expect(getPlace()).toBe('option-selection: select');
});

test('asks to close the door before the robot moves, and returns to the step', async () => {
  const { actions, getPlace, rerender } = start({ route: 'home-and-retry', step: 'home-before-retry' });
  rerender('awaiting-recovery-blocked-by-open-door');
  const work = vi.fn(async () => {});
  await act(async () => {
    // The door stops the movement before the work is called, and moveRobot answers false without
    // showing an error page.
    expect(await actions().moveRobot(work)).toBe(false);
  });
  expect(work).not.toHaveBeenCalled();
  expect(getPlace()).toBe('door: door-open');
  rerender('awaiting-recovery');
  // Closing the door does not move the user by itself. Ending the detour brings back the step
  // remembered before it.
  await act(() => actions().handleMotionRouting(false));
  expect(getPlace()).toBe('home-and-retry: home-before-retry');
});

test('lets labware go also with an open door', async () => {
  const { actions, getPlace, result, rerender } = start({
    route: 'manual-replace-and-retry',
    step: 'gripper-release-labware',
  });
  // Same door status as in the test before, but this step's door rule permits movement, so the
  // motion page appears and the open door is not prohibited.
  rerender('awaiting-recovery-blocked-by-open-door');
  await act(async () => {
    await actions().moveRobot(async () => {}, 'robot-releasing-labware');
  });
  expect(getPlace()).toBe('robot-releasing-labware: releasing-labware');
  expect(result.current.doorStatusUtils).toEqual({ isDoorOpen: true, isProhibitedDoorOpen: false });
});

test('leaves nobody with a robot at rest after an unforeseen failure', async () => {
  const { actions, getPlace } = start({ route: 'retry-step', step: 'confirm-retry' });
  await act(async () => {
    // The work rejects while the motion page is up, which makes moveRobot replace it with the
    // error page.
    await actions().moveRobot(() => Promise.reject(new Error('unforeseen')));
  });
  expect(getPlace()).toBe('error: recovery-action-failed');
});
