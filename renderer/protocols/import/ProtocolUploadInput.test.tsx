/*
 * Drops files on the rendered input and watches three exits: the messages sent to the shell, the
 * toasts, and the callback.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { ToasterContext } from '#core/frame/toaster-context.ts';
import { renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { ProtocolUploadInput } from './ProtocolUploadInput.tsx';

afterEach(() => vi.unstubAllGlobals());

test('of several dropped files the protocols are added, and the others are named as no protocols', async () => {
  // The shell's bridge is stubbed, so each file gets a path made from its name.
  const getFilePathFrom = async (file: unknown) => `/home/ada/${(file as File).name}`;
  const send = vi.fn();
  vi.stubGlobal('APP_SHELL_REMOTE', { getFilePathFrom, ipc: { send } });
  const makeToast = vi.fn(() => 'toast');
  const onUpload = vi.fn();
  renderWithRobot(
    <ToasterContext value={{ makeToast, eatToast: () => {}, makeSnackbar: () => {} }}>
      <ProtocolUploadInput onUpload={onUpload} />
    </ToasterContext>,
  );

  // The extension is matched with its case, so Protocol.PY is the one turned down.
  const files = ['a.py', 'Protocol.PY', 'b.json'].map(name => new File(['x'], name));
  fireEvent.drop(screen.getByTestId('file_drop_zone'), { dataTransfer: { files } });
  // Files are handled asynchronously. The third callback shows that all are through, the rejected
  // one included, so the checks below cannot run too early.
  await waitFor(() => expect(onUpload).toHaveBeenCalledTimes(3));
  expect(send.mock.calls.map(([, action]) => action)).toMatchObject([
    { payload: { protocolFilePath: '/home/ada/a.py' } },
    { payload: { protocolFilePath: '/home/ada/b.json' } },
  ]);
  expect(makeToast).toHaveBeenCalledExactlyOnceWith(
    expect.stringContaining('Incompatible file type'),
    'error',
    expect.anything(),
  );
});
