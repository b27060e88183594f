/*
 * Shows the errors of an ended run in a dialog and offers its log for download. The caller passes
 * in the errors it has already read, and RunErrorContent draws them, so opening the dialog starts
 * no request for errors. The status decides between the look of a warning and that of an error.
 */
import type { ReactElement } from 'react';
import { createPortal } from 'react-dom';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { RunStatus } from '#contract/robot-api/runs.ts';
import { getModalPortalEl } from '#core/frame/portals.tsx';
import { useDownloadRunLog } from '#renderer/devices/run-records/useDownloadRunLog.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { RunErrorContent } from './RunErrorContent.tsx';
import styles from './RunHeader.module.css';
import type { RunErrors } from './useRunErrors.ts';

export interface RunFailedModalProps {
  runId: string;
  robotName: string;
  /**
   * Any status other than succeeded is presented as an error.
   */
  runStatus: RunStatus;
  runErrors: RunErrors;
  onClose: () => void;
}

/** What went wrong in a run that has ended, and its log to take along. */
export function RunFailedModal({
  runId,
  robotName,
  runStatus,
  runErrors: { commandErrorList, highestPriorityError },
  onClose,
}: RunFailedModalProps): ReactElement {
  const { t } = useTranslation(['run_details', 'shared', 'branded']);
  // The button is disabled while the log is loading, so a second click can't start another
  // download; the dialog can still be closed meanwhile.
  const { downloadRunLog, isRunLogLoading } = useDownloadRunLog(robotName, runId);
  const hasSucceeded = runStatus === 'succeeded';
  // Used only if there are command errors. With an empty or missing list, as when the run has just
  // a highestPriorityError, the title is run_failed_modal_title, whatever the status.
  const detailsTitle = hasSucceeded ? 'warning_details' : 'error_details';
  return createPortal(
    <Modal
      type={hasSucceeded ? 'warning' : 'error'}
      title={t(commandErrorList?.length ? detailsTitle : 'run_failed_modal_title')}
      onClose={onClose}
      closeOnOutsideClick
      footer={
        <div className={styles.footer}>
          <Btn className={styles.log_link} disabled={isRunLogLoading} onClick={() => void downloadRunLog()}>
            <Icon name="download" size="1rem" />
            {formatText(t('download_run_log'), 'capitalize')}
          </Btn>
          <PrimaryButton onClick={onClose}>{formatText(t('shared:close'), 'capitalize')}</PrimaryButton>
        </div>
      }
    >
      <div className={styles.dialog_text}>
        <RunErrorContent runErrors={{ commandErrorList, highestPriorityError }} runStatus={runStatus} />
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {t('branded:run_failed_modal_description_desktop')}
        </StyledText>
      </div>
    </Modal>,
    getModalPortalEl(),
  );
}
