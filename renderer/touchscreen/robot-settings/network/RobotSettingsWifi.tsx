/*
 * Shows the network that the robot is on above the list of networks, and hands the steps of
 * joining one to `WifiSetup`. That component gets the page frame, a password title and a function
 * that renders the list; the actions it passes to that function go straight on to the list. The
 * connected network is found in the Wi-Fi list, while its connection data comes from the network
 * interfaces.
 */
import { type ReactElement, useState } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useWifiList } from '#renderer/robot-settings/network/wifi-networks.ts';
import { useRobotNetworkInterfaces } from '#renderer/robot-settings/network-interfaces.ts';
import { ChildNavigation } from '../../chrome/ChildNavigation.tsx';
import { NetworkDetailsModal } from '../../network/NetworkDetailsModal.tsx';
import { type WifiPageProps, WifiSetup } from '../../network/WifiSetup.tsx';
import { DisplayWifiList } from '../../shared/DisplayWifiList.tsx';
import pageStyles from '../settings.module.css';
import type { SettingsPageProps } from '../settings-option.ts';
import styles from './network-settings.module.css';

/**
 * Used for both the list and the interfaces.
 */
const POLL_MS = 5000;

/** The robot's Wi-Fi network, and the others that it could join. */
export function RobotSettingsWifi({ setCurrentOption }: SettingsPageProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const list = useWifiList({ refetchInterval: POLL_MS });
  return (
    <WifiSetup
      Page={Page}
      passwordTitle={t('wifi')}
      renderList={actions => (
        <Page header={t('wifi')} onClickBack={() => setCurrentOption('NetworkSettings')}>
          <ConnectedNetwork />
          <DisplayWifiList list={list} {...actions} />
        </Page>
      )}
    />
  );
}

/**
 * Defined at module level because it is passed as a component: created inside a render it would be
 * a new type each time, and React would remount its children and drop their state.
 */
function Page({ children, ...header }: WifiPageProps): ReactElement {
  return (
    <>
      <ChildNavigation {...header} />
      <div className={pageStyles.page}>{children}</div>
    </>
  );
}

/** Nothing while the robot is on none. */
function ConnectedNetwork(): ReactElement | null {
  const { t } = useTranslation('device_settings');
  const network = useWifiList().find(({ active }) => active);
  const { wifi } = useRobotNetworkInterfaces({ refetchInterval: POLL_MS });
  const [showsDetails, setShowsDetails] = useState(false);
  // The hooks above must run before this return. The component stays mounted while it renders
  // nothing, so `showsDetails` survives a dropped connection, and an open modal shows again once a
  // network is active.
  if (!network) return null;
  return (
    <>
      <StyledText as="h2" oddStyle="level4HeaderSemiBold">
        {t('connected_network')}
      </StyledText>
      <Btn
        type="button"
        className={`${styles.connection} ${styles.connected}`}
        onClick={() => setShowsDetails(true)}
      >
        <Icon name="wifi" size="2.5rem" flex="none" />
        <StyledText as="span" oddStyle="level4HeaderSemiBold" className={styles.names}>
          {network.ssid}
        </StyledText>
        <span className={styles.details_link}>
          <Icon name="information" size="2.5rem" />
          <StyledText as="span" oddStyle="bodyTextSemiBold">
            {t('view_details')}
          </StyledText>
        </span>
      </Btn>
      <StyledText as="h2" oddStyle="level4HeaderSemiBold" marginTop="1rem">
        {t('other_networks')}
      </StyledText>
      {showsDetails && (
        <NetworkDetailsModal wifi={network} connection={wifi} onClose={() => setShowsDetails(false)} />
      )}
    </>
  );
}
