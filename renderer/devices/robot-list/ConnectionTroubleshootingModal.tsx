/*
 * Shows a dialog with advice for a robot that does not answer: one list of steps for the network,
 * one for USB, then the support address and a link to further help. The dialog holds no state of
 * its own. Whoever renders it decides when it is there, and has to take it away in onClose.
 */
import type { ReactElement } from 'react';
import { ExternalLink } from '#components/buttons/ExternalLink.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { CONNECTION_TROUBLESHOOTING_URL, SUPPORT_EMAIL } from '#core/web-addresses.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './ConnectionTroubleshootingModal.module.css';

/** Helps to reach a robot that the application knows but can't talk to. */
export function ConnectionTroubleshootingModal({ onClose }: { onClose: () => void }): ReactElement {
  const { t } = useTranslation('devices_landing');
  return (
    <Modal title={t('why_is_this_robot_unavailable')} onClose={onClose}>
      <div className={styles.advice}>
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {t('connection_troubleshooting_intro')}
        </StyledText>
        <TroubleshootingSteps
          label={t('via_network')}
          steps={[t('check_power'), t('check_same_network'), t('restart_robot'), t('restart_app')]}
        />
        <TroubleshootingSteps
          label={t('via_usb')}
          steps={[t('check_power'), t('check_cables'), t('reconnect_usb'), t('restart_app')]}
        />
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {t('contact_support', { support_email: SUPPORT_EMAIL })}
        </StyledText>
        <ExternalLink href={CONNECTION_TROUBLESHOOTING_URL}>
          {t('learn_more_about_connection_problems')}
        </ExternalLink>
      </div>
    </Modal>
  );
}

/**
 * Draws one list of steps. The text of a step is also its React key, so the steps within a list
 * must differ from each other. The same step may stand in both lists, as check_power and
 * restart_app do, because keys need to be unique among siblings only. The colon is added here, so
 * label comes without one.
 */
export function TroubleshootingSteps({ label, steps }: { label: string; steps: string[] }): ReactElement {
  return (
    <div>
      <StyledText as="h3" desktopStyle="bodyDefaultSemiBold">
        {label}:
      </StyledText>
      <ul className={styles.steps}>
        {steps.map(step => (
          <StyledText as="li" key={step} desktopStyle="bodyDefaultRegular">
            {step}
          </StyledText>
        ))}
      </ul>
    </div>
  );
}
