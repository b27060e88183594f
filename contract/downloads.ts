/** A file of a robot and the name it gets in the archive. */
export interface SaveLogsPathEntry {
  path: string;
  name?: string;
}

/** Fetches several files of a robot into one zip archive. */
export interface SaveLogsPayload {
  paths: Array<string | SaveLogsPathEntry>;
  name: string;
  /** Without it the user is asked for a folder. */
  destination?: string;
  hostname: string;
  port: number | null;
}

export interface SaveLogsResult {
  directory: string;
  /** The paths whose files went into the archive, in the order asked for. */
  succeededPaths: string[];
  /** Those of them whose files have nothing in them. */
  emptyPaths: string[];
}

export interface SaveFilePayload {
  source: string;
  name: string;
  destination?: string;
  hostname: string;
  port: number | null;
}

export interface SaveFileFromBufferPayload {
  buffer: ArrayBuffer | Uint8Array | number[];
  name: string;
  destination?: string;
}

/** Both texts are recognised by the windows, also inside a longer message. */
export const FILE_SAVE_CANCELED_MESSAGE = 'File save canceled';
export const EMPTY_DOWNLOAD_MESSAGE = 'Empty download';
