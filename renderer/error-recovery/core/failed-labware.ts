import type { RunCurrentState } from '#contract/robot-api/runs.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import type { ErrorKind } from './error-kinds.ts';

/** After these, the user has to deal with the rack that the tips come from. */
const KINDS_ABOUT_TIPS: readonly ErrorKind[] = [
  'OVERPRESSURE_PREPARE_TO_ASPIRATE',
  'OVERPRESSURE_WHILE_ASPIRATING',
  'OVERPRESSURE_WHILE_DISPENSING',
  'STALL_OR_COLLISION',
];
const KINDS_WITHOUT_LABWARE: readonly ErrorKind[] = [
  'GENERAL_ERROR',
  'TIP_NOT_DETECTED',
  'TIP_DROP_FAILED',
  'VACUUM_CARBOY_FULL',
  'VACUUM_PRESSURE_NOT_REACHED',
];

/** With which labware the user has to do something. */
export function getFailedLabwareId(
  errorKind: ErrorKind,
  failed: RunTimeCommand,
  lastPickUpTip: RunTimeCommand | null,
): string | null {
  if (KINDS_WITHOUT_LABWARE.includes(errorKind)) return null;
  return getLabwareId(KINDS_ABOUT_TIPS.includes(errorKind) ? lastPickUpTip : failed);
}

/** A stacker's commands don't name the labware, but its errors do. */
export function getLabwareId(command: RunTimeCommand | null): string | null {
  if (command === null) return null;
  const { commandType, error, params } = command;
  const isStackerError = error?.isDefined === true && error.errorType.startsWith('zevoStacker');
  if (!isStackerError && commandType === 'zevoStacker/retrieve') return null;
  const labwareId = (isStackerError ? error.errorInfo : (params as Record<string, unknown>))?.labwareId;
  return typeof labwareId === 'string' ? labwareId : null;
}

/** Where the pipette got the tips that it had when the command failed. */
export function getLastPickUpTipCommand(
  failed: RunTimeCommand,
  pipetteId: string | null,
  runCommands: readonly RunTimeCommand[],
): RunTimeCommand | null {
  if (pipetteId === null) return null;
  const index = runCommands.findLastIndex(({ id }) => id === failed.id);
  const earlier = runCommands.slice(0, index);
  return (
    earlier.findLast(
      ({ commandType, params }) =>
        commandType === 'pickUpTip' && (params as { pipetteId?: string }).pipetteId === pipetteId,
    ) ?? null
  );
}

/** With 8 channels the whole column: "A3 - H3". */
export function getWellDisplayName(wellName: unknown, channels: number | undefined): string {
  if (typeof wellName !== 'string' || channels === undefined) return '';
  const column = wellName.slice(1);
  return channels === 8 ? `A${column} - H${column}` : wellName;
}

export function getStackerLabwareQuantity(
  { params }: RunTimeCommand,
  currentState: RunCurrentState | undefined,
): number | null {
  const { moduleId } = params as { moduleId?: string };
  return currentState?.zevoStackerStates?.[moduleId ?? '']?.count ?? null;
}
