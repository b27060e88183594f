import { type ReactElement, useState } from 'react';
import { Link } from 'react-router';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Banner } from '#components/notices/Banner.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { useAllDataFilesQuery } from '#core/data/protocol-queries.ts';
import { useRunCommandErrorsQuery } from '#core/data/run-queries.ts';
import { isRunActive, isRunTerminal } from '#core/data/run-status.ts';
import { getHighestPriorityErrorOfList } from '#core/helpers/run-errors.ts';
import { useMostRecentRunId } from '#core/runs/run-protocol.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useRunProtocolAnalysisErrors } from '#renderer/run-setup/readiness/useRunProtocolAnalysisErrors.ts';
import {
  MODULE_LOCATION_NOT_CONFIGURED,
  useWizardDoorStatus,
} from '#renderer/wizards/frame/useWizardDoorStatus.ts';
import styles from './RunHeader.module.css';

export interface RunBannersProps {
  run: RobotRun;
  robotName: string;
  closeCurrentRun: () => void;
  isClosingCurrentRun: boolean;
}

/** What the user should know of a run besides its status. */
export function RunBanners(props: RunBannersProps): ReactElement {
  return (
    <div className={styles.banners}>
      <AnalysisErrorBanner {...props} />
      <DoorBanner {...props} />
      <EndOfRunBanner {...props} />
      <DataFilesBanner {...props} />
    </div>
  );
}

function AnalysisErrorBanner({ run }: RunBannersProps): ReactElement | null {
  const { t } = useTranslation(['run_details', 'shared']);
  const [isOpen, setIsOpen] = useState(false);
  const { analysisErrors } = useRunProtocolAnalysisErrors(run.id);
  if (!analysisErrors?.length) return null;
  return (
    <Banner type="error">
      <StyledText desktopStyle="bodyDefaultRegular">
        {t('protocol_analysis_failed')}{' '}
        {t.rich('view_analysis_error_details', {
          errorLink: <Btn className={styles.link} onClick={() => setIsOpen(true)} />,
        })}
      </StyledText>
      {isOpen && (
        <ErrorModal
          title={t('protocol_analysis_failure')}
          details={analysisErrors.map(({ detail }) => detail)}
          onClose={() => setIsOpen(false)}
        />
      )}
    </Banner>
  );
}

function DoorBanner({ run: { status }, robotName }: RunBannersProps): ReactElement | null {
  const { t } = useTranslation(['run_details', 'shared']);
  const { isDoorOpen, moduleDoorLocation } = useWizardDoorStatus(robotName);
  const isBlocked = status === 'blocked-by-open-door';
  if (!isBlocked && !(isDoorOpen && isRunActive(status))) return null;
  const isUnconfigured = moduleDoorLocation === MODULE_LOCATION_NOT_CONFIGURED;
  const place = { module_door_location: moduleDoorLocation ?? '' };
  function getText(): string {
    if (moduleDoorLocation === null) {
      return status === 'idle' ? t('shared:close_robot_door') : t('close_door_to_resume_run');
    }
    if (isDoorOpen) {
      return isUnconfigured
        ? t('shared:close_unconfigured_stacker_door')
        : t('shared:close_stacker_door', place);
    }
    return isUnconfigured
      ? t('close_unconfigured_stacker_to_resume_run')
      : t('close_stacker_to_resume_run', place);
  }
  return <Banner type="warning">{getText()}</Banner>;
}

function EndOfRunBanner({ run, closeCurrentRun, isClosingCurrentRun }: RunBannersProps): ReactElement | null {
  const { t } = useTranslation('run_details');
  const [isOpen, setIsOpen] = useState(false);
  const hasEnded = isRunTerminal(run.status);
  const isMostRecent = useMostRecentRunId() === run.id;
  const commandErrors =
    useRunCommandErrorsQuery(run.id, { cursor: 0, pageLength: 100 }, { enabled: hasEnded }).data?.data ??
    null;
  if (!hasEnded) return null;

  const runError = run.errors.length === 0 ? null : getHighestPriorityErrorOfList(run.errors);
  const hasSucceeded = run.status === 'succeeded';
  if (hasSucceeded && run.current && commandErrors?.length === 0) {
    return (
      <Banner type="success" onCloseClick={closeCurrentRun} isCloseActionLoading={isClosingCurrentRun}>
        {t('run_completed')}
      </Banner>
    );
  }
  const errors = runError === null ? (commandErrors ?? []) : [runError];
  const isOwnStop = run.status === 'stopped' && run.hasEverEnteredErrorRecovery !== true;
  if (!isMostRecent || isOwnStop || errors.length === 0) return null;
  const without = hasSucceeded ? 'run_completed_with_warnings' : 'run_canceled_with_errors';
  return (
    <Banner type={hasSucceeded ? 'warning' : 'error'}>
      <StyledText desktopStyle="bodyDefaultRegular">
        {runError === null
          ? t(without)
          : t('error_info', { errorType: runError.errorType, errorCode: runError.errorCode ?? '' })}{' '}
        <Btn
          className={styles.link}
          onClick={() => {
            closeCurrentRun();
            setIsOpen(true);
          }}
        >
          {t(hasSucceeded ? 'view_warning_details' : 'view_error_details')}
        </Btn>
      </StyledText>
      {isOpen && (
        <ErrorModal
          title={t(hasSucceeded ? 'warning_details' : 'error_details')}
          details={errors.map(({ errorCode, detail }) => `${errorCode}: ${detail}`)}
          onClose={() => setIsOpen(false)}
        />
      )}
    </Banner>
  );
}

function ErrorModal({
  title,
  details,
  onClose,
}: {
  title: string;
  details: readonly string[];
  onClose: () => void;
}): ReactElement {
  const { t } = useTranslation('shared');
  return (
    <Modal
      type="error"
      title={title}
      onClose={onClose}
      closeOnOutsideClick
      footer={
        <div className={styles.footer}>
          <PrimaryButton onClick={onClose}>{t('close')}</PrimaryButton>
        </div>
      }
    >
      {details.map((detail, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the list never changes while it shows
        <StyledText key={index} as="p" desktopStyle="bodyDefaultRegular">
          {detail}
        </StyledText>
      ))}
    </Modal>
  );
}

function DataFilesBanner({ run, robotName }: RunBannersProps): ReactElement | null {
  const { t } = useTranslation('run_details');
  const files = useAllDataFilesQuery(run.id, { enabled: isRunTerminal(run.status) }).data?.data ?? [];
  const hasImages = files.some(({ mimeType }) => mimeType === 'image/jpeg');
  const hasTables = files.some(({ mimeType }) => mimeType === 'text/csv');
  if (!hasImages && !hasTables) return null;
  const available = hasTables ? 'csv_available_download' : 'images_available_download';
  return (
    <Banner type="informing">
      <StyledText desktopStyle="bodyDefaultRegular">
        <strong>{t(hasImages ? 'download_image_files' : 'download_files')}</strong>{' '}
        {t(hasImages && hasTables ? 'all_available_download' : available)}{' '}
        <Link className={styles.link} to={`/devices/${robotName}/run-history`}>
          {t('view_recent_runs')}
        </Link>
      </StyledText>
    </Banner>
  );
}
