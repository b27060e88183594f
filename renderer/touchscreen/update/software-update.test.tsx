/*
 * Tests the update screen, and the notice about an interrupted update, by dispatching into a
 * window store the actions that tell of an update's progress. `renderUpdate` builds a new store,
 * makes one robot known and starts a session before it renders; the tests then push the session on
 * and read the screen's text. The mocked start hook dispatches into the same module-level `store`,
 * so the store must be assigned before anything is clicked. The last test needs no such store:
 * there, localStorage carries the awaited version from one start of the page to the next.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { configInitialized } from '#contract/actions/config.ts';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import type { Config } from '#contract/config.ts';
import type { DiscoveryClientRobot } from '#contract/discovery.ts';
import { ToasterContext } from '#core/frame/toaster-context.ts';
import {
  type RobotUpdateStage,
  type RobotUpdateStep,
  robotUpdateSetSessionStep,
  robotUpdateStart,
  robotUpdateUnexpectedError,
} from '#core/robot-update/actions.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import type { WindowStore } from '#core/store/state.ts';
import { createFakeRobot, renderHookWithRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { useAwaitedSoftware, useInterruptedUpdateToast } from './interrupted-update.ts';
import { SoftwareUpdate } from './SoftwareUpdate.tsx';

let store: WindowStore;

// Vitest hoists this call above the imports, so the factory itself must not read `store`. Only
// `startUpdate` does, and it runs on a click, after `renderUpdate` has assigned the variable.
vi.mock('#renderer/robot-settings/update/useRobotUpdateWithAccessCheck.ts', () => ({
  useRobotUpdateWithAccessCheck: (robotName: string) => ({
    isLoading: false,
    startUpdate() {
      store.dispatch(robotUpdateStart(robotName));
      return true;
    },
  }),
}));

/** How the screen finds its robot. */
function hear(healthStatus: string): void {
  const address = {
    ip: 'localhost',
    port: 31950,
    seen: false,
    healthStatus,
    serverHealthStatus: healthStatus,
  };
  const serverHealth = { robotModel: 'RU-3 Voziredu', apiServerVersion: '9.0.0' };
  const robot = { name: 'Marigold', serverHealth, addresses: [address] };
  // The object has just a few of a discovered robot's fields, hence the cast through `unknown`.
  // Calling `hear` again reports the same name with another health, which is how a test makes the
  // robot fall silent.
  store.dispatch(updateDiscoveryList([robot as unknown as DiscoveryClientRobot]));
}

/**
 * The config, the robot, the version and the session are all in the store before the first render,
 * so the screen opens on an update that is already running.
 */
function renderUpdate(onLeave = vi.fn(), beforeCommittingSuccessfulUpdate = vi.fn()) {
  vi.stubGlobal('APP_SHELL_REMOTE', { ipc: { send() {} } });
  store = createWindowStore();
  const config = { isOnDevice: true, language: {}, analytics: { optedIn: false }, update: {} };
  store.dispatch(configInitialized(config as unknown as Config));
  hear('ok');
  store.dispatch({ type: 'robotUpdate:UPDATE_VERSION', payload: { target: 'zevo', version: '9.1.0' } });
  store.dispatch(robotUpdateStart('Marigold'));
  renderWithRobot(
    <SoftwareUpdate
      leaveText="Leave"
      onLeave={onLeave}
      beforeCommittingSuccessfulUpdate={beforeCommittingSuccessfulUpdate}
    />,
    { store },
  );
  return { onLeave, beforeCommittingSuccessfulUpdate };
}

