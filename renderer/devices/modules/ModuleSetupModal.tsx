/*
 * Shows a modal with a link and a QR code that both belong to the help for one type of module. It
 * is rendered through a portal into the top layer, outside the DOM of the card that opened it. The
 * parent mounts it to open it and unmounts it in `close`.
 */
import type { ReactElement } from 'react';
import { createPortal } from 'react-dom';
import { ExternalLink } from '#components/buttons/ExternalLink.tsx';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import type { ModuleModel } from '#definitions/constants.ts';
import { getModuleType } from '#definitions/modules/helpers.ts';
import { upperCaseFirst } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getModuleHelp } from '../help-pages.ts';

interface ModuleSetupModalProps {
  /**
   * Fills the `moduleName` slot in the title and the link text, hence the renaming in the
   * parameters.
   */
  moduleDisplayName: string;
  moduleModel: ModuleModel;
  close: () => void;
}

/** Leads to the instructions for setting up a module. */
export function ModuleSetupModal({
  moduleDisplayName: moduleName,
  moduleModel,
  close,
}: ModuleSetupModalProps): ReactElement {
  const { t } = useTranslation(['protocol_setup', 'branded', 'shared']);
  // Help is looked up by type and not by model, so two models of the same type lead to the same
  // instructions.
  const { url, qrCode } = getModuleHelp(getModuleType(moduleModel));
  // In the card's own DOM the modal would be subject to the card's layout and stacking. React
  // events still bubble to the card's component, as a portal moves the DOM nodes alone.
  return createPortal(
    <Modal
      title={t('modal_instructions_title', { moduleName })}
      onClose={close}
      width="41.75rem"
      footer={
        <LayoutBox justifyContent="flex-end" padding="0 1.5rem 1.5rem">
          <PrimaryButton onClick={close}>{upperCaseFirst(t('shared:close'))}</PrimaryButton>
        </LayoutBox>
      }
    >
      <LayoutBox justifyContent="space-between" gap="1rem">
        <LayoutBox flexDirection="column" alignItems="flex-start" gap="1rem" width="50%">
          <StyledText as="p" desktopStyle="bodyDefaultRegular">
            {t('branded:setup_instructions_description')}
          </StyledText>
          <ExternalLink href={url}>{t('module_instructions_link', { moduleName })}</ExternalLink>
        </LayoutBox>
        <img src={qrCode} width={192} height={194} alt="Module setup QR code" />
      </LayoutBox>
    </Modal>,
    getTopPortalEl(),
  );
}
