import { Agent, get, type IncomingMessage } from 'node:http';
import type { Logger } from '#contract/logger.ts';
import { hostForUrl } from '#contract/robot-address.ts';
import { getAgentForHost } from '../usb/agent.ts';
import { trimErrorBody, trimHealthResponse, trimServerHealthResponse } from './health-response.ts';
import type { Address, HealthPollResult } from './state.ts';

export const ROBOT_SERVER_HEALTH_PATH = '/health';
export const UPDATE_SERVER_HEALTH_PATH = '/server/update/health';

/** Health is asked for in the form that every generation of robots knows. */
const DEFAULT_REQUEST_OPTS = { timeout: 10_000, headers: { 'Quillmark-Version': '2' } };

/** Far more than any robot sends. Whatever else listens at an address may send without end. */
const MAX_BODY_BYTES = 200_000;

/**
 * Makes a connection for each request. A robot may close an idle one just when the next request goes out, and would
 * look unreachable for that.
 */
const networkAgent = new Agent({ keepAlive: false });

export interface ParsedAnswer {
  ok: boolean;
  /** -1 without an answer. */
  status: number;
  body: unknown;
}

/** Asks one address for the health of both its servers. Never fails. */
export async function pollHealth({ ip, port }: Address, logger?: Logger): Promise<HealthPollResult> {
  const ask = (path: string): Promise<ParsedAnswer> =>
    fetchAndParse(`http://${hostForUrl(ip)}:${port}${path}`, {
      ...DEFAULT_REQUEST_OPTS,
      agent: getAgentForHost(ip) ?? networkAgent,
    });
  const [health, serverHealth] = await Promise.all([
    ask(ROBOT_SERVER_HEALTH_PATH),
    ask(UPDATE_SERVER_HEALTH_PATH),
  ]);
  const onDrop = (keys: string[]) =>
    logger?.debug('Ignoring unusable values of a health answer', { ip, keys });
  return {
    ip,
    port,
    health: health.ok ? trimHealthResponse(health.body, onDrop) : null,
    serverHealth: serverHealth.ok ? trimServerHealthResponse(serverHealth.body, onDrop) : null,
    healthError: errorOf(health),
    serverHealthError: errorOf(serverHealth),
  };
}

function errorOf({ ok, status, body }: ParsedAnswer): HealthPollResult['healthError'] {
  return ok ? null : { status, body: trimErrorBody(body) };
}

interface FetchOptions {
  timeout: number;
  headers: Record<string, string>;
  agent: Agent;
}

/** One GET, its redirections not followed. Never fails. */
export function fetchAndParse(url: string, { timeout, ...options }: FetchOptions): Promise<ParsedAnswer> {
  return new Promise(resolve => {
    const fail = ({ code, message }: NodeJS.ErrnoException): void =>
      resolve({ ok: false, status: -1, body: `Request failed, reason: ${code ?? message}` });
    const answer = async (response: IncomingMessage): Promise<void> => {
      const status = response.statusCode ?? -1;
      const text = await readText(response);
      resolve({ ok: status >= 200 && status < 300, status, body: parseIfJson(text) });
    };
    try {
      const request = get(url, options, answer).on('error', fail);
      // From when it has its connection: on the cable it may first wait for others, which says nothing of the robot.
      request.once('socket', () => {
        const timer = setTimeout(() => {
          fail(new Error(`no answer within ${timeout} ms`));
          request.destroy();
        }, timeout);
        request.once('close', () => clearTimeout(timer));
      });
    } catch (error) {
      // Addresses that users type in may make no URL.
      fail(error as Error);
    }
  });
}

async function readText(response: IncomingMessage): Promise<string> {
  const chunks: Buffer[] = [];
  let size = 0;
  try {
    for await (const chunk of response) {
      size += chunk.length;
      if (size > MAX_BODY_BYTES) throw new Error('it is too long');
      chunks.push(chunk);
    }
    return Buffer.concat(chunks).toString();
  } catch (error) {
    return `Unable to read response body: ${(error as Error).message}`;
  }
}

function parseIfJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}
