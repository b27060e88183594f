/*
 * Tests when a notified query subscribes, when it reads again and when it falls back to polling.
 * Before each test come a new fake robot, a new store and an empty list of subscriptions. What the
 * hooks send to the main process lands in `subscriptions`, while `notify` hands notices straight
 * to the registered callbacks. The length of `robot.requests` then tells how often the robot was
 * read.
 */
import { act, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import type { Action } from '#contract/action.ts';
import type { NotifyResponseData, NotifyTopic } from '#contract/notify.ts';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { deliverNotification, notifyCallbacks } from '#core/bridge/notify.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import type { WindowStore } from '#core/store/state.ts';
import {
  createFakeRobot,
  type FakeRobot,
  refuse,
  renderHookWithRobot,
} from '#renderer/testing/fake-robot.tsx';
import { useNotifyAllRunsQuery, useNotifyRunQuery } from './notified-queries.ts';
import { FALLBACK_POLL_MS } from './notified-query.ts';
import type { Id, RobotQueryOptions } from './robot-query.ts';
import { RUN_STATUS_POLL_MS, useRunWatch } from './run-status-hooks.ts';

/**
 * Short against the 60 ms of `pause`, so that polling which should not happen would show as extra
 * requests.
 */
const POLL = { refetchInterval: 10 };

let robot: FakeRobot;
let store: WindowStore;
let subscriptions: unknown[];

beforeEach(() => {
  robot = createFakeRobot({
    'GET /runs': { data: [], links: {} },
    'GET /runs/a': { data: { id: 'a' } },
    'GET /runs/b': { data: { id: 'b' } },
  });
  store = createWindowStore();
  subscriptions = [];
  // Takes the place of the channel to the main process and keeps the payload alone, which holds
  // the hostname and the topic.
  const send = (_channel: string, { payload }: Action) => subscriptions.push(payload);
  vi.stubGlobal('APP_SHELL_REMOTE', { ipc: { send } });
});
afterEach(() => void vi.unstubAllGlobals());

/**
 * Another `hostname` lets a test show that notices of other robots are not heeded.
 */
const notify = (topic: NotifyTopic, message: NotifyResponseData, hostname = robot.host.hostname) =>
  act(async () => deliverNotification(hostname, topic, message));

/**
 * Counts the callbacks for each topic at the fake robot's address. A callback for one topic is
 * also listed under ALL_TOPICS, and a robot without callbacks gives an empty object.
 */
const listeners = () =>
  Object.fromEntries(
    [...(notifyCallbacks.get('10.0.0.7') ?? [])].map(([topic, callbacks]) => [topic, callbacks.length]),
  );

const pause = (milliseconds = 60) =>
  act(() => new Promise<void>(resolve => setTimeout(resolve, milliseconds)));

test('reads again at each notice and polls only once notices fail', async () => {
  const first = renderHookWithRobot(() => useNotifyAllRunsQuery({}, POLL), { robot, store });
  // The other page length makes this a second query with a read of its own, so one notice adds two
  // requests.
  const second = renderHookWithRobot(() => useNotifyAllRunsQuery({ pageLength: 1 }, POLL), { robot, store });
  await pause();
  expect(subscriptions).toEqual(Array(2).fill({ hostname: '10.0.0.7', topic: 'robot-server/runs' }));
  expect(listeners()).toEqual({ 'robot-server/runs': 2, ALL_TOPICS: 2 });
  // Subscribing asks for a read too, but that joins the first one under way: two requests, not
  // four.
  expect(robot.requests).toHaveLength(2);

  await notify('robot-server/runs', { refetch: true });
  // Neither this notice nor the next one matches both the robot and the topic, so the count goes
  // from 2 to 4 by the first notice alone.
  await notify('robot-server/runs', { refetch: true }, 'another robot');
  await notify('robot-server/deck_configuration', { refetch: true });
  await pause();
  expect(robot.requests).toHaveLength(4);

  first.unmount();
  expect(listeners()).toEqual({ 'robot-server/runs': 1, ALL_TOPICS: 1 });
  // Only the second hook is still there to hear of the failure. From then on it polls every 10 ms,
  // which takes the count from 4 past 7.
  await notify('ALL_TOPICS', 'ECONNFAILED');
  await waitFor(() => expect(robot.requests.length).toBeGreaterThan(7));
  second.unmount();
  expect(listeners()).toEqual({});
});

test('without notices a page that named no interval polls all the same', async () => {
  // Only intervals are faked. The timeouts that `pause` and `waitFor` rest on must go on in real
  // time.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  onTestFinished(() => void vi.useRealTimers());
  renderHookWithRobot(() => useNotifyRunQuery('a'), { robot, store });
  await pause(10);
  await notify('robot-server/runs/a', 'ECONNFAILED');
  const readBefore = robot.requests.length;
  act(() => vi.advanceTimersByTime(FALLBACK_POLL_MS));
  await pause(10);
  expect(robot.requests).toHaveLength(readBefore + 1);
});

test('what could not be read is asked for again without a notice', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  onTestFinished(() => void vi.useRealTimers());
  let isBusy = true;
  robot = createFakeRobot({
    'GET /runs/a': () => {
      if (isBusy) throw refuse(503);
      return { data: { id: 'a' } };
    },
  });
  // Without retries, a second read can only come from the interval that `pollWhileUnread` sets
  // after an error.
  const { result } = renderHookWithRobot(() => useNotifyRunQuery('a', { retry: false }), { robot, store });
  await pause(30);
  expect(result.current.isError).toBe(true);
  isBusy = false;
  await act(async () => void vi.advanceTimersByTime(FALLBACK_POLL_MS));
  await pause(30);
  expect(result.current.data?.data.id).toBe('a');
  // Emptied so that only reads after the success count. With the error gone `pollWhileUnread`
  // gives false, and three more intervals bring no request.
  robot.requests.length = 0;
  await act(async () => void vi.advanceTimersByTime(3 * FALLBACK_POLL_MS));
  expect(robot.requests).toEqual([]);
});

