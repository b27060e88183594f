import { mkdtemp, rm, stat, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type BrowserWindow, dialog, ipcMain } from 'electron';
import { REQUESTS } from '#contract/channels.ts';
import {
  EMPTY_DOWNLOAD_MESSAGE,
  FILE_SAVE_CANCELED_MESSAGE,
  type SaveFileFromBufferPayload,
  type SaveFilePayload,
  type SaveLogsPathEntry,
  type SaveLogsPayload,
  type SaveLogsResult,
} from '#contract/downloads.ts';
import { getFullConfig } from '../config/store.ts';
import { type FetchToFileOptions, fetchToFile, type RequestInit, type Response } from '../http/requests.ts';
import { createLogger } from '../log/logger.ts';
import { buildRobotHttpUrl } from '../robot-update/url.ts';
import { getAgentForHost } from '../usb/agent.ts';
import { saveUnderUniqueName } from './file-names.ts';
import { writeZipFile } from './zip.ts';

const log = createLogger('fs/ipc');

/** Robots that lose their power in the middle of an answer never end it. */
const LONGEST_SILENCE_MS = 60_000;
/** They may have much to pack before they answer. One that hangs never does. */
const LONGEST_PREPARATION_MS = 600_000;

/** Saves files for the windows, which can't write any. Every save dialog belongs to the main window. */
export function registerDownloadHandlers(mainWindow: BrowserWindow): void {
  ipcMain.handle(REQUESTS.saveLogs, (_event, payload: SaveLogsPayload) => saveLogs(mainWindow, payload));
  ipcMain.handle(REQUESTS.saveFileFromUrl, (_event, payload: SaveFilePayload) =>
    saveFileFromUrl(mainWindow, payload),
  );
  ipcMain.handle(REQUESTS.saveFileFromBuffer, (_event, payload: SaveFileFromBufferPayload) =>
    saveFileFromBuffer(mainWindow, payload),
  );
}

/** One archive of several files of a robot. Files that can't be had are left out. */
async function saveLogs(mainWindow: BrowserWindow, payload: SaveLogsPayload): Promise<SaveLogsResult> {
  const entries = payload.paths.map(normalizeSaveLogsPath);
  const directory = await resolveSaveDirectory(mainWindow, payload.destination);
  log.debug('saveLogs: dialog done', { directory });
  log.debug('saveLogs: fetching', { paths: entries.map(({ path }) => path) });

  // On the disk, as a robot may have kept more than fits into the memory.
  const folder = await mkdtemp(join(tmpdir(), 'robot-files-'));
  try {
    const outcomes = await Promise.allSettled(
      entries.map(async ({ path, name }, index) => {
        const file = await whileRobotSends(payload.hostname, watch =>
          fetchToFile(robotUrl(payload, path), join(folder, `${index}`), {
            ...watch,
            onResponse(response) {
              refuseEmptyDownload(response);
              watch.onResponse();
            },
          }),
        );
        return { path, name, file, isEmpty: (await stat(file)).size === 0 };
      }),
    );
    const files = outcomes.flatMap(outcome => (outcome.status === 'fulfilled' ? [outcome.value] : []));
    if (entries.length > 0 && files.length === 0) {
      const reasons = outcomes.flatMap(outcome => (outcome.status === 'rejected' ? [outcome.reason] : []));
      throw (
        reasons.find(({ code }: NodeJS.ErrnoException) => code === 'ENOSPC') ??
        new Error('Failed to download any of the requested files.')
      );
    }
    log.debug('saveLogs: fetched', { count: files.length });

    await saveUnderUniqueName(directory, payload.name, async filePath => {
      log.debug('saveLogs: writing zip', { filePath });
      await writeZipFile(filePath, files);
      log.info('saveLogs: done', { filePath });
    });
    const pathsOf = (listed: typeof files) => listed.map(({ path }) => path);
    return {
      directory,
      succeededPaths: pathsOf(files),
      emptyPaths: pathsOf(files.filter(({ isEmpty }) => isEmpty)),
    };
  } finally {
    await rm(folder, { recursive: true, force: true }).catch(error =>
      log.warn('saveLogs: temporary files remain', { folder, error }),
    );
  }
}

