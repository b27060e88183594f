/*
 * Describes and builds the messages about the configuration: two that tell its state, whole or one
 * value, and five that ask for a change. All seven carry `meta`, so a window passes on even the
 * two that tell the state, and handlers in the main process see those as well.
 */
import type { ShellActionOf } from '../action.ts';
import type { Config, ConfigPath } from '../config.ts';

/**
 * These constants have no type annotation on purpose: `typeof INITIALIZED` is then the exact text,
 * by which a check of `type` narrows the union. Annotated as string, they would lose that.
 */
export const INITIALIZED = 'config:INITIALIZED';
export const VALUE_UPDATED = 'config:VALUE_UPDATED';
export const UPDATE_VALUE = 'config:UPDATE_VALUE';
export const RESET_VALUE = 'config:RESET_VALUE';
export const TOGGLE_VALUE = 'config:TOGGLE_VALUE';
export const ADD_UNIQUE_VALUE = 'config:ADD_UNIQUE_VALUE';
export const SUBTRACT_VALUE = 'config:SUBTRACT_VALUE';

type PathPayload = { path: ConfigPath };
/**
 * `value` isn't tied to `path`: `updateConfigValue('ui.width', 'wide')` compiles, so the type
 * alone doesn't vouch for a value.
 */
type ValuePayload = { path: ConfigPath; value: unknown };

export type ConfigInitializedAction = ShellActionOf<typeof INITIALIZED, { config: Config }>;
export type ConfigValueUpdatedAction = ShellActionOf<typeof VALUE_UPDATED, ValuePayload>;

/** The requests by which a window changes the configuration. */
export type ConfigValueChangeAction =
  | ShellActionOf<typeof UPDATE_VALUE, ValuePayload>
  | ShellActionOf<typeof RESET_VALUE, PathPayload>
  | ShellActionOf<typeof TOGGLE_VALUE, PathPayload>
  | ShellActionOf<typeof ADD_UNIQUE_VALUE, ValuePayload>
  | ShellActionOf<typeof SUBTRACT_VALUE, ValuePayload>;

export type ConfigAreaAction = ConfigInitializedAction | ConfigValueUpdatedAction | ConfigValueChangeAction;

const meta = { shell: true } as const;

export function configInitialized(config: Config): ConfigInitializedAction {
  return { type: INITIALIZED, payload: { config }, meta };
}

export function configValueUpdated(path: ConfigPath, value: unknown): ConfigValueUpdatedAction {
  return { type: VALUE_UPDATED, payload: { path, value }, meta };
}

export function updateConfigValue(path: ConfigPath, value: unknown): ConfigValueChangeAction {
  return { type: UPDATE_VALUE, payload: { path, value }, meta };
}

export function resetConfigValue(path: ConfigPath): ConfigValueChangeAction {
  return { type: RESET_VALUE, payload: { path }, meta };
}

/**
 * Carries no value, so the outcome depends on what the receiver holds when the request arrives.
 */
export function toggleConfigValue(path: ConfigPath): ConfigValueChangeAction {
  return { type: TOGGLE_VALUE, payload: { path }, meta };
}

export function addUniqueConfigValue(path: ConfigPath, value: unknown): ConfigValueChangeAction {
  return { type: ADD_UNIQUE_VALUE, payload: { path, value }, meta };
}

export function subtractConfigValue(path: ConfigPath, value: unknown): ConfigValueChangeAction {
  return { type: SUBTRACT_VALUE, payload: { path, value }, meta };
}
