/*
 * Tests the query and write hooks together with the window's cache, against a fake robot whose
 * answers are listed by method and path. An answer may be a function, which lets a test hold a
 * reply back, refuse, or change what the robot has between two reads. The tests then look at two
 * things: what the hooks show, and which requests the robot got in which order. Several of them
 * are about timing, such as a read that overlaps a write or two writes at once.
 */
import { act, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { createFakeRobot, refuse, renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import type { RequestDescription } from '../api/host.ts';
import { useUsersQuery } from './access-queries.ts';
import { QUIET_DOCUMENTATION_STATE } from './documentation-state.ts';
import {
  useCameraQuery,
  useDeckConfigurationQuery,
  useLightsQuery,
  useModulesQuery,
} from './hardware-queries.ts';
import { useSetLightsMutation, useUpdateDeckConfigurationMutation } from './hardware-writes.ts';
import { useProtocolQuery } from './protocol-queries.ts';
import { useAllRunsQuery, useCurrentMaintenanceRunQuery, useRunQuery } from './run-queries.ts';
import { useDeleteRunMutation } from './run-writes.ts';
import {
  usePostResetConfigMutation,
  usePostWifiConfigureMutation,
  useReadModifyWriteClientDataMutation,
} from './system-writes.ts';

const RECORD = '/clientData/qm-lpc-v1';

test('a query reads what its caller wants, and nothing without a robot or an id', async () => {
  // The second model is unknown to the app, and the result below is expected to hold the first
  // module alone.
  const modules = [
    { id: '1', moduleModel: 'temperatureModuleV2' },
    { id: '2', moduleModel: 'teapotV1' },
  ];
  const robot = createFakeRobot({
    'GET /modules': { data: modules, meta: { totalLength: 2 } },
    'GET /camera': { data: { cameraEnabled: true } },
    'GET /protocols/a': { data: { id: 'a' } },
  });
  // The second camera query is off at the first render and goes on once some request has been
  // made. The run has no id and must stay idle.
  const readAll = () => ({
    modules: useModulesQuery().data?.data,
    cameraByDefault: useCameraQuery().data,
    camera: useCameraQuery({ enabled: robot.requests.length > 0 }).data,
    run: useRunQuery(null),
    protocol: useProtocolQuery('a', { refetchInterval: 10 }).data?.data.id,
  });
  const { result } = renderHookWithRobot(readAll, { robot });
  await waitFor(() => expect(result.current.camera).toEqual({ cameraEnabled: true }));
  await act(() => new Promise(resolve => setTimeout(resolve, 50)));
  expect(result.current).toMatchObject({
    modules: [modules[0]],
    protocol: 'a',
    run: { fetchStatus: 'idle' },
  });
  // The 50 ms of waiting would fit several of the protocol's 10 ms intervals, yet it is read once:
  // an interval without `poll` set to true does not poll.
  expect(robot.calls().sort()).toEqual(['GET /camera', 'GET /modules', 'GET /protocols/a']);

  // Emptied for the second part, where the same hooks are drawn without a robot. This also
  // switches the second camera query off again.
  robot.requests.length = 0;
  renderHookWithRobot(readAll);
  expect(robot.requests).toEqual([]);
});

test('what a robot refuses without a valid login is read again after the next one', async () => {
  const robot = createFakeRobot({
    'GET /auth/users': ({ headers }: RequestDescription) => {
      // Only this one login is accepted, so a read with 'newer' would fail as well.
      if (headers.Authorization !== 'Bearer new') throw refuse(401);
      return { data: [] };
    },
  });
  const { result, rerender } = renderHookWithRobot(
    (token: string) => useUsersQuery(undefined, { ...robot.host, token }),
    { initialProps: 'expired' },
  );
  await waitFor(() => expect(result.current.isError).toBe(true));
  // The key of the data does not contain the login, so the new token has to start this read by
  // itself because the last one was refused.
  rerender('new');
  await waitFor(() => expect(result.current.data).toEqual({ data: [] }));
  // Now there is data, and a further login is no reason to read: one refused and one successful
  // request make two.
  rerender('newer');
  await act(() => new Promise(resolve => setTimeout(resolve, 20)));
  expect(robot.requests).toHaveLength(2);
});

test('a robot that has ended its maintenance run has none; one that is silent may still have it', async () => {
  const robot = createFakeRobot({ 'GET /maintenance_runs/current_run': { data: { id: 'm' } } });
  const { result } = renderHookWithRobot(() => useCurrentMaintenanceRunQuery(), { robot });
  await waitFor(() => expect(result.current.data?.data.id).toBe('m'));
  // A failure without any reply says nothing about the run, so the data from before has to stay.
  robot.answers['GET /maintenance_runs/current_run'] = () => {
    throw new Error('no answer');
  };
  await act(() => result.current.refetch());
  expect(result.current.data?.data.id).toBe('m');
  // With no answers left the fake robot has no such run to give, and the data must become null
  // where silence had kept 'm'.
  robot.answers = {};
  await act(() => result.current.refetch());
  await waitFor(() => expect(result.current.data).toBeNull());
});

test('what a write changes is on show at once', async () => {
  const fixture = { cutoutId: 'cutoutA1', cutoutFixtureId: 'singleLeftSlot' } as const;
  const robot = createFakeRobot({
    'GET /deck_configuration': { data: { cutoutFixtures: [] } },
    'PUT /deck_configuration': { data: { cutoutFixtures: [fixture] } },
    'GET /runs': { data: [], links: {} },
    'DELETE /runs/a': {},
  });
  const { result } = renderHookWithRobot(
    () => ({
      deck: useDeckConfigurationQuery().data,
      runs: useAllRunsQuery().data,
      ...useUpdateDeckConfigurationMutation(QUIET_DOCUMENTATION_STATE),
      ...useDeleteRunMutation(QUIET_DOCUMENTATION_STATE),
    }),
    { robot },
  );
  await waitFor(() => expect(result.current).toMatchObject({ deck: [], runs: { data: [] } }));
  act(() => result.current.updateDeckConfiguration({ from: [], to: [fixture] }));
  await waitFor(() => expect(result.current.deck).toEqual([fixture]));
  await act(() => result.current.deleteRun({ runId: 'a' }));
  // The first two calls are the reads at the start. The deck is read anew before its PUT and not
  // after it, so the fixture on show comes from the PUT's own answer. The list of runs is read
  // again after the deletion.
  expect(robot.calls().slice(2)).toEqual([
    'GET /deck_configuration',
    'PUT /deck_configuration',
    'DELETE /runs/a',
    'GET /runs',
  ]);
});

test('a read that began before a change does not bring back what was', async () => {
  let isOn = false;
  const answers: Array<() => void> = [];
  const robot = createFakeRobot({
    'GET /robot/lights': () => {
      // The state is taken when the request comes in, not when it is answered. So the read that
      // began before the change carries `on: false` even if its answer arrives last.
      const lights = { on: isOn };
      return new Promise(resolve => answers.push(() => resolve(lights)));
    },
    'POST /robot/lights': ({ data }: { data: { on: boolean } }) => {
      isOn = data.on;
      return data;
    },
  });
  const { result } = renderHookWithRobot(
    () => ({ lights: useLightsQuery().data, ...useSetLightsMutation(QUIET_DOCUMENTATION_STATE) }),
    { robot },
  );
  await act(() => result.current.mutateAsync({ on: true }));
  expect(result.current.lights).toEqual({ on: true });
  // A loop over an array also visits what is added meanwhile, so reads that start during the loop
  // get their answers too. None of them may bring the old state back.
  for (const answer of answers) await act(async () => answer());
  expect(result.current.lights).toEqual({ on: true });
});

test('a change reports how it went also when its robot gets another address meanwhile', async () => {
  let answer = () => {};
  // The answer is held back until the test calls `answer`, which leaves time to change the address
  // while the write is under way.
  const robot = createFakeRobot({
    'POST /wifi/configure': () => new Promise<void>(resolve => (answer = resolve)),
  });
  const { result, rerender } = renderHookWithRobot(
    (hostname: string) =>
      usePostWifiConfigureMutation(QUIET_DOCUMENTATION_STATE, {}, { ...robot.host, hostname }),
    { initialProps: '10.0.0.7' },
  );
  const onSuccess = vi.fn();
  // `onSuccess` belongs to this one call and not to the hook, and must still be called after the
  // hook is drawn with another address.
  await act(async () => {
    result.current.postWifiConfigure({ ssid: 'lab' }, { onSuccess });
  });
  rerender('10.0.0.8');
  // The write is still seen as running: the new address has not made the hook start over.
  expect(result.current.isLoading).toBe(true);
  await act(async () => answer());
  expect(onSuccess).toHaveBeenCalledTimes(1);
});

test('shared records are changed one at a time, and never after a read that failed', async () => {
  let stored: string[] | undefined;
  const robot = createFakeRobot({
    [`GET ${RECORD}`]: () => {
      // A 404 means that there is no record yet. The change then gets undefined, and `add` starts
      // from an empty list.
      if (stored === undefined) throw refuse(404);
      return { data: stored };
    },
    [`PUT ${RECORD}`]: ({ data }: { data: { data: string[] } }) => {
      stored = data.data;
      return data;
    },
  });
  const { result } = renderHookWithRobot(() => useReadModifyWriteClientDataMutation<string[]>('qm-lpc-v1'), {
    robot,
  });
  const add = (item: string) => result.current.mutateAsync(list => [...(list ?? []), item]);
  // Both are started together. If they overlapped, each would read an empty record and the later
  // PUT would leave one item. One after the other, the first stores a, and the second reads that
  // and adds b.
  await act(() => Promise.all([add('a'), add('b')]));
  expect(stored).toEqual(['a', 'b']);

  // Unlike a 404, a 503 does not say that the record is missing. Going on as if it were empty
  // would replace a and b with c alone.
  robot.answers[`GET ${RECORD}`] = () => {
    throw refuse(503);
  };
  await act(() => expect(add('c')).rejects.toThrow('503'));
  expect(stored).toEqual(['a', 'b']);
});

test('a reset succeeds on robots that keep no offsets, and not when they keep them', async () => {
  // There is no answer for deleting offsets, as on a robot that does not keep them, and the reset
  // has to succeed all the same.
  const robot = createFakeRobot({ 'POST /settings/reset': { done: true } });
  const { result } = renderHookWithRobot(() => usePostResetConfigMutation(QUIET_DOCUMENTATION_STATE), {
    robot,
  });
  const reset = () =>
    result.current.mutateAsync({ settingsResets: { runs: true }, resetLabwareOffsets: true });
  await act(() => expect(reset()).resolves.toEqual({ done: true }));
  // Here the robot knows the request but fails at it, so offsets may be left over and the caller
  // has to hear of it.
  robot.answers['DELETE /labwareOffsets'] = vi.fn().mockRejectedValue(refuse(500));
  await act(() => expect(reset()).rejects.toThrow('500'));

  const deletions = () => robot.calls().filter(call => call.startsWith('DELETE')).length;
  // Deletions from the resets above are in the count, so it is compared with itself. A refused
  // reset must not add one, which means that offsets may only be deleted once the robot has
  // accepted the reset.
  const before = deletions();
  robot.answers['POST /settings/reset'] = vi.fn().mockRejectedValue(refuse(403));
  await act(() => expect(reset()).rejects.toThrow('403'));
  expect(deletions()).toBe(before);
});
