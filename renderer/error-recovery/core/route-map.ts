/*
 * Describes the recovery wizard as one constant table of routes and their steps, and derives the
 * route types and lookups from it. A position is a pair of route and step: `getNeighbour` walks
 * along the steps in the order in which the table lists them, and `getDoorRule` reads what an open
 * door means there. Whether an entry has `option` or `motion` decides if the user can choose the
 * route or if it shows the robot at work. Nothing here keeps state, so the caller holds the
 * current position and passes it in.
 */
import type { TextKey } from '#renderer/localization/keys.ts';

/**
 * What an open robot door means for a step. `closed`: the step gives way to the request to close the door. `open`: it
 * stays, but the robot may not move. `moves`: the robot may even begin to move.
 */
type DoorRule = 'closed' | 'open' | 'moves';

/** Ways out of an error, which the user chooses from: their text, and what becomes of the failed step at their end. */
interface Option {
  /**
   * Null where the route has no text of its own, as with `stacker-hopper-or-shuttle-empty`, which
   * only leads on to other options.
   */
  label: TextKey<'error_recovery'> | null;
  /**
   * Belongs to the whole route, whichever of its steps the user is on.
   */
  outcome: 'retry' | 'skip' | 'cancel';
}

/** Shown while the robot is at work. */
interface Motion {
  text: TextKey<'error_recovery'>;
}

/**
 * An entry may have `option`, `motion` or neither, as `error` and `drop-tip` do; no entry of the
 * table has both. The order of the keys in `steps` is the order of the screens, so sorting them
 * would change the way through the wizard.
 */
interface Route {
  /** In their order. */
  steps: Readonly<Record<string, DoorRule>>;
  /**
   * Having this key is what puts the route into `RecoveryOption`.
   */
  option?: Option;
  /**
   * Having this key is what puts the route into `MotionRoute`, and `isMotionRoute` tests for it at
   * run time. Leave it out altogether elsewhere: a key set to undefined would still be found by
   * `in`.
   */
  motion?: Motion;
}

/**
 * `as const` on the table does not reach into the result of a call, so the types know each entry's
 * option only as a plain `Option`. The particular outcome of a route can be read at run time but
 * not from its type.
 */
const option = (outcome: Option['outcome'], label: Option['label']): Option => ({ outcome, label });

