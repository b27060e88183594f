/*
 * Runs executeAnalyzeCli on small shell scripts in place of the interpreter, to check how it ends
 * a program, reports a failure and limits the output it keeps.
 */
import { chmodSync, mkdtempSync, readFileSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { executeAnalyzeCli, stopAnalyses } from './analyze.ts';

function createProgram(...lines: string[]) {
  const folder = mkdtempSync(join(tmpdir(), 'analysis-'));
  const path = join(folder, 'python3');
  writeFileSync(path, ['#!/bin/sh', 'echo $$ > "$(dirname "$0")/id"', ...lines].join('\n'));
  chmodSync(path, 0o755);
  return { path, readId: () => Number(readFileSync(join(folder, 'id'), 'utf8')) };
}

const PATIENCE = { timeout: 10_000 };

const isRunning = (id: number) => {
  try {
    // Signal 0 only asks whether the process exists, and throws if it doesn't.
    return process.kill(id, 0);
  } catch {
    return false;
  }
};

test.skipIf(process.platform === 'win32')(
  'an endless analysis ends as soon as nobody holds its input, which is also so when the application is killed',
  async () => {
    const { path, readId } = createProgram('while :; do :; done');
    const analysis = executeAnalyzeCli(path, '/out.json', ['/protocol']);
    // Set up before the wait, so that an early rejection is already handled.
    const ended = expect(analysis).rejects.toThrow();
    // The shell creates the file before it fills it: a missing one throws and an empty one gives
    // 0, and both lead to another try.
    const id = await vi.waitFor(() => readId() || Promise.reject(), PATIENCE);
    expect(isRunning(id)).toBe(true);
    stopAnalyses('/protocol');
    await ended;
    await vi.waitFor(() => expect(isRunning(id)).toBe(false), PATIENCE);
  },
);

test.skipIf(process.platform === 'win32')('a failure is told in the words of the program', async () => {
  // Input ends at once, so the answer stays empty; anything read would show up in the message.
  const { path } = createProgram('read answer; echo "No space left$answer" >&2; exit 3');
  await expect(executeAnalyzeCli(path, '/out.json', ['/protocol'])).rejects.toThrow(/^No space left$/);
});

test.skipIf(process.platform === 'win32')(
  'of what a protocol prints without end the last part is kept',
  async () => {
    const { path } = createProgram('yes | head -c 300000000 >&2', 'echo "out of paper" >&2; exit 1');
    const { message } = (await executeAnalyzeCli(path, '/out.json', ['/protocol']).catch(
      (error: Error) => error,
    )) as Error;
    expect(message).toMatch(/y\nout of paper$/);
    // Of some 300 million bytes the last 20,000 are kept.
    expect(message.length).toBeLessThan(100_000);
  },
);
