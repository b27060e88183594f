import type { Config, UpdateChannel } from '#contract/config.ts';
import type { State } from '../store/state.ts';

/** The application's configuration; null until the main process has sent it. */
export function getConfig(state: State): Config | null {
  return state.config;
}

/** Whether the window runs on a robot's own touchscreen. */
export function getIsOnDevice(state: State): boolean {
  return state.config?.isOnDevice ?? false;
}

export function getUpdateChannel(state: State): UpdateChannel | null {
  return state.config?.update.channel ?? null;
}
