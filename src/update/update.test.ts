/*
 * Runs checking, downloading and applying an update against a fake updater, and compares the
 * dispatched actions in their exact order. The fake, the list of actions and the packaged flag are
 * shared by all tests: the list, flag and listeners are reset before each one, but methods that a
 * test replaces stay replaced.
 */
import { EventEmitter } from 'node:events';
import { app } from 'electron';
import { beforeEach, expect, test, vi } from 'vitest';
import type { Action } from '#contract/action.ts';
import { updateConfigValue } from '#contract/actions/config.ts';
import { applyUpdate, checkUpdate, downloadUpdate } from './register.ts';

/**
 * As much of the library as the application uses. Like there, every failure is also an event for all who listen, and
 * choosing a channel allows older releases.
 */
const updater = Object.assign(new EventEmitter(), {
  allowDowngrade: false,
  checkForUpdates: async (): Promise<object | null> => null,
  downloadUpdate: async (): Promise<void> => {},
  quitAndInstall() {},
});
let chosenChannel = '';
// Defined separately because Object.assign copies values and would lose a setter.
Object.defineProperty(updater, 'channel', {
  set(channel: string) {
    chosenChannel = channel;
    updater.allowDowngrade = true;
  },
});
// The mock is moved above the imports, but it reads the updater only when loadUpdater is called,
// by which time the constant exists.
vi.mock('./updater.ts', () => ({ loadUpdater: async () => updater }));

const sent: Action[] = [];
const dispatch = (action: Action) => void sent.push(action);
const result = (name: string, payload: object) => ({ type: `shell:${name}_RESULT`, payload });
const hasJustUpdated = (value: boolean) => updateConfigValue('update.hasJustUpdated', value);

beforeEach(() => {
  sent.length = 0;
  Object.assign(app, { isPackaged: true });
  updater.removeAllListeners();
  // An emitter throws an 'error' event that nobody listens to, so the fake needs a listener again
  // after all were removed.
  updater.on('error', () => {});
});

test('the window hears what the feed has, and what went wrong', async () => {
  const updateInfo = { version: '9.2.0' };
  updater.checkForUpdates = async () => ({ isUpdateAvailable: true, updateInfo });
  await checkUpdate(dispatch);
  updater.checkForUpdates = async () => {
    throw new Error('offline');
  };
  await checkUpdate(dispatch);
  expect(chosenChannel).toBe('latest');
  // Holds only if checkUpdate clears the flag after it has set the channel, as the setter turns it
  // on.
  expect(updater.allowDowngrade).toBe(false);
  const error = { name: 'Error', message: 'offline' };
  expect(sent).toEqual([
    result('CHECK_UPDATE', { available: true, info: updateInfo }),
    result('CHECK_UPDATE', { available: false, info: null, error }),
  ]);
});

test('a download is not disturbed by a check that fails meanwhile', async () => {
  const progress = { percent: 20 };
  // The event comes while the download still succeeds, so a download that listened for errors
  // would report a failure here.
  updater.downloadUpdate = async () => {
    updater.emit('download-progress', progress);
    updater.emit('error', new Error('the check has failed'));
  };
  await downloadUpdate(dispatch);
  expect(sent).toEqual([
    { type: 'shell:DOWNLOAD_PERCENTAGE', payload: progress },
    hasJustUpdated(true),
    result('DOWNLOAD_UPDATE', {}),
  ]);
});

test('an update that could not be installed is no success', async () => {
  const failure = (message: string) => result('DOWNLOAD_UPDATE', { error: { name: 'Error', message } });
  // Fails synchronously inside the call, so applyUpdate must have attached its error listener
  // before it.
  updater.quitAndInstall = vi.fn(() => void updater.emit('error', new Error('no rights')));
  await applyUpdate(dispatch);
  expect(sent).toEqual([hasJustUpdated(false), failure('no rights')]);

  // From here the application counts as unpackaged: a download no longer sets hasJustUpdated, and
  // applying stops before it reaches the updater, which leaves the call count at one.
  sent.length = 0;
  Object.assign(app, { isPackaged: false });
  updater.downloadUpdate = async () => {};
  await downloadUpdate(dispatch);
  await applyUpdate(dispatch);
  expect(sent).toEqual([
    result('DOWNLOAD_UPDATE', {}),
    failure('Only an installed application can update itself. This one runs from its sources.'),
  ]);
  expect(updater.quitAndInstall).toHaveBeenCalledTimes(1);
});
