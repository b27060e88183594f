import {
  chmodSync,
  cpSync,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  statSync,
  truncateSync,
  utimesSync,
  writeFileSync,
} from 'node:fs';
import { join } from 'node:path';
import { beforeEach, expect, test, vi } from 'vitest';
import type { Action } from '#contract/action.ts';
import type { ActionHandler, BridgeAction } from '#contract/actions/all.ts';
import {
  addStoredProtocol,
  analyzeStoredProtocol,
  fetchStoredProtocols,
  removeStoredProtocol,
} from '#contract/actions/protocols.ts';
import { uiInitialized } from '#contract/actions/shell.ts';
import type { StoredProtocolData } from '#contract/protocols.ts';
import { createPartJoiner } from '../join-parts.ts';

let userData = '';
let store = '';
let received: Action[] = [];

/** Each test has a process and a folder of its own. */
beforeEach(async () => {
  // This must come before the dynamic imports, here and in start. They then load fresh modules, so
  // no queue or running analysis kept at module level reaches the next test.
  vi.resetModules();
  const { app } = await import('electron');
  userData = app.getPath('userData');
  store = join(userData, 'protocols-9.1-plus');
  received = [];
  vi.spyOn(console, 'log').mockReturnValue();
});

/** The service with a window that sends back what it has to. */
async function start(): Promise<ActionHandler> {
  const { registerProtocolStorage } = await import('./register.ts');
  const { selectPythonPath } = await import('../protocol-analysis/python.ts');
  selectPythonPath(interpreter());
  const joinParts = createPartJoiner();
  // A list arrives in parts, one protocol each, and joinParts gives nothing until the last is
  // there. So received holds whole lists, and a test can count them. An action marked with
  // meta.shell goes back to the service, as the real window does with ANALYZE_PROTOCOL. The
  // microtask lets the code that dispatched it finish its synchronous step first.
  const handle = registerProtocolStorage(message => {
    const action = message.meta?.part ? joinParts(message) : message;
    if (!action) return;
    received.push(action);
    if (action.meta?.shell) queueMicrotask(() => handle(action as BridgeAction));
  });
  return handle;
}

/** Runs the protocol itself, as a shell script that finds in $out where the analysis belongs. */
function interpreter(): string {
  const path = join(userData, 'python3');
  // The fifth argument loses its prefix, so --json-output=/x/1.json leaves /x/1.json in $out. The
  // dot runs protocol.py within this same shell, so the protocol sees $out, and its exit code
  // becomes that of the interpreter.
  writeFileSync(path, `#!/bin/sh\nout="\${5#--json-output=}"\n. "$6"/protocol.py\n`);
  chmodSync(path, 0o755);
  return path;
}

function protocolFile(text: string): string {
  // A folder for each file lets several picked files share the name protocol.py.
  const path = join(mkdtempSync(join(userData, 'picked-')), 'protocol.py');
  writeFileSync(path, text);
  return path;
}

/**
 * The source text is the key itself unless a test overwrites it. The analyses map file names to
 * values that are written as JSON. A second call with the same folder and key throws, because the
 * analysis folder exists by then.
 */
function writeProtocol(folder: string, key: string, analyses: Record<string, unknown> = {}): void {
  mkdirSync(join(userData, folder, key, 'src'), { recursive: true });
  mkdirSync(join(userData, folder, key, 'analysis'));
  writeFileSync(join(userData, folder, key, 'src/protocol.py'), key);
  for (const [name, analysis] of Object.entries(analyses)) {
    writeFileSync(join(userData, folder, key, 'analysis', name), JSON.stringify(analysis));
  }
}

const lists = () => received.filter(({ type }) => type === 'protocolStorage:UPDATE_PROTOCOL_LIST');
/** Several programs run at once, on a computer that may be busy. */
const PATIENCE = { timeout: 10_000 };

/**
 * Before the first list this is empty rather than undefined, so a polled expectation fails and is
 * tried again.
 */
const lastList = () => (lists().at(-1)?.payload ?? []) as StoredProtocolData[];
const types = () => received.map(({ type }) => type.replace('protocolStorage:', ''));

