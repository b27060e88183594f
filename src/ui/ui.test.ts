/*
 * Checks which addresses are handed to the operating system, and when a page with unsaved work may
 * go. The address tests share one spy on openExternal; the last test plays the runtime by emitting
 * the window's event itself.
 */
import { app, BrowserWindow, dialog, shell } from 'electron';
import { expect, test, vi } from 'vitest';
import { openQM2AppExternal } from '../qm2-app.ts';
import { QM2_APP_DOWNLOAD_PAGE } from '../web-addresses.ts';
import { openExternalAddress } from './external-address.ts';
import { createUi } from './main-window.ts';

const open = vi.spyOn(shell, 'openExternal');
/**
 * Taking the calls out empties the record, so each check sees only the addresses opened since the
 * one before.
 */
const opened = () => open.mock.calls.splice(0).map(([address]) => address);

test('only addresses for a browser or a mail program leave the application', () => {
  const safe = ['https://quillmark.example/a?b#c', 'http://10.0.0.5/', 'mailto:support@quillmark.example'];
  const unsafe = ['file:///bin/sh', 'javascript:alert(1)', 'smb://host/share', 'ms-settings:', 'nothing', ''];
  for (const address of [...safe, ...unsafe]) openExternalAddress(address);
  expect(opened()).toEqual(safe);
});

test('the other application opens with a protocol, or its download page without it', async () => {
  await openQM2AppExternal({ filePath: '/a' });
  expect(opened()).toEqual([QM2_APP_DOWNLOAD_PAGE]);

  vi.spyOn(app, 'getApplicationNameForProtocol').mockReturnValue('Quillmark VA-2');
  const address = 'com-quillmark-qm2-app://open';
  await openQM2AppExternal();
  await openQM2AppExternal({ filePath: null });
  await openQM2AppExternal({ filePath: '' });
  // Encoded as a form field: a slash becomes %2F, the space a plus, and µ its two UTF-8 bytes,
  // %C2%B5.
  await openQM2AppExternal({ filePath: '/my protocols/µ.py' });
  expect(opened()).toEqual([
    address,
    address,
    `${address}?filePath=`,
    `${address}?filePath=%2Fmy+protocols%2F%C2%B5.py`,
  ]);
});

test('a page with unsaved work goes only when the user says so', () => {
  createUi();
  // Windows are listed in the order they were created, so this is the right one only while no
  // earlier test leaves one open.
  const { webContents } = BrowserWindow.getAllWindows()[0]!;
  const ask = vi.spyOn(dialog, 'showMessageBoxSync');
  const leaves = (answer: number) => {
    ask.mockReturnValueOnce(answer);
    const preventDefault = vi.fn();
    // Calling preventDefault here overrides the page's objection, so a call means that the page
    // goes.
    webContents.emit('will-prevent-unload', { preventDefault });
    return preventDefault.mock.calls.length > 0;
  };
  expect([leaves(0), leaves(1)]).toEqual([true, false]);
});
