/*
 * Drives the hooks that close, clone and describe a run against a fake robot, which answers from a
 * table keyed by method and path and records each request. A test swaps entries of that table
 * midway to play a robot whose settings or analysis change. Closing is judged by two records: the
 * list of events, in which dialogs and callbacks leave their mark in order, and the writes that
 * reached the robot. Polling is tested with fake timers, which are put back after each test.
 */
import { act, waitFor } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import type { Config } from '#contract/config.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import {
  createFakeRobot,
  type FakeAnswers,
  type FakeRobot,
  renderHookWithRobot,
} from '#renderer/testing/fake-robot.tsx';
import {
  type DocumentationDialogs,
  DocumentationRequiredModalContext,
} from '../access/documentation-dialogs.ts';
import { useProtocolOfRun } from './run-protocol.ts';
import { useCloneRun } from './useCloneRun.ts';
import { useCloseCurrentRun } from './useCloseCurrentRun.ts';

/**
 * Shared by all three parts. Its `logPeriodId` comes back in the event "save period", which shows
 * that the dialog was given the period of this very run.
 */
const RUN = { id: 'a', protocolId: 'p', status: 'succeeded', logPeriodId: 'period', actions: [], errors: [] };
/**
 * The list holds no runs itself: the closing hook has to find the run by the link to the current
 * one, and then reads it by its id.
 */
const CURRENT_RUN: FakeAnswers = {
  'GET /runs': { data: [], links: { current: { href: '/runs/a' } } },
  'GET /runs/a': { data: RUN },
  'PATCH /runs/a': { data: RUN },
};
/**
 * Laid over CURRENT_RUN for a robot with access control. It demands both a signature and a saved
 * log, yet the cases below expect the saving on a touchscreen only.
 */
const PROTECTED: FakeAnswers = {
  'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: true } },
  'GET /audit/external/settings': { data: { requireReasonForInteraction: false } },
  'GET /accessControl/settings': {
    data: { requireSignoffForProtocolLog: true, requireLogsToBeSavedInApp: true },
  },
};

/**
 * Anything but a GET counts, so a write that a test doesn't expect fails it, too.
 */
const writes = (robot: FakeRobot) => robot.calls().filter(call => !call.startsWith('GET'));

// Also covers a test that fails before it restores the timers itself, and the last one, which
// leaves that to this hook.
afterEach(() => void vi.useRealTimers());

// --- Closing ---

function prepareClosing({
  isProtected = false,
  isOnDevice = false,
  isSigned = true,
  isSaved = true,
}: Partial<Record<'isProtected' | 'isOnDevice' | 'isSigned' | 'isSaved', boolean>>) {
  const robot = createFakeRobot({ ...CURRENT_RUN, ...(isProtected && PROTECTED) });
  const events: string[] = [];
  const dialogs: DocumentationDialogs = {
    showDocumentationRequiredModal: async () => '',
    showLoginModal: async () => null,
    // `push` returns the new length, which is at least 1, so the comparison holds and the dialog
    // resolves to `isSigned`: 1 > 0 && false gives false. The dialog for the logs works alike.
    showSignRunModal: async () => events.push('sign') > 0 && isSigned,
    showDownloadLogsModal: async period => events.push(`save ${period}`) > 0 && isSaved,
  };
  const { result } = renderHookWithRobot(useCloseCurrentRun, {
    robot,
    store: createWindowStore({ config: { isOnDevice } as Config }),
    around: content => (
      <DocumentationRequiredModalContext value={dialogs}>{content}</DocumentationRequiredModalContext>
    ),
  });
  // A failure is recorded by its message, so the cases can tell a missing signature from an
  // unsaved log.
  const callbacks = {
    onSuccess: () => void events.push('closed'),
    onError: (error: Error) => void events.push(error.message),
    onSettled: () => void events.push('settled'),
  };
  return { robot, events, result, callbacks };
}

