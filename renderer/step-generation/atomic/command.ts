import { makeCommandKey } from '../core/command-key.ts';
import type { CommandCreatorSuccess, StepCommand } from '../core/creators.ts';

/** One command, without the parameters that have no value, and the same in Python. */
export function oneCommand(
  commandType: string,
  params: Record<string, unknown>,
  python?: string,
  meta?: StepCommand['meta'],
): CommandCreatorSuccess {
  const given = Object.entries(params).filter(([, value]) => value !== undefined);
  return {
    commands: [
      { commandType, key: makeCommandKey(), params: Object.fromEntries(given), ...(meta && { meta }) },
    ],
    ...(python !== undefined && { python }),
  };
}
