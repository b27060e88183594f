import type { ReactElement } from 'react';
import { createPortal } from 'react-dom';
import { ExternalLink } from '#components/buttons/ExternalLink.tsx';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { upperCaseFirst } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { DECK_CONFIGURATION_HELP } from '../help-pages.ts';

/** Tells how fixtures are put into the deck. */
export function DeckFixtureSetupInstructionsModal({ onClose }: { onClose: () => void }): ReactElement {
  const { t } = useTranslation(['device_details', 'shared']);
  const { url, qrCode } = DECK_CONFIGURATION_HELP;
  const title = t('deck_fixture_setup_instructions');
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
