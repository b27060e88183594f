import type { Dispatch } from '#contract/action.ts';
import type { ActionHandler } from '#contract/actions/all.ts';

/** Starts looking for robots. Called once, before the first window exists. */
export function initializeDiscovery(): void {}

export function registerDiscoveryMainWindow(_dispatch: Dispatch): ActionHandler {
  return () => undefined;
}

export function registerDiscoverySecondaryWindow(_dispatch: Dispatch): ActionHandler {
  return () => undefined;
}

/** Called when the window of this `Dispatch` has closed. */
export function unregisterDiscovery(_dispatch: Dispatch): void {}
