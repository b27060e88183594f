import { ANSWER_TOO_LONG } from '#contract/answer-size.ts';
import type { ApiResponse, RequestDescription, Requestor } from './host.ts';
import { noAnswerError, wasAnswerTooLong } from './request-error.ts';

/** Pages ask every few seconds, and each time it would be read up to the limit. */
const PAUSE_MS = 60_000;

/** What was too long to be read → when it may be asked for again. */
const pauses = new Map<string, number>();

/** Sends a request, but no read whose answer was too long a moment ago. The robot's other answers go on. */
export async function sendUnlessTooLong(send: Requestor, request: RequestDescription): Promise<ApiResponse> {
  const { method, baseURL, url, params } = request;
  const key = JSON.stringify([baseURL, url, params]);
  if (method === 'GET' && Date.now() < (pauses.get(key) ?? 0)) throw noAnswerError(ANSWER_TOO_LONG);
  pauses.delete(key);
  try {
    return await send(request);
  } catch (error) {
    if (wasAnswerTooLong(error)) pauses.set(key, Date.now() + PAUSE_MS);
    throw error;
  }
}
