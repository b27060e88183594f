/*
 * Runs robot updates through a whole window store, so that the reducer, the listeners and the
 * selectors are tested together. Robots come in through the discovery list, and reports of the
 * main process are dispatched as plain actions. The bridge to the main process is a stub that
 * collects what the window sends, and the tests compare that list with the actions they expect.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Action } from '#contract/action.ts';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import type { DiscoveryClientRobot } from '#contract/discovery.ts';
import { createWindowStore } from '../store/create-window-store.ts';
import { type RobotUpdateAction, robotUpdateClearSession, robotUpdateStart } from './actions.ts';
import { getRobotUpdateDisplayInfo } from './offers.ts';
import { getRobotUpdateRobot } from './selectors.ts';

const sent: Action[] = [];

beforeEach(() => {
  // The stub below pushes into this one array, so it is emptied in place before each test.
  sent.length = 0;
  const ipc = { on: () => {}, send: (_channel: string, action: Action) => sent.push(action) };
  vi.stubGlobal('APP_SHELL_REMOTE', { ipc });
});
afterEach(() => void vi.unstubAllGlobals());

/**
 * The model lacks 'VA-2', so targetOf gives 'zevo', and the systemUpdate capability makes
 * hasNewSystem true. The cast allows for leaving out the remaining fields.
 */
function newerRobot(name: string, version: string, serverHealthStatus = 'ok'): DiscoveryClientRobot {
  return {
    name,
    health: { name, api_version: version },
    serverHealth: { name, robotModel: 'RU-3 Voziredu', capabilities: { systemUpdate: '/begin' } },
    addresses: [{ ip: '10.0.0.5', port: 31950, seen: true, healthStatus: 'ok', serverHealthStatus }],
  } as unknown as DiscoveryClientRobot;
}

function openWindow(...robots: DiscoveryClientRobot[]) {
  const store = createWindowStore();
  store.dispatch(updateDiscoveryList(robots));
  return {
    store,
    // The payload isn't checked against the type, so each call has to pair them correctly itself.
    report: (type: RobotUpdateAction['type'], payload: unknown) => store.dispatch({ type, payload }),
    session: () => store.getState().robotUpdate.session,
  };
}

test('a downloaded release is read once and used again only for the same robot and choice', () => {
  const { store, report, session } = openWindow(newerRobot('Ada', '9.0.0'));
  store.dispatch(robotUpdateStart('Ada'));
  report('robotUpdate:CHECKING_FOR_UPDATE', 'zevo');
  // The session waits for 'zevo', so this must not lead to a read.
  report('robotUpdate:DOWNLOAD_DONE', 'qm2');
  expect(sent).toEqual([]);
  report('robotUpdate:DOWNLOAD_DONE', 'zevo');
  // The session stays done during this report, and the listener acts only on a change, so no
  // second read is sent.
  report('robotUpdate:DOWNLOAD_PROGRESS', { target: 'zevo', progress: 100 });
  expect(sent).toEqual([
    { type: 'robotUpdate:READ_SYSTEM_FILE', payload: { target: 'zevo' }, meta: { shell: true } },
  ]);

  const release = { systemFile: '/release.zip', version: '9.1.0', isManualFile: false };
  report('robotUpdate:FILE_INFO', release);
  store.dispatch(robotUpdateStart('Ada'));
  expect(session()?.fileInfo).toEqual(release);
  // '/own.zip' differs from the '/release.zip' in the session, so the new session starts without
  // file info.
  store.dispatch(robotUpdateStart('Ada', '/own.zip'));
  expect(session()?.fileInfo).toBeNull();
  report('robotUpdate:FILE_INFO', { systemFile: '/own.zip', version: '8.0.0', isManualFile: true });
  // The session now holds a manual file, which doesn't serve a start without a chosen file.
  store.dispatch(robotUpdateStart('Ada'));
  expect(session()?.fileInfo).toBeNull();
});

test('a failed download stops an update that waits for it, and no later one', () => {
  const { store, report, session } = openWindow(newerRobot('Ada', '9.0.0'));
  const failure = { target: 'zevo', error: 'offline' };
  // No update is under way yet, so this failure reaches only the entry of 'zevo'.
  report('robotUpdate:DOWNLOAD_ERROR', failure);
  store.dispatch(robotUpdateStart('Ada'));
  report('robotUpdate:CHECKING_FOR_UPDATE', 'zevo');
  expect(store.getState().robotUpdate.zevo.downloadError).toBeNull();
  expect(session()?.error).toBeNull();
  // Now the session is in its download step, and the listener copies the error into it.
  report('robotUpdate:DOWNLOAD_ERROR', failure);
  expect(session()?.error).toBe('offline');
  store.dispatch(robotUpdateClearSession());
  // A late report must not bring the ended session back.
  report('robotUpdate:FILE_UPLOAD_PROGRESS', 0.5);
  expect(session()).toBeNull();
});

test('a robot that comes back under a shorter name is followed, and its former name forgotten once', () => {
  const { store } = openWindow(newerRobot('quillmark-Ada', '9.0.0'));
  store.dispatch(robotUpdateStart('quillmark-Ada'));
  // No 'Ada' is listed yet, so the lookup falls back to the full name.
  expect(getRobotUpdateRobot(store.getState())?.name).toBe('quillmark-Ada');
  store.dispatch(updateDiscoveryList([newerRobot('quillmark-Ada', '9.0.0'), newerRobot('Ada', '9.1.0')]));
  expect(getRobotUpdateRobot(store.getState())?.name).toBe('Ada');
  expect(sent).toEqual([
    { type: 'discovery:REMOVE', payload: { robotName: 'quillmark-Ada' }, meta: { shell: true } },
  ]);
});

// Each row is measured against release 9.1.0. The offer lists the action, then the reason against
// the release, then the reason against a file.
test.each([
  ['8.2.0', 'ok', ['upgrade', null, null]],
  ['9.1.0-alpha.3', 'ok', ['upgrade', null, null]],
  ['9.1.0', 'ok', ['reinstall', null, null]],
  ['10.0.0', 'ok', ['downgrade', null, null]],
  ['unknown', 'ok', ['update_unavailable', 'no_update_files', null]],
  ['8.2.0', 'notOk', ['upgrade', 'update_server_unavailable', 'update_server_unavailable']],
])('a robot with software %s whose update server is %s is offered %j', (version, serverStatus, offer) => {
  const { store, report } = openWindow(newerRobot('Ada', version, serverStatus));
  report('robotUpdate:UPDATE_VERSION', { target: 'zevo', version: '9.1.0' });
  const info = getRobotUpdateDisplayInfo(store.getState(), 'Ada');
  expect([info.autoUpdateAction, info.autoUpdateDisabledReason, info.updateFromFileDisabledReason]).toEqual(
    offer,
  );
  // Being the same object shows that the result is memoized, which spares subscribers needless
  // renders.
  expect(getRobotUpdateDisplayInfo(store.getState(), 'Ada')).toBe(info);
});
