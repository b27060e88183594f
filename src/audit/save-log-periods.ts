import { mkdir, rm } from 'node:fs/promises';
import { basename } from 'node:path';
import type { BrowserWindow } from 'electron';
import type { Dispatch } from '#contract/action.ts';
import {
  type AuditAreaAction,
  logPeriodDownloadCanceled,
  logPeriodDownloadFailed,
  logPeriodDownloadSucceeded,
} from '#contract/actions/audit.ts';
import {
  type DownloadAuditLogPayload,
  type DownloadAuditLogsPayload,
  getLogPeriodFileName,
  type LogPeriodSummary,
} from '#contract/audit.ts';
import { FILE_SAVE_CANCELED_MESSAGE } from '#contract/downloads.ts';
import { fetchToFilledFile, resolveSaveDirectory, whileRobotSends } from '../fs/downloads.ts';
import { pathExists, saveUnderUniqueName } from '../fs/file-names.ts';
import { zipDirectory } from '../fs/zip.ts';
import { createLogger } from '../log/logger.ts';
import { buildRobotHttpUrl } from '../robot-update/url.ts';

const log = createLogger('audit');

/** Saves one log period and tells the window how that went. */
export async function downloadAuditLog(
  payload: DownloadAuditLogPayload,
  mainWindow: BrowserWindow,
  dispatch: Dispatch,
): Promise<void> {
  const { logPeriodId, destination } = payload;
  try {
    const folder = await resolveSaveDirectory(mainWindow, destination);
    const { deletionKey } = await saveLogPeriod(payload, folder);
    dispatch(logPeriodDownloadSucceeded(logPeriodId, deletionKey));
  } catch (error) {
    dispatch(describeFailure(logPeriodId, error));
  }
}

/**
 * Saves several log periods in one archive, and a single one as it is. The window hears of each by itself, once
 * nothing more is written: it deletes what is saved, and the user may pull the drive.
 */
export async function downloadAuditLogs(
  payload: DownloadAuditLogsPayload,
  mainWindow: BrowserWindow,
  dispatch: Dispatch,
): Promise<void> {
  const { logPeriodSummaries: periods, hostname, port, robotName, destination } = payload;

  function describeRequest(period: LogPeriodSummary): DownloadAuditLogPayload {
    return { logPeriodId: period.id, fileName: getLogPeriodFileName(period), hostname, port };
  }

  async function saveInArchive(targetFolder: string, folder: string): Promise<void> {
    // Without missing parents: a drive that was pulled must not come back as a folder of the same name.
    await mkdir(folder);
    const outcomes = await Promise.allSettled(
      periods.map(period => saveLogPeriod(describeRequest(period), folder)),
    );
    const isAnySaved = outcomes.some(({ status }) => status === 'fulfilled');
    const archiveFailure = await packFolder(folder, isAnySaved ? targetFolder : null);
    for (const [index, outcome] of outcomes.entries()) {
      const { id } = periods[index]!;
      if (outcome.status === 'rejected') dispatch(describeFailure(id, outcome.reason));
      else if (archiveFailure !== null && !(await pathExists(outcome.value.path))) {
        dispatch(describeFailure(id, archiveFailure));
      } else dispatch(logPeriodDownloadSucceeded(id, outcome.value.deletionKey));
    }
  }

  try {
    const targetFolder = await resolveSaveDirectory(mainWindow, destination);
    if (periods.length === 1) {
      const request = { ...describeRequest(periods[0]!), destination: targetFolder };
      await downloadAuditLog(request, mainWindow, dispatch);
      return;
    }
    const name = `${robotName}-audit-logs-${new Date().toISOString()}`.replace(/[^A-Za-z0-9._-]/g, '_');
    await saveUnderUniqueName(targetFolder, name, folder => saveInArchive(targetFolder, folder));
  } catch (error) {
    for (const { id } of periods) dispatch(describeFailure(id, error));
  }
}

/** Puts an archive in the folder's place; without a target, nothing. Resolves with why that failed, else with null. */
async function packFolder(folder: string, targetFolder: string | null): Promise<unknown> {
  try {
    if (targetFolder !== null) {
      const archiveName = `${basename(folder)}.zip`;
      await saveUnderUniqueName(targetFolder, archiveName, path => zipDirectory(folder, path));
    }
  } catch (error) {
    // What was saved is still there, in the folder.
    log.error('Failed to zip audit log folder', { error, folder });
    return error;
  }
  await rm(folder, { recursive: true }).catch(error =>
    log.error('Failed to remove audit log folder', { error, folder }),
  );
  return null;
}

interface SavedLogPeriod {
  path: string;
  /** Lets the log period be deleted; null while it is still in progress. */
  deletionKey: string | null;
}

function saveLogPeriod(request: DownloadAuditLogPayload, folder: string): Promise<SavedLogPeriod> {
  return saveUnderUniqueName(folder, request.fileName, async path => ({
    path,
    deletionKey: await fetchLogPeriod(request, path),
  }));
}

async function fetchLogPeriod(
  { logPeriodId, hostname, port }: DownloadAuditLogPayload,
  path: string,
): Promise<string | null> {
  const url = buildRobotHttpUrl({ ip: hostname, port }, `/audit/external/logPeriods/${logPeriodId}/download`);
  let deletionKey: string | null = null;
  await whileRobotSends(hostname, watch =>
    fetchToFilledFile(url, path, {
      ...watch,
      onResponse({ headers }) {
        deletionKey = headers.get('quillmark-log-period-deletion-key');
        watch.onResponse();
      },
    }),
  );
  return deletionKey;
}

function describeFailure(logPeriodId: string, error: unknown): AuditAreaAction {
  const message = (error instanceof Error && error.message) || String(error);
  return message === FILE_SAVE_CANCELED_MESSAGE
    ? logPeriodDownloadCanceled(logPeriodId)
    : logPeriodDownloadFailed(logPeriodId, message);
}