test('shows how far the update is, and prepares for the restart before it comes', () => {
  const { beforeCommittingSuccessfulUpdate: prepare } = renderUpdate();
  // Neither the step nor the stage decides the text alone: 'restart' reads as Installing while the
  // stage is 'writing' and as Restarting once it is 'ready-for-restart'. A null stage means that
  // only the step is dispatched.
  const steps: [RobotUpdateStep, RobotUpdateStage | null, string][] = [
    ['downloadFile', 'writing', 'Downloading'],
    ['getToken', null, 'Sending'],
    ['uploadFile', null, 'Sending'],
    ['processFile', 'awaiting-file', 'Checking'],
    ['processFile', 'writing', 'Installing'],
    ['restart', 'writing', 'Installing'],
    ['commitUpdate', 'done', 'Installing'],
    ['restart', 'ready-for-restart', 'Restarting'],
  ];
  for (const [step, stage, text] of steps) {
    // Runs before the fifth row is dispatched, so the preparation must not have come during
    // download, sending or checking. With the count after the loop, this pins its one call to the
    // last four rows.
    if (text === 'Installing' && step === 'processFile') expect(prepare).not.toHaveBeenCalled();
    act(() => {
      store.dispatch(robotUpdateSetSessionStep(step));
      if (stage) {
        store.dispatch({ type: 'robotUpdate:STATUS', payload: { stage, message: '', progress: 0 } });
      }
    });
    expect(screen.getByText(new RegExp(`^${text}`))).toBeTruthy();
  }
  expect(prepare).toHaveBeenCalledOnce();
});

test('an attempt begins without the failure of the one before', () => {
  const { onLeave } = renderUpdate();
  // `void` drops the dispatched action, so that `act` gets a callback that returns nothing.
  const fail = () => act(() => void store.dispatch(robotUpdateUnexpectedError('No such file')));
  fail();
  expect(screen.getByText('No such file')).toBeTruthy();
  fireEvent.click(screen.getByText('Try again'));
  expect(screen.getByText(/^Downloading/)).toBeTruthy();
  fail();
  expect(onLeave).not.toHaveBeenCalled();
  fireEvent.click(screen.getByText('Leave'));
  expect(onLeave).toHaveBeenCalledOnce();
  expect(store.getState().robotUpdate.session).toBeNull();
});

test('a robot that falls silent before it has got anything keeps nobody waiting, and is not updated later', () => {
  // The clock has to be faked before the screen is rendered, or the timers it sets would be real
  // and the jump of 30 seconds wouldn't reach them.
  vi.useFakeTimers();
  renderUpdate();
  act(() => hear('unreachable'));
  act(() => void vi.advanceTimersByTime(30_000));
  vi.useRealTimers();
  expect(screen.getByText(/^The robot gives no answer/)).toBeTruthy();
  // With the session gone, there is nothing left to go on with if the robot answers again.
  expect(store.getState().robotUpdate.session).toBeNull();
});

test('a failed download is told in words for users', () => {
  renderUpdate();
  act(() => {
    store.dispatch(robotUpdateSetSessionStep('downloadFile'));
    store.dispatch({ type: 'robotUpdate:DOWNLOAD_ERROR', payload: { error: 'aborted', target: 'zevo' } });
  });
  expect(screen.getByText(/^The download failed/)).toBeTruthy();
});

test.each([
  ['9.0.0', 1],
  ['9.1.0', 0],
])(
  'after a restart in the middle of an update to 9.1.0, version %s is worth %i notices',
  async (version, count) => {
    // Not unmounted: the page has gone with the robot.
    renderHookWithRobot(() => useAwaitedSoftware('9.1.0'));
    const makeToast = vi.fn();
    const robot = createFakeRobot({ 'GET /health': { api_version: version } });
    const restart = () =>
      renderHookWithRobot(useInterruptedUpdateToast, {
        robot,
        around: content => (
          <ToasterContext value={{ makeToast, eatToast() {}, makeSnackbar() {} }}>{content}</ToasterContext>
        ),
      });
    restart();
    // The key's removal is the one sign of a finished comparison that both rows share, as matching
    // versions make no toast to wait for.
    await vi.waitFor(() => expect(localStorage).toHaveLength(0));
    // The second start finds no key, so it asks for no health and compares nothing: the count
    // stays at 1 for 9.0.0 and at 0 for 9.1.0.
    restart();
    expect(makeToast).toHaveBeenCalledTimes(count);
  },
);
