import { startTransition, useEffect, useEffectEvent, useRef, useState } from 'react';
import type { CreateCommand } from '#contract/robot-api/commands.ts';
import type { CreateMaintenanceRunData } from '#core/api/maintenance-runs.ts';
import { getErrorStatus, hasNoAnswer } from '#core/api/request-error.ts';
import type { CommandBody } from '#core/api/runs.ts';
import type { DocumentedAction } from '#core/data/documentation-state.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import {
  useCreateMaintenanceCommandMutation,
  useDeleteMaintenanceRunMutation,
} from '#core/data/maintenance-run-writes.ts';
import { chainMaintenanceCommandsRecursive } from '#core/runs/chain-commands.ts';
import { endOnceReachable } from '#core/runs/end-once-reachable.ts';
import { leftRunIds } from '#core/runs/left-runs.ts';
import { useCreateTargetedMaintenanceRunMutation } from '#core/runs/maintenance-run-status.tsx';
import type { useMaintenanceDocumentationStates } from '#core/runs/useMaintenanceDocumentationStates.ts';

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
  /** Takes commands. Once the wizard is left nothing more is sent, not even the rest of what is under way. */
  const openRunId = useRef<string | null>(null);
  const lastChain = useRef<Promise<unknown>>(Promise.resolve());

  const { createTargetedMaintenanceRun } = useCreateTargetedMaintenanceRunMutation(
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
    if (creation.current !== null) return creation.current;
    const created = createTargetedMaintenanceRun(data).then(
      ({ data: { id } }) => {
        if (creation.current === created) open(id);
        return id;
      },
      (error: unknown) => {
        if (creation.current === created) creation.current = null;
        throw error;
      },
    );
    creation.current = created;
    return created;
  }

  function open(id: string | null): void {
    openRunId.current = id;
    setRunId(id);
  }

  function forget(): void {
    creation.current = null;
    lastChain.current = Promise.resolve();
    open(null);
  }

  function requireRunId(): string {
    if (runId === null) throw new Error('No active maintenance run found.');
    return runId;
  }

  /** The end is shown only after what the wizard makes of it: else the step before would come back for a blink. */
  function showSending(isUnderWay: boolean): void {
    if (isUnderWay) setIsSending(true);
    else startTransition(() => setIsSending(false));
  }

  /**
   * When the user cancels the login or the note, the promise never settles, and `onCancelled` is called. Nor does it
   * once the wizard is left.
   */
  async function send(
    commands: readonly CreateCommand[],
    continuePastFailure = false,
  ): Promise<CommandBody[]> {
    const id = requireRunId();
    const chain = chainMaintenanceCommandsRecursive(
      id,
      commands,
      createMaintenanceCommand,
      continuePastFailure,
      showSending,
      () => openRunId.current === id,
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
    if (openRunId.current !== maintenanceRunId) return new Promise<never>(() => {});
    return createMaintenanceCommand({ maintenanceRunId, command, waitUntilComplete: true, timeout });
  }

  /** Brings the robot to rest, after what it is doing still. Nothing happens without a run. */
  async function rest(commands: readonly CreateCommand[]): Promise<void> {
    const id = await creation.current?.catch(() => null);
    await lastChain.current;
    if (!id || commands.length === 0) return;
    const isOpen = () => openRunId.current === id;
    await chainMaintenanceCommandsRecursive(id, commands, createMaintenanceCommand, true, () => {}, isOpen);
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

  /** What fails for another reason than silence doesn't keep the run. */
  async function switchOff(id: string, commands: readonly CreateCommand[]): Promise<void> {
    if (commands.length === 0) return;
    try {
      await chainMaintenanceCommandsRecursive(id, commands, createMaintenanceCommand, true, () => {});
    } catch (error) {
      if (hasNoAnswer(error)) throw error;
    }
  }

  /** For when nobody waits for it any more. The commands may move nothing. */
  async function endInBackground(lastCommands: readonly CreateCommand[] = []): Promise<void> {
    const created = creation.current;
    forget();
    const id = await created?.catch(() => null);
    if (!id) return;
    await endOnceReachable(async () => {
      await switchOff(id, lastCommands);
      await deleteRunWithKnownNote(id);
    });
    // It may be there still, if the robot wanted a login or refused.
    leftRunIds.add(id);
  }

  /** For when it can't be ended without a login: the next one ends it. */
  function leaveToNextLogin(): void {
    if (runId !== null) leftRunIds.add(runId);
    forget();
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

  return {
    runId,
    isSending,
    create,
    forget,
    send,
    sendAlone,
    rest,
    end,
    endInBackground,
    leaveToNextLogin,
  };
}
