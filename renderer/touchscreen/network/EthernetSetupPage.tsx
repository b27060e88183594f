/*
 * Shows whether the robot's Ethernet interface has an address yet, and lets the user go on once it
 * has. The interface is polled, and what is drawn follows from the latest answer, so the page
 * turns from waiting to success, or back, without a press. The details can be opened in either
 * state, and an open modal gets the new values with each poll.
 */
import { type ReactElement, useState } from 'react';
import { useNavigate } from 'react-router';
import { MediumButton } from '#components/touchscreen/MediumButton.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useRobotNetworkInterfaces } from '#renderer/robot-settings/network-interfaces.ts';
import { OddInfoScreen } from '../chrome/OddInfoScreen.tsx';
import { OnboardingPage } from '../shared/OnboardingPage.tsx';
import { NetworkDetailsModal } from './NetworkDetailsModal.tsx';
import styles from './network.module.css';

/**
 * The time between two looks at the interfaces, in milliseconds.
 */
const POLL_MS = 5000;

/** Waits for a new robot's network cable. */
export function EthernetSetupPage(): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared']);
  const navigate = useNavigate();
  const { ethernet } = useRobotNetworkInterfaces({ refetchInterval: POLL_MS });
  const [showsDetails, setShowsDetails] = useState(false);
  // Both the address and the mask must be there. The loose comparison also catches the undefined
  // that a missing interface gives, so the second half can read ethernet directly. An address with
  // a null mask still counts as not connected.
  const isConnected = ethernet?.ipAddress != null && ethernet.subnetMask !== null;
  return (
    <OnboardingPage step={2} header={t('ethernet')} onClickBack={() => void navigate('/network-setup')}>
      {isConnected ? (
        <OddInfoScreen type="success" textSize="large" header={t('successfully_connected')} flex="1" />
      ) : (
        <OddInfoScreen
          type="neutral"
          textSize="large"
          header={t('no_network_found')}
          subText={t('ethernet_connection_description')}
          flex="1"
        />
      )}
      <div className={styles.buttons}>
        <MediumButton
          buttonType={isConnected ? 'secondary' : 'primary'}
          buttonText={t('view_network_details')}
          onClick={() => setShowsDetails(true)}
        />
        {isConnected && (
          <MediumButton
            buttonText={formatText(t('shared:continue'), 'capitalize')}
            onClick={() => void navigate('/robot-settings/update-robot-during-onboarding')}
          />
        )}
      </div>
      {showsDetails && (
        <NetworkDetailsModal wifi={null} connection={ethernet} onClose={() => setShowsDetails(false)} />
      )}
    </OnboardingPage>
  );
}
