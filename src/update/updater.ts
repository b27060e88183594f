import { writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { app } from 'electron';
import type { AppUpdater } from 'electron-updater';
import { createLogger } from '../log/logger.ts';

const log = createLogger('update');

let updater: Promise<AppUpdater> | null = null;

/** What checks the maker's feed, downloads a release and installs it. Loaded when it is first needed. */
export function loadUpdater(): Promise<AppUpdater> {
  updater ??= createUpdater();
  return updater;
}

async function createUpdater(): Promise<AppUpdater> {
  const { default: library } = await import('electron-updater');
  // Without a package there is no AppImage to replace, and only the other kinds download nevertheless.
  const isLinuxWithoutPackage = !app.isPackaged && process.platform === 'linux';
  const created = isLinuxWithoutPackage ? new library.DebUpdater() : library.autoUpdater;
  created.logger = log;
  created.autoDownload = false;
  if (!app.isPackaged) await setUpForSources(created);
  return created;
}

/** An application that runs from its sources checks and downloads like any other, but has nothing to install into. */
async function setUpForSources(unpackaged: AppUpdater): Promise<void> {
  unpackaged.forceDevUpdateConfig = true;
  unpackaged.autoInstallOnAppQuit = false;
  const server = process.env.QUILLMARK_RELEASE_SERVER;
  if (!server) return;
  const feed = { provider: 'generic', url: `${server}/app`, updaterCacheDirName: `${app.getName()}-trial` };
  const path = join(app.getPath('userData'), 'dev-app-update.yml');
  // JSON is YAML as well.
  await writeFile(path, JSON.stringify(feed));
  unpackaged.updateConfigPath = path;
}