test('protocols of one name added at once are all listed, each with what came of its analysis', async () => {
  const failure = (detail: unknown) => ({ result: 'not-ok', errors: [{ detail }] });
  // The keys are the scripts themselves, since the protocol keys aren't known beforehand. Whatever
  // JSON a script writes is its result, even a bare 42. Otherwise the error output becomes the
  // detail, without the line break that echo adds. The script with read shows that an analysis
  // gets no input to wait for: its answer stays empty.
  const outcomes: Record<string, unknown> = {
    'echo 42 > "$out"': 42,
    'echo boom >&2; exit 1': failure('boom'),
    'echo done': failure('The analysis ended without a result.'),
    'kill -9 $$': failure(expect.stringMatching(/^Command failed/)),
    'read answer; echo "answer: $answer" >&2; exit 1': failure('answer: '),
    'echo { > "$out"': failure(expect.stringContaining('JSON')),
  };
  const handle = await start();
  // None is awaited, so the additions overlap and compete for the queue.
  for (const text of Object.keys(outcomes)) handle(addStoredProtocol(protocolFile(text)));
  await vi.waitFor(() => {
    const listed = lastList().map(({ srcFiles, mostRecentAnalysis }) => [
      `${srcFiles[0]}`,
      mostRecentAnalysis,
    ]);
    // An outcome whose protocol isn't listed yet, or is still without its analysis, makes this
    // fail and be polled again.
    expect(Object.fromEntries(listed)).toMatchObject(outcomes);
  }, PATIENCE);
  // The request for the analysis goes out before the list, which has to wait for its turn in the
  // queue.
  expect(types()[0]).toBe('ANALYZE_PROTOCOL');
  expect(lastList().every(({ srcFileNames }) => srcFileNames[0] === 'protocol.py')).toBe(true);
  expect(lists().every(({ meta }) => meta?.source === 'protocolAddition')).toBe(true);
});

test('a file that cannot be read leaves nothing but a message', async () => {
  const handle = await start();
  await handle(addStoredProtocol(join(userData, 'gone.py')));
  const failure = { change: 'add', fileName: 'gone.py', code: 'ENOENT' };
  const payload = { protocol: null, message: expect.stringContaining('no such file'), failure };
  // The whole of received is compared, so a list or a request for an analysis after the failure
  // would break this.
  expect(received).toEqual([{ type: 'protocolStorage:ADD_PROTOCOL_FAILURE', payload }]);
  expect(readdirSync(store)).toEqual([]);
});

test('a protocol that is too large to be read says so itself, and hides no other', async () => {
  writeProtocol('protocols-9.1-plus', 'usable', { '1.json': { result: 'ok' } });
  writeProtocol('protocols-9.1-plus', 'huge', { '1.json': { result: 'ok' } });
  // Gives the file a length of 2,147,483,649 bytes without writing them, which is more than
  // readFile accepts. The stored analysis says ok, but the failed read replaces it with not-ok.
  truncateSync(join(store, 'huge/src/protocol.py'), 2 ** 31 + 1);
  const handle = await start();
  await handle(uiInitialized());
  const results = lastList().map(({ protocolKey, mostRecentAnalysis }) => [
    protocolKey,
    mostRecentAnalysis?.result,
  ]);
  expect(Object.fromEntries(results)).toEqual({ usable: 'ok', huge: 'not-ok' });

  const failed = lastList().find(({ protocolKey }) => protocolKey === 'huge');
  // The second time, usable is sent as a key alone and huge is read again, as its version wasn't
  // remembered.
  await handle(fetchStoredProtocols());
  // It is read anew each time: another program may have held the file.
  expect(lastList()).toHaveLength(2);
  // toContain compares by identity, so an equal but newly made object passes.
  expect(lastList()).not.toContain(failed);
});

test('an import during which the application died leaves nothing after the next start', async () => {
  writeProtocol('protocols-9.1-plus-import-half', '');
  writeProtocol('protocols-9.1-plus', 'whole', { '1.json': {} });
  const handle = await start();
  await handle(uiInitialized());
  expect(readdirSync(userData).filter(name => name.startsWith('protocols-'))).toEqual(['protocols-9.1-plus']);
  expect(lastList()).toHaveLength(1);
});