/** Every screen of error recovery is a step of one of these routes. */
export const RECOVERY_MAP = {
  // --- Between the options ---
  'option-selection': { steps: { select: 'closed' } },
  error: {
    steps: {
      'recovery-action-failed': 'closed',
      'drop-tip-general-error': 'closed',
      'drop-tip-tip-drop-failed': 'closed',
      'drop-tip-blowout-failed': 'closed',
      'tips-still-attached': 'closed',
    },
  },
  door: { steps: { 'door-open': 'closed' } },
  'door-special': { steps: { 'door-open': 'open' } },
  'drop-tip': {
    steps: {
      'begin-removal': 'closed',
      'before-beginning': 'closed',
      'choose-blowout': 'closed',
      'choose-tip-drop': 'closed',
    },
  },

  // --- The robot at work ---
  'robot-in-motion': { steps: { 'in-motion': 'closed' }, motion: { text: 'stand_back' } },
  'robot-resuming': { steps: { resuming: 'closed' }, motion: { text: 'stand_back_resuming' } },
  'robot-retrying-step': { steps: { retrying: 'closed' }, motion: { text: 'stand_back_retrying' } },
  'robot-cancel-run': { steps: { canceling: 'closed' }, motion: { text: 'canceling_run' } },
  'robot-picking-up-tips': {
    steps: { 'picking-up-tips': 'closed' },
    motion: { text: 'stand_back_picking_up_tips' },
  },
  'robot-skipping-to-next-step': {
    steps: { skipping: 'closed' },
    motion: { text: 'stand_back_skipping_to_next_step' },
  },
  'robot-releasing-labware': {
    steps: { 'releasing-labware': 'moves' },
    motion: { text: 'gripper_releasing_labware' },
  },
  'stacker-releasing-labware-latch': {
    steps: { 'releasing-labware-latch': 'moves' },
    motion: { text: 'latch_releasing_labware' },
  },

  // --- Options for any error ---
  'cancel-run': { steps: { 'confirm-cancel': 'closed' }, option: option('cancel', 'cancel_run') },
  'retry-step': { steps: { 'confirm-retry': 'closed' }, option: option('retry', 'retry_step') },
  'ignore-and-skip-step': {
    steps: { 'select-ignore': 'closed', 'skip-step': 'closed' },
    option: option('skip', 'ignore_error_and_skip'),
  },
  'home-and-retry': {
    steps: {
      'prepare-deck-for-home': 'open',
      'remove-tips-from-pipette': 'open',
      'replace-tips': 'open',
      'select-tips': 'open',
      'home-before-retry': 'open',
      'close-door-and-home': 'open',
      'confirm-retry': 'open',
    },
    option: option('retry', 'home_and_retry'),
  },

  // --- Liquid and tips ---
  'manual-fill-well-and-retry-same-tips': {
    steps: { 'manual-fill': 'open', 'retry-same-tips': 'open', skip: 'open' },
    option: option('retry', 'manually_fill_well_and_retry_same_tips'),
  },
  'manual-fill-well-and-retry-new-tips': {
    steps: {
      'manual-fill': 'open',
      'drop-tips': 'closed',
      'replace-tips': 'open',
      'select-tips': 'open',
      retry: 'open',
    },
    option: option('retry', 'manually_fill_well_and_retry_new_tips'),
  },
  'retry-new-tips': {
    steps: { 'drop-tips': 'closed', 'replace-tips': 'open', 'select-tips': 'open', retry: 'open' },
    option: option('retry', 'retry_with_new_tips'),
  },
  'retry-same-tips': { steps: { retry: 'open' }, option: option('retry', 'retry_with_same_tips') },
  'skip-to-next-step-new-tips': {
    steps: { 'drop-tips': 'closed', 'replace-tips': 'open', 'select-tips': 'open', skip: 'open' },
    option: option('skip', 'skip_to_next_step_new_tips'),
  },
  'skip-to-next-step-same-tips': {
    steps: { skip: 'open' },
    option: option('skip', 'skip_to_next_step_same_tips'),
  },

  // --- The gripper ---
  'manual-move-labware-and-skip': {
    steps: {
      'gripper-holding-labware': 'open',
      'gripper-release-labware': 'moves',
      'close-robot-door': 'open',
      'manual-move': 'moves',
      skip: 'open',
    },
    option: option('skip', 'manually_move_lw_and_skip'),
  },
  'manual-replace-and-retry': {
    steps: {
      'gripper-holding-labware': 'open',
      'gripper-release-labware': 'moves',
      'close-robot-door': 'open',
      'manual-replace': 'moves',
      retry: 'open',
    },
    option: option('retry', 'manually_replace_lw_and_retry'),
  },

  // --- The stacker ---
  'shuttle-full-retry': {
    steps: {
      'empty-stacker': 'open',
      'clear-track-of-obstructions': 'open',
      'check-hopper': 'open',
      'ensure-shuttle-empty': 'open',
      retry: 'closed',
    },
    option: option('retry', 'clear_obstruction_in_stacker_and_retry_step'),
  },
  'shuttle-full-skip': {
    steps: {
      'empty-stacker': 'open',
      'clear-track-of-obstructions': 'open',
      'place-labware-on-shuttle': 'open',
      'check-hopper': 'open',
      skip: 'closed',
    },
    option: option('skip', 'clear_obstruction_in_stacker_and_skip_to_next_step'),
  },
  'stacker-stalled-retry': {
    steps: {
      'empty-stacker': 'open',
      'clear-track-of-obstructions': 'open',
      'check-hopper': 'open',
      'ensure-shuttle-empty': 'open',
      retry: 'closed',
    },
    option: option('retry', 'clear_obstruction_in_stacker_and_retry_step'),
  },
  'stacker-stalled-skip': {
    steps: {
      'empty-stacker': 'open',
      'clear-track-of-obstructions': 'open',
      'place-labware-on-shuttle': 'open',
      'check-hopper': 'open',
      skip: 'closed',
    },
    option: option('skip', 'manually_load_labware_into_labware_shuttle_and_skip_step'),
  },
  'stacker-stalled-store-retry': {
    steps: {
      'empty-stacker': 'open',
      'clear-track-of-obstructions': 'open',
      'place-labware-on-shuttle': 'closed',
      'check-hopper': 'open',
      retry: 'closed',
    },
    option: option('retry', 'clear_obstruction_in_stacker_and_retry_step'),
  },
  'stacker-stalled-store-skip': {
    steps: {
      'empty-stacker': 'open',
      'clear-track-of-obstructions': 'open',
      'ensure-shuttle-empty': 'open',
      'check-hopper': 'open',
      skip: 'closed',
    },
    option: option('skip', 'clear_obstruction_in_stacker_and_skip_to_next_step'),
  },
  /** Asks what is wrong, and leads to the options for that. */
  'stacker-hopper-or-shuttle-empty': {
    steps: { 'select-flow': 'closed' },
    option: option('retry', null),
  },
  'stacker-hopper-empty-retry': {
    steps: { 'fill-hopper': 'open', 'ensure-shuttle-empty': 'open', retry: 'closed' },
    option: option('retry', 'load_labware_into_stacker_and_retry_step'),
  },
  'stacker-hopper-empty-skip': {
    steps: { 'place-labware-on-shuttle': 'open', 'fill-hopper': 'open', skip: 'closed' },
    option: option('skip', 'manually_load_labware_into_labware_shuttle_and_skip_step'),
  },
  'stacker-shuttle-empty-retry': {
    steps: {
      'empty-stacker': 'open',
      'confirm-labware-in-latch': 'open',
      'release-labware-from-latch': 'moves',
      're-engage-latch': 'moves',
      'fill-hopper': 'open',
      'ensure-shuttle-empty': 'open',
      retry: 'closed',
    },
    option: option('retry', 'replace_labware_in_stacker_and_retry'),
  },
  'stacker-shuttle-empty-skip': {
    steps: {
      'empty-stacker': 'open',
      'confirm-labware-in-latch': 'open',
      'release-labware-from-latch': 'moves',
      're-engage-latch': 'moves',
      'place-labware-on-shuttle': 'open',
      'fill-hopper': 'open',
      skip: 'closed',
    },
    option: option('skip', 'manually_load_labware_into_shuttle_and_skip'),
  },
  'stacker-shuttle-empty-store-retry': {
    steps: {
      'clear-track-of-obstructions': 'open',
      'place-labware-on-shuttle': 'open',
      'check-hopper': 'open',
      retry: 'closed',
    },
    option: option('retry', 'load_labware_onto_shuttle_and_retry'),
  },
  'stacker-shuttle-empty-store-skip': {
    steps: {
      'clear-track-of-obstructions': 'open',
      'check-hopper': 'open',
      'ensure-shuttle-empty': 'open',
      skip: 'closed',
    },
    option: option('skip', 'manually_load_labware_into_stacker_and_skip'),
  },
  'load-shuttle-and-retry': {
    steps: {
      'prepare-track-for-homing': 'closed',
      'manual-load-shuttle': 'open',
      'check-hopper': 'open',
      'ensure-shuttle-empty': 'open',
      retry: 'closed',
    },
    option: option('retry', 'load_labware_shuttle_and_retry_step'),
  },

  // --- The vacuum module ---
  'vacuum-carboy-full-retry': {
    steps: { 'disconnect-and-empty-carboy': 'closed', 'reconnect-waste-tube': 'closed', retry: 'closed' },
    option: option('retry', 'empty_waste_and_retry'),
  },
  'vacuum-carboy-full-skip': {
    steps: { 'disconnect-and-empty-carboy': 'closed', 'reconnect-waste-tube': 'closed', skip: 'closed' },
    option: option('skip', 'empty_waste_and_skip'),
  },
  'vacuum-pressure-not-reached-retry': {
    steps: { 'check-collar': 'open', 'check-tube-connections': 'open', retry: 'closed' },
    option: option('retry', 'inspect_module_and_retry'),
  },
  'vacuum-module-under-vacuum-retry': {
    steps: { 'vent-and-wait': 'closed', retry: 'closed' },
    option: option('retry', 'vent_and_wait'),
  },
} as const satisfies Record<string, Route>;

