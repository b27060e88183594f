/*
 * Renders the robot's connections one below the other, from two polled answers of the robot and
 * from the addresses in the store. The robot's answers supply the values that are shown, but the
 * check mark comes from the application's own list of addresses, so an interface can have an IP
 * address and still no check. Both ways to change the Wi-Fi, the network field and the disconnect
 * dialog, report through onNetworkChange.
 */
import { type ReactElement, type ReactNode, useState } from 'react';
import { createPortal } from 'react-dom';
import { Link } from 'react-router';
import { ExternalLink } from '#components/buttons/ExternalLink.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { Icon, type IconName } from '#components/icons/Icon.tsx';
import { Divider } from '#components/primitives/Divider.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { linkTextClass } from '#components/styles/text-styles.ts';
import { QUILLMARK_USB } from '#contract/robot-address.ts';
import { getModalPortalEl } from '#core/frame/portals.tsx';
import { listRobotAddresses } from '#core/robots/discovered-robots.ts';
import { useIsZevo } from '#core/robots/hooks.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { useIsEstopEngaged } from '#core/upkeep/useIsEstopEngaged.ts';
import { CONNECT_BY_USB_URL } from '#core/web-addresses.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { type NetworkInterfaceSummary, useRobotNetworkInterfaces } from '../network-interfaces.ts';
import { DisconnectModal } from './DisconnectModal.tsx';
import styles from './network.module.css';
import { SelectNetwork } from './SelectNetwork.tsx';
import { useTellWhile } from './useTellWhile.ts';
import { useCanDisconnect, useWifiList } from './wifi-networks.ts';

/**
 * The networks and the interfaces are polled apart, so after a change the SSID in the title and
 * the values below it can disagree for some seconds.
 */
const WIFI_LIST_POLL_MS = 10_000;
const INTERFACES_POLL_MS = 5000;

export interface RobotSettingsNetworkingProps {
  robotName: string;
  isRobotBusy: boolean;
  /**
   * Gets true when a join or a disconnect begins and false when it ends. It is a dependency of the
   * effect in useTellWhile, so a function that is new on each render would be told false and true
   * again while the change is still under way.
   */
  onNetworkChange: (isUnderWay: boolean) => void;
}

