import { useCurrentRunCommands } from '#core/data/run-status-hooks.ts';
import { useErrorRecoverySettingsQuery } from '#core/data/system-queries.ts';
import { isLastRunErrorDefined } from '#renderer/error-recovery/core/failed-command.ts';

/** Recovering from an error, the user has already been asked about tips. Null until that is known. */
export function useHasEndedInRecovery(hasEnded: boolean): boolean | null {
  const commands = useCurrentRunCommands(
    { pageLength: 1, includeFixitCommands: false },
    { enabled: hasEnded },
  );
  const isRecoveryEnabled = useErrorRecoverySettingsQuery({ enabled: hasEnded }).data?.data.enabled !== false;
  return commands && isLastRunErrorDefined(commands, isRecoveryEnabled);
}
