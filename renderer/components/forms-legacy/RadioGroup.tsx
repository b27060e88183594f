/*
 * Draws one label per option, each holding a radio icon and a native radio input that is hidden
 * from sight. A click on the label or a key press reaches the native input, whose change event
 * goes straight to the caller. The group keeps no state: the icon and the input both follow
 * `value`, so the choice moves when the caller passes a new one.
 */
import clsx from 'clsx';
import type { ChangeEventHandler, FocusEventHandler, ReactElement, ReactNode } from 'react';
import { Icon } from '../icons/Icon.tsx';
import styles from './forms.module.css';

export interface RadioOption {
  name: string;
  /**
   * Also the React key and the DOM id of the label, so it must be unique in the list and on the
   * page.
   */
  value: string;
  /** Stands after the name. */
  children?: ReactNode;
}

export interface RadioGroupProps {
  options: readonly RadioOption[];
  value?: string | null;
  /**
   * Joins the native inputs into one browser group, within which the arrow keys move.
   */
  name?: string;
  onChange: ChangeEventHandler<HTMLInputElement>;
  onBlur?: FocusEventHandler<HTMLInputElement>;
  inline?: boolean;
  useBlueChecked?: boolean;
  /** Only colours the icons. */
  error?: string | null;
  className?: string;
  labelTextClassName?: string;
}

export function RadioGroup({
  options,
  value,
  name,
  onChange,
  onBlur,
  inline = false,
  useBlueChecked = false,
  error,
  className,
  labelTextClassName,
}: RadioGroupProps): ReactElement {
  return (
    <div role="radiogroup" className={clsx(inline ? styles.inline : styles.stacked, error && styles.error)}>
      {options.map(option => {
        // With a null or undefined `value` no option matches and the group shows nothing chosen.
        const isChosen = option.value === value;
        return (
          <label
            key={option.value}
            id={option.value}
            className={clsx(styles.form_field, className, inline && styles.inline_item)}
          >
            <div className={clsx(styles.checkbox_icon, useBlueChecked && isChosen && styles.checked)}>
              <Icon
                name={isChosen ? 'radiobox-marked' : 'radiobox-blank'}
                width={useBlueChecked ? '75%' : '100%'}
              />
            </div>
            <input
              type="radio"
              className={clsx(styles.input_field, styles.accessibly_hidden)}
              name={name}
              value={option.value}
              checked={isChosen}
              onBlur={onBlur}
              onChange={onChange}
            />
            <div className={clsx(labelTextClassName, styles.label_text)}>{option.name}</div>
            {option.children}
          </label>
        );
      })}
    </div>
  );
}
