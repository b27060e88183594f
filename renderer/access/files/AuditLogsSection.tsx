/*
 * Shows a robot's log periods as rows to tick and lets the user download or remove them. The
 * polled query supplies the periods, while runs and protocols just add a name to a row. Ticked
 * periods go either to useDownloadLogs, which leaves them on the robot, or to useRemoveLogPeriods,
 * whose outcome decides whether the dialog that asked is needed again. A second dialog offers to
 * remove the ended periods when the robot's settings require logs to be saved.
 */
import { type ReactElement, useMemo, useState } from 'react';
import { createPortal } from 'react-dom';
import { Tag } from '#components/choices/Tag.tsx';
import { ListItem } from '#components/lists/ListItem.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { Skeleton } from '#components/status/Skeleton.tsx';
import type { LogPeriod } from '#contract/robot-api/access.ts';
import { useAccessControlSettingsQuery, useAuditLogPeriodsQuery } from '#core/data/access-queries.ts';
import { useNotifyAllRunsQuery } from '#core/data/notified-queries.ts';
import { useProtocolsQuery } from '#core/data/protocol-queries.ts';
import { useFailureToast, useReadFailure } from '#core/frame/failures.ts';
import { getModalPortalEl } from '#core/frame/portals.tsx';
import { useProgressToast } from '#core/frame/progress-toast.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { isFileSaveCanceledError } from '#core/helpers/file-save.ts';
import { formatTimestamp } from '#core/helpers/times.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { DeleteRecordsModal } from '../../devices/run-records/DeleteRecordsModal.tsx';
import { DownloadAuditLogsModal } from '../audit-log/DownloadAuditLogsModal.tsx';
import { LOG_PERIOD_POLL_MS } from '../audit-log/log-period-deletion.ts';
import { useDownloadLogPeriods } from '../audit-log/useDownloadLogPeriods.ts';
import { useRemoveLogPeriods } from '../audit-log/useRemoveLogPeriods.ts';
import { FileSection } from './FileSection.tsx';
import styles from './files.module.css';
import { getProtocolName } from './protocol-names.ts';
import { RowCheckbox } from './RowCheckbox.tsx';
import { useRowSelection } from './useRowSelection.ts';

/** The audit logs of a robot with access control, one for each run. They are saved before they are deleted. */
export function AuditLogsSection({ robotName }: { robotName: string }): ReactElement {
  const { t } = useTranslation('device_details');
  // Asked for again at an interval, so rows can appear, end or vanish without the user doing
  // anything.
  const periodsQuery = useAuditLogPeriodsQuery({ refetchInterval: LOG_PERIOD_POLL_MS });
  const readFailure = useReadFailure(periodsQuery);
  // toReversed makes a copy, so the query's cached array keeps its order; reversing in place would
  // flip it for other readers too. The memo gives useRowSelection the same array until new data
  // comes.
  const periods = useMemo(() => (periodsQuery.data?.data ?? []).toReversed(), [periodsQuery.data]);
  const selection = useRowSelection(periods);
  // Looked up in the current list, so a ticked id whose period is no longer listed is not passed
  // on.
  const selectedPeriods = periods.filter(({ id }) => selection.selectedIds.has(id));
  const runs = useNotifyAllRunsQuery().data?.data ?? [];
  const protocols = useProtocolsQuery().data?.data;
  const downloadSelected = useDownloadLogs(robotName, selectedPeriods);
  const { removeLogPeriods, isRemoving, deletingIds } = useRemoveLogPeriods(robotName);
  const [isDeletionAsked, setIsDeletionAsked] = useState(false);
  // Once true, the save dialog stays away until this component is mounted anew.
  const [isRequestHandled, setIsRequestHandled] = useState(false);
  // Settings that have not arrived count as no, so the dialog does not show up before they are
  // known.
  const mustBeSaved = useAccessControlSettingsQuery().data?.data.requireLogsToBeSavedInApp === true;

  // The question closes while the removal runs and returns after a cancellation. The ticks are not
  // touched here, so the user can simply confirm again. No catch is needed, as removeLogPeriods
  // turns failures into outcomes.
  async function deleteSelected(): Promise<void> {
    setIsDeletionAsked(false);
    const outcome = await removeLogPeriods(selectedPeriods);
    if (outcome === 'cancelled') setIsDeletionAsked(true);
  }

  // A period without an end is left out. Of three periods with one still running, two are passed
  // on, and 'all-removed' speaks of those two. After another outcome isRequestHandled stays false,
  // so the dialog can remain for another try.
  async function removeEnded(): Promise<void> {
    const outcome = await removeLogPeriods(periods.filter(({ endedAt }) => endedAt !== null));
    if (outcome === 'all-removed') setIsRequestHandled(true);
  }

  // Null columns make FileSection show emptyText instead of rows, which happens after a read
  // failure or when the list is known to be empty. During loading the columns stay, with four
  // skeletons below them.
  return (
    <>
      <FileSection
        title={t('audit_logs')}
        columns={
          readFailure !== null || (periodsQuery.isSuccess && periods.length === 0)
            ? null
            : [t('protocol'), t('log_period_start'), t('log_period_end')]
        }
        emptyText={readFailure ?? t('no_user_action_logs')}
        selection={selection}
        isBusy={isRemoving}
        onDownloadSelected={() => void downloadSelected()}
        onDeleteSelected={() => setIsDeletionAsked(true)}
      >
        {periodsQuery.isLoading &&
          [1, 2, 3, 4].map(row => <Skeleton key={row} width="100%" height="3rem" backgroundSize="64rem" />)}
        {periods.map(period => (
          <LogPeriodRow
            key={period.id}
            period={period}
            protocolName={getProtocolName(
              runs.find(({ logPeriodId }) => logPeriodId === period.id),
              protocols,
            )}
            isSelected={selection.selectedIds.has(period.id)}
            isDeleting={deletingIds.has(period.id)}
            onToggle={() => selection.toggleOne(period.id)}
          />
        ))}
      </FileSection>
      {isDeletionAsked &&
        createPortal(
          <DeleteRecordsModal
            kind="selectedLogs"
            onClose={() => setIsDeletionAsked(false)}
            onConfirm={() => void deleteSelected()}
          />,
          getModalPortalEl(),
        )}
      {mustBeSaved && periods.length > 1 && !isRequestHandled && (
        <DownloadAuditLogsModal
          isLoading={isRemoving}
          closeOnOutsideClick
          onClose={() => setIsRequestHandled(true)}
          onDownload={() => void removeEnded()}
        />
      )}
    </>
  );
}

