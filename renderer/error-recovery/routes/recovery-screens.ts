/*
 * Maps a route and step of the recovery to the React component that shows it. Steps that recur in
 * several routes sit in small shared tables, which are spread into a route's entry or used as the
 * whole entry, and one big table joins them all under their route names. The mapped type of that
 * table demands a screen for each step of each route, so a new route or step does not compile
 * until it has one. The lookup at the end only picks a component; the order in which steps follow
 * one another is not decided here.
 */
import type { ComponentType } from 'react';
import type { RecoveryRouteProps } from '../core/recovery-props.ts';
import type { RecoveryMap, RecoveryRoute, RecoveryStep } from '../core/route-map.ts';
import { CancelRunConfirmation } from '../screens/CancelRunConfirmation.tsx';
import { RecoveryDoorOpen, RecoveryDoorOpenSpecial } from '../screens/DoorViews.tsx';
import { FillWell } from '../screens/FillWell.tsx';
import { HoldingLabware } from '../screens/HoldingLabware.tsx';
import { TwoColLwInfoAndDeck } from '../screens/kit/TwoColLwInfoAndDeck.tsx';
import { RecoveryError } from '../screens/RecoveryError.tsx';
import { RecoveryInProgress } from '../screens/RecoveryInProgress.tsx';
import { ReleaseLabware } from '../screens/ReleaseLabware.tsx';
import { RetryStepInfo, RetryWithNewTips, RetryWithSameTips } from '../screens/RetryScreens.tsx';
import { SelectRecoveryOption } from '../screens/SelectRecoveryOption.tsx';
import { SelectTips } from '../screens/SelectTips.tsx';
import { SkipStepInfo } from '../screens/SkipStepInfo.tsx';
import {
  StackerEmptyHopper,
  StackerEnsureShuttleEmpty,
  StackerFillHopper,
  StackerHomeShuttle,
  StackerLoadShuttle,
  StackerReengageLatch,
  StackerShuttleLwInfo,
} from '../screens/StackerViews.tsx';
import {
  VacuumCheckCollar,
  VacuumCheckTubeConnections,
  VacuumDisconnectEmptyCarboy,
  VacuumReconnectWasteTube,
} from '../screens/VacuumViews.tsx';
import {
  HomeGantryBeforeRetry,
  PrepareDeckForHome,
  ReplaceTipsBeforeHoming,
  RetryAfterHoming,
  SelectTipsBeforeHoming,
} from './HomeSteps.tsx';
import { IgnoreErrorStepHome, SkipToNextStep } from './IgnoreErrorSteps.tsx';
import { StackerChooser } from './StackerChooser.tsx';
import { BeginRemoval, DropTips, StartTipRemoval } from './TipRemoval.tsx';
import { VacuumVentAndWait } from './VacuumVentAndWait.tsx';

/**
 * Screens share one set of props, so whoever renders the result of the lookup can pass the same
 * props whichever component comes back. A component that requires a further prop does not fit this
 * type and needs a wrapper first.
 */
type Screen = ComponentType<RecoveryRouteProps>;

/**
 * Shared by the three routes that go on with new tips; each adds its own last step, 'retry' or
 * 'skip'. 'home-and-retry' also has 'replace-tips' and 'select-tips', but with screens of its own,
 * so a change here does not reach it.
 */
const NEW_TIPS = {
  'drop-tips': StartTipRemoval,
  'replace-tips': TwoColLwInfoAndDeck,
  'select-tips': SelectTips,
};

/**
 * Spread into the two routes in which labware is moved or replaced by hand. Two of these screens
 * look up where to go by the selected recovery option: HoldingLabware after the answer "no", and
 * RecoveryDoorOpenSpecial once the door is closed. A further route that spreads this table needs
 * an entry in both of their tables, or the user lands back at the option selection.
 */
const GRIPPER = {
  'gripper-holding-labware': HoldingLabware,
  'gripper-release-labware': ReleaseLabware,
  'close-robot-door': RecoveryDoorOpenSpecial,
};

/** The stacker's routes put the same few steps together in many ways. */
const STACKER = {
  'empty-stacker': StackerEmptyHopper,
  'clear-track-of-obstructions': StackerHomeShuttle,
  'prepare-track-for-homing': StackerHomeShuttle,
  'manual-load-shuttle': StackerLoadShuttle,
  'fill-hopper': StackerFillHopper,
  'check-hopper': StackerFillHopper,
  'ensure-shuttle-empty': StackerEnsureShuttleEmpty,
  'place-labware-on-shuttle': StackerShuttleLwInfo,
  'confirm-labware-in-latch': HoldingLabware,
  'release-labware-from-latch': ReleaseLabware,
  're-engage-latch': StackerReengageLatch,
  retry: RetryStepInfo,
  skip: SkipStepInfo,
};

/**
 * Used whole by the four vacuum routes, so a change here shows in all of them. It may hold a step
 * that one of these routes lacks: TypeScript checks for surplus keys only in object literals
 * written in place, not in a constant passed by name. A step that is missing is still an error.
 */
