/*
 * Offers the actions on one past run: open its record, run it again, download its files, clear its
 * pictures or delete it. Each entry hands its work to a hook or callback, and this component
 * decides which entries appear and which are greyed out. Clearing pictures and deleting both lead
 * through a confirmation dialog, the first opened here and the second by the parent. An engaged
 * emergency stop disables the button that opens the menu, and with it every entry.
 */
import type { ReactElement } from 'react';
import { useNavigate } from 'react-router';
import { Icon } from '#components/icons/Icon.tsx';
import { OverflowBtn } from '#components/pointer/OverflowBtn.tsx';
import { PopupMenu, type PopupMenuEntry } from '#components/pointer/PopupMenu.tsx';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { RUN_RECORD_PHOTO_SOURCE } from '#core/analytics/robot-analytics.ts';
import { useCameraAnalytics } from '#core/analytics/useCameraAnalytics.ts';
import { useDeleteRunImagesMutation } from '#core/data/protocol-writes.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { formatTimestamp } from '#core/helpers/times.ts';
import { useIsRobotUpdateAvailable } from '#core/robot-update/offers.ts';
import { useRobotType } from '#core/robots/hooks.ts';
import { getRobotPath } from '#core/robots/robot-path.ts';
import { useIsEstopEngaged } from '#core/upkeep/useIsEstopEngaged.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { showClearRunImagesModal } from './ClearRunImagesModal.tsx';
import { useDownloadRunRecord } from './run-record-downloads.ts';
import { useRunAgain } from './useRunAgain.tsx';

interface HistoricalProtocolRunOverflowMenuProps {
  run: RobotRun;
  robotName: string;
  robotIsBusy: boolean;
  /**
   * Comes from the parent, which has already read the data files of the run for its count.
   */
  runHasImages: boolean;
  /** Asks the user first. */
  deleteRun: () => void;
}

/** What can be done with the record of a run. */
export function HistoricalProtocolRunOverflowMenu({
  run,
  robotName,
  robotIsBusy,
  runHasImages,
  deleteRun,
}: HistoricalProtocolRunOverflowMenuProps): ReactElement {
  const { t } = useTranslation(['device_details', 'shared']);
  const navigate = useNavigate();
  const { makeToast } = useToaster();
  const isEstopEngaged = useIsEstopEngaged(robotName);
  const isUpdateAvailable = useIsRobotUpdateAvailable(robotName);
  // The toast is given as the error callback, so the hook reports a failure itself before it
  // throws the error again.
  const { downloadRunRecord, isDownloading } = useDownloadRunRecord(run, useFailureToast());
  const imageDeletion = useDeleteRunImagesMutation(useDocumentationState());
  const { reportPhotoAccessUsage } = useCameraAnalytics({
    robotType: useRobotType(robotName),
    source: RUN_RECORD_PHOTO_SOURCE,
  });
  // The hook only returns the warning; it must be rendered below to become visible.
  const { runAgain, storageWarning } = useRunAgain(run.id, robotName, 'HistoricalProtocolRun');

  async function download(): Promise<void> {
    try {
      // There is no folder where the user has cancelled.
      const folder = await downloadRunRecord();
      // Besides a cancelled dialog, undefined also stands for a robot that had nothing to give or
      // for a lack of a host, so success is claimed only with a folder.
      if (folder !== undefined) makeToast(t('files_successfully_downloaded'), 'success');
    } catch {
      // It is told by then.
    }
  }

  function clearImages(): void {
    // The modal needs the promise: it waits for it before closing and catches its failure. That is
    // why mutateAsync is passed on.
    showClearRunImagesModal({ onDeleteRunImages: () => imageDeletion.mutateAsync(run.id) });
    reportPhotoAccessUsage({ action: 'delete' });
  }

  // The order here is the order in the menu. isHidden is added to the entry type for this list
  // alone and takes an entry out, while isDisabled leaves it visible. A run without a protocol
  // therefore has no rerun entry at all; a busy robot or a waiting update greys it out, and only
  // the update adds a hint.
  const entries: (PopupMenuEntry & { isHidden?: boolean })[] = [
    {
      text: t('view_run_record'),
      onClick: () => navigate(`${getRobotPath(robotName)}/protocol-runs/${run.id}/run-preview`),
    },
    {
      text: t('rerun_now'),
      isHidden: run.protocolId == null,
      isDisabled: robotIsBusy || isUpdateAvailable,
      hint: isUpdateAvailable ? t('shared:a_software_update_is_available') : null,
      onClick: runAgain,
    },
    {
      text: (
        <>
          {t('download_protocol_files')}
          {isDownloading && <Icon name="qm-spinner" size="0.75rem" spin marginLeft="0.5rem" />}
        </>
      ),
      isDisabled: isDownloading,
      // Nothing waits for this promise, which is fine because download catches its own errors.
      onClick: () => void download(),
    },
    {
      text: t('clear_run_images'),
      isHidden: !runHasImages,
      isDisabled: imageDeletion.isPending,
      onClick: clearImages,
    },
    { text: t('delete_run'), hasDividerAbove: true, onClick: deleteRun },
  ];

  // The warning stands beside the menu and not inside it, so it does not depend on the menu being
  // open.
  return (
    <>
      <PopupMenu entries={entries.filter(({ isHidden }) => !isHidden)}>
        {buttonProps => (
          <OverflowBtn
            {...buttonProps}
            disabled={isEstopEngaged}
            aria-label={formatTimestamp(run.createdAt)}
            menuOf={formatTimestamp(run.createdAt)}
            data-testid="HistoricalProtocolRunOverflowMenu_overflowBtn"
          />
        )}
      </PopupMenu>
      {storageWarning}
    </>
  );
}
