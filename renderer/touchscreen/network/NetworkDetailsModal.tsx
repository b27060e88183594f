/*
 * Lists a connection's addresses in a modal, for Wi-Fi and cable alike. Whether wifi is null
 * decides the title, the icon and whether there is a row for the security type. The values come
 * from the caller, which also decides when the modal is there.
 */
import type { ReactElement } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { NetworkInterfaceSummary } from '#renderer/robot-settings/network-interfaces.ts';
import styles from './network.module.css';

export interface NetworkDetailsModalProps {
  /** Null for the cable. */
  wifi: { ssid: string; securityType: string | undefined } | null;
  /**
   * Null when there is no such interface; the rows then stay, each with the text for no data.
   */
  connection: NetworkInterfaceSummary | null;
  onClose: () => void;
}

/** The addresses that a network's administrator asks for. */
export function NetworkDetailsModal({ wifi, connection, onClose }: NetworkDetailsModalProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared']);
  // The keys serve as translation keys for the labels, and their order is the order on the screen.
  // Spreading a null wifi adds nothing, so the cable gets three rows and Wi-Fi four. An undefined
  // security type still keeps its row.
  const rows = {
    ip_address: connection?.ipAddress,
    ...(wifi && { security_type: wifi.securityType }),
    subnet_mask: connection?.subnetMask,
    mac_address: connection?.macAddress,
  };
  return (
    <OddModal
      header={{
        title: wifi?.ssid ?? t('ethernet'),
        iconName: wifi ? 'wifi' : 'ethernet',
        iconColor: COLORS.black90,
        hasExitIcon: true,
      }}
      onOutsideClick={onClose}
    >
      <dl className={styles.details}>
        {(Object.keys(rows) as (keyof typeof rows)[]).map(name => (
          <div key={name} className={styles.detail}>
            <dt>
              <StyledText oddStyle="bodyTextSemiBold">{t(name)}</StyledText>
            </dt>
            <dd>
              <StyledText oddStyle="bodyTextRegular">
                {rows[name] ?? formatText(t('shared:no_data'), 'titleCase')}
              </StyledText>
            </dd>
          </div>
        ))}
      </dl>
    </OddModal>
  );
}
