import clsx from 'clsx';
import type { ComponentProps, ElementType, HTMLAttributes, ReactElement, RefCallback } from 'react';
import { Icon, type IconName } from '../icons/Icon.tsx';
import styles from './legacy-buttons.module.css';

export interface ButtonProps extends ComponentProps<'button'> {
  /** Looks as if the pointer were on it. */
  hover?: boolean;
  inverted?: boolean;
  iconName?: IconName;
  /** Stands in for the native button and gets every other property, such as a link with its target. */
  Component?: ElementType;
  href?: string;
  target?: string;
  to?: string;
  /** The target's half of `useHoverTooltip`. */
  hoverTooltipHandlers?: HTMLAttributes<HTMLElement> & { ref?: RefCallback<HTMLElement> };
}

/** The base of the older pages' buttons. */
export function Button({
  Component,
  iconName,
  hoverTooltipHandlers,
  inverted: _,
  children,
  hover = false,
  type = 'button',
  ...props
}: ButtonProps): ReactElement {
  const { id, name, title, disabled = false, form, tabIndex } = props;
  const className = clsx(props.className, hover && styles.hover);
  const onClick = disabled ? undefined : props.onClick;
  const content = (
    <>
      {iconName && <Icon name={iconName} className={styles.icon} />}
      {children}
    </>
  );

  if (Component) {
    const classes = clsx(className, disabled && styles.disabled);
    return (
      <Component {...hoverTooltipHandlers} {...props} type={type} className={classes} onClick={onClick}>
        {content}
      </Component>
    );
  }
  return (
    <button
      {...hoverTooltipHandlers}
      {...{ id, name, type, form, title, disabled, onClick, className, tabIndex }}
    >
      {content}
    </button>
  );
}
