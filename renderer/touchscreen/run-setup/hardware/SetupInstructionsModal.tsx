/*
 * Shows a modal with a help page's address as plain text and as a QR code, so that the user can
 * open it on another device. It holds no state and leaves closing to the parent.
 */
import type { ReactElement } from 'react';
import { createPortal } from 'react-dom';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { getModalPortalEl } from '#core/frame/portals.tsx';
import { MODULES_HELP } from '#renderer/devices/help-pages.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './hardware.module.css';

/** Tells where to read how modules are set up. */
export function SetupInstructionsModal({ onClose }: { onClose: () => void }): ReactElement {
  const { t } = useTranslation(['protocol_setup', 'branded']);
  // Text and code both come from MODULES_HELP, so they change together. The text column has a
  // minWidth of 0, which lets it shrink below the length of the address; otherwise a long address
  // could push the fixed 178 pixel image aside.
  return createPortal(
    <OddModal
      header={{
        title: formatText(t('setup_instructions'), 'capitalize'),
        iconName: 'information',
        iconColor: COLORS.black90,
      }}
      onOutsideClick={onClose}
    >
      <LayoutBox gap="2.5rem">
        <LayoutBox flexDirection="column" gap="1rem" flex="1" minWidth="0">
          <StyledText oddStyle="bodyTextRegular">{t('branded:setup_instructions_description')}</StyledText>
          <StyledText oddStyle="bodyTextSemiBold" className={styles.address}>
            {MODULES_HELP.url}
          </StyledText>
        </LayoutBox>
        <img src={MODULES_HELP.qrCode} width={178} height={178} alt="Setup Instructions QR Code" />
      </LayoutBox>
    </OddModal>,
    getModalPortalEl(),
  );
}
