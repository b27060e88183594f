import { existsSync, readdirSync, rmSync } from 'node:fs';
import { readFile, rename, rm, writeFile } from 'node:fs/promises';
import { dirname, join, parse } from 'node:path';
import type { ProtocolAnalysisOutput } from '#contract/protocols.ts';
import { createFailedAnalysis, writeFailedAnalysis } from '../protocol-analysis/failed-analysis.ts';

/** The start of the analysis that wrote the file, in milliseconds; not-a-number for other files. */
export function getUnixTimeFromAnalysisPath(analysisPath: string): number {
  return Number(parse(analysisPath).name);
}

/** The newest one by its name; the first of the list where no name is a time. */
export function getMostRecentAnalysisPath(analysisPaths: readonly string[]): string | null {
  let newest = analysisPaths[0] ?? null;
  let newestTime = Number.NEGATIVE_INFINITY;
  for (const path of analysisPaths) {
    const time = getUnixTimeFromAnalysisPath(path);
    if (time > newestTime) [newest, newestTime] = [path, time];
  }
  return newest;
}

export async function getParsedAnalysisFromPath(
  analysisPath: string,
): Promise<ProtocolAnalysisOutput | null> {
  try {
    return JSON.parse(await readFile(analysisPath, 'utf8')) as ProtocolAnalysisOutput | null;
  } catch (error) {
    return createFailedAnalysis((error as Error).message || 'protocol analysis file cannot be parsed');
  }
}

/** Marks a file that the analysis program may still be writing, or was when it was killed. Nobody reads those. */
const UNFINISHED = '.unfinished';

const unfinishedPaths = new Set<string>();
let lastStart = 0;

export function isUnfinished(analysisPath: string): boolean {
  return analysisPath.endsWith(UNFINISHED);
}

export function isBeingAnalyzed(protocolPath: string): boolean {
  return [...unfinishedPaths].some(path => dirname(dirname(path)) === protocolPath);
}

/**
 * Gives an analysis a file of its own, and settles as the analysis does. Once the file is whole it is named by the time
 * at which the analysis began.
 */
export async function withAnalysisFile(
  analysisDirectory: string,
  analyze: (path: string) => Promise<void>,
): Promise<void> {
  // Later than all before it, also when the computer's clock has been set back since.
  const newest = getMostRecentAnalysisPath(readdirSync(analysisDirectory));
  const newestTime = newest === null ? 0 : getUnixTimeFromAnalysisPath(newest) || 0;
  lastStart = Math.max(Date.now(), lastStart + 1, newestTime + 1);
  const path = join(analysisDirectory, `${lastStart}.json`);
  const unfinishedPath = path + UNFINISHED;
  unfinishedPaths.add(unfinishedPath);
  try {
    // There from the start: should the analysis bring the application down, the next start knows of it.
    await writeFile(unfinishedPath, '');
    await analyze(unfinishedPath);
    await rename(unfinishedPath, path);
  } catch (error) {
    await rm(unfinishedPath, { force: true }).catch(() => undefined);
    throw error;
  } finally {
    unfinishedPaths.delete(unfinishedPath);
  }
}

/** An application that is closed as usual begins its analyses anew at the next start. */
export function forgetUnfinishedAnalyses(): void {
  for (const path of unfinishedPaths) rmSync(path, { force: true });
}

/**
 * Gives an analysis during which the application died the form of a failed one, which the user may repeat. It isn't
 * repeated by itself: it may have been the reason.
 */
export async function closeInterruptedAnalysis(unfinishedPath: string): Promise<void> {
  // It may have ended since the store was read, and stands under its own name then.
  if (!existsSync(unfinishedPath)) return;
  await writeFailedAnalysis(unfinishedPath, 'The application ended unexpectedly during this analysis.');
  await rename(unfinishedPath, unfinishedPath.slice(0, -UNFINISHED.length));
}
