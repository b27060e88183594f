/*
 * Calls the program within the test process, on a real temporary folder, and checks the returned
 * status, the written JSON and the messages on standard error. The hooks give each test a new
 * folder and an empty error list; the helper writes the protocol into a subfolder and builds the
 * arguments around it.
 */
import { existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { schema2DefinitionsByURI } from '#definitions/labware/registry.ts';
import { runAsInterpreter } from './command-line.ts';

const PROTOCOL = `
requirements = {"robotType": "Zevo", "apiLevel": "2.23"}
def run(protocol):
    protocol.load_labware("my_plate", "C2")
`;

let folder: string;
let output: string;
let errors: string[];

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'analysis-'));
  output = join(folder, 'analysis.json');
  errors = [];
  vi.spyOn(console, 'log').mockReturnValue();
  vi.spyOn(console, 'error').mockImplementation(message => void errors.push(message));
});

afterEach(() => {
  vi.restoreAllMocks();
  rmSync(folder, { recursive: true });
});

/** Calls the program as the application does. */
function analyze(text: string, ...labwareFiles: string[]): Promise<number> {
  const source = join(folder, 'src');
  // Throws if the folder exists, so a test that analyses twice has to remove src in between.
  mkdirSync(source);
  writeFileSync(join(source, 'protocol.py'), text);
  const call = ['-I', '-m', 'quillmark.cli', 'analyze', `--json-output=${output}`, source];
  return runAsInterpreter([...call, ...labwareFiles]);
}

test('writes an analysis that knows the given custom labware', async () => {
  const plate = schema2DefinitionsByURI['quillmark/biorad_96_wellplate_200ul_pcr/1']!;
  // Copies the nested parameters too, as the registry's definition is shared and must keep its own
  // load name.
  const custom = { ...plate, namespace: 'custom', parameters: { ...plate.parameters, loadName: 'my_plate' } };
  // Lies outside src, so the definition can reach the analysis only through its argument; the
  // space in the name must not split it.
  const path = join(folder, 'my plate.json');
  writeFileSync(path, JSON.stringify(custom));

  expect(await analyze(PROTOCOL, path)).toBe(0);
  expect(JSON.parse(readFileSync(output, 'utf8'))).toMatchObject({
    result: 'ok',
    labware: [{ definitionUri: 'custom/my_plate/1', location: { slotName: 'C2' } }],
  });
});

test('a mistake in the protocol is part of the analysis, no failure of the program', async () => {
  expect(await analyze(PROTOCOL)).toBe(0);
  expect(JSON.parse(readFileSync(output, 'utf8')).errors).toMatchObject([
    { detail: 'Line 4 of protocol.py: There is no labware my_plate' },
  ]);
});

test('fails on request, with or without a word', async () => {
  expect(await analyze('# simulated analysis: crashes with Disk full')).toBe(1);
  expect(errors).toEqual(['Disk full']);
  rmSync(join(folder, 'src'), { recursive: true });

  // Both calls use the same output path, so this also shows that the crash before it left no file.
  expect(await analyze(`${PROTOCOL}# simulated analysis: writes no file`)).toBe(0);
  expect(existsSync(output)).toBe(false);
});

test('refuses any other call of Python', async () => {
  expect(await runAsInterpreter(['-c', 'print(1)'])).toBe(2);
});
