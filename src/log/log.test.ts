/*
 * Checks the log from the logger down to the files: which output takes a record, how metadata
 * becomes text, how full files are moved on, and how actions are shortened beforehand. The logger
 * tests share one set of outputs, opened by the first `createLogger` call, and read back the real
 * log files. The rolling file is tested alone in a temporary folder.
 */
import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { logPeriodDownloadSucceeded } from '#contract/actions/audit.ts';
import { COMBINED_LOG, createLogger, ERROR_LOG } from './logger.ts';
import { createRollingFile } from './rolling-file.ts';
import { summarizeAction } from './summarize-action.ts';

/**
 * The final newline is trimmed, as an empty last line would not parse as JSON.
 */
const lines = (path: string) =>
  readFileSync(path, 'utf8')
    .trimEnd()
    .split('\n')
    .map(line => JSON.parse(line));

// Thresholds are fixed when the first logger is created, so this must come before any
// `createLogger` call.
vi.stubEnv('QM_APP_LOG__LEVEL__CONSOLE', 'info');

test('each record reaches the outputs that its level passes', () => {
  const toConsole = vi.spyOn(console, 'log').mockReturnValue(undefined);
  const log = createLogger('main');
  // Creating the first logger writes its own info lines to the console; they are cleared to leave
  // only the records below.
  toConsole.mockClear();
  log.silly('unheard');
  log.debug('kept');
  log.info('told', { label: 'forged', step: 1 });
  // The logger's own label wins over a forged one, and unknown fields such as `hostname` move into
  // `meta`.
  log.log({ level: 'error', message: 'from a window', label: 'forged', hostname: 'x' });

  const timestamp = expect.stringMatching(/^\d{4}-\d\d-\d\dT[\d:]{8}\.\d{3}Z$/);
  const failed = {
    level: 'error',
    message: 'from a window',
    label: 'main',
    timestamp,
    meta: { hostname: 'x' },
  };
  // Holds only while no earlier test has logged an error, so this test has to stay ahead of the
  // next one.
  expect(lines(ERROR_LOG)).toEqual([failed]);
  expect(lines(COMBINED_LOG).slice(-3)).toEqual([
    { level: 'debug', message: 'kept', label: 'main', timestamp, meta: {} },
    { level: 'info', message: 'told', label: 'main', timestamp, meta: { step: 1 } },
    failed,
  ]);
  expect(toConsole.mock.calls).toEqual([
    [expect.stringMatching(/^\d\d:\d\d:\d\d\.\d{3} \[main\] info: told \{ step: 1 \}$/)],
    [expect.stringContaining('error: from a window')],
  ]);
});

test('anything can be metadata, and errors say what happened without what they carry', () => {
  vi.spyOn(console, 'log').mockReturnValue(undefined);
  // Plain `JSON.stringify` would throw on the bigint as well as on the circle.
  const circle: Record<string, unknown> = { size: 1n };
  circle.itself = circle;
  const error = Object.assign(new Error('refused', { cause: circle }), {
    code: 'ECONNREFUSED',
    config: { headers: { authorization: 'secret' } },
    // `JSON.stringify` calls `toJSON` before its replacer, so the renderer must look up the
    // original error to keep this result out.
    toJSON: () => ({ authorization: 'secret' }),
  });
  circle.error = error;
  createLogger('main').error('failed', { error, circle, answer: 'x'.repeat(1_000_000) });

  const { meta } = lines(ERROR_LOG).at(-1);
  expect(meta.error).toMatchObject({ name: 'Error', message: 'refused', code: 'ECONNREFUSED' });
  expect(meta.circle).toMatchObject({ size: '1', itself: '[Circular]' });
  expect(JSON.stringify(meta)).not.toContain('secret');
  expect(meta.answer.length).toBeLessThan(20_000);
});

test('a terminal that was closed is no error', () => {
  createLogger('main');
  // `emit` returns true only if a listener took the event; an `error` event without one would
  // throw.
  expect(process.stdout.emit('error', new Error('write EPIPE'))).toBe(true);
});

test('a full file makes room, in a burst too, and the oldest goes', () => {
  const folder = mkdtempSync(join(tmpdir(), 'rolling-file-'));
  // Each line takes 9 bytes with its newline: four make 36, and a fifth would make 45, over the
  // limit of 40. Fifty lines thus fill twelve files and leave two lines in the current one, which
  // counts towards `maxFiles`.
  const write = createRollingFile(join(folder, 'combined.log'), { maxBytes: 40, maxFiles: 3 });
  for (let number = 100; number < 150; number++) write(`line ${number}`);
  const contents = Object.fromEntries(
    readdirSync(folder).map(name => [
      name,
      readFileSync(join(folder, name), 'utf8').split('\n').slice(0, -1),
    ]),
  );
  // Removed before the comparison, so that a failing test leaves no folder behind.
  rmSync(folder, { recursive: true });
  expect(contents).toEqual({
    'combined.log': ['line 148', 'line 149'],
    'combined1.log': ['line 144', 'line 145', 'line 146', 'line 147'],
    'combined2.log': ['line 140', 'line 141', 'line 142', 'line 143'],
  });
});

test('an action with a whole analysis is logged without it', () => {
  const small = { type: 'shell:RELOAD_UI', payload: { message: 'again' } };
  expect(summarizeAction(small)).toBe(small);
  // Keys count too: command 0 costs 1 for its index, 2 for `id` and 5 for the number. The budget
  // of 10,000 is used up at the 1,008th command, and the rest are not visited.
  const analysis = { commands: Array.from({ length: 5000 }, (_, index) => ({ id: index })) };
  expect(summarizeAction({ type: 'shell:STEP', payload: { slot: 'A1', analysis }, meta: {} })).toEqual({
    type: 'shell:STEP',
    payload: '[too large to log] slot, analysis',
    meta: {},
  });
  // The key is hidden even in a small payload, as that check comes before the one for size.
  expect(summarizeAction(logPeriodDownloadSucceeded('1', 'secret'))).toMatchObject({
    payload: { logPeriodId: '1', deletionKey: '[hidden]' },
  });
});
