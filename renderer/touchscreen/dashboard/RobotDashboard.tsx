/*
 * Puts the dashboard together: the navigation, the welcome dialog during the first set-up, and the
 * recent runs. The list of runs is reduced to one per protocol, but whether a run deserves a card
 * is known only after its card has loaded the protocol. So the carousel is mounted first, its
 * cards report back through a callback, and the title or the empty panel follows from the
 * collected answers.
 */
import { type ReactElement, useCallback, useMemo, useState } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { getErrorStatus } from '#core/api/request-error.ts';
import { useNotifyAllRunsQuery } from '#core/data/notified-queries.ts';
import { useReadFailure } from '#core/frame/failures.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { Navigation } from '../chrome/Navigation.tsx';
import { OddInfoScreen } from '../chrome/OddInfoScreen.tsx';
import { EmptyPanel } from '../shared/EmptyPanel.tsx';
import { useIsUnboxingFlowOngoing } from '../useIsUnboxingFlowOngoing.ts';
import styles from './dashboard.module.css';
import { RecentRunProtocolCarousel } from './RecentRunProtocolCarousel.tsx';
import { getRecentRunsOfUniqueProtocols } from './recent-runs.ts';
import { ServerInitializing } from './ServerInitializing.tsx';
import { WelcomeModal } from './WelcomeModal.tsx';

/**
 * A shared constant, so the memo below sees the same array on each render without data.
 */
const NO_RUNS: RobotRun[] = [];

/** The touchscreen's first page: what has run lately, to run it again. */
export function RobotDashboard(): ReactElement {
  const isUnboxingFlowOngoing = useIsUnboxingFlowOngoing();
  // The flag is read for the initial value only. Later changes neither open nor close the dialog.
  const [showWelcomeModal, setShowWelcomeModal] = useState(isUnboxingFlowOngoing);
  return (
    <>
      <Navigation />
      {showWelcomeModal && <WelcomeModal setShowWelcomeModal={setShowWelcomeModal} />}
      <div className={styles.page}>
        <RecentRuns />
      </div>
    </>
  );
}

function RecentRuns(): ReactElement | null {
  const { t } = useTranslation('device_details');
  const runsQuery = useNotifyAllRunsQuery();
  const { data, failureReason, isLoading } = runsQuery;
  const readFailure = useReadFailure(runsQuery);
  const runs = data?.data ?? NO_RUNS;
  const recentRuns = useMemo(() => getRecentRunsOfUniqueProtocols(runs), [runs]);
  /** By run id, whether the run shows a card. Those of quick transfers show none. */
  const [cards, setCards] = useState<Readonly<Record<string, boolean>>>({});
  // Has to stay the same function between renders. The cards' effects depend on it and each call
  // stores a new object, so a new function per render would report and render without end.
  const onCardResolved = useCallback(
    (runId: string, showsCard: boolean) => setCards(known => ({ ...known, [runId]: showsCard })),
    [],
  );

  // Known from the first attempt on, while others follow.
  if (getErrorStatus(failureReason) === 503) return <ServerInitializing />;
  // Checked after the 503 above, so a server that is starting up gets the waiting screen and not
  // an error.
  if (readFailure !== null) return <OddInfoScreen type="neutral" flex="1" header={readFailure} />;
  if (isLoading) return null;
  const hasCard = recentRuns.some(({ id }) => cards[id]);
  // Empty means that each run has answered and none shows a card. With runs a and b, the answers
  // {a: false} keep the carousel mounted so that b can still report, and {a: false, b: false}
  // bring the panel. An empty list passes at once, since every is true for it. A new run has no
  // answer yet and so brings the carousel back.
  if (!hasCard && recentRuns.every(({ id }) => id in cards)) {
    return <EmptyPanel header={t('no_recent_runs')} description={t('no_recent_runs_description')} />;
  }
  return (
    <>
      {hasCard && (
        <StyledText as="h2" oddStyle="level4HeaderSemiBold" className={styles.title}>
          {t('run_again')}
        </StyledText>
      )}
      <RecentRunProtocolCarousel recentRunsOfUniqueProtocols={recentRuns} onCardResolved={onCardResolved} />
    </>
  );
}
