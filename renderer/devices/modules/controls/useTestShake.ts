/*
 * Sends the commands of a test shake to one heater-shaker. A start closes the labware latch before
 * it sets the speed, and both functions go through send, which waits for each answer. A failed
 * command ends in a toast, not in a rejection, so callers can't tell it from a success.
 */
import type { CreateCommand } from '#contract/robot-api/commands.ts';
import { getErrorMessage } from '#core/api/request-error.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { createLogger } from '#core/helpers/logger.ts';
import { useLiveCommand } from '../module-live-commands.ts';

const log = createLogger('modules');

/** Both resolve once the robot has answered, whatever it said. */
export function useTestShake(moduleId: string): {
  startShaking: (rpm: number) => Promise<void>;
  stopShaking: () => Promise<void>;
} {
  const sendLiveCommand = useLiveCommand();
  const showFailure = useFailureToast();

  /** One after the other. What comes after a failed one isn't safe. */
  async function send(...commands: CreateCommand[]): Promise<void> {
    // Awaiting within the loop keeps the order: when the latch doesn't close, the return below
    // keeps the speed command from being sent.
    for (const command of commands) {
      try {
        await sendLiveCommand(command);
      } catch (error) {
        showFailure(error);
        // Documented mutation errors get the toast but no line in the log.
        if (!isDocumentedMutationError(error)) {
          log.error(
            `error setting module status with command type ${command.commandType}: ${getErrorMessage(error)}`,
          );
        }
        return;
      }
    }
  }

  return {
    startShaking: rpm =>
      send(
        { commandType: 'heaterShaker/closeLabwareLatch', params: { moduleId } },
        { commandType: 'heaterShaker/setAndWaitForShakeSpeed', params: { moduleId, rpm } },
      ),
    stopShaking: () => send({ commandType: 'heaterShaker/deactivateShaker', params: { moduleId } }),
  };
}
