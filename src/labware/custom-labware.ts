import { mkdir } from 'node:fs/promises';
import type { Dispatch } from '#contract/action.ts';
import {
  addCustomLabwareFailure,
  addNewLabwareName,
  customLabwareList,
  customLabwareListFailure,
  deleteCustomLabwareFailure,
} from '#contract/actions/labware.ts';
import {
  ADD_LABWARE,
  type CheckedLabwareFile,
  type CustomLabwareListActionSource,
  DELETE_LABWARE,
  type DuplicateLabwareFile,
  OVERWRITE_LABWARE,
  type UncheckedLabwareFile,
  VALID_LABWARE_FILE,
} from '#contract/labware-files.ts';
import { DEFAULTS } from '../config/defaults.ts';
import { getFullConfig } from '../config/store.ts';
import { createLogger } from '../log/logger.ts';
import { createQueue } from '../one-at-a-time.ts';
import { sameIdentity, validateLabwareFiles, validateNewLabwareFile } from './check.ts';
import { addLabwareFile, parseLabwareFiles, readLabwareDirectory, removeLabwareFile } from './files.ts';

const log = createLogger('labware');

/** Whoever reads the folder finds it between two changes, and lists reach the window in their order. */
const inTurn = createQueue();

/** The files that a protocol analysis may use. */
export function getValidLabwareFilePaths(): Promise<string[]> {
  return inTurn(async () => {
    const files = await fetchValidatedCustomLabware().catch((error: NodeJS.ErrnoException) => {
      if (error.code !== 'ENOENT') throw error;
      log.warn('The labware folder is gone', { error });
      return [];
    });
    return files.filter(({ type }) => type === VALID_LABWARE_FILE).map(({ filename }) => filename);
  });
}

export function fetchAndValidateCustomLabware(
  dispatch: Dispatch,
  source: CustomLabwareListActionSource,
): Promise<void> {
  return inTurn(() => sendList(dispatch, source));
}

/** Adds the first of the files at the paths, or the definition that the labware builder sent as text. */
export function copyLabware(dispatch: Dispatch, input: readonly string[] | string): Promise<void> {
  return changeFolder(dispatch, async () => {
    const [existing, [newFile]] = await Promise.all([
      fetchValidatedCustomLabware(),
      parseLabwareFiles(input),
    ]);
    if (!newFile) return;
    const checked = validateNewLabwareFile(existing, newFile);
    if (checked.type !== VALID_LABWARE_FILE) {
      dispatch(addCustomLabwareFailure(checked));
      return;
    }
    await addLabwareFile(newFile, labwareFolder());
    await sendList(dispatch, ADD_LABWARE);
    dispatch(addNewLabwareName(newFile.filename));
  });
}

/** Puts the file that was refused as a duplicate in the place of all that define the same labware. */
export function overwriteLabware(dispatch: Dispatch, duplicate: DuplicateLabwareFile): Promise<void> {
  return changeFolder(dispatch, async () => {
    const [existing, [newFile]] = await Promise.all([
      fetchValidatedCustomLabware(),
      parseLabwareFiles([duplicate.filename]),
    ]);
    const checked = validateNewLabwareFile([], newFile!);
    // It may have changed since it was refused.
    if (checked.type !== VALID_LABWARE_FILE) {
      dispatch(addCustomLabwareFailure(checked));
      return;
    }
    const replaced = existing.filter(file => sameIdentity(file, duplicate));
    await addLabwareFile(
      newFile!,
      labwareFolder(),
      replaced.map(({ filename }) => filename),
    );
    await sendList(dispatch, OVERWRITE_LABWARE);
  });
}

export function deleteLabware(dispatch: Dispatch, filePath: string): Promise<void> {
  return inTurn(async () => {
    try {
      await removeLabwareFile(filePath);
    } catch (error) {
      log.error('Could not delete custom labware', { filePath, error });
      dispatch(deleteCustomLabwareFailure(filePath, (error as Error).message));
      return;
    }
    await sendList(dispatch, DELETE_LABWARE);
  });
}

function changeFolder(dispatch: Dispatch, change: () => Promise<void>): Promise<void> {
  return inTurn(change).catch((error: Error) => {
    dispatch(addCustomLabwareFailure(null, error.message));
  });
}

async function sendList(dispatch: Dispatch, source: CustomLabwareListActionSource): Promise<void> {
  try {
    dispatch(customLabwareList(await fetchValidatedCustomLabware(), source));
  } catch (error) {
    dispatch(customLabwareListFailure((error as Error).message, source));
  }
}

async function fetchValidatedCustomLabware(): Promise<CheckedLabwareFile[]> {
  const folder = labwareFolder();
  // Only the application's own folder is made: another one that is missing may lie on a drive that was pulled.
  if (folder === DEFAULTS.labware.directory) await mkdir(folder, { recursive: true });
  const paths = await readLabwareDirectory(folder);
  return validateLabwareFiles(await Promise.all(paths.map(readStoredLabware)));
}

/** A file that can't be read hides none of the others: it counts as one without a valid definition. */
async function readStoredLabware(filename: string): Promise<UncheckedLabwareFile> {
  try {
    return (await parseLabwareFiles([filename]))[0]!;
  } catch (error) {
    log.warn('Could not read custom labware', { error });
    return { filename, modified: 0, data: null };
  }
}

function labwareFolder(): string {
  return getFullConfig().labware.directory;
}
