/*
 * Shows the settings page of the robot named in the address, with one tab per entry of TABS. The
 * outer component sets up the robot's API host and certificate handling, and the inner one reads
 * the robot's state within them. Before drawing anything it decides whether the page can stay:
 * redirects lead to the device list, the robot's own page or another tab. An update or a network
 * change holds back the first two, since the robot is expected to return. Tabs report network
 * changes through onNetworkChange, which feeds that decision.
 */
import { type ReactElement, useState } from 'react';
import { Link, Navigate, useParams } from 'react-router';
import { RoundTab } from '#components/lists/RoundTab.tsx';
import { Banner } from '#components/notices/Banner.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { linkTextClass } from '#components/styles/text-styles.ts';
import { useAccessControlEnabledQuery } from '#core/data/access-queries.ts';
import { useCurrentRunId } from '#core/data/run-status-hooks.ts';
import { getRobotUpdateSession } from '#core/robot-update/selectors.ts';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';
import { useDiscoveredRobot, useIsRobotPresent } from '#core/robots/hooks.ts';
import { getRobotPath } from '#core/robots/robot-path.ts';
import { CONNECTABLE, REACHABLE, UNREACHABLE, type ViewableRobot } from '#core/robots/viewable-robot.ts';
import { getIsDevtoolsEnabled } from '#core/selectors/config.ts';
import styles from '#core/settings/settings.module.css';
import { useAppSelector } from '#core/store/hooks.ts';
import { RobotCertRotator } from '#core/upkeep/robot-certificates.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { RobotSettingsFileManager } from '../access/files/RobotSettingsFileManager.tsx';
import { RobotSettingsTallyguard } from '../access/tallyguard/RobotSettingsTallyguard.tsx';
import { useIsRobotBusy } from '../run-setup/readiness/useIsRobotBusy.ts';
import { RobotSettingsAdvanced } from './advanced/RobotSettingsAdvanced.tsx';
import { RobotSettingsCalibration } from './calibration/RobotSettingsCalibration.tsx';
import { RobotSettingsCamera } from './camera/RobotSettingsCamera.tsx';
import { RobotSettingsNetworking } from './network/RobotSettingsNetworking.tsx';
import { RobotSettingsFeatureFlags } from './RobotSettingsFeatureFlags.tsx';

interface TabContentProps {
  robotName: string;
  isRobotBusy: boolean;
  /** The page stays meanwhile, also when the robot is out of reach. */
  onNetworkChange: (isUnderWay: boolean) => void;
}

/**
 * One entry drives the navigation, the redirects and the content, so a new tab needs just an entry
 * in TABS and a text for its label.
 */
interface SettingsTab {
  /** Of the page's address. */
  id: string;
  /**
   * Keys of texts. They differ from the ids in places, as file_manager does from file-manager.
   */
  label:
    | 'calibration'
    | 'networking'
    | 'camera'
    | 'file_manager'
    | 'advanced'
    | 'tallyguard'
    | 'feature_flags';
  Content: (props: TabContentProps) => ReactElement;
  /**
   * Left out for tabs that are shown on every robot. A tab for which it gives false is missing
   * from the navigation, and its address redirects to the fallback tab.
   */
  isShown?: (page: { isDevtoolsEnabled: boolean; hasAccessControl: boolean }) => boolean;
  /**
   * Only greys out the tab in the navigation. It doesn't redirect a user who is already on that
   * tab or opens its address.
   */
  isDisabled?: (robot: ViewableRobot) => boolean;
}

/** In the order in which the user sees them. */
const TABS: readonly SettingsTab[] = [
  {
    id: 'calibration',
    label: 'calibration',
    Content: RobotSettingsCalibration,
    // Stricter than for networking, which stays open as long as the robot is not UNREACHABLE: a
    // robot that is merely REACHABLE has calibration greyed out and networking not.
    isDisabled: robot => robot.status !== CONNECTABLE,
  },
  {
    id: 'networking',
    label: 'networking',
    Content: RobotSettingsNetworking,
    isDisabled: robot => robot.status === UNREACHABLE,
  },
  { id: 'camera', label: 'camera', Content: RobotSettingsCamera },
  { id: 'file-manager', label: 'file_manager', Content: RobotSettingsFileManager },
  { id: 'advanced', label: 'advanced', Content: RobotSettingsAdvanced },
  {
    id: 'tallyguard',
    label: 'tallyguard',
    Content: RobotSettingsTallyguard,
    isShown: page => page.hasAccessControl,
  },
  {
    id: 'feature-flags',
    label: 'feature_flags',
    Content: RobotSettingsFeatureFlags,
    isShown: page => page.isDevtoolsEnabled,
  },
];
/**
 * Where an address with an unknown tab leads. It is also the tab that is given up for FALLBACK_TAB
 * when the robot isn't present.
 */
const DEFAULT_TAB = 'calibration';
/** Of what can't be shown. */
const FALLBACK_TAB = 'networking';

