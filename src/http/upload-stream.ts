import { once } from 'node:events';
import { createReadStream as openFile } from 'node:fs';
import { stat } from 'node:fs/promises';
import { Readable } from 'node:stream';

/** Called with the fraction of the file, from 0 to 1, each time it has grown by more than a hundredth. */
export type UploadProgress = (fraction: number) => void;

const SMALLEST_STEP = 0.01;

/** Opens a file for an upload. Rejects when it can't be opened; `onError` hears of every error, also later. */
export async function createReadStream(
  source: string,
  onProgress: UploadProgress | undefined,
  onError: (error: Error) => void,
): Promise<Readable> {
  const size = await stat(source).then(
    stats => stats.size,
    () => Number.POSITIVE_INFINITY,
  );
  return createReadStreamWithSize(source, size, onProgress, onError);
}

export async function createReadStreamWithSize(
  source: string,
  size: number,
  onProgress: UploadProgress | undefined,
  onError: (error: Error) => void,
): Promise<Readable> {
  const file = openFile(source);
  file.once('error', onError);
  await once(file, 'open');
  return Readable.from(withProgress(file, size, onProgress));
}

async function* withProgress(
  file: Readable,
  size: number,
  onProgress: UploadProgress | undefined,
): AsyncGenerator<Buffer> {
  let bytesRead = 0;
  let reported = 0;
  for await (const chunk of file) {
    bytesRead += chunk.length;
    const fraction = bytesRead / size;
    if (fraction - reported > SMALLEST_STEP) {
      reported = fraction;
      onProgress?.(fraction);
    }
    yield chunk;
  }
}
