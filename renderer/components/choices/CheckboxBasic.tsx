/*
 * Draws a checkbox with three states and no visible text. The real `input` carries the state for
 * assistive technology, and the `span` after it shows the same state by a class name put together
 * from state, background and disabling. The caller holds the state and changes it in `onChange`.
 */
import clsx from 'clsx';
import type { ChangeEventHandler, ReactElement } from 'react';
import { Icon } from '../icons/Icon.tsx';
import { COLORS } from '../styles/tokens.ts';
import styles from './CheckboxBasic.module.css';

export interface CheckboxBasicProps {
  checked: boolean | 'indeterminate';
  onChange: ChangeEventHandler<HTMLInputElement>;
  disabled?: boolean;
  /** For use on a coloured background. */
  onColor?: boolean;
  /**
   * Colours the box, or only the dash when half ticked. Left out, it leaves the colour to the
   * stylesheet.
   */
  backgroundColor?: string;
  /** What it is about, for screen readers. */
  label?: string;
}

/** A bare checkbox, also for "some of them". */
export function CheckboxBasic({
  checked,
  onChange,
  disabled = false,
  onColor = false,
  backgroundColor,
  label = 'Checkbox',
}: CheckboxBasicProps): ReactElement {
  const isIndeterminate = checked === 'indeterminate';
  // The comparison has to come first, as the string `indeterminate` is truthy and would otherwise
  // count as selected.
  const state = isIndeterminate ? 'indeterminate' : checked ? 'selected' : 'unselected';
  // With `onColor`, half ticked and disabled this gives `box_on_color_indeterminate_disabled`; a
  // plain ticked box gives `box_selected`. The stylesheet has to use the same names, since a
  // missing class is dropped without an error.
  const stateClass = `box${onColor ? '_on_color' : ''}_${state}${disabled ? '_disabled' : ''}`;
  return (
    <label className={clsx(styles.root, disabled && styles.root_disabled)}>
      <input
        type="checkbox"
        className={styles.input}
        checked={checked === true}
        disabled={disabled}
        aria-label={label}
        aria-checked={isIndeterminate ? 'mixed' : checked}
        onChange={onChange}
      />
      <span
        className={clsx(styles.box, styles[stateClass])}
        style={isIndeterminate ? undefined : { backgroundColor }}
      >
        {checked === true && (
          <Icon
            name="qm-checkbox"
            size="1rem"
            color={onColor ? COLORS.white : disabled ? COLORS.grey30 : undefined}
          />
        )}
        {isIndeterminate && (
          <span
            className={clsx(
              styles.dash,
              onColor && styles.dash_on_color,
              disabled && !onColor && styles.dash_disabled,
            )}
            style={{ backgroundColor }}
          />
        )}
      </span>
    </label>
  );
}
