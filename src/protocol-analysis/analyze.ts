import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { statSync } from 'node:fs';
import type { Readable } from 'node:stream';
import { getValidLabwareFilePaths } from '../labware/custom-labware.ts';
import { createLogger } from '../log/logger.ts';
import { writeFailedAnalysis } from './failed-analysis.ts';
import { getPythonPath } from './python.ts';

const log = createLogger('protocol-analysis');
const cliLog = createLogger('protocol-analysis/executeAnalyzeCli');

/** The programs at work, each with the source that it analyses. */
const running = new Map<ChildProcess, string | undefined>();

/**
 * Runs a program that ends with its standard input, so also when the application is killed: an endless protocol would
 * go on for good. Windows ends programs with the one that started them by itself.
 */
const END_WITH_INPUT = `
  exec 3<&0
  "$@" </dev/null 3<&- & program=$!
  exec 2>/dev/null
  { read -r _ <&3; kill -9 $program; } >/dev/null & guard=$!
  wait $program; status=$?
  kill $guard
  exit $status`;

/** Ends the analyses of a source, or all of them. Some protocols never come to an end by themselves. */
export function stopAnalyses(sourcePath?: string): void {
  for (const [program, path] of running) {
    if (sourcePath !== undefined && path !== sourcePath) continue;
    if (process.platform === 'win32') program.kill();
    else program.stdin?.end();
  }
}

/**
 * Analyses the protocol at the source path, a file or a folder. In the end the output file is there, with the analysis
 * or with the reason why there is none; it fails only when that reason can't be written either.
 */
export async function analyzeProtocolSource(sourcePath: string, outputPath: string): Promise<void> {
  try {
    const [pythonPath, labwarePaths] = await Promise.all([getPythonPath(), getValidLabwareFilePaths()]);
    await executeAnalyzeCli(pythonPath, outputPath, [sourcePath, ...labwarePaths]);
    if (!statSync(outputPath, { throwIfNoEntry: false })?.size)
      throw new Error('The analysis ended without a result.');
    log.debug(`Analysis of ${sourcePath} written to ${outputPath}`);
  } catch (error) {
    log.error('Unexpected protocol analysis failure', { sourcePath, error });
    await writeFailedAnalysis(outputPath, (error as Error).message);
  }
}

/** Runs the analysis program, however long it takes, as long as the application runs. */
export async function executeAnalyzeCli(
  pythonPath: string,
  outputPath: string,
  sourcePaths: readonly string[],
): Promise<void> {
  const args = ['-I', '-m', 'quillmark.cli', 'analyze', `--json-output=${outputPath}`, ...sourcePaths];
  const isWindows = process.platform === 'win32';
  const [command, ...rest] = isWindows ? [pythonPath] : ['/bin/sh', '-c', END_WITH_INPUT, 'sh', pythonPath];
  const program = spawn(command!, [...rest, ...args], { windowsHide: true });
  const output = { stdout: keepEnd(program.stdout), stderr: keepEnd(program.stderr) };
  running.set(program, sourcePaths[0]);
  // A protocol that asks for input gets none, instead of waiting for good.
  if (isWindows) program.stdin.end();
  try {
    const [status, signal] = (await once(program, 'close')) as [number | null, NodeJS.Signals | null];
    const [stdout, stderr] = [output.stdout(), output.stderr()];
    if (status !== 0) {
      throw new Error(stderr.replace(/\r?\n$/, '') || `Command failed: ${pythonPath} (${signal ?? status})`);
    }
    cliLog.debug('Output from quillmark.cli', { output: { stdout, stderr } });
  } finally {
    running.delete(program);
  }
}

/** Protocols may print without end, and only what came last tells why they failed. */
const KEPT_OUTPUT_BYTES = 20_000;

function keepEnd(stream: Readable): () => string {
  let end = Buffer.alloc(0);
  stream.on('data', (chunk: Buffer) => {
    end = Buffer.concat([end, chunk]).subarray(-KEPT_OUTPUT_BYTES);
  });
  return () => end.toString();
}
