/*
 * Drives the custom labware handlers with bridge actions against real folders under the user data
 * path, and checks the actions they dispatch and the files they leave. An action goes through
 * `send` to both the config and the labware handlers. What these dispatch lands in `received`, and
 * what is meant for the shell comes back in through `send`. The handlers live as long as the
 * module, so tests are kept apart by a new folder and an emptied `received` before each one.
 */
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  rmSync,
  truncateSync,
  utimesSync,
  writeFileSync,
} from 'node:fs';
import { basename, join } from 'node:path';
import { app, BrowserWindow, dialog, ipcMain } from 'electron';
import { beforeEach, expect, test, vi } from 'vitest';
import type { Action } from '#contract/action.ts';
import type { ActionHandler, BridgeAction } from '#contract/actions/all.ts';
import {
  addCustomLabware,
  addCustomLabwareFile,
  addCustomLabwareFileFromCreator,
  changeCustomLabwareDirectory,
  deleteCustomLabwareFile,
  fetchCustomLabware,
} from '#contract/actions/labware.ts';
import type { CheckedLabwareFile, DuplicateLabwareFile } from '#contract/labware-files.ts';
import { getAllDefinitions } from '#definitions/labware/registry.ts';
import { registerConfig } from '../config/register.ts';
import { setStoredValue } from '../config/store.ts';
import type { ipcMain as TestIpcMain } from '../testing/electron.ts';
import { getValidLabwareFilePaths } from './custom-labware.ts';
import { registerLabware } from './register.ts';

/**
 * Test definitions are spread from this one, so it has to satisfy the version 2 schema itself; a
 * missing registry key would only show once `definition` reads its parameters.
 */
const plate = getAllDefinitions()['quillmark/quillmark_1_trash_3200ml_fixed/1']!;

let folder = '';
let received: Action[] = [];
const mainWindow = new BrowserWindow();
const handlers: ActionHandler[] = [registerConfig(dispatch), registerLabware(dispatch, mainWindow)];

/** A window that sends back what it has to. */
function dispatch(action: Action): void {
  // Recorded before it is sent back, so `received` keeps the order of dispatching. The echo waits
  // for a microtask, which lets the dispatching handler run on to its next pause first. Nobody
  // awaits the echo, so a test that depends on its effect has to wait for that effect itself.
  received.push(action);
  if (action.meta?.shell) queueMicrotask(() => send(action as BridgeAction));
}

/**
 * Starts every handler for every action before waiting for any, so several actions in one call
 * overlap. Sending them in separate awaited calls would not test simultaneous imports.
 */
async function send(...actions: BridgeAction[]): Promise<void> {
  await Promise.all(actions.flatMap(action => handlers.map(handle => handle(action))));
}

let folderNumber = 0;
// The order matters: the folder must exist and be set before the fetch, and `received` is emptied
// after it, so that `lastList` cannot pick up the list of the empty folder.
beforeEach(async () => {
  folder = join(app.getPath('userData'), `labware-${++folderNumber}`);
  mkdirSync(folder);
  setStoredValue('labware.directory', folder);
  await send(fetchCustomLabware());
  received = [];
  vi.spyOn(console, 'log').mockReturnValue();
});

/**
 * `changes` comes last and replaces whole top-level keys: passing `parameters` there would drop
 * the `loadName` given as the first argument.
 */
const definition = (loadName: string, changes = {}) =>
  JSON.stringify({
    ...plate,
    namespace: 'custom',
    parameters: { ...plate.parameters, loadName },
    ...changes,
  });

/** Writes a file that was last changed the given number of seconds after 1970 began. */
function writeLabware(path: string, text: string, time = 1): string {
  // The path may start with `../` to put a file beside the labware folder, where it stands for one
  // picked from elsewhere. The time is set after writing, because writing would reset it.
  const fullPath = join(folder, path);
  mkdirSync(join(fullPath, '..'), { recursive: true });
  writeFileSync(fullPath, text);
  utimesSync(fullPath, time, time);
  return fullPath;
}

/**
 * Without a list since the last reset this is undefined despite the cast, and `kindsByName` then
 * throws.
 */
const lastList = () =>
  received.filter(({ type }) => type === 'labware:CUSTOM_LABWARE_LIST').at(-1)
    ?.payload as CheckedLabwareFile[];
/**
 * Shortens a type to its first word, so `DUPLICATE_LABWARE_FILE` becomes `DUPLICATE`. Keys are
 * bare file names, so files of one name in different subfolders would hide each other here.
 */
