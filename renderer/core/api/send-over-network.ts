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
  try {
    const response = await fetch(`${request.baseURL}${request.url}${toQuery(request.params)}`, init);
    // What a robot says about a refusal is JSON, whatever was asked for.
    const data = await (response.ok ? readBody(response, request.responseType) : readBody(response));
    return { response, data };
  } catch {
    throw noAnswerError();
  }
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
