/*
 * Shows what is known about the USB-to-Ethernet adapter: its product, its manufacturer and, where
 * it applies, the version of its driver. Two selectors feed it, one for the device and one for the
 * state of the driver, and the component changes nothing itself. The driver's state decides about
 * the warning and the version, the device about whether there are values to show at all.
 */
import type { ReactElement } from 'react';
import { ExternalLink } from '#components/buttons/ExternalLink.tsx';
import { Banner } from '#components/notices/Banner.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { NOT_APPLICABLE, OUTDATED } from '#contract/system-info.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getU2EAdapterDevice, getU2EWindowsDriverStatus } from '../robots/usb-devices.ts';
import { useAppSelector } from '../store/hooks.ts';
import { U2E_DRIVER_UPDATE_URL } from '../web-addresses.ts';
import { CurrentValue, Setting } from './Setting.tsx';
import styles from './settings.module.css';

/** The adapter by which the older robot is reached over USB. On Windows its driver can be too old. */
export function UsbAdapterInformation(): ReactElement {
  const { t } = useTranslation('app_settings');
  // Null while no adapter is known; a line saying so then takes the place of the values. The names
  // are tested with || so that an empty string, like a missing one, gives way to the text for an
  // unknown name.
  const adapter = useAppSelector(getU2EAdapterDevice);
  // OUTDATED brings up the banner with the link to the driver update, and NOT_APPLICABLE hides the
  // driver version. With any other status the version is shown without the banner.
  const driverStatus = useAppSelector(getU2EWindowsDriverStatus);
  return (
    <Setting
      title={t('usb_to_ethernet_adapter_info')}
      description={t('usb_to_ethernet_adapter_info_description')}
    >
      {driverStatus === OUTDATED && (
        <Banner type="warning" marginY="0.5rem">
          <span>
            {t('usb_to_ethernet_adapter_toast_message')}{' '}
            <ExternalLink href={U2E_DRIVER_UPDATE_URL}>{t('usb_to_ethernet_adapter_link')}</ExternalLink>
          </span>
        </Banner>
      )}
      {adapter === null ? (
        <StyledText as="p" desktopStyle="bodyDefaultRegular" className={styles.nothing}>
          {t('usb_to_ethernet_not_connected')}
        </StyledText>
      ) : (
        <div className={styles.values}>
          <CurrentValue caption={t('usb_to_ethernet_adapter_description')}>
            {adapter.productName || t('usb_to_ethernet_unknown_product')}
          </CurrentValue>
          <CurrentValue caption={t('usb_to_ethernet_adapter_manufacturer')}>
            {adapter.manufacturerName || t('usb_to_ethernet_unknown_manufacturer')}
          </CurrentValue>
          {driverStatus !== NOT_APPLICABLE && (
            <CurrentValue caption={t('usb_to_ethernet_adapter_driver_version')}>
              {adapter.windowsDriverVersion || t('usb_to_ethernet_adapter_no_driver_version')}
            </CurrentValue>
          )}
        </div>
      )}
    </Setting>
  );
}
