import { BrowserWindow, ipcMain } from 'electron';
import type { StepDetailViewerUpdate } from '#contract/actions/shell.ts';
import { MESSAGES, REQUESTS } from '#contract/channels.ts';
import type { StepDetailViewerData } from '#contract/windows.ts';
import { createSecondaryWindow } from './create-window.ts';
import { deleteWindow, getWindow, isSecondaryWindowOpen, type SecondaryWindowDetails } from './registry.ts';

const VIEWER_SIZE = { width: 500, height: 464, minWidth: 500, minHeight: 464 };

/**
 * What each open viewer shows, by protocol. It is large and changes with every step: windows only hear that it
 * has changed, and the one that shows it asks for it.
 */
const stepDetailDataStore = new Map<string, StepDetailViewerData>();

ipcMain.handle(REQUESTS.getStepDetailData, (_event, protocolKey: string) =>
  stepDetailDataStore.get(protocolKey),
);
ipcMain.handle(REQUESTS.isStepDetailViewerOpen, (_event, protocolKey: string) =>
  isSecondaryWindowOpen('step-detail-viewer', protocolKey),
);

export function openStepDetailViewer(data: StepDetailViewerData): SecondaryWindowDetails {
  return {
    type: 'step-detail-viewer',
    key: data.protocolKey,
    createUi: () => createStepDetailViewerUi(data),
  };
}

/** Brings the protocol's open viewer forward with new data; without one tells how to open it. */
export function openOrUpdateStepDetailViewer(data: StepDetailViewerData): SecondaryWindowDetails | null {
  const viewer = getWindow('step-detail-viewer', data.protocolKey);
  if (!viewer || viewer.isDestroyed()) return openStepDetailViewer(data);
  updateStepDetailViewerData(data.protocolKey, data);
  viewer.focus();
  viewer.show();
  return null;
}

/** Replaces all but the protocol, and tells every window. The fixed entities change only with a new analysis. */
export function updateStepDetailViewerData(protocolKey: string, newData: StepDetailViewerUpdate): void {
  const data = stepDetailDataStore.get(protocolKey);
  if (!data) return;
  const { slot, command, robotState, invariantContext = data.invariantContext, analysis, liquids } = newData;
  const changed = { protocolKey, slot, command, robotState, invariantContext, analysis, liquids };
  stepDetailDataStore.set(protocolKey, changed as StepDetailViewerData);
  for (const window of BrowserWindow.getAllWindows()) {
    if (!window.isDestroyed()) window.webContents.send(MESSAGES.stepDetailDataUpdated, protocolKey);
  }
}

export function clearStepDetailViewerData(protocolKey: string): void {
  stepDetailDataStore.delete(protocolKey);
}

/** From now on the viewer counts as closed; its data goes once the window has gone. */
export function closeStepDetailViewer(protocolKey: string): void {
  const viewer = getWindow('step-detail-viewer', protocolKey);
  deleteWindow('step-detail-viewer', protocolKey);
  if (viewer && !viewer.isDestroyed()) viewer.close();
}

function createStepDetailViewerUi(data: StepDetailViewerData): BrowserWindow {
  const { protocolKey, slot, command, robotState, invariantContext, analysis, liquids } = data;
  stepDetailDataStore.set(protocolKey, {
    protocolKey,
    slot,
    command,
    robotState,
    invariantContext,
    analysis,
    liquids,
  });
  return createSecondaryWindow({
    name: 'step detail viewer',
    subject: { protocolKey },
    title: 'Slot Spotlight',
    route: `/protocols/${encodeURIComponent(protocolKey)}/visualization`,
    options: VIEWER_SIZE,
  });
}
