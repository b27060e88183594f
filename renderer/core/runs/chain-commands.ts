import type { CreateCommand } from '#contract/robot-api/commands.ts';
import type { ErrorRecoveryPolicy, RunCommandSummary } from '#contract/robot-api/runs.ts';
import type { CommandBody } from '../api/runs.ts';
import { createLogger } from '../helpers/logger.ts';

const log = createLogger('commands');

type SetLoading = (isLoading: boolean) => void;
/** Asked before each command. False: whoever began the chain has left, and nothing more is sent. */
type MayGoOn = () => boolean;
type Send<Variables> = (variables: Variables & { waitUntilComplete: boolean }) => Promise<CommandBody>;

/**
 * Sends commands to a run, each after the one before it has ended. With `continuePastFailure` false it stops at a
 * failed command, unless the recovery policy excuses it. Without a policy all are excused. Where it may not go on it
 * never settles: what would follow is for nobody.
 */
export function chainRunCommandsRecursive(
  commands: readonly CreateCommand[],
  createCommand: Send<{ command: CreateCommand }>,
  continuePastFailure = true,
  setLoading: SetLoading,
  policy?: ErrorRecoveryPolicy | null,
  mayGoOn?: MayGoOn,
): Promise<CommandBody[]> {
  const send = (command: CreateCommand) => createCommand({ command, waitUntilComplete: true });
  const stopsAt = (command: RunCommandSummary) =>
    !continuePastFailure && !isCommandErrorRecoveryPolicyException(command, policy);
  return sendOneByOne(commands, send, stopsAt, setLoading, mayGoOn);
}

/** The same outside of any run. A failed command always stops it, unless it may continue past failures. */
export function chainLiveCommandsRecursive(
  commands: readonly CreateCommand[],
  createLiveCommand: Send<{ command: CreateCommand }>,
  continuePastFailure = true,
  setLoading: SetLoading,
): Promise<CommandBody[]> {
  const send = (command: CreateCommand) => createLiveCommand({ command, waitUntilComplete: true });
  return sendOneByOne(commands, send, () => !continuePastFailure, setLoading);
}

/** The same in a maintenance run. */
export function chainMaintenanceCommandsRecursive(
  maintenanceRunId: string,
  commands: readonly CreateCommand[],
  createMaintenanceCommand: Send<{ maintenanceRunId: string; command: CreateCommand }>,
  continuePastFailure = true,
  setLoading: SetLoading,
  mayGoOn?: MayGoOn,
): Promise<CommandBody[]> {
  const send = (command: CreateCommand) =>
    createMaintenanceCommand({ maintenanceRunId, command, waitUntilComplete: true });
  return sendOneByOne(commands, send, () => !continuePastFailure, setLoading, mayGoOn);
}

/** A failed command that stops the chain becomes an error with the robot's error code as its cause. */
async function sendOneByOne(
  commands: readonly CreateCommand[],
  send: (command: CreateCommand) => Promise<CommandBody>,
  stopsAt: (failedCommand: RunCommandSummary) => boolean,
  setLoading: SetLoading,
  mayGoOn: MayGoOn = () => true,
): Promise<CommandBody[]> {
  if (commands.length === 0) throw new Error('no commands to execute');
  const responses: CommandBody[] = [];
  setLoading(true);
  try {
    for (const command of commands) {
      if (!mayGoOn()) break;
      const response = await send(command);
      const { status, error } = response.data;
      if (status === 'failed' && stopsAt(response.data)) {
        throw new Error(error?.detail ?? 'command failed', { cause: error?.errorCode });
      }
      responses.push(response);
    }
    return responses;
  } finally {
    setLoading(false);
    if (!mayGoOn()) await new Promise<never>(() => {});
  }
}

const EXCUSING_RULES: readonly string[] = ['assumeFalsePositiveAndContinue', 'ignoreAndContinue'];

/** Whether the policy says to go on after this command's error. */
export function isCommandErrorRecoveryPolicyException(
  { commandType, error }: RunCommandSummary,
  policy?: ErrorRecoveryPolicy | null,
): boolean {
  if (error == null) return true;
  if (policy == null) {
    log.warn('Check for command errors before passing invoking isCommandErrorRecoveryPolicyException.');
    return true;
  }
  return policy.policyRules.some(
    ({ matchCriteria: { command }, ifMatch }) =>
      command.commandType === commandType &&
      command.error.errorType === error.errorType &&
      EXCUSING_RULES.includes(ifMatch),
  );
}

/** Marks a command as part of the recovery from a failed one. */
export function withFixitIntent(command: CreateCommand, failedCommandId?: string | null): CreateCommand {
  return failedCommandId ? { ...command, intent: 'fixit' } : command;
}
