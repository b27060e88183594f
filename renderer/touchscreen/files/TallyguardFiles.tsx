/*
 * Lists log periods, newest first, and opens a menu for a single one. The periods are fetched
 * again at a fixed interval, so the list can change while the user looks at it. A period has no
 * protocol name of its own: that is found through the runs that refer to it. The chosen period is
 * kept in state until the menu or its wizard closes.
 */
import { type ReactElement, useState } from 'react';
import { Tag } from '#components/choices/Tag.tsx';
import { Skeleton } from '#components/status/Skeleton.tsx';
import type { LogPeriod } from '#contract/robot-api/access.ts';
import { useAuditLogPeriodsQuery } from '#core/data/access-queries.ts';
import { useNotifyAllRunsQuery } from '#core/data/notified-queries.ts';
import { useProtocolsQuery } from '#core/data/protocol-queries.ts';
import { useReadFailure } from '#core/frame/failures.ts';
import { formatTimestamp } from '#core/helpers/times.ts';
import { LOG_PERIOD_POLL_MS } from '#renderer/access/audit-log/log-period-deletion.ts';
import { getProtocolName } from '#renderer/access/files/protocol-names.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { RecordMenu } from './RecordMenu.tsx';
import { RecordRow } from './RecordRow.tsx';
import { RecordTable } from './RecordTable.tsx';
import { DownloadDeleteLogPeriodWizard } from './wizards/log-period-wizards.tsx';

/** The robot's audit logs, one for each run. */
export function TallyguardFiles(): ReactElement {
  const { t } = useTranslation('device_details');
  const periodsQuery = useAuditLogPeriodsQuery({ refetchInterval: LOG_PERIOD_POLL_MS });
  const readFailure = useReadFailure(periodsQuery);
  // Sorts a copy and leaves the cached array as it is. The latest start comes first, whether or
  // not that period has ended.
  const periods = (periodsQuery.data?.data ?? []).toSorted(
    (a, b) => Date.parse(b.startedAt) - Date.parse(a.startedAt),
  );
  const runs = useNotifyAllRunsQuery().data?.data ?? [];
  const protocols = useProtocolsQuery().data?.data;
  // A copy of the period as it was when its menu was opened; later polls don't change it, and the
  // wizard keeps it when the row is gone.
  const [openPeriod, setOpenPeriod] = useState<LogPeriod | null>(null);

  /** Of the latest run whose protocol is known. */
  function getNameOf(periodId: string): string | undefined {
    // More than one run can carry the same logPeriodId, so all the matches are collected, in the
    // order of the runs query.
    const names = runs
      .filter(({ logPeriodId }) => logPeriodId === periodId)
      .map(run => getProtocolName(run, protocols));
    // Searches from the end, as the newest runs stand last. With names such as ['A', 'B',
    // undefined] the result is 'B': a run without a known name doesn't hide an older one. With no
    // match at all it is undefined, and the row shows its own substitute.
    return names.findLast(name => name !== undefined);
  }

  // Dropping the period removes the menu and the wizard together.
  const close = () => setOpenPeriod(null);
  return (
    <>
      <RecordTable
        columns={[t('protocol'), t('period_start'), t('period_end')]}
        emptyText={
          readFailure ?? (periodsQuery.isSuccess && periods.length === 0 && t('no_compliance_files'))
        }
      >
        {periodsQuery.isLoading &&
          [1, 2, 3].map(row => <Skeleton key={row} width="100%" height="5.75rem" backgroundSize="64rem" />)}
        {periods.map(period => (
          <RecordRow
            key={period.id}
            type="default"
            protocolName={getNameOf(period.id)}
            onOpenMenu={() => setOpenPeriod(period)}
          >
            <Tag type="default" text={formatTimestamp(period.startedAt)} shrinkToContent />
            <Tag
              type="default"
              text={period.endedAt === null ? t('in_progress') : formatTimestamp(period.endedAt)}
              shrinkToContent
            />
          </RecordRow>
        ))}
      </RecordTable>
      {openPeriod && (
        <RecordMenu
          downloadText={t('download_log_period')}
          deleteText={t('delete_log_period')}
          renderWizard={initialDeleteAfterDownload => (
            <DownloadDeleteLogPeriodWizard
              logPeriod={openPeriod}
              initialDeleteAfterDownload={initialDeleteAfterDownload}
              onClose={close}
            />
          )}
          onClose={close}
        />
      )}
    </>
  );
}
