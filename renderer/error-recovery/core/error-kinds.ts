/*
 * Sorts a failed command into an error kind, from which the title and the ways out offered to the
 * user follow. `getErrorKind` reads the robot's record of the command: an overpressure is split by
 * command type, other defined errors go through a table, and what has no match becomes
 * `GENERAL_ERROR`. The kind is then the key for the options, the title and a few special option
 * texts. `ErrorKind` is derived from the table of kinds, so the lookups by kind can't miss.
 */
import type { RecoverableErrorType } from '#contract/robot-api/runs.ts';
import { createLogger } from '#core/helpers/logger.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import type { TextKey } from '#renderer/localization/keys.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { FailedCommand } from './failed-command.ts';
import { RECOVERY_MAP, type RecoveryOption, type RecoveryRoute } from './route-map.ts';

const log = createLogger('error recovery');

interface Kind {
  /**
   * A translation key rather than a text; it is translated when the title is shown.
   */
  title: TextKey<'error_recovery'>;
  /** In the order in which they are offered. */
  options: readonly RecoveryOption[];
}

/**
 * The rest parameter keeps the order of the arguments, which is the order on the screen.
 */
const kind = (title: Kind['title'], ...options: RecoveryOption[]): Kind => ({ title, options });

/** What can go wrong in a step, and the ways out of it. */
export const ERROR_KINDS = {
  GENERAL_ERROR: kind('error', 'retry-step', 'cancel-run'),
  NO_LIQUID_DETECTED: kind(
    'no_liquid_detected',
    'manual-fill-well-and-retry-same-tips',
    'manual-fill-well-and-retry-new-tips',
    'ignore-and-skip-step',
    'cancel-run',
  ),
  OVERPRESSURE_PREPARE_TO_ASPIRATE: kind(
    'pipette_overpressure',
    'retry-new-tips',
    'retry-same-tips',
    'cancel-run',
  ),
  OVERPRESSURE_WHILE_ASPIRATING: kind('pipette_overpressure', 'retry-new-tips', 'cancel-run'),
  OVERPRESSURE_WHILE_DISPENSING: kind(
    'pipette_overpressure',
    'skip-to-next-step-same-tips',
    'skip-to-next-step-new-tips',
    'cancel-run',
  ),
  TIP_NOT_DETECTED: kind('tip_not_detected', 'retry-step', 'ignore-and-skip-step', 'cancel-run'),
  TIP_DROP_FAILED: kind('tip_drop_failed', 'retry-step', 'ignore-and-skip-step', 'cancel-run'),
  GRIPPER_ERROR: kind(
    'gripper_error',
    'manual-move-labware-and-skip',
    'manual-replace-and-retry',
    'cancel-run',
  ),
  STALL_OR_COLLISION: kind('stall_or_collision_error', 'home-and-retry', 'cancel-run'),
  STACKER_STALLED: kind(
    'stacker_stall_or_collision_error',
    'stacker-stalled-retry',
    'stacker-stalled-skip',
    'cancel-run',
  ),
  STACKER_HOPPER_EMPTY: kind(
    'stacker_empty',
    'stacker-hopper-empty-retry',
    'stacker-hopper-empty-skip',
    'cancel-run',
  ),
  STACKER_SHUTTLE_MISSING: kind('shuttle_missing', 'load-shuttle-and-retry', 'cancel-run'),
  STACKER_SHUTTLE_EMPTY: kind(
    'labware_not_retrieved',
    'stacker-shuttle-empty-retry',
    'stacker-shuttle-empty-skip',
    'cancel-run',
  ),
  STACKER_SHUTTLE_STORE_EMPTY: kind(
    'stacker_shuttle_store_empty',
    'stacker-shuttle-empty-store-retry',
    'stacker-shuttle-empty-store-skip',
    'cancel-run',
  ),
  STACKER_SHUTTLE_OCCUPIED: kind(
    'stacker_shuttle_full',
    'shuttle-full-retry',
    'shuttle-full-skip',
    'cancel-run',
  ),
  /** The robot can't tell which of the two it is, so the user is asked. */
  STACKER_HOPPER_OR_SHUTTLE_EMPTY: kind('stacker_error', 'stacker-hopper-or-shuttle-empty'),
  VACUUM_CARBOY_FULL: kind(
    'waste_carboy_full',
    'vacuum-carboy-full-retry',
    'vacuum-carboy-full-skip',
    'cancel-run',
  ),
  VACUUM_PRESSURE_NOT_REACHED: kind('vacuum_failure', 'vacuum-pressure-not-reached-retry', 'cancel-run'),
  VACUUM_MODULE_UNDER_VACUUM: kind(
    'vacuum_module_under_vacuum',
    'vacuum-module-under-vacuum-retry',
    'cancel-run',
  ),
} as const satisfies Record<string, Kind>;

