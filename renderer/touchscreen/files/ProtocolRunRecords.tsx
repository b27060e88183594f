/*
 * Lists the runs in a table, newest first, and opens a menu for the one whose button was pressed.
 * Runs and protocols come from separate queries and are joined for the name of each row. The
 * chosen run is the only state; the menu and the wizard it renders live as long as that is set,
 * and both end through the same close function.
 */
import { type ReactElement, useState } from 'react';
import { Chip, type ChipType } from '#components/choices/Chip.tsx';
import type { ListItemType } from '#components/lists/ListItem.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { RobotRun, RunStatus } from '#contract/robot-api/runs.ts';
import { useNotifyAllRunsQuery } from '#core/data/notified-queries.ts';
import { useProtocolsQuery } from '#core/data/protocol-queries.ts';
import { useReadFailure } from '#core/frame/failures.ts';
import { formatTimestamp } from '#core/helpers/times.ts';
import { getProtocolName } from '#renderer/access/files/protocol-names.ts';
import { getRunStatusChipProps } from '#renderer/devices/run-records/run-status-chip.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { RecordMenu } from './RecordMenu.tsx';
import { RecordRow } from './RecordRow.tsx';
import { RecordTable } from './RecordTable.tsx';
import { DownloadDeleteRunRecordWizard } from './wizards/run-record-wizards.tsx';

/**
 * Only these two statuses have colours of their own; any other falls back to OTHER_LOOK, so a new
 * status needs no entry to be shown.
 */
const LOOKS: Partial<Record<RunStatus, { row: ListItemType; chip: ChipType }>> = {
  succeeded: { row: 'success', chip: 'success' },
  failed: { row: 'error', chip: 'error' },
};
const OTHER_LOOK = { row: 'default', chip: 'neutral' } as const;

/** What is left of the robot's runs. */
export function ProtocolRunRecords(): ReactElement {
  const { t } = useTranslation(['device_details', 'run_details']);
  const runsQuery = useNotifyAllRunsQuery();
  const readFailure = useReadFailure(runsQuery);
  // toSorted makes a copy, which matters because the array belongs to the query's cache and other
  // components read it. Subtracting a from b puts the later date first.
  const runs = (runsQuery.data?.data ?? []).toSorted(
    (a, b) => Date.parse(b.createdAt) - Date.parse(a.createdAt),
  );
  const protocols = useProtocolsQuery().data?.data;
  // Holds the run itself and not its id, so the wizard still has its data after the run has
  // vanished from the list.
  const [openRun, setOpenRun] = useState<RobotRun | null>(null);
  const close = () => setOpenRun(null);
  return (
    <>
      <RecordTable
        columns={[t('protocol_name'), t('last_run_date'), t('run_status')]}
        emptyText={readFailure ?? (runsQuery.isSuccess && runs.length === 0 && t('no_run_records_found'))}
      >
        {runs.map(run => {
          // For example, a run that was stopped by the user isn't in LOOKS and gets the default
          // row with a neutral chip.
          const look = LOOKS[run.status] ?? OTHER_LOOK;
          return (
            <RecordRow
              key={run.id}
              type={look.row}
              protocolName={getProtocolName(run, protocols)}
              onOpenMenu={() => setOpenRun(run)}
            >
              <StyledText as="p" oddStyle="bodyTextRegular">
                {formatTimestamp(run.createdAt)}
              </StyledText>
              <Chip
                type={look.chip}
                text={getRunStatusChipProps(run.status, t).statusText}
                chipSize="small"
                background={false}
              />
            </RecordRow>
          );
        })}
      </RecordTable>
      {openRun && (
        <RecordMenu
          downloadText={t('download_protocol_files')}
          deleteText={t('delete_protocol_files')}
          renderWizard={initialDeleteAfterDownload => (
            <DownloadDeleteRunRecordWizard
              run={openRun}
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
