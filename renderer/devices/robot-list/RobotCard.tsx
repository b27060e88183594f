import clsx from 'clsx';
import { type MouseEvent, memo, type ReactElement } from 'react';
import { useNavigate } from 'react-router';
import { Banner } from '#components/notices/Banner.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { ErrorBoundary } from '#core/frame/ErrorBoundary.tsx';
import { getRobotTypeDisplayName } from '#core/robots/robot-model.ts';
import { getRobotPath } from '#core/robots/robot-path.ts';
import { CONNECTABLE, type ViewableRobot } from '#core/robots/viewable-robot.ts';
import { SignAndDownloadRunBanner } from '#renderer/access/signing/SignAndDownloadRunBanner.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { UpdateRobotBanner } from '#renderer/robot-settings/update/UpdateRobotBanner.tsx';
import { RobotPicture } from '../RobotPicture.tsx';
import { useIsRobotStorageFull } from '../useIsRobotStorageFull.ts';
import { AttachedHardware } from './AttachedHardware.tsx';
import styles from './RobotCard.module.css';
import { RobotOverflowMenu } from './RobotOverflowMenu.tsx';
import { RobotStatusHeader } from './RobotStatusHeader.tsx';
import {
  ErrorRecoveryBanner,
  ReachableBanner,
  RobotOutOfStorageNotification,
  useRecoveryBannerState,
} from './robot-banners.tsx';

interface RobotCardProps {
  robot: ViewableRobot;
  /** It was available until a moment ago. */
  isLost?: boolean;
  isStorageNoticeClosed?: boolean;
  setIsStorageNoticeClosed?: (isClosed: boolean) => void;
}

/**
 * One robot of the list, which leads to its page. Other robots may change without drawing it anew, and one whose answers
 * make no sense takes none of the others from the user: anything on the network can call itself a robot.
 */
export const RobotCard = memo(function RobotCard(props: RobotCardProps): ReactElement {
  return (
    <ErrorBoundary Fallback={() => <FaultyRobotCard robot={props.robot} />}>
      <SoundRobotCard {...props} />
    </ErrorBoundary>
  );
});

function FaultyRobotCard({ robot }: { robot: ViewableRobot }): ReactElement {
  const { t } = useTranslation('shared');
  return (
    <div className={clsx(styles.card, styles.faulty)}>
      <Banner type="error">{t('robot_is_reachable_but_not_responding', { hostname: robot.ip ?? '' })}</Banner>
      <StyledText as="h2" desktopStyle="bodyLargeSemiBold">
        {robot.name}
      </StyledText>
    </div>
  );
}

function SoundRobotCard({
  robot,
  isLost = false,
  isStorageNoticeClosed = false,
  setIsStorageNoticeClosed,
}: RobotCardProps): ReactElement {
  const { t } = useTranslation('shared');
  const { name, robotModel, status, healthStatus, local } = robot;
  const navigate = useNavigate();
  const { showRecoveryBanner, recoveryIntent } = useRecoveryBannerState();
  const isStorageFull = useIsRobotStorageFull();
  const pagePath = getRobotPath(name);

  function openPage({ target, detail }: MouseEvent): void {
    // Links and buttons do what they say. The second click of a double one was meant for a dialog that has just
    // closed over the card.
    if (detail < 2 && (target as Element).closest('a, button') === null) navigate(pagePath);
  }

  return (
    <div className={styles.container}>
      {/* biome-ignore lint/a11y: the keyboard opens the page by the link in the card */}
      <div className={styles.card} onClick={openPage}>
        <div className={styles.notices}>
          <UpdateRobotBanner robot={robot} />
          <ReachableBanner robot={robot} />
          {showRecoveryBanner && <ErrorRecoveryBanner recoveryIntent={recoveryIntent} />}
          <SignAndDownloadRunBanner robotName={name} />
          {isStorageFull && !isStorageNoticeClosed && (
            <RobotOutOfStorageNotification
              robotName={name}
              onCloseClick={setIsStorageNoticeClosed && (() => setIsStorageNoticeClosed(true))}
            />
          )}
        </div>
        <div className={styles.robot}>
          <RobotPicture robotType={robotModel} className={styles.picture} />
          <div className={styles.facts}>
            <RobotStatusHeader
              name={name}
              local={healthStatus === 'ok' && local}
              robotModel={getRobotTypeDisplayName(robotModel)}
              pagePath={pagePath}
            />
            {status === CONNECTABLE && <AttachedHardware robotName={name} />}
            {isLost && (
              <StyledText desktopStyle="captionRegular" className={styles.lost}>
                {t('robot_was_seen_but_is_unreachable', { hostname: robot.ip ?? '' })}
              </StyledText>
            )}
          </div>
        </div>
      </div>
      <div className={styles.menu}>
        <RobotOverflowMenu robot={robot} />
      </div>
    </div>
  );
}
