import type { RequestDescription } from './host.ts';

/** A browser has six connections to a server. Two stay free for what moves a robot or stops it. */
const READS_AT_ONCE = 4;

interface Line {
  running: number;
  waiting: (() => void)[];
  /** Their turn comes when nobody else waits. */
  waitingLonger: (() => void)[];
}

const lines = new Map<string, Line>();

/** Sends a read to a robot as soon as few enough others are under way there. */
export async function takeTurn<Answer>(
  { baseURL: origin, canWait = false }: Pick<RequestDescription, 'baseURL' | 'canWait'>,
  send: () => Promise<Answer>,
): Promise<Answer> {
  const line = lines.get(origin) ?? { running: 0, waiting: [], waitingLonger: [] };
  lines.set(origin, line);
  // Whoever goes hands the place on, so that nobody takes it in between.
  const queue = canWait ? line.waitingLonger : line.waiting;
  if (line.running === READS_AT_ONCE) await new Promise<void>(resolve => queue.push(resolve));
  else line.running += 1;
  try {
    return await send();
  } finally {
    const next = line.waiting.shift() ?? line.waitingLonger.shift();
    if (next !== undefined) next();
    else if (--line.running === 0) lines.delete(origin);
  }
}
