/*
 * Two wizards that save run records to a USB drive and can delete the runs from the robot
 * afterwards, one for a single run and one for all of them. Each hands DownloadDeleteRecordFlow
 * its texts and a save function. That function downloads first and resolves with an onDelete
 * callback, which the flow calls only if deletion is wanted. A save that throws gives the flow no
 * callback, so nothing is deleted after a failed download.
 */
import type { ReactElement } from 'react';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useNotifyAllRunsQuery } from '#core/data/notified-queries.ts';
import { useDeleteRunMutation } from '#core/data/run-writes.ts';
import { useLocalRobotName } from '#core/robots/hooks.ts';
import {
  useDownloadRunRecord,
  useDownloadRunRecords,
} from '#renderer/devices/run-records/run-record-downloads.ts';
import { useDeleteRuns } from '#renderer/devices/run-records/useDeleteRuns.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { DownloadDeleteRecordFlow, type SavedRecords } from './DownloadDeleteRecordFlow.tsx';

interface DownloadDeleteRunRecordWizardProps {
  run: RobotRun;
  initialDeleteAfterDownload: boolean;
  onClose: () => void;
}

export function DownloadDeleteRunRecordWizard({
  run,
  initialDeleteAfterDownload,
  onClose,
}: DownloadDeleteRunRecordWizardProps): ReactElement {
  const { t } = useTranslation('device_details');
  const { downloadRunRecord } = useDownloadRunRecord(run);
  const { deleteRun } = useDeleteRunMutation(useDocumentationState());

  async function save(mountPath: string): Promise<SavedRecords> {
    const folder = await downloadRunRecord(mountPath);
    // The download can end without a folder and without throwing. It has to become an error here,
    // or the flow would take the record as saved and go on to delete the run.
    if (folder === undefined) throw new Error('The robot has sent no record.');
    // A single run is either saved or not, so there is no partial result, and the texts below need
    // no incompleteText.
    return {
      isComplete: true,
      async onDelete() {
        await deleteRun({ runId: run.id });
        return 'deleted';
      },
    };
  }

  return (
    <DownloadDeleteRecordFlow
      texts={{
        title: t('download_run_record'),
        usbQuestion: t('which_usb_for_run_record'),
        choiceQuestion: initialDeleteAfterDownload ? undefined : t('delete_run_record_after_download'),
        downloadingText: t('downloading_run_record'),
        deletingText: t('deleting_run_record'),
        successMessage: t('run_record_downloaded'),
        downloadFailedText: t('run_record_download_failed'),
        deleteFailedText: t('run_record_delete_failed'),
      }}
      initialDeleteAfterDownload={initialDeleteAfterDownload}
      onDownload={save}
      onClose={onClose}
    />
  );
}

/**
 * Both uses of this wizard start with deletion switched on. What differs is whether choiceQuestion
 * gives the user the chance to say no, and what the title and the success message say.
 */
interface RunRecordsWizardProps {
  /** Without it the user is asked whether they shall be deleted. */
  isForDeletion?: boolean;
  onClose: () => void;
}

/** For all runs of the robot. */
export function RunRecordsWizard({ isForDeletion = false, onClose }: RunRecordsWizardProps): ReactElement {
  const { t } = useTranslation('device_details');
  // Empty until the query has answered; save uses the list of the latest render.
  const runs = useNotifyAllRunsQuery().data?.data ?? [];
  const { mutateAsync: download } = useDownloadRunRecords(useLocalRobotName() ?? '');
  const { deleteSelectedRuns } = useDeleteRuns(useDocumentationState());

  async function save(destination: string): Promise<SavedRecords> {
    const savedRuns = await download({ runs, destination });
    // Fewer runs may come back than were asked for. With 5 runs and 4 saved, isComplete is false
    // and the flow can show incompleteText.
    return {
      isComplete: savedRuns.length === runs.length,
      async onDelete() {
        // Deletes what the download returned, not the whole list, so a run that wasn't saved stays
        // on the robot.
        await deleteSelectedRuns(savedRuns);
        return 'deleted';
      },
    };
  }

  return (
    <DownloadDeleteRecordFlow
      texts={{
        title: t(isForDeletion ? 'delete_all_protocol_run_records' : 'download_all_protocol_run_records'),
        usbQuestion: t('which_usb_for_protocol_files'),
        choiceQuestion: isForDeletion ? undefined : t('delete_records_after_download'),
        downloadingText: t('downloading_all_protocol_files'),
        deletingText: t('deleting_all_run_records'),
        successMessage: t(
          isForDeletion ? 'all_protocol_run_records_deleted' : 'all_protocol_files_downloaded',
        ),
        downloadFailedText: t('run_records_download_failed'),
        incompleteText: t('some_runs_not_deleted'),
        deleteFailedText: t('run_records_delete_failed'),
      }}
      initialDeleteAfterDownload
      onDownload={save}
      onClose={onClose}
    />
  );
}
