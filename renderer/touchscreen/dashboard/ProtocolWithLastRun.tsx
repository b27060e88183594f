/*
 * Shows a protocol's card with its status, name and the time its last run ended, and starts a new
 * run when tapped. The status combines the run's own result with a check of the hardware the
 * protocol needs. A tap takes one of two ways: a protocol with run time parameters opens its own
 * page, and others have the last run cloned while a loading page is shown. The clone's callbacks
 * then lead on to the set-up of the new run, or back to the dashboard.
 */
import clsx from 'clsx';
import { type ReactElement, useState } from 'react';
import { generatePath, useNavigate } from 'react-router';
import { Chip, type ChipType } from '#components/choices/Chip.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { Skeleton } from '#components/status/Skeleton.tsx';
import type { ProtocolResource, RobotRun } from '#contract/robot-api/runs.ts';
import { ANALYTICS_PROCEED_TO_RUN } from '#core/analytics/event-names.ts';
import { useTrackEvent } from '#core/analytics/useTrackEvent.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { getRobotProtocolDisplayName } from '#core/helpers/stored-protocol-name.ts';
import { useCloneRun } from '#core/runs/useCloneRun.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import {
  useProtocolHardwareStatus,
  useRunTimeParametersById,
} from '#renderer/run-setup/readiness/useProtocolHardware.ts';
import { useHardwareStatusText } from '../protocols/useHardwareStatusText.ts';
import { formatTimeAgo, useTimeAgoContext } from '../shared/time-ago.ts';
import styles from './dashboard.module.css';

/**
 * Translation keys by run status. A status that isn't listed gets no word.
 */
const STATUS_WORDS = { stopped: 'canceled', succeeded: 'completed', failed: 'failed' } as const;

interface ProtocolWithLastRunProps {
  runData: RobotRun;
  protocolData: ProtocolResource;
}

/** A protocol with its newest run. A tap prepares another run like that one. */
export function ProtocolWithLastRun({ runData, protocolData }: ProtocolWithLastRunProps): ReactElement {
  const { t } = useTranslation('device_details');
  const navigate = useNavigate();
  const trackEvent = useTrackEvent();
  const showFailure = useFailureToast();
  // Set by the first tap and reset only when cloning fails, since the other outcomes leave the
  // page.
  const [isStarting, setIsStarting] = useState(false);
  const endText = useRunEndText(runData);
  const { missingProtocolHardware, conflictedSlots, isLoading } = useProtocolHardwareStatus(protocolData.id);
  const hardwareText = useHardwareStatusText(missingProtocolHardware, conflictedSlots);
  const hasParameters = useRunTimeParametersById(protocolData.id).length > 0;
  const { cloneRun, isLoadingRun } = useCloneRun(runData.id, {
    onSuccess: ({ data }) => void navigate(generatePath('/runs/:runId/setup', { runId: data.id })),
    // By now the user is on the loading page that runAgain opened, so a failure has to bring them
    // back as well as show the message.
    onError: error => {
      showFailure(error);
      setIsStarting(false);
      void navigate('/dashboard');
    },
  });
  // Stands below the hooks, because React needs the same hooks to run on each render, with or
  // without the skeleton.
  if (isLoading || isLoadingRun) {
    return <Skeleton width="25.8125rem" height="24.5rem" borderRadius="1rem" backgroundSize="64rem" />;
  }

  // A bad run outranks the hardware check. The strict comparison matters: a run whose ok is
  // undefined isn't bad and is judged by its missing hardware.
  function getKind(): ChipType {
    if (runData.ok === false) return 'error';
    return missingProtocolHardware.length === 0 ? 'success' : 'warning';
  }

  function runAgain(): void {
    // Ignores further taps once the first has taken effect, so that one card doesn't create
    // several runs.
    if (isStarting) return;
    setIsStarting(true);
    // Cloning would skip the choice of parameter values, so these protocols go to their page
    // instead. No run is created and no event is tracked on this way.
    if (hasParameters) {
      void navigate(generatePath('/protocols/:protocolId', { protocolId: protocolData.id }));
      return;
    }
    cloneRun();
    trackEvent({
      name: ANALYTICS_PROCEED_TO_RUN,
      properties: { sourceLocation: 'RecentRunProtocolCard' },
    });
    // Doesn't wait for the clone. The loading page covers the time until onSuccess or onError
    // navigates again.
    void navigate('/run-loading');
  }

  return (
    <Btn
      type="button"
      className={clsx(styles.card, styles[getKind()])}
      aria-label="RecentRunProtocolCard"
      onClick={runAgain}
    >
      <span className={styles.status}>
        <Chip
          type={getKind()}
          background={false}
          text={runData.ok === false ? formatText(t('bad_run'), 'capitalize') : hardwareText}
        />
        {isStarting && <Icon name="qm-spinner" size="2.5rem" spin aria-label="icon_qm-spinner" />}
      </span>
      <StyledText as="span" oddStyle="level2HeaderBold" className={styles.name}>
        {getRobotProtocolDisplayName(protocolData)}
      </StyledText>
      <StyledText as="span" oddStyle="bodyTextRegular" className={styles.end}>
        {endText}
      </StyledText>
    </Btn>
  );
}

/**
 * Joins the status word and the time since the end. For 'stopped' that is the translation of
 * 'canceled' followed by the time. For an unlisted status the word is empty, and trim removes the
 * space left in front so that capitalizing meets the first letter.
 */
function useRunEndText({ status, completedAt }: RobotRun): string {
  const { t } = useTranslation('device_details');
  const context = useTimeAgoContext();
  // The loose comparison covers both null and undefined, so a run that hasn't ended yields an
  // empty text.
  if (completedAt == null) return '';
  const word = status in STATUS_WORDS ? t(STATUS_WORDS[status as keyof typeof STATUS_WORDS]) : '';
  return formatText(`${word} ${formatTimeAgo(completedAt, context)}`.trim(), 'capitalize');
}
