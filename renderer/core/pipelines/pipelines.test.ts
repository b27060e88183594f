/*
 * Runs the pipelines in a real window store, with a stub in place of the bridge to the main
 * process. Whatever the window sends lands in `sent`, and `receive` plays the main process by
 * calling the listener that the window registered. Each test but the last opens a fresh page, so
 * that no state leaks between them; the last one tests the queue of the middleware with a bare
 * store.
 */
import { configureStore, type Middleware, Tuple } from '@reduxjs/toolkit';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Action } from '#contract/action.ts';
import { configInitialized, configValueUpdated } from '#contract/actions/config.ts';
import { startDiscovery, updateDiscoveryList } from '#contract/actions/discovery.ts';
import { uiInitialized } from '#contract/actions/shell.ts';
import { initialized, usbDeviceAdded, usbDeviceRemoved } from '#contract/actions/system-info.ts';
import type { Config } from '#contract/config.ts';
import { createPipelineMiddleware, type Pipeline } from './pipeline.ts';

const ADAPTER = {
  vendorId: 0x0bda,
  productId: 0x8153,
  identifier: 'adapter',
  windowsDriverVersion: '10.37.9',
};
const CONFIG = {
  update: { channel: 'latest' },
  alerts: { ignored: [] },
  analytics: { appId: 'id', optedIn: false },
} as unknown as Config;

const sent: Action[] = [];
/**
 * Set while the page's code loads, so it can be called only after `openPage`.
 */
let receive: (event: unknown, action: Action) => void;

/** A page of its own: the listeners for the main process are set when the code loads. */
async function openPage() {
  // Forgets the modules loaded before, so that the imports below run their top-level code again
  // and register with the new stub.
  vi.resetModules();
  sent.length = 0;
  vi.stubGlobal('APP_SHELL_REMOTE', {
    ipc: {
      send: (_channel: string, action: Action) => sent.push(action),
      on: (channel: string, listener: typeof receive) => {
        if (channel === 'dispatch') receive = listener;
      },
    },
  });
  // Imported here and not at the top, because the stub has to exist before this code loads.
  const { createWindowStore } = await import('../store/create-window-store.ts');
  const { alertDismissed } = await import('../store/alerts-slice.ts');
  return { createWindowStore, alertDismissed };
}

const sentTypes = () => sent.map(action => action.type);

// The search for robots ends by a timer of at least 30 seconds here, which the tests step through
// by hand.
beforeEach(() => vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('marked actions go to the main process once, also those that came from there', async () => {
  const { createWindowStore } = await openPage();
  // What the main process says before there is a store isn't lost.
  receive(null, configInitialized(CONFIG));
  const store = createWindowStore();
  receive(null, initialized([], []));
  receive(null, updateDiscoveryList([]));

  expect(store.getState().config).toBe(CONFIG);
  // The check follows from the update channel that appears with the config. The discovery list
  // isn't sent, as it doesn't carry the shell mark.
  expect(sentTypes()).toEqual(['config:INITIALIZED', 'shell:CHECK_UPDATE', 'systemInfo:INITIALIZED']);
  receive(null, configValueUpdated('update.channel', 'beta'));
  expect(sentTypes().slice(3)).toEqual(['config:VALUE_UPDATED', 'shell:CHECK_UPDATE']);
});

test('a search for robots ends after its own time, and a newer one goes on for all of its time', async () => {
  const { createWindowStore } = await openPage();
  const store = createWindowStore();
  store.dispatch(uiInitialized());
  vi.advanceTimersByTime(10_000);
  // Comes 10 seconds into a search of 30. If the first timer weren't cleared, scanning would stop
  // 20 seconds from here, and the check at 59,999 ms would fail.
  store.dispatch(startDiscovery(60_000));
  vi.advanceTimersByTime(59_999);
  expect(store.getState().discovery.scanning).toBe(true);
  vi.advanceTimersByTime(1);
  expect(store.getState().discovery.scanning).toBe(false);
  expect(sentTypes()).toEqual(['shell:UI_INITIALIZED', 'discovery:START', 'discovery:FINISH']);
});

test('alerts come up until the user has seen enough of them', async () => {
  const { createWindowStore, alertDismissed } = await openPage();
  const store = createWindowStore();
  const active = () => store.getState().alerts.active;
  store.dispatch(configInitialized(CONFIG));
  store.dispatch(usbDeviceAdded(ADAPTER));
  expect(active()).toEqual(['u2eDriverOutdated']);

  // `true` asks to remember the choice, which alertsEpic answers with a request to the main
  // process to store it.
  store.dispatch(alertDismissed('u2eDriverOutdated', true));
  expect(sent.at(-1)).toEqual({
    type: 'config:ADD_UNIQUE_VALUE',
    payload: { path: 'alerts.ignored', value: 'u2eDriverOutdated' },
    meta: { shell: true },
  });
  // Plugging the adapter in again lets its driver turn outdated anew. The stub never answers with
  // a changed config, so the alert must stay away by what the window itself remembers.
  store.dispatch(usbDeviceRemoved(ADAPTER));
  store.dispatch(usbDeviceAdded(ADAPTER));
  expect(active()).toEqual([]);

  const info = { version: '9.2.0' };
  store.dispatch({ type: 'shell:CHECK_UPDATE_RESULT', payload: { available: true, info } });
  expect(active()).toEqual(['appUpdateAvailable']);
});

test('every pipeline sees an action before the answer that another one gives to it', () => {
  const { middleware, start } = createPipelineMiddleware();
  const store = configureStore({
    reducer: () => ({}),
    middleware: () => new Tuple(middleware as Middleware),
  });
  const answer: Pipeline = dispatch => step =>
    void (step.action.type === 'asked' && dispatch({ type: 'answered' }));
  const seen: string[] = [];
  // The answering pipeline stands first on purpose. Without the queue its dispatch would run at
  // once, and the recorder would see "answered" before "asked".
  start([answer, () => step => void seen.push(step.action.type)], action => store.dispatch({ ...action }));
  store.dispatch({ type: 'asked' });
  expect(seen).toEqual(['asked', 'answered']);
});