/**
 * The table is checked with `satisfies` instead of being annotated, so its literal keys survive
 * here. Annotated as a record of routes, `RecoveryRoute` would be any string, and a misspelled
 * route or step would no longer be an error.
 */
type Routes = typeof RECOVERY_MAP;

/**
 * Follows the table by itself: a new entry there is at once a valid route here.
 */
export type RecoveryRoute = keyof Routes;
/**
 * The condition looks pointless but makes the type go through a union route by route. Without it,
 * `keyof` on a union would leave only step names common to all routes, and there are none.
 * `RecoveryStep<'door'>` is 'door-open', and without an argument it is any step of any route.
 */
export type RecoveryStep<R extends RecoveryRoute = RecoveryRoute> = R extends RecoveryRoute
  ? keyof Routes[R]['steps'] & string
  : never;

/** The routes that the user chooses from. */
export type RecoveryOption = {
  /**
   * Each route becomes its own name or `never`, and reading the result by all routes joins them
   * into a union, from which `never` vanishes. So 'cancel-run' stays, while 'door' and
   * 'robot-in-motion' drop out.
   */
  [R in RecoveryRoute]: Routes[R] extends { option: Option } ? R : never;
}[RecoveryRoute];

/** The routes that show the robot at work. */
export type MotionRoute = {
  /**
   * Works like `RecoveryOption`, with `motion` as the mark. Each of these routes has exactly one
   * step, so naming the route is enough to know the screen.
   */
  [R in RecoveryRoute]: Routes[R] extends { motion: Motion } ? R : never;
}[RecoveryRoute];

