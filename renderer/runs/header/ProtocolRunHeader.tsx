/*
 * Polls one run and draws its header: name, banners, times, buttons, progress and the dialogs for
 * recovery and end. ProtocolRunHeader owns the query and the two ways off the page, a lost robot
 * and a deleted run. Header is mounted only when the run is loaded, so everything below can take
 * it as given. The same run object goes down to each part, so one poll result moves them all
 * together. The state of closing the current run is likewise held once, in Header, and shared by
 * the banners, the end dialog and the action button.
 */
import { type ReactElement, type ReactNode, type Ref, useEffect, useEffectEvent, useState } from 'react';
import { createPortal } from 'react-dom';
import { Link, useNavigate } from 'react-router';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { Skeleton } from '#components/status/Skeleton.tsx';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { ANALYTICS_LAUNCH_PROTOCOL_VISUALIZATION } from '#core/analytics/event-names.ts';
import { useTrackEvent } from '#core/analytics/useTrackEvent.ts';
import { getErrorBody, getErrorStatus } from '#core/api/request-error.ts';
import { useAttachedModules } from '#core/data/hardware-queries.ts';
import { useNotifyRunQuery } from '#core/data/notified-queries.ts';
import { useOpenWayForRunActions } from '#core/data/run-queries.ts';
import { isRunActive, isRunTerminal } from '#core/data/run-status.ts';
import { RUN_STATUS_POLL_MS, useRunTimes, useRunWatch } from '#core/data/run-status-hooks.ts';
import { getModalPortalEl } from '#core/frame/portals.tsx';
import { useToaster } from '#core/frame/toaster-context.ts';
import { formatTimestamp } from '#core/helpers/times.ts';
import { useIsRobotLost } from '#core/robots/hooks.ts';
import { getRobotPath } from '#core/robots/robot-path.ts';
import {
  useMostRecentRunAnalysis,
  useProtocolOfRun,
  useRunProtocolSummary,
  useStoredAnalysisForRun,
} from '#core/runs/run-protocol.ts';
import { useCloseCurrentRun } from '#core/runs/useCloseCurrentRun.ts';
import { useRunCreatedAtTimestamp } from '#core/runs/useRunCreatedAtTimestamp.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { OFFSETS_CONFLICT } from '#core/store/position-check/state.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import type { ProtocolConfig } from '#definitions/protocol/types.ts';
import { useTellSilence } from '#renderer/devices/robot-page/useTellSilence.ts';
import { DisplayRunStatus } from '#renderer/devices/run-records/run-status-chip.tsx';
import { useErrorRecoveryFlows } from '#renderer/error-recovery/core/useErrorRecoveryFlows.ts';
import { ErrorRecoveryFlows } from '#renderer/error-recovery/entry/ErrorRecoveryFlows.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { OffsetsConflict } from '#renderer/run-setup/position-check/OffsetsConflict.tsx';
import { selectSourcedOffsets } from '#renderer/run-setup/position-check/selectors.ts';
import { useRunControls } from '../useRunControls.ts';
import { ActionButton } from './ActionButton.tsx';
import { ConfirmCancelModal } from './ConfirmCancelModal.tsx';
import { RunBanners } from './RunBanners.tsx';
import styles from './RunHeader.module.css';
import { RunProgressMeter } from './RunProgressMeter.tsx';
import { EMPTY_TIMESTAMP, RunTimer } from './RunTimer.tsx';
import { useRunEnd } from './useRunEnd.tsx';
import { useRunFinishAnalytics } from './useRunFinishAnalytics.ts';

/**
 * Milliseconds between two requests for the attached modules, which are polled only while the run
 * is active.
 */
const MODULES_POLL_MS = 5000;

export interface ProtocolRunHeaderProps {
  runId: string;
  robotName: string;
  /** Another run is being made of this one, which is left alone meanwhile. */
  isCloning?: boolean;
  /** Somebody measures for it: the page stays even without its robot. */
  isMeasuring?: boolean;
  onJumpToStep: (index: number) => void;
  ref?: Ref<HTMLDivElement>;
}

