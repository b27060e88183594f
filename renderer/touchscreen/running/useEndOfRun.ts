/*
 * Steers the end of a run on the touchscreen, from the splash to the dashboard or a new run. One
 * tip status and one closing function are shared by two parts: the splash, which looks for tips
 * and closes the run if there is nothing to free, and the ways on, which first have the user free
 * the pipettes. Both act on the run only while it is current, since it may be closed from
 * elsewhere at any moment. Analytics reports go out on the tap and on running again.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useNavigate } from 'react-router';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import {
  ANALYTICS_PROCEED_TO_RUN,
  ANALYTICS_QUICK_TRANSFER_RE_RUN_FROM_SUMMARY,
  ANALYTICS_RUN_EVENTS,
} from '#core/analytics/event-names.ts';
import { useRobotAnalyticsData, useTrackEventWithRobotSerial } from '#core/analytics/robot-analytics.ts';
import { useTrackProtocolRunEvent } from '#core/analytics/run-events.ts';
import { useCameraAnalytics } from '#core/analytics/useCameraAnalytics.ts';
import { useTrackEvent } from '#core/analytics/useTrackEvent.ts';
import { isRequestError } from '#core/api/request-error.ts';
import { useAllDataFilesQuery } from '#core/data/protocol-queries.ts';
import { useCurrentRunId } from '#core/data/run-status-hooks.ts';
import { useLatest } from '#core/data/useLatest.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { useDiscoveredRobot, useLocalRobotName } from '#core/robots/hooks.ts';
import { getRobotSerialNumber } from '#core/robots/robot-software.ts';
import { useRunProtocolSummary } from '#core/runs/run-protocol.ts';
import { useCloseCurrentRun } from '#core/runs/useCloseCurrentRun.ts';
import { useHasEndedInRecovery } from '#renderer/runs/header/useHasEndedInRecovery.ts';
import { useRunControls } from '#renderer/runs/useRunControls.ts';
import { type TipAttachmentStatus, useTipAttachmentStatus } from '#renderer/runs/useTipAttachmentStatus.ts';
import { showRemoveTipsModal } from '#renderer/wizards/drop-tip/show-remove-tips-modal.tsx';

export interface EndOfRun {
  isSplashShown: boolean;
  isSplashTapped: boolean;
  tapSplash: () => void;
  /** What the user has chosen, as long as it takes. */
  pendingWay: 'return' | 'run_again' | null;
  returnToDashboard: () => void;
  runAgain: () => void;
}

/** What happens on a touchscreen to a run that has ended, until another one or the dashboard takes its place. */
export function useEndOfRun(run: RobotRun, hasSplash: boolean): EndOfRun {
  // Called once and handed to both parts, so that the count the splash waits for and the pipettes
  // freed later come from the same state.
  const tips = useTipAttachmentStatus({ runId: run.id, runRecord: run });
  const { closeCurrentRun } = useCloseCurrentRun();
  return { ...useSplash(run, hasSplash, tips, closeCurrentRun), ...useWaysOn(run, tips, closeCurrentRun) };
}

type CloseCurrentRun = ReturnType<typeof useCloseCurrentRun>['closeCurrentRun'];

/** The tap that ends the splash also closes the run, unless pipettes must be freed from their tips first. */
function useSplash(
  run: RobotRun,
  hasSplash: boolean,
  { initialPipettesWithTipsCount, determineTipStatus }: TipAttachmentStatus,
  closeCurrentRun: CloseCurrentRun,
): Pick<EndOfRun, 'isSplashShown' | 'isSplashTapped' | 'tapSplash'> {
  const reportFinish = useFinishReport(run);
  const [isSplashShown, setIsSplashShown] = useState(hasSplash);
  const [isSplashTapped, setIsSplashTapped] = useState(false);

  const haveTipsBeenAskedFor = useHasEndedInRecovery(run.current);
  // Compared with false, and with true further down, on purpose: a value that is neither starts
  // neither the search for tips nor the closing.
  const mustLookForTips = run.current && haveTipsBeenAskedFor === false;
  // As an effect event it isn't a dependency, so a new function identity on a later render doesn't
  // start the search again.
  const lookForTips = useEffectEvent(determineTipStatus);
  useEffect(() => {
    if (mustLookForTips) void lookForTips();
  }, [mustLookForTips]);

  const mustClose = run.current && (haveTipsBeenAskedFor === true || initialPipettesWithTipsCount === 0);
  // Whether a tap can be acted on yet. For a current run with a count of null the splash waits;
  // with 0 the run is closed first; with 2 the splash goes at once and the run stays open, so that
  // the summary can deal with the tips.
  const isSettled = !run.current || mustClose || initialPipettesWithTipsCount !== null;
  // Closing may fail. The summary then lets the user try again.
  const leaveSplash = useEffectEvent(() => {
    if (mustClose) closeCurrentRun({ onSettled: () => setIsSplashShown(false) });
    else setIsSplashShown(false);
  });
  // The tap and the tip status may come in either order; whichever is last sets this off. Closing
  // the run leaves isSettled true, so it isn't closed a second time.
  useEffect(() => {
    if (isSplashTapped && isSettled) leaveSplash();
  }, [isSplashTapped, isSettled]);

  return {
    isSplashShown,
    isSplashTapped,
    tapSplash: () => {
      // Further taps while the splash waits would otherwise report the finish again.
      if (isSplashTapped) return;
      setIsSplashTapped(true);
      reportFinish();
    },
  };
}

