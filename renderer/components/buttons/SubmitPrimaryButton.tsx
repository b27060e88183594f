/*
 * Builds a submit button from an `input`, in a bare form and in the primary look. As an `input`
 * has no children, its text comes from `value`.
 */
import clsx from 'clsx';
import type { ComponentProps, ReactElement } from 'react';
import { separateStyleProps, type WithStyleProps } from '../primitives/style-props.ts';
import styles from './SubmitPrimaryButton.module.css';

export type BaseSubmitInputProps = WithStyleProps<Omit<ComponentProps<'input'>, 'type'>>;

/**
 * `type` is missing from the props and set after the spread, so this stays a submit button.
 */
export function BaseSubmitInput({ style, ...props }: BaseSubmitInputProps): ReactElement {
  const { styles: inlineStyle, rest } = separateStyleProps(props);
  return <input {...rest} type="submit" style={{ ...inlineStyle, ...style }} />;
}

/** Sends the form around it. */
export function SubmitPrimaryButton({ className, ...rest }: BaseSubmitInputProps): ReactElement {
  return <BaseSubmitInput {...rest} className={clsx(styles.submit_primary_button, className)} />;
}
