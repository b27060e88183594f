import type { ShellUpdateState, UsbMountPath } from '../store/shell-slice.ts';
import type { State } from '../store/state.ts';

/** The application's own update. */
export function getShellUpdateState(state: State): ShellUpdateState {
  return state.shell.update;
}

/** The version that the last check found; null when there is no newer one. */
export function getAvailableShellUpdate({ shell: { update } }: State): string | null {
  return update.available ? (update.info?.version ?? null) : null;
}

/** Whether a check has found that there is no newer version. A failed one has found nothing. */
export function getIsAppUpToDate({ shell: { update } }: State): boolean {
  return update.info !== null && !update.available;
}

/** The language that the computer prefers now; null until the main process has told it. */
export function getSystemLanguage(state: State): string | null {
  return state.shell.systemLanguage?.[0] ?? null;
}

/** Files can be saved on it, which not everything can take that is plugged in. */
export function getFirstUsbDrive({ shell }: State): UsbMountPath | undefined {
  return shell.usbMountPaths.find(({ isMassStorage }) => isMassStorage);
}

/** What was written to a drive that has gone meanwhile may not have arrived there. */
export function isUsbDrivePluggedIn({ shell }: State, mountPath: string): boolean {
  return shell.usbMountPaths.some(({ path, isMassStorage }) => isMassStorage && path === mountPath);
}

/** The files on the USB drive at the robot whose screen this is. */
export function getUsbFilePaths({ shell }: State): string[] {
  return shell.filePaths;
}