test('a run that is watched stays true also when notices stay away without a sign', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  onTestFinished(() => void vi.useRealTimers());
  const run = { id: 'a', status: 'paused' } as RobotRun;
  // A copy for each read, so that the new status below can reach the query's data only by way of
  // another read.
  robot.answers['GET /runs/a'] = () => ({ data: { ...run } });
  const { result } = renderHookWithRobot(
    () => {
      useRunWatch(run);
      return useNotifyRunQuery('a').data?.data.status;
    },
    { robot, store },
  );
  await pause(30);
  expect(result.current).toBe('paused');
  run.status = 'running';
  // No notice has come and none has failed, so the query does not poll by itself. The read must
  // come from `useRunWatch`.
  await act(async () => void vi.advanceTimersByTime(RUN_STATUS_POLL_MS));
  await pause(30);
  expect(result.current).toBe('running');
});

test('notices that come during a read lead to one more read after it', async () => {
  // Holds what ends the latest read, so that the test decides how long a read lasts.
  let answer = () => {};
  robot.answers['GET /runs'] = () =>
    new Promise(resolve => {
      answer = () => resolve({ data: [], links: {} });
    });
  // Two hooks on the same query hear each notice twice between them, and still have to share the
  // reads.
  renderHookWithRobot(() => [useNotifyAllRunsQuery(), useNotifyAllRunsQuery()], { robot, store });
  await pause(0);
  for (let count = 0; count < 3; count++) await notify('robot-server/runs', { refetch: true });
  expect(robot.requests).toHaveLength(1);
  // The first round ends the first read, which lets the one follow-up begin; the second round ends
  // that. The third finds nothing more to answer, so six heard notices led to a single extra read.
  for (let count = 0; count < 3; count++) {
    act(answer);
    await pause(0);
  }
  expect(robot.requests).toHaveLength(2);
});

test('follows the run that it is given', async () => {
  const { result, rerender } = renderHookWithRobot((runId: Id) => useNotifyRunQuery(runId, POLL), {
    robot,
    store,
    initialProps: null as Id,
  });
  // Without a run id there is no topic and so no callback, and even a notice for all topics starts
  // nothing.
  await notify('ALL_TOPICS', { refetch: true });
  await pause();
  expect([subscriptions, robot.requests, result.current.isLoading]).toEqual([[], [], false]);

  rerender('a');
  await pause(30);
  expect(result.current.data?.data.id).toBe('a');
  rerender('b');
  await waitFor(() => expect(result.current.data?.data.id).toBe('b'));
  // The callback for run a has gone with the change to b, while `subscriptions` still holds what
  // was sent for both.
  expect(listeners()).toEqual({ 'robot-server/runs/b': 1, ALL_TOPICS: 1 });
  expect(subscriptions).toHaveLength(2);
});

// The last column tells whether reads go on at the interval of `POLL`. The query that is read once
// polls here because its caller names an interval; without one, an infinite `staleTime` would mean
// no polling.
test.each<[string, RobotQueryOptions, boolean]>([
  ['switched off', { enabled: false }, false],
  ['read once', { staleTime: Number.POSITIVE_INFINITY }, true],
  ['polling by choice', { forceHttpPolling: true }, true],
])('a query that is %s does without notices', async (_name, options, polls) => {
  renderHookWithRobot(() => useNotifyAllRunsQuery({}, { ...POLL, ...options }), { robot, store });
  await pause();
  expect(subscriptions).toEqual([]);
  expect(robot.requests.length > 1).toBe(polls);
});
