/*
 * Greets the user at the first start and leads on to the network setup. It reads no robot data and
 * keeps no state of its own, so its button works at once.
 */
import type { ReactElement } from 'react';
import { useNavigate } from 'react-router';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { WelcomePicture } from '#components/scenes/pictures/RobotPictures.tsx';
import { MediumButton } from '#components/touchscreen/MediumButton.tsx';
import { useNewsHold } from '#core/frame/toaster-context.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './onboarding.module.css';

export function Welcome(): ReactElement {
  useNewsHold();
  // The title comes from the branded texts and the button from the shared ones; the description
  // has no prefix and so belongs to device_settings, the first in the list.
  const { t } = useTranslation(['device_settings', 'branded', 'shared']);
  const navigate = useNavigate();
  return (
    <div className={styles.greeting}>
      <WelcomePicture />
      <StyledText as="h1" oddStyle="level2HeaderBold">
        {t('branded:welcome_title')}
      </StyledText>
      <StyledText as="p" oddStyle="level4HeaderRegular">
        {t('welcome_description')}
      </StyledText>
      <MediumButton
        buttonCategory="rounded"
        buttonText={t('shared:get_started')}
        onClick={() => void navigate('/network-setup')}
      />
    </div>
  );
}
