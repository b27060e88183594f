/*
 * Sets up the shared flow for diagnostic files. There is no choiceQuestion, so the download starts
 * as soon as a drive is chosen, and without an onDelete nothing is deleted.
 */
import type { ReactElement } from 'react';
import { useLocalRobotName } from '#core/robots/hooks.ts';
import { DIAGNOSTIC_FILE_TYPES } from '#renderer/access/files/diagnostic-file-types.ts';
import { useDownloadDiagnosticFiles } from '#renderer/access/files/useDownloadDiagnosticFiles.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { DownloadDeleteRecordFlow } from './DownloadDeleteRecordFlow.tsx';

/**
 * Every type is requested each time, so one set made at load serves all downloads.
 */
const ALL_TYPES = new Set(DIAGNOSTIC_FILE_TYPES.map(({ id }) => id));

/** The files stay on the robot. */
export function DownloadDiagnosticFilesWizard({ onClose }: { onClose: () => void }): ReactElement {
  const { t } = useTranslation('device_details');
  const { downloadDiagnosticFiles } = useDownloadDiagnosticFiles(useLocalRobotName() ?? '');
  return (
    <DownloadDeleteRecordFlow
      texts={{
        title: t('download_diagnostic_files'),
        usbQuestion: t('which_usb_device'),
        downloadingText: t('downloading_diagnostic_files'),
        successMessage: t('all_diagnostic_files_downloaded'),
        downloadFailedText: t('diagnostic_files_download_failed'),
      }}
      initialDeleteAfterDownload={false}
      getHeaderSteps={step => ({
        totalSteps: 2,
        currentStep: step === 'success' ? 2 : 1,
        hideStepText: true,
      })}
      onDownload={async mountPath => {
        // Failure has to arrive as a rejection, which the flow turns into downloadFailedText.
        // Whatever resolves here is reported as complete.
        await downloadDiagnosticFiles(ALL_TYPES, mountPath);
        return { isComplete: true };
      }}
      onClose={onClose}
    />
  );
}
