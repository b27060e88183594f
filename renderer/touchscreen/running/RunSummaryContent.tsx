/*
 * Shows the final summary of a run: icon and heading for the outcome, the protocol name, the times
 * and the buttons for what comes next. getOutcome condenses the status, the run's errors and the
 * presence of command errors into one object, from which the icon, the heading and the details
 * button follow. The ways on come from the parent, whose pendingWay tells which button shows a
 * spinner. Whether the error modal is open is kept here.
 */
import { type ReactElement, type ReactNode, useState } from 'react';
import { LargeButton } from '#components/buttons/LargeButton.tsx';
import { Icon, type IconName } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { useRunTimes } from '#core/data/run-status-hooks.ts';
import { EMPTY_TIMESTAMP, formatTimestampUtc } from '#core/helpers/times.ts';
import { useRunProtocolSummary } from '#core/runs/run-protocol.ts';
import type { TextKey } from '#renderer/localization/keys.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { RunTimer } from '#renderer/runs/header/RunTimer.tsx';
import { useRunErrors } from '#renderer/runs/header/useRunErrors.ts';
import { RunFailedModal } from './RunFailedModal.tsx';
import styles from './summary.module.css';
import type { EndOfRun } from './useEndOfRun.ts';

export interface RunSummaryContentProps
  extends Pick<EndOfRun, 'pendingWay' | 'returnToDashboard' | 'runAgain'> {
  run: RobotRun;
}

/** How the run has ended and when, with the ways on. */
export function RunSummaryContent({
  run,
  pendingWay,
  returnToDashboard,
  runAgain,
}: RunSummaryContentProps): ReactElement {
  const { t } = useTranslation('run_details');
  const { displayName } = useRunProtocolSummary(run.id);
  const runErrors = useRunErrors(run);
  const [areErrorsShown, setAreErrorsShown] = useState(false);
  // Command errors come from a hook, not from the run, so they are passed in as a flag. While the
  // list is missing the flag is false, and the outcome may change when it arrives.
  const { hasWarnings, hasErrors, icon, heading } = getOutcome(
    run,
    Boolean(runErrors.commandErrorList?.length),
  );
  return (
    <div className={styles.summary}>
      <div className={styles.heading}>
        {icon && <Icon name={icon.name} size="2rem" color={icon.color} />}
        <StyledText as="h1" oddStyle="level3HeaderBold">
          {t(heading)}
        </StyledText>
      </div>
      <StyledText oddStyle="level4HeaderRegular" className={styles.protocol_name}>
        {displayName}
      </StyledText>
      <Times run={run} />
      <div className={styles.buttons}>
        <LargeButton
          buttonType="secondary"
          buttonText={t('return_to_dashboard')}
          iconName={pendingWay === 'return' ? 'qm-spinner' : 'arrow-left'}
          onClick={returnToDashboard}
        />
        <LargeButton
          buttonText={t('run_again')}
          iconName={pendingWay === 'run_again' ? 'qm-spinner' : 'play-round-corners'}
          onClick={runAgain}
        />
        {hasErrors && (
          <LargeButton
            buttonType="alert"
            buttonText={t(hasWarnings ? 'view_warning_details' : 'view_error_details')}
            iconName="info"
            onClick={() => setAreErrorsShown(true)}
          />
        )}
      </div>
      {areErrorsShown && (
        <RunFailedModal
          runStatus={run.status}
          runErrors={runErrors}
          setShowRunFailedModal={setAreErrorsShown}
        />
      )}
    </div>
  );
}

/**
 * The flags steer the details button: hasErrors shows it, hasWarnings picks its wording. A null
 * icon leaves the heading without one.
 */
interface Outcome {
  hasWarnings: boolean;
  hasErrors: boolean;
  icon: { name: IconName; color: string } | null;
  heading: TextKey<'run_details'>;
}

/**
 * For a stopped run, command errors count if it has been in recovery: one such error gives
 * hasErrors false without recovery and true with it. Errors of the run itself count whatever the
 * status. A missing recovery flag is read as false.
 */
function getOutcome(
  { status, errors, hasEverEnteredErrorRecovery: hasRecovered = false }: RobotRun,
  hasCommandErrors: boolean,
): Outcome {
  // Cancelling a run fails the command under way, which is no error.
  const hasErrors = (hasCommandErrors && (status !== 'stopped' || hasRecovered)) || errors.length > 0;
  // Command errors that did not keep the run from succeeding are warnings. hasErrors is true here
  // as well, so the details button still appears.
  const hasWarnings = status === 'succeeded' && hasCommandErrors;
  const outcome = { hasWarnings, hasErrors };
  switch (status) {
    case 'succeeded':
      return {
        ...outcome,
        icon: { name: 'qm-check', color: hasWarnings ? COLORS.yellow50 : COLORS.green50 },
        heading: hasWarnings ? 'run_completed_with_warnings_splash' : 'run_completed_splash',
      };
    // The heading mentions errors if the run has also been in recovery. An error of the run
    // without recovery brings up the details button but leaves the plain heading.
    case 'stopped':
      return {
        ...outcome,
        icon: { name: 'qm-alert', color: COLORS.yellow50 },
        heading: hasRecovered && hasErrors ? 'run_canceled_with_errors_splash' : 'run_canceled_splash',
      };
    // Takes the failed status and those not named above. They share the heading, but the red icon
    // is kept for a failed run.
    default:
      return {
        ...outcome,
        icon: status === 'failed' ? { name: 'qm-alert', color: COLORS.red50 } : null,
        heading: 'run_failed_splash',
      };
  }
}

function Times({ run }: { run: RobotRun }): ReactElement {
  const { t } = useTranslation('run_details');
  const { startedAt, stoppedAt, completedAt } = useRunTimes(run.id);
  // Pairs in the order of display. The label doubles as the React key, so the translated labels
  // must differ from each other.
  const chips: [label: string, value: ReactNode][] = [
    [t('run'), formatTimestampUtc(run.createdAt)],
    [
      t('duration'),
      <RunTimer key="timer" runStatus={run.status} {...{ startedAt, stoppedAt, completedAt }} />,
    ],
    [t('start'), formatTimeOfDayUtc(startedAt)],
    [t('end'), formatTimeOfDayUtc(completedAt)],
  ];
  return (
    <div className={styles.times}>
      {chips.map(([label, value]) => (
        <StyledText key={label} as="div" oddStyle="smallBodyTextRegular" className={styles.time}>
          {`${label}: `}
          {value}
        </StyledText>
      ))}
    </div>
  );
}

/**
 * toISOString converts to UTC, and the slice skips the ten characters of the date and the "T",
 * then drops the fraction: 16:07:09 at an offset of +02:00 becomes "14:07:09 UTC". Null gives the
 * placeholder, whereas a string that cannot be parsed would make toISOString throw.
 */
function formatTimeOfDayUtc(time: string | null): string {
  return time === null ? EMPTY_TIMESTAMP : `${new Date(time).toISOString().slice(11, 19)} UTC`;
}
