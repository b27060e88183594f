import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { CreateCommand } from '#contract/robot-api/runs.ts';
import type { CreateMaintenanceRunData } from '#core/api/maintenance-runs.ts';
import { getErrorMessage, getErrorStatus, isRequestError } from '#core/api/request-error.ts';
import type { CommandBody } from '#core/api/runs.ts';
import type { DocumentedAction } from '#core/data/documentation-state.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import {
  useCreateMaintenanceCommandMutation,
  useDeleteMaintenanceRunMutation,
} from '#core/data/maintenance-run-writes.ts';
import { createLogger } from '#core/helpers/logger.ts';
import { chainMaintenanceCommandsRecursive } from '#core/runs/chain-commands.ts';
import { useCreateTargetedMaintenanceRunMutation } from '#core/runs/maintenance-run-status.tsx';
import type { useMaintenanceDocumentationStates } from '#core/runs/useMaintenanceDocumentationStates.ts';

const log = createLogger('maintenance run');

const END_RETRY_MS = 5000;
/** Five minutes' worth. */
const END_ATTEMPTS = 60;

export interface OwnMaintenanceRunOptions {
  documentation: ReturnType<typeof useMaintenanceDocumentationStates>;
  endAction: DocumentedAction;
  onCancelled?: () => void;
}

/** Makes a maintenance run, sends to it and deletes it, and never touches any other. */
export function useOwnMaintenanceRun({ documentation, endAction, onCancelled }: OwnMaintenanceRunOptions) {
  const { commandDocState, deletionDocState, actionsToDocument, addActionToDocument } = documentation;
  const [runId, setRunId] = useState<string | null>(null);
  const [isSending, setIsSending] = useState(false);
  /** Of the run that is being made or there. */
  const creation = useRef<Promise<string> | null>(null);
  const lastChain = useRef<Promise<unknown>>(Promise.resolve());

  const { createTargetedMaintenanceRun, isLoading: isCreating } = useCreateTargetedMaintenanceRunMutation(
    commandDocState,
    actionsToDocument,
  );
  const { createMaintenanceCommand } = useCreateMaintenanceCommandMutation(
    commandDocState,
    actionsToDocument,
    addActionToDocument,
  );
  const actionsAtEnd = [...actionsToDocument, endAction];
  const { mutateAsync: deleteRun } = useDeleteMaintenanceRunMutation(deletionDocState, actionsAtEnd);
  const { mutateAsync: deleteRunWithKnownNote } = useDeleteMaintenanceRunMutation(
    commandDocState,
    actionsAtEnd,
  );

  /** Makes no second one while the first is there. */
  function create(data: CreateMaintenanceRunData = {}): Promise<string> {
    creation.current ??= createTargetedMaintenanceRun(data).then(
      ({ data }) => {
        setRunId(data.id);
        return data.id;
      },
      (error: unknown) => {
        creation.current = null;
        throw error;
      },
    );
    return creation.current;
  }

  function forget(): void {
    creation.current = null;
    setRunId(null);
  }

  function requireRunId(): string {
    if (runId === null) throw new Error('No active maintenance run found.');
    return runId;
  }

  /** When the user cancels the login or the note, the promise never settles, and `onCancelled` is called. */
  async function send(
    commands: readonly CreateCommand[],
    continuePastFailure = false,
  ): Promise<CommandBody[]> {
    const chain = chainMaintenanceCommandsRecursive(
      requireRunId(),
      commands,
      createMaintenanceCommand,
      continuePastFailure,
      setIsSending,
    );
    lastChain.current = chain.catch(() => {});
    try {
      return await chain;
    } catch (error) {
      if (!isDocumentedMutationError(error)) throw error;
      onCancelled?.();
      return new Promise<never>(() => {});
    }
  }

  async function sendAlone(command: CreateCommand, timeout?: number): Promise<CommandBody> {
    const maintenanceRunId = requireRunId();
    return createMaintenanceCommand({ maintenanceRunId, command, waitUntilComplete: true, timeout });
  }

  /** Brings the robot to rest, after what it is doing still. Nothing happens without a run. */
  async function rest(commands: readonly CreateCommand[]): Promise<void> {
    const id = await creation.current?.catch(() => null);
    await lastChain.current;
    if (!id || commands.length === 0) return;
    await chainMaintenanceCommandsRecursive(id, commands, createMaintenanceCommand, true, () => {});
  }

  /** `asksForNote` is for when the user is still there to write one about the end. */
  async function end({ asksForNote }: { asksForNote: boolean }): Promise<void> {
    const created = creation.current;
    const id = await created?.catch(() => null);
    if (id) await deleteUnlessGone(id, asksForNote);
    if (creation.current === created) forget();
  }

  async function deleteUnlessGone(id: string, asksForNote: boolean): Promise<void> {
    try {
      await (asksForNote ? deleteRun : deleteRunWithKnownNote)(id);
    } catch (error) {
      if (getErrorStatus(error) !== 404) throw error;
    }
  }

  /**
   * For when nobody waits for it any more. A run that stays behind keeps the robot from all others, so it ends once the
   * robot can be reached again.
   */
  async function endInBackground(): Promise<void> {
    const created = creation.current;
    forget();
    const id = await created?.catch(() => null);
    if (!id) return;
    for (let attempt = 1; ; attempt++) {
      try {
        return await deleteUnlessGone(id, false);
      } catch (error) {
        const isOutOfReach = isRequestError(error) && error.response === undefined;
        if (!isOutOfReach || attempt === END_ATTEMPTS) {
          log.warn(`The maintenance run was not ended: ${getErrorMessage(error)}`);
          return;
        }
        await new Promise(resolve => setTimeout(resolve, END_RETRY_MS));
      }
    }
  }

  // A closing window takes no step after this one.
  const endWithWindow = useEffectEvent(() => {
    if (runId !== null) deleteRunWithKnownNote(runId).catch(() => {});
  });
  useEffect(() => {
    const listener = () => endWithWindow();
    window.addEventListener('pagehide', listener);
    return () => window.removeEventListener('pagehide', listener);
  }, []);

  return { runId, isCreating, isSending, create, forget, send, sendAlone, rest, end, endInBackground };
}
