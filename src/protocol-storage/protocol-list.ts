import { readdir, readFile, stat } from 'node:fs/promises';
import { basename, join } from 'node:path';
import type { Dispatch } from '#contract/action.ts';
import { updateProtocolList } from '#contract/actions/protocols.ts';
import type { ProtocolListActionSource, StoredProtocolData, StoredProtocolDir } from '#contract/protocols.ts';
import { createFailedAnalysis } from '../protocol-analysis/failed-analysis.ts';
import { getMostRecentAnalysisPath, getParsedAnalysisFromPath, isUnfinished } from './analysis-files.ts';
import { readDirectoriesWithinDirectory, readFilesWithinDirectory } from './directories.ts';
import { PROTOCOL_ANALYSIS_DIRECTORY_NAME, PROTOCOL_SRC_DIRECTORY_NAME } from './paths.ts';
import { getUnwrittenFailure } from './protocol-files.ts';

/** What a window has of each protocol, by its key: a text that changes with the protocol's files. */
export type SentProtocols = Map<string, string>;

/**
 * Sends the protocols one by one as they are read: a store can hold hundreds of megabytes, and neither reading nor
 * sending may hold up the process. Of those that the window has already it sends only the keys. Gives those that
 * have never been analysed.
 */
export async function sendProtocolList(
  protocolsDirPath: string,
  dispatch: Dispatch,
  source: ProtocolListActionSource,
  sent: SentProtocols,
): Promise<StoredProtocolDir[]> {
  const storedDirs = await parseProtocolDirs(await readDirectoriesWithinDirectory(protocolsDirPath));
  const count = storedDirs.length;
  if (count === 0) dispatch(updateProtocolList([], source));
  const unanalyzed: StoredProtocolDir[] = [];
  const versions: SentProtocols = new Map();
  for (const [index, storedDir] of storedDirs.entries()) {
    const key = basename(storedDir.dirPath);
    const version = await describeVersion(storedDir);
    const isKnown = sent.get(key) === version;
    const protocols = isKnown ? [] : [await storedProtocolDirToProtocolData(storedDir)];
    dispatch(updateProtocolList(protocols, source, { index, count, key }));
    // One that couldn't be read may be readable the next time, without any change to its files.
    const isUnread = protocols[0] && protocols[0].srcFiles.length < storedDir.srcFilePaths.length;
    if (!isUnread) versions.set(key, version);
    if (protocols[0]?.mostRecentAnalysis === null) unanalyzed.push(storedDir);
  }
  // Only now: the window drops a list that breaks off.
  sent.clear();
  for (const [key, version] of versions) sent.set(key, version);
  return unanalyzed;
}

async function describeVersion({
  dirPath,
  modified,
  srcFilePaths,
  analysisFilePaths,
}: StoredProtocolDir): Promise<string> {
  const analysisPath = getFinishedAnalysisPath(analysisFilePaths);
  const paths = analysisPath ? [...srcFilePaths, analysisPath] : srcFilePaths;
  const files = await Promise.all(
    paths.map(async path => {
      const { mtimeMs, size } = await stat(path);
      return [path, mtimeMs, size];
    }),
  );
  return JSON.stringify([modified, files, !analysisPath && getUnwrittenFailure(dirPath)?.createdAt]);
}

function getFinishedAnalysisPath(analysisFilePaths: readonly string[]): string | null {
  return getMostRecentAnalysisPath(analysisFilePaths.filter(path => !isUnfinished(path)));
}

export function parseProtocolDirs(dirPaths: readonly string[]): Promise<StoredProtocolDir[]> {
  return Promise.all(
    dirPaths.map(async dirPath => {
      const [entries, { mtimeMs }] = await Promise.all([
        readdir(dirPath, { withFileTypes: true }),
        stat(dirPath),
      ]);
      const filesIn = async (name: string) => {
        const isThere = entries.some(entry => entry.name === name && entry.isDirectory());
        return isThere ? readFilesWithinDirectory(join(dirPath, name)) : [];
      };
      const [srcFilePaths, analysisFilePaths] = await Promise.all([
        filesIn(PROTOCOL_SRC_DIRECTORY_NAME),
        filesIn(PROTOCOL_ANALYSIS_DIRECTORY_NAME),
      ]);
      return { dirPath, modified: mtimeMs, srcFilePaths, analysisFilePaths };
    }),
  );
}

export async function storedProtocolDirToProtocolData({
  dirPath,
  modified,
  srcFilePaths,
  analysisFilePaths,
}: StoredProtocolDir): Promise<StoredProtocolData> {
  const protocol = {
    protocolKey: basename(dirPath),
    modified,
    srcFileNames: srcFilePaths.map(path => basename(path)),
  };
  try {
    const analysisPath = getFinishedAnalysisPath(analysisFilePaths);
    return {
      ...protocol,
      srcFiles: await Promise.all(srcFilePaths.map(path => readFile(path))),
      mostRecentAnalysis: analysisPath
        ? await getParsedAnalysisFromPath(analysisPath)
        : getUnwrittenFailure(dirPath),
    };
  } catch (error) {
    // It says so itself, and hides none of the others.
    return { ...protocol, srcFiles: [], mostRecentAnalysis: createFailedAnalysis((error as Error).message) };
  }
}