/** What run this is, how it stands, and what can be done with it. */
export function ProtocolRunHeader({
  runId,
  robotName,
  isCloning = false,
  isMeasuring = false,
  onJumpToStep,
  ref,
}: ProtocolRunHeaderProps): ReactElement {
  const { t } = useTranslation('run_details');
  // Switching the query off doesn't by itself say that data is gone, so the rendering below tests
  // isCloning on its own and shows the skeleton even if an earlier answer is still held.
  const { data, error } = useNotifyRunQuery(runId, {
    refetchInterval: RUN_STATUS_POLL_MS,
    enabled: !isCloning,
  });
  const run = data?.data;
  const navigate = useNavigate();
  const { makeToast } = useToaster();
  const [wasKnown, setWasKnown] = useState(false);
  // Setting state during render makes React render again at once; the check of wasKnown keeps that
  // from looping. The flag is never set back, so it still tells that the run was seen after its
  // data is gone.
  if (run !== undefined && !wasKnown) setWasKnown(true);
  // Unplugged from the USB cable, a robot has no address any more, and the run can't be known.
  const mustLeave = useIsRobotLost(robotName) && wasKnown && !isMeasuring;
  // A robot that can't be found when the page opens doesn't send the user away, as wasKnown is
  // still false; only one lost after its run was seen does. If the robot is lost during a
  // measurement, the effect fires when isMeasuring turns false and the robot is still lost.
  useEffect(() => {
    if (mustLeave) void navigate('/devices');
  }, [mustLeave, navigate]);
  useTellSilence(robotName);

  // As an effect event this reads the latest texts, toaster and robot name without being a
  // dependency. The effect below therefore runs on a change of isDeleted alone, and a new t or
  // navigate can't bring the toast a second time.
  const leaveDeletedRun = useEffectEvent(() => {
    makeToast(t('run_is_deleted'), 'warning', { closeButton: true });
    // Replacing the history entry keeps the Back button from leading to the deleted run again.
    void navigate(getRobotPath(robotName), { replace: true });
  });
  // Something else may answer at the robot's address: only a robot tells in this form what it lacks.
  const isMissing = getErrorStatus(error) === 404 && getErrorBody(error).errors !== undefined;
  // During cloning a missing run doesn't count as deleted, so neither the toast nor the redirect
  // breaks in on it.
  const isDeleted = isMissing && !isCloning;
  useEffect(() => {
    if (isDeleted) leaveDeletedRun();
  }, [isDeleted]);

  return (
    <div ref={ref}>
      {isCloning || run === undefined ? (
        <Skeleton width="100%" height="14rem" backgroundSize="47rem" />
      ) : (
        <Header run={run} robotName={robotName} onJumpToStep={onJumpToStep} />
      )}
    </div>
  );
}

/**
 * Holds the hooks that need a loaded run. It is unmounted while a clone is being made, so state
 * below it, such as an open cancel dialog, starts afresh afterwards.
 */
function Header({
  run,
  robotName,
  onJumpToStep,
}: {
  run: RobotRun;
  robotName: string;
  onJumpToStep: (index: number) => void;
}): ReactElement {
  // The banners get this wrapped in a function without parameters, so a click event handed to
  // their callback can't end up as an argument here.
  const { closeCurrentRun, isClosingCurrentRun } = useCloseCurrentRun();
  const endDialog = useRunEnd(run, robotName, closeCurrentRun, isClosingCurrentRun);
  useRunFinishAnalytics(run, robotName);
  useOpenWayForRunActions(run.id, { enabled: !isRunTerminal(run.status) });
  useRunWatch(run);
  // The conflict dialog is only for the current run: a past run whose offsets are still marked as
  // in conflict shows nothing.
  const hasOffsetsConflict =
    useAppSelector(state => selectSourcedOffsets(state, run.id)) === OFFSETS_CONFLICT && run.current;
  return (
    <section className={styles.header}>
      <ProtocolName run={run} />
      <RunBanners
        run={run}
        robotName={robotName}
        closeCurrentRun={() => closeCurrentRun()}
        isClosingCurrentRun={isClosingCurrentRun}
      />
      <UpperSection run={run} robotName={robotName} isClosingCurrentRun={isClosingCurrentRun} />
      <LowerSection run={run} robotName={robotName} />
      <RunProgressMeter run={run} robotName={robotName} onJumpToStep={onJumpToStep} />
      {hasOffsetsConflict && <OffsetsConflict runId={run.id} isOnDevice={false} />}
      <RunRecovery run={run} />
      {endDialog}
    </section>
  );
}

