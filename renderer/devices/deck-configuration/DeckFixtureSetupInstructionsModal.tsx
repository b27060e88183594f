/*
 * Shows setup help for deck fixtures in a dialog that is portalled to the top portal element,
 * outside its parent's place in the DOM. One flag chooses between the touchscreen layout and the
 * desktop layout; both draw on the same help page data, title and top description. No open or
 * closed state is kept here: user actions reach the caller through onClose, and the dialog stays
 * until the caller stops rendering it.
 */
import type { ReactElement } from 'react';
import { createPortal } from 'react-dom';
import { ExternalLink } from '#components/buttons/ExternalLink.tsx';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { upperCaseFirst } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { DECK_CONFIGURATION_HELP } from '../help-pages.ts';

/** Tells how fixtures are put into the deck. */
export function DeckFixtureSetupInstructionsModal({
  isOnDevice = false,
  onClose,
}: {
  isOnDevice?: boolean;
  onClose: () => void;
}): ReactElement {
  // Keys from branded and shared carry their namespace as a prefix in the calls below; the bare
  // keys belong to device_details.
  const { t } = useTranslation(['device_details', 'branded', 'shared']);
  const { url, qrCode } = DECK_CONFIGURATION_HELP;
  const title = t('deck_fixture_setup_instructions');
  // The touchscreen variant offers no link to follow, so the page's address appears there just as
  // the QR code's alternative text, and a phone has to scan the code.
  if (isOnDevice) {
    return createPortal(
      <OddModal
        header={{ title, iconName: 'information', iconColor: COLORS.black90, hasExitIcon: true }}
        onOutsideClick={onClose}
      >
        <LayoutBox gap="3rem">
          <LayoutBox flexDirection="column" gap="1rem">
            <StyledText as="p" oddStyle="bodyTextRegular">
              {t('deck_fixture_setup_modal_top_description')}
            </StyledText>
            <StyledText as="p" oddStyle="bodyTextRegular">
              {t('branded:deck_fixture_setup_modal_bottom_description')}
            </StyledText>
          </LayoutBox>
          <img src={qrCode} width={178} height={178} alt={url} />
        </LayoutBox>
      </OddModal>,
      getTopPortalEl(),
    );
  }
  // On the desktop the link beside the QR code already gives the address, so the image has an
  // empty alt and screen readers pass over it.
  return createPortal(
    <Modal
      title={title}
      onClose={onClose}
      closeOnOutsideClick
      width="39.3125rem"
      footer={
        <LayoutBox justifyContent="flex-end" padding="0 1.5rem 1.5rem">
          <PrimaryButton onClick={onClose}>{upperCaseFirst(t('shared:close'))}</PrimaryButton>
        </LayoutBox>
      }
    >
      <LayoutBox justifyContent="space-between" gap="1.5rem">
        <LayoutBox flexDirection="column" alignItems="flex-start" gap="1rem">
          <StyledText as="p" desktopStyle="bodyDefaultRegular">
            {t('deck_fixture_setup_modal_top_description')}
          </StyledText>
          <StyledText as="p" desktopStyle="bodyDefaultRegular">
            {t('deck_fixture_setup_modal_bottom_description_desktop')}
          </StyledText>
          <ExternalLink href={url}>{title}</ExternalLink>
        </LayoutBox>
        <img src={qrCode} width={194} height={194} alt="" />
      </LayoutBox>
    </Modal>,
    getTopPortalEl(),
  );
}
