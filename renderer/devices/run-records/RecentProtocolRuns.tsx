/*
 * Shows the run history of a robot and lets the user download or delete all of it at once. The run
 * list is polled and combined with the protocol list, which supplies the names, and each run
 * becomes a row with its own menu. Downloading and deleting are linked: a run whose record could
 * not be saved in the last attempt is held back when everything is deleted. What the section shows
 * depends on whether the robot is present, whether the list could be read and whether it has runs.
 */
import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { BasicButton } from '#components/buttons/BasicButton.tsx';
import { InfoScreen } from '#components/lists/InfoScreen.tsx';
import { InSight } from '#components/lists/InSight.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { ProtocolResource, RobotRun } from '#contract/robot-api/runs.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { isRequestError } from '#core/api/request-error.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useNotifyAllRunsQuery } from '#core/data/notified-queries.ts';
import { useProtocolsQuery } from '#core/data/protocol-queries.ts';
import {
  CURRENT_RUN_POLL_MS,
  useCurrentRunId,
  useCurrentRunStatusFlags,
} from '#core/data/run-status-hooks.ts';
import { useFailureToast, useReadFailure } from '#core/frame/failures.ts';
import { getModalPortalEl } from '#core/frame/portals.tsx';
import { useProgressToast } from '#core/frame/progress-toast.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { isFileSaveCanceledError } from '#core/helpers/file-save.ts';
import { formatTimestamp } from '#core/helpers/times.ts';
import { useIsRobotPresent } from '#core/robots/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { DeleteRecordsModal } from './DeleteRecordsModal.tsx';
import { HistoricalProtocolRun } from './HistoricalProtocolRun.tsx';
import styles from './RecentProtocolRuns.module.css';
import { isLeftUnsaved, useDownloadRunRecords } from './run-record-downloads.ts';
import { useDeleteRuns } from './useDeleteRuns.ts';
import { useDeletionFailureToast } from './useDeletionFailureToast.ts';

const USUAL_ROW_HEIGHT = 46;

/**
 * Stands in until runs have arrived, so that each render gets the same empty array.
 */
const NO_RUNS: readonly RobotRun[] = [];

