import type { HealthErrorResponse, HealthResponse, ServerHealthResponse } from '#contract/discovery.ts';
import { isRobotName } from './robot-name.ts';

type Check = (value: unknown) => boolean;

/**
 * Whatever is kept goes to every window and into the cache, together with all other robots: a value that is too large or
 * too deep for the way there would cost the whole list. Robots stay far below these limits.
 */
const MAX_TEXT_LENGTH = 1000;
const MAX_ENTRIES = 50;
const MAX_ERROR_DEPTH = 10;

const isText: Check = value => typeof value === 'string' && value.length <= MAX_TEXT_LENGTH;
const isTextOrNull: Check = value => value === null || isText(value);
const isRecord: Check = value => typeof value === 'object' && value !== null && !Array.isArray(value);
const isVersion: Check = value => isShortList(value) && value.every(Number.isInteger);
const areTexts: Check = value => isShortList(value) && value.every(isText);
const isRecordOfTexts: Check = value => isRecord(value) && areTexts(Object.entries(value as object).flat());

function isShortList(value: unknown): value is unknown[] {
  return Array.isArray(value) && value.length <= MAX_ENTRIES;
}

/** What is kept of the robot server's answer, and what each value must be for the windows to work with it. */
export const HEALTH_RESPONSE_KEYS: Record<keyof HealthResponse, Check> = {
  name: isRobotName,
  api_version: isText,
  fw_version: isText,
  system_version: isText,
  logs: areTexts,
  protocol_api_version: isVersion,
  minimum_protocol_api_version: isVersion,
  maximum_protocol_api_version: isVersion,
  robot_model: isText,
  robot_serial: isTextOrNull,
};

/** The same for the update server's answer. */
export const SERVER_HEALTH_RESPONSE_KEYS: Record<keyof ServerHealthResponse, Check> = {
  name: isRobotName,
  apiServerVersion: isText,
  updateServerVersion: isText,
  serialNumber: isTextOrNull,
  smoothieVersion: isText,
  systemVersion: isText,
  capabilities: isRecordOfTexts,
  bootId: isText,
  robotModel: isText,
};

/** Hears which values were dropped for being of another kind than the windows expect. */
export type DropReport = (keys: string[]) => void;

export function trimHealthResponse(body: unknown, onDrop?: DropReport): HealthResponse {
  return trim(body, HEALTH_RESPONSE_KEYS, onDrop) as unknown as HealthResponse;
}

export function trimServerHealthResponse(body: unknown, onDrop?: DropReport): ServerHealthResponse {
  return trim(body, SERVER_HEALTH_RESPONSE_KEYS, onDrop) as unknown as ServerHealthResponse;
}

/** An answer that is no health, as far as it is worth keeping. */
export function trimErrorBody(body: HealthErrorResponse['body']): HealthErrorResponse['body'] {
  if (typeof body === 'string') return body.slice(0, MAX_TEXT_LENGTH);
  return isShallow(body) && JSON.stringify(body).length <= MAX_TEXT_LENGTH ? body : 'The answer is too large';
}

function isShallow(value: unknown, levels = MAX_ERROR_DEPTH): boolean {
  if (typeof value !== 'object' || value === null) return true;
  return levels > 0 && Object.values(value).every(member => isShallow(member, levels - 1));
}

/** Values that the robot leaves out stay out; a body that isn't a record gives an empty one. */
function trim(body: unknown, checks: Record<string, Check>, onDrop?: DropReport): Record<string, unknown> {
  const answer = isRecord(body) ? (body as Record<string, unknown>) : {};
  const known = Object.keys(checks).filter(key => Object.hasOwn(answer, key));
  const usable = known.filter(key => checks[key]!(answer[key]));
  if (usable.length < known.length) onDrop?.(known.filter(key => !usable.includes(key)));
  return Object.fromEntries(usable.map(key => [key, answer[key]]));
}
