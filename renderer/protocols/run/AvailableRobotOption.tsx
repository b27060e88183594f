/*
 * Shows one robot as a card that can be chosen and tells the parent list whether that robot is
 * busy. `AvailableRobotOption` sets up the host and an error boundary, and `RobotOption` inside
 * them makes the queries. `useHasUnfinishedRun` boils the run queries down to busy, free or not
 * yet known; an effect passes a known answer to the parent's reducer, and the parent decides from
 * it whether the card is hidden. So the answer travels up and comes back as `isHidden`, which is
 * why a hidden card has to stay mounted.
 */
import clsx from 'clsx';
import { type Dispatch, type ReactElement, useEffect } from 'react';
import { Link } from 'react-router';
import { Icon } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { StatusLabel } from '#components/status/StatusLabel.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { useAccessControlEnabledQuery } from '#core/data/access-queries.ts';
import { useNotifyRunQuery } from '#core/data/notified-queries.ts';
import { useAllRunsQuery } from '#core/data/run-queries.ts';
import { CURRENT_RUN_POLL_MS, useCurrentRunId } from '#core/data/run-status-hooks.ts';
import { ErrorBoundary } from '#core/frame/ErrorBoundary.tsx';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';
import { getRobotTypeDisplayName } from '#core/robots/robot-model.ts';
import { getRobotPath } from '#core/robots/robot-path.ts';
import type { ViewableRobot } from '#core/robots/viewable-robot.ts';
import { MiniCard } from '#renderer/devices/MiniCard.tsx';
import { RobotPicture } from '#renderer/devices/RobotPicture.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useRobotNetworkInterfaces } from '#renderer/robot-settings/network-interfaces.ts';
import styles from './ChooseRobotSlideout.module.css';
import type { RobotBusyStatusAction } from './robot-busy-status.ts';

interface AvailableRobotOptionProps {
  robot: ViewableRobot;
  onClick: () => void;
  isSelected: boolean;
  /**
   * Has an effect on the selected card alone, so the parent can pass the same value to all cards.
   * The same holds for the software version below.
   */
  isError: boolean;
  isSelectedRobotOnDifferentSoftwareVersion: boolean;
  /** It still asks the robot whether it is busy, and tells. */
  isHidden: boolean;
  /**
   * Should keep its identity between renders, as a reducer's dispatch does, because the reporting
   * effect depends on it.
   */
  registerRobotBusyStatus: Dispatch<RobotBusyStatusAction>;
}

/**
 * One robot to choose. It asks this robot alone, with the login for this robot and no other. One whose answers make no
 * sense isn't offered.
 */
export function AvailableRobotOption(props: AvailableRobotOptionProps): ReactElement {
  // The queries are made in `RobotOption`, not here, because they need the provider above them.
  // The boundary also sits outside the component it guards: an error thrown while `RobotOption`
  // renders removes this card and leaves the rest of the list standing.
  return (
    <ApiHostProvider robotName={props.robot.name}>
      <ErrorBoundary Fallback={() => null}>
        <RobotOption {...props} />
      </ErrorBoundary>
    </ApiHostProvider>
  );
}

