/*
 * Stacks the notices about one run. Each is a component that gets the same props, does its own
 * lookups and returns null when it has nothing to say, so they come and go independently. Module
 * and door notices belong to a run that hasn't ended, those about its outcome and data files to
 * one that has. EndOfRunBanner either hands over to SuccessBanner or tells of errors and opens
 * RunFailedModal with the errors it has already read. Closing the run is left to the callback from
 * the parent.
 */
import { type ReactElement, useEffect, useMemo, useState } from 'react';
import { Link } from 'react-router';
import { Banner } from '#components/notices/Banner.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { useAllDataFilesQuery } from '#core/data/protocol-queries.ts';
import { isRunActive, isRunTerminal } from '#core/data/run-status.ts';
import {
  useMostRecentRunAnalysis,
  useMostRecentRunId,
  useRunProtocolSummary,
} from '#core/runs/run-protocol.ts';
import { getUnknownModuleModels } from '#definitions/modules/helpers.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useRunProtocolAnalysisErrors } from '#renderer/run-setup/readiness/useRunProtocolAnalysisErrors.ts';
import {
  MODULE_LOCATION_NOT_CONFIGURED,
  useWizardDoorStatus,
} from '#renderer/wizards/frame/useWizardDoorStatus.ts';
import { ProtocolAnalysisErrorModal } from './ProtocolAnalysisErrorModal.tsx';
import { RunFailedModal } from './RunFailedModal.tsx';
import styles from './RunHeader.module.css';
import { useRunErrors } from './useRunErrors.ts';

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
      <UnknownModulesBanner {...props} />
      <DoorBanner {...props} />
      <EndOfRunBanner {...props} />
      <DataFilesBanner {...props} />
    </div>
  );
}

/** The dialog opens by itself for each new analysis that has failed; the banner brings it back. */
function AnalysisErrorBanner({ run, robotName }: RunBannersProps): ReactElement | null {
  const { t } = useTranslation('run_details');
  const { analysisErrors } = useRunProtocolAnalysisErrors(run.id);
  const { displayName } = useRunProtocolSummary(run.id);
  // Remembers which list was closed and compares it by identity. Null differs from any list, so
  // the dialog is open at first and again after a click on the link; a new list differs from the
  // closed one and opens it too. This needs the hook to return the same array as long as the
  // errors are the same.
  const [closedErrors, setClosedErrors] = useState<typeof analysisErrors>(null);
  if (!analysisErrors?.length) return null;
  return (
    <Banner type="error">
      <StyledText desktopStyle="bodyDefaultRegular">
        {t('protocol_analysis_failed')}{' '}
        {t.rich('view_analysis_error_details', {
          errorLink: <Btn className={styles.link} onClick={() => setClosedErrors(null)} />,
        })}
      </StyledText>
      {closedErrors !== analysisErrors && (
        <ProtocolAnalysisErrorModal
          errors={analysisErrors}
          robotName={robotName}
          displayName={displayName}
          onClose={() => setClosedErrors(analysisErrors)}
        />
      )}
    </Banner>
  );
}

/** Drawings and set-up leave these out. */
function UnknownModulesBanner({ run }: RunBannersProps): ReactElement | null {
  const { t } = useTranslation('run_details');
  const commands = useMostRecentRunAnalysis(run.id)?.commands;
  // The empty fallback is made inside the callback, because a new array among the dependencies
  // would defeat the memo on each render.
  const models = useMemo(() => getUnknownModuleModels(commands ?? []), [commands]);
  if (models.length === 0 || isRunTerminal(run.status)) return null;
  return (
    <Banner type="warning">
      <StyledText desktopStyle="bodyDefaultRegular">
        {t('unknown_modules', { modules: models.join(', ') })}
      </StyledText>
    </Banner>
  );
}

/**
 * Shown when the status itself says that a door blocks the run, or when a door is open during an
 * active run. The resume texts are for the case between: the run is still blocked though no door
 * is reported open any more.
 */