test('an analysis that the last run did not finish is made at the next start', async () => {
  writeProtocol('protocols-9.1-plus', 'waiting');
  writeProtocol('protocols-9.1-plus', 'analysed', { '999.json': { result: 'not-ok' }, '1000.json': null });
  writeFileSync(join(store, 'waiting/src/protocol.py'), `echo '{"result":"ok"}' > "$out"`);
  const handle = await start();
  await handle(uiInitialized());
  await vi.waitFor(() => expect(types()).toContain('ANALYZE_PROTOCOL_SUCCESS'), PATIENCE);
});

test('an analysis during which the application died waits for the user', async () => {
  writeProtocol('protocols-9.1-plus', 'running');
  writeFileSync(join(store, 'running/src/protocol.py'), 'exec sleep 1000');
  const handle = await start();
  // Not awaited, because the script would sleep for 1000 seconds. With exec the sleep takes the
  // place of the shell, so ending that one process ends the analysis.
  const analysis = handle(analyzeStoredProtocol('running'));
  await vi.waitFor(() => expect(readdirSync(join(store, 'running/analysis'))).toHaveLength(1), PATIENCE);
  // The copy has an unfinished analysis that no process is working on, which is just what a crash
  // leaves behind.
  cpSync(join(store, 'running'), join(store, 'interrupted'), { recursive: true });

  await handle(uiInitialized());
  const failure = { result: 'not-ok', errors: [{ detail: expect.stringContaining('ended unexpectedly') }] };
  await vi.waitFor(() => {
    const analyses = lastList().map(protocol => [protocol.protocolKey, protocol.mostRecentAnalysis]);
    // The running one is left alone and has no result yet, while the copy is closed with a
    // failure.
    expect(Object.fromEntries(analyses)).toMatchObject({ running: null, interrupted: failure });
  }, PATIENCE);
  expect(types()).not.toContain('ANALYZE_PROTOCOL');
  // Removal ends the script. Without it the next line would wait until the sleep is over.
  await handle(removeStoredProtocol('running'));
  await analysis;

  // One that has ended since the store was read keeps its result.
  writeProtocol('protocols-9.1-plus', 'done', { '1.json': 42 });
  const { closeInterruptedAnalysis } = await import('./analysis-files.ts');
  // The unfinished file isn't there, only its finished successor, which must not be overwritten
  // with a failure.
  await closeInterruptedAnalysis(join(store, 'done/analysis/1.json.unfinished'));
  expect(readFileSync(join(store, 'done/analysis/1.json'), 'utf8')).toBe('42');
});

test('the newest analysis counts, and one that is still being written does not', async () => {
  // Made while the clock was an hour ahead.
  const ahead = `${Date.now() + 3_600_000}.json`;
  // Names count as numbers here: as text, 999.json would come after a present-day timestamp. The
  // analysis made below must still win, although the clock now gives a smaller number than the one
  // in ahead.
  writeProtocol('protocols-9.1-plus', 'key', { 'a.json': 'a', '999.json': 'older', [ahead]: 'newer' });
  // For 0.3 seconds the output holds a lone brace, which would turn into a failed analysis if it
  // were read.
  writeFileSync(join(store, 'key/src/protocol.py'), `echo '{' > "$out"; sleep 0.3; echo '"newest"' > "$out"`);
  const handle = await start();
  const analysis = handle(analyzeStoredProtocol('key'));
  // Three analyses were written above, so the fourth entry shows that the new one has begun.
  await vi.waitFor(() => expect(readdirSync(join(store, 'key/analysis'))).toHaveLength(4), PATIENCE);
  await handle(fetchStoredProtocols());
  expect(lastList()[0]?.mostRecentAnalysis).toBe('newer');
  await analysis;
  expect(lastList()[0]?.mostRecentAnalysis).toBe('newest');
});

