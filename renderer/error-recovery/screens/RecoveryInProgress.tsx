import { type ReactElement, useEffect, useEffectEvent, useState } from 'react';
import { useLatest } from '#core/data/useLatest.ts';
import { createLogger } from '#core/helpers/logger.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { InProgressModal } from '#renderer/wizards/frame/InProgressModal.tsx';
import type { RecoveryRouteProps } from '../core/recovery-props.ts';
import {
  isMotionRoute,
  OPTION_SELECTION,
  RECOVERY_MAP,
  type RecoveryMap,
  type RecoveryOption,
} from '../core/route-map.ts';
import styles from './kit/recovery-kit.module.css';

const log = createLogger('error recovery');

const RELEASE_COUNTDOWN_SECONDS = 3;

/** Shown while the robot is at work. Before it lets go of labware it counts down, so that the user can catch it. */
export function RecoveryInProgress(props: RecoveryRouteProps): ReactElement {
  const { route } = props.recoveryMap;
  return (
    <div className={styles.in_progress}>
      {route === 'robot-releasing-labware' || route === 'stacker-releasing-labware-latch' ? (
        <ReleaseCountdown key={route} {...props} />
      ) : (
        <Motion {...props} />
      )}
    </div>
  );
}

function Motion({ recoveryMap: { route } }: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  return (
    <InProgressModal description={t(isMotionRoute(route) ? RECOVERY_MAP[route].motion.text : 'stand_back')} />
  );
}

function ReleaseCountdown(props: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  const isLatch = props.recoveryMap.route === 'stacker-releasing-labware-latch';
  const seconds = useLabwareReleaseCountdown(props);
  const counting = t(isLatch ? 'latch_will_release_in_s' : 'gripper_will_release_in_s', { seconds });
  const releasing = t(isLatch ? 'latch_releasing_labware' : 'gripper_releasing_labware');
  return <InProgressModal description={seconds > 0 ? counting : releasing} />;
}

const AFTER_RELEASE: Partial<Record<RecoveryOption, RecoveryMap>> = {
  'manual-move-labware-and-skip': { route: 'manual-move-labware-and-skip', step: 'manual-move' },
  'manual-replace-and-retry': { route: 'manual-replace-and-retry', step: 'manual-replace' },
  'stacker-shuttle-empty-retry': { route: 'stacker-shuttle-empty-retry', step: 're-engage-latch' },
  'stacker-shuttle-empty-skip': { route: 'stacker-shuttle-empty-skip', step: 're-engage-latch' },
};

/** The robot can't home before its door is closed. */
const AFTER_RELEASE_WITH_OPEN_DOOR: Partial<Record<RecoveryOption, RecoveryMap>> = {
  'manual-move-labware-and-skip': { route: 'manual-move-labware-and-skip', step: 'close-robot-door' },
  'manual-replace-and-retry': { route: 'manual-replace-and-retry', step: 'close-robot-door' },
};

/** Counts down, releases the labware and leads the user on. Gives the seconds that are left. */
function useLabwareReleaseCountdown({
  recoveryMap: { route },
  recoveryCommands,
  routeUpdateActions: { moveRobot, proceedToRouteAndStep, proceedNextStep },
  doorStatusUtils,
  currentRecoveryOptionUtils: { selectedRecoveryOption },
}: RecoveryRouteProps): number {
  const [seconds, setSeconds] = useState(RELEASE_COUNTDOWN_SECONDS);
  const doorStatus = useLatest(doorStatusUtils);

  async function goOn(): Promise<void> {
    const next = selectedRecoveryOption && AFTER_RELEASE[selectedRecoveryOption];
    if (next) return proceedToRouteAndStep(next.route, next.step);
    log.error('Unhandled post grip-release routing.');
    return proceedNextStep();
  }

  async function goOnWithOpenDoor(): Promise<void> {
    const next = selectedRecoveryOption && AFTER_RELEASE_WITH_OPEN_DOOR[selectedRecoveryOption];
    if (!next) log.error('Unhandled post grip-release routing when door is open.');
    const { route: nextRoute, step } = next || OPTION_SELECTION;
    return proceedToRouteAndStep(nextRoute, step);
  }

  const release = useEffectEvent(async () => {
    if (route === 'stacker-releasing-labware-latch') {
      if (await moveRobot(recoveryCommands.releaseLabwareLatch, route)) await goOn();
      return;
    }
    if (!(await moveRobot(recoveryCommands.releaseGripperJaws, 'robot-releasing-labware'))) return;
    if (doorStatus.current.isDoorOpen) await goOnWithOpenDoor();
    else if (await moveRobot(recoveryCommands.homeExceptPlungers)) await goOn();
  });

  useEffect(() => {
    const timer = setInterval(() => setSeconds(left => Math.max(left - 1, 0)), 1000);
    return () => clearInterval(timer);
  }, []);
  const isDue = seconds === 0;
  useEffect(() => {
    if (isDue) void release();
  }, [isDue]);
  return seconds;
}
