/*
 * Answers the questions that a running Python protocol asks and gathers what comes of them in one
 * outcome object. A question reaches `ask` as a name with JSON details, is looked up in `answers`,
 * and goes back as JSON with either a result or an error. `start` belongs before the commands,
 * because it replaces the robot state and the runner that they work on. The answers therefore read
 * both from `outcome` at each call and keep no copy.
 */
import { QM2_ROBOT_TYPE, QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import { isZevoPipette } from '#definitions/pipettes/names.ts';
import { getPipetteSpecsFromModel, zevoPipetteNameFromSpecs } from '#definitions/pipettes/specs.ts';
import type {
  AnalysisError,
  Liquid,
  ProtocolMetadata,
  RunTimeParameter,
} from '#definitions/protocol/types.ts';
import { NEWEST_API_VERSION } from './api-version.ts';
import { CommandFailure, fail } from './command-failure.ts';
import { createCommandRunner, toAnalysisError } from './command-runner.ts';
import { loadTrashBin, loadWasteChute } from './fixtures.ts';
import type { FindLabware } from './labware-library.ts';
import { describeLiquidClass } from './liquid-classes.ts';
import { type DeclaredParameter, withValue } from './parameters.ts';
import type { AnalysisOptions, ProtocolOutcome } from './protocol-outcome.ts';
import { createRobotState, getLabware, getPipette } from './robot-state.ts';

/**
 * The keys are the names that protocols write. A name without an entry makes `start` fail.
 */
const ROBOT_TYPES: Record<string, RobotType> = { 'VA-2': QM2_ROBOT_TYPE, Zevo: QM3_ROBOT_TYPE };

interface Requirements {
  robotType?: string;
  apiLevel?: string;
}

/** What a Python protocol talks to, through `quillmark/robot.py`. */
export interface PythonHost {
  outcome: ProtocolOutcome;
  /** Takes the question's details and gives the answer as JSON. */
  ask(question: string, details: string): string;
}

export function createPythonHost(
  findLabware: FindLabware,
  fileNames: readonly string[],
  options: AnalysisOptions & { time: string },
): PythonHost {
  // Begins with a robot so that `state` and `runner` exist even if the protocol fails before
  // `start`. `robotType` stays unset until then.
  const outcome: ProtocolOutcome = {
    config: { protocolType: 'python' },
    metadata: {},
    ...createRobot(QM3_ROBOT_TYPE),
    runTimeParameters: [],
    error: null,
    result: 'ok',
  };

  // The runner works on the state it is given, so the two are made and replaced as a pair.
  function createRobot(robotType: RobotType) {
    const state = createRobotState(robotType, findLabware);
    return { state, runner: createCommandRunner(state, options.time) };
  }

  const answers = {
    start(metadata: ProtocolMetadata, { robotType: robotName = 'VA-2', apiLevel }: Requirements) {
      outcome.metadata = metadata;
      // A level in the requirements wins over one in the metadata. The metadata is already stored
      // here, so it survives a failure over the level.
      const level =
        apiLevel ?? metadata.apiLevel ?? fail('ApiLevelMissing', 'The protocol does not say its apiLevel');
      outcome.config.apiVersion = toApiVersion(String(level));
      outcome.robotType =
        ROBOT_TYPES[robotName] ?? fail('RobotTypeUnknown', `There is no robot ${robotName}`);
      // Changes the object in place, since the caller holds a reference to it from the beginning.
      // Whatever the former state contained is dropped.
      Object.assign(outcome, createRobot(outcome.robotType));
      outcome.runner.run({ commandType: 'home', params: {} });
      if (outcome.robotType !== QM2_ROBOT_TYPE) return null;
      // Slot 12 is taken before the protocol can load anything there. The returned id tells Python
      // that this robot has its trash from the start; the other robot gets null.
      outcome.state.fixtures.set('12', 'the trash bin');
      return 'fixedTrash';
    },
    loadTrashBin: ({ slotName }: { slotName: string }) => loadTrashBin(slotName, outcome.state),
    loadWasteChute: () => loadWasteChute(outcome.state),
    findLiquidClass: describeLiquidClass,
    // Keeps the full parameters for the outcome but hands Python just their values, by variable
    // name.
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
    // The ids count up per kind: the first liquid is `liquid-1`, the second `liquid-2`.
    declareLiquid(liquid: Omit<Liquid, 'id'>) {
      const id = outcome.state.newId('liquid');
      outcome.state.liquids.push({ id, ...liquid });
      return id;
    },
    describeLabware: (id: string) => getLabware(outcome.state, id).definition,
    // `tipVolume` and `volume` are those of the moment, and `tipVolume` is null without a tip, so
    // an earlier answer goes stale once a command changes them.
    describePipette(id: string) {
      const { specs, tipVolume, volume } = getPipette(outcome.state, id);
      return {
        name: specs.name,
        liquidClassName: isZevoPipette(specs.name)
          ? zevoPipetteNameFromSpecs(getPipetteSpecsFromModel(specs.name))
          : specs.name,
        channels: specs.channels,
        minVolume: specs.minVolume,
        maxVolume: specs.maxVolume,
        aspirateFlowRate: specs.defaultAspirateFlowRate.value,
        dispenseFlowRate: specs.defaultDispenseFlowRate.value,
        blowOutFlowRate: specs.defaultBlowOutFlowRate.value,
        tipVolume,
        volume,
      };
    },
    // Leaves `error` null: a missing value is a result of its own and not a failure.
    requireValue() {
      outcome.result = 'parameter-value-required';
    },
    fail(kind: string, message: string, trace: string) {
      outcome.result = 'not-ok';
      outcome.error = describeError(kind, message, trace, fileNames, options.time);
    },
  };

  return {
    outcome,
    // The details are a JSON array that is spread over the answer's arguments: `["home", {}]` for
    // `run` becomes `run('home', {})`. An answer that returns undefined gives `{}`, because JSON
    // leaves the key out.
    ask(question, details) {
      // An error thrown from here would tear down the interpreter: the protocol raises it itself.
      try {
        // An unknown question finds nothing here. Calling it throws a TypeError, which is caught
        // below and reported as an InternalError.
        const answer: (...details: never[]) => unknown = answers[question as keyof typeof answers];
        return JSON.stringify({ result: answer(...(JSON.parse(details) as never[])) });
      } catch (error) {
        const errorType = error instanceof CommandFailure ? error.errorType : 'InternalError';
        return JSON.stringify({ error: { errorType, message: String((error as Error).message) } });
      }
    },
  };
}

/**
 * Splits "2.31" into [2, 31]. Text such as "2" or "2.x" doesn't match and fails.
 */
function toApiVersion(level: string): [major: number, minor: number] {
  const [, major, minor] = /^(\d+)\.(\d+)$/.exec(level) ?? [];
  if (major === undefined) return fail('ApiLevelInvalid', `${level} is no API level: it has the form 2.31`);
  const [version, newest] = [[Number(major), Number(minor)] as [number, number], NEWEST_API_VERSION];
  // Compares the parts as whole numbers, the major one first, so that 2.9 comes before 2.31.
  if (version[0] > newest[0] || (version[0] === newest[0] && version[1] > newest[1])) {
    fail('ApiLevelTooHigh', `The robot knows API levels up to ${newest.join('.')}, not ${level}`);
  }
  return version;
}

/** Points to the innermost line that belongs to the protocol. */
function describeError(
  kind: string,
  message: string,
  traceback: string,
  fileNames: readonly string[],
  time: string,
): AnalysisError {
  const places = [...traceback.matchAll(/File "(.+)", line (\d+)/g)];
  const [, name, line] = places.filter(([, name]) => fileNames.includes(name!)).at(-1) ?? [];
  const detail = line == null ? message : `Line ${line} of ${name}: ${message}`;
  return { ...toAnalysisError(kind, detail, time), errorInfo: { traceback } };
}

/**
 * A CSV parameter gives its file's contents, or null while no file is chosen for it.
 */
function getValue(parameter: RunTimeParameter, { parameterFiles = {} }: AnalysisOptions) {
  if (parameter.type !== 'csv_file') return parameter.value;
  const file = parameterFiles[parameter.variableName];
  // Spreadsheet programs put a byte order mark before the first heading.
  return file ? { contents: file.text.replace(/^\uFEFF/, '') } : null;
}
