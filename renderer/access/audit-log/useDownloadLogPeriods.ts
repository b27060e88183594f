import { type UseMutationResult, useMutation } from '@tanstack/react-query';
import { downloadAuditLogs } from '#contract/actions/audit.ts';
import type { LogPeriod } from '#contract/robot-api/access.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { FileSaveCanceledError } from '#core/helpers/file-save.ts';
import { DOWNLOAD_CANCELED } from '#core/store/audit-slice.ts';
import { useAppStore } from '#core/store/hooks.ts';
import { waitForLogPeriodOutcome } from './log-period-outcome.ts';

/** A log period that has been saved. */
export interface DownloadedLogPeriod {
  logPeriod: LogPeriod;
  /** Lets the log period be deleted; null while it is still in progress. */
  deletionKey: string | null;
}

export interface LogPeriodsDownload {
  logPeriods: readonly LogPeriod[];
  /** Without it the user is asked for a folder. */
  destination?: string;
}

/** Saves many log periods in one archive. Resolves with those that went into it: only they may be deleted. */
export function useDownloadLogPeriods(
  robotName: string,
): UseMutationResult<DownloadedLogPeriod[], Error, LogPeriodsDownload> {
  const host = useApiHost();
  const store = useAppStore();

  return useMutation({
    mutationFn: async ({ logPeriods, destination }: LogPeriodsDownload) => {
      if (host === null || logPeriods.length === 0) {
        throw new Error('Unable to download: no host, or nothing selected.');
      }
      const { hostname, port = null } = host;
      const logPeriodSummaries = [...logPeriods];
      store.dispatch(downloadAuditLogs({ logPeriodSummaries, hostname, port, robotName, destination }));
      const outcomes = await Promise.all(logPeriods.map(({ id }) => waitForLogPeriodOutcome(store, id)));
      const isCanceled = outcomes.some(
        outcome => outcome.status === 'download-failure' && outcome.error === DOWNLOAD_CANCELED,
      );
      if (isCanceled) throw new FileSaveCanceledError();
      const downloads = outcomes.flatMap((outcome, index) =>
        outcome.status === 'download-success'
          ? [{ logPeriod: logPeriods[index]!, deletionKey: outcome.deletionKey }]
          : [],
      );
      if (downloads.length === 0) {
        throw new Error('Failed to download any of the selected log periods.');
      }
      return downloads;
    },
  });
}
