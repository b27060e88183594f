import { type ReactElement, useEffect, useEffectEvent, useRef } from 'react';
import { useDialogFocus } from '#components/overlays/useDialogFocus.ts';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { useFailureToast } from '#core/frame/failures.ts';
import { getFirstUsbDrive } from '#core/selectors/shell.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { OddInfoScreen } from '#renderer/touchscreen/chrome/OddInfoScreen.tsx';
import { useLogPeriodDeletionStatus } from '../audit-log/log-period-deletion.ts';
import { useDownloadAndDeleteAuditLog } from '../audit-log/useDownloadAndDeleteAuditLog.ts';
import styles from './OnDeviceSaveLogsScreen.module.css';

/** Waits until a computer has saved the log of a finished run, or saves it to a USB drive in the robot. */
export function OnDeviceSaveLogsScreen({ logPeriodId }: { logPeriodId: string }): ReactElement {
  const { t } = useTranslation(['branded', 'access_control']);
  const drive = useAppSelector(getFirstUsbDrive);
  const { downloadAndDeleteAuditLog, isLoading } = useDownloadAndDeleteAuditLog(logPeriodId);
  const showFailure = useFailureToast();
  const screenRef = useRef<HTMLDivElement>(null);
  useDialogFocus(screenRef, { onEscape: () => {} });
  const title = t('download_audit_logs_in_vqpynxwfz_nex');
  return (
    <div
      ref={screenRef}
      role="dialog"
      aria-modal="true"
      aria-label={title}
      tabIndex={-1}
      className={styles.screen}
    >
      <OddInfoScreen
        type="warning"
        textSize="large"
        flex="1"
        header={title}
        subText={t('download_audit_logs_on_device_description')}
      />
      {drive !== undefined && (
        <SmallButton
          buttonText={t('access_control:download_now')}
          iconName={isLoading ? 'qm-spinner' : 'usb'}
          iconPlacement="startIcon"
          disabled={isLoading}
          onClick={() => void downloadAndDeleteAuditLog(drive.path).catch(showFailure)}
        />
      )}
    </div>
  );
}

export interface DeletionOfSavedLogsProps {
  logPeriodId: string;
  /** Gets whether the log has been saved and deleted, by whichever of the robot's clients. */
  onSettled: (isDeleted: boolean) => void;
}

/** The same above any page, for as long as it takes. */
export function DeletionOfSavedLogs({ logPeriodId, onSettled }: DeletionOfSavedLogsProps): ReactElement {
  const { isLoading, isDeleted, isError } = useLogPeriodDeletionStatus(logPeriodId);
  // The robot still tells of an earlier attempt that failed; another one may do better.
  const wasError = useRef(true);

  const settle = useEffectEvent(() => {
    if (isDeleted) onSettled(true);
    else if (isError && !wasError.current) onSettled(false);
    wasError.current = isError;
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change calls for another look
  useEffect(() => {
    if (!isLoading) settle();
  }, [isLoading, isDeleted, isError]);

  return <OnDeviceSaveLogsScreen logPeriodId={logPeriodId} />;
}
