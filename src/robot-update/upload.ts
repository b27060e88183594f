import { ipcMain, type WebContents } from 'electron';
import { MESSAGES, REQUESTS } from '#contract/channels.ts';
import type { RobotUpdateUploadPayload } from '#contract/updates.ts';
import { createLogger } from '../log/logger.ts';
import type { RobotUpdateDispatch } from './release-files.ts';
import { uploadSystemFile } from './transfers.ts';

export const ROBOT_UPDATE_UPLOAD_CHANNEL = REQUESTS.uploadRobotUpdate;

const log = createLogger('robot-update/upload');

/** Sends system files to robots for any window. May be called again when the main window is made anew. */
export function registerRobotUpdateUpload(): void {
  ipcMain.removeHandler(ROBOT_UPDATE_UPLOAD_CHANNEL);
  ipcMain.handle(ROBOT_UPDATE_UPLOAD_CHANNEL, (event, payload: RobotUpdateUploadPayload) =>
    upload(payload, createDispatchForSender(event.sender)),
  );
}

async function upload(
  { path, systemFile, userNotes, token, secure, ...robot }: RobotUpdateUploadPayload,
  dispatch: RobotUpdateDispatch,
): Promise<{ ok: true }> {
  if (!systemFile) throw new Error('Robot update file missing');
  log.info('Uploading robot update file via IPC invoke', { robot: robot.name, path });
  const reportProgress = (fraction: number) =>
    dispatch({ type: 'robotUpdate:FILE_UPLOAD_PROGRESS', payload: fraction });
  try {
    await uploadSystemFile(robot, path, systemFile, reportProgress, { userNotes, token, secure });
  } catch (error) {
    log.warn('Error uploading update to robot', { path, systemFile, error });
    const message = error instanceof Error && error.message ? error.message : 'Unknown upload error';
    throw new Error(`Error uploading update to robot: ${message}`);
  }
  dispatch({ type: 'robotUpdate:FILE_UPLOAD_DONE', payload: robot.name });
  return { ok: true };
}

/** The window may close while its upload goes on. */
export function createDispatchForSender(sender: WebContents): RobotUpdateDispatch {
  return action => {
    if (sender.isDestroyed()) return;
    log.silly('Sending action via IPC from upload handler', { action });
    sender.send(MESSAGES.dispatch, action);
  };
}
