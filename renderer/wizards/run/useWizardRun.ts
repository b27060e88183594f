import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { CreateCommand } from '#contract/robot-api/commands.ts';
import type { RunStatus } from '#contract/robot-api/runs.ts';
import { useAccessControlRobotName, useLoggedInUsername } from '#core/access/logins.ts';
import { isDoorOpenConflictError, isInsufficientScopeError } from '#core/api/refusals.ts';
import { getErrorMessage } from '#core/api/request-error.ts';
import type { CommandBody } from '#core/api/runs.ts';
import {
  type DocumentationState,
  type DocumentedAction,
  isDocumentationReady,
} from '#core/data/documentation-state.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { createLogger } from '#core/helpers/logger.ts';
import { useMaintenanceDocumentationStates } from '#core/runs/useMaintenanceDocumentationStates.ts';
import { getIsOnDevice } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useIsRobotGone, useTakeover } from './robot-watch.ts';
import { useOwnMaintenanceRun } from './useOwnMaintenanceRun.ts';
import { useRemoval } from './useRemoval.ts';
import { type Silence, useSilence } from './useSilence.ts';

const log = createLogger('wizard');

const HOME_ALL: readonly CreateCommand[] = [{ commandType: 'home', params: {} }];

export interface WizardRunOptions {
  /** The user writes the note for it as soon as the wizard opens, where the robot demands one. */
  startAction: DocumentedAction;
  endAction: DocumentedAction;
  /** Of the flow that has opened the wizard: its note stands in for one of the wizard's own. */
  outerState?: DocumentationState;
  /** Makes the run as soon as the robot allows it. Without it, `create` does. */
  createsAtOnce?: boolean;
  onCreateError?: (error: unknown) => void;

  /** Removes the wizard; called once. `wasTakenOver`: someone else has ended its run or begun another. */
  closeFlow: (wasTakenOver?: boolean) => void;
  /** Called before `closeFlow` when the wizard was left by its own way out. */
  onComplete?: () => void;
  /** Called when leaving begins, also when the wizard is removed without having been left. */
  onLeaving?: () => void;
  /** What the robot does before the run ends: it homes, unless told otherwise. Failures don't keep the run. */
  closingCommands?: readonly CreateCommand[];
  /** Comes before that, and also where the wizard is gone and nothing may move: what must not stay switched on. */
  stopCommands?: readonly CreateCommand[];
  /** With it, an open door that keeps the robot from the closing commands keeps the wizard and its run, too. */
  onDoorOpen?: () => void;
  /** The user wouldn't log in or write a note for commands: what the wizard shows as under way is not. */
  onCancelled?: () => void;
}

export interface WizardRun {
  /** Null before there is a run. Commands can be sent only while there is one. */
  runId: string | null;
  runStatus: RunStatus | null;
  /** Resolves with the run's id, and makes no second one while the first is there. */
  create: () => Promise<string>;
  /**
   * One command after another. Rejects at the first that fails, with its error code as the cause, unless told to go
   * on. Never settles when the user cancels the login or the note.
   */
  send: (commands: readonly CreateCommand[], continuePastFailure?: boolean) => Promise<CommandBody[]>;
  /** For jogs: one command that doesn't count as the robot being in motion. */
  sendAlone: (command: CreateCommand, timeout?: number) => Promise<CommandBody>;
  /** For what `send` rejects with, before anything else is made of it. `UnansweredStep` shows it. */
  silence: Silence;
  /** Also while the wizard is being left. */
  isRobotMoving: boolean;
  isExiting: boolean;
  /** Brings the robot to rest, ends the run and closes the wizard. */
  close: (options?: { homesFirst?: boolean }) => void;
  /** Ends the run but keeps the wizard, which may then make another one. `asksForNote`: the user has come to an end. */
  restart: (options?: { asksForNote: boolean }) => Promise<void>;
  /**
   * For the frame's exit: null while the robot moves, else `leave`, which may first ask the user. When the robot can't
   * be reached any more it closes the wizard at once, since nothing that the wizard waits for would ever come.
   */
  getExit: (leave: () => void) => (() => void) | null;
  documentationState: DocumentationState;
  actionsToDocument: readonly DocumentedAction[];
  addActionToDocument: (action: DocumentedAction) => void;
}

/**
 * The maintenance run in which a wizard moves the robot. The wizard ends it however it goes away itself, and ends
 * nobody else's.
 */