/**
 * Both hooks stand before the early return because React needs the same hooks in each render. The
 * three props built here are spread after the recovery object, so they win where names are the
 * same.
 */
function RunRecovery({ run }: { run: RobotRun }): ReactElement | null {
  const recovery = useErrorRecoveryFlows(run.id, run.status);
  const protocolAnalysis = useMostRecentRunAnalysis(run.id);
  if (!recovery.isERActive) return null;
  const props = { runId: run.id, runStatus: run.status, protocolAnalysis };
  return <ErrorRecoveryFlows {...recovery} {...props} />;
}

/**
 * Text and link are decided apart: a missing protocolId, null or undefined, gives the fixed text,
 * while the link depends on protocolKey alone. A named protocol without a key is thus shown as
 * plain text.
 */
function ProtocolName({ run }: { run: RobotRun }): ReactElement {
  const { t } = useTranslation('run_details');
  const { displayName, protocolKey } = useRunProtocolSummary(run.id);
  const name = (
    <StyledText as="h2" desktopStyle="headingSmallBold">
      {run.protocolId == null ? t('run_without_protocol') : displayName}
    </StyledText>
  );
  return protocolKey === null ? name : <Link to={`/protocols/${protocolKey}`}>{name}</Link>;
}

/**
 * A string gets the standard text style, while an element is put in as it is. That is how the
 * status chip and the timer keep their own look.
 */
function LabeledValue({
  label,
  value,
  isAnnounced = false,
}: {
  label: string;
  value: ReactNode;
  /** A screen reader tells each change. */
  isAnnounced?: boolean;
}): ReactElement {
  return (
    <div className={styles.value} role={isAnnounced ? 'status' : undefined}>
      <StyledText desktopStyle="bodyDefaultRegular" color="var(--grey-60)">
        {label}
      </StyledText>
      {typeof value === 'string' ? <StyledText desktopStyle="bodyDefaultRegular">{value}</StyledText> : value}
    </div>
  );
}

function UpperSection({
  run,
  robotName,
  isClosingCurrentRun,
}: {
  run: RobotRun;
  robotName: string;
  isClosingCurrentRun: boolean;
}): ReactElement {
  const { t } = useTranslation('run_details');
  // True means that the dialog is open, not that a stop was sent. The dialog doesn't depend on
  // isActive, so when the run ends the cancel button goes at once and the dialog closes through
  // its own effect.
  const [isCanceling, setIsCanceling] = useState(false);
  const { pause } = useRunControls(run.id);
  const { startedAt, stoppedAt, completedAt } = useRunTimes(run.id);
  const isActive = isRunActive(run.status);
  const attachedModules = useAttachedModules({ refetchInterval: MODULES_POLL_MS, enabled: isActive });

  // A running run is paused first, so that it doesn't go on while the user considers the question.
  // In any other active status the dialog opens without a pause. Going back only closes the dialog
  // and sends nothing to resume the run.
  function cancel(): void {
    if (run.status === 'running') pause();
    setIsCanceling(true);
  }
  return (
    <div className={styles.section}>
      <LabeledValue label={t('run')} value={useRunCreatedAtTimestamp(run.id) ?? ''} />
      <LabeledValue label={t('status')} value={<DisplayRunStatus runStatus={run.status} />} isAnnounced />
      <LabeledValue
        label={t('run_time')}
        value={<RunTimer runStatus={run.status} {...{ startedAt, stoppedAt, completedAt }} />}
      />
      <div className={styles.buttons}>
        {isActive && (
          <PrimaryButton variant="warning" onClick={cancel}>
            {t('cancel_run')}
          </PrimaryButton>
        )}
        {run.protocolId != null && (
          <ActionButton {...{ run, robotName, attachedModules, isClosingCurrentRun, isCanceling }} />
        )}
      </div>
      {isCanceling &&
        createPortal(
          <ConfirmCancelModal
            runId={run.id}
            robotName={robotName}
            runStatus={run.status}
            onClose={() => setIsCanceling(false)}
          />,
          getModalPortalEl(),
        )}
    </div>
  );
}

