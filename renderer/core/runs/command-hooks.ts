import { useState } from 'react';
import type { CreateCommand } from '#contract/robot-api/commands.ts';
import type { ErrorRecoveryPolicy } from '#contract/robot-api/runs.ts';
import { useReusableDocumentationState } from '../access/useDocumentationState.ts';
import type { CommandBody } from '../api/runs.ts';
import type { DocumentationState, DocumentedAction } from '../data/documentation-state.ts';
import { isDocumentedMutationError } from '../data/documented-mutation.ts';
import { useCreateMaintenanceCommandMutation } from '../data/maintenance-run-writes.ts';
import {
  type CreateCommandVariables,
  type OnCommand,
  useCreateCommandMutation,
  useCreateLiveCommandMutation,
} from '../data/run-writes.ts';
import { useIsOnShow } from '../data/useIsOnShow.ts';
import {
  chainLiveCommandsRecursive,
  chainMaintenanceCommandsRecursive,
  chainRunCommandsRecursive,
  withFixitIntent,
} from './chain-commands.ts';

export type RunCommandVariables = Omit<CreateCommandVariables, 'runId' | 'failedCommandId'>;

/** Commands for one run; with the id of a failed command they are part of the recovery from it. */
export function useCreateRunCommandMutation(
  runId: string,
  documentationState: DocumentationState,
  actions: readonly DocumentedAction[],
  onCommand: OnCommand,
  failedCommandId?: string,
  mayStillSend?: () => boolean,
) {
  const mutation = useCreateCommandMutation(documentationState, actions, onCommand, { mayStillSend });

  function createRunCommand(
    { command, ...params }: RunCommandVariables,
    options?: Parameters<typeof mutation.createCommand>[1],
  ): Promise<CommandBody> {
    const variables = {
      ...params,
      runId,
      command: withFixitIntent(command, failedCommandId),
      ...(failedCommandId && { failedCommandId }),
    };
    return mutation.createCommand(variables, options);
  }
  return { ...mutation, createRunCommand };
}

/*
 * Chains of commands: each is sent when the one before it has ended. Those in a run end with the dialog that began
 * them: nothing more is sent then, and the promise never settles.
 */

export function useChainRunCommands(
  runId: string,
  documentationState: DocumentationState,
  actions: readonly DocumentedAction[],
  onCommand: OnCommand,
  failedCommandId?: string,
  recoveryPolicy?: ErrorRecoveryPolicy | null,
  /** False: the user has left, though the component is still there. */
  mayGoOn: () => boolean = () => true,
) {
  const isOnShow = useIsOnShow();
  const mayStillSend = () => isOnShow() && mayGoOn();
  const [isCommandMutationLoading, setIsLoading] = useState(false);
  const { createRunCommand } = useCreateRunCommandMutation(
    runId,
    documentationState,
    actions,
    onCommand,
    failedCommandId,
    mayStillSend,
  );
  return {
    chainRunCommands: (commands: readonly CreateCommand[], continuePastCommandFailure?: boolean) =>
      chainRunCommandsRecursive(
        commands,
        createRunCommand,
        continuePastCommandFailure,
        setIsLoading,
        recoveryPolicy,
        mayStillSend,
      ),
    isCommandMutationLoading,
  };
}

/** One note covers them all, until the reset key changes. */
export function useChainLiveCommands(actions: readonly DocumentedAction[], resetKey?: unknown) {
  const [isCommandMutationLoading, setIsLoading] = useState(false);
  const { documentationState } = useReusableDocumentationState(actions, resetKey);
  const { createLiveCommand } = useCreateLiveCommandMutation(documentationState, actions);
  return {
    chainLiveCommands: (commands: readonly CreateCommand[], continuePastCommandFailure?: boolean) =>
      chainLiveCommandsRecursive(commands, createLiveCommand, continuePastCommandFailure, setIsLoading),
    isCommandMutationLoading,
  };
}

/**
 * When the user cancels the login or the note, the chain neither resolves nor rejects, so that a wizard neither goes
 * on nor shows an error. `onCancelled` is called instead: there it takes back what it shows as under way.
 */
export function useChainMaintenanceCommands(
  documentationState: DocumentationState,
  actions: readonly DocumentedAction[],
  onCommand: OnCommand,
  onCancelled: () => void,
) {
  const isOnShow = useIsOnShow();
  const [isCommandMutationLoading, setIsLoading] = useState(false);
  const { createMaintenanceCommand } = useCreateMaintenanceCommandMutation(
    documentationState,
    actions,
    onCommand,
  );

  function chainRunCommands(
    maintenanceRunId: string,
    commands: readonly CreateCommand[],
    continuePastCommandFailure?: boolean,
  ): Promise<CommandBody[]> {
    return chainMaintenanceCommandsRecursive(
      maintenanceRunId,
      commands,
      createMaintenanceCommand,
      continuePastCommandFailure,
      setIsLoading,
      isOnShow,
    ).catch((error: unknown) => {
      if (!isDocumentedMutationError(error)) throw error;
      onCancelled();
      return new Promise<never>(() => {});
    });
  }
  return { chainRunCommands, isCommandMutationLoading };
}