/**
 * Follows the table's keys, so that a new entry there extends this type by itself. The maps and
 * lists below don't pick up the new kind on their own.
 */
export type ErrorKind = keyof typeof ERROR_KINDS;

/**
 * Takes the place of the options under `STACKER_STALLED` when the step that stalled was a store,
 * since skipping it needs other manual work than skipping a retrieval.
 */
const STALLED_STORE_OPTIONS: readonly RecoveryOption[] = [
  'stacker-stalled-store-retry',
  'stacker-stalled-store-skip',
  'cancel-run',
];

/** After these the gripper may stand in the way, so that homing the pipettes isn't enough. */
export const STACKER_ERROR_KINDS: readonly ErrorKind[] = [
  'STACKER_STALLED',
  'STACKER_SHUTTLE_MISSING',
  'STACKER_HOPPER_EMPTY',
  'STACKER_SHUTTLE_EMPTY',
  'STACKER_SHUTTLE_OCCUPIED',
  'STACKER_HOPPER_OR_SHUTTLE_EMPTY',
];

/**
 * Goes by the name alone: a new kind counts as a stacker error as soon as its key starts with this
 * prefix.
 */
export function isStackerError(kind: ErrorKind): boolean {
  return kind.startsWith('STACKER_');
}

/** An overpressure depends on the step. */
const KIND_BY_ERROR_TYPE: Readonly<Record<Exclude<RecoverableErrorType, 'overpressure'>, ErrorKind>> = {
  liquidNotFound: 'NO_LIQUID_DETECTED',
  tipPhysicallyMissing: 'TIP_NOT_DETECTED',
  tipPhysicallyAttached: 'TIP_DROP_FAILED',
  gripperMovement: 'GRIPPER_ERROR',
  stallOrCollision: 'STALL_OR_COLLISION',
  zevoStackerStallOrCollision: 'STACKER_STALLED',
  zevoStackerHopperLabwareFailed: 'STACKER_HOPPER_EMPTY',
  zevoStackerShuttleMissing: 'STACKER_SHUTTLE_MISSING',
  zevoStackerLabwareRetrieveFailed: 'STACKER_HOPPER_OR_SHUTTLE_EMPTY',
  zevoStackerLabwareStoreFailed: 'STACKER_SHUTTLE_STORE_EMPTY',
  zevoStackerShuttleOccupied: 'STACKER_SHUTTLE_OCCUPIED',
  vacuumCarboyFull: 'VACUUM_CARBOY_FULL',
  vacuumPressureNotReached: 'VACUUM_PRESSURE_NOT_REACHED',
  vacuumModuleUnderVacuum: 'VACUUM_MODULE_UNDER_VACUUM',
};

/**
 * Blowouts count as dispensing. The keys are plain strings, so the compiler doesn't notice a
 * command type that is absent here; `getErrorKind` logs it at run time.
 */
