import { getHealth } from './hardware.ts';
import type { HostConfig } from './host.ts';
import { hasJustAnswered, NOW_OR_NEVER } from './request.ts';
import { hasNoAnswer } from './request-error.ts';

/**
 * For commands, right before they are sent. A network that comes back delivers what was sent meanwhile, and the robot
 * would move half a minute after the press, with somebody's hands in it. So a silent robot is sent nothing: this fails.
 */
export async function awaitPresentAnswer(host: HostConfig): Promise<void> {
  if (hasJustAnswered(host)) return;
  try {
    await getHealth(host, NOW_OR_NEVER);
  } catch (error) {
    if (hasNoAnswer(error)) throw error;
  }
}
