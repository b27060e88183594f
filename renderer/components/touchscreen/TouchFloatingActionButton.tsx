/*
 * Draws a button with an icon and a text on a plain `button` element instead of `Btn`, so it takes
 * the native button properties only.
 */
import clsx from 'clsx';
import type { ComponentProps, ReactElement } from 'react';
import { Icon, type IconName } from '../icons/Icon.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import styles from './TouchFloatingActionButton.module.css';

export interface TouchFloatingActionButtonProps extends ComponentProps<'button'> {
  buttonText: string;
  iconName: IconName;
}

/** Floats over the page, in its lower right corner. */
export function TouchFloatingActionButton({
  buttonText,
  iconName,
  className,
  ...rest
}: TouchFloatingActionButtonProps): ReactElement {
  // Without an explicit `type` it would submit a form around it; a caller can still set one
  // through `rest`.
  return (
    <button type="button" {...rest} className={clsx(styles.floating_action_button, className)}>
      <Icon name={iconName} size="3rem" />
      <StyledText as="span" oddStyle="level4HeaderSemiBold">
        {buttonText}
      </StyledText>
    </button>
  );
}
