import type { NozzleLayout, RunCurrentState } from '#contract/robot-api/runs.ts';
import { getFilledQuantity } from '#core/helpers/manual-steps.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { parseWellName, toWellName } from '#definitions/labware/well-names.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import type { ErrorKind } from './error-kinds.ts';
import { RECOVERY_MAP, type RecoveryRoute } from './route-map.ts';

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
  return getFailedCommandLabwareId(KINDS_ABOUT_TIPS.includes(errorKind) ? lastPickUpTip : failed);
}

/** A stacker's commands don't name the labware, but its errors do. */
export function getFailedCommandLabwareId(command: RunTimeCommand | null): string | null {
  if (command === null) return null;
  const { commandType, error, params } = command;
  const isStackerError = error?.isDefined === true && error.errorType.startsWith('zevoStacker');
  if (!isStackerError && commandType === 'zevoStacker/retrieve') return null;
  const labwareId = (isStackerError ? error.errorInfo : (params as Record<string, unknown>))?.labwareId;
  return typeof labwareId === 'string' ? labwareId : null;
}

/** Where the pipette got the tips that it had when the command failed, or was about to get them. */
export function getLastPickUpTipCommand(
  failed: RunTimeCommand,
  pipetteId: string | null,
  runCommands: readonly RunTimeCommand[],
): RunTimeCommand | null {
  if (pipetteId === null) return null;
  if (isPickUpBy(pipetteId, failed)) return failed;
  const index = runCommands.findLastIndex(({ id }) => id === failed.id);
  const earlier = runCommands.slice(0, index);
  return earlier.findLast(command => isPickUpBy(pipetteId, command)) ?? null;
}

export function isPickUpBy(pipetteId: string | null, { commandType, params }: RunTimeCommand): boolean {
  return commandType === 'pickUpTip' && (params as { pipetteId?: string }).pipetteId === pipetteId;
}

type Nozzles = Pick<NozzleLayout, 'startingNozzle' | 'activeNozzles'>;

const ALL_NOZZLES: Readonly<Record<number, Nozzles>> = {
  1: { startingNozzle: 'A1', activeNozzles: ['A1'] },
  8: { startingNozzle: 'A1', activeNozzles: ['A1', 'H1'] },
  96: { startingNozzle: 'A1', activeNozzles: ['A1', 'H12'] },
};
const NOZZLE_ROWS = 8;
const NOZZLE_COLUMNS = 12;

/**
 * All wells in which the pipette works when its starting nozzle stands in the given one: "A3 - H3" for a whole column.
 * Without a layout all nozzles count.
 */
export function getWellDisplayName(
  wellName: unknown,
  channels: number | undefined,
  layout: Nozzles | null = null,
  definition?: Pick<LabwareDefinition, 'ordering'>,
): string {
  if (typeof wellName !== 'string' || channels === undefined) return '';
  const { startingNozzle, activeNozzles } = layout ?? ALL_NOZZLES[channels] ?? ALL_NOZZLES[1]!;
  const well = parseWellName(wellName);
  const start = parseWellName(startingNozzle);
  const nozzles = activeNozzles.flatMap(name => parseWellName(name) ?? []);
  if (well === null || start === null || nozzles.length === 0) return wellName;

  const columnCount = definition?.ordering.length ?? NOZZLE_COLUMNS;
  const rowCount = definition?.ordering[0]?.length ?? NOZZLE_ROWS;
  // Several nozzles may reach into one large well, or leave out every other small one.
  const rows = nozzles.map(({ row }) => well.row + Math.trunc(((row - start.row) * rowCount) / NOZZLE_ROWS));
  const columns = nozzles.map(
    ({ column }) => well.column + Math.trunc(((column - start.column) * columnCount) / NOZZLE_COLUMNS),
  );
  const first = toWellName(Math.max(0, Math.min(...rows)), Math.max(0, Math.min(...columns)));
  const last = toWellName(
    Math.min(rowCount - 1, Math.max(...rows)),
    Math.min(columnCount - 1, Math.max(...columns)),
  );
  return first === last ? first : `${first} - ${last}`;
}

/** How much labware the stacker holds; after a filling that has failed, how much it shall. */
export function getStackerLabwareQuantity(
  command: RunTimeCommand,
  currentState: RunCurrentState | undefined,
): number | null {
  const { moduleId } = command.params as { moduleId?: string };
  const stacker = currentState?.zevoStackerStates?.[moduleId ?? ''];
  if (stacker === undefined) return null;
  const isFilling = command.commandType === 'zevoStacker/fill';
  return (isFilling ? getFilledQuantity(command.params, stacker) : stacker.count) ?? null;
}

/**
 * How much labware must be in the hopper before the run goes on. A retry moves one by itself, and begins with what the
 * robot counts now. Where the user has moved one by hand, the robot counts that as well.
 */
export function getHopperQuantity(
  quantity: number | null,
  route: RecoveryRoute,
  { commandType }: Pick<RunTimeCommand, 'commandType'>,
): number {
  const { option } = RECOVERY_MAP[route] as { option?: { outcome: string } };
  if (quantity === null) return 0;
  if (option?.outcome !== 'skip') return quantity;
  if (commandType === 'zevoStacker/store') return quantity + 1;
  return commandType === 'zevoStacker/retrieve' ? quantity - 1 : quantity;
}