/** How the page's robot is connected, and its way onto another Wi-Fi network. */
export function RobotSettingsNetworking({
  robotName,
  isRobotBusy,
  onNetworkChange,
}: RobotSettingsNetworkingProps): ReactElement {
  const { t } = useTranslation('device_settings');
  // Picks the layout: a Zevo gets an Ethernet section and a separate USB section, another robot a
  // single wired section with the hints for setting it up.
  const isZevo = useIsZevo(robotName);
  // Blocks the choice of a network just as a busy robot does, but the disconnect button stays in
  // place and is only disabled, whereas a busy robot takes it away.
  const isStopped = useIsEstopEngaged(robotName);
  const networks = useWifiList({ refetchInterval: WIFI_LIST_POLL_MS });
  const { wifi, ethernet } = useRobotNetworkInterfaces({ refetchInterval: INTERFACES_POLL_MS });
  const addresses = useAppSelector(state => listRobotAddresses(state, robotName));
  const canDisconnect = useCanDisconnect(robotName);
  const [isDisconnecting, setIsDisconnecting] = useState(false);
  // Covers the dialog from its opening, so the time before the user confirms counts too.
  // SelectNetwork tells of its own joins through the same callback.
  useTellWhile(isDisconnecting, onNetworkChange);

  // Undefined when no listed network is active; the title is then the bare word for Wi-Fi.
  const activeSsid = networks.find(network => network.active)?.ssid;
  // An interface counts as live only if its address is among those known for this robot and that
  // very entry has the health status "ok". Null and undefined give false, which covers interfaces
  // that have no address or haven't been loaded yet.
  const isLive = (ip: string | null | undefined) =>
    ip != null && addresses.some(address => address.ip === ip && address.healthStatus === 'ok');
  // The USB section has no interface summary to go by, so it is recognised by one fixed address.
  const isUsbLive = isLive(QUILLMARK_USB);

  return (
    <section>
      <Connection
        icon="wifi"
        title={activeSsid ? `${t('wifi')} - ${activeSsid}` : t('wifi')}
        isLive={isLive(wifi?.ipAddress)}
      >
        <div className={styles.network_row}>
          <SelectNetwork isRobotBusy={isRobotBusy || isStopped} onNetworkChange={onNetworkChange} />
          {wifi?.ipAddress && canDisconnect && !isRobotBusy && (
            <SecondaryButton disabled={isStopped} onClick={() => setIsDisconnecting(true)}>
              {t('disconnect_from_wifi')}
            </SecondaryButton>
          )}
        </div>
        {wifi?.ipAddress && (
          <InterfaceValues
            summary={wifi}
            labels={[t('wireless_ip'), t('wireless_subnet_mask'), t('wireless_mac_address')]}
          />
        )}
      </Connection>
      <Divider marginY="1.5rem" />
      <Connection
        icon={isZevo ? 'ethernet' : 'usb'}
        title={isZevo ? t('ethernet') : t('wired_usb')}
        isLive={isLive(ethernet?.ipAddress)}
      >
        {ethernet?.ipAddress ? (
          <InterfaceValues
            summary={ethernet}
            labels={[t('wired_ip'), t('wired_subnet_mask'), t('wired_mac_address')]}
          />
        ) : (
          <Note>{isZevo ? t('not_connected_via_ethernet') : t('not_connected_via_wired_usb')}</Note>
        )}
        {!isZevo && (
          <>
            <ExternalLink href={CONNECT_BY_USB_URL}>{t('wired_usb_description')}</ExternalLink>
            <div>
              <Note>{t('usb_to_ethernet_description')}</Note>
              <Link to="/app-settings/advanced" className={linkTextClass('link')}>
                {t('go_to_advanced_settings')}
              </Link>
            </div>
          </>
        )}
      </Connection>
      {isZevo && (
        <>
          <Divider marginY="1.5rem" />
          <Connection icon="usb" title={t('usb')} isLive={isUsbLive}>
            <Note>{isUsbLive ? t('directly_connected_to_this_computer') : t('not_connected_via_usb')}</Note>
          </Connection>
        </>
      )}
      {isDisconnecting &&
        createPortal(
          <DisconnectModal robotName={robotName} onCancel={() => setIsDisconnecting(false)} />,
          getModalPortalEl(),
        )}
    </section>
  );
}

interface ConnectionProps {
  icon: IconName;
  title: string;
  /** The application reaches the robot this way. */
  isLive: boolean;
  children: ReactNode;
}

/**
 * The space for the check is rendered even when the connection isn't live, so the row has the same
 * parts either way.
 */
function Connection({ icon, title, isLive, children }: ConnectionProps): ReactElement {
  const { t } = useTranslation('device_settings');
  return (
    <div>
      <div className={styles.connection}>
        <span className={styles.check_space}>
          {isLive && <Icon name="qm-check" size="1rem" role="img" aria-label={t('connected')} />}
        </span>
        <Icon name={icon} size="1.25rem" />
        <StyledText as="h2" desktopStyle="bodyDefaultSemiBold" overflowWrap="anywhere">
          {title}
        </StyledText>
      </div>
      <div className={styles.details}>{children}</div>
    </div>
  );
}

function InterfaceValues({
  summary: { ipAddress, subnetMask, macAddress },
  labels,
}: {
  summary: NetworkInterfaceSummary;
  /**
   * Matched to the values by position: address, mask, MAC. They are plain strings, so the compiler
   * wouldn't notice two that are swapped. They also serve as React keys and therefore have to
   * differ from each other.
   */
  labels: [ip: string, mask: string, mac: string];
}): ReactElement {
  return (
    <dl className={styles.values}>
      {[ipAddress, subnetMask, macAddress].map((value, place) => (
        <div key={labels[place]}>
          <dt>
            <StyledText desktopStyle="bodyDefaultSemiBold">{labels[place]}</StyledText>
          </dt>
          <dd>
            <StyledText desktopStyle="bodyDefaultRegular">{value}</StyledText>
          </dd>
        </div>
      ))}
    </dl>
  );
}

function Note({ children }: { children: string }): ReactElement {
  return (
    <StyledText as="p" desktopStyle="bodyDefaultRegular">
      {children}
    </StyledText>
  );
}
