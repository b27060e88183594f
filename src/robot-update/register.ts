/*
 * Looks for robot software, downloads it and reads out its version, and starts the premigration of
 * a robot. A check ends by asking for a download if the settings allow it; the window returns that
 * action, and only then does the download start. Finished downloads are remembered in updateSet,
 * from which a later request for the system file is served. Two flags, shared by the handlers
 * below, keep checks and downloads from running twice at once.
 */
import { rm } from 'node:fs/promises';
import type { Dispatch } from '#contract/action.ts';
import type { ActionHandler } from '#contract/actions/all.ts';
import { type RobotUpdateAreaAction, robotUpdateDownload } from '#contract/actions/robot-update.ts';
import type { RobotUpdateTarget } from '#contract/updates.ts';
import { getConfig } from '../config/store.ts';
import { createLogger } from '../log/logger.ts';
import type { ReleaseSetFilepaths, RobotUpdateDispatch } from './release-files.ts';
import { checkForRobotUpdate, downloadRobotUpdate } from './releases.ts';
import { startPremigration } from './transfers.ts';
import { readUpdateFileInfo } from './update-file.ts';
import { registerRobotUpdateUpload } from './upload.ts';

const log = createLogger('robot-update/index');

/** Keeps the robot software that belongs to this application at hand, and brings it to the robots. */
export function registerRobotUpdate(dispatchAny: Dispatch): ActionHandler {
  const dispatch: RobotUpdateDispatch = dispatchAny;
  /** What is known to be on this computer. */
  const updateSet: Record<RobotUpdateTarget, ReleaseSetFilepaths | null> = { qm2: null, zevo: null };
  let isChecking = false;
  let isDownloading = false;

  async function check(): Promise<void> {
    // A check that comes too early is dropped, not put off.
    if (isChecking || isDownloading) return;
    isChecking = true;
    await checkForRobotUpdate(dispatch);
    isChecking = false;
    // The window shows that the download has begun, and sends the action back to begin it.
    if (getConfig('update').automaticallyDownloadUpdates) dispatch(robotUpdateDownload());
  }

  async function download(): Promise<void> {
    // The second caller returns at once; the download under way reports for both.
    if (isDownloading) return;
    isDownloading = true;
    // Both handlers return an action instead of dispatching it, so that success and failure alike
    // pass through the reset of the flag first.
    const outcome = await downloadRobotUpdate(dispatch).then(
      (files): RobotUpdateAreaAction => {
        // Set before DOWNLOAD_DONE goes out, so a request for the system file sent in reply finds
        // it.
        updateSet.zevo = files;
        return { type: 'robotUpdate:DOWNLOAD_DONE', payload: 'zevo' };
      },
      (error: Error): RobotUpdateAreaAction => ({
        type: 'robotUpdate:DOWNLOAD_ERROR',
        payload: { error: error.message, target: 'zevo' },
      }),
    );
    // Before the window hears of it: it may ask for the next download at once.
    isDownloading = false;
    dispatch(outcome);
  }

  async function readSystemFile(target: RobotUpdateTarget): Promise<void> {
    const systemFile = updateSet[target]?.system;
    if (systemFile) {
      try {
        // The await matters: without it a rejection would leave the function without passing
        // through the catch below.
        return await reportFile(systemFile, false);
      } catch {
        // It was trusted by its name, and is damaged or gone.
        updateSet[target] = null;
        // The download takes a file of the right name as present, so a damaged one left here would
        // be handed out again. If it can't be deleted, the download is tried all the same.
        await rm(systemFile, { force: true }).catch(() => undefined);
      }
    }
    dispatch({ type: 'robotUpdate:CHECKING_FOR_UPDATE', payload: target });
    await download();
  }

  // Rejects if the file can't be read as an update. For a downloaded file that means deletion and
  // a new download, while a file chosen by the user stays where it is and only the message is
  // sent.
  async function reportFile(systemFile: string, isManualFile: boolean): Promise<void> {
    const { versionInfo } = await readUpdateFileInfo(systemFile);
    const version = versionInfo.quillmark_api_version;
    dispatch({ type: 'robotUpdate:FILE_INFO', payload: { systemFile, version, isManualFile } });
  }

  async function premigrate(robot: { name: string; ip: string; port: number }): Promise<void> {
    log.info('Starting robot premigration', { robot });
    try {
      await startPremigration(robot);
      dispatch({ type: 'robotUpdate:PREMIGRATION_DONE', payload: robot.name });
    } catch (error) {
      const { message } = error as Error;
      dispatch({ type: 'robotUpdate:PREMIGRATION_ERROR', payload: { message } });
    }
  }

  registerRobotUpdateUpload();
  return action => {
    switch (action.type) {
      case 'shell:UI_INITIALIZED':
      case 'shell:CHECK_UPDATE':
        return check();
      case 'robotUpdate:DOWNLOAD_UPDATE':
        return download();
      case 'robotUpdate:READ_SYSTEM_FILE':
        return readSystemFile(action.payload.target);
      case 'robotUpdate:READ_USER_FILE':
        return reportFile(action.payload.systemFile, true).catch(({ message }: Error) =>
          dispatch({ type: 'robotUpdate:UNEXPECTED_ERROR', payload: { message } }),
        );
      case 'robotUpdate:START_PREMIGRATION':
        return premigrate(action.payload);
    }
  };
}
