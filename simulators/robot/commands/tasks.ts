import { randomUUID } from 'node:crypto';
import type { Session } from './session.ts';

/** Lets work go on beside the commands; "waitForTasks" waits for it by its id. */
export function startTask(session: Session, taskId: unknown, work: Promise<void>): { taskId: string } {
  const id = typeof taskId === 'string' ? taskId : randomUUID();
  session.tasks.set(
    id,
    work.catch(() => {}),
  );
  return { taskId: id };
}
