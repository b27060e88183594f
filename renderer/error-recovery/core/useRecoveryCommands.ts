/*
 * Turns the user's choices during error recovery into robot commands and run actions. Retry and
 * skip enter the motion page, send the commands that make up for the failed step, then confirm the
 * lead, store a new policy rule if one is wanted, and resume the run. The other commands go out
 * singly and leave the motion page to their caller. Failures pass through one place that leads the
 * user on and then rethrows, so a caller must expect a rejection even though the page has already
 * changed. Questions asked just before a movement have a time limit.
 */
import { useState } from 'react';
import type { CreateCommand } from '#contract/robot-api/commands.ts';
import { useDocumentationState, useReusableDocumentationState } from '#core/access/useDocumentationState.ts';
import type { RecoveryAnalytics } from '#core/analytics/useRecoveryAnalytics.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { NOW_OR_NEVER } from '#core/api/request.ts';
import { getErrorMessage, noAnswerError } from '#core/api/request-error.ts';
import { getCommands, getErrorRecoveryPolicy } from '#core/api/runs.ts';
import type { DocumentationState, DocumentedAction } from '#core/data/documentation-state.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useRobotCache } from '#core/data/robot-cache.ts';
import { useErrorRecoveryPolicyQuery } from '#core/data/run-queries.ts';
import {
  useResumeRunFromRecoveryAssumingFalsePositiveMutation,
  useResumeRunFromRecoveryMutation,
  useStopRunMutation,
  useUpdateErrorRecoveryPolicyMutation,
} from '#core/data/run-writes.ts';
import { createLogger } from '#core/helpers/logger.ts';
import { useChainRunCommands } from '#core/runs/command-hooks.ts';
import { useAppendOnlyList } from '#core/runs/useMaintenanceDocumentationStates.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import type { ErrorKind } from './error-kinds.ts';
import { arePickedUp, isMadeGood, type PickUp } from './made-good.ts';
import {
  getManualCommands,
  getRetryCommands,
  getStackerCommand,
  getVentCommand,
  HOME_EXCEPT_PLUNGERS_COMMAND,
  HOME_PIPETTE_Z_AXES_COMMAND,
  RECOVERY_HOME_ALL_COMMAND,
  UNGRIP_LABWARE_COMMAND,
} from './recovery-commands.ts';
import type { RecoveryCommands, RouteUpdateActions, TipStatusUtils } from './recovery-props.ts';
import type { RecoveryOption } from './route-map.ts';

const log = createLogger('error recovery');

/** Of these the robot must believe that all went well, or it stumbles over the next step. */
const FALSE_POSITIVE_KINDS: readonly ErrorKind[] = [
  'TIP_NOT_DETECTED',
  'TIP_DROP_FAILED',
  'STACKER_STALLED',
  'STACKER_SHUTTLE_MISSING',
  'STACKER_HOPPER_EMPTY',
];

/** Until the robot's policy is known, no failure may count as excused. */
const NO_EXCUSES = { policyRules: [] };

/** More than any recovery sends. */
const COMMANDS_SINCE_FAILURE = { pageLength: 999 };

/** Whoever has lost the lead sends nothing more: someone else may have their hands in the robot. */
export interface Leadership {
  /**
   * Answers at once from what is known here. It is handed to the command chains and the writes as
   * their check on whether they may still send.
   */
  isLeading: () => boolean;
  /** Asks the robot, for what sets the run going. */
  isStillLeading: () => Promise<boolean>;
}

export interface RecoveryCommandsOptions {
  runId: string;
  failed: RunTimeCommand;
  errorKind: ErrorKind;
  selectedRecoveryOption: RecoveryOption | null;
  routeUpdateActions: RouteUpdateActions;
  analytics: RecoveryAnalytics;
  leadership: Leadership;
  /** Null while the user has chosen no tips. */
  pickUpTipParams: PickUp | null;
  reportsTips: TipStatusUtils['reportsTips'];
  /**
   * Runs after the resume request has succeeded. It is not called when the lead is lost, since the
   * resume then never settles.
   */
  onResumed: () => void;
}

