/*
 * Tries toasts, snackbars and update alerts on a fake clock, with a new store and a stubbed bridge
 * to the main process for each test. The toaster tests call the hook's functions inside
 * `ToasterOven`, with `ModalHost` beside the page for dialogs. The alert tests draw `Alerts` and
 * drive it by actions put into the store and by clicks. Both compare the texts on show, and some
 * alert tests also what has landed in `sent`.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { type ReactNode, useContext } from 'react';
import { useNavigate } from 'react-router';
import { beforeEach, expect, test, vi } from 'vitest';
import { SpinnerModal } from '#components/overlays/SpinnerModal.tsx';
import type { Action } from '#contract/action.ts';
import { configInitialized, configValueUpdated } from '#contract/actions/config.ts';
import type { Config } from '#contract/config.ts';
import { renderHookWithRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { createWindowStore } from '../store/create-window-store.ts';
import type { WindowStore } from '../store/state.ts';
import { Alerts } from './Alerts.tsx';
import { LocalizationProvider } from './LocalizationProvider.tsx';
import { ModalHost, showModal } from './modals.tsx';
import { ToasterOven } from './ToasterOven.tsx';
import { NewsHoldContext, type Toaster, useToaster } from './toaster-context.ts';

let store: WindowStore;
let sent: Action[];

const receive = (action: Action) => act(() => void store.dispatch(action));
/**
 * React redraws when `act` ends, so a timer that a redraw starts isn't running yet during the same
 * call. That is why the tests let a toast's time run out and the 450 ms of its leaving pass in two
 * calls.
 */
const pass = (time: number) => act(() => vi.advanceTimersByTime(time));
const sentTypes = () => sent.map(({ type }) => type);
/**
 * In the order of the document. The text of a button inside a notice is joined to its message
 * without a space.
 */
const toasts = () => screen.queryAllByTestId(/^(Toast_|Snackbar)/).map(toast => toast.textContent);

beforeEach(() => {
  vi.useFakeTimers();
  sent = [];
  // Looks up `sent` at each call, so it fills the list of the current test.
  const send = (_channel: string, action: Action) => sent.push(action);
  vi.stubGlobal('APP_SHELL_REMOTE', { ipc: { send } });
  store = createWindowStore();
  // Vitest runs the returned function after each test.
  return () => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  };
});

const around = (page: ReactNode) => (
  <ToasterOven>
    {page}
    <ModalHost />
  </ToasterOven>
);

/**
 * Taken from the first render and used after later ones, so the toaster's functions have to stay
 * usable across redraws.
 */
const renderToaster = (): Toaster => renderHookWithRobot(useToaster, { store, around }).result.current;

test('a newer toast sends the older one away, and lifts all of them when it has to be seen', () => {
  const { makeToast, eatToast } = renderToaster();
  const onClose = vi.fn();
  act(() => void makeToast('first', 'info', { disableTimeout: true, onClose }));
  pass(10_000);
  let id = '';
  act(() => {
    id = makeToast('second', 'success', { disableTimeout: true, zIndex: 106 });
  });
  // The newer one stands first, and the older one is still in the document until its leaving is
  // over.
  expect(toasts()).toEqual(['second', 'first']);
  expect(screen.getByText('second').closest<HTMLElement>('.toasts')?.style.zIndex).toBe('106');
  // Lets timers without a delay run and redraw; the 450 ms count from there.
  pass(0);
  pass(450);
  expect(toasts()).toEqual(['second']);
  expect(onClose).toHaveBeenCalledTimes(1);
  // Unlike a toast that is pushed out, an eaten one is gone without any time passing.
  act(() => eatToast(id));
  expect(toasts()).toEqual([]);
});

test('who closes a toast by keyboard goes on where they were', () => {
  const { result } = renderHookWithRobot(useToaster, {
    store,
    around: page => around([<input key="field" aria-label="Name" />, page]),
  });
  act(() => screen.getByLabelText('Name').focus());
  act(() => void result.current.makeToast('saved', 'success', { closeButton: true }));
  const button = screen.getByRole('button');
  // `fireEvent.click` doesn't move the focus as a real click does, so the button has to get it
  // first.
  act(() => button.focus());
  fireEvent.click(button);
  pass(450);
  expect(toasts()).toEqual([]);
  expect(document.activeElement).toBe(screen.getByLabelText('Name'));
});

