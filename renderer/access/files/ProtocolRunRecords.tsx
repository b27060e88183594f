/*
 * Shows the runs kept on a robot as rows that can be ticked and opened, and lets the user download
 * or remove the ticked ones. Protocols are matched to runs by id, and useRunRecordActions does the
 * work and reports which runs are being deleted. A removal first passes through a confirmation
 * dialog, drawn in the modal portal.
 */
import { type ReactElement, useMemo, useState } from 'react';
import { createPortal } from 'react-dom';
import { InSight } from '#components/lists/InSight.tsx';
import { useNotifyAllRunsQuery } from '#core/data/notified-queries.ts';
import { useProtocolsQuery } from '#core/data/protocol-queries.ts';
import { useReadFailure } from '#core/frame/failures.ts';
import { getModalPortalEl } from '#core/frame/portals.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { DeleteRecordsModal } from '../../devices/run-records/DeleteRecordsModal.tsx';
import { FileSection } from './FileSection.tsx';
import { RunRecord } from './RunRecord.tsx';
import { useRowSelection } from './useRowSelection.ts';
import { useRunRecordActions } from './useRunRecordActions.ts';

/**
 * Given to InSight for each row alike, whatever the run holds.
 */
const USUAL_ROW_HEIGHT = 56;

/** What is left of a robot's runs. They are saved before they are deleted. */
export function ProtocolRunRecords({ robotName }: { robotName: string }): ReactElement {
  const { t } = useTranslation('device_details');
  const runsQuery = useNotifyAllRunsQuery();
  const readFailure = useReadFailure(runsQuery);
  // A reversed copy, which leaves the query's array as it was. It is rebuilt when the data
  // changes, not on each render, so the selection hook gets a stable list.
  const runs = useMemo(() => (runsQuery.data?.data ?? []).toReversed(), [runsQuery.data]);
  const protocols = useProtocolsQuery().data?.data;
  const selection = useRowSelection(runs);
  // Runs that have left the list drop out here, even if their ids are still ticked.
  const selectedRuns = runs.filter(({ id }) => selection.selectedIds.has(id));
  const { downloadRuns, removeRuns, isRemoving, deletingIds } = useRunRecordActions(robotName);
  const [isDeletionAsked, setIsDeletionAsked] = useState(false);

  // The dialog closes before the removal starts and comes back after 'cancelled' alone, with the
  // ticks left as they are; any other outcome keeps it closed.
  async function deleteSelected(): Promise<void> {
    setIsDeletionAsked(false);
    if ((await removeRuns(selectedRuns)) === 'cancelled') setIsDeletionAsked(true);
  }

  // The text for an empty list waits until the query has succeeded. Before that the column titles
  // stand above no rows, so a slow answer is not mistaken for a robot without runs. A read failure
  // takes the place of that text.
  return (
    <>
      <FileSection
        title={t('protocol_run_records')}
        columns={
          readFailure !== null || (runsQuery.isSuccess && runs.length === 0)
            ? null
            : [t('date'), t('protocol'), t('status'), t('files')]
        }
        emptyText={readFailure ?? t('no_recent_runs')}
        selection={selection}
        isBusy={isRemoving}
        hasOpeningRows
        onDownloadSelected={() => void downloadRuns(selectedRuns)}
        onDeleteSelected={() => setIsDeletionAsked(true)}
      >
        {runs.map(run => (
          <InSight key={run.id} usualHeight={USUAL_ROW_HEIGHT}>
            <RunRecord
              run={run}
              runProtocol={protocols?.find(({ id }) => id === run.protocolId)}
              isSelected={selection.selectedIds.has(run.id)}
              isDeleting={deletingIds.has(run.id)}
              onToggle={() => selection.toggleOne(run.id)}
            />
          </InSight>
        ))}
      </FileSection>
      {isDeletionAsked &&
        createPortal(
          <DeleteRecordsModal
            kind="selectedRuns"
            onClose={() => setIsDeletionAsked(false)}
            onConfirm={() => void deleteSelected()}
          />,
          getModalPortalEl(),
        )}
    </>
  );
}
