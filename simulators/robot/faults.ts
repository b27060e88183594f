import type { RecoverableErrorType } from '#contract/robot-api/runs.ts';
import { VACUUM_MODULE_V1 } from '#definitions/constants.ts';
import type { GeneralCommandParams } from '#definitions/protocol/types.ts';
import { CommandError } from './commands/command-error.ts';
import type { Session } from './commands/session.ts';
import { findStackerLabware } from './commands/stacker-actions.ts';

/** What is to go wrong with a command. */
export interface Fault {
  /** Only with this command; without it the next one fails, whatever it is. */
  commandType?: string;
  /** One of `RECOVERABLE_ERRORS`, or any other name for an error that ends the run. */
  errorType: string;
  errorCode?: string;
  detail?: string;
}

interface RecoverableError {
  errorCode: string;
  detail: string;
  /** What the error says beyond its text. */
  getInfo?: (params: GeneralCommandParams, session: Session) => Record<string, unknown>;
}

const retryAtSamePlace = { retryLocation: [200, 150, 60] };
const tellOfStackerLabware: RecoverableError['getInfo'] = ({ moduleId }, session) => ({
  labwareId: findStackerLabware(session, moduleId)?.id,
});

/** The errors from which a run can be recovered, by type. */
export const RECOVERABLE_ERRORS: Record<RecoverableErrorType, RecoverableError> = {
  overpressure: {
    errorCode: '3006',
    detail: 'The pipette measured more pressure than it should.',
    getInfo: () => retryAtSamePlace,
  },
  liquidNotFound: { errorCode: '2017', detail: 'No liquid was found in the well.' },
  tipPhysicallyMissing: { errorCode: '3005', detail: 'No tip was detected.' },
  tipPhysicallyAttached: {
    errorCode: '3007',
    detail: 'A tip is still attached.',
    getInfo: () => retryAtSamePlace,
  },
  gripperMovement: { errorCode: '2015', detail: 'The gripper did not move the labware as expected.' },
  stallOrCollision: { errorCode: '2003', detail: 'A motor stalled or something was hit.' },
  zevoStackerStallOrCollision: {
    errorCode: '3017',
    detail: 'The stacker stalled.',
    getInfo: tellOfStackerLabware,
  },
  zevoStackerHopperLabwareFailed: {
    errorCode: '3018',
    detail: 'There is no labware in the stacker.',
    getInfo: tellOfStackerLabware,
  },
  zevoStackerShuttleMissing: {
    errorCode: '3019',
    detail: 'The labware shuttle is missing.',
    getInfo: tellOfStackerLabware,
  },
  zevoStackerLabwareRetrieveFailed: {
    errorCode: '3020',
    detail: 'No labware came onto the shuttle.',
    getInfo: tellOfStackerLabware,
  },
  zevoStackerLabwareStoreFailed: {
    errorCode: '3021',
    detail: 'There is no labware on the shuttle.',
    getInfo: tellOfStackerLabware,
  },
  zevoStackerShuttleOccupied: {
    errorCode: '3022',
    detail: 'There is labware on the shuttle.',
    getInfo: tellOfStackerLabware,
  },
  vacuumCarboyFull: { errorCode: '3023', detail: 'The waste carboy is full.' },
  vacuumPressureNotReached: { errorCode: '3024', detail: 'The vacuum module did not reach its pressure.' },
  vacuumModuleUnderVacuum: {
    errorCode: '3025',
    detail: 'The vacuum module is still under vacuum.',
    // A command that moves labware to or from the module doesn't name it.
    getInfo: ({ moduleId }, { modules }) => ({
      moduleId: moduleId ?? modules.find(({ model }) => model === VACUUM_MODULE_V1)?.id,
    }),
  },
};

export interface Faults {
  /** Each fault strikes once. */
  add(fault: Fault): void;
  /** Throws when something is to go wrong with this command. */
  strike(commandType: string, params: GeneralCommandParams, session: Session): void;
}

export function createFaults(): Faults {
  const waiting: Fault[] = [];
  return {
    add: fault => waiting.push(fault),
    strike(commandType, params, session) {
      const index = waiting.findIndex(fault => (fault.commandType ?? commandType) === commandType);
      const [fault] = index < 0 ? [] : waiting.splice(index, 1);
      if (fault == null) return;
      throw createFailure(fault, params, session);
    },
  };
}

/** What a command fails with when this befalls it. */
export function createFailure(
  { errorType = 'unexpectedError', errorCode, detail }: Fault,
  params: GeneralCommandParams,
  session: Session,
): CommandError {
  const known = Object.hasOwn(RECOVERABLE_ERRORS, errorType)
    ? RECOVERABLE_ERRORS[errorType as RecoverableErrorType]
    : null;
  return new CommandError(errorType, detail ?? known?.detail ?? 'Something went wrong, as you asked.', {
    errorCode: errorCode ?? known?.errorCode ?? '4000',
    isDefined: known != null,
    errorInfo: { labwareId: params.labwareId, ...known?.getInfo?.(params, session) },
  });
}
