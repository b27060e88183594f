/*
 * Draws the button that switches a password between shown and hidden. The parent owns the state:
 * it passes isVisible and changes it in onToggle. Cancelling the default of mousedown keeps the
 * browser from moving the focus out of the field to the button.
 */
import type { ReactElement } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './PasswordVisibilityToggle.module.css';

export interface PasswordVisibilityToggleProps {
  isVisible: boolean;
  onToggle: () => void;
  /**
   * Leaves out the text, so the name and the pressed state go into ARIA attributes; otherwise the
   * changing text tells the state.
   */
  iconOnly?: boolean;
}

/** Shows or hides what stands in a password field, which keeps the focus. */
export function PasswordVisibilityToggle({
  isVisible,
  onToggle,
  iconOnly = false,
}: PasswordVisibilityToggleProps): ReactElement {
  const { t } = useTranslation('device_settings');
  return (
    <Btn
      type="button"
      className={styles.toggle}
      onMouseDown={event => event.preventDefault()}
      onClick={onToggle}
      {...(iconOnly && { 'aria-label': t('toggle_password_visibility'), 'aria-pressed': isVisible })}
    >
      <Icon name={isVisible ? 'eye-slash' : 'eye'} className={styles.icon} aria-hidden />
      {!iconOnly && (
        <StyledText desktopStyle="bodyDefaultRegular" oddStyle="bodyTextRegular">
          {t(isVisible ? 'hide' : 'show')}
        </StyledText>
      )}
    </Btn>
  );
}