const kindsByName = () =>
  Object.fromEntries(lastList().map(({ filename, type }) => [basename(filename), type.split('_')[0]]));

test('files are told apart, and the oldest of one labware counts', async () => {
  // Changed at second 3, while `oldest-a.json` has second 2, so this one is the duplicate. Its
  // upper-case extension also shows that case does not matter.
  const newer = writeLabware('a.JSON', definition('a'), 3);
  writeLabware('b.json', definition('b'));
  writeLabware('deep/er/oldest-a.json', definition('a'), 2);
  writeLabware('b-version-2.json', definition('b', { version: 2 }));
  writeLabware('built-in.json', definition('c', { namespace: 'quillmark' }));
  writeLabware('no-json.json', '{');
  writeLabware('nothing.json', 'null');
  writeLabware('version-in-text.json', definition('d', { schemaVersion: '2' }));
  writeLabware('well-without-column.json', definition('e', { ordering: [['A1', 'B1']] }));
  writeLabware('notes.txt', definition('f'));
  await send(fetchCustomLabware());
  // The exact comparison also proves that `notes.txt` is left out, and that a different version
  // makes `b` another labware, not a duplicate.
  expect(kindsByName()).toEqual({
    'a.JSON': 'DUPLICATE',
    'b.json': 'VALID',
    'b-version-2.json': 'VALID',
    'oldest-a.json': 'VALID',
    'built-in.json': 'QUILLMARK',
    'no-json.json': 'INVALID',
    'nothing.json': 'INVALID',
    'version-in-text.json': 'INVALID',
    'well-without-column.json': 'INVALID',
  });
  // The three are `b.json`, `b-version-2.json` and `oldest-a.json`; a definition in the built-in
  // namespace is not among them.
  const valid = await getValidLabwareFilePaths();
  expect(valid).toHaveLength(3);
  expect(valid).not.toContain(newer);
});

test('a file that is too large to be read hides no other labware, also not from analyses', async () => {
  const usable = writeLabware('a.json', definition('a'));
  // Extends the empty file to 2,147,483,649 bytes, one more than 2 GiB, without the test having to
  // write them.
  truncateSync(writeLabware('huge.json', ''), 2 ** 31 + 1);
  await send(fetchCustomLabware());
  expect(kindsByName()).toEqual({ 'a.json': 'VALID', 'huge.json': 'INVALID' });
  expect(await getValidLabwareFilePaths()).toEqual([usable]);
});

test('labware added at the same moment under one name is all kept, but each only once', async () => {
  // Each source has a folder of its own, so all three can be called `plate.json`. The first and
  // third hold the same labware, `one`.
  const picked = ['one', 'two', 'one'].map((name, number) =>
    writeLabware(`../picked-${folderNumber}-${number}/plate.json`, definition(name)),
  );
  await send(...picked.map(addCustomLabwareFile), addCustomLabwareFileFromCreator(definition('plate')));
  // Four imports give three files: the numbers keep equal names apart, and the second `one` is
  // refused although it was sent before the first was finished.
  expect(kindsByName()).toEqual({ 'plate.json': 'VALID', 'plate1.json': 'VALID', 'plate2.json': 'VALID' });
  const added = received.filter(({ type }) => type === 'labware:ADD_NEW_LABWARE_NAME');
  // Success is told in the order of sending. A copied file is named by its source path, one from
  // the creator by its new file name.
  expect(added.map(({ payload }) => payload)).toEqual(
    [picked[0], picked[1], 'plate.json'].map(filename => ({ filename })),
  );
  const failures = received.filter(({ type }) => type === 'labware:ADD_CUSTOM_LABWARE_FAILURE');
  expect(failures).toMatchObject([
    { payload: { labware: { type: 'DUPLICATE_LABWARE_FILE', filename: picked[2] }, message: null } },
  ]);
});

test('of several files picked at once each is added, or refused by its name', async () => {
  const picked = ['one', 'two'].map(name =>
    writeLabware(`../picked-${folderNumber}/${name}.json`, definition(name)),
  );
  // A folder cannot be read as a file. It stands between the two good paths to show that a failure
  // does not stop those after it.
  const unreadable = join(picked[0]!, '..');
  vi.spyOn(dialog, 'showOpenDialog').mockResolvedValue({
    canceled: false,
    filePaths: [picked[0]!, unreadable, picked[1]!],
  });
  await send(addCustomLabware());
  expect(kindsByName()).toEqual({ 'one.json': 'VALID', 'two.json': 'VALID' });
  const failures = received.filter(({ type }) => type === 'labware:ADD_CUSTOM_LABWARE_FAILURE');
  expect(failures).toMatchObject([{ payload: { message: expect.stringContaining(`${unreadable}: `) } }]);
});

