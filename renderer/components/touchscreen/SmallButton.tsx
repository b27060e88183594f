import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Icon, type IconName } from '../icons/Icon.tsx';
import type { BtnProps } from '../primitives/Btn.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import { TouchButton, type TouchButtonCategory } from './TouchButton.tsx';
import { SMALL_BUTTON_TYPES } from './touch-button-types.ts';
import styles from './touch-buttons.module.css';

export interface SmallButtonProps extends BtnProps {
  buttonText: string;
  buttonType?: keyof typeof SMALL_BUTTON_TYPES;
  buttonCategory?: TouchButtonCategory;
  iconName?: IconName;
  /** Without it the icon isn't shown. */
  iconPlacement?: 'startIcon' | 'endIcon';
  /** Looks disabled but stays focusable; a tap still calls `onClick`, which has to check for itself. */
  ariaDisabled?: boolean;
}

export function SmallButton({
  buttonText,
  buttonType = 'primary',
  iconName,
  iconPlacement,
  disabled = false,
  ariaDisabled = false,
  className,
  ...rest
}: SmallButtonProps): ReactElement {
  const isBusy = iconName === 'qm-spinner';
  const icon = iconName && iconPlacement && (
    <span
      role="img"
      className={styles.small_icon}
      aria-label={isBusy ? 'loading indicator' : iconName}
      // The button's name is its text; only that it is busy belongs to it as well.
      aria-hidden={!isBusy}
    >
      <Icon name={iconName} spin={isBusy} size="1.75rem" />
    </span>
  );
  return (
    <TouchButton
      {...rest}
      look={SMALL_BUTTON_TYPES[buttonType]}
      disabled={disabled && !ariaDisabled}
      aria-disabled={ariaDisabled || undefined}
      className={clsx(styles.small, iconPlacement && styles.small_with_icon, className)}
    >
      {iconPlacement === 'startIcon' && icon}
      <StyledText as="span" oddStyle="bodyTextSemiBold" desktopStyle="bodyDefaultSemiBold">
        {buttonText}
      </StyledText>
      {iconPlacement === 'endIcon' && icon}
    </TouchButton>
  );
}
