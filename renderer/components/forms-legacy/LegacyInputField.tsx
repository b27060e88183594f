/*
 * Puts a label, an error icon and state classes around the plain input. The remaining props go
 * through to it unchanged.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Icon } from '../icons/Icon.tsx';
import styles from './forms.module.css';
import { Input, type InputProps } from './Input.tsx';

export interface LegacyInputFieldProps extends InputProps {
  label?: string;
  labelTextClassName?: string;
  className?: string;
}

export function LegacyInputField({
  label,
  labelTextClassName,
  className,
  ...inputProps
}: LegacyInputFieldProps): ReactElement {
  // Read without being removed, so the input inside still receives both.
  const { error, disabled } = inputProps;
  const classes = clsx(styles.form_field, className, error && styles.error, disabled && styles.disabled);
  // A missing or empty label gives a plain div, and the error icon is then absent because it
  // belongs to the label text.
  if (!label) {
    return (
      <div className={classes}>
        <Input {...inputProps} />
      </div>
    );
  }
  // Nesting ties the text to the input without needing an id.
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: the input stands inside
    <label className={classes}>
      <div className={clsx(styles.label_text, labelTextClassName)}>
        {error && (
          <div className={styles.error_icon}>
            <Icon name="alert" />
          </div>
        )}
        {label}
      </div>
      <Input {...inputProps} />
    </label>
  );
}
