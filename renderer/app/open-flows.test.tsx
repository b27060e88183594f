/*
 * Opens three flows in turn against the same fake robot, then renews the login and moves or
 * unplugs the robot underneath them. A flow's hook is reduced to one boolean, whether it is open,
 * and each render records it. So the test notices even a flow that closes for a single render and
 * opens again.
 */
import { act, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import type { DiscoveryClientRobot } from '#contract/discovery.ts';
import { refreshLogin } from '#core/access/robot-auth-slice.ts';
import type { Requestor } from '#core/api/host.ts';
import { noAnswerError } from '#core/api/request-error.ts';
import { useRobotChanges } from '#core/data/useRobotChanges.ts';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { buildAnalysis } from '#definitions/protocol/fixtures/build.ts';
import { useErrorRecoveryFlows } from '#renderer/error-recovery/core/useErrorRecoveryFlows.ts';
import { useLPCLauncher } from '#renderer/run-setup/position-check/engine/useLPCLauncher.ts';
import { createFakeRobot, renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import { useWizardRun } from '#renderer/wizards/run/useWizardRun.ts';

const run = { id: 'r', status: 'idle', current: true, protocolId: 'p', labwareOffsets: [] };
const failedCommand = { id: 'c', commandType: 'pickUpTip', params: {}, status: 'failed' };

/**
 * The maintenance run is the fake's one piece of state: null at first, and after the POST the same
 * run that current_run returns. Each call creates a fresh robot, so no run is left over from
 * another flow.
 */
function createRobot() {
  let maintenanceRun: { id: string; status: string } | null = null;
  return createFakeRobot({
    'GET /runs/r': { data: run },
    'GET /runs': { data: [run], links: {} },
    'GET /runs/r/commands': { data: [], links: { currentlyRecoveringFrom: { meta: { commandId: 'c' } } } },
    'GET /runs/r/commands/c': { data: failedCommand },
    'GET /runs/r/loaded_labware_definitions': { data: [] },
    'GET /protocols/p': { data: { id: 'p', analysisSummaries: [{ id: 'a', status: 'completed' }] } },
    'GET /protocols/p/analyses/a/asDocument': buildAnalysis({ robotType: 'RU-3 Voziredu', commands: [] }),
    'GET /deck_configuration': { data: { cutoutFixtures: [] } },
    'POST /labwareOffsets/searches': { data: [] },
    'POST /maintenance_runs': () => {
      maintenanceRun = { id: 'm', status: 'idle' };
      return { data: maintenanceRun };
    },
    'GET /maintenance_runs/current_run': () => ({ data: maintenanceRun }),
  });
}

/**
 * Creates its run without a press of a button, so a run ID is enough to tell that the wizard is
 * open.
 */
function useWizard(): boolean {
  const { runId } = useWizardRun({
    startAction: 'drop_tips',
    endAction: 'end_drop_tips',
    createsAtOnce: true,
    closeFlow: () => {},
  });
  return runId !== null;
}

function usePositionCheck(): boolean {
  const check = useLPCLauncher({ runId: 'r', robotType: 'RU-3 Voziredu', protocolName: 'Plates' });
  const mayLaunch = !check.isZevoLPCInitializing && !check.isLaunchingLPC && !check.showLPC;
  // Launching changes state, which must not happen during a render, so it waits for the microtask
  // after it. A check that had closed would be launched again here, but by then that render has
  // already returned false.
  if (mayLaunch) queueMicrotask(() => void check.launchLPC());
  return check.showLPC;
}

/**
 * Needs no launch: the fake robot names command "c" as the one being recovered from, and the run's
 * status is passed in as awaiting recovery.
 */
function useRecovery(): boolean {
  return useErrorRecoveryFlows('r', 'awaiting-recovery').isERActive;
}

/**
 * The name and the serial number stay the same, whatever the addresses. Called without any, it
 * gives a robot that is known but has no address.
 */
function otto(...ips: string[]): DiscoveryClientRobot {
  const addresses = ips.map(ip => ({ ip, port: 31950, healthStatus: 'ok', serverHealthStatus: 'ok' }));
  return { name: 'otto', health: { robot_serial: 'A1' }, serverHealth: null, addresses } as never;
}

test.each([
  ['a wizard', useWizard],
  ['a position check', usePositionCheck],
  ['a recovery', useRecovery],
])(
  '%s stays open when its login is renewed, and when its robot is reached another way or unplugged',
  async (_, useFlow) => {
    const robot = createRobot();
    let isSilent = false;
    // Looks at the flag at each request, so the robot can fall silent in the middle of the test.
    const requestor: Requestor = request =>
      isSilent ? Promise.reject(noAnswerError()) : robot.host.requestor!(request);
    const store = createWindowStore();
    store.dispatch(updateDiscoveryList([otto('10.0.0.7')]));
    const wasOpen: boolean[] = [];
    // Robot changes are followed in the same component as the flow, so whatever they do to cached
    // data reaches the open flow.
    renderHookWithRobot(
      () => {
        useRobotChanges();
        wasOpen.push(useFlow());
      },
      {
        store,
        // This provider takes the robot from the store's discovery list, so a new address or login
        // in the store changes the host that the flow sees.
        around: content => (
          <ApiHostProvider robotName="otto" requestor={requestor}>
            {content}
          </ApiHostProvider>
        ),
      },
    );
    await waitFor(() => expect(wasOpen.at(-1)).toBe(true));
    // Waits 50 ms of real time inside act, so that requests and the renders they cause can finish
    // before the next change.
    const settle = () => act(() => new Promise(resolve => setTimeout(resolve, 50)));
    await settle();
    // The renders before the flow opened have recorded false. They are dropped, so that the final
    // check covers only what follows.
    wasOpen.length = 0;

    const user = { username: 'ada', fullName: 'Ada', accountType: 'Admin' } as never;
    const login = { robotName: 'otto', user, refreshToken: null, expiresAt: null };
    // The first token takes the window from no login to one, the second replaces a token that is
    // already in use.
    for (const accessToken of ['first', 'second']) {
      act(() => void store.dispatch(refreshLogin({ ...login, accessToken })));
      await settle();
    }
    for (const addresses of [['10.0.0.8'], [], ['10.0.0.8']]) {
      // With an empty list requests must fail as well, as they do when nothing answers.
      isSilent = addresses.length === 0;
      act(() => void store.dispatch(updateDiscoveryList([otto(...addresses)])));
      await settle();
    }
    // Without any new render the list would be empty, and the next check would pass without having
    // tested anything.
    expect(wasOpen.length).toBeGreaterThan(0);
    expect(wasOpen).not.toContain(false);
  },
);
