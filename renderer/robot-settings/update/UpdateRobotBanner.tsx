/*
 * Shows a banner with a link to the update dialog when the store's update information calls for an
 * update of a healthy robot. It decides anew at each render and keeps no state of its own.
 */
import type { ReactElement } from 'react';
import { Banner, type BannerProps } from '#components/notices/Banner.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { getRobotUpdateDisplayInfo, isRobotUpdateAvailable } from '#core/robot-update/offers.ts';
import type { ViewableRobot } from '#core/robots/viewable-robot.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { showRobotUpdateModal } from './robot-update-dialog.tsx';

/**
 * `type` and `children` are left out because the banner sets both itself; everything else passes
 * through to `Banner`.
 */
export interface UpdateRobotBannerProps extends Omit<BannerProps, 'type' | 'children'> {
  robot: ViewableRobot | null;
}

/** Tells that the robot's software doesn't fit this version of the application; nothing when it does. */
export function UpdateRobotBanner({ robot, ...bannerProps }: UpdateRobotBannerProps): ReactElement | null {
  const { t } = useTranslation('device_settings');
  // The hook has to run at every render, also without a robot, so the name falls back to null and
  // the early return comes after it.
  const { autoUpdateAction } = useAppSelector(state => getRobotUpdateDisplayInfo(state, robot?.name ?? null));
  // A null robot fails the first test, since its status reads as undefined. Past this line `robot`
  // is therefore set, which the click handler relies on.
  if (robot?.healthStatus !== 'ok' || !isRobotUpdateAvailable(autoUpdateAction)) return null;
  return (
    <Banner type="error" {...bannerProps}>
      <LayoutBox alignItems="center" justifyContent="space-between" gap="1rem" width="100%">
        {t('robot_software_update_required')}
        <Btn
          type="button"
          textDecoration="underline"
          whiteSpace="nowrap"
          onClick={() => showRobotUpdateModal(robot)}
        >
          {t('update_now')}
        </Btn>
      </LayoutBox>
    </Banner>
  );
}