export function useRecoveryCommands({
  runId,
  failed,
  errorKind,
  selectedRecoveryOption,
  routeUpdateActions,
  analytics,
  leadership,
  pickUpTipParams,
  reportsTips,
  onResumed,
}: RecoveryCommandsOptions): RecoveryCommands {
  const { isLeading } = leadership;
  const { proceedToRouteAndStep, handleMotionRouting, moveRobot, showFailure } = routeUpdateActions;
  // Choosing to ignore an error kind sends nothing yet. The flag is read when the run resumes, and
  // the rule goes to the robot then.
  const [ignoresErrors, setIgnoresErrors] = useState(false);
  const [actions, addAction] = useAppendOnlyList<DocumentedAction>(['launching_error_recovery']);
  const host = useApiHost();
  const cache = useRobotCache(host);

  // Documents the whole step ahead of time, so it has to match what the resume will send. With
  // errors ignored, a retry is noted as 'retry_action', 'resume_run_from_recovery' and
  // 'update_error_recovery_policy'.
  const resumeActions: DocumentedAction[] = [
    'resume_run_from_recovery',
    ...(ignoresErrors ? (['update_error_recovery_policy'] as const) : []),
  ];
  const generalState = useDocumentationState();
  // The note is shared by the commands of a retry and the resume after them, so both run under the
  // same documentation. The skip note below works alike, and finish clears the one in use after a
  // failure.
  const retryNote = useReusableDocumentationState(['retry_action', ...resumeActions], failed.id);
  const skipNote = useReusableDocumentationState(resumeActions, failed.id);

  const policy = useErrorRecoveryPolicyQuery(runId).data?.data ?? NO_EXCUSES;
  const general = useChainRunCommands(runId, generalState, actions, addAction, failed.id, policy, isLeading);
  const retry = useChainRunCommands(
    runId,
    retryNote.documentationState,
    ['retry_action'],
    addAction,
    failed.id,
    policy,
    isLeading,
  );
  const skip = useChainRunCommands(
    runId,
    skipNote.documentationState,
    actions,
    addAction,
    failed.id,
    policy,
    isLeading,
  );
  const resumeAfterRetry = useResume(runId, retryNote.documentationState, leadership);
  const resumeAfterSkip = useResume(runId, skipNote.documentationState, leadership);
  const { mutateAsync: stopRun } = useStopRunMutation(generalState, [], { mayStillSend: isLeading });

  /** Leads the user on after a failure, and passes it on. */
  async function attempt(work: () => Promise<unknown>): Promise<void> {
    // A documented mutation error takes the user back to the step they came from and is passed on
    // unchanged, because moveRobot and cancelRun recognise it by its kind. Any other error is
    // logged, counted as failed and shown. The error page is no motion route, so moveRobot does
    // not show the failure a second time.
    try {
      await work();
    } catch (error) {
      if (isDocumentedMutationError(error)) {
        await handleMotionRouting(false);
        throw error;
      }
      log.warn(`Error executing fixit command: ${getErrorMessage(error)}`);
      analytics.reportActionSelectedResult(selectedRecoveryOption, 'failed');
      await showFailure(error);
      throw new Error(`Could not execute command: ${getErrorMessage(error)}`, { cause: error });
    }
  }

  // Takes a function and calls it within attempt, so an error while building the command is shown
  // to the user like an error from the robot.
  const send = (getCommand: () => CreateCommand) =>
    attempt(async () => general.chainRunCommands([getCommand()], false));

  const getRecord = async () => (await soon(getCommands(host, runId, COMMANDS_SINCE_FAILURE))).data.data;

  /** Sends commands that make up for the failed one, unless others have done so already. */
  async function makeGood(chain: typeof general, commands: CreateCommand[]): Promise<void> {
    // With nothing to send, the record is not read either, and a plain skip goes straight on to
    // the resume.
    if (commands.length === 0) return;
    if (!isMadeGood(failed, await getRecord())) await chain.chainRunCommands(commands, false);
  }

  // Success is reported after both the commands and the resume have gone through. A failure drops
  // the note, so the next press does not go on with the old one.
  async function finish(note: typeof retryNote, work: () => Promise<unknown>): Promise<void> {
    try {
      await attempt(work);
    } catch (error) {
      note.clearDocreport();
      throw error;
    }
    analytics.reportActionSelectedResult(selectedRecoveryOption, 'succeeded');
    onResumed();
    // Not awaited: the run is already going again, and a slow refresh shall not hold up the press.
    void cache.refresh(['runs', runId]);
  }

  const assumesFalsePositive = FALSE_POSITIVE_KINDS.includes(errorKind);
  // The rule matches by command type and error type. For 'TIP_NOT_DETECTED' it says
  // 'assumeFalsePositiveAndContinue', for 'GENERAL_ERROR' 'ignoreAndContinue'.
  const newRule = {
    commandType: failed.commandType,
    errorType: failed.error?.errorType ?? '',
    ifMatch: assumesFalsePositive ? 'assumeFalsePositiveAndContinue' : 'ignoreAndContinue',
  } as const;
  const ignoredErrors = ignoresErrors ? newRule : null;

  return {
    retryStepAndResume: async () => {
      await moveRobot(
        () =>
          finish(retryNote, async () => {
            await makeGood(retry, getRetryCommands(failed));
            // Resumes plainly even for the false positive kinds, because the commands before it
            // have made up for the step. A skip passes assumesFalsePositive instead.
            await resumeAfterRetry(ignoredErrors, false);
          }),
        'robot-retrying-step',
      );
    },
    skipStepAndResume: async () => {
      await moveRobot(
        () =>
          finish(skipNote, async () => {
            await makeGood(skip, getManualCommands(selectedRecoveryOption, failed));
            await resumeAfterSkip(ignoredErrors, assumesFalsePositive);
          }),
        'robot-skipping-to-next-step',
      );
    },
    cancelRun: async () => {
      // moveRobot catches the errors and answers with a boolean, so success must be read from
      // isDone; code after the await runs in either case.
      const isDone = await moveRobot(async () => {
        await attempt(() => stopRun(runId)).catch(async error => {
          // By now attempt has led back to the step before the motion. This moves on to the cancel
          // page, from which the user can try again.
          if (isDocumentedMutationError(error)) await proceedToRouteAndStep('cancel-run');
          throw error;
        });
      }, 'robot-cancel-run');
      if (isDone) analytics.reportActionSelectedResult(selectedRecoveryOption, 'succeeded');
    },
    pickUpTips: async () => {
      // Set within attempt but acted on after it, so that tips still on the pipette lead to
      // dropping them and are not shown or counted as a failed command.
      let hasOldTips = false;
      await attempt(async () => {
        if (pickUpTipParams === null) throw new Error('Invalid use of pickUpTips command');
        // If the robot reports a tip, nothing is picked up. The record since the failure then
        // decides: when it holds this very pick-up the call ends quietly, otherwise the user is
        // sent to 'drop-tip'.
        if (await soon(reportsTips(pickUpTipParams.pipetteId))) {
          // Who has gone back from the next step finds the new tips on the pipette.
          hasOldTips = !arePickedUp(pickUpTipParams, failed, await getRecord());
          return;
        }
        await general.chainRunCommands([{ commandType: 'pickUpTip', params: pickUpTipParams }], false);
      });
      if (!hasOldTips) return;
      await proceedToRouteAndStep('drop-tip');
      // Rejects although the page has changed, so that the caller does not go on as if new tips
      // were on the pipette.
      throw new Error('The pipette still holds tips');
    },
    homePipetteZAxes: () => send(() => HOME_PIPETTE_Z_AXES_COMMAND),
    homeExceptPlungers: () => send(() => HOME_EXCEPT_PLUNGERS_COMMAND),
    homeAll: () => send(() => RECOVERY_HOME_ALL_COMMAND),
    releaseGripperJaws: () => send(() => UNGRIP_LABWARE_COMMAND),
    releaseLabwareLatch: () => send(() => getStackerCommand('openLatch', failed)),
    closeLabwareLatch: () => send(() => getStackerCommand('closeLatch', failed)),
    homeShuttle: () => send(() => getStackerCommand('prepareShuttle', failed)),
    ventVacuumModule: () => send(() => getVentCommand(failed)),
    ignoreErrorKindThisRun: setIgnoresErrors,
  };
}

