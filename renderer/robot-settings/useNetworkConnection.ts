import type { IconName } from '#components/icons/Icon.tsx';
import { useWifiListQuery } from '#core/data/system-queries.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useRobotNetworkInterfaces } from './network-interfaces.ts';

const NETWORK_POLL_MS = 10_000;

export interface NetworkConnection {
  isWifiConnected: boolean;
  isEthernetConnected: boolean;
  /** A robot can't tell whether a computer is on its cable. */
  isUsbConnected: false;
  /** In one line, for the user: the name of the network where there is only Wi-Fi. */
  connectionStatus: string;
  activeSsid: string | null;
  icon: Extract<IconName, 'wifi' | 'ethernet'> | null;
}

/** How the page's robot is connected, in short. */
export function useNetworkConnection(): NetworkConnection {
  const { t, language } = useTranslation('device_settings');
  const polling = { refetchInterval: NETWORK_POLL_MS };
  const networks = useWifiListQuery(polling).data?.list ?? [];
  const { wifi, ethernet } = useRobotNetworkInterfaces(polling);
  const activeSsid = networks.find(network => network.active)?.ssid ?? null;
  const isWifiConnected = wifi?.ipAddress != null;
  const isEthernetConnected = ethernet?.ipAddress != null;

  function describeConnection(): string {
    if (!isEthernetConnected) return isWifiConnected ? (activeSsid ?? '') : t('not_connected');
    const networkInterface = new Intl.ListFormat(language).format([
      ...(isWifiConnected ? [t('wifi')] : []),
      t('ethernet'),
    ]);
    return t('connected_via', { networkInterface });
  }

  return {
    isWifiConnected,
    isEthernetConnected,
    isUsbConnected: false,
    connectionStatus: describeConnection(),
    activeSsid,
    icon: isEthernetConnected ? 'ethernet' : isWifiConnected ? 'wifi' : null,
  };
}
