/*
 * Greets the user at the end of the first set-up and plays a light animation on the robot's status
 * bar. Closing it, by the button or by a tap outside, clears the stored set-up route and then has
 * the owner hide the dialog.
 */
import { type ReactElement, useEffect, useEffectEvent } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { updateConfigValue } from '#contract/actions/config.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { useAppDispatch } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { playStatusBarAnimation } from '../shared/status-bar.ts';
import styles from './dashboard.module.css';
import { WelcomePicture } from './WelcomePicture.tsx';

interface WelcomeModalProps {
  setShowWelcomeModal: (isShown: boolean) => void;
}

/** Ends the robot's first set-up. */
export function WelcomeModal({ setShowWelcomeModal }: WelcomeModalProps): ReactElement {
  const { t } = useTranslation(['device_details', 'shared']);
  const dispatch = useAppDispatch();
  const host = useApiHost();
  // An effect event reads the current host without becoming a dependency, so the animation is
  // started on mounting and not again when the host changes.
  const celebrate = useEffectEvent(() => void playStatusBarAnimation(host, 'disco'));
  useEffect(() => celebrate(), []);

  // Hiding the dialog alone wouldn't be enough: the route in the config outlives this component,
  // so it is set to null as well.
  function close(): void {
    dispatch(updateConfigValue('onDeviceDisplaySettings.unfinishedUnboxingFlowRoute', null));
    setShowWelcomeModal(false);
  }

  return (
    <OddModal modalSize="small" onOutsideClick={close}>
      <div className={styles.welcome}>
        <WelcomePicture />
        <StyledText as="h2" oddStyle="level4HeaderBold">
          {t('welcome_to_your_dashboard')}
        </StyledText>
        <StyledText oddStyle="bodyTextRegular">{t('welcome_modal_description')}</StyledText>
        <SmallButton width="100%" marginTop="1rem" buttonText={t('shared:next')} onClick={close} />
      </div>
    </OddModal>
  );
}
