/*
 * Draws a circle icon in the liquid's colour inside a styled frame, and wraps it in a button only
 * when there is a click handler.
 */
import clsx from 'clsx';
import type { MouseEventHandler, ReactElement } from 'react';
import { Btn } from '../primitives/Btn.tsx';
import { Icon } from './Icon.tsx';
import styles from './LiquidIcon.module.css';

/**
 * Sizes of the circle; the same keys pick the class of the frame around it.
 */
const SWATCH_DIAMETER = { xSmall: '0.375rem', small: '0.5rem', medium: '1rem' } as const;

export interface LiquidIconProps {
  /** The liquid's display colour. */
  color: string;
  size?: keyof typeof SWATCH_DIAMETER;
  onClick?: MouseEventHandler<HTMLButtonElement>;
  hasError?: boolean;
}

/** The swatch that marks a liquid. */
export function LiquidIcon({
  color,
  size = 'small',
  onClick,
  hasError = false,
}: LiquidIconProps): ReactElement {
  const swatch = (
    <div
      className={clsx(styles.swatch, styles[size], hasError && styles.error)}
      data-testid={`LiquidIcon_${color}`}
    >
      <Icon name="circle" color={color} size={SWATCH_DIAMETER[size]} />
    </div>
  );
  // Without a handler there is nothing to press, so no button; with one, the button is announced
  // by its colour.
  if (onClick === undefined) return swatch;
  return (
    <Btn type="button" className={styles.button} aria-label={color} onClick={onClick}>
      {swatch}
    </Btn>
  );
}
