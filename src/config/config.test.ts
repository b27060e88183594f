/*
 * Runs the configuration service against a real file in the user data folder, each time as if the
 * application had just started. A helper writes the file, sets the command line, loads the modules
 * afresh and collects the actions that the service sends. The tests then pass change requests to
 * the returned handler and compare three views: the settings that hold, the stored record and the
 * text on disk. The order inside the helper matters, as file and arguments have to be there before
 * the service looks at them.
 */
import { mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { beforeEach, expect, test, vi } from 'vitest';
import type { Action } from '#contract/action.ts';
import {
  addUniqueConfigValue,
  type ConfigValueChangeAction,
  resetConfigValue,
  subtractConfigValue,
  toggleConfigValue,
  updateConfigValue,
} from '#contract/actions/config.ts';
import { uiInitialized } from '#contract/actions/shell.ts';
import type { Config, ConfigPath } from '#contract/config.ts';

const argumentsOfThisProcess = process.argv;
let userData = '';

/** The configuration service as a new start of the application finds it. */
async function start({ stored, argv = [] }: { stored?: unknown; argv?: string[] } = {}) {
  // Modules keep their state between imports. Without the reset, a second start would meet the
  // settings and overrides of the first.
  vi.resetModules();
  userData = (await import('electron')).app.getPath('userData');
  // A text is written as it stands, so that a test can store broken JSON; anything else is
  // serialised. An empty text still makes a file, as only undefined means that none is written.
  const text = typeof stored === 'string' ? stored : JSON.stringify(stored);
  if (stored !== undefined) writeFileSync(join(userData, 'config.json'), text);
  process.argv = ['program', ...argv];
  const store = await import('./store.ts');
  const { registerConfig } = await import('./register.ts');
  const sent: Action[] = [];
  return { ...store, sent, handle: registerConfig(action => sent.push(action)) };
}

function readFile(): Config {
  return JSON.parse(readFileSync(join(userData, 'config.json'), 'utf8'));
}

beforeEach(() => {
  vi.unstubAllEnvs();
  // Vitest runs the returned function after each test, which gives the process its own arguments
  // back.
  return () => {
    process.argv = argumentsOfThisProcess;
  };
});

// Starts at version 20, so the steps to 21 up to 31 run. The audit entry comes from the step to
// 30, and the ignored alert is carried through all of them.
test('an old file is brought up to date at the first read', async () => {
  const { getConfig } = await start({ stored: { version: 20, alerts: { ignored: ['a'] } } });
  expect(getConfig('alerts.ignored')).toEqual(['a']);
  expect(readFile()).toMatchObject({
    version: 31,
    alerts: { ignored: ['a'] },
    audit: { logDirectory: null },
  });
});

// Three ways to be damaged: JSON that breaks off, an empty file, and valid JSON that is a list and
// no record.
test.each(['{"version": 31, "ui": {"wid', '', '[]'])(
  'a damaged file (%j) is set aside, and the user hears of it once',
  async stored => {
    const { getConfig, takeFileProblems, handle } = await start({ stored });
    const { dialog } = await import('electron');
    const tell = vi.spyOn(dialog, 'showMessageBox');
    expect(getConfig('ui.width')).toBe(1024);
    expect(takeFileProblems()).toHaveLength(1);
    const aside = readdirSync(userData).filter(name => name.includes('damaged'));
    expect(aside.map(name => readFileSync(join(userData, name), 'utf8'))).toContain(stored);
    handle(uiInitialized());
    handle(uiInitialized());
    expect(tell).toHaveBeenCalledOnce();
    const [{ detail }] = tell.mock.calls[0] as unknown as [{ detail: string }];
    // The detail of the message is the path of the file set aside: reading it gives back the very
    // text that was stored.
    expect(readFileSync(detail, 'utf8')).toBe(stored);
  },
);

// Repair works entry by entry: the width 'wide' gives way to 1024 while the unknown theme beside
// it stays. Candidates may be a single text although their default is a list.
test('entries that nobody could work with get their defaults, others stay', async () => {
  const { getConfig } = await start({
    stored: {
      version: 31,
      ui: { width: 'wide', theme: 'dark' },
      discovery: { candidates: '10.0.0.1' },
      language: { appLanguage: 9, systemLanguage: 'zh-CN' },
    },
  });
  expect(getConfig('language')).toEqual({ appLanguage: null, systemLanguage: 'zh-CN' });
  expect(getConfig('ui')).toMatchObject({ width: 1024, theme: 'dark', url: { protocol: 'file:' } });
  expect(getConfig('discovery.candidates')).toBe('10.0.0.1');
  expect((await start({ stored: { version: 'new' } })).getConfig('version')).toBe(31);
});

// In variable names two underscores go one level down and a single one joins words:
// UI__WEB_PREFERENCES__WEB_SECURITY is ui.webPreferences.webSecurity. Where both sources name an
// entry, the command line wins, so the channel is beta, not alpha, and devtools are off despite
// the 1.
test('overrides hold for the run and are not stored', async () => {
  vi.stubEnv('QM_APP_UI__WEB_PREFERENCES__WEB_SECURITY', '0');
  vi.stubEnv('QM_APP_DEVTOOLS', '1');
  vi.stubEnv('QM_APP_DEV_INTERNAL__NAME_OF_FLAG', '1');
  vi.stubEnv('QM_APP_UPDATE__CHANNEL', 'alpha');
  const argv =
    '--ui.width=1200 --disable_devtools --update.channel beta --isOnDevice false --devInternal.otherFlag false';
  const { getConfig, getStore, handle, sent } = await start({ argv: argv.split(' ') });
  expect(getConfig()).toMatchObject({
    devtools: false,
    isOnDevice: false,
    update: { channel: 'beta' },
    ui: { width: 1200, height: 768, webPreferences: { webSecurity: false } },
    devInternal: { nameOfFlag: true, otherFlag: false },
  });
  expect(getStore()).toMatchObject({ ui: { width: 1024 }, update: { channel: 'latest' } });

  // The first two requests have no effect: ui.width is overridden, and ui contains an overridden
  // entry. Only the height gets through, so one action is sent and the stored width remains 1024.
  handle(updateConfigValue('ui.width', 900));
  handle(resetConfigValue('ui'));
  handle(updateConfigValue('ui.height', 900));
  expect(sent).toMatchObject([
    { type: 'config:VALUE_UPDATED', payload: { path: 'ui.height', value: 900 }, meta: { shell: true } },
  ]);
  expect(readFile().ui).toMatchObject({ width: 1024, height: 900 });
});

test('each kind of change request stores its next value', async () => {
  await start();
  const { getNextValue } = await import('./next-value.ts');
  const config = {
    devtools: true,
    alerts: { ignored: ['one', 'two', 'one'] },
    calibration: { useTrashSurfaceForTipCal: null },
    discovery: { candidates: '10.0.0.1' },
  } as unknown as Config;
  // The odd cases are a missing flag, which toggles to true, and entries of the wrong kind, which
  // keep their value: a list or null can't be toggled, and a text or boolean takes no items.
  // Adding also clears the duplicate 'one' that was there before, and subtracting removes both.
  const cases: Array<[ConfigValueChangeAction, unknown]> = [
    [updateConfigValue('devtools', 5), 5],
    [resetConfigValue('devtools'), false],
    [toggleConfigValue('devtools'), false],
    [toggleConfigValue('devInternal.someFeatureFlag'), true],
    [toggleConfigValue('alerts.ignored'), ['one', 'two', 'one']],
    [toggleConfigValue('calibration.useTrashSurfaceForTipCal'), null],
    [addUniqueConfigValue('alerts.ignored', 'three'), ['one', 'two', 'three']],
    [addUniqueConfigValue('alerts.ignored', 'two'), ['one', 'two']],
    [addUniqueConfigValue('discovery.candidates', '10.0.0.2'), '10.0.0.1'],
    [subtractConfigValue('alerts.ignored', 'one'), ['two']],
    [subtractConfigValue('devtools', true), true],
  ];
  expect(cases.map(([action]) => getNextValue(action, config))).toEqual(cases.map(([, next]) => next));
});

test('a service hears of changes of its entry only', async () => {
  const { handle, handleConfigChange } = await start();
  const onChange = vi.fn();
  handleConfigChange('labware', onChange);
  handle(updateConfigValue('labware.directory', '/labware'));
  // Repeats the value already stored, which must not count as a change: the listener is called
  // once in all.
  handle(updateConfigValue('labware.directory', '/labware'));
  handle(updateConfigValue('devInternal.flag', true));
  // No default exists for this flag, so the reset takes the key out of the file altogether.
  handle(resetConfigValue('devInternal.flag'));
  expect(onChange).toHaveBeenCalledOnce();
  expect(onChange.mock.calls[0]![0]).toMatchObject({ directory: '/labware' });
  expect(readFile().devInternal).toEqual({});
});

test('a request that cannot be stored changes nothing and is not answered', async () => {
  vi.spyOn(console, 'log').mockReturnValue(undefined);
  const { handle, sent, getStore } = await start();
  const before = getStore();
  // Covers a key that would reach the prototype of all objects, an empty part within a path, and
  // an empty path.
  for (const path of ['__proto__.polluted', 'a..b', '']) handle(updateConfigValue(path as ConfigPath, true));
  expect(sent).toEqual([]);
  // Asks for the same object, not merely an equal one: a refused request doesn't even replace the
  // record.
  expect(getStore()).toBe(before);
  expect(({} as { polluted?: boolean }).polluted).toBeUndefined();
});

test('a setting that cannot be written holds for the run, and the user hears of it once', async () => {
  vi.spyOn(console, 'log').mockReturnValue(undefined);
  const { handle, sent, getConfig } = await start();
  const { dialog } = await import('electron');
  const tell = vi.spyOn(dialog, 'showMessageBox');
  // Has the file read before a folder takes its place. Otherwise the first read would fail on the
  // folder and set it aside, and the later writes would succeed.
  getConfig();
  // Nothing can take the place of a folder.
  rmSync(join(userData, 'config.json'), { force: true });
  mkdirSync(join(userData, 'config.json/folder'), { recursive: true });
  // Both writes fail, yet both changes hold and are sent; only the message to the user is limited
  // to one.
  for (const language of ['en-US', 'zh-CN']) handle(updateConfigValue('language.appLanguage', language));
  rmSync(join(userData, 'config.json'), { recursive: true });
  expect(getConfig('language.appLanguage')).toBe('zh-CN');
  expect(sent).toHaveLength(2);
  expect(tell).toHaveBeenCalledOnce();
});