interface LogPeriodRowProps {
  period: LogPeriod;
  /**
   * Undefined when no name was found for the period's run; the row then shows the 'na' text.
   */
  protocolName: string | undefined;
  isSelected: boolean;
  isDeleting: boolean;
  onToggle: () => void;
}

function LogPeriodRow({
  period: { startedAt, endedAt },
  protocolName,
  isSelected,
  isDeleting,
  onToggle,
}: LogPeriodRowProps): ReactElement {
  const { t } = useTranslation('device_details');
  // Labels the checkbox as well as the first tag, since the protocol's name may be missing or
  // shared by several rows.
  const start = formatTimestamp(startedAt);
  return (
    <ListItem type="default" className={styles.row}>
      <RowCheckbox label={start} isSelected={isSelected} isDeleting={isDeleting} onToggle={onToggle} />
      <div className={styles.columns}>
        <StyledText as="p" desktopStyle="bodyDefaultRegular" className={styles.name}>
          {protocolName ?? t('na')}
        </StyledText>
        <Tag type="default" text={start} shrinkToContent />
        <Tag
          type="default"
          text={endedAt === null ? t('in_progress') : formatTimestamp(endedAt)}
          shrinkToContent
        />
      </div>
    </ListItem>
  );
}

/** Saves log periods that stay on the robot, and tells how that goes. */
function useDownloadLogs(robotName: string, logPeriods: readonly LogPeriod[]): () => Promise<void> {
  const { t } = useTranslation('device_details');
  const { makeToast } = useToaster();
  const showProgress = useProgressToast();
  const showFailure = useFailureToast();
  const { mutateAsync, isPending } = useDownloadLogPeriods(robotName);

  return async () => {
    // The section's links are disabled during removals, not downloads, so a second click while
    // files are being saved ends here.
    if (isPending) return;
    try {
      const downloads = await showProgress(t('downloading_log_periods'), () => mutateAsync({ logPeriods }));
      if (downloads.length === logPeriods.length) makeToast(t('files_successfully_downloaded'), 'success');
      else makeToast(t('some_logs_not_deleted'), 'warning', { closeButton: true });
    } catch (error) {
      // Giving up the save is the user's own choice, so it passes without a message.
      if (!isFileSaveCanceledError(error)) showFailure(error);
    }
  };
}