// The third column is the full order of events, the fourth what was written. A refused dialog
// still ends in "settled", but no PATCH may have been sent by then.
test.each([
  ['on a free robot', {}, ['closed', 'settled'], ['PATCH /runs/a']],
  ['once it is signed', { isProtected: true }, ['sign', 'closed', 'settled'], ['PATCH /runs/a']],
  [
    'not without a signature',
    { isProtected: true, isSigned: false },
    [
      'sign',
      'Sign run modal resolved false while closing current run; signing is required before dismiss',
      'settled',
    ],
    [],
  ],
  [
    'on a touchscreen once its log is saved, too',
    { isProtected: true, isOnDevice: true },
    ['sign', 'save period', 'closed', 'settled'],
    ['PATCH /runs/a'],
  ],
  [
    'not while its log is unsaved',
    { isProtected: true, isOnDevice: true, isSaved: false },
    ['sign', 'save period', 'failed to download logs', 'settled'],
    [],
  ],
])('a run is closed %s', async (_name, options, expectedEvents, expectedWrites) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const { robot, events, result, callbacks } = prepareClosing(options);
  await waitFor(() => expect(robot.calls()).toContain('GET /runs/a'));
  act(() => result.current.closeCurrentRun(callbacks));
  await waitFor(() => expect(events).toEqual(expectedEvents));
  expect(writes(robot)).toEqual(expectedWrites);
  await waitFor(() => expect(result.current.isClosingCurrentRun).toBe(false));
});

// The first reading of the settings demands nothing, the second does. Closing has to go by the
// second, though the page was opened under the first.
test('a run is signed also where an administrator demands it only since the page was opened', async () => {
  // The queries' pace. What waits here looks again by other timers.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  const { robot, events, result, callbacks } = prepareClosing({ isProtected: true });
  const settings = 'GET /accessControl/settings';
  // Counts the readings that were sent, then takes one more turn of 5 ms, because a request is
  // recorded before its answer has reached the hook. `setTimeout` is still real here, so the turns
  // pass by themselves.
  const waitForRead = async (count: number) => {
    const turn = () => act(() => new Promise(resolve => setTimeout(resolve, 5)));
    while (robot.calls().filter(call => call === settings).length < count) await turn();
    // The answer.
    await turn();
  };
  // Kept so that the demands can be put back once the hook has read the empty settings.
  const demands = robot.answers[settings];
  robot.answers[settings] = { data: {} };
  await waitForRead(1);
  robot.answers[settings] = demands;
  // Sets off the next poll, which is the second reading.
  act(() => void vi.advanceTimersByTime(5000));
  await waitForRead(2);
  // `waitFor` looks again by `setInterval`, so it needs the real one from here on.
  vi.useRealTimers();
  act(() => result.current.closeCurrentRun(callbacks));
  await waitFor(() => expect(events).toEqual(['sign', 'closed', 'settled']));
});

// The second call passes only `onSuccess`, which takes the place of the first one's, while the
// first one's `onSettled` still runs. The third call finds the run closed: it reports success at
// once, without waiting, and the robot has seen a single PATCH.
test('a second closing joins the first, and a third has nothing left to do', async () => {
  const { robot, events, result, callbacks } = prepareClosing({});
  await waitFor(() => expect(robot.calls()).toContain('GET /runs/a'));
  act(() => {
    result.current.closeCurrentRun(callbacks);
    result.current.closeCurrentRun({ onSuccess: () => void events.push('closed by the second') });
  });
  await waitFor(() => expect(events).toEqual(['closed by the second', 'settled']));
  act(() => result.current.closeCurrentRun(callbacks));
  expect(events.slice(2)).toEqual(['closed', 'settled']);
  expect(writes(robot)).toEqual(['PATCH /runs/a']);
});

// --- Cloning ---

