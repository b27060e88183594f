import { useRef, useState } from 'react';
import type { RunStatus } from '#contract/robot-api/runs.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { isRunAwaitingRecoveryHeld } from '#core/data/run-status.ts';
import { useLatest } from '#core/data/useLatest.ts';
import { createLogger } from '#core/helpers/logger.ts';
import type { RecoveryRouteProps, RouteUpdateActions } from './recovery-props.ts';
import {
  DOOR_OPEN,
  getDoorRule,
  getNeighbour,
  getSteps,
  isMotionRoute,
  type MotionRoute,
  OPTION_SELECTION,
  type RecoveryMap,
  type RecoveryRoute,
  type RecoveryStep,
} from './route-map.ts';

const log = createLogger('error recovery');

const DOOR_OPEN_MESSAGE = 'Cannot perform a command while the door is open. Routing to door open modal.';

export interface NavigationOptions {
  runStatus: RunStatus;
  /** Called whenever the user comes back to the options. */
  onReturn: () => void;
}

export interface Navigation
  extends Pick<RecoveryRouteProps, 'recoveryMap' | 'routeUpdateActions' | 'doorStatusUtils' | 'failure'> {
  /** Back to the options, as at the beginning. */
  reset: () => void;
}

/**
 * Where the user is in the wizard, and how they get on. What the robot does outlives many drawings of the page, so
 * the functions look up where the user is when they are called.
 */
export function useRecoveryNavigation(options: NavigationOptions): Navigation {
  const [recoveryMap, setRecoveryMap] = useState(OPTION_SELECTION);
  const [failure, setFailure] = useState<unknown>(null);
  const position = useRef(recoveryMap);
  /** Where the user was before the robot began to move, or had to wait for its door. */
  const stash = useRef<RecoveryMap | null>(null);
  const isDoorOpen = isRunAwaitingRecoveryHeld(options.runStatus);
  const latest = useLatest({ ...options, isDoorOpen });

  function show(next: RecoveryMap): void {
    position.current = next;
    setRecoveryMap(next);
  }

  async function goTo(next: RecoveryMap): Promise<void> {
    stash.current = null;
    show(next);
    if (next.route === 'option-selection') latest.current.onReturn();
  }

  async function showFailure(error: unknown, step: RecoveryStep<'error'> = 'recovery-action-failed') {
    setFailure(error);
    await goTo({ route: 'error', step });
  }

  async function handleMotionRouting(inMotion: boolean, motionRoute?: MotionRoute): Promise<void> {
    const from = position.current;
    const isDetour = isMotionRoute(from.route) || from.route === 'door';
    if (!inMotion) {
      if (isDetour) await goTo(stash.current ?? OPTION_SELECTION);
      return;
    }
    if (!isDetour) stash.current = from;
    if (latest.current.isDoorOpen && getDoorRule(from) !== 'moves') {
      show(DOOR_OPEN);
      throw new Error(DOOR_OPEN_MESSAGE);
    }
    show(firstStepOf(motionRoute ?? 'robot-in-motion'));
  }

  async function moveRobot(work: () => Promise<unknown>, motionRoute?: MotionRoute): Promise<boolean> {
    try {
      await handleMotionRouting(true, motionRoute);
      await work();
      return true;
    } catch (error) {
      // Nobody shall be left watching a robot that stands still, whatever went wrong.
      if (isMotionRoute(position.current.route)) {
        log.error(`Recovery stopped: ${String(error)}`);
        await (isDocumentedMutationError(error) ? handleMotionRouting(false) : showFailure(error));
      }
      return false;
    }
  }

  const getBasis = () => stash.current ?? position.current;
  const routeUpdateActions: RouteUpdateActions = {
    proceedNextStep: () => goTo(getNeighbour(getBasis(), 1)),
    goBackPrevStep: () => goTo(getNeighbour(getBasis(), -1)),
    proceedToRouteAndStep: (route, step) => {
      const isKnown = step !== undefined && getSteps(route).includes(step);
      return goTo(isKnown ? ({ route, step } as RecoveryMap) : firstStepOf(route));
    },
    handleMotionRouting,
    moveRobot,
    showFailure,
  };

  return {
    recoveryMap,
    failure,
    routeUpdateActions,
    doorStatusUtils: {
      isDoorOpen,
      isProhibitedDoorOpen: isDoorOpen && getDoorRule(recoveryMap) === 'closed',
    },
    reset: () => {
      stash.current = null;
      show(OPTION_SELECTION);
    },
  };
}

function firstStepOf(route: RecoveryRoute): RecoveryMap {
  return { route, step: getSteps(route)[0] } as RecoveryMap;
}
