import type { ReactElement } from 'react';
import { createPortal } from 'react-dom';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { RunError, RunStatus } from '#contract/robot-api/runs.ts';
import { getModalPortalEl } from '#core/frame/portals.tsx';
import { useDownloadRunLog } from '#renderer/devices/run-records/useDownloadRunLog.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './RunHeader.module.css';
import type { RunErrors } from './useRunErrors.ts';

export interface RunFailedModalProps {
  runId: string;
  robotName: string;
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
  const { downloadRunLog, isRunLogLoading } = useDownloadRunLog(robotName, runId);
  const hasSucceeded = runStatus === 'succeeded';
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
            {formatText(t('download_run_log'), 'titleCase')}
          </Btn>
          <PrimaryButton onClick={onClose}>{formatText(t('shared:close'), 'capitalize')}</PrimaryButton>
        </div>
      }
    >
      <div className={styles.dialog_text}>
        <ErrorContent
          errors={highestPriorityError === null ? (commandErrorList ?? []) : [highestPriorityError]}
          isSingleError={highestPriorityError !== null}
          runStatus={runStatus}
        />
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {t('branded:run_failed_modal_description_desktop')}
        </StyledText>
      </div>
    </Modal>,
    getModalPortalEl(),
  );
}

function ErrorContent({
  errors,
  isSingleError,
  runStatus,
}: {
  errors: readonly RunError[];
  isSingleError: boolean;
  runStatus: RunStatus;
}): ReactElement {
  const { t } = useTranslation('run_details');
  const count = errors.length;
  function getHeading(): string {
    const [first] = errors;
    if (isSingleError && first) {
      return t('error_info', { errorType: first.errorType, errorCode: first.errorCode ?? '' });
    }
    if (runStatus === 'succeeded') return t(count > 1 ? 'no_of_warnings' : 'no_of_warning', { count });
    return t(count > 1 ? 'no_of_errors' : 'no_of_error', { count });
  }
  return (
    <>
      <StyledText as="p" desktopStyle="bodyDefaultSemiBold">
        {getHeading()}
      </StyledText>
      <div className={styles.error_list}>
        {errors.map(({ id, errorCode, detail }) => (
          <StyledText key={id} as="p" desktopStyle="bodyDefaultRegular">
            {isSingleError ? detail : `${errorCode}: ${detail}`}
          </StyledText>
        ))}
      </div>
    </>
  );
}
