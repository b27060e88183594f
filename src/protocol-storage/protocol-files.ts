import { randomUUID } from 'node:crypto';
import { copyFile, mkdir, readdir, rename, rm } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import { shell } from 'electron';
import type { ProtocolAnalysisOutput } from '#contract/protocols.ts';
import { analyzeProtocolSource, stopAnalyses } from '../protocol-analysis/analyze.ts';
import { createFailedAnalysis } from '../protocol-analysis/failed-analysis.ts';
import { withAnalysisFile } from './analysis-files.ts';
import { getProtocolPath, PROTOCOL_ANALYSIS_DIRECTORY_NAME, PROTOCOL_SRC_DIRECTORY_NAME } from './paths.ts';

/** Imports lie beside the store until they are whole, so that a copy that broke off never counts as a protocol. */
const getImportPath = (protocolsDirPath: string, protocolKey: string) =>
  `${protocolsDirPath}-import-${protocolKey}`;

/** Removes what is left of imports during which the application was ended. */
export async function removeBrokenOffImports(protocolsDirPath: string): Promise<void> {
  const start = basename(getImportPath(protocolsDirPath, ''));
  const folder = dirname(protocolsDirPath);
  for (const name of await readdir(folder)) {
    if (name.startsWith(start)) await rm(join(folder, name), { recursive: true, force: true });
  }
}

/** Stores a copy of the file as a new protocol; resolves with its key. */
export async function addProtocolFile(mainFileSourcePath: string, protocolsDirPath: string): Promise<string> {
  const protocolKey = randomUUID();
  const unfinishedPath = getImportPath(protocolsDirPath, protocolKey);
  try {
    const srcPath = join(unfinishedPath, PROTOCOL_SRC_DIRECTORY_NAME);
    // One by one: made in one go, they would blame a missing file where the place is read-only.
    await mkdir(unfinishedPath);
    await mkdir(srcPath);
    await mkdir(join(unfinishedPath, PROTOCOL_ANALYSIS_DIRECTORY_NAME));
    await copyFile(mainFileSourcePath, join(srcPath, basename(mainFileSourcePath)));
    await rename(unfinishedPath, join(protocolsDirPath, protocolKey));
    return protocolKey;
  } catch (error) {
    await rm(unfinishedPath, { recursive: true, force: true });
    throw error;
  }
}

/** Why analyses failed that could not even leave a record, as on a full disk. */
const unwrittenFailures = new Map<string, ProtocolAnalysisOutput>();

export function getUnwrittenFailure(protocolPath: string): ProtocolAnalysisOutput | null {
  return unwrittenFailures.get(protocolPath) ?? null;
}

export async function analyzeProtocolByKey(protocolKey: string, protocolsDirPath: string): Promise<void> {
  const protocolPath = getProtocolPath(protocolsDirPath, protocolKey);
  try {
    await withAnalysisFile(join(protocolPath, PROTOCOL_ANALYSIS_DIRECTORY_NAME), outputPath =>
      analyzeProtocolSource(join(protocolPath, PROTOCOL_SRC_DIRECTORY_NAME), outputPath),
    );
  } catch (error) {
    unwrittenFailures.set(protocolPath, createFailedAnalysis((error as Error).message));
    throw error;
  }
}

/** Moves the protocol to the system's trash; deletes it where there is none. */
export async function removeProtocolByKey(protocolKey: string, protocolsDirPath: string): Promise<void> {
  const protocolPath = getProtocolPath(protocolsDirPath, protocolKey);
  await shell.trashItem(protocolPath).catch(() => rm(protocolPath, { recursive: true }));
  stopAnalyses(join(protocolPath, PROTOCOL_SRC_DIRECTORY_NAME));
}

/** Null where there is no such protocol. */
export async function getSourceFileName(
  protocolKey: string,
  protocolsDirPath: string,
): Promise<string | null> {
  try {
    const sourcePath = join(getProtocolPath(protocolsDirPath, protocolKey), PROTOCOL_SRC_DIRECTORY_NAME);
    return (await readdir(sourcePath))[0] ?? null;
  } catch {
    return null;
  }
}

export async function viewProtocolSourceFolder(protocolKey: string, protocolsDirPath: string): Promise<void> {
  await shell.openPath(join(getProtocolPath(protocolsDirPath, protocolKey), PROTOCOL_SRC_DIRECTORY_NAME));
}
