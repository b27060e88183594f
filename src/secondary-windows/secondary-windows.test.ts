import { BrowserWindow, ipcMain } from 'electron';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { BridgeAction } from '#contract/actions/all.ts';
import {
  closeStepDetailViewer,
  openCameraPhoto,
  openStepDetailViewer,
  updateStepDetailViewer,
} from '#contract/actions/shell.ts';
import { REQUESTS } from '#contract/channels.ts';
import type { StepDetailViewerData } from '#contract/windows.ts';
import type { ipcMain as TestIpcMain, BrowserWindow as TestWindow } from '../testing/electron.ts';
import { clearMainWindow, setMainWindow } from './main-window.ts';
import { registerCameraStream } from './register.ts';
import { closeSecondaryWindows } from './registry.ts';

const handle = registerCameraStream(() => undefined) as (action: BridgeAction) => void;
const ask = (channel: string) => (ipcMain as unknown as typeof TestIpcMain).request(channel, 'protocol');
const windows = () => BrowserWindow.getAllWindows() as unknown as TestWindow[];
const viewers = () => windows().slice(1);

const data = {
  protocolKey: 'protocol',
  slot: 'A1',
  command: 'first',
  robotState: 'at first',
  invariantContext: 'fixed',
  analysis: 'analysis',
  liquids: [],
} as unknown as StepDetailViewerData;

let mainWindow: TestWindow;

beforeEach(() => {
  const window = new BrowserWindow();
  mainWindow = window as unknown as TestWindow;
  setMainWindow(window);
});

afterEach(() => {
  clearMainWindow();
  closeSecondaryWindows();
  for (const window of windows()) window.close();
});

test('one window shows one thing', () => {
  const photo = { photoUrl: 'http://robot/a?b=1&c', robotName: 'robot', windowTitle: 'Photo' };
  handle(openCameraPhoto(photo));
  handle(openCameraPhoto({ ...photo, windowTitle: 'Another title' }));
  expect(viewers()).toHaveLength(1);
  handle(openCameraPhoto({ ...photo, photoUrl: 'http://robot/b' }));
  expect(viewers()).toHaveLength(2);
  viewers()[0]!.close();
  handle(openCameraPhoto(photo));
  expect(viewers()).toHaveLength(2);
});

test('the slot viewer asks for what it shows, and every window hears that it has changed', async () => {
  handle(updateStepDetailViewer({ protocolKey: 'protocol', slot: 'A1' }));
  expect(await ask(REQUESTS.getStepDetailData)).toBeUndefined();
  handle(openStepDetailViewer(data));
  expect(await ask(REQUESTS.getStepDetailData)).toEqual(data);

  const next = { ...data, slot: 'B1', robotState: 'later', invariantContext: 'changed' };
  handle(openStepDetailViewer(next));
  expect(viewers()).toHaveLength(1);
  expect(await ask(REQUESTS.getStepDetailData)).toEqual(next);
  for (const window of windows()) expect(window.sent).toEqual([['step-detail-data-updated', 'protocol']]);
  const { invariantContext: _kept, ...step } = { ...next, slot: 'C1' };
  handle(updateStepDetailViewer(step));
  expect(await ask(REQUESTS.getStepDetailData)).toEqual({ ...next, slot: 'C1' });

  viewers()[0]!.close();
  expect(await ask(REQUESTS.getStepDetailData)).toBeUndefined();
  const closed = { type: 'shell:STEP_DETAIL_VIEWER_CLOSED', payload: { protocolKey: 'protocol' } };
  expect(mainWindow.sent.at(-1)).toEqual(['dispatch', closed]);
});

test('a viewer that is opened again while the old one is closing keeps its data', async () => {
  handle(openStepDetailViewer(data));
  const old = viewers()[0]!;
  const close = old.close.bind(old);
  vi.spyOn(old, 'close').mockReturnValue(undefined);
  handle(closeStepDetailViewer('protocol'));
  expect(await ask(REQUESTS.isStepDetailViewerOpen)).toBe(false);
  expect(await ask(REQUESTS.getStepDetailData)).toEqual(data);

  handle(openStepDetailViewer({ ...data, slot: 'C3' }));
  close();
  expect(await ask(REQUESTS.isStepDetailViewerOpen)).toBe(true);
  expect(await ask(REQUESTS.getStepDetailData)).toMatchObject({ slot: 'C3' });
  expect(mainWindow.sent).toEqual([]);
});