/**
 * For what is asked between a press and the movement. A network that comes back would else set the robot going long after
 * the press, with somebody's hands in it.
 */
async function soon<Answer>(answer: Promise<Answer>): Promise<Answer> {
  // The executor runs at once, so the timer is set before the race begins. Clearing it afterwards
  // keeps no timer running once an answer has come. The request itself is not cancelled; its late
  // answer is dropped, and a late rejection counts as handled because the race listens to it.
  let timer: ReturnType<typeof setTimeout> | undefined;
  const silence = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(noAnswerError()), NOW_OR_NEVER.timeout);
  });
  return Promise.race([answer, silence]).finally(() => clearTimeout(timer));
}

/**
 * Taken from the argument of the policy mutation, one element of its list, so the two cannot drift
 * apart.
 */
type NewRule = Parameters<ReturnType<typeof useUpdateErrorRecoveryPolicyMutation>['mutateAsync']>[0][number];

/** Lets the run go on, after it has learnt which errors to ignore from now on. */
function useResume(
  runId: string,
  documentationState: DocumentationState,
  { isLeading, isStillLeading }: Leadership,
) {
  const host = useApiHost();
  const options = { mayStillSend: isLeading };
  const { mutateAsync: updatePolicy } = useUpdateErrorRecoveryPolicyMutation(
    runId,
    documentationState,
    options,
  );
  const { mutateAsync: resume } = useResumeRunFromRecoveryMutation(documentationState, options);
  const { mutateAsync: resumeAssumingFalsePositive } = useResumeRunFromRecoveryAssumingFalsePositiveMutation(
    documentationState,
    options,
  );

  async function addRule(rule: NewRule): Promise<void> {
    // The update takes a list of rules, so the present ones are read first and sent along with the
    // new one at the end.
    const { policyRules } = (await soon(getErrorRecoveryPolicy(host, runId))).data.data;
    // Flattens the robot's nested form: a command of type 'aspirate' with an error of type
    // 'overpressure' becomes { commandType: 'aspirate', errorType: 'overpressure', ifMatch }.
    const rules = policyRules.map(({ matchCriteria: { command }, ifMatch }) => ({
      commandType: command.commandType,
      errorType: command.error.errorType,
      ifMatch,
    }));
    await updatePolicy([...rules, rule]);
  }

  // The order matters. The lead is confirmed before anything is written, and the rule is stored
  // before the run goes on, or the next step could fail before the robot knows of it. An error or
  // silence at one stage keeps the later ones from running.
  return async (ignoredErrors: NewRule | null, assumesFalsePositive: boolean): Promise<void> => {
    // Whoever waits for it has no wizard any more.
    if (!(await soon(isStillLeading()))) return new Promise<never>(() => {});
    if (ignoredErrors !== null) await addRule(ignoredErrors);
    await (assumesFalsePositive ? resumeAssumingFalsePositive(runId) : resume(runId));
  };
}
