/*
 * Draws a button that holds nothing but an icon, which is why the props demand an `aria-label` to
 * name it. The variant picks four colours: three go to the stylesheet as custom properties, the
 * fourth straight to the icon. Clicks pass through one handler, which decides whether the caller
 * hears of them.
 */
import clsx from 'clsx';
import type { ComponentProps, CSSProperties, MouseEvent, ReactElement } from 'react';
import { Icon, type IconName } from '../icons/Icon.tsx';
import { COLORS } from '../styles/tokens.ts';
import styles from './NewIconButton.module.css';

const VARIANTS = {
  primary: { normal: COLORS.blue50, pressed: COLORS.blue60, hover: COLORS.blue55, icon: COLORS.white },
  alert: { normal: COLORS.red50, pressed: COLORS.red60, hover: COLORS.red55, icon: COLORS.white },
} as const;

const ICON_SIZES = { sm: '1rem', md: '1.5rem' } as const;

export interface NewIconButtonProps extends ComponentProps<'button'> {
  variant: keyof typeof VARIANTS;
  iconName: IconName;
  size?: keyof typeof ICON_SIZES;
  'aria-label': string;
  /** Stays focusable and looks as before, but ignores clicks. */
  focusableDisabled?: boolean;
}

export function NewIconButton({
  variant,
  iconName,
  size = 'md',
  focusableDisabled = false,
  onClick,
  className,
  style,
  ...rest
}: NewIconButtonProps): ReactElement {
  const { normal, pressed, hover, icon } = VARIANTS[variant];
  // Inline styles can't express hover or press, so the stylesheet has to read these. The caller's
  // `style` is spread after them and can replace them.
  const colors = { '--variant-default': normal, '--variant-active': pressed, '--variant-hover': hover };

  function handleClick(event: MouseEvent<HTMLButtonElement>): void {
    if (focusableDisabled) event.preventDefault();
    else onClick?.(event);
  }

  // `rest` comes last, so a `type` from the caller replaces `button`. `onClick`, `className` and
  // `style` were taken out of it and can't push the merged ones aside.
  return (
    <button
      type="button"
      className={clsx(styles.icon_button, styles[`size_${size}`], className)}
      style={{ ...(colors as CSSProperties), ...style }}
      aria-disabled={focusableDisabled || undefined}
      onClick={handleClick}
      {...rest}
    >
      <Icon name={iconName} size={ICON_SIZES[size]} color={icon} />
    </button>
  );
}
