/*
 * Renders one row of the run history: creation time, protocol name, status, number of files and
 * duration, with a menu at the end. The menu only asks for deletion; the row then opens the
 * confirmation dialog and sends the request once the user agrees. While the run is being deleted,
 * alone or with others, a spinner takes the place of the menu, so no further action can be started
 * from it.
 */
import clsx from 'clsx';
import { type ReactElement, useEffect, useState } from 'react';
import { createPortal } from 'react-dom';
import { Tag } from '#components/choices/Tag.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useDeleteRunMutation } from '#core/data/run-writes.ts';
import { getModalPortalEl } from '#core/frame/portals.tsx';
import { EMPTY_TIMESTAMP, formatRunDuration, formatTimestamp } from '#core/helpers/times.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { DeleteRecordsModal } from './DeleteRecordsModal.tsx';
import { HistoricalProtocolRunOverflowMenu } from './HistoricalProtocolRunOverflowMenu.tsx';
import styles from './RecentProtocolRuns.module.css';
import { DisplayRunStatus } from './run-status-chip.tsx';
import { useDeletionFailureToast } from './useDeletionFailureToast.ts';
import { useRunDataFilesByType } from './useRunDataFilesByType.ts';

interface HistoricalProtocolRunProps {
  run: RobotRun;
  protocolName: string;
  robotName: string;
  robotIsBusy: boolean;
  /** It goes together with others. */
  isDeleting?: boolean;
}

/** What is left of one run. */
export function HistoricalProtocolRun({
  run,
  protocolName,
  robotName,
  robotIsBusy,
  isDeleting = false,
}: HistoricalProtocolRunProps): ReactElement {
  const { t } = useTranslation('shared');
  const [isDeletionAsked, setIsDeletionAsked] = useState(false);
  // Each row has its own mutation, so isLoading covers only a deletion started here. One started
  // for the whole list arrives through isDeleting.
  const { deleteRun, isLoading } = useDeleteRunMutation(useDocumentationState());
  const showFailure = useDeletionFailureToast();
  const { csv, jpeg } = useRunDataFilesByType(run.id);
  // A run may come without parameters, which counts as none. With two CSV files, two pictures and
  // one csv_file parameter the count is 2 + 1 + 1 = 4.
  const parameterFiles = (run.runTimeParameters ?? []).filter(({ type }) => type === 'csv_file');
  // All pictures of a run are saved as one file.
  const fileCount = csv.length + Math.min(jpeg.length, 1) + parameterFiles.length;

  function confirmDeletion(): void {
    // The dialog goes before the answer arrives. From then on the spinner shows the progress, and
    // a toast tells of a failure.
    setIsDeletionAsked(false);
    deleteRun({ runId: run.id }).catch(showFailure);
  }

  return (
    <div className={clsx(styles.run, run.status === 'running' && styles.running)}>
      <div className={styles.columns}>
        <div>
          <Tag type="default" text={formatTimestamp(run.createdAt)} shrinkToContent />
        </div>
        <StyledText as="p" desktopStyle="bodyDefaultRegular" className={styles.name} title={protocolName}>
          {protocolName}
        </StyledText>
        <div>
          <DisplayRunStatus runStatus={run.status} />
        </div>
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {fileCount}
        </StyledText>
        <div>
          <RunDuration run={run} />
        </div>
      </div>
      {isDeleting || isLoading ? (
        <Icon name="qm-spinner" size="1.25rem" spin aria-label={t('loading')} />
      ) : (
        <HistoricalProtocolRunOverflowMenu
          run={run}
          robotName={robotName}
          robotIsBusy={robotIsBusy}
          runHasImages={jpeg.length > 0}
          deleteRun={() => setIsDeletionAsked(true)}
        />
      )}
      {isDeletionAsked &&
        createPortal(
          <DeleteRecordsModal
            kind="selectedRun"
            onClose={() => setIsDeletionAsked(false)}
            onConfirm={confirmDeletion}
          />,
          getModalPortalEl(),
        )}
    </div>
  );
}

/**
 * Shows how long a run took, or a clock that moves on every second while it has started but not
 * completed.
 */
function RunDuration({ run }: { run: RobotRun }): ReactElement {
  const { status, startedAt, completedAt } = run;
  const isGoingOn = status !== 'idle' && !!startedAt && !completedAt;
  const [now, setNow] = useState(() => new Date());
  useEffect(() => {
    // Finished and unstarted runs need no timer. As the effect depends on the boolean and not on
    // now, a tick does not restart the interval, and the cleanup stops it once the run completes
    // or the row goes.
    if (!isGoingOn) return;
    const timer = setInterval(() => setNow(new Date()), 1000);
    return () => clearInterval(timer);
  }, [isGoingOn]);
  // The end is completedAt where there is one, otherwise the last tick. From 10:00:00 to 11:00:05
  // the text is 01:00:05; a run that is idle or has no start shows the empty timestamp.
  const text =
    status === 'idle' || !startedAt
      ? EMPTY_TIMESTAMP
      : formatRunDuration(startedAt, completedAt ?? now.toISOString());
  return <Tag type="default" text={text} shrinkToContent />;
}
