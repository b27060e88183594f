import { cp, mkdir, readdir, readFile, rename, rm, stat, utimes } from 'node:fs/promises';
import { basename, dirname, extname, join } from 'node:path';
import type { RobotType } from '#definitions/constants.ts';
import { pathExists } from '../fs/file-names.ts';
import { createLogger } from '../log/logger.ts';
import { getMostRecentAnalysisPath, getUnixTimeFromAnalysisPath } from './analysis-files.ts';
import { readDirectoriesWithinDirectory, readFilesWithinDirectory } from './directories.ts';
import {
  NOT_QM2_PROTOCOLS_DIRECTORY_NAME,
  NOT_QM2_PROTOCOLS_DIRECTORY_PATH,
  PRE_V7_PARITY_DIRECTORY_PATH,
  PROTOCOL_ANALYSIS_DIRECTORY_NAME,
  PROTOCOLS_DIRECTORY_NAME,
  PROTOCOLS_DIRECTORY_PATH,
} from './paths.ts';

const log = createLogger('protocol-storage');

const OLDER_ROBOT: RobotType = 'VA-2 Standard';
const DISK_FULL_CODES = ['ENOSPC', 'EDQUOT'];

/** Carries the protocols of earlier versions over, as far as that hasn't happened yet. */
export async function migrateProtocols(): Promise<void> {
  await migrateProtocolsFromTempDirectory();
  await migrateProtocolsToNotQm2Directory();
}

const migrateProtocolsFromTempDirectory = preParityMigrateProtocolsFrom(
  PRE_V7_PARITY_DIRECTORY_PATH,
  PROTOCOLS_DIRECTORY_PATH,
);

/** Moves an interim store into the next one, once in the life of the process. */
function preParityMigrateProtocolsFrom(src: string, dest: string): () => Promise<void> {
  let hasMigrated = false;
  return async () => {
    if (hasMigrated) return;
    hasMigrated = true;
    try {
      await mkdir(dest, { recursive: true });
      if (!(await isDirectory(src))) return;
      log.info(`Performing protocol migration to ${PROTOCOLS_DIRECTORY_NAME}...`);
      await moveMissing(src, dest);
      await rm(src, { recursive: true, force: true });
      log.info('Protocol migration complete.');
    } catch (error) {
      log.error(`Error migrating protocols to ${PROTOCOLS_DIRECTORY_NAME}: ${error}`);
    }
  };
}

/** Moves what the target lacks. A move is whole or has not happened, so it can go on after the process was killed. */
async function moveMissing(source: string, target: string): Promise<void> {
  if (!(await pathExists(target))) {
    await rename(source, target);
    return;
  }
  if (!(await isDirectory(source)) || !(await isDirectory(target))) return;
  for (const name of await readdir(source)) await moveMissing(join(source, name), join(target, name));
}

async function isDirectory(path: string): Promise<boolean> {
  return stat(path).then(
    status => status.isDirectory(),
    () => false,
  );
}

const UNFINISHED = `${NOT_QM2_PROTOCOLS_DIRECTORY_PATH}-unfinished-`;

/** Copies the earlier store, which stays for those who go back a version. */
async function migrateProtocolsToNotQm2Directory(): Promise<void> {
  if (await isDirectory(NOT_QM2_PROTOCOLS_DIRECTORY_PATH)) return;
  // From the moment that the new store exists nothing more is carried over. So it appears only when it is complete.
  const unfinished = `${UNFINISHED}${process.pid}`;
  try {
    await removeUnfinishedStores();
    await mkdir(unfinished);
    for (const protocolPath of await readDirectoriesWithinDirectory(PROTOCOLS_DIRECTORY_PATH)) {
      if (!(await shouldMigrateToNotQm2Directory(protocolPath))) continue;
      await copyProtocol(protocolPath, join(unfinished, basename(protocolPath)));
    }
    await rename(unfinished, NOT_QM2_PROTOCOLS_DIRECTORY_PATH);
    log.info(`Protocol migration to ${NOT_QM2_PROTOCOLS_DIRECTORY_NAME} complete.`);
  } catch (error) {
    logCopyError(error);
    await rm(unfinished, { recursive: true, force: true });
    throw error;
  }
}

/** Protocols of the older robot have an application of their own. */
async function shouldMigrateToNotQm2Directory(protocolDirPath: string): Promise<boolean> {
  try {
    const files = await readFilesWithinDirectory(join(protocolDirPath, PROTOCOL_ANALYSIS_DIRECTORY_NAME));
    const analyses = files.filter(path => {
      return extname(path).toLowerCase() === '.json' && Number.isFinite(getUnixTimeFromAnalysisPath(path));
    });
    const newest = getMostRecentAnalysisPath(analyses);
    return newest === null || JSON.parse(await readFile(newest, 'utf8')).robotType !== OLDER_ROBOT;
  } catch {
    return true;
  }
}

/** A protocol that can't be read stays behind alone. On a full disk all would, so that fails the whole migration. */
async function copyProtocol(source: string, target: string): Promise<void> {
  try {
    await cp(source, target, { recursive: true, preserveTimestamps: true });
    // The windows show the directory's own time as the date on which the protocol was added.
    const { atime, mtime } = await stat(source);
    await utimes(target, atime, mtime);
  } catch (error) {
    if (DISK_FULL_CODES.includes((error as NodeJS.ErrnoException).code ?? '')) throw error;
    logCopyError(error);
    await rm(target, { recursive: true, force: true });
  }
}

function logCopyError(error: unknown): void {
  log.error(`Error migrating protocols to ${NOT_QM2_PROTOCOLS_DIRECTORY_NAME}: ${error}`);
}

/** What processes left that were killed while they copied. */
async function removeUnfinishedStores(): Promise<void> {
  for (const path of await readDirectoriesWithinDirectory(dirname(UNFINISHED))) {
    if (!path.startsWith(UNFINISHED) || isRunning(Number(path.slice(UNFINISHED.length)))) continue;
    await rm(path, { recursive: true, force: true });
  }
}

function isRunning(processId: number): boolean {
  if (processId === process.pid) return false;
  try {
    return process.kill(processId, 0);
  } catch {
    return false;
  }
}
