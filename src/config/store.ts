import { join } from 'node:path';
import { isDeepStrictEqual } from 'node:util';
import { app } from 'electron';
import { CONFIG_VERSION_LATEST, type Config, type ConfigPath } from '#contract/config.ts';
import { DEFAULTS, DEFAULTS_V0 } from './defaults.ts';
import { type FileProblem, readConfigFile, writeConfigFile } from './file.ts';
import { migrate } from './migrations.ts';
import { applyOverrides, type Overrides, parseOverrides } from './overrides.ts';
import { isRecord, type JsonRecord, valueAt, withValueAt } from './paths.ts';

/** The type of the entry at a dotted path; `unknown` where the record doesn't fix one. */
export type ConfigValue<Path extends string, Value = Config> = Path extends keyof Value
  ? Value[Path]
  : Path extends `${infer Key}.${infer Rest}`
    ? Key extends keyof Value
      ? ConfigValue<Rest, Value[Key]>
      : unknown
    : unknown;

interface ChangeListener {
  path: ConfigPath;
  onChange: (newValue: unknown, oldValue: unknown) => void;
}

const fileProblems: FileProblem[] = [];
let setAsidePath: string | null = null;
const changeListeners: ChangeListener[] = [];
let openedStore: Config | null = null;
let overrides: Overrides | null = null;

/** The settings as they hold for this run: the stored ones under those of the command line and environment. */
export function getConfig(): Config;
export function getConfig<Path extends ConfigPath>(path: Path): ConfigValue<Path>;
export function getConfig(path?: ConfigPath): unknown {
  if (path === undefined) return applyOverrides(getStore(), getOverrides());
  return applyOverrides(valueAt(getStore(), path), getOverrides(path));
}

export function getFullConfig(): Config {
  return getConfig();
}

/** The stored settings, without overrides. */
export function getStore(): Config {
  openedStore ??= openStore();
  return openedStore;
}

export function getOverrides(): Overrides;
export function getOverrides(path: ConfigPath): unknown;
export function getOverrides(path?: ConfigPath): unknown {
  overrides ??= parseOverrides(process.argv.slice(process.defaultApp ? 2 : 1));
  return path === undefined ? overrides : valueAt(overrides, path);
}

/** Calls back after every write that changes the stored value at the path, for the life of the process. */
export function handleConfigChange<Path extends ConfigPath>(
  path: Path,
  onChange: (newValue: ConfigValue<Path>, oldValue: ConfigValue<Path>) => void,
): void {
  changeListeners.push({ path, onChange: onChange as ChangeListener['onChange'] });
}

/**
 * Writes the value to the file; `undefined` drops the entry. Gives the reason when the file can't be written: the value
 * then holds until the application ends.
 */
export function setStoredValue(path: ConfigPath, value: unknown): Error | null {
  const before = getStore();
  const after = withValueAt(before as unknown as JsonRecord, path, value) as unknown as Config;
  let writeError: Error | null = null;
  try {
    writeConfigFile(filePath(), after);
  } catch (error) {
    writeError = error as Error;
  }
  openedStore = after;
  for (const listener of changeListeners) {
    const [newValue, oldValue] = [valueAt(after, listener.path), valueAt(before, listener.path)];
    if (!isDeepStrictEqual(newValue, oldValue)) notify(listener, newValue, oldValue);
  }
  return writeError;
}

/** A listener's failure is reported as its own; the change stands. */
function notify({ onChange }: ChangeListener, newValue: unknown, oldValue: unknown): void {
  try {
    onChange(newValue, oldValue);
  } catch (error) {
    queueMicrotask(() => {
      throw error;
    });
  }
}

/** What went wrong while the file was opened, which is before there is a log. */
export function takeFileProblems(): FileProblem[] {
  return fileProblems.splice(0);
}

/** Where the user's settings are if they could not be read at the start; null once somebody has asked. */
export function takeSetAsidePath(): string | null {
  const path = setAsidePath;
  setAsidePath = null;
  return path;
}

function reportFileProblem(problem: FileProblem): void {
  fileProblems.push(problem);
  if (problem.isSetAside) setAsidePath = problem.path;
}

function filePath(): string {
  return join(app.getPath('userData'), 'config.json');
}

function openStore(): Config {
  const stored = { ...DEFAULTS_V0, ...readConfigFile(filePath(), reportFileProblem) };
  const version = isLayoutVersion(stored.version) ? stored.version : CONFIG_VERSION_LATEST;
  const config = withUsableEntries(migrate({ ...stored, version }), DEFAULTS) as Config;
  try {
    writeConfigFile(filePath(), config);
  } catch (error) {
    fileProblems.push({ message: 'Could not write the configuration', path: filePath(), error });
  }
  return config;
}

function isLayoutVersion(version: unknown): version is number {
  return Number.isInteger(version) && (version as number) >= 0;
}

/**
 * The record with a default in place of each entry that its readers could not work with, because it is missing
 * or of another kind. Entries without a default stay as they are.
 */
function withUsableEntries(value: unknown, fallback: unknown): unknown {
  if (value === undefined) return fallback;
  // What may be unset is a text, or yes or no.
  if (fallback === null) return ['string', 'boolean'].includes(typeof value) ? value : null;
  if (isRecord(fallback)) {
    if (!isRecord(value)) return fallback;
    const usable = { ...value };
    for (const key of Object.keys(fallback)) usable[key] = withUsableEntries(value[key], fallback[key]);
    return usable;
  }
  // One address may stand for a list of addresses.
  if (Array.isArray(fallback)) return Array.isArray(value) || typeof value === 'string' ? value : fallback;
  return typeof value === typeof fallback ? value : fallback;
}
