import type { ReactElement } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { showModal } from '#core/frame/modals.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from '../tallyguard.module.css';
import { UserDialog } from './UserModal.tsx';

interface OneTimePasswordDialogProps {
  password: string;
  message: string;
  onConfirm: () => void;
  onClose: () => void;
}

/**
 * The only place where a one-time password ever shows. It does so wherever the user is by then: a login that ends, or a
 * page that is left, takes the dialog away that has asked the robot for it. Resolves with whether the user has confirmed.
 */
export function showOneTimePassword(password: string, message: string): Promise<boolean> {
  return showModal(close => (
    <OneTimePasswordDialog
      password={password}
      message={message}
      onConfirm={() => close(true)}
      onClose={() => close(false)}
    />
  ));
}

function OneTimePasswordDialog({
  password,
  message,
  onConfirm,
  onClose,
}: OneTimePasswordDialogProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared']);
  return (
    <UserDialog title={t('desktop_add_user')} currentStep={2} totalSteps={2} onExit={onClose}>
      <div className={styles.dialog_content}>
        <div>
          <StyledText as="h2" desktopStyle="headingSmallBold">
            {t('desktop_one_time_password')}
          </StyledText>
          <StyledText as="p" desktopStyle="bodyDefaultRegular">
            {message}
          </StyledText>
        </div>
        <output aria-label={t('desktop_one_time_password')} className={styles.secret}>
          {password}
        </output>
        <div className={styles.buttons}>
          <PrimaryButton onClick={() => onConfirm()}>
            {formatText(t('shared:confirm'), 'capitalize')}
          </PrimaryButton>
        </div>
      </div>
    </UserDialog>
  );
}
