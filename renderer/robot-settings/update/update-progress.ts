/*
 * Turns the session in the store into what the user sees: a kind of step, one percentage, a stall
 * warning and the texts. `advanceProgress` is pure and returns null when nothing changes, and the
 * progress hook applies it during rendering until that happens. The stall timer watches the
 * resulting percentage together with the start status from the health query, and the text function
 * combines all of them.
 */
import { useEffect, useRef, useState } from 'react';
import { getErrorStatus } from '#core/api/request-error.ts';
import { useHealthQuery } from '#core/data/system-queries.ts';
import type { RobotUpdateSession } from '#core/robot-update/robot-update-slice.ts';
import { getRobotUpdateDownloadProgress } from '#core/robot-update/selectors.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import type { Translate } from '#renderer/localization/keys.ts';

export const ROBOT_UPDATE_STALL_MS = 600_000;
/** A robot may take long to bring its new software to its instruments. */
export const ROBOT_UPDATE_INITIALIZING_STALL_MS = 2_400_000;
export const ROBOT_INIT_STATUS_POLL_MS = 5000;

/** An update as the user sees it. */
export type RobotUpdateStepKind = 'initial' | 'download' | 'install' | 'restart' | 'finished' | 'error';

export type RobotInitStatus = 'INITIALIZING' | 'SUCCEEDED' | 'FAILED';

/**
 * The order of the checks decides: an error wins over any step, and `ready-for-restart` already
 * counts as restart while the step still says otherwise.
 */
export function getRobotUpdateStepKind(session: RobotUpdateSession | null): RobotUpdateStepKind | null {
  if (session === null) return null;
  const { step, stage, error } = session;
  if (error !== null) return 'error';
  if (step === null && stage === null) return 'initial';
  if (step === 'downloadFile') return 'download';
  if (step === 'finished') return 'finished';
  return step === 'restart' || stage === 'ready-for-restart' ? 'restart' : 'install';
}

export interface Progress {
  /** Of the whole update. */
  percent: number;
  /** Step and stage that the bar moves for. */
  phase: string | null;
  /**
   * Counts the phases begun so far from 0; -1 means none yet.
   */
  phaseIndex: number;
  /** What the phase itself had reported last. */
  phasePercent: number;
  /**
   * Once a download was seen, the bar is split into three shares instead of two.
   */
  hasDownload: boolean;
}

export const NO_PROGRESS: Progress = {
  percent: 0,
  phase: null,
  phaseIndex: -1,
  phasePercent: 0,
  hasDownload: false,
};

/** In these the robot reports no progress of its own. */
const SILENT_PHASES = new Set(['processFile-awaiting-file', 'uploadFile-awaiting-file']);

/** Makes one bar of what each phase reports by itself: every phase has an equal share. Null: as it was. */
export function advanceProgress(
  progress: Progress,
  session: RobotUpdateSession | null,
  downloadPercent: number | null,
): Progress | null {
  if (session === null || (session.step === null && session.stage === null)) {
    // Null once both values are zero. A new object each time would make the hook set state in
    // every render without end.
    return progress.percent === 0 && progress.phasePercent === 0
      ? null
      : { ...progress, percent: 0, phasePercent: 0, hasDownload: session !== null && progress.hasDownload };
  }
  const { step, stage } = session;
  if (step === 'restart' || step === 'finished') {
    return progress.percent === 100 ? null : { ...progress, percent: 100, phasePercent: 100 };
  }
  const phase = `${step}-${stage}`;
  // The bar stays where it was: an error must not move it, and silent phases have nothing to add.
  if (stage === 'error' || SILENT_PHASES.has(phase)) return null;

  const hasDownload = progress.hasDownload || step === 'downloadFile';
  const phaseCount = hasDownload ? 3 : 2;
  // The download is reported per robot outside the session, so its percent comes in separately.
  const phasePercent = (step === 'downloadFile' ? downloadPercent : session.progress) ?? 0;
  // A phase opens only at a value strictly between 0 and 100. If writing has reached 100 and the
  // next stage reports 0, the bar waits.
  if (phase !== progress.phase && phasePercent > 0 && phasePercent < 100) {
    const phaseIndex = progress.phaseIndex + 1;
    const percent = Math.min((100 * phaseIndex) / phaseCount, 100);
    // Puts the bar at the start of the phase's share and leaves its own percent at 0, so that the
    // following call adds it. Phase index 1 of 3 starts at 33.3, and a report of 30 then adds 10.
    return { percent, phase, phaseIndex, phasePercent: 0, hasDownload };
  }
  // Within a phase the bar does not go back, even if a lower value is reported.
  if (phasePercent <= progress.phasePercent) return null;
  const growth = (phasePercent - progress.phasePercent) / phaseCount;
  return { ...progress, percent: Math.min(progress.percent + growth, 100), phasePercent, hasDownload };
}

