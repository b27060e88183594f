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
import { createEmptyDownloadError, resolveSaveDirectory } from '../fs/downloads.ts';
import { saveUnderUniqueName } from '../fs/file-names.ts';
import { zipDirectory } from '../fs/zip.ts';
import { fetchToFile } from '../http/requests.ts';
import { createLogger } from '../log/logger.ts';
import { buildRobotHttpUrl } from '../robot-update/url.ts';
import { getAgentForHost } from '../usb/agent.ts';

const log = createLogger('audit');

/** Robots that lose their power in the middle of an answer never end it. */
const LONGEST_SILENCE_MS = 60_000;

/** Saves one log period and tells the window how that went. Resolves with whether the file is there. */
export async function downloadAuditLog(
  payload: DownloadAuditLogPayload,
  mainWindow: BrowserWindow,
  dispatch: Dispatch,
): Promise<boolean> {
  const { logPeriodId, fileName, destination } = payload;
  try {
    const folder = await resolveSaveDirectory(mainWindow, destination);
    const deletionKey = await saveUnderUniqueName(folder, fileName, path => fetchLogPeriod(payload, path));
    dispatch(logPeriodDownloadSucceeded(logPeriodId, deletionKey));
    return true;
  } catch (error) {
    dispatch(describeFailure(logPeriodId, error));
    return false;
  }
}

/** Saves several log periods in one archive, and a single one as it is. The window hears of each by itself. */
export async function downloadAuditLogs(
  payload: DownloadAuditLogsPayload,
  mainWindow: BrowserWindow,
  dispatch: Dispatch,
): Promise<void> {
  const { logPeriodSummaries: periods, hostname, port, robotName, destination } = payload;

  function saveIn(folder: string, period: LogPeriodSummary): Promise<boolean> {
    const request = { logPeriodId: period.id, fileName: getLogPeriodFileName(period), hostname, port };
    return downloadAuditLog({ ...request, destination: folder }, mainWindow, dispatch);
  }

  async function saveInArchive(targetFolder: string, folder: string): Promise<void> {
    const outcomes = await Promise.all(periods.map(period => saveIn(folder, period)));
    try {
      if (outcomes.includes(true)) {
        const archiveName = `${basename(folder)}.zip`;
        await saveUnderUniqueName(targetFolder, archiveName, path => zipDirectory(folder, path));
      }
      await rm(folder, { recursive: true });
    } catch (error) {
      // The saved periods are still there, in the folder.
      log.error('Failed to zip audit log folder', { error, folder });
    }
  }

  try {
    const targetFolder = await resolveSaveDirectory(mainWindow, destination);
    if (periods.length === 1) {
      await saveIn(targetFolder, periods[0]!);
      return;
    }
    const name = `${robotName}-audit-logs-${new Date().toISOString()}`.replace(/[^A-Za-z0-9._-]/g, '_');
    await saveUnderUniqueName(targetFolder, name, async folder => {
      await mkdir(folder, { recursive: true });
      await saveInArchive(targetFolder, folder);
    });
  } catch (error) {
    for (const { id } of periods) dispatch(describeFailure(id, error));
  }
}

/** Resolves with the key that lets the log period be deleted; null while it is still in progress. */
async function fetchLogPeriod(
  { logPeriodId, hostname, port }: DownloadAuditLogPayload,
  path: string,
): Promise<string | null> {
  const url = buildRobotHttpUrl({ ip: hostname, port }, `/audit/external/logPeriods/${logPeriodId}/download`);
  const agent = getAgentForHost(hostname);
  const silence = new AbortController();
  let timer: NodeJS.Timeout | undefined;
  let deletionKey: string | null = null;
  let isEmpty = true;
  try {
    await fetchToFile(url, path, {
      // An exchange on the USB cable can't be broken off, and a pulled cable ends it by itself.
      requestInit: agent ? { agent } : { signal: silence.signal },
      onResponse({ headers }) {
        deletionKey = headers.get('quillmark-log-period-deletion-key');
        timer = setTimeout(() => silence.abort(), LONGEST_SILENCE_MS);
      },
      onProgress() {
        isEmpty = false;
        timer?.refresh();
      },
    });
  } catch (error) {
    throw silence.signal.aborted ? new Error('The robot has stopped sending.') : error;
  } finally {
    clearTimeout(timer);
  }
  if (!isEmpty) return deletionKey;
  await rm(path);
  throw createEmptyDownloadError();
}

function describeFailure(logPeriodId: string, error: unknown): AuditAreaAction {
  const message = (error instanceof Error && error.message) || String(error);
  return message === FILE_SAVE_CANCELED_MESSAGE
    ? logPeriodDownloadCanceled(logPeriodId)
    : logPeriodDownloadFailed(logPeriodId, message);
}
