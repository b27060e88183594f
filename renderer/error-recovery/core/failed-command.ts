import type { CompletedProtocolAnalysis, RunTimeCommand } from '#definitions/protocol/types.ts';

/** What failed: the robot's record of the command, and the step of the protocol that it carried out. */
export interface FailedCommand {
  byRunRecord: RunTimeCommand;
  /** Null for a command that the analysis doesn't know. */
  byAnalysis: RunTimeCommand | null;
}

const FAILED_STEP_NEXT_COMMAND_COUNT = 2;

/** Finds the protocol's step that a command of the run carried out. */
export function matchFailedCommand(
  byRunRecord: RunTimeCommand,
  analysis: CompletedProtocolAnalysis | null,
): FailedCommand {
  const { key } = byRunRecord;
  const step = key === undefined ? undefined : analysis?.commands.find(command => command.key === key);
  return { byRunRecord, byAnalysis: step ?? null };
}

/** The steps that come next. Null where none does. */
export function getCommandsAfterFailedCommand(
  { byAnalysis }: FailedCommand,
  analysis: CompletedProtocolAnalysis | null,
): RunTimeCommand[] | null {
  if (byAnalysis === null || analysis === null) return null;
  const start = analysis.commands.indexOf(byAnalysis) + 1;
  const next = analysis.commands.slice(start, start + FAILED_STEP_NEXT_COMMAND_COUNT);
  return next.length === 0 ? null : next;
}

/** Whether the robot has already led a user through the error with which the run ended, tips included. */
export function isLastRunErrorDefined(
  commands: readonly RunTimeCommand[],
  errorRecoveryEnabled: boolean,
): boolean {
  if (!errorRecoveryEnabled) return false;
  const failed = commands.findLast(({ error, intent }) => error != null && intent !== 'fixit');
  return failed?.error?.isDefined === true;
}
