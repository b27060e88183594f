/*
 * Makes the actions for the application's own update and keeps what the window is told by its
 * shell. A check or a download sets its flag and clears the last error; the matching result clears
 * the flag again. Beside the update, each field has a small reducer of its own. `combineReducers`
 * gives every one of them each action, and keeps the whole object when no field has changed.
 */
import { combineReducers } from '@reduxjs/toolkit';
import type { ActionOf } from '#contract/action.ts';
import type { ShellAreaAction } from '#contract/actions/shell.ts';
import type { PlainError } from '#contract/errors.ts';
import type { UpdateInfo } from '#contract/updates.ts';

/** What only the host program of a robot's own touchscreen sends. */
export type TouchscreenHostAction =
  | ActionOf<'shell:SEND_READY_STATUS', { shellReady: boolean }>
  | ActionOf<'shell:SEND_FILE_PATHS', { filePaths: string[] }>;

type ShellAction = ShellAreaAction | TouchscreenHostAction;

/**
 * The three action creators below share this one object, so nothing may write to it.
 */
const meta = { shell: true } as const;

/** The next three ask the main process for the application's own update. */
export function checkShellUpdate(): ShellAction {
  return { type: 'shell:CHECK_UPDATE', meta };
}

export function downloadShellUpdate(): ShellAction {
  return { type: 'shell:DOWNLOAD_UPDATE', meta };
}

/** Closes the application, installs the update and starts again. */
export function applyShellUpdate(): ShellAction {
  return { type: 'shell:APPLY_UPDATE', meta };
}

/** The application's own update. */
export interface ShellUpdateState {
  checking: boolean;
  downloading: boolean;
  available: boolean;
  downloaded: boolean;
  downloadPercentage: number;
  info: UpdateInfo | null;
  error: PlainError | null;
}

export interface UsbMountPath {
  path: string;
  isMassStorage: boolean;
}

export interface ShellState {
  update: ShellUpdateState;
  /** The next three are told by the host program of a robot's touchscreen only. */
  isReady: boolean;
  filePaths: string[];
  usbMountPaths: UsbMountPath[];
  /** The computer's preferred languages. */
  systemLanguage: string[] | null;
  /**
   * `closedAt` is in milliseconds since 1970, by the clock at the moment the reducer runs.
   */
  stepDetailViewerClosed: { protocolKey: string; closedAt: number } | null;
}

const initialUpdateState: ShellUpdateState = {
  checking: false,
  downloading: false,
  available: false,
  downloaded: false,
  downloadPercentage: 0,
  info: null,
  error: null,
};

export function shellUpdateReducer(
  state: ShellUpdateState = initialUpdateState,
  action: ShellAction,
): ShellUpdateState {
  switch (action.type) {
    case 'shell:CHECK_UPDATE':
      return { ...state, checking: true, error: null };
    case 'shell:CHECK_UPDATE_RESULT':
      // Only the fields that the payload carries are replaced. `checking` comes last, so that no
      // payload can leave it on.
      return { ...state, ...action.payload, checking: false };
    case 'shell:DOWNLOAD_UPDATE':
      return { ...state, downloading: true, error: null };
    case 'shell:DOWNLOAD_UPDATE_RESULT': {
      // A result without an error is a success: it gives `error: null` and `downloaded: true`. One
      // with an error sets `downloaded` to false, even if an earlier download had succeeded.
      const error = action.payload.error ?? null;
      return { ...state, downloading: false, error, downloaded: error === null };
    }
    case 'shell:DOWNLOAD_PERCENTAGE':
      return { ...state, downloadPercentage: action.payload.percent };
    default:
      return state;
  }
}

function usbMountPathsReducer(state: UsbMountPath[] = [], action: ShellAction): UsbMountPath[] {
  switch (action.type) {
    case 'shell:ROBOT_MASS_STORAGE_DEVICE_ADDED': {
      // A device counts as mass storage unless the action says otherwise.
      const { rootPath: path, isMassStorage = true } = action.payload;
      // A path is listed once. Adding it again keeps the first entry and the same array, even when
      // `isMassStorage` differs.
      return state.some(mount => mount.path === path) ? state : [...state, { path, isMassStorage }];
    }
    case 'shell:ROBOT_MASS_STORAGE_DEVICE_REMOVED':
      return state.filter(mount => mount.path !== action.payload.rootPath);
    default:
      return state;
  }
}

export const shellReducer = combineReducers({
  update: shellUpdateReducer,
  // `combineReducers` throws if a field starts as undefined, hence a default for each, and null
  // where nothing is known yet.
  isReady: (state: boolean = false, action: ShellAction) =>
    action.type === 'shell:SEND_READY_STATUS' ? action.payload.shellReady : state,
  filePaths: (state: string[] = [], action: ShellAction) =>
    action.type === 'shell:SEND_FILE_PATHS' ? action.payload.filePaths : state,
  usbMountPaths: usbMountPathsReducer,
  systemLanguage: (state: string[] | null = null, action: ShellAction) =>
    action.type === 'shell:SYSTEM_LANGUAGE' ? action.payload.systemLanguage : state,
  // Each closing makes a new object, so closing the same protocol's viewer twice still shows as a
  // change.
  stepDetailViewerClosed: (state: ShellState['stepDetailViewerClosed'] = null, action: ShellAction) =>
    action.type === 'shell:STEP_DETAIL_VIEWER_CLOSED'
      ? { protocolKey: action.payload.protocolKey, closedAt: Date.now() }
      : state,
});
