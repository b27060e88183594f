import { type ConfigAreaAction, INITIALIZED, VALUE_UPDATED } from '#contract/actions/config.ts';
import type { Config } from '#contract/config.ts';

/** The main process's configuration; null until it has sent it. The window never edits its copy by itself. */
export type ConfigState = Config | null;

export function configReducer(state: ConfigState = null, action: ConfigAreaAction): ConfigState {
  switch (action.type) {
    case INITIALIZED:
      return action.payload.config;
    case VALUE_UPDATED: {
      const { path, value }: { path: string; value: unknown } = action.payload;
      return state && (withValueAt(state, path === '' ? [] : path.split('.'), value) as Config);
    }
    default:
      return state;
  }
}

/** Copies only what lies along the path, so that readers of everything else see no change. */
function withValueAt(container: unknown, [key, ...furtherKeys]: string[], value: unknown): unknown {
  if (key === undefined) return value;
  const record = typeof container === 'object' ? (container as Record<string, unknown> | null) : null;
  const changed = { [key]: withValueAt(record?.[key], furtherKeys, value) };
  return Array.isArray(record) ? Object.assign([...record], changed) : { ...record, ...changed };
}
