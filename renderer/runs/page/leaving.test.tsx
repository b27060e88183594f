/*
 * Checks where the page of a run leads when its robot or the run itself is gone. A helper mounts
 * the page among routes that show plain texts in place of the other pages, puts a robot at the USB
 * cable into the store and stubs the bridge that answers its requests. The tests differ in which
 * runs the bridge knows and in whether the robot stays discovered.
 */
import { act, screen } from '@testing-library/react';
import { Route, Routes } from 'react-router';
import { afterEach, test, vi } from 'vitest';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import type { DiscoveryClientRobot } from '#contract/discovery.ts';
import { QUILLMARK_USB } from '#contract/robot-address.ts';
import type { UsbRequestConfig } from '#contract/usb.ts';
import { ToasterOven } from '#core/frame/ToasterOven.tsx';
import { PATIENCE_WITH_ROBOTS_MS } from '#core/robots/hooks.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { ProtocolRunDetails } from './ProtocolRunDetails.tsx';

// Without this, the fake clock and the stubbed global would carry over into the next test.
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const run = {
  id: 'r',
  status: 'running',
  current: true,
  createdAt: '2026-01-01T10:00:00Z',
  errors: [],
  labwareOffsets: [],
  modules: [],
  pipettes: [],
  labware: [],
  runTimeParameters: [],
};

/** The page of a run on a robot at the USB cable, which has some runs or none. */
function openRunPage(runs: Partial<Record<string, typeof run>>) {
  // Goes by the URL alone, whatever the method. A URL that isn't among the given runs gets a 404,
  // as a resolved value with an error in it and not as a rejection.
  const invoke = async (_channel: string, { url }: UsbRequestConfig) => {
    const data = runs[url ?? ''];
    return data
      ? { error: null, status: 200, statusText: 'OK', data: { data } }
      : { error: { isAxiosError: true, message: '404', response: { status: 404, data: { errors: [] } } } };
  };
  vi.stubGlobal('APP_SHELL_REMOTE', { ipc: { on() {}, send() {}, invoke } });
  const store = createWindowStore();
  function discover(addresses: object[]): void {
    const otto = { name: 'otto', health: { robot_model: 'VA-2' }, serverHealth: null, addresses };
    store.dispatch(updateDiscoveryList([otto as unknown as DiscoveryClientRobot]));
  }
  // Comes before rendering, since the page draws nothing for a robot that isn't known.
  discover([{ ip: QUILLMARK_USB, port: 31950, healthStatus: 'ok', serverHealthStatus: 'ok', seen: true }]);
  renderWithRobot(
    <Routes>
      <Route
        path="/devices/:robotName/protocol-runs/:runId/:protocolRunDetailsTab"
        element={<ProtocolRunDetails />}
      />
      <Route path="/devices" element="all robots" />
      <Route path="/devices/otto" element="the robot" />
    </Routes>,
    {
      store,
      path: '/devices/otto/protocol-runs/r/run-preview',
      around: content => <ToasterOven>{content}</ToasterOven>,
    },
  );
  return { discover };
}

test('the page of a run says that its robot is unplugged from the USB cable, and is left after a while', async () => {
  const { discover } = openRunPage({ '/runs/r': run });
  await screen.findByText('Running');
  // Only now, since the lookup above polls on real time. From here on the clock moves by hand.
  vi.useFakeTimers();
  // An empty list takes the robot away. The page stays with a notice at first, and is left when
  // the waiting time has run out.
  act(() => discover([]));
  screen.getByText(/cannot reach this robot/);
  await act(() => vi.advanceTimersByTimeAsync(PATIENCE_WITH_ROBOTS_MS));
  screen.getByText('all robots');
});

test('the page of a run that has been deleted leads to its robot, and says why', async () => {
  // The robot is still discovered, but each request to it is answered with 404.
  openRunPage({});
  await screen.findByText('the robot');
  screen.getByText('This run has been deleted from the robot.');
});