test('nothing but a protocol can be removed', async () => {
  writeProtocol('protocols-9.1-plus', 'key');
  const handle = await start();
  // Joined to the store, '.' would mean the store itself, '..' the folder around it, and 'key/src'
  // a part of a protocol.
  for (const key of ['', '.', '..', '../protocols-9.1-plus', 'key/src'])
    await handle(removeStoredProtocol(key));
  expect(existsSync(join(store, 'key/src/protocol.py'))).toBe(true);
  await handle(removeStoredProtocol('key'));
  expect(readdirSync(store)).toEqual([]);
  // A refused removal sends a list like any other and no failure message.
  expect(new Set(types())).toEqual(new Set(['UPDATE_PROTOCOL_LIST']));
});

test('a protocol whose folder was deleted by hand goes from the list when it is removed', async () => {
  writeProtocol('protocols-9.1-plus', 'key');
  const handle = await start();
  await handle(fetchStoredProtocols());
  expect(lastList()).toHaveLength(1);
  rmSync(join(store, 'key'), { recursive: true });
  await handle(removeStoredProtocol('key'));
  // The list before had one entry, so this needs a new and empty one to have been sent.
  expect(lastList()).toEqual([]);
});

test('an analysis without an end stops when its protocol is removed', async () => {
  writeProtocol('protocols-9.1-plus', 'key');
  writeFileSync(join(store, 'key/src/protocol.py'), 'echo > "$out"; exec sleep 1000');
  const handle = await start();
  const analysis = handle(analyzeStoredProtocol('key'));
  await vi.waitFor(() => expect(readdirSync(join(store, 'key/analysis'))).toHaveLength(1), PATIENCE);
  await handle(removeStoredProtocol('key'));
  // This settles only if removal has stopped the script. The list must stay empty after the
  // analysis has done its own last steps too.
  await analysis;
  expect(lastList()).toEqual([]);
});

test('protocols of both earlier stores are carried over whole', async () => {
  const added = new Date('2024-05-04T12:00:00Z');
  writeProtocol('protocols_v7.0-supported', 'interim', { '1.json': { robotType: 'RU-3 Voziredu' } });
  // This protocol is in both stores: the source comes from one, its only analysis from the other.
  writeProtocol('protocols_v7.0-supported', 'both', { '1.json': 'lost otherwise' });
  mkdirSync(join(userData, 'protocols/both/src'), { recursive: true });
  writeFileSync(join(userData, 'protocols/both/src/protocol.py'), 'newer');
  // The newest analysis decides. 2.JSON names a VA-2, so older-robot stays behind, whereas in
  // now-newer-robot 10.json comes after 9.json and names no robot.
  writeProtocol('protocols', 'older-robot', { '1.json': {}, '2.JSON': { robotType: 'VA-2 Standard' } });
  writeProtocol('protocols', 'now-newer-robot', { '9.json': { robotType: 'VA-2 Standard' }, '10.json': 0 });
  for (const key of ['interim', 'both'])
    utimesSync(join(userData, 'protocols_v7.0-supported', key), added, added);
  // Left by a process that was killed while it copied.
  const unfinished = join(userData, 'protocols-9.1-plus-unfinished-4194305');
  cpSync(join(userData, 'protocols/both'), join(unfinished, 'both'), { recursive: true });

  const handle = await start();
  // Two requests with different sources aren't merged, so the migration runs twice in turn and the
  // second run must change nothing.
  await Promise.all([handle(uiInitialized()), handle(fetchStoredProtocols())]);
  expect(readdirSync(userData).filter(name => name.startsWith('protocols'))).toEqual([
    'protocols',
    'protocols-9.1-plus',
  ]);
  expect(readdirSync(store).sort()).toEqual(['both', 'interim', 'now-newer-robot']);
  expect(readFileSync(join(store, 'both/src/protocol.py'), 'utf8')).toBe('newer');
  expect(readdirSync(join(store, 'both/analysis'))).toEqual(['1.json']);
  // The time of the folder is what the list gives as modified, so carrying it over must keep it.
  expect(statSync(join(store, 'interim')).mtime).toEqual(added);
  expect(lists().map(({ payload }) => (payload as unknown[]).length)).toEqual([3, 3]);
});
