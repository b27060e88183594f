import type { ReactElement } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { RecoveryRouteProps } from '../core/recovery-props.ts';
import { InstructionView } from './InstructionView.tsx';
import { isLatchRoute } from './stacker-routes.ts';

/** Warns before the gripper, or the stacker's latch, lets go of the labware. The view of the robot at work does it. */
export function ReleaseLabware({ recoveryMap, routeUpdateActions }: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  const isLatch = isLatchRoute(recoveryMap.route);
  const motionRoute = isLatch ? 'stacker-releasing-labware-latch' : 'robot-releasing-labware';
  return (
    <InstructionView
      routeUpdateActions={routeUpdateActions}
      headline={t(isLatch ? 'release_labware_from_latch' : 'release_labware_from_gripper')}
      message={t(
        isLatch ? 'take_any_necessary_precautions_for_latch_release' : 'take_any_necessary_precautions',
      )}
      notificationHeader={t('labware_released_from_current_height')}
      scene={isLatch ? 'ZevoStacker_ReleaseLatch' : 'Gripper_Release'}
      primaryButton={{
        primaryBtnTextOverride: t('release'),
        primaryBtnOnClick: () => {
          // Where the door forbids it, the wizard asks to close it.
          routeUpdateActions.handleMotionRouting(true, motionRoute).catch(() => {});
        },
      }}
    />
  );
}
