import { loadMicroPython } from '@micropython/micropython-webassembly-pyscript/micropython.mjs';
import { QM2_ROBOT_TYPE, QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import type {
  AnalysisError,
  Liquid,
  ProtocolMetadata,
  RunTimeParameter,
} from '#definitions/protocol/types.ts';
import { CommandFailure, fail } from './command-failure.ts';
import { createCommandRunner, toAnalysisError } from './command-runner.ts';
import type { FindLabware } from './labware-library.ts';
import { type DeclaredParameter, withValue } from './parameters.ts';
import type { AnalysisOptions, ProtocolFile, ProtocolOutcome } from './protocol-outcome.ts';
import { PYTHON_LIBRARY } from './python-library.ts';
import { createRobotState, getLabware, getPipette } from './robot-state.ts';

const HEAP_BYTES = 64 * 1024 * 1024;
const ROBOT_TYPES: Record<string, RobotType> = { 'VA-2': QM2_ROBOT_TYPE, Zevo: QM3_ROBOT_TYPE };

interface Requirements {
  robotType?: string;
  apiLevel?: string;
}

/** Runs the protocol in a small Python of its own, in which every call to the robot ends up here. */
export async function runPythonProtocol(
  file: ProtocolFile,
  otherFiles: readonly ProtocolFile[],
  findLabware: FindLabware,
  options: AnalysisOptions & { time: string },
): Promise<ProtocolOutcome> {
  const outcome: ProtocolOutcome = {
    config: { protocolType: 'python' },
    metadata: {},
    ...createRobot(QM3_ROBOT_TYPE),
    runTimeParameters: [],
    error: null,
    result: 'ok',
  };

  function createRobot(robotType: RobotType) {
    const state = createRobotState(robotType, findLabware);
    return { state, runner: createCommandRunner(state, options.time) };
  }

  /** What `quillmark/robot.py` asks for. */
  const answers = {
    start(metadata: ProtocolMetadata, { robotType: robotName = 'VA-2', apiLevel }: Requirements) {
      outcome.metadata = metadata;
      const level =
        apiLevel ?? metadata.apiLevel ?? fail('ApiLevelMissing', 'The protocol does not say its apiLevel');
      outcome.config.apiVersion = level.split('.').map(Number);
      outcome.robotType =
        ROBOT_TYPES[robotName] ?? fail('RobotTypeUnknown', `There is no robot ${robotName}`);
      Object.assign(outcome, createRobot(outcome.robotType));
      outcome.runner.run({ commandType: 'home', params: {} });
      return outcome.robotType === QM2_ROBOT_TYPE ? 'fixedTrash' : null;
    },
    declareParameters(declared: DeclaredParameter[]) {
      outcome.runTimeParameters = declared.map(parameter => withValue(parameter, options));
      return Object.fromEntries(
        outcome.runTimeParameters.map(parameter => [parameter.variableName, getValue(parameter, options)]),
      );
    },
    run: (commandType: string, params: Record<string, unknown>) =>
      outcome.runner.run({ commandType, params }),
    beginStep: (name: string, description: string) => outcome.runner.beginStep(name, description),
    endStep: () => outcome.runner.endStep(),
    declareLiquid(liquid: Omit<Liquid, 'id'>) {
      const id = outcome.state.newId('liquid');
      outcome.state.liquids.push({ id, ...liquid });
      return id;
    },
    describeLabware: (id: string) => getLabware(outcome.state, id).definition,
    describePipette(id: string) {
      const { specs, tipVolume, volume } = getPipette(outcome.state, id);
      return {
        name: specs.name,
        channels: specs.channels,
        minVolume: specs.minVolume,
        maxVolume: specs.maxVolume,
        aspirateFlowRate: specs.defaultAspirateFlowRate.value,
        dispenseFlowRate: specs.defaultDispenseFlowRate.value,
        blowOutFlowRate: specs.defaultBlowOutFlowRate.value,
        hasTip: tipVolume != null,
        volume,
      };
    },
    requireValue() {
      outcome.result = 'parameter-value-required';
    },
    fail(kind: string, message: string, trace: string) {
      outcome.result = 'not-ok';
      outcome.error = describeError(kind, message, trace);
    },
  };

  /** An error would tear down the interpreter, so the protocol gets it as an answer and raises it itself. */
  function ask(question: keyof typeof answers, details: string): string {
    try {
      const answer: (...details: never[]) => unknown = answers[question];
      return JSON.stringify({ result: answer(...(JSON.parse(details) as never[])) });
    } catch (error) {
      const errorType = error instanceof CommandFailure ? error.errorType : 'InternalError';
      return JSON.stringify({ error: { errorType, message: String((error as Error).message) } });
    }
  }

  function describeError(kind: string, message: string, trace: string): AnalysisError {
    const names = [file, ...otherFiles].map(({ name }) => name);
    const places = [...trace.matchAll(/File "(.+)", line (\d+)/g)].filter(([, name]) =>
      names.includes(name!),
    );
    const [, name, line] = places.at(-1) ?? [];
    const detail = line == null ? message : `Line ${line} of ${name}: ${message}`;
    return { ...toAnalysisError(kind, detail, options.time), errorInfo: { traceback: trace } };
  }

  const python = await loadMicroPython({ heapsize: HEAP_BYTES, stdout: () => {} });
  python.FS.mkdir('/quillmark');
  for (const [path, source] of Object.entries(PYTHON_LIBRARY)) python.FS.writeFile(`/${path}`, source);
  for (const { name, text } of otherFiles) python.FS.writeFile(`/${name}`, text);
  python.registerJsModule('_robot', { ask });
  python.globals.set('file_name', file.name);
  python.globals.set('source', file.text);
  python.runPython('from _analysis import analyze\nanalyze(file_name, source)');
  return outcome;
}

function getValue(parameter: RunTimeParameter, { parameterFiles = {} }: AnalysisOptions) {
  if (parameter.type !== 'csv_file') return parameter.value;
  const file = parameterFiles[parameter.variableName];
  return file ? { contents: file.text } : null;
}
