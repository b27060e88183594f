/**
 * The command that opens the application, with its arguments, environment and display mode.
 */
export interface RuntimeCommand {
  command: string;
  args: string[];
  environment: Record<string, string>;
  isHeadless: boolean;
}

export function findRuntime(options?: { application?: string; install?: boolean }): RuntimeCommand;
