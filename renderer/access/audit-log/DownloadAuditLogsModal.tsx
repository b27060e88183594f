/*
 * Offers the download of an audit log in two layers. `DownloadAuditLogsModal` only draws the
 * warning and its button, and leaves the work to its caller. `DownloadAuditLogsModalContent` joins
 * it to one log period: it runs the download and deletion behind a progress toast and also watches
 * the deletion status. The parent is told through `onDeleted` or `onFailed` and has to take the
 * modal away itself.
 */
import { type ReactElement, useEffect, useEffectEvent } from 'react';
import { createPortal } from 'react-dom';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { getModalPortalEl } from '#core/frame/portals.tsx';
import { useProgressToast } from '#core/frame/progress-toast.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useLogPeriodDeletionStatus } from './log-period-deletion.ts';
import { useDownloadAndDeleteAuditLog } from './useDownloadAndDeleteAuditLog.ts';

export interface DownloadAuditLogsModalProps {
  onDownload: () => void;
  isLoading: boolean;
  closeOnOutsideClick?: boolean;
  /**
   * The content component below passes none, and leaves closing by an outside click off as well.
   */
  onClose?: () => void;
}

export function DownloadAuditLogsModal({
  onDownload,
  isLoading,
  closeOnOutsideClick = false,
  onClose,
}: DownloadAuditLogsModalProps): ReactElement {
  const { t } = useTranslation('access_control');
  // Drawn into the shared modal element, so the styles and clipping of the place that opens it
  // don't affect it.
  return createPortal(
    <Modal
      type="warning"
      title={t('download_audit_logs')}
      closeOnOutsideClick={closeOnOutsideClick}
      onClose={onClose}
    >
      <StyledText as="p" desktopStyle="bodyDefaultRegular">
        {t('download_audit_logs_description')}
      </StyledText>
      <LayoutBox justifyContent="flex-end" marginTop="1.5rem">
        <PrimaryButton
          type="button"
          display="flex"
          alignItems="center"
          gap="0.5rem"
          disabled={isLoading}
          onClick={onDownload}
        >
          <Icon name={isLoading ? 'qm-spinner' : 'download'} spin={isLoading} size="1rem" />
          {t('download_now')}
        </PrimaryButton>
      </LayoutBox>
    </Modal>,
    getModalPortalEl(),
  );
}

export interface DownloadAuditLogsModalContentProps {
  logPeriodId: string;
  /** The log is no longer on the robot, whoever has saved it. */
  onDeleted: () => void;
  /**
   * Not called when the login or the note was cancelled; the modal then stays for another try.
   */
  onFailed: (error: unknown) => void;
}

/** Stays until the log of a finished run has been saved, or couldn't be. */
export function DownloadAuditLogsModalContent({
  logPeriodId,
  onDeleted,
  onFailed,
}: DownloadAuditLogsModalContentProps): ReactElement {
  const { t } = useTranslation('device_details');
  const { makeToast } = useToaster();
  const showProgress = useProgressToast();
  const showFailure = useFailureToast();
  const { downloadAndDeleteAuditLog, isLoading } = useDownloadAndDeleteAuditLog(logPeriodId);
  const deletion = useLogPeriodDeletionStatus(logPeriodId);
  // Nothing is concluded while the status is still loading.
  const isDeleted = !deletion.isLoading && deletion.isDeleted;

  // An effect event calls the latest `onDeleted` without being a dependency, so a parent that
  // passes a new function on each render doesn't set off the effect again.
  const closeDeleted = useEffectEvent(() => onDeleted());
  useEffect(() => {
    if (isDeleted) closeDeleted();
  }, [isDeleted]);

  async function download(): Promise<void> {
    try {
      await showProgress(t('downloading_log_periods'), downloadAndDeleteAuditLog);
      makeToast(t('files_successfully_downloaded'), 'success');
      // The effect above may report the same deletion once the status shows it, so `onDeleted` has
      // to bear being called twice.
      onDeleted();
    } catch (error) {
      showFailure(error);
      // The toast is shown for either kind of error, but only a failure that isn't a documented
      // mutation error ends the parent's wait.
      if (!isDocumentedMutationError(error)) onFailed(error);
    }
  }
  return <DownloadAuditLogsModal isLoading={isLoading} onDownload={() => void download()} />;
}
