import { type UseMutationResult, useMutation } from '@tanstack/react-query';
import { useState } from 'react';
import { DEFAULT_RUN_RECORD_DOWNLOAD_CONTENTS, type RobotRun } from '#contract/robot-api/runs.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { saveFileFromUrl, saveLogs } from '#core/bridge/requests.ts';
import { useProtocolsQuery } from '#core/data/protocol-queries.ts';
import { isEmptyDownloadError, isFileSaveCanceledError } from '#core/helpers/file-save.ts';
import { getConfig } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { getRunRecordDownloadPath, getRunRecordFileName } from './run-record-files.ts';

/** Runs whose records couldn't be saved the last time that somebody tried. */
const unsavedRunIds = new Set<string>();

/** Whoever has saved the records and then deletes all runs must not lose this one. */
export function isLeftUnsaved({ id }: RobotRun): boolean {
  return unsavedRunIds.has(id);
}

function noteSaving({ id }: RobotRun, isSaved: boolean): void {
  if (isSaved) unsavedRunIds.delete(id);
  else unsavedRunIds.add(id);
}

/** Where the record of a run is found, and what its file is called. */
function useRunRecordSource(): (run: RobotRun) => { path: string; name: string } {
  const protocols = useProtocolsQuery().data?.data;
  const protocol = useAppSelector(
    state => getConfig(state)?.protocols.includeProtocolSourceInRunDownload ?? false,
  );
  return run => ({
    path: getRunRecordDownloadPath(run.id, { ...DEFAULT_RUN_RECORD_DOWNLOAD_CONTENTS, protocol }),
    name: getRunRecordFileName(run, protocols),
  });
}

/** Saves the record of one run. */
export function useDownloadRunRecord(
  run: RobotRun,
  onError?: (error: Error) => void,
): {
  /** Resolves with the folder, or with nothing where the user cancelled or the robot has nothing to give. */
  downloadRunRecord: (destination?: string) => Promise<string | undefined>;
  isDownloading: boolean;
} {
  const host = useApiHost();
  const getSource = useRunRecordSource();
  const [isDownloading, setIsDownloading] = useState(false);

  async function downloadRunRecord(destination?: string): Promise<string | undefined> {
    if (host === null || !run.id) return undefined;
    const { hostname, port = null } = host;
    const { path, name } = getSource(run);
    setIsDownloading(true);
    try {
      const directory = await saveFileFromUrl({ name, source: path, hostname, port, destination });
      noteSaving(run, true);
      return directory;
    } catch (thrown) {
      if (isFileSaveCanceledError(thrown) || isEmptyDownloadError(thrown)) return undefined;
      noteSaving(run, false);
      const error = thrown instanceof Error ? thrown : new Error(String(thrown));
      onError?.(error);
      throw error;
    } finally {
      setIsDownloading(false);
    }
  }
  return { downloadRunRecord, isDownloading };
}

export interface RunRecordsDownload {
  runs: readonly RobotRun[];
  /** Without it the user is asked for a folder. */
  destination?: string;
}

/** Saves the records of many runs in one archive. Resolves with the runs that went into it: only those may be deleted. */
export function useDownloadRunRecords(
  robotName: string,
): UseMutationResult<RobotRun[], Error, RunRecordsDownload> {
  const host = useApiHost();
  const getSource = useRunRecordSource();

  return useMutation({
    mutationFn: async ({ runs, destination }: RunRecordsDownload) => {
      if (host === null || runs.length === 0) {
        throw new Error('Unable to download: no host, or nothing selected.');
      }
      const { hostname, port = null } = host;
      const { succeededPaths, emptyPaths } = await saveLogs({
        name: `${robotName}-run-records.zip`,
        paths: runs.map(getSource),
        hostname,
        port,
        destination,
      });
      const isSaved = (path: string) => succeededPaths.includes(path) && !emptyPaths.includes(path);
      const savedRuns = runs.filter(run => isSaved(getSource(run).path));
      for (const run of runs) noteSaving(run, savedRuns.includes(run));
      if (savedRuns.length === 0) throw new Error('Failed to download any of the selected run records.');
      return savedRuns;
    },
  });
}
