import { mkdir, readFile } from 'node:fs/promises';
import type { DownloadProgress } from '../http/requests.ts';
import { CURRENT_VERSION } from '../update/current-version.ts';
import { cacheDirForMachine, cacheDirForMachineFiles } from './cache-folders.ts';
import {
  cleanupReleaseFiles,
  getReleaseFiles,
  type ReleaseSetFilepaths,
  type RobotUpdateDispatch,
} from './release-files.ts';
import { getRobotSystemUpdateNotes, getRobotSystemUpdateUrls } from './release-manifest.ts';

/** The older robot is updated from files that the user picks. */
const target = 'zevo';

/** Tells which release belongs to this application. Resolves before the release notes are there. */
export async function checkForRobotUpdate(dispatch: RobotUpdateDispatch): Promise<void> {
  const urls = await getRobotSystemUpdateUrls(target);
  const version = urls && CURRENT_VERSION;
  if (!urls?.releaseNotes) {
    dispatch({ type: 'robotUpdate:UPDATE_VERSION', payload: { version, target } });
    return;
  }
  void getRobotSystemUpdateNotes(urls.releaseNotes, target).then(releaseNotes =>
    dispatch({
      type: 'robotUpdate:UPDATE_INFO',
      payload: { target, version, force: false, releaseNotes },
    }),
  );
}

/** Resolves with the release's files, downloaded now or before. */
export async function downloadRobotUpdate(dispatch: RobotUpdateDispatch): Promise<ReleaseSetFilepaths> {
  let percent = 0;
  function reportProgress({ downloaded, size }: DownloadProgress): void {
    const progress = size === null ? 0 : Math.round((downloaded / size) * 100);
    if (progress <= percent) return;
    percent = progress;
    dispatch({ type: 'robotUpdate:DOWNLOAD_PROGRESS', payload: { progress, target } });
  }

  try {
    const folder = cacheDirForMachineFiles(target);
    await mkdir(folder, { recursive: true });
    const urls = await getRobotSystemUpdateUrls(target);
    if (!urls) throw new Error('nothing to download');
    const files = await getReleaseFiles(urls, folder, dispatch, target, reportProgress);
    const releaseNotes = await readFile(files.releaseNotes, 'utf8');
    dispatch({
      type: 'robotUpdate:UPDATE_INFO',
      payload: { version: CURRENT_VERSION, releaseNotes, target },
    });
    return files;
  } finally {
    await cleanupReleaseFiles(cacheDirForMachine(target), CURRENT_VERSION).catch(() => undefined);
  }
}