function DoorBanner({ run: { status }, robotName }: RunBannersProps): ReactElement | null {
  const { t } = useTranslation(['run_details', 'shared']);
  const { isDoorOpen, moduleDoorLocation } = useWizardDoorStatus(robotName);
  const isBlocked = status === 'blocked-by-open-door';
  if (!isBlocked && !(isDoorOpen && isRunActive(status))) return null;
  const isUnconfigured = moduleDoorLocation === MODULE_LOCATION_NOT_CONFIGURED;
  // The empty text is only for the type: with a null location getText returns before it uses
  // place.
  const place = { module_door_location: moduleDoorLocation ?? '' };
  function getText(): string {
    // Without a module location the text speaks of the robot's own door.
    if (moduleDoorLocation === null) {
      return isDoorOpen ? t('shared:close_robot_door') : t('close_door_to_resume_run');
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
  return (
    <Banner type="warning">
      <StyledText desktopStyle="bodyDefaultRegular">{getText()}</StyledText>
    </Banner>
  );
}

/** Most runs are closed by themselves right after their end: a notice that goes with that would only make the page jump. */
const SUCCESS_DELAY_MS = 2000;

function SuccessBanner({
  closeCurrentRun,
  isClosingCurrentRun,
}: Pick<RunBannersProps, 'closeCurrentRun' | 'isClosingCurrentRun'>): ReactElement | null {
  const { t } = useTranslation('run_details');
  const [isDue, setIsDue] = useState(false);
  // The time counts from mounting, which is when the run is first seen as succeeded, current and
  // without command errors. If the run is closed after 500 ms, the parent stops rendering this,
  // the cleanup clears the timer and the notice never shows.
  useEffect(() => {
    const timer = setTimeout(() => setIsDue(true), SUCCESS_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);
  if (!isDue) return null;
  return (
    <Banner type="success" onCloseClick={closeCurrentRun} isCloseActionLoading={isClosingCurrentRun}>
      <StyledText desktopStyle="bodyDefaultRegular">{t('run_completed')}</StyledText>
    </Banner>
  );
}

function EndOfRunBanner({
  run,
  robotName,
  closeCurrentRun,
  isClosingCurrentRun,
}: RunBannersProps): ReactElement | null {
  const { t } = useTranslation('run_details');
  const [isOpen, setIsOpen] = useState(false);
  // Hooks come before the early returns below, so each render calls the same ones whatever the
  // status.
  const isMostRecent = useMostRecentRunId() === run.id;
  const runErrors = useRunErrors(run);
  const { commandErrorList, highestPriorityError } = runErrors;
  if (!isRunTerminal(run.status)) return null;

  const hasSucceeded = run.status === 'succeeded';
  // A list that hasn't been loaded fails the comparison with 0, so success isn't announced before
  // it is known that there are no command errors.
  if (hasSucceeded && run.current && commandErrorList?.length === 0) {
    return <SuccessBanner {...{ closeCurrentRun, isClosingCurrentRun }} />;
  }
  const hasErrors = highestPriorityError !== null || Boolean(commandErrorList?.length);
  // A missing recovery flag counts as no recovery. A stopped run with one command error therefore
  // stays silent if it never entered recovery, and gets the error banner if it did.
  const isOwnStop = run.status === 'stopped' && run.hasEverEnteredErrorRecovery !== true;
  if (!isMostRecent || isOwnStop || !hasErrors) return null;
  const summary = hasSucceeded ? 'run_completed_with_warnings' : 'run_canceled_with_errors';
  return (
    <Banner type={hasSucceeded ? 'warning' : 'error'}>
      <StyledText desktopStyle="bodyDefaultRegular">
        {highestPriorityError === null
          ? t(summary)
          : t('error_info', {
              errorType: highestPriorityError.errorType,
              errorCode: highestPriorityError.errorCode ?? '',
            })}{' '}
        <Btn
          className={styles.link}
          onClick={() => {
            // This branch doesn't look at run.current, and isOpen is kept here rather than in the
            // dialog's parent page, so closing the run doesn't take the dialog away.
            closeCurrentRun();
            setIsOpen(true);
          }}
        >
          {t(hasSucceeded ? 'view_warning_details' : 'view_error_details')}
        </Btn>
      </StyledText>
      {isOpen && (
        <RunFailedModal
          runId={run.id}
          robotName={robotName}
          runStatus={run.status}
          runErrors={runErrors}
          onClose={() => setIsOpen(false)}
        />
      )}
    </Banner>
  );
}

function DataFilesBanner({ run, robotName }: RunBannersProps): ReactElement | null {
  const { t } = useTranslation('run_details');
  // Files are asked for only after the run has ended; until the answer is there the list is empty
  // and no banner shows.
  const files = useAllDataFilesQuery(run.id, { enabled: isRunTerminal(run.status) }).data?.data ?? [];
  const hasImages = files.some(({ mimeType }) => mimeType === 'image/jpeg');
  const hasTables = files.some(({ mimeType }) => mimeType === 'text/csv');
  if (!hasImages && !hasTables) return null;
  // Used only when there is one kind of file. With both images and tables the heading is the one
  // for images and the sentence is all_available_download.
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