function useFinishReport({ id: runId }: RobotRun): () => void {
  const robotName = useLocalRobotName();
  const { robotType } = useRunProtocolSummary(runId);
  const robotAnalyticsData = useRobotAnalyticsData(robotName);
  const { trackProtocolRunEvent } = useTrackProtocolRunEvent(runId, robotName);
  const { reportImageCaptureUsage } = useCameraAnalytics({ source: 'runRecord', robotType });
  const files = useAllDataFilesQuery(runId).data?.data ?? [];
  return () => {
    trackProtocolRunEvent({ name: ANALYTICS_RUN_EVENTS.FINISH, properties: robotAnalyticsData ?? undefined });
    // Two JPEG images and one CSV file give an amount of 2.
    const amount = files.filter(({ mimeType }) => mimeType === 'image/jpeg').length;
    reportImageCaptureUsage({ transactionId: runId, amount });
  };
}

function useWaysOn(
  run: RobotRun,
  tips: TipAttachmentStatus,
  closeCurrentRun: CloseCurrentRun,
): Pick<EndOfRun, 'pendingWay' | 'returnToDashboard' | 'runAgain'> {
  const navigate = useNavigate();
  const robotName = useLocalRobotName() ?? 'no name';
  const [pendingWay, setPendingWay] = useState<EndOfRun['pendingWay']>(null);
  // Set once the run is closed, by this screen or from elsewhere. The effect below navigates when
  // the current run id has changed too; pendingWay stays 'return' meanwhile, which keeps further
  // presses out.
  const [isLeaving, setIsLeaving] = useState(false);
  const stay = () => setPendingWay(null);
  const showFailure = useFailureToast();
  const reportRunAgain = useRunAgainReport(run);
  const { reset } = useRunControls(run.id);
  // While the user frees a pipette, the robot may tell of changes.
  const latest = useLatest({ run, tips });

  const isCurrent = useCurrentRunId() === run.id;
  useEffect(() => {
    // Until then the run would take the screen back.
    if (isLeaving && !isCurrent) void navigate('/dashboard');
  }, [isLeaving, isCurrent, navigate]);

  /** False when the user would not. */
  async function freePipettes(): Promise<boolean> {
    let pipette = tips.aPipetteWithTip;
    // Goes through the pipettes one at a time: with tips on two of them the modal is shown twice,
    // then setTipStatusResolved gives null and the loop ends. The run is read through latest
    // because this function outlives the render it was made in, and its own run would still say
    // current after a change.
    while (pipette !== null && latest.current.run.current) {
      if (!(await showRemoveTipsModal(robotName, run.id, pipette))) return false;
      pipette = await latest.current.tips.setTipStatusResolved();
    }
    return true;
  }

  async function returnToDashboard(): Promise<void> {
    if (pendingWay !== null) return;
    setPendingWay('return');
    if (!(await freePipettes())) return stay();
    // The run may have been closed during the wait for the user; then there is nothing left to
    // close.
    if (!latest.current.run.current) {
      setIsLeaving(true);
      return;
    }
    closeCurrentRun({
      onSuccess: () => setIsLeaving(true),
      onError: error => {
        stay();
        if (isRequestError(error)) showFailure(error);
      },
    });
  }

  // When the reset succeeds, pendingWay is left set, so a second press can't ask for another run
  // before the new one takes over. A refusal to free a pipette or a failed reset clears it.
  async function runAgain(): Promise<void> {
    if (pendingWay !== null) return;
    setPendingWay('run_again');
    if (!(await freePipettes())) return stay();
    reportRunAgain();
    // The new run takes the screen by itself.
    reset({ onError: stay });
  }

  // Both ways are async inside; the wrappers drop the promise to fit the plain callbacks of
  // EndOfRun.
  return {
    pendingWay,
    returnToDashboard: () => void returnToDashboard(),
    runAgain: () => void runAgain(),
  };
}

function useRunAgainReport({ id: runId }: RobotRun): () => void {
  const robotName = useLocalRobotName();
  const robot = useDiscoveredRobot(robotName);
  const { displayName, isQuickTransfer } = useRunProtocolSummary(runId);
  const trackEvent = useTrackEvent();
  const { trackEventWithRobotSerial } = useTrackEventWithRobotSerial();
  const { trackProtocolRunEvent } = useTrackProtocolRunEvent(runId, robotName);
  return () => {
    // A quick transfer sends this one event only; any other protocol sends the two below.
    if (isQuickTransfer) {
      trackEventWithRobotSerial({
        name: ANALYTICS_QUICK_TRANSFER_RE_RUN_FROM_SUMMARY,
        properties: { name: displayName },
      });
      return;
    }
    trackEvent({
      name: ANALYTICS_PROCEED_TO_RUN,
      properties: { sourceLocation: 'RunSummary', robotSerialNumber: getRobotSerialNumber(robot) },
    });
    trackProtocolRunEvent({ name: ANALYTICS_RUN_EVENTS.AGAIN });
  };
}
