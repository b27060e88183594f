import { text } from 'node:stream/consumers';

/** The record that every system file of a robot holds. */
export const VERSION_FILENAME = 'VERSION.json';

type VersionsOf<Component extends string> = Record<
  'build_type' | 'robot_type' | `${Component}_${'version' | 'sha' | 'branch'}`,
  string
>;
type SharedComponent = 'robot_server' | 'update_server' | 'system_server' | 'quillmark_api';

export type QM2VersionInfo = VersionsOf<SharedComponent | 'buildroot'>;
export type ZevoVersionInfo = VersionsOf<SharedComponent | 'usb_bridge' | 'firmware' | 'openembedded'>;

export interface UserFileInfo {
  systemFile: string;
  versionInfo: QM2VersionInfo | ZevoVersionInfo;
}

/** Rejects when the file is no robot's system file. */
export async function readUpdateFileInfo(systemFile: string): Promise<UserFileInfo> {
  const { openPromise } = await import('yauzl');
  const archive = await openPromise(systemFile);
  // Closes the archive however it ends.
  for await (const entry of archive.eachEntry()) {
    if (entry.fileName !== VERSION_FILENAME) continue;
    return { systemFile, versionInfo: JSON.parse(await text(await archive.openReadStreamPromise(entry))) };
  }
  throw new Error(`${VERSION_FILENAME} not in archive`);
}
