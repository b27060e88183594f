/*
 * Tells users about modules that have failed, with the details in a modal. ErrorModal draws the
 * common layout, and both exported components supply its title and texts.
 * FirmwareUpdateFailedModal is open for as long as its parent renders it, whereas ErrorInfo shows
 * a banner and keeps its own state for whether the details are open.
 */
import { type ReactElement, useId, useState } from 'react';
import { createPortal } from 'react-dom';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Banner } from '#components/notices/Banner.tsx';
import { Modal, type ModalProps } from '#components/overlays/Modal.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import { upperCaseFirst } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

interface ErrorModalProps extends Pick<ModalProps, 'title' | 'titleElement1' | 'type'> {
  /**
   * A null or empty entry leaves no paragraph. Each text is also its React key, so the entries
   * have to differ from one another.
   */
  texts: readonly (string | null)[];
  /**
   * Called by the button in the footer and also handed to the Modal. The modal doesn't hide
   * itself: the owner has to stop rendering it.
   */
  onClose: () => void;
}

function ErrorModal({ texts, onClose, ...look }: ErrorModalProps): ReactElement {
  const { t } = useTranslation('shared');
  // The portal moves only the DOM nodes. React events from inside the modal still bubble to the
  // components that render it.
  return createPortal(
    <Modal
      {...look}
      onClose={onClose}
      footer={
        <LayoutBox justifyContent="flex-end" padding="0 1.5rem 1.5rem">
          <PrimaryButton onClick={onClose}>{upperCaseFirst(t('close'))}</PrimaryButton>
        </LayoutBox>
      }
    >
      <LayoutBox flexDirection="column" gap="0.5rem">
        {texts.map(
          text =>
            text && (
              <StyledText key={text} as="p" desktopStyle="bodyDefaultRegular" overflowWrap="anywhere">
                {text}
              </StyledText>
            ),
        )}
      </LayoutBox>
    </Modal>,
    getTopPortalEl(),
  );
}

interface FirmwareUpdateFailedModalProps {
  module: AttachedModule;
  /** The robot's own words. */
  errorMessage: string;
  onCloseClick: () => void;
}

export function FirmwareUpdateFailedModal({
  module,
  errorMessage,
  onCloseClick,
}: FirmwareUpdateFailedModalProps): ReactElement {
  const { t } = useTranslation('device_details');
  const moduleName = getModuleDisplayName(module.moduleModel);
  return (
    <ErrorModal
      titleElement1={<Icon name="information" size="1.25rem" />}
      title={t('firmware_update_failed')}
      texts={[t('an_error_occurred_while_updating_module', { moduleName }), errorMessage]}
      onClose={onCloseClick}
    />
  );
}

/** Warns of a heater-shaker or thermocycler that has stopped working. */
export function ErrorInfo({ attachedModule }: { attachedModule: AttachedModule }): ReactElement | null {
  const { t } = useTranslation(['device_details', 'branded']);
  // Keeps the label's id unique when several banners are on the page. aria-labelledby takes
  // precedence over aria-label, so screen readers get the translated text of the span.
  const linkId = useId();
  const [isOpen, setIsOpen] = useState(false);
  const { moduleType, data, moduleModel } = attachedModule;
  // Other kinds of modules show nothing, whatever their data says. The return comes after the
  // hooks because React needs the same hooks in each render.
  const canFail = moduleType === 'heaterShakerModuleType' || moduleType === 'thermocyclerModuleType';
  if (!canFail || data.status !== 'error') return null;

  // A thermocycler gives null here, which ErrorModal skips, so its modal holds only the advice to
  // contact support.
  const errorDetails = moduleType === 'heaterShakerModuleType' ? data.errorDetails : null;
  return (
    <>
      <Banner type="error">
        <p>
          {t('module_error')} {t('view')}{' '}
          <Btn
            type="button"
            textDecoration="underline"
            aria-label="view_error_details"
            aria-labelledby={linkId}
            onClick={() => setIsOpen(true)}
          >
            <span id={linkId}>{t('error_details')}</span>
          </Btn>
        </p>
      </Banner>
      {isOpen && (
        <ErrorModal
          type="error"
          title={t('module_name_error', { moduleName: getModuleDisplayName(moduleModel) })}
          texts={[errorDetails, t('branded:module_error_contact_support')]}
          onClose={() => setIsOpen(false)}
        />
      )}
    </>
  );
}
