/*
 * Puts the shared Wi-Fi steps into the frame of the onboarding and adds what is special to it: a
 * polled list of networks and a success page that leads on to the robot's update. WifiSetup
 * decides which step is drawn and calls back for the list and the success page. The robot's
 * address isn't part of the choice, so the success page asks for the interfaces itself.
 */
import { type ReactElement, useState } from 'react';
import { useNavigate } from 'react-router';
import { MediumButton } from '#components/touchscreen/MediumButton.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useWifiList } from '#renderer/robot-settings/network/wifi-networks.ts';
import { useRobotNetworkInterfaces } from '#renderer/robot-settings/network-interfaces.ts';
import { OddInfoScreen } from '../chrome/OddInfoScreen.tsx';
import { DisplayWifiList } from '../shared/DisplayWifiList.tsx';
import { OnboardingPage } from '../shared/OnboardingPage.tsx';
import { NetworkDetailsModal } from './NetworkDetailsModal.tsx';
import styles from './network.module.css';
import { type WifiPageProps, WifiSetup } from './WifiSetup.tsx';
import type { WifiChoice } from './wifi-request.ts';

/**
 * In milliseconds, for both the list of networks and the interfaces after joining.
 */
const POLL_MS = 5000;

/** Takes a new robot onto its first Wi-Fi network. */
export function WifiSetupPage(): ReactElement {
  const { t } = useTranslation('device_settings');
  const navigate = useNavigate();
  // Asked for here rather than inside renderList, which is a plain function that WifiSetup calls
  // for one step only, so a hook couldn't stand there.
  const list = useWifiList({ refetchInterval: POLL_MS });
  return (
    <WifiSetup
      Page={Page}
      passwordTitle={t('sign_into_wifi')}
      renderList={actions => (
        <Page header={t('select_a_network')} onClickBack={() => void navigate('/network-setup')}>
          <DisplayWifiList list={list} {...actions} />
        </Page>
      )}
      renderSuccess={network => <WifiConnected network={network} />}
    />
  );
}

/**
 * Declared outside the component so that its identity stays the same. A function made anew in each
 * render would be a new component type to React, which would remount the step on every poll and
 * lose what was typed.
 */
function Page(props: WifiPageProps): ReactElement {
  return <OnboardingPage step={2} {...props} />;
}

/**
 * Shown in place of the list once the robot has joined. The name comes from the user's choice, the
 * addresses from the robot.
 */
function WifiConnected({ network }: { network: WifiChoice }): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared']);
  const navigate = useNavigate();
  // Polled because the address may arrive after the join. Until then the open details show the
  // text for no data, and they fill in without being reopened.
  const { wifi } = useRobotNetworkInterfaces({ refetchInterval: POLL_MS });
  const [showsDetails, setShowsDetails] = useState(false);
  return (
    <Page header={t('wifi')}>
      <OddInfoScreen
        type="success"
        textSize="large"
        header={t('successfully_connected_to_network', { ssid: network.ssid })}
        flex="1"
      />
      <div className={styles.buttons}>
        <MediumButton
          buttonType="secondary"
          buttonText={t('view_network_details')}
          onClick={() => setShowsDetails(true)}
        />
        <MediumButton
          buttonText={formatText(t('shared:continue'), 'capitalize')}
          onClick={() => void navigate('/robot-settings/update-robot-during-onboarding')}
        />
      </div>
      {showsDetails && (
        <NetworkDetailsModal wifi={network} connection={wifi} onClose={() => setShowsDetails(false)} />
      )}
    </Page>
  );
}
