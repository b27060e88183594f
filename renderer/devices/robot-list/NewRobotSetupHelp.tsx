/*
 * Draws a text button that opens a dialog with instructions for a new robot and a link to the
 * quickstart guide. One boolean decides whether the dialog is mounted. The dialog goes through a
 * portal into the element from getTopPortalEl, so in the DOM it lies outside the page header,
 * while in React it remains a child of this component.
 */
import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { ExternalLink } from '#components/buttons/ExternalLink.tsx';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { linkTextClass } from '#components/styles/text-styles.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { ZEVO_QUICKSTART_GUIDE_URL } from '#core/web-addresses.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './DevicesLanding.module.css';

/** Tells how a robot gets into the list. */
export function NewRobotSetupHelp(): ReactElement {
  // Texts of branded and shared are asked for with their namespace in front, as in
  // branded:new_robot_instructions, the others without one.
  const { t } = useTranslation(['devices_landing', 'branded', 'shared']);
  const [isShown, setIsShown] = useState(false);
  // Shared by the dialog's own onClose and the button at its end, so both ways out do the same.
  const close = () => setIsShown(false);
  return (
    <>
      <Btn type="button" className={linkTextClass('link')} onClick={() => setIsShown(true)}>
        {t('see_how_to_setup_new_robot')}
      </Btn>
      {isShown &&
        createPortal(
          <Modal title={t('how_to_setup_a_robot')} onClose={close}>
            <div className={styles.setup_help}>
              <StyledText as="p" desktopStyle="bodyDefaultRegular">
                {t('branded:new_robot_instructions')}
              </StyledText>
              <ExternalLink href={ZEVO_QUICKSTART_GUIDE_URL}>
                {t('branded:quillmark_zevo_quickstart_guide')}
              </ExternalLink>
              <PrimaryButton type="button" alignSelf="flex-end" onClick={close}>
                {formatText(t('shared:close'), 'capitalize')}
              </PrimaryButton>
            </div>
          </Modal>,
          getTopPortalEl(),
        )}
    </>
  );
}
