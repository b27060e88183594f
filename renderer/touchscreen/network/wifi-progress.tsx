/*
 * Draws what follows a request to join a network: a spinner while the attempt runs, and an error
 * screen with the ways out of it. Neither part holds state, so the parent decides which one shows,
 * for which network and what the buttons lead to.
 */
import type { ReactElement } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { MediumButton } from '#components/touchscreen/MediumButton.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { OddInfoScreen } from '../chrome/OddInfoScreen.tsx';
import styles from './network.module.css';

/**
 * The status role makes this a live region, so assistive technology can announce the text without
 * moving the focus.
 */
export function ConnectingNetwork({ ssid }: { ssid: string }): ReactElement {
  const { t } = useTranslation('device_settings');
  return (
    <div className={styles.connecting} role="status">
      <Icon name="qm-spinner" size="5rem" spin aria-label="spinner" />
      <StyledText oddStyle="level3HeaderBold">{t('connecting_to', { ssid })}</StyledText>
    </div>
  );
}

export interface FailedToConnectProps {
  selectedSsid: string;
  /**
   * Left out when isInvalidPassword is true, as the header then gives the reason by itself.
   */
  errorMessage: string | null;
  isInvalidPassword: boolean;
  /** Without it the attempt is still under way. */
  handleTryAgain?: () => void;
  /**
   * Its button is there with or without handleTryAgain, so the user can leave even an attempt that
   * hasn't ended.
   */
  handleChangeNetwork: () => void;
}

export function FailedToConnect({
  selectedSsid,
  errorMessage,
  isInvalidPassword,
  handleTryAgain,
  handleChangeNetwork,
}: FailedToConnectProps): ReactElement {
  // Keys without a prefix belong to device_settings; those from the other namespace carry theirs,
  // as 'shared:try_again' does.
  const { t } = useTranslation(['device_settings', 'shared']);
  return (
    <>
      <OddInfoScreen
        type="error"
        textSize="large"
        header={t(isInvalidPassword ? 'incorrect_password_for_ssid' : 'failed_to_connect_to_ssid', {
          ssid: selectedSsid,
        })}
        subText={isInvalidPassword ? undefined : errorMessage}
        flex="1"
      />
      <div className={styles.buttons}>
        <MediumButton
          buttonType="secondary"
          buttonText={t('change_network')}
          onClick={() => handleChangeNetwork()}
        />
        {handleTryAgain && (
          <MediumButton
            buttonText={formatText(t('shared:try_again'), 'capitalize')}
            onClick={() => handleTryAgain()}
          />
        )}
      </div>
    </>
  );
}
