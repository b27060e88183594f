import { mkdir, readFile, rename, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { app } from 'electron';
import type { RobotUpdateTarget } from '#contract/updates.ts';
import { PROJECT } from '../build-settings.ts';
import { agentForOutside } from '../http/outside-agent.ts';
import { fetch, type Response } from '../http/requests.ts';
import { createLogger } from '../log/logger.ts';
import { CURRENT_VERSION } from '../update/current-version.ts';
import { INTERNAL_RELEASE_MANIFEST_URLS, RELEASE_MANIFEST_URLS } from '../web-addresses.ts';
import { cacheDirForMachine } from './cache-folders.ts';

/** Where the files of one release are. */
export interface ReleaseSetUrls {
  fullImage: string;
  system: string;
  version: string;
  releaseNotes: string;
}

export interface ReleaseManifest {
  /** Version of this application → the release that belongs to it. */
  productionV2: Partial<Record<string, ReleaseSetUrls>>;
}

export type UpdateManifestUrls = Record<RobotUpdateTarget, string>;

const LONGEST_WAIT_MS = 60_000;

const log = createLogger('robot-update/index');

/** An application that runs from its sources may bring its own release server. */
export function getUpdateManifestUrls(): UpdateManifestUrls {
  const ownServer = app.isPackaged ? undefined : process.env.QUILLMARK_RELEASE_SERVER;
  if (ownServer) {
    return {
      qm2: `${ownServer}/robots/qm2/releases.json`,
      zevo: `${ownServer}/robots/zevo/releases.json`,
    };
  }
  return PROJECT.includes('robot-stack') ? RELEASE_MANIFEST_URLS : INTERNAL_RELEASE_MANIFEST_URLS;
}

/** The release that belongs to this version of the application; null when there is none or nobody can tell. */
export async function getRobotSystemUpdateUrls(target: RobotUpdateTarget): Promise<ReleaseSetUrls | null> {
  try {
    const folder = await makeCacheFolder(target);
    const manifest = await downloadManifest(getUpdateManifestUrls()[target], join(folder, 'releases.json'));
    return getReleaseSet(manifest, CURRENT_VERSION);
  } catch (error) {
    log.warn('Error retrieving release manifest', { version: CURRENT_VERSION, error });
    return null;
  }
}

export async function getRobotSystemUpdateNotes(
  notesUrl: string,
  target: RobotUpdateTarget,
): Promise<string | null> {
  try {
    return await downloadNotes(notesUrl, join(await makeCacheFolder(target), 'release-notes.md'));
  } catch (error) {
    log.warn(`Error retrieving release notes: ${error}`);
    return null;
  }
}

export function getReleaseSet({ productionV2 }: ReleaseManifest, version: string): ReleaseSetUrls | null {
  return productionV2[version] || null;
}

export async function downloadManifest(manifestUrl: string, cacheFilePath: string): Promise<ReleaseManifest> {
  return JSON.parse(
    await downloadText(manifestUrl, cacheFilePath, async response => JSON.stringify(await response.json())),
  );
}

export function downloadNotes(notesUrl: string, cacheFilePath: string): Promise<string> {
  return downloadText(notesUrl, cacheFilePath, response => response.text());
}

/** The text at the address, or the one that was there last time. */
async function downloadText(
  url: string,
  cacheFilePath: string,
  read: (response: Response) => Promise<string>,
): Promise<string> {
  try {
    const init = { agent: agentForOutside, signal: AbortSignal.timeout(LONGEST_WAIT_MS) };
    const text = await read(await fetch(url, init));
    const temporaryPath = `${cacheFilePath}.tmp`;
    await writeFile(temporaryPath, text);
    await rename(temporaryPath, cacheFilePath);
    return text;
  } catch (error) {
    return readFile(cacheFilePath, 'utf8').catch(() => {
      throw error;
    });
  }
}

async function makeCacheFolder(target: RobotUpdateTarget): Promise<string> {
  const folder = cacheDirForMachine(target);
  await mkdir(folder, { recursive: true });
  return folder;
}
