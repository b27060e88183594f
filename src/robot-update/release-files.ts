import { mkdtemp, readdir, readFile, rename, rm } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import type { RobotUpdateAreaAction } from '#contract/actions/robot-update.ts';
import type { RobotUpdateTarget } from '#contract/updates.ts';
import { agentForOutside } from '../http/outside-agent.ts';
import { type DownloadProgress, fetchToFile } from '../http/requests.ts';
import { createLogger } from '../log/logger.ts';
import { CURRENT_VERSION } from '../update/current-version.ts';
import type { ReleaseSetUrls } from './release-manifest.ts';
import { readUpdateFileInfo } from './update-file.ts';

export type RobotUpdateDispatch = (action: RobotUpdateAreaAction) => void;

/** The files of one release on this computer. */
export interface ReleaseSetFilepaths {
  system: string;
  releaseNotes: string;
}

/** A connection that is lost while the computer sleeps never ends by itself. */
const LONGEST_SILENCE_MS = 60_000;

const log = createLogger('robotUpdate/release-files');

/** Downloads what the folder lacks. A file stands under its name only once it is whole. */
export async function getReleaseFiles(
  { system, releaseNotes }: ReleaseSetUrls,
  directory: string,
  dispatch: RobotUpdateDispatch,
  target: RobotUpdateTarget,
  onProgress: (progress: DownloadProgress) => void,
): Promise<ReleaseSetFilepaths> {
  const present = await listFiles(directory);
  const paths = { system: outPath(directory, system), releaseNotes: outPath(directory, releaseNotes) };
  if (Object.values(paths).every(path => present.includes(basename(path)))) return paths;

  const stop = new AbortController();
  const silence = setTimeout(() => stop.abort(), LONGEST_SILENCE_MS);
  const download = (isReleaseNotes: boolean, url: string, report?: typeof onProgress) =>
    downloadAndNotify(isReleaseNotes, url, directory, dispatch, target, stop.signal, progress => {
      silence.refresh();
      report?.(progress);
    });
  const downloads = [download(true, releaseNotes), download(false, system, onProgress)];
  try {
    await Promise.all(downloads);
    return paths;
  } catch (error) {
    const failure = stop.signal.aborted ? new Error('The release server has stopped sending.') : error;
    stop.abort();
    await Promise.allSettled(downloads);
    throw failure;
  } finally {
    clearTimeout(silence);
  }
}

export async function downloadAndNotify(
  isReleaseNotesDownload: boolean,
  url: string,
  directory: string,
  dispatch: RobotUpdateDispatch,
  target: RobotUpdateTarget,
  signal: AbortSignal,
  onProgress?: (progress: DownloadProgress) => void,
): Promise<string> {
  // On the same drive as the target, so that the file arrives there in one step.
  const tempDir = await mkdtemp(join(dirname(directory), 'download-'));
  const contents = isReleaseNotesDownload ? 'release notes' : 'system files';
  log.debug(`directory created for ${contents}`, { tempDir });
  try {
    const path = outPath(directory, url);
    const temporaryPath = outPath(tempDir, url);
    await fetchToFile(url, temporaryPath, { onProgress, requestInit: { agent: agentForOutside, signal } });
    // Anything may answer in place of the release server, such as the log-in page of a hotel.
    if (!isReleaseNotesDownload) await readUpdateFileInfo(temporaryPath);
    await rename(temporaryPath, path);
    if (isReleaseNotesDownload) {
      const releaseNotes = await readFile(path, 'utf8');
      dispatch({
        type: 'robotUpdate:UPDATE_INFO',
        payload: { releaseNotes, target, version: CURRENT_VERSION },
      });
    }
    return path;
  } finally {
    await rm(tempDir, { recursive: true, force: true }).catch(() => undefined);
  }
}

/** Removes the releases for other versions of the application, and what broken downloads have left. */
export async function cleanupReleaseFiles(downloadsDir: string, currentRelease: string): Promise<void> {
  const entries = await readdir(downloadsDir, { withFileTypes: true });
  const outdated = entries.filter(entry => entry.isDirectory() && entry.name !== currentRelease);
  await Promise.all(outdated.map(({ name }) => rm(join(downloadsDir, name), { recursive: true })));
}

async function listFiles(directory: string): Promise<string[]> {
  try {
    const files = await readdir(directory);
    log.debug('Files in robot update download directory', { files });
    return files;
  } catch (error) {
    log.warn('Error retrieving files from filesystem', { error });
    return [];
  }
}

function outPath(directory: string, url: string): string {
  return join(directory, basename(new URL(url).pathname));
}
