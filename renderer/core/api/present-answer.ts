import { getHealth } from './hardware.ts';
import type { ApiResponse, HostConfig } from './host.ts';
import { hasJustAnswered, isWithin, NOW_OR_NEVER } from './request.ts';
import { hasNoAnswer, outOfReachError } from './request-error.ts';
import type { CommandBody } from './runs.ts';

/**
 * An answer that comes later than this was held up by a network that was gone. A slow robot has the time twice, as the
 * browser may first ask whether it lets itself be written to.
 */
const LATE_MS = 2 * NOW_OR_NEVER.timeout;

/** Nobody presses anything sooner after the end of a silence: what comes then is the rest of what went before it. */
const REACTION_MS = 2000;

/** By hostname. */
const silenceEnds = new Map<string, number>();

/**
 * For commands, right before they are sent. A network that comes back delivers what was sent meanwhile, and the robot
 * would move half a minute after the press, with somebody's hands in it. So a silent robot is sent nothing: this fails.
 */
export async function awaitPresentAnswer(host: HostConfig): Promise<void> {
  refuseAfterSilence(host);
  if (hasJustAnswered(host)) return;
  try {
    await getHealth(host, NOW_OR_NEVER);
  } catch (error) {
    if (hasNoAnswer(error)) throw error;
  }
}

/** The same for commands that follow on each other: once the robot was silent in between, people have to begin again. */
export function refuseAfterSilence({ hostname }: HostConfig): void {
  if (isWithin(REACTION_MS, silenceEnds.get(hostname))) throw outOfReachError();
}

type CommandAnswer = ApiResponse<CommandBody>;

/** Sends a command, unless the robot is silent or was so until now. */
export async function sendToPresentRobot(
  host: HostConfig,
  send: () => Promise<CommandAnswer>,
): Promise<CommandAnswer> {
  await awaitPresentAnswer(host);
  const sentAt = Date.now();
  const answer = await send();
  if (Date.now() - sentAt - getDuration(answer.data) > LATE_MS) silenceEnds.set(host.hostname, Date.now());
  return answer;
}

/** By the robot's own clock, with the time for which it had other things to do first. */
function getDuration({ data: { createdAt, completedAt } }: CommandBody): number {
  const duration = Date.parse(completedAt ?? '') - Date.parse(createdAt);
  // It has not said, or its clock was set meanwhile.
  return duration >= 0 ? duration : Number.POSITIVE_INFINITY;
}
