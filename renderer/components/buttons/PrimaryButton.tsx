/*
 * Picks one of three thin wrappers by `variant`, and each hands its props to `Btn` with a class of
 * its own. `variant` is taken out on the way, so it doesn't reach `Btn`; without one the default
 * look is used.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Btn, type BtnProps } from '../primitives/Btn.tsx';
import styles from './PrimaryButton.module.css';

export interface PrimaryButtonProps extends BtnProps {
  variant?: 'alt' | 'warning';
}

/** The one action that a page or dialog is about. */
export function PrimaryButton({ variant, ...rest }: PrimaryButtonProps): ReactElement {
  if (variant === 'alt') return <AltPrimaryButton {...rest} />;
  if (variant === 'warning') return <WarningPrimaryButton {...rest} />;
  return <DefaultPrimaryButton {...rest} />;
}

/**
 * `className` stands after the spread and joins both classes, so a caller's class adds to the look
 * and doesn't replace it.
 */
export function DefaultPrimaryButton({ className, ...rest }: BtnProps): ReactElement {
  return <Btn {...rest} className={clsx(styles.primary_button, className)} />;
}

export function AltPrimaryButton({ className, ...rest }: BtnProps): ReactElement {
  return <Btn {...rest} className={clsx(styles.alt_primary_button, className)} />;
}

export function WarningPrimaryButton({ className, ...rest }: BtnProps): ReactElement {
  return <Btn {...rest} className={clsx(styles.alert_primary_button, className)} />;
}
