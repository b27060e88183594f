/*
 * Asks the user to confirm a change of settings, in a dialog rendered into the topmost portal
 * element. It has no state and doesn't close itself: it stays until the caller stops rendering it,
 * so both callbacks have to see to that.
 */
import type { ReactElement } from 'react';
import { createPortal } from 'react-dom';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { ModalHeader } from '#components/overlays/ModalHeader.tsx';
import { ModalShell } from '#components/overlays/ModalShell.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './tallyguard.module.css';

export interface SettingsConfirmModalProps {
  title: string;
  heading: string;
  description: string;
  /**
   * Passed already translated; its capitals are set here, as for the cancel button.
   */
  confirmLabel: string;
  onConfirm: () => void;
  onCancel: () => void;
  /**
   * Blocks only the confirm button; the user can still cancel.
   */
  isConfirmDisabled?: boolean;
}

export function SettingsConfirmModal({
  title,
  heading,
  description,
  confirmLabel,
  onConfirm,
  onCancel,
  isConfirmDisabled = false,
}: SettingsConfirmModalProps): ReactElement {
  const { t } = useTranslation('shared');
  // The portal moves the DOM nodes, not the place in the React tree: React events from the dialog
  // still bubble to the component that renders it.
  return createPortal(
    <ModalShell width="37.125rem" header={<ModalHeader title={title} />}>
      <div className={styles.confirmation}>
        <Icon name="qm-alert" className={styles.confirmation_icon} aria-hidden />
        <StyledText as="h2" desktopStyle="headingSmallBold">
          {heading}
        </StyledText>
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {description}
        </StyledText>
      </div>
      <div className={styles.dialog_buttons}>
        <SecondaryButton data-closes-dialog onClick={() => onCancel()}>
          {formatText(t('cancel'), 'capitalize')}
        </SecondaryButton>
        <PrimaryButton disabled={isConfirmDisabled} onClick={() => onConfirm()}>
          {formatText(confirmLabel, 'capitalize')}
        </PrimaryButton>
      </div>
    </ModalShell>,
    getTopPortalEl(),
  );
}
