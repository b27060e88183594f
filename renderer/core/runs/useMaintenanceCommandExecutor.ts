/*
 * Creates a maintenance run, sends it a list of commands, deletes it again and reports the outcome
 * through callbacks. executeCommands wraps runCommands, which does the work in that order and
 * throws on failure, so that success and error callbacks are chosen in one place. The mutations
 * for creating, commanding and deleting share one documentation state, which is cleared when the
 * execution is over. The two homing hooks at the end are this executor with fixed commands and
 * actions.
 */
import { useState } from 'react';
import type { CreateCommand } from '#contract/robot-api/commands.ts';
import type { PipetteMount } from '#definitions/protocol/types.ts';
import { useReusableDocumentationState } from '../access/useDocumentationState.ts';
import { hasNoAnswer } from '../api/request-error.ts';
import type { CommandBody } from '../api/runs.ts';
import { type DocumentedAction, QUIET_DOCUMENTATION_STATE } from '../data/documentation-state.ts';
import {
  useCreateMaintenanceCommandMutation,
  useDeleteMaintenanceRunMutation,
} from '../data/maintenance-run-writes.ts';
import { chainMaintenanceCommandsRecursive } from './chain-commands.ts';
import { endOnceReachable } from './end-once-reachable.ts';
import { useCreateTargetedMaintenanceRunMutation } from './maintenance-run-status.tsx';

export interface ExecutorCallbacks {
  onSuccess?: (responses: CommandBody[]) => void;
  /** Also gets the error of a user who cancelled the login or the note. */
  onError?: (error: unknown) => void;
}

export interface ExecutorPipette {
  /** The pipette's name, which is also its id in the run. */
  pipetteId: string;
  mount: PipetteMount;
}

export interface CommandExecutorOptions extends ExecutorCallbacks {
  commands: readonly CreateCommand[];
  /** To be loaded into the run first, for commands that name it. */
  pipetteInfo: ExecutorPipette | null;
  continuePastCommandFailure: boolean;
  runStartedAction: DocumentedAction;
  runEndedAction: DocumentedAction;
}

/**
 * Runs a few commands in a maintenance run of their own, which ends with them, however they end. One note covers
 * it all. The promise never rejects: the callbacks tell how it went.
 */
export function useMaintenanceCommandExecutor({
  commands,
  pipetteInfo,
  continuePastCommandFailure,
  runStartedAction,
  runEndedAction,
  onSuccess,
  onError,
}: CommandExecutorOptions): { executeCommands: () => Promise<void>; isExecuting: boolean } {
  const [isExecuting, setIsExecuting] = useState(false);
  // Both actions are named from the start because the same documentation state serves the
  // creation, the commands and the deletion.
  const actions = [runStartedAction, runEndedAction];
  const { documentationState, clearDocreport } = useReusableDocumentationState(actions, 'maintenance run');
  const { createTargetedMaintenanceRun } = useCreateTargetedMaintenanceRunMutation(documentationState, [
    runStartedAction,
  ]);
  const { createMaintenanceCommand } = useCreateMaintenanceCommandMutation(
    documentationState,
    actions,
    () => {},
  );
  const { mutateAsync: deleteMaintenanceRun } = useDeleteMaintenanceRunMutation(documentationState, [
    runEndedAction,
  ]);

  // Used for the late deletion in endRun, which nobody waits for. It may happen after
  // executeCommands has cleared the shared documentation state, so it has a state of its own and
  // no actions to document.
  const { mutateAsync: deleteWithoutNote } = useDeleteMaintenanceRunMutation(QUIET_DOCUMENTATION_STATE, []);

  async function endRun(id: string): Promise<void> {
    try {
      await deleteMaintenanceRun(id);
    } catch (error) {
      // With no answer from the robot the run may still exist there, so a further deletion is left
      // going in the background. It isn't awaited, and the error is thrown on at once, so the
      // caller learns of the failure without waiting for the robot to come back.
      if (hasNoAnswer(error)) void endOnceReachable(() => deleteWithoutNote(id));
      throw error;
    }
  }

  // A failed creation rejects before there is an id, so there is nothing to end. After that, each
  // path ends the run exactly once: in the catch when a command fails, or below when the chain
  // succeeds.
  async function runCommands(): Promise<CommandBody[]> {
    const { id } = (await createTargetedMaintenanceRun({})).data;
    // The pipette is loaded ahead of the caller's commands. With pipetteInfo given and a single
    // home command, the chain gets loadPipette and then home; with null it gets home alone.
    const responses = await chainMaintenanceCommandsRecursive(
      id,
      pipetteInfo === null ? commands : [loadPipette(pipetteInfo), ...commands],
      createMaintenanceCommand,
      continuePastCommandFailure,
      () => {},
    ).catch(async (error: unknown) => {
      // Whether the run can be ended or not, what went wrong first is what the user must know.
      await endRun(id).catch(() => {});
      // Throwing again skips the endRun below, which would otherwise try to delete the run a
      // second time.
      throw error;
    });
    // Not caught here: if the deletion fails after all went well, the responses are dropped and
    // executeCommands calls onError.
    await endRun(id);
    return responses;
  }

  async function executeCommands(): Promise<void> {
    setIsExecuting(true);
    try {
      const responses = await runCommands();
      onSuccess?.(responses);
    } catch (error) {
      onError?.(error);
    } finally {
      // Runs after either callback, so isExecuting is still true while onSuccess or onError is at
      // work.
      clearDocreport();
      setIsExecuting(false);
    }
  }
  return { executeCommands, isExecuting };
}

function loadPipette({ pipetteId, mount }: ExecutorPipette): CreateCommand {
  return { commandType: 'loadPipette', params: { pipetteId, pipetteName: pipetteId, mount } };
}

// --- Homing ---

const HOME_ALL: CreateCommand = { commandType: 'home', params: {} };
const HOME_PIPETTES: CreateCommand = {
  commandType: 'home',
  params: { axes: ['leftZ', 'rightZ', 'x', 'y'] },
};

/**
 * The callbacks are spread first, so the fixed fields after them win.
 */
export function useHomeGantry(callbacks: ExecutorCallbacks = {}) {
  const { executeCommands, isExecuting } = useMaintenanceCommandExecutor({
    ...callbacks,
    commands: [HOME_ALL],
    pipetteInfo: null,
    continuePastCommandFailure: true,
    runStartedAction: 'home_gantry',
    runEndedAction: 'end_home_gantry',
  });
  return { homeGantry: executeCommands, isHoming: isExecuting };
}

/**
 * Unlike useHomeGantry it needs pipetteInfo from the caller, which reaches the executor through
 * the spread. Null is allowed and sends the home command without loading a pipette.
 */
export function useHomePipettes(options: ExecutorCallbacks & { pipetteInfo: ExecutorPipette | null }) {
  const { executeCommands, isExecuting } = useMaintenanceCommandExecutor({
    ...options,
    commands: [HOME_PIPETTES],
    continuePastCommandFailure: true,
    runStartedAction: 'home_pipettes',
    runEndedAction: 'end_home_pipettes',
  });
  return { homePipettes: executeCommands, isHoming: isExecuting };
}
