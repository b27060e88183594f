/*
 * Watches the robot's list of connections for one that came over USB, and shows either
 * instructions or success. The same page serves the first start and the later settings: the one
 * flag from useIsUnboxingFlowOngoing decides the step shown, where the back button leads and where
 * Continue leads.
 */
import type { ReactElement } from 'react';
import { useNavigate } from 'react-router';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { MediumButton } from '#components/touchscreen/MediumButton.tsx';
import { useConnectionsQuery } from '#core/data/system-queries.ts';
import { USB_AGENT } from '#core/upkeep/useRegisterAuditAgent.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { OddInfoScreen } from '../chrome/OddInfoScreen.tsx';
import { OnboardingPage } from '../shared/OnboardingPage.tsx';
import { useIsUnboxingFlowOngoing } from '../useIsUnboxingFlowOngoing.ts';
import styles from './network.module.css';

/**
 * In milliseconds. The page finds out about a plugged or unplugged computer with the next poll.
 */
const POLL_MS = 1000;

/** Waits for a computer on the robot's USB port. Its settings lead here as well, and get the user back. */
export function UsbSetupPage(): ReactElement {
  const { t } = useTranslation(['device_settings', 'branded', 'shared']);
  const navigate = useNavigate();
  // During the first start, back leads to the menu of network types and Continue to the emergency
  // stop. Otherwise both lead to the robot's settings, and no step is shown.
  const isFirstStart = useIsUnboxingFlowOngoing();
  // Before the first answer there is no data, and the empty list makes the page show the
  // instructions.
  const connections = useConnectionsQuery({ refetchInterval: POLL_MS }).data?.connections ?? [];
  // One connection with the USB agent is enough; connections with other agents don't count,
  // however many there are.
  const isConnected = connections.some(({ agent }) => agent === USB_AGENT);
  return (
    <OnboardingPage
      step={isFirstStart ? 2 : undefined}
      header={t('usb')}
      onClickBack={() => void navigate(isFirstStart ? '/network-setup' : '/robot-settings')}
    >
      {isConnected ? (
        <>
          <OddInfoScreen
            type="success"
            textSize="large"
            header={t('successfully_connected')}
            subText={t('branded:find_your_robot')}
            flex="1"
          />
          <MediumButton
            buttonText={formatText(t('shared:continue'), 'capitalize')}
            onClick={() => void navigate(isFirstStart ? '/emergency-stop' : '/robot-settings')}
          />
        </>
      ) : (
        <OddInfoScreen
          type="neutral"
          textSize="large"
          header={t('no_connection_found')}
          subText={
            <span className={styles.instructions}>
              {[
                t('connect_via_usb_description_1'),
                t('connect_via_usb_description_2'),
                t('branded:connect_via_usb_description_3'),
              ].map(step => (
                <StyledText key={step} as="span" oddStyle="level4HeaderRegular">
                  {step}
                </StyledText>
              ))}
            </span>
          }
          flex="1"
        />
      )}
    </OnboardingPage>
  );
}
