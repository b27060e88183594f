import { createHash, randomUUID } from 'node:crypto';
import { type FileHandle, open, rm } from 'node:fs/promises';
import { basename } from 'node:path';
import { Readable, Transform } from 'node:stream';
import { pipeline } from 'node:stream/promises';
import type { Request, RequestInit, Response } from 'node-fetch';
import { createPatientAgent } from './patient-agent.ts';
import { createReadStream, type UploadProgress } from './upload-stream.ts';

export type { Request, RequestInit, Response };
export type RequestInput = string | Request;

/** Which generation of the robots' HTTP API this application speaks. */
const VERSION_HEADER = { 'Quillmark-Version': '3' };

const agents = { 'http:': createPatientAgent(), 'https:': createPatientAgent({}) };

/** Resolves with any answer in the 2xx range, its body unread; every other status is a failure. */
export async function fetch(input: RequestInput, init: RequestInit = {}): Promise<Response> {
  const headers = { ...plainHeaders(init.headers), ...VERSION_HEADER };
  // Loaded at the first request, as the first window needs none.
  const { default: send } = await import('node-fetch');
  const agent = init.agent ?? (({ protocol }: URL) => agents[protocol as keyof typeof agents]);
  const response = await send(input, { ...init, agent, headers });
  if (response.ok) return response;
  // An unread body would keep its connection, and the robot on the USB cable has only one.
  response.body?.resume();
  throw new Error(`Request error: ${response.status} - ${response.statusText}`);
}

export async function fetchJson<Body = unknown>(input: RequestInput): Promise<Body> {
  return (await (await fetch(input)).json()) as Body;
}

export interface DownloadProgress {
  downloaded: number;
  /** Null when the answer doesn't tell. */
  size: number | null;
}

export interface FetchToFileOptions {
  onProgress?: (progress: DownloadProgress) => void;
  /** Sees the answer before anything is written; what it throws ends the download. */
  onResponse?: (response: Response) => void;
  requestInit?: RequestInit;
}

/**
 * Streams the answer into a file and resolves with its path. Where the answer brings a digest, the file must
 * match it. A failed download leaves no file.
 */
export async function fetchToFile(
  input: RequestInput,
  destination: string,
  { onProgress, onResponse, requestInit }: FetchToFileOptions = {},
): Promise<string> {
  // Size and digest are those of the bytes as sent, so they must not come compressed.
  const response = await fetch(input, { compress: false, ...requestInit });
  let file: FileHandle;
  try {
    onResponse?.(response);
    file = await open(destination, 'w');
  } catch (error) {
    (response.body as Readable | null)?.destroy();
    throw error;
  }
  const size = Number(response.headers.get('content-length')) || null;
  const digestHeader = response.headers.get('content-digest');
  const hash = createHash('sha256');
  let downloaded = 0;
  const watch = new Transform({
    transform(chunk: Buffer, _encoding, pass) {
      downloaded += chunk.length;
      if (digestHeader !== null) hash.update(chunk);
      onProgress?.({ downloaded, size });
      pass(null, chunk);
    },
  });

  try {
    // On the disk when it counts as done: whoever has saved something may delete it elsewhere, or pull the drive.
    await pipeline(response.body ?? Readable.from([]), watch, file.createWriteStream({ flush: true }));
    if (digestHeader !== null && !parseSha256ContentDigest(digestHeader)?.equals(hash.digest())) {
      throw new Error('Downloaded file hash does not match expected hash');
    }
  } catch (error) {
    await rm(destination, { force: true }).catch(() => undefined);
    throw error;
  }
  return destination;
}

export function parseSha256ContentDigest(header: string | null): Buffer | null {
  const digest = header?.match(/(?:^|,)\s*sha-256=:([a-z\d+/]+=*):/i)?.[1];
  return digest === undefined ? null : Buffer.from(digest, 'base64');
}

/**
 * Uploads a file as the one part of a form, read from the disk as it is sent. An answer that names another place counts
 * as a refusal: the file would not arrive there, while what goes with it would.
 */
export async function postFile(
  input: RequestInput,
  name: string,
  source: string,
  init: RequestInit = {},
  onProgress?: UploadProgress,
): Promise<Response> {
  let readError: Error | undefined;
  const file = await createReadStream(source, onProgress, error => {
    readError = error;
  });
  const boundary = `form-data-${randomUUID()}`;
  try {
    return await fetch(input, {
      ...init,
      method: 'POST',
      redirect: 'manual',
      headers: { 'Content-Type': `multipart/form-data; boundary=${boundary}`, ...plainHeaders(init.headers) },
      body: Readable.from(formOfOneFile(boundary, name, basename(source), file)),
    });
  } catch (error) {
    file.destroy();
    throw readError ?? error;
  }
}

async function* formOfOneFile(
  boundary: string,
  name: string,
  fileName: string,
  file: Readable,
): AsyncGenerator<Uint8Array> {
  const disposition = `form-data; name="${escapeFormName(name)}"; filename="${escapeFormName(fileName)}"`;
  yield Buffer.from(
    `--${boundary}\r\nContent-Disposition: ${disposition}\r\nContent-Type: application/octet-stream\r\n\r\n`,
  );
  yield* file;
  yield Buffer.from(`\r\n--${boundary}--\r\n`);
}

function escapeFormName(name: string): string {
  return name.replaceAll('"', '%22').replaceAll('\r', '%0D').replaceAll('\n', '%0A');
}

/** Headers in any other form than a record are not passed on. */
function plainHeaders(headers: RequestInit['headers']): Record<string, string> {
  const isPlain = headers !== undefined && Object.getPrototypeOf(headers) === Object.prototype;
  return isPlain ? (headers as Record<string, string>) : {};
}
