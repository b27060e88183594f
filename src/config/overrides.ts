import parseArguments from 'yargs-parser';
import { isRecord, type JsonRecord } from './paths.ts';

export type Overrides = JsonRecord;

export const PARSE_ARGS_OPTS = {
  envPrefix: 'QM_APP',
  configuration: {
    'negation-prefix': 'disable_',
    'duplicate-arguments-array': false,
  },
};

/**
 * Settings for this run only: `--update.channel beta`, `--devtools`, `--disable_devtools` on the command line,
 * `QM_APP_UPDATE__CHANNEL=beta` in the environment. The command line wins.
 */
export function parseOverrides(argv: readonly string[]): Overrides {
  const { _: _operands, ...overrides } = parseArguments([...argv], PARSE_ARGS_OPTS);
  return overrides;
}

/** The stored value with every override laid over it. Lists are replaced whole. */
export function applyOverrides(stored: unknown, override: unknown): unknown {
  if (override === undefined) return stored;
  if (!isRecord(override)) return readOverride(stored, override);
  const merged: JsonRecord = isRecord(stored) ? { ...stored } : {};
  for (const [key, value] of Object.entries(override)) merged[key] = applyOverrides(merged[key], value);
  return merged;
}

/** A switch that is given as a text or number, as in `--devtools false` or `QM_APP_DEVTOOLS=0`, means what it says. */
function readOverride(stored: unknown, override: unknown): unknown {
  const isSwitch = stored === undefined || typeof stored === 'boolean';
  if (isSwitch && (override === 'true' || override === 1)) return true;
  if (isSwitch && (override === 'false' || override === 0)) return false;
  return override;
}
