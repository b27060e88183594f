/*
 * Plays whole robot updates through the real store and the starter hook, against a robot and a
 * main process that exist only as the `around` object. Actions that reach the stubbed bridge are
 * answered by `answerAction`, requests by `invoke`, which takes them from a queue per route and
 * notes them in `requests`. Discovery results and file information come back as dispatched
 * actions, so the run sees them in the store. Time is faked: nothing moves until a test calls
 * `wait` or `start`. `beforeEach` builds all shared state anew, because the answer queues are used
 * up while a test runs.
 */
import { act } from '@testing-library/react';
import { useEffect, useState } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Action } from '#contract/action.ts';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import { REQUESTS } from '#contract/channels.ts';
import type { DiscoveryClientRobot } from '#contract/discovery.ts';
import { QUILLMARK_USB } from '#contract/robot-address.ts';
import { UPDATE_SCOPE } from '#contract/robot-api/refusals.ts';
import type { RobotUpdateUploadPayload } from '#contract/updates.ts';
import type { RequestDescription } from '#core/api/host.ts';
import { robotUpdateClearSession } from '#core/robot-update/actions.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { RESTART_SUCCEEDED_STATUS, restartStatusChanged } from '#core/store/robot-admin-slice.ts';
import type { WindowStore } from '#core/store/state.ts';
import { renderHookWithRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { RobotUpdateProvider } from './RobotUpdateProvider.tsx';
import { useRobotUpdateContext } from './robot-update-context.ts';
import { useRobotUpdateStarter } from './useRobotUpdateStarter.ts';

interface Answer {
  status: number;
  statusText: string;
  data?: object;
}
const ok = (data: object): Answer => ({ status: 200, statusText: 'OK', data });
/**
 * A refusal is returned like any other answer and not thrown, so it is the calling code that has
 * to make an error of the status.
 */
const refusal = (status: number, data?: object): Answer => ({ status, statusText: '', data });

/**
 * Partial, because the same type serves as the robot's full health and as a patch that is spread
 * over it.
 */
type Health = Partial<NonNullable<DiscoveryClientRobot['serverHealth']>>;

/** The robot on the cable and the main process, as far as an update concerns them. */
interface Surroundings {
  /**
   * What the robot tells of itself before the update. Patches from `newHealth` are spread over it
   * for one discovery at a time and are not written back.
   */
  health: Health;
  /** What changes when the robot is back. */
  newHealth: Health[];
  /** It doesn't restart although it should. */
  stays?: boolean;
  /** "POST /server/restart" → one answer after the other; the last one stays. */
  answers: Record<string, Answer[]>;
  /**
   * Called when the file is handed to the main process. Returning means that the upload worked,
   * throwing makes it fail.
   */
  upload: (payload: RobotUpdateUploadPayload) => void;
}

const BEGIN = 'POST /server/update/begin';
const CANCEL = 'POST /server/update/cancel';
const STATUS = 'GET /server/update/abc/status';
/**
 * One successful status answer per stage, each at 0.5, which the polling turns into 50 percent.
 */
const stages = (...names: string[]) => names.map(stage => ok({ stage, message: '', progress: 0.5 }));
const release = { systemFile: '/cache/system.zip', version: '9.1.0', isManualFile: false };

let store: WindowStore;
let around: Surroundings;
let requests: string[];

beforeEach(() => {
  vi.useFakeTimers();
  requests = [];
  around = {
    answers: {
      'GET /auth/settings/accessControlEnabled': [refusal(404)],
      [BEGIN]: [ok({ token: 'abc', auto_commit_and_restart: true })],
      [STATUS]: stages('awaiting-file', 'writing', 'ready-for-restart'),
    },
    health: {
      robotModel: 'RU-3 Voziredu',
      apiServerVersion: '9.0.0',
      bootId: 'first',
      capabilities: { systemUpdate: '/server/update/begin' },
    },
    newHealth: [{ apiServerVersion: '9.1.0', bootId: 'second' }],
    // These closures read `around` when they are called, so a test may still change answers,
    // health or upload after this set-up.
    upload: () => {},
  };
  // Both ways to the main process end here: `send` carries actions that get no direct reply,
  // `invoke` carries requests whose promise brings the answer.
  const ipc = { on() {}, send: (_channel: string, action: Action) => answerAction(action), invoke };
  vi.stubGlobal('APP_SHELL_REMOTE', { ipc });
  store = createWindowStore();
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/**
 * Puts the robot into the store as its only discovered one. The address is the USB one, for which
 * the host configuration picks the USB requestor. A second call with another health is how a
 * restart becomes visible.
 */
function discover(health: Health): void {
  const address = {
    ip: QUILLMARK_USB,
    port: 31950,
    seen: true,
    healthStatus: 'ok',
    serverHealthStatus: 'ok',
  };
  const robot = { name: 'otto', health: {}, serverHealth: health, addresses: [address] };
  store.dispatch(updateDiscoveryList([robot as unknown as DiscoveryClientRobot]));
}

function answerAction({ type }: Action): void {
  if (type === 'robotUpdate:READ_SYSTEM_FILE') {
    // The reply waits for a microtask, so that it arrives after the dispatch that asked for it has
    // returned, as a message from another process would.
    queueMicrotask(() => store.dispatch({ type: 'robotUpdate:FILE_INFO', payload: release }));
  }
  // Reading a user's own file fails here whatever its path is, so no test can finish an update
  // with one.
  if (type === 'robotUpdate:READ_USER_FILE') {
    const payload = { message: 'VERSION.json not in archive' };
    queueMicrotask(() => store.dispatch({ type: 'robotUpdate:UNEXPECTED_ERROR', payload }));
  }
  if (type === 'discovery:START' && !around.stays) {
    // Five faked seconds later the robot is found again with the next patch. With no patch left,
    // `shift` gives undefined, the spread adds nothing, and the robot returns with its old version
    // and boot id. Health goes in before the restart status, so whoever reacts to that status
    // already finds the new values.
    setTimeout(() => {
      discover({ ...around.health, ...around.newHealth.shift() });
      store.dispatch(restartStatusChanged('otto', RESTART_SUCCEEDED_STATUS));
    }, 5000);
  }
}

/**
 * Being async matters: an `upload` that throws becomes a rejected promise, and an answer that is
 * itself a promise keeps the request open until it resolves.
 */
async function invoke(channel: string, payload: RequestDescription | RobotUpdateUploadPayload) {
  if (channel === REQUESTS.uploadRobotUpdate) {
    requests.push('upload');
    around.upload(payload as RobotUpdateUploadPayload);
    return { ok: true };
  }
  const { method, url } = payload as RequestDescription;
  const route = `${method} ${url}`;
  requests.push(route);
  // Routes without a queue succeed with an empty body, so a test lists just the answers it cares
  // about.
  const answers = around.answers[route] ?? [ok({})];
  // The last answer is kept and repeated. With the queue writing, 404, the first poll gets writing
  // and every later one 404.
  return answers.length > 1 ? answers.shift() : answers[0];
}

const session = () => store.getState().robotUpdate.session;

function openWindow() {
  // The robot has to be in the store before the hook is rendered and an update is started for it.
  discover(around.health);
  const { result } = renderHookWithRobot(useRobotUpdateStarter, { store });
  // The async variant also lets promises settle between timers, which a chain of polls and pauses
  // needs to get ahead.
  const wait = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000));
  return {
    wait,
    async start(systemFile?: string) {
      act(() => result.current.startUpdate('otto', systemFile));
      // A minute has room for about thirty polls at two seconds each and for the five seconds of a
      // restart.
      await wait(60);
    },
  };
}

test('a robot is updated from the file to its new version', async () => {
  const steps: unknown[] = [];
  store.subscribe(() => {
    const step = session()?.step;
    // Many actions leave the step as it was, so a step is noted only when it differs from the last
    // one noted.
    if (step && step !== steps.at(-1)) steps.push(step);
  });
  around.upload = vi.fn();
  await openWindow().start();
  expect(steps).toEqual(['getToken', 'uploadFile', 'restart', 'finished']);
  expect(session()).toMatchObject({ error: null, progress: 50 });
  expect(around.upload).toHaveBeenCalledWith({
    ip: QUILLMARK_USB,
    port: 31950,
    name: 'otto',
    robotModel: 'RU-3 Voziredu',
    path: '/server/update/abc/file',
    systemFile: release.systemFile,
    userNotes: '',
    token: null,
  });
});

test('a robot that leaves the last steps to the window is told to commit and to restart', async () => {
  // The 409 stands for a session that is still open: it must be canceled before the second begin.
  // That second answer lacks `auto_commit_and_restart`, which leaves commit and restart to the
  // window.
  around.answers[BEGIN] = [refusal(409), ok({ token: 'abc' })];
  // One answer gets lost on the way.
  around.answers[STATUS] = [
    ...stages('awaiting-file', 'writing'),
    refusal(502),
    ...stages('done', 'ready-for-restart'),
  ];
  await openWindow().start();
  expect(session()?.step).toBe('finished');
  // Status polls are left out, since their number depends on timing. The order of what remains is
  // what counts.
  const writes = requests.filter(route => !route.startsWith('GET'));
  const commit = 'POST /server/update/abc/commit';
  expect(writes).toEqual([BEGIN, CANCEL, BEGIN, 'upload', commit, 'POST /server/restart']);
});

test('a robot that was out of reach for a while has not restarted, and its update goes on', async () => {
  // Two misses in a row end a polling, where a single one is forgiven. The robot then comes back
  // with more stages to report.
  around.answers[STATUS] = [
    ...stages('awaiting-file', 'writing'),
    refusal(503),
    refusal(503),
    ...stages('writing', 'writing', 'ready-for-restart'),
  ];
  // The empty patch goes first: the robot reappears with boot id `first`, so it has not restarted.
  // The second patch brings the new boot id and version.
  around.newHealth.unshift({});
  await openWindow().start();
  expect(session()).toMatchObject({ step: 'finished', error: null });
  // An empty queue shows that both returns took place, so the robot was looked for at least twice.
  expect(around.newHealth).toEqual([]);
});

test.each<[name: string, error: string | null, change: Partial<Surroundings>, systemFile?: string]>([
  [
    'an own file for a robot that needs other software first',
    'needs an earlier software update first',
    { health: { capabilities: undefined } },
    '/own.zip',
  ],
  ['an own file that is something else', 'is not software for a robot', {}, '/holiday.zip'],
  ['no release for the older robot', 'file for this robot could not', { health: { robotModel: undefined } }],
  ['no way to update', '(capabilities: {})', { health: { capabilities: {} } }],
  [
    'another session that stays open',
    'earlier software update could not be canceled',
    { answers: { [BEGIN]: [refusal(409)], [CANCEL]: [refusal(500)] } },
  ],
  [
    'a user who has no right to it',
    null,
    { answers: { [BEGIN]: [refusal(403, { requiredScopes: [UPDATE_SCOPE] })] } },
  ],
  [
    'a file that does not arrive',
    'cable pulled',
    {
      // It had the version before: that it still has it doesn't mean that the update has worked.
      health: { apiServerVersion: '9.1.0' },
      answers: { [STATUS]: [...stages('awaiting-file'), refusal(503)] },
      upload() {
        throw new Error("Error invoking remote method 'robot-update:upload': Error: cable pulled");
      },
    },
  ],
  [
    'a file that the robot refuses',
    'bad file',
    {
      // One answer before that gets lost.
      answers: {
        [STATUS]: [...stages('awaiting-file'), refusal(503), ok({ stage: 'error', message: 'bad file' })],
      },
    },
  ],
  ['the old version', 'version 9.0.0 instead of 9.1.0', { newHealth: [{ bootId: 'second' }] }],
])('an update ends with %s', async (_name, error, { health, answers, ...change }, systemFile) => {
  // The rest of the change replaces whole fields, while health and answers are merged below, so
  // that a row names just what differs. An explicit undefined is copied too, which is how a row
  // takes `capabilities` or `robotModel` away.
  Object.assign(around, change);
  Object.assign(around.health, health);
  Object.assign(around.answers, answers);
  await openWindow().start(systemFile);
  // A null error matches both a session without an error and no session at all; the next line
  // tells the two apart.
  expect(session()?.error ?? null).toEqual(error && expect.stringContaining(error));
  expect(session() === null).toBe(error === null);
});

test('a robot that stays, but has forgotten its update, is not waited for', async () => {
  // The search for the robot brings no new discovery, so its boot id and version stay as they
  // were.
  around.stays = true;
  around.answers[STATUS] = [...stages('awaiting-file', 'writing'), refusal(404)];
  const { start, wait } = openWindow();
  await start();
  // After one minute the run still has no verdict; it comes within the second, because a repeated
  // 404 is an answer from a robot that no longer knows the session.
  expect(session()?.error).toBeNull();
  await wait(60);
  expect(session()?.error).toContain('version 9.0.0 instead of 9.1.0');
});

test('a robot that takes over a minute to shut down is waited for, also while it no longer tells of its update', async () => {
  around.stays = true;
  // Unlike the 404 above, a 502 repeated after `ready-for-restart` must not end the wait, even
  // after three minutes in all.
  around.answers[STATUS]!.push(refusal(502));
  const { start, wait } = openWindow();
  await start();
  await wait(120);
  expect(session()?.error).toBeNull();
  // The timer in `answerAction` is switched off by `stays`, so the return is played by hand, in
  // the same order: health first, then the restart status.
  discover({ ...around.health, ...around.newHealth[0] });
  act(() => void store.dispatch(restartStatusChanged('otto', RESTART_SUCCEEDED_STATUS)));
  await wait(60);
  expect(session()).toMatchObject({ step: 'finished', error: null });
});

test('an update that hangs keeps others out only until its user has left it', async () => {
  // Without patches, a search during the hanging run cannot use up the one that the later run
  // needs.
  around.newHealth = [];
  around.answers[STATUS] = stages('awaiting-file', 'writing');
  const { start, wait } = openWindow();
  await start();
  // The first session is still open, so this start must not send another begin.
  await start('/own.zip');
  expect(requests.filter(route => route === BEGIN)).toHaveLength(1);

  // Leaving the update clears the session, which makes room for a new start. The queue for begin
  // still holds its one answer.
  store.dispatch(robotUpdateClearSession());
  around.answers[STATUS] = stages('awaiting-file', 'ready-for-restart');
  around.newHealth = [{ apiServerVersion: '9.1.0', bootId: 'second' }];
  await start();
  await wait(60);
  expect(session()).toMatchObject({ step: 'finished', error: null });
});

function UpdatingPage(): null {
  const { startUpdate } = useRobotUpdateContext();
  useEffect(() => startUpdate('otto'), [startUpdate]);
  return null;
}

/**
 * Mounts the page one render late. React runs the effects of children before those of their
 * parents, so in a first render the page's effect would come ahead of any effect of the provider.
 */
function Pages() {
  const [isLoaded, setIsLoaded] = useState(false);
  useEffect(() => setIsLoaded(true), []);
  return isLoaded && <UpdatingPage />;
}

test('a page that begins an update as soon as it opens is heard, also while the window starts', () => {
  const updates = (
    <RobotUpdateProvider>
      <Pages />
    </RobotUpdateProvider>
  );
  renderWithRobot(updates, { store });
  // No timer has been advanced: the session must be there as soon as rendering is over.
  expect(session()?.robotName).toBe('otto');
});

test('an update that its user has left does not begin when the robot answers after all', async () => {
  // A placeholder until the promise below is made, whose executor runs at once and puts in the
  // real function.
  let answer = (): void => {};
  const begin = ok({ token: 'abc', auto_commit_and_restart: true });
  const late = new Promise<Answer>(resolve => {
    answer = () => resolve(begin);
  });
  // The cast lets a promise stand in the queue. As `invoke` is async, its caller waits until
  // `answer` is called.
  around.answers[BEGIN] = [late as unknown as Answer];
  const { start, wait } = openWindow();
  await start();
  store.dispatch(robotUpdateClearSession());
  answer();
  await wait(60);
  // The token arrives after the session was cleared, and the run must not go on to the upload with
  // it.
  expect(requests).not.toContain('upload');
});