test('a toast that stays on its page has its time only when that is left', () => {
  const { result } = renderHookWithRobot(() => ({ ...useToaster(), navigate: useNavigate() }), {
    store,
    around,
  });
  act(() => void result.current.makeToast('taken over', 'warning', { staysOnPage: true }));
  // Far more than the 7000 ms that a toast has by default: its time hasn't begun, and starts with
  // `navigate` below.
  pass(60_000);
  act(() => void result.current.navigate('/elsewhere'));
  expect(toasts()).toEqual(['taken over']);
  pass(7000);
  pass(450);
  expect(toasts()).toEqual([]);
});

test('news that nobody waits for come when no dialog is open, and then have their full time', () => {
  const { makeToast } = renderToaster();
  act(() => void makeToast('old news', 'info', { waitsForDialogs: true }));
  expect(toasts()).toEqual(['old news']);
  // Replaced as soon as the dialog's content is drawn, which hands over the function that closes
  // it.
  let close = () => {};
  act(() => {
    void showModal(closeModal => {
      close = closeModal;
      return <SpinnerModal message="busy" />;
    });
  });
  act(() => void makeToast('news', 'info', { waitsForDialogs: true }));
  act(() => void makeToast('failure', 'info', { duration: 1000 }));
  // The held news is missing, and `old news` has gone as well, though no time has passed since the
  // dialog opened.
  expect(toasts()).toEqual(['failure']);
  pass(60_000);
  pass(450);
  expect(toasts()).toEqual([]);
  act(() => close());
  // The time counts from the closing of the dialog, not from `makeToast` a minute earlier: still
  // there after 6900 ms, over after 7000.
  pass(6900);
  expect(toasts()).toEqual(['news']);
  pass(100);
  pass(450);
  expect(toasts()).toEqual([]);
});

test('a notice that stays behind dialogs covers none of their buttons', () => {
  const { makeToast } = renderToaster();
  act(() => void makeToast('the run goes on', 'success', { staysBehindDialogs: true }));
  expect(toasts()).toEqual(['the run goes on']);
  let close = () => {};
  act(() => {
    void showModal(closeModal => {
      close = closeModal;
      return <SpinnerModal message="a step for a person" />;
    });
  });
  // No time passes in this test: the toast is hidden and shown again by the dialog alone, where
  // `waitsForDialogs` would have kept a new one back.
  expect(toasts()).toEqual([]);
  act(() => close());
  expect(toasts()).toEqual(['the run goes on']);
});

test('news wait for wizards that are pages, too, and for what has been said meanwhile', () => {
  const { result } = renderHookWithRobot(() => ({ ...useToaster(), holdNews: useContext(NewsHoldContext) }), {
    store,
    around,
  });
  let release = () => {};
  act(() => {
    release = result.current.holdNews();
  });
  act(() => void result.current.makeToast('news', 'info', { waitsForDialogs: true }));
  act(() => void result.current.makeToast('failure', 'info'));
  expect(toasts()).toEqual(['failure']);
  act(() => release());
  // Released news doesn't push out what is on show. It also lets `another failure` go first, and
  // appears when that has had its 7000 ms.
  expect(toasts()).toEqual(['failure']);
  pass(6000);
  act(() => void result.current.makeToast('another failure', 'info'));
  pass(450);
  expect(toasts()).toEqual(['another failure']);
  pass(7000);
  pass(450);
  expect(toasts()).toEqual(['news']);
});

test('a snackbar has its full time, whatever else appears meanwhile', () => {
  const { makeSnackbar, makeToast } = renderToaster();
  act(() => makeSnackbar('first', 1000));
  pass(900);
  act(() => makeSnackbar('second', 1000));
  // Now at 1800 ms. A timer left over from `first` would have closed the snackbar at 1000;
  // `second` came at 900 and so is due at 1900, which the `pass(100)` below reaches.
  pass(900);
  act(() => void makeToast('toast', 'info'));
  expect(toasts()).toContain('second');
  pass(100);
  pass(450);
  expect(toasts()).toEqual(['toast']);
});

/**
 * Just some of the settings, hence the cast by way of `unknown`: a component drawn here that reads
 * another section finds undefined.
 */
