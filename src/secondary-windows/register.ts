import type { Dispatch } from '#contract/action.ts';
import type { ActionHandler, BridgeAction } from '#contract/actions/all.ts';
import { stepDetailViewerClosed } from '#contract/actions/shell.ts';
import { openCameraPhoto, openCameraStream } from './camera.ts';
import { log } from './create-window.ts';
import { dispatchActionToMainWindow } from './main-window.ts';
import { deleteWindow, getWindow, type SecondaryWindowDetails, setWindow } from './registry.ts';
import {
  clearStepDetailViewerData,
  closeStepDetailViewer,
  openOrUpdateStepDetailViewer,
  updateStepDetailViewerData,
} from './step-detail-viewer.ts';

/** Opens the small windows beside the main one, for whichever window asks. */
export function registerCameraStream(_dispatch: Dispatch): ActionHandler {
  return action => {
    const details = detailsByActionType(action);
    if (details) openWindow(details);
  };
}

function detailsByActionType(action: BridgeAction): SecondaryWindowDetails | null {
  switch (action.type) {
    case 'shell:CAMERA_STREAM_OPEN':
      return openCameraStream(action.payload);
    case 'shell:CAMERA_PHOTO_OPEN':
      return openCameraPhoto(action.payload);
    case 'shell:STEP_DETAIL_VIEWER_OPEN':
      return openOrUpdateStepDetailViewer(action.payload);
    case 'shell:STEP_DETAIL_VIEWER_UPDATE':
      updateStepDetailViewerData(action.payload.protocolKey, action.payload);
      return null;
    case 'shell:STEP_DETAIL_VIEWER_CLOSE':
      closeStepDetailViewer(action.payload.protocolKey);
      return null;
    default:
      return null;
  }
}

/** Opens the window, or brings the one forward that shows the same. */
export function openWindow({ type, key, createUi }: SecondaryWindowDetails): void {
  const existing = getWindow(type, key);
  if (existing && !existing.isDestroyed()) {
    existing.focus();
    existing.show();
    return;
  }
  log.info(`Opening ${type} window: ${key}`);
  const window = createUi();
  setWindow(type, key, window);
  window.webContents.on('did-finish-load', () => log.debug(`Did finish load for ${type}`));
  window.once('closed', () => {
    log.debug(`${type} window closed`);
    // Another window may have taken this one's place while it was closing; what is stored is then that one's.
    const successor = getWindow(type, key);
    if (successor && successor !== window) return;
    deleteWindow(type, key);
    if (type !== 'step-detail-viewer') return;
    clearStepDetailViewerData(key);
    dispatchActionToMainWindow(stepDetailViewerClosed(key));
  });
}
