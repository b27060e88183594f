/*
 * Shows the robot's wired IP address, subnet mask and MAC address as read-only rows, polled every
 * 10 seconds. Going back leads to the network page and not straight out of the network settings.
 */
import type { ReactElement } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useRobotNetworkInterfaces } from '#renderer/robot-settings/network-interfaces.ts';
import { ChildNavigation } from '../../chrome/ChildNavigation.tsx';
import styles from '../settings.module.css';
import type { SettingsPageProps } from '../settings-option.ts';
import { ValueRow } from '../ValueRow.tsx';

const POLL_MS = 10_000;

export function EthernetConnectionDetails({ setCurrentOption }: SettingsPageProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared']);
  // `ethernet` may be missing altogether, or present with null fields. Both show the no-data text
  // in the rows, but the hint below them needs an address that is strictly null: with no interface
  // at all it stays hidden.
  const { ethernet } = useRobotNetworkInterfaces({ refetchInterval: POLL_MS });
  const noData = formatText(t('shared:no_data'), 'capitalize');
  return (
    <>
      <ChildNavigation header={t('ethernet')} onClickBack={() => setCurrentOption('NetworkSettings')} />
      <div className={styles.page}>
        <ValueRow title={t('ip_address')} value={ethernet?.ipAddress ?? noData} />
        <ValueRow title={t('subnet_mask')} value={ethernet?.subnetMask ?? noData} />
        <ValueRow title={t('mac_address')} value={ethernet?.macAddress ?? noData} />
        {ethernet?.ipAddress === null && (
          <StyledText as="p" oddStyle="level4HeaderRegular" textAlign="center" marginTop="1.5rem">
            {t('ethernet_connection_description')}
          </StyledText>
        )}
      </div>
    </>
  );
}
