/*
 * Draws the page of the robot named in the route, with its overview on top and one of three tabs
 * below. The outer component waits for discovery to know the robot, then sets up the API host and
 * the certificate handling around the inner one. The inner component picks the tab from the route
 * and passes on whether the robot is present, so that a robot lost for a while doesn't take the
 * whole page with it.
 */
import type { ReactElement } from 'react';
import { Navigate, useParams } from 'react-router';
import { RoundTab } from '#components/lists/RoundTab.tsx';
import { useEstopStatusQuery } from '#core/data/hardware-queries.ts';
import { useEstopModalDismissed } from '#core/frame/emergency-stop-context.ts';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';
import { getScanning } from '#core/robots/discovered-robots.ts';
import { useDiscoveredRobot, useIsRobotPresent, useIsZevo } from '#core/robots/hooks.ts';
import { getRobotPath } from '#core/robots/robot-path.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { RobotCertRotator } from '#core/upkeep/robot-certificates.tsx';
import { useSyncRobotClock } from '#core/upkeep/robot-clock.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useIsRobotBusy } from '#renderer/run-setup/readiness/useIsRobotBusy.ts';
import { Peripherals } from '../camera/Peripherals.tsx';
import { DeviceDetailsDeckConfiguration } from '../deck-configuration/DeviceDetailsDeckConfiguration.tsx';
import { InstrumentsAndModules } from '../instruments/InstrumentsAndModules.tsx';
import { RecentProtocolRuns } from '../run-records/RecentProtocolRuns.tsx';
import { EstopBanner } from '../takeovers/EstopBanner.tsx';
import styles from './DeviceDetails.module.css';
import { RobotOverview } from './RobotOverview.tsx';
import { useTellSilence } from './useTellSilence.ts';

/** The page of one robot. */
export function DeviceDetails(): ReactElement | null {
  const { robotName = '' } = useParams();
  const robot = useDiscoveredRobot(robotName);
  const isScanning = useAppSelector(getScanning);
  useSyncRobotClock(robotName);
  // During a scan the robot may still turn up, so nothing is drawn yet. Afterwards the entry in
  // the history is replaced, because going back to it would only redirect again.
  if (robot === null) return isScanning ? null : <Navigate to="/devices" replace />;
  // The key remounts everything below when the route moves to another robot, so that no state kept
  // for one robot shows up under the next.
  return (
    <ApiHostProvider key={robotName} robotName={robotName}>
      <RobotCertRotator>
        <DeviceDetailsComponent robotName={robotName} />
      </RobotCertRotator>
    </ApiHostProvider>
  );
}

/**
 * Hardware is the fallback: an unknown tab ends there, and so does a typed deck-configuration path
 * on a robot without that tab.
 */
export function DeviceDetailsComponent({ robotName }: { robotName: string }): ReactElement {
  const { t } = useTranslation('device_details');
  const { deviceDetailsTab } = useParams();
  // Absence unmounts Peripherals, but InstrumentsAndModules stays mounted and only learns of it
  // through a prop. Unmounting that one too would lose what is typed into its panels.
  const isPresent = useIsRobotPresent(robotName);
  useTellSilence(robotName);
  const isBusy = useIsRobotBusy({ poll: true });
  const isZevo = useIsZevo(robotName);
  const path = getRobotPath(robotName);
  return (
    <div className={styles.page}>
      <DismissedEstopBanner />
      <RobotOverview robotName={robotName} />
      <nav className={styles.tabs}>
        <RoundTab to={path} end tabName={t('hardware')} />
        {isZevo && <RoundTab to={`${path}/deck-configuration`} tabName={t('deck_configuration_tab')} />}
        <RoundTab to={`${path}/run-history`} tabName={t('run_history')} />
      </nav>
      <div className={styles.content}>
        {deviceDetailsTab === 'run-history' ? (
          <RecentProtocolRuns robotName={robotName} />
        ) : deviceDetailsTab === 'deck-configuration' && isZevo ? (
          <DeviceDetailsDeckConfiguration robotName={robotName} />
        ) : (
          <>
            <InstrumentsAndModules robotName={robotName} isRobotViewable={isPresent} />
            {isPresent && <Peripherals robotName={robotName} isRobotBusy={isBusy} />}
          </>
        )}
      </div>
    </div>
  );
}

/** Stands in place of the dialog that the user has put away. */
function DismissedEstopBanner(): ReactElement | null {
  const { isEmergencyStopModalDismissed } = useEstopModalDismissed();
  const { data, error } = useEstopStatusQuery();
  // No data yet counts as disengaged, so the banner doesn't flash while loading. An error hides it
  // as well, even if data still holds an earlier status.
  const status = data?.data.status ?? 'disengaged';
  if (!isEmergencyStopModalDismissed || error !== null || status === 'disengaged') return null;
  return <EstopBanner status={status} />;
}