export function useRobotSoftwareUpdateProgress(
  robotName: string,
  session: RobotUpdateSession | null,
): { updateStep: RobotUpdateStepKind | null; progressPercent: number } {
  const downloadPercent = useAppSelector(state => getRobotUpdateDownloadProgress(state, robotName));
  const [progress, setProgress] = useState(NO_PROGRESS);
  const next = advanceProgress(progress, session, downloadPercent);
  // Setting state while rendering makes React render again at once, before anything stale is
  // shown. It ends because `advanceProgress` comes to null.
  if (next !== null) setProgress(next);
  return { updateStep: getRobotUpdateStepKind(session), progressPercent: (next ?? progress).percent };
}

/** How far the page's robot has come with its start; null while it says nothing. */
export function useRobotUpdateInitializationStatus(): RobotInitStatus | null {
  // Without retries a refusal shows at once, which matters because 503 is itself the sign of a
  // robot that is still starting.
  const { data, error } = useHealthQuery({ refetchInterval: ROBOT_INIT_STATUS_POLL_MS, retry: false });
  // An error is looked at before data, so a failed query is judged by its own status.
  const status = error === null ? data?.status : getErrorStatus(error);
  if (status === 503) return 'INITIALIZING';
  if (status === 200) return 'SUCCEEDED';
  return status === 500 ? 'FAILED' : null;
}

/** Whether nothing has moved for so long that the user should no longer have to wait. */
export function useRobotUpdateStallTimer(
  updateStep: RobotUpdateStepKind | null,
  progressPercent: number,
  initStatus: RobotInitStatus | null,
): boolean {
  const [isStalled, setIsStalled] = useState(false);
  // Refs, because neither the last percent nor the timer should cause a render of its own.
  const lastPercent = useRef<number | null>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => {
    function restart(milliseconds: number): void {
      clearTimeout(timer.current);
      timer.current = setTimeout(() => setIsStalled(true), milliseconds);
    }
    if (updateStep === 'initial' && lastPercent.current !== null) {
      // Forgetting the percent makes the next run of this effect count as movement, even if the
      // bar still stands at 0, and so starts a full wait.
      lastPercent.current = null;
    } else if (progressPercent !== lastPercent.current) {
      lastPercent.current = progressPercent;
      setIsStalled(false);
      // Any change of the percentage withdraws the warning and gives the update another ten
      // minutes.
      restart(ROBOT_UPDATE_STALL_MS);
    } else if (initStatus === 'INITIALIZING') {
      // Reached when the bar stands still, typically at 100 during a restart. It replaces the
      // running wait with forty minutes; further polls with the same status do not run the effect
      // again, so they do not extend it.
      restart(ROBOT_UPDATE_INITIALIZING_STALL_MS);
    }
  }, [updateStep, progressPercent, initStatus]);

  // Kept apart from the effect above: a cleanup there would stop the timer at each change of step,
  // also in runs that start no new one.
  useEffect(() => () => clearTimeout(timer.current), []);
  return isStalled;
}

export function getRobotUpdateProgressText(
  t: Translate<'device_settings'>,
  updateStep: RobotUpdateStepKind | null,
  isStalled: boolean,
  robotName: string,
  initStatus: RobotInitStatus | null,
): { modalBodyText: string; subProgressBarText: string } {
  // The start status comes from polling the health at all times, so it counts only in the restart
  // step.
  const isInitializing = updateStep === 'restart' && initStatus === 'INITIALIZING';
  const subProgressBarText =
    updateStep === 'restart' && isStalled
      ? t('restart_taking_too_long', { robotName })
      : t('do_not_turn_off', { minutes: isInitializing ? 40 : 15 });

  function describeStep(): string {
    if (updateStep === null || updateStep === 'initial' || updateStep === 'error') return '';
    if (updateStep === 'download') return t('downloading_update');
    if (updateStep !== 'restart') return t('installing_update');
    return isInitializing ? t('robot_initializing') : t('restarting_robot');
  }
  return { modalBodyText: describeStep(), subProgressBarText };
}
