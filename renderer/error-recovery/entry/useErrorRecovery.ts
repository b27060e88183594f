/*
 * Joins the question of who leads a recovery to the means of carrying it out.
 * useRecoveryActiveUser supplies the intents and leadership checks, and an intent of its own is
 * what makes the wizard open; useRecoveryUtils takes these and returns the routes and commands for
 * the screens. Both launch and cancel pass through enter, which takes the lead before anything
 * moves. Beside that, one effect resets the recovery when the wizard closes, and another resumes a
 * paused recovery that nobody leads.
 */
import { useEffect, useEffectEvent, useMemo } from 'react';
import type { RunStatus } from '#contract/robot-api/runs.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import type { RecoveryIntent } from '#core/data/shared-client-data.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { getIsOnDevice } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import type { CompletedProtocolAnalysis } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { isStackerError, STACKER_ERROR_KINDS } from '../core/error-kinds.ts';
import { matchFailedCommand } from '../core/failed-command.ts';
import type { RecoveryRouteProps } from '../core/recovery-props.ts';
import type { ActiveErrorRecovery } from '../core/useErrorRecoveryFlows.ts';
import { useRecoveryUtils } from '../core/useRecoveryUtils.ts';
import { useRecoveryActiveUser } from './useRecoveryActiveUser.ts';

export interface ErrorRecoveryProps extends Omit<ActiveErrorRecovery, 'isERActive'> {
  runId: string;
  runStatus: RunStatus;
  protocolAnalysis: CompletedProtocolAnalysis | null;
}

export interface ErrorRecovery {
  /** What another client is leading. */
  foreignIntent: RecoveryIntent | null;
  endForeignRecovery: () => void;
  isWizardOpen: boolean;
  /** For the screens of the wizard. */
  routeProps: RecoveryRouteProps;
  /** These two stand outside of the wizard, and open it. */
  launch: () => Promise<void>;
  cancel: () => Promise<void>;
}

/** Who recovers a run, and how they begin. The same for desktop and touchscreen. */
export function useErrorRecovery({
  failedCommand: byRunRecord,
  runLwDefsByUri,
  ...page
}: ErrorRecoveryProps): ErrorRecovery {
  const { runStatus, protocolAnalysis } = page;
  const { t } = useTranslation('error_recovery');
  const { makeToast } = useToaster();
  const isOnDevice = useAppSelector(getIsOnDevice);
  const {
    ownIntent,
    foreignIntent,
    enterWizard,
    leaveWizard,
    leaveIfCanceling,
    endForeignRecovery,
    isNobodyLeading,
    ...leadership
  } = useRecoveryActiveUser();
  const isWizardOpen = ownIntent !== null;

  const { reset, ...routeProps } = useRecoveryUtils({
    ...page,
    failedCommand: useMemo(
      () => matchFailedCommand(byRunRecord, protocolAnalysis),
      [byRunRecord, protocolAnalysis],
    ),
    runLwDefsByUri,
    allRunDefs: useMemo(() => Object.values(runLwDefsByUri), [runLwDefsByUri]),
    // Only this kind of robot can be recovered, so that is certain before the analysis is there.
    robotType: protocolAnalysis?.robotType ?? QM3_ROBOT_TYPE,
    isOnDevice,
    hasLaunchedRecovery: ownIntent === 'recovering',
    isActiveUser: isWizardOpen,
    leadership,
    onReturn: leaveIfCanceling,
  });
  const { routeUpdateActions, recoveryCommands, recoveryActionMutationUtils, analytics } = routeProps;

  const startOver = useEffectEvent(reset);
  useEffect(() => {
    // Registered while the wizard is open, so that the reset comes when it closes or the page goes
    // away. As an effect event, reset is no dependency; otherwise a new function on a later render
    // would start the user over in mid-recovery.
    if (isWizardOpen) return () => startOver();
  }, [isWizardOpen]);

  const isNobodyRecovering = !isWizardOpen && foreignIntent === null;
  // A null foreignIntent may also mean that the entry hasn't been read yet, so this is only a
  // first condition: resume asks the robot again before it acts.
  const mustResume = isNobodyRecovering && runStatus === 'awaiting-recovery-paused';
  const resume = useEffectEvent(async () => {
    if (await isNobodyLeading()) await recoveryActionMutationUtils.resumeRecovery();
  });
  useEffect(() => {
    if (mustResume) void resume();
  }, [mustResume]);

  /** Whether the user can begin. */
  function enter(intent: RecoveryIntent, action: string): boolean {
    // Comes before enterWizard, so that a refusal neither opens the wizard nor writes an entry
    // that would keep others out.
    if (runStatus === 'awaiting-recovery-blocked-by-open-door') {
      const isAboutStacker = isStackerError(routeProps.errorKind);
      makeToast(t(isAboutStacker ? 'close_robot_and_stacker_door' : 'close_door_to_resume'), 'warning');
      return false;
    }
    enterWizard(intent);
    analytics.reportErrorEvent(byRunRecord, action);
    return true;
  }

  async function launch(): Promise<void> {
    if (!enter('recovering', 'launch-recovery')) return;
    const { homeExceptPlungers, homePipetteZAxes } = recoveryCommands;
    const home = STACKER_ERROR_KINDS.includes(routeProps.errorKind) ? homeExceptPlungers : homePipetteZAxes;
    // moveRobot's result tells whether the homing worked, not why it didn't, so the reason is
    // noted on the way. The error is thrown on, as moveRobot has to learn of the failure too.
    let hasThoughtBetter = false;
    const isHomed = await routeUpdateActions.moveRobot(() =>
      home().catch((error: unknown) => {
        hasThoughtBetter = isDocumentedMutationError(error);
        throw error;
      }),
    );
    // Without the note for the log the wizard closes. After any other failure neither branch runs,
    // and the wizard stays open.
    if (hasThoughtBetter) leaveWizard();
    else if (isHomed) await routeUpdateActions.handleMotionRouting(false);
  }

  return {
    foreignIntent,
    endForeignRecovery,
    isWizardOpen,
    routeProps,
    launch,
    cancel: async () => {
      if (!enter('canceling', 'cancel-run')) return;
      // Tip removal reads this option to decide where it leads: for 'cancel-run' it ends in
      // cancelling the run instead of fetching new tips.
      routeProps.currentRecoveryOptionUtils.setSelectedRecoveryOption('cancel-run');
      await routeUpdateActions.proceedToRouteAndStep('cancel-run');
    },
  };
}
