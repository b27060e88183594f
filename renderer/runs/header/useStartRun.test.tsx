import { act, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import type { RobotRun, RunStatus } from '#contract/robot-api/runs.ts';
import { createQueryClient } from '#core/data/query-client.ts';
import { useMostRecentRunAnalysis } from '#core/runs/run-protocol.ts';
import { newerRobotAnalysis } from '#definitions/protocol/fixtures/newer-robot.ts';
import { createFakeRobot, renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import { useStartRun } from './useStartRun.ts';

const PLAY = 'POST /runs/run/actions';
const STOP_SHAKER = 'POST /commands';

async function showRun({
  status,
  statusOnRobot = status,
  isShaking,
  maintenanceRun,
}: {
  status: RunStatus;
  statusOnRobot?: RunStatus;
  isShaking: boolean;
  maintenanceRun?: { id: string };
}) {
  const shaker = {
    id: 'shaker',
    moduleModel: 'heaterShakerModuleV1',
    moduleType: 'heaterShakerModuleType',
    data: { speedStatus: isShaking ? 'holding at target' : 'idle' },
  } as unknown as AttachedModule;
  const run = {
    id: 'run',
    status,
    protocolId: 'protocol',
    cameraSettings: {},
    actions: [],
    errors: [],
  } as unknown as RobotRun;
  let stopShaker = () => {};
  const robot = createFakeRobot({
    'GET /runs/run': { data: { ...run, status: statusOnRobot } },
    'GET /protocols/protocol': { data: { id: 'protocol', analysisSummaries: [{ id: 'analysis' }] } },
    'GET /protocols/protocol/analyses/analysis/asDocument': {
      ...newerRobotAnalysis,
      modules: [{ id: 'shaker', model: 'heaterShakerModuleV1', location: { slotName: 'D1' } }],
    },
    ...(maintenanceRun && { 'GET /maintenance_runs/current_run': { data: maintenanceRun } }),
    'DELETE /maintenance_runs/check': {},
    [STOP_SHAKER]: () =>
      new Promise(resolve => {
        stopShaker = () => resolve({ data: {} });
      }),
    [PLAY]: { data: {} },
  });
  // The pages let nobody start a run whose protocol they don't know yet.
  const queryClient = createQueryClient();
  const { result } = renderHookWithRobot(
    () => ({ startRun: useStartRun(run, 'otto', [shaker]), analysis: useMostRecentRunAnalysis('run') }),
    { robot, queryClient },
  );
  await waitFor(() => expect(result.current.analysis).not.toBeNull());
  return {
    current: () => result.current.startRun,
    countOf: (call: string) => robot.calls().filter(each => each === call).length,
    changes: () => robot.calls().filter(call => !call.startsWith('GET')),
    stopShaker: () => stopShaker(),
    beginCheck: () => {
      robot.answers['GET /maintenance_runs/current_run'] = { data: { id: 'check' } };
      return queryClient.invalidateQueries();
    },
  };
}

test('starts once when start is pressed again while the heater-shaker is being stopped', async () => {
  const { current, countOf, stopShaker } = await showRun({ status: 'paused', isShaking: true });
  act(() => current().start());
  expect(current().question).toBe('shaking');
  act(() => current().stopShaking());
  act(() => current().start());
  expect(current()).toMatchObject({ question: null, isStarting: true });
  await waitFor(() => expect(countOf(STOP_SHAKER)).toBe(1));
  expect(countOf(PLAY)).toBe(0);
  await act(async () => stopShaker());
  await waitFor(() => expect(current().isStarting).toBe(false));
  expect([countOf(STOP_SHAKER), countOf(PLAY)]).toEqual([1, 1]);
});

test.each<[RunStatus, number]>([
  ['idle', 1],
  // It waits for a person there, and must not go on unseen.
  ['paused', 0],
])('a run that is %s by now on the robot is started %i times', async (statusOnRobot, times) => {
  const { current, countOf } = await showRun({ status: 'idle', statusOnRobot, isShaking: false });
  act(() => current().start());
  expect(current().question).toBe('attachment');
  await act(async () => current().confirm());
  await waitFor(() => expect(current().isStarting).toBe(false));
  expect(countOf(PLAY)).toBe(times);
});

test('asks before a run moves a robot on which somebody measures or calibrates, and ends that first', async () => {
  const { current, countOf, changes } = await showRun({
    status: 'idle',
    isShaking: false,
    maintenanceRun: { id: 'check' },
  });
  act(() => current().start());
  expect(current().question).toBe('occupied');
  act(() => current().cancel());
  expect(countOf(PLAY)).toBe(0);
  act(() => current().start());
  act(() => current().confirm());
  await act(async () => current().confirm());
  await waitFor(() => expect(changes()).toEqual(['DELETE /maintenance_runs/check', PLAY]));
});

test('asks that also when somebody begins while another question waits for its answer', async () => {
  const { current, countOf, beginCheck } = await showRun({ status: 'idle', isShaking: false });
  act(() => current().start());
  expect(current().question).toBe('attachment');
  await act(beginCheck);
  await act(async () => current().confirm());
  expect([current().question, countOf(PLAY)]).toEqual(['occupied', 0]);
  await act(async () => current().confirm());
  await waitFor(() => expect(countOf(PLAY)).toBe(1));
});