function RobotOption({
  robot,
  onClick,
  isSelected,
  isError,
  isSelectedRobotOnDifferentSoftwareVersion,
  isHidden,
  registerRobotBusyStatus,
}: AvailableRobotOptionProps): ReactElement | null {
  const { t } = useTranslation(['protocol_list', 'branded']);
  const { name, robotModel } = robot;
  const isBusy = useHasUnfinishedRun();
  // Comparing with true leaves the chip out while the answer is loading or absent.
  const hasAccessControl = useAccessControlEnabledQuery().data?.data.accessControlEnabled === true;
  const needsUpdate = isSelected && isSelectedRobotOnDifferentSoftwareVersion;
  const needsAttention = isSelected && (isError || needsUpdate);

  // Reports after rendering, since a component mustn't update its parent while it renders. Null is
  // held back, so the parent has no entry for the robot until there is an answer; after that a
  // report follows when the answer changes, not with each poll.
  useEffect(() => {
    if (isBusy === null) return;
    registerRobotBusyStatus({ type: isBusy ? 'robotIsBusy' : 'robotIsIdle', robotName: name });
  }, [isBusy, name, registerRobotBusyStatus]);

  // Has to stay below the hooks: they must run in the same order on each render, and they keep the
  // busy status current while nothing is drawn.
  if (isHidden) return null;
  return (
    <>
      <MiniCard onClick={onClick} isSelected={isSelected} isError={needsAttention}>
        <div className={styles.robot}>
          <RobotPicture robotType={robotModel} className={styles.robot_image} />
          <div className={clsx(styles.details, hasAccessControl && styles.details_with_chip)}>
            <StyledText as="p" desktopStyle="captionSemiBold">
              {getRobotTypeDisplayName(robotModel)}
            </StyledText>
            <StyledText as="p" desktopStyle="bodyDefaultSemiBold" className={styles.robot_name}>
              {name}
              <ConnectionIcon isLocal={robot.local === true} />
            </StyledText>
            {hasAccessControl && (
              <div className={styles.compliance_chip}>
                <StatusLabel
                  status={t('tallyguard')}
                  showIcon={false}
                  capitalizeStatus={false}
                  backgroundColor={COLORS.blue30}
                />
              </div>
            )}
          </div>
          {needsAttention && <Icon name="qm-alert" size="1.25rem" className={styles.alert_icon} />}
        </div>
      </MiniCard>
      {needsUpdate && (
        <StyledText as="p" desktopStyle="bodyDefaultRegular" className={styles.error}>
          {t.rich('branded:a_robot_software_update_is_available', {
            robotLink: <Link to={getRobotPath(name)} className={styles.error_link} />,
          })}
        </StyledText>
      )}
    </>
  );
}

/** Null until the robot has told. One that doesn't tell counts as free: it will refuse a run if it isn't. */
function useHasUnfinishedRun(): boolean | null {
  // Both the current run's id and the run itself are asked for at the same interval, so a run that
  // begins or ends elsewhere is noticed.
  const polling = { refetchInterval: CURRENT_RUN_POLL_MS };
  const runId = useCurrentRunId(polling);
  // Disabled, so this call fetches nothing by itself. It is read for whether the list of runs has
  // arrived, which a null `runId` alone doesn't tell.
  const runs = useAllRunsQuery({ pageLength: 0 }, { enabled: false });
  const run = useNotifyRunQuery(runId, polling);
  // Without an id there are two cases: the list is still pending, so nothing is known yet, or it
  // has settled and the robot has no current run.
  if (runId === null) return runs.isPending ? null : false;
  if (run.isPending) return null;
  // A run without `completedAt` makes the robot busy, and one with it leaves the robot free, even
  // though it is still the current run. A failed query without data gives false too.
  return run.data !== undefined && run.data.data.completedAt == null;
}

function ConnectionIcon({ isLocal }: { isLocal: boolean }): ReactElement {
  const { t } = useTranslation('device_settings');
  const { ethernet, wifi } = useRobotNetworkInterfaces();
  // The first match wins: with an address on both Ethernet and Wi-Fi, Ethernet is shown. USB
  // counts only for a local robot without either address. An empty address is treated like a
  // missing one.
  const connection =
    (ethernet?.ipAddress && 'ethernet') || (wifi?.ipAddress && 'wifi') || (isLocal && 'usb') || null;
  // With no known connection, the Wi-Fi icon and its label stand in.
  return (
    <Icon
      name={connection ?? 'wifi'}
      size="0.75rem"
      className={styles.connection_icon}
      role="img"
      aria-label={connection === 'usb' ? t('wired_usb') : t(connection ?? 'wifi')}
    />
  );
}
