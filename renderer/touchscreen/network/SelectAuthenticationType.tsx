/*
 * Lets the user pick how a Wi-Fi network is secured. The choice belongs to the parent, which
 * passes it in and hears of each change, while this component keeps only whether the modal about
 * other security types is open. That modal offers a way out of the Wi-Fi setup, to the USB page.
 */
import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { useNavigate } from 'react-router';
import { RadioButton } from '#components/choices/RadioButton.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { SECURITY_NONE, SECURITY_WPA_PSK } from '#contract/robot-api/system.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useRobotNetworkInterfaces } from '#renderer/robot-settings/network-interfaces.ts';
import styles from './network.module.css';
import type { TouchscreenSecurityType } from './wifi-request.ts';

/**
 * The security types on offer, in the order of the buttons. The values are the contract's
 * constants and go to the parent unchanged; a further type must also be part of
 * TouchscreenSecurityType.
 */
const SECURITY_TYPES = [
  { value: SECURITY_WPA_PSK, label: 'wpa2_personal', description: 'wpa2_personal_description' },
  { value: SECURITY_NONE, label: 'shared:none', description: 'none_description' },
] as const;

export interface SelectAuthenticationTypeProps {
  /**
   * One of the values above; the button with the same value is shown as selected.
   */
  selectedAuthType: TouchscreenSecurityType;
  setSelectedAuthType: (securityType: TouchscreenSecurityType) => void;
}

export function SelectAuthenticationType({
  selectedAuthType,
  setSelectedAuthType,
}: SelectAuthenticationTypeProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared']);
  // Needed only for the MAC address. No interval is asked for here, and the line with the address
  // is left out as long as there is none.
  const { wifi } = useRobotNetworkInterfaces();
  // The modal is mounted only while this is true, and goes through a portal to the top element,
  // outside the layout of this step.
  const [showsAlternatives, setShowsAlternatives] = useState(false);
  return (
    <>
      <div className={styles.choices}>
        {SECURITY_TYPES.map(({ value, label, description }) => (
          <RadioButton
            key={value}
            buttonLabel={t(label)}
            buttonSubLabel={{ label: t(description), align: 'vertical' }}
            buttonValue={value}
            isSelected={value === selectedAuthType}
            onChange={() => setSelectedAuthType(value)}
          />
        ))}
      </div>
      <div className={styles.below_choices}>
        {wifi?.macAddress && (
          <StyledText oddStyle="level4HeaderRegular">
            {t('your_mac_address_is', { macAddress: wifi.macAddress })}
          </StyledText>
        )}
        <SmallButton
          buttonType="tertiaryLowLight"
          buttonText={t('need_another_security_type')}
          onClick={() => setShowsAlternatives(true)}
        />
      </div>
      {showsAlternatives &&
        createPortal(
          <AlternativeSecurityTypeModal onClose={() => setShowsAlternatives(false)} />,
          getTopPortalEl(),
        )}
    </>
  );
}

/**
 * Explains the other security types and points to USB instead. A press outside it closes it and
 * leaves the user at the same step.
 */
function AlternativeSecurityTypeModal({ onClose }: { onClose: () => void }): ReactElement {
  const { t } = useTranslation(['device_settings', 'branded']);
  const navigate = useNavigate();
  return (
    <OddModal
      modalSize="small"
      header={{ title: t('alternative_security_types'), hasExitIcon: true }}
      className={styles.dialog}
      onOutsideClick={onClose}
    >
      <StyledText as="p" oddStyle="bodyTextRegular">
        {t('branded:alternative_security_types_description')}
      </StyledText>
      <SmallButton
        buttonText={t('connect_via', { type: t('usb') })}
        onClick={() => {
          // Closes the modal as well as navigating, so that its state doesn't depend on the new
          // route replacing this step.
          onClose();
          void navigate('/network-setup/usb');
        }}
      />
    </OddModal>
  );
}
