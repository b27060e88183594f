import { randomUUID } from 'node:crypto';
import { CLIENT_DATA_KEYS } from '#contract/robot-api/system.ts';
import { refuse } from '../http/replies.ts';
import type { Robot } from '../robot.ts';

const WORKS = ['recover', 'cancel', 'measure', 'hold a maintenance run'];

/** The maintenance runs that are theirs. */
const held = new WeakSet<object>();

/** Does what the application on another computer does, so that this one has to keep out of its way. */
export function sendSecondClient({ clientData, maintenance, runs }: Robot, work: unknown): void {
  if (work != null && !WORKS.includes(String(work)))
    refuse(422, 'InvalidRequest', `There is no work ${work}.`);
  const userId = randomUUID();
  const intents: Record<string, string> = { recover: 'recovering', cancel: 'canceling' };
  const intent = intents[String(work)] ?? null;
  clientData.set(CLIENT_DATA_KEYS.ERROR_RECOVERY, { userId: intent && userId, intent });
  const runId = work === 'measure' ? (runs.current()?.id ?? null) : null;
  clientData.set(CLIENT_DATA_KEYS.LPC, { userId: runId && userId, runId });
  const current = maintenance.current();
  if (work === 'measure' || work === 'hold a maintenance run') held.add(maintenance.create([]));
  else if (current != null && held.has(current)) maintenance.end();
}
