import { ANSWER_TOO_LONG, getLongestAnswer } from '#contract/answer-size.ts';
import type { ApiResponse, QueryParams, RequestDescription } from './host.ts';
import { takeTurn } from './read-turns.ts';
import { noAnswerError, refusedError } from './request-error.ts';

/** The window's own way to a robot. */
export function sendOverNetwork(request: RequestDescription): Promise<ApiResponse> {
  // Reads wait for each other; what can't wait has a time limit.
  return request.method === 'GET' && request.timeout === undefined
    ? takeTurn(request.baseURL, () => send(request))
    : send(request);
}

async function send(request: RequestDescription): Promise<ApiResponse> {
  const isRecord = typeof request.data === 'object' && !(request.data instanceof FormData);
  const { response, data } = await fetchWhole(request, {
    method: request.method,
    headers: isRecord ? { 'Content-Type': 'application/json', ...request.headers } : request.headers,
    body: isRecord ? JSON.stringify(request.data) : (request.data as BodyInit | undefined),
    // Whoever answers for a robot must not be able to send a login on to someone else.
    redirect: 'error',
    // What a closing window still tidies up reaches the robot without it.
    keepalive: request.method === 'DELETE',
    cache: request.asksPermission ? 'reload' : 'default',
    signal: request.timeout === undefined ? null : AbortSignal.timeout(request.timeout),
  });
  const { status, statusText } = response;
  const answer = { data, status, statusText, headers: Object.fromEntries(response.headers) };
  if (!response.ok) throw refusedError(answer);
  return answer;
}

async function fetchWhole(
  request: RequestDescription,
  init: RequestInit,
): Promise<{ response: Response; data: unknown }> {
  let isTooLong = false;
  try {
    const response = await fetch(`${request.baseURL}${request.url}${toQuery(request.params)}`, init);
    const answer = cutOff(response, getLongestAnswer(request), () => {
      isTooLong = true;
    });
    // What a robot says about a refusal is JSON, whatever was asked for.
    const data = await (response.ok ? readBody(answer, request.responseType) : readBody(answer));
    return { response, data };
  } catch {
    throw noAnswerError(isTooLong ? ANSWER_TOO_LONG : undefined);
  }
}

/** The same answer, whose reading fails once it has grown beyond the limit. A few bytes on the way may hold gigabytes. */
function cutOff({ body, headers }: Response, limit: number, onTooLong: () => void): Response {
  let size = 0;
  const counter = new TransformStream<Uint8Array<ArrayBuffer>, Uint8Array<ArrayBuffer>>({
    transform(chunk, controller) {
      size += chunk.length;
      if (size <= limit) return controller.enqueue(chunk);
      onTooLong();
      controller.error(new Error('The answer is too long'));
    },
  });
  return new Response(body?.pipeThrough(counter), { headers });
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
