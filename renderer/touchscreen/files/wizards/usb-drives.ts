/** The name that the user gave the drive, where the path at which it is mounted tells it. */
export function getUsbDriveNameFromMountPath(mountPath: string): string | null {
  const folder = mountPath.split('/').findLast(part => part !== '') ?? '';
  return folder.match(/^(.+)-sd[a-z]+\d*$/)?.[1] ?? null;
}
