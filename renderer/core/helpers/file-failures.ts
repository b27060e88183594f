const KEYS = {
  EACCES: 'reason_protected',
  EBUSY: 'reason_file_in_use',
  EDQUOT: 'reason_disk_full',
  ENOENT: 'reason_file_gone',
  ENOSPC: 'reason_disk_full',
  EPERM: 'reason_protected',
  EROFS: 'reason_protected',
} as const;

/** The text in "protocol_info" for a file that couldn't be read or written, by the system's code or its message. */
export function getFileFailureKey(codeOrMessage: string | null): (typeof KEYS)[keyof typeof KEYS] | null {
  const code = /^E[A-Z]+\b/.exec(codeOrMessage ?? '')?.[0] ?? '';
  return Object.hasOwn(KEYS, code) ? KEYS[code as keyof typeof KEYS] : null;
}
