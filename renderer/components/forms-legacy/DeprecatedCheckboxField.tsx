/*
 * Shows a checkbox as an icon, with a native input beside it that carries the state and reports
 * changes. Both stand inside one label, so a click on the icon or the text reaches the input. The
 * component keeps no state: the caller must pass a new value after a change.
 */
import clsx from 'clsx';
import type { ChangeEventHandler, ComponentProps, ReactElement } from 'react';
import { Icon } from '../icons/Icon.tsx';
import styles from './forms.module.css';

export interface DeprecatedCheckboxFieldProps {
  label?: string;
  value?: boolean;
  isIndeterminate?: boolean;
  /**
   * Only switches on the error style of the icon; the text itself is not shown.
   */
  error?: string | null;
  disabled?: boolean;
  name?: string;
  tabIndex?: number;
  onChange: ChangeEventHandler<HTMLInputElement>;
  className?: string;
  labelTextClassName?: string;
  /**
   * Spread onto the element around the label text; its class name is merged, not replaced.
   */
  labelProps?: ComponentProps<'div'>;
}

export function DeprecatedCheckboxField({
  label,
  value = false,
  isIndeterminate = false,
  error,
  disabled = false,
  name,
  tabIndex,
  onChange,
  className,
  labelTextClassName,
  labelProps,
}: DeprecatedCheckboxFieldProps): ReactElement {
  // The indeterminate state wins over the value when both are set.
  const iconName = isIndeterminate ? 'minus-box' : value ? 'qm-checkbox' : 'checkbox-blank-outline';
  return (
    <label className={clsx(styles.form_field, className, disabled && styles.checkbox_disabled)}>
      <div
        className={clsx(styles.checkbox_icon, error && styles.error, disabled && styles.checkbox_disabled)}
      >
        <Icon name={iconName} width="100%" />
      </div>
      <input
        type="checkbox"
        className={clsx(styles.input_field, styles.accessibly_hidden)}
        name={name}
        checked={value}
        disabled={disabled}
        tabIndex={tabIndex}
        aria-checked={isIndeterminate ? 'mixed' : value}
        {...(isIndeterminate && { indeterminate: 'true' })}
        onChange={onChange}
      />
      <div {...labelProps} className={clsx(labelProps?.className, labelTextClassName, styles.label_text)}>
        {label}
      </div>
    </label>
  );
}
