/*
 * Drives the launcher and the hook that applies offsets together against a fake robot, and judges
 * them by the requests that the robot got as well as by what the hooks return. `createRobot`
 * answers as a robot with one idle run and one stored offset; a test may replace an answer to make
 * a step fail. Each test then opens a page and acts through its result.
 */
import { act, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { StoredLabwareOffset } from '#contract/robot-api/runs.ts';
import { QUIET_DOCUMENTATION_STATE } from '#core/data/documentation-state.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { appliedOffsetsToRun } from '#core/store/position-check/reducer.ts';
import { buildAnalysis, builtInLabware, loadLabware, onSlot } from '#definitions/protocol/fixtures/build.ts';
import { createFakeRobot, refuse, renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import { selectAreOffsetsApplied } from '../selectors.ts';
import { useApplyLPCOffsetsToRun } from './useApplyLPCOffsetsToRun.ts';
import { useLPCLauncher } from './useLPCLauncher.ts';

const plate = builtInLabware('biorad_96_wellplate_200ul_pcr');
/**
 * `anyLocation` makes this the plate's default, so the plate in D1 gets its vector without an
 * offset for that slot.
 */
const stored: StoredLabwareOffset = {
  id: 'stored',
  createdAt: '2026-01-01T00:00:00Z',
  definitionUri: `quillmark/${plate.parameters.loadName}/1`,
  locationSequence: 'anyLocation',
  vector: { x: 1, y: 2, z: 3 },
};
const run = { id: 'r', status: 'idle', current: true, protocolId: 'p', labwareOffsets: [] };

function createRobot() {
  // Null until a maintenance run is created. The answer for `current_run` is a function so that it
  // follows this variable, where a fixed answer would stay the same.
  let current: object | null = null;
  return createFakeRobot({
    'GET /runs/r': { data: run },
    'GET /runs': { data: [run], links: {} },
    'GET /protocols/p': { data: { id: 'p', analysisSummaries: [{ id: 'a', status: 'completed' }] } },
    'GET /protocols/p/analyses/a/asDocument': {
      ...buildAnalysis({
        robotType: 'RU-3 Voziredu',
        commands: [loadLabware('plate', plate, { slotName: 'D1' }, onSlot('D1'))],
      }),
      pipettes: [{ id: 'left', pipetteName: 'p1000_single_zevo', mount: 'left' }],
    },
    'GET /deck_configuration': { data: { cutoutFixtures: [] } },
    'POST /labwareOffsets/searches': { data: [stored] },
    'POST /runs/r/labware_offsets': { data: stored },
    'POST /maintenance_runs': () => {
      current = { id: 'm', status: 'idle' };
      return { data: current };
    },
    'POST /maintenance_runs/m/labware_definitions': { data: {} },
    'DELETE /maintenance_runs/m': {},
    'GET /maintenance_runs/current_run': () => ({ data: current }),
  });
}

/**
 * Both hooks live in one component and share a store. Passing the same store to a second call acts
 * as coming back to the page; by default each page gets a new one.
 */
function openPage(robot: ReturnType<typeof createRobot>, store = createWindowStore()) {
  return renderHookWithRobot(
    () => ({
      ...useLPCLauncher({ runId: 'r', robotType: 'RU-3 Voziredu', protocolName: 'Plates' }),
      ...useApplyLPCOffsetsToRun('r', QUIET_DOCUMENTATION_STATE),
    }),
    { robot, store },
  );
}

const renderLauncher = (robot: ReturnType<typeof createRobot>) => openPage(robot).result;

/**
 * Searches are sent by POST but change nothing, so they are left out along with the GETs.
 */
const writesOf = (robot: ReturnType<typeof createRobot>) =>
  robot.calls().filter(call => !call.startsWith('GET') && !call.endsWith('searches'));

test('a check waits for the offsets of the robot, has a run of its own, and ends it', async () => {
  const robot = createRobot();
  const launcher = renderLauncher(robot);
  expect(launcher.current.isZevoLPCInitializing).toBe(true);

  // Launched while the offsets are still loading, so `launchLPC` itself has to wait for them.
  await act(() => launcher.current.launchLPC());
  expect(launcher.current.lpcProps).toMatchObject({ maintenanceRunId: 'm', protocolName: 'Plates' });
  act(() => launcher.current.lpcProps!.onCloseClick());
  await waitFor(() => expect(launcher.current.showLPC).toBe(false));
  expect(writesOf(robot)).toEqual([
    'POST /maintenance_runs',
    'POST /maintenance_runs/m/labware_definitions',
    'DELETE /maintenance_runs/m',
  ]);
});

test('a check that cannot begin leaves no run on the robot', async () => {
  const robot = createRobot();
  robot.answers['POST /maintenance_runs/m/labware_definitions'] = () => {
    throw refuse(500);
  };
  const launcher = renderLauncher(robot);
  await act(() => expect(launcher.current.launchLPC()).rejects.toThrow());
  expect(launcher.current).toMatchObject({ showLPC: false, isLaunchingLPC: false });
  // The maintenance run had been created before the definitions were refused, so the failed launch
  // has to delete it.
  expect(writesOf(robot).at(-1)).toBe('DELETE /maintenance_runs/m');
});

test('a robot that keeps its run keeps nobody in the check', async () => {
  const robot = createRobot();
  robot.answers['DELETE /maintenance_runs/m'] = () => {
    throw refuse(500);
  };
  const launcher = renderLauncher(robot);
  await act(() => launcher.current.launchLPC());
  await act(async () => launcher.current.lpcProps!.onCloseClick());
  // Without `lpcProps` this would be undefined, not false, so it holds only while the check is
  // still shown after the refusal. The second click then closes it although the robot refuses
  // again.
  await waitFor(() => expect(launcher.current.lpcProps?.isClosing).toBe(false));
  await act(async () => launcher.current.lpcProps!.onCloseClick());
  await waitFor(() => expect(launcher.current.showLPC).toBe(false));
});

test('two clicks give a run its offsets once', async () => {
  const robot = createRobot();
  const launcher = renderLauncher(robot);
  await waitFor(() => expect(launcher.current.isZevoLPCInitializing).toBe(false));
  // The second call starts before the first is done, so the single POST below means that it didn't
  // send the offset again.
  await act(async () => {
    await Promise.all([launcher.current.applyOffsets(), launcher.current.applyOffsets()]);
  });
  expect(writesOf(robot)).toEqual(['POST /runs/r/labware_offsets']);
  // The default offset arrives with D1 in place of `anyLocation`, its vector unchanged.
  expect(robot.requests.find(({ url }) => url === '/runs/r/labware_offsets')?.data).toEqual({
    data: {
      definitionUri: stored.definitionUri,
      locationSequence: [{ kind: 'onAddressableArea', addressableAreaName: 'D1' }],
      vector: stored.vector,
    },
  });
});

test('a protocol leaves the memory with the page of its run; that its offsets were applied is still known', async () => {
  const robot = createRobot();
  const store = createWindowStore();
  const page = openPage(robot, store);
  await waitFor(() => expect(page.result.current.isZevoLPCInitializing).toBe(false));
  act(() => void store.dispatch(appliedOffsetsToRun('r')));
  page.unmount();
  // The display category comes from the plate's definition, so its absence from the whole state
  // shows that the definition has gone.
  expect(JSON.stringify(store.getState())).not.toContain(plate.metadata.displayCategory);

  const pageAgain = openPage(robot, store);
  await waitFor(() => expect(pageAgain.result.current.isZevoLPCInitializing).toBe(false));
  expect(selectAreOffsetsApplied(store.getState(), 'r')).toBe(true);
});
