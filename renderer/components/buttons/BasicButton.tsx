/*
 * Draws a text-like button that can be disabled without losing focus. The state is told through
 * aria-disabled instead of the native attribute, so the browser still delivers clicks and
 * handleClick has to drop them. Properties in rest can replace the type and the test id, but not
 * the click handling, which is set after them.
 */
import clsx from 'clsx';
import type { ComponentProps, MouseEvent, ReactElement } from 'react';
import { Icon, type IconName } from '../icons/Icon.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import styles from './BasicButton.module.css';

export interface BasicButtonProps extends ComponentProps<'button'> {
  /** Stays focusable, but ignores clicks. */
  isDisabled?: boolean;
  underLine?: boolean;
  iconName?: IconName;
}

/** A button that looks like text. */
export function BasicButton({
  children,
  onClick,
  isDisabled = false,
  underLine = false,
  tabIndex = 0,
  iconName,
  className,
  ...rest
}: BasicButtonProps): ReactElement {
  function handleClick(event: MouseEvent<HTMLButtonElement>): void {
    // Preventing the default also keeps a disabled button from submitting a form when the caller
    // passes type "submit".
    if (isDisabled) event.preventDefault();
    else onClick?.(event);
  }

  return (
    <button
      type="button"
      data-testid={`basic_button_${children}`}
      {...rest}
      tabIndex={tabIndex}
      aria-disabled={isDisabled}
      className={clsx(styles.basic_button, underLine && styles.underlined, className)}
      onClick={handleClick}
    >
      {iconName && (
        <Icon name={iconName} size="1.25rem" flexShrink={0} data-testid={`basic_button_${iconName}`} />
      )}
      <StyledText as="span" desktopStyle="bodyDefaultRegular">
        {children}
      </StyledText>
    </button>
  );
}