test('a clone keeps the offset of each slot and the parameters that were changed', async () => {
  const offset = (id: string, slotName: string, z: number) => ({
    id,
    createdAt: '2026-01-01',
    definitionUri: 'quillmark/plate/1',
    location: { slotName },
    vector: { x: 0, y: 0, z },
  });
  // Slot A1 has two offsets, of which the later one, "3", must win. Of the parameters, "cycles"
  // equals its default and is left out, "volume" differs (20 instead of 10) and is sent, and the
  // file goes by its id under its variable's name.
  const run = {
    ...RUN,
    labwareOffsets: [offset('1', 'A1', 1), offset('2', 'B1', 2), offset('3', 'A1', 3)],
    runTimeParameters: [
      { type: 'int', variableName: 'cycles', value: 5, default: 5 },
      { type: 'int', variableName: 'volume', value: 20, default: 10 },
      { type: 'csv_file', variableName: 'wells', file: { id: 'wells.csv' } },
    ],
  };
  const robot = createFakeRobot({
    'GET /runs/a': { data: run },
    'POST /protocols/p/analyses': {},
    'POST /runs': { data: { id: 'b' } },
  });
  const onSuccess = vi.fn();
  const { result } = renderHookWithRobot(() => useCloneRun('a', { onSuccess, triggerAnalysis: true }), {
    robot,
  });
  await waitFor(() => expect(robot.calls()).toContain('GET /runs/a'));
  // That the run was asked for doesn't mean it has arrived, and the clone is made from its
  // content.
  await waitFor(() => expect(result.current.isLoadingRun).toBe(false));
  act(() => result.current.cloneRun());
  await waitFor(() => expect(onSuccess).toHaveBeenCalledWith({ data: { id: 'b' } }));

  const parameters = {
    runTimeParameterValues: { volume: 20 },
    runTimeParameterFiles: { wells: 'wells.csv' },
  };
  const bodies = robot.requests.filter(({ method }) => method === 'POST').map(({ data }) => data);
  // The analysis is asked for before the run is created, and both get the same parameters. The
  // copied offsets lose `id` and `createdAt`, which belong to the records of the old run.
  expect(bodies).toEqual([
    { data: { ...parameters, forceReAnalyze: false } },
    {
      data: {
        protocolId: 'p',
        labwareOffsets: [offset('2', 'B1', 2), offset('3', 'A1', 3)].map(
          ({ id: _id, createdAt: _createdAt, ...created }) => created,
        ),
        ...parameters,
      },
    },
  ]);
});

// --- The protocol of a run ---

test("a run's analysis is followed until it is finished", async () => {
  // The fake clock also moves along with the real one, so that `waitFor` goes on looking while the
  // test can still skip whole intervals.
  vi.useFakeTimers({ shouldAdvanceTime: true });
  // Without a `robotType` or `protocolKind`, the summary has to fall back to its defaults. The
  // analysis stays "pending" in this record to the end, so only the document can tell that it is
  // finished.
  const protocol = {
    id: 'p',
    key: 'stored',
    files: [{ name: 'wash.py' }],
    metadata: {},
    analysisSummaries: [{ id: 'new', status: 'pending' }],
  };
  const robot = createFakeRobot({
    'GET /runs/a': { data: RUN },
    'GET /protocols/p': { data: protocol },
    'GET /protocols/p/analyses/new/asDocument': { id: 'new', status: 'pending' },
  });
  const { result } = renderHookWithRobot(() => useProtocolOfRun('a'), { robot });
  await waitFor(() =>
    expect(result.current).toEqual({
      displayName: 'wash.py',
      protocolKey: 'stored',
      robotType: 'RU-3 Voziredu',
      isQuickTransfer: false,
      isProtocolAnalyzing: true,
      protocolData: null,
    }),
  );
  const analysis = { id: 'new', status: 'completed', commands: [] };
  robot.answers['GET /protocols/p/analyses/new/asDocument'] = analysis;
  // One polling interval, after which the document is read again.
  await act(() => vi.advanceTimersByTimeAsync(5000));
  await waitFor(() => expect(result.current.protocolData).toEqual(analysis));
  expect(result.current.isProtocolAnalyzing).toBe(false);

  // Only readings of the document are counted. The protocol's own record still says "pending" and
  // goes on being polled.
  const readings = () => robot.calls().filter(call => call.endsWith('asDocument')).length;
  const before = readings();
  // Six intervals in which a poll that hadn't stopped would show.
  await act(() => vi.advanceTimersByTimeAsync(30_000));
  expect(readings()).toBe(before);
});