const OVERPRESSURE_KIND_BY_COMMAND: Readonly<Record<string, ErrorKind>> = {
  prepareToAspirate: 'OVERPRESSURE_PREPARE_TO_ASPIRATE',
  aspirate: 'OVERPRESSURE_WHILE_ASPIRATING',
  aspirateInPlace: 'OVERPRESSURE_WHILE_ASPIRATING',
  aspirateWhileTracking: 'OVERPRESSURE_WHILE_ASPIRATING',
  dispense: 'OVERPRESSURE_WHILE_DISPENSING',
  dispenseInPlace: 'OVERPRESSURE_WHILE_DISPENSING',
  dispenseWhileTracking: 'OVERPRESSURE_WHILE_DISPENSING',
  blowout: 'OVERPRESSURE_WHILE_DISPENSING',
  blowOutInPlace: 'OVERPRESSURE_WHILE_DISPENSING',
};

/**
 * Never fails: whatever can't be sorted gets the general kind, which still offers a retry and a
 * cancellation. For example, an `overpressure` in `aspirateInPlace` gives
 * `OVERPRESSURE_WHILE_ASPIRATING`, while the same error in a command outside the map gives
 * `GENERAL_ERROR` and a log entry.
 */
export function getErrorKind(failedCommand: FailedCommand | null): ErrorKind {
  if (failedCommand === null) return 'GENERAL_ERROR';
  // The robot's record is used because it carries the error of this run; the matching step of the
  // analysis may be null.
  const { commandType, error } = failedCommand.byRunRecord;
  // Covers a command without any error as well as an error that the robot doesn't mark as defined.
  // Its type isn't looked up in either case.
  if (!error?.isDefined) {
    log.warn(`The run awaits recovery, but the error of its command ${commandType} isn't defined.`);
    return 'GENERAL_ERROR';
  }
  const { errorType } = error;
  if (errorType === 'overpressure') {
    const found = OVERPRESSURE_KIND_BY_COMMAND[commandType];
    if (found === undefined) log.error(`Unhandled overpressure command ${commandType}`);
    return found ?? 'GENERAL_ERROR';
  }
  // A newer robot may know more of them.
  const found = (KIND_BY_ERROR_TYPE as Partial<Record<string, ErrorKind>>)[errorType];
  // The error is logged so that the gap gets noticed, but the user isn't left without a way out.
  if (found === undefined) log.error(`Unhandled error type ${errorType}`);
  return found ?? 'GENERAL_ERROR';
}

/**
 * The command type matters for a stalled stacker only. With `zevoStacker/store` the store options
 * are returned; with another type, or none given, those from the table. Callers that know the
 * command should pass it, or a stalled store gets the wrong options.
 */
export function getRecoveryOptions(
  errorKind: ErrorKind,
  failedCommandType?: RunTimeCommand['commandType'],
): readonly RecoveryOption[] {
  return errorKind === 'STACKER_STALLED' && failedCommandType === 'zevoStacker/store'
    ? STALLED_STORE_OPTIONS
    : ERROR_KINDS[errorKind].options;
}

export function useErrorKindTitle(errorKind: ErrorKind): string {
  const { t } = useTranslation('error_recovery');
  return t(ERROR_KINDS[errorKind].title);
}

/**
 * A null route is allowed and yields the text for an unknown action.
 */
export type GetRecoveryOptionCopy = (route: RecoveryRoute | null, errorKind: ErrorKind) => string;

/** Makes the texts of the options. */
export function useRecoveryOptionCopy(): GetRecoveryOptionCopy {
  const { t } = useTranslation('error_recovery');
  // A plain function rather than a hook, so callers may use it in a loop over the options.
  return (route, errorKind) => {
    // These two come before the general lookup, because `retry-step` is shared by several kinds
    // and its own label can't say what is retried.
    if (route === 'retry-step' && errorKind === 'TIP_DROP_FAILED') return t('retry_dropping_tip');
    if (route === 'retry-step' && errorKind === 'TIP_NOT_DETECTED') return t('retry_picking_up_tip');
    // Three cases end in `unknown_action`: no route, a route that has no `option`, and an option
    // whose label is null.
    const entry = route && RECOVERY_MAP[route];
    return entry && 'option' in entry && entry.option.label !== null
      ? t(entry.option.label)
      : t('unknown_action');
  };
}
