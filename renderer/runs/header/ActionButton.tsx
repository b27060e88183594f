/*
 * Shows the one button that drives a run, with its text, icon and click handler chosen from the
 * run's status and from what is known of its protocol. `getAction` makes that choice anew on each
 * render, and its first match wins. Starting and resuming both go through `start`, which first
 * looks for a reason to refuse; questions that come up on the way are shown by `StartQuestions`
 * beside the button.
 */
import type { ReactElement } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Icon, type IconName } from '#components/icons/Icon.tsx';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { ANALYTICS_RUN_EVENTS } from '#core/analytics/event-names.ts';
import { useTrackProtocolRunEvent } from '#core/analytics/run-events.ts';
import { isRunFinishingOrTerminal, isRunRunningOrRecovering } from '#core/data/run-status.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { useProtocolOfRun } from '#core/runs/run-protocol.ts';
import { useRunAgain } from '#renderer/devices/run-records/useRunAgain.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useRunControls } from '../useRunControls.ts';
import styles from './RunHeader.module.css';
import { StartQuestions } from './StartQuestions.tsx';
import { useStartRefusal } from './useStartRefusal.ts';
import { useStartRun } from './useStartRun.ts';

export interface ActionButtonProps {
  run: RobotRun;
  robotName: string;
  attachedModules: readonly AttachedModule[];
  isClosingCurrentRun: boolean;
  /** The user is being asked whether the run shall be cancelled. */
  isCanceling: boolean;
}

interface Action {
  text: string;
  icon: IconName;
  /** Absent while there is nothing to do but wait. */
  onClick?: () => void;
}

/** Starts, pauses, resumes or repeats the run, whichever can come next. */
export function ActionButton({
  run,
  robotName,
  attachedModules,
  isClosingCurrentRun,
  isCanceling,
}: ActionButtonProps): ReactElement {
  const { t } = useTranslation(['run_details', 'shared']);
  const { makeSnackbar } = useToaster();
  const { trackProtocolRunEvent } = useTrackProtocolRunEvent(run.id, robotName);
  const { protocolData, isProtocolAnalyzing } = useProtocolOfRun(run.id);
  const { pause, isPauseRunActionLoading } = useRunControls(run.id);
  const refusal = useStartRefusal(run, robotName, isClosingCurrentRun);
  const { runAgain, storageWarning } = useRunAgain(run.id, robotName, 'RunRecordDetail');
  // `StartQuestions` below gets this same object, so that the button and the questions work on one
  // attempt to start.
  const startRun = useStartRun(run, robotName, attachedModules, false, isCanceling);

  // A refusal doesn't disable the button: the click is taken, and the snackbar tells why nothing
  // starts.
  function start(): void {
    if (refusal !== null) makeSnackbar(refusal);
    else startRun.start();
  }

  // The order of the checks matters. A running run whose protocol is still unknown gets Pause,
  // while a finished one in the same position shows the analysis spinner and can't be repeated
  // yet.
  function getAction(): Action {
    const { status } = run;
    // A robot that moves can be paused whatever else is known of its run.
    if (isRunRunningOrRecovering(status)) {
      const pauseOnce = () => {
        pause();
        trackProtocolRunEvent({ name: ANALYTICS_RUN_EVENTS.PAUSE });
      };
      // While the request is on its way the button looks the same but has no handler, so a second
      // click neither pauses again nor tracks another event.
      return {
        text: t('pause_run'),
        icon: 'pause',
        onClick: isPauseRunActionLoading ? undefined : pauseOnce,
      };
    }
    if (protocolData === null || isProtocolAnalyzing)
      return { text: t('analyzing_on_robot'), icon: 'qm-spinner' };
    // Comes before the checks of the status, so a finished run can't be repeated while it is still
    // being closed.
    if (isClosingCurrentRun) return { text: t('shared:robot_is_busy'), icon: 'qm-spinner' };
    if (status === 'stop-requested') return { text: t('canceling_run'), icon: 'qm-spinner' };
    if (isRunFinishingOrTerminal(status)) return { text: t('run_again'), icon: 'play', onClick: runAgain };
    // Whatever status is left by now is either idle or one that can be resumed.
    const text = t(status === 'idle' ? 'start_run' : 'resume_run');
    return startRun.isStarting ? { text, icon: 'qm-spinner' } : { text, icon: 'play', onClick: start };
  }

  // The spinner icon doubles as the mark for being busy: it sets `aria-busy` and the rotation, and
  // no action that has it comes with a handler.
  const { text, icon, onClick } = getAction();
  return (
    <>
      <PrimaryButton onClick={onClick} aria-busy={icon === 'qm-spinner'}>
        <span className={styles.button_content}>
          <Icon name={icon} size="1rem" spin={icon === 'qm-spinner'} />
          {text}
        </span>
      </PrimaryButton>
      {storageWarning}
      <StartQuestions startRun={startRun} robotName={robotName} />
    </>
  );
}
