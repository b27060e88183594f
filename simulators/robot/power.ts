import { randomUUID } from 'node:crypto';
import type { Clock } from './clock.ts';
import type { Identity } from './identity.ts';
import { createWatched, type Watched } from './watched.ts';

/** A robot that is starting answers, but only that it isn't ready. */
export type PowerState = 'on' | 'starting' | 'off';

const SECONDS_OFF = 8;
const SECONDS_TO_START = 4;
/** Long enough for the answer to the request that asks for it. */
const SECONDS_TO_SWITCH_OFF = 1;

export interface Power {
  state: Watched<PowerState>;
  switchOff(): Promise<void>;
  switchOn(): Promise<void>;
  restart(): Promise<void>;
  /** For what only a restart brings about, such as new software. */
  atNextStart(change: () => void): void;
}

export function createPower(clock: Clock, identity: Identity): Power {
  const state = createWatched<PowerState>('on');
  let changes: (() => void)[] = [];

  async function switchOff(): Promise<void> {
    await clock.wait(SECONDS_TO_SWITCH_OFF);
    state.set('off');
  }

  async function switchOn(): Promise<void> {
    if (state.value !== 'off') return;
    identity.bootId = randomUUID();
    for (const change of changes) change();
    changes = [];
    state.set('starting');
    await clock.wait(SECONDS_TO_START);
    state.set('on');
  }

  async function goOffAndOn(): Promise<void> {
    await switchOff();
    await clock.wait(SECONDS_OFF);
    await switchOn();
  }

  let restart: Promise<void> | null = null;
  return {
    state,
    switchOff,
    switchOn,
    restart() {
      restart ??= goOffAndOn().finally(() => {
        restart = null;
      });
      return restart;
    },
    atNextStart: change => changes.push(change),
  };
}
