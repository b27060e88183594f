import { BrowserWindow } from 'electron';
import { expect, test, vi } from 'vitest';
import type { Action, Dispatch } from '#contract/action.ts';
import { uiInitialized, usbRequestsStart } from '#contract/actions/shell.ts';
import { MESSAGES } from '#contract/channels.ts';
import type { BrowserWindow as TestWindow } from './testing/electron.ts';

/** What was registered and what was called, in order. */
const journal = vi.hoisted((): string[] => []);

/** Stands for a service: it notes its name and answers nothing, or what it is given. */
const service = vi.hoisted(() => (name: string, answer?: string) => (dispatch: Dispatch) => {
  // With an answer it sends once on registration and again when the page reports that it is ready;
  // without one it sends nothing.
  const send = () => answer && dispatch({ type: answer });
  journal.push(`register ${name}`);
  send();
  return ({ type }: { type: string }) => {
    journal.push(name);
    if (type === 'shell:UI_INITIALIZED') send();
  };
});

vi.mock('./discovery/register.ts', () => ({
  registerDiscoveryMainWindow: service('discovery', 'discovery:UPDATE_LIST'),
  registerDiscoverySecondaryWindow: service('discovery (secondary)', 'discovery:UPDATE_LIST'),
  unregisterDiscovery: () => journal.push('unregister discovery'),
}));
vi.mock('./protocol-analysis/register.ts', () => ({ registerProtocolAnalysis: service('analysis') }));
vi.mock('./update/register.ts', () => ({ registerUpdate: service('update') }));
vi.mock('./robot-update/register.ts', () => ({ registerRobotUpdate: service('robot update') }));
vi.mock('./labware/register.ts', () => ({ registerLabware: service('labware') }));
vi.mock('./audit/register.ts', () => ({ registerAudit: service('audit') }));
vi.mock('./system-info/register.ts', () => ({
  registerSystemInfo: service('system info'),
  // Leaves no trace in the journal, so the entry for discovery can be the last one after a window
  // closes.
  unregisterSystemInfo: () => undefined,
}));
vi.mock('./protocol-storage/register.ts', () => ({ registerProtocolStorage: service('storage') }));
vi.mock('./usb/register.ts', () => ({ registerUsb: service('usb') }));
vi.mock('./notifications/register.ts', () => ({ registerNotify: service('notify') }));

const { getOrCreateHandlerSet } = await import('./handler-sets.ts');
const { setMainWindow } = await import('./secondary-windows/main-window.ts');

const actionsSentTo = (window: BrowserWindow) =>
  (window as unknown as TestWindow).sent.map(([channel, message]) =>
    channel === MESSAGES.dispatch ? (message as Action).type : message,
  );

test('services are registered once for each window and answer in their order', () => {
  const main = new BrowserWindow();
  const secondary = new BrowserWindow();
  // Comes before the first delivery, since a set is put together when its window first asks for
  // it.
  setMainWindow(main);
  const deliver = (window: BrowserWindow, action = uiInitialized()) => {
    journal.length = 0;
    for (const handle of getOrCreateHandlerSet(window).handlers) handle(action);
    return [...journal];
  };

  const all = ['discovery', 'analysis', 'update', 'robot update', 'labware', 'audit'].concat([
    'system info',
    'storage',
    'usb',
    'notify',
  ]);
  expect(deliver(main)).toEqual([...all.map(name => `register ${name}`), ...all]);
  // The list of robots appears twice, from the registration and from the answer to the action. The
  // other messages come from the real code, as only discovery was given an answer.
  expect(actionsSentTo(main)).toEqual([
    'discovery:UPDATE_LIST',
    'desktop-main',
    'config:INITIALIZED',
    'discovery:UPDATE_LIST',
    'shell:SYSTEM_LANGUAGE',
  ]);
  // The second delivery registers nothing: the set is kept for its window.
  expect(deliver(main)).toEqual(all);

  const few = ['discovery (secondary)', 'usb', 'system info', 'notify'];
  expect(deliver(secondary, usbRequestsStart())).toEqual([...few.map(name => `register ${name}`), ...few]);
  main.close();
  expect(journal.at(-1)).toBe('unregister discovery');
  // Closing the main window leaves the set of the other one in place, so nothing is registered
  // anew.
  expect(deliver(secondary)).toEqual(few);
});