const CONFIG = {
  alerts: { ignored: [] },
  update: { hasJustUpdated: false },
  language: { appLanguage: 'en-US', systemLanguage: 'en-US' },
  analytics: { optedIn: false },
};

function renderAlerts(config: object = {}): void {
  // Before the first drawing, which then finds the settings in place. The spread is shallow: a
  // section given in `config` replaces the whole one of `CONFIG`.
  store.dispatch(configInitialized({ ...CONFIG, ...config } as unknown as Config));
  renderWithRobot(
    <LocalizationProvider>
      <ToasterOven>
        <Alerts>{null}</Alerts>
      </ToasterOven>
    </LocalizationProvider>,
    { store },
  );
}

const updateFound = { available: true, info: { version: '9.9.9', releaseNotes: 'Faster.' } };

test('the first start after an update says so once', () => {
  renderAlerts({ update: { hasJustUpdated: true } });
  expect(toasts()).toEqual(['The Quillmark App was updated.']);
  // Saying it once rests on this action, which asks for the flag to be switched back.
  expect(sent.at(-1)).toMatchObject({
    type: 'config:TOGGLE_VALUE',
    payload: { path: 'update.hasJustUpdated' },
  });
});

test('an update is offered unless the user wants no such notices', () => {
  renderAlerts({ alerts: { ignored: ['appUpdateAvailable'] } });
  receive({ type: 'shell:CHECK_UPDATE_RESULT', payload: updateFound });
  expect(toasts()).toEqual([]);
  receive(configValueUpdated('alerts.ignored', []));
  expect(toasts()).toEqual(['A Quillmark App update is available.View update']);
  receive(configValueUpdated('alerts.ignored', ['appUpdateAvailable']));
  expect(toasts()).toEqual([]);
});

test('a chosen update restarts the application once it is there, also when its dialog has gone', async () => {
  renderAlerts();
  receive({ type: 'shell:CHECK_UPDATE_RESULT', payload: updateFound });
  fireEvent.click(screen.getByText('View update'));
  // The release notes don't appear at once. Vitest's own `waitFor` moves the fake clock on with
  // each check, so that it can't get stuck on it.
  await vi.waitFor(() => expect(screen.getByText('Faster.')).toBeTruthy());
  expect(toasts()).toEqual([]);
  fireEvent.click(screen.getByText('Update and restart'));
  expect(sentTypes()).toContain('shell:DOWNLOAD_UPDATE');

  receive({ type: 'shell:DOWNLOAD_PERCENTAGE', payload: { percent: 40 } });
  expect(screen.getByRole('progressbar').ariaValueNow).toBe('40');
  receive({ type: 'shell:DOWNLOAD_UPDATE_RESULT', payload: {} });
  pass(2000);
  // A failed check between download and restart must not call the restart off, nor may closing the
  // dialog. Nothing is applied at 2000 ms, and by 2000 + 3000 it has happened exactly once.
  receive({ type: 'shell:CHECK_UPDATE_RESULT', payload: { error: { message: 'Offline' } } });
  fireEvent.click(screen.getByLabelText('close'));
  expect(screen.queryByRole('dialog')).toBeNull();
  expect(sentTypes()).not.toContain('shell:APPLY_UPDATE');
  pass(3000);
  expect(sentTypes().filter(type => type === 'shell:APPLY_UPDATE')).toHaveLength(1);
});

test('after a failed download the update can be chosen again', () => {
  renderAlerts();
  receive({ type: 'shell:CHECK_UPDATE_RESULT', payload: updateFound });
  fireEvent.click(screen.getByText('View update'));
  fireEvent.click(screen.getByText('Update and restart'));
  receive({ type: 'shell:DOWNLOAD_UPDATE_RESULT', payload: { error: { message: 'Disk full' } } });
  expect(screen.getByRole('dialog').textContent).toContain('Disk full');
  fireEvent.click(screen.getByLabelText('close'));
  // Closing the dialog after the failure starts a new check and clears the error, while the update
  // found earlier stays available.
  expect(sentTypes().at(-1)).toBe('shell:CHECK_UPDATE');
  expect(store.getState().shell.update).toMatchObject({ available: true, error: null });
});
