/*
 * Shows whether the emergency stop is plugged in and holds the user at this step of the setup
 * while the robot reports it missing. The status is asked for again and again, so plugging the
 * stop in changes the picture and frees the button without a tap.
 */
import type { ReactElement } from 'react';
import { useNavigate } from 'react-router';
import { Icon } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { EstopPicture } from '#components/scenes/pictures/ObjectPictures.tsx';
import { MediumButton } from '#components/touchscreen/MediumButton.tsx';
import { useEstopStatusQuery } from '#core/data/hardware-queries.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { OnboardingPage } from '../shared/OnboardingPage.tsx';
import styles from './onboarding.module.css';

/**
 * Ten seconds between two requests, so the page can lag behind the plug by about that long.
 */
const POLL_MS = 10_000;

/** A new robot moves only with its emergency stop plugged in. */
export function EstopSetupPage(): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared']);
  const navigate = useNavigate();
  // Only 'notPresent' counts as missing. This asks whether a stop is there, not whether it is
  // pressed, so a connected one doesn't block the way whatever else its status tells.
  const isMissing = useEstopStatusQuery({ refetchInterval: POLL_MS }).data?.data.status === 'notPresent';
  return (
    <OnboardingPage step={4} header={t('install_e_stop')}>
      {isMissing ? (
        <div className={styles.estop}>
          <EstopPicture />
          <StyledText oddStyle="level3HeaderBold">{t('e_stop_not_connected')}</StyledText>
        </div>
      ) : (
        <div className={`${styles.estop} ${styles.estop_connected}`}>
          <span className={styles.estop_icon}>
            <Icon name="qm-check" size="3.75rem" data-testid="EmergencyStop_connected_icon" />
          </span>
          <StyledText oddStyle="level3HeaderBold">{t('e_stop_connected')}</StyledText>
        </div>
      )}
      <MediumButton
        buttonText={formatText(t('shared:continue'), 'capitalize')}
        disabled={isMissing}
        onClick={() => void navigate('/robot-settings/rename-robot')}
      />
    </OnboardingPage>
  );
}
