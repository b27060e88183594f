/*
 * Draws the head of a robot's page: picture, notices, name and model, the light switch and the
 * overflow menu. The discovered robot is looked up by name and handed to the parts that need all
 * of it. The recovery and storage notices depend on hooks that take no robot name, so they rely on
 * the API host that surrounds the page.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { ToggleButton } from '#components/touchscreen/ToggleButton.tsx';
import { useDiscoveredRobot } from '#core/robots/hooks.ts';
import { getRobotTypeDisplayName } from '#core/robots/robot-model.ts';
import { CONNECTABLE } from '#core/robots/viewable-robot.ts';
import { useRegisterAuditAgent } from '#core/upkeep/useRegisterAuditAgent.ts';
import { SignAndDownloadRunBanner } from '#renderer/access/signing/SignAndDownloadRunBanner.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { UpdateRobotBanner } from '#renderer/robot-settings/update/UpdateRobotBanner.tsx';
import { RobotPicture } from '../RobotPicture.tsx';
import { RobotStatusHeader } from '../robot-list/RobotStatusHeader.tsx';
import {
  ErrorRecoveryBanner,
  ReachableBanner,
  RobotOutOfStorageNotification,
  useRecoveryBannerState,
} from '../robot-list/robot-banners.tsx';
import { useLightsToggle } from '../robot-power.ts';
import { useIsRobotStorageFull } from '../useIsRobotStorageFull.ts';
import styles from './DeviceDetails.module.css';
import { RobotOverviewOverflowMenu } from './RobotOverviewOverflowMenu.tsx';

/** Who the robot is, what it needs, and what can be asked of it as a whole. */
export function RobotOverview({ robotName }: { robotName: string }): ReactElement | null {
  const robot = useDiscoveredRobot(robotName);
  // This runs before the null check because hooks must be called in the same order on each render.
  // It therefore has to accept a null robot, and the hooks below must stay above the early return
  // too.
  useRegisterAuditAgent(robot);
  const { showRecoveryBanner, recoveryIntent } = useRecoveryBannerState();
  const isStorageFull = useIsRobotStorageFull();
  // A robot that drops out of discovery leaves the head empty, while the tabs that the page draws
  // beside it are unaffected.
  if (robot === null) return null;
  return (
    <div className={styles.overview}>
      <RobotPicture robotType={robot.robotModel} className={styles.picture} />
      <div className={styles.facts}>
        <div className={styles.notices}>
          <ReachableBanner robot={robot} />
          <UpdateRobotBanner robot={robot} />
          <SignAndDownloadRunBanner robotName={robotName} />
          {showRecoveryBanner && <ErrorRecoveryBanner recoveryIntent={recoveryIntent} />}
          {isStorageFull && <RobotOutOfStorageNotification robotName={robotName} />}
        </div>
        <RobotStatusHeader
          name={robot.name}
          local={robot.local}
          robotModel={getRobotTypeDisplayName(robot.robotModel)}
        />
        <Lights isConnectable={robot.status === CONNECTABLE} />
      </div>
      <div className={styles.menu}>
        <RobotOverviewOverflowMenu robot={robot} />
      </div>
    </div>
  );
}

/**
 * The switch stays visible for a robot that isn't connectable, but is disabled and loses the
 * connectable style.
 */
function Lights({ isConnectable }: { isConnectable: boolean }): ReactElement {
  const { t } = useTranslation('device_details');
  // While a change is under way lightsOn is the requested value and not the robot's last answer,
  // so the switch moves at the press.
  const { lightsOn, toggleLights } = useLightsToggle();
  return (
    <div>
      <StyledText as="h3" desktopStyle="captionRegular" className={styles.controls_title}>
        {t('controls')}
      </StyledText>
      <div className={clsx(styles.lights, isConnectable && styles.connectable)}>
        <ToggleButton
          label={t('lights')}
          toggledOn={lightsOn}
          disabled={!isConnectable}
          onClick={toggleLights}
        />
        <StyledText as="span" desktopStyle="bodyDefaultRegular">
          {t('lights')}
        </StyledText>
      </div>
    </div>
  );
}
