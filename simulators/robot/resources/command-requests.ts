import { setTimeout as sleep } from 'node:timers/promises';
import type { AddedCommand, CommandRequest } from '../commands/command-log.ts';
import { checkCommand } from '../hardware/hardware.ts';
import { created, type Reply } from '../http/replies.ts';
import { type Content, data } from '../http/routes.ts';

export function readCommand(request: Content): CommandRequest {
  const command = data<CommandRequest>(request);
  checkCommand(command);
  const failedCommandId = request.query.get('failedCommandId');
  return { ...command, ...(failedCommandId != null && { failedCommandId }) };
}

/** Answers at once or, if the query asks for it, when the command is through or its time is up. */
export async function answerCommand({ query }: Content, { command, finished }: AddedCommand): Promise<Reply> {
  if (query.get('waitUntilComplete') === 'true') {
    const timeout = query.get('timeout');
    const limits = timeout == null ? [] : [sleep(Number(timeout), null, { ref: false })];
    await Promise.race([finished, ...limits]);
  }
  return created({ data: command });
}
