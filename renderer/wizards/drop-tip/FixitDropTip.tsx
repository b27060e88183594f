/*
 * Runs the drop-tip wizard inside a run that exists already, instead of a maintenance run of its
 * own. `useFixitRun` shapes that run's command hooks into the `DropTipRun` that the shared state
 * expects, so the steps and screens work unchanged. Chained and single commands both carry the id
 * of the failed command and share one documentation state.
 */
import type { ReactElement } from 'react';
import type { CreateCommand } from '#contract/robot-api/commands.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useChainRunCommands, useCreateRunCommandMutation } from '#core/runs/command-hooks.ts';
import { useMaintenanceDocumentationStates } from '#core/runs/useMaintenanceDocumentationStates.ts';
import { DropTipContent } from './DropTipWizardFlows.tsx';
import type { DropTipFixit } from './fixit.ts';
import { DropTipContext, type DropTipProps, type DropTipRun, useDropTipState } from './useDropTipState.ts';

/** Every failed command counts, whatever the run would ignore. */
const NO_EXCUSES = { policyRules: [] };

/** The drop-tip wizard as a part of error recovery, which frames it. */
export function FixitDropTip(props: DropTipProps & { fixit: DropTipFixit }): ReactElement {
  const wizard = useDropTipState(props, useFixitRun(props.fixit));
  return (
    <DropTipContext value={wizard}>
      <DropTipContent exitQuestion={null} />
    </DropTipContext>
  );
}

function useFixitRun(fixit: DropTipFixit): DropTipRun {
  const { runId, failedCommandId, onCancelled } = fixit;
  const { commandDocState, actionsToDocument, addActionToDocument } = useMaintenanceDocumentationStates(
    'drop_tips',
    { onCancel: onCancelled },
  );
  const { chainRunCommands, isCommandMutationLoading } = useChainRunCommands(
    runId,
    commandDocState,
    actionsToDocument,
    addActionToDocument,
    failedCommandId,
    NO_EXCUSES,
  );

  async function send(commands: readonly CreateCommand[], continuePastFailure = false) {
    try {
      return await chainRunCommands(commands, continuePastFailure);
    } catch (error) {
      // Only a refused login or note counts as a cancellation; any other failure goes on to
      // whoever sent the commands.
      if (!isDocumentedMutationError(error)) throw error;
      onCancelled();
      // Never settles, so the sender stops at its `await` and treats the cancelled commands
      // neither as done nor as failed.
      return new Promise<never>(() => {});
    }
  }
  const { createRunCommand } = useCreateRunCommandMutation(
    runId,
    commandDocState,
    actionsToDocument,
    addActionToDocument,
    failedCommandId,
  );
  return {
    runId,
    send,
    sendAlone: (command, timeout) => createRunCommand({ command, waitUntilComplete: true, timeout }),
    isRobotMoving: isCommandMutationLoading,
    isExiting: false,
    // The run belongs to the recovery, so nothing is ended or deleted here. The position is
    // cleared before `onDone`, or the wizard could later be resumed at a step that's over.
    close: () => {
      fixit.reportPosition(null);
      fixit.onDone();
    },
    documentationState: commandDocState,
    addActionToDocument,
  };
}