async function saveFileFromUrl(mainWindow: BrowserWindow, payload: SaveFilePayload): Promise<string> {
  const directory = await resolveSaveDirectory(mainWindow, payload.destination);
  await saveUnderUniqueName(directory, payload.name, async filePath => {
    log.debug('saveFileFromUrl: writing file', { filePath });
    await whileRobotSends(payload.hostname, watch =>
      fetchToFilledFile(robotUrl(payload, payload.source), filePath, watch),
    );
    log.info('saveFileFromUrl: done', { filePath });
  });
  return directory;
}

async function saveFileFromBuffer(
  mainWindow: BrowserWindow,
  { buffer, name, destination }: SaveFileFromBufferPayload,
): Promise<string> {
  const directory = await resolveSaveDirectory(mainWindow, destination);
  await saveUnderUniqueName(directory, name, async filePath => {
    log.debug('saveFileFromBuffer: writing file', { filePath });
    try {
      await writeFile(filePath, new Uint8Array(buffer), { flag: 'wx', flush: true });
    } catch (error) {
      // What fitted on a full disk is of no use to anybody.
      if ((error as NodeJS.ErrnoException).code !== 'EEXIST') await rm(filePath, { force: true });
      throw error;
    }
    log.info('saveFileFromBuffer: done', { filePath });
  });
  return directory;
}

interface SilenceWatch {
  requestInit: RequestInit;
  onResponse: () => void;
  onProgress: () => void;
}

/** Ends a download from a robot that has nothing more to say. It goes by what the download tells the watch. */
export async function whileRobotSends<Result>(
  hostname: string,
  download: (watch: SilenceWatch) => Promise<Result>,
): Promise<Result> {
  const agent = getAgentForHost(hostname);
  const silence = new AbortController();
  let timer: NodeJS.Timeout | undefined;
  function wait(milliseconds: number): void {
    clearTimeout(timer);
    // An exchange on the USB cable can't be broken off, and a pulled cable ends it by itself.
    if (!agent) timer = setTimeout(() => silence.abort(), milliseconds);
  }
  const goOn = () => wait(LONGEST_SILENCE_MS);
  wait(LONGEST_PREPARATION_MS);
  try {
    return await download({
      requestInit: agent ? { agent } : { signal: silence.signal },
      onResponse: goOn,
      onProgress: goOn,
    });
  } catch (error) {
    throw silence.signal.aborted ? new Error('The robot has stopped sending.') : error;
  } finally {
    clearTimeout(timer);
  }
}

/** Saves an answer of a robot. One without anything in it is a failure, and leaves no file. */
export async function fetchToFilledFile(
  url: string,
  filePath: string,
  { onProgress, ...options }: FetchToFileOptions,
): Promise<void> {
  let isEmpty = true;
  await fetchToFile(url, filePath, {
    ...options,
    onProgress(progress) {
      isEmpty = false;
      onProgress?.(progress);
    },
  });
  if (!isEmpty) return;
  await rm(filePath);
  throw createEmptyDownloadError();
}

/** Without a name of its own a file is called by the last part of its path. */
export function normalizeSaveLogsPath(entry: string | SaveLogsPathEntry): Required<SaveLogsPathEntry> {
  const { path, name } = typeof entry === 'string' ? { path: entry, name: undefined } : entry;
  return { path, name: name ?? (path.split('?', 1)[0]!.split('/').at(-1) || 'download') };
}

export async function resolveSaveDirectory(mainWindow: BrowserWindow, destination?: string): Promise<string> {
  if (destination) return destination;
  const { logDirectory } = getFullConfig().audit;
  const { canceled, filePaths } = await dialog.showOpenDialog(mainWindow, {
    buttonLabel: 'Save',
    properties: ['openDirectory', 'createDirectory'],
    ...(logDirectory && { defaultPath: logDirectory }),
  });
  if (canceled || !filePaths[0]) throw createFileSaveCanceledError();
  return filePaths[0];
}

export function createFileSaveCanceledError(): Error {
  return Object.assign(new Error(FILE_SAVE_CANCELED_MESSAGE), { name: 'FileSaveCanceledError' });
}

export function createEmptyDownloadError(): Error {
  return Object.assign(new Error(EMPTY_DOWNLOAD_MESSAGE), { name: 'EmptyDownloadError' });
}

function refuseEmptyDownload(response: Response): void {
  if (response.status === 204) throw createEmptyDownloadError();
}

function robotUrl({ hostname, port }: SaveFilePayload | SaveLogsPayload, path: string): string {
  return buildRobotHttpUrl({ ip: hostname, port }, path);
}
