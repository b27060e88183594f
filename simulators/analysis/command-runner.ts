/*
 * Carries out commands one by one against a shared robot state and records each outcome. A request
 * gets its id, passes the checks for its type, its parameters and the equipment it names, and then
 * goes to the handler for its type. A refused command is recorded as failed and its error thrown
 * on, so the caller has to stop there. Between the start and the end of a step, commands are
 * tagged with that step's id.
 */
import type {
  AnalysisError,
  CommandAnnotation,
  CommandType,
  RunTimeCommand,
} from '#definitions/protocol/types.ts';
import { SECONDS_BY_COMMAND, waitsForPerson } from '#simulators/robot/commands/durations.ts';
import { CommandFailure, fail } from './command-failure.ts';
import { createLoadCommands } from './load-commands.ts';
import { createModuleCommands } from './module-commands.ts';
import { createPipetteCommands } from './pipette-commands.ts';
import { type CommandHandlers, getLabware, getModule, getPipette, type RobotState } from './robot-state.ts';
import { createStackerCommands } from './stacker-commands.ts';

/**
 * The type is a plain string, so that an unknown command can be refused with a proper error.
 * Without a key the command's own id serves as key, and given annotation ids take precedence over
 * the open step.
 */
export interface CommandRequest {
  commandType: string;
  params: Record<string, unknown>;
  key?: string;
  commandAnnotationIds?: string[];
}

/**
 * Both lists are the live arrays that the runner appends to, so a reference taken before the run
 * shows everything afterwards.
 */
export interface CommandRunner {
  commands: RunTimeCommand[];
  annotations: CommandAnnotation[];
  /** Throws a `CommandFailure` when the robot can't do it; the failed command then ends the list. */
  run(request: CommandRequest): object;
  /** Commands until `endStep` are shown as one step. */
  beginStep(name: string, description: string): void;
  endStep(): void;
}

const IN_WELL = ['pipetteId', 'labwareId', 'wellName'];
const IN_PLACE = ['pipetteId', 'volume'];
/** What commands can't do without. */
const NEEDED: { [Type in CommandType]?: readonly string[] } = {
  loadLabware: ['location'],
  loadLiquid: ['labwareId', 'liquidId', 'volumeByWell'],
  moveLabware: ['labwareId', 'newLocation', 'strategy'],
  pickUpTip: IN_WELL,
  dropTip: IN_WELL,
  dropTipInPlace: ['pipetteId'],
  aspirate: [...IN_WELL, 'volume'],
  dispense: [...IN_WELL, 'volume'],
  blowout: IN_WELL,
  touchTip: IN_WELL,
  moveToWell: IN_WELL,
  aspirateInPlace: IN_PLACE,
  dispenseInPlace: IN_PLACE,
  airGapInPlace: IN_PLACE,
  moveToAddressableArea: ['pipetteId', 'addressableAreaName'],
  moveToAddressableAreaForDropTip: ['pipetteId', 'addressableAreaName'],
};

/**
 * These may be below zero. They are part of the larger set too, so text in their place is still
 * refused.
 */
const SIGNED_NUMBERS: ReadonlySet<string> = new Set(['celsius', 'gaugePressure', 'height']);
const NUMBERS: ReadonlySet<string> = new Set([
  ...SIGNED_NUMBERS,
  'blockMaxVolumeUl',
  'duration',
  'flowRate',
  'holdTimeSeconds',
  'percentPower',
  'pushOut',
  'rpm',
  'seconds',
  'speed',
  'volume',
]);

