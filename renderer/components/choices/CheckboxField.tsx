/*
 * Draws a checkbox with a label that can be any React node. The `label` element encloses the
 * `input`, the mark and the text, so pressing any of them toggles it. The mark is an icon for
 * ticked or blank, or a dash when `isIndeterminate` is set, and the caller keeps the value.
 */
import clsx from 'clsx';
import type { ChangeEventHandler, CSSProperties, ReactElement, ReactNode } from 'react';
import { Icon } from '../icons/Icon.tsx';
import styles from './CheckboxField.module.css';

export interface CheckboxFieldProps {
  /**
   * Without a change to `value` in answer to this, the mark stays as it was.
   */
  onChange: ChangeEventHandler<HTMLInputElement>;
  /** Whether it is ticked. */
  value?: boolean;
  name?: string;
  label?: ReactNode;
  disabled?: boolean;
  tabIndex?: number;
  /**
   * Goes around the text alone, so it sets the gap to the mark as well.
   */
  padding?: CSSProperties['padding'];
  /**
   * Takes precedence over `value` for the mark, though the `input` is still given `value` as its
   * checked state.
   */
  isIndeterminate?: boolean;
}

/** A checkbox with its text beside it. */
export function CheckboxField({
  onChange,
  value = false,
  name,
  label,
  disabled = false,
  tabIndex = 0,
  padding = '0.5rem',
  isIndeterminate = false,
}: CheckboxFieldProps): ReactElement {
  return (
    <label className={styles.field}>
      <input
        type="checkbox"
        className={styles.input}
        name={name}
        checked={value}
        disabled={disabled}
        tabIndex={tabIndex}
        onChange={onChange}
        {...(isIndeterminate ? { indeterminate: 'true' } : {})}
      />
      {isIndeterminate ? (
        <span className={clsx(styles.mark, styles.indeterminate)}>
          <span className={styles.dash} />
        </span>
      ) : (
        <Icon
          name={value ? 'qm-checkbox' : 'checkbox-blank-outline'}
          width="1.25rem"
          className={clsx(styles.mark, value ? styles.checked : styles.unchecked)}
          data-testid="CheckboxField_icon"
        />
      )}
      <span className={styles.label} style={{ padding }}>
        {label}
      </span>
    </label>
  );
}
