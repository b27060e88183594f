/*
 * Answers a call meant for the Python interpreter: it checks the arguments, reads the protocol
 * folder and the labware files, has them analysed and writes the analysis as JSON. Wishes read
 * from the protocol's files can delay this, make it crash, replace the error or hold back the
 * output file. The status is returned and the process is left running, so the caller decides what
 * to do with it.
 */
import { readdir, readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { analyzeProtocol } from './analyze.ts';
import { toAnalysisError } from './command-runner.ts';
import { readWishes } from './wishes.ts';

const CALL = ['-I', '-m', 'quillmark.cli', 'analyze'];
const OUTPUT = '--json-output=';

/**
 * Takes the arguments with which the application calls the real program. A protocol with mistakes still gets
 * its analysis and status 0; only what can't be analysed at all gives another status, with the reason on
 * standard error.
 */
export async function runAsInterpreter(args: readonly string[]): Promise<number> {
  const [output, folder, ...labwarePaths] = args.slice(CALL.length);
  if (CALL.some((arg, index) => args[index] !== arg) || !output?.startsWith(OUTPUT) || folder == null) {
    console.error(`Expected ${CALL.join(' ')} ${OUTPUT}<file> <protocol folder> [<labware file> ...]`);
    return 2;
  }
  try {
    const files = await readFiles(folder);
    const wishes = readWishes(files);
    await sleep(wishes.seconds * 1000);
    // Thrown inside the try, so a requested crash takes the same way out as a real one: message on
    // standard error, status 1, no file.
    if (wishes.crash != null) throw new Error(wishes.crash);
    const labwareDefinitions = await Promise.all(labwarePaths.map(readLabware));
    const analysis = await analyzeProtocol(files, { labwareDefinitions });
    // The commands stay as the run recorded them; only the errors and the result are replaced.
    if (wishes.error != null) {
      analysis.errors = [toAnalysisError('ErrorOnRequest', wishes.error, analysis.createdAt)];
      analysis.result = 'not-ok';
    }
    if (!wishes.noFile) await writeFile(output.slice(OUTPUT.length), JSON.stringify(analysis));
    console.log(`${analysis.commands.length} commands, ${analysis.errors.length} errors`);
    return 0;
  } catch (error) {
    console.error((error as Error).message);
    return 1;
  }
}

/**
 * Subfolders are left out, since reading one as a file would fail the whole call. Promise.all
 * keeps the order of the names.
 */
async function readFiles(folder: string) {
  const entries = await readdir(folder, { withFileTypes: true });
  const names = entries.filter(entry => entry.isFile()).map(({ name }) => name);
  return Promise.all(names.map(async name => ({ name, text: await readFile(join(folder, name), 'utf8') })));
}

async function readLabware(path: string): Promise<LabwareDefinition> {
  return JSON.parse(await readFile(path, 'utf8')) as LabwareDefinition;
}
