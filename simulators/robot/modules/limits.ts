import { CommandError } from '../commands/command-error.ts';

/** Throws for a value that the module can't reach. */
export function checkLimits(value: number, unit: string, least: number, most: number): void {
  if (value < least || value > most) refuseToAct(`The module goes from ${least} to ${most} ${unit}.`);
}

export function refuseToAct(detail: string): never {
  throw new CommandError('CannotPerformModuleAction', detail);
}
