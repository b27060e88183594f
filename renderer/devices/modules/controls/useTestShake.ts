import type { CreateCommand } from '#contract/robot-api/commands.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { getErrorMessage } from '#core/api/request-error.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useCreateLiveCommandMutation } from '#core/data/run-writes.ts';
import { createLogger } from '#core/helpers/logger.ts';

const log = createLogger('modules');

/** Both resolve once the robot has answered, whatever it said. */
export function useTestShake(moduleId: string): {
  startShaking: (rpm: number) => Promise<void>;
  stopShaking: () => Promise<void>;
} {
  const { createLiveCommand } = useCreateLiveCommandMutation(useDocumentationState());

  /** One after the other. What comes after a failed one isn't safe. */
  async function send(...commands: CreateCommand[]): Promise<void> {
    for (const command of commands) {
      try {
        await createLiveCommand({ command });
      } catch (error) {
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
