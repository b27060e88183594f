/*
 * Lists Wi-Fi and Ethernet with their connection state and leads to the page of each. The state
 * comes from one hook; both rows use the same button component, which only displays what it is
 * given and passes taps on. Moving between pages is done by setting the current option, where null
 * leaves the network settings.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Chip } from '#components/choices/Chip.tsx';
import { Icon, type IconName } from '#components/icons/Icon.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useNetworkConnection } from '#renderer/robot-settings/useNetworkConnection.ts';
import { ChildNavigation } from '../../chrome/ChildNavigation.tsx';
import pageStyles from '../settings.module.css';
import type { SettingsPageProps } from '../settings-option.ts';
import styles from './network-settings.module.css';

export function NetworkSettings({ setCurrentOption }: SettingsPageProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const { isWifiConnected, isEthernetConnected, activeSsid } = useNetworkConnection();
  return (
    <>
      <ChildNavigation header={t('network_settings')} onClickBack={() => setCurrentOption(null)} />
      <div className={pageStyles.page}>
        <NetworkSettingButton
          iconName="wifi"
          buttonTitle={t('wifi')}
          networkName={activeSsid}
          isConnected={isWifiConnected}
          onClick={() => setCurrentOption('RobotSettingsWifi')}
        />
        <NetworkSettingButton
          iconName="ethernet"
          buttonTitle={t('ethernet')}
          isConnected={isEthernetConnected}
          onClick={() => setCurrentOption('EthernetConnectionDetails')}
        />
      </div>
    </>
  );
}

interface NetworkSettingButtonProps {
  iconName: IconName;
  buttonTitle: string;
  /**
   * Left out for Ethernet, while Wi-Fi passes the active SSID, which may be null. In both cases,
   * as with an empty name, the second line isn't rendered.
   */
  networkName?: string | null;
  /**
   * Drives the highlight, the chip's type and its text together, so they can't disagree.
   */
  isConnected: boolean;
  /**
   * Called without arguments: the button drops the click event on the way, so a handler can't
   * mistake it for a value.
   */
  onClick: () => void;
}

function NetworkSettingButton({
  iconName,
  buttonTitle,
  networkName,
  isConnected,
  onClick,
}: NetworkSettingButtonProps): ReactElement {
  const { t } = useTranslation('device_settings');
  return (
    <Btn
      type="button"
      className={clsx(styles.connection, isConnected && styles.connected)}
      onClick={() => onClick()}
    >
      <Icon name={iconName} size="3rem" flex="none" />
      <span className={styles.names}>
        <StyledText as="span" oddStyle="level4HeaderSemiBold">
          {buttonTitle}
        </StyledText>
        {networkName && (
          <StyledText as="span" oddStyle="bodyTextRegular" className={styles.network_name}>
            {networkName}
          </StyledText>
        )}
      </span>
      <Chip
        type={isConnected ? 'success' : 'neutral'}
        text={t(isConnected ? 'connected' : 'not_connected')}
        iconName="connection-status"
        background={false}
      />
      <Icon name="chevron-right" size="3rem" flex="none" />
    </Btn>
  );
}