/** Carries out commands at once and keeps a record of them. Every command gets the same time. */
export function createCommandRunner(state: RobotState, time: string): CommandRunner {
  const handlers: CommandHandlers = {
    ...createLoadCommands(state),
    ...createModuleCommands(state),
    ...createPipetteCommands(state),
    ...createStackerCommands(state),
  };
  const commands: RunTimeCommand[] = [];
  const annotations: CommandAnnotation[] = [];
  // Only one step is open at a time: beginning another replaces it, and null means that commands
  // get no step.
  let stepId: string | null = null;

  return {
    commands,
    annotations,
    run({ commandType, params: given, key, commandAnnotationIds }) {
      const id = state.newId('command');
      // Handlers complete the parameters, such as the slot's own name.
      const params = { ...given };
      const annotationIds = commandAnnotationIds ?? (stepId && [stepId]);
      // Called after the handler or the failure, so the record shows the parameters as the handler
      // left them, while the request's own object keeps its top-level values.
      const finish = (outcome: object) =>
        commands.push({
          id,
          key: key ?? id,
          commandType,
          params,
          ...outcome,
          createdAt: time,
          startedAt: time,
          completedAt: time,
          ...(annotationIds && { commandAnnotationIds: annotationIds }),
        } as RunTimeCommand);

      try {
        if (!(commandType in SECONDS_BY_COMMAND))
          fail('CommandUnknown', `There is no command ${commandType}`);
        // Comes before the number check, which skips null, so a missing volume is reported as
        // missing.
        checkNeeded(commandType, params);
        checkNumbers(params);
        checkLoaded(commandType, params, state);
        // A known command without a handler succeeds with an empty result.
        const result = handlers[commandType as CommandType]?.(params as never) ?? {};
        if (waitsForPerson(commandType, params)) state.emptyTipPlaces.clear();
        finish({ status: 'succeeded', result });
        return result;
      } catch (error) {
        // Other errors are thrown on without a record, as they are no refusal by the robot.
        if (error instanceof CommandFailure) {
          finish({ status: 'failed', error: toAnalysisError(error.errorType, error.message, time) });
        }
        throw error;
      }
    },
    beginStep(name, description) {
      stepId = state.newId('step');
      annotations.push({ id: stepId, annotationType: 'step', name, description });
    },
    endStep() {
      stepId = null;
    },
  };
}

/**
 * The id can be fixed because an analysis lists one error at most.
 */
export function toAnalysisError(errorType: string, detail: string, createdAt: string): AnalysisError {
  return { id: 'error-1', errorType, errorCode: '4000', detail, createdAt, errorInfo: {}, wrappedErrors: [] };
}

/**
 * Null counts as missing, but 0 does not. The first gap in the listed order is named: aspirate
 * with just a pipette and a volume gives "aspirate needs labwareId".
 */
function checkNeeded(commandType: string, params: Record<string, unknown>): void {
  const missing = NEEDED[commandType as CommandType]?.find(name => params[name] == null);
  if (missing !== undefined) fail('ParameterMissing', `${commandType} needs ${missing}`);
}

/** Such as a volume that the protocol has read from a file and left as text. */
function checkNumbers(params: Record<string, unknown>): void {
  for (const [name, value] of Object.entries(params)) {
    if (!NUMBERS.has(name) || value == null) continue;
    if (typeof value !== 'number') {
      fail('ParameterInvalid', `${name} has to be a number, not ${JSON.stringify(value)}`);
    }
    // A volume of -5 is refused, while -5 celsius and a volume of 0 pass.
    if (value < 0 && !SIGNED_NUMBERS.has(name)) fail('ParameterInvalid', `${name} can't be ${value}`);
  }
}

/** Load commands may bring the id that they want to have. */
function checkLoaded(commandType: string, params: Record<string, unknown>, state: RobotState): void {
  // A load command's id may be new, so looking it up would refuse it. loadLiquid is different: its
  // labware must already be there.
  if (commandType.startsWith('load') && commandType !== 'loadLiquid') return;
  const { pipetteId, labwareId, moduleId } = params;
  // The lookups are made for their check alone; what they return is dropped.
  if (typeof pipetteId === 'string') getPipette(state, pipetteId);
  if (typeof labwareId === 'string') getLabware(state, labwareId);
  if (typeof moduleId === 'string') getModule(state, moduleId);
}
