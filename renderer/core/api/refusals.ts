import type { OAuth2ErrorResponse } from '#contract/robot-api/access.ts';
import { REFUSAL_IDS, UPDATE_SCOPE } from '#contract/robot-api/refusals.ts';
import { getErrorBody, getErrorStatus } from './request-error.ts';

/*
 * Tests for why a robot refused something. Each takes any caught value.
 */

/** The login has no right to do this. */
export function isInsufficientScopeError(error: unknown): boolean {
  return Array.isArray(getErrorBody(error).requiredScopes);
}

/** The login has no right to update the robot. */
export function isUpdateScopeError(error: unknown): boolean {
  return isInsufficientScopeError(error) && getErrorBody(error).requiredScopes!.includes(UPDATE_SCOPE);
}

export function isAuthExpiredError(error: unknown): boolean {
  return getErrorStatus(error) === 401 || isInvalidGrantError(error);
}

/** The robot knows no such user, password or refresh token. */
export function isInvalidGrantError(error: unknown): boolean {
  return (getErrorBody(error) as Partial<OAuth2ErrorResponse>).error === 'invalid_grant';
}

export function isRunNotDeletableError(error: unknown): boolean {
  return getFirstErrorId(error) === REFUSAL_IDS.runNotDeletable;
}

export function isDoorOpenConflictError(error: unknown): boolean {
  return getErrorStatus(error) === 409 && getFirstErrorId(error) === REFUSAL_IDS.doorOpen;
}

function getFirstErrorId(error: unknown): string | undefined {
  return getErrorBody(error).errors?.[0]?.id;
}

const MAX_DETAIL_LENGTH = 300;

/** The robot's own words for what went wrong, where there are any that a dialog can hold. */
export function getErrorDetailOrDefault(error: unknown, defaultText: string): string {
  const { errors, message } = getErrorBody(error);
  const detail = errors?.[0]?.detail ?? message;
  return typeof detail === 'string' && detail !== '' && detail.length <= MAX_DETAIL_LENGTH
    ? detail
    : defaultText;
}