/** Where the user is. Steps of different routes share names, so it takes both. */
export type RecoveryMap = { [R in RecoveryRoute]: { route: R; step: RecoveryStep<R> } }[RecoveryRoute];

/**
 * Also where `getNeighbour` ends up past either end of a route. It is one shared object, so it
 * must not be changed in place.
 */
export const OPTION_SELECTION: RecoveryMap = { route: 'option-selection', step: 'select' };
/**
 * Not to be swapped with `door-special`: that route has a step of the same name, but under the
 * rule `open` instead of `closed`.
 */
export const DOOR_OPEN: RecoveryMap = { route: 'door', step: 'door-open' };

/**
 * Relies on objects keeping their string keys in the order of writing. That does not hold for keys
 * that look like whole numbers, which come first, so a step must not be named "1".
 */
export function getSteps<R extends RecoveryRoute>(route: R): RecoveryStep<R>[] {
  // `Object.keys` promises only strings; the cast holds because the keys come straight from the
  // entry of this route.
  return Object.keys(RECOVERY_MAP[route].steps) as RecoveryStep<R>[];
}

/**
 * Narrows the type too, so that after the check a caller can use the route where a `MotionRoute`
 * is asked for.
 */
export function isMotionRoute(route: RecoveryRoute): route is MotionRoute {
  return 'motion' in RECOVERY_MAP[route];
}

/** Leaving a route past either of its ends leads back to the options. */
export function getNeighbour({ route, step }: RecoveryMap, distance: 1 | -1): RecoveryMap {
  // Widened to strings, because once route and step are taken apart the compiler no longer knows
  // that they belong together.
  const steps: string[] = getSteps(route);
  // Both ends give undefined: in `stacker-hopper-empty-retry`, going on from `retry` reads index 3
  // of three steps, and going back from `fill-hopper` reads index -1. A step foreign to the route
  // has index -1 itself, so going on from it would lead to the first step; the type `RecoveryMap`
  // rules that out.
  const neighbour = steps[steps.indexOf(step) + distance];
  // The cast holds since the neighbour was read from the steps of this same route.
  return neighbour === undefined ? OPTION_SELECTION : ({ route, step: neighbour } as RecoveryMap);
}

/**
 * Needs the route as well as the step, since a shared name can have different rules: `retry` is
 * `open` in `retry-new-tips` but `closed` in `stacker-hopper-empty-retry`. The rule can also
 * change within a route, as from `drop-tips` to `replace-tips`.
 */
export function getDoorRule({ route, step }: RecoveryMap): DoorRule {
  const steps: Readonly<Record<string, DoorRule>> = RECOVERY_MAP[route].steps;
  // A step that is not in the route gets the strictest rule, so in doubt the user is asked to
  // close the door.
  return steps[step] ?? 'closed';
}
