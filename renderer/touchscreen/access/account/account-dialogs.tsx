/*
 * Provides the dialogs around account actions: one that asks before an action and one that shows a
 * password once. The first is rendered by the page that needs it and is controlled by its props.
 * The second is opened through a function and belongs to the host of all modals, so it does not
 * vanish with the page that called for it.
 */
import type { ReactElement } from 'react';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { showModal } from '#core/frame/modals.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from '../access.module.css';

export interface ConfirmModalProps {
  title: string;
  description: string;
  confirmButtonText: string;
  isLoading: boolean;
  onCancel: () => void;
  onConfirm: () => void;
}

/**
 * A tap outside counts as cancelling. While isLoading is set, the confirm button is disabled and
 * shows a spinner, so the action cannot be started twice; cancelling stays possible, and what it
 * does is up to the caller.
 */
export function ConfirmModal({
  title,
  description,
  confirmButtonText,
  isLoading,
  onCancel,
  onConfirm,
}: ConfirmModalProps): ReactElement {
  const { t } = useTranslation('device_settings');
  return (
    <OddModal
      header={{ title, iconName: 'information', iconColor: COLORS.black90 }}
      onOutsideClick={() => onCancel()}
    >
      <StyledText oddStyle="bodyTextRegular">{description}</StyledText>
      <LayoutBox gap="0.5rem" marginTop="2rem">
        <SmallButton
          flex="1"
          buttonType="secondary"
          buttonText={t('odd_cancel_button')}
          onClick={() => onCancel()}
        />
        <SmallButton
          flex="1"
          buttonType="alert"
          buttonText={confirmButtonText}
          disabled={isLoading}
          iconName={isLoading ? 'qm-spinner' : undefined}
          iconPlacement={isLoading ? 'startIcon' : undefined}
          onClick={() => onConfirm()}
        />
      </LayoutBox>
    </OddModal>
  );
}

interface OneTimePasswordModalProps {
  password: string;
  onConfirm: () => void;
}

/**
 * The only place where the password ever shows. It does so on every page: a login that has ended meanwhile takes the one
 * away that has asked the robot for it.
 */
export function showOneTimePassword(password: string): void {
  // The result is not awaited, so the caller goes on at once, for example to its success toast,
  // while the dialog is still open. The function that closes the modal serves as the confirmation.
  void showModal(close => <OneTimePasswordModal password={password} onConfirm={close} />);
}

/**
 * The button and a tap outside do the same: both call onConfirm, which closes the dialog.
 */
function OneTimePasswordModal({ password, onConfirm }: OneTimePasswordModalProps): ReactElement {
  const { t } = useTranslation('device_settings');
  return (
    <OddModal
      modalSize="smallMedium"
      header={{ title: t('odd_one_time_password_title') }}
      onOutsideClick={() => onConfirm()}
    >
      <LayoutBox flexDirection="column" gap="1.5rem">
        <StyledText oddStyle="bodyTextRegular">{t('odd_one_time_password_description')}</StyledText>
        <StyledText oddStyle="level4HeaderSemiBold" className={styles.secret}>
          {password}
        </StyledText>
        <SmallButton buttonText={t('confirm')} onClick={() => onConfirm()} />
      </LayoutBox>
    </OddModal>
  );
}