/** Everything that can be set on one robot, one tab for each part of it. */
export function RobotSettings(): ReactElement {
  const { robotName = '' } = useParams();
  return (
    <ApiHostProvider robotName={robotName}>
      <RobotCertRotator>
        <RobotSettingsComponent robotName={robotName} />
      </RobotCertRotator>
    </ApiHostProvider>
  );
}

/**
 * Kept apart from RobotSettings because its hooks have to run below the providers that
 * RobotSettings renders.
 */
function RobotSettingsComponent({ robotName }: { robotName: string }): ReactElement {
  const { t } = useTranslation(['device_settings', 'devices_landing', 'shared']);
  const { robotSettingsTab } = useParams();
  // Can be null while an update or a network change is under way, since the redirect for a missing
  // robot is then held back. Whatever uses it further down has to allow for that.
  const robot = useDiscoveredRobot(robotName);
  const isPresent = useIsRobotPresent(robotName);
  const isRobotBusy = useIsRobotBusy({ poll: true });
  const runId = useCurrentRunId();
  const isDevtoolsEnabled = useAppSelector(getIsDevtoolsEnabled);
  const { data: accessControl, isLoading } = useAccessControlEnabledQuery();
  const isUpdating = useAppSelector(state => getRobotUpdateSession(state) !== null);
  // Lives here and not in the networking tab, because the redirects of the whole page depend on
  // it. The tab's content sets it to true and has to set it back to false, or the page would stay
  // for a robot that is gone.
  const [isChangingNetwork, setIsChangingNetwork] = useState(false);
  // Covers both reasons for a robot to vanish for a while. While it is true, neither a missing nor
  // an absent robot takes the user off this page.
  const isExpectedBack = isUpdating || isChangingNetwork;

  // A renamed robot has no page under its former name, and its new one begins in the list.
  if (!isExpectedBack && robot === null) return <Navigate to="/devices" replace />;
  // An update restarts the robot, which then comes back to this page, and so does one that changes networks.
  if (!isExpectedBack && !isPresent && !canBeSet(robot))
    return <Navigate to={getRobotPath(robotName)} replace />;

  const getTabPath = (id: string) => `${getRobotPath(robotName)}/robot-settings/${id}`;
  const tab = TABS.find(({ id }) => id === robotSettingsTab);
  // The fallback to true applies to tabs without isShown; a false from isShown stays false,
  // because ?? replaces only null and undefined. As long as the answer on access control is
  // missing it counts as off.
  const isTabShown = ({ isShown }: SettingsTab) =>
    isShown?.({ isDevtoolsEnabled, hasAccessControl: accessControl?.data.accessControlEnabled === true }) ??
    true;
  // An unknown id goes to calibration first. If the robot isn't present, the next render sends it
  // on to networking, where it ends: that tab has no isShown and isn't the default tab, so the
  // redirects can't loop.
  if (tab === undefined) return <Navigate to={getTabPath(DEFAULT_TAB)} replace />;
  // Applies to calibration alone; the other tabs keep their address when the robot isn't present.
  const isOutOfReach = tab.id === DEFAULT_TAB && !isPresent;
  // While access control is still loading, a hidden tab isn't left yet. Otherwise opening the
  // tallyguard address directly would redirect before the answer could show that the tab belongs
  // there.
  if (isOutOfReach || (!isTabShown(tab) && !isLoading))
    return <Navigate to={getTabPath(FALLBACK_TAB)} replace />;

  return (
    <div className={styles.page}>
      <StyledText as="h1" desktopStyle="headingLargeBold">
        {t('robot_settings')}
      </StyledText>
      {robot?.status === REACHABLE && robot.serverHealthStatus === 'ok' && (
        <Banner type="warning" marginTop="1rem">
          {t('shared:robot_is_reachable_but_not_responding', { hostname: robot.ip ?? '' })}
        </Banner>
      )}
      {isRobotBusy && (
        <Banner type="warning" marginTop="1rem">
          {t('some_robot_controls_are_not_available')}
          {/* A run that has ended keeps them, too, until somebody has looked at it. */}
          {runId !== null && (
            <Link
              to={`${getRobotPath(robotName)}/protocol-runs/${runId}/run-preview`}
              className={linkTextClass('link')}
              style={{ marginLeft: '1rem', whiteSpace: 'nowrap' }}
            >
              {t('devices_landing:go_to_run')}
            </Link>
          )}
        </Banner>
      )}
      <nav className={styles.tabs}>
        {TABS.filter(isTabShown).map(({ id, label, isDisabled }) => (
          <RoundTab
            key={id}
            to={getTabPath(id)}
            tabName={t(label)}
            disabled={robot !== null && isDisabled?.(robot)}
          />
        ))}
      </nav>
      <div className={styles.panel}>
        <tab.Content robotName={robotName} isRobotBusy={isRobotBusy} onNetworkChange={setIsChangingNetwork} />
      </div>
    </div>
  );
}

/** Its robot server isn't well, but the rest of it answers. */
function canBeSet(robot: ViewableRobot | null): boolean {
  // False for null as well, since the status is then undefined. The page stays for such a robot
  // even when it doesn't count as present.
  return robot?.status === REACHABLE && robot.serverHealthStatus === 'ok';
}
