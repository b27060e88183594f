import { join } from 'node:path';
import { app } from 'electron';
import type { RobotUpdateTarget } from '#contract/updates.ts';
import { CURRENT_VERSION } from '../update/current-version.ts';

export const DIRECTORY = join(app.getPath('userData'), 'robot-update-cache');

/** Holds the last list of releases and the last release notes, and a folder for each downloaded release. */
export function cacheDirForMachine(target: RobotUpdateTarget): string {
  return join(DIRECTORY, target);
}

export function cacheDirForMachineFiles(target: RobotUpdateTarget): string {
  return join(cacheDirForMachine(target), CURRENT_VERSION);
}
