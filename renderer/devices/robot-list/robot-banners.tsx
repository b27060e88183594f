/*
 * Holds the notices at the top of a robot's card. ReachableBanner decides by itself whether there
 * is anything to say. The other two draw whenever they are rendered: useRecoveryBannerState tells
 * the caller whether to show ErrorRecoveryBanner and with which intent, and the storage notice
 * relies on the caller's own check.
 */
import type { ReactElement } from 'react';
import { useNavigate } from 'react-router';
import { Banner } from '#components/notices/Banner.tsx';
import { InlineNotification } from '#components/notices/InlineNotification.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { type RecoveryIntent, useErrorRecoveryClientData } from '#core/data/shared-client-data.ts';
import { getRobotPath } from '#core/robots/robot-path.ts';
import { REACHABLE, type ViewableRobot } from '#core/robots/viewable-robot.ts';
import { getConfig } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useIsRestarting } from '../restart-watcher.ts';

/**
 * In milliseconds, the pace at which a recovery begun or ended elsewhere is noticed.
 */
const RECOVERY_POLL_MS = 5000;

/** For a robot that starts anew, or whose computer runs, but not the part that does the work. */
export function ReachableBanner({ robot }: { robot: ViewableRobot }): ReactElement | null {
  const { t } = useTranslation(['shared', 'device_settings']);
  // Asked before the status, because a restarting robot may look broken for a while: the restart
  // is then told in place of the error.
  const isRestarting = useIsRestarting(robot.name);
  if (isRestarting) return <Banner type="updating">{t('device_settings:restarting_robot')}</Banner>;
  // The error needs both: the robot is reachable and its server part reports ok. A robot that does
  // not answer at all gets no banner here.
  if (robot.status !== REACHABLE || robot.serverHealthStatus !== 'ok') return null;
  return (
    <Banner type="error">{t('robot_is_reachable_but_not_responding', { hostname: robot.ip ?? '' })}</Banner>
  );
}

/** Whether somebody else leads the page's robot out of an error. */
export function useRecoveryBannerState(): { showRecoveryBanner: boolean; recoveryIntent: RecoveryIntent } {
  const { userId, intent } = useErrorRecoveryClientData({ refetchInterval: RECOVERY_POLL_MS });
  // Undefined while there is no config. Any user id from the robot then counts as somebody else's.
  const ownUserId = useAppSelector(state => getConfig(state)?.userInfo.userId);
  // A null userId means that nobody is leading a recovery, and the user's own id needs no warning.
  // Without an intent the milder text about recovery is chosen.
  return {
    showRecoveryBanner: userId !== null && userId !== ownUserId,
    recoveryIntent: intent ?? 'recovering',
  };
}

/**
 * Only canceling has a text of its own; every other intent is shown as recovery mode.
 */
export function ErrorRecoveryBanner({ recoveryIntent }: { recoveryIntent: RecoveryIntent }): ReactElement {
  const { t } = useTranslation('error_recovery');
  return (
    <Banner type="warning">
      <div>
        <StyledText as="p" desktopStyle="bodyDefaultSemiBold">
          {t(recoveryIntent === 'canceling' ? 'robot_is_canceling_run' : 'robot_is_in_recovery_mode')}
        </StyledText>
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {t('another_app_controlling_robot')}
        </StyledText>
      </div>
    </Banner>
  );
}

export function RobotOutOfStorageNotification({
  robotName,
  onCloseClick,
}: {
  robotName: string;
  /**
   * The notice does not hide itself: the caller has to stop rendering it when this is called.
   */
  onCloseClick?: () => void;
}): ReactElement {
  const { t } = useTranslation('device_details');
  const navigate = useNavigate();
  return (
    <InlineNotification
      type="alert"
      heading={t('robot_storage_almost_full')}
      message={t('downlad_and_delete_to_run')}
      linkText={t('manage_files')}
      onLinkClick={() => navigate(`${getRobotPath(robotName)}/robot-settings/file-manager`)}
      onCloseClick={onCloseClick}
    />
  );
}
