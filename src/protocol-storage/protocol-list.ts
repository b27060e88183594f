import { readdir, readFile, stat } from 'node:fs/promises';
import { basename, join } from 'node:path';
import type { Dispatch } from '#contract/action.ts';
import { updateProtocolList } from '#contract/actions/protocols.ts';
import type { ProtocolListActionSource, StoredProtocolData, StoredProtocolDir } from '#contract/protocols.ts';
import { getMostRecentAnalysisPath, getParsedAnalysisFromPath, isUnfinished } from './analysis-files.ts';
import { readDirectoriesWithinDirectory, readFilesWithinDirectory } from './directories.ts';
import { PROTOCOL_ANALYSIS_DIRECTORY_NAME, PROTOCOL_SRC_DIRECTORY_NAME } from './paths.ts';
import { getUnwrittenFailure } from './protocol-files.ts';

/**
 * Sends the protocols one by one as they are read: a store can hold hundreds of megabytes, and neither reading nor
 * sending may hold up the process. Gives the directories of those that have never been analysed.
 */
export async function sendProtocolList(
  protocolsDirPath: string,
  dispatch: Dispatch,
  source: ProtocolListActionSource,
): Promise<string[]> {
  const storedDirs = await parseProtocolDirs(await readDirectoriesWithinDirectory(protocolsDirPath));
  const count = storedDirs.length;
  if (count === 0) dispatch(updateProtocolList([], source));
  const unanalyzed: string[] = [];
  for (const [index, storedDir] of storedDirs.entries()) {
    const protocol = await storedProtocolDirToProtocolData(storedDir);
    dispatch(updateProtocolList([protocol], source, { index, count }));
    if (protocol.mostRecentAnalysis === null) unanalyzed.push(storedDir.dirPath);
  }
  return unanalyzed;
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
  const analysisPath = getMostRecentAnalysisPath(analysisFilePaths.filter(path => !isUnfinished(path)));
  return {
    protocolKey: basename(dirPath),
    modified,
    srcFileNames: srcFilePaths.map(path => basename(path)),
    srcFiles: await Promise.all(srcFilePaths.map(path => readFile(path))),
    mostRecentAnalysis: analysisPath
      ? await getParsedAnalysisFromPath(analysisPath)
      : getUnwrittenFailure(dirPath),
  };
}
