/*
 * How a robot names its reasons for refusing something.
 */

/** `id` of the first error of the body. */
export const REFUSAL_IDS = {
  /** The robot doesn't move while its door is open. */
  doorOpen: 'MaintenanceCommandDoorOpen',
  /** The run goes on, or is the current one. */
  runNotDeletable: 'RunNotDeletable',
} as const;

/** The right, among `requiredScopes`, that updates of robot software and firmware take. */
export const UPDATE_SCOPE = 'robot-software:update';

/** `id` of an error of an account request. */
export type AccountErrorId =
  | 'passwordTooShort'
  | 'passwordContainsInvalidCharacters'
  | 'passwordMissingSpecialCharacters'
  | 'passwordPreviouslyUsed'
  | 'userAlreadyExists'
  | 'usernameContainsInvalidCharacters';
