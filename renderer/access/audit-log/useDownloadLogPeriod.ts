import { useState } from 'react';
import { downloadAuditLog } from '#contract/actions/audit.ts';
import { getLogPeriodFileName, type LogPeriodSummary } from '#contract/audit.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { useAppStore } from '#core/store/hooks.ts';
import { waitForLogPeriodOutcome } from './log-period-outcome.ts';

/** Saves a log period of the page's robot. */
export function useDownloadLogPeriod(logPeriod: LogPeriodSummary | null | undefined): {
  /**
   * Asks the user for a folder unless it is given one. Resolves with the key that lets the log period be deleted,
   * null while that is still in progress; rejects unless the whole log has been saved.
   */
  downloadLogPeriod: (destination?: string) => Promise<string | null>;
  isDownloading: boolean;
} {
  const host = useApiHost();
  const store = useAppStore();
  const [isDownloading, setIsDownloading] = useState(false);

  async function downloadLogPeriod(destination?: string): Promise<string | null> {
    if (host === null || !logPeriod) return null;
    const { id: logPeriodId } = logPeriod;
    const { hostname, port = null } = host;
    setIsDownloading(true);
    try {
      const fileName = getLogPeriodFileName(logPeriod);
      store.dispatch(downloadAuditLog({ logPeriodId, fileName, hostname, port, destination }));
      const outcome = await waitForLogPeriodOutcome(store, logPeriodId);
      if (outcome.status === 'download-failure') throw new Error(outcome.error);
      return outcome.deletionKey;
    } finally {
      setIsDownloading(false);
    }
  }
  return { downloadLogPeriod, isDownloading };
}
