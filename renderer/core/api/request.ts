import { getRobotOrigin } from '#contract/robot-address.ts';
import {
  type ApiResponse,
  GET,
  type HostConfig,
  type HttpMethod,
  type QueryParams,
  type RequestDescription,
} from './host.ts';
import { sendUnlessTooLong } from './long-answers.ts';
import { noAnswerError, refusedError } from './request-error.ts';
import { sendOverNetwork } from './send-over-network.ts';

export const API_VERSION_HEADER = { 'Quillmark-Version': '3' };
export const FORM_URLENCODED_CONTENT_TYPE = 'application/x-www-form-urlencoded;charset=utf-8';

/** How it travels. */
type Travel = Pick<
  RequestDescription,
  'responseType' | 'timeout' | 'expires' | 'isUrgent' | 'asksPermission' | 'isDocument' | 'canWait'
>;

export interface RequestOptions extends Travel {
  queryParams?: QueryParams;
  /** Why the user does it, for the robot's audit log. Null or absent: no note is sent, not even an empty one. */
  userNotes?: string | null;
  /** Win over the request's own. */
  headers?: Record<string, string>;
  /** A record to be sent as JSON, a multipart form, or form fields. */
  body?: object;
  /** For passwords and certificates: HTTPS also before anybody is logged in. */
  requiresSecureTransport?: boolean;
}

export type TimeLimit = Pick<Travel, 'timeout' | 'expires' | 'isUrgent'>;

/** For what a robot answers at once. Arriving later, it would take effect behind the user's back. */
export const NOW_OR_NEVER = { timeout: 10_000, expires: true };

export type RequestErrorListener = (error: unknown, method: HttpMethod, host: HostConfig) => void;

const errorListeners = new Set<RequestErrorListener>();

/** Calls the listener for every request of this window that fails. Returns the function that ends that. */
export function addRequestErrorListener(listener: RequestErrorListener): () => void {
  errorListeners.add(listener);
  return () => void errorListeners.delete(listener);
}

/** Of a chain of commands each is sent right after the answer to the one before it. */
const JUST_NOW_MS = 100;
const answerTimes = new Map<string, number>();

export function hasJustAnswered({ hostname }: HostConfig): boolean {
  return isWithin(JUST_NOW_MS, answerTimes.get(hostname));
}

/** Whether it was so short a time ago. The computer's clock may have been set back since. */
export function isWithin(milliseconds: number, time = 0): boolean {
  return Math.abs(Date.now() - time) < milliseconds;
}

/** Every request of a window to a robot goes through here. It rejects unless the robot has done what was asked. */
export async function request<Body>(
  method: HttpMethod,
  path: string,
  host: HostConfig | null,
  options: RequestOptions = {},
): Promise<ApiResponse<Body>> {
  if (host === null) throw new Error(`No robot to send ${method} ${path} to`);
  const {
    queryParams = {},
    userNotes,
    headers: ownHeaders,
    body,
    requiresSecureTransport,
    ...travel
  } = options;
  const isForm = body instanceof URLSearchParams;
  const headers = {
    ...API_VERSION_HEADER,
    ...(isForm && { 'Content-Type': FORM_URLENCODED_CONTENT_TYPE }),
    ...(host.token != null && { Authorization: `Bearer ${host.token}` }),
    ...(userNotes != null && { 'Quillmark-User-Notes': encodeURI(userNotes) }),
    ...ownHeaders,
  };
  const secure = host.secure === true || requiresSecureTransport === true || 'Authorization' in headers;
  const send = host.requestor ?? sendOverNetwork;

  try {
    const response = await sendUnlessTooLong(send, {
      method,
      baseURL: getRobotOrigin(host.hostname, host.port, { secure }),
      url: path,
      params: queryParams,
      data: isForm ? body.toString() : body,
      headers,
      ...travel,
    });
    // Not every way to a robot fails by itself when the robot refuses.
    if (response.status < 200 || response.status > 299) throw refusedError(response);
    // Something in between may answer for the robot, such as the log-in page of a network.
    const isRead = method === GET && travel.responseType === undefined;
    if (isRead && !isRecord(response.data)) throw noAnswerError();
    answerTimes.set(host.hostname, Date.now());
    return response as ApiResponse<Body>;
  } catch (error) {
    reportToListeners(error, method, host);
    throw error;
  }
}

function isRecord(data: unknown): boolean {
  return typeof data === 'object' && data !== null && !Array.isArray(data);
}

function reportToListeners(...failure: Parameters<RequestErrorListener>): void {
  for (const listener of errorListeners) {
    try {
      listener(...failure);
    } catch (error) {
      console.error(`A listener for failed requests failed: ${error}`);
    }
  }
}
