/*
 * Turns the texts of a protocol folder into one analysis object. Byte order marks go first, then
 * one file is chosen as the protocol: a Python script if there is one, otherwise a JSON protocol.
 * The runner's outcome brings the robot state, the recorded commands and at most one error, and
 * the analysis is put together from these after the run has ended.
 */
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type { ProtocolAnalysisOutput } from '#definitions/protocol/types.ts';
import { isJsonProtocol, runJsonProtocol } from './json-protocol.ts';
import { createLabwareLibrary } from './labware-library.ts';
import type { AnalysisOptions, ProtocolFile, ProtocolOutcome } from './protocol-outcome.ts';
import { runPythonProtocol } from './python-protocol.ts';

/**
 * Does what the robot software's own analysis does: carries out a protocol without a robot and lists
 * its commands with their results. What is wrong with the protocol stands in the analysis;
 * only files without any protocol make it reject.
 */
export async function analyzeProtocol(
  originals: readonly ProtocolFile[],
  options: AnalysisOptions = {},
): Promise<ProtocolAnalysisOutput> {
  // Some editors put a byte order mark first.
  const files = originals.map(({ name, text }) => ({ name, text: text.replace(/^\uFEFF/, '') }));
  // Fixed before the run, so that the analysis and its run carry the same time.
  const time = options.time ?? new Date().toISOString();
  const outcome = await runProtocol(files, { ...options, time });
  const { state, runner } = outcome;
  return {
    createdAt: time,
    files: files.map(({ name }) => ({ name, role: /\.(py|json)$/i.test(name) ? 'main' : 'data' })),
    config: outcome.config,
    metadata: outcome.metadata,
    ...(outcome.robotType && { robotType: outcome.robotType }),
    commands: runner.commands,
    labware: state.loadedLabware,
    pipettes: [...state.pipettes.values()].map(({ id, specs, mount }) => ({
      id,
      pipetteName: specs.name,
      mount,
    })),
    modules: [...state.modules.values()],
    liquids: state.liquids,
    runTimeParameters: outcome.runTimeParameters,
    errors: outcome.error ? [outcome.error] : [],
    result: outcome.result,
    commandAnnotations: runner.annotations,
    commandPreconditions: {
      isCameraUsed: runner.commands.some(({ commandType }) => commandType === 'captureImage'),
    },
  };
}

async function runProtocol(
  files: readonly ProtocolFile[],
  options: AnalysisOptions & { time: string },
): Promise<ProtocolOutcome> {
  const json = files
    .filter(({ name }) => /\.json$/i.test(name))
    .map(({ text }) => JSON.parse(text) as unknown);
  const labware = [...(options.labwareDefinitions ?? []), ...json.filter(isLabwareDefinition)];

  const scripts = files.filter(({ name }) => /\.py$/i.test(name));
  // The m flag lets ^ match at each line start, so an indented method run or a function called
  // runner doesn't count. Given helpers.py and main.py, the one with a top-level run wins whatever
  // their order; without such a function the first script is taken.
  const script = scripts.find(({ text }) => /^def run\b/m.test(text)) ?? scripts[0];
  if (script != null) {
    const others = files.filter(file => file !== script);
    return runPythonProtocol(script, others, createLabwareLibrary(labware), options);
  }
  const protocol = json.find(isJsonProtocol);
  if (protocol == null)
    throw new Error(`No protocol in ${files.map(({ name }) => name).join(', ') || 'the directory'}`);
  return runJsonProtocol(protocol, labware, options.time);
}

/**
 * Parsed JSON may also be null or a bare number, on which the in operator would throw, so these
 * are sorted out first.
 */
function isLabwareDefinition(value: unknown): value is LabwareDefinition {
  return typeof value === 'object' && value !== null && 'wells' in value && 'ordering' in value;
}
