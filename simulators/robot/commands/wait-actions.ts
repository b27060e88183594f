import type { CommandActions } from './command-actions.ts';
import { startTask } from './tasks.ts';

/** Commands that take their time. The run itself waits where someone has to go on. */
export const WAIT_ACTIONS: CommandActions = {
  delay: ({ seconds = 0 }, { wait }) => wait(seconds),
  waitForDuration: ({ seconds = 0 }, { wait }) => wait(seconds),
  createTimer: ({ time = 0, taskId }, { session, wait }) => startTask(session, taskId, wait(time)),
  async waitForTasks({ task_ids: ids = [] }, { session }) {
    await Promise.all(ids.map(id => session.tasks.get(id)));
    return { task_ids: ids };
  },
};
