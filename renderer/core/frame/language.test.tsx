import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Action } from '#contract/action.ts';
import { configInitialized, configValueUpdated, UPDATE_VALUE } from '#contract/actions/config.ts';
import { systemLanguage } from '#contract/actions/shell.ts';
import type { Config, ConfigPath } from '#contract/config.ts';
import { renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { createWindowStore } from '../store/create-window-store.ts';
import type { WindowStore } from '../store/state.ts';
import { LocalizationProvider } from './LocalizationProvider.tsx';
import { SystemLanguagePreferenceModal } from './SystemLanguagePreferenceModal.tsx';

let store: WindowStore;
let stored: Config['language'];

const shownLanguage = () => document.documentElement.lang;
const click = (name: string) => fireEvent.click(screen.getByRole('button', { name }));

/** The main process stores what the window asks for, and confirms it. */
function answer(_channel: string, action: Action): void {
  if (action.type !== UPDATE_VALUE) return;
  const { path, value } = action.payload as { path: ConfigPath; value: never };
  // The path `language.appLanguage` becomes the key `appLanguage`.
  stored[path.replace('language.', '') as keyof typeof stored] = value;
  store.dispatch(configValueUpdated(path, value));
}

function start(language: Config['language'], computer: string): void {
  // A copy, so that the writes of `answer` don't reach into the config object that is dispatched
  // next.
  stored = { ...language };
  store.dispatch(configInitialized({ language, analytics: {}, update: {} } as unknown as Config));
  renderWithRobot(
    <LocalizationProvider>
      <SystemLanguagePreferenceModal />
    </LocalizationProvider>,
    { store },
  );
  // Comes after the render, so the mounted dialog meets the computer's language as a change; `act`
  // applies the resulting updates before the test goes on.
  act(() => void store.dispatch(systemLanguage([computer, 'en'])));
}

beforeEach(() => {
  vi.stubGlobal('APP_SHELL_REMOTE', { ipc: { send: answer } });
  store = createWindowStore();
});
afterEach(() => vi.unstubAllGlobals());

test("the first start suggests the computer's language, and shows each choice at once", async () => {
  start({ appLanguage: null, systemLanguage: null }, 'zh-TW');
  // `zh-TW` has no exact match, so its base `zh` leads to `zh-CN`.
  await waitFor(() => expect(shownLanguage()).toBe('zh-CN'));
  fireEvent.click(screen.getByRole('combobox'));
  fireEvent.click(screen.getByRole('option', { name: 'English (US)' }));
  expect(shownLanguage()).toBe('en-US');
  click('Continue');
  // The computer's language is saved as it was reported, `zh-TW`, and not as the `zh-CN` that was
  // suggested for it.
  expect(stored).toEqual({ appLanguage: 'en-US', systemLanguage: 'zh-TW' });
  expect(screen.queryByRole('dialog')).toBeNull();
});

test("the first start shows no other language before the computer's own", async () => {
  store.dispatch(systemLanguage(['zh-CN']));
  start({ appLanguage: null, systemLanguage: null }, 'zh-CN');
  // Looks right after the render, without waiting: the dialog must not appear in another language
  // first. The next line then waits for the Chinese one.
  expect(screen.queryByRole('dialog')).toBeNull();
  expect(await screen.findByRole('dialog', { name: '语言偏好' })).toBeTruthy();
});

// Both answers save the computer's new language, so the same change isn't asked about again; they
// differ only in `appLanguage`.
test.each([
  ["Don't change", { appLanguage: 'en-US', systemLanguage: 'zh-CN' }],
  ['Use system language', { appLanguage: 'zh-CN', systemLanguage: 'zh-CN' }],
])('the computer has changed its language: "%s"', async (button, expected) => {
  start({ appLanguage: 'en-US', systemLanguage: 'en-US' }, 'zh-CN');
  expect(shownLanguage()).toBe('en-US');
  click(button);
  expect(stored).toEqual(expected);
  await waitFor(() => expect(shownLanguage()).toBe(expected.appLanguage));
  expect(screen.queryByRole('dialog')).toBeNull();
});

test.each([
  ['no such language is there', 'fr-FR'],
  ['it makes no sense', '?'],
])('a change of the computer is passed over when %s', (_, computer) => {
  // `new Intl.Locale('?')` throws, and `findLanguage` logs that as an error; the mock keeps
  // console errors out of the test's output.
  vi.spyOn(console, 'error').mockReturnValue();
  start({ appLanguage: 'en-US', systemLanguage: 'en-US' }, computer);
  expect(screen.queryByRole('dialog')).toBeNull();
});
