import type { RunStatus } from '#contract/robot-api/runs.ts';
import { createCommandLog } from '../commands/command-log.ts';
import { createSession } from '../commands/session.ts';
import { refuse } from '../http/replies.ts';
import { type Routes, routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';
import { answerCommand, readCommand } from './command-requests.ts';

/** Whoever stands before a robot that waits may use its modules. */
const RESTING: RunStatus[] = ['idle', 'paused', 'blocked-by-open-door'];

/** Commands that belong to no run, such as those for a single module. */
export function liveCommandRoutes({ clock, hardware, runs }: Robot): Routes {
  const session = createSession();
  return routes({
    'POST /commands': request => {
      const { commandType, params, intent = 'setup' } = readCommand(request);
      const run = runs.current();
      const isMoving = run != null && !run.isOver() && !RESTING.includes(run.describe().status);
      if (isMoving && commandType !== 'setStatusBar') {
        refuse(409, 'RunActive', 'There is a run going on.');
      }
      // Modules work side by side, so that nothing waits for the command before.
      const log = createCommandLog(clock, () => {});
      const perform = () => hardware.perform(commandType, params, session);
      return answerCommand(request, log.add({ commandType, params, intent }, perform));
    },
  });
}
