/*
 * Describes and builds the actions of the search for robots. A window's requests carry `meta` and
 * travel on to the main process; the list of robots comes without it, so a window that gets the
 * list doesn't send it back.
 */
import type { ActionOf, ShellActionOf } from '../action.ts';
import type { DiscoveryClientRobot } from '../discovery.ts';

export type DiscoveryAreaAction =
  | ShellActionOf<'discovery:START', { timeout: number | null }>
  | ShellActionOf<'discovery:FINISH'>
  | ActionOf<'discovery:UPDATE_LIST', { robots: DiscoveryClientRobot[] }>
  | ShellActionOf<'discovery:REMOVE', { robotName: string }>
  | ShellActionOf<'discovery:RENAME', { prevName: string; newName: string }>
  | ShellActionOf<'discovery:CLEAR_CACHE'>;

const meta = { shell: true } as const;

/** Looks for robots at the fast pace; the window ends the search after `timeout` milliseconds. */
export function startDiscovery(timeout: number | null = null): DiscoveryAreaAction {
  // The payload is there even without an argument: `startDiscovery()` sends `{ timeout: null }`,
  // which sets no end.
  return { type: 'discovery:START', payload: { timeout }, meta };
}

export function finishDiscovery(): DiscoveryAreaAction {
  return { type: 'discovery:FINISH', meta };
}

export function updateDiscoveryList(robots: DiscoveryClientRobot[]): DiscoveryAreaAction {
  return { type: 'discovery:UPDATE_LIST', payload: { robots } };
}

export function removeDiscoveredRobot(robotName: string): DiscoveryAreaAction {
  return { type: 'discovery:REMOVE', payload: { robotName }, meta };
}

/**
 * Both names are texts, so the compiler won't notice swapped arguments: the old name comes first.
 */
export function renameDiscoveredRobot(prevName: string, newName: string): DiscoveryAreaAction {
  return { type: 'discovery:RENAME', payload: { prevName, newName }, meta };
}

export function clearDiscoveryCache(): DiscoveryAreaAction {
  return { type: 'discovery:CLEAR_CACHE', meta };
}
