import http, { type Agent } from 'node:http';
import type { AxiosRequestConfig } from 'axios';
import type { IpcMainInvokeEvent } from 'electron';
import { ANSWER_TOO_LONG, getLongestAnswer } from '#contract/answer-size.ts';
import { DEFAULT_HTTP_PORT, QUILLMARK_USB } from '#contract/robot-address.ts';
import type {
  IPCSafeFormData,
  PlainRequestError,
  UsbRequestConfig,
  UsbRequestResult,
} from '#contract/usb.ts';
import { createLogger } from '../log/logger.ts';
import { getAgentForHost } from './agent.ts';
import { goFirst, UNLIMITED } from './line-turns.ts';

const log = createLogger('usb');

/**
 * How long a robot may say nothing, in milliseconds, until its answer counts as lost: all other requests wait for it.
 * What is posted has no limit of its own, as commands may take minutes, and neither have files.
 */
const LONGEST_SILENCE: Partial<Record<string, number>> = {
  GET: 10_000,
  PUT: 30_000,
  PATCH: 30_000,
  DELETE: 30_000,
};

/** Sends a window's request to the robot on the USB cable. */
export function usbListener(_event: IpcMainInvokeEvent, config: UsbRequestConfig): Promise<UsbRequestResult> {
  return sendForWindow(config, getAgentForHost(QUILLMARK_USB));
}

/** Never fails: errors are answers as well. */
export async function sendForWindow(
  config: UsbRequestConfig,
  httpAgent: Agent | undefined,
): Promise<UsbRequestResult> {
  // Nothing else of what a page sends reaches the client: some of its settings lead past the cable.
  const { method, url, params, headers, responseType } = config;
  const silence = responseType === undefined ? LONGEST_SILENCE[method] : undefined;
  const timeout = config.timeout ?? silence;
  log.silly(`${method} ${url} timeout=${timeout}`);
  try {
    // Loaded at the first request, as few computers have a robot on a cable.
    const { default: axios } = await import('axios');
    const request: AxiosRequestConfig = {
      method,
      baseURL: `http://${QUILLMARK_USB}:${DEFAULT_HTTP_PORT}`,
      url,
      params,
      headers,
      timeout,
      // Given by hand it has the time begin when the request gets the line.
      transport: timeout === undefined ? UNLIMITED : config.expires ? undefined : http,
      data: bodyOf(config.data),
      responseType: responseType === 'blob' ? 'arraybuffer' : (responseType as 'json' | undefined),
      httpAgent,
      // The line leads to the robot and nowhere else.
      allowAbsoluteUrls: false,
      proxy: false,
      maxRedirects: 0,
      maxBodyLength: Number.POSITIVE_INFINITY,
      maxContentLength: getLongestAnswer(config),
    };
    const send = () => axios.request(request);
    const { data, status, statusText } = await (config.isUrgent ? goFirst(send) : send());
    log.silly(`${method} ${url} resolved ok`);
    const isBytes = responseType === 'blob' && Buffer.isBuffer(data);
    return { error: null, data: isBytes ? [...data] : data, status, statusText };
  } catch (error) {
    log.info(`${method} ${url} failed: ${error}`);
    const plain = cloneError(error);
    return {
      error: plain.message.startsWith('maxContentLength') ? { ...plain, code: ANSWER_TOO_LONG } : plain,
    };
  }
}

function bodyOf(data: unknown): unknown {
  const { proxiedFormData } = (data ?? {}) as { proxiedFormData?: IPCSafeFormData | null };
  return proxiedFormData ? reconstructFormData(proxiedFormData) : data;
}

export function reconstructFormData(entries: IPCSafeFormData): FormData {
  const form = new FormData();
  for (const entry of entries) {
    if (entry.type === 'file')
      form.append(entry.name, new Blob([new Uint8Array(entry.value)]), entry.filename);
    else form.append(entry.name, entry.value);
  }
  return form;
}

/**
 * The error as a plain record. One of the HTTP client keeps its mark and the robot's answer, so that the window reads
 * it like an error of its own requests; the request stays behind, for it holds the login.
 */
export function cloneError(error: unknown): PlainRequestError {
  if (typeof error !== 'object' || error === null) return { message: String(error) };
  const { isAxiosError, code, response } = error as Partial<PlainRequestError>;
  const description = error instanceof Error ? describeError(error) : {};
  if (isAxiosError !== true) return { ...copyFields(error), ...description } as PlainRequestError;
  return {
    isAxiosError,
    ...(description as { message: string }),
    ...(code !== undefined && { code }),
    ...(response && {
      status: response.status,
      response: copyFields({
        status: response.status,
        statusText: response.statusText,
        data: response.data,
      }) as PlainRequestError['response'],
    }),
  };
}

function describeError({ message, name, stack }: Error): Partial<PlainRequestError> {
  return { message, name, ...(stack !== undefined && { stack }) };
}

/** Leaves out what can't cross to another process. */
function copyFields(record: object): Record<string, unknown> {
  const copy: Record<string, unknown> = {};
  for (const [key, value] of Object.entries(record)) {
    try {
      copy[key] = structuredClone(value);
    } catch {
      // A function, for example.
    }
  }
  return copy;
}
