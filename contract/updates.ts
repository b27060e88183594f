/** The latest release as the application's self-updater describes it. */
export interface UpdateInfo {
  version: string;
  files?: unknown[];
  releaseDate?: string;
  releaseNotes?: string | Array<{ version: string; note: string | null }> | null;
  [key: string]: unknown;
}

export interface DownloadProgress {
  total: number;
  delta: number;
  transferred: number;
  percent: number;
  bytesPerSecond: number;
}

/** The older robot and the newer one, as update targets. */
export type RobotUpdateTarget = 'qm2' | 'zevo';

/** Python packages with which a robot's first update server learns to take system files. */
export const PREMIGRATION_API_WHL = 'quillmark-3.10.3-py2.py3-none-any.whl';
export const PREMIGRATION_SERVER_WHL = 'qmupdate-3.10.3-py2.py3-none-any.whl';

export interface RobotUpdateInfo {
  target: RobotUpdateTarget;
  version: string | null;
  releaseNotes: string | null;
  /** Sent after a check only. */
  force?: boolean;
}

export interface RobotUpdateFileInfo {
  systemFile: string;
  version: string;
  isManualFile: boolean;
}

/** The request that sends an update file to a robot. */
export interface RobotUpdateUploadPayload {
  ip: string;
  port: number | null;
  name: string;
  robotModel: string | null;
  path: string;
  systemFile: string;
  userNotes?: string;
  token?: string | null;
  secure?: boolean;
}
