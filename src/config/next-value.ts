/*
 * Works out what a change request would store, without storing it. The path picks the current
 * value, the kind of request picks the rule, and a value of the wrong kind comes back unchanged.
 */
import { isDeepStrictEqual } from 'node:util';
import {
  ADD_UNIQUE_VALUE,
  type ConfigValueChangeAction,
  RESET_VALUE,
  SUBTRACT_VALUE,
  TOGGLE_VALUE,
  UPDATE_VALUE,
} from '#contract/actions/config.ts';
import type { Config, ConfigPath } from '#contract/config.ts';
import { DEFAULTS } from './defaults.ts';
import type { Overrides } from './overrides.ts';
import { hasAt, valueAt } from './paths.ts';

/** The value that a change request stores, given the settings that hold now. */
export function getNextValue(action: ConfigValueChangeAction, config: Config): unknown {
  const current = valueAt(config, action.payload.path);
  switch (action.type) {
    case UPDATE_VALUE:
      return action.payload.value;
    case RESET_VALUE:
      // Undefined where the defaults have no such entry.
      return valueAt(DEFAULTS, action.payload.path);
    case TOGGLE_VALUE:
      if (current === undefined) return true;
      return typeof current === 'boolean' ? !current : current;
    case ADD_UNIQUE_VALUE:
      return Array.isArray(current) ? distinct([...current, action.payload.value]) : current;
    case SUBTRACT_VALUE: {
      const { value } = action.payload;
      // Compares by content, so equal records match too, and removes each match, not just the
      // first.
      return Array.isArray(current) ? current.filter(item => !isDeepStrictEqual(item, value)) : current;
    }
  }
}

/** An overridden entry can't be changed: what a window sees would not change with it. */
export function shouldUpdate(path: ConfigPath, overrides: Overrides): boolean {
  // Also refuses a group that holds an overridden entry: with ui.width overridden, ui can't be
  // reset.
  return !hasAt(overrides, path);
}

function distinct(items: unknown[]): unknown[] {
  // Keeps the first of equal items: for one, two, one, three the first matches are at 0, 1, 0 and
  // 3, so the third item goes.
  return items.filter((item, index) => items.findIndex(other => isDeepStrictEqual(other, item)) === index);
}
