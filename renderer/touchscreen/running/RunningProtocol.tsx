/*
 * Shows a run under way: a step meter, views to swipe through and the dialogs that the run may
 * call for. The run is polled by the id in the route, and one without a protocol goes to a screen
 * of its own. The analysis, the last command and the button handlers are gathered into one object
 * that the views share; it stays null until the analysis is there. Interventions, the door
 * overlay, recovery and cancelling sit beside the views, so they appear whichever view is open.
 */
import clsx from 'clsx';
import { type ReactElement, Suspense, useMemo, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { useParams } from 'react-router';
import { StepMeter } from '#components/status/StepMeter.tsx';
import { useSwipe } from '#components/touchscreen/useSwipe.ts';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { useNotifyRunQuery } from '#core/data/notified-queries.ts';
import { isRunTerminal } from '#core/data/run-status.ts';
import { CURRENT_RUN_POLL_MS, useLastRunCommand, useRunWatch } from '#core/data/run-status-hooks.ts';
import { lazyPage } from '#core/frame/lazy-page.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { useLocalRobotName } from '#core/robots/hooks.ts';
import { useProtocolOfRun } from '#core/runs/run-protocol.ts';
import type { CompletedProtocolAnalysis, RunTimeCommand } from '#definitions/protocol/types.ts';
import { useErrorRecoveryFlows } from '#renderer/error-recovery/core/useErrorRecoveryFlows.ts';
import type { ErrorRecoveryProps } from '#renderer/error-recovery/entry/useErrorRecovery.ts';
import { useErrorImageCapturedToast } from '#renderer/runs/camera/useErrorImageCapturedToast.ts';
import type { InterventionModalProps } from '#renderer/runs/interventions/InterventionModal.tsx';
import { useInterventionModal } from '#renderer/runs/interventions/useInterventionModal.tsx';
import type { ResumeRun } from '#renderer/runs/interventions/useResumeOnce.ts';
import { CancelingRunModal } from '../shared/CancelingRunModal.tsx';
import { ConfirmCancelRunModal } from '../shared/ConfirmCancelRunModal.tsx';
import { RunWithoutProtocol } from '../shared/RunWithoutProtocol.tsx';
import { CurrentRunningProtocolCommand } from './CurrentRunningProtocolCommand.tsx';
import { ImageGalleryList } from './ImageGalleryList.tsx';
import { OpenDoorOverlay } from './OpenDoorOverlay.tsx';
import { RunningProtocolCommandList } from './RunningProtocolCommandList.tsx';
import styles from './running.module.css';
import type { RunningRun } from './running-run.ts';
import { RunningViewSkeleton } from './running-skeletons.tsx';
import { useRunButtons } from './useRunButtons.ts';

// What most runs do without; the page opens sooner.
const ErrorRecoveryFlows = lazyPage<'ErrorRecoveryFlows', ErrorRecoveryProps>(
  () => import('#renderer/error-recovery/entry/ErrorRecoveryFlows.tsx'),
  'ErrorRecoveryFlows',
);
/**
 * A lazy component suspends while its chunk loads, so it needs a Suspense boundary where it is
 * rendered. The boundaries below have no fallback: nothing shows in the gap, and the views stay in
 * place.
 */
const InterventionModal = lazyPage<'InterventionModal', InterventionModalProps>(
  () => import('#renderer/runs/interventions/InterventionModal.tsx'),
  'InterventionModal',
);

/** In the order in which the user swipes through them. */
const VIEWS = ['CurrentRunningProtocolCommand', 'RunningProtocolCommandList', 'ImageGallery'] as const;

/** A run from its start to its end. */
export function RunningProtocol(): ReactElement {
  const { runId = '' } = useParams();
  const run = useNotifyRunQuery(runId, { refetchInterval: CURRENT_RUN_POLL_MS }).data?.data;
  // The loose comparison catches null as well as undefined. A run that has not arrived yet must
  // not end up here, hence the first test.
  if (run !== undefined && run.protocolId == null) return <RunWithoutProtocol run={run} />;
  return (
    <div className={styles.page}>
      {run === undefined ? <RunningViewSkeleton isLarge /> : <Run key={runId} run={run} />}
    </div>
  );
}

/**
 * Mounted with the run id as its key, so the open question about stopping and the chosen view
 * start afresh for another run.
 */
function Run({ run }: { run: RobotRun }): ReactElement {
  const { id: runId, status: runStatus } = run;
  const robotName = useLocalRobotName() ?? 'no name';
  const { displayName, robotType, protocolData: analysis } = useProtocolOfRun(runId);
  const lastRunCommand = useLastRunCommand(runId);
  // Finds the last command in the analysis by its key. The result is -1 without an analysis,
  // without a last command or without a match. The null test matters: before the first command the
  // right side is undefined, and an analysed command without a key would otherwise equal it and
  // pass for the current one.
  const currentIndex = useMemo(
    () => analysis?.commands.findIndex(({ key }) => key != null && key === lastRunCommand?.key) ?? -1,
    [analysis, lastRunCommand?.key],
  );
  const { togglePlayPause, pauseIfRunning, resume } = useRunButtons(run, robotName);
  const [isStopAsked, setIsStopAsked] = useState(false);
  useErrorImageCapturedToast(runId);
  useRunWatch(run);

  // A null analysis is handed on as it is and makes Views show a skeleton. View spreads this
  // object into whichever view is open, so a new field reaches them without further wiring.
  const runningRun: RunningRun | null = analysis && {
    runId,
    runStatus,
    protocolName: displayName ?? '',
    robotType,
    analysis,
    lastRunCommand,
    currentIndex,
    onTogglePlayPause: togglePlayPause,
    // The pause comes before the question, so that the run need not go on while the user decides.
    // Cancelling itself is left to the dialog.
    onStop: () => {
      pauseIfRunning();
      setIsStopAsked(true);
    },
  };
  // The index counts from 0 and the meter from 1: index 4 gives step 5, and -1 gives 0. Of the two
  // stop dialogs, a requested stop wins over the question even while isStopAsked is still true,
  // and a run that ends by itself takes the open question away.
  return (
    <>
      {analysis && <StepMeter totalSteps={analysis.commands.length} currentStep={currentIndex + 1} />}
      <Views run={runningRun} />
      <WaitingFor {...{ run, robotName, analysis, lastRunCommand, resume }} />
      <RunRecovery run={run} analysis={analysis} />
      {runStatus === 'stop-requested' ? (
        <CancelingRunModal />
      ) : (
        isStopAsked &&
        !isRunTerminal(runStatus) && (
          <ConfirmCancelRunModal runId={runId} isActiveRun setShowConfirmCancelRunModal={setIsStopAsked} />
        )
      )}
    </>
  );
}

/** The person that the run waits for, or the door that keeps it from going on. */
function WaitingFor({
  run,
  robotName,
  analysis,
  lastRunCommand,
  resume,
}: {
  run: RobotRun;
  robotName: string;
  analysis: CompletedProtocolAnalysis | null;
  lastRunCommand: RunTimeCommand | null;
  resume: ResumeRun;
}): ReactElement | null {
  const isBlockedByDoor = run.status === 'blocked-by-open-door';
  const { showModal, modalProps } = useInterventionModal({
    runData: run,
    lastRunCommand,
    runStatus: run.status,
    robotName,
    analysis,
    doorIsOpen: isBlockedByDoor,
  });
  // An intervention takes precedence over the door. The hook has been told of the door through
  // doorIsOpen, so the overlay is not stacked on top.
  if (showModal)
    return (
      <Suspense>
        <InterventionModal {...modalProps} onResume={resume} />
      </Suspense>
    );
  return isBlockedByDoor ? createPortal(<OpenDoorOverlay robotName={robotName} />, getTopPortalEl()) : null;
}

function RunRecovery({
  run,
  analysis,
}: {
  run: RobotRun;
  analysis: CompletedProtocolAnalysis | null;
}): ReactElement | null {
  // Called on each render, also while no recovery is active. The flows, and with them their chunk,
  // are first needed when isERActive turns true. The analysis may still be null at that point.
  const recovery = useErrorRecoveryFlows(run.id, run.status);
  if (!recovery.isERActive) return null;
  return (
    <Suspense>
      <ErrorRecoveryFlows {...recovery} runId={run.id} runStatus={run.status} protocolAnalysis={analysis} />
    </Suspense>
  );
}

/** Null while the robot still reads the protocol. */
function Views({ run }: { run: RunningRun | null }): ReactElement {
  // Held above the null check, so a swipe counts even while the skeleton is shown, and the
  // skeleton can take the form of the view that follows.
  const [index, setIndex] = useState(0);
  const { ref, swipeType, setSwipeType } = useSwipe();
  // Handled during render, which React allows for a component's own state: it renders again at
  // once. The swipe has to be cleared here, or the condition would hold on each new render and
  // never settle.
  if (swipeType !== '') {
    setSwipeType('');
    // Clamped at both ends: with three views, a left swipe at index 2 stays at 2, and a right
    // swipe at 0 stays at 0.
    if (swipeType === 'swipe-left') setIndex(Math.min(index + 1, VIEWS.length - 1));
    if (swipeType === 'swipe-right') setIndex(Math.max(index - 1, 0));
  }
  return (
    <>
      <div ref={ref} className={styles.swipe_area}>
        {run === null ? (
          <RunningViewSkeleton isLarge={index === 0} />
        ) : (
          <View name={VIEWS[index]!} run={run} />
        )}
      </div>
      <div className={styles.dots}>
        {VIEWS.map((name, position) => (
          <span key={name} className={clsx(styles.dot, position === index && styles.active_dot)} />
        ))}
      </div>
    </>
  );
}

function View({ name, run }: { name: (typeof VIEWS)[number]; run: RunningRun }): ReactElement {
  // Survives swiping because View stays mounted while its name changes. Kept inside the command
  // view, it would be lost on leaving, and the same command would fade in again on return. It
  // starts as null, so the first command that has a key fades in.
  const lastAnimatedCommand = useRef<string | null>(null);
  // Covers the names in VIEWS, so no return is needed after it. A name added there without a case
  // here would fail the type check.
  switch (name) {
    case 'CurrentRunningProtocolCommand':
      return <CurrentRunningProtocolCommand {...run} lastAnimatedCommand={lastAnimatedCommand} />;
    case 'RunningProtocolCommandList':
      return <RunningProtocolCommandList {...run} />;
    case 'ImageGallery':
      return <ImageGalleryList {...run} />;
  }
}