export function useWizardRun(options: WizardRunOptions): WizardRun {
  const {
    startAction,
    endAction,
    outerState,
    closeFlow,
    closingCommands = HOME_ALL,
    stopCommands = [],
  } = options;
  const hasClosed = useRef(false);
  const isEnding = useRef(false);
  const hasFailedToEnd = useRef(false);
  const [isExiting, setIsExiting] = useState(false);
  const showFailure = useFailureToast();
  const { makeToast } = useToaster();
  const { t } = useTranslation('shared');
  const robotName = useAccessControlRobotName();

  const documentation = useMaintenanceDocumentationStates(startAction, {
    outerState,
    onCancel: () => closeOnce(),
  });
  const { commandDocState, actionsToDocument, addActionToDocument } = documentation;
  const run = useOwnMaintenanceRun({ documentation, endAction, onCancelled: options.onCancelled });
  const runStatus = useTakeover(run.runId, () => {
    if (isEnding.current) return;
    run.forget();
    // The wizard vanishes while the user may have a hand in the robot.
    makeToast(t('taken_over', { robotName: robotName ?? '' }), 'warning', {
      closeButton: true,
      staysOnPage: true,
    });
    closeOnce(true);
  });

  const isRobotGone = useIsRobotGone();
  const isOnDevice = useAppSelector(getIsOnDevice);

  function closeOnce(wasTakenOver?: boolean): void {
    if (hasClosed.current) return;
    hasClosed.current = true;
    closeFlow(wasTakenOver);
  }

  const [isRefused, setIsRefused] = useState(false);
  const createAtOnce = useEffectEvent(() => {
    setIsRefused(false);
    run.create().catch((error: unknown) => {
      // Without a run the wizard leads nowhere.
      if (isDocumentedMutationError(error)) closeOnce();
      else if (isInsufficientScopeError(error)) askForOtherLogin();
      else options.onCreateError?.(error);
    });
  });

  /** For when the robot has refused the run to a user without the right to it, who is logged out then. */
  function askForOtherLogin(): void {
    setIsRefused(true);
    // It asks by itself, above everything.
    if (isOnDevice) return;
    if (commandDocState.isLoading || !commandDocState.accessControlEnabled) closeOnce();
    else void commandDocState.askForLogin().then(login => login ?? closeOnce());
  }
  const mayCreate = options.createsAtOnce === true && isDocumentationReady(commandDocState);
  useEffect(() => {
    if (mayCreate) createAtOnce();
  }, [mayCreate]);

  // Whoever logs in next writes a note of their own when the run is made.
  const username = useLoggedInUsername(robotName);
  const goOn = useEffectEvent(() => {
    if (isRefused) createAtOnce();
  });
  useEffect(() => {
    if (username !== null) goOn();
  }, [username]);

  /** Whether the wizard may close. */
  async function endRun(homesFirst: boolean): Promise<boolean> {
    try {
      if (homesFirst) await run.rest([...stopCommands, ...closingCommands]);
    } catch (error) {
      if (isDocumentedMutationError(error)) return mayGiveUp(error);
      if (options.onDoorOpen && isDoorOpenConflictError(error)) {
        options.onDoorOpen();
        return false;
      }
      log.warn(`The robot was not brought to rest: ${getErrorMessage(error)}`);
    }
    try {
      await run.end({ asksForNote: true });
      return true;
    } catch (error) {
      showFailure(error);
      return mayGiveUp(error);
    }
  }

  /** Whoever tries a second time may leave, whatever the robot says, and also without a login. */
  function mayGiveUp(error: unknown): boolean {
    const mayClose = hasFailedToEnd.current;
    hasFailedToEnd.current = true;
    // Who has refused to log in isn't asked again.
    const hasNoLogin = isDocumentedMutationError(error) && error.type === 'login_cancelled';
    if (mayClose && hasNoLogin) run.leaveToNextLogin();
    else if (mayClose) void run.endInBackground(stopCommands);
    return mayClose;
  }

  async function close(homesFirst: boolean): Promise<void> {
    if (isRobotGone) abandon();
    else if (isEnding.current) return;
    else {
      isEnding.current = true;
      setIsExiting(true);
      options.onLeaving?.();
      const mayClose = await endRun(homesFirst);
      isEnding.current = false;
      if (!mayClose) {
        setIsExiting(false);
        return;
      }
    }
    if (!hasClosed.current) options.onComplete?.();
    closeOnce();
  }

  /** For when nobody is there any more to be asked or told, or to keep their hands out: the robot moves no more. */
  function abandon(): void {
    isEnding.current = true;
    void run.endInBackground(stopCommands);
  }

  useRemoval(() => {
    if (hasClosed.current) return;
    hasClosed.current = true;
    if (!isEnding.current) options.onLeaving?.();
    abandon();
  });

  async function restart(options = { asksForNote: true }): Promise<void> {
    isEnding.current = true;
    try {
      await run.end(options);
    } finally {
      isEnding.current = false;
    }
  }

  const silence = useSilence(run.runId !== null);
  const isRobotMoving = run.isSending || isExiting;
  return {
    runId: run.runId,
    runStatus,
    create: () => run.create(),
    send: run.send,
    sendAlone: run.sendAlone,
    silence,
    isRobotMoving,
    isExiting,
    close: ({ homesFirst = true } = {}) => void close(homesFirst),
    restart,
    getExit: leave => {
      if (isRobotGone) return () => void close(false);
      return isRobotMoving ? null : leave;
    },
    documentationState: commandDocState,
    actionsToDocument,
    addActionToDocument,
  };
}
