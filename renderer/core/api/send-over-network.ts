import { ANSWER_TOO_LONG, getLongestAnswer } from '#contract/answer-size.ts';
import type { ApiResponse, QueryParams, RequestDescription } from './host.ts';
import { takeTurn } from './read-turns.ts';
import { noAnswerError, refusedError } from './request-error.ts';

/**
 * How long a robot may say nothing until what was read counts as lost, in milliseconds. Other reads wait for it, and
 * browsers may notice an outage only minutes after its end.
 */
const LONGEST_SILENCE_MS = 30_000;

/** The window's own way to a robot. */
export function sendOverNetwork(request: RequestDescription): Promise<ApiResponse> {
  // Reads wait for each other; what can't wait has a time limit.
  if (request.method === 'GET' && request.timeout === undefined) {
    return takeTurn(request, () => sendUntilSilent(request));
  }
  return send(request, request.timeout === undefined ? null : AbortSignal.timeout(request.timeout));
}

async function sendUntilSilent(request: RequestDescription): Promise<ApiResponse> {
  const silence = new AbortController();
  const startTimer = () => setTimeout(() => silence.abort(), LONGEST_SILENCE_MS);
  let timer = startTimer();
  try {
    return await send(request, silence.signal, () => {
      clearTimeout(timer);
      timer = startTimer();
    });
  } finally {
    clearTimeout(timer);
  }
}

async function send(
  request: RequestDescription,
  signal: AbortSignal | null,
  onArrival?: () => void,
): Promise<ApiResponse> {
  const isRecord = typeof request.data === 'object' && !(request.data instanceof FormData);
  const init: RequestInit = {
    method: request.method,
    headers: isRecord ? { 'Content-Type': 'application/json', ...request.headers } : request.headers,
    body: isRecord ? JSON.stringify(request.data) : (request.data as BodyInit | undefined),
    // Whoever answers for a robot must not be able to send a login on to someone else.
    redirect: 'error',
    // What a closing window still tidies up reaches the robot without it.
    keepalive: request.method === 'DELETE',
    cache: request.asksPermission ? 'reload' : 'default',
    signal,
  };
  const { response, data } = await fetchWhole(request, init, onArrival);
  const { status, statusText } = response;
  const answer = { data, status, statusText, headers: Object.fromEntries(response.headers) };
  if (!response.ok) throw refusedError(answer);
  return answer;
}

async function fetchWhole(
  request: RequestDescription,
  init: RequestInit,
  onArrival: () => void = () => {},
): Promise<{ response: Response; data: unknown }> {
  let isTooLong = false;
  try {
    const response = await fetch(`${request.baseURL}${request.url}${toQuery(request.params)}`, init);
    const limit = getLongestAnswer(request);
    const answer = watchArrival(response, size => {
      onArrival();
      isTooLong = size > limit;
      if (isTooLong) throw new Error('The answer is too long');
    });
    // What a robot says about a refusal is JSON, whatever was asked for.
    const data = await (response.ok ? readBody(answer, request.responseType) : readBody(answer));
    return { response, data };
  } catch {
    throw noAnswerError(isTooLong ? ANSWER_TOO_LONG : undefined);
  }
}

/**
 * The same answer. The listener is told how many bytes have come so far, unpacked, and by throwing it ends the reading: a
 * few bytes on the way may hold gigabytes.
 */
function watchArrival({ body, headers }: Response, onArrival: (size: number) => void): Response {
  let size = 0;
  const watcher = new TransformStream<Uint8Array<ArrayBuffer>, Uint8Array<ArrayBuffer>>({
    transform(chunk, controller) {
      size += chunk.length;
      onArrival(size);
      controller.enqueue(chunk);
    },
  });
  return new Response(body?.pipeThrough(watcher), { headers });
}

async function readBody(response: Response, type = 'json'): Promise<unknown> {
  if (type === 'blob') return response.blob();
  const text = await response.text();
  if (type !== 'json') return text;
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

function toQuery(params: QueryParams): string {
  const given = Object.entries(params).filter(([, value]) => value != null);
  const query = new URLSearchParams(given.map(([name, value]) => [name, String(value)]));
  return query.size === 0 ? '' : `?${query}`;
}