test('what an import left that was broken off goes at the next one, but none that may still be written', async () => {
  writeLabware('old.unfinished-labware', '');
  // `utimesSync` counts in seconds, hence the division. This file looks as if it was written just
  // now, while the old one keeps the default time of second 1.
  writeLabware('new.unfinished-labware', '', Date.now() / 1000);
  await send(addCustomLabwareFileFromCreator(definition('plate')));
  expect(readdirSync(folder)).toEqual(['new.unfinished-labware', 'plate.json']);
});

test('a duplicate takes the place of the others, also when it lies beside them', async () => {
  writeLabware('plate.json', definition('a'), 1);
  writeLabware('other.json', definition('b'), 1);
  // The later time makes this the duplicate of `plate.json`, and the brand lets the test recognise
  // its content after the overwrite.
  writeLabware('chosen.json', definition('a', { brand: { brand: 'chosen' } }), 2);
  await send(fetchCustomLabware());
  const duplicate = lastList().find(({ type }) => type === 'DUPLICATE_LABWARE_FILE') as DuplicateLabwareFile;
  await send(addCustomLabware(duplicate));
  expect(kindsByName()).toEqual({ 'chosen.json': 'VALID', 'other.json': 'VALID' });
  expect(JSON.parse(readFileSync(join(folder, 'chosen.json'), 'utf8')).brand.brand).toBe('chosen');

  // The duplicate from the earlier list now points to a missing file. Overwriting with it must
  // fail before anything else is removed.
  rmSync(duplicate.filename);
  const before = readdirSync(folder);
  await send(addCustomLabware(duplicate));
  expect(readdirSync(folder)).toEqual(before);
  expect(received.at(-1)?.payload).toEqual({
    labware: null,
    message: expect.stringContaining('no such file'),
  });
  // Deleting a file that is already gone counts as done and brings a fresh list, not a failure.
  await send(deleteCustomLabwareFile(duplicate.filename));
  expect(kindsByName()).toEqual({ 'other.json': 'VALID' });

  // A folder is no file: the system refuses, as it does for one that is locked.
  mkdirSync(join(folder, 'locked.json'));
  await send(deleteCustomLabwareFile(join(folder, 'locked.json')));
  expect(received.at(-1)).toMatchObject({
    type: 'labware:DELETE_CUSTOM_LABWARE_FAILURE',
    payload: { filePath: join(folder, 'locked.json'), message: expect.any(String) },
  });
});

test('a chosen folder is listed, and one that is gone is told, not made anew', async () => {
  const chosen = join(app.getPath('userData'), 'chosen');
  mkdirSync(chosen);
  vi.spyOn(dialog, 'showOpenDialog').mockResolvedValue({ canceled: false, filePaths: [chosen] });
  await send(changeCustomLabwareDirectory());
  // The choice travels back as a configuration change that `send` does not await, so the list may
  // come later. Until then `lastList` is undefined and the check is repeated.
  await vi.waitFor(() => expect(lastList()).toEqual([]));

  rmSync(chosen, { recursive: true });
  await send(fetchCustomLabware());
  expect(received.at(-1)).toEqual({
    type: 'labware:CUSTOM_LABWARE_LIST_FAILURE',
    payload: { message: expect.stringContaining(chosen) },
    meta: { source: 'poll' },
  });
  // A fetch that created the directory would turn a lost folder into an empty list.
  expect(existsSync(chosen)).toBe(false);
});

test('the labware builder hears what is wrong with a file', async () => {
  // The cast reaches `request` on the test double, which plays the window's side of the call.
  const ask = (data: unknown) =>
    (ipcMain as unknown as typeof TestIpcMain).request('labware:find-faults', data);
  expect(await ask(plate)).toEqual([]);
  // Ajv stops at the first error by default, so one wrong value gives one entry, made of schema
  // path, message and parameters.
  expect(await ask({ ...plate, wells: 5 })).toEqual([expect.stringMatching(/wells.*must be object/)]);
});
