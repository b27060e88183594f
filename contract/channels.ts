import type { WindowType } from './windows.ts';

/** One-way messages between a page and the main process. */
export const MESSAGES = {
  /** Both ways: one `Action`. */
  dispatch: 'dispatch',
  /** Main process to page: one part of an action with a long list. The page gets the action, whole, by `dispatch`. */
  dispatchPart: 'dispatch-part',
  /** Page to main process: one log record. */
  log: 'log',
  closeSelf: 'secondary-window:close-self',
  /** Main process to page: one `WindowType`. */
  windowType: 'window-type',
  /** Main process to page: robot address, `NotifyTopic`, `NotifyResponseData`. */
  notify: 'notify',
  /** Main process to page: a protocol key. */
  stepDetailDataUpdated: 'step-detail-data-updated',
} as const;

/** Requests of a page that the main process answers. */
export const REQUESTS = {
  usb: 'usb:request',
  saveLogs: 'downloads:saveLogs',
  saveFileFromUrl: 'downloads:saveFileFromUrl',
  saveFileFromBuffer: 'downloads:saveFileFromBuffer',
  installEncryptedCertificate: 'robot-cert:install-encrypted',
  installPlaintextCertificate: 'robot-cert:install-plaintext',
  uploadRobotUpdate: 'robot-update:upload',
  /** What is wrong with a labware definition, as a list of texts. */
  findLabwareFaults: 'labware:find-faults',
  getStepDetailData: 'get-step-detail-data',
  isStepDetailViewerOpen: 'is-step-detail-viewer-open',
  /** Served only by the host program on a robot's own touchscreen. */
  internalApi: 'internal-api:request',
} as const;

type Listener = (event: unknown, ...args: never[]) => void;

/** The page's only way into the main process; the bridge script puts it on the page's global object. */
export interface AppShellRemote {
  ipc: {
    send: (channel: string, ...args: unknown[]) => void;
    invoke: (channel: string, ...args: unknown[]) => Promise<unknown>;
    on: (channel: string, listener: Listener) => unknown;
    off: (channel: string, listener: Listener) => unknown;
    once: (channel: string, listener: Listener) => unknown;
    removeListener: (channel: string, listener: Listener) => unknown;
  };
  /** The full local path of a picked or dropped file. */
  getFilePathFrom: (file: unknown) => Promise<string>;
}

export type { WindowType };
