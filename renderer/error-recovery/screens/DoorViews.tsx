import { type ReactElement, useEffect, useEffectEvent, useState } from 'react';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { createLogger } from '#core/helpers/logger.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { isStackerError } from '../core/error-kinds.ts';
import type { RecoveryCommands, RecoveryRouteProps } from '../core/recovery-props.ts';
import { OPTION_SELECTION, type RecoveryMap, type RecoveryOption } from '../core/route-map.ts';
import { RecoveryAlertContent } from './kit/RecoveryContentWrapper.tsx';
import { isStackerRoute } from './stacker-routes.ts';

const log = createLogger('error recovery');

/** Asks to close the door before recovery goes on. */
export function RecoveryDoorOpen({
  runStatus,
  recoveryMap,
  errorKind,
  recoveryActionMutationUtils: { resumeRecovery, isResumeRecoveryLoading },
  routeUpdateActions,
}: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  // To the robot, an open stacker is an open door.
  const isAboutStacker = isStackerError(errorKind);

  async function resume(): Promise<void> {
    const isResumed = await resumeRecovery();
    // Shown in place of another step, it goes by itself. What the robot was doing there may still be under way.
    if (isResumed && recoveryMap.route === 'door') await routeUpdateActions.handleMotionRouting(false);
  }
  return (
    <RecoveryAlertContent
      testId="recovery_door_alert_icon"
      title={t(isAboutStacker ? 'close_robot_and_stacker_door' : 'confirm_robot_door_is_closed')}
      text={t(isAboutStacker ? 'stacker_door_open_robot_home' : 'close_the_robot_door')}
      footerDetails={{
        primaryBtnTextOverride: t(isStackerRoute(recoveryMap.route) ? 'continue' : 'confirm'),
        primaryBtnDisabled: runStatus === 'awaiting-recovery-blocked-by-open-door',
        isLoadingPrimaryBtnAction: isResumeRecoveryLoading,
        primaryBtnOnClick: () => void resume(),
      }}
    />
  );
}

/** How the robot gets home once its door is closed, and where the user goes on then. */
const AFTER_CLOSING: Partial<
  Record<RecoveryOption, { home: 'homeAll' | 'homeExceptPlungers'; next: RecoveryMap }>
> = {
  'manual-replace-and-retry': {
    home: 'homeExceptPlungers',
    next: { route: 'manual-replace-and-retry', step: 'manual-replace' },
  },
  'manual-move-labware-and-skip': {
    home: 'homeExceptPlungers',
    next: { route: 'manual-move-labware-and-skip', step: 'manual-move' },
  },
  'home-and-retry': { home: 'homeAll', next: { route: 'home-and-retry', step: 'confirm-retry' } },
} satisfies Partial<Record<RecoveryOption, { home: keyof RecoveryCommands; next: RecoveryMap }>>;

/** Waits until the door is closed, and then homes the robot without being asked. */
export function RecoveryDoorOpenSpecial({
  runStatus,
  doorStatusUtils: { isDoorOpen },
  currentRecoveryOptionUtils: { selectedRecoveryOption },
  recoveryActionMutationUtils: { resumeRecovery },
  recoveryCommands,
  routeUpdateActions: { moveRobot, goBackPrevStep, proceedToRouteAndStep },
}: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  const [isResuming, setIsResuming] = useState(false);
  const afterClosing = selectedRecoveryOption === null ? undefined : AFTER_CLOSING[selectedRecoveryOption];

  const goOn = useEffectEvent(async () => {
    if (afterClosing === undefined) {
      log.error(`Unhandled special-cased door open on route ${selectedRecoveryOption}.`);
      await proceedToRouteAndStep(OPTION_SELECTION.route);
      return;
    }
    const isHome = await moveRobot(() =>
      recoveryCommands[afterClosing.home]().catch(async error => {
        // Back at this step the robot would home, and ask for the note, for ever.
        if (isDocumentedMutationError(error)) await goBackPrevStep();
        throw error;
      }),
    );
    if (isHome) await proceedToRouteAndStep(afterClosing.next.route, afterClosing.next.step);
  });
  useEffect(() => {
    if (!isDoorOpen) void goOn();
  }, [isDoorOpen]);

  async function resume(): Promise<void> {
    setIsResuming(true);
    if (!(await resumeRecovery())) setIsResuming(false);
  }
  return (
    <RecoveryAlertContent
      testId="recovery_door_alert_icon"
      title={t('close_robot_door')}
      text={t(afterClosing ? 'door_open_robot_home' : 'close_the_robot_door')}
      footerDetails={{
        primaryBtnDisabled: runStatus === 'awaiting-recovery-blocked-by-open-door',
        isLoadingPrimaryBtnAction: isResuming,
        primaryBtnOnClick: () => void resume(),
      }}
    />
  );
}