/** All runs that the robot still knows, the newest first. */
export function RecentProtocolRuns({ robotName }: { robotName: string }): ReactElement {
  const { t } = useTranslation(['device_details', 'run_details', 'shared']);
  const isPresent = useIsRobotPresent(robotName);
  const runsQuery = useNotifyAllRunsQuery({}, { refetchInterval: CURRENT_RUN_POLL_MS });
  const runs = runsQuery.data?.data ?? NO_RUNS;
  const readFailure = useReadFailure(runsQuery);
  const protocols = useProtocolsQuery().data?.data;
  const { isRunTerminal } = useCurrentRunStatusFlags();
  // A current run makes the robot busy until it has reached an end, so one that is still idle
  // counts too. The rows use this to disable the rerun entry.
  const robotIsBusy = useCurrentRunId() !== null && !isRunTerminal;
  // Undefined means that the protocol of the run is not in the list, perhaps because that is still
  // loading. The rows then show a loading text, and the download message makes do with the date.
  const nameOf = (run: RobotRun) =>
    run.protocolId == null ? t('run_details:run_without_protocol') : getProtocolName(run, protocols);
  // The date tells apart several runs of one protocol. Without a name, the space in front of the
  // bracket is trimmed away.
  const downloadAll = useDownloadAll(robotName, runs, run => {
    const name = nameOf(run) ?? '';
    return `${name} (${formatTimestamp(run.createdAt)})`.trim();
  });
  const { deleteSelectedRuns, deletingIds } = useDeleteRuns(useDocumentationState());
  const [isDeletionAsked, setIsDeletionAsked] = useState(false);
  const { makeToast } = useToaster();
  const showDeletionFailure = useDeletionFailureToast();

  function askForDeletion(): void {
    if (runs.length > 0) setIsDeletionAsked(true);
    else makeToast(t('no_recent_runs_to_delete'), 'warning', { closeButton: true });
  }

  function deleteAll(): void {
    setIsDeletionAsked(false);
    // A run is marked only after a failed attempt to save it. One that nobody tried to download is
    // not marked and is deleted with the rest.
    if (runs.some(isLeftUnsaved)) makeToast(t('some_runs_not_deleted'), 'warning', { closeButton: true });
    // Of the runs lost, saved and used, where the record of lost could not be saved, only saved
    // and used are passed on for deletion.
    const deletable = runs.filter(run => !isLeftUnsaved(run));
    deleteSelectedRuns(deletable).catch(error => {
      // Anything else is several failures in one.
      if (isDocumentedMutationError(error) || isRequestError(error)) showDeletionFailure(error);
      else makeToast(t('error_deleting_records'), 'error');
    });
  }

  // Sorting works in place, so a copy protects the array that belongs to the query. For a at 10:00
  // and b at 11:00 the difference is 3,600,000 ms, which is positive and puts b first.
  const newestFirst = [...runs].sort((a, b) => Date.parse(b.createdAt) - Date.parse(a.createdAt));
  // An absent robot gets the offline text whatever else is known. During the first load neither a
  // list nor a message appears, so the history does not look empty too early. After a failed read
  // the two links are gone, but runs that are still held stay listed.
  return (
    <section className={styles.section}>
      <header className={styles.header}>
        <StyledText as="h2" desktopStyle="bodyLargeSemiBold">
          {t('run_history')}
        </StyledText>
        {isPresent && readFailure === null && (
          <div className={styles.links}>
            <BasicButton underLine iconName="download" onClick={() => void downloadAll()}>
              {t('download_all')}
            </BasicButton>
            <BasicButton underLine onClick={askForDeletion}>
              {t('delete_all')}
            </BasicButton>
          </div>
        )}
      </header>
      {!isPresent && <InfoScreen height="15rem" content={t('offline_recent_protocol_runs')} />}
      {isPresent && runs.length === 0 && (readFailure !== null || !runsQuery.isLoading) && (
        <InfoScreen height="15rem" content={readFailure ?? t('no_protocol_runs')} />
      )}
      {isPresent && runs.length > 0 && (
        <>
          <div className={styles.titles}>
            <div className={styles.columns}>
              {(['run_date', 'protocol', 'status', 'files', 'run_duration'] as const).map(title => (
                <StyledText as="span" key={title} desktopStyle="captionRegular">
                  {t(title)}
                </StyledText>
              ))}
            </div>
          </div>
          <ul className={styles.runs}>
            {newestFirst.map(run => (
              <InSight key={run.id} as="li" usualHeight={USUAL_ROW_HEIGHT}>
                <HistoricalProtocolRun
                  run={run}
                  protocolName={nameOf(run) ?? t('shared:loading')}
                  robotName={robotName}
                  robotIsBusy={robotIsBusy}
                  isDeleting={deletingIds.has(run.id)}
                />
              </InSight>
            ))}
          </ul>
        </>
      )}
      {isDeletionAsked &&
        createPortal(
          <DeleteRecordsModal
            kind="allRuns"
            onClose={() => setIsDeletionAsked(false)}
            onConfirm={deleteAll}
          />,
          getModalPortalEl(),
        )}
    </section>
  );
}

/**
 * Prefers the name in the metadata and falls back to the first file, so a protocol with empty
 * metadata and the file dilution.py is called dilution.py. The result is undefined where the
 * protocol is not found or offers neither.
 */
function getProtocolName(run: RobotRun, protocols: readonly ProtocolResource[] = []): string | undefined {
  const protocol = protocols.find(({ id }) => id === run.protocolId);
  return protocol?.metadata.protocolName ?? protocol?.files[0]?.name;
}

/** Saves the records of all runs in one file, and tells how that goes. */
function useDownloadAll(
  robotName: string,
  runs: readonly RobotRun[],
  nameOf: (run: RobotRun) => string,
): () => Promise<void> {
  const { t } = useTranslation('device_details');
  const { makeToast } = useToaster();
  const showProgress = useProgressToast();
  const showFailure = useFailureToast();
  const { mutateAsync, isPending } = useDownloadRunRecords(robotName);

  return async () => {
    // The link stays clickable during a download, so further clicks are dropped here.
    if (isPending) return;
    if (runs.length === 0) {
      makeToast(t('no_recent_runs_to_download'), 'warning', { closeButton: true });
      return;
    }
    try {
      // The mutation throws if not a single record was saved, so the lines below deal with full or
      // partial success only.
      const savedRuns = await showProgress(t('downloading_run_records'), () => mutateAsync({ runs }));
      // Compares by identity, which works because the mutation returns the very run objects that
      // it was given.
      const missing = runs.filter(run => !savedRuns.includes(run));
      if (missing.length === 0) makeToast(t('files_successfully_downloaded'), 'success');
      else {
        const names = missing.map(nameOf).join(', ');
        // Stays until the user closes it, since it names the runs whose records are still only on
        // the robot.
        makeToast(t('run_records_missing', { runs: names }), 'warning', {
          closeButton: true,
          disableTimeout: true,
        });
      }
    } catch (error) {
      // Cancelling the save dialog is the user's own choice and needs no message.
      if (!isFileSaveCanceledError(error)) showFailure(error);
    }
  };
}