const VACUUM = {
  'disconnect-and-empty-carboy': VacuumDisconnectEmptyCarboy,
  'reconnect-waste-tube': VacuumReconnectWasteTube,
  'check-collar': VacuumCheckCollar,
  'check-tube-connections': VacuumCheckTubeConnections,
  'vent-and-wait': VacuumVentAndWait,
  retry: RetryStepInfo,
  skip: SkipStepInfo,
};

/** What each step of each route shows. */
const RECOVERY_SCREENS: { [R in RecoveryRoute]: Record<RecoveryStep<R>, Screen> } = {
  'option-selection': { select: SelectRecoveryOption },
  error: {
    'recovery-action-failed': RecoveryError,
    'drop-tip-general-error': RecoveryError,
    'drop-tip-tip-drop-failed': RecoveryError,
    'drop-tip-blowout-failed': RecoveryError,
    'tips-still-attached': RecoveryError,
  },
  door: { 'door-open': RecoveryDoorOpen },
  'door-special': { 'door-open': RecoveryDoorOpenSpecial },
  'drop-tip': {
    'begin-removal': BeginRemoval,
    'before-beginning': DropTips,
    'choose-blowout': DropTips,
    'choose-tip-drop': DropTips,
  },

  'robot-in-motion': { 'in-motion': RecoveryInProgress },
  'robot-resuming': { resuming: RecoveryInProgress },
  'robot-retrying-step': { retrying: RecoveryInProgress },
  'robot-cancel-run': { canceling: RecoveryInProgress },
  'robot-picking-up-tips': { 'picking-up-tips': RecoveryInProgress },
  'robot-skipping-to-next-step': { skipping: RecoveryInProgress },
  'robot-releasing-labware': { 'releasing-labware': RecoveryInProgress },
  'stacker-releasing-labware-latch': { 'releasing-labware-latch': RecoveryInProgress },

  'cancel-run': { 'confirm-cancel': CancelRunConfirmation },
  'retry-step': { 'confirm-retry': RetryStepInfo },
  'ignore-and-skip-step': { 'select-ignore': IgnoreErrorStepHome, 'skip-step': SkipStepInfo },
  'home-and-retry': {
    'prepare-deck-for-home': PrepareDeckForHome,
    'remove-tips-from-pipette': BeginRemoval,
    'replace-tips': ReplaceTipsBeforeHoming,
    'select-tips': SelectTipsBeforeHoming,
    'home-before-retry': HomeGantryBeforeRetry,
    'close-door-and-home': RecoveryDoorOpenSpecial,
    'confirm-retry': RetryAfterHoming,
  },

  'manual-fill-well-and-retry-same-tips': {
    'manual-fill': FillWell,
    'retry-same-tips': RetryWithSameTips,
    skip: SkipToNextStep,
  },
  'manual-fill-well-and-retry-new-tips': { 'manual-fill': FillWell, ...NEW_TIPS, retry: RetryWithNewTips },
  'retry-new-tips': { ...NEW_TIPS, retry: RetryWithNewTips },
  'retry-same-tips': { retry: RetryWithSameTips },
  'skip-to-next-step-new-tips': { ...NEW_TIPS, skip: SkipStepInfo },
  'skip-to-next-step-same-tips': { skip: SkipStepInfo },

  'manual-move-labware-and-skip': { ...GRIPPER, 'manual-move': TwoColLwInfoAndDeck, skip: SkipStepInfo },
  'manual-replace-and-retry': { ...GRIPPER, 'manual-replace': TwoColLwInfoAndDeck, retry: RetryStepInfo },

  'shuttle-full-retry': STACKER,
  'shuttle-full-skip': STACKER,
  'stacker-stalled-retry': STACKER,
  'stacker-stalled-skip': STACKER,
  'stacker-stalled-store-retry': STACKER,
  'stacker-stalled-store-skip': STACKER,
  'stacker-hopper-or-shuttle-empty': { 'select-flow': StackerChooser },
  'stacker-hopper-empty-retry': STACKER,
  'stacker-hopper-empty-skip': STACKER,
  'stacker-shuttle-empty-retry': STACKER,
  'stacker-shuttle-empty-skip': STACKER,
  'stacker-shuttle-empty-store-retry': STACKER,
  'stacker-shuttle-empty-store-skip': STACKER,
  'load-shuttle-and-retry': STACKER,

  'vacuum-carboy-full-retry': VACUUM,
  'vacuum-carboy-full-skip': VACUUM,
  'vacuum-pressure-not-reached-retry': VACUUM,
  'vacuum-module-under-vacuum-retry': VACUUM,
};

/**
 * Returns the component, not an element. Several steps can yield the same one, as 'choose-blowout'
 * and 'choose-tip-drop' both yield DropTips; React then keeps its state from one step to the next
 * if it is rendered in the same place without a new key.
 */
export function getRecoveryScreen({ route, step }: RecoveryMap): Screen {
  // Indexed by a route known only at run time, the table gives a union of records with different
  // keys, which a step cannot index directly. The wider type allows any string as the key.
  const screens: Readonly<Record<string, Screen>> = RECOVERY_SCREENS[route];
  // Route and step must belong together, as the wider type no longer checks it: a step foreign to
  // the route gives undefined. The same step name can mean different screens: 'confirm-retry' is
  // RetryStepInfo under 'retry-step' but RetryAfterHoming under 'home-and-retry'.
  return screens[step]!;
}
