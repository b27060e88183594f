import { EMPTY_DOWNLOAD_MESSAGE, FILE_SAVE_CANCELED_MESSAGE } from '#contract/downloads.ts';

/** The user closed the folder chooser: nothing went wrong, and nothing is to be said about it. */
export class FileSaveCanceledError extends Error {
  override readonly name = 'FileSaveCanceledError';
  readonly isFileSaveCanceled = true;

  constructor() {
    super(FILE_SAVE_CANCELED_MESSAGE);
  }
}

/** Of an error of the main process only the message is sure to arrive, with more around it. */
export function isFileSaveCanceledError(value: unknown): boolean {
  return (
    value instanceof Error &&
    (value.name === 'FileSaveCanceledError' || value.message.includes(FILE_SAVE_CANCELED_MESSAGE))
  );
}

/** The robot has nothing of what was asked for. */
export function isEmptyDownloadError(value: unknown): boolean {
  return (
    value instanceof Error &&
    (value.name === 'EmptyDownloadError' || value.message.includes(EMPTY_DOWNLOAD_MESSAGE))
  );
}

export function sanitizeFileName(text: string): string {
  return text.replace(/[^A-Za-z0-9_-]/gu, '_');
}

/** In hexadecimal. Analytics get this in place of texts that say who wrote a protocol or what is in it. */
export async function sha256Hex(text: string): Promise<string> {
  const digest = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(text));
  return Array.from(new Uint8Array(digest), byte => byte.toString(16).padStart(2, '0')).join('');
}
