import { randomUUID } from 'node:crypto';
import type { RunCommandSummary } from '#contract/robot-api/runs.ts';
import type { CommandIntent, CommandStatus } from '#definitions/protocol/types.ts';
import type { Clock } from '../clock.ts';
import { describeError } from './command-error.ts';

export interface CommandRequest {
  commandType: string;
  params: Record<string, unknown>;
  intent?: CommandIntent;
  key?: string;
  commandAnnotationIds?: string[];
  /** For what a client sends to recover from the failure of another command. */
  failedCommandId?: string;
}

/** The commands of one run, in the order in which the robot was told. */
export interface CommandLog {
  commands: RunCommandSummary[];
  /** Performs the command once all earlier ones are through. */
  add(request: CommandRequest, perform: () => Promise<object>): AddedCommand;
}

export interface AddedCommand {
  command: RunCommandSummary;
  /** Never rejects: the command's status tells how it went. */
  finished: Promise<RunCommandSummary>;
}

export function createCommandLog(clock: Clock, onChange: () => void): CommandLog {
  const commands: RunCommandSummary[] = [];
  let last: Promise<unknown> = Promise.resolve();

  return {
    commands,
    add({ key, ...request }, perform) {
      const id = randomUUID();
      const command = {
        id,
        key: key ?? id,
        ...request,
        createdAt: clock.date(),
        startedAt: null,
        completedAt: null,
        status: 'queued',
        notes: [],
      } as unknown as RunCommandSummary;

      function change(status: CommandStatus, more: object): void {
        Object.assign(command, { status, ...more });
        onChange();
      }

      async function run(): Promise<RunCommandSummary> {
        change('running', { startedAt: clock.date() });
        try {
          const result = await perform();
          change('succeeded', { result, completedAt: clock.date() });
        } catch (error) {
          change('failed', { error: describeError(error, clock.date()), completedAt: clock.date() });
        }
        return command;
      }

      commands.push(command);
      onChange();
      const finished = last.then(run);
      last = finished;
      return { command, finished };
    },
  };
}
