import type { ApiHost } from '#core/api/host.ts';
import { getErrorMessage } from '#core/api/request-error.ts';
import { createLiveCommand } from '#core/api/runs.ts';
import { createLogger } from '#core/helpers/logger.ts';

const log = createLogger('touchscreen');

/** Shows with the robot's lights that something has happened. Never fails: it is only decoration. */
export async function playStatusBarAnimation(host: ApiHost, animation: 'confirm' | 'disco'): Promise<void> {
  try {
    // No user asked for it, so a refusal must not cost anybody the login.
    const automatic = host && { ...host, isAutomatic: true };
    await createLiveCommand(automatic, { commandType: 'setStatusBar', params: { animation } });
  } catch (error) {
    log.warn(`cannot run status bar animation: ${getErrorMessage(error)}`);
  }
}
