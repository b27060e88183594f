/*
 * Draws one dialog in two forms: a touchscreen modal on the robot's own screen and a desktop modal
 * elsewhere. Callers pass a title, the content and up to two buttons, and both forms go through a
 * portal into the same top element. The dialog holds no open or closed state. A button runs just
 * its own onClick, so a caller that wants it to close the dialog as well must see to that there.
 */
import type { ReactElement, ReactNode } from 'react';
import { createPortal } from 'react-dom';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { getIsOnDevice } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import styles from './hardware.module.css';

interface DeckDialogButton {
  text: string;
  onClick: () => void;
  disabled?: boolean;
}

export interface DeckDialogProps {
  title: string;
  /**
   * Adds the alert icon on the robot's screen, and sets the warning type on the desktop.
   */
  isWarning?: boolean;
  secondaryButton?: DeckDialogButton;
  primaryButton?: DeckDialogButton;
  /**
   * The caller must stop rendering the dialog in answer to this; nothing here hides it.
   */
  onClose: () => void;
  children: ReactNode;
}

/** Asks for a change of the deck configuration, in the form of the window that it stands in. */
export function DeckDialog({
  title,
  isWarning = false,
  secondaryButton: secondary,
  primaryButton: primary,
  onClose,
  children,
}: DeckDialogProps): ReactElement {
  const isOnDevice = useAppSelector(getIsOnDevice);
  // Without buttons the whole row is left out, so that its margin leaves no empty band below the
  // content.
  const hasButtons = secondary !== undefined || primary !== undefined;
  if (isOnDevice) {
    // Without a warning this is false, and spreading false into the header adds no keys to it.
    const icon = isWarning && ({ iconName: 'qm-alert', iconColor: COLORS.yellow50 } as const);
    return createPortal(
      <OddModal header={{ title, ...icon, hasExitIcon: true }} onOutsideClick={onClose}>
        {children}
        {hasButtons && (
          <LayoutBox gap="0.5rem" marginTop="2rem">
            {secondary && (
              <SmallButton
                flex="1"
                buttonType="secondary"
                buttonText={secondary.text}
                disabled={secondary.disabled}
                onClick={secondary.onClick}
              />
            )}
            {primary && (
              <SmallButton
                flex="1"
                buttonText={primary.text}
                disabled={primary.disabled}
                onClick={primary.onClick}
              />
            )}
          </LayoutBox>
        )}
      </OddModal>,
      getTopPortalEl(),
    );
  }
  // As with any portal, React events from inside still bubble to the component that rendered the
  // dialog, not to its DOM parent.
  return createPortal(
    <Modal type={isWarning ? 'warning' : undefined} title={title} width="27.75rem" onClose={onClose}>
      {children}
      {hasButtons && (
        <div className={styles.buttons}>
          {secondary && (
            <SecondaryButton disabled={secondary.disabled} onClick={secondary.onClick}>
              {secondary.text}
            </SecondaryButton>
          )}
          {primary && (
            <PrimaryButton disabled={primary.disabled} onClick={primary.onClick}>
              {primary.text}
            </PrimaryButton>
          )}
        </div>
      )}
    </Modal>,
    getTopPortalEl(),
  );
}