function LowerSection({ run, robotName }: { run: RobotRun; robotName: string }): ReactElement {
  const { t } = useTranslation('run_details');
  const { makeSnackbar } = useToaster();
  const navigate = useNavigate();
  const trackEvent = useTrackEvent();
  const { startedAt, completedAt } = useRunTimes(run.id);
  const createdAt = useRunCreatedAtTimestamp(run.id) ?? '';
  const { robotType, protocolKey, protocolData } = useProtocolOfRun(run.id);
  // This config decides whether the protocol can be visualized, while protocolData from the line
  // above gives only the number of commands for analytics.
  const config = useStoredAnalysisForRun(run.id)?.config;

  // Only a config that is known and too old is refused. For Python, apiVersion [2, 13] ends in the
  // snackbar and [2, 14] goes on; without a stored config the user is let through as well.
  function visualize(): void {
    if (config !== undefined && !canBeVisualized(config)) {
      makeSnackbar(
        t(config.protocolType === 'python' ? 'out_of_date_protocol_python' : 'out_of_date_protocol_json'),
      );
      return;
    }
    // Sent after the check, so refused attempts aren't counted. Without protocol data the number
    // of commands is given as 0.
    trackEvent({
      name: ANALYTICS_LAUNCH_PROTOCOL_VISUALIZATION,
      properties: {
        sourceLocation: 'protocol run',
        numberOfAtomicCommands: protocolData?.commands.length ?? 0,
      },
    });
    // A slash inside the timestamp or the key would start a new path segment, hence the encoding.
    // The run id stands in for a missing key, so that segment isn't left empty.
    const run_ = `/devices/${robotName}/protocol-runs/${run.id}`;
    void navigate(
      `${run_}/${encodeURIComponent(createdAt)}/${encodeURIComponent(protocolKey ?? run.id)}/visualization`,
    );
  }
  return (
    <div className={styles.section}>
      <LabeledValue
        label={t('protocol_start')}
        value={startedAt ? formatTimestamp(startedAt) : EMPTY_TIMESTAMP}
      />
      <LabeledValue
        label={t('protocol_end')}
        value={completedAt ? formatTimestamp(completedAt) : EMPTY_TIMESTAMP}
      />
      {run.status === 'idle' && run.protocolId != null && robotType === QM3_ROBOT_TYPE && (
        <div className={styles.buttons}>
          <SecondaryButton onClick={visualize}>{t('visualize')}</SecondaryButton>
        </div>
      )}
    </div>
  );
}

/**
 * Major and minor are kept as two numbers, since 2.9 comes before 2.14 as a version but not as a
 * decimal.
 */
const FIRST_PYTHON_API = [2, 14];
const FIRST_JSON_SCHEMA = 6;

/** Analyses of older protocols lack what the pictures are drawn from. */
function canBeVisualized({ protocolType, apiVersion = [], schemaVersion = 0 }: ProtocolConfig): boolean {
  // A missing schemaVersion counts as 0 and a missing apiVersion as 0.0, so an analysis that
  // doesn't tell its version is taken as too old.
  if (protocolType === 'json') return schemaVersion >= FIRST_JSON_SCHEMA;
  const [major = 0, minor = 0] = apiVersion;
  const [firstMajor, firstMinor] = FIRST_PYTHON_API as [number, number];
  // The minor number matters only when the majors are equal: [3, 0] passes because 3 > 2, [2, 14]
  // because 14 >= 14, and [2, 13] fails both parts.
  return major > firstMajor || (major === firstMajor && minor >= firstMinor);
}
